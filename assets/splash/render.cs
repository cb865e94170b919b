/*
 * Runs from top to bottom as a script: the arguments choose between the logo and icon alone,
 * stills at given times, or everything. Logo builds its shapes in code, around the origin, out of
 * Letter and Feather. Opening turns a time in seconds into a picture of that logo in motion, and
 * Sting places its notes by Opening's time constants, so picture and sound share one timetable.
 * For the clip the sound is written first, because RenderClip hands that file to ffmpeg and then
 * pipes the raw frames in. Logo and Opening each reuse their own SKPaint fields, so a method that
 * changes cap, style, shader or mask puts it back for the next one.
 */
#:project ../../src/Quillory.Engine/Quillory.Engine.csproj
#:property PublishAot=false
#:property AllowUnsafeBlocks=true

// Draws the game's logo and its program icon, and renders the opening clip. See README.md.
using System.Diagnostics;
using System.Globalization;
using System.Runtime.CompilerServices;
using System.Text;
using System.Text.RegularExpressions;
using SkiaSharp;

const int Width = 1280, Height = 960, FramesPerSecond = 30;

// Times are parsed from the arguments, and fractions are written into the command lines of sox.
// Under a culture with a decimal comma, 1.28 would become "1,28" there.
CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
// The source path is filled in when the script is compiled, so the assets are found whatever the
// working directory is.
var here = Path.GetDirectoryName(Here())!;
var assets = Path.GetFullPath(Path.Combine(here, ".."));
var work = Directory.CreateDirectory(Path.Combine(assets, "../artifacts/splash")).FullName;
var logo = new Logo(Path.Combine(assets, "fonts/Fredoka-Bold.ttf"));
var opening = new Opening(logo, Width, Height);

if (args is ["logo"])
{
    SaveLogo();
    Save(Path.Combine(assets, "icon.png"), 512, 512, DrawIcon);
    return;
}
// Each further argument is a time in seconds: "stills 1.3" writes still-1.3.png. These pictures
// come straight from Draw, for a single instant, so they lack the motion blur of the clip's
// frames.
if (args is ["stills", .. var times])
{
    foreach (var time in times)
        Save(Path.Combine(work, $"still-{time}.png"), Width, Height, canvas => opening.Draw(canvas, float.Parse(time)));
    return;
}

SaveLogo();
Save(Path.Combine(assets, "icon.png"), 512, 512, DrawIcon);
Sting.Render(Path.Combine(work, "sting.wav"), Opening.Length);
RenderClip();

void SaveLogo()
{
    using var drawing = new MemoryStream();
    // The inner using closes the SVG canvas before the stream is read, since the document gets its
    // end only when the canvas is disposed.
    using (var svg = SKSvgCanvas.Create(SKRect.Create(700, 500), drawing))
        DrawLogo(svg);
    // A hundredth of a unit is finer than any screen.
    File.WriteAllText(Path.Combine(assets, "logo.svg"), Regex.Replace(Encoding.UTF8.GetString(drawing.ToArray()), @"(\.\d\d)\d+", "$1") + "\n");
    Save(Path.Combine(assets, "logo.png"), 1400, 1000, canvas =>
    {
        canvas.Scale(2);
        DrawLogo(canvas);
    });
}

void DrawLogo(SKCanvas canvas)
{
    // The origin of the logo goes to the middle of a 700 by 500 sheet, 184 down, which puts the
    // baseline of the word at 184 + 276 = 460. The shift is not undone, so each caller passes a
    // canvas of its own.
    canvas.Translate(350, 184);
    logo.DrawEmblem(canvas);
    logo.DrawWord(canvas);
}

void DrawIcon(SKCanvas canvas)
{
    using var ground = new SKPaint { IsAntialias = true };
    using var shader = SKShader.CreateRadialGradient(new SKPoint(256, 200), 340, [new SKColor(0x6a, 0x48, 0xd0), new SKColor(0x24, 0x12, 0x5c)], SKShaderTileMode.Clamp);
    ground.Shader = shader;
    canvas.DrawRoundRect(SKRect.Create(8, 8, 496, 496), 112, 112, ground);
    canvas.Translate(256, 256);
    canvas.Scale(1.32f);
    logo.DrawEmblem(canvas);
}

