using System.Text.RegularExpressions;
using Quillory.Data;
using Quillory.Services.Content;
using Quillory.Services.Content.Authors;
using Quillory.Tests.Content;

namespace Quillory.Tests.Services;

/// <summary>Reads the questions that the game ships with, and says which ones break a rule of content/README.md.</summary>
public sealed partial class ContentTests
{
    private static readonly Lazy<ContentLibrary> Shipped = new(() => ContentLibrary.Load(AssetsFolder.PathOf("../content")));

    private static Edition Library => Shipped.Value.English;
    private static IEnumerable<Edition> Editions => Languages.Translations.Select(Shipped.Value.In).Prepend(Library);
    private static IEnumerable<CategoryData> Categories => Library.Catalog.Items.Select(item => item.Data!);
    private static IEnumerable<CategoryData> OrdinaryCategories => Categories.Where(category => category.Category is not ("PITFALL" or "Random"));

    /// <summary>Tells all of them: whoever edits questions mends them in one go.</summary>
    private static void NoneOf(IEnumerable<string> faults)
    {
        var all = string.Join(Environment.NewLine, faults);
        if (all.Length > 0) Assert.Fail(all);
    }

    [Fact]
    public void Every_category_has_enough_for_every_age() => NoneOf(
        from category in OrdinaryCategories
        from age in new[] { 1, 2, 3 }
        let questions = Library.QuestionsOf(category.Id).Where(question => question.IsAgeSuitable(age)).ToList()
        from shortage in Shortages(questions)
        select $"{category.Category}, age {age}: {shortage}");

    private static IEnumerable<string> Shortages(List<QuestionData> questions)
    {
        var ordinary = questions.Count(question => !question.IsRingQuestion);
        if (ordinary < 60) yield return $"{ordinary} ordinary questions of 60";
        var withMedia = questions.Count(question => !question.IsRingQuestion && !question.IsTextType());
        if (withMedia < 8) yield return $"{withMedia} pictures, sounds and clips of 8";
        foreach (var type in RingQuestions.Types.Select(type => type.Type))
            if (questions.Count(question => question.RingData?.RingType == type) is < 3 and var count)
                yield return $"{count} ring questions {type} of 3";
    }

    [Fact]
    public void The_special_rounds_have_enough()
    {
        Assert.All(new[] { 1, 2, 3 }, age => Assert.True(Library.FinalRound.Count(question => question.IsAgeSuitable(age)) >= 150, $"final round, age {age}"));
        Assert.True(Library.QuestionsOf(Categories.Single(category => category.Category == "PITFALL").Id).Count >= 40);
        Assert.True(Library.QuestionsOf(Categories.Single(category => category.Category == "Random").Id).Count >= 60);
    }

    [Fact]
    public void Every_category_can_be_found_in_a_group() => NoneOf(
        from category in Categories
        where !category.IsHidden && !category.IsCoreCategory && category.Tag is null
        select category.Category);

    [Fact]
    public void Every_bundle_holds_categories_that_are_shown() => Assert.All(Library.Catalog.Packages, pack =>
        Assert.All(pack.Data!.GetCategoryIds(), id => Assert.Contains(Categories, category => category.Id == id && !category.IsHidden)));

    [Fact]
    public void Texts_fit_the_screen() => NoneOf(
        from entry in Editions.SelectMany(edition => edition.Entries).Distinct()
        from text in TooLong(entry.Data)
        select $"{entry.Place}: {text}");

    [Fact]
    public void Translations_are_written_without_mistakes() => NoneOf(Languages.Translations.SelectMany(Shipped.Value.MistakesIn));

    /// <summary>A single missing question would bring its whole category back to English.</summary>
    [Fact]
    public void Every_language_has_all_questions() => NoneOf(
        from language in Languages.Translations
        from file in Shipped.Value.Translations(language, [])
        where !file.IsWhole
        select $"{language}/{file.File.Name}: {file.Missing.Count} questions are missing");

    private static IEnumerable<string?> TooLong(QuestionData question) =>
    [
        .. new[] { question.Question, question.Hint }.Where(text => text?.Length > 160),
        .. new[] { question.Answer1, question.Answer2, question.Answer3, question.Answer4 }.Where(text => text?.Length > 40),
        .. question.RingData?.Options.Where(text => text.Length > 24) ?? [],
    ];

