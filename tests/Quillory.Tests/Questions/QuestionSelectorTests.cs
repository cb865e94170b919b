/*
 * Checks which question is drawn next from a category's pools of unanswered, spent and answered
 * ones. The tests fill the pools of one game through the properties below, describe the draw with
 * a QuestionDraw and give the selector its random numbers in advance, so the outcome is fixed. The
 * last tests turn to the bank that prepares the pools and to the move of a drawn question to the
 * answered ones.
 */
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Play;
using Quillory.Questions;
using static Quillory.Data.AgeLevel.Age;
using static Quillory.Data.QuestionSorting.SortingType;
using static Quillory.Tests.Questions.Samples;
using Media = Quillory.Data.QuestionFilter.FilterType;

namespace Quillory.Tests.Questions;

public sealed class QuestionSelectorTests
{
    private readonly GameData game = new() { UnansweredQuestions = [], SpentQuestions = [], AnsweredQuestions = [] };

    private List<QuestionData> Unanswered { get => game.UnansweredQuestions!["Sport"]; set => game.UnansweredQuestions!["Sport"] = value; }
    private List<QuestionData> Spent { set => game.SpentQuestions!["Sport"] = value; }
    private List<QuestionData> Answered { set => game.AnsweredQuestions!["Sport"] = value; }

    private static QuestionSelector Selector(params double[] numbers) => new(new GivenNumbers(numbers), new Log());

    private QuestionDraw Draw(AgeLevel.Age age = ADULT, string? ring = null, QuestionSorting.SortingType sorting = RANDOM) =>
        new(game, "Sport", age, ring, sorting, Media.NoFilter, 100, 0);

    [Theory]
    [InlineData(70, 3, 0.0, 9)]
    [InlineData(70, 3, 0.70, 9)]
    [InlineData(70, 3, 0.71, 5)]
    [InlineData(70, 3, 0.86, 5)]
    [InlineData(70, 3, 0.87, 3)]
    [InlineData(70, 3, 0.96, 3)]
    [InlineData(70, 3, 0.97, 1)]
    [InlineData(70, 8, 0.97, 1)]
    [InlineData(70, 2, 0.88, 5)]
    [InlineData(70, 2, 0.89, 3)]
    [InlineData(70, 2, 0.999999, 3)]
    [InlineData(70, 0, 0.99, 9)]
    [InlineData(100, 3, 0.99, 9)]
    [InlineData(0, 1, 0.01, 5)]
    public void The_level_follows_its_chance(int chance, int depth, double number, int expected)
    {
        // The cases fit a split of the remaining chance by the levels' own values. With 70 and
        // depth 3 the other 30 go 5:3:1, so level 5 ends near 0.867, level 3 near 0.967 and level
        // 1 has the rest; with depth 2 they go 5:3 and part at 0.8875. A depth beyond the existing
        // levels changes nothing.
        Unanswered = [Question(1, priority: 3), Question(2, priority: 9), Question(3, priority: 1), Question(4, priority: 5), Question(5, priority: 9)];
        var selector = Selector(number);
        Assert.Equal(expected, selector.GetQuestion(Draw() with { HighestPriorityChance = chance, LowerPriorityDepth = depth })!.HigherPriority);
        Assert.Equal("9,5,3,1", selector.QuestionPriorites);
    }

    [Fact]
    public void Within_a_level_every_question_has_its_turn()
    {
        // The first number chooses the level, where question 2 drops out, and the second the
        // question. Times three and cut to a whole it is the place: 0.3 gives 0 and question 1,
        // 0.4 gives 1 and question 3, 0.99 gives 2 and question 4.
        Unanswered = [Question(1), Question(2, priority: 0), Question(3), Question(4)];
        Assert.Equal([1, 1, 3, 4], new[] { 0, 0.3, 0.4, 0.99 }.Select(number => Selector(0, number).GetQuestion(Draw())!.QuestionMasterID));
    }

    [Theory]
    [InlineData(JUNIOR, "3", "2", "1", 3)]
    [InlineData(JUNIOR, "3", "2", "", 1)]
    [InlineData(TEEN, "1", "3", "", 2)]
    [InlineData(ADULT, "1", "2", "", 2)]
    [InlineData(UNKNOWN, "1", "2", "3", 3)]
    [InlineData(TEEN, "1", "1,2", "2", 2)]
    public void Another_age_is_asked_only_when_the_players_own_has_run_out(AgeLevel.Age age, string first, string second, string third, int expected)
    {
        // The ages are 1 for JUNIOR, 2 for TEEN and 3 for ADULT. When the own age has nothing, 3
        // is tried first, so a junior gets the 3 before the 2; an adult gets the 2 before the 1.
        Unanswered = [Question(1, first), Question(2, second), Question(3, third)];
        var selector = Selector();
        selector.SetAlternativeAgeGroups(age);
        Assert.Equal((expected, "unanswered"), (selector.GetQuestion(Draw(age))!.QuestionMasterID, selector.LastQuestionGotFrom));
    }

