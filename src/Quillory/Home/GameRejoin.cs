using Quillory.Backend;
using Quillory.Data;
using Quillory.Data.Rooms;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Online;
using Quillory.Play;
using Quillory.Shell;
using Timer = Quillory.Engine.Scenes.Timer;

namespace Quillory.Home;

/// <summary>Takes the device from a home screen into a room: back into its saved game, or into a game whose code was typed.</summary>
/// <remarks>
/// The saved game's room is joined; where it no longer exists, the host makes it again from its save. The loading overlay covers every attempt, and each end of one takes it away.
/// </remarks>
/// <param name="toGame">The move to where the game is.</param>
/// <param name="toLobby">The move of a device that is new to the game.</param>
internal sealed class GameRejoin(UIView home, Action toGame, Action toLobby)
{
    private const float Pause = 1;

    /// <summary>Seconds until the next silent attempt.</summary>
    private const float Patience = 3;

    private const int MostRestores = 3;

    private readonly RoomServiceWait roomService = new(home);
    private readonly PhotonModel rooms = home.Scene.Get<PhotonModel>();
    private readonly PhotonController room = home.Scene.Get<PhotonController>();
    private readonly GameModel game = home.Scene.Get<GameModel>();
    private readonly GameController gameController = home.Scene.Get<GameController>();
    private readonly ReconnectController record = home.Scene.Get<ReconnectController>();

    /// <summary>Ends when the home goes: nothing may pull the player back into a game from elsewhere.</summary>
    private Lifetime? showing;

    /// <summary>The room of the saved game, while the device is on its way there.</summary>
    private string roomName = "";

    /// <summary>Nobody has asked for it: failures stay silent.</summary>
    private bool autoJoin;

    /// <summary>The room service has been asked and hasn't answered yet.</summary>
    private bool isEntering;

    private int restores;
    private Timer? nextTry;

    private Scene Scene => home.Scene;
    private ProductMetrics Metrics => Scene.Get<AnalyticsModel>().ProductMetrics;

    public void Begin()
    {
        End();
        showing = new Lifetime(Scene);
        showing.Hear(OnGameLoaded, heard => game.OnGameLoaded += heard, heard => game.OnGameLoaded -= heard);
        showing.Hear(OnGameLoadedFailed, heard => game.OnGameLoadedFailed += heard, heard => game.OnGameLoadedFailed -= heard);
        showing.Hear(OnJoinedRoomSuccess, heard => rooms.OnJoinedRoomSuccessEvent += heard, heard => rooms.OnJoinedRoomSuccessEvent -= heard);
        showing.Hear(OnJoinedRoomFailed, heard => rooms.OnJoinedRoomFailedEvent += heard, heard => rooms.OnJoinedRoomFailedEvent -= heard);
        showing.Hear(OnCreateRoomFailed, heard => rooms.OnCreateRoomFailedEvent += heard, heard => rooms.OnCreateRoomFailedEvent -= heard);
        showing.Hear(OnServerDisconnected, heard => rooms.OnServerDisconnected += heard, heard => rooms.OnServerDisconnected -= heard);
    }

    public void End()
    {
        showing?.End();
        showing = null;
        roomService.Cancel();
        (roomName, isEntering) = ("", false);
    }

    /// <summary>A home has appeared: the saved game goes on by itself, unless somebody here wanted to leave it.</summary>
    /// <returns>False when the last return has just failed: trying again at once would go round in circles.</returns>
    public bool Resume()
    {
        if (rooms.IsReconnectionError)
        {
            rooms.IsReconnectionError = false;
            return false;
        }
        if (IsInUse)
            WhenFree(CheckSavedGame);
        else if (!rooms.HasLeft)
            CheckSavedGame();
        return true;
    }

    /// <summary>The player begins something else: from now on the saved game waits until it is wanted.</summary>
    public void CallOff()
    {
        rooms.HasLeft = true;
        isEntering = false;
        // The answer to an attempt that nobody saw would pass for one to the player's own.
        room.StopJoining();
    }

