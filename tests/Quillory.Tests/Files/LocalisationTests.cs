/*
 * Checks the chain of fallbacks between languages and the announcement of a change. The
 * constructor writes a small list of languages and one file of texts, which Localisation reads
 * from the folder.
 */
using Quillory.Engine.Files;

namespace Quillory.Tests.Files;

public sealed class LocalisationTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("languages").FullName;
    private readonly Localisation localisation;

    public LocalisationTests()
    {
        // The chain leads from BE to NL to UK, where it ends.
        File.WriteAllText(Path.Join(folder, "languages.json"), """
            [{"Code":"UK","Name":"English","Culture":"en-GB"},{"Code":"NL","Name":"Nederlands","Culture":"nl-NL","Fallback":"UK"},
             {"Code":"BE","Name":"Vlaams","Culture":"nl-BE","Fallback":"NL"}]
            """);
        File.WriteAllText(Path.Join(folder, "some.json"), """
            {"Bye":{"BE":"Salut","UK":"Bye","NL":"Dag"},"Hi":{"UK":"Hi","NL":"Hoi"},"Tea":{"UK":"Tea"},"Fries":{"BE":"Frieten"}}
            """);
        localisation = new Localisation(folder);
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// BE has its own "Salut", takes "Hoi" from NL and "Tea" from UK two steps away. "Fries" exists
    /// in BE alone, so UK and NL show the term itself.
    /// </summary>
    [Theory]
    [InlineData("UK", "Bye Hi Tea Fries")]
    [InlineData("NL", "Dag Hoi Tea Fries")]
    [InlineData("BE", "Salut Hoi Tea Frieten")]
    public void A_missing_text_comes_from_the_next_language_and_at_last_from_the_term(string code, string expected)
    {
        localisation.CurrentLanguage = code;
        Assert.Equal(expected, string.Join(' ', new[] { "Bye", "Hi", "Tea", "Fries" }.Select(localisation.Text)));
        // Text falls back to the term, while Translate gives null if the chain has no text.
        Assert.Equal(code == "BE", localisation.Translate("Fries") is not null);
    }

    [Fact]
    public void A_change_of_language_is_told_once_with_the_new_texts_in_place()
    {
        var heard = new List<string>();
        // The handler reads the text and the culture while it is being told, so "Hoinl-NL" proves
        // that both had changed by then.
        localisation.LanguageChanged += () => heard.Add(localisation.Text("Hi") + localisation.Culture.Name);
        Assert.Equal("Hi", localisation.Text("Hi"));
        localisation.CurrentLanguage = "NL";
        // Choosing the current language again is no change and tells nobody.
        localisation.CurrentLanguage = "NL";
        Assert.Equal(["Hoinl-NL"], heard);
        Assert.False(localisation.HasEnabledLanguage("XX"));
        // An unknown language is refused before anything changes, so NL stays.
        Assert.Throws<ArgumentException>(() => localisation.CurrentLanguage = "XX");
        Assert.Equal("NL", localisation.CurrentLanguage);
    }
}
