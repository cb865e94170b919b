using Quillory.Data.Rooms;
using Quillory.Services.House;

namespace Quillory.Services.Rooms;

/// <summary>Where a device's requests go: to the rooms of this computer, or to the room on another one in the house that it has asked for. The device can't tell.</summary>
internal sealed class RoomWay(RoomService rooms, HouseRooms house, string userId, string key, Func<RoomNotice, Task> send, Action abort)
{
    private readonly RoomLine line = new(rooms, userId, key, send, abort);
    private HouseLink? link;

    /// <param name="gone">Cancelled before <see cref="End"/>: nobody waits for an answer any more.</param>
    public async Task Take(RoomRequest request, CancellationToken gone)
    {
        if (request is CreateRoom || request is JoinRoom join && join.Name != link?.Room)
            Unlink(link);
        if (request is JoinRoom { IsOwn: false } wish && link is null && !rooms.Names.Contains(wish.Name)
            && await house.Find(wish.Name, userId, key, gone) is { } found)
        {
            if (found.IsOtherVersion)
            {
                house.Forget(found);
                line.Deliver(new RefusedRoom(RoomCodes.OtherVersion, "The game there has another version"));
                return;
            }
            Interlocked.Exchange(ref link, found);
            // Whoever went while we searched has ended already, without this one.
            if (gone.IsCancellationRequested)
                Unlink(found);
            else
                _ = Read(found);
        }
        if (link is { } far)
            await far.Send(request);
        else
            line.Guest.Take(request);
    }

    public void End()
    {
        Unlink(link);
        line.End();
    }

    private async Task Read(HouseLink far)
    {
        var isIn = false;
        while (await far.Receive() is { } notice)
        {
            isIn |= notice is JoinedRoom;
            // Before the device hears of it: it may ask for the next room at once. Who isn't known as a member comes as a new one.
            if (notice is LeftRoom || !isIn && notice is RefusedRoom { Code: not RoomCodes.UnknownMember })
                Unlink(far);
            line.Deliver(notice);
        }
        // The other computer is out of reach: the device comes back as after any lost connection.
        if (Unlink(far))
            abort();
    }

    /// <returns>False when it was over already.</returns>
    private bool Unlink(HouseLink? far)
    {
        if (far is null || Interlocked.CompareExchange(ref link, null, far) != far)
            return false;
        house.Forget(far);
        return true;
    }
}
