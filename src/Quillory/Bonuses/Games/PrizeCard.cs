/*
 * Shows the outcome of a bonus game as a sign and a text on a card. Hide scales the card to
 * nothing and clears the confetti, Init puts in the reward, and Show lets the card grow. Init
 * leaves the scale alone, so a card used again needs Hide before Show, or there is nothing left to
 * grow.
 */
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Bonuses;

/// <summary>What came out of a bonus game, on a card that everybody can read; a prize with confetti.</summary>
public sealed class PrizeCard : Node
{
    private readonly Particles confetti;
    private readonly Node card;
    private readonly Node sign;

    public PrizeCard()
    {
        TakesTaps = false;
        confetti = Add(Confetti());
        card = Add(new Box { Radius = 80, Colour = Palette.Paper, ColourBelow = Palette.PaperShade, Shadow = new(Palette.Shadow, 60, 30) }.Size(1180, 440));
        // The sign ends at 70 + 300 = 370, and the text begins at 400.
        sign = card.Add(new Node().Size(300, 300).At(0, 0.5f, 70));
        Text = card.Add(new Text(Fonts.Title with { Colour = Palette.AccentDeep, LineHeight = 1.02f }) { MaxSize = 170, MinSize = 60, MaxLines = 2 }.Fill(400, 40, 60, 40));
        Hide();
    }

    public Text Text { get; }

    /// <param name="reward">Its id.</param>
    public void Init(string reward, string text)
    {
        Text.Value = text;
        // Without this the signs of earlier rewards would pile up.
        sign.DestroyChildren();
        sign.Add(RewardSign.Make(Scene, reward, Palette.Accent, 250));
    }

    public static Particles Confetti() => new Particles(new ParticleEffect
    {
        Shapes = [ParticleShape.Paper, ParticleShape.Paper, ParticleShape.Star],
        Colours = [Palette.AccentLight, new(0xFF, 0xA9, 0xBC), new(0xFF, 0xE3, 0xA6), new(0x7F, 0xE5, 0xD0), SKColors.White],
        Size = (20, 46), Speed = (700, 2100), Life = (1.6f, 3.2f), Spread = 80, Gravity = 1100, Drag = 0.22f,
    }, 260).Size(60, 60);

    public void Hide()
    {
        card.Scale = default;
        confetti.StopAndClear();
    }

    /// <param name="isPrize">Otherwise nobody celebrates.</param>
    public Sequence Show(bool isPrize, float seconds)
    {
        // The burst is queued before the growth, so confetti flies while the card is still
        // opening.
        var show = Sequence();
        if (isPrize)
            show.Call(() => confetti.Burst(150));
        return show.Append(card.ScaleTo(1, seconds).Ease(Ease.OutBounce));
    }
}
