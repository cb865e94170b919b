using Quillory.Engine.Scenes;

namespace Quillory.Backend;

/// <summary>Small files of the storage host, straight into memory.</summary>
public sealed class StorageHost(IHttp http) : SceneObject, IStorageHost
{
    public void Get(string url, Action<StorageReply> done) => http.Send(HttpCall.Get(url), Life, call =>
        done(call.Reply.IsSuccess ? new StorageReply(call.Reply.Body, null) : new StorageReply(null, call.Reply.Error)));
}
