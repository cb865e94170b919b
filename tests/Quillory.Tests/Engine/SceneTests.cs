/*
 * Drives a Scene by hand: Advance and AdvanceBy pass the seconds, so no test waits for a real
 * clock. Timers, routines, tweens and sequences are started through a Lifetime that belongs to the
 * scene, and most of their callbacks write a name into a shared list whose order is then compared.
 * xUnit builds a new instance for each test, so scene, lifetime and list start fresh.
 */
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;

namespace Quillory.Tests.Engine;

public sealed class SceneTests : IDisposable
{
    private readonly Scene scene = new(log: new Log { FaultsAreThrown = true });
    /// <summary>
    /// Set in the constructor, because a field initializer cannot use another instance field.
    /// </summary>
    private readonly Lifetime life;
    private readonly List<string> calls = [];

    public SceneTests() => life = new Lifetime(scene);

    public void Dispose() => scene.Dispose();

    /// <summary>
    /// The name is added when the returned action runs, not when Call is called, so it can be
    /// handed over as a callback.
    /// </summary>
    private Action Call(string name) => () => calls.Add(name);

    [Fact]
    public void Timers_run_in_order_of_time_and_then_of_their_calls()
    {
        life.After(0.2f, Call("late"));
        life.After(0, Call("first"));
        life.After(0, Call("second"));
        life.After(0.1f, Call("cancelled")).Cancel();
        // Even a delay of 0 waits for the next Advance and does not run inside After.
        Assert.Empty(calls);
        scene.Advance(0.5);
        Assert.Equal(["first", "second", "late"], calls);
    }

    [Fact]
    public void A_timer_that_starts_itself_again_leaves_the_frame_its_end()
    {
        // Starts itself again with no delay. If the new timer ran in the same frame, Advance would
        // never return; so two frames give two calls.
        void Again() { calls.Add("again"); life.After(0, Again); }
        life.After(0, Again);
        scene.Advance(1);
        scene.Advance(1);
        Assert.Equal(2, calls.Count);
    }

    [Fact]
    public void What_only_decorates_shares_its_frames_and_the_scene_sleeps_between_them()
    {
        scene.Painting.Draw(new SkiaSharp.SKCanvas(new SkiaSharp.SKBitmap(8, 8)));
        var (frames, seconds, way) = (new HashSet<long>(), 0f, 0f);
        // The set holds frame numbers, so a frame in which both the beat and the tween run counts
        // once.
        life.EachBeat(passed => (seconds, _) = (seconds + passed, frames.Add(scene.Frame)));
        life.Tween(() => 0, value => (way, _) = (value, frames.Add(scene.Frame)), 1, 1).Ease(Ease.Linear).Calm();
        // A routine that waits longer than the test lasts must not keep the scene busy either.
        life.Run([Wait.Seconds(5)]);
        var wakings = 0;
        for (; scene.Time < 0.9; wakings++)
        {
            Assert.False(scene.IsBusy);
            // Sleeps exactly until the next timer; the minimum of 0.001 keeps time moving, and the
            // loop finite, when that timer is already due.
            scene.Advance(Math.Max(0.001, scene.SecondsToNextTimer));
        }
        // About 22 wakings in 0.9 seconds. If beat and tween kept separate rhythms, there would be
        // more wakings than frames shared by both.
        Assert.InRange(wakings, 20, 24);
        Assert.InRange(frames.Count, 20, wakings);
        // Equal here means that both differences together stay under 0.1, since the last waking
        // may fall a little past 0.9 and the calm tween moves in coarse steps.
        Assert.Equal((0.9f, 0.9f), (seconds, way), (expected, actual) => MathF.Abs(expected.Item1 - actual.Item1) + MathF.Abs(expected.Item2 - actual.Item2) < 0.1f);
    }

