using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Backend;

/// <summary>The app's one client of its backend, with an operation for every endpoint.</summary>
/// <remarks>
/// An operation ends in exactly one of its two callbacks, except when the backend itself is down:
/// then <see cref="OnServerOutageDetected"/> gets the means to try again.
/// An error that comes without its <see cref="CallFailure"/> is what players may read.
/// </remarks>
public sealed partial class ApiModel : SceneObject, IModel
{
    private const float RetryDelay = 5;
    private const int LongestLoggedText = 8000;

    private readonly IHttp http;
    private readonly BackendSettings settings;
    // Spent by all requests together, and given back only when one has used up the rest.
    private int retryCount;
    private readonly int totalRetryCount = 4;

    public ApiModel(IHttp http, BackendSettings settings)
    {
        (this.http, this.settings) = (http, settings);
        Scene.Log.Redact = Redactor.Redact;
    }

    /// <summary>Gets the reply's text and the means to send the request again.</summary>
    public event Action<string, Action>? OnServerOutageDetected;

    public event Action<HttpCall>? OnApiCallStarted;

    /// <summary>The reply is in, with its milliseconds, and not yet judged.</summary>
    public event Action<HttpCall, long>? OnApiCallFinished;

    /// <summary>The signed-in account.</summary>
    public int UserId { get; set; }

    /// <summary>Empty until a login has succeeded.</summary>
    public string AccessToken { get; set; } = "";

    public string BaseUrl => settings.UseStagingServer ? settings.DEV_HOST : settings.PROD_HOST;
    public string AccessHeader => "?access_token=" + Uri.EscapeDataString(AccessToken);

    public void Init(Action<IModel> onCompleted, Action<IModel, string> onFailed)
    {
        if (BaseUrl.Length == 0)
            onFailed(this, "Empty base url");
        else
            onCompleted(this);
    }

    /// <param name="ResponseData">Gets the whole reply and its envelope, if it has one.</param>
    public void Post(string url, RequestData? requestData, Action<string, JObject?>? ResponseData, Action<CallFailure, string>? OnError)
    {
        var json = requestData is null ? "" : Serialization.SerializeObject(requestData);
        var request = HttpCall.PostForm(url, requestData is null ? new Dictionary<string, string>() : new() { ["data"] = json });
        Scene.Log.Information($"[ApiModel] POST Request started. Url: {GetSimpleUrlForLogs(url)}");
        OnApiCallStarted?.Invoke(request);
        var started = Scene.UnscaledTime;
        http.Send(request, Life, _ =>
        {
            OnApiCallFinished?.Invoke(request, (long)Math.Round((Scene.UnscaledTime - started) * 1000));
            Finish(request, json, requestData, ResponseData, OnError);
        });
    }

    private void Finish(HttpCall request, string json, RequestData? requestData, Action<string, JObject?>? onData, Action<CallFailure, string>? onError)
    {
        var body = request.Reply.Text;
        Scene.Log.Information($"[ApiModel] POST Request finished. Url: {GetSimpleUrlForLogs(request.Url)} with data {Loggable(json)}\n"
            + $"Response: ({request.Reply.StatusCode}) {Loggable(body)}");
        var handler = new ApiCallStatusHandler(request);
        handler.ProcessResponse();
        switch (handler.Status.State)
        {
            case CallState.Success:
                onData?.Invoke(body, handler.Envelope);
                break;
            case CallState.NetworkError:
                RetryPostEvent(request.Reply, request.Url, requestData, onData, onError);
                break;
            case CallState.ServerError:
                SendEventOutageEvent(body, () => RetryPostAfterServerOutage(request.Url, requestData, onData, onError));
                break;
            case CallState.OtherError:
                onError?.Invoke(handler.Failure, handler.Status.Message ?? "");
                break;
        }
    }

    public void RetryPostEvent(HttpReply failed, string url, RequestData? requestData, Action<string, JObject?>? ResponseData, Action<CallFailure, string>? OnError)
    {
        if (failed.IsWorthRetrying && retryCount <= totalRetryCount)
        {
            retryCount++;
            After(RetryDelay, () => Post(url, requestData, ResponseData, OnError));
            return;
        }
        if (failed.IsWorthRetrying)
            retryCount = 0;
        Scene.Log.Error(failed.Error);
        OnError?.Invoke(CallFailure.Unreachable, failed.Error);
    }

    public void SendEventOutageEvent(string dataAsText, Action retry)
    {
        Scene.Log.Error($"Server outage. response: {Loggable(dataAsText)}");
        OnServerOutageDetected?.Invoke(dataAsText, retry);
    }

    public void RetryPostAfterServerOutage(string url, RequestData? requestData, Action<string, JObject?>? ResponseData, Action<CallFailure, string>? OnError)
    {
        Scene.Log.Information("It will retry post after server outage in 5 seconds");
        After(RetryDelay, () =>
        {
            Scene.Log.Information("Retrying post");
            Post(url, requestData, ResponseData, OnError);
        });
    }

    /// <summary>The address without its query, which holds the access token.</summary>
    public static string GetSimpleUrlForLogs(string? url) =>
        url is null ? "Invalid_Url:null"
        : Uri.TryCreate(url, UriKind.Absolute, out var address) ? address.GetLeftPart(UriPartial.Path)
        : "Invalid_Url";

    /// <summary>The beginning of a long text, as it may be logged.</summary>
    /// <remarks>Each text is redacted by itself: a value that was cut off would run on into the next one.</remarks>
    private static string Loggable(string text) =>
        text.Length <= LongestLoggedText ? Redactor.Redact(text) : $"{Redactor.Redact(text[..LongestLoggedText])}… ({text.Length} characters)";

    /// <summary>An endpoint whose record is made of the envelope.</summary>
    private void Call<T>(string path, RequestData? request, Action<T>? onResponse, Action<string>? onError) where T : class =>
        Call(path, request, (_, envelope) => ReplyReader.Read<T>(envelope), onResponse, onError);

    private void Call<T>(string path, RequestData? request, Func<string, JObject?, T> read, Action<T>? onResponse, Action<string>? onError) where T : class =>
        Call(path, request, read, onResponse, (failure, error) =>
        {
            Scene.Log.Information($"[ApiModel] {path}: {error}");
            onError?.Invoke(failure.ForPlayers(error));
        });

    private void Call<T>(string path, RequestData? request, Func<string, JObject?, T> read, Action<T>? onResponse, Action<CallFailure, string>? onError) where T : class =>
        Post(BaseUrl + path + AccessHeader, request, (text, envelope) =>
        {
            T record;
            try
            {
                record = read(text, envelope);
            }
            catch (InvalidDataException fault)
            {
                onError?.Invoke(CallFailure.Unusable, fault.Message);
                return;
            }
            // Whatever the reply holds: the caller waits for one of its callbacks.
            catch (Exception fault)
            {
                // The message would quote the value, which may be somebody's.
                Scene.Log.Error($"[ApiModel] {path}: {fault.GetType().Name} at {(fault as JsonReaderException)?.Path}");
                onError?.Invoke(CallFailure.Unusable, "The reply can't be read.");
                return;
            }
            onResponse?.Invoke(record);
        }, onError);
}
