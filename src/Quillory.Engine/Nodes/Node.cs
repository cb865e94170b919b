using System.Numerics;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;

namespace Quillory.Engine.Nodes;

/// <summary>A rectangle in the tree of a scene, and the base of everything that is seen or touched.</summary>
/// <remarks>
/// Positions are in units with y up: a rectangle hangs between two anchors of its parent (0..1), and its pivot is where it is placed, scaled and turned.
/// New nodes fill their parent; <see cref="Placing"/> has the short forms (<c>.Size(…)</c>, <c>.At(…)</c>, <c>.Fill(…)</c>).
/// Drawing is in local units with y down, from the upper left corner: see <see cref="OnDraw"/>.
/// Call <see cref="Changed"/> when something drawn has changed and <see cref="SizeChanged"/> when the preferred size has.
/// </remarks>
public partial class Node : SceneObject
{
    private readonly List<Node> children = [];
    private Vector2 anchorMin = Vector2.Zero;
    private Vector2 anchorMax = Vector2.One;
    private Vector2 pivot = new(0.5f);
    private Vector2 anchoredPosition;
    private Vector2 sizeDelta;
    private Vector2 scale = Vector2.One;
    private Vector2 shift;
    private float rotation;
    private float alpha = 1;
    private bool isShown = true;

    public Node() => Name = GetType().Name;

    public Node(params ReadOnlySpan<Node> children) : this()
    {
        foreach (var child in children)
            Add(child);
    }

    public string Name { get; set; }
    public Node? Parent { get; private set; }
    public IReadOnlyList<Node> Children => children;

    /// <summary>The children from the lowest to the uppermost; touches ask them the other way round.</summary>
    protected internal virtual List<Node> DrawOrder => children;

    public Vector2 AnchorMin { get => anchorMin; set => SetPlace(ref anchorMin, value); }
    public Vector2 AnchorMax { get => anchorMax; set => SetPlace(ref anchorMax, value); }
    public Vector2 Pivot { get => pivot; set => SetPlace(ref pivot, value); }

    /// <summary>From the anchors' point (weighted by the pivot) to the pivot.</summary>
    public Vector2 AnchoredPosition { get => anchoredPosition; set => SetPlace(ref anchoredPosition, value); }

    public float X { get => anchoredPosition.X; set => AnchoredPosition = anchoredPosition with { X = value }; }
    public float Y { get => anchoredPosition.Y; set => AnchoredPosition = anchoredPosition with { Y = value }; }

    /// <summary>What the rectangle is larger than the distance of its anchors.</summary>
    public Vector2 SizeDelta { get => sizeDelta; set => SetPlace(ref sizeDelta, value); }

    /// <summary>Offset of the lower left corner from the lower left anchor.</summary>
    public Vector2 OffsetMin
    {
        get => anchoredPosition - sizeDelta * pivot;
        set
        {
            var change = value - OffsetMin;
            (SizeDelta, AnchoredPosition) = (sizeDelta - change, anchoredPosition + change * (Vector2.One - pivot));
        }
    }

    /// <summary>Offset of the upper right corner from the upper right anchor.</summary>
    public Vector2 OffsetMax
    {
        get => anchoredPosition + sizeDelta * (Vector2.One - pivot);
        set
        {
            var change = value - OffsetMax;
            (SizeDelta, AnchoredPosition) = (sizeDelta + change, anchoredPosition + change * pivot);
        }
    }

    public Vector2 Scale { get => scale; set => SetLook(ref scale, value); }

    /// <summary>Degrees, counter-clockwise.</summary>
    public float Rotation { get => rotation; set => SetLook(ref rotation, value); }

    /// <summary>Moves what is seen without touching the layout: for shakes and slides of what a group has placed.</summary>
    public Vector2 Shift { get => shift; set => SetLook(ref shift, value); }

    /// <summary>Multiplies down the tree. With <see cref="FadesAsOne"/> overlapping children fade together instead of showing through.</summary>
    public float Alpha { get => alpha; set => SetLook(ref alpha, Math.Clamp(value, 0, 1)); }

    public bool FadesAsOne { get; set; }

    /// <summary>Cuts off what the children draw outside, with corners of this radius.</summary>
    public bool Clips { get; set; }

    public float ClipRadius { get; set; }

    /// <summary>Keeps the drawn subtree as a picture until something in it changes: for costly things that stand still.</summary>
    public bool IsFlattened { get; set; }

    /// <summary>Whether this subtree is there at all.</summary>
    public bool IsShown
    {
        get => isShown;
        set
        {
            if (isShown == value)
                return;
            if (!value)
                Changed();
            isShown = value;
            if (value)
                Changed();
            Parent?.SizeChanged();
            if (value)
            {
                SizeChanged();
                Visit(static node => node.OnEnabled());
            }
            else
                Visit(static node => node.OnDisabled());
        }
    }

    public bool IsShownInScene
    {
        get
        {
            for (var node = this; ; node = node.Parent)
            {
                if (!node.isShown)
                    return false;
                if (node.Parent is null)
                    return node.isRoot;
            }
        }
    }

    /// <summary>Off: neither this nor anything below is touched, and touches go through.</summary>
    public bool TakesTaps { get; set; } = true;

    /// <summary>The node itself stops touches, so that nothing behind it gets them.</summary>
    public bool CatchesTaps { get; set; }

    /// <summary>Widens (or with negative values narrows) the touch area: left, bottom, right, top.</summary>
    public Vector4 TouchPadding { get; set; }

