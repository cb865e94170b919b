namespace Quillory.Backend;

public enum DeviceKind { Desktop, Ios, Other }

/// <summary>What can be known about the machine and the installed app.</summary>
public interface IDeviceFacts
{
    string AppVersion { get; }

    /// <summary>Names this device to the backend and in rooms: the same in every run, another one for every data folder.</summary>
    string UniqueId { get; }

    DeviceKind Kind { get; }
    bool IsDevelopmentBuild { get; }

    /// <summary>Null when the system doesn't tell.</summary>
    int? GraphicsMemoryMB { get; }

    int SystemMemoryMB { get; }

    /// <summary>0 to 1; null when the system doesn't tell.</summary>
    float? SystemVolume { get; }

    /// <summary>Room left where the app keeps its files; null when the system doesn't tell.</summary>
    long? FreeBytes { get; }

    /// <summary>Local date and time.</summary>
    DateTime Now { get; }
}
