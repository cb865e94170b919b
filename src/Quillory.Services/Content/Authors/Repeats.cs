using System.Text.RegularExpressions;

namespace Quillory.Services.Content.Authors;

/// <summary>Finds pairs of questions for one age that seem to be about the same fact, even when one asks for what the other tells.</summary>
internal static partial class Repeats
{
    /// <summary>A word in more questions than this says little about any of them.</summary>
    private const int Rare = 8;

    /// <param name="Shared">The rare words in both, at least one of them in an answer.</param>
    public sealed record Pair(Entry One, Entry Other, IReadOnlyCollection<string> Shared)
    {
        public override string ToString() =>
            $"{string.Join(", ", Shared)}: {One.Place} {One.Wording.Text} = {string.Join(" | ", One.Wording.Right)} / {Other.Place} {Other.Wording.Text} = {string.Join(" | ", Other.Wording.Right)}";
    }

    /// <param name="entries">Questions in English.</param>
    /// <param name="shared">How many rare words make a repetition: two find many harmless pairs, with three most are the same fact.</param>
    public static List<Pair> Find(IReadOnlyList<Entry> entries, int shared)
    {
        var answers = entries.Select(entry => WordsOf(string.Join(' ', entry.Wording.Right))).ToList();
        var words = entries.Select((entry, index) => WordsOf(entry.Wording.Text).Union(answers[index]).ToHashSet()).ToList();
        var places = words.SelectMany((all, index) => all.Select(word => (word, index))).GroupBy(place => place.word, place => place.index)
            .Where(group => group.Count() is > 1 and <= Rare);
        var pairs = new Dictionary<(int, int), List<string>>();
        foreach (var (word, indices) in places.Select(group => (group.Key, group.ToList())))
            foreach (var (at, one) in indices.Index())
                foreach (var other in indices.Skip(at + 1))
                    if (pairs.TryGetValue((one, other), out var common)) common.Add(word);
                    else pairs[(one, other)] = [word];
        return
        [
            .. from pair in pairs
               let one = pair.Key.Item1
               let other = pair.Key.Item2
               where pair.Value.Count >= shared && pair.Value.Exists(word => answers[one].Contains(word) || answers[other].Contains(word))
               where new[] { 1, 2, 3 }.Any(age => entries[one].Data.IsAgeSuitable(age) && entries[other].Data.IsAgeSuitable(age))
               orderby pair.Value.Count descending
               select new Pair(entries[one], entries[other], pair.Value),
        ];
    }

    private static HashSet<string> WordsOf(string text) => [.. Word().Matches(text.ToLowerInvariant()).Select(word => Ending().Replace(word.Value, ""))];

    [GeneratedRegex(@"[\p{L}\d]{3,}")]
    private static partial Regex Word();

    [GeneratedRegex("(?<=....)(ies|es|ing|ed|s)$")]
    private static partial Regex Ending();
}
