using Quillory.Data;
using Quillory.Engine.Scenes;

namespace Quillory.Rings;

/// <summary>Draws a kind of ring question by weight. What can't be served is taken out.</summary>
public sealed class RingSelector(Random random, Log log)
{
    public List<RingProbability> Probabilities { get; private set; } = [];

    /// <param name="list">The selector's from now on.</param>
    public void SetProbabilities(List<RingProbability> list) => Probabilities = list;

    public void SetProbabilitiesFilter(IEnumerable<string> ids)
    {
        foreach (var id in ids)
            Remove(id);
    }

    /// <returns>Null when nothing is left that could be drawn.</returns>
    public string? GetRandomRing()
    {
        var drawn = random.NextSingle() * Probabilities.Sum(entry => entry.Probability);
        var total = 0f;
        foreach (var entry in Probabilities.OrderBy(entry => entry.Probability))
        {
            total += entry.Probability;
            if (drawn >= total)
                continue;
            log.Information($"[RingSelector] {entry.Id}");
            return entry.Id;
        }
        return null;
    }

    /// <summary>The kind could not be served: draws among the others.</summary>
    public string? GetNextRing(string id)
    {
        Remove(id);
        return GetRandomRing();
    }

    private void Remove(string id)
    {
        var at = Probabilities.FindIndex(entry => entry.Id == id);
        if (at >= 0)
            Probabilities.RemoveAt(at);
    }
}
