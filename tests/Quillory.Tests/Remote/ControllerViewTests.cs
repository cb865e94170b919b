/*
 * Tests the pad on which a side answers from its own device instead of on the question screen.
 * Open seats the devices at a question, gives the turn to the second one and puts the pad over its
 * question screen through TakeUp. The tests then tap keys, read the pad as a short string through
 * Keys, and compare it with the host's data and looks. Open hands the table to the caller, so each
 * test has to dispose it.
 */
using Quillory.Data;
using Quillory.Online;
using Quillory.Questions;
using Quillory.Remote;
using Quillory.Shell;
using Quillory.Tests.Questions;

namespace Quillory.Tests.Remote;

public sealed class ControllerViewTests
{
    /// <summary>It is the turn of the second device, whose owner has taken up the pad.</summary>
    private static (QuestionTable Table, ControllerView Pad) Open(Action<GameData>? change = null, int devices = 2, Game.Type type = Game.Type.Points)
    {
        var table = new QuestionTable(devices, QuestionStages.Japan, game =>
        {
            game.CurrentPlayer = game.Players[1];
            change?.Invoke(game);
        }, type);
        // Names the same player to the room as CurrentPlayer does in the game data above; the
        // second device may answer only when it has the turn.
        table.Host.Get<PhotonModel>().SetTurnPlayerToRoom("device 2", 2);
        table.Advance(0.2);
        return (table, TakeUp(table.Screens[1], table));
    }

    private static ControllerView TakeUp(QuestionTable.Screen screen, QuestionTable table)
    {
        using (screen.Scene.Enter())
        {
            var pad = screen.Get<UIStoryboard>().AddView(new ControllerView());
            pad.SetUp();
            screen.LeadOut(pad);
            // The way back is set before the pad opens, so that its "QuestionScreen" key has a
            // target.
            pad.SegueToQuestionView.targetView = screen.View;
            new UISegue(screen.View).Perform(pad);
            table.Advance(2);
            return pad;
        }
    }

    /// <summary>
    /// One character for each key: '.' if hidden, 'o' without a verdict, otherwise the first letter
    /// of its state. "oCoI" thus means that the second key is right and the fourth was a wrong
    /// choice.
    /// </summary>
    private static string Keys(ControllerView pad) =>
        string.Concat(pad.FindBelow<UIControllerViewAnswerButton>().Select(key => key.IsHidden ? '.' : key.Shown is { } state ? state[0] : 'o'));

    /// <summary>
    /// The side starts with 950 points, gains 100 for the right answer B and loses 50 for D. After
    /// a wrong answer the right key is shown too.
    /// </summary>
    [Theory]
    [InlineData("B", "oCoo", 950 + 100)]
    [InlineData("D", "oCoI", 950 - 50)]
    public void A_tapped_key_answers_for_the_side_and_shows_the_verdict(string tapped, string verdict, int points)
    {
        var (table, pad) = Open();
        using var _ = table;
        Assert.Equal("oooo", Keys(pad));
        table.Screens[1].Tap(tapped);
        table.Until(() => Keys(pad) == verdict, atMost: 6);
        Assert.Equal(points, table.Host.Data.Players[1].CollectedPoints);
        table.Until(() => table.Host.Get<ExplanationView>().IsVisible, atMost: 10);
        table.Advance(1.5);
        table.Host.Tap("Next");
        table.Until(() => table.Screens[1].Next.InputActive && !pad.IsVisible, atMost: 3);
    }

    [Fact]
    public void Out_of_turn_a_key_only_says_so()
    {
        var (table, _) = Open(devices: 3);
        using var _ = table;
        var other = table.Screens[2];
        var pad = TakeUp(other, table);
        other.Tap("B");
        Assert.True(other.Get<NotYourTurnView>().IsVisible);
        table.Advance(2);
        // The tapped key shows no verdict, and the answers on the host all keep the same look, so
        // the tap was not passed on as an answer.
        Assert.Equal(("oooo", "DDDD"), (Keys(pad), table.Host.Looks));
    }

    [Fact]
    public void Assists_work_as_on_the_question_screen()
    {
        var (table, pad) = Open();
        using var _ = table;
        var ben = table.Screens[1];
        ben.Tap(Constants.ASSIST_HALFHALF);
        table.Advance(3);
        var keys = Keys(pad);
        // Two keys are gone, the right one at index 1 is not among them, and the assist is used
        // up.
        Assert.Equal((2, 'o', 0), (keys.Count(key => key == '.'), keys[1], ben.Data.CurrentPlayer.Assists[2].Amount));
        // The host must hide the same two answers, not just two of its own choosing.
        Assert.Equal(keys.Select(key => key == '.'), table.Host.Looks.Select(look => look == 'H'));

        // There and back again: what is gone stays gone.
        ben.Tap("QuestionScreen");
        table.Advance(5);
        Assert.True(ben.View.InputActive);
        using (ben.Scene.Enter())
            new UISegue(ben.View).Perform(pad);
        table.Advance(2);
        Assert.Equal(keys, Keys(pad));

        // A skip leads past the verdict, so the pad has to give way to the next screen without a
        // key being tapped.
        ben.Tap(Constants.ASSIST_SKIP);
        table.Until(() => ben.Next.IsVisible && !pad.IsVisible, atMost: 8);
    }

    [Fact]
    public void When_the_time_is_up_the_next_side_goes_on_from_the_pad()
    {
        // A short turn time, so that it runs out while the pad is open and no key is tapped.
        var (table, pad) = Open(game => game.TurnTimer = 4);
        using var _ = table;
        var ben = table.Screens[1];
        table.Until(() => ben.Get<TimesUpView>().InputActive, atMost: 8);
        table.Advance(0.5);
        ben.Tap("CloseTimesUp");
        table.Until(() => ben.Next.InputActive && !pad.IsVisible, atMost: 4);
    }
}
