/*
 * Turns calls to the hosted services into HTTP requests and their replies into typed records or
 * error texts. Get and Post build a request, Send splits success from failure, and Ask adds the
 * parsing of the JSON. Events and user properties go through the records queue instead, with one
 * request under way at a time. SignIn stores the session that the document calls carry, so it
 * comes before them. StartMessaging registers for push messages and then keeps polling for them.
 */
using Quillory.Data;
using Quillory.Engine.Scenes;

namespace Quillory.Backend;

/// <summary>The hosted app services, over <see cref="HostedProtocol"/>. Errors come as texts; every callback comes in a later frame.</summary>
public sealed class HostedServices(IHttp http, string baseAddress, string deviceId) : SceneObject
{
    private const float MessagesPause = 10;
    /// <summary>
    /// Counts the request under way, too, since that one stays in the queue until its reply is in.
    /// </summary>
    private const int LongestQueue = 500;

    // One at a time, so that the log of events has them in their order.
    private readonly Queue<HttpCall> records = new();
    private string session = "";
    private string pushToken = "";
    /// <summary>
    /// Id of the newest message handed out; each poll passes it on, and it is empty for the first
    /// one.
    /// </summary>
    private string lastMessage = "";

    public event Action<PushMessage>? OnMessageReceived;
    public event Action<string>? OnTokenReceived;

    public void CheckAvailability(Action<HostedStatus> done, Action<string> onError) => Ask(Get(HostedProtocol.Status), done, onError);

    public void LogEvent(string name, IReadOnlyList<EventParameter> parameters) =>
        Record(Post(HostedProtocol.Events, new HostedEvent(name, parameters)));

    public void SetUserProperty(string key, string value) => Record(Post(HostedProtocol.Properties, new UserProperty(key, value)));

    /// <summary>Brings the id of the user that the token stands for.</summary>
    public void SignIn(string token, Action<string> done, Action<string> onError) =>
        Ask<SignInReply>(Post(HostedProtocol.SignIn, new SignInRequest(token)), reply =>
        {
            // Stored before done runs, so that done can already ask for documents with the new
            // session.
            session = reply.Session;
            done(reply.UserId);
        }, onError);

    /// <summary>Brings null when there is no such document.</summary>
    public void GetDocument(string collection, string id, Action<HostedDocument?> done, Action<string> onError)
    {
        // Kept in a variable because the error callback gets just a text; the status has to be
        // read from the request's own reply.
        var request = Get(HostedProtocol.Document(collection, id), session);
        Ask<HostedDocument>(request, done, error =>
        {
            if (request.Reply.StatusCode == 404)
                done(null);
            else
                onError(error);
        });
    }

    public void GetCollection(string collection, Action<IReadOnlyList<HostedDocument>> done, Action<string> onError) =>
        Ask<List<HostedDocument>>(Get(HostedProtocol.Collection(collection), session), done, onError);

    /// <summary>Adds to numbers of a document in one step, and makes the document when it is missing.</summary>
    public void Increment(string collection, string id, IReadOnlyDictionary<string, long> increments, Action done, Action<string> onError) =>
        Send(Post(HostedProtocol.Document(collection, id), new DocumentChange(increments), session), _ => done(), onError);

    public void FetchConfiguration(Action<RemoteConfiguration> done, Action<string> onError) => Ask(Get(HostedProtocol.Configuration), done, onError);

    /// <summary>From now on the two events are raised.</summary>
    public void StartMessaging() =>
        Ask<PushRegistration>(Post(HostedProtocol.PushRegister, null), registration =>
        {
            // Authorizes the polling, in place of the session. A failed registration is tried
            // again after the pause.
            pushToken = registration.Token;
            OnTokenReceived?.Invoke(pushToken);
            AskForMessages();
        }, _ => After(MessagesPause, StartMessaging));

    private void AskForMessages() =>
        Ask<PushBatch>(Get(HostedProtocol.PushMessages(lastMessage), pushToken), batch =>
        {
            // Planned before the handlers run, so a handler that throws doesn't end the polling.
            // An empty batch leads to the next poll in the same way.
            After(MessagesPause, AskForMessages);
            foreach (var message in batch.Messages)
            {
                // Set before the event is raised, so a message whose handler throws isn't the
                // point from which the next poll starts again.
                lastMessage = message.Id;
                OnMessageReceived?.Invoke(message);
            }
        }, _ => After(MessagesPause, AskForMessages));

    private void Record(HttpCall request)
    {
        // A full queue drops the new record and keeps the older ones.
        if (records.Count >= LongestQueue)
            return;
        records.Enqueue(request);
        // A count of 1 means that nothing was under way. With one request out, the next makes it 2
        // and waits for SendNext.
        if (records.Count == 1)
            SendRecord();
    }

    private void SendRecord()
    {
        // Peek leaves the request at the head while it is out; taking it off here would let Record
        // start a second one beside it. A failed record is logged and dropped, not sent again.
        Send(records.Peek(), _ => SendNext(), error =>
        {
            Scene.Log.Warning($"[HostedServices] {error}");
            SendNext();
        });

        void SendNext()
        {
            records.Dequeue();
            if (records.Count > 0)
                SendRecord();
        }
    }

    private HttpCall Get(string path, string token = "") => Prepared(HttpCall.Get(baseAddress + path), token);

    private HttpCall Post(string path, object? body, string token = "") =>
        Prepared(HttpCall.PostJson(baseAddress + path, body is null ? "" : Serialization.SerializeObject(body)), token);

    private HttpCall Prepared(HttpCall request, string token)
    {
        request.Headers[HostedProtocol.DeviceHeader] = deviceId;
        // Before SignIn the session is empty, and the request then goes out without the header.
        if (token.Length > 0)
            request.Headers["Authorization"] = "Bearer " + token;
        return request;
    }

    private void Send(HttpCall request, Action<HttpReply> done, Action<string> onError) => http.Send(request, Life, _ =>
    {
        if (request.Reply.IsSuccess)
            done(request.Reply);
        else
            onError(request.Reply.Error);
    });

    private void Ask<T>(HttpCall request, Action<T> done, Action<string> onError) where T : class => Send(request, reply =>
    {
        T record;
        // Covers the parsing alone: a fault in done must not be reported as a bad reply.
        try
        {
            record = ReplyReader.Read<T>(ReplyReader.Parse(reply.Text));
        }
        catch (Exception fault)
        {
            onError(fault.Message);
            return;
        }
        done(record);
    }, onError);
}
