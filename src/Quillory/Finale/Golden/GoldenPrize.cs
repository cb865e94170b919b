/*
 * Presents a prize card with rays of light and confetti, over a darkened screen if wanted. Init
 * fills in picture and name, Show runs the entrance, and Hide ends it and sets the values from
 * which the next entrance starts. Hide must therefore come before showing the prize again.
 */
using Quillory.Bonuses;
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Shell;

namespace Quillory.Finale;

/// <summary>A prize in golden light: what it is to be played for, or that it is won.</summary>
internal sealed class GoldenPrize : Node
{
    private const float Side = 1500;

    private readonly Box tint;
    private readonly Rays light;
    private readonly Particles confetti;
    private readonly Box card;
    private readonly Image rewardImage;
    private readonly Text rewardLabel;
    private Tween? showing;

    /// <param name="term">Stands above the prize's name.</param>
    /// <param name="dims">The screen behind steps back.</param>
    public GoldenPrize(string term, bool dims)
    {
        // It can cover the whole screen, yet takes no taps itself.
        TakesTaps = false;
        // Without dims the colour is fully transparent, so the same fade runs but shows nothing.
        // The negative insets carry the box slightly past the edges.
        tint = Add(new Box { Colour = dims ? Palette.Midnight.WithAlpha(225) : default }.Fill(-4, -4, -4, -4));
        light = Add(new Rays().Size(Side, Side));
        confetti = Add(PrizeCard.Confetti());
        card = Add(new Box { Radius = 84, Colour = Palette.Paper, ColourBelow = Palette.PaperShade, Border = 10, BorderColour = GoldLook.Gold, Shadow = new(Palette.Shadow, 60, 30) }.Size(1340, 500));
        rewardImage = card.Add(new Image().Size(380, 380).At(0, 0.5f, 56));
        card.Add(new Label(Fonts.PaperText with { Colour = Palette.InkSoft }, term) { Wraps = false, MinSize = 36, MaxSize = 56 }.High(80).Across(1, 470, 60, -76));
        rewardLabel = card.Add(new Text(Fonts.Title with { Colour = Palette.Ink, LineHeight = 1.05f }) { MaxLines = 2, MinSize = 56, MaxSize = 124, IsPlain = true }.Fill(470, 160, 60, 64));
        Hide();
    }

    /// <param name="symbol">None where the settings don't know the prize.</param>
    public void Init(GoldenSpinSymbol? symbol, string name)
    {
        // The picture is also empty when the symbol's image isn't an IDrawable; the name is shown
        // in either case.
        rewardImage.Picture = symbol?.Image as IDrawable;
        rewardLabel.Value = name;
    }

    public void Hide()
    {
        // The constructor calls this too. The card is left at scale zero and the rays at half
        // size, with tint and rays invisible.
        showing?.Kill();
        confetti.StopAndClear();
        (IsShown, tint.Alpha, light.Alpha, light.Scale, card.Scale) = (false, 0, 0, new(0.5f), default);
    }

    /// <summary>Ends when the prize can be read.</summary>
    public Sequence Show(Func<float, float> ease)
    {
        // The four joined movements run together for 0.5 seconds, and the confetti bursts when the
        // card has its full size.
        var show = Sequence()
            .Call(() => IsShown = true)
            .Append(tint.FadeTo(1, 0.5f)).Join(light.FadeTo(1, 0.5f)).Join(light.ScaleTo(1, 0.5f).Ease(Ease.OutQuad)).Join(card.ScaleTo(1, 0.5f).Ease(ease))
            .Call(() => confetti.Burst(150));
        // Caller and field share one sequence: steps the caller appends are cut off as well when
        // Hide kills it.
        showing = show;
        return show;
    }
}
