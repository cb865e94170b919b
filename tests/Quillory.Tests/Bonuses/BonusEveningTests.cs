/*
 * Plays whole turns on the host's device and checks how each bonus game leads on: to the question,
 * to a ring or to the next side. Choose brings the table to the choice of a question, forces one
 * bonus game and its outcome, taps a category and waits for the game's view. The test then plays
 * the bonus and usually answers the question wrongly, which ends the turn so that Choose can start
 * another. Other tests close the app, kill it or lose the room on the way.
 */
using Quillory.Bonuses;
using Quillory.Home;
using Quillory.Play;
using Quillory.Questions;
using Quillory.Rings;

namespace Quillory.Tests.Bonuses;

/// <summary>Bonus games where they belong: in the turns of a real game.</summary>
public sealed class BonusEveningTests
{
    [Fact]
    public async Task Wheel_and_bomb_come_before_the_question()
    {
        // Album and bonuses are set in the prepare step, before the table reaches its first turn.
        await using var table = await AppTable.AtFirstTurn(prepare: table => (table.Host.Album, table.Host.HasBonuses) = ("Bonuses", true));
        var seat = table.Host;

        var assists = Choose<SpinWheelModel, BonusSpinWheelView>(table, seat, 0, boosts => boosts.SpinTheWheelBoost = true, wheel => wheel.OverrideWinAssists = true);
        seat.Do(seat.Get<SpinWheelController>().PullLever);
        seat.WaitFor<QuestionView>(25);
        // Choose returned the count from before the wheel, so the difference is what the wheel
        // gave. The question is still the same side's, so both counts belong to one player.
        Assert.Equal(assists + 1, Assists(seat));
        Assert.False(seat.Get<BonusSpinWheelView>().IsVisible);
        seat.AnswerQuestion(isRight: false);

        // The forced loss takes the assists away, hence the 0 below whatever the side had before.
        Choose<QuizBombModel, BonusQuizBombView>(table, seat, 1, boosts => boosts.QuizBombBoost = true, bomb => bomb.OverrideLossAssists = true);
        seat.Do(seat.Get<QuizBombController>().BombTapped);
        seat.WaitFor<QuestionView>(20);
        Assert.Equal(0, Assists(seat));
        seat.AnswerQuestion(isRight: false);

        // No outcome is forced here, since skipping has to lead to the question without one.
        Choose<QuizBombModel, BonusQuizBombView>(table, seat, 2, boosts => boosts.QuizBombBoost = true, _ => { });
        seat.Tap("Bonus.QuizBombSkip");
        seat.WaitFor<QuestionView>(20);
        seat.AnswerQuestion(isRight: false);

        Choose<SpinWheelModel, BonusSpinWheelView>(table, seat, 3, boosts => boosts.SpinTheWheelBoost = true, wheel => wheel.OverrideWinGoToRing = true);
        seat.Do(seat.Get<SpinWheelController>().PullLever);
        // A ring won at the wheel sets this flag instead of showing the question.
        table.Until(() => seat.Game.GoToRingBonus, 25, "The way to a ring");
    }

