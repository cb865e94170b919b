/*
 * Keeps what a node and its children paint as one bitmap, so that Node.Paint can draw a single
 * image. Draw makes the bitmap when there is none or its scale is too far off; Drop discards it
 * when the subtree changes, and the next Draw paints it again.
 */
using SkiaSharp;

namespace Quillory.Engine.Nodes;

/// <summary>A subtree as a picture in the pixels of the screen.</summary>
internal sealed class Flattened(Node node) : IDisposable
{
    /// <summary>
    /// Margin in node units: what the content paints farther out than this is cut off.
    /// </summary>
    private const float Outset = 64;
    private SKImage? picture;
    private float scale;

    public void Draw(SKCanvas canvas, float alpha)
    {
        var matrix = canvas.TotalMatrix;
        // The root of the determinant gives the scale without the rotation: a quarter turn at
        // scale 2 has skews of -2 and 2, so 4 and then 2.
        var needed = MathF.Sqrt(MathF.Abs(matrix.ScaleX * matrix.ScaleY - matrix.SkewX * matrix.SkewY));
        if (needed <= 0)
            return;
        // While it grows or shrinks the old picture is stretched; it is drawn anew once it is far off.
        if (picture is null || needed / scale is > 1.5f or < 0.5f)
            Make(needed);
        var state = canvas.Save();
        canvas.Translate(-Outset, -Outset);
        canvas.Scale(1 / scale);
        var isStill = MathF.Abs(needed - scale) < 1e-4f && matrix.SkewX == 0;
        canvas.DrawImage(picture, 0, 0, isStill ? new SKSamplingOptions(SKFilterMode.Nearest) : new SKSamplingOptions(SKFilterMode.Linear),
            node.Scene.Painting.Fill(SKColors.White, alpha));
        canvas.RestoreToCount(state);
    }

    private void Make(float needed)
    {
        scale = needed;
        picture?.Dispose();
        var info = new SKImageInfo((int)MathF.Ceiling((node.Width + 2 * Outset) * scale), (int)MathF.Ceiling((node.Height + 2 * Outset) * scale), SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        using var surface = SKSurface.Create(info);
        surface.Canvas.Scale(scale);
        surface.Canvas.Translate(Outset, Outset);
        // The huge rectangle keeps PaintContent from skipping nodes as unchanged; alpha is 1
        // because Draw applies it to the whole image.
        node.PaintContent(surface.Canvas, new SKRect(-1e9f, -1e9f, 1e9f, 1e9f), 1);
        picture = surface.Snapshot();
    }

    public void Drop()
    {
        picture?.Dispose();
        picture = null;
    }

    void IDisposable.Dispose() => Drop();
}