    [Fact]
    public void Whatever_was_started_ends_with_its_owner()
    {
        life.After(0.1f, Call("timer"));
        life.Run(Steps());
        life.EachFrame(_ => calls.Add("frame"));
        life.Sequence().Wait(0.1f).Call(Call("sequence")).OnComplete(Call("complete"));
        // The posted action sits in the scene's queue, not with the lifetime, so While has to wrap
        // it for it to fall silent after End.
        scene.Post(life.While(Call("answer")));
        life.End();
        scene.AdvanceBy(1);
        // Run takes the routine to its first yield at once, which is why this one entry is there
        // although no frame came before End.
        Assert.Equal(["routine begins"], calls);

        IEnumerable<Wait> Steps()
        {
            calls.Add("routine begins");
            yield return Wait.NextFrame;
            calls.Add("routine goes on");
        }
    }

    [Fact]
    public void A_routine_waits_for_what_it_says()
    {
        var isReady = false;
        life.Run(Steps());
        scene.Advance(0.01);
        Assert.Equal(["laid out"], calls);
        // The wait of one second starts at 0.01 and is due at 1.01. This brings the time to 0.99,
        // still too early, and the next call to 1.04.
        scene.AdvanceBy(0.98);
        Assert.Single(calls);
        scene.AdvanceBy(0.05);
        Assert.Equal("a second later", calls[^1]);
        isReady = true;
        scene.Advance(0.01);
        Assert.Equal("ready", calls[^1]);

        IEnumerable<Wait> Steps()
        {
            yield return Wait.EndOfFrame;
            calls.Add("laid out");
            yield return Wait.Seconds(1);
            calls.Add("a second later");
            yield return Wait.Until(() => isReady);
            calls.Add("ready");
        }
    }

    [Fact]
    public void A_sequence_plays_its_timeline()
    {
        float a = 0, b = 0;
        // The timeline: a rises from 0 to 0.5 seconds while b, joined to it, ends at 0.25; the
        // pause lasts until 1.0; a falls until 1.5. Hence "b" comes before "a" in the calls.
        life.Sequence()
            .Call(Call("begin"))
            .Append(life.Tween(() => a, value => a = value, 1, 0.5f).Ease(Ease.Linear).OnComplete(Call("a")))
            .Join(life.Tween(() => b, value => b = value, 10, 0.25f).Ease(Ease.Linear).OnComplete(Call("b")))
            .Wait(0.5f)
            .Call(Call("pause over"))
            .Append(life.Tween(() => a, value => a = value, 0, 0.5f).Ease(Ease.Linear))
            .OnComplete(Call("end"));
        scene.Advance(0);
        Assert.Equal(["begin"], calls);
        scene.Advance(0.25);
        Assert.Equal((0.5f, 10f), (a, b));
        scene.Advance(0.5);
        Assert.Equal(1, a);
        scene.Advance(0.5);
        // At 1.25 the falling tween is half done. It must have read its start value, 1, when its
        // turn came; read while the sequence was built, it would have been 0.
        Assert.Equal(0.5f, a, 3);
        scene.Advance(0.25);
        Assert.Equal(["begin", "b", "a", "pause over", "end"], calls);
        Assert.False(scene.Tweens.IsBusy);
    }

    [Fact]
    public void A_long_frame_leaves_out_no_step_of_a_sequence()
    {
        float a = 0;
        life.Sequence()
            .Append(life.Tween(() => a, value => a = value, 5, 0.3f))
            .Call(() => calls.Add($"a is {a}"))
            .Append(life.Tween(() => a, value => a = value, 7, 0).OnComplete(Call("no length")))
            .Wait(1)
            .OnComplete(Call("end"));
        scene.Advance(0);
        // One frame far longer than the whole 1.3 seconds. The call between the tweens must still
        // see 5, not 7, so the steps are finished one after another, and a tween of no length
        // still sets its value and completes.
        scene.Advance(60);
        Assert.Equal(["a is 5", "no length", "end"], calls);
        Assert.Equal(7, a);
    }

