/*
 * Renders two looping clips, each as a large and a half-size video, or as single pictures when
 * called with "stills". Clip.Draw paints the ground and fades the subclass's Play in and out over
 * it. Both games compute their whole state from the time alone, so no frame depends on an earlier
 * one. They share one Pen, which holds the paint, the typeface and the loaded heads; this works
 * because clips are drawn one after the other.
 */
#:project ../../src/Quillory.Engine/Quillory.Engine.csproj
#:property PublishAot=false
#:property AllowUnsafeBlocks=true

// Renders the loops that show the two ways to play. See README.md.
using System.Diagnostics;
using System.Globalization;
using System.Runtime.CompilerServices;
using SkiaSharp;

const int Width = 1080, Height = 720, FramesPerSecond = 30;

CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
var assets = Path.GetFullPath(Path.Combine(Path.GetDirectoryName(Here())!, ".."));
var pen = new Pen(assets);
(string Name, Clip Clip)[] clips = [("StandardGame", new StandardGame(pen)), ("PointsGame", new PointsGame(pen))];

if (args is ["stills", .. var times])
{
    var work = Directory.CreateDirectory(Path.Combine(assets, "../artifacts/previews")).FullName;
    foreach (var (name, clip) in clips)
        foreach (var time in times)
        {
            using var surface = SKSurface.Create(new SKImageInfo(Width, Height));
            clip.Draw(surface.Canvas, float.Parse(time));
            using var image = surface.Snapshot();
            using var data = image.Encode(SKEncodedImageFormat.Png, 100);
            // The time goes into the name as it was typed, so "1.5" and "1.50" give two files.
            File.WriteAllBytes(Path.Combine(work, $"{name}-{time}.png"), data.ToArray());
        }
    return;
}

foreach (var (name, clip) in clips)
{
    const string Video = "-c:v libx264 -preset slow -pix_fmt yuv420p -colorspace bt709 -color_primaries bt709 -color_trc bt709 -movflags +faststart";
    var arguments = $"-y -v error -f rawvideo -pix_fmt rgba -s {Width}x{Height} -r {FramesPerSecond} -i - "
        + "-filter_complex [0:v]scale=out_color_matrix=bt709:out_range=tv,split[a][b];[b]scale=540:360:flags=lanczos[c] "
        + $"-map [a] {Video} -crf 20 {Path.Combine(assets, "videos/default", name + ".mp4")} "
        + $"-map [c] {Video} -crf 23 {Path.Combine(assets, "videos/fallback", name + ".mp4")}";
    using var ffmpeg = Process.Start(new ProcessStartInfo("ffmpeg", arguments) { RedirectStandardInput = true })!;
    // The stream must be closed before WaitForExit below, since ffmpeg finishes only when its
    // input ends.
    using (var frames = ffmpeg.StandardInput.BaseStream)
    using (var surface = SKSurface.Create(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul)))
        for (var frame = 0; frame < clip.Length * FramesPerSecond; frame++)
        {
            // 6.2 seconds at 30 frames make 186 frames, the last one at about 6.17 seconds.
            clip.Draw(surface.Canvas, frame / (float)FramesPerSecond);
            using var pixels = surface.PeekPixels();
            frames.Write(pixels.GetPixelSpan());
        }
    ffmpeg.WaitForExit();
    if (ffmpeg.ExitCode != 0)
        throw new InvalidOperationException("ffmpeg failed.");
}

static string Here([CallerFilePath] string path = "") => path;

/// <summary>What both clips are drawn with.</summary>
sealed class Pen(string assets)
{
    /// <summary>
    /// The first three are also the rings won in StandardGame, in the order of winning.
    /// </summary>
    public static readonly SKColor[] Rings = [new(118, 221, 27), new(7, 198, 229), new(249, 181, 11), new(211, 41, 163), new(255, 105, 0), new(244, 15, 37)];

    readonly SKPaint paint = new() { IsAntialias = true, IsDither = true };
    readonly SKTypeface letters = SKTypeface.FromFile(Path.Combine(assets, "fonts/Fredoka-Bold.ttf"));
    readonly Dictionary<string, SKImage> heads = [];

