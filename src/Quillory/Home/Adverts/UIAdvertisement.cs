using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell.Audio;
using Quillory.Shell.Look;
using Quillory.Shell.Widgets;

namespace Quillory.Home.Adverts;

/// <summary>A little card with news: a picture, a few words, and a link.</summary>
public sealed class UIAdvertisement : UIButton
{
    public const float CardHeight = 150;

    private readonly Image advertImage;
    private readonly Text label;
    private AdvertisementData? data;

    public UIAdvertisement()
    {
        Add(new Box { Colour = Palette.CardEdge, ColourBelow = Palette.Card, Radius = 40, Shadow = new(Palette.Shadow, 24, 10) }.With(
            new Row(24,
                advertImage = new Image { Fit = Fit.Cover, Radius = 28 }.Size(CardHeight - 24, CardHeight - 24),
                (label = new Text(Fonts.Label) { Align = TextAlign.Left, IsPlain = true, MaxLines = 3, MinSize = 30, MaxSize = 42 }).Grows())
                { Padding = new(12, 12, 28, 12) }));
        PreferredHeight = CardHeight;
        onClickEvent = ButtonTapped;
    }

    /// <summary>Gets the link.</summary>
    public event Action<string>? OnSelected;

    public void Init(AdvertisementData advertisement)
    {
        data = advertisement;
        Name = label.Value = advertisement.Text ?? "";
        advertImage.Picture = advertisement.Texture as IDrawable;
        advertImage.IsShown = advertImage.Picture is not null;
    }

    private void ButtonTapped()
    {
        if (data?.Link is not { Length: > 0 } link)
            return;
        AudioController.Instance.PlaySound(Constants.SFX_BUTTONTAP);
        OnSelected?.Invoke(link);
    }
}
