/*
 * Plays one ring question at a time and checks how answers, assists, the clock and the verdict
 * behave. The table tests build a RingTable around a question, act on it by tap, drag or key, let
 * time pass with Advance or Until, and then read the record or the views, often on device 1 to
 * prove that a change made on device 0 has got there. Some call the model directly, for input that
 * comes late or past the views. Others need no table: they drive one widget in a bare scene, or
 * the colour parser alone.
 */
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Play;
using Quillory.Questions;
using Quillory.Rings;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Tests.Rings;

public sealed class RingAnswerTests
{
    [Fact]
    public void Only_as_many_options_as_are_right_can_be_locked_in()
    {
        using var table = new RingTable<RingMultipleChoiceTextView>(RingQuestionStages.ChooseAll, devices: 2);
        UIRingAnswerButton Option(string text, int device = 0) => table.All<UIRingAnswerButton>(device).Single(button => button.answer == text);
        // The key opens at exactly three choices. Koala and Sloth are too few, Panda makes three,
        // Wombat is a fourth and closes it again, and the second tap on Sloth takes that one back,
        // which leaves three.
        foreach (var (text, canSubmit) in new[] { ("Koala", false), ("Sloth", false), ("Panda", true), ("Wombat", false), ("Sloth", true) })
        {
            table.Tap(Option(text));
            Assert.Equal((canSubmit, canSubmit), (table.CanSubmit(), table.CanSubmit(1)));
        }
        // Read on device 1 although the taps were made on device 0, so the choice must have
        // travelled. The comparison is ordered.
        Assert.Equal(["Koala", "Panda", "Wombat"], table.Get<RingMultipleChoiceTextModel>(1).RingData!.SelectedAnswer);

        // Who doesn't hold the turn changes nothing.
        table.Tap(Option("Panda", 1), device: 1);
        Assert.True(table.RefusesTaps(1));
        Assert.Equal(RingOptionButton.State.Selected, Option("Panda", 1).CurrentState);

        table.Submit();
        table.Tap(Option("Panda"));
        // What was on its way when the answer was locked in, and what is meant for a question that nobody was asked.
        table.Get<RingMultipleChoiceTextModel>().SelectAnswer(1, "Panda");
        table.Get<RingSingleChoiceTextModel>().SelectAnswer(1, "Panda");
        table.Get<RingSliderRangeModel>().UpdateSliderValue(1, 3);
        Assert.Equal(["Koala", "Panda", "Wombat"], table.Get<RingMultipleChoiceTextModel>().RingData!.SelectedAnswer);
        table.Until(() => table.Get<QuestionResultOverlayView>(1).IsVisible, atMost: 9);
        // One of each outcome, read on the device that only looked on: chosen and right, chosen
        // and wrong, and not chosen at the end.
        Assert.Equal(
            [RingOptionButton.State.Correct, RingOptionButton.State.Incorrect, RingOptionButton.State.NotIntractable],
            new[] { "Koala", "Panda", "Sloth" }.Select(text => Option(text, 1).CurrentState));
    }

    [Fact]
    public void Half_of_the_wrong_options_go_and_with_them_the_choice()
    {
        using var table = new RingTable<RingSingleChoiceTextView>(RingQuestionStages.ChooseOne);
        var record = table.Get<RingSingleChoiceTextModel>();
        table.Tap(table.All<UIAssist>().Single(assist => assist.Type == Constants.ASSIST_HALFHALF));
        // The query is lazy: each use below looks at the buttons again, so it tells what is hidden
        // at that moment.
        var hidden = table.All<UIRingAnswerButton>().Where(button => button.CurrentState is RingOptionButton.State.Hidden).Select(button => button.answer);
        // The record decides which options go and the view has to hide the same ones. Both are
        // sorted because their order doesn't matter here.
        Assert.Equal(record.RingData!.RemoveFiftyFiftyAssistAnswer.Order(), hidden.Order());
        Assert.Equal(2, hidden.Count());
        // A tap that was on its way.
        record.SelectAnswer(1, hidden.First());
        table.Advance(0.4);
        // Null and empty both count as no choice. The call above named a removed option, so the
        // record must have turned it down.
        Assert.Equal("", record.RingData!.SelectedAnswer ?? "");
        // This option has to be among those left over; a tap on it shows that the question can
        // still be answered after the assist.
        table.Tap(table.All<UIRingAnswerButton>().Single(button => button.answer == "Scavengers"));
        Assert.True(table.CanSubmit());
    }

