using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Timer = Quillory.Engine.Scenes.Timer;

namespace Quillory.Shell;

/// <summary>Holds every view of the scene and shows the first one.</summary>
public sealed class UIStoryboard : Node
{
    /// <summary>Seconds. What takes longer, such as a slow download, keeps the device deaf no further.</summary>
    private const float LongestAwaited = 5;

    private readonly List<Node> byDepth = [];
    private long movedIn = long.MinValue / 2;
    private Timer? awaited;

    public UIStoryboard() => Scene.Add(this);

    public static UIStoryboard Instance => Scene.Current.Get<UIStoryboard>();

    public UIView? initialView { get; set; }

    /// <summary>Every view, in the order in which they were added.</summary>
    public List<UIView> Views => Children.OfType<UIView>().ToList();

    /// <summary>A segue has been asked for and not begun yet, or a screen is about to ask for it.</summary>
    public bool IsMoving => Scene.Frame - movedIn <= 1 || awaited is { IsRunning: true };

    internal void RaiseMoving() => movedIn = Scene.Frame;

    internal void AwaitMove(Lifetime visit) => awaited = visit.After(LongestAwaited, () => { }, unscaled: true);
    internal void AwaitNoMove() => awaited?.Cancel();

    /// <summary>A segue has ended at this view, or uncovered it.</summary>
    public event Action<UIView>? OnViewShown;

    internal void RaiseViewShown(UIView view) => OnViewShown?.Invoke(view);

    /// <summary>Adds a view, reachable by its type from everywhere in the scene.</summary>
    public T AddView<T>(T view) where T : UIView
    {
        Scene.Add(view);
        Add(view);
        return view;
    }

    protected override List<Node> DrawOrder
    {
        get
        {
            // Depths change with segues, now and then: sorting a list that is in order costs one pass and keeps equal depths in place.
            for (var i = 1; i < byDepth.Count; i++)
                for (var j = i; j > 0 && DepthOf(byDepth[j - 1]) > DepthOf(byDepth[j]); j--)
                    (byDepth[j - 1], byDepth[j]) = (byDepth[j], byDepth[j - 1]);
            return byDepth;
        }
    }

    private static int DepthOf(Node node) => (node as UIView)?.Depth ?? 0;

    protected override void OnChildrenChanged()
    {
        byDepth.Clear();
        byDepth.AddRange(Children);
    }

    /// <summary>Hides every view and shows the first. Touches of the first three frames are dropped.</summary>
    public void Begin()
    {
        foreach (var view in Views)
            view.SetUp();
        foreach (var view in Views)
        {
            view.ViewWillDissappear();
            view.SetVisible(false);
            view.ViewDisappeared();
        }
        if (initialView is { } first)
        {
            first.ViewWillAppear(null);
            first.SetVisible(true);
            first.ViewAppeared();
        }
        Run(RestartInput());
    }

    private IEnumerable<Wait> RestartInput()
    {
        Scene.Pointers.IsEnabled = false;
        for (var frame = 0; frame < 3; frame++)
            yield return Wait.EndOfFrame;
        Scene.Pointers.IsEnabled = true;
    }
}
