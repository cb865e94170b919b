/*
 * Runs the lobby: it has the room created, shows sides and seats, and takes the devices from Play
 * to the first turn. OnServerConnected asks for the room, and once that exists CreateNewGame
 * registers the game and ends in OnGameRegistered or OnRegistrationFailed. After Play the host
 * shuffles, loads the questions and starts game and round, while OnShufflePlayers, StartGameEvent
 * and SendStartNewRoundEvent carry out each step as its event is heard. HandOver then opens the
 * question screen. WhileIn and WhileVisible drop answers that come too late.
 */
using Newtonsoft.Json;
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Engine.Video;
using Quillory.Home.Sharing;
using Quillory.Online;
using Quillory.Online.Rooms;
using Quillory.Questions;
using Quillory.Setup;
using Quillory.Shell.Audio;
using Quillory.Shell.Overlays;
using Quillory.Shell.Settings;
using Quillory.Shell.Video;
using Quillory.Shell.Views;
using Quillory.Shell.Widgets;

namespace Quillory.Play;

/// <summary>The lobby: everybody stands ready, others may join by the code, and the host starts the game.</summary>
/// <remarks>From Play on the devices go through the same steps, each told by the host: order of the sides, start, first round, and the first turn's screen.</remarks>
public sealed partial class PlayGameView : SettingsView, IReconnectableView
{
    private const int MostSides = 6, LeastSides = 2;
    private const float BeforeLoading = 1, BeforeVideo = 2, FadeToTurn = 0.5f;

    private readonly LobbySeats seats;
    /// <summary>
    /// isRegistering holds from the new room until CreateNewGame answers, and isPlayWanted from a
    /// tap on Play until the video, a failure or leaving. hasCreateGameFailed keeps Play hidden,
    /// and isLeaving lets HandOver run once for each appearance.
    /// </summary>
    private bool hasCreateGameFailed, isRegistering, isPlayWanted, isLeaving;
    /// <summary>
    /// The sides the podiums were last built for; null makes Populate build them anew.
    /// </summary>
    private List<Player>? shownPlayers;

    public PlayGameView()
    {
        SegueToSelectQuestionView = new UISegue(this);
        seats = new LobbySeats(PhotonController.Instance, Scene.Log);
    }

    public UISegue SegueToSelectQuestionView { get; }
    public string StateName => States.PlayGameView;

    private static PictureLibrary Icons => Scene.Current.Get<PictureLibrary>();
    private PhotonModel PhotonModel => Scene.Get<PhotonModel>();
    private PhotonController PhotonController => Scene.Get<PhotonController>();
    private GameModel GameModel => Scene.Get<GameModel>();
    private GameController GameController => Scene.Get<GameController>();
    private GameSetupModel GameSetupModel => Scene.Get<GameSetupModel>();
    private VideoModel VideoModel => Scene.Get<VideoModel>();
    private VideoController VideoController => Scene.Get<VideoController>();
    private AudioController AudioController => Scene.Get<AudioController>();
    private ReconnectController? ReconnectController => Scene.Find<ReconnectController>();
    private IVoiceChat? Voice => Scene.Find<IVoiceChat>();
    private LoadingView? Loading => Scene.Find<LoadingView>();

    public void UpdateReconnectData()
    {
        ReconnectController?.SetReconnectState(StateName);
        GameController.SaveGameForReconnection();
    }