// Makes both sizes in one run of ffmpeg: the frames are split, one copy goes out at full size and
// the other is scaled to 640 by 480, which is half of Width and Height. sting.wav must exist by
// now.
void RenderClip()
{
    var large = Directory.CreateDirectory(Path.Combine(assets, "videos/default")).FullName;
    var small = Directory.CreateDirectory(Path.Combine(assets, "videos/fallback")).FullName;
    // Baseline-friendly pixels and the index in front: the clip starts at once and plays everywhere.
    const string Video = "-c:v libx264 -preset slow -pix_fmt yuv420p -colorspace bt709 -color_primaries bt709 -color_trc bt709 -movflags +faststart";
    var split = "[0:v]scale=out_color_matrix=bt709:out_range=tv,split[a][b];[b]scale=640:480:flags=lanczos[c]";
    // Raw video has no header, so size, pixel format and rate given here must agree with the bytes
    // that Blurred returns. Input 0 is the pipe and input 1 the sound, which is what [0:v] and 1:a
    // refer to.
    var arguments = $"-y -v error -f rawvideo -pix_fmt rgba -s {Width}x{Height} -r {FramesPerSecond} -i - -i {Path.Combine(work, "sting.wav")} -filter_complex {split} "
        + $"-map [a] -map 1:a {Video} -crf 17 -c:a aac -b:a 160k {Path.Combine(large, "Splash.mp4")} "
        + $"-map [c] -map 1:a {Video} -crf 23 -c:a aac -b:a 96k {Path.Combine(small, "Splash.mp4")}";
    using var ffmpeg = Process.Start(new ProcessStartInfo("ffmpeg", arguments) { RedirectStandardInput = true })!;
    // The pipe has to close before the wait below: ffmpeg takes its end as the end of the film,
    // and would otherwise wait for more frames while this waits for ffmpeg. 3.8 seconds at 30
    // frames make 114 frames, 0 to 113.
    using (var frames = ffmpeg.StandardInput.BaseStream)
        for (var frame = 0; frame < Opening.Length * FramesPerSecond; frame++)
            frames.Write(opening.Blurred(frame, FramesPerSecond));
    ffmpeg.WaitForExit();
    if (ffmpeg.ExitCode != 0)
        throw new InvalidOperationException("ffmpeg failed.");
}

static string Here([CallerFilePath] string path = "") => path;

// Hands the callback a new surface each time, so transforms it leaves on the canvas reach no other
// picture.
static void Save(string file, int width, int height, Action<SKCanvas> draw)
{
    using var surface = SKSurface.Create(new SKImageInfo(width, height));
    draw(surface.Canvas);
    using var image = surface.Snapshot();
    using var data = image.Encode(SKEncodedImageFormat.Png, 100);
    File.WriteAllBytes(file, data.ToArray());
}

/// <summary>The opening clip as a picture for every moment.</summary>
sealed class Opening(Logo logo, int width, int height)
{
    /// <summary>
    /// Seconds. The number of frames and the length of the sound both come from it.
    /// </summary>
    public const float Length = 3.8f;

    // The sting is written to these times.
    public const float FirstRing = -0.08f, BetweenRings = 0.1f, Flight = 0.88f, Linked = 1.3f, Quill = 1.36f, Written = 1.72f, Word = 1.58f, Shine = 2.4f;

    const float EmblemScale = 1.36f;

    readonly SKPoint centre = new(width / 2f, height * 0.4f);
    readonly SKPaint paint = new() { IsAntialias = true, IsDither = true };
    /// <summary>
    /// Adds its colour to what is there instead of covering it, so overlapping glows grow brighter.
    /// </summary>
    readonly SKPaint light = new() { IsAntialias = true, IsDither = true, BlendMode = SKBlendMode.Plus };
    readonly (float X, float Y, float Size, float Phase, float Speed)[] dust = Dust();

    /// <summary>
    /// The fixed seed gives the same 46 specks on every run. The cube keeps most sizes near 2, with
    /// a few up to 7; positions are shares of the width and height.
    /// </summary>
    static (float, float, float, float, float)[] Dust()
    {
        var random = new Random(6);
        return [.. Enumerable.Range(0, 46).Select(_ => (random.NextSingle(), random.NextSingle(), 2 + 5 * MathF.Pow(random.NextSingle(), 3), random.NextSingle(), 0.5f + random.NextSingle()))];
    }

    /// <summary>A frame as a camera takes it, whose shutter is open for half of it.</summary>
    public byte[] Blurred(int frame, int framesPerSecond)
    {
        var info = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var one = SKSurface.Create(info);
        using var sum = SKSurface.Create(info.WithColorType(SKColorType.RgbaF16));
        // Up to the landing of the quill, at 1.72 seconds, things move fast enough for a few
        // exposures to show as separate copies, so 16 are taken; later frames make do with 3.
        // Frame 51 (1.7 s) still gets 16, frame 52 (1.73 s) gets 3.
        var parts = (float)frame / framesPerSecond < Written ? 16 : 3;
        // Each exposure is added with a weight of 1 / parts, so the weights come to one and a
        // still scene keeps its brightness. The sum is kept in half floats because eight bits
        // would round every sixteenth and the errors would add up.
        using var part = new SKPaint { BlendMode = SKBlendMode.Plus, ColorF = new SKColorF(1, 1, 1, 1f / parts) };
        sum.Canvas.Clear();
        for (var i = 0; i < parts; i++)
        {
            // The exposures lie within the first half of the frame's time: for frame 30, number 8
            // of 16 is taken at 30.25 / 30 = 1.008 seconds.
            Draw(one.Canvas, (frame + 0.5f * i / parts) / framesPerSecond);
            using var image = one.Snapshot();
            sum.Canvas.DrawImage(image, 0, 0, SKSamplingOptions.Default, part);
        }
        var pixels = new byte[info.BytesSize];
        using var result = sum.Snapshot();
        unsafe
        {
            // The array is pinned while Skia writes to it. Rows follow each other without padding,
            // four bytes a pixel, as ffmpeg expects them.
            fixed (byte* to = pixels)
                result.ReadPixels(info, (nint)to, info.RowBytes, 0, 0);
        }
        return pixels;
    }

