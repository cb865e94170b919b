using SkiaSharp;
using Svg.Skia;

namespace Quillory.Engine.Drawing;

/// <summary>A drawing. Its "current colour" is white, for icons that are tinted.</summary>
public sealed class VectorPicture : Picture
{
    private readonly SKPicture drawing;
    private readonly IDisposable? source;

    private VectorPicture(SKPicture drawing, IDisposable? source) => (this.drawing, this.source) = (drawing, source);

    public override SKSize Size => drawing.CullRect.Size;

    /// <exception cref="InvalidDataException">The text is no SVG, or shows nothing.</exception>
    public static VectorPicture Read(string svg) =>
        PlainSvg.Read(svg) is { } plain ? new VectorPicture(plain, null) : ReadAny(svg);

    // On its own: the mere mention of the full reader loads its libraries.
    private static VectorPicture ReadAny(string svg)
    {
        var reader = new SKSvg();
        try
        {
            if (reader.FromSvg(svg.Replace("currentColor", "#fff")) is { CullRect.IsEmpty: false } drawing)
                return new VectorPicture(drawing, reader);
        }
        // The reader fails in many ways, null references among them.
        catch (Exception e) when (e is not OutOfMemoryException)
        {
            reader.Dispose();
            throw new InvalidDataException("The drawing is damaged.", e);
        }
        reader.Dispose();
        throw new InvalidDataException("The drawing is damaged or empty.");
    }

    internal override SKImage CopyAt(int width, int height)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        surface.Canvas.Scale(width / Size.Width, height / Size.Height);
        surface.Canvas.DrawPicture(drawing);
        return surface.Snapshot();
    }

    protected override void DrawOriginal(SKCanvas canvas, SKRect into, SKPaint paint)
    {
        var state = canvas.Save();
        canvas.ClipRect(into);
        canvas.Translate(into.Left, into.Top);
        canvas.Scale(into.Width / Size.Width, into.Height / Size.Height);
        // Only a tint or a fade needs the drawing on a layer of its own.
        if (paint.ColorFilter is null && paint.Color.Alpha == 255)
            canvas.DrawPicture(drawing);
        else
            canvas.DrawPicture(drawing, paint);
        canvas.RestoreToCount(state);
    }

    protected override void Release()
    {
        if (source is null)
            drawing.Dispose();
        else
            source.Dispose();
    }
}
