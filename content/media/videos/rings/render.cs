/*
 * Renders each clip frame by frame on one shared Skia surface and pipes the raw pixels into an
 * ffmpeg process, which adds the sound and writes two sizes in one run. Draw paints a whole
 * picture from nothing but a colour and a time in seconds, so any moment can be drawn alone and no
 * state passes between frames. It lays background, rays, halo, ring and sparks over one another in
 * that order, handing one paint to all of them.
 */
#:project ../../../../src/Quillory.Engine/Quillory.Engine.csproj
#:property PublishAot=false

// Draws the six clips in which a won ring is celebrated: dotnet run render.cs, here. Needs ffmpeg. "still SECONDS" draws one picture of the first.
using System.Diagnostics;
using System.Runtime.CompilerServices;
using SkiaSharp;

const int Width = 960, Height = 720, Rate = 30;
// The "-t" value in Output repeats this length as text, so the two must change together.
const float Length = 2.6f;

var here = Path.GetDirectoryName(Here())!;
(string Name, SKColor Colour)[] rings =
[
    ("yellow", new(249, 181, 11)), ("orange", new(255, 105, 0)), ("red", new(244, 15, 37)),
    ("purple", new(211, 41, 163)), ("blue", new(7, 198, 229)), ("green", new(118, 221, 27)),
];

// Rgba8888 matches the "rgba" that ffmpeg is told to expect; raw video has no header, so size and
// byte order must agree on both sides.
using var surface = SKSurface.Create(new SKImageInfo(Width, Height, SKColorType.Rgba8888));
if (args is ["still", var second])
{
    Draw(surface.Canvas, rings[0].Colour, float.Parse(second, System.Globalization.CultureInfo.InvariantCulture));
    using var file = File.Create("still.png");
    surface.Snapshot().Encode(SKEncodedImageFormat.Png, 100).SaveTo(file);
    return;
}
foreach (var (name, colour) in rings)
{
    // The "_s" twin is for screens of low density, which ask for nothing else.
    string[] Output(int height, string ending) =>
    [
        "-vf", $"scale=-2:{height}:flags=lanczos", "-af", "adelay=250:all=1,apad", "-t", "2.6",
        "-c:v", "libx264", "-preset", "veryslow", "-crf", "25", "-pix_fmt", "yuv420p", "-c:a", "aac", "-b:a", "96k", "-movflags", "+faststart", Path.Combine(here, name + ending),
    ];
    // Options bind to the file named after them, so each output carries its own full set. apad
    // makes the sound endless, and "-t" is what ends it.
    string[] arguments =
    [
        "-y", "-loglevel", "error", "-f", "rawvideo", "-pix_fmt", "rgba", "-s", $"{Width}x{Height}", "-r", $"{Rate}", "-i", "-",
        "-i", Path.Combine(here, "../../../../assets/sounds/win-ring-popup.ogg"), .. Output(Height, ".mp4"), .. Output(540, "_s.mp4"),
    ];
    using var encoder = Process.Start(new ProcessStartInfo("ffmpeg", arguments) { RedirectStandardInput = true })!;
    // 2.6 seconds at 30 a second gives 78 frames, the last drawn at about 2.57 seconds.
    for (var frame = 0; frame < Length * Rate; frame++)
    {
        Draw(surface.Canvas, colour, frame / (float)Rate);
        using var pixels = surface.PeekPixels();
        encoder.StandardInput.BaseStream.Write(pixels.GetPixelSpan());
    }
    // Closing the pipe tells ffmpeg that the video has ended; waiting without it would hang.
    encoder.StandardInput.Close();
    encoder.WaitForExit();
}

static void Draw(SKCanvas canvas, SKColor colour, float time)
{
    var centre = new SKPoint(Width / 2, Height * 0.44f);
    using var paint = new SKPaint { IsAntialias = true };
    paint.Shader = SKShader.CreateRadialGradient(centre, 640, [Mix(new(0x3A, 0x24, 0x80), colour, 0.12f), new(0x16, 0x0E, 0x3C)], SKShaderTileMode.Clamp);
    canvas.DrawRect(0, 0, Width, Height, paint);

    // It comes spinning out of the distance, faces the room, and shines.
    var arrival = 1 - MathF.Pow(1 - Math.Clamp(time / 1.15f, 0, 1), 3);
    var glory = Ease((time - 0.95f) / 0.5f);
    Rays(canvas, paint, centre, colour, time, glory);
    Halo(canvas, paint, centre, colour, glory);
    // A damped wobble from second 1, swelling the ring by under 8% at its first peak.
    var pulse = 1 + 0.12f * MathF.Exp(-7 * MathF.Max(0, time - 1)) * MathF.Sin(MathF.Max(0, time - 1) * 22);
    Ring(canvas, paint, centre, colour, 168 * (0.06f + 0.94f * arrival) * pulse, (1 - arrival) * 5 * MathF.PI + 0.14f * MathF.Sin(time * 2.4f) * glory);
    Sparks(canvas, paint, centre, colour, time - 1);
}

