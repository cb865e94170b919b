/*
 * Plays ring questions through the screens of the app and checks who wins a ring, who keeps the
 * turn and what a skip or the end of the time does. PlayRing covers one turn: Ask waits for it and
 * brings up a question of the wanted kind, Answer enters a solution through the controller of that
 * kind, and then the answer is locked in and the outcome read from the side's data. Turns build on
 * each other, so a test depends on the order in which it plays them.
 */
using Quillory.Data;
using Quillory.Play;
using Quillory.Questions;
using Quillory.Rings;

namespace Quillory.Tests.Rings;

/// <summary>Ring questions in the whole app, from the choice of the ring to the next turn.</summary>
public sealed class RingEveningTests
{
    [Fact]
    public async Task Sides_win_rings_with_every_kind_and_try_again_after_a_loss()
    {
        await using var table = await AppTable.AtFirstTurn();
        var seat = table.Host;
        string Play(RingType type, int category, bool isRight) => PlayRing(table, seat, type, category, isRight);
        Assert.Equal(
            ["Ada won Green", "Ada lost", "Ben won Blue", "Ben lost", "Ada again lost", "Ben again lost"],
            [
                Play(RingType.SingleChoiceText, 0, isRight: true), Play(RingType.DragAndOrder, 1, isRight: false),
                Play(RingType.DragAndMatch, 2, isRight: true), Play(RingType.MultipleChoiceText, 3, isRight: false),
                Play(RingType.MultipleChoiceImages, 4, isRight: false), Play(RingType.SliderRange, 5, isRight: false),
            ]);
    }

    [Fact]
    public async Task A_skip_leads_to_another_choice_and_when_time_runs_out_what_stands_there_counts()
    {
        await using var table = await AppTable.AtFirstTurn();
        var seat = table.Host;
        Ask(table, seat, RingType.SingleChoiceText, 0);
        var ada = seat.Game.CurrentPlayer;
        // The skip spends the assist but leaves the side its turn, with neither a ring nor a right
        // answer counted.
        seat.Tap(Constants.ASSIST_SKIP);
        seat.WaitFor<SelectRingQuestionView>(15);
        Assert.Equal((ada.UserId, 0, 0), (seat.Game.CurrentPlayer.UserId, ada.CollectedRings.Count, ada.CorrectAnswers));
        Assert.Equal(0, seat.Game.CurrentPlayer.Assists[1].Amount);

        Ask(table, seat, RingType.SingleChoiceText, 1);
        // Chosen but not locked in: the end of the time has to submit it.
        seat.Do(() => Answer(seat, seat.Get<RingSingleChoiceTextModel>().State!, isRight: true));
        seat.Game.TurnTimer = 2;
        table.Until(() => seat.Get<TimesUpView>().InputActive, atMost: 8, "The end of the time");
        table.Advance(2);
        seat.Do(seat.Get<TimesUpView>().CloseView);
        table.Until(() => seat.Sees("Next"), atMost: 40, "The result");
        table.Advance(1);
        // The side is looked up by its id, since the turn has passed on by now and CurrentPlayer
        // is somebody else.
        Assert.Equal([Constants.RING_ORANGE], seat.Game.Players.Find(side => side.UserId == ada.UserId)!.CollectedRings.Select(ring => ring.Color));
        // The ring is won, but there is no time for another question.
        Assert.NotEqual(ada.UserId, seat.Game.CurrentPlayer.UserId);
    }

    /// <summary>From the beginning of a turn to its next. Tells who played, whether for a second time, and how it went.</summary>
    private static string PlayRing(AppTable table, AppSeat seat, RingType type, int category, bool isRight)
    {
        var isAgain = Ask(table, seat, type, category);
        // Read after Ask, because the turn may still be changing until the question is there.
        var player = seat.Game.CurrentPlayer.UserId;
        seat.Do(() => Answer(seat, StateOf(seat, type), isRight));
        table.Advance(1);
        seat.Tap("LockIn");
        table.Until(() => seat.Sees("Next"), atMost: 25, "The result");
        table.Advance(1);
        seat.Tap("Next");

        // Next may already have handed the turn on, so the side is found by the id kept from
        // before. If its ring question is still marked as selected it has lost; otherwise its
        // newest ring is the one just won.
        var side = seat.Game.Players.Find(side => side.UserId == player)!;
        return side.Name + (isAgain ? " again" : "") + (side.IsSelectedRingQuestion ? " lost" : $" won {side.CollectedRings[^1].Color}");
    }

