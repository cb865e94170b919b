using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell;
using Quillory.Shell.Look;
using Quillory.Shell.Widgets;

namespace Quillory.Questions;

/// <summary>A line of a list that shows its text.</summary>
public sealed class UICategory : ListCell<string>
{
    private readonly Text label;

    public UICategory()
    {
        label = Add(new Text(Fonts.Label) { MaxLines = 1, Ellipsis = true, IsPlain = true });
        PreferredHeight = 72;
    }

    public override void Init(string data) => label.Value = data;
}

/// <summary>A picture of the storage host, by its path.</summary>
public sealed class UICategoryThumbnail : ListCell<string>
{
    private readonly Image image;
    private PixelPicture? picture;

    public UICategoryThumbnail() => image = Add(new Image { Fit = Fit.Inside, Radius = 28 }.Hidden());

    public override void Init(string data) => Life.GetRemoteTexture(data, loaded =>
    {
        if (loaded is null)
            return;
        picture?.Dispose();
        image.Picture = picture = loaded;
        image.IsShown = true;
        // As wide as the picture needs, at the height of the strip.
        PreferredWidth = Height * loaded.Width / loaded.Height;
    });

    protected override void OnDestroyed() => picture?.Dispose();
}
