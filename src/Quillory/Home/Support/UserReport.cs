using System.Globalization;
using System.Runtime.InteropServices;

namespace Quillory.Home;

/// <summary>What those who help need to know about a device and its game.</summary>
public sealed class UserReport
{
    public sealed record Attachment(string Title, string FileName, byte[] Content, string ContentType);

    public string Summary = "";
    public string Description = "";
    public Dictionary<string, string> Metadata { get; } = [];

    /// <summary>By these the reports are sorted.</summary>
    public Dictionary<string, string> Dimensions { get; } = new() { ["Platform"] = RuntimeInformation.OSDescription };

    public List<Attachment> Attachments { get; } = [];

    /// <summary>Says whose device it is, for whoever answers.</summary>
    public void SetSender(int userId, string email, string firstName, string lastName)
    {
        Metadata["user_id"] = userId.ToString(CultureInfo.InvariantCulture);
        (Metadata["emailNo"], Metadata["firstName"], Metadata["lastName"]) = (email, firstName, lastName);
    }
}
