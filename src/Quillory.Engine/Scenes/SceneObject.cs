using Quillory.Engine.Tweens;

namespace Quillory.Engine.Scenes;

/// <summary>What lives in a scene: nodes, models and controllers. It owns the waits that it starts.</summary>
public abstract class SceneObject
{
    private Lifetime? life;

    protected SceneObject() => Scene = Scene.Current;

    public Scene Scene { get; }

    /// <summary>Ends when the object is destroyed.</summary>
    public Lifetime Life => life ??= new Lifetime(Scene);

    public bool IsDestroyed { get; private set; }

    public Timer After(float seconds, Action action) => Life.After(seconds, action);
    public Routine Run(IEnumerable<Wait> routine) => Life.Run(routine);
    public Routine AtEndOfFrame(Action action) => Life.AtEndOfFrame(action);
    public Sequence Sequence() => Life.Sequence();

    public virtual void Destroy()
    {
        if (IsDestroyed)
            return;
        IsDestroyed = true;
        // Made on demand: a late question for it must find an owner that has ended.
        Life.End();
        OnDestroyed();
    }

    protected virtual void OnDestroyed() { }
}
