/*
 * Shows a picture as a tappable tile and hands itself to whoever listens to OnTapped, so that the
 * listener can read Sprite and mark the choice with SetState; a tap alone doesn't move the frame.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>A small picture that puts itself into the large one.</summary>
public sealed class UIThumbnail : UIButton
{
    private readonly Box selectedFrame;

    public UIThumbnail(IDrawable? sprite)
    {
        Sprite = sprite;
        Add(new Image(sprite) { Fit = Fit.Cover, Radius = 32 }.Fill());
        // The frame reaches 10 beyond the picture on each side, so its radius is 32 + 10 = 42 and
        // the corners stay parallel.
        selectedFrame = Add(new Box { Colour = default, Border = 10, BorderColour = Palette.AccentLight, Radius = 42 }.Fill(-10, -10, -10, -10));
        onClickEvent = () => OnTapped?.Invoke(this);
    }

    public IDrawable? Sprite { get; }

    public event Action<UIThumbnail>? OnTapped;

    public void SetState(bool active) => selectedFrame.IsShown = active;
}