static void Ring(SKCanvas canvas, SKPaint paint, SKPoint centre, SKColor colour, float radius, float turn)
{
    const int Beads = 360;
    var tube = radius * 0.27f;
    var (side, depth) = (MathF.Cos(turn), MathF.Sin(turn));
    paint.Shader = null;
    // Each layer goes round the whole ring before the next, from wide and dark to narrow and
    // bright, shifted up and left. Finishing bead by bead would let dark beads cover their
    // neighbours' highlights.
    foreach (var (size, shift, tint) in new[]
    {
        (1f, 0f, Mix(colour, new(0x16, 0x0E, 0x3C), 0.5f)), (0.88f, 0.07f, Mix(colour, new(0x16, 0x0E, 0x3C), 0.16f)),
        (0.66f, 0.2f, colour), (0.36f, 0.36f, Mix(colour, SKColors.White, 0.35f)), (0.13f, 0.46f, Mix(colour, SKColors.White, 0.8f)),
    })
    {
        paint.Color = tint;
        for (var i = 0; i < Beads; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2 * MathF.PI / Beads);
            // The cosine of the turn squeezes the circle sideways, and depth makes one side's
            // beads larger than the other's; face on, depth is 0 and they are equal.
            canvas.DrawCircle(centre.X + radius * cos * side - shift * tube * 0.5f, centre.Y + radius * sin - shift * tube, tube * size * (1 - 0.12f * cos * depth), paint);
        }
    }
}

static void Rays(SKCanvas canvas, SKPaint paint, SKPoint centre, SKColor colour, float time, float glory)
{
    // Leaving here also avoids a gradient of radius zero.
    if (glory <= 0)
        return;
    var light = Mix(colour, SKColors.White, 0.4f);
    paint.Shader = SKShader.CreateRadialGradient(centre, 700 * glory, [light.WithAlpha(0), light.WithAlpha((byte)(100 * glory)), light.WithAlpha(0)], [0.12f, 0.3f, 1], SKShaderTileMode.Clamp);
    for (var i = 0; i < 14; i++)
    {
        var angle = i * 2 * MathF.PI / 14 + time * 0.25f;
        var wide = i % 2 == 0 ? 0.12f : 0.07f;
        using var path = new SKPathBuilder();
        path.MoveTo(centre);
        path.LineTo(centre.X + 900 * MathF.Cos(angle - wide), centre.Y + 900 * MathF.Sin(angle - wide));
        path.LineTo(centre.X + 900 * MathF.Cos(angle + wide), centre.Y + 900 * MathF.Sin(angle + wide));
        path.Close();
        using var ray = path.Detach();
        canvas.DrawPath(ray, paint);
    }
}

static void Halo(SKCanvas canvas, SKPaint paint, SKPoint centre, SKColor colour, float glory)
{
    if (glory <= 0)
        return;
    paint.Shader = SKShader.CreateRadialGradient(centre, 330, [colour.WithAlpha((byte)(150 * glory)), colour.WithAlpha(0)], SKShaderTileMode.Clamp);
    canvas.DrawCircle(centre, 330, paint);
}

static void Sparks(SKCanvas canvas, SKPaint paint, SKPoint centre, SKColor colour, float time)
{
    if (time <= 0)
        return;
    paint.Shader = null;
    // The fixed seed gives every frame the same sparks, so each one moves smoothly. All four
    // numbers are drawn before a dead spark is skipped, or those after it would change.
    var random = new Random(7);
    for (var i = 0; i < 70; i++)
    {
        var (angle, speed, life, size) = (random.NextSingle() * 2 * MathF.PI, 180 + 420 * random.NextSingle(), 0.8f + 0.8f * random.NextSingle(), 4 + 8 * random.NextSingle());
        var age = time / life;
        if (age >= 1)
            continue;
        var way = 150 + speed * (1 - MathF.Exp(-2.4f * time)) / 1.6f;
        paint.Color = (i % 3 == 0 ? SKColors.White : Mix(colour, SKColors.White, 0.45f)).WithAlpha((byte)(255 * (1 - age * age)));
        var (x, y) = (centre.X + way * MathF.Cos(angle), centre.Y + way * MathF.Sin(angle) + 120 * time * time);
        Star(canvas, paint, x, y, size * (1 - 0.5f * age) * 1.8f, time * 3 + i);
    }
}

static void Star(SKCanvas canvas, SKPaint paint, float x, float y, float size, float turn)
{
    // Eight corners alternate between full and 0.36 radius, making a star of four points.
    using var path = new SKPathBuilder();
    for (var i = 0; i < 8; i++)
    {
        var (sin, cos) = MathF.SinCos(turn + i * MathF.PI / 4);
        var radius = i % 2 == 0 ? size : size * 0.36f;
        if (i == 0)
            path.MoveTo(x + radius * cos, y + radius * sin);
        else
            path.LineTo(x + radius * cos, y + radius * sin);
    }
    path.Close();
    using var star = path.Detach();
    canvas.DrawPath(star, paint);
}

// Smoothstep, flat at both ends: 0.25 gives about 0.16. The pattern always matches and just names
// the clamped value.
static float Ease(float part) => Math.Clamp(part, 0, 1) is var t ? t * t * (3 - 2 * t) : 0;

// Expects a part from 0 to 1. The result is opaque whatever the inputs' alpha, so callers apply
// WithAlpha afterwards.
static SKColor Mix(SKColor one, SKColor other, float part) => new(
    (byte)(one.Red + (other.Red - one.Red) * part), (byte)(one.Green + (other.Green - one.Green) * part), (byte)(one.Blue + (other.Blue - one.Blue) * part));

// The compiler fills in the path of the calling source file, so the clips and the sound are found
// from the script's folder, not the working directory.
static string Here([CallerFilePath] string path = "") => path;
