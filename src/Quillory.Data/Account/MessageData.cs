namespace Quillory.Data;

/// <summary>One message of the inbox.</summary>
public sealed class MessageData
{
    /// <summary>Compared exactly.</summary>
    public string Id = null!;
    /// <summary>When it came, in the device's local time.</summary>
    public DateTime Date;
    public string? MessageTitle;
    /// <summary>May hold links.</summary>
    public string? MessageBody;
    /// <summary>Label of the message's button; without one there is no button.</summary>
    public string? ActionButton;
    public string? ActionLink;
    public bool Read;
}
