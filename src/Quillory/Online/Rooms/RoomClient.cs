using Quillory.Data.Rooms;
using Quillory.Engine.Scenes;

namespace Quillory.Online;

public enum RoomState { Disconnected, Connecting, Idle, Creating, Joining, InRoom, Leaving, Disconnecting }

/// <summary>This device at the room service: the state of its link, and its copy of the room it is in.</summary>
public sealed class RoomClient : SceneObject
{
    private readonly IRoomConnection connection;
    private readonly Queue<RoomNotice> inbox = new();
    private readonly Dictionary<string, RoomView> views = [];
    private readonly Dictionary<string, object> properties = [];
    // Own writes that haven't come round yet: how many, and the last one.
    private readonly Dictionary<string, (int Count, object Value)> written = [];
    private readonly List<RoomMember> members = [];
    private int me;
    private int master;

    public RoomClient(IRoomConnection connection)
    {
        this.connection = connection;
        connection.OnOpened += Opened;
        connection.OnNotice += Take;
        connection.OnClosed += Closed;
    }

    /// <summary>The device is idle at the service: after connecting, and again after each room.</summary>
    public event Action? OnConnected;
    public event Action<DisconnectCause>? OnDisconnected;
    public event Action? OnCreated;
    public event Action<int, string>? OnCreateFailed;
    public event Action? OnJoined;
    public event Action<int, string>? OnJoinFailed;

    /// <summary>The device is out of its room, whether it left or lost the link.</summary>
    public event Action? OnLeft;
    public event Action<RoomMember>? OnMemberEntered;

    /// <summary>The member has left or dropped out; a new master is known already.</summary>
    public event Action<RoomMember>? OnMemberLeft;
    public event Action<RoomMember>? OnMasterSwitched;

    /// <summary>The device can talk now.</summary>
    public event Action? OnVoiceJoined;

    /// <summary>A moment of the voice of the member with this number.</summary>
    public event Action<int, byte[]>? OnVoice;

    public RoomState State { get; private set; }

    /// <summary>What comes from the room is held back.</summary>
    public bool IsPaused { get; private set; }

    public string Region => connection.Region;

    /// <summary>Everybody who has ever been in the room, in the order of their first coming.</summary>
    public IReadOnlyList<RoomMember> Members => members;

    public RoomMember? Me => Member(me);
    public RoomMember? Master => Member(master);

    /// <summary>The member that made the room. That never changes, whoever is master.</summary>
    public RoomMember? Host { get; set; }

    /// <summary>Whose word counts: the host; the master as long as no host is known.</summary>
    internal RoomMember? Decider => Host is { } host ? Member(host.Number) : Master;

    /// <summary>The device that holds the side whose turn it is; none when that is the host's.</summary>
    public Func<string?> TurnDevice { get; set; } = () => null;

    /// <summary>The screen is about to change: what comes next is for the one that follows, and waits for it.</summary>
    public Func<bool> IsBetweenScreens { get; set; } = () => false;

    /// <summary>Whether this member may send calls that go this way.</summary>
    internal bool MaySend(Way way, RoomMember member) => way switch
    {
        Way.AnyToAll or Way.AnyToHost => true,
        Way.MasterToAll => member.Number == master,
        Way.TurnToHost when member.UserId == TurnDevice() => true,
        _ => member.Number == Decider?.Number,
    };

    public RoomMember? Member(int number) => members.Find(member => member.Number == number);
    public RoomMember? Member(string userId) => members.Find(member => member.UserId == userId);

    public void Connect(string region)
    {
        if (State != RoomState.Disconnected)
            return;
        State = RoomState.Connecting;
        connection.Open(region);
    }

    public void Disconnect()
    {
        if (State is RoomState.Disconnected or RoomState.Disconnecting)
            return;
        State = RoomState.Disconnecting;
        if (members.Count > 0)
            LeaveBehind();
        connection.Close();
    }

    public void Create(string name, IReadOnlyDictionary<string, object> properties) =>
        Enter(RoomState.Creating, new CreateRoom(name, properties.ToDictionary(entry => entry.Key, entry => RoomValue.Of(entry.Value))));

    /// <param name="asMember">Only as the member that the device has been before.</param>
    /// <param name="isOwn">This device made it.</param>
    public void Join(string name, bool asMember, bool isOwn = false) => Enter(RoomState.Joining, new JoinRoom(name, asMember, isOwn));

    private void Enter(RoomState state, RoomRequest request)
    {
        if (State != RoomState.Idle)
            return;
        State = state;
        IsPaused = false;
        connection.Send(request);
    }

    /// <summary>Leaves the room, or gives up coming in.</summary>
    public void Leave()
    {
        if (State is not (RoomState.InRoom or RoomState.Creating or RoomState.Joining))
            return;
        State = RoomState.Leaving;
        // What was held back is nobody's any more; but the answer comes behind it.
        Pause(false);
        connection.Send(new LeaveRoom());
    }

    /// <summary>Holds everything that comes from the room back, or lets it through again in its order.</summary>
    public void Pause(bool isPaused)
    {
        IsPaused = isPaused;
        if (!isPaused)
            for (var waiting = inbox.Count; waiting > 0; waiting--)
                Scene.Post(Next);
    }

    public object? Property(string key) => properties.GetValueOrDefault(key);

    /// <summary>What this device wrote last, as long as that hasn't come round; else the property. Whoever changes a part of a value builds on this.</summary>
    public object? LatestProperty(string key) => written.TryGetValue(key, out var own) ? own.Value : Property(key);

