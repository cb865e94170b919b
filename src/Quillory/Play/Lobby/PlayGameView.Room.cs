/*
 * Takes the lobby from a server connection to a room whose game is registered. A connection leads
 * to CreateRoom, and the room's success event starts CreateNewGame, whose answers count only while
 * the same room is still shown. Play may be tapped before that answer comes: isRegistering holds
 * the start back, and OnGameRegistered carries it out. Failures end in an alert that leads home.
 */
using Quillory.Data;
using Quillory.Online;
using Quillory.Setup;
using Quillory.Shell;

namespace Quillory.Play;

public sealed partial class PlayGameView
{
    /// <summary>
    /// A failed registration keeps Play hidden even if ShowRoom runs again; both flags are reset
    /// when the view appears.
    /// </summary>
    private bool hasCreateGameFailed, isRegistering;

    private void OnServerConnected() => PhotonController.CreateRoom(GameSetupModel.GameSetupData.RoomName);

    private void OnServerDisconnected(DisconnectCause cause)
    {
        // A disconnection that this client asked for is part of leaving, so only other causes send
        // the player home.
        if (cause != DisconnectCause.ByClient)
            GoToHomeView();
    }

    /// <param name="roomName">The join code; empty while there is no room.</param>
    private void ShowRoom(string roomName)
    {
        JoinCode.Value = roomName;
        joinCard.FadeTo(roomName.Length > 0 ? 1 : 0.35f, 0.3f);
        ButtonShare.IsActive = roomName.Length > 0;
        // Play needs a host, a room and no failed registration, but not a finished one; a tap that
        // comes too early is remembered in isPlayWanted.
        ShowPlay(PhotonController.IsHost && roomName.Length > 0 && !hasCreateGameFailed);
        waiting.IsShown = roomName.Length > 0 && !PhotonController.IsHost;
    }

    private void ShowPlay(bool isShown)
    {
        // Without this return a repeated ShowRoom would shrink a button that is already there and
        // play its entrance again.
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
        // Seats read for an earlier room must not show in the new one.
        seats.Clear();
        GameController.CreateNewGame(GameSetupModel.GameData!, hostState, roomName, hostPlayerId,
            () => WhileIn(roomName, OnGameRegistered),
            alert => WhileIn(roomName, () => OnRegistrationFailed(alert)));
    }

    /// <summary>An answer for a room that has been left meanwhile concerns nobody.</summary>
    private void WhileIn(string roomName, Action action)
    {
        // Being visited is not enough: the player may have left and come back to a different room,
        // which the name tells apart.
        if (IsVisited && PhotonModel.roomName == roomName)
            action();
    }

    private void OnGameRegistered()
    {
        isRegistering = false;
        PhotonController.SetGameDataToRoom();
        var (setup, game) = (GameSetupModel.GameSetupData, GameModel.GameData!);
        (setup.RoomName, setup.Categories, setup.GameId) = (PhotonModel.roomName, game.Categories, game.GameId);
        UpdateReconnectData();
        if (isPlayWanted)
            Play();
    }

    private void OnRegistrationFailed(AlertData alert)
    {
        (isRegistering, hasCreateGameFailed) = (false, true);
        ShowPlay(false);
        // Play may already have been tapped, in which case the loading view would otherwise stay
        // up with no start to follow.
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
        Scene.Get<IAlerts>().Tell(Constants.TERM_WARNING, message, GoToHomeView);
    }

    // Voice

    private void OnPlayerEnterRoom(int playerId)
    {
        // The question is put once per voice controller, not once per visit, because the mark is
        // kept there. Without a voice controller nothing is asked.
        if (Voice is not { MicModalShown: false } voice)
            return;
        voice.MicModalShown = true;
        Scene.Get<IAlerts>().Ask(Constants.TURN_ON_MIC_TITLE, Constants.TURN_ON_MIC_MESSAGE, [Constants.TERM_YES, Constants.TERM_NO], button =>
        {
            var isWanted = button == Constants.TERM_YES;
            if (isWanted)
                voice.ManageTrasmitVoice(true);
            // The button is set after either answer, so a No shows on it as well.
            MicButton.Init(isWanted, true);
        });
    }
}
