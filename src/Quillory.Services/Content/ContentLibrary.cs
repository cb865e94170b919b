using System.Collections.Concurrent;

namespace Quillory.Services.Content;

/// <summary>The folder "content" in all its languages. English is read at once, any other language when somebody first plays in it.</summary>
public sealed class ContentLibrary
{
    internal const string FinalRoundFile = "final-round.txt";

    private readonly string folder;
    private readonly IReadOnlyList<QuestionFile> originals;
    private readonly ConcurrentDictionary<string, Lazy<Edition>> editions = new();

    private ContentLibrary(string folder, IReadOnlyList<QuestionFile> originals, Edition english) => (this.folder, this.originals, English) = (folder, originals, english);

    public Edition English { get; }
    internal IReadOnlyList<QuestionFile> Originals => originals;

    /// <exception cref="ContentException">An English file holds mistakes.</exception>
    public static ContentLibrary Load(string folder)
    {
        var mistakes = new List<string>();
        var files = Directory.EnumerateFiles(folder, "*.txt").Order(StringComparer.Ordinal)
            .Where(path => Path.GetFileName(path) is not (Edition.GroupsFile or MultiPackFile.Name))
            .Select(path => QuestionFile.Read(path, mistakes)).ToList();
        var english = new Edition(folder, files, new TranslatedNames(), mistakes);
        return mistakes.Count == 0 ? new ContentLibrary(folder, files, english) : throw new ContentException(mistakes);
    }

    /// <param name="region">The code of a region, such as "DE"; an unknown one plays in English.</param>
    public Edition For(string? region) => In(Languages.Of(region));

    /// <summary>The region's own edition first, then the others: a game may go on after the flag has changed.</summary>
    internal IEnumerable<Edition> AllFrom(string? region) => Languages.Translations.Select(In).Prepend(English).Prepend(For(region)).Distinct();

    // A mistake in a translation is no reason to refuse the game: its file counts as unfinished.
    internal Edition In(string language) => language == Languages.English ? English
        : editions.GetOrAdd(language, _ => new Lazy<Edition>(() => Read(language, []))).Value;

    internal Edition Read(string language, List<string> mistakes)
    {
        var translations = Translations(language, mistakes).ToDictionary(translation => translation.File.Name);
        return new Edition(folder, originals.Select(original => translations.GetValueOrDefault(original.Name) is { IsWhole: true } whole ? whole.File : original), NamesOf(language, mistakes), mistakes);
    }

    /// <summary>Everything that whoever looks after a language has to mend.</summary>
    internal List<string> MistakesIn(string language)
    {
        var mistakes = new List<string>();
        Read(language, mistakes);
        mistakes.AddRange(Translations(language, []).SelectMany(translation => translation.Orphans));
        var names = NamesOf(language, []);
        mistakes.AddRange(names.Originals.Except(English.Names.Select(name => name.Name)).Select(name => $"{language}/{TranslatedNames.File}: there is no group or bundle \"{name}\" (any more)"));
        if (Directory.Exists(Path.Join(folder, language)))
            mistakes.AddRange(Directory.EnumerateFiles(Path.Join(folder, language)).Select(path => Path.GetFileName(path))
                .Where(name => name != TranslatedNames.File && !originals.Any(original => original.Name == name)).Select(name => $"{language}/{name}: there is no {name} in English"));
        return mistakes;
    }

    /// <summary>Groups and bundles that have no name in a language, in English.</summary>
    internal IEnumerable<(string Name, string? Description)> NamesMissingIn(string language)
    {
        var done = NamesOf(language, []).Originals.ToHashSet();
        return English.Names.Where(name => !done.Contains(name.Name));
    }

    private TranslatedNames NamesOf(string language, List<string> mistakes) =>
        TranslatedNames.Read(Path.Join(folder, language, TranslatedNames.File), language, mistakes);

    /// <summary>The files that a language has, finished or not.</summary>
    internal IEnumerable<Translation> Translations(string language, List<string> mistakes) =>
        from original in originals
        let path = Path.Join(folder, language, original.Name)
        where File.Exists(path)
        select original.Translate(path, language, mistakes);
}
