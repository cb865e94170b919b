/*
 * Shows a star and turns it only while the node is enabled.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.DevTools;

/// <summary>A star that turns by 3 degrees in every frame.</summary>
public sealed class SpinTest : Node
{
    private EachFrame? turning;

    public SpinTest() => Add(new Image(Scene.Get<PictureLibrary>().Icon("star")) { Tint = Palette.Soft });

    /// <summary>
    /// Keeps a running turn instead of starting a second one, which would double the speed;
    /// OnDisabled clears it for the next start.
    /// </summary>
    protected override void OnEnabled() => turning ??= Life.EachFrame(_ => Rotation += 3);

    protected override void OnDisabled()
    {
        turning?.Stop();
        turning = null;
    }
}
