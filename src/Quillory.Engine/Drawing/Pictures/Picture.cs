using SkiaSharp;

namespace Quillory.Engine.Drawing;

/// <summary>A still picture, sharp at whatever size it is shown.</summary>
/// <remarks>A size that is asked for again gets a copy in exactly the pixels of the screen; one that changes from frame to frame is drawn from the original.</remarks>
public abstract class Picture : IDrawable, IDisposable
{
    // What is small looks blurred between two pixels; what is large jumps when it drifts from one to the next.
    private const float SmallSide = 400;
    private const float SameScale = 1e-3f;

    private readonly SKPaint paint = new() { IsAntialias = true };
    private readonly ScreenCopies copies = new();
    private SKColor filterTint;
    private SKColorFilter? filter;

    public string Name { get; set; } = "";
    public abstract SKSize Size { get; }
    public bool IsDisposed { get; private set; }

    /// <summary>Reads a file that came with the game: SVG or pixels.</summary>
    /// <exception cref="InvalidDataException">It is damaged, or no picture.</exception>
    public static Picture Load(string path)
    {
        if (Path.GetExtension(path).Equals(".svg", StringComparison.OrdinalIgnoreCase))
            return VectorPicture.Read(File.ReadAllText(path));
        return Decode(File.ReadAllBytes(path), out var error) ?? throw new InvalidDataException(error);
    }

    /// <summary>Decodes PNG, JPEG or WebP from anywhere; a damaged or half-loaded picture gives none, and the reason.</summary>
    /// <remarks>No SVG: a drawing from outside could name files and addresses to load.</remarks>
    public static PixelPicture? Decode(byte[] data, out string? error) => PixelPicture.Read(data, int.MaxValue, out error);

    /// <summary>The same, with no side longer than this: large photos take a fraction of the time and memory.</summary>
    public static PixelPicture? DecodeSmall(byte[] data, int longestSide, out string? error) => PixelPicture.Read(data, longestSide, out error);

    public void Draw(SKCanvas canvas, SKRect into, SKColor? tint, float alpha)
    {
        if (IsDisposed || into.IsEmpty)
            return;
        paint.Color = SKColors.White.WithAlpha((byte)(alpha * 255 + 0.5f));
        paint.ColorFilter = tint is { } colour ? FilterOf(colour) : null;

        var matrix = canvas.TotalMatrix;
        if (matrix is { SkewX: 0, SkewY: 0, ScaleX: > 0, ScaleY: > 0 })
        {
            var place = matrix.MapRect(into);
            var (width, height) = ((int)MathF.Round(place.Width), (int)MathF.Round(place.Height));
            if (IsWorthCopying(width, height) && copies.Find(width, height, this) is { } copy)
            {
                DrawCopy(canvas, copy, place);
                return;
            }
        }
        DrawOriginal(canvas, into, paint);
    }

    private void DrawCopy(SKCanvas canvas, SKImage copy, SKRect place)
    {
        var isSmall = MathF.Max(place.Width, place.Height) < SmallSide;
        var (x, y) = isSmall ? (MathF.Round(place.Left), MathF.Round(place.Top)) : (place.Left, place.Top);
        var isOnPixels = MathF.Abs(x - MathF.Round(x)) < SameScale && MathF.Abs(y - MathF.Round(y)) < SameScale;
        var state = canvas.Save();
        canvas.ResetMatrix();
        canvas.DrawImage(copy, x, y, new SKSamplingOptions(isOnPixels ? SKFilterMode.Nearest : SKFilterMode.Linear), paint);
        canvas.RestoreToCount(state);
    }

    private SKColorFilter FilterOf(SKColor tint)
    {
        if (filter is not null && filterTint == tint)
            return filter;
        filter?.Dispose();
        filterTint = tint;
        return filter = SKColorFilter.CreateBlendMode(tint, SKBlendMode.SrcIn);
    }

    /// <summary>Whether making a copy of this size takes no longer than a frame has.</summary>
    protected virtual bool IsWorthCopying(int width, int height) => true;

    internal abstract SKImage CopyAt(int width, int height);
    protected abstract void DrawOriginal(SKCanvas canvas, SKRect into, SKPaint paint);

    public void Dispose()
    {
        if (IsDisposed)
            return;
        IsDisposed = true;
        copies.Dispose();
        paint.Dispose();
        filter?.Dispose();
        Release();
    }

    protected abstract void Release();
}
