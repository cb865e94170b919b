namespace Quillory.Data.Rooms;

/// <summary>The rooms of one region and their rules. It knows no network: devices reach it through a <see cref="RoomGuest"/>.</summary>
/// <param name="clock">Measures how much each device talks; the system's unless told.</param>
public sealed class RoomService(TimeProvider? clock = null)
{
    private readonly Dictionary<string, Room> rooms = new(StringComparer.Ordinal);

    internal TimeProvider Clock { get; } = clock ?? TimeProvider.System;

    /// <summary>One request at a time, so that all devices of a room see the same order.</summary>
    internal Lock Gate { get; } = new();

    public bool IsEmpty
    {
        get
        {
            lock (Gate)
                return rooms.Count == 0;
        }
    }

    /// <param name="key">The device's secret.</param>
    /// <param name="deliver">Gets the notices in their order; it must not wait.</param>
    public RoomGuest Connect(string userId, string key, Action<RoomNotice> deliver) => new(this, userId, key, deliver);

    /// <summary>The names of all rooms: whoever has one can come in.</summary>
    public IReadOnlyList<string> Names
    {
        get
        {
            lock (Gate)
                return [.. rooms.Keys];
        }
    }

    internal void Create(RoomGuest guest, CreateRoom request)
    {
        if (request.Name.Length is 0 or > Room.LongestName || request.Properties.Count > Room.MostProperties)
            guest.Refuse(RoomCodes.NotAllowed, "A room can't be made like this");
        else if (rooms.ContainsKey(request.Name))
            guest.Refuse(RoomCodes.NameTaken, "A room of this name exists already");
        else
            (rooms[request.Name] = new Room(request.Name, request.Properties)).Enter(guest, onlyAsMember: false);
    }

    internal void Join(RoomGuest guest, JoinRoom request)
    {
        if (rooms.TryGetValue(request.Name, out var room))
            room.Enter(guest, request.AsMember);
        else
            guest.Refuse(RoomCodes.NoSuchRoom, "Game does not exist");
    }

    internal void Remove(Room room) => rooms.Remove(room.Name);
}

/// <summary>One connected device, in a room or not.</summary>
public sealed class RoomGuest
{
    // A slow frame sends what has gathered in one go; and no two clocks run alike.
    private const double MostVoice = RoomProtocol.VoicePacketsPerSecond / 2.0;
    private const double VoicePerSecond = RoomProtocol.VoicePacketsPerSecond * 1.1;

    private readonly RoomService service;
    private readonly Action<RoomNotice> deliver;
    private bool isGone;

    internal RoomGuest(RoomService service, string userId, string key, Action<RoomNotice> deliver) =>
        (this.service, UserId, Key, this.deliver, Voice) = (service, userId, key, deliver, new Allowance(service.Clock, MostVoice, VoicePerSecond));

    public string UserId { get; }
    internal string Key { get; }
    internal Room? Room { get; set; }
    internal int Number { get; set; }

    /// <summary>Talks with the others of its room.</summary>
    internal bool IsInVoice { get; set; }

    /// <summary>Keeps a device that talks from flooding the others.</summary>
    internal Allowance Voice { get; }

    public void Take(RoomRequest request)
    {
        lock (service.Gate)
            if (!isGone)
                Answer(request);
    }

    /// <summary>The link to the device is lost.</summary>
    public void Drop()
    {
        lock (service.Gate)
        {
            isGone = true;
            Leave();
        }
    }

    internal void Deliver(RoomNotice notice) => deliver(notice);
    internal void Refuse(int code, string message) => deliver(new RefusedRoom(code, message));

    private void Answer(RoomRequest request)
    {
        switch (request)
        {
            case CreateRoom or JoinRoom when Room is not null:
                Refuse(RoomCodes.NotAllowed, "The device is in a room already");
                break;
            case CreateRoom create:
                service.Create(this, create);
                break;
            case JoinRoom join:
                service.Join(this, join);
                break;
            case LeaveRoom:
                Leave();
                Deliver(new LeftRoom());
                break;
            default:
                // What was sent before the device learnt that it is out has nobody to go to.
                Room?.Take(this, request);
                break;
        }
    }

    private void Leave()
    {
        if (Room is not { } room)
            return;
        Room = null;
        if (!room.Leave(Number))
            service.Remove(room);
    }
}
