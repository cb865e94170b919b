/*
 * Carries mouse and finger input from a queue to the nodes of the scene. Pointers.Send queues raw
 * input, and PointerDispatcher.Deliver drains it, turns the positions y up and updates one
 * PointerEvent per pointer id. Handle then finds the uppermost node, settles hovering, and goes on
 * to press, drag, release, scroll or menu. Receivers are looked up from the uppermost node with
 * FindAbove, and a press fixes its targets until it ends. Handlers get the same PointerEvent
 * object each time, so its values change with the next input.
 */
using System.Numerics;
using Quillory.Engine.Nodes;

namespace Quillory.Engine.Scenes;

public interface IPointerDownHandler { void OnPointerDown(PointerEvent pointer); }
/// <summary>
/// Also called when the pointer is cancelled or a drag takes the press over, so it doesn't mean
/// that a click follows.
/// </summary>
public interface IPointerUpHandler { void OnPointerUp(PointerEvent pointer); }
/// <summary>
/// KeyTaps calls this as well, with a fresh event that had no press before it.
/// </summary>
public interface IPointerClickHandler { void OnPointerClick(PointerEvent pointer); }
public interface IPointerEnterHandler { void OnPointerEnter(PointerEvent pointer); }
public interface IPointerExitHandler { void OnPointerExit(PointerEvent pointer); }
/// <summary>The right button, or a finger that rests: what can be done here?</summary>
public interface IMenuHandler { void OnMenu(PointerEvent pointer); }

public interface IScrollHandler { void OnScroll(PointerEvent pointer); }

/// <summary>
/// OnBeginDrag waits until the pointer has moved past the threshold. A cancelled pointer gets
/// OnEndDrag too, so cleaning up belongs there.
/// </summary>
public interface IDragHandler
{
    void OnBeginDrag(PointerEvent pointer);
    void OnDrag(PointerEvent pointer);
    void OnEndDrag(PointerEvent pointer);
}

/// <summary>One finger or the mouse, from touching down to lifting.</summary>
public sealed class PointerEvent
{
    internal PointerEvent(int id) => Id = id;

    /// <summary>0 is the mouse or the first finger.</summary>
    public int Id { get; }

    /// <summary>Pixels of the screen, y up from the lower left corner.</summary>
    public Vector2 Position { get; internal set; }

    public Vector2 PressPosition { get; internal set; }

    /// <summary>Pixels since the last event of this pointer.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>
    /// Set by scroll input alone; during other phases it still holds the last value.
    /// </summary>
    public Vector2 ScrollDelta { get; internal set; }
    public bool IsDragging { get; internal set; }
    /// <summary>
    /// Counted on pressing, so OnPointerDown can read it already.
    /// </summary>
    public int ClickCount { get; internal set; }

    /// <summary>The uppermost node under the pointer.</summary>
    public Node? Over { get; internal set; }

    internal Node? Pressed { get; set; }
    /// <summary>
    /// Who gets the click if the pointer lifts over it; LetGo clears it, and then no click comes.
    /// </summary>
    internal Node? ClickTarget { get; set; }
    internal Node? DragTarget { get; set; }
    internal bool IsDown { get; set; }
    /// <summary>
    /// Nodes that were entered and not yet left, kept so that each enter or exit is reported once.
    /// </summary>
    internal List<Node> Hovered { get; } = [];

    /// <summary>The press no longer counts as a click, and whoever is pressed is let go.</summary>
    public void TakeOver(Node newDragTarget) => DragTarget = newDragTarget;
}

public enum PointerPhase
{
    Move, Down, Up, Scroll, Leave,

    /// <summary>The right button.</summary>
    Menu,

    /// <summary>The system took the finger away: it lifts without a click.</summary>
    Cancel,
}

/// <summary>Where window and tests put what the player does, and what of it can be read.</summary>
public sealed class Pointers
{
    /// <summary>
    /// Positions here are still y down, while those in Down are y up.
    /// </summary>
    internal Queue<(int Id, PointerPhase Phase, Vector2 Position, Vector2 Scroll)> Waiting { get; } = new();
    internal SortedDictionary<int, Vector2> Down { get; } = [];

    /// <summary>Off: everything that comes in is dropped.</summary>
    public bool IsEnabled { get; set; } = true;

    public int TouchCount => Down.Count;
    /// <summary>
    /// The index counts pointers that are down, in order of id, and is not the id: with 1 and 3
    /// down, Touch(1) is pointer 3. An index outside TouchCount throws.
    /// </summary>
    public Vector2 Touch(int index) => Down.ElementAt(index).Value;

