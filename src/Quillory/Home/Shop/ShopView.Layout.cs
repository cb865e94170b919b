/*
 * Builds the node tree of the shop and fits its grid to the width. Layout creates the nodes once
 * and keeps those that the rest of the class fills: the list, the header text and the two
 * dropdowns. Arrange then works out columns and cell width from the current Width.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Questions;
using Quillory.Shell;

namespace Quillory.Home;

public sealed partial class ShopView
{
    /// <summary>
    /// Cell is the width aimed at for a tile together with its gap, not the width of the tile
    /// alone.
    /// </summary>
    private const float Side = 80, Gap = 36, PickersHeight = 116, Cell = 520, CellHeight = 428;

    private ScrollView scroll = null!;
    private UIList Categories = null!;
    private Grid grid = null!;
    private Text categoryHeader = null!;
    /// <summary>
    /// Both keep their first element in sight, because it is a real choice here and not a prompt.
    /// </summary>
    private Dropdown filterDropdown = null!, sortByDropdown = null!;

    protected override Node Backdrop() => new NightSky();

    protected override Node Layout() => new Node(
        Title("Home.Shop"),
        scroll = new ScrollView(Categories = new UIList(
            grid = new Grid(4) { Padding = new(Side, 40, Side, 60) },
            static () => new UICategoryCell { buttonThumbnailSize = 512 },
            static () => new UIMultiPackCell())) { SoftEdges = SoftEdges.Ends(36) }.Fill(0, HeaderDepth + PickersHeight, 0, MenuDepth),
        new Row(24,
            (categoryHeader = new Text(Fonts.Head) { Align = TextAlign.Left, MaxLines = 1, MinSize = 44, MaxSize = Fonts.Head.Size, Ellipsis = true, IsPlain = true }).Grows(),
            filterDropdown = new Dropdown { Name = "Filter", hideFirstElement = false }.Size(550, 100),
            sortByDropdown = new Dropdown { Name = "Sort", hideFirstElement = false }.Size(550, 100))
            { Stretches = false, Padding = new(Side, 0) }.High(PickersHeight).Across(1, y: -HeaderDepth),
        Header(),
        Menu());

    /// <summary>As many tiles beside each other as have a good size; they fill the width.</summary>
    protected override void Arrange()
    {
        // One Gap is added because n tiles have only n - 1 gaps between them. At a width of 2560
        // room is 2436, which gives 5 columns of 451.2; with four gaps of 36 they fill the 2400
        // between the sides.
        var room = Width - 2 * Side + Gap;
        // Below four columns the tiles get narrower instead of fewer.
        grid.Columns = Math.Max(4, (int)MathF.Round(room / Cell));
        grid.Gap = new(Gap);
        grid.Cell = new(room / grid.Columns - Gap, CellHeight);
    }
}
