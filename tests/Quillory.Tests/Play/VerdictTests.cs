/*
 * Plays whole turns on simulated tables, cuts a seat off at a chosen moment and checks points,
 * rings, turn and round afterwards. The tests of plain and of ring answers go through Interrupted,
 * which cuts, returns and moves on to the next turn, and they log one line of standing per case;
 * the cases share one game, so each builds on the score and turn left by the one before. Interrupt
 * does the cutting itself and leaves the wait for the return to its caller. The test with two
 * devices compares the standing of host and guest after they go on together.
 */
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Finale;
using Quillory.Home;
using Quillory.Play;
using Quillory.Questions;
using Quillory.Rings;
using Quillory.Shell;

namespace Quillory.Tests.Play;

/// <summary>The app is killed or closed, or loses its room, between an answer and the next turn: what was decided counts once, and for the side that answered.</summary>
public sealed class VerdictTests
{
    private enum Cut { Killed, Closed, LostRoom }

    [Fact]
    public async Task An_answer_counts_once()
    {
        await using var table = await ForPoints();
        var seat = table.Host;
        var time = seat.Game.TurnTimer;
        // No answer has been given yet, so the turn must come back with the time it had.
        Interrupt(table, seat, Cut.LostRoom);
        seat.WaitFor<SelectQuestionView>(20);
        Assert.Equal(time, seat.Game.TurnTimer);

        var log = new List<string>();
        // Seconds from the tap on the answer: before the verdict, at it, while it is read; and, without them, on the way from there.
        foreach (var (isRight, moment, cut) in new (bool, double?, Cut)[]
            { (false, 0.5, Cut.Closed), (false, 1.1, Cut.Killed), (true, 1.1, Cut.Killed), (false, 5, Cut.LostRoom), (false, null, Cut.Killed) })
        {
            table.Advance(9);
            seat.Tap(seat.Game.Categories[log.Count].Category);
            seat.WaitFor<QuestionView>(20);
            table.Advance(5);
            var question = seat.Game.CurrentQuestion!;
            // Read from the left: a button matches if its being the correct one equals isRight, so
            // false finds the first wrong button.
            seat.Device.Tap(seat.Get<QuestionView>().FindBelow<UIAnswerButton>().First(button => button.ButtonName == question.CorrectAnswer == isRight));
            if (moment is null)
                seat.GoOn();
            log.Add(Interrupted(table, seat, moment ?? 0, cut));
        }
        // A right answer brings 100 and keeps the turn, a wrong one costs 50 and passes it: Ada
        // goes from -50 to 50 and stays, then falls to 0 and Ben is next. An answer counted twice
        // would show as a doubled step.
        Assert.Equal(
        [
            "-50 0, Ben in round 1", "-50 -50, Ada in round 2 after the standings", "50 -50, Ada in round 2", "0 -50, Ben in round 2", "0 -100, Ada in round 3 after the standings",
        ], log);
        // Splitting at the event's name gives one piece more than there are events, hence the
        // minus one.
        Assert.Equal(log.Count, table.Events.Split("question_answered").Length - 1);
    }

    [Fact]
    public async Task A_ring_question_counts_once()
    {
        await using var table = await ForPoints();
        var seat = table.Host;
        var log = new List<string>();
        foreach (var (isRight, isLate, moment, cut) in new (bool, bool, double, Cut)[]
            { (false, false, 1, Cut.Killed), (true, true, 4, Cut.Killed), (true, false, 4, Cut.LostRoom), (false, false, 5, Cut.LostRoom), (true, true, 0, Cut.LostRoom) })
        {
            table.Advance(10);
            AskForRing(table, seat, log.Count);
            SelectAnswer(table, seat, isRight);
            if (isLate)
            {
                seat.Game.TurnTimer = 1;
                table.Until(() => seat.Get<TimesUpView>().InputActive, 8, "The end of the time");
                table.Advance(2);
                seat.Do(seat.Get<TimesUpView>().CloseView);
            }
            else
                seat.Tap("LockIn");
            // Kept in a local because the rings in the next line must be counted after the
            // interruption.
            var standing = Interrupted(table, seat, moment, cut);
            log.Add($"{string.Join(" ", seat.Game.Players.Select(side => side.CollectedRings.Count))} rings, {standing}");
        }
        // A right ring answer brings a ring and 300. If the time ran out on it, it still counts
        // but the turn passes, as in the second entry; locked in, as in the third, it lets Ada
        // keep the turn.
        Assert.Equal(
        [
            "0 0 rings, -50 0, Ben in round 1", "0 1 rings, -50 300, Ada in round 2 after the standings", "1 1 rings, 250 300, Ada in round 2",
            "1 1 rings, 200 300, Ben in round 2", "1 2 rings, 200 600, Ada in round 3 after the standings",
        ], log);
        Assert.Equal(log.Count, table.Events.Split("question_answered").Length - 1);
    }

