using System.Threading.Channels;
using Microsoft.AspNetCore.SignalR;
using Quillory.Data.Rooms;

namespace Quillory.Services.Rooms;

/// <summary>Sends a device its notices one after the other, so that a slow device holds nobody up.</summary>
internal sealed class RoomLine
{
    /// <summary>A device so far behind is better off coming back.</summary>
    private const int MostWaiting = 2000;

    /// <summary>With more than this before it, a voice would come too late.</summary>
    private const int MostBeforeVoice = 50;

    private readonly Channel<RoomNotice> waiting = Channel.CreateBounded<RoomNotice>(
        new BoundedChannelOptions(MostWaiting) { SingleReader = true });

    public RoomLine(RoomService rooms, string userId, string key, IClientProxy device, Action abort)
    {
        Guest = rooms.Connect(userId, key, notice =>
        {
            if (notice is VoiceReceived && waiting.Reader.Count > MostBeforeVoice)
                return;
            if (!waiting.Writer.TryWrite(notice))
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
                await device.SendAsync(RoomProtocol.Notice, new[] { notice });
        }
        catch (Exception)
        {
            abort();
        }
    }
}
