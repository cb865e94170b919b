using System.Numerics;
using SkiaSharp;

namespace Quillory.Engine.Nodes;

public partial class Node
{
    private SKRect drawnAt;
    private SKRect drawnBelow;
    private SKRoundRect? clip;
    private Flattened? flattened;
    private SoftEdges? softEdges;

    /// <summary>Lets the content fade out towards the edges: for lists that go on beyond them. Null: not at all.</summary>
    public SoftEdges? SoftEdges
    {
        get => softEdges;
        set
        {
            if (softEdges == value)
                return;
            softEdges = value;
            Changed();
        }
    }

    internal bool IsWaitingForPaint { get; set; }

    /// <summary>Draws in local units: (0, 0) is the upper left corner, y grows downwards. The alpha is this node's with all above it.</summary>
    /// <remarks>Must not allocate: hold paints, paths and layouts, or borrow <c>Scene.Painting.Fill(…)</c>.</remarks>
    protected virtual void OnDraw(SKCanvas canvas, float alpha) { }

    /// <summary>After the children.</summary>
    protected virtual void OnDrawAbove(SKCanvas canvas, float alpha) { }

    /// <summary>How far <see cref="OnDraw"/> reaches beyond the rectangle: shadows, outlines, glows.</summary>
    protected virtual float DrawOutset => 0;

    /// <summary>What <see cref="OnDraw"/> covers, for a node that knows it better than by its rectangle.</summary>
    protected virtual SKRect DrawArea
    {
        get
        {
            var (size, outset) = (Size, DrawOutset);
            return new SKRect(-outset, -outset, size.X + outset, size.Y + outset);
        }
    }

    internal void Paint(SKCanvas canvas, SKRect changed, float alphaAbove)
    {
        var shown = alphaAbove * alpha;
        if (!isShown || shown <= 0.002f || !changed.IntersectsWith(drawnBelow))
            return;
        var state = canvas.Save();
        var matrix = ToParent;
        if (!isRoot)
            canvas.Concat(new SKMatrix(matrix.M11, matrix.M21, matrix.M31, matrix.M12, matrix.M22, matrix.M32, 0, 0, 1));
        if (Clips)
            ClipTo(canvas);
        if (FadesAsOne && shown < 1 && children.Count > 0)
        {
            canvas.SaveLayer(Scene.Painting.Fill(SKColors.White, shown));
            shown = 1;
        }
        if (softEdges is not null)
            canvas.SaveLayer();
        if (IsFlattened)
            (flattened ??= new Flattened(this)).Draw(canvas, shown);
        else
            PaintContent(canvas, changed, shown);
        softEdges?.Cut(canvas, Size);
        canvas.RestoreToCount(state);
    }

    private void ClipTo(SKCanvas canvas)
    {
        if (ClipRadius <= 0)
        {
            canvas.ClipRect(new SKRect(0, 0, Width, Height), SKClipOperation.Intersect, antialias: false);
            return;
        }
        clip ??= new SKRoundRect();
        clip.SetRect(new SKRect(0, 0, Width, Height), ClipRadius, ClipRadius);
        canvas.ClipRoundRect(clip, SKClipOperation.Intersect, antialias: true);
    }

    internal void PaintContent(SKCanvas canvas, SKRect changed, float shown)
    {
        if (changed.IntersectsWith(drawnAt))
            OnDraw(canvas, shown);
        var order = DrawOrder;
        for (var i = 0; i < order.Count; i++)
            order[i].Paint(canvas, changed, shown);
        if (changed.IntersectsWith(drawnAt))
            OnDrawAbove(canvas, shown);
    }

    /// <summary>Notes where the subtree is drawn from now on, and adds the old and the new places to what must be drawn again.</summary>
    internal void Measure(in Matrix3x2 parentToScreen, SKRect visible, bool isParentShown, ref ChangedPlaces places)
    {
        places.Add(drawnAt);
        if (!isParentShown || !isShown || alpha <= 0)
        {
            if (drawnBelow.IsEmpty)
                return;
            drawnAt = SKRect.Empty;
            foreach (var child in children)
                child.Measure(parentToScreen, visible, false, ref places);
            drawnBelow = SKRect.Empty;
            return;
        }
        var toScreen = isRoot ? parentToScreen : ToParent * parentToScreen;
        var own = Map(toScreen, DrawArea);
        // A pixel more on each side: smoothed edges touch their neighbours.
        own.Inflate(1, 1);
        drawnAt = Cut(own, visible);
        places.Add(drawnAt);
        var size = Size;
        var inside = Clips ? Cut(Map(toScreen, new SKRect(0, 0, size.X, size.Y)), visible) : visible;
        drawnBelow = drawnAt;
        for (var i = 0; i < children.Count; i++)
        {
            var child = children[i];
            child.Measure(toScreen, inside, true, ref places);
            drawnBelow = Join(drawnBelow, child.drawnBelow);
        }
    }

    /// <summary>The same from a node in the middle of the tree; those above it only learn that it may reach further now.</summary>
    internal void MeasureHere(SKRect screen, ref ChangedPlaces places)
    {
        var visible = screen;
        var isParentShown = true;
        var toScreen = Matrix3x2.CreateScale(Scene.PixelsPerUnit);
        var parentToScreen = Parent is null ? toScreen : Parent.ToScreen;
        for (var node = Parent; node is not null; node = node.Parent)
        {
            isParentShown &= node.isShown && node.alpha > 0;
            if (node.Clips)
                visible = Cut(visible, node.BoundsOnScreen());
            if (node.Parent is null)
                isParentShown &= node.isRoot;
        }
        Measure(parentToScreen, visible, isParentShown && (Parent is not null || isRoot), ref places);
        for (var node = this; node is not null; node = node.Parent)
        {
            node.drawnBelow = Join(node.drawnBelow, drawnBelow);
            node.flattened?.Drop();
        }
    }

    internal void ForgetPlaces(ref ChangedPlaces places)
    {
        places.Add(drawnAt);
        drawnAt = drawnBelow = SKRect.Empty;
        foreach (var child in children)
            child.ForgetPlaces(ref places);
        for (var node = this; node is not null; node = node.Parent)
            node.flattened?.Drop();
    }

    private static SKRect Cut(SKRect rect, SKRect by)
    {
        var (left, top) = (MathF.Max(rect.Left, by.Left), MathF.Max(rect.Top, by.Top));
        var (right, bottom) = (MathF.Min(rect.Right, by.Right), MathF.Min(rect.Bottom, by.Bottom));
        return right > left && bottom > top ? new SKRect(left, top, right, bottom) : SKRect.Empty;
    }

    private static SKRect Join(SKRect a, SKRect b) => a.IsEmpty ? b : b.IsEmpty ? a : SKRect.Union(a, b);

    internal void DropPictures()
    {
        flattened?.Drop();
        foreach (var child in children)
            child.DropPictures();
    }
}
