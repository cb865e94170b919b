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

    private const int MostConnections = 200;

    /// <summary>Several devices and the photos of all players; the rest is for others.</summary>
    private const int MostOfOneAddress = 50;
    private const int LongestKnock = 4 << 10;
    private const int MostAddresses = 1000;
    private static readonly TimeSpan TimeToEnter = TimeSpan.FromSeconds(5);

    private readonly ConcurrentDictionary<IPAddress, Allowance> attempts = new();
    private readonly ConcurrentDictionary<IPAddress, int> connections = new();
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
        var address = ((IPEndPoint)connection.RemoteEndPoint!).Address;
        try
        {
            if (connections.AddOrUpdate(address, 1, (_, count) => count + 1) <= MostOfOneAddress)
                await next(connection);
        }
        finally
        {
            connections.AddOrUpdate(address, 0, (_, count) => count - 1);
            connections.TryRemove(new(address, 0));
        }
    }

    private async Task LetIn(HttpContext context)
    {
        if (!context.WebSockets.IsWebSocketRequest || !MayTry(context.Connection.RemoteIpAddress!))
        {
            context.Response.StatusCode = StatusCodes.Status429TooManyRequests;
            return;
        }
        using var socket = new MessageSocket(await context.WebSockets.AcceptWebSocketAsync());
        try
        {
            if (await Check(socket) is not var (room, entry))
                return;
            activity.Begin();
            try
            {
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

    /// <summary>Each address may try some codes at once, and then one a second: all of them would take half a year.</summary>
    private bool MayTry(IPAddress address)
    {
        if (attempts.Count >= MostAddresses)
            foreach (var (other, allowance) in attempts)
                if (allowance.IsWhole)
                    attempts.TryRemove(other, out _);
        return attempts.Count < MostAddresses && attempts.GetOrAdd(address, _ => new Allowance(clock, most: 20, perSecond: 1)).Takes();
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
}