    [Fact]
    public void The_key_opens_with_the_clock_and_Enter_taps_it_once_somebody_has_moved_something()
    {
        // The first step may be the right one.
        Check<RingSliderRangeView>(RingQuestionStages.Slider, table => table.Tap(table.All<UISliderRange>().Single().HandleRect));
        Check<RingDragAndMatchView>(RingQuestionStages.Match, table => table.Drag(table.All<UIAnswerDrag>().First(), table.All<UIAnswerDrag>().Last()));

        static void Check<TView>(QuestionData.RingQuestionData question, Action<RingTable<TView>> move) where TView : RingQuestionBaseView, new()
        {
            using var table = new RingTable<TView>(question, devices: 2, ready: 0);
            // A table holds a model for each kind of ring question, so the one under test is found
            // by the key that the question carries.
            var model = table.Get<RingsModel>().Models.First(model => model.Type.Key == question.RingType);
            // Somebody wants to get past the intro.
            table.Until(() =>
            {
                // Enter is pressed only while the key is closed, so the loop itself never locks
                // anything in. It also ends on a lock-in, and then the next assertion fails at
                // once instead of the wait running out.
                if (!table.CanSubmit())
                    table.Press(Key.Enter);
                return table.CanSubmit() || model.State!.IsAnswersSelected;
            }, atMost: 9);
            Assert.Equal((false, true), (model.State!.IsAnswersSelected, table.Get<GameModel>().IsTurnTimeRunning));
            // Passes without a check for the match question, which has no slider.
            Assert.All(table.All<UISliderRange>(), slider => Assert.True(slider.HandleRect.Scale.X >= 1));
            // Nor does he lock in what nobody has touched, however long he tries.
            for (var press = 0; press < 5; press++, table.Advance(1))
                table.Press(Key.Enter);
            Assert.False(model.State.IsAnswersSelected);
            move(table);
            // Enter belongs to the key only after the move, and on both devices, although just one
            // of them made it.
            Assert.All(new[] { 0, 1 }, device => Assert.Equal([Key.Enter], table.All<UIRingLockInButtonAnimation>(device).Single().Shortcuts));
            table.Press(Key.Enter);
            table.Advance(0.1);
            Assert.True(model.State.IsAnswersSelected);
        }
    }

    [Fact]
    public void Enter_locks_in_what_was_moved_before_the_device_came_back()
    {
        // The value goes to the model through the before callback and not through a drag, so the
        // view has to learn from the record that something was moved. Without that, Enter would
        // stay without effect.
        Check<RingSliderRangeView>(RingQuestionStages.Slider, table => table.Get<RingSliderRangeModel>().UpdateSliderValue(1, 1525));
        Check<RingDragAndMatchView>(RingQuestionStages.Match, table => table.Get<RingDragAndMatchModel>().UpdateMatchOption(1, new() { ["Tiger"] = 0, ["Giraffe"] = 1, ["Kangaroo"] = 2, ["Sloth"] = 3 }));

        static void Check<TView>(QuestionData.RingQuestionData question, Action<RingTable<TView>> before) where TView : RingQuestionBaseView, new()
        {
            using var table = new RingTable<TView>(question, ready: 8, before: before);
            table.Press(Key.Enter);
            Assert.True(table.Get<RingsModel>().Models.First(model => model.Type.Key == question.RingType).State!.IsAnswersSelected);
        }
    }

    /// <summary>
    /// Rows with 13 agree with a clock of 15 seconds that has run for two whole ones of the 2.2
    /// after the tap. In the row with 15 the clock has not begun to run down.
    /// </summary>
    [Theory]
    [InlineData(0, 13)]
    [InlineData(1, 15)] // for the next question
    [InlineData(2, 13)]
    public void An_assist_works_until_the_sign_that_the_time_is_up(int assist, int secondsLeft)
    {
        using var table = new RingTable<RingSingleChoiceTextView>(RingQuestionStages.ChooseOne, devices: 2);
        table.Get<GameModel>().GameData!.TurnTimer = 1;
        // The assist has to fall into the short gap between zero on the clock and the sign. The
        // 0.2 seconds that follow move into that gap without reaching its end.
        table.Until(() => table.Get<GameModel>().TurnTime == 0, atMost: 2);
        table.Advance(0.2);
        table.Tap(table.All<UIAssist>().Single(key => key.Type == UsedAssists.Types[assist]));
        table.Advance(2.2);
        for (var device = 0; device < 2; device++)
            Assert.Equal((false, secondsLeft), (table.Get<TimesUpView>(device).IsVisible, table.Get<GameModel>(device).TurnTime));
    }

