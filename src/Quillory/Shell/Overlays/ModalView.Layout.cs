/*
 * Builds the alert dialog's nodes and keeps those that the rest of ModalView fills, measures and
 * animates for each alert. A tap on the shade goes to CloseIfPossible, which acts only while the
 * close button shows.
 */
using Quillory.Engine.Nodes;

namespace Quillory.Shell;

public sealed partial class ModalView
{
    private const float ButtonHeight = 132;
    private const float ButtonWidth = 420, WideButton = 560;
    /// <summary>
    /// Also taken off the width for text and keys: 1360 - 2 * 90 leaves 1180. Three keys with gaps
    /// of 32 get 372 each.
    /// </summary>
    private const float Side = 90;

    private Box background = null!;
    private Box popupRect = null!;
    private Text Title = null!;
    private Text Message = null!;
    private ScrollView messageScroll = null!;
    private Row ButtonsRect = null!;
    private IconButton closeButton = null!;

    /// <summary>
    /// The height of 700 is provisional: FitBox replaces it with the content's.
    /// </summary>
    protected override Node Layout() => new Node(
        background = new Shade(CloseIfPossible),
        popupRect = new Box { Colour = Palette.Paper, Radius = 64, Shadow = new(Palette.Shadow, 60, 26), CatchesTaps = true }.Size(1360, 700).With(
            new Column(44,
                Title = new Text(Fonts.PaperHead) { MinSize = 44, MaxSize = Fonts.PaperHead.Size, MaxLines = 2 },
                messageScroll = new ScrollView(Message = new Text(Fonts.PaperText)),
                ButtonsRect = new Row(32) { Stretches = false }.High(ButtonHeight))
            { Padding = new(Side, 70, Side, 76), FitsHeight = true }.Across(0.5f),
            closeButton = new CloseButton(CloseButtonClickEvent, size: 104).CentredAt(1, 1, -24, -24)));
}