    /// <summary>
    /// Resets the one shared paint and returns it, so the result holds only until the next call of
    /// Fill or Stroke. Cap and join are not reset.
    /// </summary>
    public SKPaint Fill(SKColor colour)
    {
        (paint.Style, paint.Color, paint.Shader, paint.MaskFilter) = (SKPaintStyle.Fill, colour, null, null);
        return paint;
    }

    public void Ground(SKCanvas canvas)
    {
        using var shader = SKShader.CreateLinearGradient(new(0, 0), new(0, 720), [new(0x7A, 0x52, 0xEA), new(0x42, 0x22, 0x96)], SKShaderTileMode.Clamp);
        Fill(SKColors.White).Shader = shader;
        canvas.DrawPaint(paint);
        // Fractions of steady multiples scatter the dots without any random numbers, so they stand
        // still from frame to frame. Dot 1 is at about 667, 377 with radius 5.
        for (var i = 1; i < 26; i++)
            canvas.DrawCircle(i * 0.618f % 1 * 1080, i * 0.755f % 1 * 500, 3 + i % 3 * 2, Fill(SKColors.White.WithAlpha(34)));
    }

    public void Ring(SKCanvas canvas, SKPoint at, float radius, SKColor colour)
    {
        canvas.DrawCircle(at.X, at.Y + radius * 0.14f, radius, Stroke(new SKColor(0x18, 0x0A, 0x4A, 110), radius * 0.52f));
        canvas.DrawCircle(at, radius, Stroke(colour, radius * 0.5f));
        Stroke(SKColors.White.WithAlpha(150), radius * 0.1f).StrokeCap = SKStrokeCap.Round;
        canvas.DrawArc(SKRect.Create(at.X - radius * 1.08f, at.Y - radius * 1.08f, radius * 2.16f, radius * 2.16f), 200, 70, false, paint);
    }

    public SKPaint Stroke(SKColor colour, float width)
    {
        Fill(colour);
        (paint.Style, paint.StrokeWidth) = (SKPaintStyle.Stroke, width);
        return paint;
    }

    public void Shadow(SKCanvas canvas, float x, float y, float width, float strength) =>
        canvas.DrawOval(x, y, width, width * 0.22f, Fill(new SKColor(0x18, 0x0A, 0x4A, (byte)(110 * strength))));

