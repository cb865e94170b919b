namespace Quillory.Services.Content;

/// <summary>A file of questions in another language, and how far it is.</summary>
/// <param name="Missing">The originals that are neither translated nor left out on purpose.</param>
/// <param name="Orphans">The translations whose original is gone, as mistakes name them.</param>
internal sealed record Translation(QuestionFile File, IReadOnlyList<Entry> Missing, IReadOnlyList<string> Orphans)
{
    public bool HasName => !File.HasVisibleName || (File.Title.Length > 0 && File.Text("description").Length > 0);

    /// <summary>Until then the file is played in English: a family gets one language, not two.</summary>
    public bool IsWhole => HasName && Missing.Count == 0;
}