    [Fact]
    public void Behind_the_sign_no_assist_is_given_and_none_is_lost()
    {
        using var table = new RingTable<RingSingleChoiceTextView>(RingQuestionStages.ChooseOne);
        var side = table.Get<GameModel>().GameData!.CurrentPlayer;
        // ToList copies the amounts now. A lazy query would be read only at the comparison and
        // would then always equal itself.
        var held = side.Assists.Select(assist => assist.Amount).ToList();
        table.Get<GameModel>().GameData!.TurnTimer = 1;
        table.Until(() => table.Get<TimesUpView>().IsVisible, atMost: 5);
        var model = table.Get<RingSingleChoiceTextModel>();
        // The three calls go to the model, past the views, so it is the model that must refuse
        // them while the sign is up.
        table.Do(() =>
        {
            model.SelectExtraTimeAssist(1);
            model.SelectSkipAssist(1);
            model.SelectFiftyFiftyAssist(1);
        });
        table.Advance(1);
        Assert.Equal(held, side.Assists.Select(assist => assist.Amount));
        Assert.Equal((true, 0), (table.Get<TimesUpView>().IsVisible, table.Get<GameModel>().TurnTime));
    }

    [Fact]
    public void Who_has_missed_the_colours_reads_them_in_the_result()
    {
        using var table = new RingTable<RingMultipleChoiceImagesView>(RingQuestionStages.Colours);
        // The last three options have to be wrong ones, since the check at the end takes the first
        // three as the right ones.
        foreach (var wrong in RingQuestionStages.Colours.Options.TakeLast(3))
            table.Tap(table.All<UIRingImageButton>().Single(swatch => swatch.answer == wrong));
        table.Submit();
        var words = table.Get<QuestionResultOverlayView>();
        table.Until(() => words.InputActive, atMost: 12);
        var shown = words.FindBelow<Box>().Where(box => box.IsShownInScene).Select(box => box.Colour).ToList();
        // A right colour must be readable and shown in some visible box of the result. An option
        // from the fourth on must not be shown, even though the player chose it.
        Assert.All(RingQuestionStages.Colours.Options.Index(), option => Assert.Equal(option.Index < 3, HtmlColour.TryParse(option.Item, out var colour) && shown.Contains(colour)));
    }

    [Fact]
    public void A_colour_begins_its_next_question_without_the_light_of_the_last()
    {
        using var device = new TestDevice();
        using var running = device.Scene.Enter();
        var swatch = device.Scene.Root.Add(new UIRingImageButton("0"));
        swatch.Init("red", isCorrectAnswer: false);
        var verdict = swatch.AnimateWrongAnswer();
        device.Scene.AdvanceBy(1);
        // The animation is stopped before the swatch is used again, so whatever light it has left
        // by then must be cleared by the second Init.
        verdict.Kill();
        swatch.Init("blue", isCorrectAnswer: false);
        // A box may keep its shadow in the colour of a wrong answer as long as its alpha is zero.
        Assert.DoesNotContain(swatch.FindBelow<Box>(), box => box is { Shadow.Colour: var light, Alpha: > 0 } && light == Palette.Wrong);
    }

    /// <summary>
    /// A value on a mark belongs to the step below it: 20 reads as 10-20, and only 20.5 reads as
    /// 20-30. Zero has no step below and falls into the first.
    /// </summary>
    [Theory]
    [InlineData(0, "0-10")]
    [InlineData(15, "10-20")]
    [InlineData(20, "10-20")]
    [InlineData(20.5, "20-30")]
    [InlineData(100, "90-100")]
    public void The_slider_names_the_step_that_it_stands_in(float value, string step)
    {
        using var device = new TestDevice();
        using var running = device.Scene.Enter();
        var slider = device.Scene.Root.Add(new UISliderRange());
        // Eleven marks, 0 to 100 in tens, make ten steps.
        slider.Init([.. Enumerable.Range(0, 11).Select(part => part * 10.0)], 35);
        slider.SliderValue = value;
        Assert.Equal(step, slider.IntervalText);
    }

