using SkiaSharp;

namespace Quillory.Engine.Video;

/// <summary>Memory for one decoded picture.</summary>
internal sealed class Frame(SKImageInfo format)
{
    private int opened = -1;

    public SKImageInfo Format => format;
    public byte[] Pixels { get; } = GC.AllocateUninitializedArray<byte>(format.BytesSize, pinned: true);
    public int Number { get; set; }
    public SKImage? Image { get; private set; }

    // A new image for new pixels: the graphics card keeps its copy by the image's identity.
    public unsafe void Open()
    {
        if (opened == Number)
            return;
        Close();
        opened = Number;
        fixed (byte* pixels = Pixels)
            Image = SKImage.FromPixels(format, (nint)pixels, format.RowBytes);
    }

    public void Close()
    {
        opened = -1;
        Image?.Dispose();
        Image = null;
    }
}

/// <summary>Hands the pictures of one pass to the next: a short loop would ask for 10 MB every few seconds.</summary>
internal sealed class FramePool
{
    private const int Most = 16;
    private readonly List<Frame> frames = [];

    public Frame Take(SKImageInfo format)
    {
        lock (frames)
        {
            var index = frames.FindLastIndex(frame => frame.Format == format);
            if (index < 0)
                return new Frame(format);
            var frame = frames[index];
            frames.RemoveAt(index);
            return frame;
        }
    }

    public void Return(Frame? frame)
    {
        if (frame is null)
            return;
        frame.Close();
        lock (frames)
        {
            if (frames.Count == Most)
                frames.RemoveAt(0);
            frames.Add(frame);
        }
    }
}
