/*
 * Checks how segues move between views: the order of the calls a view gets, its visibility, input,
 * alpha and depth, and what happens when moves overlap. Three logging views share one list, and
 * the constructor starts the storyboard on A and clears that list, so each test begins with A on
 * show. A segue does its work only when the scene advances, so tests perform moves and then step
 * the clock, sometimes stopping in the middle of an animation.
 */
using Quillory.Engine.Scenes;
using Quillory.Shell;
using static Quillory.Shell.UISegue;

namespace Quillory.Tests.Shell;

public sealed class SegueTests : IDisposable
{
    /// <summary>
    /// Logs after calling the base method, so the list gives the order in which the segue calls the
    /// view. Arrange notes the width it ran for, which a test compares with the current width to
    /// see whether the view was fitted.
    /// </summary>
    private sealed class LoggedView(string name, List<string> calls) : UIView
    {
        public event Action? Called;
        public float ArrangedFor { get; private set; }
        protected override void Arrange() => ArrangedFor = Width;
        /// <summary>
        /// Opens ShowItself to the tests.
        /// </summary>
        public void Return() => ShowItself();
        public void Call() => Called?.Invoke();
        /// <summary>
        /// Wraps the callback so that it works only during the visit in which it was asked for.
        /// </summary>
        public Action Asked() => Visit.While(() => calls.Add($"{name} got its answer"));
        /// <summary>
        /// Hear is given both the subscribing and the unsubscribing, so the base can take the
        /// listener away when the view is left.
        /// </summary>
        public override void ViewWillAppear(UIView? source) { base.ViewWillAppear(source); Hear(() => calls.Add($"{name} hears"), heard => Called += heard, heard => Called -= heard); calls.Add($"{name} will appear from {source?.Name ?? "nothing"}"); }
        public override void ViewAppeared() { base.ViewAppeared(); calls.Add($"{name} appeared"); }
        public override void ViewWillDissappear() { base.ViewWillDissappear(); calls.Add($"{name} will disappear"); }
        public override void ViewDisappeared() { base.ViewDisappeared(); calls.Add($"{name} disappeared"); }
    }

    private readonly Scene scene = new(log: new Log { FaultsAreThrown = true });
    private readonly IDisposable running;
    private readonly List<string> calls = [];
    private readonly LoggedView a, b, c;

    public SegueTests()
    {
        running = scene.Enter();
        var storyboard = scene.Root.Add(new UIStoryboard());
        storyboard.OnViewShown += view => calls.Add($"{view.Name} shown");
        // The depth of 5 lets a test see that views presented on top count from the presenter.
        a = storyboard.Add(new LoggedView("A", calls) { Name = "A", Depth = 5 });
        b = storyboard.Add(new LoggedView("B", calls) { Name = "B" });
        c = storyboard.Add(new LoggedView("C", calls) { Name = "C" });
        storyboard.initialView = a;
        storyboard.Begin();
        scene.AdvanceBy(0.1);
        calls.Clear();
    }

    public void Dispose()
    {
        running.Dispose();
        scene.Dispose();
    }

    /// <summary>
    /// A has been left and entered again. It hears its event once, not twice, so the listener of
    /// the first visit is gone. The answer asked for in that visit stays silent, though A is on
    /// show again, and the one asked for now gets through.
    /// </summary>
    [Fact]
    public void A_view_hears_and_gets_answers_only_until_it_is_left()
    {
        var answer = a.Asked();
        Move(a, b, TransitionType.swap);
        scene.Advance(0.01);
        Move(b, a, TransitionType.swap);
        scene.Advance(0.01);
        calls.Clear();
        a.Call();
        b.Call();
        answer();
        a.Asked()();
        Assert.Equal(["A hears", "A got its answer"], calls);
    }

