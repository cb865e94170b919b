using Newtonsoft.Json;
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Play;
using Quillory.Shell;

namespace Quillory.Online;

/// <summary>What a device needs to return to the game: the screen that the game is on, its turn, and the activity that runs.</summary>
/// <remarks>
/// The host records and tells every device, which keeps a copy in its folder; the room has one, too. <c>.Recording</c> has what is recorded.
/// Screens go through <see cref="ReconnectController"/>.
/// </remarks>
public sealed partial class ReconnectModel : SceneObject, IModel
{
    private readonly PhotonModel room;
    private readonly GameModel game;
    private readonly Persistence files;
    private readonly SettingsStore settings;
    private readonly ReconnectFile file;
    private readonly RemoteCall<string> reconnectDataUpdated;
    private readonly GameReturn gameReturn;

    /// <summary>The last record that this device has told in its present room.</summary>
    private string told = "";

    public ReconnectModel(PhotonModel room, GameModel game, PersistenceForRecovery recovery)
    {
        (this.room, this.game) = (room, game);
        (files, settings) = (Scene.Get<Persistence>(), Scene.Get<SettingsStore>());
        file = new ReconnectFile(files, Life);
        gameReturn = new GameReturn(this, room, game, recovery);
        reconnectDataUpdated = room.View(nameof(ReconnectModel)).Call<string>("ReconnectDataUpdated", Way.HostToAll, ReconnectDataUpdated);
        room.OnJoinedRoomSuccessEvent += ForgetOtherGame;
        room.OnLeftRoomSuccessEvent += Forget;
        room.OnPlayerGoesInBackground += KeepAndTell;
        Scene.OnQuit += Quit;
        game.OnRoundStarted += RoundStarted;
        game.OnNextPlayerSet += NextPlayerSet;
        game.OnSkipAssist += QuestionSkipped;
        game.OnGameTimeout += TellAsHost;
        game.OnSetTurnTimer += SetTurnTimer;
        game.OnTurnTimerUpdate += SetTurnTimer;
        game.OnGameSaved += GameSaved;
    }

    /// <summary>The game is restored, and this device may go to the record's screen.</summary>
    public event Action<ReconnectData>? OnReconnected;

    /// <summary>The return has failed with one of the <see cref="Shell.ErrorCodes"/>.</summary>
    public event Action<int>? OnError;

    /// <summary>A new record has come in: the screen that the game is on.</summary>
    public event Action<string>? OnUpdateReconnectData;

    /// <summary>Null after a room was left.</summary>
    public ReconnectData? ReconnectData { get; private set; } = new();

    /// <summary>Gets the screen of each next record, after everybody else has heard of it.</summary>
    internal Action<string>? WaitForStateTransition { get; set; }

    public string HostPlayerId => Sync?.HostPlayerId ?? "";
    public bool HasReconnectData => HostPlayerId.Length > 0;

    /// <summary>This device made the game of the record.</summary>
    public bool IsHost => HasReconnectData && HostPlayerId == room.MyUserId;

    /// <summary>The record is that of the game with this join code, which this device made.</summary>
    public bool IsHostOf(string roomName) => IsHost && Sync!.RoomName == roomName;

    public bool IsConnected => room.IsConnected || room.IsRoomCreated;

    private SyncData? Sync => ReconnectData?.SyncData;

    public void Init(Action<IModel> onCompleted, Action<IModel, string> onFailed) => onCompleted(this);

    protected override void OnDestroyed()
    {
        Scene.OnQuit -= Quit;
        room.OnJoinedRoomSuccessEvent -= ForgetOtherGame;
        room.OnLeftRoomSuccessEvent -= Forget;
        room.OnPlayerGoesInBackground -= KeepAndTell;
        game.OnRoundStarted -= RoundStarted;
        game.OnNextPlayerSet -= NextPlayerSet;
        game.OnSkipAssist -= QuestionSkipped;
        game.OnGameTimeout -= TellAsHost;
        game.OnSetTurnTimer -= SetTurnTimer;
        game.OnTurnTimerUpdate -= SetTurnTimer;
        game.OnGameSaved -= GameSaved;
    }

    // Telling and keeping.

    private void SendReconnectDataUpdated()
    {
        if (ReconnectData is null)
            return;
        var json = Serialization.SerializeReconnectData(ReconnectData);
        if (json == told)
        {
            // Still a copy: what an activity changes in its own is told with its next step.
            ReconnectData = Read(json);
            return;
        }
        told = json;
        Scene.Log.Information($"SendReconnectDataUpdated : {json} - {HostPlayerId} - {IsHost}");
        // Whoever hears of the record finds it in the room already.
        Publish(ReconnectData, json);
        reconnectDataUpdated.Send(json);
    }

    private void ReconnectDataUpdated(string jsonData)
    {
        Scene.Log.Information($"ReconnectDataUpdated : {jsonData} - {HostPlayerId} - {IsHost}");
        if (Read(jsonData) is not { } record)
            return;
        ReconnectData = record;
        if (!room.IsHost)
            game.GameData?.RoundsPlayed = record.SyncData.RoundsPlayed;
        file.Save(jsonData);
        OnUpdateReconnectData?.Invoke(record.State ?? "");
        WaitForStateTransition?.Invoke(record.State ?? "");
    }

