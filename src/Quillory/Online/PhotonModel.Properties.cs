using System.Diagnostics;
using Newtonsoft.Json;
using Quillory.Data;

namespace Quillory.Online;

public sealed partial class PhotonModel
{
    private static readonly Rgba[] CategoryColours =
        [Constants.COLOR_GREEN, Constants.COLOR_ORANGE, Constants.COLOR_BLUE, Constants.COLOR_PURPLE, Constants.COLOR_RED, Constants.COLOR_YELLOW];

    /// <summary>The room held no game when the device wanted to return to it. Whoever reads this resets it.</summary>
    public bool IsReconnectionError { get; set; }

    public string? HostState => GetPhotonRoomCustomProperties(PhotonData.hostStateKey) as string;
    public bool IsMyTurn => IsRoomCreated && GetTurnPlayerToRoom() == MyUserId;
    public bool IsHostTurn => GetRemotePlayers()?.ContainsValue(GetTurnPlayerToRoom() ?? "") != true;
    public int MyPlayerId => GetRemotePlayerId(MyUserId);

    /// <summary>No other device has ever been in the room.</summary>
    public bool IsLocalGame => GetOnlinePlayers() is null;

    /// <summary>The other devices in the room; none before the first has come in.</summary>
    public List<string>? OnlinePlayers => GetOnlinePlayers();

    /// <param name="value">One of the kinds of <see cref="Data.Rooms.RoomValue"/>. Every device, this one too, reads it once the service has passed it on.</param>
    public void SetPhotonRoomCustomProperties(string key, object value)
    {
        // The service takes it from nobody else.
        if (IsHost && IsAllowedToPerformAction)
            client.SetProperty(key, value);
    }

    public object? GetPhotonRoomCustomProperties(string key) => client.Property(key);

    /// <summary>The device that holds the player whose turn it is; empty when that is the host's.</summary>
    public string? GetTurnPlayerToRoom() => GetPhotonRoomCustomProperties(PhotonData.turnPlayerId) as string;

    public void SetTurnPlayerToRoom(string deviceId, int playerId) => SetPhotonRoomCustomProperties(PhotonData.turnPlayerId, deviceId);

    /// <summary>A player that the device controls, or -1.</summary>
    public int GetRemotePlayerId(string deviceId) => FindPlayer(GetRemotePlayers(), deviceId);

    private static int FindPlayer(Dictionary<int, string>? players, string deviceId)
    {
        foreach (var (playerId, device) in players ?? [])
            if (device == deviceId)
                return playerId;
        return -1;
    }

    /// <summary>The device that controls the player; empty when it is the host's.</summary>
    public string GetRemotePlayer(int playerId) => GetRemotePlayers()?.GetValueOrDefault(playerId) ?? "";

    /// <summary>Per player: the device that controls it. Don't change the map.</summary>
    public Dictionary<int, string>? GetRemotePlayers() => GetPhotonRoomCustomProperties(PhotonData.remotePlayers) as Dictionary<int, string>;

    /// <summary>The same as a copy.</summary>
    public Dictionary<int, string>? GetAllRemotePlayers() => GetRemotePlayers() is { } players ? new(players) : null;

    /// <summary>JSON: per cell of the lobby, the device that picks it.</summary>
    public string? GetSelectedRemotePlayers() => GetPhotonRoomCustomProperties(PhotonData.selectedPlayers) as string;

    public string? GetCurrentQuestionData() => GetPhotonRoomCustomProperties(PhotonData.currentQuestion) as string;

    public List<string>? GetOnlinePlayers() =>
        GetPhotonRoomCustomProperties(PhotonData.onlinePlayers) is Dictionary<string, bool> devices ? [.. devices.Keys] : null;

    private void KeepOnlinePlayers(Func<Dictionary<string, bool>, bool> change, bool orNew)
    {
        var known = client.LatestProperty(PhotonData.onlinePlayers) as Dictionary<string, bool>;
        if (known is null && !orNew)
            return;
        var devices = new Dictionary<string, bool>(known ?? []);
        if (change(devices))
            SetPhotonRoomCustomProperties(PhotonData.onlinePlayers, devices);
    }