    // Appearing and leaving

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        Listen();
        (isLeaving, isRegistering, hasCreateGameFailed) = (false, false, false);
        AudioController.StopAllMusic();
        MicButton.Init();
        (videoRoot.IsShown, videoRawImage.Alpha, mainContent.Alpha) = (false, 1, 1);
        // Asked for as soon as the lobby appears, because SendStartNewRoundEvent plays the video
        // only if it is loaded by then.
        VideoController.LoadStartGameVideo("gameConfig.video", GlobalConfigModel.GlobalConfig?.GameConfig.Video ?? "");
        if (PhotonController.IsRoomCreated && GameModel.GameData is { Players.Count: > 0 } game)
        {
            // A game that already has sides is the one that counts, so the setup is filled from it
            // and not the other way round.
            GameSetupModel.RepopulateFromGameData(game, PhotonModel.roomName);
            Populate(game.Players);
        }
        else
            // The room is on its way; the sides needn't wait for it.
            Populate(GameSetupModel.GameData?.Players ?? []);
        ShowRoom(PhotonController.IsRoomCreated ? PhotonModel.roomName : "");
    }

    protected override void Left()
    {
        // The loading view is hidden only if Play in this lobby had shown it; otherwise it may
        // belong to somebody else.
        if (isPlayWanted)
            Loading?.Hide();
        isPlayWanted = false;
    }

    public override void ViewDisappeared()
    {
        base.ViewDisappeared();
        // Without the join card the view's parts aren't there, and Reset would touch them.
        if (joinCard is null)
            return;
        Reset();
        VideoModel.StartGameVideoPlayer.Release();
    }

    public void Dismiss() => HideItself();

    /// <summary>
    /// Pairs each handler with the way to add and to remove it. A created and a joined game both
    /// end in PopulatePlayers. OnRoundStarted goes straight to PhotonController.SendStartNewRound,
    /// and the round is taken up here only when SendStartNewRoundEvent is heard.
    /// </summary>
    private void Listen()
    {
        Hear(PopulatePlayers, heard => GameModel.OnGameCreated += heard, heard => GameModel.OnGameCreated -= heard);
        Hear(PopulatePlayers, heard => GameModel.OnGameJoined += heard, heard => GameModel.OnGameJoined -= heard);
        Hear(OnGameStarted, heard => GameModel.OnGameStarted += heard, heard => GameModel.OnGameStarted -= heard);
        Hear(PhotonController.SendStartNewRound, heard => GameModel.OnRoundStarted += heard, heard => GameModel.OnRoundStarted -= heard);
        Hear(OnServerConnected, heard => PhotonModel.OnServerConnected += heard, heard => PhotonModel.OnServerConnected -= heard);
        Hear(OnServerDisconnected, heard => PhotonModel.OnServerDisconnected += heard, heard => PhotonModel.OnServerDisconnected -= heard);
        Hear(OnCreatedRoomSuccessEvent, heard => PhotonModel.OnCreatedRoomSuccessEvent += heard, heard => PhotonModel.OnCreatedRoomSuccessEvent -= heard);
        Hear(OnCreateRoomFailedEvent, heard => PhotonModel.OnCreateRoomFailedEvent += heard, heard => PhotonModel.OnCreateRoomFailedEvent -= heard);
        Hear(ShowRoom, heard => PhotonModel.OnJoinedRoomSuccessEvent += heard, heard => PhotonModel.OnJoinedRoomSuccessEvent -= heard);
        Hear(OnJoinedRoomFailedEvent, heard => PhotonModel.OnJoinedRoomFailedEvent += heard, heard => PhotonModel.OnJoinedRoomFailedEvent -= heard);
        Hear(Dismiss, heard => PhotonModel.OnLeftRoomSuccessEvent += heard, heard => PhotonModel.OnLeftRoomSuccessEvent -= heard);
        Hear(OnGoToHomeHandler, heard => PhotonModel.OnGoToHome += heard, heard => PhotonModel.OnGoToHome -= heard);
        Hear(SetRemotePlayersEvent, heard => PhotonModel.SetRemotePlayersEvent += heard, heard => PhotonModel.SetRemotePlayersEvent -= heard);
        Hear(SendRemotePlayerStatusEvent, heard => PhotonModel.SendRemotePlayerStatusEvent += heard, heard => PhotonModel.SendRemotePlayerStatusEvent -= heard);
        Hear(OnRemoveRemotePlayer, heard => PhotonModel.OnRemoveRemotePlayer += heard, heard => PhotonModel.OnRemoveRemotePlayer -= heard);
        Hear(OnShufflePlayers, heard => PhotonModel.OnShufflePlayers += heard, heard => PhotonModel.OnShufflePlayers -= heard);
        Hear(StartGameEvent, heard => PhotonModel.StartGameEvent += heard, heard => PhotonModel.StartGameEvent -= heard);
        Hear(SendStartNewRoundEvent, heard => PhotonModel.SendStartNewRoundEvent += heard, heard => PhotonModel.SendStartNewRoundEvent -= heard);
        Hear(OnPlayerEnterRoom, heard => PhotonModel.OnPlayerEnterRoom += heard, heard => PhotonModel.OnPlayerEnterRoom -= heard);
        Hear(OnLoadStartGameVideoSuccessfull, heard => VideoModel.OnLoadStartGameVideoSuccessfull += heard, heard => VideoModel.OnLoadStartGameVideoSuccessfull -= heard);
        Hear(HandOver, heard => VideoModel.OnCompletedStartGameVideo += heard, heard => VideoModel.OnCompletedStartGameVideo -= heard);
    }

    private void OnGoToHomeHandler(bool isInBackground) => Dismiss();

    /// <summary>
    /// Gives the game up: its save is deleted first, then the room is left. The view itself closes
    /// through Dismiss when the room reports that it has been left.
    /// </summary>
    private void GoToHomeView()
    {
        GameController.DeleteGameSave();
        PhotonController.LeaveRoom();
    }

    // The room

    private void OnServerConnected() => PhotonController.CreateRoom(GameSetupModel.GameSetupData.RoomName);

    private void OnServerDisconnected(DisconnectCause cause)
    {
        // A connection closed by this device itself needs no way home; any other cause ends the
        // lobby.
        if (cause != DisconnectCause.ByClient)
            GoToHomeView();
    }

    /// <param name="roomName">The join code; empty while there is no room.</param>
    private void ShowRoom(string roomName)
    {
        JoinCode.Value = roomName;
        joinCard.FadeTo(roomName.Length > 0 ? 1 : 0.35f, 0.3f);
        ButtonShare.IsActive = roomName.Length > 0;
        // Play needs the host, a room and a registration that hasn't failed. Another device with a
        // room sees the waiting sign instead, and without a room neither is shown.
        ShowPlay(PhotonController.IsHost && roomName.Length > 0 && !hasCreateGameFailed);
        waiting.IsShown = roomName.Length > 0 && !PhotonController.IsHost;
    }

    private void ShowPlay(bool isShown)
    {
        // ShowRoom may come several times with the same result, and the button shouldn't pop up
        // anew each time.
        if (ButtonPlay.IsShown == isShown)
            return;
        ButtonPlay.IsShown = isShown;
        if (!isShown)
            return;
        ButtonPlay.Scale = new(0.6f);
        ButtonPlay.ScaleTo(1, 0.35f).Ease(Engine.Tweens.Ease.OutBack);
    }

    private void OnCreatedRoomSuccessEvent(string hostState, string roomName, string hostPlayerId)
    {
        Scene.Log.Information($"PlayGameView -> OnCreatedRoomSuccessEvent {roomName}");
        PhotonController.SetMasterClientToNetwork();
        (hasCreateGameFailed, isRegistering) = (false, true);
        // Seats taken in an earlier room mean nothing in this one.
        seats.Clear();
        // isRegistering is set before this call, so that even an answer given at once clears it
        // for good.
        GameController.CreateNewGame(GameSetupModel.GameData!, hostState, roomName, hostPlayerId,
            () => WhileIn(roomName, OnGameRegistered),
            alert => WhileIn(roomName, () => OnRegistrationFailed(alert)));
    }

    /// <summary>An answer for a room that has been left meanwhile concerns nobody.</summary>
    private void WhileIn(string roomName, Action action)
    {
        if (IsVisible && PhotonModel.roomName == roomName)
            action();
    }

    private void OnGameRegistered()
    {
        isRegistering = false;
        PhotonController.SetGameDataToRoom();
        var (setup, game) = (GameSetupModel.GameSetupData, GameModel.GameData!);
        (setup.RoomName, setup.Categories, setup.GameId) = (PhotonModel.roomName, game.Categories, game.GameId);
        // Saved only now that the setup carries the room's name, the categories and the game's id.
        UpdateReconnectData();
        // Play was tapped while the game was still being registered, and is made up for here.
        if (isPlayWanted)
            Play();
    }

    private void OnRegistrationFailed(AlertData alert)
    {
        (isRegistering, hasCreateGameFailed) = (false, true);
        ShowPlay(false);
        // A Play tapped in the meantime is called off, together with its loading view. Whichever
        // button closes the alert, the way leads home.
        StopWaiting();
        ShowAlert(alert, localise: false, _ => GoToHomeView());
    }

    private void OnCreateRoomFailedEvent(int code, string message)
    {
        Scene.Log.Error($"OnCreateRoomFailedEvent {code}: {message}");
        ShowAlert(new AlertData(message, code), localise: false, _ => GoToHomeView());
    }

    private void OnJoinedRoomFailedEvent(int code, string message)
    {
        Scene.Log.Error("OnJoinedRoomFailedEvent");
        ShowAlert(new AlertData { TitleTerm = Constants.TERM_WARNING, MessageTerm = message, ButtonTerms = [Constants.TERM_OK] }, localise: false, _ => GoToHomeView());
    }

    // Sides and seats

    private void PopulatePlayers()
    {
        if (GameModel.GameData?.Players is { } players)
            Populate(players);
    }

    private void Populate(List<Player> players)
    {
        // The same sides come again once the room is there: their geniuses stay.
        if (shownPlayers is null || !shownPlayers.Select(player => player.UserId).SequenceEqual(players.Select(player => player.UserId)))
        {
            // A copy, so that a later change to the list passed in is noticed by the comparison.
            // That goes by id and order, so the same sides in another order are built anew.
            shownPlayers = [.. players];
            Players.Populate(players);
            // The free places stand on both sides.
            var middle = EmptyPodiums.Count / 2;
            // Goes from the last cell to the first, each put at the same middle index, so that the
            // cells end up in the order of the sides.
            for (var i = Players.Cells.Count - 1; i >= 0; i--)
            {
                EmptyPodiums[middle].MoveToBack();
                Players.Cells[i].SiblingIndex = middle;
            }
            // Three sides leave the free podiums 0 to 2 shown, and six sides leave none.
            for (var i = 0; i < EmptyPodiums.Count; i++)
                EmptyPodiums[i].IsShown = i < MostSides - players.Count;
            Arrange();
            PodiumNames.ShowInOneSize(UIReadyPlayerCell.LargestName, [.. Cells.Select(cell => cell.PlayerName)]);
        }
        // Read even when the sides are unchanged, since somebody else may hold them now.
        seats.Read();
        ShowSeats();
    }

    private IEnumerable<UIReadyPlayerCell> Cells => Players.Cells.Cast<UIReadyPlayerCell>();

    private void Reset()
    {
        // The cells are cleared below, so the next Populate has to build them even for the same
        // sides.
        shownPlayers = null;
        Players.Clear();
        EmptyPodiums.ForEach(podium => podium.IsShown = true);
        JoinCode.Value = "";
    }

    private void ShowSeats()
    {
        // The place counts the cells from zero, so a seat is asked for by the side's id and its
        // position together.
        var place = 0;
        foreach (var cell in Cells)
            cell.SetState(seats.Of(cell.GetPlayerId, place++));
    }

    private void SetRemotePlayersEvent(int[] playerIds)
    {
        // The seats are read afresh as a whole, not changed by the ids that came with the event.
        seats.Read();
        ShowSeats();
    }

    private void SendRemotePlayerStatusEvent(string json, string senderId)
    {
        // Here the message itself is read, unlike in the handlers before and after.
        seats.Read(json);
        ShowSeats();
    }

    private void OnRemoveRemotePlayer(string json)
    {
        seats.Read();
        ShowSeats();
    }

    // Play, on the host

    public void ButtonPlayTapped()
    {
        AudioController.PlaySound(Constants.SFX_PLAY_GAME_BUTTON_TAPPED);
        // As long as a device has no side the tap only brings up an alert, and neither the button
        // nor the flags change.
        if (!seats.EveryDeviceHasASide())
        {
            After(0.25f, () => ShowAlert(new AlertData
            {
                TitleTerm = Constants.TERM_PLEASE_WAIT, MessageTerm = Constants.TERM_REMOTEPLAYER_NOT_SELECTED_AVATAR, ButtonTerms = [Constants.TERM_OK],
            }, localise: true, null));
            return;
        }
        ShowPlay(false);
        Loading?.Show();
        // Noted before isRegistering is looked at: during registration the tap is only remembered,
        // and OnGameRegistered starts the game.
        isPlayWanted = true;
        // Everything that is saved from here on carries the game's id.
        if (!isRegistering)
            Play();
    }

    /// <summary>
    /// The new order is sent first and then stored in the room with the game. The host, too, goes
    /// on only in OnShufflePlayers, when it hears its own message.
    /// </summary>
    private void Play() => GameController.ShufflePlayers(players =>
    {
        PhotonController.ShufflePlayers(Serialization.SerializeObject(players));
        PhotonController.SetGameDataToRoom();
    });

    private void StopWaiting()
    {
        if (isPlayWanted)
            Loading?.Hide();
        isPlayWanted = false;
    }

    /// <summary>
    /// One after the other: the questions, those of the final round, then the new game. Each step
    /// starts only when the one before has succeeded, and each failure carries its own code.
    /// </summary>
    private void LoadQuestions() => GameController.LoadQuestions(
        () => GameController.LoadFinalRoundQuestions(WhileVisible(PhotonController.StartNewGame), error => OnLoadingFailed(error, ErrorCodes.GetFinalRoundQuestions)),
        error => OnLoadingFailed(error, ErrorCodes.GetQuestions));

    private void OnLoadingFailed(string error, int code)
    {
        if (!IsVisible)
            return;
        StopWaiting();
        // Play comes back for another try, which begins again with the shuffle.
        ShowPlay(true);
        ShowAlert(new AlertData(error, code), localise: false, null);
    }

    // The start, on every device

    private void OnShufflePlayers(string json)
    {
        try
        {
            // A text that can't be read is logged and ends the start on this device; on the host
            // no questions are loaded then.
            GameController.SetShufflePlayers(Serialization.DeserializeObject<List<Player>>(json));
        }
        catch (JsonException fault)
        {
            Scene.Log.Error($"[PlayGameView] {fault.Message}");
            return;
        }
        // Only the host loads the questions; the others wait for StartGameEvent.
        if (PhotonController.IsHost)
            After(BeforeLoading, WhileVisible(LoadQuestions));
    }

    /// <summary>
    /// The check runs when the action is due, not when it is wrapped. An action that was delayed or
    /// waited for an answer is thus dropped once the view is gone or HandOver has begun.
    /// </summary>
    private Action WhileVisible(Action action) => () =>
    {
        if (IsVisible && !isLeaving)
            action();
    };

    /// <summary>
    /// If there is no list of remote players, the game starts with an empty one.
    /// </summary>
    private void StartGameEvent() => GameController.StartNewGame(PhotonController.GetAllRemotePlayers() ?? []);

    private void OnGameStarted()
    {
        // The other devices get their round through SendStartNewRoundEvent.
        if (!PhotonController.IsHost)
            return;
        GameController.StartNewRound();
        if (GameController.TurnTimeType == TurnTime.Type.NoTimer)
            return;
        // Has to come before the next line, which reads the timer from the game's data.
        GameController.SetTurnTimer();
        ReconnectController?.SetTurnTimer(GameModel.GameData!.TurnTimer);
    }

    private void SendStartNewRoundEvent(Player player, bool isFinalRound)
    {
        GameController.FollowRound(player, isFinalRound, PhotonController.IsHost);
        // From here on a reconnect leads to the question screen and no longer to the lobby,
        // although the video is still to come.
        ReconnectController?.SetReconnectState(States.SelectQuestionView);
        GameController.SaveGame();
        // Only a video that is already loaded is played, and the loading view stays up until
        // PlayVideo. In every other state the game goes straight to the first turn.
        if (VideoModel.StartGameVideoState == VideoModel.VideoState.Loaded)
        {
            After(BeforeVideo, WhileVisible(PlayVideo));
            return;
        }
        StopWaiting();
        HandOver();
        Scene.Log.Warning("Error loading start game video, video is not loaded");
    }

    private void OnLoadStartGameVideoSuccessfull(VideoTexture texture) => videoRawImage.Texture = texture;

    private void PlayVideo()
    {
        StopWaiting();
        videoRoot.IsShown = true;
        AudioController.PauseAllMusic();
        VideoController.PlayStartGameVideo();
    }

    private void HandOver()
    {
        // Both the end of the video and a missing video lead here, and only the first call may go
        // on.
        if (isLeaving)
            return;
        // Set before the fade, so that it also stops actions still waiting in WhileVisible.
        isLeaving = true;
        videoRawImage.FadeTo(0, FadeToTurn).OnComplete(() =>
        {
            // The room may have been lost in the meantime.
            if (IsVisible)
                SegueToSelectQuestionView.Perform();
        });
    }

    /// <summary>For testers.</summary>
    public void StopGameSetupVideo()
    {
        // Without device facts the comparison fails too, and the video plays on.
        if (Scene.Find<IDeviceFacts>()?.IsDevelopmentBuild == true)
            VideoController.ForwardToEndStartGameVideo();
    }

    // Other buttons

    public void ButtonBackTapped()
    {
        AudioController.PlaySound(Constants.SFX_BACK_BUTTON_TAPPED);
        // Leaves the room but keeps the save, which the way home deletes.
        PhotonController.LeaveRoom();
    }

    public void ButtonHomeTapped()
    {
        AudioController.PlaySound(Constants.SFX_BUTTONTAP);
        ShowAlert(new AlertData
        {
            TitleTerm = Constants.TERM_WARNING, MessageTerm = Constants.TERM_ARE_YOU_SURE_YOU_WANT_TO_GO_HOME, ButtonTerms = [Constants.TERM_OK, Constants.TERM_CANCEL],
        }, localise: true, button =>
        {
            if (button == Constants.TERM_OK)
                GoToHomeView();
        });
    }

    public void ButtonShareCodeTapped()
    {
        AudioController.PlaySound(Constants.SFX_BUTTONTAP);
        // The alert is shown only when the popup calls back; without a sharing controller the tap
        // makes just its sound.
        Scene.Find<SharingController>()?.ShowSharePopup(JoinCode.Value, () => ShowAlert(new AlertData
        {
            TitleTerm = Constants.TERM_CODE_COPIED_TITLE, MessageTerm = Constants.TERM_CODE_COPIED_DESCRIPTION, ButtonTerms = [Constants.TERM_OK],
        }, localise: true, null));
    }

    public void ButtonTooltipTapped()
    {
        AudioController.PlaySound(Constants.SFX_BUTTONTAP);
        PopupOverlayView.Instance.ShowTooltip("SHARING JOIN GAME CODE", "Join_Game_Tip");
    }

    // Voice

    private void OnPlayerEnterRoom(int playerId)
    {
        if (Voice is not { MicModalShown: false } voice)
            return;
        // Set before the alert opens, so that another player who enters meanwhile doesn't bring up
        // a second one. The mark is kept by the voice chat and not by this view, so it outlasts
        // the lobby.
        voice.MicModalShown = true;
        ShowAlert(new AlertData { TitleTerm = Constants.TURN_ON_MIC_TITLE, MessageTerm = Constants.TURN_ON_MIC_MESSAGE, ButtonTerms = [Constants.TERM_YES, Constants.TERM_NO] }, localise: true, button =>
        {
            var isWanted = button == Constants.TERM_YES;
            if (isWanted)
                voice.ManageTrasmitVoice(true);
            // Runs after a no as well, so that the button shows the choice; only a yes turns on
            // sending.
            MicButton.Init(isWanted, true);
        });
    }

    private void ShowAlert(AlertData alert, bool localise, Action<string>? onButton) => Scene.Get<IAlerts>().ShowAlert(alert, localise, onButton);
}
