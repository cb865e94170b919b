using System.Numerics;

namespace Quillory.Engine.Nodes;

public partial class Node
{
    /// <summary>The size that layout groups give this node; without one it takes what it measures.</summary>
    public float? PreferredWidth { get => preferredWidth; set => SetPreferred(ref preferredWidth, value); }

    public float? PreferredHeight { get => preferredHeight; set => SetPreferred(ref preferredHeight, value); }

    /// <summary>Share of the space that a group has over; such a node gets nothing else along the group.</summary>
    public float Grow { get; set; }

    /// <summary>A group leaves the node where it places itself.</summary>
    public bool IgnoresLayout { get; set; }

    /// <summary>The node takes its own preferred size.</summary>
    public bool FitsWidth { get; set; }

    public bool FitsHeight { get; set; }

    private float? preferredWidth;
    private float? preferredHeight;

    internal bool IsWaitingForLayout { get; set; }

    /// <summary>True for groups: they place their children.</summary>
    protected virtual bool PlacesChildren => false;

    private void SetPreferred(ref float? field, float? value)
    {
        if (field == value)
            return;
        field = value;
        SizeChanged();
    }

    /// <summary>Preferred size at no more than this width.</summary>
    public Vector2 Preferred(float maxWidth)
    {
        if (preferredWidth is { } width && preferredHeight is { } height)
            return new(width, height);
        var content = MeasureContent(preferredWidth ?? maxWidth);
        return new(preferredWidth ?? content.X, preferredHeight ?? content.Y);
    }

    /// <summary>What the content needs at no more than this width.</summary>
    protected virtual Vector2 MeasureContent(float maxWidth) => anchorMin == anchorMax ? sizeDelta : Vector2.Zero;

    /// <summary>The preferred size has changed: groups above lay themselves out before the next picture.</summary>
    public void SizeChanged()
    {
        for (var node = this; node is not null; node = node.Parent)
        {
            if (node.PlacesChildren || node.FitsWidth || node.FitsHeight)
                Scene.Layout.Add(node);
            else if (node != this)
                break;
        }
    }

    private void OnPlaceChanged() => SizeMayHaveChanged();

    private Vector2 lastSize = new(-1);

    private void SizeMayHaveChanged()
    {
        var size = Size;
        if (size == lastSize)
            return;
        lastSize = size;
        // A text that has another width needs another height.
        if (PlacesChildren || FitsWidth || FitsHeight)
            Scene.Layout.Add(this);
        OnResized();
        for (var i = 0; i < children.Count; i++)
            if (children[i].anchorMin != children[i].anchorMax)
                children[i].SizeMayHaveChanged();
    }

    /// <summary>The rectangle has another size now.</summary>
    protected virtual void OnResized() { }

    protected virtual void PlaceChildren() { }

    /// <summary>Used by groups: the place of a child from the upper left corner, y down.</summary>
    protected static void Place(Node child, float left, float top, float width, float height)
    {
        var position = new Vector2(left + width * child.pivot.X, -top - height * (1 - child.pivot.Y));
        var corner = new Vector2(0, 1);
        var size = new Vector2(width, height);
        if (child.anchorMin == corner && child.anchorMax == corner && child.anchoredPosition == position && child.sizeDelta == size)
            return;
        child.Changed();
        child.anchorMin = child.anchorMax = corner;
        (child.anchoredPosition, child.sizeDelta) = (position, size);
        child.SizeMayHaveChanged();
    }

    internal void RunLayout()
    {
        if (FitsWidth || FitsHeight)
        {
            var size = Size;
            var preferred = Preferred(FitsWidth ? float.MaxValue : size.X);
            var wanted = new Vector2(FitsWidth ? preferred.X : size.X, FitsHeight ? preferred.Y : size.Y);
            if (wanted != size)
                SizeDelta += wanted - size;
        }
        if (PlacesChildren)
            PlaceChildren();
    }

    /// <summary>Lays out what is waiting at once, so that sizes can be read.</summary>
    public void LayoutNow()
    {
        SizeChanged();
        Scene.Layout.Run();
    }
}

internal sealed class LayoutQueue
{
    private List<Node> waiting = [];
    private List<Node> running = [];

    public bool IsBusy => waiting.Count > 0;

    public void Add(Node node)
    {
        if (node.IsWaitingForLayout)
            return;
        node.IsWaitingForLayout = true;
        waiting.Add(node);
    }

    public void Run()
    {
        // Sizes settle from the outside in; a pair that never agrees must not hold the frame.
        for (var round = 0; waiting.Count > 0 && round < 12; round++)
        {
            (waiting, running) = (running, waiting);
            for (var i = running.Count - 1; i >= 0; i--)
            {
                running[i].IsWaitingForLayout = false;
                if (!running[i].IsDestroyed)
                    running[i].RunLayout();
            }
            running.Clear();
        }
    }
}