    /// <summary>
    /// The picture depends on the time alone, so moments can be drawn in any order and onto a used
    /// canvas: the matrix is reset and the ground clears everything. After the translation all
    /// coordinates are those of Logo, with the middle of the wreath at the origin.
    /// </summary>
    public void Draw(SKCanvas canvas, float time)
    {
        canvas.ResetMatrix();
        DrawGround(canvas, time);
        canvas.Translate(centre);
        // A camera that never quite stands still.
        canvas.Scale(EmblemScale * (0.97f + 0.03f * Ease(time / Length)));
        if (time < Linked)
            DrawFlight(canvas, time);
        else
            DrawEmblem(canvas, time);
        DrawWord(canvas, time);
        DrawShine(canvas, time);
        canvas.ResetMatrix();
    }

    void DrawGround(SKCanvas canvas, float time)
    {
        canvas.Clear(new SKColor(0x0d, 0x06, 0x2b));
        var dawn = Ease(time / 1.2f);
        Glow(canvas, paint, centre, width * 0.85f, new SKColor(0x3b, 0x22, 0x8f), dawn);
        Glow(canvas, light, centre, width * 0.42f, new SKColor(0x5a, 0x35, 0xc0), 0.55f * dawn);

        var rays = Ease((time - Linked) / 0.5f);
        if (rays > 0)
        {
            // The colour of the light paint is not set here. The glow just above has left it
            // white, and its alpha would otherwise dim the rays.
            using var shader = SKShader.CreateRadialGradient(centre, width * 0.62f, [new SKColor(0xb9, 0x9c, 0xff, (byte)(34 * rays)), new SKColor(0xb9, 0x9c, 0xff, 0)], SKShaderTileMode.Clamp);
            using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 9);
            (light.Shader, light.MaskFilter) = (shader, soft);
            using var builder = new SKPathBuilder();
            for (var i = 0; i < 12; i++)
            {
                // Twelve wedges, each shifted a little from its even place and all turning by 0.09
                // radians a second. They reach 1200 units, beyond the 794 at which the gradient is
                // fully transparent, so their straight outer ends stay invisible.
                var angle = (i + 0.22f * MathF.Sin(i * 5)) * MathF.Tau / 12 + time * 0.09f;
                var half = 0.07f + 0.035f * MathF.Sin(i * 3 + time);
                builder.MoveTo(centre);
                builder.LineTo(centre.X + 1200 * MathF.Cos(angle - half), centre.Y + 1200 * MathF.Sin(angle - half));
                builder.LineTo(centre.X + 1200 * MathF.Cos(angle + half), centre.Y + 1200 * MathF.Sin(angle + half));
                builder.Close();
            }
            using var path = builder.Detach();
            canvas.DrawPath(path, light);
            (light.Shader, light.MaskFilter) = (null, null);
        }
        foreach (var (x, y, size, phase, speed) in dust)
        {
            var twinkle = 0.5f + 0.5f * MathF.Sin(MathF.Tau * (phase + time * speed * 0.45f));
            // Specks drift upwards. The added 1 keeps the value positive, since % keeps the sign
            // in C#: a speck that leaves at the top with -0.01 becomes 0.99 and comes back at the
            // bottom.
            var at = new SKPoint(x * width + 14 * MathF.Sin(time * speed + phase * 9), (y + 1 - time * speed * 0.012f) % 1 * height);
            Glow(canvas, light, at, size * 3.2f, new SKColor(0xcf, 0xbd, 0xff), 0.55f * twinkle * dawn);
        }
    }

    void DrawFlight(SKCanvas canvas, float time)
    {
        // All trails are drawn before any ring, so no glow falls on a ring. A trail is nine glows
        // at earlier points of the same path, 16 milliseconds apart, smaller and fainter the older
        // they are.
        for (var i = 0; i < Logo.Rings; i++)
        {
            for (var step = 9; step > 0; step--)
            {
                var (past, size, speed) = Flown(i, time - step * 0.016f);
                Glow(canvas, light, past, 74 * size * (1 - step * 0.06f), Logo.Colours[i], 0.2f * speed * (1 - step / 10f));
            }
        }
        for (var i = 0; i < Logo.Rings; i++)
        {
            var (at, size, _) = Flown(i, time);
            logo.DrawRing(canvas, at, Logo.Colours[i], size);
        }
    }

    /// <summary>Each ring comes in on a spiral and slows down into its place.</summary>
    static (SKPoint At, float Size, float Speed) Flown(int ring, float time)
    {
        // The share of the flight done, held between 0 and 1, so a ring waits at its start before
        // its time and stays in place after it.
        var share = Math.Clamp((time - FirstRing - ring * BetweenRings) / Flight, 0, 1);
        var left = MathF.Pow(1 - share, 2.6f);
        // What is left of the way sets everything. At the start the ring is 3.4 places (204
        // degrees) back, 88 + 640 = 728 units out and 1.9 times its size; at the end it is exactly
        // where DrawRings puts it. The last value is the strength of the trail, full until a sixth
        // of the way is left and then falling to zero.
        return (Logo.Place(ring - left * 3.4f, Logo.Wreath + left * 640), 1 + 0.9f * left, MathF.Min(1, left * 6));
    }

    void DrawEmblem(SKCanvas canvas, float time)
    {
        var since = time - Linked;
        var state = canvas.Save();
        // A damped swing that starts at 1.13 and settles at 1. The flash below is at full strength
        // in the same moment, when the rings change from stacked to linked.
        canvas.Scale(1 + 0.13f * MathF.Exp(-since * 7) * MathF.Cos(since * 17));
        logo.DrawRings(canvas);
        var flash = MathF.Exp(-since * 7.5f);
        Glow(canvas, light, default, 330, new SKColor(0xff, 0xf0, 0xd8), flash);
        if (since < 0.55f)
        {
            // The shock wave grows from 150 to 480 units while its line thins to nothing. The
            // style goes back to fill afterwards because Glow uses the same paint and does not set
            // it.
            var spread = Ease(since / 0.55f);
            (light.Style, light.StrokeWidth, light.Color) = (SKPaintStyle.Stroke, 16 * (1 - spread), new SKColor(0xe6, 0xd8, 0xff, (byte)(150 * (1 - spread))));
            canvas.DrawCircle(0, 0, 150 + 330 * spread, light);
            light.Style = SKPaintStyle.Fill;
        }
        var arrived = Math.Clamp((time - Quill) / (Written - Quill), 0, 1);
        if (arrived > 0)
        {
            // The quill comes down the diagonal, along its own axis, from 620 units up and left,
            // and slows as it lands. The swing afterwards starts at sin(0) = 0, so there is no
            // jump at the moment of landing.
            var left = MathF.Pow(1 - arrived, 2);
            var settle = arrived < 1 ? 0 : 5 * MathF.Exp(-(time - Written) * 9) * MathF.Sin((time - Written) * 34);
            canvas.Translate(-620 * left + settle, -620 * left + settle);
            canvas.RotateDegrees(settle * 0.5f);
            logo.DrawQuill(canvas);
        }
        canvas.RestoreToCount(state);
        // Drawn after the restore, so the sparks do not shake with the quill.
        DrawSparks(canvas, time - Written);
    }

    /// <summary>Ink in six colours, where the nib has landed.</summary>
    void DrawSparks(SKCanvas canvas, float since)
    {
        if (since is < 0 or > 0.9f)
            return;
        // Seeded anew on every call, so a spark has the same direction, speed and size in each
        // frame. The order of the draws matters too: angle, speed, then size.
        var random = new Random(3);
        for (var i = 0; i < 34; i++)
        {
            var angle = 0.78f + (random.NextSingle() - 0.5f) * 3.6f;
            var speed = 60 + 300 * random.NextSingle();
            // Air drag: the distance closes in on speed / 1.5, so between 40 and 240 units, while
            // the last term of the height below pulls the spark down.
            var travelled = speed * (1 - MathF.Exp(-since * 4.5f)) / 1.5f;
            // The tip of the nib: DrawQuill turns its lowest point, (1, 184), by -45 degrees, to
            // about (131, 129). If the quill changes, this has to follow.
            var at = new SKPoint(130 + travelled * MathF.Cos(angle), 130 + travelled * MathF.Sin(angle) + 130 * since * since);
            var fade = 1 - since / 0.9f;
            Fill(canvas, at, (3 + 5 * random.NextSingle()) * fade, Logo.Colours[i % Logo.Rings]);
            Glow(canvas, light, at, 16 * fade, Logo.Colours[i % Logo.Rings], 0.6f * fade);
        }
    }

    void DrawWord(SKCanvas canvas, float time)
    {
        for (var i = 0; i < logo.Letters; i++)
        {
            // Letters start 0.055 seconds apart, the same step that Sting uses for its bells. The
            // last of eight starts at 1.58 + 7 * 0.055 = 1.965.
            var since = time - Word - i * 0.055f;
            if (since <= 0)
                continue;
            var state = canvas.Save();
            canvas.Translate(0, 46 * MathF.Exp(-since * 13));
            // The scale grows from 0, overshoots when the cosine turns negative, to about 1.1
            // after 0.21 seconds, and settles at 1.
            logo.DrawLetter(canvas, i, 1 - MathF.Exp(-since * 11) * MathF.Cos(since * 15));
            canvas.RestoreToCount(state);
        }
    }

    /// <summary>A streak of light that runs over the finished logo.</summary>
    void DrawShine(SKCanvas canvas, float time)
    {
        var share = (time - Shine) / 0.75f;
        if (share is <= 0 or >= 1)
            return;
        // The smooth step starts and ends slowly; at a quarter of the time the streak has done
        // 0.156 of its way.
        var x = -520 + 1040 * (share * share * (3 - 2 * share));
        using var shader = SKShader.CreateLinearGradient(new SKPoint(x - 60, 0), new SKPoint(x + 60, 30),
            [SKColors.Transparent, new SKColor(255, 246, 214, 120), SKColors.Transparent], SKShaderTileMode.Clamp);
        // On a layer of its own, so that the light falls on the logo alone.
        using var onLogo = new SKPaint { Shader = shader, BlendMode = SKBlendMode.SrcIn };
        using var add = new SKPaint { BlendMode = SKBlendMode.Plus };
        var state = canvas.SaveLayer(add);
        logo.DrawEmblem(canvas);
        logo.DrawWord(canvas);
        canvas.DrawPaint(onLogo);
        canvas.RestoreToCount(state);
    }

    void Fill(SKCanvas canvas, SKPoint at, float radius, SKColor colour)
    {
        (paint.Shader, paint.Color) = (null, colour);
        canvas.DrawCircle(at, MathF.Max(0, radius), paint);
    }

    /// <summary>
    /// Draws a round light that fades outwards. Below a strength of 0.004 the alpha would be about
    /// 1 of 255, so it is skipped. The paint is set to white because its alpha scales the shader,
    /// and gives the shader up at the end because that is disposed on return.
    /// </summary>
    static void Glow(SKCanvas canvas, SKPaint with, SKPoint at, float radius, SKColor colour, float strength)
    {
        if (strength <= 0.004f || radius <= 0)
            return;
        using var shader = SKShader.CreateRadialGradient(at, radius,
            [colour.WithAlpha((byte)(255 * MathF.Min(1, strength))), colour.WithAlpha((byte)(95 * MathF.Min(1, strength))), colour.WithAlpha(0)], [0, 0.45f, 1], SKShaderTileMode.Clamp);
        (with.Shader, with.Color) = (shader, SKColors.White);
        canvas.DrawCircle(at, radius, with);
        with.Shader = null;
    }

    /// <summary>
    /// Starts fast and ends slowly, and takes any input: half the time gives 1 - 0.125 = 0.875,
    /// values below 0 give 0 and above 1 give 1.
    /// </summary>
    static float Ease(float share) => 1 - MathF.Pow(1 - Math.Clamp(share, 0, 1), 3);
}

