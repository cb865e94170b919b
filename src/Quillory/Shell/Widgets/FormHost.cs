using Quillory.Engine.Drawing;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;

namespace Quillory.Shell;

/// <summary>A genius who stands beside a form in the middle of the screen, where the window is wide enough.</summary>
public sealed class FormHost : Node
{
    private const float LeastRoom = 380;
    private readonly float formWidth;
    private readonly FigureNode figure;

    public FormHost(float formWidth, string genius = "Tamsk")
    {
        this.formWidth = formWidth;
        figure = Add(new FigureNode(Figure.Load(Scene.Get<Assets>().PathOf($"Genius/{genius}.json")!), "Idle"));
    }

    protected override void OnResized()
    {
        var room = (Width - formWidth) / 2;
        figure.IsShown = room > LeastRoom;
        var width = MathF.Min(room * 0.84f, 560);
        figure.Size(width, width * 5 / 3).At(0, 0, (room - width) / 2, 70);
    }
}
