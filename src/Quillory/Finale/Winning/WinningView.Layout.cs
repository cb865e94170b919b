/*
 * Builds the view and keeps its podiums, foot and light in place for the number of sides there
 * are. Layout makes all nodes once, Built adds what needs the finished key, and Arrange works out
 * the positions. Arrange depends on which podiums and cards are shown, so ShowRanking calls it
 * again after changing them. The order in the lists matters to the rest of the class: the winner's
 * podium is Podiums[0], and the two cannons come before the rain.
 */
using Quillory.Engine.Nodes;
using Quillory.Online;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Finale;

public sealed partial class WinningView
{
    private const float Edge = 64, HeadHeight = 270, FootHeight = 176, FootAt = 52, WidestPodiums = 2300;

    private static readonly SKColor Gold = new(0xFF, 0xD8, 0x7A);

    // The six colours of the categories have no part in this.
    private static readonly SKColor[] Festive = [Gold, Palette.White, Palette.AccentLight, new(0x8C, 0xE9, 0xD0), new(0xFF, 0xB3, 0xCF), new(0x9F, 0xD4, 0xFF)];

    private static readonly ParticleEffect Rain = new()
    {
        Colours = Festive, Size = (22, 40), Direction = 270, Spread = 30, Speed = (60, 260), Gravity = 130, Drag = 0.7f, Life = (5, 7), FromWholeRectangle = true,
    };

    private UIMicrophoneButton MicButton = null!;
    /// <summary>
    /// Home runs ButtonNextTapped, which asks before it leaves, whereas nextButton is the key to
    /// play again and runs ButtonPlayAgainTapped.
    /// </summary>
    private IconButton HomeButton = null!;
    private Label topBar = null!;
    private Text congratulations = null!;
    private Node goldenQuestionButtonRoot = null!;
    /// <summary>
    /// The light behind the winner, not a podium. Reveal fades it in and keeps it pulsing.
    /// </summary>
    private Rays winnerPodium = null!;
    private Row podiumRow = null!;
    private List<UIWinningPodium> Podiums = [];
    private List<RunnerUp> runnersUp = [];
    private Row foot = null!;
    private PushButton nextButton = null!;
    private UIArrowsAnimation arrowsAnimation = null!;
    private List<Particles> ConfettiBlastParticleSystem = [];
    private ReviewPopup reviewPopup = null!;

    protected override Node Backdrop() => new NightSky();

    protected override Node Layout()
    {
        // Listed by place, while the row below puts them as second, first, third, so the winner
        // stands in the middle. The winner's podium is wider by its Grow of 1.22, and its figure
        // is taller.
        Podiums = [new(isFirst: true, 610) { Grow = 1.22f }, new(isFirst: false, 486) { Grow = 1 }, new(isFirst: false, 486) { Grow = 1 }];
        runnersUp = [new(), new(), new()];
        // The cannons stand at the lower left and right and lean inwards by 28 degrees: 62 and 118
        // mirror each other around 90, straight up.
        ConfettiBlastParticleSystem = [Cannon(62), Cannon(118), new Particles(Rain, 240)];
        return new Node(
            new Node(
                winnerPodium = new Rays().Size(1500, 1500),
                podiumRow = new Row(10, Podiums[1], Podiums[0], Podiums[2])).Fill(0, HeadHeight, 0, FootAt + FootHeight + 44),
            foot = new Row(26,
                [.. runnersUp, nextButton = new PushButton("Game.PlayAgain", ButtonPlayAgainTapped) { Radius = 66, Grow = 1.5f }]).High(FootHeight).Across(0, Edge, Edge, FootAt),
            ConfettiBlastParticleSystem[0].Size(40, 40).CentredAt(0, 0, 20, 300),
            ConfettiBlastParticleSystem[1].Size(40, 40).CentredAt(1, 0, -20, 300),
            ConfettiBlastParticleSystem[2].High(60).Across(1, 0, 0, 80),
            new Node(
                MicButton = new UIMicrophoneButton(128).At(0, 0.5f, Edge),
                topBar = new Label(Fonts.Head, "Game.WinnerIs") { Colour = Gold, Wraps = false, MinSize = 44, MaxSize = 64 }.High(84).Across(1, 240, 240, -24),
                congratulations = new Text(Fonts.Title) { IsPlain = true, Wraps = false, MinSize = 70, MaxSize = 136 }.High(160).Across(1, 240, 240, -100),
                goldenQuestionButtonRoot = new Node().Fill(240, 10, 240, 10),
                HomeButton = new IconButton(Pictures.Icon("home"), "Home", ButtonNextTapped, size: 128).At(1, 0.5f, -Edge)).High(HeadHeight).Across(1),
            reviewPopup = new ReviewPopup(ButtonYesTapped, HideReviewPopupOverlay));
    }

    private static Particles Cannon(float direction) => new(new ParticleEffect
    {
        Colours = Festive, Size = (24, 46), Direction = direction, Spread = 22, Speed = (900, 2900), Gravity = 1150, Drag = 0.32f, Life = (2.4f, 4.2f),
    }, 160);

    protected override void Built()
    {
        // ShowNext and Left use the arrows without a check, so they must exist as soon as the view
        // is built.
        arrowsAnimation = nextButton.Add(new UIArrowsAnimation(size: 44).CentredAt(1, 0.5f, -58, 8));
        nextButton.Text!.MaxSize = 68;
    }

    protected override void Arrange()
    {
        // On a width of 2000 the podiums take 2000 - 64 = 1936, and from 2364 on they stay at 2300
        // with equal margins.
        var most = MathF.Min(Width - Edge, WidestPodiums);
        podiumRow.Fill((Width - most) / 2, 0, (Width - most) / 2);
        // Who is there stands in the middle.
        var place = podiumRow.Gap + (most - 2 * podiumRow.Gap) * Podiums[1].Grow / Podiums.Sum(podium => podium.Grow);
        // Half the place of each missing podium goes to either side, so the others keep their
        // width. At 2300 with a gap of 10, a place is 10 + 2280 / 3.22 = 718; with two sides the
        // padding is 359 left and right.
        podiumRow.Padding = new(place * Podiums.Count(podium => !podium.IsShown) / 2, 0);
        // Alone, the key stands in the middle.
        var margin = runnersUp[0].IsShown ? Edge : MathF.Max(Edge, (Width - 1000) / 2);
        // With no runner-up the margins leave the key 1000 wide: on a width of 2000 they are 500
        // each. On narrow screens they stay at least Edge.
        foot.Across(0, margin, margin, FootAt);
        // Put off because the row must place the winner's podium before its X can be read. The
        // pivot term turns X into the middle of the podium wherever its pivot lies.
        AtEndOfFrame(() => winnerPodium.CentredAt(0, 0, podiumRow.OffsetMin.X + Podiums[0].X + Podiums[0].Width * (0.5f - Podiums[0].Pivot.X), 720));
    }
}
