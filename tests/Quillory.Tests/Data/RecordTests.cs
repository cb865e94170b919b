/*
 * Pins down how the data records turn stored values into what the game uses: id lists, ages,
 * percentages, reward names, and ties in sorting. Each test builds its records in memory and reads
 * a derived member, so the expected values state the rules for odd input such as empty texts,
 * missing keys and words in place of numbers.
 */
using Quillory.Data;

namespace Quillory.Tests.Data;


public class RecordTests
{
    [Fact]
    public void Spent_question_ids_are_read_as_the_backend_writes_them()
    {
        var game = new GameData { SpentQuestionsList = new() { ["some"] = "12,x,7", ["empty"] = "" } };
        Assert.Equal([12, 7], game.GetSpentQuestionIds("some"));
        // An empty text gives the single id 0, while a key that is missing gives no ids. Above, a
        // word between numbers is dropped.
        Assert.Equal([0], game.GetSpentQuestionIds("empty"));
        Assert.Empty(game.GetSpentQuestionIds("missing"));
    }

    [Fact]
    public void A_final_round_question_counts_once_however_many_answered_it()
    {
        static Player Answered(params int[] ids) => new() { AnsweredFinalRoundQuestions = [.. ids.Select(id => new QuestionData { QuestionMasterID = id })] };
        var game = new GameData { Players = [Answered(40, 2), Answered(1, 40)] };
        // Question 40 was answered by both players and keeps the place of its first appearance.
        Assert.Equal([40, 2, 1], game.AnsweredFinalRoundQuestions.Select(question => question.QuestionMasterID));
    }

    [Fact]
    public void The_weighted_age_draws_from_every_member()
    {
        var team = new Player { Ages = [AgeLevel.Age.JUNIOR, AgeLevel.Age.ADULT] };
        // The draw is random: 200 draws make it all but certain that both ages turn up, and Order
        // removes the influence of which came first.
        Assert.Equal([AgeLevel.Age.JUNIOR, AgeLevel.Age.ADULT], Enumerable.Range(0, 200).Select(_ => team.WeightedAge).Distinct().Order());
        Assert.Equal(AgeLevel.Age.UNKNOWN, new Player().WeightedAge);
    }

    /// <summary>
    /// The percent sign matters: "100" shows progress 100 but is not complete, "100%" is. Progress
    /// is not capped at 100, and what is no finite number counts as 0.
    /// </summary>
    [Theory]
    [InlineData("100", false, 100)]
    [InlineData("99%", false, 99)]
    [InlineData("100%", true, 100)]
    [InlineData("120%", true, 120)]
    [InlineData("12.5%", false, 12.5)]
    [InlineData("Infinity%", false, 0)]
    [InlineData("NaN%", false, 0)]
    [InlineData("%", false, 0)]
    [InlineData(null, false, 0)]
    public void A_category_is_complete_at_a_hundred_percent(string? used, bool complete, float progress)
    {
        var category = new CategoryData { PercentageUsed = used };
        Assert.Equal((complete, progress), (category.IsCompleted, category.NormalisedProgress));
    }

    /// <summary>
    /// The lowest group number decides: 1 gives 8+, 2 gives 13+, 3 gives 18+. An empty list gives
    /// 18+ too.
    /// </summary>
    [Theory]
    [InlineData("8+", 1, 3)]
    [InlineData("13+", 2, 3)]
    [InlineData("18+", 3)]
    [InlineData("18+")]
    public void The_youngest_group_gives_the_age(string age, params int[] ages)
    {
        Assert.Equal(age, new CategoryData { AgeList = [.. ages] }.GetAge());
        Assert.Equal(age, new MultiPackData { FinalAgeList = [.. ages.Select(number => $"{number}")] }.GetAge());
    }

    [Fact]
    public void Id_lists_differ_in_what_they_do_with_other_words()
    {
        // The word x becomes 0 here and so keeps its place. In the tag below it is dropped, as is
        // the second 4.
        Assert.Equal([4, 0, 9], new MultiPackData { CategoriesId = "4, x,9 " }.GetCategoryIds());
        Assert.Equal([4, 9], new CategoryTag { CategoryIdString = "4,x,9,4" }.CategoryIds);
    }

    /// <summary>
    /// Halves go to the even number: 1 of 8 is 12.5 and gives 12, 3 of 8 is 37.5 and gives 38.
    /// Nothing asked gives 0 instead of a division by zero.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(1, 8, 12)]
    [InlineData(3, 8, 38)]
    [InlineData(2, 3, 67)]
    public void The_rate_of_right_answers_is_a_whole_percentage(int right, int asked, float rate) =>
        Assert.Equal(rate, new PlayerStatsData { QuestionCorrect = right, QuestionsAskedCount = asked }.CorrectAnswersRate);

    [Theory]
    [InlineData("assists_3", 3)]
    [InlineData("wheelspin_assists_2", 2)]
    [InlineData("assists_", 1)]
    [InlineData("go_to_ring", 1)]
    public void A_reward_counts_one_unless_it_says_more(string reward, int quantity) =>
        Assert.Equal(quantity, Rewards.GetRewardQuantity(reward));

    [Fact]
    public void A_walk_does_not_step_straight_back()
    {
        // Same index, another space: only the very space that was left is out.
        BoardSpace a = new(), b = new(), c = new();
        var space = new BoardSpace { Connections = [a, b, c] };
        Assert.Equal([a, c], space.GetNextSpaces(b));
        // A space that is not among the connections excludes nothing.
        Assert.Equal([a, b, c], space.GetNextSpaces(new BoardSpace()));
    }

    [Fact]
    public void The_first_of_equal_weights_stays_first()
    {
        var rings = new RingConfig { Probabilities = [new() { Id = "a", Probability = .3f }, new() { Id = "b", Probability = .1f }, new() { Id = "c", Probability = .3f }] };
        // Sorting is ascending, so b with 0.1 leads. The two entries of 0.3 stay in the order in
        // which they were listed.
        Assert.Equal(["b", "a", "c"], rings.SortedProbabilities.Select(entry => entry.Id));
        var jackpot = new BonusJackpotConfig { Symbols = [new() { Reward = 50 }, new() { Id = "first", Reward = 100 }, new() { Reward = 100 }] };
        Assert.Equal("first", jackpot.JackpotSymbol!.Id);
    }
}