    [Fact]
    public void A_draw_uses_the_other_ages_up()
    {
        Unanswered = [Question(1, "3")];
        Answered = [Question(2, "2")];
        var selector = Selector();
        selector.SetAlternativeAgeGroups(JUNIOR);
        Assert.Equal(1, selector.GetQuestion(Draw(JUNIOR))!.QuestionMasterID);
        // Question 1 is still unanswered, but the first draw has used up age 3 as an alternative.
        // SetAlternativeAgeGroups must therefore be called again before a draw that needs the full
        // choice.
        Assert.Equal((2, "answered"), (selector.GetQuestion(Draw(JUNIOR))!.QuestionMasterID, selector.LastQuestionGotFrom));
    }

    [Theory]
    [InlineData(new[] { 1 }, new[] { 2 }, new[] { 3 }, 1, "unanswered")]
    [InlineData(new int[0], new[] { 3, 2 }, new[] { 3 }, 2, "spentMinusAnswered")]
    [InlineData(new int[0], new[] { 3, 2 }, new[] { 2, 3 }, 3, "spent")]
    [InlineData(new int[0], new int[0], new[] { 4, 3 }, 4, "answered")]
    [InlineData(new int[0], new int[0], new int[0], null, "None")]
    public void The_pools_are_asked_in_turn(int[] unanswered, int[] spent, int[] answered, int? expected, string source)
    {
        (Unanswered, Spent, Answered) = ([.. unanswered.Select(Ordinary)], [.. spent.Select(Ordinary)], [.. answered.Select(Ordinary)]);
        // If all spent questions were also answered, the whole spent pool serves again: 3 is its
        // first, while the answered pool begins with 2.
        var selector = Selector();
        Assert.Equal((expected, source), (selector.GetQuestion(Draw())?.QuestionMasterID, selector.LastQuestionGotFrom));

        static QuestionData Ordinary(int id) => Question(id);
    }

    [Fact]
    public void A_category_without_pools_has_no_question()
    {
        Assert.Null(Selector().GetQuestion(Draw() with { Game = new GameData() }));
        Assert.Null(Selector().GetQuestion(Draw() with { Game = new GameData(), CategoryKey = null }));
    }

    [Fact]
    public void A_sequence_keeps_its_order_until_everything_was_answered()
    {
        // Question 1 is for another age. Question 2 comes before 3 in spite of its lower priority
        // and the high random numbers, as a sequence follows the list.
        Unanswered = [Question(1, "1"), Question(2, priority: 1), Question(3, priority: 9)];
        Spent = [Question(4), Question(5)];
        Answered = [Question(6), Question(7)];
        var selector = Selector(0.99, 0.99);
        var draw = Draw(sorting: SEQUENTIAL);
        Assert.Equal(2, selector.GetQuestion(draw)!.QuestionMasterID);
        Unanswered = [];
        Assert.Equal(4, selector.GetQuestion(draw)!.QuestionMasterID);
        Spent = [];
        // The answered pool is drawn at random even in a sequence: 0.99 picks the last.
        Assert.Equal(7, selector.GetQuestion(draw)!.QuestionMasterID);
    }

    [Fact]
    public void A_ring_gets_questions_of_its_type_alone_whatever_their_level()
    {
        Unanswered = [Question(1), Question(2, priority: 9, ring: "SliderRange"), Question(3, priority: 1, ring: "SliderRange"), Question(4, ring: "DragAndOrder")];
        Answered = [Question(5), Question(6, "1", ring: "DragAndMatch")];
        Assert.Equal(3, Selector(0.5).GetQuestion(Draw(ring: "SliderRange"))!.QuestionMasterID);
        Assert.Equal(1, Selector(0.99).GetQuestion(Draw(ring: ""))!.QuestionMasterID);
        // Question 6 is meant for age 1 and still comes to an adult.
        Assert.Equal(6, Selector().GetQuestion(Draw(ring: "DragAndMatch"))!.QuestionMasterID);
        Assert.Null(Selector().GetQuestion(Draw(ring: "sliderrange")));
    }

