using Quillory.Engine.Scenes;

namespace Quillory.Backend;

/// <summary>Volume and free space, with an answer even where the system gives none.</summary>
public sealed class NativeUtilsWrapper : SceneObject
{
    private IDeviceFacts? device;

    public void Setup() => device = Scene.Get<IDeviceFacts>();

    public float GetVolumeLevel()
    {
        if (device?.SystemVolume is not { } volume)
        {
            Scene.Log.Information("Couldn't get device volume, returning 1");
            return 1;
        }
        Scene.Log.Information(FormattableString.Invariant($"Device volume is {volume}"));
        return volume;
    }

    /// <summary>-1 when unknown.</summary>
    public long GetFreeSpaceMB() => device?.FreeBytes is { } bytes and >= 0 ? bytes / 1048576 : -1;
}
