/*
 * Estimates by simulation how long the questions last. Write prints a row for each table of
 * players, and Middle plays each case many times and picks two figures from the sorted results.
 * Questions and FinalRound play game after game from banks that shrink, since Ask removes what it
 * has asked. The first game in which Ask finds nothing left for a player's age is the result:
 * there a question would have to come again.
 */
using Quillory.Data;

namespace Quillory.Services.Content.Authors;

/// <summary>Plays many evenings on paper: after how many games does a family hear a question again?</summary>
internal static class Evenings
{
    private const int Runs = 1000;
    private const int CategoriesOfAGame = 6;
    /// <summary>Two attempts at the final round, as fast as people read.</summary>
    private const int FinalQuestions = 2 * 14;

    public static void Write(ContentLibrary library, TextWriter output)
    {
        const int junior = 1, teen = 2, adult = 3;
        output.WriteLine("The game in which the first question comes again (in the middle of many tries; one family in ten meets it in the game in brackets)\n");
        output.WriteLine($"{"",-34}{"other categories",-20}{"the same six",-20}final round");
        foreach (var (table, ages) in new[] { ("4 adults", new[] { adult, adult, adult, adult }), ("2 adults, a teen, a junior", [adult, adult, teen, junior]) })
            output.WriteLine($"{table,-34}{Middle(random => Questions(library.English, ages, random, sameSix: false)),-20}"
                + $"{Middle(random => Questions(library.English, ages, random, sameSix: true)),-20}{Middle(random => FinalRound(library.English, ages, random))}");
    }

    private static string Middle(Func<Random, int> play)
    {
        // The run's number is the seed, so the same content gives the same figures each time.
        var games = Enumerable.Range(0, Runs).Select(seed => play(new Random(seed))).Order().ToList();
        // With 1000 sorted results these are the ones at index 500, the middle, and at index 100,
        // which about a tenth of the families reach or fall below.
        return $"{games[Runs / 2]} ({games[Runs / 10]})";
    }

    /// <summary>25 to 40 ordinary questions a game, in turn to each side, from the six categories and the random one.</summary>
    private static int Questions(Edition edition, int[] ages, Random random, bool sameSix)
    {
        var categories = edition.Catalog.Items.Select(item => item.Data!).Where(category => !category.IsHidden).Select(category => category.Id).ToArray();
        var surprise = edition.Catalog.Items.First(item => item.Data is { IsHidden: true, Category: "Random" }).Data!.Id;
        // The lists are made once and last through all the games of a run. Ring questions are left
        // out.
        var banks = categories.Append(surprise).ToDictionary(id => id, id => edition.QuestionsOf(id).Where(question => !question.IsRingQuestion).ToList());
        random.Shuffle(categories);
        for (var game = 1; ; game++)
        {
            // The first six places are the game's categories. With sameSix the shuffle before the
            // loop settles them for the whole run.
            if (!sameSix) random.Shuffle(categories);
            // The upper bound is exclusive, so this gives 25 to 40.
            var questions = random.Next(25, 41);
            for (var turn = 0; turn < questions; turn++)
            {
                // Gives 0 to 6: each of the six categories and the random one comes up once in
                // seven turns on average.
                var place = random.Next(CategoriesOfAGame + 1);
                if (!Ask(banks[place == CategoriesOfAGame ? surprise : categories[place]], ages[turn % ages.Length], random)) return game;
            }
        }
    }

    private static int FinalRound(Edition edition, int[] ages, Random random)
    {
        var bank = edition.FinalRound.ToList();
        for (var game = 1; ; game++)
        {
            // One age holds for the whole final round. If 280 questions suit everyone at the
            // table, ten games use them up at 28 each and the eleventh is returned.
            var age = ages[random.Next(ages.Length)];
            for (var question = 0; question < FinalQuestions; question++)
                if (!Ask(bank, age, random)) return game;
        }
    }

    /// <returns>False when everything that suits the age has been asked.</returns>
    private static bool Ask(List<QuestionData> bank, int age, Random random)
    {
        var suitable = bank.FindAll(question => question.IsAgeSuitable(age));
        // The count is tested first because an empty list has nothing to pick. A question that
        // suits several ages is gone for all of them.
        return suitable.Count > 0 && bank.Remove(suitable[random.Next(suitable.Count)]);
    }
}
