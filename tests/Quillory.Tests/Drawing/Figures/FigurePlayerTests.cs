/*
 * Checks how a figure is parsed from JSON and how its player moves it through time. Most tests
 * play clips of one small figure, a box whose left edge tells where the Body joint is, so expected
 * positions can be worked out from the track keys. The error test spoils that same text in one
 * place at a time, and the last test measures memory with a real figure.
 */
using Quillory.Engine.Drawing;
using SkiaSharp;

namespace Quillory.Tests.Drawing.Figures;

public class FigurePlayerTests
{
    /// <summary>
    /// Slide reaches 100 after 1 s and has its second second to come back to 0. Jump does not loop:
    /// it ends after 1 s and hands over to Slide.
    /// </summary>
    private const string Box = """
        {
          "Colours": { "coat": "#4060FF" },
          "Joints": {
            "Body": { "At": "0 0", "Draw": { "Plain": [ { "Box": "0 0 10 10", "Fill": "coat" } ], "Wide": [ { "Box": "0 0 30 10", "Fill": "coat-" } ] } }
          },
          "Clips": {
            "Slide": { "Length": 2, "Tracks": { "Body.Move": "0:0,0 1:100,0:linear" } },
            "Away": { "Length": 1, "Tracks": { "Body.Move": "0:300,0", "Body.Show": "0:Wide" } },
            "Jump": { "Length": 1, "Loop": false, "Then": "Slide", "Marks": { "0.5": "Top" }, "Tracks": { "Body.Move": "0:0,0 1:0,-50:linear" } }
          }
        }
        """;

    private static FigurePlayer Playing(string clip)
    {
        var player = new FigurePlayer(Figure.Parse(Box, "box"));
        player.Play(clip);
        return player;
    }

    [Fact]
    public void A_looping_clip_returns_to_its_first_key()
    {
        var player = Playing("Slide");
        player.Advance(0.5f);
        // 0.5 s is half way out, 1.5 s half way back, and 3.5 s is 1.5 s again in the next round:
        // 50 each time.
        Assert.Equal(50, player.Bounds.Left, 0.01);
        player.Advance(1);
        Assert.Equal(50, player.Bounds.Left, 0.01);
        player.Advance(2);
        Assert.Equal(50, player.Bounds.Left, 0.01);
        Assert.True(player.IsPlaying);
        player.Rebind();
        Assert.Equal((0, false), (player.Bounds.Left, player.IsPlaying));
    }

    [Fact]
    public void A_second_fade_goes_on_from_where_the_first_had_come()
    {
        var player = Playing("Slide");
        player.Play("Away", fadeSeconds: 1);
        player.Advance(0.5f);
        // Half of the way from 0 to 300. Slide stands still while it is faded out; had it run on
        // to 50, the mix would be 175.
        Assert.Equal(150, player.Bounds.Left, 0.01);
        player.Play("Slide", fadeSeconds: 1);
        player.Advance(0.001f);
        // The new fade must start from the mixed 150, not jump to 300 or 0. After it, Slide is
        // 1.001 s old and so near 100.
        Assert.Equal(150, player.Bounds.Left, 1);
        player.Advance(1);
        Assert.Equal(100, player.Bounds.Left, 1);
    }

    [Fact]
    public void Markers_and_the_end_are_told_once_and_the_next_clip_follows()
    {
        var player = Playing("Jump");
        var told = new List<string>();
        player.Marked += told.Add;
        player.Ended += told.Add;
        // Eight steps make 2 s: one for Jump and one for Slide, which loops and so reports no end.
        // Both events fill one list, which checks their order too.
        for (var i = 0; i < 8; i++)
            player.Advance(0.25f);
        Assert.Equal(["Top", "Jump"], told);
        Assert.Equal("Slide", player.Clip);
    }

    [Theory]
    [InlineData("\"coat\": \"#4060FF\"", "\"cloak\": \"#4060FF\"", "box, joint Body: there is no colour coat")]
    [InlineData("Body.Move\": \"0:0,0 1:100", "Leg.Move\": \"0:0,0 1:100", "box, clip Slide, track Leg.Move: there is no joint Leg")]
    [InlineData("1:100,0:linear", "1:100,0:bumpy", "there is no easing bumpy")]
    [InlineData("0:Wide", "0:Thin", "Body has no drawing Thin")]
    [InlineData("\"Then\": \"Slide\"", "\"Then\": \"Glide\"", "Glide")]
    [InlineData("\"At\": \"0 0\"", "\"On\": \"Body\"", "its own ancestor")]
    public void An_error_says_where_it_is(string right, string wrong, string message)
    {
        // If Box no longer contains the text to be replaced, nothing is spoilt, Parse succeeds and
        // the test fails. Keep the rows in step with Box.
        var error = Assert.Throws<FigureFormatException>(() => Figure.Parse(Box.Replace(right, wrong), "box"));
        Assert.Contains(message, error.Message);
    }

    [Fact]
    public void A_steady_frame_allocates_nothing()
    {
        var player = new FigurePlayer(Geniuses.Load("Tamsk"));
        player.Play("Winning");
        using var surface = SKSurface.Create(new SKImageInfo(64, 64));
        var canvas = surface.Canvas;
        void Frames(int count)
        {
            for (var i = 0; i < count; i++)
            {
                player.Advance(1 / 60f);
                player.Draw(canvas);
            }
        }
        // Warms up code and caches for 200 frames, so that the count below sees the steady state
        // alone. The counter is that of this thread, which keeps tests running beside it out.
        Frames(200);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Frames(100);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
