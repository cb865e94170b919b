/*
 * Times the choice of one question out of 10,000 in two states of a game: with all of them still
 * open, and with none open. Both states share one selector and one list of questions. Measure
 * makes 2,000 choices from an unchanged draw and prints the middle time and one near the slow end.
 */
using System.Diagnostics;
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Questions;

namespace Quillory.Benchmarks;

/// <summary>The host chooses one question of 10,000, at the start of a game and when only answered ones are left.</summary>
internal static class QuestionChoice
{
    private const int Questions = 10_000;
    private const string Category = "Everything";

    public static void Run()
    {
        using var scene = new Scene();
        var selector = new QuestionSelector(scene.Random, scene.Log);
        List<QuestionData> questions = [.. Enumerable.Range(1, Questions).Select(id => new QuestionData { QuestionMasterID = id, AgeID = "1,2,3", HigherPriority = id % 5 })];
        Measure("fresh", new GameData { UnansweredQuestions = new() { [Category] = questions }, SpentQuestions = [], AnsweredQuestions = [] });
        // Every question counts as answered here, and the first 5,000 as spent, too; the open ones
        // are empty.
        Measure("used up", new GameData { UnansweredQuestions = [], SpentQuestions = new() { [Category] = questions.GetRange(0, Questions / 2) }, AnsweredQuestions = new() { [Category] = questions } });

        void Measure(string state, GameData game)
        {
            var draw = new QuestionDraw(game, Category, AgeLevel.Age.ADULT, null, QuestionSorting.SortingType.RANDOM, QuestionFilter.FilterType.NoFilter, 70, 3);
            var times = new double[2000];
            for (var i = 0; i < times.Length; i++)
            {
                // Set anew before each choice, since the selector is shared by all of them, and
                // outside the timed part.
                selector.SetAlternativeAgeGroups(AgeLevel.Age.ADULT);
                var started = Stopwatch.GetTimestamp();
                // A choice that finds nothing would give a meaningless time, so it ends the
                // benchmark.
                if (selector.GetQuestion(draw) is null)
                    throw new InvalidOperationException("There is no question.");
                times[i] = Stopwatch.GetElapsedTime(started).TotalMilliseconds;
            }
            Array.Sort(times);
            Console.WriteLine($"one of {Questions} questions, {state}: {times[times.Length / 2]:0.00} ms, one of a hundred {times[times.Length * 99 / 100]:0.00} ms");
        }
    }
}
