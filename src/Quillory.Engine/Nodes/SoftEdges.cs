/*
 * Fades out the edges of what a canvas already holds: Cut lays one shared gradient over a strip
 * along each edge that has a width, moved, turned and scaled into place.
 */
using System.Numerics;
using SkiaSharp;

namespace Quillory.Engine.Nodes;

/// <summary>Widths of the fading edges, in units.</summary>
public sealed record SoftEdges(float Left, float Top, float Right, float Bottom)
{
    public static SoftEdges Sides(float width) => new(width, 0, width, 0);
    public static SoftEdges Ends(float height) => new(0, height, 0, height);

    // One gradient for every edge: from gone to whole within one unit, stretched and turned into place.
    private static readonly SKShader Fading = SKShader.CreateLinearGradient(new(0, 0), new(1, 0), [SKColors.Black, SKColors.Transparent], SKShaderTileMode.Clamp);

    /// <summary>
    /// Made at the first Cut on each thread, so threads don't share a paint.
    /// </summary>
    [ThreadStatic] private static SKPaint? paint;

    internal void Cut(SKCanvas canvas, Vector2 size)
    {
        // DstOut erases by the source's alpha: black removes, transparent keeps.
        paint ??= new SKPaint { BlendMode = SKBlendMode.DstOut, Shader = Fading };
        Cut(canvas, 0, 0, 0, Left, size.Y);
        // Turned about the lower right corner, the gradient runs inwards and the strip upwards.
        Cut(canvas, size.X, size.Y, 180, Right, size.Y);
        Cut(canvas, size.X, 0, 90, Top, size.X);
        Cut(canvas, 0, size.Y, -90, Bottom, size.X);
    }

    private static void Cut(SKCanvas canvas, float x, float y, float turn, float width, float length)
    {
        if (width <= 0)
            return;
        var state = canvas.Save();
        canvas.Translate(x, y);
        canvas.RotateDegrees(turn);
        // Stretches the one-unit gradient to the edge's width; the length stays in units.
        canvas.Scale(width, 1);
        canvas.DrawRect(0, 0, 1, length, paint);
        canvas.RestoreToCount(state);
    }
}
