/*
 * Builds the node tree of the category screen and computes the places that depend on the window's
 * size. Layout makes one button per colour and wraps each in a node, three to a row, so that the
 * turn animation can scale the wrapper. Header fills the fields for the top buttons and the title
 * while Layout runs. Arrange then shares the height between header and footer among the two rows,
 * and shows the genius on the left where the proportions leave room.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Online;
using Quillory.Questions;
using Quillory.Shell;

namespace Quillory.Rings;

public sealed partial class SelectRingQuestionView
{
    private const float Side = 60, Gap = 40, HeaderHeight = 250, Foot = 34, ButtonsWidth = 720, WideHeader = 2500;

    /// <summary>The colours of a game's categories, in their order.</summary>
    private static readonly string[] Colours =
        [Constants.RING_GREEN, Constants.RING_ORANGE, Constants.RING_BLUE, Constants.RING_PURPLE, Constants.RING_RED, Constants.RING_YELLOW];

    private Node viewCanvasGroup = null!, topButtonsRect = null!;
    private Text title = null!;
    private IconButton ButtonBack = null!, BoardButton = null!;
    private UIMicrophoneButton MicButton = null!;
    private Node[] categoriesRect = [];
    private UISelectRingCategoryButton[] CategoryButtons = [];
    private Row upperRow = null!, lowerRow = null!;
    private GeniusStand genius = null!;
    private UIUserFooter footer = null!;
    private UIPointsTab uiPointsTab = null!;
    private UINewTurnOverlay newTurnOverlay = null!;

    protected override Node Backdrop() => new NightSky();

    protected override Node Layout()
    {
        // The index ties the arrays together: button i has colour i, sits in wrapper i, and gets
        // category i when the view appears.
        CategoryButtons = [.. Colours.Select(colour => new UISelectRingCategoryButton(colour))];
        categoriesRect = [.. CategoryButtons.Select(button => new Node(button).Grows())];
        // The overlay stands beside the group and not within it, so it can be seen while the
        // group's alpha is 0.
        return new Node(
            viewCanvasGroup = new Node(
                Header().High(HeaderHeight).Across(1),
                genius = new GeniusStand().At(0, 0),
                upperRow = new Row(Gap, categoriesRect[..3]),
                lowerRow = new Row(Gap, categoriesRect[3..]),
                footer = new UIUserFooter().High(UIUserFooter.Depth).Across(0, Side, 460, Foot),
                new Row(0, uiPointsTab = new UIPointsTab()) { Align = Align.End, Stretches = false }.Size(400, 80).At(1, 0, -Side, Foot + 52)),
            newTurnOverlay = new UINewTurnOverlay());
    }

    private Node Header()
    {
        var icons = Scene.Get<PictureLibrary>();
        return new Node(
            topButtonsRect = new Row(20,
                ButtonBack = new IconButton(icons.Icon("back"), "Back", ButtonBackTapped),
                new IconButton(icons.Icon("home"), "Home", ButtonHomeTapped),
                SettingsButton(),
                MicButton = new UIMicrophoneButton(),
                BoardButton = new IconButton(icons.Icon("board"), "VirtualBoard", ButtonVirtualBoardTapped)) { Align = Align.Start, Stretches = false }.Size(760, 140).At(0, 1, Side, -40),
            title = new Text(Fonts.Title) { MinSize = 44, MaxSize = 92, MaxLines = 2 });
    }

    protected override void Arrange()
    {
        // A positive inset is the room for the genius; without one the rows start at the plain
        // margin of 60.
        var inset = SelectQuestionView.RowInset(Width / Height);
        var side = inset > 0 ? inset : Side;
        var bottom = Foot + UIUserFooter.Depth + Gap;
        // With a Height of 1440 and a bottom of 240, each row gets (1440 - 250 - 240 - 40) / 2 =
        // 455. The lower one then starts 745 down and ends at 1200, just above the bottom.
        var rowHeight = (Height - HeaderHeight - bottom - Gap) / 2;
        upperRow.High(rowHeight).Across(1, side, Side, -HeaderHeight);
        lowerRow.High(rowHeight).Across(1, side, Side, -HeaderHeight - rowHeight - Gap);
        // In the middle of the window, where the buttons leave room for that.
        title.High(190).Across(1, ButtonsWidth, Width > WideHeader ? ButtonsWidth : Side, -22);
        genius.IsShown = inset > 0;
        if (inset > 0)
            genius.Size(inset - 90, Height - HeaderHeight - bottom).At(0, 0, 45, bottom);
    }
}
