using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell.Look;
using Quillory.Shell.Widgets;

namespace Quillory.Home;

public sealed partial class HomeRegisteredView
{
    private PushButton newGameButton = null!;
    private Node title = null!;
    private Node company = null!;
    private FigureNode[] geniuses = [];

    protected override Node Backdrop() => new NightSky();

    protected override Node Layout() => new Node(
        company = Company(),
        title = new Image(Pictures["logo.png"]).Size(900, 470).CentredAt(0.5f, 1, 0, -270),
        newGameButton = new PushButton("Home.NewGame", StartNewGame, icon: Pictures.Icon("play")).Size(760, 170).CentredAt(0.5f, 0, 0, 190));

    /// <summary>The geniuses stand together on a stage of light.</summary>
    private Node Company()
    {
        geniuses = [Figure("Pasko", 1), Figure("Zelvina", 2), Figure("Tamsk", 3), Figure("Mirelda", 4), Figure("Fennick", 5)];
        return new Row(-40, geniuses) { Align = Align.Centre }.Size(1900, 700).CentredAt(0.5f, 0, 0, 660);
    }
}
