/*
 * Sends HTTP requests through one shared HttpClient and turns the outcome, good or bad, into an
 * HttpReply. Send ties a transfer to its owner's lifetime, runs Exchange off the scene's thread
 * and posts the reply back to the scene. Picture downloads use Exchange as well, but await it
 * directly and get an exception on failure. Exchange streams the body through Copy, which restarts
 * the Patience clock at each chunk, and Failed sorts exceptions into outcomes and failure kinds.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Backend;

/// <summary>Requests beside the frames; the replies come in through the scene's queue.</summary>
/// <param name="onTheSpot">The reply is awaited within the call, so that a test gets it in the next frame every time.</param>
public sealed class HttpTransport(HttpMessageHandler handler, bool onTheSpot = false) : IHttp, IPictureDownloads, IDisposable
{
    // Without a byte for so long, a transfer has failed; how long the whole of it takes doesn't matter.
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(60);
    /// <summary>
    /// 64 &lt;&lt; 20 is 67,108,864 bytes. It limits bodies kept in memory, counted after
    /// decompression; a body saved to a file has no such limit.
    /// </summary>
    private const int LargestBody = 64 << 20;

    /// <summary>
    /// The client's own timeout is off because it would limit the time to the reply's headers as a
    /// whole; Exchange keeps the time with its own token.
    /// </summary>
    private readonly HttpClient client = new(handler) { Timeout = Timeout.InfiniteTimeSpan };

    /// <param name="certificateFile">Trusted beside the system's certificates: the one that the local services have made for themselves.</param>
    /// <param name="through">Puts a handler before the network.</param>
    public static HttpTransport Create(string? certificateFile, Func<HttpMessageHandler, HttpMessageHandler>? through = null)
    {
        // Pooled connections are replaced after five minutes, so that a long run of the app
        // notices changed DNS entries.
        var handler = new SocketsHttpHandler
        {
            AutomaticDecompression = DecompressionMethods.All,
            ConnectTimeout = TimeSpan.FromSeconds(15),
            PooledConnectionLifetime = TimeSpan.FromMinutes(5),
        };
        // Without a certificate file the handler keeps the system's usual validation.
        if (certificateFile is not null)
            handler.SslOptions.RemoteCertificateValidationCallback = new PinnedCertificate(certificateFile).Validate;
        return new HttpTransport(through?.Invoke(handler) ?? handler);
    }

    public void Send(HttpCall request, Lifetime owner, Action<HttpCall> done)
    {
        // Nothing is sent for an owner that is gone, and done isn't called.
        if (owner.HasEnded)
            return;
        // Owned before the work starts, so that the owner's end disposes of the transfer and
        // thereby cancels it at any stage.
        var transfer = owner.Own(new Transfer());
        if (onTheSpot)
            Deliver(Exchange(request, transfer.Ended).GetAwaiter().GetResult());
        else
            Task.Run(async () => Deliver(await Exchange(request, transfer.Ended)));

        void Deliver(HttpReply reply)
        {
            // Runs on a worker thread unless onTheSpot is set, so it touches neither the request
            // nor the caller's state itself. The check skips replies of ended transfers; While
            // wraps the callback for an owner that ends while it waits in the queue.
            if (!transfer.Ended.IsCancellationRequested)
                owner.Scene.Post(owner.While(() =>
                {
                    // The transfer is over, so the owner needn't hold it any longer. The reply is
                    // set before done, which reads it from the request.
                    owner.Release(transfer);
                    request.Reply = reply;
                    done(request);
                }));
        }
    }

    async Task<byte[]> IPictureDownloads.Get(string address, CancellationToken cancellation)
    {
        // Exchange turns faults into replies, so a cancellation also reaches the caller as an
        // HttpRequestException, with the text of a timeout.
        var exchange = Exchange(HttpCall.Get(address), cancellation);
        var reply = onTheSpot ? exchange.GetAwaiter().GetResult() : await exchange.ConfigureAwait(false);
        return reply.IsSuccess ? reply.Body : throw new HttpRequestException(reply.Error);
    }

    public void Dispose() => client.Dispose();

    private async Task<HttpReply> Exchange(HttpCall request, CancellationToken ended)
    {
        // Ends on whichever comes first: the owner's cancellation or 60 seconds without progress.
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(ended);
        patience.CancelAfter(Patience);
        try
        {
            using var message = Message(request);
            // Returns once the headers are in. Reading the whole body here would bypass the size
            // limit and the clock that Copy restarts.
            using var response = await client.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, patience.Token).ConfigureAwait(false);
            // A redirect status that reaches this point, such as 304, counts as good; 404 is a
            // ProtocolError.
            var isGood = (int)response.StatusCode < 400;
            byte[] body = [];
            // The body of an error goes to memory even when SaveTo is set, so an error page
            // doesn't land in the file.
            if (isGood && request.SaveTo is { } path)
                await WholeFile.Write(path, file => Copy(response, file, long.MaxValue, patience)).ConfigureAwait(false);
            else
                body = await Read(response, patience).ConfigureAwait(false);
            return new HttpReply(
                isGood ? RequestOutcome.Success : RequestOutcome.ProtocolError,
                StatusCode: (int)response.StatusCode,
                Error: isGood ? "" : $"HTTP/{response.Version} {(int)response.StatusCode} {response.ReasonPhrase}")
            {
                Body = body,
                Headers = response.Headers.Concat(response.Content.Headers)
                    .ToDictionary(header => header.Key, header => string.Join(", ", header.Value), StringComparer.OrdinalIgnoreCase),
            };
        }
        catch (Exception e)
        {
            return Failed(e);
        }
    }

    private static HttpRequestMessage Message(HttpCall request)
    {
        var message = new HttpRequestMessage(request.Method, request.Url)
        {
            Content = request.Form is { } form ? new FormUrlEncodedContent(form)
                : request.Json is { } json ? new StringContent(json, Encoding.UTF8, "application/json")
                : null,
        };
        // These go into the request's headers. A content header such as Content-Type is refused
        // there with an exception, which Exchange turns into a failed reply.
        foreach (var (name, value) in request.Headers)
            message.Headers.Add(name, value);
        return message;
    }

    private static async Task<byte[]> Read(HttpResponseMessage response, CancellationTokenSource patience)
    {
        using var body = new MemoryStream();
        await Copy(response, body, LargestBody, patience).ConfigureAwait(false);
        return body.ToArray();
    }

    private static async Task Copy(HttpResponseMessage response, Stream target, long largest, CancellationTokenSource patience)
    {
        await using var source = await response.Content.ReadAsStreamAsync(patience.Token).ConfigureAwait(false);
        var buffer = new byte[81920];
        for (long total = 0; ;)
        {
            var count = await source.ReadAsync(buffer, patience.Token).ConfigureAwait(false);
            if (count == 0)
                return;
            // Checked before the chunk is written, so the target doesn't grow past the limit.
            // Exactly the limit still passes.
            if ((total += count) > largest)
                throw new BodyTooLargeException();
            // Starts the 60 seconds anew. A transfer with a chunk every 50 seconds may take an
            // hour, while one that stalls for a minute is cancelled.
            patience.CancelAfter(Patience);
            await target.WriteAsync(buffer.AsMemory(0, count), patience.Token).ConfigureAwait(false);
        }
    }

    private static HttpReply Failed(Exception fault)
    {
        // The first match wins, so the order counts: HttpIOException is an IOException and has to
        // be caught as a broken transfer before the later arm takes it for a storage fault. An
        // ended owner comes out as TimedOut, too, but Deliver drops that reply.
        var (outcome, kind, error) = fault switch
        {
            OperationCanceledException => (RequestOutcome.ConnectionError, FailureKind.TimedOut, "Request timeout"),
            HttpRequestException { HttpRequestError: HttpRequestError.NameResolutionError } =>
                (RequestOutcome.ConnectionError, FailureKind.Unreachable, "Cannot resolve destination host"),
            HttpRequestException { HttpRequestError: HttpRequestError.ConnectionError } =>
                (RequestOutcome.ConnectionError, FailureKind.Unreachable, "Cannot connect to destination host"),
            HttpRequestException { HttpRequestError: HttpRequestError.SecureConnectionError } =>
                (RequestOutcome.ConnectionError, FailureKind.Tls, "Unable to complete the secure connection"),
            HttpRequestException { HttpRequestError: HttpRequestError.ResponseEnded } or HttpIOException or IOException { InnerException: SocketException } =>
                (RequestOutcome.ConnectionError, FailureKind.BrokenTransfer, "Unable to read data"),
            BodyTooLargeException => (RequestOutcome.DataProcessingError, FailureKind.TooLarge, "The reply is too large"),
            IOException or UnauthorizedAccessException => (RequestOutcome.DataProcessingError, FailureKind.Storage, fault.Message),
            _ => (RequestOutcome.ConnectionError, FailureKind.Unknown, "Unknown Error"),
        };
        return new HttpReply(outcome, kind, Error: error);
    }

    private sealed class BodyTooLargeException : Exception;

    /// <summary>
    /// Makes cancellation something that a lifetime can own: disposing of it cancels the token.
    /// </summary>
    private sealed class Transfer : IDisposable
    {
        private readonly CancellationTokenSource ending = new();
        public CancellationToken Ended => ending.Token;
        public void Dispose() => ending.Cancel();
    }
}
