/*
 * Builds the node tree of the coin bonus and keeps hold of the nodes that the rest of the class
 * animates or fills. Field assigns these fields while it puts the tree together, so they are null
 * until it has run. The two slot circles start without children; NewSlot adds one slot at its
 * place on a ring whenever the slots are laid out.
 */
using System.Numerics;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Questions;
using Quillory.Shell;

namespace Quillory.Bonuses;

public sealed partial class BonusPointsGrabView
{
    /// <summary>
    /// The rings and the timer share the point given by Centre. Foot is the bottom edge of the
    /// score box, which reaches from 60 to 190; the jar above it starts at 235.
    /// </summary>
    private const float OuterRadius = 480, InnerRadius = 240, Centre = 700, Foot = 60;

    private Node slotsRoot = null!, slotsCircleOuter = null!, slotsCircleInner = null!, scoreOverlay = null!, completeOverlay = null!;
    private Text score = null!, finalScore = null!;
    private UIDigitalTimer timer = null!;
    private CoinJar jar = null!;
    private GeniusStand genius = null!;
    private Particles stars = null!;

    /// <summary>
    /// Timer, rings and score lie in scoreOverlay, so scaling that one node hides them together
    /// while the jar and the genius stay.
    /// </summary>
    protected override Node Field() => new Node(
        new Column(4,
            new Label(Fonts.Title, "Bonus.PointsGrab") { Wraps = false, MinSize = 50, MaxSize = 92 }.High(110),
            new Label(Fonts.Small, "Bonus.PointsGrabHint") { Wraps = false, MinSize = 28, MaxSize = 46 }.High(58)).High(176).Across(1, 440, 440, -36),
        scoreOverlay = new Node(
            new Node(timer = new UIDigitalTimer().Size(300, 160)).Size(0, 0).CentredAt(0.5f, 0, 0, Centre),
            slotsRoot = new Node(slotsCircleOuter = new Node().Size(0, 0), slotsCircleInner = new Node().Size(0, 0)).Size(0, 0).CentredAt(0.5f, 0, 0, Centre),
            Beside(new Box { Colour = Palette.Paper, Radius = 70, Shadow = new(Palette.Shadow, 30, 14) }, -1, Foot, 130).With(score = new Text(Fonts.PaperHead) { Wraps = false })),
        genius = Beside(new GeniusStand(), 1, Foot, 900),
        jar = Beside(new CoinJar(), -1, Foot + 175, 680),
        completeOverlay = new Box { Colour = Palette.Paper, Radius = 80, Shadow = new(Palette.Shadow, 60, 26) }.Size(960, 620).CentredAt(0.5f, 0.5f, 0, -40).With(
            new Label(Fonts.PaperHead, "POINTS!") { Wraps = false }.High(120).Across(0, 60, 60, 70),
            finalScore = new Text(new TextStyle(FontFace.Heading, 700, 330, CoinLook.Gold.FaceBelow) { OutlineColour = Palette.Ink, OutlineWidth = 0.03f }) { Wraps = false, MinSize = 120, MaxSize = 330 }.Fill(60, 50, 60, 190)),
        stars = new Particles(new ParticleEffect
        {
            Shapes = [ParticleShape.Star, ParticleShape.Paper], Colours = [CoinLook.Gold.Face, CoinLook.Gold.Rim, Palette.AccentLight, Palette.White],
            Size = (22, 54), Speed = (700, 1900), Life = (1.8f, 3.4f), Spread = 100, Gravity = 900,
        }) { TakesTaps = false }.Size(10, 10));

    /// <summary>In the middle between a side of the screen (-1 left, 1 right) and the rings, and wider in a wide window.</summary>
    private static T Beside<T>(T node, int side, float bottom, float height) where T : Node
    {
        (node.AnchorMin, node.AnchorMax, node.Pivot) = (new(0.5f + side * 0.25f - 0.05f, 0), new(0.5f + side * 0.25f + 0.05f, 0), new(0.5f, 0));
        (node.SizeDelta, node.AnchoredPosition) = (new(160, height), new(side * 270, bottom));
        return node;
    }

    /// <summary>
    /// The place counts from 0 within its own ring, and count must be at least 1, because the angle
    /// is divided by it.
    /// </summary>
    private UISlot NewSlot(Node circle, int place, int count, float radius)
    {
        // Place 0 gives the direction (0, 1); with four places, place 1 gives (1, 0).
        var (sin, cos) = MathF.SinCos(MathF.Tau * place / count);
        // Scales run from 0.5 to 1.2 in tenths: a random 0.4 gives 0.78, which is rounded to 0.8.
        var slot = circle.Add(new UISlot { Scale = new(MathF.Round((0.5f + 0.7f * Scene.Random.NextSingle()) * 10) * 0.1f) });
        slot.AnchoredPosition = new Vector2(sin, cos) * radius;
        slot.OnCoinTapped += OnCoinTapped;
        return slot;
    }
}
