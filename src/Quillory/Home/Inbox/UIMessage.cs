/*
 * Copies a message into text nodes that the calling screen has built, and keeps the message so
 * that it can be read back.
 */
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>A letter in the texts that show it, wherever a screen has them.</summary>
public sealed class UIMessage(Text date, Text title, Text body, Text? actionButton = null)
{
    public MessageData MessageData { get; private set; } = new();

    public void SetData(MessageData message)
    {
        MessageData = message;
        date.Value = message.Date.GetFormattedDate();
        title.Value = message.MessageTitle ?? "";
        body.Value = message.MessageBody ?? "";
        if (actionButton is null)
            return;
        // A missing caption becomes an empty one, and length 0 hides the button.
        actionButton.Value = message.ActionButton ?? "";
        actionButton.IsShown = actionButton.Value.Length > 0;
    }
}
