/*
 * Builds question data with defaults that a test overrides one by one, and supplies a Random that
 * plays back a given list, so that a choice made by chance can be predicted.
 */
using Quillory.Data;

namespace Quillory.Tests.Questions;

internal static class Samples
{
    public static QuestionData Question(int id, string ages = "1,2,3", int priority = 1, string? ring = null, int media = 0, string answer = "A") => new()
    {
        QuestionMasterID = id,
        AgeID = ages,
        HigherPriority = priority,
        FileType = media,
        CorrectAnswer = answer,
        RingData = ring is null ? null : new QuestionData.RingQuestionData { RingType = ring },
    };

    public static int[] Ids(this IEnumerable<QuestionData>? questions) => [.. questions!.Select(question => question.QuestionMasterID)];
}

/// <summary>Gives the numbers of the test, from 0 up to 1, and 0 after the last.</summary>
internal sealed class GivenNumbers(params double[] numbers) : Random
{
    private readonly Queue<double> numbers = new(numbers);

    public override double NextDouble() => numbers.TryDequeue(out var number) ? number : 0;
    /// <summary>
    /// Takes one number from the queue and scales it to the range: with 0.5 next, Next(1, 4) gives
    /// 1 + (int)1.5 = 2.
    /// </summary>
    public override int Next(int minValue, int maxValue) => minValue + (int)(NextDouble() * (maxValue - minValue));
}
