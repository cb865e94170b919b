/*
 * Builds the picture of the video buttons: a shade over everything, a row with the two jumps
 * around play and pause, and a close button in the corner. The close button gets no shortcut of
 * its own, as the other part of the class handles Escape.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;

namespace Quillory.Shell;

public sealed partial class UIVideoControls
{
    private UIButton closeButton = null!;
    private Node Controls = null!;

    /// <summary>
    /// Also assigns Controls, PlayPauseToggle and closeButton, so the constructor must call it
    /// before it uses any of them.
    /// </summary>
    private Node Layout(PictureLibrary pictures) => Controls = new Node(
        new Box { Colour = Palette.Shade.WithAlpha(0x70) },
        new Row(90,
            new IconButton(pictures.Icon("backward-10"), "Backward", ButtonBackwardTapped, size: 150),
            PlayPauseToggle = PlayPause(pictures),
            new IconButton(pictures.Icon("forward-10"), "Forward", ButtonForwardTapped, size: 150)) { Align = Align.Centre }.Size(900, 260),
        closeButton = new CloseButton(ButtonCloseTapped, size: 140) { Shortcuts = [] }.At(1, 1, -60, -60));

    private static UIToggle PlayPause(PictureLibrary pictures)
    {
        var toggle = new UIToggle(on: pictures.Icon("pause"), off: pictures.Icon("play")).Size(260, 260);
        // Radius 130 is half of 260, which makes the square a disc.
        toggle.Insert(0, new Box { Colour = Palette.AccentDeep, Radius = 130, Shadow = new(Palette.Shadow, 28, 14) });
        toggle.Insert(1, new Box { Colour = Palette.AccentLight, ColourBelow = Palette.Accent, Radius = 130 }.Fill(bottom: 14));
        toggle.toggleImage.Size(130, 130);
        return toggle;
    }
}
