/*
 * Builds the node tree of the tooltip: a shade behind, and a box with a place for the genius, the
 * scrolling text and a close button. Shade and button both lead to ButtonCloseTapped. The fields
 * are null until Layout has run.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;

namespace Quillory.Shell;

public sealed partial class PopupOverlayView
{
    private Box background = null!;
    private Box popupRect = null!;
    private Column messageRect = null!;
    private ScrollView scroll = null!;
    private Text title = null!;
    private Text tip = null!;
    private Node geniusRect = null!;

    /// <summary>
    /// Width and height of the box are provisional: Show sets the width, FitBox the height.
    /// </summary>
    protected override Node Layout() => new Node(
        background = new Shade(ButtonCloseTapped),
        popupRect = new Box { Colour = Palette.Paper, Radius = 64, Shadow = new(Palette.Shadow, 60, 26), CatchesTaps = true }.Size(WidthWithGenius, 700).With(
            geniusRect = new Node().Size(480, 640).At(0, 0, 10, 30),
            scroll = new ScrollView(messageRect = new Column(28,
                title = new Text(Fonts.PaperHead) { Align = TextAlign.Left, MaxLines = 2 },
                tip = new Text(Fonts.PaperText) { Align = TextAlign.Left })
                { Padding = new(20, 64, 20, 64) }),
            new CloseButton(ButtonCloseTapped, size: 104).CentredAt(1, 1, -24, -24)));
}
