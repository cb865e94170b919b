using System.Numerics;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;

namespace Quillory.Questions;

/// <summary>Slides and fades the question, or an answer, into its place.</summary>
/// <param name="rootRect">What moves; its place is where it stands at rest.</param>
/// <param name="startPos">From there, in units.</param>
public sealed class UIQuestionAnimation(string name, Node rootRect, Vector2 startPos, float duration = 0.45f)
{
    private Sequence? animation;

    /// <summary>The answer's letter, where it is one.</summary>
    public string Name { get; } = name;

    public void Init()
    {
        animation?.Kill();
        (rootRect.Shift, rootRect.Alpha, rootRect.TakesTaps) = (startPos, 0, false);
    }

    /// <summary>For the caller's timeline.</summary>
    public Sequence Animate()
    {
        animation?.Kill();
        return animation = rootRect.Sequence()
            .Call(() => rootRect.TakesTaps = true)
            .Append(rootRect.ShiftTo(default, duration).Ease(Ease.OutBack))
            .Join(rootRect.FadeTo(1, duration).Ease(Ease.InCubic));
    }

    public void SetDefaultPos()
    {
        animation?.Kill();
        (rootRect.Shift, rootRect.TakesTaps) = (default, true);
    }
}
