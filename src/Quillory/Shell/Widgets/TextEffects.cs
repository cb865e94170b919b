using System.Text;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;

namespace Quillory.Shell;

/// <summary>Gives a group of fitted texts, such as four answers, one size: the smallest that fits all.</summary>
public sealed class TextSizeUpdater(float defaultFontSize, params List<Text> texts)
{
    public List<Text> texts { get; } = texts;

    /// <summary>A text that needs to be smaller still is so alone.</summary>
    public float SmallestShared { get; init; }

    /// <summary>After this frame's layout, when every text has found its own size.</summary>
    public void UpdateFontSize()
    {
        if (texts.Count > 0)
            texts[0].AtEndOfFrame(Equalise);
    }

    private void Equalise()
    {
        var size = defaultFontSize;
        foreach (var text in texts)
            if (text.IsShownInScene)
                size = MathF.Min(size, MathF.Max(SmallestShared, text.FittedSize));
        foreach (var text in texts)
            text.MaxSize = size;
    }

    public void ResetFontSize() => texts.ForEach(text => text.MaxSize = defaultFontSize);
}

/// <summary>A word whose letters dance: each is tilted and lifted a little differently.</summary>
public sealed class UICustomTextFormat(TextStyle style) : Text(style)
{
    private static readonly string[] DeformationPattern =
    [
        "<rotate=7><voffset=0.05em>", "<rotate=0><voffset=-0.05em>", "<rotate=2><voffset=0em>", "<rotate=-5><voffset=-0.1em>",
        "<rotate=5><voffset=0.1em>", "<rotate=-5><voffset=-0.05em>", "<rotate=-7><voffset=0em>", "<rotate=0><voffset=-0.1em>",
    ];

    public void Init(string text) => Value = FormattedString(text);

    public static string FormattedString(string text)
    {
        var result = new StringBuilder();
        for (var i = 0; i < text.Length; i++)
            result.Append(DeformationPattern[i % DeformationPattern.Length]).Append(text[i]);
        return result.ToString();
    }
}

/// <summary>Shakes a button whose form isn't complete.</summary>
public sealed class UIWrongShakeAnimation(Node node)
{
    private const float Duration = 0.07f;
    private const float Intensity = 25;

    private float? initialPosition;
    private Sequence? sequence;

    public void Play()
    {
        var rest = initialPosition ??= node.X;
        sequence?.Kill();
        SetPosition(rest);
        sequence = node.Sequence();
        Step(Intensity, Duration, Ease.InOutExpo);
        Step(-Intensity, 2 * Duration, Ease.InOutExpo);
        Step(0, Duration, Ease.InOutExpo);
        Step(0.6f * Intensity, Duration, Ease.Linear);
        Step(-0.6f * Intensity, 2 * Duration, Ease.Linear);
        Step(0, Duration, Ease.Linear);

        void Step(float offset, float seconds, Func<float, float> ease) => sequence.Append(node.MoveXTo(rest + offset, seconds).Ease(ease));
    }

    public void SetPosition(float x) => node.X = x;
}
