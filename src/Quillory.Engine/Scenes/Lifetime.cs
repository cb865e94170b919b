using Quillory.Engine.Tweens;

namespace Quillory.Engine.Scenes;

/// <summary>Owns waits: whatever was started from it ends with it, and an answer that comes later is dropped.</summary>
public sealed class Lifetime(Scene scene) : IDisposable
{
    private List<IDisposable>? owned;

    public Scene Scene { get; } = scene;
    public bool HasEnded { get; private set; }

    /// <summary>Calls the action after the seconds; 0 is after the running call chain, at latest in the next frame.</summary>
    public Timer After(float seconds, Action action, bool unscaled = false) => Scene.Waits.Start(this, seconds, action, unscaled);

    /// <summary>Runs the routine up to its first wait at once, and the rest frame by frame.</summary>
    public Routine Run(IEnumerable<Wait> routine) => Scene.Waits.Start(this, routine.GetEnumerator());

    public EachFrame EachFrame(Action<float> step) => Scene.Waits.Start(this, step, isCalm: false);

    /// <summary>For what moves all the time and never fast: it shares its frames with all that is like it.</summary>
    /// <inheritdoc cref="Scene.IsBeat"/>
    public EachFrame EachBeat(Action<float> step) => Scene.Waits.Start(this, step, isCalm: true);

    /// <summary>Once the frame has been laid out.</summary>
    public Routine AtEndOfFrame(Action action)
    {
        return Run(Steps());
        IEnumerable<Wait> Steps()
        {
            yield return Wait.EndOfFrame;
            action();
        }
    }

    public Sequence Sequence() => new(this);

    public Tween Tween(Func<float> get, Action<float> set, float to, float seconds) => new ValueTween(this, get, set, to, seconds);

    /// <summary>The action for a callback from elsewhere: does nothing once the owner has ended.</summary>
    public Action While(Action action) => () =>
    {
        if (!HasEnded)
            action();
    };

    /// <inheritdoc cref="While(Action)"/>
    public Action<T> While<T>(Action<T> action) => value =>
    {
        if (!HasEnded)
            action(value);
    };

    /// <summary>Releases the thing when this ends; at once when it has ended already.</summary>
    public T Own<T>(T thing) where T : IDisposable
    {
        if (HasEnded)
            thing.Dispose();
        else
            (owned ??= []).Add(thing);
        return thing;
    }

    public void Release(IDisposable thing)
    {
        if (owned?.Remove(thing) == true)
            thing.Dispose();
    }

    /// <summary>Undoes something when this ends; at once when it has ended already.</summary>
    public void AtEnd(Action undo) => Own(new Undo(undo));

    /// <summary>Calls the handler for an event until this ends.</summary>
    /// <example><c>Life.Hear(Reload, heard => settings.OnLanguageUpdated += heard, heard => settings.OnLanguageUpdated -= heard);</c></example>
    public void Hear<T>(T handler, Action<T> add, Action<T> remove) where T : Delegate
    {
        add(handler);
        AtEnd(() => remove(handler));
    }

    /// <inheritdoc cref="Hear{T}(T, Action{T}, Action{T})"/>
    /// <remarks>For methods with several forms.</remarks>
    public void Hear(Action handler, Action<Action> add, Action<Action> remove) => Hear<Action>(handler, add, remove);

    private sealed class Undo(Action undo) : IDisposable
    {
        public void Dispose() => undo();
    }

    public void End()
    {
        if (HasEnded)
            return;
        HasEnded = true;
        if (owned is null)
            return;
        for (var i = owned.Count - 1; i >= 0; i--)
            owned[i].Dispose();
        owned = null;
    }

    void IDisposable.Dispose() => End();
}
