/*
 * Puts the case, the bulbs, the dark inside and three reels on top of each other, each set in
 * further than the last, and passes strips and positions on to the reels. Load has to come before
 * Turn, because a reel works out its place from the length of its own strip.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Bonuses;

/// <summary>Three reels in a frame of bulbs.</summary>
public sealed class SlotMachine : Node
{
    private readonly BulbLights lights;
    private readonly UIReel[] reels;

    /// <param name="inside">Behind the reels.</param>
    public SlotMachine(SKColor top, SKColor bottom, SKColor inside) => this.With(
        new Box { Radius = 90, Colour = top, ColourBelow = bottom, Shadow = new(Palette.Shadow, 70, 34) },
        lights = new BulbLights((width, height) => BulbLights.Frame(width, height, 62, 38), 12).Fill(30, 30, 30, 30),
        new Box { Radius = 56, Colour = inside }.Fill(62, 62, 62, 62),
        new Row(20, reels = [new UIReel().Grows(), new UIReel().Grows(), new UIReel().Grows()]).Fill(84, 84, 84, 84));

    public BulbLights.Show Lights { set => lights.State = value; }

    /// <param name="strips">Per reel its pictures, and where it stands: see <see cref="UIReel.Init"/>.</param>
    public void Load(IEnumerable<(IReadOnlyList<IDrawable?> Pictures, float Position)> strips)
    {
        // Strips and reels are paired from the left until either runs out; a reel without a strip
        // keeps what it had.
        foreach (var (reel, (pictures, position)) in reels.Zip(strips))
            reel.Init(pictures, position);
    }

    /// <inheritdoc cref="UIReel.UpdateReelPosition"/>
    public void Turn(IEnumerable<float> positions)
    {
        foreach (var (reel, position) in reels.Zip(positions))
            reel.UpdateReelPosition(position);
    }
}
