/*
 * Draws a line with a number above it, one for each mark of the scale. Init hides both by scale,
 * and Animate lets them grow, so Init comes first. Each stops the sequence that may still be
 * running, or it would go on scaling the new text.
 */
using System.Numerics;
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Shell;

namespace Quillory.Rings;

/// <summary>A mark of the scale with its number.</summary>
public sealed class UIScaleMeter : ListCell<string>
{
    private const float LineHeight = 124;

    private readonly Box line;
    private readonly Text scaleAmount;
    private Sequence? sequnce;

    public UIScaleMeter()
    {
        line = Add(new Box { Colour = Palette.White, Radius = 5 }.Size(10, LineHeight).CentredAt(0.5f, 1, 0, -LineHeight / 2));
        scaleAmount = Add(new Text(Fonts.Head) { Wraps = false, MinSize = 24, MaxSize = 66 }.High(100).Across(1, y: -LineHeight));
        // The number grows from its middle; the 50, half its height, makes up for the moved pivot.
        scaleAmount.Pivot = new(0.5f);
        scaleAmount.Y -= 50;
        // Leaves touches to the slider below.
        TakesTaps = false;
    }

    public string amount { get; private set; } = "";

    public override void Init(string text)
    {
        sequnce?.Kill();
        scaleAmount.Value = amount = text;
        (line.Scale, scaleAmount.Scale, scaleAmount.Alpha) = (new(1, 0), default, 1);
    }

    /// <summary>Makes room for the flag that stands on the number.</summary>
    public void StepBack(float part) => scaleAmount.Alpha = 1 - 0.8f * part;

    /// <summary>
    /// The line is full at 0.25 seconds, with the sound; the number starts at 0.15 and ends at 0.4.
    /// </summary>
    public Sequence Animate()
    {
        sequnce?.Kill();
        return sequnce = Sequence()
            .Append(line.ScaleTo(Vector2.One, 0.25f))
            .CallAt(0.25f, () => Scene.Get<AudioController>().PlaySound(Constants.SFX_SLIDER_VALUE_POPUP))
            .Insert(0.15f, scaleAmount.ScaleTo(1, 0.25f).Ease(Ease.OutBack));
    }
}
