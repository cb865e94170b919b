/*
 * Turns a scene into a video by piping raw pictures into ffmpeg. Take is called once per picture
 * and Cut wherever time is skipped; the pictures after a cut blend from the old view to the new.
 * Finish closes the silent clip and has a second ffmpeg run add the music, so no picture can
 * follow it. Dispose comes last.
 */
using System.Diagnostics;
using Quillory.Engine.Scenes;
using SkiaSharp;

namespace Quillory.Tests.DevTools;

/// <summary>Films a scene into a clip. Of each picture only what has moved is drawn again.</summary>
internal sealed class FilmCamera : IDisposable
{
    public const int Rate = 30;
    /// <summary>
    /// At 30 pictures a second a fade lasts 0.4 seconds.
    /// </summary>
    private const int CutPictures = 12;

    private readonly Scene scene;
    private readonly string file;
    private readonly Process encoder;
    /// <summary>
    /// The scene is drawn onto picture, which keeps its content between takes. Blending happens on
    /// mixed, or the faded old view would stay behind in parts that are not drawn again.
    /// </summary>
    private readonly SKSurface picture, mixed;
    private readonly SKPaint fading = new();
    /// <summary>
    /// The view before the cut, held only while a fade runs; null means that pictures go out
    /// unblended.
    /// </summary>
    private SKImage? before;
    private int left, taken;

    public FilmCamera(Scene scene, string file)
    {
        (this.scene, this.file) = (scene, file);
        var (width, height) = scene.ScreenSize;
        var format = new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Premul);
        (picture, mixed) = (SKSurface.Create(format), SKSurface.Create(format));
        // Raw pictures have no header, so size, pixel format and rate must match the surfaces and
        // Rate exactly. The yuv420p output needs an even width and height.
        encoder = Ffmpeg($"-f rawvideo -pix_fmt bgra -s {width}x{height} -framerate {Rate} -i - -c:v libx264 -preset slow -tune animation -crf 34 -g 600 -threads 2 -pix_fmt yuv420p", Silent);
    }

    private string Silent => Path.ChangeExtension(file, ".silent.mp4");

    public void Take()
    {
        scene.Painting.Draw(picture.Canvas);
        taken++;
        if (before is null)
        {
            Send(picture);
            return;
        }
        mixed.Canvas.DrawSurface(picture, 0, 0);
        // The old view starts opaque and thins out: with 12 left alpha is 255, with 11 it is 233,
        // with 1 it is 21.
        fading.Color = SKColors.Black.WithAlpha((byte)(255 * left / CutPictures));
        mixed.Canvas.DrawImage(before, 0, 0, SKSamplingOptions.Default, fading);
        Send(mixed);
        if (--left > 0)
            return;
        before.Dispose();
        before = null;
    }

    /// <summary>What has happened since the last picture is left out: that one fades into the next.</summary>
    public void Cut() => (before, left) = (picture.Snapshot(), CutPictures);

    /// <summary>Adds the music, and the clip is done.</summary>
    public void Finish(string music)
    {
        const int fade = 2;
        // 90 pictures make 3 seconds. The music loops without end, so this length is what stops
        // it, and its fade-out starts 2 seconds earlier.
        var length = taken / (double)Rate;
        // The first run has to end before the second reads its file.
        End(encoder);
        // Invariant formatting keeps a decimal point in the numbers, whatever the culture of the
        // machine.
        End(Ffmpeg(FormattableString.Invariant(
            $"-i {Silent} -stream_loop -1 -i {music} -t {length} -map 0:v -map 1:a -c:v copy -af volume=0.5,afade=out:st={length - fade}:d={fade} -c:a aac -b:a 48k -movflags +faststart"), file));
        File.Delete(Silent);
    }

    public void Dispose()
    {
        encoder.Dispose();
        before?.Dispose();
        fading.Dispose();
        picture.Dispose();
        mixed.Dispose();
    }

    private void Send(SKSurface surface)
    {
        using var pixels = surface.PeekPixels();
        encoder.StandardInput.BaseStream.Write(pixels.GetPixelSpan());
    }

    /// <summary>
    /// The arguments are split at spaces, so a path inside them must not contain any. The output
    /// path is passed whole.
    /// </summary>
    private static Process Ffmpeg(string arguments, string to) =>
        Process.Start(new ProcessStartInfo("ffmpeg", ["-y", "-loglevel", "error", .. arguments.Split(' '), to]) { RedirectStandardInput = true })!;

    private static void End(Process process)
    {
        // Closing the input tells ffmpeg that no more pictures follow; without it the wait below
        // would not end.
        process.StandardInput.Close();
        process.WaitForExit();
        Assert.Equal(0, process.ExitCode);
    }
}
