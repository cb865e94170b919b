using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>A little card with news: a picture that fills it, a few words on that, and a link.</summary>
public sealed class UIAdvertisement : UIButton
{
    public const float CardHeight = 220;
    private const float SmallestText = 34, LargestText = 46;

    private readonly Image advertImage;
    private readonly Box veil;
    private readonly Text label;
    private AdvertisementData? data;

    public UIAdvertisement()
    {
        Add(new Box { Colour = Palette.CardEdge, ColourBelow = Palette.Card, Radius = 40, Shadow = new(Palette.Shadow, 24, 10) }.With(
            advertImage = new Image { Fit = Fit.Cover, Radius = 40 }.Fill(),
            veil = new Box { Colour = Palette.Midnight.WithAlpha(0), ColourBelow = Palette.Midnight.WithAlpha(0xE8), Radius = 40 }.Fill(),
            label = new Text(Fonts.Label) { Align = TextAlign.Left, VerticalAlign = VerticalAlign.Bottom, IsPlain = true, MinSize = SmallestText, MaxSize = LargestText }.Fill(28, 18, 28, 18)));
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
        // A picture with words of its own stays as it is.
        veil.IsShown = advertImage.IsShown && label.Value.Length > 0;
        ChooseLines();
    }

    /// <summary>A second line would lie over the picture: it comes only where the smallest letters need it.</summary>
    private void ChooseLines() => label?.MaxLines = label.Preferred(float.MaxValue).X * SmallestText / LargestText <= label.Width ? 1 : 2;

    protected override void OnResized() => ChooseLines();

    private void ButtonTapped()
    {
        if (data?.Link is not { Length: > 0 } link)
            return;
        Scene.Get<AudioController>().PlaySound(Constants.SFX_BUTTONTAP);
        OnSelected?.Invoke(link);
    }
}
