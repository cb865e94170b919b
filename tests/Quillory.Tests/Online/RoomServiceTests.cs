/*
 * Drives a RoomService in memory and checks what its members hear. A Visitor connects under a name
 * and a key and collects its notices in Heard; Come seats one in room "r", which the first to come
 * creates and the others join, so members are numbered in the order of their coming. The tests
 * send requests through Ask or Guest.Take and read the lists straight away, because the notices
 * are there once the call returns. Guest.Drop ends a link.
 */
using Quillory.Data.Rooms;

namespace Quillory.Tests.Online;

/// <summary>The rules of a room, without any app: who comes in, what stays, who hears what.</summary>
public sealed class RoomServiceTests
{
    /// <summary>
    /// xunit builds the class anew for each test and each row of a theory, so no room carries over.
    /// </summary>
    private readonly RoomService service = new();

    private sealed class Visitor
    {
        /// <summary>
        /// Without a key the name serves as one, so a second Visitor of the same name is the same
        /// person coming back; with another key it is a stranger using that name.
        /// </summary>
        public Visitor(RoomService service, string name, string? key = null) => Guest = service.Connect(name, key ?? name, Heard.Add);
        public RoomGuest Guest { get; }
        public List<RoomNotice> Heard { get; } = [];

        /// <returns>What the device hears because of the request.</returns>
        public List<RoomNotice> Ask(RoomRequest request)
        {
            Heard.Clear();
            Guest.Take(request);
            return [.. Heard];
        }

        /// <summary>
        /// 0 means that the first notice is no refusal, also when nothing was heard.
        /// </summary>
        public int CodeOf(RoomRequest request) => Ask(request) is [RefusedRoom refused, ..] ? refused.Code : 0;
    }

    private Visitor Come(string name, string room = "r")
    {
        var visitor = new Visitor(service, name);
        Assert.Equal(0, visitor.CodeOf(Has(room) ? new JoinRoom(room, false) : new CreateRoom(room, new Dictionary<string, RoomValue>())));
        return visitor;
    }

    /// <summary>
    /// Asks to come back as somebody who was never a member. That is refused either way, and the
    /// code tells a missing room from an existing one without taking a seat.
    /// </summary>
    private bool Has(string room) => new Visitor(service, "nobody").CodeOf(new JoinRoom(room, true)) != RoomCodes.NoSuchRoom;

    private static RoomCall Call(string name) => new("View", name, []);

    /// <summary>
    /// The texts must match the arms of the switch in A_device_may, which throws on an unknown one.
    /// A code of 0 means that the device is let in.
    /// </summary>
    public static TheoryData<string, int> Refusals => new()
    {
        { "join a room that was never made", RoomCodes.NoSuchRoom },
        { "join a room that everybody has left", RoomCodes.NoSuchRoom },
        { "come back where it never was", RoomCodes.UnknownMember },
        { "create a room of a taken name", RoomCodes.NameTaken },
        { "join a closed room", RoomCodes.Closed },
        { "come back into a closed room", 0 },
        { "join a room with 24 members", RoomCodes.Full },
        { "join under a member's name", RoomCodes.NotAllowed },
        { "come back under a member's name", RoomCodes.UnknownMember },
        { "join a second room", RoomCodes.NotAllowed },
    };

    [Theory]
    [MemberData(nameof(Refusals))]
    public void A_device_may(string what, int code)
    {
        var ada = Come("Ada");
        var ben = new Visitor(service, "Ben");
        var outcome = what switch
        {
            "join a room that was never made" => ben.CodeOf(new JoinRoom("other", false)),
            "join a room that everybody has left" => After(ada.Guest.Drop).CodeOf(new JoinRoom("r", false)),
            "come back where it never was" => ben.CodeOf(new JoinRoom("r", true)),
            "create a room of a taken name" => ben.CodeOf(new CreateRoom("r", new Dictionary<string, RoomValue>())),
            "join a closed room" => After(() => ada.Ask(new CloseRoom())).CodeOf(new JoinRoom("r", false)),
            "come back into a closed room" => After(() =>
            {
                // This Visitor has the same key as ben, so its seat is the one to which ben comes
                // back.
                Come("Ben").Guest.Drop();
                ada.Ask(new CloseRoom());
            }).CodeOf(new JoinRoom("r", true)),
            "join a room with 24 members" => After(() =>
            {
                // Ada and guests 2 to 24 make 24 members. The guests drop at once but keep their
                // seats, so Ben would be the 25th.
                for (var i = 2; i <= 24; i++)
                    Come($"Guest {i}").Guest.Drop();
            }).CodeOf(new JoinRoom("r", false)),
            "join under a member's name" => new Visitor(service, "Ada", "a guess").CodeOf(new JoinRoom("r", false)),
            "come back under a member's name" => new Visitor(service, "Ada", "a guess").CodeOf(new JoinRoom("r", true)),
            "join a second room" => ada.CodeOf(new JoinRoom("r", false)),
            _ => throw new ArgumentException(what),
        };
        Assert.Equal(code, outcome);

        Visitor After(Action action)
        {
            action();
            return ben;
        }
    }

