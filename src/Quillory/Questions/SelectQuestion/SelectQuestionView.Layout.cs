/*
 * Builds the nodes of the turn's opening screen and places them for the window's shape. Layout
 * creates the tree once and fills the fields that the rest of the class works with; Arrange then
 * sets every position that depends on width and height. RowInset decides between two arrangements:
 * a narrow one, where the die ends the row of keys, and a wide one, where the genius stands left
 * and the die right of the categories. The tree has three layers, so that a chosen button can fly
 * on while the screen beneath it is hidden.
 */
using Quillory.Engine.Nodes;
using Quillory.Online;
using Quillory.Shell;
using Quillory.VirtualBoard;

namespace Quillory.Questions;

public sealed partial class SelectQuestionView
{
    private const float Side = 60, Gap = 34, HeaderHeight = 250, KeysHeight = 188, FooterHeight = UIUserFooter.Depth, Foot = 34;

    /// <summary>From this shape on the genius and the die stand beside the categories.</summary>
    private const float WideShape = 1.78f;

    /// <summary>
    /// Null until Layout has run, so nothing may touch these nodes earlier. The entrance and the
    /// picks fade viewCanvasGroup as a whole, while flights keeps its own alpha.
    /// </summary>
    private Node viewCanvasGroup = null!, flights = null!;
    private Text titleTxt = null!, messageTxt = null!;
    private UIMicrophoneButton MicButton = null!;
    private Row CategoriesRow1Rect = null!, CategoriesRow2Rect = null!, TopButtonsRect = null!;
    private Node[] categoriesRect = [];
    private TextSizeUpdater nameSizes = null!;
    private UISelectCategoryButton[] CategoryButtons = [];
    private TurnKey RingQuestionButton = null!, RandomsCategoryButton = null!, VirtualBoardButton = null!;
    private UICustomTextFormat RandomCategoryLabel = null!;
    private Node BoardButton = null!, diePlace = null!;
    private UIDice Dice = null!;
    private GeniusStand genius = null!;
    private UIArrowsAnimation arrowsAnimation = null!;
    private UIUserFooter Footer = null!;
    private UIPointsTab uiPointsTab = null!;
    private UINewTurnOverlay newTurnOverlay = null!;

    protected override Node Backdrop() => new NightSky();

    protected override Node Layout()
    {
        // The first three buttons make the upper row and the rest the lower one; with fewer than
        // three the slices below would throw.
        CategoryButtons = [.. Enumerable.Range(0, CategoriesModel.CategoriesOfAGame).Select(_ => new UISelectCategoryButton())];
        nameSizes = new TextSizeUpdater(UISelectCategoryButton.LargestText, [.. CategoryButtons.Select(button => button.CategoryName)]) { SmallestShared = 52 };
        // Each button gets a wrapper that keeps its slot in the row. The button itself leaves for
        // the flights layer when it is chosen, and the entrance scales the wrapper, so the two
        // animations do not disturb each other.
        categoriesRect = [.. CategoryButtons.Select(button => new Node(button).Grows())];
        // The order of the layers matters: flights comes after the screen and outside its alpha,
        // and takes no taps, so it does not block the buttons below. The overlay that announces
        // the turn comes last.
        return new Node(
            viewCanvasGroup = new Node(
                Header().High(HeaderHeight).Across(1),
                genius = new GeniusStand().At(0, 0),
                CategoriesRow1Rect = new Row(Gap, categoriesRect[..3]),
                CategoriesRow2Rect = new Row(Gap, categoriesRect[3..]),
                TopButtonsRect = new Row(Gap,
                    new Node(RingQuestionButton = new TurnKey("RingQuestion", "ring", new Label(Fonts.Button, "Turn.Ring"), ButtonLook.Quiet, ButtonRingQuestionTapped)).Grows(),
                    new Node(RandomsCategoryButton = new TurnKey("RandomQuestion", "random", RandomCategoryLabel = new UICustomTextFormat(Fonts.Button with { LetterSpacing = 3 }), ButtonLook.Quiet, ButtonRandomQuestionTapped)).Grows(),
                    BoardButton = new Node(VirtualBoardButton = new TurnKey("VirtualBoard", "board", new Label(Fonts.Button, "Turn.Board"), ButtonLook.Main, ButtonVirtualBoardTapped)).Grows()),
                diePlace = new Node(
                    Dice = new UIDice(ButtonRollDiceTapped),
                    arrowsAnimation = new UIArrowsAnimation(colour: Palette.Soft)),
                Footer = new UIUserFooter().High(FooterHeight).Across(0, Side, 460, Foot),
                new Row(0, uiPointsTab = new UIPointsTab()) { Align = Align.End, Stretches = false }.Size(400, 80).At(1, 0, -Side, Foot + 52)),
            flights = new Node { TakesTaps = false },
            newTurnOverlay = new UINewTurnOverlay());
    }