    [Theory]
    [InlineData(0, LoopType.Restart, 0, 1)]
    [InlineData(2, LoopType.Restart, 1, 1)]
    [InlineData(2, LoopType.Yoyo, 0, 1)]
    [InlineData(3, LoopType.Yoyo, 1, 1)]
    [InlineData(-1, LoopType.Yoyo, 0.5, 0)]
    public void Loops_end_where_they_should(int loops, LoopType type, float end, int completions)
    {
        float alone = 0, within = 0;
        life.Tween(() => alone, value => alone = value, 1, 0.5f).Ease(Ease.Linear).Loop(loops, type).OnComplete(Call("alone"));
        var inside = life.Sequence();
        inside.Append(life.Tween(() => within, value => within = value, 1, 0.5f).Ease(Ease.Linear));
        inside.Loop(loops, type).OnComplete(Call("sequence"));
        scene.Advance(0);
        // Adds up to 3.25 seconds, or 6.5 rounds of 0.5. The endless yoyo, given as -1, is then
        // halfway through a forward round, at 0.5, without completing. Zero loops leave the value
        // at 0 yet complete once.
        for (var i = 0; i < 13; i++)
            scene.Advance(0.25);
        Assert.Equal((end, end), (alone, within));
        // Twice, because the lone tween and the sequence must behave alike and report separately.
        Assert.Equal(2 * completions, calls.Count);
    }

    [Fact]
    public void Killing_calls_nothing_and_completing_everything()
    {
        float a = 0;
        var killed = life.Tween(() => a, value => a = value, 1, 1).OnComplete(Call("killed"));
        var completed = life.Sequence().Wait(1).Call(Call("step"));
        completed.OnComplete(Call("completed"));
        scene.Advance(0.5);
        killed.Kill();
        // Complete runs the steps not yet reached and then OnComplete, while Kill drops its
        // callback. The long frame after this shows that nothing comes late or twice.
        completed.Complete();
        scene.Advance(5);
        Assert.Equal(["step", "completed"], calls);
    }

    [Fact]
    public void Two_scenes_run_side_by_side()
    {
        using var other = new Scene(seed: 7);
        scene.Add(new List<string> { "mine" });
        other.Add(new List<string> { "theirs" });
        // Scene.Current names the scene whose frame is running, so the same expression finds a
        // different list in each callback. Outside a frame it throws, as the last line checks.
        new Lifetime(other).After(1, () => calls.Add(Scene.Current.Get<List<string>>()[0]));
        life.After(1, () => calls.Add(Scene.Current.Get<List<string>>()[0]));
        scene.Advance(2);
        other.Advance(0.5);
        Assert.Equal(["mine"], calls);
        other.Advance(0.5);
        Assert.Equal(["mine", "theirs"], calls);
        Assert.Throws<InvalidOperationException>(() => Scene.Current);
    }

    [Fact]
    public async Task A_callback_from_another_thread_arrives_in_a_frame()
    {
        var thread = 0;
        // Post may be called from any thread but only queues; the action runs inside Advance, on
        // the thread that calls it. No await stands between Advance and the comparison, so the
        // thread cannot change there.
        await Task.Run(() => scene.Post(() => thread = Environment.CurrentManagedThreadId), TestContext.Current.CancellationToken);
        Assert.Equal(0, thread);
        scene.Advance(0);
        Assert.Equal(Environment.CurrentManagedThreadId, thread);
    }

    [Fact]
    public void Slowed_time_slows_the_game_but_not_what_runs_unscaled()
    {
        // At half speed a timer of 1 second needs 2 seconds of Advance, unless it is unscaled.
        scene.TimeScale = 0.5f;
        life.After(1, Call("game"));
        life.After(1, Call("real"), unscaled: true);
        scene.Advance(1);
        Assert.Equal(["real"], calls);
        scene.Advance(1);
        Assert.Equal(["real", "game"], calls);
    }
}