    /// <summary>From the beginning of a turn until the answers are there.</summary>
    /// <returns>Whether the side had to try again.</returns>
    private static bool Ask(AppTable table, AppSeat seat, RingType type, int category)
    {
        // A turn can begin in three ways: with the choice of a question, directly with the choice
        // of a ring after a loss or a skip, or behind the leaderboard, which has to be closed
        // first.
        table.Until(
            () => seat.Get<SelectQuestionView>().InputActive || seat.Get<SelectRingQuestionView>().InputActive || seat.Get<LeaderboardView>().InputActive, atMost: 25, "The next turn");
        table.Advance(4);
        if (seat.Get<LeaderboardView>().InputActive)
            seat.Tap("Button Continue");
        table.Advance(10);
        // If the choice of a ring is already open, the side had no say in it, and there is no
        // "RingQuestion" key to tap.
        var isAgain = seat.Get<SelectRingQuestionView>().InputActive;
        if (!isAgain)
            seat.Tap("RingQuestion");
        seat.WaitFor<SelectRingQuestionView>();
        table.Advance(2);

        // The kind is forced before the category is tapped, because that tap brings the question.
        seat.Get<RingsModel>().Force(type);
        seat.Tap(seat.Game.Categories[category].Category);
        table.Until(() => seat.Get<RingsModel>().Models.First(model => model.Type == type).HasRingData, atMost: 20, type.View);
        table.Advance(8);
        return isAgain;
    }

    private static RingGameDataBase StateOf(AppSeat seat, RingType type) => seat.Get<RingsModel>().Models.First(model => model.Type == type).State!;

    private static void Answer(AppSeat seat, RingGameDataBase state, bool isRight)
    {
        // What the first answer number means depends on the kind: for single choice the index of
        // the right option, for multiple choice the count of right options, which stand first.
        var (options, answer) = (state.RingData!.Options, state.RingData.Answer[0]);
        // One right option is missing, and a wrong one there instead.
        var almost = options.Take(answer - 1).Append(options[^1]).ToList();
        switch (state)
        {
            case RingSingleChoiceTextData:
                // Only this case looks at isRight; the match below is answered right and the other
                // kinds wrong, so callers must pass a value that fits. The wrong option is the
                // first that isn't the answer: index 1 if the answer is 0, otherwise 0.
                seat.Get<RingSingleChoiceTextController>().SelectAnswer(isRight ? options[answer] : options[answer == 0 ? 1 : 0]);
                break;
            case RingMultipleChoiceTextData:
                almost.ForEach(seat.Get<RingMultipleChoiceTextController>().SelectAnswer);
                break;
            case RingMultipleChoiceImagesData:
                almost.ForEach(seat.Get<RingMultipleChoiceImagesController>().SelectAnswer);
                break;
            case RingSliderRangeData slider:
                // Just past the first mark, which is in the first step as long as steps are wider
                // than 0.1.
                seat.Get<RingSliderRangeController>().UpdateSliderValue((float)slider.Parts[0] + 0.1f);
                break;
            case RingDragAndOrderData:
                // The options stand in their right order, so this reverses them: with four, the
                // first goes to slot 3 and the last to slot 0.
                seat.Get<RingDragAndOrderController>().UpdateDropOption(options.Index().ToDictionary(option => option.Item, option => options.Count - 1 - option.Index));
                break;
            case RingDragAndMatchData match:
                // The partner of card i is option i + 4, and its slot is looked up among the
                // shuffled ones. IndexOf finds the first match only, so the partners must differ.
                seat.Get<RingDragAndMatchController>().UpdateMatchOption(
                    options.Take(4).Index().ToDictionary(item => item.Item, item => match.DropOptions!.IndexOf(options[item.Index + 4])));
                break;
        }
    }
}
