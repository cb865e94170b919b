/*
 * Runs one room: Enter seats a device as a new or returning member, Take carries out its requests,
 * and Leave marks it as away. Results go out as notices through each member's guest, and a member
 * without a guest misses them. Whoever is seated gets the present state first and then the kept
 * calls, which makes up for what was missed. The class takes no lock, so its calls have to come
 * one at a time.
 */
namespace Quillory.Data.Rooms;

/// <summary>One room: who is in it, its properties and the calls kept for those who come later.</summary>
internal sealed class Room(string name, IReadOnlyDictionary<string, RoomValue> properties)
{
    public const int MostMembers = 24;
    public const int MostProperties = 64;
    public const int LongestName = 64;
    private const int MostKeptCalls = 100;

    /// <summary>The member whose game is played here: what all others read is its to write.</summary>
    private const int Maker = 1;

    private sealed class Member(int number, RoomGuest guest)
    {
        public int Number => number;
        public string UserId { get; } = guest.UserId;
        public string Key { get; } = guest.Key;

        /// <summary>None while the device is away.</summary>
        public RoomGuest? Guest { get; set; }

        public RoomMember Record => new(number, UserId, Guest is not null);
    }

    /// <summary>
    /// Members are only added, so the one with number n stays at index n - 1, which Leave relies
    /// on. Those who are away still count towards MostMembers.
    /// </summary>
    private readonly List<Member> members = [];
    private readonly Dictionary<string, RoomValue> properties = new(properties);
    private readonly List<CallReceived> keptCalls = [];
    /// <summary>
    /// Can differ from Maker later: it moves on when the master leaves or another member's request
    /// takes it, but the maker's rights stay with number 1.
    /// </summary>
    private int master = Maker;
    private bool isClosed;

    public string Name => name;

    /// <summary>
    /// Known members are looked up before the closed and full checks, so a device that was away
    /// comes back even into a started game with 24 members.
    /// </summary>
    public void Enter(RoomGuest guest, bool onlyAsMember)
    {
        var member = members.Find(member => member.UserId == guest.UserId);
        // The name alone isn't enough to take over a member: the key has to be the one of its
        // first entry.
        if (member is not null && member.Key != guest.Key)
            guest.Refuse(onlyAsMember ? RoomCodes.UnknownMember : RoomCodes.NotAllowed, "Another device is in the game under this name");
        else if (member is not null)
            Seat(member, guest);
        else if (onlyAsMember)
            guest.Refuse(RoomCodes.UnknownMember, "The device was never in this game");
        else if (isClosed)
            guest.Refuse(RoomCodes.Closed, "The game has already started");
        else if (members.Count >= MostMembers)
            guest.Refuse(RoomCodes.Full, "The game is full");
        else
        {
            members.Add(member = new Member(members.Count + 1, guest));
            Seat(member, guest);
        }
    }

    private void Seat(Member member, RoomGuest guest)
    {
        // The old link of a device may look alive for a while after the device has come back.
        var wasHere = member.Guest is not null;
        // Has to come before the new link is set: if the old guest and the new one are the same
        // object, its Room would otherwise end up null.
        if (member.Guest is { } old)
            old.Room = null;
        member.Guest = guest;
        (guest.Room, guest.Number, guest.IsInVoice) = (this, member.Number, false);
        // Goes out before the kept calls, which build on it. The properties are copied, so a later
        // SetProperty can't change a notice already handed over.
        guest.Deliver(new JoinedRoom(name, member.Number, master, [.. members.Select(other => other.Record)], new Dictionary<string, RoomValue>(properties)));
        foreach (var call in keptCalls)
            guest.Deliver(call);
        // When a new link replaces one still seated, the others never saw the member go, so they
        // aren't told that it came.
        if (!wasHere)
            Tell(new MemberEntered(member.Record), except: member.Number);
    }

    /// <returns>False when nobody is left: the room ends.</returns>
    public bool Leave(int number)
    {
        members[number - 1].Guest = null;
        if (members.Find(member => member.Guest is not null) is not { } first)
            return false;
        // The present member with the lowest number takes over: if 1 leaves and 2 is away, 3
        // becomes master. Coming back doesn't restore the role.
        if (master == number)
            master = first.Number;
        Tell(new MemberLeft(number, master));
        return true;
    }

    public void Take(RoomGuest sender, RoomRequest request)
    {
        switch (request)
        {
            // Stands first so that the cases below needn't ask again who the sender is.
            case SetProperty or ClearCalls or CloseRoom or TakeMaster or SendCall { IsKept: true } when sender.Number != Maker:
                sender.Refuse(RoomCodes.NotAllowed, $"{request.GetType().Name} is for the device that made the room");
                break;
            // With 64 properties a known key can still be overwritten; a new one falls through to
            // the refusal in default.
            case SetProperty set when properties.ContainsKey(set.Key) || properties.Count < MostProperties:
                properties[set.Key] = set.Value;
                Tell(new PropertyChanged(set.Key, set.Value, sender.Number));
                break;
            case SendCall { IsKept: false } call:
                Pass(new CallReceived(call.Call, sender.Number), call.To);
                break;
            // Kept calls are for everybody: one with a single addressee, or one beyond the
            // hundredth, ends in default.
            case SendCall { To: null } call when keptCalls.Count < MostKeptCalls:
                var kept = new CallReceived(call.Call, sender.Number);
                keptCalls.Add(kept);
                Pass(kept, to: null);
                break;
            case SendVoice voice:
                // Takes comes last because it uses up allowance, which a packet dropped for
                // another reason shouldn't cost. Dropped packets get no refusal.
                if (sender.IsInVoice && voice.Packet.Length <= RoomProtocol.LongestVoicePacket && sender.Voice.Takes())
                    PassVoice(new VoiceReceived(voice.Packet, sender.Number));
                break;
            case JoinVoice:
                sender.IsInVoice = true;
                sender.Deliver(new VoiceJoined());
                break;
            case LeaveVoice:
                sender.IsInVoice = false;
                break;
            case ClearCalls:
                keptCalls.Clear();
                break;
            case CloseRoom:
                isClosed = true;
                break;
            case TakeMaster when master != sender.Number:
                master = sender.Number;
                Tell(new MasterChanged(master));
                break;
            case TakeMaster:
                break;
            default:
                sender.Refuse(RoomCodes.NotAllowed, $"{request.GetType().Name} is not possible here");
                break;
        }
    }

    private void Pass(CallReceived call, int? to)
    {
        if (to is null)
            Tell(call, except: call.By);
        else
            members.Find(member => member.Number == to)?.Guest?.Deliver(call);
    }

    private void PassVoice(VoiceReceived voice)
    {
        foreach (var member in members)
            if (member.Number != voice.By && member.Guest is { IsInVoice: true } listener)
                listener.Deliver(voice);
    }

    /// <summary>
    /// Numbers start at 1, so the default of 0 leaves nobody out.
    /// </summary>
    private void Tell(RoomNotice notice, int except = 0)
    {
        foreach (var member in members)
            if (member.Number != except)
                member.Guest?.Deliver(notice);
    }
}
