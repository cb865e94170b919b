using Quillory.Engine.Nodes;

namespace Quillory.Shell.Views;

/// <summary>Base of every screen and overlay. All views live as long as the scene; showing one never creates it.</summary>
/// <remarks>
/// A screen is two files: <c>XView.Layout.cs</c> overrides <see cref="Layout"/>, <c>XView.cs</c> has the rest. The layout is made when the view first appears;
/// whatever is to be filled in earlier calls <see cref="Build"/> before. Every override calls its base first. Subscribe in <see cref="ViewWillAppear"/>,
/// unsubscribe in <see cref="ViewWillDissappear"/>, which also runs once for every view when the scene starts, before anything was subscribed.
/// </remarks>
public abstract class UIView : Node
{
    private bool isBuilt;

    protected UIView()
    {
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

    /// <summary>Runs once, when the scene is put together.</summary>
    public virtual void SetUp() { }

    /// <param name="sourceView">The view that the move comes from.</param>
    public virtual void ViewWillAppear(UIView? sourceView) => Build();

    /// <summary>The move into the view has finished.</summary>
    public virtual void ViewAppeared() => InputActive = true;

    public virtual void ViewWillDissappear() => InputActive = false;
    public virtual void ViewDisappeared() { }

    public void SetVisible(bool isVisible) => IsShown = isVisible;
    public void SetAlpha(float alpha) => Alpha = alpha;

    /// <summary>For overlays, which need no segue.</summary>
    protected void ShowItself()
    {
        // A move away from here has left it faded out.
        SetAlpha(1);
        ViewWillAppear(null);
        SetVisible(true);
        ViewAppeared();
    }

    /// <inheritdoc cref="ShowItself"/>
    protected void HideItself()
    {
        ViewWillDissappear();
        SetVisible(false);
        ViewDisappeared();
    }
}
