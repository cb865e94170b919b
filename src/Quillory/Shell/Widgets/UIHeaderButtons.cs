using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;

namespace Quillory.Shell;

/// <summary>The row of buttons at the head of a screen. A desktop has no other way out of the app than its close button.</summary>
public sealed class UIHeaderButtons : Node
{
    private const string Quit = "Button Quit";

    private readonly Row row;
    private readonly IconButton buttonClose;

    public UIHeaderButtons(params ReadOnlySpan<Node> buttons)
    {
        row = Add(new Row(24, buttons) { Align = Align.End });
        buttonClose = row.Add(new IconButton(Scene.Get<PictureLibrary>().Icon("power"), "Quit", OnCloseAppTapped));
        buttonClose.IsShown = Scene.Platform.IsWindowsDesktop;
    }

    /// <summary>It stands where the cross of a sheet was a moment before: one tap too many must not end the app.</summary>
    public void OnCloseAppTapped() => Scene.Get<IAlerts>().Ask("Game.QuitTitle", "Game.QuitHow", [AlertData.Stay, Quit], button =>
        {
            if (button == Quit)
                Scene.Quit();
        });

    public void LayoutFix() => AtEndOfFrame(row.LayoutNow);
}