    [Fact]
    public async Task An_attempt_at_the_final_round_counts_once()
    {
        await using var table = await ForPoints();
        var seat = table.Host;
        var ada = seat.Game.CurrentPlayer.UserId;
        // Leaves Ada one ring short of the target and without orange, so the orange question asked
        // below can open the final round.
        foreach (var colour in new[] { Constants.RING_RED, Constants.RING_PURPLE, Constants.RING_BLUE, Constants.RING_GREEN, Constants.RING_YELLOW }.Take(seat.Game.TargetedRings - 1))
            seat.Do(() => seat.Get<GameModel>().AddRingCollected(ada, colour));
        table.Advance(10);
        AskForRing(table, seat, seat.Game.Categories.FindIndex(category => category.CategoryColor == Constants.COLOR_ORANGE));
        SelectAnswer(table, seat, isRight: true);
        seat.Tap("LockIn");
        table.Advance(4);
        Interrupt(table, seat, Cut.LostRoom);
        seat.GoOn(atMost: 40);
        // And again in the moment in which the attempt begins.
        table.Until(() => seat.Get<FinalRoundModel>().FinalRoundData is not null, 40, "The final round");
        Interrupt(table, seat, Cut.Killed);
        seat.WaitFor<FinalRoundQuestionView>(40);
        table.Advance(12);

        var time = seat.Get<FinalRoundModel>().FinalRoundData!.TotalTime;
        Interrupt(table, seat, Cut.Killed);
        seat.WaitFor<FinalRoundQuestionView>(20);
        var round = seat.Get<FinalRoundModel>().FinalRoundData!;
        Assert.Equal((ada, 1), (seat.Game.CurrentPlayer.UserId, seat.Game.CurrentPlayer.FinalRoundAttempts));
        // TotalTime runs down. It may come back at most one second lower or five higher than
        // before the cut, so being killed gains little time.
        Assert.InRange(round.TotalTime, time - 1, time + 5);

        table.Advance(4);
        round = seat.Get<FinalRoundModel>().FinalRoundData!;
        round.TotalTime = 1;
        table.Until(() => seat.Get<TimesUpView>().InputActive, 8, "The end of the time");
        table.Advance(2);
        seat.Do(seat.Get<TimesUpView>().CloseView);
        table.Advance(0.1);
        // The cut falls a tenth of a second after the closing, and the failed attempt must still
        // pass the turn on.
        Interrupt(table, seat, Cut.Killed);
        seat.WaitFor<SelectQuestionView>(20);
        Assert.NotEqual(ada, seat.Game.CurrentPlayer.UserId);
    }

    [Fact]
    public async Task Host_and_guest_go_on_together_whoever_was_away()
    {
        await using var table = await AppTable.AtFirstTurn(devices: 2);
        var (host, guest) = (table.Seats[0], table.Seats[1]);
        foreach (var seat in table.Seats)
            seat.Do(() => seat.Game.Players.ForEach(side => side.BoardType = Board.Type.Physical));

        void Answer(int category)
        {
            table.Advance(9);
            host.Tap(host.Game.Categories[category].Category);
            table.WaitForAll<QuestionView>(20);
            table.Advance(5);
            // Picks a wrong answer whatever the question: B if A is right, otherwise A. The
            // callers rely on this when they expect the right answer to be named.
            host.Tap(host.Game.CurrentQuestion!.CorrectAnswer == "A" ? "B" : "A");
        }

        void ReadWords(bool isRight)
        {
            table.Until(() => table.Seats.All(seat => seat.Sees("Next")), 25, "The words");
            // After a wrong answer they name the right one.
            Assert.All(table.Seats, seat => Assert.Equal(!isRight, seat.Scene.Root.FindBelow<AnswerPopup>().Single(popup => popup.IsVisible)
                .FindBelow<Text>().Any(text => text.IsShownInScene && text.Value == RightAnswer.Say(seat.Game.CurrentQuestion, seat.Get<Localisation>()))));
        }

        // The host alone taps; the guest has to follow by itself to the same view and the same
        // standing.
        void GoOnTo<T>(bool isRight = false) where T : UIView
        {
            ReadWords(isRight);
            table.Advance(3);
            host.Tap("Next");
            table.WaitForAll<T>();
            Assert.Equal(Standing(host), Standing(guest));
        }

        static string Standing(AppSeat seat) => $"{seat.Game.CurrentPlayer.Name} with {seat.Game.CurrentPlayer.CollectedRings.Count} in round {seat.Game.RoundsPlayed}";

        // The host is killed while the answer is read.
        Answer(0);
        table.Advance(2);
        host.Device.Restart(isKilled: true);
        host.Open();
        table.Until(() => host.Get<QuestionView>().InputActive, 25, "The return of the host");
        GoOnTo<SelectQuestionView>();

        // The guest is away when a ring question is judged, and the host while the words on it are read.
        table.Advance(9);
        AskForRing(table, host, 1);
        SelectAnswer(table, host, isRight: true);
        guest.LoseRoom();
        host.Tap("LockIn");
        table.Until(() => guest.Get<RingSingleChoiceTextView>().InputActive, 25, "The return of the guest");
        ReadWords(isRight: true);
        Interrupt(table, host, Cut.LostRoom);
        table.Until(() => host.Get<RingSingleChoiceTextView>().InputActive, 25, "The return of the host");
        GoOnTo<SelectQuestionView>(isRight: true);

        // And when the round ends.
        Answer(2);
        guest.LoseRoom();
        table.Advance(2);
        table.Until(() => guest.Get<QuestionView>().InputActive, 25, "The return of the guest");
        // The right ring answer kept the turn, so this wrong one closes the round, and the
        // standings come instead of a new choice.
        GoOnTo<LeaderboardView>();
    }

