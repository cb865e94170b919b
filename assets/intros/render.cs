/*
 * Builds a list of intros, four fixed ones and one for each content file with an id below 100, and
 * turns them into videos or, with "stills", into single pictures. An Intro is a function of time:
 * Draw paints the complete frame for a moment, layer over layer from the sky forwards, so frames
 * can be asked for in any order. RenderClip pipes these frames to ffmpeg, which writes a large and
 * a small file. The subclasses compose the shared layers of the base class, and all of them draw
 * with its one Paint. A video run ends by writing the catalogue.
 */
#:project ../../src/Quillory.Engine/Quillory.Engine.csproj
#:property PublishAot=false
#:property AllowUnsafeBlocks=true

// Renders the clips that open a turn, one for each category and each special round. See README.md.
using System.Diagnostics;
using System.Globalization;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using SkiaSharp;
using Svg.Skia;

// Times such as 1.5 are read from the arguments and written into file names, so the decimal point
// must not depend on the machine's language.
CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
var assets = Path.GetFullPath(Path.Combine(Path.GetDirectoryName(Here())!, ".."));
var content = Path.GetFullPath(Path.Combine(assets, "../content"));
var work = Directory.CreateDirectory(Path.Combine(assets, "../artifacts/intros")).FullName;

// Make is a function so that each render gets an Intro of its own: drawing changes the Intro's
// Paint, and clips are rendered side by side. Clip is both the end of the file name and the word
// that selects an intro on the command line.
List<(int Id, string? Tag, string Clip, Func<Intro> Make)> intros =
[
    (0, "RANDOM", "Random", () => new PictureIntro(Category("random"), "#ff7ad1", "#4a35d9") { Turns = true }),
    (0, "RING", "Ring", () => new RingIntro()),
    (0, "FINALROUND", "FinalRound", () => new FinalIntro()),
    (0, "OTHER", "Other", () => new PictureIntro(new QuestionMark(Path.Combine(assets, "fonts/Fredoka-Bold.ttf")).Draw, "#8f6bff", "#2a1a8a")),
];
foreach (var file in Directory.GetFiles(content, "*.txt").Order())
{
    var (name, text) = (Path.GetFileNameWithoutExtension(file), File.ReadAllText(file));
    // Pitfall and random have their own ways to open.
    if (Regex.Match(text, @"^id: (\d+)", RegexOptions.Multiline) is not { Success: true } id || int.Parse(id.Groups[1].Value) >= 100)
        continue;
    // The first two gradient stops in the file's order become the top and bottom of the sky. They
    // are picked out only when the intro is made, so a file with fewer than two fails there and
    // not in this loop.
    var colours = Regex.Matches(File.ReadAllText(Path.Combine(content, $"media/categories/{name}.svg")), "stop-color=\"(#\\w+)\"");
    // A name like "film-music" becomes "FilmMusic".
    var clip = string.Concat(name.Split('-').Select(word => char.ToUpperInvariant(word[0]) + word[1..]));
    intros.Add((int.Parse(id.Groups[1].Value), null, clip, () => new PictureIntro(Category(name), colours[0].Groups[1].Value, colours[1].Groups[1].Value)));
}

// "stills 0.5 2" saves two pictures of every intro and returns before any video or the catalogue
// is touched.
if (args is ["stills", .. var times])
{
    foreach (var (_, _, clip, make) in intros)
        foreach (var time in times)
            SaveStill(make(), clip, float.Parse(time));
    return;
}
// The names must match Clip exactly, capitals included. Rendering only a few is harmless to the
// catalogue, which is written from the full list.
var wanted = args.Length == 0 ? intros : intros.FindAll(intro => args.Contains(intro.Clip));
Parallel.ForEach(wanted, new ParallelOptions { MaxDegreeOfParallelism = 3 }, intro => RenderClip(intro.Make(), intro.Clip));
WriteCatalogue();

// Reads the picture once and returns a function that draws it with its middle at the canvas
// origin, as wide as the size asked for. That function leaves the canvas scaled and moved, so its
// caller has to save and restore around it.
Action<SKCanvas, float> Category(string name)
{
    var svg = new SKSvg();
    var picture = svg.FromSvg(File.ReadAllText(Path.Combine(content, $"media/categories/{name}-icon.svg")))!;
    return (canvas, size) =>
    {
        var scale = size / picture.CullRect.Width;
        canvas.Scale(scale);
        canvas.Translate(-picture.CullRect.MidX, -picture.CullRect.MidY);
        canvas.DrawPicture(picture);
    };
}

