/*
 * Builds and arranges what the guest's home shows: a column of buttons on the left, the company of
 * geniuses beside it and the logo above them. Layout creates the nodes and keeps those that the
 * other half of the class animates or changes; Arrange computes their sizes from the screen's.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Home;

public sealed partial class HomeUnregisteredView
{
    private const float ColumnWidth = 780, KeyHeight = 176;

    private List<UIHomeAnimatedButton> buttons = [];
    private UIHomeAnimatedButton rejoinButton = null!;
    private Text languageCode = null!;
    private Node logo = null!;
    private Box tint = null!;
    private GeniusCompany company = null!;

    protected override Node Backdrop() => new AnimatedBackgroundView();

    protected override Node Layout()
    {
        // The order counts: it is the order in the column and the one in which SetDefaultState
        // lets the buttons glow.
        buttons =
        [
            rejoinButton = Key("Home.ContinueGame", "replay", ButtonRejoinTapped, ButtonLook.Paper),
            Key("Home.JoinGame", "devices", ButtonJoinGameTapped, ButtonLook.Main),
            Key("Home.HowToPlay", "rules", ButtonHowToPlayTapped, ButtonLook.Quiet),
            Key("Home.Region", "globe", ButtonRegionTapped, ButtonLook.Quiet),
            Key("Home.Register", "player-add", ButtonRegisterGameTapped, ButtonLook.Quiet),
        ];
        return new Node(
            logo = new Image(Pictures["logo.png"]),
            company = new GeniusCompany(fewest: 3),
            // What stands before it is lit by itself.
            tint = new Box { Colour = Palette.Midnight, TakesTaps = false }.Fill(-4, -4, -4, -4),
            new Column(40, [.. buttons]).Wide(ColumnWidth).Fill(),
            languageCode = new Text(Fonts.Small) { IsPlain = true, Align = TextAlign.Left, Alpha = 0.6f }.Size(200, 50).At(0, 1, 64, -40),
            new UIHeaderButtons().High(128).Across(1, 64, 64, -44));
    }

    private UIHomeAnimatedButton Key(string term, string icon, Action onClick, ButtonLook look) => new UIHomeAnimatedButton(term, onClick, look, Pictures.Icon(icon)).High(KeyHeight);

    protected override void Arrange()
    {
        // At a width of 3000 the margin is (3000 - 2700) / 2 = 150; below 2892 the minimum of 96
        // holds.
        var side = MathF.Max(96, (Width - 2700) / 2);
        // The parent of the first button is the Column from Layout, which has no field of its own.
        buttons[0].Parent!.Size(ColumnWidth, Height - 200).At(0, 0.5f, side, 0);
        var left = side + ColumnWidth + 80;
        var room = Width - left - 64;
        // Limited by height and by width: with 3000 by 1440, left is 1010 and room 1926, so the
        // smaller of 748.8 and 1070 wins.
        var height = MathF.Min(Height * 0.52f, room / 1.8f);
        company.High(height).Across(0, left, 64, 110);
        // The 230 are 110 under the company, 40 between it and the logo and 80 above. In the same
        // example the logo gets 461.2 of height.
        var head = MathF.Min(Height - height - 230, 560);
        logo.Size(head * 1.4f, head).CentredAt(0, 0, left + room / 2, 110 + height + 40 + head / 2);
    }
}
