/*
 * Builds the node tree of the final round's screen and fits it to the screen's shape. Layout
 * creates the nodes and, while doing so, fills the fields through which the rest of the class
 * reaches them, so it has to run before anything else here. ShowPath sets how many stars stand
 * before the trophy, and Arrange derives their spacing from that number, so Arrange must follow
 * whenever the number changes. Sparkle places the one shared particle node over a star or the
 * trophy.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Online;
using Quillory.Play;
using Quillory.Questions;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Finale;

public sealed partial class FinalRoundQuestionView
{
    /// <summary>
    /// The bands are stacked by sums that Layout repeats. The path starts at 34 + 232 + 22 = 288
    /// from the top, and the question area at 288 + 128 + 34 = 450. A changed height moves
    /// everything below it, but the 22 is written out in two places and must stay equal in both.
    /// </summary>
    private const float Edge = 34, Side = 48, Gap = 34, TopHeight = 232, PathHeight = 128, AnswersHeight = 330, MarkerSize = 112;

    /// <summary>From this shape on there is room for the genius beside the question.</summary>
    private const float GeniusShape = 1.6f;

    /// <summary>Not the everyday's violet: this is the night of nights.</summary>
    private static readonly SKColor Light = new(0xFF, 0x4F, 0x86);

    private static readonly ParticleEffect Glitter = new()
    {
        Shapes = [ParticleShape.Star, ParticleShape.Glow], Colours = [UIFinalRoundCorrectAnswer.Gold, Palette.White, new(0xFF, 0xE9, 0xA8)],
        Size = (18, 46), Speed = (250, 1100), Life = (0.6f, 1.3f), Spread = 180, Gravity = 900, Drag = 0.25f,
    };

    private UIMicrophoneButton MicButton = null!;
    private Label title = null!;
    private Text rule = null!;
    private UIQuestionTimer QuestionTimer = null!;
    private Row path = null!;
    private Box track = null!;
    /// <summary>
    /// Left to right, as they stand in the row. Markers beyond the attempt's number stay in the
    /// list but hidden, so its Count can exceed TotalQuestions.
    /// </summary>
    private readonly List<UIFinalRoundCorrectAnswer> correctAnswers = [];
    private Image trophy = null!;
    private Particles glitter = null!;
    private GeniusStand genius = null!;
    private Text question = null!;
    private TextParticle questionTextParticle = null!;
    private UIFinalRoundAnswerButton[] answerButtons = [];
    private UIUserFooter footer = null!;
    private UIPointsTab uiPointsTab = null!;
    private Text questionDebugInfo = null!;
    private Pressure pressure = null!;

    /// <summary>
    /// The two beams mirror each other: one hangs from the left edge, shifted 300 inwards and
    /// turned by 14, the other from the right edge, shifted by -300 and turned by -14.
    /// </summary>
    protected override Node Backdrop() => new Node(
        new NightSky(),
        new Box { Colour = Light.WithAlpha(105), ColourBelow = Light.WithAlpha(0) }.High(820).Across(1),
        Beam(1),
        Beam(-1)) { IsFlattened = true };

    protected override Node Layout()
    {
        var icons = Scene.Get<PictureLibrary>();
        // The order matters: PopulateQuestion puts the first answer on index 0 and the second on
        // index 1, while the model accepts just the letters "A" and "B".
        answerButtons = [new("A"), new("B")];
        return new Node(
            pressure = new Pressure().Fill(-4, -4, -4, -4),
            new Node(
                new Row(20,
                    new IconButton(icons.Icon("home"), "Home", ButtonHomeTapped),
                    SettingsButton(),
                    MicButton = new UIMicrophoneButton()) { Align = Align.Start, Stretches = false }.Size(500, 140).At(0, 1, 12, -6),
                title = new Label(Fonts.Title) { Wraps = false, MinSize = 50, MaxSize = Fonts.Title.Size, Colour = UIFinalRoundCorrectAnswer.Gold }.High(130).Across(1, 450, 450, -16),
                rule = new Text(Fonts.Text) { MaxLines = 1, MinSize = 34, MaxSize = 50 }.High(66).Across(1, 420, 420, -150),
                QuestionTimer = new UIQuestionTimer { TimeToStartRunningOut = RunningOut }.Size(TopHeight, TopHeight).CentredAt(1, 0.5f, -TopHeight / 2)).High(TopHeight).Across(1, Side, Side, -Edge),
            Path(icons).High(PathHeight).Across(1, Side, Side, -Edge - TopHeight - 22),
            new Row(Gap,
                genius = new GeniusStand().Wide(440),
                new Column(Gap,
                    Card().Grows(),
                    new Grid(2, [.. answerButtons]) { Gap = new(Gap, Gap) }.High(AnswersHeight)).Grows())
                .Fill(Side, Edge + TopHeight + 22 + PathHeight + Gap, Side, Edge + UIUserFooter.Depth + Gap),
            new Node(
                footer = new UIUserFooter(),
                new Row(0, uiPointsTab = new UIPointsTab()) { Align = Align.End, Stretches = false, TakesTaps = false }).High(UIUserFooter.Depth).Across(0, Side, Side, Edge),
            questionDebugInfo = new Text(Fonts.Small) { Wraps = false, IsPlain = true }.High(36).Across(0).Hidden());
    }

    /// <summary>From above, and out of sight at its end.</summary>
    private static Spotlight Beam(int side) => new Spotlight { Rotation = 14 * side, Alpha = 0.45f }.Size(1000, 2700).CentredAt(side > 0 ? 0 : 1, 1, 300 * side, -1050);

    /// <summary>
    /// The row starts with the trophy alone; ShowPath puts the stars before it. The track's width
    /// of 100 lasts until Arrange gives it the real length.
    /// </summary>
    private Node Path(PictureLibrary icons)
    {
        trophy = new Image(icons.Icon("trophy")) { Tint = UIFinalRoundCorrectAnswer.Gold }.Size(PathHeight, PathHeight);
        return new Node(
            track = new Box { Colour = Palette.CardEdge, Radius = 7 }.Size(100, 14),
            path = new Row(0, trophy),
            glitter = new Particles(Glitter, 90) { TakesTaps = false }.Size(10, 10));
    }

    /// <summary>A star for each right answer that the attempt asks for.</summary>
    private void ShowPath(int answers)
    {
        // Stars are added when missing and otherwise reused. After an attempt with 5, one with 3
        // hides the last two, and a later one with 5 shows them again.
        while (correctAnswers.Count < answers)
        {
            var star = new UIFinalRoundCorrectAnswer().Size(MarkerSize, MarkerSize);
            // The list's count is also the row's index just before the trophy: the first star goes
            // to 0, the second to 1, and the trophy stays last.
            path.Insert(correctAnswers.Count, star);
            correctAnswers.Add(star);
        }
        foreach (var (i, marker) in correctAnswers.Index())
        {
            marker.Init();
            marker.IsShown = i < answers;
        }
    }

    private Node Card() => new Box { Colour = Palette.Paper, Radius = 64, Shadow = new(Palette.Shadow, 44, 20) }.With(
        question = new Text(Fonts.Question) { MinSize = 52, MaxSize = 132, MaxLines = 4, Ellipsis = true }.Fill(70, 30, 70, 30),
        questionTextParticle = new TextParticle(question) { TakesTaps = false, Colour = Palette.Accent }.Fill(70, 30, 70, 30));

    protected override void Arrange()
    {
        // A screen of 1920 by 1080 has the shape 1.78 and shows the genius; one of 4 by 3 has 1.33
        // and gives the room to the question. The character is loaded again here just when the
        // limit is crossed on a visible screen; otherwise ViewWillAppear does it.
        var hasGenius = Width / Height >= GeniusShape;
        if (genius.IsShown != hasGenius)
        {
            genius.IsShown = hasGenius;
            if (IsVisible && GameModel.GameData?.CurrentPlayer is { } player)
                genius.Show(player.CharacterName);
        }
        // The stars stand at even distances, however many there are, and the trophy at the end.
        var shown = correctAnswers.Count(marker => marker.IsShown);
        var room = Width - 2 * Side;
        // At a width of 1920 the room is 1824. Five stars would leave (1824 - 60 - 560 - 128) / 5
        // = 215 each, which is capped at 110; ten leave 51.6. Math.Max avoids a division by zero
        // while no star is shown.
        path.Gap = MathF.Min(110, (room - 60 - shown * MarkerSize - PathHeight) / Math.Max(1, shown));
        // One step per star, which is the distance from the first star's left edge to the
        // trophy's: 5 * (112 + 110) = 1110.
        var length = shown * (MarkerSize + path.Gap);
        track.Size(length, 14);
    }

    /// <summary>Bursts from a star, or from the trophy.</summary>
    private void Sparkle(Node at, int count)
    {
        var middle = at.Parent!.Size;
        // X is where the node's pivot lies, so the term with the pivot leads to its middle: with a
        // width of 112, a pivot of 0 adds 56 and one of 0.5 adds nothing.
        glitter.CentredAt(0, 0, at.X + at.Width * (0.5f - at.Pivot.X), middle.Y / 2);
        glitter.Burst(count);
    }
}
