using System.Globalization;
using System.Runtime.InteropServices;
using System.Text;
using System.Text.RegularExpressions;
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Play;
using Quillory.Shell;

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

public interface IUserReporting
{
    /// <param name="onResult">Whether it has arrived. Always called, in a later frame.</param>
    void Send(UserReport report, Action<bool> onResult);
}

/// <summary>Keeps the reports in this device's folder, each in one of its own, for whoever comes to help.</summary>
public sealed class LocalUserReporting(DataFolder folder, Worker worker, IDeviceFacts device) : IUserReporting
{
    internal const string FolderName = "reports";

    public void Send(UserReport report, Action<bool> onResult)
    {
        var name = $"{FolderName}/{device.Now.ToString("yyyy-MM-dd HH-mm-ss-fff", CultureInfo.InvariantCulture)}";
        worker.Run(() => Write(name, report), onResult);
    }

    private bool Write(string name, UserReport report)
    {
        try
        {
            foreach (var attachment in report.Attachments)
                folder.Write($"{name}/{attachment.FileName}", attachment.Content);
            folder.Write($"{name}/report.json", Serialization.SerializeObject(new { report.Summary, report.Description, report.Metadata, report.Dimensions }));
            return true;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }
}

/// <summary>Sends reports together with the saved game.</summary>
internal static partial class SavedGameReport
{
    /// <param name="onComplete">Whether or not it has arrived, which is only logged.</param>
    public static void SendWithSavedGame(this IUserReporting reporting, UserReport report, Scene scene, Action? onComplete = null)
    {
        AttachSavedGame(report, scene);
        reporting.Send(report, hasArrived =>
        {
            onComplete?.Invoke();
            if (!hasArrived)
                scene.Log.Error("The user report can't be sent");
        });
    }

    // As text: a damaged game is the one that is worth looking at.
    [GeneratedRegex("""("SessionToken"\s*:\s*)"(?:[^"\\]|\\.)*(?:"|$)""", RegexOptions.IgnoreCase)]
    private static partial Regex SessionToken();

    private static void AttachSavedGame(UserReport report, Scene scene)
    {
        if (!scene.Get<GameModel>().SavedGameExists())
            return;
        var text = scene.Get<Persistence>().LoadFile(GameSave.FileName);
        // The token lets its holder act for the user: it's nobody else's.
        var game = string.IsNullOrWhiteSpace(text) ? "{}" : SessionToken().Replace(text, "$1\"\"");
        report.Attachments.Add(new("Last Game Data", "gameData.json", Encoding.UTF8.GetBytes(game), "application/json"));
    }
}
