using System.Globalization;
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>Brings messages into the inbox and tells the screens what has changed there.</summary>
public sealed class MessagesModel(Inbox inbox, Localisation texts, IDeviceFacts device, FirebaseController firebase, InboxMessagingMetrics metrics) : SceneObject, IModel
{
    /// <summary>The version whose family of apps the welcome messages speak of.</summary>
    private const int WelcomingVersion = 3;

    private static readonly WelcomeMessage Previous = new("DefaultMessageRegisteredPrevious",
        Constants.DEFAULT_MESSAGE_REGISTERED_PREVIOUSLY_TITLE, Constants.DEFAULT_MESSAGE_REGISTERED_PREVIOUSLY_BODY, "previously registered");

    private static readonly WelcomeMessage New = new("DefaultMessageRegisteredNew",
        Constants.DEFAULT_MESSAGE_REGISTERED_NEWLY_TITLE, Constants.DEFAULT_MESSAGE_REGISTERED_NEWLY_BODY, "newly registered");

    private static readonly WelcomeMessage All = new("DefaultMessageRegisteredAll",
        Constants.DEFAULT_MESSAGE_REGISTERED_ALL_TITLE, Constants.DEFAULT_MESSAGE_REGISTERED_ALL_BODY, "registered");

    /// <summary>What the inbox holds, or what of it has been read, has changed.</summary>
    public event Action? OnInboxUpdated;

    public event Action? OnMessageSelected;

    /// <summary>A push message has come.</summary>
    public event Action? OnMessageReceived;

    /// <summary>The list of messages is wanted.</summary>
    public event Action? OnInboxSelected;

    public event Action? OnMessageDeleted;

    /// <summary>A link of the selected message is to be followed.</summary>
    public event Action<string>? OnActionLink;

    public MessageData? SelectedMessage { get; private set; }

    /// <summary>The push message that came last, until it is opened.</summary>
    public MessageData? PendingMessage { get; private set; }

    public bool HasUnreadMessage => inbox.HasUnreadMessage();
    public bool HasMessages => inbox.HasMessages();

    public void Init(Action<IModel> onCompleted, Action<IModel, string> onFailed) => onCompleted(this);

    public List<MessageData> GetMessages() => inbox.Load();

    // What comes in

    public void OnDataMessageReceived(string? id, IReadOnlyDictionary<string, string> payload)
    {
        if (CreateIfNew(id, payload) is not { } message)
            return;
        PendingMessage = message;
        inbox.AddMessage(message);
        OnMessageReceived?.Invoke();
        OnInboxUpdated?.Invoke();
        metrics.LogMessageReceivedSource(message.Id, "push_notification");
    }

    /// <summary>Asks for the messages to everybody; each arrives later by itself. One that is there already says the same in the language of now.</summary>
    public void FetchPendingMessages() => firebase.FetchPendingMessages((id, fields) =>
    {
        var payload = fields.ToDictionary(field => field.Key, field => Convert.ToString(field.Value, CultureInfo.InvariantCulture) ?? "");
        if (CreateIfNew(id, payload) is { } message)
        {
            inbox.AddMessage(message);
            metrics.LogMessageReceivedSource(message.Id, "firestore");
        }
        else if (!inbox.Reword(Compose(id, payload)))
            return;
        OnInboxUpdated?.Invoke();
    });

    private MessageData? CreateIfNew(string? id, IReadOnlyDictionary<string, string> payload)
    {
        if (string.IsNullOrEmpty(id))
        {
            Scene.Log.Warning("Message has no id, skipping");
            return null;
        }
        if (HasHad(id))
        {
            Scene.Log.Information($"Message already on inbox {id}, skipping");
            return null;
        }
        var message = Compose(id, payload);
        metrics.LogMessageReceived(message);
        return message;
    }

