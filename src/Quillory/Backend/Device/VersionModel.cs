/*
 * Init compares the version stored by the last run with the running one, stores the running one
 * for next time, and the questions below are answered from that comparison.
 */
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Backend;

/// <summary>Compares the app with the one that ran before; accounts of version 2 have to register again in version 3.</summary>
public sealed class VersionModel(SettingsStore settings, IDeviceFacts device) : SceneObject, IModel
{
    /// <summary>
    /// Before Init both versions are null, so IsFreshInstall is true and no upgrade is reported.
    /// </summary>
    private VersionInfo info = new(null, null);

    public void Init(Action<IModel> onCompleted, Action<IModel, string> onFailed)
    {
        // The old version must be read before the next line overwrites it; otherwise no upgrade
        // would ever show.
        info = new VersionInfo(settings.GetText(Constants.VERSION), device.AppVersion);
        settings.Set(Constants.VERSION, device.AppVersion);
        info.LogStatus();
        // True for 2.9.0 to 3.0.0, but not for 3.0.0 to 3.1.0.
        if (IsMajorUpgrade(2, 3))
            settings.Set(Constants.FORCE_REGISTER, "true");
        onCompleted(this);
    }

    public bool IsMajorUpgrade() => info.IsMajorUpgrade();
    public bool IsMinorUpgrade() => info.IsMinorUpgrade();
    public bool IsBuildUpgrade() => info.IsBuildUpgrade();
    public bool IsRevisionUpgrade() => info.IsRevisionUpgrade();
    public bool IsFreshInstall() => info.IsFreshInstall();
    public bool IsMajorUpgrade(int from, int to) => info.IsMajorUpgrade(from, to);
    public Version? GetPrevious() => info.previousVersion;
    public Version? GetCurrent() => info.currentVersion;
}
