using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>The head of the setup's screens: the way back, the one question of the screen, the way home.</summary>
public sealed class SetupHeader : Node
{
    public const float Depth = 210;

    public SetupHeader(string titleTerm, Action back, Action home, IconButton settings)
    {
        var icons = Scene.Get<PictureLibrary>();
        Title = Add(new Label(Fonts.Title, titleTerm) { MaxLines = 1, MinSize = 52, MaxSize = Fonts.Title.Size }.Fill(340, 30, 340, 30));
        Add(new IconButton(icons.Icon("back"), "Back", back, size: 128).At(0, 0.5f, 64));
        Add(new IconButton(icons.Icon("home"), "Home", home, size: 128).At(1, 0.5f, -64));
        settings.Radius = 64;
        Add(settings.Size(128, 128).At(1, 0.5f, -216));
        PreferredHeight = Depth;
        this.Across(1);
    }

    public Label Title { get; }
}
