namespace Quillory.Services.Content;

/// <summary>The languages that questions, rules and pages come in.</summary>
internal static class Languages
{
    public const string English = "en";

    /// <summary>Each has a folder of its own in "content".</summary>
    public static readonly IReadOnlyList<string> Translations = ["de", "fr", "it", "es", "nl"];

    /// <param name="region">The code of a region, such as "BE".</param>
    public static string Of(string? region) => region switch
    {
        "DE" => "de",
        "FR" => "fr",
        "IT" => "it",
        "ES" => "es",
        "NL" or "BE" => "nl",
        _ => English,
    };
}
