/*
 * Shows one of three faces over the screen: a spinner, a fixed text, or a box that names what is
 * awaited and offers a way out. SetUp must run first, as the other methods use the nodes that
 * Layout creates. The field onGivenUp doubles as a lock: while it is set, Hide does nothing, so
 * other loading can't uncover the screen during a wait.
 */
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;

namespace Quillory.Shell;

/// <summary>Covers the screen while something loads. It doesn't count: one <see cref="Hide"/> ends it.</summary>
public sealed class LoadingView : UIView
{
    private Node spinner = null!;
    private Node staticLoadingText = null!;
    private Node waiting = null!;
    private Label awaited = null!;
    private Action? onGivenUp;

    public LoadingView() => Depth = 82;

    public static LoadingView Instance => Scene.Current.Get<LoadingView>();

    /// <summary>
    /// The button looks up onGivenUp when tapped, so one button serves every wait. A tap only calls
    /// it; the box stays until EndWaiting.
    /// </summary>
    protected override Node Layout() => new Node(
        new Shade(),
        waiting = new Box
        {
            Colour = Palette.Card, Radius = 60, Shadow = new(Palette.Shadow, 60, 20),
        }.Size(1100, 900).With(
            awaited = new Label(Fonts.Head) { MaxLines = 2 }.Size(980, 200).CentredAt(0.5f, 0.5f, 0, 280),
            new PushButton(Data.Constants.TERM_START_SCREEN, () => onGivenUp?.Invoke(), ButtonLook.Quiet).Size(620, 150).CentredAt(0.5f, 0.5f, 0, -290)),
        spinner = new UILoadingSpinner().Size(250, 250),
        staticLoadingText = new Label(Fonts.Head, Data.Constants.TERM_PLEASE_WAIT).Size(1400, 200));

    public override void SetUp()
    {
        // Build comes before Hide, which touches the nodes.
        Build();
        Hide();
    }

    public void Show()
    {
        Scene.Log.Information("Show Loading View");
        ShowItself();
        staticLoadingText.IsShown = false;
        ShowSpinner();
    }

    /// <summary>For a wait that may never end. Only <see cref="EndWaiting"/> ends it, whatever else loads meanwhile.</summary>
    /// <param name="term">What is awaited.</param>
    /// <param name="onGivenUp">Somebody wants to go to the start screen instead.</param>
    public void ShowWaiting(string term, Action onGivenUp)
    {
        Show();
        (awaited.Term, this.onGivenUp) = (term, onGivenUp);
        waiting.IsShown = true;
    }

    /// <summary>
    /// During a wait this swaps the spinner for the text, but the waiting box stays.
    /// </summary>
    public void ShowStatic()
    {
        Scene.Log.Information("Show Static Loading View");
        ShowItself();
        spinner.IsShown = false;
        staticLoadingText.IsShown = true;
    }

    public void EndWaiting()
    {
        // Cleared first, or Hide would return early and the screen would stay covered.
        onGivenUp = null;
        Hide();
    }

    public void Hide()
    {
        if (onGivenUp is not null)
            return;
        Scene.Log.Information("Hide Loading View");
        HideItself();
        spinner.IsShown = staticLoadingText.IsShown = waiting.IsShown = false;
    }

    public void ShowSpinner() => spinner.IsShown = true;
}
