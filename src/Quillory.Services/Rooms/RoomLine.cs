using System.Threading.Channels;
using Quillory.Data.Rooms;

namespace Quillory.Services.Rooms;

/// <summary>One device at the rooms. It gets its notices one after the other, so that a slow device holds nobody up.</summary>
internal sealed class RoomLine
{
    private const int LongestId = 64;
    private const int ShortestKey = 32;
    private const int LongestKey = 128;

    /// <summary>A device so far behind is better off coming back.</summary>
    private const int MostWaiting = 2000;
    private const long MostBytesWaiting = 4 << 20;

    /// <summary>With more than this before it, a voice would come too late.</summary>
    private const int MostBeforeVoice = 50;

    private readonly Channel<RoomNotice> waiting = Channel.CreateBounded<RoomNotice>(
        new BoundedChannelOptions(MostWaiting) { SingleReader = true });
    private readonly Action abort;
    private long bytesWaiting;

    public RoomLine(RoomService rooms, string userId, string key, Func<RoomNotice, Task> send, Action abort)
    {
        this.abort = abort;
        Guest = rooms.Connect(userId, key, Deliver);
        _ = Send(send);
    }

    public RoomGuest Guest { get; }

    /// <summary>A device says who it is, by an id and a secret of its own.</summary>
    public static bool IsDevice(string userId, string key) => userId.Length is > 0 and <= LongestId && key.Length is >= ShortestKey and <= LongestKey;

    public void Deliver(RoomNotice notice)
    {
        if (notice is VoiceReceived && waiting.Reader.Count > MostBeforeVoice)
            return;
        // Only what is before it counts: a large notice alone is no sign of a slow device.
        var before = Interlocked.Add(ref bytesWaiting, SizeOf(notice)) - SizeOf(notice);
        if (before > MostBytesWaiting || !waiting.Writer.TryWrite(notice))
            abort();
    }

    public void End()
    {
        Guest.Drop();
        waiting.Writer.TryComplete();
    }

    private async Task Send(Func<RoomNotice, Task> send)
    {
        try
        {
            await foreach (var notice in waiting.Reader.ReadAllAsync())
            {
                await send(notice);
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
