using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;

namespace Quillory.Shell;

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
    public void Perform()
    {
        holder.Scene.Find<UIStoryboard>()?.RaiseMoving();
        life.After(0, PerformFromMainThread);
    }

    public void Perform(UIView target)
    {
        targetView = target;
        Perform();
    }

    private void PerformFromMainThread()
    {
        var (source, target) = (sourceView, targetView?.InPlace);
        if (target is null && (targetViewAppear || animatedTransition && animatedTransitionType != AnimatedTransitionType.fade))
        {
            holder.Scene.Log.Error($"The segue from {source} has no target view");
            return;
        }
        // A view that was left leads nowhere any more, unless another way out of it is still being gone.
        if (targetViewAppear && !source.IsVisited && !(sourceViewDismiss && source.IsBeingLeft))
        {
            holder.Scene.Log.Warning($"{source} has been left and no longer leads to {target}");
            return;
        }
        if (sourceViewDismiss && source.IsBeingLeft)
        {
            // Two ways out of one view: the later one goes on from where the first was leading.
            if (transitionType == TransitionType.dismiss)
                return;
            source = source.RunningMove!.Destination;
        }
        // Leaving a view for itself leaves it standing, and so does presenting what is there.
        if (transitionType == TransitionType.swap && source == target || transitionType == TransitionType.presentOnTop && target is { IsVisible: true, IsVisited: true })
            return;
        if (transitionType == TransitionType.presentOnTop)
            target!.Depth = source.Depth + 1;
        if (sourceViewDismiss)
        {
            source.ViewWillDissappear();
            source.RunningMove?.End();
        }
        if (targetViewAppear)
        {
            target!.RunningMove?.End();
            target.ViewWillAppear(source);
        }
        var move = new UIMove(source, target, transitionType);
        if (!animatedTransition)
            move.End();
        else if (animatedTransitionType == AnimatedTransitionType.fade)
            move.Fade(transitionTime);
        else
            move.Push(transitionTime, animatedTransitionType == AnimatedTransitionType.pushLeft ? -1 : 1);
    }
}
