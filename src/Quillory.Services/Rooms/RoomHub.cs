using Microsoft.AspNetCore.SignalR;
using Quillory.Data.Rooms;

namespace Quillory.Services.Rooms;

/// <summary>One device's line to the rooms.</summary>
/// <remarks>
/// A device brings a secret of its own beside its id. The first one to enter a room under an id is that member;
/// nobody who only knows the id, as all members do, can come back in its place.
/// </remarks>
internal sealed class RoomHub(RoomService rooms, IHubContext<RoomHub> hub) : Hub
{
    private const int LongestId = 64;
    private const int ShortestKey = 32;
    private const int LongestKey = 128;

    public override Task OnConnectedAsync()
    {
        var headers = Context.GetHttpContext()!.Request.Headers;
        var (userId, key) = (headers[RoomProtocol.UserHeader].ToString(), headers[RoomProtocol.KeyHeader].ToString());
        if (userId.Length is 0 or > LongestId || key.Length is < ShortestKey or > LongestKey)
            Context.Abort();
        else
            Context.Items[typeof(RoomLine)] = new RoomLine(rooms, userId, key, hub.Clients.Client(Context.ConnectionId), Context.Abort);
        return Task.CompletedTask;
    }

    public override Task OnDisconnectedAsync(Exception? exception)
    {
        Line?.End();
        return Task.CompletedTask;
    }

    [HubMethodName(RoomProtocol.Request)]
    public void Request(RoomRequest[] requests)
    {
        foreach (var request in requests)
            Line?.Guest.Take(request);
    }

    private RoomLine? Line => Context.Items[typeof(RoomLine)] as RoomLine;
}
