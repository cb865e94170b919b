using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Play;
using Quillory.Shell;
using Timer = Quillory.Engine.Scenes.Timer;

namespace Quillory.Online;

/// <summary>A returning device passes through here: its game is restored, and the screen that the game is on takes over.</summary>
public sealed class ReconnectView : UIView, IReconnectScreen
{
    private const float ReconnectTimeoutSeconds = 12;

    // The new screen settles behind the loading overlay before the room's calls reach it.
    private const float TimeToSettle = 2, TimeToCatchUp = 1;

    private readonly ReconnectModel model;
    private readonly ReconnectController controller;
    private readonly PhotonModel rooms;
    private readonly PhotonController room;
    private readonly UISegue segueToGame, segueToHome;
    private Timer? timeout, settling;

    /// <summary>Attempts that have failed since the last return.</summary>
    private int failures;

    /// <summary>The one automatic retry of this attempt has been used.</summary>
    private bool reconnectGameRetriedOnRejoin;

    public ReconnectView()
    {
        (model, controller) = (Scene.Get<ReconnectModel>(), Scene.Get<ReconnectController>());
        (rooms, room) = (Scene.Get<PhotonModel>(), Scene.Get<PhotonController>());
        (segueToGame, segueToHome) = (new UISegue(this), new UISegue(this));
        Scene.Add<IReconnectScreen>(this);
    }

    public UIView? Home { set => segueToHome.targetView = value; }

    private LoadingView Loading => Scene.Get<LoadingView>();

    protected override Node Backdrop() => new Node { CatchesTaps = true }.With(new NightSky());

    protected override Node Layout() => new Column(60,
        new UILoadingSpinner().Size(220, 220),
        new Label(Fonts.Title, "Online.Returning") { MaxLines = 2, MinSize = 52, MaxSize = Fonts.Title.Size }.High(250)) { Padding = new(120, 0) };

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        Hear(OnReconnected, heard => model.OnReconnected += heard, heard => model.OnReconnected -= heard);
        Hear(OnError, heard => model.OnError += heard, heard => model.OnError -= heard);
        Hear(OnUpdateReconnectData, heard => model.OnUpdateReconnectData += heard, heard => model.OnUpdateReconnectData -= heard);
        Hear(OnRejoined, heard => rooms.OnJoinedRoomSuccessEvent += heard, heard => rooms.OnJoinedRoomSuccessEvent -= heard);
        // The connection is lost again: the home comes, and from there the next attempt.
        Hear(HideItself, heard => rooms.OnLeftRoomSuccessEvent += heard, heard => rooms.OnLeftRoomSuccessEvent -= heard);
    }

    public override void ViewAppeared()
    {
        base.ViewAppeared();
        if (rooms.IsRoomCreated)
            Attempt();
        else
            // The connection broke on the way here: the home tries again.
            segueToHome.Perform();
    }

    protected override void Left() => timeout?.Cancel();

    /// <inheritdoc/>
    public void ForceResync()
    {
        Scene.Log.Information("[ViewSyncWatchguard] ForceResync triggered");
        ShowItself();
    }

    private void Attempt()
    {
        reconnectGameRetriedOnRejoin = false;
        settling?.Cancel();
        RestartTimeout();
        controller.ReconnectGame();
    }

    private void RestartTimeout()
    {
        timeout?.Cancel();
        timeout = After(ReconnectTimeoutSeconds, () => OnError(ErrorCodes.ReconnectTimeout));
    }

    /// <summary>The host is there and goes on: it is worth waiting for.</summary>
    private void OnUpdateReconnectData(string state)
    {
        if (timeout is { IsRunning: true })
            RestartTimeout();
    }

    private void OnRejoined(string roomName)
    {
        if (timeout is not { IsRunning: true } || reconnectGameRetriedOnRejoin)
            return;
        reconnectGameRetriedOnRejoin = true;
        controller.ReconnectGame();
    }

    private void OnError(int code)
    {
        timeout?.Cancel();
        failures++;
        // With what the room knew before, the next attempt would fail like this one.
        room.MessagePassing(true);
        Ask(code, Constants.TERM_TRY_AGAIN, TryAgain);
    }

    /// <summary>First here; then from the home, which enters the room anew; and after that it is for the player to say when.</summary>
    private void TryAgain()
    {
        if (failures == 1)
        {
            Attempt();
            return;
        }
        rooms.IsReconnectionError = false;
        rooms.LeaveForNow(isWanted: failures > 2);
    }

    private void Ask(int code, string otherButton, Action goOn) => Scene.Get<IAlerts>().ShowAlert(
        new AlertData(code, [Constants.TERM_LEAVE_GAME, otherButton]), localise: false, button =>
        {
            if (button == Constants.TERM_LEAVE_GAME)
                Leave();
            else if (IsVisited)
                goOn();
        });

    private void Leave()
    {
        Loading.Hide();
        controller.ClearReconnectData();
        room.MessagePassing(true);
        if (room.IsHost)
            room.Disconnect();
        else
            room.LeaveRoom();
        // Where there was no room to leave, the home has come back by itself.
        if (segueToHome.targetView?.InPlace is { IsVisited: true })
            HideItself();
        else if (IsVisible)
            segueToHome.Perform();
    }

    private void OnReconnected(ReconnectData record)
    {
        timeout?.Cancel();
        failures = 0;
        Scene.Log.Information($"[ReconnectView] OnReconnected {record.State}");
        var isPreGame = States.PreGameStates.Contains(record.State ?? "");
        // In the lobby every device has a screen of its own.
        var state = !isPreGame ? record.State : room.IsHost ? States.PlayGameView : States.SelectRemotePlayerView;
        if (Scene.Get<UIStoryboard>().Views.Find(view => view is IReconnectableView screen && screen.StateName == state) is not { } target)
        {
            Scene.Log.Error($"[ReconnectView] Unknown state {state}");
            Ask(ErrorCodes.ReconnectException, Constants.TERM_WAIT, () => room.MessagePassing(true));
            return;
        }
        if (isPreGame)
        {
            TakePart();
            segueToGame.Perform(target);
            Loading.Hide();
            return;
        }
        // The turn began before the device was gone.
        Scene.Get<GameModel>().IsSideGreeted = true;
        controller.SetDiceData();
        segueToGame.Perform(target);
        Loading.Show();
        settling = After(TimeToSettle, () =>
        {
            TakePart();
            Scene.Find<ViewSyncWatchguard>()?.Returned();
            settling = After(TimeToCatchUp, () => Loading.Hide());
        });
    }

    private void TakePart()
    {
        room.MessagePassing(true);
        room.SetMasterClientToNetwork();
    }
}
