/*
 * Sends the duration and outcome of an answered API call, without the log line that Log would add.
 */
namespace Quillory.Backend;

public sealed class TelemetryMetrics : Metrics
{
    public void LogApiTelemetry(HttpCall request, long durationMs) => Send("api_call_finished",
        ("user_id", UserId),
        ("device_uid", DeviceId),
        ("url", ApiModel.GetSimpleUrlForLogs(request.Url)),
        ("duration_ms", durationMs),
        ("result", request.Reply.Outcome));
}