    /// <summary>A pointer went down in this frame, whoever takes it; the position in pixels, y up.</summary>
    public event Action<Vector2>? OnAnyDown;

    /// <summary>Position in pixels of the window, y down.</summary>
    public void Send(PointerPhase phase, float x, float y, int id = 0, float scrollX = 0, float scrollY = 0) =>
        Waiting.Enqueue((id, phase, new(x, y), new(scrollX, scrollY)));

    internal void RaiseAnyDown(Vector2 position) => OnAnyDown?.Invoke(position);
}

/// <summary>Brings what pointers do to the nodes under them.</summary>
internal sealed class PointerDispatcher(Scene scene)
{
    private const float DragThreshold = 12;
    private const double DoubleClickTime = 0.4;
    private readonly Dictionary<int, PointerEvent> events = [];
    private readonly List<Node> found = [];
    private double lastClick = double.MinValue;
    private Node? lastClicked;
    private int clicks;

    public Pointers State { get; } = new();

    public void Deliver()
    {
        // The count is taken once, so input that a handler sends meanwhile waits for the next
        // call.
        for (var waiting = State.Waiting.Count; waiting > 0; waiting--)
        {
            var (id, phase, position, scroll) = State.Waiting.Dequeue();
            // On a screen 1080 high, 100 from the top becomes 980 from the bottom.
            position.Y = scene.ScreenSize.Height - position.Y;
            if (State.IsEnabled)
                scene.Guard(() => Handle(id, phase, position, scroll));
        }
    }

    private void Handle(int id, PointerPhase phase, Vector2 position, Vector2 scroll)
    {
        // A new pointer starts where it is first seen, which makes its first Delta zero.
        if (!events.TryGetValue(id, out var pointer))
            events[id] = pointer = new PointerEvent(id) { Position = position };
        pointer.Delta = position - pointer.Position;
        pointer.Position = position;
        // Leaving puts the pointer over nothing, so Hover exits all that it had entered.
        pointer.Over = phase is PointerPhase.Leave ? null : FirstAt(position);
        if (pointer.IsDown)
            State.Down[id] = position;
        Hover(pointer);
        switch (phase)
        {
            case PointerPhase.Down:
                Press(pointer);
                break;
            case PointerPhase.Up or PointerPhase.Cancel:
                // LetGo clears the click target before Release looks at it, so cancelling never
                // clicks. A normal lift drags first: its last bit of movement still counts, and
                // may itself begin the drag.
                if (phase == PointerPhase.Cancel)
                    LetGo(pointer);
                else
                    Drag(pointer);
                Release(pointer);
                if (id != 0)
                {
                    // A lifted finger hovers over nothing.
                    pointer.Over = null;
                    Hover(pointer);
                    events.Remove(id);
                }
                break;
            case PointerPhase.Scroll:
                pointer.ScrollDelta = scroll;
                Above<IScrollHandler>(pointer.Over)?.OnScroll(pointer);
                break;
            case PointerPhase.Menu:
                Above<IMenuHandler>(pointer.Over)?.OnMenu(pointer);
                break;
            case PointerPhase.Move or PointerPhase.Leave:
                Drag(pointer);
                break;
        }
    }

    private Node? FirstAt(Vector2 position)
    {
        found.Clear();
        AllAt(position, found);
        return found.Count > 0 ? found[0] : null;
    }

    /// <summary>
    /// Takes y up and turns it back, as the hit test wants units with y down: at height 1080 and 2
    /// pixels per unit, y 980 becomes 50.
    /// </summary>
    public void AllAt(Vector2 position, List<Node> into) =>
        scene.Root.HitTest(new Vector2(position.X, scene.ScreenSize.Height - position.Y) / scene.PixelsPerUnit, into);

    private static T? Above<T>(Node? node) where T : class => node?.FindAbove<T>();

    private void Hover(PointerEvent pointer)
    {
        // Backwards, because entries are removed on the way.
        for (var i = pointer.Hovered.Count - 1; i >= 0; i--)
        {
            var node = pointer.Hovered[i];
            if (pointer.Over is not null && pointer.Over.IsBelow(node))
                continue;
            pointer.Hovered.RemoveAt(i);
            if (!node.IsDestroyed)
                (node as IPointerExitHandler)?.OnPointerExit(pointer);
        }
        for (var node = pointer.Over; node is not null; node = node.Parent)
            if (node is IPointerEnterHandler or IPointerExitHandler && !pointer.Hovered.Contains(node))
            {
                // Nodes that only handle the exit are noted too, otherwise they would never hear
                // of it.
                pointer.Hovered.Add(node);
                (node as IPointerEnterHandler)?.OnPointerEnter(pointer);
            }
        if (pointer.Id == 0)
            scene.Platform.SetPointer(ShapeOver(pointer.Over));
    }

