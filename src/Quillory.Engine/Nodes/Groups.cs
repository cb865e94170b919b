/*
 * Lays out children in a column, a row or a grid. A changed gap, padding or cell calls
 * SizeChanged, which queues the group in Scene.Layout; the queue's run then calls PlaceChildren,
 * which asks children for their preferred sizes and hands each placed one its rectangle through
 * Node.Place. MeasureContent answers the other question, how much room the group itself wants,
 * when a group above or its own FitsWidth or FitsHeight asks. Both must skip the same children and
 * count the same gaps, or the measured size won't match the placing.
 */
using System.Numerics;

namespace Quillory.Engine.Nodes;

/// <summary>Inner distances of a group.</summary>
public readonly record struct Insets(float Left, float Top, float Right, float Bottom)
{
    public Insets(float all) : this(all, all, all, all) { }
    public Insets(float horizontal, float vertical) : this(horizontal, vertical, horizontal, vertical) { }
    public float Horizontal => Left + Right;
    public float Vertical => Top + Bottom;
    public static implicit operator Insets(float all) => new(all);
}

public enum Align { Start, Centre, End }

/// <summary>Places its children one after the other.</summary>
public abstract class Line : Node
{
    private float gap;
    private Insets padding;
    private Align align = Align.Centre;

    protected Line(float gap, ReadOnlySpan<Node> children)
    {
        this.gap = gap;
        foreach (var child in children)
            Add(child);
    }

    public float Gap { get => gap; set => Set(ref gap, value); }
    public Insets Padding { get => padding; set => Set(ref padding, value); }

    /// <summary>Where the children stand together when there is room over along the line.</summary>
    public Align Align { get => align; set => Set(ref align, value); }

    /// <summary>Where a child stands across the line when it doesn't fill it.</summary>
    public Align AlignAcross { get; set; } = Align.Centre;

    /// <summary>Children without a preferred size across the line fill it.</summary>
    public bool Stretches { get; set; } = true;

    protected sealed override bool PlacesChildren => true;

    /// <summary>
    /// An equal value returns early, so setting a property again to what it holds queues no layout.
    /// </summary>
    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        SizeChanged();
    }

    /// <summary>
    /// Offset of content within the space left over: for 30 it is 0, 15 or 30. Space may be
    /// negative when the content is too large; centred content then sticks out equally on both
    /// sides.
    /// </summary>
    protected static float Start(Align align, float space) => align switch
    {
        Align.Start => 0,
        Align.End => space,
        _ => space / 2,
    };

    /// <summary>
    /// Hidden children and those that ignore the layout take up neither room nor a gap.
    /// </summary>
    protected static bool IsPlaced(Node child) => child is { IsShown: true, IgnoresLayout: false };

    /// <summary>
    /// The count gives the number of gaps (one less), and the sum of Grow is what a growing child's
    /// share is divided by.
    /// </summary>
    protected (int Count, float Grow) CountPlaced()
    {
        var (count, grow) = (0, 0f);
        foreach (var child in Children)
            if (IsPlaced(child))
                (count, grow) = (count + 1, grow + child.Grow);
        return (count, grow);
    }
}

/// <summary>Children below each other, the first on top.</summary>
public sealed class Column(float gap, params ReadOnlySpan<Node> children) : Line(gap, children)
{
    /// <summary>
    /// The widest child decides the width, and the heights add up: children of 20 and 30 with a gap
    /// of 10 and vertical padding of 8 need 68. Growing children count here with their preferred
    /// height, though PlaceChildren gives them only a share.
    /// </summary>
    protected override Vector2 MeasureContent(float maxWidth)
    {
        var (width, height) = (0f, 0f);
        foreach (var child in Children)
        {
            if (!IsPlaced(child))
                continue;
            var size = child.Preferred(maxWidth - Padding.Horizontal);
            (width, height) = (MathF.Max(width, size.X), height + size.Y);
        }
        return new(width + Padding.Horizontal, height + Padding.Vertical + Gap * Math.Max(0, CountPlaced().Count - 1));
    }

    /// <summary>
    /// A preferred width wins even when it is wider than the column; only a measured width is
    /// limited to the inner one.
    /// </summary>
    private float WidthOf(Node child, float inner) =>
        child.PreferredWidth is { } own ? own : Stretches ? inner : MathF.Min(inner, child.Preferred(inner).X);

    protected override void PlaceChildren()
    {
        var inner = Width - Padding.Horizontal;
        var (count, grow) = CountPlaced();
        // Height 200, gap 10, no padding, one child of 40 and two that grow by 1 and 3: 200 - 20 -
        // 40 leaves 140, so these get 35 and 105, and the tops are 0, 50 and 95.
        var over = Height - Padding.Vertical - Gap * Math.Max(0, count - 1);
        // Heights are asked at the width the child will really get, since wrapped text depends on
        // it. The placing loop below must ask in the same way, or the sum no longer fits.
        foreach (var child in Children)
            if (IsPlaced(child) && child.Grow <= 0)
                over -= child.Preferred(WidthOf(child, inner)).Y;
        // Growing children must not get a negative height. Without them a negative rest is kept,
        // so that Align also decides where an overfull column sticks out.
        over = grow > 0 ? MathF.Max(0, over) : over;
        var top = Padding.Top + (grow > 0 ? 0 : Start(Align, over));
        foreach (var child in Children)
        {
            if (!IsPlaced(child))
                continue;
            var width = WidthOf(child, inner);
            var height = child.Grow > 0 ? over * child.Grow / grow : child.Preferred(width).Y;
            Place(child, Padding.Left + Start(AlignAcross, inner - width), top, width, height);
            top += height + Gap;
        }
    }
}

