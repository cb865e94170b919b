/*
 * Carries whole JSON records over a web socket: Send writes each as one text message, and Receive
 * gathers the parts of one message before it parses them.
 */
using System.Net.WebSockets;
using System.Text.Json;
using Quillory.Data.Rooms;

namespace Quillory.Services.House;

/// <summary>Sends and receives one record after the other, as JSON, and none that is too long.</summary>
internal sealed class MessageSocket(WebSocket socket) : IDisposable
{
    private static readonly JsonSerializerOptions Json = new(JsonSerializerDefaults.Web);

    /// <summary>
    /// Shared by all receives, so only one may run at a time; a message above 16 KiB takes several
    /// reads.
    /// </summary>
    private readonly byte[] buffer = new byte[16 << 10];

    static MessageSocket() => RoomProtocol.Configure(Json);

    public Task Send<T>(T message, CancellationToken cancellation = default) =>
        socket.SendAsync(JsonSerializer.SerializeToUtf8Bytes(message, Json), WebSocketMessageType.Text, true, cancellation);

    /// <returns>None when the other side has ended.</returns>
    /// <exception cref="InvalidDataException">That was no such record.</exception>
    public async Task<T?> Receive<T>(int longest, CancellationToken cancellation) where T : class
    {
        using var message = new MemoryStream();
        while (true)
        {
            var part = await socket.ReceiveAsync(buffer, cancellation);
            if (part.MessageType == WebSocketMessageType.Close)
                return null;
            message.Write(buffer, 0, part.Count);
            // Checked after each part, so that at most one buffer beyond the limit is ever
            // gathered. A message of exactly this length still passes.
            if (message.Length > longest)
                throw new InvalidDataException("The message is too long.");
            if (part.EndOfMessage)
                break;
        }
        try
        {
            // GetBuffer gives the whole array behind the stream, so it is cut to the written
            // length. The JSON text null parses to no object and is refused, too.
            return JsonSerializer.Deserialize<T>(message.GetBuffer().AsSpan(0, (int)message.Length), Json) ?? throw new InvalidDataException("The message is empty.");
        }
        catch (Exception fault) when (fault is JsonException or NotSupportedException)
        {
            throw new InvalidDataException("The message can't be read.", fault);
        }
    }

    public void Dispose()
    {
        socket.Abort();
        socket.Dispose();
    }
}