    /// <summary>Goes back into the saved game, if there is one, without being asked.</summary>
    private void CheckSavedGame()
    {
        if (game.IsGameSaved())
            Return(isAutomatic: true);
    }

    public void Return(bool isAutomatic)
    {
        restores = 0;
        rooms.HasLeft = false;
        Load(isAutomatic);
    }

    private void Load(bool isAutomatic)
    {
        nextTry?.Cancel();
        ShowLoading(true);
        if (!rooms.IsAllowedToPerformAction)
        {
            showing!.After(Pause, () => Load(isAutomatic));
            return;
        }
        autoJoin = isAutomatic;
        record.LoadReconnectData((name, _) =>
        {
            roomName = name;
            gameController.LoadGameFromSavedFile();
        }, error =>
        {
            ShowLoading(false);
            Scene.Log.Information($"LoadReconnectData {error}");
            // Only a record that leads nowhere is given up.
            var isBlocked = Scene.Get<ReconnectModel>().IsRecordBlocked;
            if (!isBlocked)
                gameController.DeleteGameSave();
            if (!isBlocked || !isAutomatic)
                OnGameLoadedFailed();
        });
    }

    private void OnGameLoaded(bool isLoadForSaveGame)
    {
        if (isLoadForSaveGame)
            return;
        // A game that never was in a room waits until somebody wants it.
        if (!autoJoin || Scene.Get<SettingsStore>().Has(Constants.PLAYED_ROOM_ID))
            JoinRoom();
        else
            GiveUpQuietly();
    }

    private void OnGameLoadedFailed()
    {
        ShowLoading(false);
        Scene.Get<IAlerts>().Tell(Constants.TERM_WARNING, Constants.TERM_LOCALLY_SAVED_DATA_IS_NOT_PROPER);
    }

    /// <summary>Into the game of another device.</summary>
    public void Join(string code)
    {
        CallOff();
        (roomName, autoJoin) = (code, false);
        JoinRoom();
    }

    private void JoinRoom() => roomService.Proceed(() =>
    {
        ShowLoading(true);
        Enter();
    }, autoJoin ? WaitQuietly : null);

    private void Enter()
    {
        isEntering = true;
        room.JoinRoom(roomName);
    }

    /// <summary>Nobody will answer: ask again.</summary>
    private void OnServerDisconnected(DisconnectCause cause)
    {
        if (isEntering && !rooms.IsChangingRegion)
            JoinRoom();
    }

    /// <summary>The connection was lost in the middle of a game: that goes on as soon as it is back.</summary>
    private void WaitQuietly()
    {
        GiveUpQuietly();
        WhenFree(CheckSavedGame);
    }

    private void GiveUpQuietly()
    {
        ShowLoading(false);
        autoJoin = false;
    }

    private void OnJoinedRoomSuccess(string joined)
    {
        Scene.Log.Information("OnJoinedSuccess");
        autoJoin = isEntering = false;
        if (!record.HasReconnectData)
            record.SaveReconnectDataFromRoom();
        Metrics.LogJoinRoomSucceeded(joined, game.GameData);
        if (record.IsHost)
        {
            room.SyncGameData();
            record.SyncReconnectData(() => showing?.After(Pause, () => Leave(toGame)));
        }
        else if (record.IsExitingRemotePlayer)
        {
            // The game's screen lets the messages through once it is ready for them.
            room.MessagePassing(false);
            Leave(toGame);
        }
        else
            Leave(toLobby);
    }

    private void Leave(Action move)
    {
        ShowLoading(false);
        move();
    }

