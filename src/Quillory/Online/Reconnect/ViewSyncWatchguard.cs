using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Online;
using Quillory.Shell;
using Quillory.Shell.Views;
using Timer = Quillory.Engine.Scenes.Timer;

namespace Quillory.Reconnect;

/// <summary>Brings a joined device back to the host's screen when a call has been lost on the way and it has stayed behind.</summary>
/// <remarks>All times are real ones. Timers, not a routine: between two checks the device can sleep.</remarks>
public sealed class ViewSyncWatchguard : SceneObject
{
    private const float CheckIntervalSeconds = 2;
    private const float TransitionGraceSeconds = 5;
    private const float DesyncThresholdSeconds = 10;
    private const float ForceSyncTimeoutSeconds = 20;
    private static readonly Rgba LogColor = new(255, 128, 0);

    private readonly UIStoryboard storyboard;
    private readonly PhotonModel room;
    private readonly ReconnectModel reconnect;
    private List<UIView>? reconnectableViews;
    private double? mismatchStartTime;
    private double lastStateChangeTime;
    private Timer? forceSync;

    public ViewSyncWatchguard(UIStoryboard storyboard, PhotonModel room, ReconnectModel reconnect)
    {
        (this.storyboard, this.room, this.reconnect) = (storyboard, room, reconnect);
        reconnect.OnUpdateReconnectData += HostStateChanged;
        reconnect.OnReconnected += ResyncCompleted;
        reconnect.OnError += ResyncFailed;
        CheckLater();
    }

    protected override void OnDestroyed()
    {
        reconnect.OnUpdateReconnectData -= HostStateChanged;
        reconnect.OnReconnected -= ResyncCompleted;
        reconnect.OnError -= ResyncFailed;
    }

    private bool IsForceSyncInProgress => forceSync is { IsRunning: true };

    private void CheckLater() => Life.After(CheckIntervalSeconds, () =>
    {
        CheckLater();
        if (room.IsRoomCreated && !room.IsHost && !IsForceSyncInProgress)
            Check();
    }, unscaled: true);

    private void Check()
    {
        if (Scene.UnscaledTime - lastStateChangeTime < TransitionGraceSeconds)
            return;
        reconnectableViews ??= storyboard.Views.FindAll(view => view is IReconnectableView);
        var expected = room.HostState;
        var actual = (reconnectableViews.Find(view => view.IsVisible) as IReconnectableView)?.StateName;
        // In the lobby every device has a screen of its own.
        if (string.IsNullOrEmpty(expected) || string.IsNullOrEmpty(actual) || States.PreGameStates.Contains(expected))
            return;
        if (expected == actual)
            mismatchStartTime = null;
        else if (mismatchStartTime is not { } start)
            mismatchStartTime = Scene.UnscaledTime;
        else if (Scene.UnscaledTime - start >= DesyncThresholdSeconds)
            ForceSync(expected, actual);
    }

    private void ForceSync(string expected, string actual)
    {
        if (Scene.Find<IReconnectScreen>() is not { } screen)
        {
            Warn("Force-resync skipped: ReconnectView reference not set");
            return;
        }
        Warn($"Force-resync triggered: expected={expected}, actual={actual}");
        // Before the screen starts: it may be done within the call.
        forceSync = Life.After(ForceSyncTimeoutSeconds, Reset, unscaled: true);
        foreach (var view in reconnectableViews!.Where(view => view.IsVisible))
            view.HideItself();
        screen.ForceResync();
    }

    private void Reset()
    {
        forceSync?.Cancel();
        HostStateChanged("");
    }

    private void HostStateChanged(string state) => (mismatchStartTime, lastStateChangeTime) = (null, Scene.UnscaledTime);

    private void ResyncCompleted(ReconnectData record)
    {
        if (!IsForceSyncInProgress)
            return;
        Scene.Log.Information(Line($"Force-resync completed: {record.State}"));
        Reset();
    }

    private void ResyncFailed(int code)
    {
        if (!IsForceSyncInProgress)
            return;
        Warn($"Force-resync error: {code}");
        Reset();
    }

    private void Warn(string message) => Scene.Log.Warning(Line(message));
    private static string Line(string message) => ("[ViewSyncWatchguard] " + message).Colored(LogColor);
}
