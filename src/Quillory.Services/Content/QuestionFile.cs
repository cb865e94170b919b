/*
 * Holds one file's header and questions, and reads both originals and translations. Read parses an
 * original; Translate, called on that original, pairs the blocks of a translation with its entries
 * by the wording's key and yields a new file plus what is missing or orphaned. Both build each
 * question inside Try, so a faulty one becomes a mistake and the rest still load. Header values
 * are parsed only when an Edition asks for them, and their mistakes go to the list the file was
 * read with.
 */
using System.Globalization;
using Quillory.Data;

namespace Quillory.Services.Content;

/// <summary>One file of questions, in one language. content/README.md tells how it is written.</summary>
internal sealed class QuestionFile
{
    /// <summary>
    /// Headings may use any case. The numbers are those that questions and categories store as
    /// ages.
    /// </summary>
    private static readonly Dictionary<string, int> Ages = new(StringComparer.OrdinalIgnoreCase)
    {
        ["Junior"] = 1, ["Teen"] = 2, ["Adult"] = 3,
    };

    /// <summary>
    /// Copied for a translation, so that its own description can be set without touching the
    /// original's.
    /// </summary>
    private readonly Dictionary<string, string> header;
    /// <summary>
    /// The caller's own list, kept so that Text, Number and Date can still add to it after reading.
    /// </summary>
    private readonly List<string> mistakes;
    private readonly QuestionBuilder builder;

    /// <summary>In every language that of the original.</summary>
    public string Name { get; }

    /// <summary>The title of the original: the game finds some categories by it.</summary>
    public string Key { get; private init; }
    /// <summary>
    /// Translated only where players see it; otherwise the original title stays.
    /// </summary>
    public string Title { get; }
    public List<Entry> Entries { get; } = [];

    /// <summary>Nobody sees a hidden category's title and description, nor the final round's.</summary>
    public bool HasVisibleName => header.ContainsKey("description") && OptionalText("hidden") != "yes";

    private QuestionFile(string name, string title, Dictionary<string, string> header, List<string> mistakes)
    {
        (Name, Key, Title, this.header, this.mistakes) = (name, title, title, header, mistakes);
        // The name has no language folder in it, so a translation expects as many answers as its
        // original.
        builder = new QuestionBuilder(answerCount: name is ContentLibrary.FinalRoundFile or "pitfall.txt" ? 2 : 4);
    }

    /// <param name="path">The file.</param>
    /// <param name="mistakes">Takes what is wrong; a faulty question is left out.</param>
    public static QuestionFile Read(string path, List<string> mistakes)
    {
        var name = Path.GetFileName(path);
        var text = BlockFile.Read(path, name, mistakes);
        var file = new QuestionFile(name, text.Title, text.Header, mistakes);
        // A block that fails is reported and adds no entry.
        foreach (var block in text.Blocks) file.Add(block, name);
        // Keys must be unique because Translate puts the entries into a dictionary by key, which
        // would throw on a second one.
        var first = new Dictionary<string, Entry>();
        foreach (var entry in file.Entries)
            if (!first.TryAdd(entry.Wording.Key, entry))
                mistakes.Add($"{entry.Place}: question and answer stand in line {first[entry.Wording.Key].Line}, too: translations couldn't tell them apart");
        return file;
    }

