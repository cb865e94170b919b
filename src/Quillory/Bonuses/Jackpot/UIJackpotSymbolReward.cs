/*
 * Builds one prize line from a symbol: its picture three times, with the points below. The jackpot
 * view makes new lines for each game and calls Light on those whose symbol has the id of the
 * result.
 */
using System.Globalization;
using Quillory.Data.Bonuses;
using Quillory.Engine.Drawing;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Bonuses;

/// <summary>One line of the prizes: three of a kind, and what they are worth.</summary>
public sealed class UIJackpotSymbolReward : Node
{
    /// <summary>
    /// Kept for Light, which recolours it. Nothing sets the colours or the final scale of 1.05
    /// back, so a lit line stays lit until it is destroyed.
    /// </summary>
    private readonly Box card;

    public UIJackpotSymbolReward(Symbol symbol)
    {
        Symbol = symbol;
        this.High(208);
        var picture = BonusJackpotSymbolAssets.Sprite(Scene.Get<PictureLibrary>(), symbol.Id);
        card = Add(new Box { Radius = 40, Colour = Palette.Card, Border = 4, BorderColour = Palette.CardEdge, Shadow = new(Palette.Shadow, 24, 10) });
        card.Add(new Column(2,
            new Row(10, new Image(picture).Size(96, 96), new Image(picture).Size(96, 96), new Image(picture).Size(96, 96)).High(104),
            new Text(Fonts.Label, $"{symbol.Reward.ToString(CultureInfo.InvariantCulture)} {Scene.Get<Localisation>().Text("Points")}") { Wraps = false }.High(54)));
    }

    public Symbol Symbol { get; }

    /// <summary>This is the prize that was won.</summary>
    public void Light() => Sequence()
        .Call(() => (card.Colour, card.BorderColour) = (Palette.Accent, new(0xFF, 0xE3, 0xA6)))
        .Append(ScaleTo(1.12f, 0.2f).Ease(Curves.Popup)).Wait(0.3f).Append(ScaleTo(1.05f, 0.2f));
}
