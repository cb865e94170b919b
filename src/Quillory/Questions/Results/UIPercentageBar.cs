using System.Globalization;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Shell;

namespace Quillory.Questions;

/// <summary>How many of all players have answered a question right.</summary>
public sealed class UIPercentageBar : Node
{
    private const float Pause = 0.7f;
    private const float BarHeight = 40;

    private readonly Text percentage;
    private readonly Box bar;
    private Sequence? sequence;
    private float filled;

    public UIPercentageBar()
    {
        Add(new Row(20,
            percentage = new Text(Fonts.PaperText with { Face = FontFace.Heading, Size = 68 }) { Wraps = false, Align = TextAlign.Right }.Wide(190),
            new Label(Fonts.PaperText with { Colour = Palette.InkSoft, Size = 50 }, "Question.AnsweredRight") { Wraps = false }).High(78).Across(1));
        Add(new Box { Colour = Palette.PaperShade, Radius = BarHeight / 2, Clips = true, ClipRadius = BarHeight / 2 }.High(BarHeight).Across(0).With(
            bar = new Box { Colour = Palette.AccentLight, ColourBelow = Palette.Accent, Radius = BarHeight / 2 }));
        PreferredHeight = 132;
        Fill(0);
    }

    /// <summary>Where the number stands; a 1 in front looks narrower than it is.</summary>
    public float DefaultPos { get; set; }

    public float AdjustedPos { get; set; } = 6;
    public float AnswerAnimationDuration { get; set; } = 1.4f;
    public string Shown => percentage.Value;

    public void SetVisibility(bool show) => IsShown = show;

    public void Set(int value)
    {
        KillAnimation();
        percentage.Shift = new(value.ToString(CultureInfo.InvariantCulture).StartsWith('1') ? AdjustedPos : DefaultPos, 0);
        sequence = Sequence()
            .Wait(Pause)
            .Append(Life.Tween(() => filled, Fill, Math.Clamp(value, 0, 100) / 100f, AnswerAnimationDuration).OnUpdate(() => Write(Counted((int)(filled * 100), value))))
            .Call(() => Write(value));
    }

    /// <summary>The number counts in steps of five, and the last ones by one.</summary>
    internal static int Counted(int part, int value) =>
        Math.Min(value, part < FindNearestDivisionNumber(value) ? FindNearestDivisionNumber(part) : part);

    public static int FindNearestDivisionNumber(int number) => number / 5 * 5;

    public void KillAnimation()
    {
        sequence?.Kill();
        Fill(0);
        Write(0);
    }

    private void Write(int number) => percentage.Value = string.Create(CultureInfo.InvariantCulture, $"{number} %");

    private void Fill(float part)
    {
        filled = part;
        bar.AnchorMax = new(part, 1);
    }
}