    [Theory]
    [InlineData(new[] { 1 }, true)]
    [InlineData(new[] { 2 }, false)]
    [InlineData(new[] { 1, 1 }, false)]
    [InlineData(new[] { 3, 3, 1 }, false)]
    public void Only_the_last_question_of_all_is_marked_as_the_last(int[] levels, bool isLast)
    {
        Unanswered = [.. levels.Select((level, place) => Question(place, priority: level))];
        // 0.99 lies above the chance of 10 percent and so reaches the lower level if there is one.
        // Being alone is not enough for the mark: the single question of level 2 does not get it,
        // that of level 1 does.
        var question = Selector(0.99).GetQuestion(Draw() with { HighestPriorityChance = 10, LowerPriorityDepth = 1 })!;
        Assert.Equal((levels.Min(), isLast), (question.HigherPriority, question.IsLastUnansweredQuestion));
    }

    [Theory]
    [InlineData(true, Media.NoFilter, 1)]
    [InlineData(true, Media.Image, 2)]
    [InlineData(true, Media.Audio, 3)]
    [InlineData(true, Media.Video, 4)]
    [InlineData(true, (Media)9, null)]
    [InlineData(false, Media.Video, 1)]
    public void Testers_choose_the_media(bool isForTesters, Media filter, int? expected)
    {
        Unanswered = [Question(1), Question(2, media: 1)];
        Spent = [Question(3, media: 2)];
        Answered = [Question(4, media: 3)];
        // For testers the filter searches the pools in turn, for others it is ignored; media 1, 2
        // and 3 answer to Image, Audio and Video.
        var selector = new QuestionSelector(new GivenNumbers(), new Log(), isForTesters);
        Assert.Equal(expected, selector.GetQuestion(Draw() with { Filter = filter })?.QuestionMasterID);
    }

    [Fact]
    public void A_question_that_came_twice_stays_once_at_the_end()
    {
        Unanswered = [Question(1), Question(2), Question(1), Question(3), Question(2)];
        var bank = FilteredQuestionsBank.CreateForNormalRound(game, "Sport", new Log());
        // The result fits taking a doubled question out and putting it at the end once, one after
        // the other: 1 leaves 2,3,2,1, then 2 leaves 3,1,2. The game and the bank share this list.
        Assert.Equal([3, 1, 2], bank.Unanswered.Ids());
        Assert.Same(Unanswered, bank.Unanswered);
    }

    [Fact]
    public void The_final_round_asks_only_what_its_two_buttons_can_answer()
    {
        var ada = new Player { UserId = 1, AnsweredFinalRoundQuestions = [Question(1), Question(8, answer: "D")] };
        var ben = new Player { UserId = 2, AnsweredFinalRoundQuestions = [Question(1), Question(2)] };
        game.Players = [ada, ben];
        game.CurrentPlayer = ada;
        game.UnansweredFinalRoundQuestions = [Question(1), Question(2), Question(3, answer: "C"), Question(4, answer: "B"), Question(5, answer: "b")];
        game.SpentFinalRoundQuestions = [Question(6, answer: "D"), Question(7)];
        var bank = FilteredQuestionsBank.CreateForFinalRound(game, new Log());
        // The answers C and small b drop out, and so does question 1, which the current player has
        // answered. Question 2 stays, as Ben alone had it.
        Assert.Equal([2, 4], bank.Unanswered.Ids());
        Assert.Equal([7], bank.Spent.Ids());
        Assert.Equal([1, 2], bank.Answered.Ids());
        // The bank filters without touching the game's own list, which keeps its five.
        Assert.Equal(5, game.UnansweredFinalRoundQuestions.Count);
    }

    [Fact]
    public void A_category_that_runs_dry_goes_on_with_what_it_has_asked()
    {
        Unanswered = [Question(1, "3"), Question(2, "1")];
        Spent = [Question(3, "3")];
        var selector = Selector();
        // No answered pool is set up; a move has to create it, since the fourth turn draws from
        // it.
        var moves = new GameModelOperations(selector, new Log());
        var sources = new List<string>();
        var asked = new List<int>();
        for (var turn = 0; turn < 5; turn++)
        {
            selector.SetAlternativeAgeGroups(ADULT);
            var question = selector.GetQuestion(Draw())!;
            moves.MoveQuestionToAnswered(game, question, "Sport");
            asked.Add(question.QuestionMasterID);
            sources.Add(selector.LastQuestionGotFrom);
        }
        // The own age's spent questions come before another age's unanswered ones: 3 is asked
        // before 2, which is for age 1. After that, what was answered comes back, beginning with
        // 1.
        Assert.Equal([1, 3, 2, 1, 1], asked);
        Assert.Equal(["unanswered", "spentMinusAnswered", "unanswered", "answered", "answered"], sources);
    }
}
