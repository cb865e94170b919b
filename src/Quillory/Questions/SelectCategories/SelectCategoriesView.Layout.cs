/*
 * Builds the node tree of the category screen and fits it to the window's width. Layout creates
 * the scrolled lists, the header and the footer, and stores in fields the nodes that the rest of
 * the view fills, shows and listens to. Arrange then derives tile widths, gaps and the toggle's
 * place from Width, and ends with FitCaption, which depends on where the toggle has been put.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Setup;
using Quillory.Shell;

namespace Quillory.Questions;

public sealed partial class SelectCategoriesView
{
    private const float Side = 80, Gap = 30, FooterHeight = 250;
    private const int Columns = 6;
    /// <summary>
    /// SmallestCell is the width a new grid starts with; WidestCell caps the width that Arrange
    /// works out.
    /// </summary>
    private const float CellHeight = 350, SmallestCell = 290, WidestCell = 440;

    private ScrollView scroll = null!;
    private UIList coreCategories = null!, categoriesList = null!;
    private Grid coreRow = null!, grid = null!;
    private Text categoryHeader = null!;
    private Dropdown filterSelector = null!, sortSelector = null!;
    private UICategoriesSelectionBar categoriesSelectionBar = null!;
    private UIRandomSelectionToggle randomSelectionToggle = null!;
    private Label randomCaption = null!;
    private NextButton ButtonNext = null!;

    protected override Node Backdrop() => new NightSky();

    protected override Node Layout() => new Node(
        scroll = new ScrollView(new Column(22,
            new Row(18,
                new Label(Fonts.Head, TooltipConstants.CORE_CATEGORIES) { Align = TextAlign.Left, MaxLines = 1 },
                new HelpButton("CoreCategories?", CoreCategoriesTooltipTapped)) { Align = Align.Start, Stretches = false }.High(92),
            coreCategories = new UIList(coreRow = NewGrid(), static () => new UICategoryCell()),
            new Row(24,
                (categoryHeader = new Text(Fonts.Head) { Align = TextAlign.Left, MaxLines = 1, Ellipsis = true, IsPlain = true }).Grows(),
                filterSelector = Selector("Filter"),
                sortSelector = Selector("Sort")) { Stretches = false }.High(116),
            categoriesList = new UIList(grid = NewGrid(), static () => new UICategoryCell()))
            { Padding = new(Side, 28, Side, 60), Align = Align.Start }) { SoftEdges = SoftEdges.Ends(36) }.Fill(0, SetupHeader.Depth, 0, FooterHeight),
        new SetupHeader("Categories.Title", ButtonBackTapped, ButtonHomeTapped, SettingsButton()),
        new Node(
            categoriesSelectionBar = new UICategoriesSelectionBar().CentredAt(0, 0.5f, Side + UICategoriesSelectionBar.Length / 2),
            randomCaption = new Label(Fonts.Label, "Categories.Surprise") { Align = TextAlign.Right, MaxLines = 2, MinSize = 30, MaxSize = 44 }.Size(300, 120).At(0, 0.5f),
            randomSelectionToggle = new UIRandomSelectionToggle().At(0, 0.5f),
            ButtonNext = new NextButton(ButtonLetsGoTapped).At(1, 0.5f, -Side)).High(FooterHeight).Across(0));

    private static Grid NewGrid() => new(Columns) { Gap = new(Gap), Cell = new(SmallestCell, CellHeight) };

    private static Dropdown Selector(string name) => new Dropdown { Name = name, hideFirstElement = false }.Size(550, 100);

    /// <summary>Wider windows get wider tiles, not more of them: six make a game.</summary>
    protected override void Arrange()
    {
        // With a Width of 3000, room is 2840 and a sixth of it, after five gaps of 30, is about
        // 448, so the cap makes the tile 440. The 200 left over go into the gaps, 40 each. Below
        // the cap the gaps stay at 30.
        var room = Width - 2 * Side;
        var cell = MathF.Min(WidestCell, (room - Gap * (Columns - 1)) / Columns);
        // Both grids get the same numbers, so the columns of the two lists line up.
        grid.Cell = coreRow.Cell = new(cell, CellHeight);
        grid.Gap = coreRow.Gap = new((room - cell * Columns) / (Columns - 1), Gap);
        var free = Width - 2 * Side - UICategoriesSelectionBar.Length - randomSelectionToggle.Width - ButtonNext.Width;
        // Leaves at least 40 between toggle and button; in a wide window the toggle stops 460
        // after the bar's length.
        randomSelectionToggle.X = Side + UICategoriesSelectionBar.Length + MathF.Min(free - 40, 460);
        FitCaption();
    }

    /// <summary>The caption fills what is free between the bar and the toggle.</summary>
    private void FitCaption()
    {
        // The width comes first because X is worked out from it. Together they make X the bar's X
        // plus 376 (400 - 24), so only the width follows the toggle.
        randomCaption.SizeDelta = randomCaption.SizeDelta with { X = randomSelectionToggle.X - categoriesSelectionBar.X - CaptionOffset };
        randomCaption.X = randomSelectionToggle.X - 24 - randomCaption.SizeDelta.X;
    }
}
