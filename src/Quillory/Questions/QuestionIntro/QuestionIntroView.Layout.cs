/*
 * Builds the node tree of the question intro and keeps hold of the parts that the rest of the view
 * fills, fades and moves. Layout puts the video first, then the group with ribbon, genius, footer,
 * buttons and overlays, and the new-turn overlay last. The fields are null until Layout has run,
 * so nothing may touch them earlier. Video and view are separate groups whose alpha the entrance
 * of a final round sets together.
 */
using Quillory.Engine.Nodes;
using Quillory.Engine.Video;
using Quillory.Online;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Questions;

public sealed partial class QuestionIntroView
{
    private const float Side = 60, Foot = 34;

    private Node videoCanvasGroup = null!, viewCanvasGroup = null!;
    private VideoImage VideoRawImage = null!;
    private Row TopButtonsRect = null!;
    private IconButton ButtonBack = null!;
    private UIMicrophoneButton MicButton = null!;
    private CategoryBar CategoryBar = null!;
    private GeniusStand genius = null!;
    private UIUserFooter UserFooter = null!;
    private Node PointsWorthOverlay = null!, PreQuestionBoostOverlay = null!;
    private Text PointsWorth = null!;
    /// <summary>
    /// In the order extra-time, skip, fifty-fifty, and empty until Boost has run. The hop animation
    /// goes by this order: index 0 leads.
    /// </summary>
    private Node[] assists = [];
    /// <summary>
    /// Stands outside viewCanvasGroup, so it can still be seen while that group's alpha is 0.
    /// </summary>
    private UINewTurnOverlay newTurnOverlay = null!;

    protected override Node Backdrop() => new NightSky();

    protected override Node Layout() => new Node(
        videoCanvasGroup = new Node(VideoRawImage = new VideoImage { Fit = Fit.Cover }.Fill(-2, -2, -2, -2)),
        viewCanvasGroup = new Node(
            new Box { Colour = Palette.Midnight.WithAlpha(0), ColourBelow = Palette.Midnight.WithAlpha(0xE0) }.High(460).Across(0),
            CategoryBar = new CategoryBar { Y = Foot + UIUserFooter.Depth + 10 },
            genius = new GeniusStand().Size(420, 700).At(1, 0, -Side, Foot),
            UserFooter = new UIUserFooter().High(UIUserFooter.Depth).Across(0, Side, 560, Foot),
            TopButtonsRect = new Row(20,
                ButtonBack = new IconButton(Pictures.Icon("back"), "Back", ButtonBackTapped, ButtonLook.On),
                new IconButton(Pictures.Icon("home"), "Home", ButtonHomeTapped),
                SettingsButton(),
                MicButton = new UIMicrophoneButton()) { Align = Align.Start, Stretches = false }.Size(700, 140).At(0, 1, Side, -40),
            PointsWorthOverlay = new Box { Colour = Palette.Paper, Radius = 90, Shadow = new(Palette.Shadow, 40, 18) }.Size(600, 140).At(1, 1, -Side, -40).With(
                new Row(20,
                    new Image(Pictures.Icon("star")) { Tint = Gold }.Size(84, 84),
                    PointsWorth = new Text(Fonts.PaperHead) { Wraps = false, MinSize = 40, MaxSize = 72 })),
            PreQuestionBoostOverlay = Boost()),
        newTurnOverlay = new UINewTurnOverlay());

    private static readonly SKColor Gold = new(0xFF, 0xB0, 0x20);

    private Node Boost()
    {
        // Spread into an array at once, so that the boxes placed below, put into the tree and
        // animated later are the same three. A lazy query would build new ones on each pass.
        assists = [.. new[] { "extra-time", "skip", "fifty-fifty" }.Select(icon =>
            new Box { Colour = Palette.AccentLight, ColourBelow = Palette.Accent, Radius = 90, Border = 8, BorderColour = Palette.White }.Size(180, 180)
                .With(new Image(Pictures.Icon(icon)) { Tint = Palette.White }.Size(120, 120)))];
        // Index 1 is the middle: the offsets are -260, 0 and 260, which leaves 80 between boxes
        // 180 wide.
        for (var i = 0; i < assists.Length; i++)
            assists[i].CentredAt(0.5f, 0.5f, (i - 1) * 260, AssistRest);
        return new Box { Colour = Palette.Midnight.WithAlpha(0xD0), CatchesTaps = true }.Fill(-4, -4, -4, -4).With(
            new Node(assists),
            new Label(Fonts.Title, "Intro.Boost") { MaxLines = 2, MinSize = 60, MaxSize = 104 }.Size(1700, 260).CentredAt(0.5f, 0.5f, 0, -170));
    }
}
