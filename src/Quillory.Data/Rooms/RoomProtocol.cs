using System.Text.Json;
using System.Text.Json.Serialization;

namespace Quillory.Data.Rooms;

/// <summary>How a device and the room service speak: requests one way, notices the other, each way in the order sent.</summary>
public static class RoomProtocol
{
    /// <summary>Raised when devices of the version before couldn't play along any more: people then read that one of their computers needs the newer game.</summary>
    public const int Version = 1;

    /// <summary>The hub's path below the services' address.</summary>
    public const string Path = "rooms";

    /// <summary>The hub's only method, taking <see cref="RoomRequest"/>s: an array, as only its elements carry their kind.</summary>
    public const string Request = "Request";

    /// <summary>The client's only method, taking <see cref="RoomNotice"/>s in the same way.</summary>
    public const string Notice = "Notice";

    /// <summary>Names the device; other members see it.</summary>
    public const string UserHeader = "X-Room-User";

    /// <summary>The device's own secret: whoever comes back to a room as a member has to know it. Nobody else ever sees it.</summary>
    public const string KeyHeader = "X-Room-Key";

    /// <summary>Bytes of one request: a game with everything in it has a tenth.</summary>
    public const int LongestRequest = 512 << 10;

    /// <summary>Bytes of one packet of voice; longer ones are dropped.</summary>
    public const int LongestVoicePacket = 400;

    /// <summary>A device that talks sends so many packets; what goes far beyond is dropped.</summary>
    public const int VoicePacketsPerSecond = 50;

    /// <summary>Whoever has heard nothing from the other side for so long takes the link for lost.</summary>
    public static readonly TimeSpan Patience = TimeSpan.FromSeconds(20);

    /// <summary>Each side lets the other hear from it at least as often.</summary>
    public static readonly TimeSpan Pulse = TimeSpan.FromSeconds(5);

    public static void Configure(JsonSerializerOptions json)
    {
        json.DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull;
        json.RespectNullableAnnotations = true;
        json.RespectRequiredConstructorParameters = true;
    }
}

/// <summary>Why the room service refuses.</summary>
public static class RoomCodes
{
    public const int NoSuchRoom = 32758;

    /// <summary>Coming back to a room in which the device never was.</summary>
    public const int UnknownMember = 32748;
    public const int NameTaken = 32766;
    public const int Closed = 32701;
    public const int Full = 32702;
    public const int NotAllowed = 32703;

    /// <summary>The room is on a computer whose game is older or newer.</summary>
    public const int OtherVersion = 32704;
}

/// <param name="Number">Counts the members in the order in which they first came.</param>
/// <param name="IsActive">False while the device is away. It stays a member all the same.</param>
public sealed record RoomMember(int Number, string UserId, bool IsActive);

/// <summary>A call by its name to the counterpart of the sending model on other devices.</summary>
public sealed record RoomCall(string View, string Name, IReadOnlyList<RoomValue> Arguments);

[JsonDerivedType(typeof(CreateRoom), "create")]
[JsonDerivedType(typeof(JoinRoom), "join")]
[JsonDerivedType(typeof(LeaveRoom), "leave")]
[JsonDerivedType(typeof(CloseRoom), "close")]
[JsonDerivedType(typeof(SetProperty), "set")]
[JsonDerivedType(typeof(TakeMaster), "master")]
[JsonDerivedType(typeof(SendCall), "call")]
[JsonDerivedType(typeof(ClearCalls), "clear")]
[JsonDerivedType(typeof(JoinVoice), "join-voice")]
[JsonDerivedType(typeof(LeaveVoice), "leave-voice")]
[JsonDerivedType(typeof(SendVoice), "voice")]
public abstract record RoomRequest;

public sealed record CreateRoom(string Name, IReadOnlyDictionary<string, RoomValue> Properties) : RoomRequest;

/// <param name="AsMember">Only as the member that the device has been before.</param>
/// <param name="IsOwn">The device made the room: it is here or nowhere.</param>
public sealed record JoinRoom(string Name, bool AsMember, bool IsOwn = false) : RoomRequest;

/// <summary>Always answered with <see cref="LeftRoom"/>. The device stays an inactive member.</summary>
public sealed record LeaveRoom : RoomRequest;

/// <summary>From now on only members can come in.</summary>
public sealed record CloseRoom : RoomRequest;

public sealed record SetProperty(string Key, RoomValue Value) : RoomRequest;

/// <summary>The sender becomes the room's master.</summary>
public sealed record TakeMaster : RoomRequest;

/// <param name="To">One member, or everybody but the sender.</param>
/// <param name="IsKept">Whoever comes in later gets the call, too.</param>
public sealed record SendCall(RoomCall Call, int? To = null, bool IsKept = false) : RoomRequest;

/// <summary>Forgets all kept calls, whoever sent them.</summary>
public sealed record ClearCalls : RoomRequest;

/// <summary>From now on the device can talk to the others of its room who have asked for the same, and hears them. Answered with <see cref="VoiceJoined"/>.</summary>
public sealed record JoinVoice : RoomRequest;

public sealed record LeaveVoice : RoomRequest;

/// <summary>A moment of voice. It is for now or never: any station on its way may drop it.</summary>
public sealed record SendVoice(byte[] Packet) : RoomRequest;

[JsonDerivedType(typeof(JoinedRoom), "joined")]
[JsonDerivedType(typeof(RefusedRoom), "refused")]
[JsonDerivedType(typeof(LeftRoom), "left")]
[JsonDerivedType(typeof(MemberEntered), "entered")]
[JsonDerivedType(typeof(MemberLeft), "gone")]
[JsonDerivedType(typeof(MasterChanged), "master")]
[JsonDerivedType(typeof(PropertyChanged), "set")]
[JsonDerivedType(typeof(CallReceived), "call")]
[JsonDerivedType(typeof(VoiceJoined), "joined-voice")]
[JsonDerivedType(typeof(VoiceReceived), "voice")]
public abstract record RoomNotice;

/// <summary>The device has created the room or come in. The kept calls follow.</summary>
public sealed record JoinedRoom(
    string Name, int Me, int Master, IReadOnlyList<RoomMember> Members, IReadOnlyDictionary<string, RoomValue> Properties) : RoomNotice;

/// <summary>The request changed nothing.</summary>
public sealed record RefusedRoom(int Code, string Message) : RoomNotice;

public sealed record LeftRoom : RoomNotice;
public sealed record MemberEntered(RoomMember Member) : RoomNotice;

/// <param name="Master">The master from now on.</param>
public sealed record MemberLeft(int Number, int Master) : RoomNotice;

public sealed record MasterChanged(int Master) : RoomNotice;

/// <summary>Everybody gets it, the writer too.</summary>
public sealed record PropertyChanged(string Key, RoomValue Value, int By) : RoomNotice;

public sealed record CallReceived(RoomCall Call, int By) : RoomNotice;

public sealed record VoiceJoined : RoomNotice;
public sealed record VoiceReceived(byte[] Packet, int By) : RoomNotice;
