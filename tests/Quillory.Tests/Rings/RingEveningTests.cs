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
        await using var table = await AppTable.Start();
        var seat = table.Seats[0];
        seat.Register();
        seat.SetUpGame(("Ada", "Adult", "Pasko"), ("Ben", "Junior", "Fennick"));
        table.Advance(3);
        seat.Tap("Button Play");

        string Play(RingType type, int category, bool isRight) => PlayRing(table, seat, type, category, isRight);
        Assert.Equal(
            ["Ada won Green", "Ada lost", "Ben won Blue", "Ben lost", "Ada again lost", "Ben again lost"],
            [
                Play(RingType.SingleChoiceText, 0, isRight: true), Play(RingType.DragAndOrder, 1, isRight: false),
                Play(RingType.DragAndMatch, 2, isRight: true), Play(RingType.MultipleChoiceText, 3, isRight: false),
                Play(RingType.MultipleChoiceImages, 4, isRight: false), Play(RingType.SliderRange, 5, isRight: false),
            ]);
    }

    /// <summary>From the beginning of a turn to its next. Tells who played, whether for a second time, and how it went.</summary>
    private static string PlayRing(AppTable table, AppSeat seat, RingType type, int category, bool isRight)
    {
        table.Until(
            () => seat.Get<SelectQuestionView>().InputActive || seat.Get<SelectRingQuestionView>().InputActive || seat.Get<LeaderboardView>().InputActive, atMost: 25, "The next turn");
        table.Advance(4);
        if (seat.Get<LeaderboardView>().InputActive)
            seat.Tap("Button Continue");
        table.Advance(10);
        var isAgain = seat.Get<SelectRingQuestionView>().InputActive;
        if (!isAgain)
            seat.Tap("RingQuestion");
        seat.WaitFor<SelectRingQuestionView>();
        table.Advance(2);

        var rings = seat.Get<RingsModel>();
        var model = rings.Models.First(model => model.Type == type);
        rings.Force(type);
        var player = seat.Game.CurrentPlayer.UserId;
        seat.Tap(seat.Game.Categories[category].Category);
        table.Until(() => model.HasRingData, atMost: 20, type.View);
        table.Advance(8);
        seat.Do(() => Answer(seat, model.State!, isRight));
        table.Advance(1);
        seat.Tap("LockIn");
        table.Until(() => seat.Sees("Next"), atMost: 25, "The result");
        seat.Device.SavePicture($"RingWon-{type.Label}");
        table.Advance(1);
        seat.Tap("Next");

        var side = seat.Game.Players.Find(side => side.UserId == player)!;
        return side.Name + (isAgain ? " again" : "") + (side.IsSelectedRingQuestion ? " lost" : $" won {side.CollectedRings[^1].Color}");
    }

    private static void Answer(AppSeat seat, RingGameDataBase state, bool isRight)
    {
        var (options, answer) = (state.RingData!.Options, state.RingData.Answer[0]);
        // One right option is missing, and a wrong one there instead.
        var almost = options.Take(answer - 1).Append(options[^1]).ToList();
        switch (state)
        {
            case RingSingleChoiceTextData:
                seat.Get<RingSingleChoiceTextController>().SelectAnswer(isRight ? options[answer] : options[answer == 0 ? 1 : 0]);
                break;
            case RingMultipleChoiceTextData:
                almost.ForEach(seat.Get<RingMultipleChoiceTextController>().SelectAnswer);
                break;
            case RingMultipleChoiceImagesData:
                almost.ForEach(seat.Get<RingMultipleChoiceImagesController>().SelectAnswer);
                break;
            case RingSliderRangeData slider:
                seat.Get<RingSliderRangeController>().UpdateSliderValue((float)slider.Parts[0] + 0.1f);
                break;
            case RingDragAndOrderData:
                seat.Get<RingDragAndOrderController>().UpdateDropOption(options.Index().ToDictionary(option => option.Item, option => options.Count - 1 - option.Index));
                break;
            case RingDragAndMatchData match:
                seat.Get<RingDragAndMatchController>().UpdateMatchOption(
                    options.Take(4).Index().ToDictionary(item => item.Item, item => match.DropOptions!.IndexOf(options[item.Index + 4])));
                break;
        }
    }
}
