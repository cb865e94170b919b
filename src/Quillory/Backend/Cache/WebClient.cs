using Quillory.Engine.Scenes;

namespace Quillory.Backend;

/// <summary>Asks the storage host for files, over https alone.</summary>
public sealed class WebClient(IHttp http, Lifetime owner)
{
    /// <param name="path">Where the file is written, whole or not at all.</param>
    /// <param name="onDownloaded">Gets the entity tag, if the server sent one.</param>
    public void DownloadFile(string url, string path, Action<string?> onDownloaded, Action<string> onError) =>
        Send(HttpCall.GetFile(url, path), reply =>
        {
            if (reply.IsSuccess)
                onDownloaded(reply.Header("ETag"));
            else
                onError($"GET request to {url} failed with error {reply.StatusCode}");
        }, onError);

    public void GetRemoteFileETag(string url, Action<string?> onGetTag, Action<string> onError) =>
        Send(HttpCall.Head(url), reply =>
        {
            if (reply.IsSuccess)
                onGetTag(reply.Header("ETag"));
            else
                onError(reply.Error);
        }, onError);

    /// <summary>The status code, or 0 when no server answered.</summary>
    public void GetRemoteResourceStatus(string url, Action<long> onGetStatus, Action<string> onError) =>
        Send(HttpCall.Head(url), reply => onGetStatus(reply.StatusCode), onError);

    private void Send(HttpCall request, Action<HttpReply> done, Action<string> onError)
    {
        if (request.Url.StartsWith("https://", StringComparison.OrdinalIgnoreCase))
            http.Send(request, owner, _ => done(request.Reply));
        else
            onError("HTTP is not allowed");
    }
}