    private void OnJoinedRoomFailed(int code, string message)
    {
        Scene.Log.Information($"Joined Room Failed {code}");
        isEntering = false;
        if (code == PhotonModel.UnknownGame)
        {
            GiveUpQuietly();
            return;
        }
        Metrics.LogJoinRoomFailed(rooms.RoomName, code, message);
        if (code == RoomCodes.NoSuchRoom && record.IsHost && roomName.Length > 0 && roomName == rooms.RoomName)
            RestoreGame();
        else
            Fail(code, message);
    }

    private void RestoreGame()
    {
        Scene.Log.Information("RestoreGame");
        if (!rooms.IsConnected)
            JoinRoom();
        else if (restores++ < MostRestores)
        {
            isEntering = true;
            record.RestoreGame(room.ConnectAutoSaveGame, () => Load(autoJoin));
        }
        else
            Fail(RoomCodes.NoSuchRoom, "");
    }

    private void OnCreateRoomFailed(int code, string message)
    {
        Scene.Log.Information($"OnCreateRoomFailedEvent {code}\t{message}");
        isEntering = false;
        if (code == RoomCodes.NameTaken)
            showing!.After(Pause, RestoreGame);
        else
            Fail(code, message);
    }

    private void Fail(int code, string message)
    {
        ShowLoading(false);
        if (autoJoin)
        {
            autoJoin = false;
            if (code == RoomCodes.NoSuchRoom)
                TryAgainLater(roomName);
        }
        else if (code != RoomCodes.NoSuchRoom)
            Scene.Get<IAlerts>().Tell(Scene.Get<Localisation>().Text(Constants.TERM_UNABLE_TO_JOIN_GAME), message, localise: false);
        else if (game.IsGameSaved())
            // The player may answer when the home is gone already.
            Scene.Get<IAlerts>().Ask(Constants.TERM_UNABLE_TO_JOIN_GAME, Constants.TERM_PLEASE_MAKE_SURE_THE_GAME_HOST_HAS_OPENED_THE_GAME_BEFORE_CONNECTING,
                [Constants.TERM_LEAVE_GAME, Constants.TERM_TRY_AGAIN], showing!.While<string>(LeaveOrTryAgain));
        else
            // Somebody has typed the code.
            Scene.Get<IAlerts>().Tell(Constants.TERM_UNABLE_TO_JOIN_GAME, Constants.CHECK_GAME_CODE);
    }

    /// <summary>The services were restarted, and this device is here before its host: it looks for the room, unseen.</summary>
    private void TryAgainLater(string code) => WhenFree(() =>
    {
        (roomName, autoJoin, restores) = (code, true, 0);
        Enter();
    }, rooms.IsConnected ? Patience : Pause);

    /// <summary>Goes on to the saved game once the service is there and nothing lies over the home, unless the player begins something else first.</summary>
    private void WhenFree(Action goOn, float pause = Pause)
    {
        nextTry?.Cancel();
        nextTry = showing?.After(pause, () =>
        {
            if (rooms.HasLeft || !game.IsGameSaved())
                return;
            if (rooms.IsConnected && !IsInUse)
                goOn();
            else
                WhenFree(goOn);
        });
    }

    /// <summary>Something lies over the home: a menu, an alert, the join code being typed. A screen of the game that came in as its room was lost is nothing of the kind.</summary>
    public bool IsInUse => home.InputActive && Scene.Get<UIStoryboard>().Views.Exists(view => view.IsVisible && view != home && view is not (ToastNotificationView or IReconnectableView));

    private void LeaveOrTryAgain(string button)
    {
        if (button == Constants.TERM_TRY_AGAIN)
            CheckSavedGame();
        else
            Scene.Get<IAlerts>().Confirm(Constants.TERM_LEAVE_GAME, Constants.TERM_WANT_TO_LEAVE_THE_GAME,
                showing!.While(gameController.DeleteGameSave), showing.While(CheckSavedGame));
    }

    private void ShowLoading(bool isShown)
    {
        var loading = Scene.Get<LoadingView>();
        if (isShown)
            loading.Show();
        else
            loading.Hide();
    }
}
