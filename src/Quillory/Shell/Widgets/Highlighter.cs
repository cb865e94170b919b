/*
 * Fills the image from 0 to 1 in an endless loop while the node is enabled; it starts hidden, so
 * nothing runs until it is shown.
 */
using Quillory.Engine.Nodes;

namespace Quillory.Shell;

/// <summary>A highlight that fills slowly, again and again, while it shows.</summary>
public sealed class Highlighter : Image
{
    private Engine.Tweens.Tween? tween;

    public Highlighter() => IsShown = false;

    protected override void OnEnabled() => StartHightlightAnimation();
    protected override void OnDisabled() => StopHightlightAnimation();

    public void StartHightlightAnimation()
    {
        // Without this, a second start would leave two tweens writing FillAmount.
        StopHightlightAnimation();
        FillAmount = 0;
        tween = Life.Tween(() => FillAmount, value => FillAmount = value, 1, 5).Ease(Engine.Tweens.Ease.Linear).Loop(-1);
    }

    public void StopHightlightAnimation() => tween?.Kill();
}
