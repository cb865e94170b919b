/*
 * Plays the overlay that announces a turn on a test device and checks when it completes and where
 * its flying name lands. The test moves the scene's clock by hand, so its steps depend on their
 * order: each advance adds to the time already passed since the stage was opened.
 */
using Quillory.DevTools;
using Quillory.Engine.Nodes;
using Quillory.Questions;

namespace Quillory.Tests.Play;

public sealed class TurnOverlayTests
{
    [Fact]
    public void The_name_flies_to_its_place_on_the_screen()
    {
        using var device = new TestDevice();
        using var running = device.Scene.Enter();
        Stage.Find("Display.YourTurn")!.Open(device.Scene);
        var overlay = device.Scene.Root.FindBelow<UINewTurnOverlay>().Single();
        var footer = device.Scene.Root.FindBelow<UIUserFooter>().Single();
        var name = overlay.FindBelow<Text>().First(text => text.Value == footer.UserName.Value);
        var completed = 0;
        overlay.OnAnimationCompleted += () => completed++;

        // Completion falls between 4.9 and 5.7 seconds after the opening.
        device.Scene.AdvanceBy(4.9);
        Assert.Equal((0, 0f), (completed, footer.UserName.Alpha));
        device.Scene.AdvanceBy(0.8);
        Assert.Equal(1, completed);
        device.Scene.AdvanceBy(0.2);
        // Letter upon letter: only so does nothing jump when one takes the other's place.
        var (flown, own) = (Letters(name), Letters(footer.UserName));
        Assert.InRange(System.Numerics.Vector2.Distance(flown, own), 0, 2);
        device.Scene.AdvanceBy(0.6);
        Assert.False(overlay.IsShown);
        Assert.Equal(1, footer.UserName.Alpha);
    }

    private static System.Numerics.Vector2 Letters(Text text)
    {
        // The middle of the written line is compared, not a corner of the node, so texts in boxes
        // of different size can still be seen to coincide.
        var line = text.Layout.Lines[0];
        return text.PointOnScreen(new(line.Left + line.Width / 2, line.Top + line.Height / 2));
    }
}
