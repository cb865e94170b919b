using System.Collections.Concurrent;
using System.Net;
using Quillory.Data.Rooms;

namespace Quillory.Services.House;

/// <summary>Asks the other computers of the house who has a room, and holds the links to those where somebody here plays.</summary>
internal sealed class HouseRooms(ServiceOptions options, Neighbours neighbours)
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(3.3);

    private readonly ConcurrentDictionary<HouseLink, bool> links = new();

    /// <summary>Nobody here plays on another computer.</summary>
    public bool IsEmpty => links.IsEmpty;

    /// <returns>Open, until it is forgotten; or none when nobody has the room.</returns>
    public async Task<HouseLink?> Find(string room, string userId, string key, CancellationToken cancellation)
    {
        if (options.HousePort is null)
            return null;
        using var search = CancellationTokenSource.CreateLinkedTokenSource(cancellation);
        search.CancelAfter(Patience);
        var stop = search.Token;
        var found = new TaskCompletionSource<HouseLink>();
        var attempts = new List<Task>();
        try
        {
            await Task.WhenAny(found.Task, AskAll());
        }
        finally
        {
            await search.CancelAsync();
        }
        return found.Task.IsCompletedSuccessfully ? found.Task.Result : null;

        async Task AskAll()
        {
            try
            {
                await foreach (var place in neighbours.Find(stop))
                    attempts.Add(Ask(place));
            }
            catch (OperationCanceledException)
            {
                // It is found, or nobody waits for it any more.
            }
            await Task.WhenAll(attempts);
        }

        async Task Ask(IPEndPoint place)
        {
            if (await HouseLink.Open(place, room, userId, key, stop) is not { } link)
                return;
            links[link] = true;
            if (!found.TrySetResult(link))
                // The same computer, by another of its addresses.
                Forget(link);
        }
    }

    public void Forget(HouseLink link)
    {
        links.TryRemove(link, out _);
        link.Dispose();
    }

    /// <summary>The photo of somebody who plays with us from another computer.</summary>
    public async Task<byte[]?> Picture(string name, CancellationToken cancellation)
    {
        foreach (var link in links.Keys)
            if (await link.Picture(name, cancellation) is { } picture)
                return picture;
        return null;
    }
}
