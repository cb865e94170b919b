/*
 * Reports what happens to inbox messages as analytics events. The named methods only choose the
 * event name and go through LogEvent, which attaches the whole message as JSON.
 * LogMessageReceivedSource builds its own event, because it is given just an id and a source
 * instead of a message.
 */
using Quillory.Data;

namespace Quillory.Backend;

public sealed class InboxMessagingMetrics : Metrics
{
    public void LogMessageOpened(MessageData message) => LogEvent("inbox_message_opened", message);
    public void LogLinkInteracted(MessageData message) => LogEvent("inbox_link_interacted", message);
    public void LogMessageDeleted(MessageData message) => LogEvent("inbox_message_deleted", message);
    public void LogMessageNavigatedBack(MessageData message) => LogEvent("inbox_message_navigated_back", message);
    public void LogMessageClosed(MessageData message) => LogEvent("inbox_message_closed", message);
    public void LogActionButtonInteracted(MessageData message) => LogEvent("inbox_action_button_interacted", message);
    public void LogMessageReceived(MessageData message) => LogEvent("inbox_message_received", message);
    public void LogAppOpenedFromNotification(MessageData message) => LogEvent("inbox_app_opened_from_notification", message);

    /// <param name="source">"push_notification" or "firestore".</param>
    public void LogMessageReceivedSource(string id, string source)
    {
        Send("inbox_message_received_source", ("user_id", UserId), ("device_uid", DeviceId), ("message_id", id), ("source", source));
        LogLine($"inbox_message_received_source - {id}");
    }

    public void LogEvent(string eventName, MessageData message)
    {
        // Send and LogLine are called one by one here because Log would write the event name only,
        // without the message id.
        Send(eventName, ("user_id", UserId), ("device_uid", DeviceId), ("message_id", message.Id), ("message_data", Json(message)));
        LogLine($"{eventName} - {message.Id}");
    }
}
