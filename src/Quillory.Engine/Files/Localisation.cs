using System.Globalization;
using System.Text.Json;

namespace Quillory.Engine.Files;

/// <summary>The texts of the game in the language that one device has chosen.</summary>
public sealed class Localisation
{
    private const string ListName = "languages.json";

    private readonly string folder;
    private readonly Dictionary<string, Language> languages = [];
    private Dictionary<string, string>? texts;
    private Language current;

    /// <param name="folder">Holds languages.json and the areas' files. Texts are read when the first one is asked for.</param>
    public Localisation(string folder)
    {
        this.folder = folder;
        Languages = ReadLanguages(File.ReadAllBytes(Path.Join(folder, ListName)));
        foreach (var language in Languages)
            languages.Add(language.Code, language);
        current = Languages[0];
    }

    public event Action? LanguageChanged;

    /// <summary>The first one is where a device begins.</summary>
    public IReadOnlyList<Language> Languages { get; }

    public string CurrentLanguage
    {
        get => current.Code;
        set
        {
            if (!languages.TryGetValue(value, out var language))
                throw new ArgumentException($"There is no language '{value}'.", nameof(value));
            if (language == current)
                return;
            (current, texts) = (language, null);
            LanguageChanged?.Invoke();
        }
    }

    public CultureInfo Culture => CultureInfo.GetCultureInfo(current.Culture);

    public bool HasEnabledLanguage(string code) => languages.ContainsKey(code);

    /// <summary>The term's text, or none when neither the language nor those that fill in for it have one.</summary>
    public string? Translate(string? term) => term is null ? null : (texts ??= ReadTexts()).GetValueOrDefault(term);

    /// <summary>The term's text; a term without one is shown itself, so that no label stays empty.</summary>
    public string Text(string? term) => Translate(term) ?? term ?? "";

    private static List<Language> ReadLanguages(ReadOnlySpan<byte> json)
    {
        var result = new List<Language>();
        var reader = new Utf8JsonReader(json);
        while (reader.Read())
        {
            if (reader.TokenType is JsonTokenType.StartObject)
                result.Add(new Language("", "", ""));
            if (reader.TokenType is not JsonTokenType.PropertyName)
                continue;
            var name = reader.GetString()!;
            reader.Read();
            var value = reader.GetString()!;
            result[^1] = name switch
            {
                nameof(Language.Code) => result[^1] with { Code = value },
                nameof(Language.Name) => result[^1] with { Name = value },
                nameof(Language.Culture) => result[^1] with { Culture = value },
                nameof(Language.Fallback) => result[^1] with { Fallback = value },
                _ => result[^1],
            };
        }
        return result;
    }

    private Dictionary<string, string> ReadTexts()
    {
        var spoken = new List<string>();
        for (var language = current; language is not null; language = language.Fallback is { } next ? languages[next] : null)
            spoken.Add(language.Code);

        var result = new Dictionary<string, string>(1024);
        foreach (var file in Directory.EnumerateFiles(folder, "*.json"))
            if (Path.GetFileName(file) != ListName)
                ReadArea(File.ReadAllBytes(file), spoken, result);
        return result;
    }

    // Both read piece by piece, without a document or a serialiser: the first label of the game waits for them.
    private static void ReadArea(ReadOnlySpan<byte> json, List<string> spoken, Dictionary<string, string> result)
    {
        var reader = new Utf8JsonReader(json);
        reader.Read();
        while (reader.Read() && reader.TokenType is JsonTokenType.PropertyName)
        {
            var term = reader.GetString()!;
            var best = spoken.Count;
            reader.Read();
            while (reader.Read() && reader.TokenType is JsonTokenType.PropertyName)
            {
                var rank = 0;
                while (rank < best && !reader.ValueTextEquals(spoken[rank]))
                    rank++;
                reader.Read();
                if (rank == best)
                    continue;
                result[term] = reader.GetString()!;
                best = rank;
            }
        }
    }
}
