/*
 * Swings a node sideways around its resting X and brings it back, in 0.56 s.
 */
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;

namespace Quillory.Shell;

/// <summary>Shakes a button whose form isn't complete.</summary>
public sealed class UIWrongShakeAnimation(Node node)
{
    private const float Duration = 0.07f;
    private const float Intensity = 25;

    private float? initialPosition;
    private Sequence? sequence;

    public void Play()
    {
        // The resting place is taken on the first call and kept, so playing again in mid-swing
        // does not make a shifted X the new rest.
        var rest = initialPosition ??= node.X;
        sequence?.Kill();
        SetPosition(rest);
        sequence = node.Sequence();
        Step(Intensity, Duration, Ease.InOutExpo);
        // Twice the time for twice the way: from +25 to -25.
        Step(-Intensity, 2 * Duration, Ease.InOutExpo);
        Step(0, Duration, Ease.InOutExpo);
        Step(0.6f * Intensity, Duration, Ease.Linear);
        Step(-0.6f * Intensity, 2 * Duration, Ease.Linear);
        Step(0, Duration, Ease.Linear);

        void Step(float offset, float seconds, Func<float, float> ease) => sequence.Append(node.MoveXTo(rest + offset, seconds).Ease(ease));
    }

    public void SetPosition(float x) => node.X = x;
}
