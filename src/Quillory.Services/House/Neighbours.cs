using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using System.Runtime.CompilerServices;
using System.Threading.Channels;
using Quillory.Data.Rooms;
using Quillory.Services.Tokens;

namespace Quillory.Services.House;

/// <summary>Finds the other computers of the house on which a game is open, and lets them find this one.</summary>
/// <remarks>
/// By multicast DNS, which home networks let through. Nothing is told there but that there is a game: join codes never travel this way.
/// Whatever comes in may be wrong or hostile: each door is worth one attempt, and each address has only so many.
/// </remarks>
internal sealed class Neighbours(RoomService rooms, TimeProvider clock) : IDisposable
{
    private const int Port = 5353;
    private const int LongestMessage = 9000;
    private const int MostFound = 64;

    /// <summary>Several people may play on one computer; and one that invents doors must leave room for others.</summary>
    private const int MostOfOneAddress = 4;

    /// <summary>When somebody floods the network, most of it is left to the system to drop.</summary>
    private const int MostAtOnce = 100;
    private static readonly TimeSpan Rest = TimeSpan.FromMilliseconds(30);

    // A network may swallow a question, and a sleeping computer's first answer.
    private static readonly TimeSpan[] Questions = [TimeSpan.Zero, TimeSpan.FromMilliseconds(250), TimeSpan.FromMilliseconds(750), TimeSpan.FromSeconds(1)];
    private static readonly TimeSpan LastAnswer = TimeSpan.FromMilliseconds(700);
    private static readonly IPAddress Group = IPAddress.Parse("224.0.0.251"), Group6 = IPAddress.Parse("ff02::fb");

    private readonly string me = Secrets.New(9).Replace('_', '-');
    private readonly Lock gate = new();
    private readonly List<Socket> sockets = [];
    private int door;
    private bool isAsked;
    private volatile bool isEnding;

    private event Action<IPEndPoint>? OnFound;

    /// <param name="port">Where this computer lets others in.</param>
    public void Begin(int port)
    {
        door = port;
        foreach (var family in new[] { AddressFamily.InterNetwork, AddressFamily.InterNetworkV6 })
            if (Open(family) is { } socket)
            {
                sockets.Add(socket);
                new Thread(() => Listen(socket)) { IsBackground = true }.Start();
            }
        NetworkChange.NetworkAddressChanged += NetworkChanged;
        JoinGroups();
    }

    /// <summary>The doors of all who answer within three seconds, each as soon as it does.</summary>
    public async IAsyncEnumerable<IPEndPoint> Find([EnumeratorCancellation] CancellationToken cancellation)
    {
        var found = Channel.CreateUnbounded<IPEndPoint>();
        var known = new HashSet<IPEndPoint>();
        OnFound += Take;
        try
        {
            _ = Ask();
            await foreach (var place in found.Reader.ReadAllAsync(cancellation))
                yield return place;
        }
        finally
        {
            OnFound -= Take;
        }

        void Take(IPEndPoint place)
        {
            lock (known)
                if (known.Count < MostFound && known.Count(other => other.Address.Equals(place.Address)) < MostOfOneAddress && known.Add(place))
                    found.Writer.TryWrite(place);
        }

        async Task Ask()
        {
            foreach (var pause in Questions)
            {
                await Task.Delay(pause, clock);
                Tell(Announcement.Question);
            }
            await Task.Delay(LastAnswer, clock);
            found.Writer.TryComplete();
        }
    }

    public void Dispose()
    {
        NetworkChange.NetworkAddressChanged -= NetworkChanged;
        isEnding = true;
        sockets.ForEach(socket => socket.Dispose());
    }