/// <summary>The sound of the clip: a note for each ring, a chord as they link, a breath of air for the quill, a bell for each letter.</summary>
static class Sting
{
    /// <summary>
    /// Must equal the ticks a second that the header in Midi stands for.
    /// </summary>
    const int TicksPerSecond = 960;
    const string SoundFont = "/usr/share/sounds/sf2/FluidR3_GM.sf2";

    /// <summary>
    /// The values are General MIDI program numbers, counted from zero, and Midi writes them into
    /// the file as they are.
    /// </summary>
    enum Part { Celesta = 8, Glockenspiel = 9, Harp = 46, Strings = 48, Choir = 52, Timpani = 47, Bass = 32 }

    /// <summary>
    /// Collects the notes in seconds, writes them as a MIDI file, and has fluidsynth play that into
    /// music.wav. sox then makes the breath of air and mixes the two, so the steps must stay in
    /// this order.
    /// </summary>
    public static void Render(string file, float length)
    {
        var notes = new List<(float At, float Length, Part Part, int Key, int Force)>();
        int[] rise = [62, 66, 69, 73, 76, 81];
        for (var i = 0; i < rise.Length; i++)
        {
            // Halfway through its flight a ring has only 0.5 ^ 2.6 = 0.16 of its way left, so the
            // note sounds as it nears its place: at 0.36 seconds for the first and 0.86 for the
            // last.
            var lands = Opening.FirstRing + i * Opening.BetweenRings + Opening.Flight * 0.5f;
            notes.Add((lands, 1.2f, Part.Harp, rise[i], 62 + 6 * i));
            notes.Add((lands, 0.8f, Part.Celesta, rise[i] + 12, 44 + 5 * i));
        }
        foreach (var key in new[] { 38, 50, 57, 62, 66, 69, 76 })
            notes.Add((Opening.Linked, 2, Part.Strings, key, 66));
        foreach (var key in new[] { 62, 69, 74 })
            notes.Add((Opening.Linked, 1.9f, Part.Choir, key, 46));
        notes.Add((Opening.Linked, 1, Part.Timpani, 38, 84));
        notes.Add((Opening.Linked, 1.4f, Part.Bass, 38, 78));
        int[] word = [74, 78, 81, 86, 85, 81, 86, 90];
        for (var i = 0; i < word.Length; i++)
            notes.Add((Opening.Word + 0.06f + i * 0.055f, 0.6f, Part.Glockenspiel, word[i], 40 + 3 * i));
        foreach (var key in new[] { 74, 78, 81, 86 })
            notes.Add((Opening.Shine + 0.05f + (key - 74) * 0.012f, 1.2f, Part.Harp, key, 58));
        notes.Add((Opening.Shine + 0.2f, 1.2f, Part.Celesta, 98, 46));

        var folder = Path.GetDirectoryName(file)!;
        var (midi, music, air) = (Path.Combine(folder, "sting.mid"), Path.Combine(folder, "music.wav"), Path.Combine(folder, "air.wav"));
        File.WriteAllBytes(midi, Midi(notes));
        Run("fluidsynth", $"-q -ni -g 0.7 -r 48000 -R 1 -o synth.reverb.room-size=0.72 -o synth.reverb.level=0.75 -F {music} {SoundFont} {midi}");
        // The padding puts silence in front, so the noise begins at 1.28 seconds, just before the
        // quill sets off. Its rate is the same as that of the music, as mixing requires.
        Run("sox", $"-n -r 48000 -c 2 {air} synth 0.62 pinknoise bandpass 1500 1400 fade q 0.34 0.62 0.26 gain -13 pad {Opening.Quill - 0.08f}");
        // Cut to the length of the clip, with a fade over the last 0.9 seconds.
        Run("sox", $"-m {music} {air} {file} trim 0 {length} fade t 0 {length} 0.9 norm -6");
    }

