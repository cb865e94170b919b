/*
 * Checks the texts of all languages against each other and against the program. Read puts the
 * language files into one table, from term to language code to text, which the tests share. They
 * look in both directions: terms in use need a text, and texts need a use, for which the string
 * literals are read out of the built assemblies. Most tests collect the offending terms and expect
 * none, so a failure names them.
 */
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Text.Json;
using System.Text.RegularExpressions;
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Tests.Content;

public sealed partial class LanguagesTests
{
    private static readonly Dictionary<string, Dictionary<string, string>> Texts = Read();

    /// <summary>
    /// Matches names in braces, capitals in square brackets, and opening or closing tags with their
    /// attributes.
    /// </summary>
    [GeneratedRegex(@"\{\w+\}|\[[A-Z ]+\]|</?[a-z][^>]*>")]
    private static partial Regex Placeholder();

    private static Dictionary<string, Dictionary<string, string>> Read()
    {
        var texts = new Dictionary<string, Dictionary<string, string>>();
        // Skips languages.json, which isn't a table of terms. Add throws if two files define the
        // same term, so doubles fail here and don't overwrite each other.
        foreach (var file in Directory.GetFiles(AssetsFolder.PathOf("languages"), "*.json").Where(file => !file.EndsWith("languages.json")))
            foreach (var (term, languages) in JsonSerializer.Deserialize<Dictionary<string, Dictionary<string, string>>>(File.ReadAllText(file))!)
                texts.Add(term, languages);
        return texts;
    }

    [Fact]
    public void Every_term_has_a_text_in_every_language()
    {
        // A language is excused from having its own text only if its fallback has the same first
        // two letters of the culture, and so the same tongue.
        var languages = new Localisation(AssetsFolder.PathOf("languages")).Languages;
        // What Belgium reads is Dutch, and in Canada a text of the United Kingdom will do.
        var codes = languages.Where(language => languages.All(other => other.Code != language.Fallback || other.Culture[..2] != language.Culture[..2])).Select(language => language.Code);
        Assert.Empty(
            from term in Texts
            from code in codes
            where string.IsNullOrWhiteSpace(term.Value.GetValueOrDefault(code))
            select $"{code}: {term.Key}");
    }

    [Fact]
    public void Every_term_of_the_game_has_its_text()
    {
        // Gathers the terms that geniuses refer to in the catalogue, which no literal in the code
        // would reveal.
        var genius = Catalogues.Read<GeniusesCatalogue>(File.ReadAllText(AssetsFolder.PathOf(Catalogues.PathOf<GeniusesCatalogue>()))).Geniuses
            .SelectMany(genius => (string[])[genius.NameTerm, genius.Lifespan, genius.BioTerm, .. genius.Strengths, .. genius.Weaknesses]);
        var choices = new[] { "RegistrationFormsData", "SupportFormsData" }
            .Select(name => File.ReadAllText(AssetsFolder.PathOf($"catalogues/{name}.json")))
            .SelectMany(json => JsonSerializer.Deserialize<Dictionary<string, string[]>>(json)!.Values.SelectMany(terms => terms));
        var tooltips = typeof(TooltipConstants).GetFields().Select(field => (string)field.GetValue(null)!);
        // What remains after taking away the known terms is used but has no text.
        Assert.Empty(Terms.All.Concat(tooltips).Concat(genius).Concat(choices).Except(Texts.Keys));
    }

    [Fact]
    public void Every_text_is_asked_for_somewhere()
    {
        // Constants and enum names are added by hand, because they needn't occur as literals in
        // the code.
        var named = new[] { typeof(Scene), typeof(Terms), typeof(ModalView) }.SelectMany(type => LiteralsOf(type.Assembly))
            .Concat(Terms.All).Concat(typeof(TooltipConstants).GetFields().Select(field => (string)field.GetValue(null)!))
            .Concat(Enum.GetNames<CategoriesSort.Type>()).ToHashSet();
        // Terms such as "Assist.Skip" are put together from two halves.
        var beginnings = named.Where(text => text.Length > 4 && text[^1] is '.' or '_' or ' ').ToList();
        var catalogues = string.Concat(Directory.GetFiles(AssetsFolder.PathOf("catalogues"), "*.json").Select(File.ReadAllText));
        // A term counts as used if it is named whole, starts with a half from which terms are put
        // together, or stands in quotes in a catalogue. The quotes keep it from matching a part of
        // a longer term.
        var unused = Texts.Keys.Where(term =>
            !named.Contains(term) && !beginnings.Exists(beginning => term.StartsWith(beginning, StringComparison.Ordinal)) && !catalogues.Contains($"\"{term}\"")).ToList();
        Assert.Empty(unused);
    }

    /// <summary>
    /// Reads the literals from the assembly's metadata, without running any of its code. Values of
    /// constants are stored elsewhere and aren't found this way.
    /// </summary>
    private static List<string> LiteralsOf(Assembly assembly)
    {
        using var file = new PEReader(File.OpenRead(assembly.Location));
        var reader = file.GetMetadataReader();
        List<string> literals = [];
        // Starts at 1, as the heap's entry at 0 is the empty one; a nil handle marks the end.
        for (var next = MetadataTokens.UserStringHandle(1); !next.IsNil; next = reader.GetNextHandle(next))
            literals.Add(reader.GetUserString(next));
        return literals;
    }

    /// <summary>
    /// The UK text is the measure for each other language, so each term must have one or the lookup
    /// throws.
    /// </summary>
    [Fact]
    public void Every_language_keeps_the_placeholders_and_tags() => Assert.Empty(
        from term in Texts
        from text in term.Value
        where !Marks(text.Value).SequenceEqual(Marks(term.Value["UK"]))
        select $"{text.Key}: {term.Key}");

    /// <summary>Longer ones make an alert shrink all its buttons.</summary>
    [Fact]
    public void Every_button_fits() => Assert.Empty(
        from term in Texts
        where term.Key.StartsWith("Button ")
        from text in term.Value
        where text.Value.Length > 16
        select $"{text.Key}: {text.Value}");

    /// <summary>
    /// Sorted, so a translation may change the order of its marks, but not drop, add or repeat one.
    /// </summary>
    private static IEnumerable<string> Marks(string text) => Placeholder().Matches(text).Select(match => match.Value).Order(StringComparer.Ordinal);
}
