/*
 * Shows a side's number of assists between a key for less and one for more, while a tap on the
 * number asks for the tooltip. The panel does no counting: the keys only call the given actions,
 * and the number changes when Show is called. Pulse and Rest share one sequence, which Rest ends.
 */
using System.Globalization;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>The number of assists that a side starts with, with a key on either side to change it.</summary>
internal sealed class AssistsPanel : Node
{
    private const float PulseTime = 0.3f;
    private const int Pulses = 3;
    private readonly Text Assist;
    private readonly Label AssistsLabel;
    private readonly Node amount;
    private Sequence? assistsScaleSequence;

    public AssistsPanel(Action less, Action more, Action showTooltip)
    {
        PreferredHeight = 112;
        Add(new Row(10,
            SideCard.Key("minus", "Less", less, 104),
            amount = new UIButton(showTooltip) { Name = "Assists?" }.Grows().With(
                Assist = new Text(Fonts.PaperHead with { Size = 64 }).Fill(0, -4, 0, 40),
                AssistsLabel = new Label(Fonts.FormName, TooltipConstants.ASSISTS) { MaxLines = 1, MinSize = 30, MaxSize = 42 }.High(50).Across(0)),
            SideCard.Key("plus", "More", more, 104)));
    }

    public void Show(int assists) => Assist.Value = assists.ToString(CultureInfo.InvariantCulture);

    /// <summary>Three short glows: this can be changed, too.</summary>
    public void Pulse()
    {
        // Ends a pulse that is still running, or two sequences would pull at the same scale and
        // colours.
        Rest();
        assistsScaleSequence = Sequence();
        // Each round grows for 0.3 and shrinks for 0.3, so three take 1.8 in all and end at scale
        // 1, unlit.
        for (var pulse = 0; pulse < Pulses; pulse++)
            assistsScaleSequence
                .Call(() => Glow(true)).Append(amount.ScaleTo(1.05f, PulseTime).Ease(Ease.InOutSine))
                .Call(() => Glow(false)).Append(amount.ScaleTo(1, PulseTime).Ease(Ease.InOutSine));
    }

    public void Rest()
    {
        // A killed sequence can stop halfway, so scale and colours are put back by hand.
        assistsScaleSequence?.Kill();
        amount.Scale = new(1);
        Glow(false);
    }

    private void Glow(bool isLit)
    {
        Assist.Colour = isLit ? Palette.Accent : Palette.Ink;
        AssistsLabel.Colour = isLit ? Palette.Accent : Palette.InkSoft;
    }
}
