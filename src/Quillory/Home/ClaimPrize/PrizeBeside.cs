using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;

namespace Quillory.Home;

/// <summary>The prize to the right of its form, where the window is wide enough.</summary>
internal sealed class PrizeBeside : Node
{
    private const float LeastRoom = 380;
    private readonly float formWidth;
    private readonly Image picture;

    public PrizeBeside(float formWidth)
    {
        this.formWidth = formWidth;
        TakesTaps = false;
        picture = Add(new Image());
    }

    /// <summary>None where the settings don't know the prize.</summary>
    public IDrawable? Picture { set => picture.Picture = value; }

    protected override void OnResized()
    {
        var room = (Width - formWidth) / 2;
        picture.IsShown = room > LeastRoom;
        var side = MathF.Min(room * 0.84f, 480);
        picture.Size(side, side).At(1, 0.5f, -(room - side) / 2);
    }
}