    /// <summary>The same file in another language.</summary>
    /// <param name="path">The translation.</param>
    /// <param name="language">Its folder.</param>
    /// <param name="mistakes">Takes what is wrong; a faulty question counts as not translated.</param>
    public Translation Translate(string path, string language, List<string> mistakes)
    {
        var place = $"{language}/{Name}";
        var text = BlockFile.Read(path, place, mistakes);
        // Id, date, sequence and flags all come from the original header; the translation supplies
        // no more than title and description.
        var translated = new QuestionFile(Name, HasVisibleName ? text.Title : Title, new(header, header.Comparer), mistakes) { Key = Key };
        // A missing description becomes empty text, so that Text finds the key and reports
        // nothing.
        if (HasVisibleName) translated.header["description"] = text.Header.GetValueOrDefault("description", "");

        var originals = Entries.ToDictionary(entry => entry.Wording.Key);
        // Has three states: no key means not translated yet, null means left out on purpose with
        // "-", and an entry means translated.
        var done = new Dictionary<Entry, Entry?>();
        var orphans = new List<string>();
        foreach (var block in text.Blocks.Where(IsTranslation))
        {
            var key = block.Lines[0][BlockFile.OriginalMark.Length..].Trim();
            // A block with nothing below its original is still to do: it leaves no trace in done
            // and so counts as missing. A question that no longer exists goes to the orphans, not
            // to the mistakes.
            if (!originals.TryGetValue(key, out var original)) orphans.Add($"{place}:{block.Line}: {Name} has no question \"{key}\" (any more)");
            else if (block.Lines.Count == 1) continue;
            else if (done.ContainsKey(original)) mistakes.Add($"{place}:{block.Line}: this question is translated twice");
            else if (block.Lines is [_, "-"]) done[original] = null;
            else translated.Try(place, block.Line, () =>
            {
                // The first line only repeats the original. If parsing or building throws, done is
                // not set and the question stays missing.
                var wording = Wording.Parse([.. block.Lines.Skip(1)]);
                done[original] = new Entry(builder.Build(wording, [.. IdList.Read(original.Data.AgeID)], original.Wording), wording, place, block.Line);
            });
        }
        // Follows the order of the original, not of the translation; questions missing or left out
        // drop away here.
        translated.Entries.AddRange(Entries.Select(entry => done.GetValueOrDefault(entry)).OfType<Entry>());
        // Blocks that repeat no original are questions of this language alone. They come after the
        // translated ones and take their ages from their own heading.
        foreach (var block in text.Blocks.Where(block => !IsTranslation(block))) translated.Add(block, place);
        return new Translation(translated, [.. Entries.Where(entry => !done.ContainsKey(entry))], orphans);
    }

    public string Text(string key)
    {
        // A missing line is reported and gives empty text, so that the caller can carry on and
        // find further mistakes.
        if (header.TryGetValue(key, out var value)) return value;
        mistakes.Add($"{Name}:1: the line \"{key}: …\" is missing below the title");
        return "";
    }

    public string? OptionalText(string key) => header.GetValueOrDefault(key);

    public int Number(string key)
    {
        var text = Text(key);
        if (int.TryParse(text, CultureInfo.InvariantCulture, out var number)) return number;
        // The length test keeps a line that Text has just reported as missing from being reported
        // a second time.
        if (text.Length > 0) mistakes.Add($"{Name}:1: \"{key}: {text}\" needs a whole number");
        return 0;
    }

    public DateTime Date(string key)
    {
        var text = Text(key);
        // The day starts at midnight UTC, independent of the machine's time zone; a date that
        // can't be read gives the default value.
        if (DateTime.TryParseExact(text, "yyyy-MM-dd", CultureInfo.InvariantCulture,
                DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var date)) return date;
        if (text.Length > 0) mistakes.Add($"{Name}:1: \"{key}: {text}\" needs a date such as 2026-12-24");
        return default;
    }

    private static bool IsTranslation(BlockFile.Block block) => block.Lines[0].StartsWith(BlockFile.OriginalMark, StringComparison.Ordinal);

    private void Add(BlockFile.Block block, string place) => Try(place, block.Line, () =>
    {
        // Translate sorts such blocks out beforehand, so this meets only an original.
        if (IsTranslation(block)) throw new FormatException("only a translation repeats an original with @");
        var wording = Wording.Parse(block.Lines);
        // The entry is added only once wording, ages and question have all succeeded.
        Entries.Add(new Entry(builder.Build(wording, ReadAges(block.Heading!)), wording, place, block.Line));
    });

    /// <summary>
    /// Catches FormatException alone, so checks in the wording, the builder and the ring questions
    /// must throw that type to become a mistake; anything else ends the reading.
    /// </summary>
    private void Try(string place, int line, Action read)
    {
        try
        {
            read();
        }
        catch (FormatException mistake)
        {
            mistakes.Add($"{place}:{line}: {mistake.Message}");
        }
    }

    /// <summary>As a heading names them: "Teen, Adult".</summary>
    public static string AgesOf(QuestionData question) => string.Join(", ", Ages.Where(age => question.IsAgeSuitable(age.Value)).Select(age => age.Key));

    private static int[] ReadAges(string heading)
    {
        var names = heading.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        var unknown = names.FirstOrDefault(name => !Ages.ContainsKey(name));
        if (unknown is not null) throw new FormatException($"\"{unknown}\" above it is no age group; there are Junior, Teen and Adult");
        // "Adult, Teen, adult" gives 2 and 3: each age once, ascending.
        return [.. names.Select(name => Ages[name]).Distinct().Order()];
    }
}
