using Quillory.Engine.Scenes;

namespace Quillory.Backend;

/// <summary>The one way to services over the network.</summary>
public interface IHttp
{
    /// <summary>Sends the request; its reply comes in a later frame of the owner's scene.</summary>
    /// <param name="owner">When it ends the transfer ends, too, and <paramref name="done"/> isn't called.</param>
    void Send(HttpCall request, Lifetime owner, Action<HttpCall> done);
}
