/*
 * Builds and places what a way to play shows: a bar with the four ways, a large picture with a
 * strip of small ones below, and a text card beside them. Layout creates the nodes and keeps those
 * that are needed later in fields; Arrange then sizes picture, strip and text from the view's
 * width and height. Layout has to run first, since the fields are null until then.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Home;

public abstract partial class WaysToPlayView
{
    private const float TabsHeight = 110, Gap = 40, ThumbnailHeight = 170;

    private Image mainImage = null!;
    private Label linkOpener = null!;
    private Node picture = null!, strip = null!, text = null!;

    protected override Node Backdrop() => new NightSky();

    protected override Node Layout()
    {
        // Made before the tree, because the strip below takes its children from this list.
        thumbnails = [.. Enumerable.Range(1, Pages).Select(page => new UIThumbnail(PictureOf(page)))];
        return new Node(
            Title("Home.WaysToPlay"),
            new Box { Colour = Palette.Card, Radius = 52 }.Size(1840, TabsHeight).At(0.5f, 1, 0, -HeaderDepth).With(
                new Row(12, Button("TV", "television", ButtonTVPlayTapped), Button("Table", "table", ButtonTablePlayTapped),
                    Button("Remote", "globe", ButtonRemotePlayTapped), Button("Travel", "travel", ButtonTravelPlayTapped)) { Padding = 8 }.Fill()),
            picture = new Box { Colour = Palette.Card, Radius = 56, Shadow = new(Palette.Shadow, 44, 22) }.With(mainImage = new Image { Fit = Fit.Cover, Radius = 56 }.Fill()),
            strip = new Row(32, [.. thumbnails.Select(thumbnail => thumbnail.Grows())]),
            text = new Box { Colour = Palette.Paper, Radius = 56, Shadow = new(Palette.Shadow, 44, 22), CatchesTaps = true }.With(
                new Column(20,
                    new Label(Fonts.PaperHead, $"Home.{way}Play") { Align = TextAlign.Left, MaxLines = 1, MinSize = 48, MaxSize = 84 }.High(110),
                    (linkOpener = new Label(Fonts.PaperText, $"Home.{way}PlayHow") { Align = TextAlign.Left, VerticalAlign = VerticalAlign.Top, MinSize = 30, MaxSize = 58 }).Grows())
                    { Padding = new(56, 44) }.Fill()),
            Header(),
            Menu());
    }

    private Node Button(string name, string icon, Action go)
    {
        var button = new UITabButton($"Home.{name}Play", Pictures.Icon(icon));
        // Marks the tab of the page that is open. The name must match the constructor's word to
        // the letter, as in "TV".
        button.SetState(name == way);
        button.OnSelected += _ => go();
        return button.Grows();
    }

    protected override void Arrange()
    {
        var (top, foot) = (HeaderDepth + TabsHeight + Gap, MenuDepth + Gap);
        var room = Height - top - foot;
        // The content is at most 2400 wide and centred, with margins of at least 64. A view of
        // 2732 gets (2732 - 2400) / 2 = 166 on each side; at 2528 or less it is 64.
        var side = MathF.Max(64, (Width - 2400) / 2);
        // The pictures are 4:3, with the small ones below.
        var width = MathF.Min((room - ThumbnailHeight - Gap) * 4 / 3, (Width - 2 * side - Gap) * 0.54f);
        picture.Size(width, room - ThumbnailHeight - Gap).At(0, 1, side, -top);
        strip.Size(width, ThumbnailHeight).At(0, 0, side, foot);
        text.Fill(side + width + Gap, top, side, foot);
    }
}
