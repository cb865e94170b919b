using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Shell;
using Timer = Quillory.Engine.Scenes.Timer;

namespace Quillory.Online;

/// <summary>Brings a joined device back to the host's screen when a call has been lost on the way and it has stayed behind.</summary>
/// <remarks>
/// What counts is how long the device has been elsewhere, whatever the host does meanwhile: a host that plays on changes its screen every few seconds.
/// All times are real ones. Timers, not a routine: between two checks the device can sleep.
/// </remarks>
public sealed class ViewSyncWatchguard : SceneObject
{
    private const float CheckIntervalSeconds = 0.5f;

    /// <summary>With the return itself, a device is back within ten seconds.</summary>
    private const float DesyncThresholdSeconds = 6;

    /// <summary>When the host leads on, all devices move at the same moment: whoever hasn't by then, won't.</summary>
    private const float MoveSeconds = 3;

    /// <summary>So long after a return, a device is taken to have missed the host's move when it hasn't followed within the shorter time.</summary>
    private const float CatchUpSeconds = 6, MissedSeconds = 1.5f;

    private const float ForceSyncTimeoutSeconds = 20;

    /// <summary>From here on overlays belong to the app, not to the game.</summary>
    private const int AppDepth = 70;

    private static readonly Rgba LogColor = new(255, 128, 0);

    private readonly UIStoryboard storyboard;
    private readonly PhotonModel room;
    private readonly ReconnectModel reconnect;
    private List<UIView>? views;
    private double? mismatchStartTime;
    private string mismatchScreen = "";
    private double returnedAt = double.NegativeInfinity;
    private Timer? forceSync;
    private bool wasHostLost;

    public ViewSyncWatchguard(UIStoryboard storyboard, PhotonModel room, ReconnectModel reconnect)
    {
        (this.storyboard, this.room, this.reconnect) = (storyboard, room, reconnect);
        reconnect.OnUpdateReconnectData += HostStateChanged;
        reconnect.OnReconnected += ResyncCompleted;
        reconnect.OnError += ResyncFailed;
        room.MoveToNextTurnEvent.Received += HostLeadsOn;
        room.OnHostPlayerUpdatedEvent += HostUpdated;
        storyboard.OnViewShown += ViewShown;
        CheckLater();
    }

    protected override void OnDestroyed()
    {
        reconnect.OnUpdateReconnectData -= HostStateChanged;
        reconnect.OnReconnected -= ResyncCompleted;
        reconnect.OnError -= ResyncFailed;
        room.MoveToNextTurnEvent.Received -= HostLeadsOn;
        room.OnHostPlayerUpdatedEvent -= HostUpdated;
        storyboard.OnViewShown -= ViewShown;
    }

    private bool IsForceSyncInProgress => forceSync is { IsRunning: true };

    private void CheckLater() => Life.After(CheckIntervalSeconds, () =>
    {
        CheckLater();
        Check(Patience);
    }, unscaled: true);

    /// <summary>This device is back and hears what was held back for it. What it still doesn't know then was decided just before it came.</summary>
    public void Returned() => returnedAt = Scene.UnscaledTime;

    private float Patience => Scene.UnscaledTime - returnedAt < CatchUpSeconds ? MissedSeconds : DesyncThresholdSeconds;

    /// <param name="patience">Seconds that the device may have been elsewhere.</param>
    private void Check(float patience)
    {
        if (!IsElsewhere(out var expected, out var actual))
            mismatchStartTime = null;
        else if (mismatchStartTime is not { } start || actual != mismatchScreen)
            // Who moves is on its way, and may have passed the host's screen between two checks.
            (mismatchStartTime, mismatchScreen) = (Scene.UnscaledTime, actual);
        else if (Scene.UnscaledTime - start >= patience)
            ForceSync(expected, actual);
    }

    private bool IsElsewhere(out string expected, out string actual)
    {
        (expected, actual) = (room.HostState ?? "", "");
        // In the lobby every device has a screen of its own; without its host the game stands still; and whoever doesn't listen doesn't know where that is.
        if (!room.IsRoomCreated || !room.IsMessagePassing || room.IsHost || !room.IsHostActive || IsForceSyncInProgress || expected.Length == 0 || States.PreGameStates.Contains(expected))
            return false;
        views ??= storyboard.Views;
        foreach (var view in views)
        {
            // A bonus game hides the intro that it belongs to.
            if (!view.IsVisited)
                continue;
            // On its way back already.
            if (view is IReconnectScreen)
                return false;
            if (view is not IReconnectableView screen)
                continue;
            if (screen.KeepsUpWith(expected))
                return false;
            actual = screen.StateName;
        }
        return true;
    }

    private void ForceSync(string expected, string actual)
    {
        if (Scene.Find<IReconnectScreen>() is not { } screen)
        {
            Warn("Force-resync skipped: ReconnectView reference not set");
            return;
        }
        Warn($"Force-resync triggered: expected={expected}, actual={actual}");
        mismatchStartTime = null;
        // Before the screen starts: it may be done within the call.
        forceSync = Life.After(ForceSyncTimeoutSeconds, Reset, unscaled: true);
        // What lies over a screen goes with it.
        foreach (var view in storyboard.Views.Where(view => (view.IsVisible || view.IsVisited) && view.Depth < AppDepth).OrderByDescending(view => view.Depth))
            view.HideItself();
        // Not before the device has heard all that has come by now.
        Life.After(0, screen.ForceResync, unscaled: true);
    }

    private void Reset()
    {
        forceSync?.Cancel();
        mismatchStartTime = null;
    }

    // Between two checks the device may have been where it belongs.
    private void HostStateChanged(string state) => Check(Patience);
    private void ViewShown(UIView view) => Check(Patience);

    private void HostLeadsOn(string viewName) => Life.After(MoveSeconds, () => Check(MoveSeconds - CheckIntervalSeconds), unscaled: true);

    private void HostUpdated(bool isHostLost, bool isGameStart)
    {
        var isBack = wasHostLost && !isHostLost;
        wasHostLost = isHostLost;
        // Meanwhile it may have gone back a step, and what lay over the screens here was taken away: everybody begins anew where it stands.
        if (isBack && !room.IsHost && !IsForceSyncInProgress && room.HostState is { } state && !States.PreGameStates.Contains(state))
            ForceSync(state, "");
    }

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
