using System.Numerics;
using SkiaSharp;

namespace Quillory.Engine.Nodes;

public partial class Node
{
    /// <summary>From this node's drawing units (y down, from its upper left corner) to its parent's.</summary>
    public Matrix3x2 ToParent
    {
        get
        {
            if (Parent is null)
                return Matrix3x2.Identity;
            var parent = Parent.Size;
            var place = parent * (anchorMin + (anchorMax - anchorMin) * pivot) + anchoredPosition + shift;
            var size = Size;
            var corner = Matrix3x2.CreateTranslation(-pivot.X * size.X, -(1 - pivot.Y) * size.Y);
            if (scale != Vector2.One)
                corner *= Matrix3x2.CreateScale(scale);
            if (rotation != 0)
                corner *= Matrix3x2.CreateRotation(-rotation * MathF.PI / 180);
            return corner * Matrix3x2.CreateTranslation(place.X, parent.Y - place.Y);
        }
    }

    /// <summary>To the root's drawing units.</summary>
    public Matrix3x2 ToRoot
    {
        get
        {
            var matrix = ToParent;
            for (var node = Parent; node is not null; node = node.Parent)
                matrix *= node.ToParent;
            return matrix;
        }
    }

    public Matrix3x2 ToScreen => ToRoot * Matrix3x2.CreateScale(Scene.PixelsPerUnit);

    /// <summary>A point of the screen (pixels, y up from the lower left corner) in this node's drawing units.</summary>
    public Vector2 FromScreen(Vector2 pixel) =>
        Matrix3x2.Invert(ToScreen, out var back) ? Vector2.Transform(pixel with { Y = Scene.ScreenSize.Height - pixel.Y }, back) : new(float.NaN);

    /// <summary>A point in drawing units as a pixel of the screen, y up.</summary>
    public Vector2 PointOnScreen(Vector2 point)
    {
        var pixel = Vector2.Transform(point, ToScreen);
        return pixel with { Y = Scene.ScreenSize.Height - pixel.Y };
    }

    public Vector2 CentreOnScreen => PointOnScreen(Size / 2);

    /// <summary>The rectangle around this node on the screen, in pixels with y down.</summary>
    public SKRect BoundsOnScreen(float outset = 0) => Map(ToScreen, new SKRect(-outset, -outset, Width + outset, Height + outset));

    internal static SKRect Map(in Matrix3x2 matrix, SKRect rect)
    {
        if (matrix is { M12: 0, M21: 0, M11: >= 0, M22: >= 0 })
            return new SKRect(rect.Left * matrix.M11 + matrix.M31, rect.Top * matrix.M22 + matrix.M32, rect.Right * matrix.M11 + matrix.M31, rect.Bottom * matrix.M22 + matrix.M32);
        var a = Vector2.Transform(new(rect.Left, rect.Top), matrix);
        var b = Vector2.Transform(new(rect.Right, rect.Top), matrix);
        var c = Vector2.Transform(new(rect.Right, rect.Bottom), matrix);
        var d = Vector2.Transform(new(rect.Left, rect.Bottom), matrix);
        var min = Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d));
        var max = Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d));
        return new SKRect(min.X, min.Y, max.X, max.Y);
    }

    /// <summary>Hangs this node under another one, where it stands on the screen now.</summary>
    public void MoveUnder(Node parent)
    {
        var centre = Vector2.Transform(Size * new Vector2(pivot.X, 1 - pivot.Y), ToRoot);
        var size = Size;
        parent.Add(this);
        Matrix3x2.Invert(parent.ToRoot, out var back);
        var place = Vector2.Transform(centre, back);
        AnchorMin = AnchorMax = Vector2.Zero;
        SizeDelta = size;
        AnchoredPosition = new(place.X, parent.Height - place.Y);
    }

    /// <summary>Whether a point in drawing units touches the node.</summary>
    public virtual bool Contains(Vector2 point) =>
        point.X >= -TouchPadding.X && point.X <= Width + TouchPadding.Z && point.Y >= -TouchPadding.W && point.Y <= Height + TouchPadding.Y;

    /// <summary>Everything that catches touches at the point, the uppermost first.</summary>
    internal void HitTest(Vector2 pointInParent, List<Node> found)
    {
        if (!isShown || !TakesTaps || !Matrix3x2.Invert(ToParent, out var back))
            return;
        var point = Vector2.Transform(pointInParent, back);
        if (Clips && !(point.X >= 0 && point.Y >= 0 && point.X <= Width && point.Y <= Height))
            return;
        var order = DrawOrder;
        for (var i = order.Count - 1; i >= 0; i--)
            order[i].HitTest(point, found);
        if (CatchesTaps && Contains(point))
            found.Add(this);
    }
}
