/*
 * Sorts a finished HTTP call into a state, a message and, for JSON, the envelope that holds the
 * payload. ProcessResponse has to run once the reply is there and before the properties are read.
 * It decides by outcome and status code and leaves the content of a 200 to JudgeContent; Failure
 * is then derived from Status and Envelope.
 */
using System.Diagnostics.CodeAnalysis;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Quillory.Backend;

/// <summary>Judges the reply of one finished request.</summary>
/// <remarks>A JSON reply without an envelope passes: one endpoint answers so. All others then miss their data.</remarks>
public sealed class ApiCallStatusHandler(HttpCall request)
{
    /// <summary>
    /// A default value until ProcessResponse has run.
    /// </summary>
    public APiCallStatus Status { get; private set; } = new();

    /// <summary>The reply's member "data": the status, the message and what the endpoint adds.</summary>
    public JObject? Envelope { get; private set; }

    /// <summary>What went wrong, once something has.</summary>
    public CallFailure Failure => Status switch
    {
        { State: CallState.NetworkError } => CallFailure.Unreachable,
        { Code: 429 } => CallFailure.TooMany,
        { State: CallState.OtherError } when Envelope is not null => CallFailure.Refused,
        _ => CallFailure.Unusable,
    };

    public void ProcessResponse()
    {
        var reply = request.Reply;
        // The order counts: a connection or processing error wins before any status code is looked
        // at. A 503 is a ServerError, while a 404, or any success code other than 200, ends in the
        // last arm.
        var (state, message) = reply switch
        {
            { Outcome: RequestOutcome.ConnectionError or RequestOutcome.DataProcessingError } => (CallState.NetworkError, reply.Error),
            { StatusCode: 200 } => JudgeContent(reply),
            { StatusCode: >= 500 and <= 599 } => (CallState.ServerError, $"Server error: {reply.StatusCode}"),
            _ => (CallState.OtherError, $"Request error: {reply.StatusCode}"),
        };
        Status = new APiCallStatus(reply.StatusCode, state, message);
    }

    private (CallState, string?) JudgeContent(HttpReply reply)
    {
        var type = reply.Header("Content-Type");
        // Comparing with true makes a missing header fail like a wrong one. Contains still accepts
        // a type followed by a charset.
        if (type?.Contains("application/json", StringComparison.OrdinalIgnoreCase) != true)
            return (CallState.OtherError, $"Unexpected content type: {type}");
        if (!TryReadEnvelope(reply.Text, out var envelope))
            return (CallState.Success, "");
        Envelope = envelope;
        // Only the exact text "success" counts. A missing or different status gives OtherError
        // with the envelope set, which Failure reports as Refused.
        return (envelope["status"] is JValue { Value: "success" } ? CallState.Success : CallState.OtherError, (envelope["message"] as JValue)?.ToString());
    }

    private static bool TryReadEnvelope(string text, [NotNullWhen(true)] out JObject? envelope)
    {
        try
        {
            // A root that is no object, or a "data" that is missing, an array or a plain value,
            // gives null just as malformed JSON does.
            envelope = ReplyReader.Parse(text) is JObject root ? root["data"] as JObject : null;
        }
        catch (JsonException)
        {
            envelope = null;
        }
        return envelope is not null;
    }
}
