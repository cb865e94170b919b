using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;
using static Quillory.Shell.UISegue;

namespace Quillory.Shell;

/// <summary>One way between two views while it is gone. Whoever moves last wins: a later move of one of the two ends it at once.</summary>
internal sealed class UIMove
{
    private readonly TransitionType type;
    private readonly Lifetime running;
    private readonly Lifetime? visit;

    /// <param name="target">None where a view only fades away.</param>
    public UIMove(UIView source, UIView? target, TransitionType type)
    {
        (Source, Target, this.type, running) = (source, target, type, new Lifetime(source.Scene));
        if (Leaves)
            source.RunningMove = this;
        if (!Appears)
            return;
        target!.RunningMove = this;
        visit = target.Visit;
    }

    public UIView Source { get; }
    public UIView? Target { get; }

    /// <summary>Where the player is when it is over.</summary>
    public UIView Destination => Appears ? Target! : Source;

    private bool Leaves => type is TransitionType.swap or TransitionType.dismiss;
    private bool Appears => type is TransitionType.swap or TransitionType.presentOnTop;

    public void Push(float seconds, int direction)
    {
        if (Leaves)
            Slide(Source, direction * Source.viewContent.Width, seconds);
        if (Appears)
        {
            Target!.viewContent.X = -direction * Target.viewContent.Width;
            Show(1);
        }
        Slide(Target!, 0, seconds).OnComplete(End);
    }

    private Tween Slide(UIView view, float to, float seconds) =>
        running.Tween(() => view.viewContent.X, x => view.viewContent.X = x, to, seconds).Ease(Ease.OutExpo);

    public void Fade(float seconds) => running.Run(FadeInTurn(seconds * 0.5f));

    private IEnumerable<Wait> FadeInTurn(float half)
    {
        if (Appears)
        {
            Show(0);
            yield return FadeTo(Target!, 1, half);
        }
        if (Leaves)
        {
            Source.SetAlpha(1);
            yield return FadeTo(Source, 0, half);
        }
        End();
    }

    private Wait FadeTo(UIView view, float to, float seconds)
    {
        running.Tween(() => view.Alpha, view.SetAlpha, to, seconds).Ease(Ease.OutExpo);
        return Wait.Seconds(seconds);
    }

    private void Show(float alpha)
    {
        Target!.SetAlpha(alpha);
        Target.SetVisible(true);
    }

    /// <summary>Both views stand as after the whole way. Each is told, but for a target that has been left meanwhile: it never appeared.</summary>
    public void End()
    {
        if (running.HasEnded)
            return;
        running.End();
        if (Leaves)
        {
            Source.SetVisible(false);
            Source.SetAlpha(1);
            Source.RunningMove = null;
        }
        if (Appears)
        {
            Show(1);
            Target!.viewContent.X = 0;
            Target.RunningMove = null;
        }
        if (Target is not null)
            Source.Scene.Find<UIStoryboard>()?.RaiseViewShown(Target);
        if (Leaves)
        {
            Source.ViewDisappeared();
            Source.viewContent.X = 0;
        }
        if (visit is { HasEnded: false })
            Target!.ViewAppeared();
    }
}
