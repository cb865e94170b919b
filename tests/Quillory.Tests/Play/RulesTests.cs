/*
 * Checks the rules of scoring, assists, turn times and ranking. Most tests start a GameTable,
 * bring it to the point in question with Ask, Answer or Play, call the assist or rule on the model
 * and compare the numbers. The ranking test needs no table: it fills a new game by hand and passes
 * it to Ranking. Ada, Ben and Cleo are the sides in this order, and Ada begins.
 */
using Quillory.Data;
using Quillory.Play;

namespace Quillory.Tests.Play;

public sealed class RulesTests
{
    [Fact]
    public void Points_grow_with_every_right_answer_of_a_turn()
    {
        using var table = new GameTable(change: game => game.GameType = Quillory.Data.Game.Type.Points);
        table.Start();
        var totals = new List<int>();
        // The first right answer is worth 100, the second 200 and the third 300, which makes 600.
        // The wrong one takes 50 off.
        foreach (var isRight in new[] { true, true, true, false })
        {
            table.Play(isRight);
            totals.Add(table.Game.Players[0].CollectedPoints);
        }
        Assert.Equal([100, 300, 600, 550], totals);
    }

    [Fact]
    public void A_repeated_answer_repeats_the_first_verdict_and_scores_nothing()
    {
        using var table = new GameTable(change: game => game.GameType = Quillory.Data.Game.Type.Points);
        var verdicts = "";
        table.Model.OnCorrectAnswer += (_, _) => verdicts += "right ";
        table.Model.OnWrongAnswer += (_, _) => verdicts += "wrong ";
        table.Start();
        table.Play(false);
        // Play has judged this question as wrong and passed the turn to Ben. The right answer to
        // it must repeat that verdict, leave Ada at -50 and give Ben nothing.
        table.Answer(isRight: true);
        Assert.Equal("wrong wrong ", verdicts);
        Assert.Equal(("Ben", -50, 0), (table.Game.CurrentPlayer.Name, table.Game.Players[0].CollectedPoints, table.Game.CurrentPlayer.CollectedPoints));
    }

    [Fact]
    public void The_boost_before_a_question_gives_one_of_each_assist()
    {
        using var table = new GameTable();
        table.Start();
        table.Ask();
        // Each assist starts with one, so the boost makes two. The second question in the same
        // turn must not add another.
        table.Host.Do(table.Model.SetPreQuestionBoost);
        table.Answer(isRight: true);
        table.Play(true);
        Assert.Equal([2, 2, 2], table.Game.CurrentPlayer.Assists.Select(assist => assist.Amount));
    }

    [Fact]
    public void Extra_time_starts_a_stopped_countdown_again_and_only_one()
    {
        using var table = new GameTable();
        table.Start();
        table.Ask();
        // The 25 seconds of the turn have run out, so the countdown has stopped at 0.
        table.Advance(25.1);
        Assert.Equal((0, false), (table.Model.TurnTime, table.Model.IsTurnTimeRunning));
        table.Host.Do(table.Model.AssistExtraTime);
        table.Host.Do(table.Model.UpdateExtraTimeAssist);
        // The countdown runs again already, so this start must change nothing. The extra 15
        // seconds less 3 are 12; two countdowns would leave about 9.
        table.Host.Do(table.Model.StartTurnTimer);
        table.Advance(3.1);
        Assert.Equal((12, true, false), (table.Model.TurnTime, table.Model.IsTurnTimeRunning, table.Model.IsAssistAvailable(Constants.ASSIST_EXTRA_TIME)));
    }

    [Fact]
    public void A_skipped_question_counts_as_asked()
    {
        using var table = new GameTable(questions: 2);
        table.Start();
        table.Ask();
        var skipped = table.Game.CurrentQuestion!.QuestionMasterID;
        table.Host.Do(table.Model.AssistSkip);
        // This call uses up the assist, so that its amount, at index 1, falls from one to zero.
        table.Host.Do(table.Model.UpdateSkipAssist);
        table.Ask();
        Assert.NotEqual(skipped, table.Game.CurrentQuestion!.QuestionMasterID);
        Assert.Equal(0, table.Game.CurrentPlayer.Assists[1].Amount);
    }