    /// <param name="at">The chin.</param>
    public void Head(SKCanvas canvas, string name, SKPoint at, float size, float squash = 1, float turn = 0)
    {
        // A head is read from disk the first time it is drawn and kept for all later frames. The
        // pictures are those that Genius/draw.cs writes, with names in small letters.
        if (!heads.TryGetValue(name, out var head))
            heads[name] = head = SKImage.FromEncodedData(Path.Combine(assets, $"Genius/heads/{name}.png"));
        var state = canvas.Save();
        canvas.Translate(at);
        canvas.RotateDegrees(turn);
        // What is lost in height is gained in width: a squash of 0.9 gives 1.1 across. The origin
        // is the chin, so the head flattens towards it.
        canvas.Scale(2 - squash, squash);
        canvas.DrawImage(head, SKRect.Create(-size / 2, -size * 0.97f, size, size), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), Fill(SKColors.White));
        canvas.RestoreToCount(state);
    }

    public void Number(SKCanvas canvas, string text, SKPoint at, float size, SKColor colour)
    {
        using var font = new SKFont(letters, size) { Subpixel = true };
        // The outline goes first; the fill then covers its inner half, and the digits keep their
        // full weight.
        Stroke(new SKColor(0x24, 0x17, 0x55, 200), size * 0.16f).StrokeJoin = SKStrokeJoin.Round;
        canvas.DrawText(text, at.X, at.Y, SKTextAlign.Center, font, paint);
        canvas.DrawText(text, at.X, at.Y, SKTextAlign.Center, font, Fill(colour));
    }

    /// <summary>
    /// The point is the middle of the crown's base. The path is drawn for a size of 100, at which
    /// it is 108 units wide.
    /// </summary>
    public void Crown(SKCanvas canvas, SKPoint at, float size, float turn = 0)
    {
        var state = canvas.Save();
        canvas.Translate(at);
        canvas.RotateDegrees(turn);
        canvas.Scale(size / 100);
        using var crown = SKPath.ParseSvgPathData("M-46,0 L-54,-52 Q-52,-60 -44,-55 L-24,-36 L-5,-70 Q0,-77 5,-70 L24,-36 L44,-55 Q52,-60 54,-52 L46,0 Q0,12 -46,0 Z")!;
        Stroke(new SKColor(0x9A, 0x5A, 0x00), 8).StrokeJoin = SKStrokeJoin.Round;
        canvas.DrawPath(crown, paint);
        canvas.DrawPath(crown, Fill(new SKColor(0xFF, 0xD0, 0x45)));
        canvas.DrawCircle(0, -22, 9, Fill(new SKColor(0xF0, 0x5A, 0x78)));
        canvas.DrawCircle(-28, -16, 6, Fill(SKColors.White));
        canvas.DrawCircle(28, -16, 6, Fill(SKColors.White));
        canvas.RestoreToCount(state);
    }

    public void Confetti(SKCanvas canvas, SKPoint from, float seconds)
    {
        // Outside this span nothing is drawn, so callers can pass a time that is still negative.
        if (seconds is < 0 or > 1.6f)
            return;
        for (var i = 0; i < 46; i++)
        {
            // All pieces fly upwards in a fan, at 300 to 780 pixels a second. One going straight
            // up at 500 would turn after about 0.48 seconds, 120 pixels higher.
            var (angle, speed) = (-MathF.PI * (0.12f + 0.76f * (i * 0.618f % 1)), 300 + 480 * (i * 0.7548f % 1));
            var (x, y) = (from.X + MathF.Cos(angle) * speed * seconds, from.Y + MathF.Sin(angle) * speed * seconds + 520 * seconds * seconds);
            var state = canvas.Save();
            canvas.Translate(x, y);
            canvas.RotateDegrees(i * 50 + seconds * 400);
            // Squeezing the height through zero and back makes the flat piece seem to tumble.
            canvas.Scale(1, MathF.Cos(seconds * 9 + i));
            canvas.DrawRoundRect(-9, -6, 18, 12, 3, 3, Fill(Rings[i % 6].WithAlpha((byte)(255 * Math.Clamp((1.6f - seconds) * 2.5f, 0, 1)))));
            canvas.RestoreToCount(state);
        }
    }
}

/// <summary>
/// Subclasses give a length and a Play that draws the scene for any moment; the ground and the
/// fading are handled here.
/// </summary>
abstract class Clip(Pen pen)
{
    protected Pen Pen => pen;
    public abstract float Length { get; }

    public void Draw(SKCanvas canvas, float time)
    {
        pen.Ground(canvas);
        // Out of the bare ground and back into it: the loop has no seam.
        var presence = Math.Min(Ease(time / 0.3f), Ease((Length - time) / 0.3f));
        // The scene is faded as one layer. Fading each shape by itself would let the ones behind
        // show through.
        using var fade = new SKPaint { Color = SKColors.White.WithAlpha((byte)(255 * presence)) };
        canvas.SaveLayer(fade);
        Play(canvas, time);
        canvas.Restore();
    }

    protected abstract void Play(SKCanvas canvas, float time);

    protected static float Ease(float part)
    {
        // Slow at both ends: a quarter of the time gives about 0.16 of the way, half gives 0.5.
        part = Math.Clamp(part, 0, 1);
        return part * part * (3 - 2 * part);
    }

    /// <summary>Past its size and back.</summary>
    protected static float Pop(float part)
    {
        // Gives 0 at the start, about 1.12 a little past halfway, and 1 at the end.
        part = Math.Clamp(part, 0, 1) - 1;
        return 1 + part * part * (2.9f * part + 1.9f);
    }

    protected static SKPoint Between(SKPoint a, SKPoint b, float part) => new(a.X + (b.X - a.X) * part, a.Y + (b.Y - a.Y) * part);
}

