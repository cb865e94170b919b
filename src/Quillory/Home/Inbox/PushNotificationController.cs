/*
 * Passes on the model's current push token without keeping a copy.
 */
using Quillory.Engine.Scenes;

namespace Quillory.Home;

public sealed class PushNotificationController(PushNotificationModel model) : SceneObject
{
    public string FirebaseToken => model.FirebaseToken;
}
