using System.Text;

namespace Quillory.Backend;

/// <summary>One request and, once it is in, its reply.</summary>
public sealed class HttpCall
{
    private HttpCall(HttpMethod method, string url) => (Method, Url) = (method, url);

    public HttpMethod Method { get; }
    public string Url { get; }

    /// <summary>Fields of a URL-encoded form.</summary>
    public IReadOnlyDictionary<string, string>? Form { get; private init; }

    public string? Json { get; private init; }
    public Dictionary<string, string> Headers { get; } = [];

    /// <summary>Where the body of a good reply is written; it isn't kept in memory then.</summary>
    public string? SaveTo { get; private init; }

    public HttpReply Reply { get; internal set; } = HttpReply.None;

    public static HttpCall PostForm(string url, IReadOnlyDictionary<string, string> form) => new(HttpMethod.Post, url) { Form = form };
    public static HttpCall PostJson(string url, string json) => new(HttpMethod.Post, url) { Json = json };
    public static HttpCall Get(string url) => new(HttpMethod.Get, url);
    public static HttpCall GetFile(string url, string path) => new(HttpMethod.Get, url) { SaveTo = path };
    public static HttpCall Head(string url) => new(HttpMethod.Head, url);
}

/// <summary>How a request stands; the names are sent in telemetry.</summary>
public enum RequestOutcome { InProgress, Success, ConnectionError, ProtocolError, DataProcessingError }

/// <summary>Why there is no usable reply.</summary>
public enum FailureKind { None, Unknown, Tls, BrokenTransfer, Unreachable, TimedOut, TooLarge, Storage }

/// <param name="StatusCode">0 when the server didn't answer.</param>
public sealed record HttpReply(RequestOutcome Outcome, FailureKind Failure = FailureKind.None, int StatusCode = 0, string Error = "")
{
    public static readonly HttpReply None = new(RequestOutcome.InProgress);

    public byte[] Body { get; init; } = [];
    public IReadOnlyDictionary<string, string> Headers { get; init; } = new Dictionary<string, string>();

    public bool IsSuccess => Outcome is RequestOutcome.Success;
    public string Text => Encoding.UTF8.GetString(Body);
    public string? Header(string name) => Headers.GetValueOrDefault(name);

    /// <summary>The kinds that often pass by themselves.</summary>
    public bool IsWorthRetrying => Failure is FailureKind.Unknown or FailureKind.Tls or FailureKind.BrokenTransfer;
}
