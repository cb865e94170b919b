/*
 * Starts each activity from the debug options without a game being set up and checks that its
 * screen takes input. Every start but the first comes while another activity is still open, so the
 * test also covers the change from one to the next. At the end the first one is opened again and
 * left alone until the home screen returns.
 */
using Quillory.Bonuses;
using Quillory.DevTools;
using Quillory.Finale;
using Quillory.Home;
using Quillory.Rings;
using Quillory.Shell;

namespace Quillory.Tests.DevTools;

public sealed class ActivityTestViewTests
{
    [Fact]
    public async Task A_tester_plays_one_activity_after_the_other_without_a_game()
    {
        await using var table = await AppTable.Start();
        var seat = table.Seats[0];
        seat.Register();
        // Assigned inside Do below, which has to run before the table of activities reads its
        // methods.
        DebugOptions options = null!;
        seat.Do(() =>
        {
            options = new DebugOptions();
            seat.Get<UIStoryboard>().AddView(new ActivityTestView());
        });
        (Action Start, UIView Screen)[] activities =
        [
            (options.GrabBucksInitTest, seat.Get<BonusPointsGrabView>()), (options.JackpotInitTest, seat.Get<BonusJackpotView>()), (options.PitfallInitTest, seat.Get<BonusPitfallView>()),
            (options.QuizBombInitTest, seat.Get<BonusQuizBombView>()), (options.SpinWheelInitTest, seat.Get<BonusSpinWheelView>()), (options.FinalRoundTest, seat.Get<FinalRoundQuestionView>()),
            (options.DragAndMatchTest, seat.Get<RingDragAndMatchView>()), (options.DragAndOrderTest, seat.Get<RingDragAndOrderView>()), (options.MultipleChoiceImagesTest, seat.Get<RingMultipleChoiceImagesView>()),
            (options.MultipleChoiceTextTest, seat.Get<RingMultipleChoiceTextView>()), (options.SingleChoiceTextTest, seat.Get<RingSingleChoiceTextView>()), (options.SliderRangeTest, seat.Get<RingSliderRangeView>()),
        ];
        // Each while the one before still runs.
        foreach (var (start, screen) in activities)
            Open(start, screen);
        // This one ends by itself.
        Open(activities[0].Start, activities[0].Screen);
        // No further start interrupts this activity, so it has to run out and lead home within the
        // limit of 30.
        seat.WaitFor<HomeRegisteredView>(30);

        void Open(Action start, UIView screen)
        {
            seat.Do(start);
            // Waits up to 12 for the screen to take input. The name tells which of the activities
            // failed.
            table.Until(() => screen.InputActive, 12, screen.GetType().Name);
            // The screen must still take input after another 5, which shows that closing the
            // previous activity did not take the new one along.
            table.Advance(5);
            Assert.True(screen.InputActive, $"{screen.GetType().Name} has gone.");
        }
    }
}