    private Node Header() => new Node(
        new Row(20,
            new IconButton(Pictures.Icon("home"), "Home", ButtonHomeTapped),
            SettingsButton(),
            MicButton = new UIMicrophoneButton()) { Align = Align.Start, Stretches = false }.Size(420, 140).At(0, 1, Side, -40),
        titleTxt = new Text(Fonts.Title) { MinSize = 48, MaxSize = 96, MaxLines = 1, IsPlain = true, Ellipsis = true }.High(120).Across(1, 440, 440, -34),
        messageTxt = new Text(Fonts.Text with { Colour = Palette.Soft }) { MinSize = 36, MaxSize = 50, MaxLines = 1 }.High(74).Across(1, 380, 380, -158));

    /// <summary>What stays free on each side of the categories in wide windows.</summary>
    public static float RowInset(float shape) => shape > WideShape ? shape.Remap(1.77f, 2.162f, 300, 500) : 0;

    protected override void Arrange()
    {
        // An inset of 0 means the narrow arrangement. A 16:9 window (1.778) stays just under the
        // limit of 1.78 and gets 0; a 2:1 window gets 300 + 0.23 / 0.392 * 200, about 417.
        var inset = RowInset(Width / Height);
        var isWide = inset > 0;
        var side = isWide ? inset : Side;
        var bottom = Foot + FooterHeight + Gap;
        // The height left between header and keys is shared by two rows. Two gaps are taken off:
        // one between the rows, one between the lower row and the keys. If 1000 remain, each row
        // is 500 high.
        var rowHeight = (Height - HeaderHeight - bottom - KeysHeight - 2 * Gap) / 2;
        CategoriesRow1Rect.High(rowHeight).Across(1, side, side, -HeaderHeight);
        CategoriesRow2Rect.High(rowHeight).Across(1, side, side, -HeaderHeight - rowHeight - Gap);
        // The die ends the row of keys, or has the right side for itself.
        TopButtonsRect.High(KeysHeight).Across(0, side, isWide ? side : Side + KeysHeight + 150 + Gap, bottom);
        genius.IsShown = isWide;
        if (isWide)
        {
            // Leaves 45 free on both sides of the genius within the left inset, hence the 90.
            genius.Size(inset - 90, Height - HeaderHeight - bottom).At(0, 0, 45, bottom);
            diePlace.Size(280, 280).CentredAt(1, 0.5f, -inset / 2, 20);
            Dice.Fill();
            arrowsAnimation.CentredAt(0.5f, 0, 0, -70);
        }
        else
        {
            // The die's place is 338 wide and ends 60 from the right edge. The keys stop at 60 +
            // 338 + 34 = 432 from that edge, which leaves the usual gap between them.
            diePlace.Size(KeysHeight + 150, KeysHeight).At(1, 0, -Side, bottom);
            Dice.Size(KeysHeight, KeysHeight).At(1, 0.5f);
            arrowsAnimation.At(0, 0.5f);
        }
        // Has to follow the placing of the rows, since their size decides how much room the names
        // have. The shared size is reset before it is worked out again.
        nameSizes.ResetFontSize();
        nameSizes.UpdateFontSize();
    }
}
