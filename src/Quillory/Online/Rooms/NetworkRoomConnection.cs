/*
 * Carries room requests and notices over a SignalR connection. Open makes a Line with a queue and
 * starts Run in the background, which connects, sends what Send has queued, and stops once Close
 * has completed the queue and it is empty. Results go back to the scene through Post, which drops
 * them unless their Line is still the current one. Closed ends a Line and reports the cause.
 */
using System.Net.Sockets;
using System.Threading.Channels;
using Microsoft.AspNetCore.Http.Connections;
using Microsoft.AspNetCore.SignalR.Client;
using Microsoft.Extensions.DependencyInjection;
using Quillory.Backend;
using Quillory.Data.Rooms;
using Quillory.Engine.Scenes;

namespace Quillory.Online;

/// <summary>The link to a room service over the network.</summary>
/// <param name="key">See <see cref="RoomKey"/>.</param>
public sealed class NetworkRoomConnection(Scene scene, OnlineSettings settings, string userId, string key) : IRoomConnection, IDisposable
{
    private static readonly TimeSpan OpeningTime = TimeSpan.FromSeconds(15);
    private static readonly TimeSpan ClosingTime = TimeSpan.FromSeconds(2);

    /// <summary>With more than this before it, a voice would come too late.</summary>
    private const int MostBeforeVoice = 25;

    /// <summary>
    /// Compared by reference to tell this link from earlier ones; null before Open, and again after
    /// the link has ended or Dispose.
    /// </summary>
    private Line? current;

    public event Action? OnOpened;
    public event Action<RoomNotice>? OnNotice;
    public event Action<DisconnectCause>? OnClosed;

    public string Region { get; private set; } = "";

    public void Open(string region)
    {
        // An unknown region, or an empty list, gives a null address. That is reported through
        // Closed as Other, in a posted action, and Region keeps its value.
        var (code, address) = region.Length == 0
            ? settings.Regions.FirstOrDefault()
            : settings.Regions.FirstOrDefault(entry => entry.Key == region);
        var line = current = new Line();
        if (address is null)
        {
            Closed(line, DisconnectCause.Other);
            return;
        }
        Region = code;
        Task.Run(() => Run(line, address));
    }

    public void Send(RoomRequest request)
    {
        // Requests made before the link is up wait in the queue. With 25 waiting a voice still
        // goes in, with 26 it is dropped; other requests go in at any length. After Close,
        // TryWrite refuses them all.
        if (current is { } line && (request is not SendVoice || line.Requests.Reader.Count <= MostBeforeVoice))
            line.Requests.Writer.TryWrite(request);
    }

    /// <summary>What has been sent still goes out.</summary>
    public void Close() => current?.Requests.Writer.TryComplete();

    /// <summary>
    /// Unlike Close, this also forgets the Line, so no event follows, not even OnClosed.
    /// </summary>
    public void Dispose()
    {
        current?.Requests.Writer.TryComplete();
        current = null;
    }

    private async Task Run(Line line, string address)
    {
        if (settings.Prepare is { } prepare)
            await prepare();
        await using var connection = Build(address);
        using var lost = new CancellationTokenSource();
        var cause = DisconnectCause.ByClient;
        connection.On<RoomNotice[]>(RoomProtocol.Notice, notices => Post(line, () =>
        {
            foreach (var notice in notices)
                OnNotice?.Invoke(notice);
        }));
        connection.Closed += fault =>
        {
            // Set before the cancellation, which ends the sending loop below and leads to the
            // report of this cause.
            cause = CauseOf(fault);
            lost.Cancel();
            return Task.CompletedTask;
        };
        try
        {
            using (var opening = new CancellationTokenSource(OpeningTime))
                await connection.StartAsync(opening.Token);
            Post(line, () => OnOpened?.Invoke());
            // Each send is awaited, which keeps the order. The loop ends normally only when the
            // queue is completed and empty.
            await foreach (var request in line.Requests.Reader.ReadAllAsync(lost.Token))
                await connection.SendAsync(RoomProtocol.Request, new[] { request }, lost.Token);
            using var closing = new CancellationTokenSource(ClosingTime);
            await connection.StopAsync(closing.Token);
            // StopAsync raises Closed as well, without a fault, which CauseOf turns into Other;
            // this puts ByClient back.
            cause = DisconnectCause.ByClient;
        }
        catch (Exception fault)
        {
            // After a loss the exception is only the cancellation, and the handler already knows
            // the cause. Otherwise, as when StartAsync fails, the exception itself tells it.
            if (!lost.IsCancellationRequested)
                cause = CauseOf(fault);
        }
        Closed(line, cause);
    }

    private HubConnection Build(string address)
    {
        var builder = new HubConnectionBuilder().WithUrl(address, HttpTransportType.WebSockets, options =>
        {
            // SignalR allows this only when WebSockets are the sole transport, as chosen above.
            options.SkipNegotiation = true;
            options.Headers[RoomProtocol.UserHeader] = userId;
            options.Headers[RoomProtocol.KeyHeader] = key;
            if (settings.CertificateFile is { } file)
                options.WebSocketConfiguration = socket => socket.RemoteCertificateValidationCallback = new PinnedCertificate(file).Validate;
        });
        builder.AddJsonProtocol(options => RoomProtocol.Configure(options.PayloadSerializerOptions));
        builder.WithServerTimeout(RoomProtocol.Patience).WithKeepAliveInterval(RoomProtocol.Pulse);
        return builder.Build();
    }

    /// <summary>What comes from a link that was given up meanwhile is nobody's any more.</summary>
    private void Post(Line line, Action action) => scene.Post(() =>
    {
        // Checked when the action runs, not when it is posted, since the Line may be replaced in
        // between.
        if (current == line)
            action();
    });

    private void Closed(Line line, DisconnectCause cause) => Post(line, () =>
    {
        // Cleared first, so that a listener can call Open at once and its new Line stays.
        current = null;
        OnClosed?.Invoke(cause);
    });

    private static DisconnectCause CauseOf(Exception? fault)
    {
        // Goes from the outermost exception inwards, and the first match wins: an unspecific
        // HttpRequestException around a SocketException with HostNotFound gives NameNotFound. Null
        // gives Other.
        for (; fault is not null; fault = fault.InnerException)
            switch (fault)
            {
                case HttpRequestException { HttpRequestError: HttpRequestError.NameResolutionError }:
                case SocketException { SocketErrorCode: SocketError.HostNotFound or SocketError.TryAgain or SocketError.NoData }:
                    return DisconnectCause.NameNotFound;
                case TimeoutException:
                    return DisconnectCause.ClientTimeout;
            }
        return DisconnectCause.Other;
    }

    private sealed class Line
    {
        public Channel<RoomRequest> Requests { get; } = Channel.CreateUnbounded<RoomRequest>();
    }
}
