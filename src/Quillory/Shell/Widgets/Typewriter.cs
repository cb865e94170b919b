using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;

namespace Quillory.Shell;

/// <summary>Writes a text letter by letter, and takes it away in the same manner.</summary>
public sealed class Typewriter(Text text)
{
    private const float LetterTime = 0.03f, LongestTime = 0.4f;

    private Tween? typing;

    /// <summary>How many letters show, while it writes.</summary>
    private float Letters { get; set => text.VisibleCharacters = (int)(field = value); }

    public void Clear()
    {
        typing?.Kill();
        Letters = 0;
    }

    public void ShowText(string value)
    {
        Clear();
        text.Value = value;
        typing = Move(value.Length).OnComplete(() => text.VisibleCharacters = int.MaxValue);
    }

    public void StartDisappearingText()
    {
        typing?.Kill();
        Letters = text.Value.Length;
        typing = Move(0);
    }

    public void StopDisappearingText() => typing?.Kill();

    private Tween Move(int letters) =>
        text.Life.Tween(() => Letters, value => Letters = value, letters, MathF.Min(LongestTime, text.Value.Length * LetterTime)).Ease(Ease.Linear);
}
