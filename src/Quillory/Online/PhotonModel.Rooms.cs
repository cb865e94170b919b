using Quillory.Data;
using Quillory.Data.Rooms;

namespace Quillory.Online;

public sealed partial class PhotonModel
{
    /// <summary>A join code that can't be right: no such region, or no such room while another game is saved.</summary>
    public const int UnknownGame = -1;

    /// <summary>The saved game belongs to another host.</summary>
    public const int ForeignGame = -2;

    private const float LeaveDelay = 1;

    /// <summary>Host state, join code, the host's device.</summary>
    public event Action<string, string, string>? OnCreatedRoomSuccessEvent;
    public event Action<int, string>? OnCreateRoomFailedEvent;

    /// <summary>Gets the join code. Calls kept for latecomers arrive after it.</summary>
    public event Action<string>? OnJoinedRoomSuccessEvent;

    /// <summary><see cref="UnknownGame"/>, <see cref="ForeignGame"/> or one of <see cref="RoomCodes"/>, and a text for people.</summary>
    public event Action<int, string>? OnJoinedRoomFailedEvent;
    public event Action? OnLeftRoomSuccessEvent;

    /// <summary>The device has left its room, or has no connection any more.</summary>
    public event Action? OnRoomLost;

    /// <summary>Always true.</summary>
    public event Action<bool>? OnGoToHome;

    /// <summary>Another device has come in: the id of a player it controls, or -1.</summary>
    public event Action<int>? OnPlayerEnterRoom;

    /// <summary>Another device has left or dropped out: the id of a player it controls, or -1.</summary>
    public event Action<int>? OnPlayerRemoveRoom;

    /// <summary>The same, with the device's own id.</summary>
    public event Action<string, int>? OnDeviceRemoveRoom;

    /// <summary>Whether the host is lost, and whether the game has started.</summary>
    public event Action<bool, bool>? OnHostPlayerUpdatedEvent;
    public event Action? HostPlayerLeaveRoomEvent;

    /// <summary>The join code asked for; empty without one.</summary>
    public string roomName { get; private set; } = "";
    public string RoomName => roomName;

    /// <summary>The join code of the room that the device is in.</summary>
    public string Room { get; private set; } = "";

    /// <summary>The member that created the room. That never changes, whoever is master.</summary>
    public RoomMember? HostPlayer => client.Host;

    public bool IsGameStart { get; private set; }

    public bool IsFinishGame { get; private set; }
    public bool IsHostLeaveTheRoom { get; private set; }

    /// <summary>Somebody here wanted to go, or to begin something else: the home doesn't lead back into that game by itself.</summary>
    public bool HasLeft { get; set; }

    public bool IsRoomCreated => client.State == RoomState.InRoom;
    public bool IsHost => HostPlayer is { } host && host.Number == client.Me?.Number;

    /// <summary>Somebody decides here. To the others a host that comes back counts again once its game is restored; to itself at once.</summary>
    public bool IsHostActive => IsHost || HostPlayer is { } host && host.Number == client.Master?.Number;
    public bool IsInRoom(string deviceId) => client.Member(deviceId) is { IsActive: true };

    public string MyUserId => client.Me?.UserId ?? deviceId;
    public int PlayerCounter => client.Members.Count;

    private void ListenToRoom()
    {
        client.OnCreated += Created;
        client.OnCreateFailed += (code, _) =>
        {
            Log("OnCreateRoomFailed");
            OnCreateRoomFailedEvent?.Invoke(code, Unexpected(code));
        };
        client.OnJoined += Joined;
        client.OnJoinFailed += JoinRefused;
        client.OnLeft += Left;
        client.OnMemberEntered += MemberEntered;
        client.OnMemberLeft += MemberLeft;
        client.OnMasterSwitched += master =>
        {
            Log($"OnMasterClientSwitched {master.UserId}");
            HostPlayerChanged.Send(IsGameStart);
        };
    }

    private bool IsMaster => client.Master is { } master && master.Number == client.Me?.Number;

    /// <param name="code">Empty for a new one.</param>
    public void CreateRoom(string code)
    {
        Log($"CreateRoom {IsConnected}");
        if (!IsConnected)
            return;
        roomName = code.Length > 0 ? code : GenerateRandomRoomName();
        Log($"CreateRoom {roomName}");
        client.Create(roomName, new Dictionary<string, object>
        {
            [PhotonData.hostKey] = deviceId,
            [PhotonData.hostStateKey] = States.WaitingForPlayers,
        });
    }

    public string GenerateRandomRoomName() => JoinCode.New(client.Region, Scene.Random);

    /// <summary>Makes the room of a saved game again, under the code whose joining has just failed.</summary>
    public void ConnectAutoSaveGame(ReconnectData data, GameData gameData, string turnPlayer)
    {
        if (data.SyncData.HostPlayerId != deviceId)
        {
            OnJoinedRoomFailedEvent?.Invoke(ForeignGame, Text(Constants.TERM_PLEASE_MAKE_SURE_THE_GAME_HOST_HAS_OPENED_THE_GAME_BEFORE_CONNECTING));
            return;
        }
        Log("Create room");
        if (!IsConnected)
            return;
        var game = Serialization.SerializeAndCompress(gameData);
        Log($"Compressed game data: {game.Length}");
        var isPreGame = data.State is null || States.PreGameStates.Contains(data.State);
        var properties = new Dictionary<string, object>
        {
            [PhotonData.hostKey] = deviceId,
            [PhotonData.hostStateKey] = isPreGame ? States.WaitingForPlayers : data.State!,
            [PhotonData.compressedGameData] = game,
            [PhotonData.reconnectGameData] = Serialization.SerializeReconnectData(data),
        };
        if (!isPreGame)
        {
            properties[PhotonData.remotePlayers] = data.SyncData.RemotePlayers ?? [];
            properties[PhotonData.turnPlayerId] = turnPlayer;
        }
        client.Create(roomName, properties);
    }