    private static Task<AppTable> ForPoints() => AppTable.AtFirstTurn(prepare: table => table.Host.IsForPoints = true);

    private static void AskForRing(AppTable table, AppSeat seat, int category)
    {
        // A turn may already stand in the ring view, as IsAtTurn allows for, and then needs no
        // tap.
        if (!seat.Get<SelectRingQuestionView>().InputActive)
            seat.Tap("RingQuestion");
        seat.WaitFor<SelectRingQuestionView>();
        table.Advance(2);
        seat.Get<RingsModel>().Force(RingType.SingleChoiceText);
        seat.Tap(seat.Game.Categories[category].Category);
        seat.WaitFor<RingSingleChoiceTextView>(20);
        table.Advance(8);
    }

    private static void SelectAnswer(AppTable table, AppSeat seat, bool isRight)
    {
        var question = seat.Get<RingSingleChoiceTextModel>().RingData!.RingData!;
        // A wrong choice is option 1 if 0 is right and option 0 otherwise, so two options are
        // enough.
        seat.Do(() => seat.Get<RingSingleChoiceTextController>().SelectAnswer(question.Options[isRight ? question.Answer[0] : question.Answer[0] == 0 ? 1 : 0]));
        table.Advance(1);
    }

    /// <summary>Comes back, and goes on to the next turn.</summary>
    /// <returns>The points of Ada and Ben, and whose turn it is.</returns>
    private static string Interrupted(AppTable table, AppSeat seat, double moment, Cut cut)
    {
        table.Advance(moment);
        Interrupt(table, seat, cut);
        // A finished round stops at the leaderboard, which therefore counts as the next turn until
        // it is continued below.
        bool IsAtTurn() => seat.Get<SelectQuestionView>().InputActive || seat.Get<SelectRingQuestionView>().InputActive || seat.Get<LeaderboardView>().InputActive;
        // Depending on the moment of the cut, the seat comes back to the words on the answer or
        // straight to a turn.
        table.Until(() => IsAtTurn() || seat.Sees("Next"), 40, "The way on");
        if (!IsAtTurn())
            seat.GoOn();
        table.Until(IsAtTurn, 12, "The next turn");
        var game = seat.Game;
        var standing = $"{string.Join(' ', game.Players.OrderBy(side => side.Name).Select(side => side.CollectedPoints))}, {game.CurrentPlayer.Name} in round {game.RoundsPlayed}";
        if (!seat.Get<LeaderboardView>().InputActive)
            return standing;
        table.Advance(4);
        seat.Tap("Button Continue");
        table.Until(() => !seat.Get<LeaderboardView>().IsVisible, 4, "The next round");
        return standing + " after the standings";
    }

    /// <summary>
    /// LostRoom returns once home is visible and a second has passed; the other two return right
    /// after the app is opened. Neither way waits for the game to come back, so callers must wait
    /// for the view they need.
    /// </summary>
    private static void Interrupt(AppTable table, AppSeat seat, Cut cut)
    {
        if (cut is Cut.LostRoom)
        {
            seat.LoseRoom();
            table.Until(() => seat.Get<HomeRegisteredView>().IsVisible, 2, "The loss");
            // What lay above the question takes its leave.
            table.Advance(1);
            return;
        }
        seat.Device.Restart(isKilled: cut is Cut.Killed);
        seat.Open();
    }
}
