/*
 * Paints the icon at the requested size by scaling one drawing of 128 units: background first,
 * then the ring of segments, then the white tail over them.
 */
using SkiaSharp;

namespace Quillory.Desktop;

/// <summary>The sign of the game: a Q made of the six category colours.</summary>
internal static class GameIcon
{
    private static readonly SKColor[] Colours =
        [new(118, 221, 27), new(7, 198, 229), new(211, 41, 163), new(244, 15, 37), new(255, 105, 0), new(249, 181, 11)];

    public static SKBitmap Draw(int size)
    {
        var icon = new SKBitmap(new SKImageInfo(size, size, SKColorType.Bgra8888, SKAlphaType.Unpremul));
        using var canvas = new SKCanvas(icon);
        using var paint = new SKPaint { IsAntialias = true, Color = new SKColor(45, 22, 96) };
        canvas.Scale(size / 128f);
        canvas.DrawRoundRect(new SKRect(0, 0, 128, 128), 30, 30, paint);
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = 19;
        for (var i = 0; i < Colours.Length; i++)
        {
            paint.Color = Colours[i];
            // Segment i starts at i * 60 - 87 degrees, so i = 1 runs from -27 to 27; sweeping 54
            // of 60 leaves a gap of 6.
            canvas.DrawArc(new SKRect(30, 28, 98, 96), i * 60 - 90 + 3, 54, false, paint);
        }
        paint.Color = SKColors.White;
        paint.StrokeWidth = 15;
        // Set only after the ring: round ends would spill over the gaps between its segments.
        paint.StrokeCap = SKStrokeCap.Round;
        canvas.DrawLine(76, 76, 102, 104, paint);
        return icon;
    }
}
