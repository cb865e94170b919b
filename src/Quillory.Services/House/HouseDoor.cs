using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Quillory.Data.Rooms;
using Quillory.Services.Backend;
using Quillory.Services.Hosting;
using Quillory.Services.Rooms;

namespace Quillory.Services.House;

/// <summary>Lets devices on other computers of the house into the rooms of this one, and shows them the photos of the players there.</summary>
/// <remarks>
/// A server of its own: nothing else of these services can be reached here.
/// Its certificate keeps what is said from others, and says nothing of who we are: anybody can make one like it. That is what the proof of the join code is for,
/// which holds for this certificate alone. Whoever knows the code is let in, whoever it is.
/// </remarks>
internal sealed class HouseDoor(
    ServiceOptions options, ServicesFolder data, RoomService rooms, PlayerPictures pictures, Neighbours neighbours, Activity activity, TimeProvider clock,
    ILogger<HouseDoor> log) : BackgroundService
{
    public const string Rooms = "/rooms", Pictures = "/pictures/";

    /// <summary>The same one each time, for people whose firewall asks; any other where it is taken.</summary>
    public const int DefaultPort = 7444;

    private const int MostConnections = 300;
    private const int MostWaiting = 100;

    /// <summary>Several devices, each of which loads all its photos at once; the rest is for others.</summary>
    private const int MostOfOneAddress = 100;
    private const int LongestKnock = 4 << 10;
    private const int MostAddresses = 1000;
    private static readonly TimeSpan TimeToEnter = TimeSpan.FromSeconds(5);

    private readonly ConcurrentDictionary<IPAddress, Caller> callers = new();

    /// <summary>What those try who have never shown a code, all together: somebody at home can have hundreds of addresses.</summary>
    private readonly Allowance strangers = new(clock, most: 50, perSecond: 10);

    /// <summary>The connections from where no code has been shown, the oldest first.</summary>
    private readonly List<ConnectionContext> waiting = [];
    private X509Certificate2 certificate = null!;
    private CancellationToken closing;

    protected override async Task ExecuteAsync(CancellationToken stoppingToken)
    {
        if (options.HousePort is not { } port)
            return;
        try
        {
            (certificate, closing) = (LocalCertificate.Load(data), stoppingToken);
            await using var door = await Open(port) ?? await Open(0);
            if (door is null)
                return;
            neighbours.Begin(new Uri(door.Urls.First()).Port);
            await Task.Delay(Timeout.Infinite, stoppingToken).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        }
        catch (Exception fault)
        {
            // This computer's own games go on.
            log.LogWarning(fault, "Other computers can't join games here");
        }
    }

    private async Task<WebApplication?> Open(int port)
    {
        var builder = WebApplication.CreateSlimBuilder();
        builder.Logging.ClearProviders();
        builder.WebHost.UseKestrelHttpsConfiguration().ConfigureKestrel(kestrel =>
        {
            kestrel.AddServerHeader = false;
            kestrel.Limits.MaxConcurrentConnections = kestrel.Limits.MaxConcurrentUpgradedConnections = MostConnections;
            kestrel.Limits.MaxRequestBodySize = 0;
            kestrel.ListenAnyIP(port, listen =>
            {
                listen.Protocols = HttpProtocols.Http1;
                listen.Use(next => connection => Admit(connection, next));
                listen.UseHttps(certificate);
            });
        });
        var door = builder.Build();
        door.UseWebSockets(new WebSocketOptions { KeepAliveInterval = RoomProtocol.Pulse, KeepAliveTimeout = RoomProtocol.Patience });
        door.Use(async (context, next) =>
        {
            await next(context);
            // Whoever was refused comes as a new caller, and of those each address has only so many.
            if (context.Response is { StatusCode: >= StatusCodes.Status400BadRequest, HasStarted: false })
                context.Response.Headers.Connection = "close";
        });
        door.MapGet(Rooms, LetIn);
        door.MapGet(Pictures + "{name}", (string name) => pictures.Find(name) is { Exists: true, PhysicalPath: { } file } ? Results.File(file, PlayerPictures.Type) : Results.NotFound());
        try
        {
            await door.StartAsync();
            return door;
        }
        catch (Exception fault) when (fault is IOException or SocketException)
        {
            await door.DisposeAsync();
            return null;
        }
    }

    private async Task Admit(ConnectionContext connection, ConnectionDelegate next)
    {
        var caller = CallerAt(((IPEndPoint)connection.RemoteEndPoint!).Address);
        if (!caller.Calls.Takes() || !caller.HasShownCode && strangers.IsSpent)
            return;
        try
        {
            if (Interlocked.Increment(ref caller.Connections) > MostOfOneAddress)
                return;
            if (!caller.HasShownCode)
                Wait(connection);
            await next(connection);
        }
        finally
        {
            Interlocked.Decrement(ref caller.Connections);
            StopWaiting(connection.ConnectionId);
        }
    }

    private void Wait(ConnectionContext connection)
    {
        lock (waiting)
        {
            if (waiting.Count == MostWaiting)
            {
                waiting[0].Abort();
                waiting.RemoveAt(0);
            }
            waiting.Add(connection);
        }
    }

    private void StopWaiting(string connection)
    {
        lock (waiting)
            waiting.RemoveAll(other => other.ConnectionId == connection);
    }

    private async Task LetIn(HttpContext context)
    {
        var caller = CallerAt(context.Connection.RemoteIpAddress!);
        if (!context.WebSockets.IsWebSocketRequest || !caller.Codes.Takes() || !caller.HasShownCode && !strangers.Takes())
        {
            context.Response.StatusCode = StatusCodes.Status429TooManyRequests;
            return;
        }
        using var socket = new MessageSocket(await context.WebSockets.AcceptWebSocketAsync());
        try
        {
            if (await Check(socket) is not var (room, entry))
                return;
            caller.HasShownCode = true;
            activity.Begin();
            try
            {
                StopWaiting(context.Connection.Id);
                await Serve(socket, room, entry);
            }
            finally
            {
                activity.End();
            }
        }
        catch (Exception fault) when (fault is WebSocketException or OperationCanceledException or InvalidDataException or ObjectDisposedException)
        {
            // The device is gone, or it was none of ours.
        }
    }

    private Caller CallerAt(IPAddress address)
    {
        if (callers.Count >= MostAddresses)
            foreach (var (other, caller) in callers)
                if (!caller.HasShownCode)
                    callers.TryRemove(other, out _);
        return callers.GetOrAdd(address, _ => new Caller(clock));
    }

    /// <returns>The room whose code the other side knows.</returns>
    private async Task<(string Room, Entry Entry)?> Check(MessageSocket socket)
    {
        using var patience = new CancellationTokenSource(TimeToEnter);
        if (await socket.Receive<Knock>(LongestKnock, patience.Token) is not { } knock)
            return null;
        var candidates = rooms.Names.Select(name => (Name: name, Mine: new CodeProof(name)))
            .Select(room => (room.Name, room.Mine.Public, Proofs: room.Mine.With(knock.Public, room.Mine.Public, certificate.RawDataMemory.Span)))
            .Where(room => room.Proofs is not null).ToList();
        await socket.Send(new KnockAnswer(options.Version, [.. candidates.Select(room => new RoomProof(room.Public, room.Proofs!.Value.OfHost))]), patience.Token);
        if (await socket.Receive<Entry>(LongestKnock, patience.Token) is not { } entry)
            return null;
        var name = candidates.Find(room => CryptographicOperations.FixedTimeEquals(room.Proofs!.Value.OfGuest, entry.Proof)).Name;
        return name is null || !RoomLine.IsDevice(entry.UserId, entry.Key) ? null : (name, entry);
    }

    private async Task Serve(MessageSocket socket, string room, Entry entry)
    {
        var line = new RoomLine(rooms, entry.UserId, entry.Key, notice => socket.Send(notice), socket.Dispose);
        try
        {
            while (await socket.Receive<RoomRequest>(RoomProtocol.LongestRequest, closing) is { } request)
                if (request is CreateRoom || request is JoinRoom join && join.Name != room)
                    return;
                else
                    line.Guest.Take(request);
        }
        finally
        {
            line.End();
        }
    }

    /// <summary>What comes from one address.</summary>
    private sealed class Caller(TimeProvider clock)
    {
        public int Connections;

        /// <summary>Each costs a handshake.</summary>
        public Allowance Calls { get; } = new(clock, most: 100, perSecond: 5);

        /// <summary>At one a second, all codes would take months.</summary>
        public Allowance Codes { get; } = new(clock, most: 20, perSecond: 1);
        public bool HasShownCode { get; set; }
    }
}