    private static PointerShape ShapeOver(Node? node)
    {
        for (; node is not null; node = node.Parent)
            if (node.PointerShape is { } shape)
                return shape;
        return PointerShape.Arrow;
    }

    private void Press(PointerEvent pointer)
    {
        pointer.IsDown = true;
        State.Down[pointer.Id] = pointer.Position;
        pointer.PressPosition = pointer.Position;
        pointer.IsDragging = false;
        State.RaiseAnyDown(pointer.Position);
        var click = Above<IPointerClickHandler>(pointer.Over) as Node;
        // Time runs from press to press, on the same target: presses at 0, 0.3 and 0.6 seconds
        // count 1, 2, 3, and one at 1.2 starts again at 1.
        clicks = click is not null && click == lastClicked && scene.UnscaledTime - lastClick < DoubleClickTime ? clicks + 1 : 1;
        (pointer.ClickCount, lastClicked, lastClick) = (clicks, click, scene.UnscaledTime);
        // Touching anything but the field that is being edited ends the editing.
        if (scene.Keyboard.Selected is { } selected && pointer.Over?.IsBelow(selected) != true && (scene.Keyboard.Companion is not { } companion || pointer.Over?.IsBelow(companion) != true))
            scene.Keyboard.Select(null);
        // Null when nothing clickable was touched, and Tab then starts from the first control. It
        // is set before OnPointerDown, so a handler that selects something has the last word.
        scene.Keyboard.Latest = click;
        pointer.ClickTarget = click;
        pointer.DragTarget = Above<IDragHandler>(pointer.Over) as Node;
        var pressed = Above<IPointerDownHandler>(pointer.Over);
        pointer.Pressed = pressed as Node ?? Above<IPointerUpHandler>(pointer.Over) as Node ?? click;
        pressed?.OnPointerDown(pointer);
    }

    private void Drag(PointerEvent pointer)
    {
        if (!pointer.IsDown || pointer.DragTarget is not { } target)
            return;
        // A destroyed target ends the drag without OnEndDrag.
        if (target.IsDestroyed)
        {
            pointer.DragTarget = null;
            return;
        }
        if (!pointer.IsDragging)
        {
            // At least 12 pixels, and 24 at 2 pixels per unit; less than that is still a tap.
            if (Vector2.Distance(pointer.Position, pointer.PressPosition) < DragThreshold * Math.Max(1, scene.PixelsPerUnit))
                return;
            pointer.IsDragging = true;
            // Dragging something other than the pressed node gives up the click. When both are the
            // same node, the click can still come.
            if (pointer.Pressed != target)
                LetGo(pointer);
            (target as IDragHandler)?.OnBeginDrag(pointer);
        }
        // DragTarget is read again because OnBeginDrag may have handed the drag on with TakeOver.
        if (pointer.Delta != Vector2.Zero)
            (pointer.DragTarget as IDragHandler)?.OnDrag(pointer);
    }

    private static void LetGo(PointerEvent pointer)
    {
        if (pointer.Pressed is { IsDestroyed: false } pressed)
            (pressed as IPointerUpHandler)?.OnPointerUp(pointer);
        // Forgetting the press here keeps OnPointerUp from being called twice for it.
        pointer.Pressed = pointer.ClickTarget = null;
    }

    private void Release(PointerEvent pointer)
    {
        if (!pointer.IsDown)
            return;
        pointer.IsDown = false;
        State.Down.Remove(pointer.Id);
        // Kept aside because LetGo clears it. Handlers hear OnPointerUp first, then the click,
        // then OnEndDrag.
        var click = pointer.ClickTarget;
        LetGo(pointer);
        if (click is { IsDestroyed: false } && click == Above<IPointerClickHandler>(pointer.Over) as Node)
            ((IPointerClickHandler)click).OnPointerClick(pointer);
        if (pointer.IsDragging && pointer.DragTarget is { IsDestroyed: false } target)
            (target as IDragHandler)?.OnEndDrag(pointer);
        pointer.IsDragging = false;
        pointer.DragTarget = null;
    }
}
