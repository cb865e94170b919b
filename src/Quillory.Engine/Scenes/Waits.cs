/*
 * Drives a scene's delayed calls, step-by-step routines and every-frame callbacks, all within
 * Scene.Advance. The Start overloads put a handle into a queue or list; each frame then runs due
 * timers, routines, every-frame steps and, after layout, the routines that wait for the frame's
 * end. Handles ask their Lifetime whether it has ended, so ending an owner silences them without a
 * search, and the collections drop them later. The scene's clocks and frame number decide what is
 * due, so they must move on before the run methods are called.
 */
namespace Quillory.Engine.Scenes;

/// <summary>What a routine waits for before it goes on.</summary>
public readonly struct Wait
{
    private Wait(double seconds, Func<bool>? until, bool endOfFrame, bool unscaled) =>
        (Length, Until_, IsEndOfFrame, IsUnscaled) = (seconds, until, endOfFrame, unscaled);

    internal double Length { get; }
    internal Func<bool>? Until_ { get; }
    internal bool IsEndOfFrame { get; }
    internal bool IsUnscaled { get; }

    /// <summary>
    /// The default has length 0 and no condition, so IsDue holds it back by the frame check alone.
    /// </summary>
    public static Wait NextFrame => default;

    /// <summary>After this frame's layout, when every size can be read.</summary>
    public static Wait EndOfFrame => new(0, null, true, false);

    public static Wait Seconds(double seconds) => new(seconds, null, false, false);
    public static Wait UnscaledSeconds(double seconds) => new(seconds, null, false, true);

    /// <summary>Tested once a frame, from the next one on.</summary>
    public static Wait Until(Func<bool> condition) => new(0, condition, false, false);

    /// <summary>
    /// Polled in list order: if the awaited routine stands earlier in the list, the waiter goes on
    /// in the frame in which it ends, otherwise a frame later. An ended owner counts as an end too.
    /// </summary>
    public static Wait For(Routine routine) => Until(() => routine.HasEnded);
}

public sealed class Timer
{
    internal Timer(Lifetime owner, Action action) => (Owner, Action) = (owner, action);

    internal Lifetime Owner { get; }
    internal Action? Action { get; private set; }
    public bool IsRunning => Action is not null && !Owner.HasEnded;
    public void Cancel() => Action = null;

    internal void Fire()
    {
        // Cleared before the call, so the timer is no longer running inside its own callback and
        // can't fire twice.
        var action = Action;
        Action = null;
        if (action is not null && !Owner.HasEnded)
            Owner.Scene.Guard(action);
    }
}

public sealed class Routine
{
    private readonly Lifetime owner;
    private IEnumerator<Wait>? steps;
    private Wait wait;
    private double startedAt;
    private long startedIn;

    internal Routine(Lifetime owner, IEnumerator<Wait> steps) => (this.owner, this.steps) = (owner, steps);

    public bool HasEnded => steps is null || owner.HasEnded;
    internal bool IsDue(bool atEndOfFrame)
    {
        var scene = owner.Scene;
        if (wait.IsEndOfFrame != atEndOfFrame)
            return false;
        // Needs no frame check: a routine that asks for the end of the frame during the normal
        // pass gets it in the same frame.
        if (atEndOfFrame)
            return true;
        // Start takes the first step at once, perhaps just before this pass; without this check a
        // wait for the next frame would be over in the frame that began it.
        if (scene.Frame == startedIn)
            return false;
        // The slack absorbs rounding: at 60 frames a second, a wait of 0.05 s ends on the third
        // frame even if the sum falls a hair short.
        return wait.Until_?.Invoke() ?? Now - startedAt >= wait.Length - 1e-6;
    }

    /// <summary>Waits for nothing but the clock.</summary>
    internal bool IsTimed => wait is { Length: > 0, Until_: null };

    /// <summary>
    /// Zero or less for waits without a length, such as a condition, which brings
    /// SecondsToNextTimer down to 0.
    /// </summary>
    internal double SecondsLeft => startedAt + wait.Length - Now;

    private double Now => wait.IsUnscaled ? owner.Scene.UnscaledTime : owner.Scene.Time;

    public void Stop()
    {
        steps?.Dispose();
        steps = null;
    }

    internal void Step() => owner.Scene.Guard(() =>
    {
        // Kept apart because the step may call Stop on its own routine, which sets the field to
        // null while MoveNext still runs.
        var running = steps;
        var goesOn = false;
        try
        {
            goesOn = running?.MoveNext() == true;
        }
        finally
        {
            // A routine that fails, ends or was stopped from its own step doesn't come back.
            if (!goesOn)
                steps = null;
        }
        if (!goesOn || steps is null)
            return;
        // Must be set before startedAt, because Now picks its clock by the new wait.
        wait = running!.Current;
        startedAt = Now;
        startedIn = owner.Scene.Frame;
    });
}

/// <summary>
/// A callback for each frame or, when calm, for each beat. Calm ones collect the time between: at
/// 60 frames a second they run every two or three frames and get the sum.
/// </summary>
public sealed class EachFrame
{
    internal EachFrame(Lifetime owner, Action<float> step, bool isCalm) => (Owner, Action, IsCalm) = (owner, step, isCalm);

    internal Lifetime Owner { get; }
    internal bool IsCalm { get; }

