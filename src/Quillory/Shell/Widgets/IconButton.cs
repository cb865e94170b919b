using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;

namespace Quillory.Shell;

/// <summary>A round button with a picture only.</summary>
public class IconButton : PushButton
{
    public IconButton(IDrawable? icon, string name, Action? onClick = null, ButtonLook? look = null, float size = 120) : base("", onClick, look ?? ButtonLook.Quiet, icon)
    {
        Name = name;
        Radius = size / 2;
        // The face is round; the edge that it stands on comes below.
        this.Size(size, size + Thickness);
    }
}
