namespace Quillory.Services.Content;

/// <summary>The languages that questions, rules and pages come in.</summary>
internal static class Languages
{
    public const string English = "en";

    /// <summary>Where people don't read English: the code of their region, and their language.</summary>
    private static readonly Dictionary<string, string> OfRegions = new() { ["DE"] = "de", ["FR"] = "fr", ["IT"] = "it", ["ES"] = "es", ["NL"] = "nl", ["BE"] = "nl" };

    /// <summary>Each has a folder of its own in "content".</summary>
    public static readonly IReadOnlyList<string> Translations = [.. OfRegions.Values.Distinct()];

    public static string Of(string? region) => OfRegions.GetValueOrDefault(region ?? "", English);
}