    /// <summary>
    /// The marks are 50 apart from 1300 on, and 1492 is right. Place 3.9 becomes 3.91, about 1495,
    /// inside 1450-1500. Place 4 becomes 4.01, just past 1500, and so falls into the next step.
    /// Null leaves the handle where it began, in the first step.
    /// </summary>
    [Theory]
    [InlineData(3.9f, "1450-1500", "Correct!")]
    [InlineData(4f, "1500-1550", "Wrong!")]
    [InlineData(null, "1300-1350", "Wrong!")]
    public void The_step_that_is_read_is_the_step_that_is_judged(float? marks, string step, string verdict)
    {
        using var table = new RingTable<RingSliderRangeView>(RingQuestionStages.Slider, ready: 7);
        var slider = table.All<UISliderRange>().Single();
        if (marks is { } place)
        {
            var (from, to) = (slider.ScaleMeterList[0].CentreOnScreen.X, slider.ScaleMeterList[^1].CentreOnScreen.X);
            // The 8 is the number of steps between the outer marks and must fit the scale of the
            // question. The extra 0.01 carries the handle over a mark, because a value right on it
            // would still count for the step below.
            table.Drag(slider.HandleRect, slider.HandleRect.CentreOnScreen with { X = from + (to - from) * (place + 0.01f) / 8 });
        }
        Assert.Equal(step, slider.IntervalText);
        table.Submit();
        table.Until(() => table.Locked() == verdict, atMost: 8);
        // The right value is shown after either verdict.
        Assert.Equal("1492", slider.AnswerText);
    }

    /// <summary>
    /// The third number is the right one, picked by Answer = [2]. Untouched, the first scale stands
    /// in 10-20, which holds 12. On the second, 0.3 is itself a mark, so 0.25 and 0.35 both win
    /// from either side of it. On the last, 1 is the end of the scale and belongs to 0.9-1.
    /// </summary>
    [Theory]
    [InlineData("10 50 12 10", null)]
    [InlineData("0 1 0.3 0.1", 0.35f)]
    [InlineData("0 1 0.3 0.1", 0.25f)]
    [InlineData("0 1 1 0.1", 0.95f)]
    public void A_step_with_the_right_value_wins_however_the_time_ends(string scale, float? value)
    {
        using var table = new RingTable<RingSliderRangeView>(
            new QuestionData.RingQuestionData { RingType = "SliderRange", Question = "How many?", Options = [.. scale.Split(' ')], Answer = [2] }, ready: 7);
        if (value is { } moved)
            table.Get<RingSliderRangeModel>().UpdateSliderValue(1, moved);
        // As when the time runs out: nobody has tapped the key.
        table.Views[0].Scene.Post(() => table.Get<RingSliderRangeModel>().SubmitAnswer(1));
        table.Until(() => table.Locked() == "Correct!", atMost: 8);
    }

    /// <summary>
    /// Short forms double each digit, so F80 becomes FF8800. A fourth digit or pair is the alpha,
    /// which the web writes last and the expected number holds first: #F808 gives 88FF8800. Without
    /// it the colour is opaque. Five digits, an unknown word and empty text give no colour.
    /// </summary>
    [Theory]
    [InlineData("#1FA34A", 0xFF1FA34A)]
    [InlineData("#F80", 0xFFFF8800)]
    [InlineData("#F808", 0x88FF8800)]
    [InlineData("#FF880080", 0x80FF8800)]
    [InlineData("lightblue", 0xFFADD8E6)]
    [InlineData("#12345", null)]
    [InlineData("window", null)]
    [InlineData("", null)]
    public void Colours_are_read_as_on_a_web_page(string text, uint? argb) =>
        Assert.Equal(argb is { } colour ? new SKColor(colour) : null, HtmlColour.TryParse(text, out var parsed) ? parsed : (SKColor?)null);

    [Theory]
    [InlineData(20, Constants.NEXT_QUESTION)]
    [InlineData(0, Constants.NEXT_PLAYERS_TURN)]
    public void A_right_answer_in_the_last_moment_leads_to_the_next_side(int secondsLeft, string next)
    {
        using var table = new RingTable<RingSingleChoiceTextView>(RingQuestionStages.ChooseOne, devices: 2);
        var question = RingQuestionStages.ChooseOne;
        table.Tap(table.All<UIRingAnswerButton>().Single(button => button.answer == question.Options[question.Answer[0]]));
        // Set after the choice and before the lock-in, so the time left at the lock-in decides:
        // with 20 seconds the same side is offered another question, with 0 the turn passes on.
        table.Get<GameModel>().GameData!.TurnTimer = secondsLeft;
        table.Submit();
        for (var device = 0; device < 2; device++)
        {
            var words = table.Get<QuestionResultOverlayView>(device);
            table.Until(() => words.InputActive, atMost: 12);
            Assert.Equal(table.Get<Localisation>(device).Text(next), words.FindBelow<PushButton>().Single(key => key.Name == "Next").Text!.Value, ignoreCase: true);
        }
    }
}
