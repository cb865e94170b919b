/*
 * Fetches whole pictures into memory over HTTP; an error status or a cancellation throws.
 */
namespace Quillory.Shell;

public sealed class HttpPictureDownloads(HttpClient client) : IPictureDownloads
{
    public async Task<byte[]> Get(string address, CancellationToken cancellation) =>
        await client.GetByteArrayAsync(address, cancellation).ConfigureAwait(false);
}
