using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;

namespace Quillory.Shell;

/// <summary>Shows which key, box or list the keyboard has reached. Text fields show it by themselves.</summary>
internal sealed class FocusRing
{
    private const float Gap = 10;
    private Box? ring;

    public FocusRing(Scene scene) => scene.Keyboard.OnSelected += Surround;

    private void Surround(Node? control)
    {
        if (ring is { IsDestroyed: false })
            ring.Destroy();
        ring = control is null or TextField ? null : control.Add(new Box
        {
            Colour = default, Border = 8, BorderColour = Palette.AccentLight, Radius = MathF.Min(52, control.Height / 2 + Gap), TakesTaps = false,
        }.Fill(-Gap, -Gap, -Gap, -Gap));
    }
}