/// <summary>Children beside each other, from the left.</summary>
public sealed class Row(float gap, params ReadOnlySpan<Node> children) : Line(gap, children)
{
    protected override Vector2 MeasureContent(float maxWidth)
    {
        var (width, height) = (0f, 0f);
        foreach (var child in Children)
        {
            if (!IsPlaced(child))
                continue;
            // Each child is measured in the width that those before it leave: with 300, a padding
            // of 20 and a first child of 100, the second gets 180. It stops at zero, so no child
            // is asked for a negative width.
            var size = child.Preferred(MathF.Max(0, maxWidth - Padding.Horizontal - width));
            (width, height) = (width + size.X, MathF.Max(height, size.Y));
        }
        return new(width + Padding.Horizontal + Gap * Math.Max(0, CountPlaced().Count - 1), height + Padding.Vertical);
    }

    protected override void PlaceChildren()
    {
        var inner = Height - Padding.Vertical;
        var (count, grow) = CountPlaced();
        var room = Width - Padding.Horizontal - Gap * Math.Max(0, count - 1);
        var over = room;
        // Both loops measure against the whole room, so the width subtracted here is the width
        // placed below.
        foreach (var child in Children)
            if (IsPlaced(child) && child.Grow <= 0)
                over -= child.Preferred(room).X;
        over = grow > 0 ? MathF.Max(0, over) : over;
        var left = Padding.Left + (grow > 0 ? 0 : Start(Align, over));
        foreach (var child in Children)
        {
            if (!IsPlaced(child))
                continue;
            var size = child.Preferred(room);
            var width = child.Grow > 0 ? over * child.Grow / grow : size.X;
            // The height is measured at the final width, because a growing child may get another
            // width than it asked for and wrap differently.
            var height = child.PreferredHeight ?? (Stretches ? inner : MathF.Min(inner, child.Preferred(width).Y));
            Place(child, left, Padding.Top + Start(AlignAcross, inner - height), width, height);
            left += width + Gap;
        }
    }
}

/// <summary>Children in rows of equal cells. Without a cell size the cells share the rectangle.</summary>
public sealed class Grid : Node
{
    private int columns;
    private Vector2 gap;
    private Insets padding;
    private Vector2? cell;

    public Grid(int columns, params ReadOnlySpan<Node> children)
    {
        // At least one column, because the row count and the cell width are divided by it.
        this.columns = Math.Max(1, columns);
        foreach (var child in children)
            Add(child);
    }

    public int Columns { get => columns; set { columns = Math.Max(1, value); SizeChanged(); } }
    public Vector2 Gap { get => gap; set { gap = value; SizeChanged(); } }
    public Insets Padding { get => padding; set { padding = value; SizeChanged(); } }
    public Vector2? Cell { get => cell; set { cell = value; SizeChanged(); } }

    /// <summary>Where cells of a fixed size stand together in a wider grid, and where a last, shorter row stands.</summary>
    public Align Align { get; set; } = Align.Start;

    protected override bool PlacesChildren => true;

    private int Placed => Children.Count(child => child is { IsShown: true, IgnoresLayout: false });

    protected override Vector2 MeasureContent(float maxWidth)
    {
        var count = Placed;
        // Rounds up, so that a started row counts in full: 7 children in 3 columns give (7 + 2) /
        // 3 = 3 rows.
        var rows = (count + columns - 1) / columns;
        var size = cell ?? new Vector2((maxWidth - padding.Horizontal - gap.X * (columns - 1)) / columns, LargestHeight(maxWidth));
        return new(padding.Horizontal + columns * size.X + gap.X * (columns - 1), padding.Vertical + rows * size.Y + gap.Y * Math.Max(0, rows - 1));
    }

    /// <summary>
    /// Uses the same cell width as MeasureContent, so that the heights belong to the width the
    /// cells have there.
    /// </summary>
    private float LargestHeight(float maxWidth)
    {
        var width = (maxWidth - padding.Horizontal - gap.X * (columns - 1)) / columns;
        var height = 0f;
        foreach (var child in Children)
            if (child is { IsShown: true, IgnoresLayout: false })
                height = MathF.Max(height, child.Preferred(width).Y);
        return height;
    }

    protected override void PlaceChildren()
    {
        var count = Placed;
        // Without children there would be no rows, and the cell height below would be divided by
        // zero.
        if (count == 0)
            return;
        var rows = (count + columns - 1) / columns;
        // Here free cells share the height that the grid was given, while MeasureContent asks for
        // the tallest child's height in each row.
        var size = cell ?? new Vector2(
            (Width - padding.Horizontal - gap.X * (columns - 1)) / columns,
            (Height - padding.Vertical - gap.Y * (rows - 1)) / rows);
        var index = 0;
        foreach (var child in Children)
        {
            if (child is not { IsShown: true, IgnoresLayout: false })
                continue;
            var (row, column) = (index / columns, index % columns);
            // The last row may be shorter, and its own rest moves it. With 7 children in 3
            // columns, cells of 100, a gap of 10 and a width of 320, full rows have nothing over;
            // the last holds one child and has 220 over, so centred it starts at 110.
            var inRow = Math.Min(columns, count - row * columns);
            var over = Width - padding.Horizontal - inRow * size.X - gap.X * (inRow - 1);
            var start = padding.Left + (Align switch { Align.Start => 0, Align.End => over, _ => over / 2 });
            Place(child, start + column * (size.X + gap.X), padding.Top + row * (size.Y + gap.Y), size.X, size.Y);
            index++;
        }
    }
}
