/*
 * Lets one process hold a data folder by keeping a file in it open without sharing. While another
 * holds it, Take asks that process over HTTP whether it goes on, sending its own rank along. It
 * ends with the claim, with AlreadyRunningException when the others stay, or with an IOException
 * when they neither answer nor let go in time.
 */
using System.Globalization;
using Quillory.Data;

namespace Quillory.Services.Hosting;

/// <summary>One process at a time looks after a data folder. The system gives the claim back when the process ends, however it ends.</summary>
internal static class DataClaim
{
    private static readonly TimeSpan StartingTime = TimeSpan.FromSeconds(5);

    /// <param name="rank">See <see cref="Succession"/>.</param>
    public static async Task<IDisposable> Take(ServicesFolder data, long rank)
    {
        for (var started = DateTime.UtcNow; ;)
        {
            try
            {
                // The open stream is the claim, not the file's existence: a file left behind
                // blocks nobody, and disposing the stream gives the folder back.
                return new FileStream(ServiceSettings.Last(data.Root).ClaimPath, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException)
            {
                // The others may be starting, or end for us.
                var others = ServiceSettings.Last(data.Root);
                // The settings are read again in each round, since others that are just starting
                // may have changed them.
                if (await GoOn(others, rank))
                    throw new AlreadyRunningException();
                if (DateTime.UtcNow - started > StartingTime)
                    throw new IOException($"Other services use {data.Root}, but they don't answer on port {others.Port}.");
                await Task.Delay(100);
            }
        }
    }

    private static async Task<bool> GoOn(ServiceSettings settings, long rank)
    {
        using var handler = new SocketsHttpHandler();
        handler.SslOptions.RemoteCertificateValidationCallback = (_, certificate, _, _) => LocalCertificate.IsOurs(settings.CertificateFile, certificate);
        using var client = new HttpClient(handler) { Timeout = TimeSpan.FromSeconds(2) };
        client.DefaultRequestHeaders.Add(Succession.Header, rank.ToString(CultureInfo.InvariantCulture));
        try
        {
            using var reply = await client.GetAsync(settings.Hosted + HostedProtocol.Status);
            return reply.IsSuccessStatusCode;
        }
        catch (Exception e) when (e is HttpRequestException or TaskCanceledException)
        {
            // No connection and no answer within two seconds count like a refusal: Take tries the
            // file again.
            return false;
        }
    }
}
