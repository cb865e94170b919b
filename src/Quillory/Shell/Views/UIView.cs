using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Online;

namespace Quillory.Shell;

/// <summary>Base of every screen and overlay. All views live as long as the scene; showing one never creates it.</summary>
/// <remarks>
/// A screen is two files: <c>XView.Layout.cs</c> overrides <see cref="Layout"/>, <c>XView.cs</c> has the rest. The layout is made when the view first appears;
/// whatever is to be filled in earlier calls <see cref="Build"/> before. Every override calls its base first. In <see cref="ViewWillAppear"/> a view
/// says what it hears, with <see cref="Hear{T}(T, Action{T}, Action{T})"/>. What has to stop when it is left stands in <see cref="Left"/>:
/// <see cref="ViewWillDissappear"/> also runs once for every view when the scene starts, before it has any content.
/// </remarks>
public abstract class UIView : Node
{
    private bool isBuilt;

    protected UIView()
    {
        Visit = new Lifetime(Scene);
        Visit.End();
        FadesAsOne = true;
        IsShown = false;
        TakesTaps = false;
        viewContent = Add(new Node { Name = "ViewContent" });
    }

    /// <summary>What the push animations move.</summary>
    public Node viewContent { get; }

    /// <summary>Views of a higher depth are drawn above.</summary>
    public int Depth { get; set; }

    public bool IsVisible => IsShown;

    /// <summary>What shows when a move leads here: this, or another view in its place.</summary>
    public virtual UIView InPlace => this;

    /// <summary>Whether touches reach the view: from its <see cref="ViewAppeared"/> to its next <see cref="ViewWillDissappear"/>.</summary>
    public bool InputActive { get => TakesTaps; set => TakesTaps = value; }

    /// <summary>From <see cref="ViewWillAppear"/> to <see cref="ViewWillDissappear"/>: what it owns, waits for or has asked for ends when the view is left.</summary>
    /// <remarks>An answer that comes later is nobody's: <c>Ask(Visit.While&lt;Answer&gt;(Show))</c>.</remarks>
    protected internal Lifetime Visit { get; private set; }

    /// <summary>Whether the player is here or on the way here, if only below an overlay.</summary>
    public bool IsVisited => !Visit.HasEnded;

    /// <summary>The way to or from this view that is being gone.</summary>
    internal UIMove? RunningMove { get; set; }

    internal bool IsBeingLeft => RunningMove?.Source == this;

    /// <summary>Calls the handler for an event until the view is left.</summary>
    /// <example><c>Hear(ShowTime, heard => game.OnTurnTimerUpdated += heard, heard => game.OnTurnTimerUpdated -= heard);</c></example>
    protected void Hear<T>(T handler, Action<T> add, Action<T> remove) where T : Delegate => Visit.Hear(handler, add, remove);

    /// <inheritdoc cref="Hear{T}(T, Action{T}, Action{T})"/>
    /// <remarks>For methods with several forms, as <see cref="UISegue.Perform()"/>.</remarks>
    protected void Hear(Action handler, Action<Action> add, Action<Action> remove) => Visit.Hear(handler, add, remove);

    /// <summary>Calls the handler for a remote call until the view is left.</summary>
    /// <example><c>Hear(ShowTurn, room.SendTurnStartedEvent);</c></example>
    protected void Hear(Action handler, RemoteCall call) => Hear<Action>(handler, heard => call.Received += heard, heard => call.Received -= heard);

    /// <inheritdoc cref="Hear(Action, RemoteCall)"/>
    protected void Hear<T>(Action<T> handler, RemoteCall<T> call) where T : notnull =>
        Hear<Action<T>>(handler, heard => call.Received += heard, heard => call.Received -= heard);

    /// <inheritdoc cref="Hear(Action, RemoteCall)"/>
    protected void Hear<T1, T2>(Action<T1, T2> handler, RemoteCall<T1, T2> call) where T1 : notnull where T2 : notnull =>
        Hear<Action<T1, T2>>(handler, heard => call.Received += heard, heard => call.Received -= heard);

    /// <summary>The way on from here is decided, and begins once a clip has loaded or a key has flown. What comes from the room is for the next screen now, and waits for it.</summary>
    protected void AwaitMove() => Scene.Find<UIStoryboard>()?.AwaitMove(Visit);

    /// <summary>This screen stays, after all.</summary>
    protected void AwaitNoMove() => Scene.Find<UIStoryboard>()?.AwaitNoMove();

    protected PictureLibrary Pictures => Scene.Get<PictureLibrary>();

    protected AudioController Audio => Scene.Get<AudioController>();
    protected void PlaySound(string name) => Audio.PlaySound(name);

    /// <summary>What the screen shows, shaped like the screen.</summary>
    protected virtual Node? Layout() => null;

    /// <summary>Stays in place behind the content while that slides.</summary>
    protected virtual Node? Backdrop() => null;

    /// <summary>Makes the content, once.</summary>
    public void Build()
    {
        if (isBuilt)
            return;
        isBuilt = true;
        if (Backdrop() is { } backdrop)
            Insert(0, backdrop);
        if (Layout() is { } layout)
            viewContent.Add(layout);
        Built();
    }

    /// <summary>The content is there: connect what doesn't change any more.</summary>
    protected virtual void Built() { }

    /// <summary>Puts in place what depends on the window's shape: when the view is about to appear, and whenever the window changes until it is left.</summary>
    /// <remarks>A view that nobody visits may have no game to read.</remarks>
    protected virtual void Arrange() { }

    protected sealed override void OnResized()
    {
        if (IsVisited)
            Arrange();
    }

    /// <summary>Runs once, when the scene is put together.</summary>
    public virtual void SetUp() { }

    /// <param name="sourceView">The view that the move comes from.</param>
    public virtual void ViewWillAppear(UIView? sourceView)
    {
        BeginVisit();
        Build();
        Arrange();
    }

    protected void BeginVisit()
    {
        Visit.End();
        Visit = new Lifetime(Scene);
    }

    /// <summary>The move into the view has finished.</summary>
    public virtual void ViewAppeared() => InputActive = true;

    public virtual void ViewWillDissappear()
    {
        InputActive = false;
        if (Visit.HasEnded)
            return;
        Visit.End();
        Left();
        // Whoever comes here next hasn't chosen anything yet: Enter would tap it.
        if (Scene.Keyboard.Selected?.IsBelow(this) == true)
            Scene.Keyboard.Select(null);
        if (Scene.Keyboard.Latest?.IsBelow(this) == true)
            Scene.Keyboard.Latest = null;
    }

    /// <summary>A visit is over: what runs besides it stops, before the view has gone from sight.</summary>
    protected virtual void Left() { }

    public virtual void ViewDisappeared() { }

    public void SetVisible(bool isVisible) => IsShown = isVisible;
    public void SetAlpha(float alpha) => Alpha = alpha;

    /// <summary>For overlays, which need no segue.</summary>
    protected void ShowItself()
    {
        RunningMove?.End();
        SetAlpha(1);
        ViewWillAppear(null);
        SetVisible(true);
        ViewAppeared();
    }

    /// <inheritdoc cref="ShowItself"/>
    protected internal void HideItself()
    {
        if (IsBeingLeft)
        {
            RunningMove!.End();
            return;
        }
        ViewWillDissappear();
        RunningMove?.End();
        SetVisible(false);
        ViewDisappeared();
    }
}
