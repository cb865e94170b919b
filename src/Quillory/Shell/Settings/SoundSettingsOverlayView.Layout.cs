using Quillory.Engine.Nodes;

namespace Quillory.Shell;

public sealed partial class SoundSettingsOverlayView
{
    private const float PopupHeight = 720;

    private VolumeSliders sliders = null!;
    private Box tint = null!;
    private Box popup = null!;

    protected override Node Layout() => new Node(
        tint = new Shade(Hide),
        // It stands on the lower edge of the screen, with room below for the swing of its entrance.
        popup = new Box { Colour = Palette.Card, ColourBelow = Palette.Night, Radius = 72, Border = 4, BorderColour = Palette.CardEdge, Shadow = new(Palette.Shadow, 60, -10), CatchesTaps = true }
            .Size(1500, PopupHeight + 120).At(0.5f, 0, 0, hidePos).With(
                new Column(28,
                    new Label(Fonts.Head, "Home.Sound").High(110),
                    sliders = new VolumeSliders()) { Padding = new(90, 56, 90, 0), Align = Align.Start },
                new CloseButton(ButtonCloseTapped, size: 104).At(1, 1, -40, -44)));
}
