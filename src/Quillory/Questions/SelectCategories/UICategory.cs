using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Shell;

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

/// <summary>A picture of the storage host in a strip, as wide as it needs to be at the strip's height. Without its picture it stays hidden.</summary>
public abstract class ThumbnailCell<T> : ListCell<T>, IPointerClickHandler where T : notnull
{
    private const float Proportion = 4 / 3f;

    private PixelPicture? picture;

    protected ThumbnailCell(float height)
    {
        (CatchesTaps, PointerShape) = (true, Engine.Scenes.PointerShape.Hand);
        Thumbnail = Add(new Image { Radius = 24 }.Hidden());
        this.Size(height * Proportion, height);
    }

    /// <summary>Gets the cell, whose picture stays the cell's.</summary>
    public Action<ThumbnailCell<T>>? OnTapped { get; init; }

    public Image Thumbnail { get; }

    /// <param name="below">What the cell shows below the picture.</param>
    protected void Load(string? path, float below = 0)
    {
        if (string.IsNullOrEmpty(path))
            return;
        Life.GetRemoteTexture(path, loaded =>
        {
            if (loaded is null)
                return;
            Thumbnail.Picture = picture = loaded;
            Thumbnail.IsShown = true;
            Thumbnail.Alpha = 0;
            Thumbnail.FadeTo(1, 0.2f);
            PreferredWidth = (PreferredHeight - below) * loaded.Width / loaded.Height;
        });
    }

    public void OnPointerClick(PointerEvent pointer)
    {
        if (picture is not null)
            OnTapped?.Invoke(this);
    }

    protected override void OnDestroyed()
    {
        Thumbnail.Picture = null;
        picture?.Dispose();
    }
}

/// <summary>One of a category's pictures, by its storage path.</summary>
public sealed class UICategoryThumbnail() : ThumbnailCell<string>(StripHeight)
{
    public const float StripHeight = 190;

    public override void Init(string data) => Load(data);
}
