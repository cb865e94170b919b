using System.Numerics;
using Quillory.Engine.Scenes;

namespace Quillory.Engine.Tweens;

public enum LoopType { Restart, Yoyo }

/// <summary>A movement over time. It starts by itself unless it is put into a <see cref="Sequence"/>.</summary>
public abstract class Tween
{
    private float elapsed;
    private float position;
    private bool hasBegun;
    private bool hasStarted;
    private int passes;
    private Action? onComplete;
    private Action? onUpdate;
    private Action? onStart;
    private Func<float, float> ease = Tweens.Ease.OutQuad;

    protected Tween(Lifetime owner, float seconds)
    {
        Owner = owner;
        Duration = MathF.Max(0, seconds);
        StartedIn = owner.Scene.Frame;
        owner.Scene.Tweens.Add(this);
    }

    internal Lifetime Owner { get; }
    internal long StartedIn { get; }
    public float Duration { get; protected set; }
    public int Loops { get; private set; } = 1;
    public LoopType LoopType { get; private set; }
    public bool IsUnscaled { get; private set; }

    /// <inheritdoc cref="Scene.IsBeat"/>
    internal bool IsCalm { get; private set; }

    /// <summary>Seconds since a calm one has moved.</summary>
    internal float Owed { get; set; }

    public bool IsPlaying => !HasEnded;

    /// <summary>Complete, killed, or its owner has ended.</summary>
    public bool HasEnded { get; private set; }

    public Tween Ease(Func<float, float> easing)
    {
        ease = easing;
        return this;
    }

    /// <summary>-1 repeats without end, and calmly; 0 completes at once without moving.</summary>
    public Tween Loop(int times, LoopType type = LoopType.Restart)
    {
        (Loops, LoopType, IsCalm) = (times, type, times < 0);
        return this;
    }

    /// <summary>A decoration, which moves with the scene's beat; or not one, although it has no end.</summary>
    public Tween Calm(bool isCalm = true)
    {
        IsCalm = isCalm;
        return this;
    }

    /// <summary>Runs on real time, however slow the game's is.</summary>
    public Tween Unscaled()
    {
        IsUnscaled = true;
        return this;
    }

    public Tween OnStart(Action action)
    {
        onStart += action;
        return this;
    }

    public Tween OnUpdate(Action action)
    {
        onUpdate += action;
        return this;
    }

    public Tween OnComplete(Action action)
    {
        onComplete += action;
        return this;
    }

    /// <summary>Stops where it is; nothing more is called.</summary>
    public void Kill() => HasEnded = true;

    /// <summary>Jumps to the end and completes.</summary>
    public void Complete()
    {
        if (HasEnded)
            return;
        if (Loops < 0)
        {
            Kill();
            return;
        }
        Advance(float.MaxValue);
    }

    /// <summary>Takes the present values as the start.</summary>
    protected abstract void Begin();

    /// <summary>Puts the target to the eased part (0..1) of the way.</summary>
    protected abstract void Apply(float part);

    /// <summary>Moves between two times of one pass; a sequence plays its steps here.</summary>
    protected virtual void Seek(float from, float to) => Apply(ease(Duration > 0 ? to / Duration : 1));

    internal void Advance(float seconds)
    {
        if (HasEnded)
            return;
        if (Owner.HasEnded)
        {
            Kill();
            return;
        }
        if (!hasStarted)
        {
            hasStarted = true;
            onStart?.Invoke();
        }
        if (Loops == 0)
        {
            End();
            return;
        }
        BeginOnce();
        elapsed += seconds;
        while (elapsed >= Duration - 1e-5f)
        {
            MoveTo(Duration);
            if (HasEnded)
                return;
            if (Loops > 0 && ++passes >= Loops)
            {
                onUpdate?.Invoke();
                End();
                return;
            }
            if (Loops < 0)
                passes++;
            elapsed = Duration > 0 ? MathF.Max(0, elapsed - Duration) : 0;
            StartPassAgain();
            // An endless movement without length would never let the frame go on.
            if (Duration <= 0 || float.IsInfinity(elapsed))
                break;
        }
        MoveTo(elapsed);
        if (!HasEnded)
            onUpdate?.Invoke();
    }

    private bool IsBackwards => LoopType == LoopType.Yoyo && passes % 2 == 1;

    private void MoveTo(float time)
    {
        var target = IsBackwards ? Duration - time : time;
        var from = position;
        position = target;
        Seek(from, target);
    }

    private void StartPassAgain()
    {
        if (LoopType == LoopType.Yoyo)
            return;
        Rewind();
        position = 0;
    }

    /// <summary>Back to the start values, without any callback.</summary>
    protected internal virtual void Rewind()
    {
        if (hasBegun)
            Apply(ease(0));
    }

    private void BeginOnce()
    {
        if (hasBegun)
            return;
        hasBegun = true;
        Begin();
    }

    private void End()
    {
        HasEnded = true;
        onComplete?.Invoke();
    }

    /// <summary>Driven by a sequence: puts this to a time of its own, forwards or backwards, and calls back when it passes its end forwards.</summary>
    internal void PlayWithin(float from, float to)
    {
        if (HasEnded)
            return;
        if (Owner.HasEnded)
        {
            Kill();
            return;
        }
        var length = TotalDuration;
        if (to > from)
        {
            if (from < 0)
            {
                (passes, position) = (0, 0);
                onStart?.Invoke();
            }
            BeginOnce();
        }
        else if (!hasBegun)
            return;
        if (Loops != 0)
            SeekTotal(Math.Clamp(from, 0, length), Math.Clamp(to, 0, length));
        onUpdate?.Invoke();
        if (to >= length - 1e-5f && from < length - 1e-5f)
            onComplete?.Invoke();
    }

    private void SeekTotal(float from, float to)
    {
        if (Loops == 1 || Duration <= 0)
        {
            Seek(Math.Min(from, Duration), Math.Min(to, Duration));
            return;
        }
        var pass = Math.Min((int)(to / Duration), Loops - 1);
        if (pass < 0)
            pass = (int)(to / Duration);
        var within = to - pass * Duration;
        var target = LoopType == LoopType.Yoyo && pass % 2 == 1 ? Duration - within : within;
        var before = position;
        if (pass != passes && LoopType == LoopType.Restart)
        {
            Rewind();
            before = 0;
        }
        passes = pass;
        position = target;
        Seek(before, target);
    }

    /// <summary>Length with all loops; an endless one counts as one pass within a sequence.</summary>
    internal float TotalDuration => Loops < 0 ? Duration : Duration * Loops;
}

internal sealed class ValueTween(Lifetime owner, Func<float> get, Action<float> set, float to, float seconds) : Tween(owner, seconds)
{
    private float from;

    protected override void Begin() => from = get();
    protected override void Apply(float part) => set(from + (to - from) * part);
}

internal sealed class VectorTween(Lifetime owner, Func<Vector2> get, Action<Vector2> set, Vector2 to, float seconds) : Tween(owner, seconds)
{
    private Vector2 from;

    protected override void Begin() => from = get();
    protected override void Apply(float part) => set(from + (to - from) * part);
}