/// <summary>A genius hops over the board, wins three rings, and with them the crown.</summary>
sealed class StandardGame(Pen pen) : Clip(pen)
{
    /// <summary>
    /// These set the timetable: hops from 0.5 to 3.5 seconds, the last ring home at 3.95, the crown
    /// from 4.1.
    /// </summary>
    const float Start = 0.5f, Hop = 0.5f, Flight = 0.45f;
    /// <summary>
    /// The position in this list is the ring's number, which picks its colour and its slot.
    /// </summary>
    static readonly int[] RingSpaces = [2, 4, 6];

    public override float Length => 6.2f;

    /// <summary>
    /// Takes a fraction so that the head can be between two spaces. The row bends upwards: space 3
    /// lies at 540, 556, 44 pixels above the ends.
    /// </summary>
    static SKPoint Space(float i) => new(132 + i * 136, 600 - MathF.Sin(i / 6 * MathF.PI) * 44);
    static SKPoint Slot(int i) => new(540 + (i - 1) * 176, 130);

    protected override void Play(SKCanvas canvas, float time)
    {
        var hops = Math.Clamp((time - Start) / Hop, 0, 6);
        for (var i = 0; i < 7; i++)
        {
            var (at, ring) = (Space(i), Array.IndexOf(RingSpaces, i));
            var size = ring >= 0 ? 58 : 46;
            canvas.DrawOval(at.X, at.Y + 12, size, size * 0.52f, Pen.Fill(new SKColor(0x24, 0x10, 0x62)));
            canvas.DrawOval(at.X, at.Y, size, size * 0.52f, Pen.Fill(ring >= 0 ? Pen.Rings[ring] : new SKColor(0xB9, 0xA2, 0xFF)));
            canvas.DrawOval(at.X, at.Y, size * 0.62f, size * 0.32f, Pen.Fill(SKColors.White.WithAlpha(ring >= 0 ? (byte)110 : (byte)60)));
        }

        for (var i = 0; i < 3; i++)
        {
            canvas.DrawCircle(Slot(i), 54, Pen.Stroke(new SKColor(0x24, 0x10, 0x62, 120), 24));
            // Seconds since the head landed on this ring's space: the first is won at 1.5 seconds,
            // then 2.5 and 3.5.
            var won = time - (Start + RingSpaces[i] * Hop);
            if (won < 0)
                continue;
            var flight = Ease(won / Flight);
            var from = Space(RingSpaces[i]);
            var at = Between(new(from.X, from.Y - 210), Slot(i), flight);
            // Grows from half size in flight, then swells to 1.22 on arrival and shrinks back
            // within a quarter of a second.
            var landed = won > Flight ? 1 + 0.22f * MathF.Max(0, 1 - (won - Flight) / 0.25f) : 0.5f + 0.5f * flight;
            Pen.Ring(canvas, at, 54 * landed, Pen.Rings[i]);
        }

        // At the end hops is exactly 6, which leaves part at 0 and the head resting on the last
        // space.
        var (whole, part) = ((int)hops, hops - (int)hops);
        var place = Space(whole + Ease(part));
        var height = MathF.Sin(part * MathF.PI) * 96;
        var crowned = time - (Start + 6 * Hop + Flight + 0.15f);
        if (crowned > 0)
            height = MathF.Abs(MathF.Sin(crowned * 6.5f)) * 44 * MathF.Max(0, 1 - crowned / 1.7f);
        // Flattens the head only within 22 pixels of the ground and only while it is hopping.
        var squash = 1 - 0.1f * MathF.Max(0, 1 - height / 22) * (hops is > 0 and < 6 ? 1 : 0);
        Pen.Shadow(canvas, place.X, place.Y + 4, 54 - height * 0.16f, 1 - height / 200);
        Pen.Head(canvas, "tamsk", new(place.X, place.Y + 4 - height), 216, squash, (part is > 0 and < 1 ? 6 : 0) * MathF.Sin(part * MathF.PI));
        // The crown drops from 130 pixels above, and since Pop overshoots, it sinks a little too
        // far before it settles.
        if (crowned > 0)
            Pen.Crown(canvas, new(place.X - 2, place.Y - height - 196 - 130 * (1 - Pop(crowned / 0.35f))), 112, -6);
        Pen.Confetti(canvas, new(place.X - 60, place.Y - 200), crowned - 0.2f);
    }
}