    public void SetProperty(string key, object value)
    {
        if (State != RoomState.InRoom)
            return;
        written[key] = (written.GetValueOrDefault(key).Count + 1, value);
        connection.Send(new SetProperty(key, RoomValue.Of(value)));
    }

    /// <summary>Takes the property out of this device's copy alone.</summary>
    public void ForgetProperty(string key) => properties.Remove(key);

    public void CloseToNewMembers() => SendInRoom(new CloseRoom());
    public void ClearCalls() => SendInRoom(new ClearCalls());
    public void TakeMaster() => SendInRoom(new TakeMaster());

    public void JoinVoice() => SendInRoom(new JoinVoice());
    public void LeaveVoice() => SendInRoom(new LeaveVoice());
    public void SendVoice(byte[] packet) => SendInRoom(new SendVoice(packet));

    /// <summary>The calls of one model. All devices name it alike.</summary>
    public RoomView View(string name) => views[name] = new RoomView(this, name);

    internal void SendInRoom(RoomRequest request)
    {
        if (State == RoomState.InRoom)
            connection.Send(request);
    }

    private void Opened()
    {
        if (State != RoomState.Connecting)
            return;
        State = RoomState.Idle;
        OnConnected?.Invoke();
    }

    private void Closed(DisconnectCause cause)
    {
        State = RoomState.Disconnected;
        inbox.Clear();
        if (members.Count > 0)
            LeaveBehind();
        OnDisconnected?.Invoke(cause);
    }

    private void Take(RoomNotice notice)
    {
        // A voice doesn't wait behind what is held back.
        if (notice is VoiceReceived voice)
        {
            if (State == RoomState.InRoom)
                OnVoice?.Invoke(voice.By, voice.Packet);
            return;
        }
        inbox.Enqueue(notice);
        Next();
    }

    private void Next()
    {
        if (IsPaused || inbox.Count == 0)
            return;
        // Who leaves the room waits for no screen.
        if (State != RoomState.Leaving && IsBetweenScreens())
            Scene.Post(Next);
        else
            Handle(inbox.Dequeue());
    }

    private void Handle(RoomNotice notice)
    {
        switch (notice)
        {
            case LeftRoom when State == RoomState.Leaving:
                State = RoomState.Idle;
                if (members.Count > 0)
                    LeaveBehind();
                // A listener may have gone on already.
                if (State == RoomState.Idle)
                    OnConnected?.Invoke();
                break;
            case JoinedRoom joined when State is RoomState.Creating or RoomState.Joining:
                Joined(joined);
                break;
            case RefusedRoom refused:
                Refused(refused);
                break;
            case var _ when State != RoomState.InRoom:
                break;
            case PropertyChanged changed:
                properties[changed.Key] = changed.Value.Content;
                if (changed.By == me)
                    Confirm(changed.Key);
                break;
            case VoiceJoined:
                OnVoiceJoined?.Invoke();
                break;
            case CallReceived call:
                Receive(call);
                break;
            case MemberEntered entered:
                members.RemoveAll(member => member.Number == entered.Member.Number);
                members.Add(entered.Member);
                members.Sort((one, other) => one.Number.CompareTo(other.Number));
                OnMemberEntered?.Invoke(entered.Member);
                break;
            case MemberLeft left:
                Left(left);
                break;
            case MasterChanged changed:
                SwitchMaster(changed.Master);
                break;
        }
    }

    private void Joined(JoinedRoom joined)
    {
        var isNew = State == RoomState.Creating;
        State = RoomState.InRoom;
        (me, master) = (joined.Me, joined.Master);
        members.AddRange(joined.Members);
        foreach (var (key, value) in joined.Properties)
            properties[key] = value.Content;
        if (isNew)
            OnCreated?.Invoke();
        OnJoined?.Invoke();
    }

    private void Refused(RefusedRoom refused)
    {
        var state = State;
        if (state is RoomState.Creating or RoomState.Joining)
            State = RoomState.Idle;
        if (state == RoomState.Creating)
            OnCreateFailed?.Invoke(refused.Code, refused.Message);
        else if (state == RoomState.Joining)
            OnJoinFailed?.Invoke(refused.Code, refused.Message);
        else
            Scene.Log.Warning($"[RoomClient] {refused.Code}: {refused.Message}");
    }

    private void Left(MemberLeft left)
    {
        var at = members.FindIndex(member => member.Number == left.Number);
        if (at < 0)
            return;
        members[at] = members[at] with { IsActive = false };
        var before = master;
        master = left.Master;
        OnMemberLeft?.Invoke(members[at]);
        if (master != before && Master is { } now)
            OnMasterSwitched?.Invoke(now);
    }

    private void SwitchMaster(int number)
    {
        master = number;
        if (Master is { } now)
            OnMasterSwitched?.Invoke(now);
    }

    private void Confirm(string key)
    {
        var (count, value) = written.GetValueOrDefault(key);
        if (count > 1)
            written[key] = (count - 1, value);
        else
            written.Remove(key);
    }

    private void Receive(CallReceived call)
    {
        if (views.TryGetValue(call.Call.View, out var view))
            view.Receive(call.Call, Member(call.By));
        else
            Scene.Log.Warning($"[RoomClient] Nobody here takes {call.Call.View}.{call.Call.Name}");
    }

    private void LeaveBehind()
    {
        members.Clear();
        properties.Clear();
        written.Clear();
        (me, master, Host) = (0, 0, null);
        OnLeft?.Invoke();
    }
}
