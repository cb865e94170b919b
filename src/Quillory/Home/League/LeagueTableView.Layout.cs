/*
 * Builds the nodes of the league table and fits them to the width of the screen. Layout creates
 * the header, the two tabs, the column headings, the scrolling list and the notice for an empty
 * table, and keeps the ones that the rest of the class changes in fields. Arrange then places the
 * headings and the list, whose side margins depend on the width. The fields are null until Layout
 * has run.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Home;

public sealed partial class LeagueTableView
{
    private const float MostWidth = 2500, HeadDepth = 212, TabsHeight = 116;

    private UITabButton ButtonPlayers = null!, ButtonTeams = null!;
    private Text LanguangeCode = null!;
    private Label PlayersHeader = null!, NoDataText = null!;
    private UIList LeagueList = null!;
    private ScrollView scroll = null!;
    private Node columns = null!, NoDataOverlay = null!;

    protected override Node Backdrop() => new NightSky();

    /// <summary>
    /// The headings line up with the cells because both use the measures of UILeagueTableCell: the
    /// left padding is 56 + 92 + 24 = 172, which is the cell's margin, its crown column and the gap
    /// of its row. Change the cell's row and this padding has to follow.
    /// </summary>
    protected override Node Layout() => new Node(
        new IconButton(Pictures.Icon("back"), "Back", ButtonBackTapped).At(0, 1, 64, -44),
        new Label(Fonts.Title, "Home.LeagueTable") { MaxLines = 1, MinSize = 52, MaxSize = Fonts.Title.Size }.High(HeadDepth).Across(1, 560, 560),
        LanguangeCode = new Text(Fonts.Small) { IsPlain = true, Align = TextAlign.Left, Alpha = 0.6f }.Size(200, 50).At(0, 1, 216, -79),
        new UIHeaderButtons(
            new IconButton(Pictures.Icon("categories"), "Shop", ButtonShopTapped),
            new IconButton(Pictures.Icon("rules"), "Rules", ButtonBookTapped),
            new IconButton(Pictures.Icon("help"), "Help", ButtonQuestionMarkTapped)).High(128).Across(1, 64, 64, -44),
        new Box { Colour = Palette.Card, Radius = 52 }.Size(760, TabsHeight).At(0.5f, 1, 0, -HeadDepth).With(
            new Row(12, (ButtonPlayers = new UITabButton(Constants.PLAYER)).Grows(), (ButtonTeams = new UITabButton(Constants.TEAM)).Grows()) { Padding = 8 }),
        columns = new Row(24,
            (PlayersHeader = Heading(Constants.PLAYER, TextAlign.Left)).Grows(),
            Heading("League.Won").Wide(UILeagueTableCell.WonWidth),
            Heading("League.Right").Wide(UILeagueTableCell.CorrectWidth))
            { Padding = new(UILeagueTableCell.Margin + UILeagueTableCell.LeaderWidth + 24, 0, UILeagueTableCell.Margin, 0) },
        scroll = new ScrollView(LeagueList = new UIList(new Column(24) { Padding = new(0, 20, 0, 64) }, () => new UILeagueTableCell())) { SoftEdges = SoftEdges.Ends(20) },
        NoDataOverlay = new Node(
            new Image(Pictures.Icon("trophy")) { Tint = Palette.CardEdge }.Size(320, 320).CentredAt(0.5f, 0.5f, 0, 40),
            NoDataText = new Label(Fonts.Text).High(160).Across(0.5f, 300, 300, -220)) { TakesTaps = false }.Hidden());

    private static Label Heading(string term, TextAlign align = TextAlign.Centre) => new(Fonts.Text with { Colour = Palette.Soft }, term) { Align = align, MaxLines = 1 };

    protected override void Arrange()
    {
        // Caps the table at MostWidth and centres it, but keeps at least 74 at either side: a
        // width of 3000 gives 250, one of 2600 gives 74 and not 50.
        var side = MathF.Max(74, (Width - MostWidth) / 2);
        // The headings begin 212 + 116 + 28 = 356 below the top and are 72 high, so they end at
        // 428, just where the list begins.
        columns.High(72).Across(1, side, side, -HeadDepth - TabsHeight - 28);
        scroll.Fill(side, HeadDepth + TabsHeight + 100, side);
    }
}
