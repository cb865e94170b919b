using System.Net;
using System.Text;
using Quillory.Data;
using Quillory.Engine.Files;

namespace Quillory.DevTools;

/// <summary>Serves the game's own media from the disk and says yes to everything else: for screens that are opened alone.</summary>
internal sealed class LocalMedia : HttpMessageHandler
{
    /// <summary>None where the game runs without its sources.</summary>
    public static string Folder { get; } = Path.Join(Path.GetDirectoryName(Assets.FindFolder()), "content", "media");

    protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        var address = request.RequestUri!.ToString();
        if (!address.StartsWith(Constants.STORAGE_HOST_BASE_URL, StringComparison.Ordinal))
            return Task.FromResult(new HttpResponseMessage { Content = new StringContent("""{"data":{"status":"success"}}""", Encoding.UTF8, "application/json") });
        var file = Path.Join(Folder, address[Constants.STORAGE_HOST_BASE_URL.Length..]);
        return Task.FromResult(File.Exists(file)
            ? new HttpResponseMessage { Content = new ByteArrayContent(File.ReadAllBytes(file)) }
            : new HttpResponseMessage(HttpStatusCode.NotFound));
    }
}
