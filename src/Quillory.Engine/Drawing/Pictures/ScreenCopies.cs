using SkiaSharp;

namespace Quillory.Engine.Drawing;

/// <summary>A picture in the few sizes in which it stands on the screen.</summary>
internal sealed class ScreenCopies : IDisposable
{
    private const int Most = 4;
    private const int MostPixels = 4096 * 4096;

    private readonly (int Width, int Height, SKImage? Image)[] sizes = new (int, int, SKImage?)[Most];
    private int oldest;

    /// <summary>None the first time a size is asked for: it may be passing through.</summary>
    public SKImage? Find(int width, int height, Picture picture)
    {
        if (width < 1 || height < 1 || (long)width * height > MostPixels)
            return null;
        for (var i = 0; i < Most; i++)
            if (sizes[i].Width == width && sizes[i].Height == height)
                return sizes[i].Image ??= picture.CopyAt(width, height);
        sizes[oldest].Image?.Dispose();
        sizes[oldest] = (width, height, null);
        oldest = (oldest + 1) % Most;
        return null;
    }

    public void Dispose()
    {
        foreach (var (_, _, image) in sizes)
            image?.Dispose();
    }
}
