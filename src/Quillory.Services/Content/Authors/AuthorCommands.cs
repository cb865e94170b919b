namespace Quillory.Services.Content.Authors;

/// <summary>What content/questions prints for those who write and translate questions.</summary>
internal static class AuthorCommands
{
    public const string Usage = """
        ./questions todo LANGUAGE [FILE]   what is still to translate, ready to be filled in (LANGUAGE: de, fr, it, es, nl; FILE: our-planet)
        ./questions check [LANGUAGE]       mistakes, and translations whose original is gone
        ./questions table                  how many questions there are, by language, category and age
        ./questions repeats [WORDS]        pairs for one age that may be about the same fact: they share so many rare words (3)
        ./questions evenings               after how many games the first question repeats
        """;

    public static int Run(ReadOnlySpan<string> arguments, TextWriter output)
    {
        var library = ContentLibrary.Load(ContentFolder.Find());
        switch (arguments)
        {
            // An unknown language fails the condition and falls through to the usage.
            case ["todo", var language] when Languages.Translations.Contains(language):
                ToDo.Write(library, language, null, output);
                return 0;
            case ["todo", var language, var file] when Languages.Translations.Contains(language):
                ToDo.Write(library, language, Path.GetFileNameWithoutExtension(file), output);
                return 0;
            case ["check"]:
                return Check(library, Languages.Translations, output);
            case ["check", var language] when Languages.Translations.Contains(language):
                return Check(library, [language], output);
            case ["table"]:
                Tables.Write(library, output);
                return 0;
            // Takes no number, which means 3, or a single digit from 1 to 9. Anything else, such
            // as 0 or 12, ends at the usage.
            case ["repeats", .. var words] when words is [] or [[>= '1' and <= '9']]:
                foreach (var pair in Repeats.Find(library.English.Entries, words is [var count] ? int.Parse(count) : 3)) output.WriteLine(pair);
                return 0;
            case ["evenings"]:
                Evenings.Write(library, output);
                return 0;
            default:
                output.WriteLine(Usage);
                return 2;
        }
    }

    private static int Check(ContentLibrary library, IEnumerable<string> languages, TextWriter output)
    {
        // Made into a list because it is both printed and counted.
        var mistakes = languages.SelectMany(library.MistakesIn).ToList();
        mistakes.ForEach(output.WriteLine);
        output.WriteLine(mistakes.Count == 0 ? "All is well." : $"{mistakes.Count} to mend.");
        return mistakes.Count == 0 ? 0 : 1;
    }
}
