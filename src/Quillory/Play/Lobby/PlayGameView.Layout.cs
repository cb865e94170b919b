/*
 * Builds the lobby's node tree and spaces the row of podiums. Layout makes two layers, the main
 * content and a hidden curtain for the opening clip, and keeps the nodes that the other methods
 * later show, hide or fill. Stage puts the free podiums and the sides' cells into one shared row,
 * whose margins Arrange works out again from what is shown.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Video;
using Quillory.Online;
using Quillory.Setup;
using Quillory.Shell;

namespace Quillory.Play;

public sealed partial class PlayGameView
{
    private const float Edge = 64, FootHeight = 184, FootAt = 56;

    private Node mainContent = null!;
    private UIMicrophoneButton MicButton = null!;
    private Row podiums = null!;
    private UIList Players = null!;
    private List<Node> EmptyPodiums = [];
    private Node joinCard = null!;
    private Text JoinCode = null!;
    private IconButton ButtonShare = null!;
    private PushButton ButtonPlay = null!;
    private Label waiting = null!;
    private Node videoRoot = null!;
    private VideoImage videoRawImage = null!;

    protected override Node Backdrop() => new NightSky();

    protected override Node Layout() => new Node(
        mainContent = new Node(
            Stage(),
            new SetupHeader("Game.Lobby", ButtonBackTapped, ButtonHomeTapped, SettingsButton()).With(
                MicButton = new UIMicrophoneButton(128).At(0, 0.5f, 216)),
            new Row(44,
                joinCard = JoinCard().Grows(1.25f),
                new Node(
                    ButtonPlay = new PushButton("Button Play", ButtonPlayTapped, icon: Pictures.Icon("play")) { Radius = 66 },
                    waiting = new Label(Fonts.Button, "Online.WaitForHost") { MaxLines = 2 }.Hidden()).Grows())
                .High(FootHeight).Across(0, Edge, Edge, FootAt)),
        videoRoot = new Curtain(HandOver).With(
            new NightSky(),
            videoRawImage = new VideoImage { Fit = Fit.Cover }).Hidden());

    protected override void Built() => ButtonPlay.Text!.MaxSize = 92;

    private Node Stage()
    {
        // The free podiums go into the row first, and the list then adds its cells to that same
        // row; Populate afterwards sorts the two among each other.
        EmptyPodiums = PodiumBlock.Free();
        podiums = new Row(8, [.. EmptyPodiums]);
        Players = new UIList(podiums, () => new UIReadyPlayerCell { Grow = 1 });
        // The lower inset comes to 56 + 184 + 56 = 296: the foot row's distance from the edge, its
        // height, and a gap above it.
        return Players.Fill(0, SetupHeader.Depth - 10, 0, FootAt + FootHeight + 56);
    }

    private Node JoinCard() => new Box { Colour = Palette.Paper, Radius = 56, Shadow = new(Palette.Shadow, 36, 16) }.With(
        new Row(22,
            new Column(0,
                new Label(Fonts.FormName, "Game.JoinCode") { Align = TextAlign.Left, MaxLines = 1 }.High(50),
                JoinCode = new Text(new TextStyle(FontFace.Heading, 700, 88, Palette.Ink) { LetterSpacing = 4 }) { Align = TextAlign.Left, IsPlain = true, Wraps = false, MinSize = 50, MaxSize = 88 }.High(96)).Grows(),
            new HelpButton("JoinCodeHelp", ButtonTooltipTapped),
            ButtonShare = new IconButton(Pictures.Icon("share"), "Share", ButtonShareCodeTapped, ButtonLook.Paper))
        { Padding = new(48, 14, 34, 14) });

    /// <summary>Few sides stand wide, but not lost.</summary>
    protected override void Arrange()
    {
        var sides = Players.Cells.Count;
        var empty = EmptyPodiums.Count(podium => podium.IsShown);
        // A side counts 560 and a free podium 350. Four sides and two free podiums want 2240 + 700
        // = 2940, so a width of 3200 leaves (3200 - 2940) / 2 = 130 on either side. When the row
        // is wider than the view the result turns negative, and the floor of 64 * 0.7 = 44.8
        // applies.
        var widest = sides * 560 + empty * 350;
        podiums.Padding = new(MathF.Max(Edge * 0.7f, (Width - widest) / 2), 0);
    }
}