    static void Run(string program, string arguments)
    {
        using var process = Process.Start(program, arguments);
        process.WaitForExit();
        if (process.ExitCode != 0)
            throw new InvalidOperationException($"{program} failed.");
    }

    /// <summary>
    /// Turns notes into a MIDI file with a single track, where each event carries the ticks since
    /// the one before it.
    /// </summary>
    static byte[] Midi(List<(float At, float Length, Part Part, int Key, int Force)> notes)
    {
        // A part's place in this list is its channel, in order of first appearance. Seven parts
        // use channels 0 to 6; a tenth would land on channel 9, which General MIDI keeps for
        // percussion.
        var parts = notes.Select(note => note.Part).Distinct().ToList();
        var events = new List<(int Tick, byte[] Bytes)>();
        foreach (var part in parts)
            events.Add((0, [(byte)(0xC0 | parts.IndexOf(part)), (byte)part]));
        foreach (var (at, length, part, key, force) in notes)
        {
            var channel = parts.IndexOf(part);
            events.Add(((int)(at * TicksPerSecond), [(byte)(0x90 | channel), (byte)key, (byte)force]));
            events.Add(((int)((at + length) * TicksPerSecond), [(byte)(0x80 | channel), (byte)key, 0]));
        }
        var track = new List<byte>();
        var now = 0;
        // The sort is stable, so the instrument changes, added first at tick 0, stay ahead of any
        // note at that tick.
        foreach (var (tick, bytes) in events.OrderBy(e => e.Tick))
        {
            var wait = tick - now;
            now = tick;
            // Waits are written seven bits a byte, highest first, with the top bit set on all but
            // the last. 960 ticks become 0x87 0x40, since 7 * 128 + 64 = 960. Three bytes reach
            // 2,097,151 ticks, about 36 minutes.
            if (wait > 0x3FFF)
                track.Add((byte)(0x80 | wait >> 14));
            if (wait > 0x7F)
                track.Add((byte)(0x80 | wait >> 7 & 0x7F));
            track.Add((byte)(wait & 0x7F));
            track.AddRange(bytes);
        }
        // The end-of-track event, which a MIDI track must close with.
        track.AddRange([0, 0xFF, 0x2F, 0]);
        // 480 ticks a beat, and 120 beats a minute unless told otherwise: 960 a second.
        return [.. "MThd"u8, 0, 0, 0, 6, 0, 0, 0, 1, 480 >> 8, 480 & 0xFF,
            .. "MTrk"u8, (byte)(track.Count >> 24), (byte)(track.Count >> 16), (byte)(track.Count >> 8), (byte)track.Count, .. track];
    }
}

