/*
 * Builds the node tree of the pitfall game and keeps the nodes that the rest of the class resets,
 * moves and fades. Field makes the two answer keys, sets them into the cliffs, and lays banner,
 * question card, result overlays and stars over the world. Heights in the world count upwards from
 * the bottom edge, and Ground is the level where cliffs, trapdoor and genius meet. Later children
 * are drawn over earlier ones, so their order decides what hides what.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Questions;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Bonuses;

public sealed partial class BonusPitfallView
{
    /// <summary>
    /// PlayLoss, ClimbUp and PlayWin work out their distances from these, so a change here moves
    /// the animations as well.
    /// </summary>
    private const float Ground = 420, Pit = 480, GeniusHeight = 590, Side = 60;
    private static readonly SKColor Earth = new(0x4B, 0x35, 0xA6), EarthBelow = new(0x20, 0x15, 0x58), Turf = new(0x86, 0x6B, 0xEA), Deep = new(0x04, 0x02, 0x12);

    /// <summary>
    /// Null until Field has run; Prepare and the endings use them without a check.
    /// </summary>
    private Node world = null!, banner = null!, questionCard = null!, loseOverlay = null!, winOverlay = null!;
    private Text question = null!, reward = null!;
    private BurningRope timerProgress = null!;
    private Trapdoor trapdoor = null!;
    private PitEyes eyes = null!;
    private GeniusStand genius = null!;
    private Particles dust = null!, stars = null!;

    public List<UIPitfallAnswerButton> answerButtons { get; private set; } = [];

    protected override Node Field()
    {
        // Made first because the cliffs below take them in. Index 0 has to stay the left one:
        // Entered gives it Answer1, and PlayWin leaps to the left for it.
        answerButtons = [new UIPitfallAnswerButton("A"), new UIPitfallAnswerButton("B")];
        // The genius comes before the dark gradient, the eyes and the cliffs, so that a fall
        // passes behind them. The trapdoor lies at Ground less its own thickness of 44, which
        // brings its top level with the turf; the genius is centred at 420 + 295 = 715, which puts
        // the feet there too.
        return new Node(
            world = new Node(
                new Box { Colour = Palette.Night, ColourBelow = Deep }.Size(Pit + 40, Ground + 80).At(0.5f, 0, 0, -80),
                trapdoor = new Trapdoor(Pit).At(0.5f, 0, 0, Ground - 44),
                dust = new Particles(new ParticleEffect
                {
                    Shapes = [ParticleShape.Disc], Colours = [Turf.WithAlpha(90), Palette.Soft.WithAlpha(60)], Size = (24, 90), Speed = (200, 1100), Life = (0.5f, 1.3f), Spread = 50, Gravity = -60, Drag = 0.08f,
                }, 60).Size(10, 10).At(0.5f, 0, 0, 60),
                genius = new GeniusStand { IsLit = false }.Size(560, GeniusHeight).CentredAt(0.5f, 0, 0, Ground + GeniusHeight / 2),
                new Box { Colour = Deep.WithAlpha(0), ColourBelow = Deep }.Size(Pit + 40, 340).At(0.5f, 0, 0, -80),
                eyes = new PitEyes().CentredAt(0.5f, 0, 0, 150),
                Cliff(0, answerButtons[0]),
                Cliff(1, answerButtons[1])),
            banner = new Column(0,
                new Label(Fonts.Title, "Bonus.Pitfall") { Wraps = false, MinSize = 50, MaxSize = 92 }.High(104),
                new Label(Fonts.Small, "Bonus.PitfallHint") { Wraps = false, MinSize = 28, MaxSize = 46 }.High(58)).High(164).Across(1, 440, 440, -32),
            questionCard = new Box { Colour = Palette.Paper, Radius = 60, Shadow = new(Palette.Shadow, 40, 18) }.High(280).Across(1, Side + 40, Side + 40, -222).With(
                question = new Text(Fonts.Question) { IsPlain = true, MaxLines = 3, MinSize = 44, MaxSize = 84 }.Fill(60, 24, 60, 40),
                timerProgress = new BurningRope().High(60).Across(0, 40, 40, -40)),
            loseOverlay = Result(new Label(ResultStyle, "Bonus.PitfallLose") { Wraps = false, MinSize = 90, MaxSize = 190 }),
            winOverlay = Result(new Label(ResultStyle, "Bonus.PitfallWin") { Wraps = false, MinSize = 90, MaxSize = 190 })
                .With(reward = new Text(Fonts.Head) { Wraps = false, MinSize = 40, MaxSize = 76 }.High(110).Across(0)),
            stars = new Particles(new ParticleEffect
            {
                Shapes = [ParticleShape.Star, ParticleShape.Paper], Colours = [Palette.White, Palette.AccentLight, ButtonLook.Yes.Face, CoinLook.Gold.Face],
                Size = (22, 50), Speed = (600, 1700), Life = (1.5f, 3), Spread = 90, Gravity = 900,
            }) { TakesTaps = false }.Size(10, 10));
    }

    private static readonly TextStyle ResultStyle = new(FontFace.Heading, 700, 190, Palette.White) { OutlineColour = Palette.AccentDeep, OutlineWidth = 0.05f, ShadowColour = Palette.Shadow, ShadowOffset = new(0, 0.06f) };

    /// <summary>
    /// The height of 350 leaves 110 under the 240 of the text, which is what the reward line in
    /// winOverlay takes up.
    /// </summary>
    private static Node Result(Text text) => new Node(text.High(240).Across(1)) { TakesTaps = false }.High(350).Across(1, 300, 300, -120);

    /// <summary>The ground on one side of the pit, with an answer in it.</summary>
    private static Node Cliff(float side, UIPitfallAnswerButton answer)
    {
        // Larger than the screen: it shakes.
        var cliff = new Node(
            new Box { Colour = Earth, ColourBelow = EarthBelow, Radius = 34 },
            new Box { Colour = Turf, Radius = 22 }.High(44).Across(1),
            answer.Fill(side == 0 ? 80 + Side : 40, 84, side == 0 ? 40 : 80 + Side, 80 + 50));
        (cliff.AnchorMin, cliff.AnchorMax) = (new(side * 0.5f, 0), new(0.5f + side * 0.5f, 0));
        (cliff.OffsetMin, cliff.OffsetMax) = (new(side == 0 ? -80 : Pit / 2, -80), new(side == 0 ? -Pit / 2 : 80, Ground));
        // With Pit at 480 the left cliff runs from 80 outside the screen to 240 left of its
        // middle, and the right one mirrors it. The answer's outer and lower margins include the
        // same 80: 140 on the outside leaves 60, or Side, on the screen.
        return cliff;
    }
}