    /// <summary>
    /// Without an animation the type falls back to fade, but animatedTransition is false then.
    /// </summary>
    private void Move(UIView from, UIView? to, TransitionType type, AnimatedTransitionType? animation = null) => new UISegue(from)
    {
        targetView = to,
        transitionType = type,
        animatedTransition = animation is not null,
        animatedTransitionType = animation ?? AnimatedTransitionType.fade,
    }.Perform();

    [Theory]
    [InlineData(null, 0.01)]
    [InlineData(AnimatedTransitionType.fade, 0.4)]
    [InlineData(AnimatedTransitionType.pushLeft, 0.4)]
    [InlineData(AnimatedTransitionType.pushRight, 0.4)]
    public void A_swap_hides_the_source_and_shows_the_target(AnimatedTransitionType? animation, double time)
    {
        Move(a, b, TransitionType.swap, animation);
        // Perform itself calls no view; the move starts with the next frame.
        Assert.Empty(calls);
        scene.AdvanceBy(time);
        Assert.Equal(["A will disappear", "B will appear from A", "B shown", "A disappeared", "B appeared"], calls);
        Assert.Equal((false, true, true), (a.IsVisible, b.IsVisible, b.InputActive));
        // Slide and fade are undone at the end, so the next move finds both views in place and the
        // target opaque.
        Assert.Equal((0, 0, 1), (a.viewContent.X, b.viewContent.X, b.Alpha));
    }

    /// <summary>
    /// Each view gets its presenter's depth plus one, so 5 leads to 6 and 7, and A below stays
    /// visible and active. When C is dismissed, B is shown but gets no call to appear, because it
    /// had never been left.
    /// </summary>
    [Fact]
    public void Views_presented_on_top_stack_and_are_uncovered_again()
    {
        Move(a, b, TransitionType.presentOnTop);
        scene.Advance(0.01);
        Move(b, c, TransitionType.presentOnTop);
        scene.Advance(0.01);
        Assert.Equal((5, 6, 7), (a.Depth, b.Depth, c.Depth));
        Assert.True(a is { IsVisible: true, InputActive: true });
        calls.Clear();
        Move(c, b, TransitionType.dismiss, AnimatedTransitionType.fade);
        scene.AdvanceBy(0.2);
        Assert.Equal(["C will disappear", "B shown", "C disappeared"], calls);
    }

    /// <summary>
    /// The two fades follow each other: after 0.1 s the source is still opaque while the target
    /// comes in, and after 0.22 s the target is full and the source is going. Fading both at once
    /// would let the background shine through.
    /// </summary>
    [Fact]
    public void A_fade_shows_the_target_before_the_source_goes()
    {
        Move(a, b, TransitionType.swap, AnimatedTransitionType.fade);
        scene.AdvanceBy(0.1);
        Assert.Equal(1, a.Alpha);
        Assert.InRange(b.Alpha, 0.5f, 1f);
        scene.AdvanceBy(0.12);
        Assert.Equal(1, b.Alpha);
        Assert.InRange(a.Alpha, 0.001f, 0.9f);
    }

    /// <summary>
    /// Source and target are the same view, so the hiding of the source must not undo the showing
    /// of the target.
    /// </summary>
    [Fact]
    public void A_view_that_is_left_for_itself_stays()
    {
        Move(a, a, TransitionType.swap, AnimatedTransitionType.fade);
        scene.AdvanceBy(0.5);
        Assert.True(a is { IsVisible: true, InputActive: true, Alpha: 1 });
    }

    /// <summary>
    /// The first resize changes B's width too, but B isn't arranged until it is entered. After the
    /// swap it is the other way round: B follows the window, and A keeps what it was last arranged
    /// for.
    /// </summary>
    [Fact]
    public void A_view_is_fitted_to_the_window_only_while_it_is_visited()
    {
        scene.Resize(1200, 900);
        var before = b.ArrangedFor;
        Assert.Equal((a.Width, false), (a.ArrangedFor, b.Width == before));
        Move(a, b, TransitionType.swap);
        scene.Advance(0.01);
        scene.Resize(1800, 900);
        Assert.Equal((b.Width, false), (b.ArrangedFor, a.ArrangedFor == a.Width));
    }