    [Fact]
    public void No_question_stands_there_twice()
    {
        NoneOf(Library.Entries.GroupBy(entry => entry.Data.QuestionMasterID).Where(group => group.Count() > 1).Select(Places));

        // The same thing asked in other words: most words of the shorter question, and the same answer.
        var asked = Library.Entries.Where(entry => entry.Data.IsTextType())
            .Select(entry => (Entry: entry, Words: Words(entry.Data.Question), Answer: RightAnswer(entry.Data))).ToList();
        NoneOf(
            from pair in asked.SelectMany((one, index) => asked.Skip(index + 1).Select(other => (one, other)))
            where pair.one.Answer == pair.other.Answer
            let common = pair.one.Words.Intersect(pair.other.Words).Count()
            where common > 0 && common >= 0.6 * Math.Min(pair.one.Words.Count, pair.other.Words.Count)
            select $"{pair.one.Entry.Place} {pair.one.Entry.Data.Question} / {pair.other.Entry.Place} {pair.other.Entry.Data.Question}");
    }

    private static string Places(IEnumerable<Entry> entries) => string.Join(" = ", entries.Select(entry => entry.Place));

    private static HashSet<string> Words(string text) => [.. Word().Matches(text.ToLowerInvariant()).Select(word => word.Value).Where(word => word is not ("which" or "what" or "does" or "with" or "these" or "this" or "that" or "many" or "from" or "have" or "called" or "order"))];

    private static string RightAnswer(QuestionData question) => (question.RingData, question.CorrectAnswer) switch
    {
        ({ RingType: "MultiChoiceText" or "MultipleChoiceImages" } ring, _) => string.Join("|", ring.Options.Take(ring.Answer[0]).Order()),
        ({ RingType: "SingleChoiceText" or "SliderRange" } ring, _) => ring.Options[ring.Answer[0]],
        ({ } ring, _) => string.Join("|", ring.Options.Order()),
        (_, "A") => question.Answer1,
        (_, "B") => question.Answer2,
        (_, "C") => question.Answer3!,
        _ => question.Answer4!,
    };

    [GeneratedRegex(@"[\w']{4,}")]
    private static partial Regex Word();

    [Fact]
    public void Right_answers_are_spread_over_the_letters()
    {
        foreach (var category in Categories)
        {
            var questions = Library.QuestionsOf(category.Id).Where(question => !question.IsRingQuestion).ToList();
            var letters = category.Category == "PITFALL" ? "AB" : "ABCD";
            Assert.All(letters, letter => Assert.InRange(
                questions.Count(question => question.CorrectAnswer == letter.ToString()) * letters.Length / (double)questions.Count, 0.5, 1.6));
        }
        Assert.InRange(Library.FinalRound.Count(question => question.CorrectAnswer == "A") / (double)Library.FinalRound.Count, 0.4, 0.6);

        // Numbers ascend, so it is up to their authors: whoever bets on the middle must not win.
        var numbers = Library.Entries.Where(Tables.IsNumeric).ToList();
        Assert.All("ABCD", letter => Assert.InRange(numbers.Count(entry => entry.Data.CorrectAnswer[0] == letter) * 4 / (double)numbers.Count, 0.7, 1.3));
    }

    [Fact]
    public void No_fact_comes_twice_for_one_age() => NoneOf(Repeats.Find(Library.Entries, shared: 4).Select(pair => $"{pair}"));