    /// <param name="isOwn">This device made the game.</param>
    public void JoinRoom(string code, bool isOwn = false)
    {
        if (client.State == RoomState.Disconnected)
            return;
        Log($"JoinRoom {code}");
        roomName = code;
        if (CurrentRegion.Length > 0)
        {
            var region = JoinCode.RegionOf(code);
            if (region != CurrentRegion)
            {
                if (JoinCode.IsRegion(region))
                    ChangeRegion(region, code);
                else
                    JoinFailed(UnknownGame, Text(Constants.CHECK_GAME_CODE));
                return;
            }
            if (IsConnected)
            {
                client.Join(code, asMember: true, isOwn);
                return;
            }
        }
        codeToJoin = code;
    }

    /// <summary>The player gave up: a join that still waits for its connection is forgotten.</summary>
    public void StopJoining()
    {
        (IsChangingRegion, TargetRegion, codeToJoin) = (false, "", null);
        if (client.State == RoomState.Joining)
            client.Leave();
    }

    public void LeaveRoom()
    {
        Log("LeaveRoom Event");
        HasLeft |= IsRoomCreated;
        if (!IsRoomCreated)
        {
            StopJoining();
            IsGameStart = false;
            Left();
        }
        else if (!IsHost)
            LeaveNow();
        else if (!IsHostLeaveTheRoom)
        {
            IsHostLeaveTheRoom = true;
            if (IsMaster)
                HostPlayerLeaveRoom.Send();
            After(LeaveDelay, LeaveNow);
        }
    }

    private void LeaveNow()
    {
        IsHostLeaveTheRoom = false;
        if (!IsRoomCreated)
            return;
        client.Leave();
    }

    /// <summary>Leaves the room without a word to the others; the device's place there stays its own.</summary>
    /// <param name="isWanted">See <see cref="HasLeft"/>.</param>
    public void LeaveForNow(bool isWanted = false)
    {
        HasLeft |= isWanted;
        if (IsRoomCreated)
            client.Leave();
    }

    /// <summary>The host is the room's master again after having been away.</summary>
    public void SetMasterClientToNetwork()
    {
        if (IsHost && !IsMaster)
            client.TakeMaster();
    }

    private void Created()
    {
        Log("OnCreatedRoomSuccessful");
        client.Host = client.Me;
        OnCreatedRoomSuccessEvent?.Invoke(HostState ?? "", roomName, MyUserId);
    }

    private void Joined()
    {
        Log($"OnJoinedRoomSuccess {roomName}");
        (IsFinishGame, HasLeft) = (false, false);
        client.Host ??= GetPhotonRoomCustomProperties(PhotonData.hostKey) is string host ? client.Member(host) : null;
        Room = roomName;
        // The room still has the last question when that is over.
        if (HostState != States.QuestionView)
            client.ForgetProperty(PhotonData.currentQuestion);
        OnJoinedRoomSuccessEvent?.Invoke(roomName);
    }

    private void JoinRefused(int code, string _)
    {
        if (code == RoomCodes.UnknownMember)
        {
            client.Join(roomName, asMember: false);
            return;
        }
        if (code == RoomCodes.NoSuchRoom)
        {
            var lastPlayed = settings.GetText(Constants.PLAYED_ROOM_ID);
            Log($"Last Played Room : {lastPlayed}");
            if (lastPlayed.Length > 0 && lastPlayed != roomName)
                code = UnknownGame;
        }
        JoinFailed(code, code switch
        {
            UnknownGame => Text(Constants.CHECK_GAME_CODE),
            RoomCodes.Closed => Text("Online.GameHasStarted"),
            RoomCodes.Full => Text("Online.GameIsFull"),
            RoomCodes.OtherVersion => Text("Online.OtherVersion"),
            _ => Unexpected(code),
        });
    }

    /// <summary>The room service's own words are English, and for the log.</summary>
    private string Unexpected(int code) => $"{Text(Constants.TERM_UNKNOWN_ERROR_DESCRIPTION)} {code}";

    private void JoinFailed(int code, string message)
    {
        Log($"OnJoinedFailed :{code} :Room Name :{roomName}");
        OnJoinedRoomFailedEvent?.Invoke(code, message);
    }

    private void Left()
    {
        Log("OnLeftRoom Event");
        client.Host = null;
        roomName = "";
        OnRoomLost?.Invoke();
        OnLeftRoomSuccessEvent?.Invoke();
        OnGoToHome?.Invoke(true);
        (Room, IsGameStart) = ("", false);
    }

    private void MemberEntered(RoomMember member)
    {
        KeepOnlinePlayers(players => players.TryAdd(member.UserId, true), orNew: true);
        OnPlayerEnterRoom?.Invoke(GetRemotePlayerId(member.UserId));
    }

    private void MemberLeft(RoomMember member)
    {
        KeepOnlinePlayers(players => players.Remove(member.UserId), orNew: false);
        var playerId = GetRemotePlayerId(member.UserId);
        OnDeviceRemoveRoom?.Invoke(member.UserId, playerId);
        OnPlayerRemoveRoom?.Invoke(playerId);
    }
}
