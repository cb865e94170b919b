using Newtonsoft.Json;

namespace Quillory.Data;

/// <summary>How the app and its hosted services speak: requests over HTTPS below one base address that ends in "/hosted/".</summary>
/// <remarks>
/// Bodies are JSON as <see cref="Serialization.SerializeObject"/> writes it. Every request names its device in the header <see cref="DeviceHeader"/>.
/// Where a path needs a token, it comes as "Authorization: Bearer TOKEN", and without a good one the reply is 401.
/// A reply is 200 with the record named here, or with an empty body where none is named; 400 refuses a request and changes nothing.
/// </remarks>
public static class HostedProtocol
{
    public const string DeviceHeader = "X-Device";

    /// <summary>GET, answers <see cref="HostedStatus"/>.</summary>
    public const string Status = "status";

    /// <summary>POST <see cref="SignInRequest"/>, answers <see cref="SignInReply"/>; 401 for a token that the backend didn't issue.</summary>
    public const string SignIn = "sign-in";

    /// <summary>POST <see cref="HostedEvent"/>.</summary>
    public const string Events = "events";

    /// <summary>POST <see cref="UserProperty"/>.</summary>
    public const string Properties = "properties";

    /// <summary>GET, answers <see cref="RemoteConfiguration"/>.</summary>
    public const string Configuration = "configuration";

    /// <summary>POST with an empty body, answers <see cref="PushRegistration"/>. The same device gets the same token again.</summary>
    public const string PushRegister = "push/register";

    /// <summary>GET with the push token, answers at once with the <see cref="PushBatch"/> of messages after the one given ("" for all that wait).</summary>
    /// <remarks>Naming a message says that it and those before it have arrived: they don't wait any longer.</remarks>
    public static string PushMessages(string after) => "push/messages?after=" + Uri.EscapeDataString(after);

    /// <summary>GET with the session, answers a list of <see cref="HostedDocument"/>, empty for an unknown collection.</summary>
    public static string Collection(string collection) => "documents/" + Uri.EscapeDataString(collection);

    /// <summary>
    /// Both with the session: GET answers a <see cref="HostedDocument"/>, or 404 when there is none.
    /// POST merges a <see cref="DocumentChange"/> in one step and makes the document when it is missing.
    /// </summary>
    public static string Document(string collection, string id) => $"{Collection(collection)}/{Uri.EscapeDataString(id)}";
}

[JsonObject(ItemRequired = Required.Always)]
public sealed record HostedStatus(bool IsAvailable, string AppId, string ProjectId);

/// <summary>The token is the one of the backend's users/getFirebaseToken.</summary>
public sealed record SignInRequest(string Token);

/// <summary>The session is the token of the documents' paths, until the next sign-in.</summary>
[JsonObject(ItemRequired = Required.Always)]
public sealed record SignInReply(string UserId, string Session);

public sealed record HostedEvent(string Name, IReadOnlyList<EventParameter> Parameters);

/// <summary>The value is a text, a 64-bit integer or a double; a double is always written with a decimal point.</summary>
public sealed record EventParameter(string Name, object Value);

public sealed record UserProperty(string Key, string Value);

/// <summary>Every value is a text; a switch is "true" or "false".</summary>
[JsonObject(ItemRequired = Required.Always)]
public sealed record RemoteConfiguration(IReadOnlyDictionary<string, string> Values);

/// <summary>The fields are texts, 64-bit integers, doubles, booleans or null.</summary>
[JsonObject(ItemRequired = Required.Always)]
public sealed record HostedDocument(string Id, IReadOnlyDictionary<string, object?> Fields);

/// <summary>What is added to the numbers of a document; a missing field starts at 0.</summary>
public sealed record DocumentChange(IReadOnlyDictionary<string, long> Increments);

[JsonObject(ItemRequired = Required.Always)]
public sealed record PushRegistration(string Token);

[JsonObject(ItemRequired = Required.Always)]
public sealed record PushBatch(IReadOnlyList<PushMessage> Messages);

public sealed record PushMessage(
    [property: JsonProperty(Required = Required.Always)] string Id,
    PushNotification? Notification = null,
    IReadOnlyDictionary<string, string>? Data = null);

public sealed record PushNotification(string Title, string Body);
