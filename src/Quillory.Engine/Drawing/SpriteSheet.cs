using SkiaSharp;

namespace Quillory.Engine.Drawing;

/// <summary>Pictures of equal size in one sheet, of which one shows: set <see cref="Frame"/> from a tween and tell the image that it has changed.</summary>
public sealed class SpriteSheet(SKImage sheet, int columns, int rows) : IDrawable
{
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    [ThreadStatic] private static SKPaint? paint;

    public int Frames => columns * rows;
    public int Frame { get; set; }
    public SKSize Size => new(sheet.Width / (float)columns, sheet.Height / (float)rows);

    public void Draw(SKCanvas canvas, SKRect into, SKColor? tint, float alpha)
    {
        paint ??= new SKPaint();
        paint.Color = SKColors.White.WithAlpha((byte)(255 * alpha));
        var (column, row) = (Frame % columns, Frame / columns % rows);
        canvas.DrawImage(sheet, SKRect.Create(column * Size.Width, row * Size.Height, Size.Width, Size.Height), into, Smooth, paint);
    }
}