/// <summary>Six linked rings, and a quill that crosses them as the tail of a Q. Drawn around the origin, about 330 units wide.</summary>
sealed class Logo(string font)
{
    public const int Rings = 6;
    const float WordTop = 276;
    public const float Wreath = 88;
    const float Radius = 62, Thickness = 20;
    static readonly SKColor Ink = new(0x1c, 0x0f, 0x47);

    public static readonly SKColor[] Colours =
        [new(249, 181, 11), new(255, 105, 0), new(244, 15, 37), new(211, 41, 163), new(7, 198, 229), new(118, 221, 27)];

    readonly Letter[] word = Letter.Write("QUILLORY", font);
    /// <summary>
    /// Shared by all drawing here. Outside DrawRing's streaks and the quill's shaft the cap is
    /// expected to be flat.
    /// </summary>
    readonly SKPaint paint = new() { IsAntialias = true };
    readonly Feather quill = new();

    /// <summary>
    /// Ring 0 is at the top and the others follow clockwise in steps of 60 degrees, as y points
    /// down. Fractions and negative places work too: i + 0.5 lies between two neighbours, and the
    /// flight comes from places further back.
    /// </summary>
    public static SKPoint Place(float ring, float distance = Wreath)
    {
        var angle = (ring / Rings - 0.25f) * MathF.Tau;
        return new(distance * MathF.Cos(angle), distance * MathF.Sin(angle));
    }

    public void DrawEmblem(SKCanvas canvas)
    {
        DrawRings(canvas);
        DrawQuill(canvas);
    }

    public int Letters => word.Length;

    /// <summary>The whole word in its place below the emblem.</summary>
    public void DrawWord(SKCanvas canvas)
    {
        for (var i = 0; i < Letters; i++)
            DrawLetter(canvas, i, 1);
    }

    /// <param name="scale">About the middle of the letter.</param>
    public void DrawLetter(SKCanvas canvas, int index, float scale)
    {
        if (scale <= 0)
            return;
        var letter = word[index];
        var state = canvas.Save();
        // Read from the bottom up: the letter's middle goes to the origin, is scaled there, and
        // moves to its place in the word.
        canvas.Translate(letter.Centre.X, letter.Centre.Y + WordTop);
        canvas.Scale(scale);
        canvas.Translate(-letter.Centre.X, -letter.Centre.Y);
        (paint.Style, paint.StrokeWidth, paint.StrokeJoin, paint.Color) = (SKPaintStyle.StrokeAndFill, 12.5f, SKStrokeJoin.Round, Ink);
        canvas.DrawPath(letter.Shape, paint);
        // Three more copies, each 2 units lower, give the letter its thickness. The pale side is
        // then filled at the lowest position and the white face 6 units higher, over it.
        for (var depth = 0; depth < 3; depth++)
        {
            canvas.Translate(0, 2);
            canvas.DrawPath(letter.Shape, paint);
        }
        Fill(canvas, letter.Shape, new SKColor(0xa8, 0x95, 0xe6));
        canvas.Translate(0, -6);
        Fill(canvas, letter.Shape, SKColors.White);
        canvas.RestoreToCount(state);
    }

