using Quillory.Engine.Scenes;

namespace Quillory.Questions;

/// <summary>Draws the priority level of the next question: mostly the highest, now and then one of the levels below it.</summary>
public sealed class PrioritySelector(Random random, Log log)
{
    /// <param name="priorities">The levels, the highest first, separated by commas.</param>
    /// <param name="highestPriorityChance">Percent.</param>
    /// <param name="lowerPriorityDepth">How many levels below the highest may be drawn at all.</param>
    public List<string> GetPriorities(string priorities, int highestPriorityChance, int lowerPriorityDepth, int sampleSize)
    {
        var levels = SplitPriorities(priorities);
        var probabilities = CalculateProbabilities(levels.Length, highestPriorityChance, lowerPriorityDepth);
        return SelectPriorities(levels, probabilities, sampleSize);
    }

    private static string[] SplitPriorities(string priorities) => priorities.Split(',', StringSplitOptions.TrimEntries);

    /// <summary>Percent for each level that can be drawn.</summary>
    internal double[] CalculateProbabilities(int levels, int highestPriorityChance, int lowerPriorityDepth)
    {
        var depth = Math.Max(0, lowerPriorityDepth);
        if (levels > 1 && depth > levels - 1)
        {
            log.Information($"[PrioritySelector] Lower Priority Depth {depth} exceeds the number of lower priorities ({levels - 1}). Clamping to {levels - 1}.");
            depth = levels - 1;
        }
        if (levels < 2 || depth == 0)
            return [100];
        double chance = Math.Clamp(highestPriorityChance, 0, 100);
        var weights = GenerateWeights(depth);
        var sum = weights.Sum();
        return [chance, .. weights.Select(weight => (100 - chance) * weight / sum)];
    }

    private static int[] GenerateWeights(int levels) => [.. Enumerable.Range(1, levels).Select(level => Math.Max(1, 7 - 2 * level))];

    private List<string> SelectPriorities(string[] levels, double[] probabilities, int sampleSize)
    {
        var drawn = new List<string>(sampleSize);
        while (drawn.Count < sampleSize)
            drawn.Add(levels[Draw(probabilities)]);
        return drawn;
    }

    private int Draw(double[] probabilities)
    {
        var wanted = 100 * random.NextDouble();
        var sum = 0.0;
        for (var level = 0; level < probabilities.Length - 1; level++)
            if ((sum += probabilities[level]) >= wanted)
                return level;
        // Rounding may leave the sum of all a hair below 100.
        return probabilities.Length - 1;
    }
}
