/*
 * Plays the needed clips of each genius one after another and checks at each step that the
 * figure's bounds keep their feet near the ground and their head at a plausible height. One player
 * goes through the whole list, so the fades from clip to clip are checked as well.
 */
using Quillory.Engine.Drawing;

namespace Quillory.Tests.Drawing.Figures;

public class GeniusFigureTests
{
    private static readonly string[] NeededClips =
        ["Idle", "Selected1", "CorrectAnswer", "WrongAnswer", "Thinking1", "Winning", "Losing1", "HappyLoop", "Instructions"];

    public static TheoryData<string> All => [.. Geniuses.Names];

    [Theory, MemberData(nameof(All))]
    public void Every_genius_plays_every_state_on_its_feet(string name)
    {
        var figure = Geniuses.Load(name);
        // Lists the needed clips that are missing; additional ones are allowed.
        Assert.Empty(NeededClips.Except(figure.Clips.Keys));
        var player = new FigurePlayer(figure);
        foreach (var clip in NeededClips)
        {
            player.Play(clip, 0.3f);
            for (var t = 0f; t < 6; t += 0.05f)
            {
                // Y grows downwards: the lowest point may be 25 below the origin or 180 above it.
                // Six seconds in steps of 0.05 also cover the 0.3 s fade.
                player.Advance(0.05f);
                // Nobody sinks into the ground or leaves the stage, whatever the movement does.
                Assert.InRange(player.Bounds.Bottom, -180, 25);
                Assert.InRange(player.Bounds.Top, -1300, -500);
            }
        }
    }
}
