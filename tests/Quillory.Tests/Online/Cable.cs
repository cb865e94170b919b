/*
 * Relays TCP between a loopback port picked by the system and the target port, so that a test can
 * break live connections. The constructor starts listening and leaves Accept running, which gives
 * an accepted socket a partner at the target and starts a Pass for each direction. Accept and Cut
 * share the list of ends under its lock.
 */
using System.Net;
using System.Net.Sockets;

namespace Quillory.Tests.Online;

/// <summary>Leads to a port of this machine, until somebody trips over it.</summary>
public sealed class Cable : IDisposable
{
    private readonly TcpListener plug = new(IPAddress.Loopback, 0);
    private readonly List<Socket> ends = [];
    private readonly int target;

    public Cable(int target)
    {
        this.target = target;
        plug.Start();
        _ = Accept();
    }

    public int Port => ((IPEndPoint)plug.LocalEndpoint).Port;

    /// <summary>No goodbye on either side. New connections are taken.</summary>
    public void Cut()
    {
        lock (ends)
        {
            // A timeout of zero drops the connection at once, without waiting for unsent data.
            foreach (var end in ends)
                end.Close(timeout: 0);
            ends.Clear();
        }
    }

    public void Dispose()
    {
        plug.Stop();
        Cut();
    }

    private async Task Accept()
    {
        try
        {
            while (true)
            {
                var near = await plug.AcceptSocketAsync();
                var far = new Socket(SocketType.Stream, ProtocolType.Tcp);
                lock (ends)
                    ends.AddRange([near, far]);
                await far.ConnectAsync(IPAddress.Loopback, target);
                _ = Pass(near, far);
                _ = Pass(far, near);
            }
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException)
        {
        }
    }

    private static async Task Pass(Socket from, Socket to)
    {
        var buffer = new byte[65536];
        try
        {
            // Receiving zero bytes means that the sender has finished. A send may take only a
            // part, so it goes on until count is reached.
            while (await from.ReceiveAsync(buffer) is > 0 and var count)
                for (var sent = 0; sent < count;)
                    sent += await to.SendAsync(buffer.AsMemory(sent, count - sent));
            to.Shutdown(SocketShutdown.Send);
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException)
        {
        }
    }
}
