/*
 * Holds the lobby's life cycle, its event wiring and the display of the sides. ViewWillAppear
 * resets the flags, subscribes through Listen, and fills the view from the room's game if there is
 * one, else from the setup. Game events lead to Populate, which rebuilds the podiums only when the
 * sides differ; seat events merely reread LobbySeats and redraw the cells' states. Leaving takes a
 * detour: the buttons ask PhotonController to leave the room, and the view hides itself when the
 * event for that arrives.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Home;
using Quillory.Online;
using Quillory.Setup;
using Quillory.Shell;

namespace Quillory.Play;

/// <summary>The lobby: everybody stands ready, others may join by the code, and the host starts the game.</summary>
/// <remarks>This part shows the sides and who plays for them; <c>.Room</c> opens the room that others join, <c>.Start</c> begins the game.</remarks>
public sealed partial class PlayGameView : SettingsView, IReconnectableView
{
    private readonly LobbySeats seats;
    /// <summary>
    /// A copy of the sides the cells were built from, compared by UserId in Populate; null forces a
    /// rebuild.
    /// </summary>
    private List<Player>? shownPlayers;

    public PlayGameView()
    {
        SegueToSelectQuestionView = new UISegue(this);
        seats = new LobbySeats(Scene.Get<PhotonController>(), Scene.Log);
    }

    public UISegue SegueToSelectQuestionView { get; }
    public string StateName => States.PlayGameView;

    /// <summary>The first turn has begun for the host while the opening clip still plays.</summary>
    public bool KeepsUpWith(string state) => state == StateName || hasRoundBegun && state == States.SelectQuestionView;

    private PhotonModel PhotonModel => Scene.Get<PhotonModel>();
    private PhotonController PhotonController => Scene.Get<PhotonController>();
    private GameModel GameModel => Scene.Get<GameModel>();
    private GameController GameController => Scene.Get<GameController>();
    private GameSetupModel GameSetupModel => Scene.Get<GameSetupModel>();
    private VideoModel VideoModel => Scene.Get<VideoModel>();
    private VideoController VideoController => Scene.Get<VideoController>();
    private ReconnectController ReconnectController => Scene.Get<ReconnectController>();
    /// <summary>
    /// Found rather than got, because voice may be absent; callers have to allow for null.
    /// </summary>
    private VoiceController? Voice => Scene.Find<VoiceController>();
    private LoadingView Loading => Scene.Get<LoadingView>();

    public void UpdateReconnectData()
    {
        // The state is set before saving, so that the save made for reconnection follows it.
        ReconnectController.SetReconnectState(StateName);
        GameController.SaveGameForReconnection();
    }

    // Appearing and leaving

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        // Subscribing comes before the room is looked at below, so a change reported from here on
        // is heard.
        Listen();
        (isLeaving, isRegistering, hasCreateGameFailed, hasRoundBegun) = (false, false, false, false);
        Audio.StopAllMusic();
        MicButton.Init();
        (videoRoot.IsShown, videoRawImage.Alpha, mainContent.Alpha) = (false, 1, 1);
        VideoController.LoadStartGameVideo("gameConfig.video", GlobalConfigModel.GlobalConfig?.GameConfig.Video ?? "");
        // Coming back to a room that exists, the game is the source and the setup is refilled from
        // it; otherwise the setup's sides are shown until OnGameCreated or OnGameJoined brings the
        // game's.
        if (PhotonController.IsRoomCreated && GameModel.GameData is { Players.Count: > 0 } game)
        {
            GameSetupModel.RepopulateFromGameData(game, PhotonModel.roomName);
            Populate(game.Players);
        }
        else
            // The room is on its way; the sides needn't wait for it.
            Populate(GameSetupModel.GameData?.Players ?? []);
        // An empty name dims the join card and turns sharing and Play off until
        // OnJoinedRoomSuccessEvent calls ShowRoom with the real one.
        ShowRoom(PhotonController.IsRoomCreated ? PhotonModel.roomName : "");
    }

    /// <summary>
    /// Leaving in the middle of a start must take the loading view along, and the wish to play with
    /// it.
    /// </summary>
    protected override void Left() => StopWaiting();

    public override void ViewDisappeared()
    {
        base.ViewDisappeared();
        // The nodes are made in Layout, so without a join card there is nothing to reset.
        if (joinCard is null)
            return;
        Reset();
        VideoModel.StartGameVideoPlayer.Release();
    }

    public void Dismiss() => HideItself();

    private void Listen()
    {
        // Plain events need both an adding and a removing action, and the two must name the same
        // event. The shorter calls below pass the PhotonModel member itself.
        Hear(PopulatePlayers, heard => GameModel.OnGameCreated += heard, heard => GameModel.OnGameCreated -= heard);
        Hear(PopulatePlayers, heard => GameModel.OnGameJoined += heard, heard => GameModel.OnGameJoined -= heard);
        Hear(OnGameStarted, heard => GameModel.OnGameStarted += heard, heard => GameModel.OnGameStarted -= heard);
        // The round's start goes out through the room, and this view acts on it only when it
        // returns as SendStartNewRoundEvent.
        Hear(PhotonController.SendStartNewRound, heard => GameModel.OnRoundStarted += heard, heard => GameModel.OnRoundStarted -= heard);
        Hear(OnServerConnected, heard => PhotonModel.OnServerConnected += heard, heard => PhotonModel.OnServerConnected -= heard);
        Hear(OnServerDisconnected, heard => PhotonModel.OnServerDisconnected += heard, heard => PhotonModel.OnServerDisconnected -= heard);
        Hear(OnCreatedRoomSuccessEvent, heard => PhotonModel.OnCreatedRoomSuccessEvent += heard, heard => PhotonModel.OnCreatedRoomSuccessEvent -= heard);
        Hear(OnCreateRoomFailedEvent, heard => PhotonModel.OnCreateRoomFailedEvent += heard, heard => PhotonModel.OnCreateRoomFailedEvent -= heard);
        Hear(ShowRoom, heard => PhotonModel.OnJoinedRoomSuccessEvent += heard, heard => PhotonModel.OnJoinedRoomSuccessEvent -= heard);
        Hear(OnJoinedRoomFailedEvent, heard => PhotonModel.OnJoinedRoomFailedEvent += heard, heard => PhotonModel.OnJoinedRoomFailedEvent -= heard);
        // This is where leaving ends: LeaveRoom alone does not close the view.
        Hear(Dismiss, heard => PhotonModel.OnLeftRoomSuccessEvent += heard, heard => PhotonModel.OnLeftRoomSuccessEvent -= heard);
        Hear(OnGoToHomeHandler, heard => PhotonModel.OnGoToHome += heard, heard => PhotonModel.OnGoToHome -= heard);
        Hear(SetRemotePlayersEvent, heard => PhotonModel.SetRemotePlayersEvent += heard, heard => PhotonModel.SetRemotePlayersEvent -= heard);
        Hear(SendRemotePlayerStatusEvent, PhotonModel.SendRemotePlayerStatusEvent);
        Hear(OnRemoveRemotePlayer, PhotonModel.OnRemoveRemotePlayer);
        Hear(OnShufflePlayers, PhotonModel.OnShufflePlayers);
        Hear(StartGameEvent, PhotonModel.StartGameEvent);
        Hear(SendStartNewRoundEvent, PhotonModel.SendStartNewRoundEvent);
        Hear(OnPlayerEnterRoom, heard => PhotonModel.OnPlayerEnterRoom += heard, heard => PhotonModel.OnPlayerEnterRoom -= heard);
        Hear(OnLoadStartGameVideoSuccessfull, heard => VideoModel.OnLoadStartGameVideoSuccessfull += heard, heard => VideoModel.OnLoadStartGameVideoSuccessfull -= heard);
        Hear(HandOver, heard => VideoModel.OnCompletedStartGameVideo += heard, heard => VideoModel.OnCompletedStartGameVideo -= heard);
    }

    private void OnGoToHomeHandler(bool isInBackground) => Dismiss();

    private void GoToHomeView()
    {
        // Going home gives the game up, save included; the back button leaves the room but deletes
        // nothing here.
        GameController.DeleteGameSave();
        PhotonController.LeaveRoom();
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
            // A copy, so that reordering or changing the given list later does not alter what the
            // next call compares with.
            shownPlayers = [.. players];
            Players.Populate(players);
            // The free places stand on both sides.
            var middle = EmptyPodiums.Count / 2;
            for (var i = Players.Cells.Count - 1; i >= 0; i--)
            {
                // The middle podium goes to the front of the row's order. With four podiums, 0 to
                // 3, the row reads 2, 0, the cells, 1, 3, so when only 0 and 1 are shown one
                // stands on each side.
                EmptyPodiums[middle].MoveToBack();
                // Going from the last cell to the first, each takes the same index and pushes the
                // later ones along, which keeps the sides in order. With middle = 2, cell 1 goes
                // to 2, then cell 0 takes 2 and cell 1 moves to 3.
                Players.Cells[i].SiblingIndex = middle;
            }
            for (var i = 0; i < EmptyPodiums.Count; i++)
                EmptyPodiums[i].IsShown = i < GameSetup.MostSides - players.Count;
            // Arrange counts cells and visible podiums, so it has to follow both steps above.
            Arrange();
            // The names are sized together, starting from the cells' largest size, so that one
            // long name does not stand out as smaller than the rest.
            PodiumNames.ShowInOneSize(UIReadyPlayerCell.LargestName, [.. Cells.Select(cell => cell.PlayerName)]);
        }
        // Seats are read even when the sides stayed the same, since the devices playing for them
        // may have changed.
        seats.Read();
        ShowSeats();
    }

    /// <summary>
    /// The cast holds because the list's factory in Stage makes only this kind of cell.
    /// </summary>
    private IEnumerable<UIReadyPlayerCell> Cells => Players.Cells.Cast<UIReadyPlayerCell>();

    private void Reset()
    {
        // Without this, the same sides on the next visit would count as already shown, and the
        // cleared list would stay empty.
        shownPlayers = null;
        Players.Clear();
        EmptyPodiums.ForEach(podium => podium.IsShown = true);
        JoinCode.Value = "";
    }

    private void ShowSeats()
    {
        var place = 0;
        // A seat is looked up by the side's id, but a choice by its place, counted from 0 in cell
        // order. Changing the order of the cells would therefore put the choices on the wrong
        // sides.
        foreach (var cell in Cells)
            cell.SetState(seats.Of(cell.GetPlayerId, place++));
    }

    private void SetRemotePlayersEvent(int[] playerIds)
    {
        // The ids in the event are not used; the room is read afresh, which also covers seats that
        // were given up.
        seats.Read();
        ShowSeats();
    }

    private void SendRemotePlayerStatusEvent(string json, string senderId)
    {
        // The choices come from the message itself, while the taken seats still come from the
        // room.
        seats.Read(json);
        ShowSeats();
    }

    private void OnRemoveRemotePlayer(string json)
    {
        seats.Read();
        ShowSeats();
    }

    // Other buttons

    public void ButtonBackTapped()
    {
        PlaySound(Constants.SFX_BACK_BUTTON_TAPPED);
        PhotonController.LeaveRoom();
    }

    public void ButtonHomeTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        Scene.Get<IAlerts>().Confirm(Constants.TERM_WARNING, Constants.TERM_ARE_YOU_SURE_YOU_WANT_TO_GO_HOME, GoToHomeView);
    }

    public void ButtonShareCodeTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        // The code is taken from the text on the card, which ShowRoom fills and Reset empties.
        Scene.Get<SharingController>().ShowSharePopup(JoinCode.Value, () => Scene.Get<IAlerts>().Tell(Constants.TERM_CODE_COPIED_TITLE, Constants.TERM_CODE_COPIED_DESCRIPTION));
    }

    public void ButtonTooltipTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        Scene.Get<PopupOverlayView>().ShowTooltip("SHARING JOIN GAME CODE", "Join_Game_Tip");
    }

    private void ShowAlert(AlertData alert, bool localise, Action<string>? onButton) => Scene.Get<IAlerts>().ShowAlert(alert, localise, onButton);
}
