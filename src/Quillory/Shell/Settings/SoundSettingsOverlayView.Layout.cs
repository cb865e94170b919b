/*
 * Builds the overlay's sheet, whose height follows the sliders (428 + 292 = 720), and keeps both
 * in fields for showing, hiding and connecting them.
 */
using Quillory.Engine.Nodes;

namespace Quillory.Shell;

public sealed partial class SoundSettingsOverlayView
{
    private BottomSheet sheet = null!;
    private VolumeSliders sliders = null!;

    protected override Node Layout() => sheet = new BottomSheet(1500, VolumeSliders.TotalHeight + 292, Hide,
        new Column(28,
            new Label(Fonts.Head, "Home.Sound").High(110),
            sliders = new VolumeSliders()) { Padding = new(90, 56, 90, 0), Align = Align.Start },
        new CloseButton(ButtonCloseTapped, size: 104).At(1, 1, -40, -44));
}