    /// <summary>The keys that do what a tap on this does.</summary>
    public IReadOnlyList<Key> Shortcuts { get; set; } = [];

    /// <summary>How the mouse pointer looks over this; none: as over the parent.</summary>
    public PointerShape? PointerShape { get; set; }

    private bool isRoot;

    internal void MakeRoot()
    {
        isRoot = true;
        (anchorMin, anchorMax, pivot) = (Vector2.Zero, Vector2.Zero, Vector2.Zero);
    }

    public Vector2 Size
    {
        get
        {
            if (Parent is null || anchorMin == anchorMax)
                return sizeDelta;
            return Parent.Size * (anchorMax - anchorMin) + sizeDelta;
        }
    }

    public float Width => Size.X;
    public float Height => Size.Y;

    public T Add<T>(T child) where T : Node
    {
        Insert(children.Count, child);
        return child;
    }

    public void Insert(int index, Node child)
    {
        if (child.Parent == this)
        {
            MoveChild(child, index);
            return;
        }
        child.Parent?.Detach(child);
        children.Insert(Math.Clamp(index, 0, children.Count), child);
        child.Parent = this;
        OnChildrenChanged();
        SizeChanged();
        child.SizeChanged();
        child.SizeMayHaveChanged();
        child.Changed();
    }

    public void Remove(Node child)
    {
        Detach(child);
        SizeChanged();
    }

    private void Detach(Node child)
    {
        child.Changed();
        Scene.Painting.Forget(child);
        children.Remove(child);
        child.Parent = null;
        OnChildrenChanged();
    }

    public int SiblingIndex
    {
        get => Parent?.children.IndexOf(this) ?? 0;
        set => Parent?.MoveChild(this, value);
    }

    public void MoveToFront() => SiblingIndex = int.MaxValue;
    public void MoveToBack() => SiblingIndex = 0;

    private void MoveChild(Node child, int index)
    {
        children.Remove(child);
        children.Insert(Math.Clamp(index, 0, children.Count), child);
        OnChildrenChanged();
        SizeChanged();
        child.Changed();
    }

    /// <summary>Destroys every child.</summary>
    public void DestroyChildren()
    {
        while (children.Count > 0)
            children[^1].Destroy();
    }

    public override void Destroy()
    {
        if (IsDestroyed)
            return;
        DestroyChildren();
        if (Parent is { } parent)
        {
            if (!parent.IsDestroyed)
                parent.Remove(this);
            Parent = null;
        }
        base.Destroy();
    }

    public bool IsBelow(Node ancestor)
    {
        for (var node = this; node is not null; node = node.Parent)
            if (node == ancestor)
                return true;
        return false;
    }

    public T? FindAbove<T>() where T : class
    {
        for (var node = this; node is not null; node = node.Parent)
            if (node is T found)
                return found;
        return null;
    }

    /// <summary>All nodes of the type below, this one included, in drawing order; hidden ones too.</summary>
    public IEnumerable<T> FindBelow<T>() where T : class
    {
        if (this is T own)
            yield return own;
        foreach (var child in children)
            foreach (var found in child.FindBelow<T>())
                yield return found;
    }

    private void Visit(Action<Node> visit)
    {
        visit(this);
        for (var i = 0; i < children.Count; i++)
            if (children[i].isShown)
                children[i].Visit(visit);
    }

    /// <summary>The subtree was switched on (or off) with <see cref="IsShown"/>.</summary>
    protected virtual void OnEnabled() { }

    protected virtual void OnDisabled() { }
    protected virtual void OnChildrenChanged() { }

    private void SetPlace(ref Vector2 field, Vector2 value)
    {
        if (field == value)
            return;
        Changed();
        field = value;
        OnPlaceChanged();
    }

    private void SetLook<T>(ref T field, T value) where T : struct, IEquatable<T>
    {
        if (field.Equals(value))
            return;
        field = value;
        Changed();
    }

    /// <summary>Something that is drawn has changed: the next frame draws the place again.</summary>
    public void Changed() => Scene.Painting.Add(this);

    // Movements of one node. Positions move linearly named by their target, so that a timeline reads aloud.
    public Tween FadeTo(float to, float seconds) => Life.Tween(() => Alpha, value => Alpha = value, to, seconds);
    public Tween MoveXTo(float to, float seconds) => Life.Tween(() => X, value => X = value, to, seconds);
    public Tween MoveYTo(float to, float seconds) => Life.Tween(() => Y, value => Y = value, to, seconds);
    public Tween RotateTo(float to, float seconds) => Life.Tween(() => Rotation, value => Rotation = value, to, seconds);
    public Tween ScaleTo(float to, float seconds) => new VectorTween(Life, () => Scale, value => Scale = value, new(to), seconds);
    public Tween ScaleTo(Vector2 to, float seconds) => new VectorTween(Life, () => Scale, value => Scale = value, to, seconds);
    public Tween MoveTo(Vector2 to, float seconds) => new VectorTween(Life, () => AnchoredPosition, value => AnchoredPosition = value, to, seconds);
    public Tween ShiftTo(Vector2 to, float seconds) => new VectorTween(Life, () => Shift, value => Shift = value, to, seconds);
    public Tween ResizeTo(Vector2 to, float seconds) => new VectorTween(Life, () => SizeDelta, value => SizeDelta = value, to, seconds);

    public override string ToString() => Name;
}