    public void DrawRings(SKCanvas canvas)
    {
        for (var i = 0; i < Rings; i++)
            DrawRing(canvas, Place(i), Colours[i]);
        // The next ring lies over each where they meet inside; outside it goes under, which links them. The last one was drawn over the first.
        for (var i = 0; i < Rings; i++)
        {
            var isLast = i + 1 == Rings;
            // Rings 0 to 4 get a patch at their outer crossing with the next ring, which had
            // covered them. Between ring 5 and ring 0 it is the other way round: 5 already lies on
            // top outside, so ring 0 is patched at the inner crossing.
            var ring = isLast ? 0 : i;
            var (from, to) = (Place(ring), Place(i + 0.5f, Crossing(!isLast)));
            var angle = MathF.Atan2(to.Y - from.Y, to.X - from.X) * 180 / MathF.PI;
            DrawRing(canvas, from, Colours[ring], part: (angle - 20, angle + 20));
        }
    }

    /// <summary>From the middle of the wreath to where two neighbours cross.</summary>
    static float Crossing(bool outside)
    {
        var half = Wreath * MathF.Sin(MathF.PI / Rings);
        var middle = Wreath * MathF.Cos(MathF.PI / Rings);
        var chord = MathF.Sqrt(Radius * Radius - half * half);
        return outside ? middle + chord : middle - chord;
    }

    /// <param name="part">Degrees of the ring that are drawn; all when there is none.</param>
    public void DrawRing(SKCanvas canvas, SKPoint at, SKColor colour, float scale = 1, (float From, float To)? part = null)
    {
        var (radius, thickness) = (Radius * scale, Thickness * scale);
        var (from, to) = part ?? (0, 360);
        Arc(canvas, at, radius, thickness + 6 * scale, from, to, Ink);
        // A little longer than its edge, whose end would show as a line across the ring.
        (from, to) = part is null ? (0, 360) : (from - 1, to + 1);
        Arc(canvas, at, radius, thickness, from, to, colour);
        // Light from the upper left: a darker lower edge, a bright streak on the upper one.
        paint.StrokeCap = SKStrokeCap.Round;
        Streak(0.33f, 0.3f, -20, 130, Mix(colour, Ink, 0.28f));
        Streak(-0.33f, 0.3f, 165, 120, Mix(colour, Ink, 0.28f));
        Streak(0.16f, 0.2f, 190, 62, Mix(colour, SKColors.White, 0.62f));
        Streak(0.16f, 0.2f, 266, 4, Mix(colour, SKColors.White, 0.62f));
        paint.StrokeCap = SKStrokeCap.Butt;

        void Streak(float outwards, float width, float start, float sweep, SKColor shade)
        {
            // Streak and part may name the same angles a full turn apart, so all three turns are
            // tried. The patch on ring 4 runs from about -155 to -115 degrees, and the streak from
            // 190 to 252 meets it only as -170 to -108. On a whole ring the streak from -20 splits
            // into 0 to 110 and 340 to 360.
            for (var turn = -360; turn <= 360; turn += 360)
            {
                var (first, last) = (MathF.Max(from, start + turn), MathF.Min(to, start + sweep + turn));
                if (last > first)
                    Arc(canvas, at, radius + thickness * outwards, thickness * width, first, last, shade);
            }
        }
    }

    /// <summary>Nib at the lower right, pointing outwards.</summary>
    public void DrawQuill(SKCanvas canvas)
    {
        // The feather is built upright with the nib down; the turn points it to the lower right.
        // Both outlines come before any fill, so that neither covers the other's colour. The whole
        // vane is filled dark and its left half white on top.
        var state = canvas.Save();
        canvas.RotateDegrees(-45);
        using var vane = quill.Vane();
        using var light = quill.Vane(right: false);
        using var shaft = quill.Shaft();
        using var nib = SKPath.ParseSvgPathData("M-7 124 C-9 142 -6 160 1 184 C7 160 10 142 8 124 Q0 117 -7 124 Z")!;
        (paint.Style, paint.StrokeWidth, paint.StrokeJoin, paint.Color) = (SKPaintStyle.StrokeAndFill, 13, SKStrokeJoin.Round, Ink);
        canvas.DrawPath(vane, paint);
        canvas.DrawPath(nib, paint);
        Fill(canvas, vane, new SKColor(0xcf, 0xc3, 0xf4));
        Fill(canvas, light, SKColors.White);
        Fill(canvas, nib, new SKColor(0xff, 0xd3, 0x5c));
        (paint.Style, paint.StrokeWidth, paint.StrokeCap, paint.Color) = (SKPaintStyle.Stroke, 5, SKStrokeCap.Round, new SKColor(0x8f, 0x7c, 0xd0));
        canvas.DrawPath(shaft, paint);
        paint.StrokeCap = SKStrokeCap.Butt;
        canvas.RestoreToCount(state);
    }

    void Fill(SKCanvas canvas, SKPath path, SKColor colour)
    {
        (paint.Style, paint.Color) = (SKPaintStyle.Fill, colour);
        canvas.DrawPath(path, paint);
    }

