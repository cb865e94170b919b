using System.Text;
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>Takes push messages from the hosted services and hands on those that are meant for the inbox.</summary>
public sealed class PushNotificationModel : SceneObject, IModel, IPushReceiver
{
    /// <summary>A message for the inbox: its id, if it has one, and its texts.</summary>
    public event Action<string?, IReadOnlyDictionary<string, string>>? OnDataMessageReceived;

    /// <summary>Names this device to those who send; empty until the service has given it one.</summary>
    public string FirebaseToken { get; private set; } = "";

    public PushMessage? LastNotification { get; private set; }

    public void Init(Action<IModel> onCompleted, Action<IModel, string> onFailed) => onCompleted(this);

    public void OnTokenReceived(object sender, string token)
    {
        FirebaseToken = token;
        Scene.Log.Information("[PushNotificationModel] Token received");
    }

    public void OnMessageReceived(object sender, PushMessage message)
    {
        Scene.Log.Information($"[PushNotificationModel] Message received: {message.Id}");
        LastNotification = message;
        Scene.Log.Information(GetLastNotificationContent());
        if (message.Notification is { } notification)
            Scene.Log.Information($"[PushNotificationModel] Notification Title :{notification.Title} Body :{notification.Body}");
        if (message.Data is not { } data)
        {
            Scene.Log.Information("[PushNotificationModel] Notification doesn't contain message data");
            return;
        }
        Scene.Log.Information("[PushNotificationModel] Message data received");
        OnDataMessageReceived?.Invoke(data.GetValueOrDefault("id"), data);
    }

    public string GetLastNotificationContent() => LastNotification is { } message ? SerializeNotificationData(message) : "";

    /// <summary>The message as lines to read.</summary>
    public static string SerializeNotificationData(PushMessage message)
    {
        var text = new StringBuilder($"id : {message.Id}\n");
        if (message.Notification is { } notification)
            text.Append($"title : {notification.Title}\nbody : {notification.Body}\n");
        foreach (var (key, value) in message.Data ?? new Dictionary<string, string>())
            text.Append($"{key} : {value}\n");
        return text.ToString();
    }
}
