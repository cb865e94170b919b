using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Security.Cryptography;
using Quillory.Data.Rooms;
using Quillory.Services.Backend;
using Quillory.Services.Tokens;

namespace Quillory.Services.House;

/// <summary>One device's way into a room on another computer, through that one's <see cref="HouseDoor"/>.</summary>
internal sealed class HouseLink : IDisposable
{
    /// <summary>Whoever comes in is told all that the room keeps.</summary>
    private const int LongestNotice = 16 << 20;

    /// <summary>Twenty rooms. Each costs some milliseconds, and lets a stranger find out whether we look for the one that he guesses.</summary>
    private const int LongestAnswer = 8 << 10;

    private readonly HttpClient client;
    private readonly MessageSocket socket;
    private readonly CancellationTokenSource ending = new();

    private HouseLink(HttpClient client, MessageSocket socket, string room, bool isOtherVersion) =>
        (this.client, this.socket, Room, IsOtherVersion) = (client, socket, room, isOtherVersion);

    public string Room { get; }

    /// <summary>The room is there, but the two games wouldn't understand each other.</summary>
    public bool IsOtherVersion { get; }

    /// <returns>None when the room isn't there: also when the other side only says that it is.</returns>
    public static async Task<HouseLink?> Open(IPEndPoint place, string room, string userId, string key, CancellationToken cancellation)
    {
        byte[]? certificate = null;
        var client = new HttpClient(new SocketsHttpHandler
        {
            UseProxy = false,
            ConnectCallback = (_, stop) => Connect(place, stop),
            // Anybody's will do at first: the proof of the join code shows whose it is. From then on it must be the same.
            SslOptions = new SslClientAuthenticationOptions
            {
                RemoteCertificateValidationCallback = (_, shown, _, _) => shown?.GetRawCertData() is { } raw && raw.AsSpan().SequenceEqual(certificate ??= raw),
            },
        }) { BaseAddress = new Uri("https://neighbour/"), MaxResponseContentBufferSize = PlayerPictures.Largest };
        MessageSocket? socket = null;
        try
        {
            var line = new ClientWebSocket();
            socket = new MessageSocket(line);
            (line.Options.KeepAliveInterval, line.Options.KeepAliveTimeout) = (RoomProtocol.Pulse, RoomProtocol.Patience);
            await line.ConnectAsync(new Uri("wss://neighbour" + HouseDoor.Rooms), client, cancellation);
            var mine = new CodeProof(room);
            await socket.Send(new Knock(mine.Public), cancellation);
            if (await socket.Receive<KnockAnswer>(LongestAnswer, cancellation) is { } answer)
                foreach (var candidate in answer.Rooms)
                    if (mine.With(mine.Public, candidate.Public, certificate) is var (ofHost, ofGuest) && CryptographicOperations.FixedTimeEquals(ofHost, candidate.Proof))
                    {
                        // The device's secret is for all rooms: another computer gets one for this room alone.
                        await socket.Send(new Entry(ofGuest, userId, Secrets.Hash(key + room)), cancellation);
                        return new HouseLink(client, socket, room, answer.Version != RoomProtocol.Version);
                    }
        }
        catch (Exception)
        {
            // Somebody else's door, or none. Whatever he answers: this one is no way in.
        }
        socket?.Dispose();
        client.Dispose();
        return null;
    }

    /// <summary>On a broken link it does nothing: <see cref="Receive"/> tells of that.</summary>
    public async Task Send(RoomRequest request)
    {
        try
        {
            await socket.Send(request, ending.Token);
        }
        catch (Exception fault) when (IsEnd(fault))
        {
        }
    }

    /// <returns>None when the link is broken or disposed of.</returns>
    public async Task<RoomNotice?> Receive()
    {
        try
        {
            return await socket.Receive<RoomNotice>(LongestNotice, ending.Token);
        }
        catch (Exception fault) when (IsEnd(fault))
        {
            return null;
        }
    }

    public async Task<byte[]?> Picture(string name, CancellationToken cancellation)
    {
        try
        {
            var picture = await client.GetByteArrayAsync(HouseDoor.Pictures[1..] + Uri.EscapeDataString(name), cancellation);
            return PlayerPictures.IsPicture(picture) ? picture : null;
        }
        catch (Exception fault) when (IsEnd(fault))
        {
            return null;
        }
    }

    public void Dispose()
    {
        ending.Cancel();
        socket.Dispose();
        client.Dispose();
    }

    private static bool IsEnd(Exception fault) =>
        fault is WebSocketException or HttpRequestException or OperationCanceledException or InvalidDataException or ObjectDisposedException;

    private static async ValueTask<Stream> Connect(IPEndPoint place, CancellationToken cancellation)
    {
        var socket = new Socket(place.AddressFamily, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        try
        {
            await socket.ConnectAsync(place, cancellation);
            return new NetworkStream(socket, ownsSocket: true);
        }
        catch
        {
            socket.Dispose();
            throw;
        }
    }
}
