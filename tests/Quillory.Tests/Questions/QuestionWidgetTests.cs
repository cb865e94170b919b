/*
 * Checks the small parts of the question screen one by one: clocks, assists, the reward pop, the
 * percentage bar, answer texts, rings and arrows. A test adds its widget to the root of one
 * device's scene, calls it directly and advances the scene to let its animation run. That scene
 * stays entered from the constructor to Dispose. Rules that need no scene, such as the part of the
 * ring that is spent or the wording of praise, are called as static methods.
 */
using Quillory.Data;
using Quillory.DevTools;
using Quillory.Engine.Nodes;
using Quillory.Play;
using Quillory.Questions;
using Quillory.Rings;
using Quillory.Shell;

namespace Quillory.Tests.Questions;

public sealed class QuestionWidgetTests : IDisposable
{
    private readonly TestDevice device = new();
    private readonly IDisposable running;

    public QuestionWidgetTests() => running = device.Scene.Enter();

    public void Dispose()
    {
        // The scene is left before its device goes away.
        running.Dispose();
        device.Dispose();
    }

    private T Add<T>(T node) where T : Node => device.Scene.Root.Add(node);

    /// <summary>
    /// The steps make the ring differ a little from the plain share: half of the time gives 0.493,
    /// not 0.5. Nothing left gives exactly 1, and more time than the total, as after extra time,
    /// gives 0 and not a negative part.
    /// </summary>
    [Theory]
    [InlineData(60, 60, 0)]
    [InlineData(60, 30, 0.493)]
    [InlineData(60, 12, 0.7905)]
    [InlineData(60, 15, 0.748)]
    [InlineData(30, 7, 0.7565)]
    [InlineData(60, 0, 1)]
    [InlineData(30, 42, 0)]
    public void The_ring_of_the_clock_burns_down_in_steps(int total, int left, float spent) =>
        Assert.Equal(spent, UIQuestionTimer.SpentPartOf(total, left), 4);

    /// <summary>
    /// From 60 seconds on, minutes are shown in the smaller font; below that two digits, with a
    /// leading zero. Flashing is on at 10 while the colour is still the default one, and at 5 both
    /// warn.
    /// </summary>
    [Theory]
    [InlineData(75, "1:15", false, false)]
    [InlineData(60, "1:00", false, false)]
    [InlineData(59, "59", false, false)]
    [InlineData(11, "11", false, false)]
    [InlineData(10, "10", false, true)]
    [InlineData(5, "05", true, true)]
    [InlineData(0, "00", true, true)]
    public void Digits_warn_and_flash_towards_the_end(int seconds, string digits, bool warns, bool flashes)
    {
        var timer = Add(new UIDigitalTimer());
        timer.UpdateTimer(seconds);
        Assert.Equal(
            (digits, seconds >= 60 ? timer.MinFontSize : timer.MaxFontSize, warns ? timer.OutOfTimeColor : timer.DefaultColor, flashes),
            (timer.Timer.Value, timer.Timer.FontSize, timer.Timer.Colour, timer.IsFlashing));
        // Also holds where nothing flashed. The digits must not stay half faded when the flashing
        // stops.
        timer.DisableFlashAnimation();
        Assert.Equal((false, 1f), (timer.IsFlashing, timer.Timer.Alpha));
    }

    [Fact]
    public void The_hourglass_gives_way_to_the_last_seconds()
    {
        var game = new SampleGame(device.Scene);
        game.Data.TurnTimeType = TurnTime.Type.Fast;
        // Gives the fast turn a total of 30 seconds, against which the fill below is measured.
        GlobalConfigFast(30);
        var timer = Add(new UIGameTimer());
        timer.Init(GameController.Instance);
        Assert.Equal(0, timer.Alpha);
        // The number appears at 10, not before, and each of the three times has its own colour.
        foreach (var (left, colour, countdown) in new[] { (20, UIGameTimer.FillYellow, null), (10, UIGameTimer.FillOrange, "10"), (9, UIGameTimer.FillRed, "9") })
        {
            timer.SetupTimer(left);
            Assert.Equal((colour, countdown), (timer.Colour, timer.Countdown));
        }
        // Time was added: the number goes at once, while the fill needs about a second to reach 15
        // / 30.
        timer.UpdatedTime(15);
        // The colour follows one tick behind the fill.
        Assert.Equal((UIGameTimer.FillRed, null), (timer.Colour, timer.Countdown));
        device.Scene.AdvanceBy(1.1);
        Assert.Equal(0.5f, timer.Fill, 3);
    }

    /// <summary>
    /// Replaces the whole table of fast times in the global configuration, which has to be loaded
    /// already.
    /// </summary>
    private static void GlobalConfigFast(int seconds) => Quillory.Backend.GlobalConfigModel.GlobalConfig!.TurnTimesConfig.FastTurnTimes = new() { ["3"] = seconds };

