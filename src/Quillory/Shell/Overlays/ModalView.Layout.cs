using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell.Look;
using Quillory.Shell.Widgets;

namespace Quillory.Shell.Overlays;

public sealed partial class ModalView
{
    private const float ButtonHeight = 132;
    private const float ButtonWidth = 420;

    private Box background = null!;
    private Box popupRect = null!;
    private Text Title = null!;
    private Text Message = null!;
    private Row ButtonsRect = null!;
    private IconButton closeButton = null!;

    protected override Node Layout() => new Node(
        background = new Box { Colour = Palette.Shade, CatchesTaps = true }.Fill(-4, -4, -4, -4),
        popupRect = new Box { Colour = Palette.Paper, Radius = 64, Shadow = new(Palette.Shadow, 60, 26), CatchesTaps = true }.Size(1360, 700).With(
            new Column(44,
                Title = new Text(Fonts.PaperHead) { MinSize = 44, MaxSize = Fonts.PaperHead.Size, MaxLines = 2 },
                Message = new Text(Fonts.PaperText) { MaxLines = 12 },
                ButtonsRect = new Row(32) { Stretches = false }.High(ButtonHeight))
            { Padding = new(90, 70, 90, 76), FitsHeight = true }.Across(0.5f),
            closeButton = new IconButton(Scene.Get<PictureLibrary>().Icon("close"), "Close", CloseButtonClickEvent, size: 104).CentredAt(1, 1, -24, -24)));
}
