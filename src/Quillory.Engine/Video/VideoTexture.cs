using Quillory.Engine.Drawing;
using SkiaSharp;

namespace Quillory.Engine.Video;

/// <summary>The picture a video shows at the moment. Any number of <see cref="VideoImage"/>s may show it.</summary>
public sealed class VideoTexture(int width, int height) : IDrawable
{
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    private readonly SKPaint paint = new();
    private IVideoFrames? frames;
    private int number = -1;

    public int Width => width;
    public int Height => height;
    public SKSize Size => new(width, height);

    /// <summary>Draw it at once and keep nothing of it: the next frame may replace it.</summary>
    public SKImage? Image => frames?.Image;

    /// <summary>There is something to see.</summary>
    public bool HasPicture => number >= 0;

    public event Action? Changed;

    public void Draw(SKCanvas canvas, SKRect into, SKColor? tint, float alpha)
    {
        paint.Color = (tint ?? SKColors.Black).WithAlpha((byte)MathF.Round(alpha * 255));
        if (tint is not null)
            canvas.DrawRect(into, paint);
        // Until the first frame is there, what lies behind stays in sight.
        else if (Image is { } image)
            canvas.DrawImage(image, into, Smooth, paint);
    }

    internal void Show(IVideoFrames? shown)
    {
        if (shown == frames && (shown is null || shown.Number == number))
            return;
        if (shown != frames)
            frames?.Dispose();
        (frames, number) = (shown, shown?.Number ?? -1);
        Changed?.Invoke();
    }
}
