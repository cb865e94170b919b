using SkiaSharp;

namespace Quillory.Engine.Video;

/// <summary>The picture a video shows at the moment. Any number of image nodes may draw it.</summary>
public sealed class VideoTexture(int width, int height)
{
    private IVideoFrames? frames;
    private int number = -1;

    public int Width => width;
    public int Height => height;

    /// <summary>Draw it at once and keep nothing of it: the next frame may replace it.</summary>
    public SKImage? Image => frames?.Image;

    public event Action? Changed;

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
