/*
 * Advance only works out a picture's number; the Image getter decodes it on the caller's thread if
 * it differs from the last one. Decode reads on in the open process or starts one at the new
 * place.
 */
using System.Diagnostics;
using SkiaSharp;

namespace Quillory.Engine.Video;

/// <summary>Decodes a picture when somebody looks at it.</summary>
/// <param name="read">Begins to read at a time.</param>
internal sealed class StillFrames(Func<double, Process> read, VideoInfo info, SKSizeI size) : IVideoFrames
{
    /// <summary>Reading on over so many pictures is faster than beginning anew.</summary>
    private const int ReadsOn = 20;

    private readonly byte[] pixels = new byte[size.Width * size.Height * 4];
    private Process? reading;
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
        // A time at the very end stays on the last picture: 10 s at 25 a second give 249, not 250.
        var last = (int)(info.Length * info.FrameRate) - 1;
        Number = Math.Max(0, Math.Min((int)(time * info.FrameRate + 0.001), last));
        return FramesState.Going;
    }

    public void Freeze() => Stop();

    public void Dispose()
    {
        Stop();
        image?.Dispose();
    }

    private void Decode()
    {
        // The stream can't go back. From picture 10, 30 is reached by reading on, 31 by a new
        // start.
        if (reading is null || Number < decoded || Number > decoded + ReadsOn)
        {
            Stop();
            reading = read(Number / info.FrameRate);
            reading.ErrorDataReceived += (_, _) => { };
            reading.BeginErrorReadLine();
            decoded = Number - 1;
        }
        for (; decoded < Number; decoded++)
            if (reading.StandardOutput.BaseStream.ReadAtLeast(pixels, pixels.Length, throwOnEndOfStream: false) < pixels.Length)
            {
                // The output ended early: the old image stays, and marking the number keeps each
                // look from trying again.
                decoded = Number;
                return;
            }
        image?.Dispose();
        // A copy, because the next picture is read into the same buffer.
        image = SKImage.FromPixelCopy(new SKImageInfo(size.Width, size.Height, SKColorType.Bgra8888, SKAlphaType.Opaque), pixels);
    }

    private void Stop()
    {
        if (reading is null)
            return;
        reading.Kill();
        reading.Dispose();
        reading = null;
    }
}