    private static Socket? Open(AddressFamily family)
    {
        Socket? socket = null;
        try
        {
            socket = new Socket(family, SocketType.Dgram, ProtocolType.Udp);
            // The system's own program for this, and another user's game, listen there, too.
            socket.SetSocketOption(SocketOptionLevel.Socket, SocketOptionName.ReuseAddress, true);
            if (family == AddressFamily.InterNetworkV6)
                socket.DualMode = false;
            socket.Bind(new IPEndPoint(family == AddressFamily.InterNetwork ? IPAddress.Any : IPAddress.IPv6Any, Port));
            return socket;
        }
        catch (SocketException)
        {
            // This machine doesn't speak it, or another program wants the port for itself.
            socket?.Dispose();
            return null;
        }
    }

    private void NetworkChanged(object? sender, EventArgs change) => JoinGroups();

    private void JoinGroups() => OnEachCard((socket, card) =>
    {
        if (socket.AddressFamily == AddressFamily.InterNetwork)
            socket.SetSocketOption(SocketOptionLevel.IP, SocketOptionName.AddMembership, new MulticastOption(Group, card));
        else
            socket.SetSocketOption(SocketOptionLevel.IPv6, SocketOptionName.AddMembership, new IPv6MulticastOption(Group6, card));
    });

    private void Tell(Announcement announcement)
    {
        var message = announcement.Write();
        OnEachCard((socket, card) =>
        {
            var isOld = socket.AddressFamily == AddressFamily.InterNetwork;
            socket.SetSocketOption(isOld ? SocketOptionLevel.IP : SocketOptionLevel.IPv6, SocketOptionName.MulticastInterface, isOld ? IPAddress.HostToNetworkOrder(card) : card);
            socket.SendTo(message, new IPEndPoint(isOld ? Group : Group6, Port));
        });
    }

    private void OnEachCard(Action<Socket, int> action)
    {
        lock (gate)
            foreach (var card in Cards())
                foreach (var socket in sockets)
                    try
                    {
                        var properties = card.GetIPProperties();
                        action(socket, socket.AddressFamily == AddressFamily.InterNetwork ? properties.GetIPv4Properties().Index : properties.GetIPv6Properties().Index);
                    }
                    catch (Exception)
                    {
                        // This card can't, is gone, isn't connected, or is a member already. One that is connected later has to be a member by then.
                    }
    }

    private static NetworkInterface[] Cards()
    {
        for (var attempts = 5; attempts > 0; attempts--)
            try
            {
                return NetworkInterface.GetAllNetworkInterfaces();
            }
            catch (Exception)
            {
                // Fails in many ways while a card comes or goes, which is just when we ask.
                Thread.Sleep(20);
            }
        return [];
    }

    /// <remarks>A thread that reads what has gathered: an asynchronous socket wakes us for each single message, which costs ten times as much.</remarks>
    private void Listen(Socket socket)
    {
        var buffer = new byte[LongestMessage];
        for (var read = 1; !isEnding; read++)
            try
            {
                EndPoint from = new IPEndPoint(socket.AddressFamily == AddressFamily.InterNetwork ? IPAddress.Any : IPAddress.IPv6Any, 0);
                var length = socket.ReceiveFrom(buffer, ref from);
                Hear(Announcement.Read(buffer.AsSpan(0, length)), (IPEndPoint)from);
                if (read == 1)
                    Thread.Sleep(Rest);
                if (socket.Available > 0 && read < MostAtOnce)
                    continue;
                read = 0;
                // One answer for all who have asked meanwhile: each question comes by every card.
                if (Interlocked.Exchange(ref isAsked, false) && !rooms.IsEmpty)
                    Tell(new Announcement(me, door));
            }
            catch (Exception)
            {
                // The network is gone for a moment, or we are ending.
                Thread.Sleep(Rest);
            }
    }

    private void Hear(Announcement? heard, IPEndPoint from)
    {
        if (heard == Announcement.Question)
            isAsked = true;
        else if (heard is { Port: > 0 } announcement && announcement.Instance != me)
            OnFound?.Invoke(new IPEndPoint(from.Address, announcement.Port));
    }
}