    [Fact]
    public void Who_drops_out_stays_a_member_and_hears_on_return_what_was_kept()
    {
        var (ada, ben, cleo) = (Come("Ada"), Come("Ben"), Come("Cleo"));
        ada.Guest.Drop();
        Assert.Equal(new MemberLeft(1, Master: 2), ben.Heard[^1]);

        ada = new Visitor(service, "Ada");
        // Ada gets her number 1 back, but the role of master stays with Ben, number 2. Anything
        // but a single JoinedRoom gives (0, 0) and fails.
        Assert.Equal((1, 2), ada.Ask(new JoinRoom("r", AsMember: true)) is [JoinedRoom back] ? (back.Me, back.Master) : default);
        Assert.Equal(new MemberEntered(new RoomMember(1, "Ada", true)), cleo.Heard[^1]);

        ben.Guest.Drop();
        ada.Ask(new SetProperty("State", RoomValue.Of("later")));
        ada.Ask(new SendCall(Call("passing")));
        ada.Ask(new SendCall(Call("kept"), IsKept: true));
        // Ben's return brings the property inside JoinedRoom and the kept call as a notice after
        // it; the passing call is lost to him.
        var heard = new Visitor(service, "Ben").Ask(new JoinRoom("r", AsMember: true));

        var joined = Assert.IsType<JoinedRoom>(heard[0]);
        Assert.Equal([("Ada", true), ("Ben", true), ("Cleo", true)], joined.Members.Select(member => (member.UserId, member.IsActive)));
        Assert.Equal("later", joined.Properties["State"].Content);
        Assert.Equal(["kept"], heard.Skip(1).Cast<CallReceived>().Select(call => call.Call.Name));

        ada.Ask(new ClearCalls());
        // A kept call would follow Dan's JoinedRoom as a second notice.
        Assert.Single(new Visitor(service, "Dan").Ask(new JoinRoom("r", false)));
    }

    [Fact]
    public void Everybody_hears_the_same_order_and_a_call_never_comes_back_to_its_sender()
    {
        var (ada, ben, cleo) = (Come("Ada"), Come("Ben"), Come("Cleo"));
        // Removes the notices of the joining. Below, Guest.Take replaces Ask, which would clear
        // the lists between requests.
        ben.Heard.Clear();
        cleo.Heard.Clear();
        ada.Guest.Take(new SetProperty("Question", RoomValue.Of("?")));
        ada.Guest.Take(new SendCall(Call("ask")));
        ben.Guest.Take(new SendCall(Call("to the host"), To: 1));

        Assert.Equal(["PropertyChanged", "CallReceived"], cleo.Heard.Select(notice => notice.GetType().Name));
        // Ben sent the last call and Cleo wasn't addressed, so equal lists show that it reached
        // neither.
        Assert.Equal(cleo.Heard, ben.Heard);
        Assert.Equal(["to the host"], ada.Heard.OfType<CallReceived>().Select(call => call.Call.Name));
        Assert.Contains(ada.Heard, notice => notice is PropertyChanged { By: 1 });
    }

    [Fact]
    public void What_all_read_is_written_by_the_rooms_maker_alone()
    {
        var (ada, ben) = (Come("Ada"), Come("Ben"));
        // Nor by whoever stands in for it.
        ada.Guest.Drop();
        // With Ada gone Ben is master, and still he is refused, even when he asks for that role.
        foreach (var request in new RoomRequest[] { new SetProperty("TurnPlayerId", RoomValue.Of("Ben")), new SendCall(Call("kept"), IsKept: true), new ClearCalls(), new CloseRoom(), new TakeMaster() })
            Assert.Equal(RoomCodes.NotAllowed, ben.CodeOf(request));
        // One notice without properties shows that the refused requests left neither a property
        // nor a kept call, and that the room is still open.
        Assert.Empty(Assert.IsType<JoinedRoom>(Assert.Single(new Visitor(service, "Cleo").Ask(new JoinRoom("r", false)))).Properties);
    }

    [Fact]
    public void A_device_that_is_back_before_its_old_link_is_found_dead_keeps_its_seat()
    {
        var (ada, ben) = (Come("Ada"), Come("Ben"));
        ben.Heard.Clear();
        var again = new Visitor(service, "Ada");
        Assert.Equal(1, Assert.IsType<JoinedRoom>(again.Ask(new JoinRoom("r", true))[0]).Me);

        // The late end of the old link must not empty the seat that the new one holds: Ben hears
        // of no leaving, and a call to member 1 reaches the new link.
        ada.Guest.Drop();
        Assert.Empty(ben.Heard);
        ben.Ask(new SendCall(Call("hello"), To: 1));
        Assert.IsType<CallReceived>(again.Heard[^1]);
    }
}
