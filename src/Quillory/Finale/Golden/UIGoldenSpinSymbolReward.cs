/*
 * Draws one prize as a card with its picture and name, scaled to the height that the spin screen
 * gives it.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Finale;

/// <summary>One of the prizes beside the reels.</summary>
public sealed class UIGoldenSpinSymbolReward : Node
{
    public const float LargestText = 56;

    public UIGoldenSpinSymbolReward(GoldenSpinSymbol symbol, float height)
    {
        this.High(height);
        // Leaves 60 of the height free, up to 170: a card of 230 gets 170, one of 136 gets 76.
        var picture = MathF.Min(height - 60, 170);
        Add(new Box { Radius = 40, Colour = Palette.Card, Border = 4, BorderColour = Palette.CardEdge, Shadow = new(Palette.Shadow, 24, 10) }).Add(new Row(16,
            new Image(symbol.Image as IDrawable).Size(picture, picture),
            RewardLabel = new Text(Fonts.Label, symbol.Name ?? "") { MaxLines = 3, MinSize = 34, MaxSize = LargestText, IsPlain = true }.Grows()) { Padding = new(22, 12, 22, 12) });
    }

    /// <summary>
    /// Open to the spin screen, which adjusts the labels together.
    /// </summary>
    public Text RewardLabel { get; }
}
