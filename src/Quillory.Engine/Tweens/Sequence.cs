/*
 * Plays tweens and calls at set times along one duration. The building methods use Duration as the
 * place to append and keep the steps sorted. As a Tween itself, a sequence is advanced by the
 * runner or by an enclosing sequence, and its Seek passes each stretch of time on to the steps
 * through PlayWithin.
 */
using Quillory.Engine.Scenes;

namespace Quillory.Engine.Tweens;

/// <summary>Movements, waits and calls on one timeline, written from top to bottom.</summary>
public sealed class Sequence : Tween
{
    private readonly record struct Step(float At, Tween? Tween, Action? Call);

    private readonly List<Step> steps = [];
    /// <summary>
    /// Where Join starts its tween. Calls and joined tweens leave it alone.
    /// </summary>
    private float lastStart;
    private bool hasPlayed;

    internal Sequence(Lifetime owner) : base(owner, 0) => Ease(Tweens.Ease.Linear);

    /// <summary>After everything so far.</summary>
    public Sequence Append(Tween tween) => Insert(Duration, tween);

    /// <summary>Together with the last appended movement.</summary>
    public Sequence Join(Tween tween) => Insert(lastStart, tween, movesLast: false);

    public Sequence Insert(float at, Tween tween) => Insert(at, tween, movesLast: true);

    private Sequence Insert(float at, Tween tween, bool movesLast)
    {
        // The tween joined the runner when it was made; left there, it would be advanced twice.
        Owner.Scene.Tweens.Remove(tween);
        Add(new Step(at, tween, null));
        if (movesLast)
            lastStart = at;
        // The length is read here, so loops must be set before: 0.5 s looped twice and inserted at
        // 1 ends at 2.
        Duration = MathF.Max(Duration, at + tween.TotalDuration);
        return this;
    }

    public Sequence Wait(float seconds)
    {
        // A Join after a wait starts with the wait: after 1 s of movement and a wait of 0.5, it
        // starts at 1.
        lastStart = Duration;
        Duration += seconds;
        return this;
    }

    public Sequence Call(Action action)
    {
        Add(new Step(Duration, null, action));
        return this;
    }

    public Sequence CallAt(float at, Action action)
    {
        Add(new Step(at, null, action));
        Duration = MathF.Max(Duration, at);
        return this;
    }

    // Sorted by time; equal times keep the order in which they were written.
    private void Add(Step step)
    {
        var index = steps.Count;
        while (index > 0 && steps[index - 1].At > step.At)
            index--;
        steps.Insert(index, step);
    }

    protected override void Begin() { }
    protected override void Apply(float part) { }

    protected override void Seek(float from, float to)
    {
        if (to >= from)
        {
            var isFirst = !hasPlayed;
            // Rewind clears this, so a restarted pass runs the calls at time 0 again; a yoyo
            // doesn't rewind and so doesn't repeat them.
            hasPlayed = true;
            for (var i = 0; i < steps.Count && !HasEnded; i++)
            {
                // For a tween at 1, the stretch 0.9 to 1.1 is new and starts just below 0, which
                // makes PlayWithin call OnStart; 1.1 to 1.3 then plays 0.1 to 0.3.
                var step = steps[i];
                if (step.At > to + 1e-5f)
                    break;
                // What stands at the very start belongs to the first stretch, everything else to the stretch that reaches it.
                var isNew = step.At > from + 1e-5f || isFirst;
                if (step.Call is { } call)
                {
                    if (isNew)
                        call();
                }
                else if (isNew || from < step.At + step.Tween!.TotalDuration - 1e-5f)
                    step.Tween!.PlayWithin(isNew ? -1e-4f : from - step.At, to - step.At + (isNew ? 1e-6f : 0));
            }
            return;
        }
        // Backwards, calls are skipped and later steps go first, so the earliest tween on a shared
        // target has the last word. PlayWithin clamps times before a tween's start to 0.
        for (var i = steps.Count - 1; i >= 0 && !HasEnded; i--)
            if (steps[i].Tween is { } tween && steps[i].At < from)
                tween.PlayWithin(from - steps[i].At, to - steps[i].At);
    }

    protected internal override void Rewind()
    {
        hasPlayed = false;
        // Last to first: after moves from 0 to 10 and on to 20, the value returns to 10, then 0.
        for (var i = steps.Count - 1; i >= 0; i--)
            steps[i].Tween?.Rewind();
    }
}