    [Theory]
    [InlineData("How many?\n= 8\nx 4 | 6", "found 2")]
    [InlineData("How many?\n= 8\nx 4 | 6 | 8", "twice")]
    [InlineData("How many?\n= 8 | 9\nx 4 | 6", "one right answer")]
    [InlineData("How many?\nx 4 | 6 | 8", "(=) is missing")]
    [InlineData("How many?\n= 8\nx 4 | 6 | 7\nsound: none.mp3", "no file media/none.mp3")]
    [InlineData("slider: How many?\n= 8 from 0 to 20 by 4", "between two marks")]
    [InlineData("colours: Which?\n= red | beige\nx blue | green | black | white | pink | grey", "\"beige\"")]
    [InlineData("match: Which?\n= a: b | c: d | e: f | g", "four pairs")]
    public void A_mistake_is_told_with_its_file_and_line(string block, string mistake)
    {
        var folder = Directory.CreateTempSubdirectory();
        try
        {
            File.WriteAllText(Path.Join(folder.FullName, "groups.txt"), "");
            File.WriteAllText(Path.Join(folder.FullName, "final-round.txt"), "");
            File.WriteAllText(Path.Join(folder.FullName, "bees.txt"), $"# BEES\nid: 1\ndescription: Buzz\ncreated: 2026-01-01\n\n## Junior\n\n{block}\n");
            var mistakes = Assert.Throws<ContentException>(() => ContentLibrary.Load(folder.FullName)).Mistakes;
            Assert.Contains(mistakes, text => text.StartsWith("bees.txt:8: ") && text.Contains(mistake));
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    [Fact]
    public void A_translation_keeps_what_needs_no_words()
    {
        using var content = new SmallContent(german: """
            # BIENEN
            description: Summ

            @ How many wings? = 4
            Wie viele Flügel?
            = vier
            x acht | sechs | zwei

            @ What do they make? = Honey
            -

            ## Adult

            Wer hütet sie?
            = Der Imker
            x Der Schäfer | Der Hirte | Der Förster
            """);
        var (english, german) = (content.Library.For("UK").QuestionsOf(1), content.Library.For("DE").QuestionsOf(1));
        Assert.Equal(["Wie viele Flügel?", "Wer hütet sie?"], german.Select(question => question.Question));
        Assert.Equal((english[0].QuestionMasterID, "1", "B"), (german[0].QuestionMasterID, german[0].AgeID, german[0].CorrectAnswer));
        Assert.Equal(("zwei", "vier", "sechs", "acht"), (german[0].Answer1, german[0].Answer2, german[0].Answer3, german[0].Answer4));
        var item = Assert.Single(content.Library.For("DE").Catalog.Items);
        Assert.Equal(("category_BEES", "BIENEN", "Summ"), (item.Id, item.Data!.Category, item.Data.Description));
    }

    [Theory]
    [InlineData("# BIENEN\ndescription: Summ\n\n@ How many wings? = 4\nWie viele Flügel?\n\n@ What do they make? = Honey\n")]
    [InlineData("@ How many wings? = 4\nWie viele Flügel?\n\n@ What do they make? = Honey\n-\n")]
    [InlineData("# BIENEN\ndescription: Summ\n\n@ How many wings? = 4\nWie viele Flügel?\n= 4\nx 2\n\n@ What do they make? = Honey\n-\n")]
    public void An_unfinished_translation_is_played_in_English_as_a_whole(string german)
    {
        using var content = new SmallContent(german);
        Assert.Equal("BEES", Assert.Single(content.Library.For("DE").Catalog.Items).Data!.Category);
        Assert.Equal(content.Library.English.QuestionsOf(1), content.Library.For("DE").QuestionsOf(1));
    }

    private sealed class SmallContent : IDisposable
    {
        private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory();

        public SmallContent(string german)
        {
            foreach (var name in new[] { "bees.png", "bees-icon.png" })
                Write($"media/categories/{name}", "");
            Write("groups.txt", "");
            Write("bees.txt", "# BEES\nid: 1\ndescription: Buzz\ncreated: 2026-01-01\n\n## Junior\n\nHow many wings?\n= 4\nx 8 | 6 | 2\n\nWhat do they make?\n= Honey\nx Milk | Cheese | Noise\n");
            Write("de/bees.txt", german);
            Library = ContentLibrary.Load(folder.FullName);
        }

        public ContentLibrary Library { get; }

        public void Dispose() => folder.Delete(recursive: true);

        private void Write(string path, string text)
        {
            var file = new FileInfo(Path.Join(folder.FullName, path));
            file.Directory!.Create();
            File.WriteAllText(file.FullName, text);
        }
    }

    [Fact]
    public void A_ring_question_reaches_the_game_in_its_own_shape()
    {
        var builder = new QuestionBuilder(answerCount: 4);
        var slider = builder.Build(Wording.Parse(["slider: Legs of a spider?", "= 8 from 1 to 21 by 4"]), [1]).RingData!;
        Assert.Equal(["1", "21", "8", "4"], slider.Options);
        Assert.Equal([2], slider.Answer);
        var match = builder.Build(Wording.Parse(["match: Young?", "= Cow: Calf | Dog: Puppy | Cat: Kitten | Sheep: Lamb"]), [1]).RingData!;
        Assert.Equal(["Cow", "Dog", "Cat", "Sheep", "Calf", "Puppy", "Kitten", "Lamb"], match.Options);
    }
}
