/*
 * Lets a device pick sides in the host's room and then moves it on into the game. Two tables drive
 * the screen: the sides already claimed and the picks still open. They are read from
 * PhotonController on appearing and again with the room's events, and ShowSides turns them into
 * cell states and RemoteIds. A tap runs the other way: OnSelected changes the picks and sends the
 * whole table. ButtonContinueTapped claims the sides, and GoOn leaves the lobby. The room must be
 * read before the game is joined, because PopulatePlayers draws from both tables.
 */
using Newtonsoft.Json;
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Online;
using Quillory.Play;
using Quillory.Shell;

namespace Quillory.Remote;

/// <summary>Here a device that has joined somebody's game takes the sides that it will play for. Then it waits in the lobby with the others.</summary>
/// <remarks>The host keeps what every device is choosing, and tells all of them with each change: the latest word counts.</remarks>
public sealed partial class SelectRemotePlayerView : SettingsView, IReconnectableView
{
    /// <summary>Seconds behind the loading overlay in which the microphone starts.</summary>
    private const float MicrophoneTime = 1;

    /// <summary>
    /// Keyed by the UserId of a side, unlike the picks below, which go by place.
    /// </summary>
    private Dictionary<int, string> connectedRemotePlayers = [];
    /// <summary>
    /// Keyed by the place of the cell, from 0, with the choosing device's user id as value: {2:
    /// "phone"} means that "phone" has picked the third side.
    /// </summary>
    private Dictionary<int, string> selectedRemotePlayers = [];
    /// <summary>
    /// The first is set by the Continue button and decides whether a start by the host still throws
    /// this device out. The second tells GoOn which way to leave.
    /// </summary>
    private bool hasClaimed, hasGameStarted;

    /// <summary>
    /// RemoteScreens sets the target of this segue, which GoOn needs before it can perform it.
    /// </summary>
    public SelectRemotePlayerView() => SegueToPlayGameView = new UISegue(this);

    public UISegue SegueToPlayGameView { get; }
    public string StateName => States.SelectRemotePlayerView;

    /// <summary>The sides chosen here, by their ids.</summary>
    public List<int> RemoteIds { get; private set; } = [];

    private PhotonModel PhotonModel => Scene.Get<PhotonModel>();
    private PhotonController PhotonController => Scene.Get<PhotonController>();
    private GameModel GameModel => Scene.Get<GameModel>();
    private GameController GameController => Scene.Get<GameController>();
    private ReconnectController ReconnectController => Scene.Get<ReconnectController>();
    private VoiceController? Voice => Scene.Find<VoiceController>();
    /// <summary>
    /// Builds a new list with each call, so loops keep it in a local. The cast throws if the row
    /// ever holds another kind of cell.
    /// </summary>
    private List<UIRemotePlayerCell> Cells => Players.Cells.ConvertAll(cell => (UIRemotePlayerCell)cell);

    public void UpdateReconnectData() => ReconnectController.SetReconnectState(StateName);

