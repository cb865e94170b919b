/*
 * Takes in push messages and tokens, each with its sender.
 */
using Quillory.Data;

namespace Quillory.Backend;

public interface IPushReceiver
{
    void OnMessageReceived(object sender, PushMessage message);
    void OnTokenReceived(object sender, string token);
}