    [Fact]
    public void An_assist_without_stock_or_used_before_is_disabled()
    {
        var assists = Add(new UIAssists(() => { }, () => { }, () => { }));
        // Two ways to be disabled: nothing in stock although nobody asked for it, and asked for
        // although two are left. The amount is shown either way.
        assists.UpdateAssist(new Assist { Type = Constants.ASSIST_SKIP, Amount = 0 }, isDisabled: false);
        assists.UpdateAssist(new Assist { Type = Constants.ASSIST_HALFHALF, Amount = 2 }, isDisabled: true);
        assists.UpdateAssist(new Assist { Type = Constants.ASSIST_EXTRA_TIME, Amount = 1 }, isDisabled: false);
        UIAssist Get(string type) => assists.GetAssist(type)!;
        Assert.Equal((true, "0"), (Get(Constants.ASSIST_SKIP).isDisable, Get(Constants.ASSIST_SKIP).AmountText));
        Assert.Equal((true, "2"), (Get(Constants.ASSIST_HALFHALF).isDisable, Get(Constants.ASSIST_HALFHALF).AmountText));

        // Using the last one: it is celebrated, and ends disabled.
        var used = Get(Constants.ASSIST_EXTRA_TIME);
        // The amount falls to 0 before the celebration starts, so the widget has to end disabled
        // without another update.
        assists.UpdateAssist(new Assist { Type = Constants.ASSIST_EXTRA_TIME, Amount = 0 }, isDisabled: false);
        used.SetSelect();
        device.Scene.AdvanceBy(1);
        Assert.Equal((true, false), (used.isDisable, used.IsInteractable));
    }

    [Fact]
    public void A_second_pop_takes_the_place_of_the_first()
    {
        var pop = Add(new UIRewardAnimation());
        List<string> heard = [];
        pop.Animate(() => heard.Add("first"));
        device.Scene.AdvanceBy(1);
        pop.Animate(() => heard.Add("second"));
        // A pop takes between 2.4 and 2.7 seconds. By now the first would be long over, so its
        // callback is dropped, and the time counts from the second start.
        device.Scene.AdvanceBy(2.4);
        Assert.Empty(heard);
        device.Scene.AdvanceBy(0.3);
        Assert.Equal(["second"], heard);
        pop.Animate(() => heard.Add("third"));
        // A reset drops the callback too: "third" is never heard.
        pop.Reset();
        device.Scene.AdvanceBy(3);
        Assert.Single(heard);
    }

    [Fact]
    public void The_share_of_right_answers_counts_in_fives_and_then_by_one()
    {
        var bar = Add(new UIPercentageBar());
        bar.Set(73);
        List<string> shown = [];
        // Goes frame by frame and notes a text only when it changes, so that no step of the count
        // is missed.
        for (var frame = 0; frame < 180; frame++)
        {
            device.Scene.Advance(1 / 60.0);
            if (shown.LastOrDefault() != bar.Shown)
                shown.Add(bar.Shown);
        }
        // Fives from 0 to 70, as 75 would be too much, then single steps to 73.
        Assert.Equal([.. Enumerable.Range(0, 15).Select(step => $"{step * 5} %"), "71 %", "72 %", "73 %"], shown);
    }

    /// <summary>
    /// The team wording needs a right answer and a team, and even then not each variant has one: 3
    /// does, 5 does not.
    /// </summary>
    [Theory]
    [InlineData(true, Players.Type.Team, 3, "CORRECT_ANSWER_3_TEAM")]
    [InlineData(true, Players.Type.Team, 5, "CORRECT_ANSWER_5")]
    [InlineData(true, Players.Type.Individual, 3, "CORRECT_ANSWER_3")]
    [InlineData(false, Players.Type.Team, 3, "WRONG_ANSWER_3")]
    public void Praise_is_worded_for_who_hears_it(bool isCorrect, Players.Type players, int variant, string term) =>
        Assert.Equal(term, QuestionResultOverlayView.TermFor(isCorrect, players, variant));

    /// <summary>
    /// Joining the last two of three words would leave "In" alone, so that text stays as it is.
    /// With five words "cold" goes along.
    /// </summary>
    [Theory]
    [InlineData("In the afternoon", "In the afternoon")]
    [InlineData("On a very cold afternoon", "On a very cold\u00A0afternoon")]
    public void The_last_word_of_an_answer_takes_another_one_along_unless_that_leaves_one_alone(string answer, string expected)
    {
        var button = Add(new UIAnswerButton("A").At(0, 0).Size(620, 300));
        button.Init(answer, "B");
        Assert.Equal(expected, button.Answer.Value);
    }

    [Fact]
    public void Rings_fill_in_the_order_in_which_they_were_won()
    {
        var rings = Add(new UIRings(60));
        rings.UpdateEarnedRings(new Player { CollectedRings = [new Ring { Color = "green" }, new Ring { Color = Constants.RING_RED }] }, 3);
        var green = UIRings.GetColorFromString("GREEN");
        // Three rings are asked for, so three of the six places show. Two are filled in the order
        // won, the third keeps its inactive colour. Colour names match in any case.
        Assert.Equal([true, true, true, false, false, false], rings.Rings.Select(ring => ring.IsShown));
        Assert.Equal([(green, true), (UIRings.GetColorFromString("Red"), true), (rings.Rings[2].InactiveColor, false)], rings.Rings.Take(3).Select(ring => (ring.Colour, ring.IsActive)));
    }

    [Fact]
    public void Arrows_loop_silently_until_they_are_stopped()
    {
        var arrows = Add(new UIArrowsAnimation());
        // With -1 the arrows run until they are stopped, and no audio controller is needed. With 1
        // they end by themselves within two seconds.
        arrows.Animate(-1, null);
        device.Scene.AdvanceBy(5);
        Assert.True(arrows.IsAnimating);
        arrows.KillAnimation();
        Assert.False(arrows.IsAnimating);
        arrows.Animate(1, AudioController.Instance);
        device.Scene.AdvanceBy(2);
        Assert.False(arrows.IsAnimating);
    }
}