    // Appearing and leaving

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        // Stands before JoinNewGame so that an OnGameJoined raised during that call already
        // reaches PopulatePlayers.
        Listen();
        (hasClaimed, hasGameStarted, RemoteIds) = (false, false, []);
        ContinueButton.IsShown = false;
        MicButton.Init();
        if (PhotonController.GetGameDataFromRoom() is not { } gameData)
        {
            // There is nothing to wait for here: back to the home, once this move is under way.
            Visit.After(0, PhotonController.LeaveRoom);
            return;
        }
        // Fills both tables before joining. Otherwise PopulatePlayers could draw claims that are
        // left from an earlier visit.
        ReadRoom();
        GameController.JoinNewGame(gameData);
        // StartGameEvent and ButtonHomeTapped delete this save again before they leave the room.
        GameController.SaveGameForReconnection();
        ReconnectController.SaveReconnectDataFromRoom();
        Subtitle.Term = gameData.PlayersType is Data.Players.Type.Team ? "Select_Team" : "Select_Player";
    }

    public override void ViewAppeared()
    {
        base.ViewAppeared();
        UpdateReconnectData();
    }

    public override void ViewDisappeared()
    {
        base.ViewDisappeared();
        if (ContinueButton is null)
            return;
        Players.Clear();
        (selectedRemotePlayers, RemoteIds) = ([], []);
    }

    public void Dismiss() => HideItself();

    private void Listen()
    {
        Hear(PopulatePlayers, heard => GameModel.OnGameJoined += heard, heard => GameModel.OnGameJoined -= heard);
        Hear(StartGameEvent, PhotonModel.StartGameEvent);
        Hear(Dismiss, heard => PhotonModel.OnLeftRoomSuccessEvent += heard, heard => PhotonModel.OnLeftRoomSuccessEvent -= heard);
        Hear(GoToHome, heard => PhotonModel.OnGoToHome += heard, heard => PhotonModel.OnGoToHome -= heard);
        Hear(SendRemotePlayerStatusEvent, PhotonModel.SendRemotePlayerStatusEvent);
        Hear(SetRemotePlayersEvent, heard => PhotonModel.SetRemotePlayersEvent += heard, heard => PhotonModel.SetRemotePlayersEvent -= heard);
        Hear(OnRemoveRemotePlayer, PhotonModel.OnRemoveRemotePlayer);
    }

    private void GoToHome(bool isInBackground) => Dismiss();

    // Who plays for whom

    private void ReadRoom()
    {
        connectedRemotePlayers = PhotonController.GetAllRemotePlayers() ?? [];
        selectedRemotePlayers = Read(PhotonController.GetSelectedRemotePlayers()) ?? [];
    }

    /// <summary>
    /// Gives null for missing, empty or unreadable text, so that the caller picks the fallback:
    /// ReadRoom starts with no picks, while SendRemotePlayerStatusEvent keeps the former ones.
    /// </summary>
    private Dictionary<int, string>? Read(string? json)
    {
        try
        {
            return string.IsNullOrEmpty(json) ? null : Serialization.DeserializeObject<Dictionary<int, string>>(json);
        }
        catch (JsonException fault)
        {
            Scene.Log.Error($"[SelectRemotePlayerView] {fault.Message}");
            return null;
        }
    }

    private void PopulatePlayers()
    {
        Players.Populate(GameModel.GameData!.Players);
        // The free places stand on both sides.
        var middle = EmptyPodiums.Count / 2;
        // Runs from the last cell to the first because each goes to the same index and pushes the
        // earlier arrivals to the right. Three cells are moved as 2, 1, 0 and end up as 0, 1, 2.
        // The picks go by place, so this order matters.
        for (var i = Players.Cells.Count - 1; i >= 0; i--)
        {
            EmptyPodiums[middle].MoveToBack();
            Players.Cells[i].SiblingIndex = middle;
        }
        // Free podiums fill the row up to MostSides. When the cells alone reach that number, the
        // difference is 0 and no free podium is shown.
        for (var i = 0; i < EmptyPodiums.Count; i++)
            EmptyPodiums[i].IsShown = i < GameSetup.MostSides - Players.Cells.Count;
        // What was chosen here before the device was away is free again.
        selectedRemotePlayers = selectedRemotePlayers.Where(pick => pick.Value != PhotonController.MyUserId).ToDictionary();
        Cells.ForEach(cell => cell.OnSelected += OnSelected);
        ShowSides();
        PodiumNames.ShowInOneSize(UIRemotePlayerCell.LargestName, Cells.ConvertAll(cell => cell.PlayerName));
    }

    /// <summary>Everything on the screen follows from what the room says.</summary>
    private void ShowSides()
    {
        var cells = Cells;
        // Built anew from the cell states below, so a side that another device has taken meanwhile
        // drops out by itself.
        RemoteIds = [];
        for (var place = 0; place < cells.Count; place++)
        {
            var cell = cells[place];
            var isMine = selectedRemotePlayers.TryGetValue(place, out var device) && device == PhotonController.MyUserId;
            // A claim comes first: a side in connectedRemotePlayers is Taken even if the pick is
            // this device's own. With {2: "phone"} and another id here, place 2 is Taken, while a
            // place without an entry leaves device null and becomes ToSelect.
            cell.SetState(connectedRemotePlayers.ContainsKey(cell.GetPlayerId) || device is not null && !isMine ? UIRemotePlayerCell.State.Taken
                : isMine ? UIRemotePlayerCell.State.Selected
                : UIRemotePlayerCell.State.ToSelect);
            if (cell.CurrentState is UIRemotePlayerCell.State.Selected)
                RemoteIds.Add(cell.GetPlayerId);
        }
        ShowContinue();
    }

    private void ShowContinue()
    {
        // Has to be read before IsShown is overwritten. Choosing a second side while the button is
        // already there then doesn't start its growth from 0.7 again.
        var isNew = RemoteIds.Count > 0 && !ContinueButton.IsShown;
        ContinueButton.IsShown = RemoteIds.Count > 0 && !hasClaimed;
        if (!isNew)
            return;
        ContinueButton.Scale = new(0.7f);
        ContinueButton.ScaleTo(1, 0.3f).Ease(Shell.Curves.Button);
    }

    /// <summary>
    /// The cell has changed its state before it raises the event, so CurrentState here is already
    /// the new one.
    /// </summary>
    public void OnSelected(Player player, UIRemotePlayerCell cell)
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        var cells = Cells;
        // One word at a time: the answer opens them again.
        cells.ForEach(other => other.BlockClickEvent());
        var place = cells.IndexOf(cell);
        if (cell.CurrentState is UIRemotePlayerCell.State.Selected)
        {
            selectedRemotePlayers[place] = PhotonController.MyUserId;
            RemoteIds.Add(player.UserId);
        }
        else
        {
            selectedRemotePlayers.Remove(place);
            RemoteIds.Remove(player.UserId);
        }
        ShowContinue();
        // Sends the picks of all devices, not just the change. The cells stay blocked until a room
        // event leads to ShowSides, whose SetState lets them take taps again.
        PhotonController.UpdateRemotePlayerStatus(Serialization.SerializeObject(selectedRemotePlayers));
    }

    private void SendRemotePlayerStatusEvent(string picks, string senderId)
    {
        connectedRemotePlayers = PhotonController.GetAllRemotePlayers() ?? [];
        // The table that arrives replaces the local picks as a whole. If it can't be read, the old
        // picks stay, and ShowSides still runs and unblocks the cells.
        selectedRemotePlayers = Read(picks) ?? selectedRemotePlayers;
        ShowSides();
    }

    private void SetRemotePlayersEvent(int[] playerIds)
    {
        // Takes the claims from the room instead of the argument, and leaves the open picks as
        // they are.
        connectedRemotePlayers = PhotonController.GetAllRemotePlayers() ?? [];
        ShowSides();
    }

    private void OnRemoveRemotePlayer(string freedSeats)
    {
        ReadRoom();
        ShowSides();
    }

    // Onwards

    public void ButtonContinueTapped()
    {
        // Stops a second tap, and a tap that comes after a room event has emptied RemoteIds.
        if (hasClaimed || RemoteIds.Count == 0)
            return;
        // From here on ShowContinue keeps the button hidden, and StartGameEvent no longer makes
        // this device leave the room.
        hasClaimed = true;
        PhotonController.SelectRemotePlayer(RemoteIds);
        PlaySound(Constants.SFX_BUTTONTAP);
        // Goes on at once if there is no voice controller or the question has been asked before.
        // Only MicModalShown being false leads to the alert.
        if (Voice is not { MicModalShown: false } voice)
        {
            GoOn();
            return;
        }
        voice.MicModalShown = true;
        Scene.Get<IAlerts>().Ask(Constants.TURN_ON_MIC_TITLE, Constants.TURN_ON_MIC_MESSAGE, [Constants.TERM_YES, Constants.TERM_NO], button =>
        {
            // The lobby may have closed while the question was open. Then neither the microphone
            // nor the screen may change.
            if (!IsVisible)
                return;
            var isWanted = button == Constants.TERM_YES;
            if (isWanted)
                voice.ManageTrasmitVoice(true);
            MicButton.SetState(isWanted);
            var loading = Scene.Get<LoadingView>();
            loading.Show();
            // Both answers wait this long under the overlay, and GoOn checks again whether the
            // lobby is still visible.
            After(MicrophoneTime, () =>
            {
                loading.Hide();
                GoOn();
            });
        });
    }

    private void GoOn()
    {
        if (!IsVisible)
            return;
        // True if the host started while the microphone question or the wait was going on.
        // StartGameEvent then did no more than set the flag.
        if (hasGameStarted)
        {
            // The lobby is over: to where the others are.
            HideItself();
            Scene.Get<IReconnectScreen>().ForceResync();
        }
        else
            SegueToPlayGameView.Perform();
    }

    private void StartGameEvent()
    {
        // Set before the check, since a device that has claimed its sides returns here and reads
        // the flag later in GoOn.
        hasGameStarted = true;
        if (hasClaimed)
            return;
        // Without this the home would take the device back into the game at once.
        GameController.DeleteGameSave();
        PhotonController.LeaveRoom();
        Run(Tell());

        // Lets at least one frame pass, even if IsAllowedToJoin is true from the start.
        IEnumerable<Wait> Tell()
        {
            // Leaving hides every alert: this one has to come after it.
            do
                yield return Wait.NextFrame;
            while (!PhotonController.IsAllowedToJoin);
            Scene.Get<IAlerts>().Tell(Constants.TERM_WARNING, Constants.TERM_GAME_STARTED_BY_HOST);
        }
    }

    /// <summary>
    /// Doesn't close the view itself: leaving the room raises OnLeftRoomSuccessEvent, and that
    /// calls Dismiss.
    /// </summary>
    public void ButtonHomeTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        Scene.Get<IAlerts>().Confirm(Constants.TERM_WARNING, Constants.TERM_ARE_YOU_SURE_YOU_WANT_TO_GO_HOME, () =>
        {
            GameController.DeleteGameSave();
            PhotonController.LeaveRoom();
        });
    }
}