    [Fact]
    public async Task The_trapdoor_ends_a_turn_or_leads_to_a_ring()
    {
        await using var table = await AppTable.AtFirstTurn(prepare: table => (table.Host.Album, table.Host.HasBonuses) = ("Pitfall", true));
        var seat = table.Host;

        // Kept before the answer, because CurrentPlayer changes as soon as the turn passes.
        var side = seat.Game.CurrentPlayer.UserId;
        Choose<PitfallModel, BonusPitfallView>(table, seat, 0, boosts => boosts.PitfallBoost = true, _ => { });
        // Picks a wrong answer: "B" if "A" is right, otherwise "A".
        seat.Tap(seat.Game.CurrentQuestion!.CorrectAnswer == "A" ? "B" : "A");
        table.Until(() => seat.Game.CurrentPlayer.UserId != side, 16, "The next side");

        Choose<PointsGrabModel, BonusPointsGrabView>(table, seat, 1, boosts => boosts.PointsGrabBoost = true, _ => { });
        seat.Do(() => seat.Get<PointsGrabController>().CollectCoin(1));
        table.Advance(1);
        // Read before the restart, as the models are asked for anew afterwards.
        var (left, total) = (seat.Get<PointsGrabModel>().GameData!.GameTime, seat.Get<PointsGrabModel>().GameData!.TotalCollectedPoints);
        // Closed and opened again, it goes on with what was there.
        seat.Device.Restart();
        seat.Open();
        seat.WaitFor<BonusPointsGrabView>(20);
        Assert.Equal(total, seat.Get<PointsGrabModel>().GameData!.TotalCollectedPoints);
        // The clock must go on from where it was: with 10 seconds left before the restart, 7 to 10
        // pass, but a clock that was set back to its full time fails.
        Assert.InRange(seat.Get<PointsGrabModel>().GameData!.GameTime, left - 3, left);
        seat.WaitFor<QuestionView>(40);
        seat.AnswerQuestion(isRight: false);

        Choose<PitfallModel, BonusPitfallView>(table, seat, 2, boosts => boosts.PitfallBoost = true, _ => { });
        // The seat drops to the home screen and has to find its way back to the same trapdoor,
        // where the right answer still leads to a ring.
        seat.LoseRoom();
        seat.WaitFor<HomeRegisteredView>();
        seat.WaitFor<BonusPitfallView>(20);
        table.Advance(3);
        seat.Tap(seat.Game.CurrentQuestion!.CorrectAnswer!);
        seat.WaitFor<SelectRingQuestionView>(20);
    }

    private static int Assists(AppSeat seat) => seat.Game.CurrentPlayer.Assists.Sum(assist => assist.Amount);

    /// <returns>The assists before the game.</returns>
    private static int Choose<TModel, TView>(AppTable table, AppSeat seat, int category, Action<BoostsModel> boost, Action<TModel> wish) where TModel : class where TView : BonusGameView
    {
        // A new turn may open with the leaderboard, which has to be left first. Either view counts
        // only once it takes input.
        table.Until(() => seat.Get<SelectQuestionView>().InputActive || seat.Get<LeaderboardView>().InputActive, 12, "The next turn");
        table.Advance(4);
        if (seat.Get<LeaderboardView>().InputActive)
            seat.Tap("Button Continue");
        seat.WaitFor<SelectQuestionView>();
        table.Advance(9);
        // Set when the turn is already under way and before the category is tapped, so the choice
        // applies to this turn's bonus.
        boost(seat.Get<BoostsModel>());
        wish(seat.Get<TModel>());
        // Must be read before the tap, since the bonus game may change the assists.
        var assists = Assists(seat);
        seat.Tap(seat.Game.Categories[category].Category);
        seat.WaitFor<TView>(20);
        table.Advance(3);
        seat.Device.SavePicture($"Bonuses-{typeof(TView).Name}");
        return assists;
    }

    [Fact]
    public async Task Won_points_outlive_the_app_that_is_killed_before_the_question()
    {
        await using var table = await AppTable.AtFirstTurn(prepare: table => (table.Host.IsForPoints, table.Host.HasBonuses) = (true, true));
        var seat = table.Host;
        Choose<BonusJackpotModel, BonusJackpotView>(table, seat, 0, boosts => boosts.JackpotBoost = true, jackpot => jackpot.OverrideWin = true);
        seat.Do(seat.Get<BonusJackpotModel>().StartSpin);
        table.Until(() => seat.Game.CurrentPlayer.CollectedPoints > 0, 20, "The points");
        var points = seat.Game.CurrentPlayer.CollectedPoints;
        // Killed after the points were credited but before the question. The seat must come back
        // to the question with the same sum, so the points are neither lost nor given twice.
        seat.Device.Restart(isKilled: true);
        seat.Open();
        seat.WaitFor<QuestionView>(30);
        Assert.Equal(points, seat.Game.CurrentPlayer.CollectedPoints);
    }
}