    private MessageData Compose(string id, IReadOnlyDictionary<string, string> payload)
    {
        return new()
        {
            Id = id, Date = device.Now,
            MessageTitle = TextOf("message_title"), MessageBody = TextOf("message_body"), ActionButton = TextOf("action_button"), ActionLink = TextOf("action_link"),
        };

        // A letter may bring its texts in other languages, as "message_title_de". One that is there but null is empty; it makes a difference to the button.
        string? TextOf(string key) =>
            payload.TryGetValue($"{key}_{texts.Culture.TwoLetterISOLanguageName}", out var text) || payload.TryGetValue(key, out text) ? text ?? "" : null;
    }

    /// <inheritdoc cref="Inbox.HasHad"/>
    public bool HasHad(string id) => inbox.HasHad(id);

    public void AddMessage(MessageData message) => inbox.AddMessage(message);

    // The welcome messages

    public void AddDefaultPreviouslyRegisteredMessage(Version? version, bool isRegistered) => AddWelcome(Previous, version, isRegistered);
    public void AddDefaultNewlyRegisteredMessage(Version? version, bool isRegistered) => AddWelcome(New, version, isWanted: true);
    public void AddDefaultAllRegisteredMessage(Version? version, bool isRegistered) => AddWelcome(All, version, isRegistered);

    private void AddWelcome(WelcomeMessage welcome, Version? version, bool isWanted)
    {
        if (version?.Major != WelcomingVersion || !isWanted || HasHad(welcome.Id))
            return;
        inbox.AddMessage(Translate(welcome));
        Scene.Log.Information($"[MessagesModel] added default message for {welcome.Readers} user.");
    }

    public void ForceAddAllDefault()
    {
        foreach (var welcome in new[] { Previous, New, All })
            inbox.Replace(Translate(welcome));
    }

    /// <summary>Those that are in the inbox say the same in the language of now.</summary>
    public void UpdateDefaultMessages()
    {
        foreach (var welcome in new[] { Previous, New, All })
        {
            if (Inbox.FindById(inbox.Load(), welcome.Id) is not { } old)
                continue;
            var message = Translate(welcome);
            (message.Read, message.Date) = (old.Read, old.Date);
            inbox.Replace(message);
        }
    }

    private MessageData Translate(WelcomeMessage welcome) =>
        new() { Id = welcome.Id, Date = device.Now, MessageTitle = texts.Text(welcome.TitleTerm), MessageBody = texts.Text(welcome.BodyTerm) };

    // What the user does

    public void SelectMessage(MessageData? message)
    {
        if (message is null)
            return;
        SelectedMessage = message;
        Seen(message.Id);
        inbox.SetRead(message.Id, true);
        OnInboxUpdated?.Invoke();
        OnMessageSelected?.Invoke();
    }

    public void ToggleRead(string id) => inbox.ToggleRead(id);

    public void MarkAllRead()
    {
        inbox.MarkAllRead();
        OnInboxUpdated?.Invoke();
    }

    public void ShowInbox()
    {
        ClearPendingMessage();
        OnInboxSelected?.Invoke();
    }

    public void SelectActionLink()
    {
        if (SelectedMessage?.ActionLink is { } link)
            OnActionLink?.Invoke(link);
    }

    public void SelectHyperLink(string link) => OnActionLink?.Invoke(link);

    public void DeleteMessage(string id)
    {
        inbox.Delete(id);
        Seen(id);
        OnMessageDeleted?.Invoke();
        OnInboxUpdated?.Invoke();
    }

    /// <summary>What was read or thrown away needn't be opened by itself any more.</summary>
    private void Seen(string id)
    {
        if (PendingMessage?.Id == id)
            ClearPendingMessage();
    }

    public void ClearPendingMessage() => PendingMessage = null;
    public void CheckUpdatedInbox() => OnInboxUpdated?.Invoke();

    /// <param name="Readers">For the log.</param>
    private sealed record WelcomeMessage(string Id, string TitleTerm, string BodyTerm, string Readers);
}
