using System.Numerics;

namespace Quillory.Engine.Nodes;

/// <summary>Short forms that place a node where it is made, and hand it on.</summary>
public static class Placing
{
    /// <summary>A fixed size, placed in the middle of the parent, or where a group puts it.</summary>
    public static T Size<T>(this T node, float width, float height) where T : Node
    {
        if (node.AnchorMin != node.AnchorMax)
            node.AnchorMin = node.AnchorMax = new(0.5f);
        node.SizeDelta = new(width, height);
        (node.PreferredWidth, node.PreferredHeight) = (width, height);
        return node;
    }

    /// <summary>A fixed height; the group or parent gives the width.</summary>
    public static T High<T>(this T node, float height) where T : Node
    {
        node.PreferredHeight = height;
        return node;
    }

    public static T Wide<T>(this T node, float width) where T : Node
    {
        node.PreferredWidth = width;
        return node;
    }

    public static T Grows<T>(this T node, float share = 1) where T : Node
    {
        node.Grow = share;
        return node;
    }

    /// <summary>Hangs the node by its own point (0..1, y up) on the same point of the parent, moved inwards or outwards by x and y (y up).</summary>
    public static T At<T>(this T node, float anchorX, float anchorY, float x = 0, float y = 0) where T : Node
    {
        var anchor = new Vector2(anchorX, anchorY);
        node.AnchorMin = node.AnchorMax = node.Pivot = anchor;
        node.AnchoredPosition = new(x, y);
        return node;
    }

    /// <summary>The same, but turning and growing about the middle.</summary>
    public static T CentredAt<T>(this T node, float anchorX, float anchorY, float x = 0, float y = 0) where T : Node
    {
        node.At(anchorX, anchorY, x, y);
        node.Pivot = new(0.5f);
        return node;
    }

    /// <summary>Fills the parent but for these distances.</summary>
    public static T Fill<T>(this T node, float left = 0, float top = 0, float right = 0, float bottom = 0) where T : Node
    {
        (node.AnchorMin, node.AnchorMax) = (Vector2.Zero, Vector2.One);
        (node.OffsetMin, node.OffsetMax) = (new(left, bottom), new(-right, -top));
        return node;
    }

    /// <summary>Fills the parent's width but for these distances, and hangs at a height of it (0 bottom, 1 top): for bars, and for what is as high as its content.</summary>
    public static T Across<T>(this T node, float anchorY, float left = 0, float right = 0, float y = 0) where T : Node
    {
        (node.AnchorMin, node.AnchorMax, node.Pivot) = (new(0, anchorY), new(1, anchorY), new(0.5f, anchorY));
        node.SizeDelta = new(-left - right, node.PreferredHeight ?? 0);
        node.AnchoredPosition = new((left - right) / 2, y);
        return node;
    }

    public static T Hidden<T>(this T node) where T : Node
    {
        node.IsShown = false;
        return node;
    }

    /// <summary>Adds children after the node's own set-up.</summary>
    public static T With<T>(this T node, params ReadOnlySpan<Node> children) where T : Node
    {
        foreach (var child in children)
            node.Add(child);
        return node;
    }
}
