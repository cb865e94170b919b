using Microsoft.AspNetCore.SignalR;
using Quillory.Data.Rooms;
using Quillory.Services.House;

namespace Quillory.Services.Rooms;

/// <summary>One device's line to the rooms.</summary>
/// <remarks>
/// A device brings a secret of its own beside its id. The first one to enter a room under an id is that member;
/// nobody who only knows the id, as all members do, can come back in its place.
/// </remarks>
internal sealed class RoomHub(RoomService rooms, HouseRooms house, IHubContext<RoomHub> hub) : Hub
{
    public override Task OnConnectedAsync()
    {
        var headers = Context.GetHttpContext()!.Request.Headers;
        var (userId, key) = (headers[RoomProtocol.UserHeader].ToString(), headers[RoomProtocol.KeyHeader].ToString());
        var device = hub.Clients.Client(Context.ConnectionId);
        if (!RoomLine.IsDevice(userId, key))
            Context.Abort();
        else
            Context.Items[typeof(RoomWay)] = new RoomWay(
                rooms, house, userId, key, notice => device.SendAsync(RoomProtocol.Notice, new[] { notice }), Context.Abort);
        return Task.CompletedTask;
    }

    public override Task OnDisconnectedAsync(Exception? exception)
    {
        Way?.End();
        return Task.CompletedTask;
    }

    [HubMethodName(RoomProtocol.Request)]
    public async Task Request(RoomRequest[] requests)
    {
        foreach (var request in requests)
            if (Way is { } way)
                await way.Take(request, Context.ConnectionAborted);
    }

    private RoomWay? Way => Context.Items[typeof(RoomWay)] as RoomWay;
}
