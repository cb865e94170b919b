/*
 * Checks texts from requests: each comes back unchanged, or a Refusal tells the user what is
 * missing or too long.
 */
namespace Quillory.Services.Backend;

internal static class Texts
{
    public static string? Bounded(string? text, int atMost = 200) =>
        text is null || text.Length <= atMost ? text : throw new Refusal($"\"{text[..20]}…\" is too long.");

    public static string Needed(string? text, string what) =>
        string.IsNullOrWhiteSpace(text) ? throw new Refusal($"{what} is missing.") : Bounded(text)!;
}
