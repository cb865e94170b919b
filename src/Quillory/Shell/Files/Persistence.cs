using System.Globalization;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;

namespace Quillory.Shell;

/// <summary>Text files in the device's data folder. Nothing here throws: a failure is logged, and the game goes on without the file.</summary>
/// <param name="writer">Does the disk's work; without one it is done within the call.</param>
public sealed class Persistence(DataFolder folder, Log log, FileWriter? writer = null)
{
    private const string CantSave = "Can't save file to local storage";
    private const string CantDelete = "Can't delete file";
    private const string ReplacedCharacters = "/\\:*?\"<>|&! ,;$+@%()=£€.";

    private readonly FileWriter files = writer ?? new FileWriter(folder);

    public static Persistence Instance => Scene.Current.Get<Persistence>();

    /// <summary>Writes the text and a line break, or leaves the file as it was.</summary>
    public void SaveFile(string relativePath, string text) => Try(CantSave, () =>
    {
        log.Information($"[Persistence] Saving file to {folder.PathOf(relativePath)}");
        files.Write(relativePath, text + Environment.NewLine, fault => Fail(CantSave, fault));
    });

    public string? LoadFile(string relativePath)
    {
        string? text = null;
        Try("Can't read file from local storage", () => text = files.ReadText(relativePath));
        return text;
    }

    /// <summary>Whether there is such a file; a folder is none.</summary>
    public bool Exists(string relativePath)
    {
        var exists = false;
        Try("Can't look for file", () => exists = files.Has(relativePath));
        return exists;
    }

    public void DeleteFile(string relativePath) => Try(CantDelete, () =>
    {
        files.Delete(relativePath, fault => Fail(CantDelete, fault));
        log.Information($"[Persistence] Deleted File {folder.PathOf(relativePath)}");
    });

    public void DeleteDirectory(string relativePath) => Try("Can't delete directory", () =>
    {
        files.DeleteFolder(relativePath);
        log.Information($"[Persistence] Folder deleted: {folder.PathOf(relativePath)}");
    });

    /// <summary>Any name as that of a file, without an ending.</summary>
    public static string EncodeForFilename(string text, CultureInfo? culture = null) =>
        string.Concat(text.Select(character => ReplacedCharacters.Contains(character) ? '_' : character)).ToLower(culture ?? CultureInfo.CurrentCulture);

    private void Try(string error, Action action)
    {
        try
        {
            action();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException or NotSupportedException)
        {
            Fail(error, e);
        }
    }

    private void Fail(string error, Exception fault) => log.Error($"[Persistence] {error}: {fault.Message}");
}
