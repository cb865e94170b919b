using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;

namespace Quillory.Shell.Views;

/// <summary>A configured move from one view to another. No view shows another in any other way.</summary>
/// <param name="holder">The button or view that the move starts from; the nearest view from there up is the source.</param>
public sealed class UISegue(Node holder)
{
    public enum AnimatedTransitionType { pushLeft, pushRight, fade }

    public enum TransitionType
    {
        /// <summary>Hides the source and shows the target.</summary>
        swap,

        /// <summary>Shows the target above the source, which stays.</summary>
        presentOnTop,

        /// <summary>Hides the source, which uncovers the target.</summary>
        dismiss,
    }

    private readonly Lifetime life = holder.Life;

    public bool animatedTransition { get; set; } = true;
    public AnimatedTransitionType animatedTransitionType { get; set; } = AnimatedTransitionType.fade;
    public float transitionTime { get; set; } = 0.35f;
    public TransitionType transitionType { get; set; }
    public UIView? overrideSourceView { get; set; }
    public UIView? targetView { get; set; }

    public UIView sourceView => overrideSourceView ?? holder.FindAbove<UIView>()
        ?? throw new InvalidOperationException($"The segue on {holder} stands in no view.");

    public bool sourceViewDismiss => transitionType is TransitionType.swap or TransitionType.dismiss;
    public bool targetViewAppear => transitionType is TransitionType.swap or TransitionType.presentOnTop;

    /// <summary>Starts the move once the running call chain has returned, so any callback may call it.</summary>
    public void Perform() => life.After(0, PerformFromMainThread);

    public void Perform(UIView target)
    {
        targetView = target;
        Perform();
    }

    private void PerformFromMainThread()
    {
        // The move keeps its own two views: the segue may be pointed elsewhere while it runs.
        var (source, target) = (sourceView, targetView?.InPlace);
        if (target is null && (targetViewAppear || animatedTransition && animatedTransitionType != AnimatedTransitionType.fade))
        {
            holder.Scene.Log.Error($"The segue from {source} has no target view");
            return;
        }
        // Leaving a view for itself leaves it standing.
        if (transitionType == TransitionType.swap && source == target)
            return;
        if (transitionType == TransitionType.presentOnTop)
            target!.Depth = source.Depth + 1;
        if (sourceViewDismiss)
            source.ViewWillDissappear();
        if (targetViewAppear)
            target!.ViewWillAppear(source);
        if (!animatedTransition)
        {
            if (sourceViewDismiss)
                source.SetVisible(false);
            if (targetViewAppear)
                Show(target!, 1);
            TransitionCompleted(source, target);
        }
        else if (animatedTransitionType == AnimatedTransitionType.fade)
            life.Run(Fade(source, target));
        else
            Push(source, target!, animatedTransitionType == AnimatedTransitionType.pushLeft ? -1 : 1);
    }

    private static void Show(UIView target, float alpha)
    {
        target.SetAlpha(alpha);
        target.SetVisible(true);
    }

    private void Push(UIView source, UIView target, int direction)
    {
        if (sourceViewDismiss)
            Slide(source, direction * source.viewContent.Width).OnComplete(() => source.SetVisible(false));
        if (targetViewAppear)
        {
            target.viewContent.X = -direction * target.viewContent.Width;
            Show(target, 1);
        }
        Slide(target, 0).OnComplete(() => TransitionCompleted(source, target));
    }

    private Tween Slide(UIView view, float to) => view.viewContent.MoveXTo(to, transitionTime).Ease(Ease.OutExpo);

    private IEnumerable<Wait> Fade(UIView source, UIView? target)
    {
        var half = transitionTime * 0.5f;
        if (targetViewAppear)
        {
            Show(target!, 0);
            target!.viewContent.X = 0;
            target.FadeTo(1, half).Ease(Ease.OutExpo);
            yield return Wait.Seconds(half);
        }
        if (sourceViewDismiss)
        {
            source.SetAlpha(1);
            source.FadeTo(0, half).Ease(Ease.OutExpo);
            yield return Wait.Seconds(half);
            source.SetVisible(false);
        }
        TransitionCompleted(source, target);
    }

    private void TransitionCompleted(UIView source, UIView? target)
    {
        if (target is not null)
            holder.Scene.Find<UIStoryboard>()?.RaiseViewShown(target);
        if (sourceViewDismiss)
        {
            source.ViewDisappeared();
            source.viewContent.X = 0;
        }
        if (targetViewAppear)
            target!.ViewAppeared();
    }
}
