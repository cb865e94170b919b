using Quillory.Engine.Drawing;

namespace Quillory.Engine.Video;

/// <summary>The machine's camera. It sees, and its light is on, only from <see cref="Open"/> to <see cref="Close"/>.</summary>
public interface ICamera
{
    /// <summary>Looks anew each time: one may have been plugged in.</summary>
    bool IsThere { get; }

    CameraState State { get; }

    /// <summary>Whatever hinders it shows in <see cref="State"/>, perhaps only later.</summary>
    /// <param name="longestSide">Of the pictures, in pixels.</param>
    void Open(int longestSide);

    /// <summary>The newest picture, which belongs to the caller; null when none has come since the last.</summary>
    PixelPicture? Take();

    void Close();
}

public enum CameraState
{
    Closed,
    /// <summary>The system asks the user whether the game may look.</summary>
    Asking,
    Open,
    Refused,
    /// <summary>It can't be opened, or was pulled out.</summary>
    Lost,
}
