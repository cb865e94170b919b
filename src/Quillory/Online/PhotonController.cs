/*
 * Stands between the room model and the rest of the app: it turns room events into alerts, toasts,
 * saves and departures, and passes actions of the screens on to the model. The constructor
 * attaches it to the model and to the network detector; Serve later adds the game, and until then
 * whatever needs game data does nothing. Hosts and guests react differently: guests follow the
 * fate of the host's device, while the host greets devices and notices who is missing. Two timers,
 * one for a guest's departure and one for the end of a turn, are cancelled when the room is left.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Questions;
using Quillory.Shell;

using Timer = Quillory.Engine.Scenes.Timer;

namespace Quillory.Online;

/// <summary>The room as screens and other models use it. It also tells the player when devices come and go.</summary>
/// <remarks>What only passes on what screens ask for stands in <c>.Calls</c>.</remarks>
public sealed partial class PhotonController : SceneObject
{
    private const float TimeOutDelay = 2;
    private const float DepartureDelay = 2;
    /// <summary>
    /// Seconds before HostPlayerLeft first looks whether leaving is done.
    /// </summary>
    private const float HostQuitDelay = 0.5f;

    private readonly PhotonModel model;
    /// <summary>
    /// Null until Serve is called, which makes GameData null as well.
    /// </summary>
    private IRoomGame? game;
    private Timer? departure;
    private Timer? timeOut;

    public PhotonController(PhotonModel photonModel, string supportPage)
    {
        model = photonModel;
        // Has to exist before the lines below attach its handler to the model.
        Detector = new NetworkRestrictionDetector(this, supportPage);
        model.OnPlayerGoesInBackground += GoesInBackground;
        model.OnHostPlayerUpdatedEvent += HostPlayerUpdated;
        model.HostPlayerLeaveRoomEvent += HostPlayerLeft;
        model.SetRemotePlayersEvent += RemotePlayersSet;
        model.OnServerDisconnected += Detector.OnPhotonServerDisconnected;
        model.OnServerConnected += TakeErrorsBack;
        model.OnDeviceRemoveRoom += DeviceLeft;
        model.OnPlayerEnterRoom += PlayerEntered;
        model.OnLeftRoomSuccessEvent += Left;
        // TakeErrorsBack withdraws this alert and the next one by the same terms; a term changed
        // here has to change there.
        Detector.OnNetworkRestrictsGaming += () => ShowError(Constants.TERM_RESTRICTED_BY_INTERNET_PROVIDER);
        Detector.OnConnectionTimeout += () => ShowError(Constants.TERM_NO_INTERNET_CONNECTION);
    }

    public static PhotonController Instance => Scene.Current.Get<PhotonController>();

    public NetworkRestrictionDetector Detector { get; }
    public ReconnectModel? ReconnectModel { get; set; }
    public VoiceController? VoiceModel { get; set; }
    public GameData? GameData => game?.GameData;

    /// <summary>Connects the game that is played in the room; once, where the app is put together.</summary>
    public void Serve(IRoomGame gameModel)
    {
        game = gameModel;
        // Asks the game anew each time, so the model also sees sides that come with a later game.
        // It checks claims from other devices against them.
        model.Sides = () => gameModel.GameData?.Players;
        gameModel.OnGameSaved += SyncGameData;
        gameModel.OnTurnTimerUpdate += OnTurnTimerUpdate;
        gameModel.OnSetTurnTimer += OnSetTurnTimer;
        gameModel.OnPointsUpdated += OnPointsUpdated;
    }

    /// <summary>
    /// Undoes what Serve attached. Without a game there is nothing to detach.
    /// </summary>
    protected override void OnDestroyed()
    {
        if (game is null)
            return;
        game.OnGameSaved -= SyncGameData;
        game.OnTurnTimerUpdate -= OnTurnTimerUpdate;
        game.OnSetTurnTimer -= OnSetTurnTimer;
        game.OnPointsUpdated -= OnPointsUpdated;
    }

    /// <summary>This device may act for the turn.</summary>
    public bool IsClickAllowed => IsMyTurn || IsHost;

    /// <summary>For a tap: whoever may not act is told so.</summary>
    public bool MayAct()
    {
        if (!IsClickAllowed)
            Scene.Get<NotYourTurnView>().Show();
        return IsClickAllowed;
    }

    public bool IsHost => model.IsHost;
    public bool IsHostActive => model.IsHostActive;
    public bool IsRoomCreated => model.IsRoomCreated;
    public string MyUserId => model.MyUserId;
    public int PlayerCounter => model.PlayerCounter;
    public bool IsConnected => model.IsConnected;
    public bool IsAllowedToJoin => model.IsAllowedToPerformAction;
    public bool IsMyTurn => model.IsMyTurn;
    public bool IsHostTurn => model.IsHostTurn;
    public int MyPlayerId => model.MyPlayerId;
    public List<string>? OnlinePlayers => model.OnlinePlayers;
    public string? CurrentHostState => model.HostState;
    public string? CurrentQuestion => model.GetCurrentQuestionData();
    public bool IsMyPlayer(string userId) => userId == MyUserId;

    /// <summary>Connects to the best region.</summary>
    public void Connect() => model.Connect("");
    public void Disconnect() => model.Disconnect();
    public void MessagePassing(bool isRunning) => model.MessagePassing(isRunning);
    public void SetMasterClientToNetwork() => model.SetMasterClientToNetwork();

    public void CreateRoom(string code)
    {
        // Without a voice model the room is still created; only the question about the microphone
        // is left out.
        VoiceModel?.SetMicrophonePermission();
        model.CreateRoom(code);
    }

    public void JoinRoom(string code)
    {
        VoiceModel?.SetMicrophonePermission();
        // Without a reconnect model the comparison gives false, and the device joins as a guest.
        model.JoinRoom(code, isOwn: ReconnectModel?.IsHostOf(code) == true);
    }

    public void StopJoining() => model.StopJoining();

    public void LeaveRoom()
    {
        // Only a host that leaves an unfinished game counts as aborting it; guests and finished
        // games go unreported.
        if (IsHost && !model.IsFinishGame && GameData is { } data)
            Scene.Get<AnalyticsModel>().GameSessionMetrics.LogGameAborted(data);
        model.LeaveRoom();
    }

    public void ConnectAutoSaveGame(ReconnectData data, string turnPlayer)
    {
        if (GameData is { } saved)
            model.ConnectAutoSaveGame(data, saved, turnPlayer);
    }

    public void SetGameDataToRoom()
    {
        if (GameData is { } data)
            model.SetGameDataToRoom(data);
    }

    /// <summary>
    /// Runs after every save of the game, through Serve, and when the app goes into the background.
    /// </summary>
    public void SyncGameData()
    {
        if (GameData is { } data)
            model.SyncGameData(data);
    }

    /// <summary>Does nothing while time is left: an assist may have added some.</summary>
    public void TurnTimeOut()
    {
        // At 0 or below the call goes out; at 3 nothing happens. Without a game the pattern
        // doesn't match either.
        if (GameData is { TurnTimer: <= 0 })
            model.TurnTimeOutEvent.Send();
    }

    /// <summary>Runs <see cref="TurnTimeOut"/> two seconds later, unless an answer comes first.</summary>
    public void ScheduleTurnTimeOut()
    {
        // Keeps one timer at most. Scheduled at second 10 and again at second 11, the check runs
        // once, at second 13.
        timeOut?.Cancel();
        timeOut = After(TimeOutDelay, TurnTimeOut);
    }

    public void CancelTurnTimeOut() => timeOut?.Cancel();

    private void GoesInBackground()
    {
        // While a question is active, the game is neither synchronized nor saved from here.
        if (ReconnectModel?.IsQuestionActive == true)
            return;
        SyncGameData();
        game?.SaveGame();
    }

    /// <summary>
    /// Guests only. If the host is back or the game is finished, the warnings go. If the host is
    /// lost during a game, the player chooses between waiting and leaving. If it is lost before the
    /// start, the guest is told and leaves after the delay.
    /// </summary>
    private void HostPlayerUpdated(bool isHostLost, bool isGameStart)
    {
        if (IsHost)
            return;
        // Stops a departure that is still pending: a host that returns within two seconds keeps
        // its guests, and a second loss starts the delay again.
        departure?.Cancel();
        if (!isHostLost || model.IsFinishGame)
        {
            Scene.Find<ModalView>()?.RemoveAlertQueued(Constants.TERM_MAIN_DEVICE_LOST_TITLE);
            HideOverlays();
        }
        else if (isGameStart)
            Scene.Get<IAlerts>().Ask(Constants.TERM_MAIN_DEVICE_LOST_TITLE, Constants.TERM_MAIN_DEVICE_LOST_DESCRIPTION, [Constants.TERM_WAIT, Constants.TERM_START_SCREEN], HostLostAnswered);
        else
        {
            ShowHostQuit();
            // A host that is back by then keeps its guests.
            departure = After(DepartureDelay, () =>
            {
                DeleteGameSave();
                ReconnectModel?.ResetGameData();
                LeaveRoom();
                HideOverlays();
            });
        }
    }

    private void HostLostAnswered(string button)
    {
        // The host may have come back while the question was open. A waiting view shown then would
        // have no return left to end it, so it needs a host that is still away.
        if (button == Constants.TERM_START_SCREEN)
            LeaveRoom();
        else if (!IsHostActive)
            Scene.Get<LoadingView>().ShowWaiting("Online.WaitingForHost", LeaveRoom);
    }

    /// <summary>
    /// The host left for good, so there is no waiting as in HostPlayerUpdated. The model doesn't
    /// raise this once the game is finished.
    /// </summary>
    private void HostPlayerLeft()
    {
        if (IsHost)
            return;
        model.LeaveRoom();
        DeleteGameSave();
        Scene.Find<ModalView>()?.Hide();
        // Runs over several frames, because the message has to wait until the room has been left.
        Run(Tell());

        IEnumerable<Wait> Tell()
        {
            yield return Wait.Seconds(HostQuitDelay);
            // Leaving hides every alert: this one has to come after it.
            while (!model.IsAllowedToPerformAction)
                yield return Wait.NextFrame;
            ShowHostQuit();
        }
    }

    /// <summary>
    /// A timer that outlived the room could make the player leave the next one, or end a turn
    /// there.
    /// </summary>
    private void Left()
    {
        departure?.Cancel();
        timeOut?.Cancel();
        Scene.Find<ModalView>()?.ClearAlertQueued();
        HideOverlays();
    }

    /// <summary>
    /// The model raises this on guests as well, half a second after a claim on sides arrives; only
    /// the host greets.
    /// </summary>
    private void RemotePlayersSet(int[] playerIds)
    {
        if (IsHost)
            Greet(playerIds);
    }

    /// <summary>
    /// Greets only during a game. Before the start, a device is greeted when it takes its sides,
    /// through RemotePlayersSet.
    /// </summary>
    private void PlayerEntered(int playerId)
    {
        if (IsHost && model.IsGameStart)
            Greet(playerId);
    }

    private void Greet(params int[] playerIds)
    {
        if (Scene.Find<ToastNotificationView>() is not { } toast)
            return;
        // Sides without a name are left out. If only one of two ids has a name, the toast shows
        // that one; if neither has, it appears without names.
        var names = string.Join(", ", playerIds.Select(NameOf).Where(name => name is { Length: > 0 }));
        if (names.Length > 0)
            toast.ShowPlayerConnected(names);
        else
            toast.ShowPlayerConnected();
    }

    private void DeviceLeft(string deviceId, int playerId)
    {
        // Nobody needs the news when the host itself is leaving or the game is already decided.
        if (!IsHost || model.IsHostLeaveTheRoom || model.IsFinishGame || GameData?.Winner is not null)
            return;
        // Only before the start does a device lose its sides; during a game it keeps them and can
        // come back to them.
        if (!model.IsGameStart)
            model.RemoveRemotePlayer(deviceId);
        // If the turn belonged to this device, TellWhoIsMissed has already shown a toast, and a
        // second one would repeat it.
        if (TellWhoIsMissed(deviceId) || Scene.Find<ToastNotificationView>() is not { } toast)
            return;
        if (NameOf(playerId) is { Length: > 0 } name)
            toast.ShowPlayerDisconnected(name);
        else
            toast.ShowPlayerDisconnected();
    }

    /// <summary>The host may act for every side. Where nobody else can, its players are told: the game would seem to stand still.</summary>
    /// <param name="deviceId">Only when it is this device that is missed.</param>
    public bool TellWhoIsMissed(string? deviceId = null)
    {
        if (!IsHost || !model.IsGameStart || GameData?.CurrentPlayer is not { } side || Scene.Find<ToastNotificationView>() is not { } toast)
            return false;
        var device = model.GetRemotePlayer(side.UserId);
        // An empty device means that no remote device has the side. With a deviceId given, another
        // device's departure isn't reported: if B leaves during A's turn, the result is false.
        if (device.Length == 0 || model.IsInRoom(device) || deviceId is not null && deviceId != device)
            return false;
        toast.ShowPlayerMissed(side.Name);
        return true;
    }

    private string? NameOf(int playerId) => GameData?.Players?.Find(player => player.UserId == playerId)?.Name;

    /// <summary>
    /// The save and the reconnect data go together, so that neither is left pointing to a game that
    /// is gone.
    /// </summary>
    private void DeleteGameSave()
    {
        game?.DeleteGameSave();
        ReconnectModel?.ClearReconnectData();
    }

    // The rooms also work without screens.
    private void HideOverlays()
    {
        Scene.Find<ModalView>()?.Hide();
        Scene.Find<LoadingView>()?.EndWaiting();
    }

    private void ShowHostQuit() => Scene.Get<IAlerts>().Tell(Constants.TERM_HOST_DEVICE_QUIT_TITLE, Constants.TERM_HOST_DEVICE_QUIT_DESCRIPTION);
    private void ShowError(string message) => Scene.Get<IAlerts>().Tell(Constants.TERM_ERROR, message);

    /// <summary>A device that wakes up finds out that it was disconnected, and is connected again a moment later.</summary>
    private void TakeErrorsBack()
    {
        // Withdraws only the two connection alerts; other messages stay.
        var alerts = Scene.Find<ModalView>();
        alerts?.TakeBack(Constants.TERM_NO_INTERNET_CONNECTION);
        alerts?.TakeBack(Constants.TERM_RESTRICTED_BY_INTERNET_PROVIDER);
    }
}