    /// <summary>Gives the players to the device. A later claim takes a player from an earlier one.</summary>
    public void SetRemotePlayers(int[] playerIds, string deviceId)
    {
        // Two devices may claim before the first write has come round.
        var players = new Dictionary<int, string>(client.LatestProperty(PhotonData.remotePlayers) as Dictionary<int, string> ?? []);
        foreach (var playerId in playerIds)
            players[playerId] = deviceId;
        SetPhotonRoomCustomProperties(PhotonData.remotePlayers, players);
    }

    /// <summary>Frees everything that a departed device had picked or claimed, and tells all devices half a second later.</summary>
    public void RemoveRemotePlayer(string deviceId)
    {
        RemoveSelectedPlayers(deviceId);
        var players = new Dictionary<int, string>(client.LatestProperty(PhotonData.remotePlayers) as Dictionary<int, string> ?? []);
        var freed = players.Where(entry => entry.Value == deviceId).ToDictionary();
        foreach (var playerId in freed.Keys)
            players.Remove(playerId);
        if (freed.Count > 0)
            SetPhotonRoomCustomProperties(PhotonData.remotePlayers, players);
        var json = freed.Count > 0 ? Serialization.SerializeObject(freed) : "";
        After(PropertyTime, () => OnRemoveRemotePlayer.Send(json));
    }

    public void RemoveSelectedPlayers(string deviceId)
    {
        if (client.LatestProperty(PhotonData.selectedPlayers) is not string json || !TryRead(() => Serialization.DeserializeObject<Dictionary<int, string>>(json), out var picks))
            return;
        var others = picks.Where(entry => entry.Value != deviceId).ToDictionary();
        SetPhotonRoomCustomProperties(PhotonData.selectedPlayers, Serialization.SerializeObject(others));
    }

    public void SetGameDataToRoom(GameData gameData) =>
        SetPhotonRoomCustomProperties(PhotonData.compressedGameData, Serialization.SerializeAndCompress(gameData));

    /// <summary>The host publishes the game for devices that come back.</summary>
    public void SyncGameData(GameData gameData)
    {
        if (!IsHost)
            return;
        var started = Stopwatch.GetTimestamp();
        Log("SyncGameData starts");
        SetGameDataToRoom(gameData);
        Log($"SyncGameData finished: {(long)Stopwatch.GetElapsedTime(started).TotalMilliseconds} ms");
    }

    public GameData? GetGameDataFromRoom()
    {
        GameData? game = null;
        ReconnectData? record = null;
        if (GetPhotonRoomCustomProperties(PhotonData.compressedGameData) is byte[] bytes)
            TryRead(() => Serialization.DecompressAndDeserialize(bytes), out game);
        if (GetPhotonRoomCustomProperties(PhotonData.reconnectGameData) is string json)
            TryRead(() => Serialization.DeserializeReconnectData(json), out record);
        if (game is not null && record is not null)
            Restore(game, record);
        Log($"GameData from room {Serialization.SerializeForDebugging(game)}");
        Log($"ReconnectData from room {Serialization.SerializeForDebugging(record)}");
        IsReconnectionError = game is null;
        return game;
    }

    private void Restore(GameData game, ReconnectData record)
    {
        IsGameStart = record.State is null || !States.PreGameStates.Contains(record.State);
        if (game.Categories is { } categories)
        {
            if (categories.Count >= CategoryColours.Length)
                for (var i = 0; i < CategoryColours.Length; i++)
                    if (categories[i] is { } category)
                        category.CategoryColor = CategoryColours[i];
            if (game.CurrentCategory is { } current && categories.Find(category => category?.Id == current.Id) is { } twin)
                current.CategoryColor = twin.CategoryColor;
        }
        if (record.SyncData is { } sync)
            game.TurnTimer = sync.TurnTime;
    }

    /// <summary>Ends what the room keeps of the last question for devices that come later.</summary>
    public void ClearRoomProperties()
    {
        // The host alone: a slow device would take away what belongs to the next question.
        if (IsHost)
            client.ClearCalls();
        client.ForgetProperty(PhotonData.currentQuestion);
    }

    /// <summary>What another device wrote may be damaged: then there is nothing.</summary>
    private bool TryRead<T>(Func<T> read, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out T? record) where T : class
    {
        try
        {
            record = read();
            return true;
        }
        catch (Exception e) when (e is JsonException or InvalidDataException or FormatException)
        {
            Scene.Log.Error($"[PhotonModel] {e.Message}");
            record = null;
            return false;
        }
    }
}