    void Arc(SKCanvas canvas, SKPoint at, float radius, float width, float from, float to, SKColor colour)
    {
        (paint.Style, paint.StrokeWidth, paint.Color) = (SKPaintStyle.Stroke, width, colour);
        // A full circle has no ends that could leave a seam.
        if (to - from >= 360)
            canvas.DrawCircle(at, radius, paint);
        else
            canvas.DrawArc(SKRect.Create(at.X - radius, at.Y - radius, 2 * radius, 2 * radius), from, to - from, false, paint);
    }

    /// <summary>
    /// A share of 0 gives a and 1 gives b. The result is opaque, as alpha is not taken over.
    /// </summary>
    static SKColor Mix(SKColor a, SKColor b, float share) => new(
        (byte)(a.Red + (b.Red - a.Red) * share), (byte)(a.Green + (b.Green - a.Green) * share), (byte)(a.Blue + (b.Blue - a.Blue) * share));
}

/// <summary>A feather that stands on its nib: a bent shaft with a vane on each side, split here and there.</summary>
sealed class Feather
{
    const float Base = 122, Tip = -136, Bend = 26;
    static readonly (float At, bool Right)[] Splits = [(0.24f, false), (0.36f, true), (0.55f, false), (0.66f, true)];

    /// <summary>
    /// The shaft from the nib (t = 0, y = 122) up to the tip (t = 1, y = -136). It bows about 10
    /// units to the right halfway up and ends 19 to the left.
    /// </summary>
    static SKPoint At(float t) => new(Bend * (MathF.Sin(t * 2.6f) * 0.7f - t * t * 1.1f), Base + (Tip - Base) * t);

    /// <summary>
    /// Zero at both ends and widest at t = 0.42, where t ^ 0.8 is one half. Max catches a sine just
    /// below zero at the tip, whose fractional power would not be a number; t itself must not be
    /// negative for the same reason.
    /// </summary>
    static float Width(float t, bool right) => (right ? 30 : 27) * MathF.Pow(MathF.Max(0, MathF.Sin(MathF.PI * MathF.Pow(t, 0.8f))), 0.62f);

    /// <summary>
    /// A point beside the shaft, at right angles to its direction there, which is taken from two
    /// points close by. A share of 1 is the edge of the vane, less lies inside it and more outside.
    /// </summary>
    static SKPoint Edge(float t, bool right, float share = 1)
    {
        var (before, after) = (At(t - 0.01f), At(t + 0.01f));
        var (x, y) = (after.X - before.X, after.Y - before.Y);
        var length = MathF.Sqrt(x * x + y * y);
        var reach = Width(t, right) * share * (right ? 1 : -1);
        var at = At(t);
        return new(at.X - y / length * reach, at.Y + x / length * reach);
    }

    public SKPath Shaft()
    {
        using var path = new SKPathBuilder();
        // Starts a little below the vane, inside the nib, and stops short of the tip.
        path.MoveTo(At(-0.03f));
        for (var t = 0f; t < 0.86f; t += 0.02f)
            path.LineTo(At(t));
        return path.Detach();
    }

    /// <summary>
    /// Goes up the left edge and back down the right one. A side that is not wanted follows the
    /// shaft instead, which leaves half a feather. The caller owns the path and disposes it.
    /// </summary>
    public SKPath Vane(bool left = true, bool right = true)
    {
        using var builder = new SKPathBuilder();
        builder.MoveTo(At(0));
        for (var t = 0f; t <= 1; t += 0.01f)
            builder.LineTo(left ? Edge(t, false) : At(t));
        for (var t = 1f; t >= 0; t -= 0.01f)
            builder.LineTo(right ? Edge(t, true) : At(t));
        builder.Close();
        var vane = builder.Detach();
        foreach (var (t, isRight) in Splits)
        {
            using var split = new SKPathBuilder();
            // A wedge with its point inside the vane, at 0.35 of the width, and its open end at
            // 1.3, past the edge, so that the cut goes all the way through.
            split.MoveTo(Edge(t - 0.05f, isRight, 0.35f));
            split.LineTo(Edge(t + 0.015f, isRight, 1.3f));
            split.LineTo(Edge(t + 0.075f, isRight, 1.3f));
            split.Close();
            using var cut = split.Detach();
            // Frees the path of the previous round once the cut one has been made from it.
            using var whole = vane;
            vane = whole.Op(cut, SKPathOp.Difference)!;
        }
        return vane;
    }
}

sealed record Letter(SKPath Shape, SKPoint Centre)
{
    const float Size = 124, Spacing = 7;

    /// <summary>The letters of a word around x = 0, standing on y = 0.</summary>
    public static Letter[] Write(string word, string fontFile)
    {
        using var font = new SKFont(SKTypeface.FromFile(fontFile), Size);
        // Each letter is measured alone, with the gap after it included. The last gap does not
        // count for centring: widths of 80 and 60 give 87 + 67 - 7 = 147, so the word runs from
        // -73.5 to 73.5, with the second letter at 13.5.
        var widths = word.Select(c => font.MeasureText(c.ToString()) + Spacing).ToArray();
        var x = -(widths.Sum() - Spacing) / 2;
        var letters = new Letter[word.Length];
        for (var i = 0; i < word.Length; x += widths[i++])
        {
            var shape = font.GetTextPath(word[i].ToString(), new SKPoint(x, 0));
            letters[i] = new Letter(shape, new SKPoint(shape.Bounds.MidX, shape.Bounds.MidY));
        }
        return letters;
    }
}
