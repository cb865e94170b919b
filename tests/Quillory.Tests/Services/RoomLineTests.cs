using Quillory.Data.Rooms;
using Quillory.Services.Rooms;

namespace Quillory.Tests.Services;

public sealed class RoomLineTests
{
    [Theory]
    [InlineData(100, 100, false)]
    [InlineData(100, 3000, true)]
    [InlineData(500_000, 5, false)]
    [InlineData(500_000, 20, true)]
    public void A_device_that_takes_nothing_is_let_go_before_much_waits_for_it(int bytes, int calls, bool isLetGo)
    {
        var rooms = new RoomService();
        var wasLetGo = false;
        var slow = new RoomLine(rooms, "slow", "key", _ => Task.Delay(Timeout.Infinite), () => wasLetGo = true);
        var host = rooms.Connect("host", "key", _ => { });
        host.Take(new CreateRoom("room", new Dictionary<string, RoomValue>()));
        slow.Guest.Take(new JoinRoom("room", AsMember: false));
        for (var call = 0; call < calls; call++)
            host.Take(new SendCall(new RoomCall("view", "name", [RoomValue.Of(new byte[bytes])])));
        Assert.Equal(isLetGo, wasLetGo);
    }
}
