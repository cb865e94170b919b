namespace Quillory.Services.Content.Authors;

/// <summary>The blocks that a language still lacks: each begins with its original, which stands in full in the notes below.</summary>
internal static class ToDo
{
    /// <param name="library">Where to look.</param>
    /// <param name="language">Its folder.</param>
    /// <param name="file">The name of one file without its ending, "names" for groups and bundles; null for everything.</param>
    /// <param name="output">Takes text that can stand in the translation as it is.</param>
    public static void Write(ContentLibrary library, string language, string? file, TextWriter output)
    {
        var translations = library.Translations(language, []).ToDictionary(translation => translation.File.Name);
        foreach (var original in library.Originals.Where(original => file is null || Path.GetFileNameWithoutExtension(original.Name) == file))
        {
            var translation = translations.GetValueOrDefault(original.Name);
            var missing = translation?.Missing ?? original.Entries;
            if (missing.Count == 0 && translation!.HasName) continue;
            if (file is null) output.WriteLine($"// ==== {language}/{original.Name}\n");
            if (original.HasVisibleName && translation?.HasName != true)
                output.WriteLine($"// {original.Title}\n# \n// {original.Text("description")}\ndescription: \n");
            string? ages = null;
            foreach (var entry in missing)
            {
                if (ages != entry.Data.AgeID) output.WriteLine($"// ---- {QuestionFile.AgesOf(entry.Data)}\n");
                ages = entry.Data.AgeID;
                Write(entry.Wording, output);
            }
        }
        if (file is null or "names") WriteNames(library, language, output);
    }

    private static void Write(Wording wording, TextWriter output)
    {
        output.WriteLine(BlockFile.OriginalMark + wording.Key);
        output.WriteLine($"// = {string.Join(" | ", wording.Right)}");
        if (wording.Wrong.Count > 0) output.WriteLine($"// x {string.Join(" | ", wording.Wrong)}");
        if (wording.Hint is not null) output.WriteLine($"// > {wording.Hint}");
        if (wording.MediaPath is not null) output.WriteLine($"// media/{wording.MediaPath}");
        output.WriteLine();
    }

    private static void WriteNames(ContentLibrary library, string language, TextWriter output)
    {
        var missing = library.NamesMissingIn(language).ToList();
        if (missing.Count > 0) output.WriteLine($"// ==== {language}/{TranslatedNames.File}\n");
        foreach (var (name, description) in missing)
            output.WriteLine($"{BlockFile.OriginalMark}{name}\n{(description is null ? "" : $"// > {description}\n")}");
    }
}
