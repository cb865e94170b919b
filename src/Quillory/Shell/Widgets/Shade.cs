using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;

namespace Quillory.Shell;

/// <summary>The dark ground round a sheet. Nothing behind it is touched, and a tap on it closes what can be closed.</summary>
public sealed class Shade : Box, IPointerClickHandler
{
    private readonly Action? close;

    public Shade(Action? close = null)
    {
        (this.close, Colour, CatchesTaps) = (close, Palette.Shade, true);
        // A little beyond the edge, where a sheet that swings would uncover a line.
        this.Fill(-4, -4, -4, -4);
    }

    public void OnPointerClick(PointerEvent pointer) => close?.Invoke();
}
