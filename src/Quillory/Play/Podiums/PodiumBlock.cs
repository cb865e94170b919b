using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Play;

/// <summary>What a side's genius stands on: a thick block with a lighter step on top.</summary>
internal sealed class PodiumBlock : Node
{
    public const float Step = 54;

    private readonly Box step, body;

    public PodiumBlock()
    {
        body = Add(new Box { Radius = 44, Shadow = new(Palette.Shadow, 40, 18) }.Fill(12, 16, 12));
        step = Add(new Box { Radius = 27 }.High(Step).Across(1));
        IsFirst = false;
    }

    /// <summary>The lobby's places that nobody has taken.</summary>
    public static List<Node> Free() =>
        [.. Enumerable.Range(0, GameSetup.MostSides - GameSetup.LeastSides).Select(_ => new Node(new PodiumBlock().High(190).Across(0)) { Alpha = 0.4f, FadesAsOne = true, Grow = 0.62f })];

    /// <summary>The first place shines.</summary>
    public bool IsFirst
    {
        set
        {
            (step.Colour, step.ColourBelow) = value ? (new SKColor(0xD9, 0xC4, 0xFF), Palette.AccentLight) : (new SKColor(0x6E, 0x55, 0xC9), Palette.CardEdge);
            (body.Colour, body.ColourBelow) = value ? (Palette.Accent, Palette.AccentDeep) : (new SKColor(0x41, 0x2E, 0x92), Palette.Card);
        }
    }
}
