using Quillory.Data;

namespace Quillory.Backend;

/// <summary>The hosted app services as a library would offer them. Errors come as texts; every callback comes in a later frame.</summary>
public interface IHostedServices
{
    event Action<PushMessage>? OnMessageReceived;
    event Action<string>? OnTokenReceived;

    void CheckAvailability(Action<HostedStatus> done, Action<string> onError);
    void LogEvent(string name, IReadOnlyList<EventParameter> parameters);
    void SetUserProperty(string key, string value);

    /// <summary>Brings the id of the user that the token stands for.</summary>
    void SignIn(string token, Action<string> done, Action<string> onError);

    /// <summary>Brings null when there is no such document.</summary>
    void GetDocument(string collection, string id, Action<HostedDocument?> done, Action<string> onError);

    void GetCollection(string collection, Action<IReadOnlyList<HostedDocument>> done, Action<string> onError);

    /// <summary>Adds to numbers of a document in one step, and makes the document when it is missing.</summary>
    void Increment(string collection, string id, IReadOnlyDictionary<string, long> increments, Action done, Action<string> onError);

    void FetchConfiguration(Action<RemoteConfiguration> done, Action<string> onError);

    /// <summary>From now on the two events are raised.</summary>
    void StartMessaging();
}
