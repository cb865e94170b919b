using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;

namespace Quillory.Shell;

/// <summary>Covers the screen while something plays, which a tap anywhere hurries on.</summary>
public sealed class Curtain : Box, IPointerClickHandler
{
    private readonly Action hurry;

    public Curtain(Action hurry) => (this.hurry, CatchesTaps, Shortcuts) = (hurry, true, [Key.Enter]);

    public void OnPointerClick(PointerEvent pointer) => hurry();
}
