using Quillory.Engine.Scenes;

namespace Quillory.Backend;

/// <summary>The app's version in the run before and now; null for what is no version.</summary>
public sealed class VersionInfo(string? previous, string? current)
{
    public const string TAG = "VersionInfo";

    // A part that isn't there counts as -1, as Version has it.
    public readonly Version? previousVersion = Version.TryParse(previous, out var version) ? version : null;
    public readonly Version? currentVersion = Version.TryParse(current, out var version) ? version : null;

    private enum Step { None, Major, Minor, Build, Revision }

    public bool IsMajorUpgrade() => Upgrade == Step.Major;
    public bool IsMinorUpgrade() => Upgrade == Step.Minor;
    public bool IsBuildUpgrade() => Upgrade == Step.Build;
    public bool IsRevisionUpgrade() => Upgrade == Step.Revision;
    public bool IsFreshInstall() => previousVersion is null;
    public bool IsMajorUpgrade(int from, int to) => from < to && previousVersion?.Major == from && currentVersion?.Major == to;

    /// <summary>The first part that differs, when it has grown.</summary>
    private Step Upgrade
    {
        get
        {
            if (previousVersion is not { } from || currentVersion is not { } to || from >= to)
                return Step.None;
            return from.Major < to.Major ? Step.Major
                : from.Minor < to.Minor ? Step.Minor
                : from.Build < to.Build ? Step.Build
                : Step.Revision;
        }
    }

    public void LogStatus() => Scene.Current.Log.Information(Upgrade switch
    {
        Step.None when IsFreshInstall() => $"[{TAG}] Fresh install {currentVersion}",
        Step.None => $"[{TAG}] Same version {currentVersion}",
        var step => $"[{TAG}] {step} upgrade {previousVersion} - {currentVersion}",
    });
}
