using Quillory.Engine.Drawing;
using Quillory.Engine.Scenes;

namespace Quillory.Shell;

/// <summary>The cross of a sheet, which Escape presses, too.</summary>
public sealed class CloseButton : IconButton
{
    public CloseButton(Action? onClick, float size = 120) : base(Scene.Current.Get<PictureLibrary>().Icon("close"), "Close", onClick, size: size) =>
        Shortcuts = [Key.Escape];
}