    /// <summary>Seconds since the last step.</summary>
    internal float Owed { get; set; }
    internal Action<float>? Action { get; private set; }
    public bool IsRunning => Action is not null && !Owner.HasEnded;
    public void Stop() => Action = null;
}

/// <summary>The timers, routines and every-frame steps of one scene.</summary>
internal sealed class Waits(Scene scene)
{
    /// <summary>
    /// Two queues, because due times on a clock that can stand still can't be ordered against those
    /// on real time.
    /// </summary>
    private readonly PriorityQueue<Timer, (double Due, long Order)> timers = new();
    private readonly PriorityQueue<Timer, (double Due, long Order)> unscaledTimers = new();
    private readonly List<Routine> routines = [];
    private readonly List<EachFrame> steps = [];
    /// <summary>
    /// Shared by both queues. It lets timers with equal due times fire in the order of their start,
    /// and tells RunTimers which ones are new.
    /// </summary>
    private long order;

    /// <summary>
    /// Timed routines and calm steps don't count: SecondsToNextTimer and the beat say when they
    /// need a frame.
    /// </summary>
    public bool IsBusy => routines.Exists(static routine => !routine.IsTimed) || steps.Exists(static step => !step.IsCalm);
    public bool HasCalm => steps.Count > 0;

    public double SecondsToNextTimer
    {
        get
        {
            var seconds = Math.Min(SecondsTo(timers, scene.Time), SecondsTo(unscaledTimers, scene.UnscaledTime));
            foreach (var routine in routines)
                seconds = Math.Min(seconds, routine.SecondsLeft);
            // Must not be negative: the scene uses it as the upper bound of a Math.Clamp from 0,
            // which throws when the bounds cross.
            return Math.Max(0, seconds);
        }
    }

    private static double SecondsTo(PriorityQueue<Timer, (double Due, long Order)> queue, double now)
    {
        while (queue.TryPeek(out var timer, out var when))
        {
            if (timer.IsRunning)
                return Math.Max(0, when.Due - now);
            // Cancelled timers are dropped when they reach the front; those further back stay
            // until then.
            queue.Dequeue();
        }
        return double.PositiveInfinity;
    }

    public Timer Start(Lifetime owner, float seconds, Action action, bool unscaled)
    {
        var timer = new Timer(owner, action);
        if (unscaled)
            unscaledTimers.Enqueue(timer, (scene.UnscaledTime + seconds, order++));
        else
            timers.Enqueue(timer, (scene.Time + seconds, order++));
        return timer;
    }

    public Routine Start(Lifetime owner, IEnumerator<Wait> steps)
    {
        var routine = new Routine(owner, steps);
        // Never stepped nor listed; the caller gets a routine that has already ended.
        if (owner.HasEnded)
            return routine;
        routines.Add(routine);
        routine.Step();
        return routine;
    }

    public EachFrame Start(Lifetime owner, Action<float> step, bool isCalm)
    {
        var each = new EachFrame(owner, step, isCalm);
        steps.Add(each);
        return each;
    }

    public void RunTimers()
    {
        // A timer started by one of these waits for the next frame, however short it is: no chain can hold a frame for ever.
        var startedBefore = order;
        Run(timers, scene.Time, startedBefore);
        Run(unscaledTimers, scene.UnscaledTime, startedBefore);
    }

    private static void Run(PriorityQueue<Timer, (double Due, long Order)> queue, double now, long startedBefore)
    {
        // New timers are set aside, since left at the front they would be peeked at again without
        // end. They go back with due time and order unchanged: if order stood at 7, a timer
        // numbered 7 waits now and passes the test next frame.
        List<(Timer, (double, long))>? later = null;
        while (queue.TryPeek(out var timer, out var when) && when.Due <= now + 1e-6)
        {
            queue.Dequeue();
            if (when.Order < startedBefore)
                timer.Fire();
            else
                (later ??= []).Add((timer, when));
        }
        if (later is null)
            return;
        foreach (var (timer, when) in later)
            queue.Enqueue(timer, when);
    }

    public void RunRoutines(bool atEndOfFrame)
    {
        // Steps may start routines, which append to the list: the index and fixed count allow
        // that, and newcomers have already had their first step.
        for (int i = 0, count = routines.Count; i < count; i++)
            if (!routines[i].HasEnded && routines[i].IsDue(atEndOfFrame))
                routines[i].Step();
        RemoveEnded(routines, static routine => routine.HasEnded);
    }

    public void RunEachFrame()
    {
        for (int i = 0, count = steps.Count; i < count; i++)
        {
            var step = steps[i];
            // Game time is added on every frame, but beats follow real time, so a calm step in a
            // paused game is still called, with 0 seconds.
            step.Owed += scene.DeltaTime;
            if (step.IsRunning && (scene.IsBeat || !step.IsCalm))
                RunStep(step);
        }
        RemoveEnded(steps, static step => !step.IsRunning);
    }

    private void RunStep(EachFrame step)
    {
        var seconds = step.Owed;
        // Cleared before the call, so a step that throws doesn't get the same time twice. Unlike a
        // failed routine, it stays and runs again.
        step.Owed = 0;
        try
        {
            step.Action!(seconds);
        }
        catch (Exception fault) when (!scene.Log.FaultsAreThrown)
        {
            scene.Log.Error(fault.ToString());
        }
    }

    private static void RemoveEnded<T>(List<T> list, Predicate<T> hasEnded) => list.RemoveAll(hasEnded);
}
