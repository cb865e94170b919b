using Quillory.Engine.Nodes;

namespace Quillory.Engine.Scenes;

/// <summary>Answers its <see cref="Node.Shortcuts"/> with something else than a tap would do.</summary>
public interface IShortcutHandler { void OnShortcut(Key key); }

/// <summary>Everything that a finger can tap, by the keys alone: each control's own key, and Tab, Enter or Space for any of them.</summary>
/// <remarks>A key does what a tap in the middle of the control would: what is covered, off or out of sight stays out of reach.</remarks>
internal sealed class KeyTaps
{
    private readonly Scene scene;
    private readonly List<Node> under = [];

    public KeyTaps(Scene scene)
    {
        this.scene = scene;
        scene.Keyboard.OnKeyDown += OnKey;
    }

    private void OnKey(KeyPress press)
    {
        if (press.HasControl || press.Modifiers.HasFlag(KeyModifiers.Alt))
            return;
        var selected = scene.Keyboard.Selected;
        switch (press.Key)
        {
            case Key.Tab:
                Move(selected ?? scene.Keyboard.Latest, press.HasShift ? -1 : 1);
                break;
            case Key.Down or Key.Right or Key.Up or Key.Left when selected is not null:
                Move(selected, press.Key is Key.Down or Key.Right ? 1 : -1);
                break;
            case Key.Enter or Key.Space when !press.IsRepeat && selected is IPointerClickHandler and not ISelectable && !(press.Key is Key.Enter && selected is IChoice { LeavesEnter: true }) && IsInReach(selected):
                Tap(selected);
                break;
            // Letters belong to whoever is being typed into.
            case not Key.None when (selected is not ISelectable || press.Key is Key.Enter or Key.Escape) && !press.IsRepeat && WithKey(press.Key) is { } node:
                if (node is IShortcutHandler handler)
                    handler.OnShortcut(press.Key);
                else
                    Tap(node);
                break;
            // Nothing is left to close.
            case Key.Escape when !press.IsRepeat:
                scene.Platform.IsFullscreen = false;
                break;
        }
    }

    private void Move(Node? from, int by)
    {
        var controls = new List<Node>();
        Visit(scene.Root, node =>
        {
            if (IsControl(node) && IsInReach(node))
                controls.Add(node);
        });
        if (controls.Count == 0)
            return;
        var index = from is null ? -1 : controls.IndexOf(from);
        index = index < 0 ? by > 0 ? 0 : controls.Count - 1 : (index + by + controls.Count) % controls.Count;
        scene.Keyboard.Select(controls[index]);
    }

    private static bool IsControl(Node node) =>
        node is ISelectable { IsInteractable: true } || node is IPointerClickHandler && node.PointerShape is PointerShape.Hand;

    /// <summary>The uppermost one. Two that both are in reach leave it open which is meant.</summary>
    private Node? WithKey(Key key)
    {
        var found = new List<Node>();
        Visit(scene.Root, node =>
        {
            if (node.Shortcuts.Contains(key) && node is IPointerClickHandler or IShortcutHandler && IsInReach(node))
                found.Add(node);
        });
        return found.Count == 1 ? found[0] : null;
    }

    private static void Visit(Node node, Action<Node> action)
    {
        if (!node.IsShown || !node.TakesTaps)
            return;
        action(node);
        foreach (var child in node.Children)
            Visit(child, action);
    }

    private bool IsInReach(Node node)
    {
        if (node.IsDestroyed || !node.IsShownInScene)
            return false;
        under.Clear();
        scene.NodesAt(node.CentreOnScreen, under);
        return under.Count > 0 && under[0].IsBelow(node);
    }

    private static void Tap(Node node)
    {
        var centre = node.CentreOnScreen;
        ((IPointerClickHandler)node).OnPointerClick(new PointerEvent(0) { Position = centre, PressPosition = centre, ClickCount = 1, Over = node });
    }
}
