using System.Threading.Channels;
using Microsoft.AspNetCore.SignalR;
using Quillory.Data.Rooms;

namespace Quillory.Services.Rooms;

/// <summary>Sends a device its notices one after the other, so that a slow device holds nobody up.</summary>
internal sealed class RoomLine
{
    /// <summary>A device so far behind is better off coming back.</summary>
    private const int MostWaiting = 2000;
    private const long MostBytesWaiting = 4 << 20;

    /// <summary>With more than this before it, a voice would come too late.</summary>
    private const int MostBeforeVoice = 50;

    private readonly Channel<RoomNotice> waiting = Channel.CreateBounded<RoomNotice>(
        new BoundedChannelOptions(MostWaiting) { SingleReader = true });

    private long bytesWaiting;

    public RoomLine(RoomService rooms, string userId, string key, IClientProxy device, Action abort)
    {
        Guest = rooms.Connect(userId, key, notice =>
        {
            if (notice is VoiceReceived && waiting.Reader.Count > MostBeforeVoice)
                return;
            // Only what is before it counts: a large notice alone is no sign of a slow device.
            var before = Interlocked.Add(ref bytesWaiting, SizeOf(notice)) - SizeOf(notice);
            if (before > MostBytesWaiting || !waiting.Writer.TryWrite(notice))
                abort();
        });
        _ = Send(device, abort);
    }

    public RoomGuest Guest { get; }

    public void End()
    {
        Guest.Drop();
        waiting.Writer.TryComplete();
    }

    private async Task Send(IClientProxy device, Action abort)
    {
        try
        {
            await foreach (var notice in waiting.Reader.ReadAllAsync())
            {
                await device.SendAsync(RoomProtocol.Notice, new[] { notice });
                Interlocked.Add(ref bytesWaiting, -SizeOf(notice));
            }
        }
        catch (Exception)
        {
            abort();
        }
    }

    /// <summary>About as many bytes as its content has: what is small in every notice doesn't count.</summary>
    private static int SizeOf(RoomNotice notice) => notice switch
    {
        JoinedRoom joined => joined.Properties.Sum(property => property.Key.Length + property.Value.Size),
        PropertyChanged set => set.Key.Length + set.Value.Size,
        CallReceived { Call: var call } => call.View.Length + call.Name.Length + call.Arguments.Sum(argument => argument.Size),
        _ => 0,
    };
}
