using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Play;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>Keeps the reports, each with the saved game, in this device's folder for whoever comes to help.</summary>
public sealed partial class UserReporting(DataFolder folder, Worker worker, IDeviceFacts device) : SceneObject
{
    internal const string FolderName = "reports";

    /// <param name="onComplete">Called in a later frame, whether or not the report has arrived: a failure is only logged.</param>
    public void Send(UserReport report, Action? onComplete = null)
    {
        AttachSavedGame(report);
        var name = $"{FolderName}/{device.Now.ToString("yyyy-MM-dd HH-mm-ss-fff", CultureInfo.InvariantCulture)}";
        worker.Run(() => Write(name, report), hasArrived =>
        {
            onComplete?.Invoke();
            if (!hasArrived)
                Scene.Log.Error("The user report can't be sent");
        });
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

    // As text: a damaged game is the one that is worth looking at.
    [GeneratedRegex("""("SessionToken"\s*:\s*)"(?:[^"\\]|\\.)*(?:"|$)""", RegexOptions.IgnoreCase)]
    private static partial Regex SessionToken();

    private void AttachSavedGame(UserReport report)
    {
        if (!Scene.Get<GameModel>().SavedGameExists())
            return;
        var text = Scene.Get<Persistence>().LoadFile(GameSave.FileName);
        // The token lets its holder act for the user: it's nobody else's.
        var game = string.IsNullOrWhiteSpace(text) ? "{}" : SessionToken().Replace(text, "$1\"\"");
        report.Attachments.Add(new("Last Game Data", "gameData.json", Encoding.UTF8.GetBytes(game), "application/json"));
    }
}