    [Theory]
    [InlineData("A")]
    [InlineData("C")]
    public void Fifty_fifty_leaves_the_right_answer(string right)
    {
        using var table = new GameTable();
        List<string> taken = [];
        table.Model.OnFiftyFiftyAssist += (letters, _) => taken.AddRange(letters);
        table.Start();
        table.Ask();
        // Set after Ask, because only then is there a question to change.
        table.Game.CurrentQuestion!.CorrectAnswer = right;
        // Each call gives two letters, so twenty calls give 40. That is enough for all three wrong
        // letters to turn up at least once.
        for (var i = 0; i < 20; i++)
            table.Host.Do(table.Model.AssistFiftyFifty);
        Assert.Equal(3, taken.Distinct().Count());
        Assert.DoesNotContain(right, taken);
        // Pairs of neighbours in the list come from the same call, and a call must not take one
        // letter twice.
        Assert.All(taken.Chunk(2), pair => Assert.NotEqual(pair[0], pair[1]));
    }

    [Theory]
    [InlineData(TurnTime.Type.Slow, false, 90)]
    [InlineData(TurnTime.Type.Fast, true, 37)]
    [InlineData(TurnTime.Type.Normal, false, 30)] // not configured
    [InlineData(TurnTime.Type.NoTimer, true, 30)] // the question's own 20
    public void A_turn_lasts_as_configured(TurnTime.Type type, bool hasExtraTime, int seconds)
    {
        using var table = new GameTable(change: game =>
        {
            game.TurnTimeType = type;
            // Only Ada gets the extra time, so a time carried over from another side would be
            // noticed.
            game.Players[0].IsAddExtraTime = hasExtraTime;
        });
        table.Start();
        table.Ask();
        Assert.Equal(seconds, table.Model.TurnTime);
        table.Answer(isRight: false);
        // Ben and Cleo miss as well, which brings the turn back to Ada.
        table.Play(false, false);
        table.Ask();
        // The first side's own time again, not the last one's.
        Assert.Equal(("Ada", seconds), (table.Game.CurrentPlayer.Name, table.Model.TurnTime));
    }

    /// <summary>
    /// The winner counts from 1, and 0 means nobody has won. In a Standard game the winner comes
    /// first even with the fewest rings. In the Points row Ada is marked as the winner, yet Ben,
    /// equal in points and right answers but with more rings, is expected before her.
    /// </summary>
    [Theory]
    [InlineData(Quillory.Data.Game.Type.Standard, 0, "Cleo Ben Ada")]
    [InlineData(Quillory.Data.Game.Type.Standard, 1, "Ada Cleo Ben")]
    [InlineData(Quillory.Data.Game.Type.Points, 1, "Ben Ada Cleo")]
    public void The_ranking_is_by_points_or_rings_then_by_right_answers(Quillory.Data.Game.Type type, int winner, string order)
    {
        var game = GameTable.NewGame();
        game.GameType = type;
        Set(game.Players[0], rings: 1, right: 1, points: 900);
        Set(game.Players[1], rings: 2, right: 1, points: 900);
        Set(game.Players[2], rings: 2, right: 2, points: 0);
        if (winner > 0)
            game.Players[winner - 1].IsFinalRoundWinner = true;
        var ranked = Ranking.Of(game, game.Winner, new Quillory.Engine.Scenes.Log());
        Assert.Equal(order, string.Join(' ', ranked.Select(side => side.Name)));
        // Two of three are 66.67 percent, and the fraction is cut off, not rounded.
        Assert.Equal(66, game.Players[2].AnsweredPercentage);

        static void Set(Player side, int rings, int right, int points)
        {
            (side.QuestionsPlayed, side.CorrectAnswers, side.CollectedPoints) = (3, right, points);
            // The colours are "0", "1" and so on, so no side has two rings of the same colour.
            side.CollectedRings.AddRange(Enumerable.Range(0, rings).Select(number => new Ring { Color = $"{number}" }));
        }
    }
}
