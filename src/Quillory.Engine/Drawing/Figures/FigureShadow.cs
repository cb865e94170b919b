using SkiaSharp;

namespace Quillory.Engine.Drawing;

/// <summary>Darkens a figure paint by paint: a filtered layer over the whole would cost many times as much.</summary>
internal sealed class FigureShadow
{
    private readonly SKPaint fill = new() { IsAntialias = true };
    private readonly SKPaint line = new()
    {
        IsAntialias = true, IsStroke = true, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round,
    };
    private SKColorFilter? filter;
    private float depth;

    public float Depth
    {
        get => depth;
        set
        {
            if (depth == value)
                return;
            depth = value;
            filter?.Dispose();
            filter = value == 0 ? null : SKColorFilter.CreateColorMatrix(
                [Red, 0, 0, 0, 0, 0, Green, 0, 0, 0, 0, 0, Blue, 0, 0, 0, 0, 0, 1, 0]);
        }
    }

    // At full depth a violet dusk is left, in which the shape and the face can still be told.
    private float Red => 1 - 0.62f * depth;
    private float Green => 1 - 0.64f * depth;
    private float Blue => 1 - 0.48f * depth;

    public SKPaint Over(SKPaint paint, SKShader? gradient = null)
    {
        if (depth == 0)
            return paint;
        var colour = paint.Color;
        var dark = paint.IsStroke ? line : fill;
        dark.Shader = gradient;
        dark.ColorFilter = gradient is null ? null : filter;
        dark.Color = gradient is null
            ? new SKColor((byte)(colour.Red * Red), (byte)(colour.Green * Green), (byte)(colour.Blue * Blue), colour.Alpha)
            : colour;
        if (paint.IsStroke)
            dark.StrokeWidth = paint.StrokeWidth;
        return dark;
    }
}
