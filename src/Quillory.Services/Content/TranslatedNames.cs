/*
 * Looks up what groups and bundles are called in one language, starting from their English names.
 * Read fills the dictionary from the blocks of BlockFile and adds malformed ones to the caller's
 * mistakes instead of throwing. The lookups fall back to what the caller passed, so a missing file
 * or entry leaves the English text.
 */
namespace Quillory.Services.Content;

/// <summary>The names of groups and bundles in one language: names.txt in its folder.</summary>
internal sealed class TranslatedNames
{
    public const string File = "names.txt";

    private readonly Dictionary<string, (string Name, string? Description)> names = [];

    public static TranslatedNames Read(string path, string language, List<string> mistakes)
    {
        var translated = new TranslatedNames();
        if (!System.IO.File.Exists(path)) return translated;
        var place = $"{language}/{File}";
        foreach (var block in BlockFile.Read(path, place, mistakes).Blocks)
        {
            var original = block.Lines[0][BlockFile.OriginalMark.Length..].Trim();
            // Two lines name a group, three with "> " before the last a bundle; an original given
            // twice keeps its later block. The original alone is no mistake: it counts as
            // untranslated.
            if (block.Lines is [_, var group]) translated.names[original] = (group, null);
            else if (block.Lines is [_, var bundle, ['>', ' ', .. var description]]) translated.names[original] = (bundle, description);
            else if (block.Lines.Count > 1) mistakes.Add($"{place}:{block.Line}: expected \"@ English name\", the name and, for a bundle, \"> description\"");
        }
        return translated;
    }

    public IEnumerable<string> Originals => names.Keys;

    public string NameOf(string original) => names.TryGetValue(original, out var name) ? name.Name : original;

    public string? DescriptionOf(string original, string? description) => names.GetValueOrDefault(original).Description ?? description;
}
