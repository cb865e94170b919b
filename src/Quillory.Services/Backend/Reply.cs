namespace Quillory.Services.Backend;

/// <summary>What an endpoint answers: its members stand beside "status" and "message" in the reply's envelope.</summary>
internal sealed class Reply : Dictionary<string, object?>
{
    public Reply(string message = "")
    {
        this["status"] = "success";
        this["message"] = message;
    }

    /// <summary>The refusal that an app shows to its user.</summary>
    public static Reply Refused(string message) => new(message) { ["status"] = "error" };

    /// <summary>The members are the whole body, without an envelope.</summary>
    public static Reply Bare(string name, object value)
    {
        var reply = new Reply { IsBare = true };
        reply.Clear();
        reply[name] = value;
        return reply;
    }

    public bool IsBare { get; private init; }
}