    /// <summary>
    /// The second move begins while the first still runs. The first is brought to its end at once,
    /// so A gets its "disappeared" before it appears again, and B is shown but never gets
    /// "appeared".
    /// </summary>
    [Theory]
    [InlineData(AnimatedTransitionType.fade)]
    [InlineData(AnimatedTransitionType.pushLeft)]
    public void Whoever_moves_last_wins(AnimatedTransitionType animation)
    {
        Move(a, b, TransitionType.swap, animation);
        scene.AdvanceBy(0.1);
        Move(b, a, TransitionType.swap, animation);
        scene.AdvanceBy(0.5);
        // B was left before it had appeared.
        Assert.Equal(
            ["A will disappear", "B will appear from A", "B will disappear", "B shown", "A disappeared", "A will appear from B", "A shown", "B disappeared", "A appeared"], calls);
        Assert.Equal((true, 1, 0, false), (a.InputActive, a.Alpha, a.viewContent.X, b.IsVisible));

        // Two things that lead away from one view at once.
        Move(a, b, TransitionType.swap, animation);
        scene.AdvanceBy(0.1);
        // A is already being left for B, but a move that is still running can be overruled: only C
        // remains.
        Move(a, c, TransitionType.swap, animation);
        scene.AdvanceBy(0.5);
        Assert.Equal((false, false, true), (a.IsVisible, b.IsVisible, c.InputActive));
    }

    /// <summary>
    /// Here the move to B is complete, so A has no say any more and a late segue from it is
    /// ignored, whether it swaps or presents.
    /// </summary>
    [Theory]
    [InlineData(TransitionType.swap)]
    [InlineData(TransitionType.presentOnTop)]
    public void A_view_that_was_left_leads_nowhere(TransitionType type)
    {
        Move(a, b, TransitionType.swap);
        scene.Advance(0.01);
        Move(a, c, type);
        scene.AdvanceBy(0.1);
        Assert.Equal((true, false), (b.IsVisible, c.IsVisible));
    }

    /// <summary>
    /// The fade from A to B would end by hiding A. Since A has shown itself in the meantime, that
    /// old ending must not touch it, and B must not come back either.
    /// </summary>
    [Fact]
    public void A_view_that_calls_itself_back_is_not_hidden_by_an_older_move()
    {
        Move(a, b, TransitionType.swap, AnimatedTransitionType.fade);
        scene.AdvanceBy(0.1);
        b.HideItself();
        a.Return();
        scene.AdvanceBy(0.5);
        Assert.Equal((true, 1, false, false), (a.InputActive, a.Alpha, b.IsVisible, b.InputActive));
    }

    [Fact]
    public void A_second_tap_does_not_open_an_overlay_twice()
    {
        Move(a, b, TransitionType.presentOnTop, AnimatedTransitionType.fade);
        scene.AdvanceBy(0.1);
        // B is already on its way in, so this does nothing; otherwise its calls would be logged
        // twice.
        Move(a, b, TransitionType.presentOnTop, AnimatedTransitionType.fade);
        scene.AdvanceBy(0.3);
        Assert.Equal(["B will appear from A", "B shown", "B appeared"], calls);
    }

    /// <summary>
    /// The constructor has already got past these frames, so Begin is called again to switch
    /// touches off. Two frames are too few, and the third lets them through.
    /// </summary>
    [Fact]
    public void Touches_of_the_first_three_frames_are_dropped()
    {
        var storyboard = scene.Get<UIStoryboard>();
        storyboard.Begin();
        scene.Advance(0);
        scene.Advance(0);
        Assert.False(scene.Pointers.IsEnabled);
        scene.Advance(0);
        Assert.True(scene.Pointers.IsEnabled);
    }
}
