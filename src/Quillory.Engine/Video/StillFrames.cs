using System.Diagnostics;
using SkiaSharp;

namespace Quillory.Engine.Video;

/// <summary>Decodes a picture when somebody looks at it.</summary>
internal sealed class StillFrames(Func<double, Process> read, VideoInfo info, SKSizeI size) : IVideoFrames
{
    private SKImage? image;
    private int decoded = -1;

    public int Number { get; private set; } = -1;

    public SKImage? Image
    {
        get
        {
            if (decoded != Number)
                Decode();
            return image;
        }
    }

    public FramesState Advance(double time)
    {
        var last = (int)(info.Length * info.FrameRate) - 1;
        Number = Math.Max(0, Math.Min((int)(time * info.FrameRate + 0.001), last));
        return FramesState.Going;
    }

    public void Freeze() { }

    public void Dispose() => image?.Dispose();

    private void Decode()
    {
        decoded = Number;
        using var process = read(Number / info.FrameRate);
        process.ErrorDataReceived += (_, _) => { };
        process.BeginErrorReadLine();
        var format = new SKImageInfo(size.Width, size.Height, SKColorType.Bgra8888, SKAlphaType.Opaque);
        var pixels = new byte[format.BytesSize];
        if (process.StandardOutput.BaseStream.ReadAtLeast(pixels, pixels.Length, throwOnEndOfStream: false) < pixels.Length)
            return;
        image?.Dispose();
        image = SKImage.FromPixelCopy(format, pixels);
    }
}