void SaveStill(Intro intro, string clip, float time)
{
    using var surface = SKSurface.Create(new SKImageInfo(Intro.Width, Intro.Height));
    intro.Draw(surface.Canvas, time);
    using var image = surface.Snapshot();
    using var data = image.Encode(SKEncodedImageFormat.Png, 90);
    File.WriteAllBytes(Path.Combine(work, $"{clip}-{time:0.0}.png"), data.ToArray());
}

void RenderClip(Intro intro, string clip)
{
    const int FramesPerSecond = 30;
    const string Video = "-c:v libx264 -preset slow -pix_fmt yuv420p -colorspace bt709 -color_primaries bt709 -color_trc bt709 -movflags +faststart";
    var (large, small) = (Path.Combine(assets, "videos/default/Intro" + clip + ".mp4"), Path.Combine(assets, "videos/fallback/Intro" + clip + ".mp4"));
    // One run of ffmpeg reads the frames from its input, splits them, and encodes one branch as it
    // is and the other at half the width and height.
    var arguments = $"-y -v error -threads 2 -f rawvideo -pix_fmt rgba -s {Intro.Width}x{Intro.Height} -r {FramesPerSecond} -i - "
        + "-filter_complex [0:v]scale=out_color_matrix=bt709:out_range=tv,split[a][b];[b]scale=480:270:flags=lanczos[c] "
        + $"-map [a] {Video} -crf 23 {large} -map [c] {Video} -crf 26 {small}";
    using var ffmpeg = Process.Start(new ProcessStartInfo("ffmpeg", arguments) { RedirectStandardInput = true })!;
    // Raw frames carry no header, so size and colour type must agree with the arguments above.
    // Each frame is 960 × 540 × 4 = 2,073,600 bytes.
    var info = new SKImageInfo(Intro.Width, Intro.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
    using var surface = SKSurface.Create(info);
    // Closing this stream tells ffmpeg that the frames are over. It has to happen before
    // WaitForExit, or both processes would wait for each other.
    using (var frames = ffmpeg.StandardInput.BaseStream)
        for (var frame = 0; frame < intro.Length * FramesPerSecond; frame++)
        {
            // A clip of 4 seconds gives frames 0 to 119. The picture for second 4 is left out
            // because it equals frame 0 and would make the loop stutter.
            intro.Draw(surface.Canvas, (float)frame / FramesPerSecond);
            using var pixels = surface.PeekPixels();
            frames.Write(pixels.GetPixelSpan());
        }
    ffmpeg.WaitForExit();
    if (ffmpeg.ExitCode != 0)
        throw new InvalidOperationException("ffmpeg failed.");
}

void WriteCatalogue()
{
    // An entry with a tag reads { "id": 0, "Tag": "RING", "IntroVideo": "IntroRing" }; without
    // one, the Tag pair is dropped altogether.
    var entries = intros.Select(intro => $$"""    { "id": {{intro.Id}}, {{(intro.Tag is null ? "" : $"\"Tag\": \"{intro.Tag}\", ")}}"IntroVideo": "Intro{{intro.Clip}}" }""");
    File.WriteAllText(Path.Combine(assets, "CategoryIntroData.json"), "{\n  \"CategoryIntro\": [\n" + string.Join(",\n", entries) + "\n  ]\n}\n");
}

// The compiler fills in the path of the calling source file, so folders are found from the
// script's place and not from the working directory.
static string Here([CallerFilePath] string path = "") => path;

/// <summary>A clip as a picture for every moment. All but the last round run in a circle: whatever moves comes back to where it was.</summary>
abstract class Intro
{
    public const int Width = 960, Height = 540;

    /// <summary>Above the middle: the name's ribbon lies over the lower part.</summary>
    protected static readonly SKPoint Centre = new(Width / 2f, 190);

    /// <summary>
    /// The ring intros index this by ring number, so it must hold at least six colours, and their
    /// order is the order round the circle.
    /// </summary>
    protected static readonly SKColor[] RingColours =
        [new(249, 181, 11), new(255, 105, 0), new(244, 15, 37), new(211, 41, 163), new(7, 198, 229), new(118, 221, 27)];

    /// <summary>
    /// Shared by all the drawing methods. Whoever strokes sets the style back to Fill before
    /// returning, because the sky, beams, hills and glow set only shader and colour and count on a
    /// filling paint.
    /// </summary>
    protected readonly SKPaint Paint = new() { IsAntialias = true, IsDither = true };
    readonly (float Angle, float Phase, float Size, int Kind)[] sparks = Sparks();

    public virtual float Length => 4;

    public abstract void Draw(SKCanvas canvas, float time);

    /// <summary>
    /// The fixed seed gives every Intro the same sparks. Each one gets a random angle inside its
    /// own 44th of the circle, about 8 degrees, which prevents both gaps and clumps.
    /// </summary>
    static (float, float, float, int)[] Sparks()
    {
        var random = new Random(4);
        return [.. Enumerable.Range(0, 44).Select(i => ((i + random.NextSingle()) / 44 * MathF.Tau, random.NextSingle(), 0.6f + random.NextSingle(), i % 4))];
    }

    /// <summary>
    /// Has to come first in a frame: the surface is reused without being cleared, and this covers
    /// the last picture entirely.
    /// </summary>
    protected void DrawSky(SKCanvas canvas, SKColor top, SKColor bottom, float light = 0.5f)
    {
        using (var sky = SKShader.CreateLinearGradient(new(0, 0), new(Width * 0.2f, Height), [top, bottom], SKShaderTileMode.Clamp))
        {
            (Paint.Shader, Paint.Color) = (sky, SKColors.White);
            canvas.DrawRect(0, 0, Width, Height, Paint);
        }
        Glow(canvas, Centre, 430, SKColors.White, light);
    }

    /// <param name="turn">In beams, so that a whole number closes the circle.</param>
    protected void DrawBeams(SKCanvas canvas, float turn, float strength, int count = 14)
    {
        // The light fades out at 620 pixels, just past the farthest corner of the frame, which is
        // about 594 from Centre. Strength must lie between 0 and 1 to fit the byte.
        using var shader = SKShader.CreateRadialGradient(Centre, 620, [SKColors.White.WithAlpha((byte)(255 * strength)), SKColors.White.WithAlpha(0)], SKShaderTileMode.Clamp);
        (Paint.Shader, Paint.Color) = (shader, SKColors.White);
        using var beams = new SKPathBuilder();
        for (var i = 0; i < count; i++)
        {
            var angle = (i + turn) * MathF.Tau / count;
            // A beam reaches 0.24 of the spacing to either side, so it fills nearly half of its
            // slot: with 14 beams, about 12 of 26 degrees.
            var half = MathF.Tau / count * 0.24f;
            beams.MoveTo(Centre);
            beams.LineTo(Centre.X + 1100 * MathF.Cos(angle - half), Centre.Y + 1100 * MathF.Sin(angle - half));
            beams.LineTo(Centre.X + 1100 * MathF.Cos(angle + half), Centre.Y + 1100 * MathF.Sin(angle + half));
            beams.Close();
        }
        using var path = beams.Detach();
        canvas.DrawPath(path, Paint);
        // The shader is disposed on return, so Paint has to let go of it.
        Paint.Shader = null;
    }

    /// <summary>Small bright things that fly out of the middle.</summary>
    protected void DrawSparks(SKCanvas canvas, float part, ReadOnlySpan<SKColor> colours)
    {
        Paint.Shader = null;
        for (var i = 0; i < sparks.Length; i++)
        {
            var (angle, phase, size, kind) = sparks[i];
            // Even sparks make one trip in a clip and odd ones two. Being whole numbers, these
            // bring every spark back to its phase when part reaches 1. An odd one with phase 0.7
            // at part 0.75 stands at 2.2 % 1 = 0.2.
            var way = (part * (1 + i % 2) + phase) % 1;
            // The square makes sparks speed up on their way from 120 to 680 pixels.
            var distance = 120 + 560 * way * way;
            // Fades in over the first fifth of the way and out over the last quarter, which hides
            // the jump from the rim back to the middle.
            var alpha = MathF.Min(1, way * 5) * MathF.Min(1, (1 - way) * 4);
            Paint.Color = colours[i % colours.Length].WithAlpha((byte)(225 * alpha));
            var state = canvas.Save();
            canvas.Translate(Centre.X + distance * MathF.Cos(angle), Centre.Y + distance * 0.8f * MathF.Sin(angle));
            canvas.RotateRadians(angle + way * 2);
            canvas.Scale(size * (0.5f + way));
            DrawSpark(canvas, kind);
            canvas.RestoreToCount(state);
        }
    }

    void DrawSpark(SKCanvas canvas, int kind)
    {
        switch (kind)
        {
            case 0:
                canvas.DrawCircle(0, 0, 5.5f, Paint);
                break;
            case 1:
                canvas.DrawRoundRect(-10, -3, 20, 6, 3, 3, Paint);
                break;
            case 2:
                (Paint.Style, Paint.StrokeWidth) = (SKPaintStyle.Stroke, 4);
                canvas.DrawCircle(0, 0, 7, Paint);
                Paint.Style = SKPaintStyle.Fill;
                break;
            default:
                using (var star = new SKPathBuilder())
                {
                    for (var i = 0; i < 8; i++)
                    {
                        // Corners alternate between radius 13 and 4, which makes a star with four
                        // points.
                        var (angle, radius) = (i * MathF.PI / 4, i % 2 == 0 ? 13 : 4);
                        var point = new SKPoint(radius * MathF.Cos(angle), radius * MathF.Sin(angle));
                        if (i == 0)
                            star.MoveTo(point);
                        else
                            star.LineTo(point);
                    }
                    star.Close();
                    using var path = star.Detach();
                    canvas.DrawPath(path, Paint);
                }
                break;
        }
    }

    /// <summary>Two rows of hills that sway against each other.</summary>
    protected void DrawHills(SKCanvas canvas, float part, SKColor colour)
    {
        // A full sine turn is zero at part 0 and at part 1, so the hills join up when the clip
        // repeats. Three rows follow from back to front, ever more opaque, and the middle one
        // sways the other way.
        var sway = MathF.Sin(part * MathF.Tau);
        Hill(canvas, 372, 26, 1.3f, 0.4f + 0.25f * sway, colour.WithAlpha(120));
        Hill(canvas, 424, 20, 1.7f, 2.2f - 0.3f * sway, Mix(colour, SKColors.Black, 0.2f).WithAlpha(190));
        Hill(canvas, 484, 14, 1.1f, 4 + 0.35f * sway, Mix(colour, SKColors.Black, 0.38f));
    }

    void Hill(SKCanvas canvas, float top, float height, float waves, float phase, SKColor colour)
    {
        using var hill = new SKPathBuilder();
        hill.MoveTo(0, Height);
        // The step has to divide the width: 960 / 16 = 60, so the last point falls exactly on the
        // right edge.
        for (var x = 0; x <= Width; x += 16)
            hill.LineTo(x, top + height * MathF.Sin(phase + waves * MathF.Tau * x / Width));
        hill.LineTo(Width, Height);
        hill.Close();
        (Paint.Shader, Paint.Color) = (null, colour);
        using var path = hill.Detach();
        canvas.DrawPath(path, Paint);
    }

    /// <summary>
    /// Paints a darker copy slightly lower for thickness, then the ring, then a pale arc for shine.
    /// Leaves Paint without a shader and filling again.
    /// </summary>
    protected void DrawRing(SKCanvas canvas, SKPoint at, float radius, float width, SKColor colour, float turn = 0)
    {
        Paint.Shader = null;
        (Paint.Style, Paint.StrokeWidth, Paint.Color) = (SKPaintStyle.Stroke, width, Mix(colour, new SKColor(20, 6, 50), 0.45f));
        canvas.DrawCircle(at.X, at.Y + width * 0.22f, radius, Paint);
        Paint.Color = colour;
        canvas.DrawCircle(at, radius, Paint);
        (Paint.StrokeWidth, Paint.StrokeCap, Paint.Color) = (width * 0.26f, SKStrokeCap.Round, SKColors.White.WithAlpha(200));
        // Angles run clockwise from the right, so 195 to 257 degrees is the upper left. The arc
        // lies 0.12 of the width outside the ring's middle line.
        canvas.DrawArc(SKRect.Create(at.X - radius - width * 0.12f, at.Y - radius - width * 0.12f, 2 * radius + width * 0.24f, 2 * radius + width * 0.24f), 195 + turn, 62, false, Paint);
        (Paint.Style, Paint.StrokeCap) = (SKPaintStyle.Fill, SKStrokeCap.Butt);
    }

    protected void Glow(SKCanvas canvas, SKPoint at, float radius, SKColor colour, float strength)
    {
        if (strength <= 0.005f || radius <= 0)
            return;
        // Strength above 1 counts as 1. At 0.5 the alpha is 127 in the middle, 45 at 42% of the
        // radius and 0 at the rim.
        var most = 255 * MathF.Min(1, strength);
        using var shader = SKShader.CreateRadialGradient(at, radius, [colour.WithAlpha((byte)most), colour.WithAlpha((byte)(most * 0.36f)), colour.WithAlpha(0)], [0, 0.42f, 1], SKShaderTileMode.Clamp);
        (Paint.Shader, Paint.Color) = (shader, SKColors.White);
        canvas.DrawCircle(at, radius, Paint);
        Paint.Shader = null;
    }

    /// <summary>
    /// The part must lie between 0 and 1, as nothing clamps it. Alpha is not carried over: the
    /// result is opaque.
    /// </summary>
    protected static SKColor Mix(SKColor from, SKColor to, float part) => new(
        (byte)(from.Red + (to.Red - from.Red) * part), (byte)(from.Green + (to.Green - from.Green) * part), (byte)(from.Blue + (to.Blue - from.Blue) * part));

    /// <summary>
    /// Starts fast and slows down; halfway through it has already reached 0.875.
    /// </summary>
    protected static float Ease(float part) => 1 - MathF.Pow(1 - Math.Clamp(part, 0, 1), 3);
}

/// <summary>The category's own picture, which hops about in its colours.</summary>
sealed class PictureIntro(Action<SKCanvas, float> draw, string top, string bottom) : Intro
{
    const float Size = 290;
    /// <summary>
    /// In these initialisers the names on the right mean the strings passed in; inside the methods
    /// the same names mean the parsed colours.
    /// </summary>
    readonly SKColor top = SKColor.Parse(top), bottom = SKColor.Parse(bottom);

    /// <summary>Rolls over with each hop.</summary>
    public bool Turns { get; init; }

    public override void Draw(SKCanvas canvas, float time)
    {
        // Runs from 0 to 1 over the clip. The layers below repeat a whole number of times in it,
        // which is what closes the loop.
        var part = time / Length;
        DrawSky(canvas, top, bottom, 0.42f);
        DrawBeams(canvas, part * 2, 0.2f);
        DrawPattern(canvas, part);
        DrawHills(canvas, part, Mix(bottom, new SKColor(30, 10, 70), 0.35f));
        DrawSparks(canvas, part, [SKColors.White, new(255, 226, 122), Mix(top, SKColors.White, 0.6f)]);
        DrawHopping(canvas, part);
    }

    /// <summary>Its shadow as a wallpaper that drifts by one row.</summary>
    void DrawPattern(SKCanvas canvas, float part)
    {
        const float Tile = 170;
        // Keeps the picture's shape but turns all its colours white. Applied to the whole layer
        // when it is restored, so overlapping shapes within a picture do not add up.
        using var filter = SKColorFilter.CreateBlendMode(SKColors.White, SKBlendMode.SrcIn);
        using var faint = new SKPaint { ColorFilter = filter, Color = SKColors.White.WithAlpha(20) };
        canvas.SaveLayer(faint);
        for (var row = -1; row < 5; row++)
            for (var column = -2; column < 7; column++)
            {
                var state = canvas.Save();
                // Odd rows are shifted by half a tile. During the clip each row moves down one row
                // and right by half a tile, landing where the next one began: row 1 ends a whole
                // tile to the right, which matches the unshifted row 2.
                canvas.Translate((column + (part + row % 2) / 2) * Tile, (row + part) * Tile * 0.8f);
                canvas.RotateDegrees(-14);
                draw(canvas, 78);
                canvas.RestoreToCount(state);
            }
        canvas.Restore();
    }

    void DrawHopping(SKCanvas canvas, float part)
    {
        // Four hops, leaning to the left and to the right in turn.
        var hop = part * 4 % 1;
        // With 4 seconds and four hops, the sides change every second, and an even number of hops
        // is needed for the loop to close.
        var side = (int)(part * 4) % 2 == 0 ? 1 : -1;
        // In the air from 0.16 to 0.78 of the hop, rising from 0 to 1 and falling back.
        var up = MathF.Max(0, MathF.Sin((hop - 0.16f) / 0.62f * MathF.PI)) * (hop is > 0.16f and < 0.78f ? 1 : 0);
        // Goes from 0 to 1 after touching down; -1 means not landed yet.
        var landed = hop >= 0.78f ? (hop - 0.78f) / 0.22f : -1;
        // Positive values flatten the picture for take-off and landing, negative ones stretch it
        // in flight. It is 0 where the phases meet, so the shape never jumps.
        var press = hop < 0.16f ? MathF.Sin(hop / 0.16f * MathF.PI) : landed >= 0 ? MathF.Sin(landed * MathF.PI) * (1 - landed * 0.4f) : -0.5f * up;
        const float Ground = 336;

        (Paint.Shader, Paint.Color) = (null, new SKColor(18, 0, 46, (byte)(95 - 45 * up)));
        canvas.DrawOval(Centre.X, Ground - 12, 128 - 34 * up, 15 - 4 * up, Paint);
        var state = canvas.Save();
        canvas.Translate(Centre.X, Ground - 46 * up);
        canvas.Scale(1 + 0.07f * press, 1 - 0.09f * press);
        // The squash above is anchored on the ground, while the rotation below turns about the
        // picture's middle. Swapping these steps would lift the feet off the ground.
        canvas.Translate(0, -Size / 2);
        // The roll covers exactly 360 degrees in flight, so it can fall back to 0 at the next hop
        // unseen.
        canvas.RotateDegrees(side * 7 * up + (Turns ? 360 * Smooth(hop, 0.16f, 0.78f) * side : 0));
        draw(canvas, Size);
        canvas.RestoreToCount(state);
    }

    static float Smooth(float value, float from, float to)
    {
        var part = Math.Clamp((value - from) / (to - from), 0, 1);
        return part * part * (3 - 2 * part);
    }
}

/// <summary>A large question mark with an edge, for whatever has no picture of its own.</summary>
sealed class QuestionMark(string font)
{
    readonly SKPath shape = Make(font);

    /// <summary>
    /// The outline is moved so that its own bounds, not the font's baseline, are centred on the
    /// origin.
    /// </summary>
    static SKPath Make(string font)
    {
        using var face = SKTypeface.FromFile(font);
        using var letters = new SKFont(face, 330);
        var path = letters.GetTextPath("?")!;
        var bounds = path.TightBounds;
        path.Transform(SKMatrix.CreateTranslation(-bounds.MidX, -bounds.MidY));
        return path;
    }

    public void Draw(SKCanvas canvas, float size)
    {
        canvas.Scale(size / 256);
        using var paint = new SKPaint { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };
        (paint.Style, paint.StrokeWidth, paint.Color) = (SKPaintStyle.StrokeAndFill, 20, new SKColor(0x24, 0x12, 0x5c));
        // The dark shape is painted twice, first 9 units lower, to give the mark a thick lower
        // edge before the gold goes on top.
        canvas.Translate(0, 9);
        canvas.DrawPath(shape, paint);
        canvas.Translate(0, -9);
        canvas.DrawPath(shape, paint);
        using var gold = SKShader.CreateLinearGradient(new(0, -120), new(0, 120), [new SKColor(0xff, 0xe6, 0x7a), new SKColor(0xff, 0xa6, 0x1f)], SKShaderTileMode.Clamp);
        (paint.Style, paint.Shader, paint.Color) = (SKPaintStyle.Fill, gold, SKColors.White);
        canvas.DrawPath(shape, paint);
    }
}

/// <summary>The six rings that a game is played for.</summary>
sealed class RingIntro : Intro
{
    public override float Length => 6;

    public override void Draw(SKCanvas canvas, float time)
    {
        var part = time / Length;
        DrawSky(canvas, new SKColor(0x6b, 0x42, 0xe0), new SKColor(0x1b, 0x0d, 0x55), 0.4f);
        DrawBeams(canvas, part * 2, 0.16f);
        for (var i = 0; i < 4; i++)
        {
            // Circles of light spread from the middle.
            var way = (part * 2 + i / 4f) % 1;
            (Paint.Shader, Paint.Style, Paint.StrokeWidth) = (null, SKPaintStyle.Stroke, 5 + 20 * way);
            // Fully faded at the end of the way, so a circle can start again from the middle
            // without a visible jump.
            Paint.Color = SKColors.White.WithAlpha((byte)(46 * (1 - way)));
            canvas.DrawCircle(Centre, 130 + 480 * way, Paint);
            Paint.Style = SKPaintStyle.Fill;
        }
        DrawHills(canvas, part, new SKColor(0x3a, 0x1d, 0x90));
        DrawSparks(canvas, part, RingColours);
        var breath = 1 + 0.05f * MathF.Sin(part * 4 * MathF.Tau);
        for (var i = 0; i < 6; i++)
        {
            // One full turn in a clip; the quarter taken off puts the first ring at the top.
            var angle = (i / 6f + part - 0.25f) * MathF.Tau;
            DrawRing(canvas, new(Centre.X + 100 * breath * MathF.Cos(angle), Centre.Y + 8 + 100 * breath * MathF.Sin(angle)), 46, 26, RingColours[i]);
        }
    }
}

/// <summary>The rings come together round a cup. This clip ends, and its last picture stays.</summary>
sealed class FinalIntro : Intro
{
    /// <summary>
    /// The moment on which everything here is timed: the light rises after it, the flash peaks at
    /// it, and the rings are in place shortly before.
    /// </summary>
    const float Arrived = 1.5f;

    public override float Length => 4.5f;

    public override void Draw(SKCanvas canvas, float time)
    {
        var lit = Ease((time - Arrived) / 0.5f);
        DrawSky(canvas, Mix(new SKColor(0x24, 0x0f, 0x62), new SKColor(0x8b, 0x25, 0x9a), lit), new SKColor(0x12, 0x06, 0x36), 0.16f + 0.3f * lit);
        DrawBeams(canvas, 0.3f * time, 0.05f + 0.2f * lit, 12);
        DrawSpots(canvas, time);
        DrawHills(canvas, time / 8, new SKColor(0x3c, 0x14, 0x70));
        if (lit > 0)
            DrawSparks(canvas, (time - Arrived) / 4, [new(255, 220, 90), SKColors.White, .. RingColours]);
        for (var i = 0; i < 6; i++)
        {
            // Later rings start later. Ring 0 is a quarter of the way in at time 0 and arrives at
            // 1.05 seconds; ring 5 starts at 0 and arrives at 1.4.
            var share = Math.Clamp((time + 0.35f - 0.07f * i) / (Arrived - 0.1f), 0, 1);
            var left = MathF.Pow(1 - share, 2.4f);
            // What is left of the way also turns the ring back by up to 0.8 of a circle, so the
            // rings spiral in, then drift slowly on.
            var angle = (i / 6f - 0.25f - left * 0.8f) * MathF.Tau + 0.12f * time;
            // A push outwards that dies away after the arrival. Multiplying by lit lets it begin
            // at zero instead of with a jerk.
            var pulse = 1 + 0.12f * MathF.Exp(-MathF.Max(0, time - Arrived) * 5) * lit;
            var distance = 140 * pulse + left * 620;
            DrawRing(canvas, new(Centre.X + distance * MathF.Cos(angle), Centre.Y + 6 + distance * MathF.Sin(angle)), 30 + 30 * left, 18 + 14 * left, RingColours[i]);
        }
        var since = time - Arrived + 0.25f;
        if (since > 0)
        {
            var state = canvas.Save();
            canvas.Translate(Centre.X, Centre.Y + 6);
            // Grows from nothing, swings past its size to about 1.2 after 0.2 seconds, and settles
            // at 1.
            canvas.Scale(1 - MathF.Exp(-since * 7) * MathF.Cos(since * 13));
            canvas.RotateDegrees(3 * MathF.Sin(time * 2.4f));
            DrawCup(canvas);
            canvas.RestoreToCount(state);
        }
        // Drawn last so that the flash lies over rings and cup. A tenth of a second from its peak
        // it is down to about 0.39.
        Glow(canvas, Centre, 520, new SKColor(255, 240, 200), 0.95f * MathF.Exp(-MathF.Abs(time - Arrived) * 9));
    }

    void DrawSpots(SKCanvas canvas, float time)
    {
        for (var i = 0; i < 4; i++)
        {
            var x = Width * (0.08f + 0.28f * i);
            // The offset for each light keeps the four from swinging in step.
            var swing = 0.5f * MathF.Sin(time * 1.3f + i * 1.9f);
            using var light = SKShader.CreateLinearGradient(new(x, Height), new(x, 0), [RingColours[(i + 2) % 6].WithAlpha(75), RingColours[(i + 2) % 6].WithAlpha(0)], SKShaderTileMode.Clamp);
            (Paint.Shader, Paint.Color) = (light, SKColors.White);
            using var beam = new SKPathBuilder();
            beam.MoveTo(x - 12, Height);
            beam.LineTo(x + 600 * swing - 90, -40);
            beam.LineTo(x + 600 * swing + 90, -40);
            beam.LineTo(x + 12, Height);
            beam.Close();
            using var path = beam.Detach();
            canvas.DrawPath(path, Paint);
        }
        Paint.Shader = null;
    }

    /// <summary>
    /// The shapes of the cup stand around the origin, from -76 at the rim to 76 under the foot, so
    /// scaling and tilting work from its middle.
    /// </summary>
    static readonly SKPath Handles = SKPath.ParseSvgPathData("M-46 -58C-92 -66 -92 8 -34 12M46 -58C92 -66 92 8 34 12");
    static readonly SKPath Bowl = SKPath.ParseSvgPathData("M-54 -76H54C54 -6 40 26 12 36V54H-12V36C-40 26 -54 -6 -54 -76Z");
    static readonly SKPath Shine = SKPath.ParseSvgPathData("M-38 -62C-38 -24 -32 0 -20 14");

    void DrawCup(SKCanvas canvas)
    {
        var edge = new SKColor(0x7a, 0x3a, 0x00);
        using var gold = SKShader.CreateLinearGradient(new(-54, -60), new(54, 60), [new SKColor(0xff, 0xef, 0x9a), new SKColor(0xff, 0xbd, 0x24), new SKColor(0xe8, 0x86, 0x0c)], SKShaderTileMode.Clamp);
        (Paint.Style, Paint.StrokeCap, Paint.StrokeWidth, Paint.Color) = (SKPaintStyle.Stroke, SKStrokeCap.Round, 20, edge);
        canvas.DrawPath(Handles, Paint);
        (Paint.StrokeWidth, Paint.Color) = (11, new SKColor(0xff, 0xbd, 0x24));
        canvas.DrawPath(Handles, Paint);
        (Paint.StrokeWidth, Paint.StrokeJoin, Paint.Color) = (9, SKStrokeJoin.Round, edge);
        // Bowl and foot are both outlined before either is filled. The fills then cover the inner
        // half of the lines and the seam where the two meet.
        canvas.DrawPath(Bowl, Paint);
        canvas.DrawRoundRect(-46, 50, 92, 26, 9, 9, Paint);
        (Paint.Style, Paint.Shader, Paint.Color) = (SKPaintStyle.Fill, gold, SKColors.White);
        canvas.DrawPath(Bowl, Paint);
        canvas.DrawRoundRect(-46, 50, 92, 26, 9, 9, Paint);
        (Paint.Style, Paint.Shader, Paint.StrokeWidth, Paint.Color) = (SKPaintStyle.Stroke, null, 9, SKColors.White.WithAlpha(190));
        canvas.DrawPath(Shine, Paint);
        (Paint.Style, Paint.StrokeCap) = (SKPaintStyle.Fill, SKStrokeCap.Butt);
    }
}