/// <summary>Three geniuses collect points; the lead changes, and the last answer decides.</summary>
sealed class PointsGame(Pen pen) : Clip(pen)
{
    static readonly string[] Names = ["pasko", "mirelda", "fennick"];
    /// <summary>
    /// Must stay in order of time, because the loop in Play takes the last match as the latest
    /// answer. The totals are 300, 400 and 600.
    /// </summary>
    static readonly (float Time, int Who, int Points)[] Answers =
        [(0.6f, 0, 100), (1.05f, 1, 100), (1.5f, 0, 200), (1.95f, 2, 100), (2.4f, 1, 300), (2.85f, 2, 200), (3.4f, 2, 300)];

    /// <summary>
    /// Has to come after the last answer. The winner is written into Play as number 2, so new
    /// answers must still let that one win.
    /// </summary>
    const float Decided = 4;

    public override float Length => 6.2f;

    protected override void Play(SKCanvas canvas, float time)
    {
        for (var who = 0; who < 3; who++)
        {
            // The early time for last keeps a head from jumping before its first answer.
            var (points, last) = (0f, -9f);
            foreach (var answer in Answers)
                if (answer.Who == who && time > answer.Time)
                    (points, last) = (points + answer.Points * Ease((time - answer.Time) / 0.3f), answer.Time);
            // Each point is worth 0.42 pixels: 600 points raise the column by 252, to a top of
            // 318.
            var (x, top) = (230 + who * 310f, 640 - 70 - points * 0.42f);
            // The columns are far taller than needed, so their lower corners stay below the
            // picture.
            canvas.DrawRoundRect(x - 112, top + 12, 224, 900, 34, 34, Pen.Fill(new SKColor(0x24, 0x10, 0x62)));
            canvas.DrawRoundRect(x - 112, top, 224, 900, 34, 34, Pen.Fill(new SKColor(0xA8, 0x80, 0xFF)));
            canvas.DrawRoundRect(x - 96, top + 14, 192, 900, 24, 24, Pen.Fill(new SKColor(0x8F, 0x5B, 0xFF)));
            // Rounded to tens, so the count climbs in even steps while the column grows.
            Pen.Number(canvas, ((int)MathF.Round(points / 10) * 10).ToString(), new(x, top + 92), 68, SKColors.White);

            var since = time - last;
            var jump = since < 0.5f ? MathF.Sin(since / 0.5f * MathF.PI) * 40 : 0;
            var won = who == 2 ? time - Decided : -1;
            if (won > 0)
                jump = MathF.Abs(MathF.Sin(won * 6.5f)) * 40 * MathF.Max(0, 1 - won / 1.7f);
            Pen.Head(canvas, Names[who], new(x, top + 6 - jump), 200);
            if (won > 0)
                Pen.Crown(canvas, new(x - 4, top - jump - 150 - 130 * (1 - Pop(won / 0.35f))), 104, -6);
        }
        foreach (var (when, who, points) in Answers)
        {
            var since = time - when;
            if (since is < 0 or > 0.8f)
                continue;
            // Counts this answer in full, so the label floats above the column's final height and
            // not above the one still growing.
            var reached = Answers.Where(answer => answer.Who == who && answer.Time <= when).Sum(answer => answer.Points);
            var state = canvas.Save();
            canvas.Translate(230 + who * 310f + 86, 640 - 70 - reached * 0.42f - 150 - since * 60);
            // Pops up in a quarter of a second and shrinks away in the last 0.15 of its 0.8
            // seconds.
            canvas.Scale(Pop(since / 0.25f) * Ease((0.8f - since) / 0.15f));
            Pen.Number(canvas, $"+{points}", default, 70, new SKColor(0xFF, 0xD9, 0x5C));
            canvas.RestoreToCount(state);
        }
        // 850 is the middle of the winner's column, 230 + 2 × 310.
        Pen.Confetti(canvas, new(850, 240), time - Decided - 0.15f);
    }
}