    private void Publish(ReconnectData record, string json)
    {
        room.SetPhotonRoomCustomProperties(PhotonData.hostStateKey, record.State ?? "");
        room.SetPhotonRoomCustomProperties(PhotonData.reconnectGameData, json);
    }

    /// <summary>The app is out of sight, or about to be closed.</summary>
    private void KeepAndTell()
    {
        if (!HasReconnectData)
            return;
        file.SaveNow(Serialization.SerializeReconnectData(ReconnectData!));
        if (IsHost && IsConnected)
            SendReconnectDataUpdated();
    }

    private void Quit()
    {
        // After a game that has ended there is nothing to come back to.
        if (game.IsGameSaved())
            KeepAndTell();
    }

    public void SaveReconnectData(string reconnectData, Action? onSuccess = null)
    {
        file.Save(reconnectData);
        onSuccess?.Invoke();
    }

    /// <summary>Takes over what the room has kept, if it has anything.</summary>
    public void SaveReconnectDataFromRoom()
    {
        if (ReadFromRoom(out var json) is not { } record)
            return;
        ReconnectData = record;
        file.Save(json);
    }

    /// <summary>The host is back in the room of its game, and makes its record the room's.</summary>
    public void SyncReconnectData(Action? onSuccess)
    {
        if (ReconnectData is null)
            return;
        // The record of another game has no place in this room.
        if (!IsHostOf(room.RoomName))
        {
            Scene.Log.Warning($"[ReconnectModel] The record of {Sync!.RoomName} does not belong to {room.RoomName}");
            return;
        }
        var json = Serialization.SerializeReconnectData(ReconnectData);
        Publish(ReconnectData, json);
        SaveReconnectData(json, onSuccess);
    }

    /// <param name="onSuccess">Gets the game's join code and its host.</param>
    public void LoadReconnectData(Action<string, string>? onSuccess, Action<string>? onError)
    {
        if (file.Read() is not { } json)
        {
            onError?.Invoke($"There is no {ReconnectFile.SavedReconnectDataFilename}");
            return;
        }
        Scene.Log.Information($"LoadReconnectData path :{ReconnectFile.SavedReconnectDataFilename} and Data : {json}");
        if (!string.IsNullOrWhiteSpace(json))
        {
            if (Read(json, onError) is not { } record)
                return;
            ReconnectData = record;
        }
        if (Sync is { RoomName.Length: > 0 } sync)
            onSuccess?.Invoke(sync.RoomName, HostPlayerId);
        else
            onError?.Invoke("The record names no game.");
    }

    /// <inheritdoc cref="ReconnectFile.IsBlocked"/>
    public bool IsRecordBlocked => file.IsBlocked;

    /// <summary>Forgets the saved game and the way back into it.</summary>
    public void ClearReconnectData()
    {
        file.Delete();
        files.DeleteFile(GameSave.FileName);
        settings.Delete(Constants.SAVED_GAME);
        settings.Delete(Constants.PLAYED_ROOM_ID);
        settings.Save();
    }

    // A second game must not begin with what the first has left.
    private void ForgetOtherGame(string roomName)
    {
        told = "";
        if (Sync?.RoomName != roomName)
            Forget();
    }

    private void Forget() => (ReconnectData, WaitForStateTransition) = (null, null);

    internal ReconnectData? ReadFromRoom(out string json)
    {
        json = room.GetPhotonRoomCustomProperties(PhotonData.reconnectGameData) as string ?? "";
        return json.Length > 0 ? Read(json) : null;
    }

    private ReconnectData? Read(string json, Action<string>? onError = null)
    {
        try
        {
            var record = Serialization.DeserializeReconnectData(json);
            record.SyncData ??= new SyncData();
            return record;
        }
        catch (Exception fault) when (fault is JsonException or FormatException or OverflowException)
        {
            Scene.Log.Error($"[ReconnectModel] The record can't be read: {fault.Message}");
            onError?.Invoke(fault.Message);
            return null;
        }
    }

    // Returning.

    /// <inheritdoc cref="GameReturn"/>
    /// <param name="keepRuntimeGameData">The host goes on with its own game; the others take the room's.</param>
    public void ReconnectGame(bool keepRuntimeGameData) => gameReturn.Start(keepRuntimeGameData);

    /// <summary>For the host of a room that no longer exists.</summary>
    /// <param name="onGameRestore">Gets the record, and the device that holds the side whose turn it is: empty for the host's own.</param>
    public void RestoreGame(Action<ReconnectData, string>? onGameRestore, Action? onGameRestoreFailed)
    {
        if (ReconnectData is not { } record || game.GameData is not { Categories: not null, Players: not null })
        {
            onGameRestoreFailed?.Invoke();
            return;
        }
        Scene.Log.Information($"RestoreGame : {Serialization.SerializeReconnectData(record)}");
        onGameRestore?.Invoke(record, record.SyncData.RemotePlayers?.GetValueOrDefault(game.GameData.CurrentPlayer?.UserId ?? 0) ?? "");
    }

    internal void Returned(ReconnectData record)
    {
        ReconnectData = record;
        // Whoever came by the code has nothing yet that leads back after a crash.
        game.SaveGame();
        OnReconnected?.Invoke(record);
    }

    internal void Fail(int code) => OnError?.Invoke(code);
}
