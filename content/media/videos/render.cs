/*
 * Draws five short films with Skia and pipes them into ffmpeg, which writes a full and a smaller
 * video of each; with \"stills\" it saves chosen moments as pictures instead. Film.Draw clears the
 * canvas and calls the film's Play, which computes its shapes from the time alone. Actors are the
 * exception: they keep a clock of their own, so times must rise for one Film object. Render has
 * PlaySound turn a film's recipe into an audio file before it starts ffmpeg. The drawing helpers
 * of a film share one paint.
 */
#:project ../../../src/Quillory.Engine/Quillory.Engine.csproj
#:property PublishAot=false

// Renders the game's short films: dotnet run render.cs [FILM...], here. "stills FILM SECONDS..." draws pictures into artifacts/films.
// Needs ffmpeg, and for the sounds what assets/sounds/source needs. No film has words, so each serves every language.
// Screens of other shapes cut the edges: what matters stays within the middle 960 x 590.
using System.Diagnostics;
using System.Globalization;
using System.Runtime.CompilerServices;
using Quillory.Engine.Drawing;
using SkiaSharp;

// Frames per second. It tells ffmpeg how to read the raw pictures and gives each frame its time,
// so both stay in step.
const int Rate = 30;

// Numbers go into ffmpeg's filters and the sound recipes as text. With a decimal comma, 0.5 would
// be written 0,5, and a comma separates filters.
CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
// Paths start from this source, not from the folder in which the command is given.
var here = Path.GetDirectoryName(Here())!;
var root = Path.GetFullPath(Path.Combine(here, "../../.."));
var work = Directory.CreateDirectory(Path.Combine(root, "artifacts/films")).FullName;
var assets = Path.Combine(root, "assets");
(string Name, Func<Film> Make)[] films =
[
    ("game", () => new StartOfGame(assets)),
    ("golden-question/intro", () => new GoldenIntro(assets)),
    ("golden-question/win", () => new GoldenWin(assets)),
    ("game-setup", () => new GameSetup(assets)),
    ("story", () => new Story(assets)),
];

if (args is ["stills", var wanted, .. var times])
{
    // An unknown name ends in an exception here. The film is made only now, so the figures of the
    // others are not loaded.
    var film = films.Single(film => film.Name == wanted).Make();
    using var surface = SKSurface.Create(new SKImageInfo(Film.Width, Film.Height));
    // Sorted, because actors cannot go back in time.
    foreach (var time in times.Select(float.Parse).Order())
    {
        film.Draw(surface.Canvas, time);
        // The slash would point to a subfolder, so it becomes a hyphen:
        // golden-question-intro-06.10.png.
        using var file = File.Create(Path.Combine(work, $"{wanted.Replace('/', '-')}-{time:00.00}.png"));
        surface.Snapshot().Encode(SKEncodedImageFormat.Png, 100).SaveTo(file);
    }
    return;
}
// Without arguments all films are rendered; a name that is not in the list is passed over in
// silence.
foreach (var (name, make) in films.Where(film => args.Length == 0 || args.Contains(film.Name)))
    Render(make(), name);

// Writes NAME.mp4 and NAME_s.mp4 from a single pass over the frames, since ffmpeg splits picture
// and sound for the two.
void Render(Film film, string name)
{
    var target = Path.Combine(here, name);
    Directory.CreateDirectory(Path.GetDirectoryName(target)!);
    // The order of the inputs matters to the filters below: 0 is the picture from the pipe, 1 the
    // sound, 2 the music.
    string[] sound = film.Sound is null ? [] : ["-i", PlaySound(film.Sound)], music = film.Music is null ? [] : ["-i", Path.Combine(assets, film.Music)];
    // Puts back the silence before the first note, in milliseconds: a FirstNote of 0.4 gives 400.
    var delay = $"[1:a]adelay={film.FirstNote * 1000:0}:all=1";
    // Without a recipe there is no sound at all, even if music is named. Otherwise the sound is
    // padded with endless silence and split in two. Music is cut to its length in the film plus
    // 0.06 s, faded out over 0.1 s around its end, and delayed to its start before it is mixed in.
    var mix = (film.Sound, film.Music) switch
    {
        (null, _) => "",
        (_, null) => $";{delay},apad,asplit[x][y]",
        _ => $";[2:a]atrim=0:{film.MusicEnd - film.MusicStart + 0.06f},afade=t=out:st={film.MusicEnd - film.MusicStart - 0.04f}:d=0.1,volume=0.8,adelay={film.MusicStart * 1000:0}:all=1[m];{delay}[s];[s][m]amix=2:normalize=0,apad,asplit[x][y]",
    };
    // Options for one of the two files. Each label can be used once, which is why picture and
    // sound were split. The length ends the padded sound, and a higher quality number means a
    // smaller, coarser file.
    string[] Output(string picture, string heard, int quality, string file) =>
    [
        "-map", picture, .. film.Sound is null ? Array.Empty<string>() : ["-map", heard, "-c:a", "aac", "-b:a", "112k"], "-t", $"{film.Length}",
        "-c:v", "libx264", "-preset", "slow", "-crf", $"{quality}", "-pix_fmt", "yuv420p", "-colorspace", "bt709", "-color_primaries", "bt709", "-color_trc", "bt709", "-movflags", "+faststart", file,
    ];
    // The pipe carries bare pixels without a header, so size, rate and pixel format have to be
    // stated here and agree with the surface below.
    string[] arguments =
    [
        "-y", "-loglevel", "error", "-f", "rawvideo", "-pix_fmt", "rgba", "-s", $"{Film.Width}x{Film.Height}", "-r", $"{Rate}", "-i", "-", .. sound, .. music,
        "-filter_complex", "[0:v]scale=out_color_matrix=bt709:out_range=tv,split[a][b];[b]scale=960:540:flags=lanczos[c]" + mix,
        .. Output("[a]", "[x]", 26, target + ".mp4"), .. Output("[c]", "[y]", 27, target + "_s.mp4"),
    ];
    using var encoder = Process.Start(new ProcessStartInfo("ffmpeg", arguments) { RedirectStandardInput = true })!;
    // The pipe is closed at the end of this block, before the wait: ffmpeg goes on reading until
    // then, and each would wait for the other.
    using (var surface = SKSurface.Create(new SKImageInfo(Film.Width, Film.Height, SKColorType.Rgba8888)))
    using (var frames = encoder.StandardInput.BaseStream)
        for (var frame = 0; frame < film.Length * Rate; frame++)
        {
            // A film of 5 s has the frames 0 to 149, the last of them at 4.97 s.
            film.Draw(surface.Canvas, frame / (float)Rate);
            using var pixels = surface.PeekPixels();
            // One frame is 1280 × 720 × 4 = 3,686,400 bytes.
            frames.Write(pixels.GetPixelSpan());
        }
    encoder.WaitForExit();
    if (encoder.ExitCode != 0)
        throw new InvalidOperationException("ffmpeg failed.");
}

// A film's sound is written like those in assets/sounds/source/effects.txt.
string PlaySound(string recipe)
{
    // The same two files serve every film, so a sound has to be used up before the next one is
    // made. Render waits for ffmpeg and keeps to that.
    var (text, sound) = (Path.Combine(work, "sound.txt"), Path.Combine(work, "sound.ogg"));
    File.WriteAllText(text, recipe);
    // With -c the first argument after the script is number 1: the folder to import from, then the
    // recipe, then the file to write. Only the first recipe of the text is played.
    const string Play = "import sys; sys.path.insert(0, sys.argv[1]); import recipe, sound; samples, scale = recipe.make(recipe.read(sys.argv[2])[0]); sound.write(sys.argv[3], samples * scale, 6)";
    using var player = Process.Start("/usr/bin/python3", ["-c", Play, Path.Combine(assets, "sounds/source"), text, sound]);
    player.WaitForExit();
    return player.ExitCode == 0 ? sound : throw new InvalidOperationException("The sound could not be played.");
}

// The compiler fills in the path of the source that calls it.
static string Here([CallerFilePath] string path = "") => path;

/// <summary>A genius on the stage, who does what the cues say. Time only goes forward.</summary>
sealed class Actor(string assets, string name, int seed, params (float At, string Clip)[] cues)
{
    readonly FigurePlayer player = new(Figure.Load(Path.Combine(assets, $"Genius/{name}.json")), seed);
    /// <summary>
    /// The actor's own clock, which starts at 0 and moves in steps of a sixtieth of a second.
    /// </summary>
    float now;
    /// <summary>
    /// The next cue to play. Only this one is looked at, so cues have to be listed in the order of
    /// their times.
    /// </summary>
    int next;

    /// <param name="dark">0 in full light, 1 only a shape.</param>
    public void Draw(SKCanvas canvas, float time, SKPoint feet, float scale, float squash = 0, float dark = 0)
    {
        // Small, equal steps make the movement independent of the times asked for: a frame of a
        // film takes about two, a still at 6 s plays through all that came before it. An earlier
        // time takes none and shows the last pose again.
        for (; now < time; now += 1 / 60f)
        {
            // The index rises while the first argument is evaluated, so next == 1 holds for the
            // first cue: it gets 0, the later ones 0.25.
            if (next < cues.Length && cues[next].At <= now)
                player.Play(cues[next++].Clip, next == 1 ? 0 : 0.25f);
            player.Advance(1 / 60f);
        }
        player.Darkness = dark;
        var state = canvas.Save();
        canvas.Translate(feet);
        // What is lost in height is gained in width: a squash of 0.2 gives 1.2 by 0.8. The feet
        // are the origin and stay where they are.
        canvas.Scale(scale * (1 + squash), scale * (1 - squash));
        player.Draw(canvas);
        canvas.RestoreToCount(state);
    }
}

/// <summary>
/// What a film has to supply is its length and Play. One without a Sound is rendered silent.
/// </summary>
abstract class Film
{
    public const int Width = 1280, Height = 720;
    protected static readonly SKColor Night = new(0x0d, 0x06, 0x2b), Violet = new(0x4a, 0x2b, 0xa8), Gold = new(0xff, 0xc8, 0x3a), Amber = new(0xe8, 0x86, 0x0c), Cream = new(0xff, 0xf2, 0xc8);
    /// <summary>
    /// Six colours for six rings; films with more things than that take the index modulo 6.
    /// </summary>
    protected static readonly SKColor[] Rings = [new(118, 221, 27), new(7, 198, 229), new(211, 41, 163), new(244, 15, 37), new(255, 105, 0), new(249, 181, 11)];

    /// <summary>
    /// Fill and Line both return this one object. What they return is good until the next call of
    /// either, so it should be used up at once and not kept.
    /// </summary>
    readonly SKPaint paint = new() { IsAntialias = true, IsDither = true };

    /// <summary>
    /// In seconds, like all times of a film.
    /// </summary>
    public abstract float Length { get; }

    /// <summary>None where the screen plays its own.</summary>
    public virtual string? Sound => null;

    /// <summary>A played recipe has no silence before it.</summary>
    public virtual float FirstNote => 0;

    /// <summary>
    /// A path below the assets folder. The piece plays from its beginning, and start and end are
    /// times in the film, not in the piece.
    /// </summary>
    public virtual string? Music => null;
    public virtual float MusicStart => 0;
    public virtual float MusicEnd => 0;

    /// <summary>Times must rise from call to call.</summary>
    public void Draw(SKCanvas canvas, float time)
    {
        // Play may leave zooms and shifts behind. The matrix is reset and the state restored, so
        // each frame starts from plain picture coordinates.
        canvas.ResetMatrix();
        canvas.Clear(Night);
        var state = canvas.Save();
        Play(canvas, time);
        canvas.RestoreToCount(state);
    }

    protected abstract void Play(SKCanvas canvas, float time);

    /// <summary>
    /// Takes out the shader and the blend mode that an earlier user may have left. A shader for the
    /// next shape therefore has to be set after this call.
    /// </summary>
    protected SKPaint Fill(SKColor colour)
    {
        (paint.Style, paint.Shader, paint.BlendMode, paint.Color) = (SKPaintStyle.Fill, null, SKBlendMode.SrcOver, colour);
        return paint;
    }

    /// <summary>
    /// Fill comes first for its clean-up; then the stroke is set.
    /// </summary>
    protected SKPaint Line(SKColor colour, float width)
    {
        Fill(colour);
        (paint.Style, paint.StrokeWidth, paint.StrokeCap, paint.StrokeJoin) = (SKPaintStyle.Stroke, width, SKStrokeCap.Round, SKStrokeJoin.Round);
        return paint;
    }

    /// <summary>
    /// Light that is added to what lies below, so overlapping glows get brighter.
    /// </summary>
    protected void Glow(SKCanvas canvas, SKPoint at, float radius, SKColor colour, float strength)
    {
        if (strength <= 0.005f || radius <= 0)
            return;
        // A strength above 1 counts as 1. With 0.5 the alpha is 127 in the middle, 45 at 0.42 of
        // the radius and 0 at the rim.
        var most = 255 * MathF.Min(1, strength);
        using var shader = SKShader.CreateRadialGradient(at, radius, [colour.WithAlpha((byte)most), colour.WithAlpha((byte)(most * 0.36f)), colour.WithAlpha(0)], [0, 0.42f, 1], SKShaderTileMode.Clamp);
        Fill(SKColors.White);
        (paint.Shader, paint.BlendMode) = (shader, SKBlendMode.Plus);
        canvas.DrawCircle(at, radius, paint);
        // Takes the shader out of the shared paint before it is disposed.
        Fill(SKColors.White);
    }

    /// <summary>
    /// Fills the picture with a light that fades to the night colour 900 units away, and puts 70
    /// stars on it.
    /// </summary>
    protected void Sky(SKCanvas canvas, float time, SKPoint light, SKColor colour, float strength = 1)
    {
        using (var shader = SKShader.CreateRadialGradient(light, 900, [Mix(Night, colour, strength), Mix(Night, colour, strength * 0.35f), Night], [0, 0.5f, 1], SKShaderTileMode.Clamp))
        {
            Fill(SKColors.White).Shader = shader;
            canvas.DrawRect(0, 0, Width, Height, paint);
        }
        for (var i = 0; i < 70; i++)
        {
            // Runs from 0 to 1 at one of four speeds, with a different start for each star; the
            // alpha below becomes 50 to 180.
            var twinkle = 0.5f + 0.5f * MathF.Sin(time * (1 + i % 4 * 0.5f) + i * 2.4f);
            // The fractions of i times a constant scatter the stars without a random number, so
            // each has the same place in every frame. None is below 560.
            canvas.DrawCircle(i * 0.618f % 1 * Width, i * 0.755f % 1 * 560, 1.2f + i % 3 * 0.8f, Fill(new SKColor(0xdc, 0xcf, 0xff, (byte)(50 + 130 * twinkle))));
        }
    }

    /// <summary>
    /// Rays from one point, alternately wide and narrow. One unit of turn moves a ray to the place
    /// of the next, so with an even count the picture repeats after two.
    /// </summary>
    protected void Beams(SKCanvas canvas, SKPoint at, float turn, SKColor colour, float strength, int count = 14)
    {
        if (strength <= 0)
            return;
        using var shader = SKShader.CreateRadialGradient(at, 780, [colour.WithAlpha((byte)(255 * MathF.Min(1, strength))), colour.WithAlpha(0)], SKShaderTileMode.Clamp);
        using var beams = new SKPathBuilder();
        for (var i = 0; i < count; i++)
        {
            // Half the width of a ray as an angle. With 14 rays of 25.7 degrees each, an even one
            // covers 13.4 degrees and an odd one 8.7.
            var (angle, half) = ((i + turn) * MathF.Tau / count, MathF.Tau / count * (i % 2 == 0 ? 0.26f : 0.17f));
            beams.MoveTo(at);
            // The edges reach 1400 units out, well past the 780 where the light has faded away, so
            // their ends are not seen.
            beams.LineTo(at.X + 1400 * MathF.Cos(angle - half), at.Y + 1400 * MathF.Sin(angle - half));
            beams.LineTo(at.X + 1400 * MathF.Cos(angle + half), at.Y + 1400 * MathF.Sin(angle + half));
            beams.Close();
        }
        using var path = beams.Detach();
        Fill(SKColors.White).Shader = shader;
        canvas.DrawPath(path, paint);
        paint.Shader = null;
    }

    /// <summary>
    /// A sine wave closed below the bottom edge. The count of waves is that across the picture's
    /// width; a growing phase moves the hill to the left.
    /// </summary>
    protected void Hill(SKCanvas canvas, float top, float height, float waves, float phase, SKColor colour)
    {
        using var hill = new SKPathBuilder();
        hill.MoveTo(-20, Height + 20);
        for (var x = -20; x <= Width + 20; x += 20)
            hill.LineTo(x, top + height * MathF.Sin(phase + waves * MathF.Tau * x / Width));
        hill.LineTo(Width + 20, Height + 20);
        hill.Close();
        using var path = hill.Detach();
        canvas.DrawPath(path, Fill(colour));
    }

    /// <param name="flat">1 facing us, 0.3 lying on the floor.</param>
    protected void Ring(SKCanvas canvas, SKPoint at, float radius, SKColor colour, float flat = 1, float turn = 0)
    {
        // The line is half a radius wide and lies on the circle: a radius of 56 gives a ring from
        // 42 to 70.
        var state = canvas.Save();
        canvas.Translate(at);
        canvas.RotateDegrees(turn);
        canvas.Scale(1, flat);
        // A darker ring a little lower is drawn first and shows as the thickness.
        canvas.DrawCircle(0, radius * 0.13f, radius, Line(Mix(colour, Night, 0.55f), radius * 0.5f));
        canvas.DrawCircle(0, 0, radius, Line(colour, radius * 0.5f));
        // Takes the turn back, so that the light on a ring that faces us stays at the upper left.
        canvas.RotateDegrees(-turn);
        canvas.DrawArc(SKRect.Create(-radius * 1.07f, -radius * 1.07f, radius * 2.14f, radius * 2.14f), 200, 64, false, Line(SKColors.White.WithAlpha(190), radius * 0.11f));
        canvas.RestoreToCount(state);
    }

    /// <summary>Paper and stars thrown up from one place, gone after two seconds.</summary>
    protected void Confetti(SKCanvas canvas, SKPoint from, float seconds, ReadOnlySpan<SKColor> colours, int count = 70, float force = 1)
    {
        // Nothing is remembered between frames: each piece gets its way from its number and the
        // seconds, so equal arguments give the same picture.
        if (seconds is <= 0 or > 2)
            return;
        for (var i = 0; i < count; i++)
        {
            // Directions fan out over the upper half, as y grows downwards, and speeds run from
            // 320 to 940 times the force.
            var (angle, speed) = (-MathF.PI * (0.06f + 0.88f * (i * 0.618f % 1)), force * (320 + 620 * (i * 0.7548f % 1)));
            // The air slows the pieces: after one second they have gone 0.58 times their speed,
            // and they never get beyond 0.73 times. The fall is added below and grows with the
            // square of the time.
            var way = 0.06f + (1 - MathF.Exp(-1.5f * seconds)) / 1.5f;
            var state = canvas.Save();
            canvas.Translate(from.X + MathF.Cos(angle) * speed * way * 1.25f, from.Y + MathF.Sin(angle) * speed * way + 210 * seconds * seconds);
            canvas.RotateDegrees(i * 50 + seconds * 260);
            // The height swings through zero to negative values, which looks like paper turning
            // over.
            canvas.Scale(1, MathF.Cos(seconds * 8 + i));
            // Fades in over the first ninth of a second and out over the last half: at 1.75 s the
            // alpha is 127.
            var fill = Fill(colours[i % colours.Length].WithAlpha((byte)(255 * Math.Clamp(MathF.Min((2 - seconds) * 2, seconds * 9), 0, 1))));
            if (i % 3 == 0)
                canvas.DrawCircle(0, 0, 7, fill);
            else
                canvas.DrawRoundRect(-9, -6, 18, 12, 3, 3, fill);
            canvas.RestoreToCount(state);
        }
    }

    protected void Shade(SKCanvas canvas, SKColor colour, float strength)
    {
        if (strength > 0)
            canvas.DrawRect(-50, -50, Width + 100, Height + 100, Fill(colour.WithAlpha((byte)(255 * MathF.Min(1, strength)))));
    }

    /// <summary>
    /// Scales around a point that stays in place. The last shift acts first: with 640 and a scale
    /// of 2, 740 becomes 100, then 200, then 840.
    /// </summary>
    protected static void Zoom(SKCanvas canvas, SKPoint at, float scale)
    {
        canvas.Translate(at);
        canvas.Scale(scale);
        canvas.Translate(-at.X, -at.Y);
    }

    /// <summary>
    /// Part 0 is the top, 0.25 the right and 0.5 the bottom: clockwise, as y grows downwards.
    /// </summary>
    protected static SKPoint Around(SKPoint centre, float part, float distance) =>
        new(centre.X + distance * MathF.Cos((part - 0.25f) * MathF.Tau), centre.Y + distance * MathF.Sin((part - 0.25f) * MathF.Tau));

    /// <summary>
    /// The part has to lie between 0 and 1 for the bytes to hold. The alpha of both colours is
    /// dropped and the result is opaque.
    /// </summary>
    protected static SKColor Mix(SKColor from, SKColor to, float part) => new(
        (byte)(from.Red + (to.Red - from.Red) * part), (byte)(from.Green + (to.Green - from.Green) * part), (byte)(from.Blue + (to.Blue - from.Blue) * part));

    protected static SKPoint Along(SKPoint from, SKPoint to, float part) => new(from.X + (to.X - from.X) * part, from.Y + (to.Y - from.Y) * part);

    /// <summary>Soft at both ends.</summary>
    protected static float Ease(float part) => Math.Clamp(part, 0, 1) is var t ? t * t * (3 - 2 * t) : 0;

    /// <summary>Past its size and back.</summary>
    protected static float Pop(float seconds) => seconds <= 0 ? 0 : 1 - MathF.Exp(-seconds * 8) * MathF.Cos(seconds * 15);

    /// <summary>How flat somebody is who landed so long ago.</summary>
    protected static float Landed(float seconds) => seconds is <= 0 or > 1 ? 0 : 0.2f * MathF.Exp(-seconds * 9) * MathF.Cos(seconds * 20);
}

/// <summary>Six geniuses hop onto their rings, the rings rise and link, and we fly through them into the game.</summary>
sealed class StartOfGame(string assets) : Film
{
    /// <summary>
    /// The geniuses land from 0.4 s on, one every 0.2 s, the last at 1.4. The recipe below has the
    /// same moments written out as numbers, so a change here needs one there.
    /// </summary>
    const float First = 0.4f, Between = 0.2f, Rise = 1.75f, Linked = 2.7f, Dive = 3.9f;
    static readonly SKPoint Wreath = new(640, 192);

    /// <summary>
    /// Each greets at its own landing, and they cheer together just before the rings link.
    /// </summary>
    readonly Actor[] players = [.. new[] { "Pasko", "Mirelda", "Tamsk", "Fennick", "Zelvina", "Brastow" }
        .Select((name, i) => new Actor(assets, name, i + 1, (0, "Idle"), (First + i * Between, "Greeting"), (Linked - 0.1f, "Winning")))];

    public override float Length => 4.8f;
    /// <summary>
    /// The earliest note of the recipe stands at 0.4 s, too.
    /// </summary>
    public override float FirstNote => First;

    public override string Sound => """
        [Start] start big length 4.4 fade .7
        marimba 95: c4@.4+.4 d4@.6+.4 e4@.8+.4 g4@1+.4 a4@1.2+.4 c5@1.4+.6
        pizzicato 70: c3@.4 c3@.8 g3@1.2 c4@1.4
        harp 70: g4@1.75+.3 a4@1.88+.3 c5@2.01+.3 d5@2.14+.3 e5@2.27+.3 g5@2.4+.3 a5@2.53+.3
        slow-strings 65: g3+d4+g4@1.75+.95 c3+g3+e4+c5@2.7+1.7
        trumpet 75: g4@2.7+.15 c5@2.86+.15 e5@3.02+.4 a5@3.5+.2 g5@3.72+.8
        brass 65: c4+e4+g4@2.7+.5 f4+a4+c5@3.5+.2 c4+e4+g4@3.72+.8
        timpani 105: c3!@2.7+1 g2@3.5+.2 c3@3.72+1
        orchestra 50: crash??@2.7
        air: at 1.7 length 1 from 500 to 2600 level .1 swell .8
        air: at 3.8 length .95 from 400 to 3200 level .22 swell .6
        """;

    /// <summary>
    /// A shallow arc from x = 275 to 1005. The outer two stand at about y = 625, the middle ones at
    /// 609 and so a little farther back.
    /// </summary>
    static SKPoint Place(int i) => new(640 + (i - 2.5f) * 146, 628 - 20 * MathF.Cos((i - 2.5f) / 2.5f * 1.4f));

    protected override void Play(SKCanvas canvas, float time)
    {
        // Negative until the rings link; the dive runs from 0 at 3.9 s to 1 at the end. What
        // follows is drawn from back to front.
        var (since, dive) = (time - Linked, Ease((time - Dive) / (Length - Dive)));
        var lit = Ease(since / 0.4f);
        // Grows by 0.03 until the dive and by 1.3 during it, to 2.33 in all.
        Zoom(canvas, Wreath, 1 + 0.03f * Ease(time / Dive) + 1.3f * dive * dive);
        Sky(canvas, time, Wreath, Violet, 0.55f + 0.45f * lit);
        Beams(canvas, Wreath, time * 0.35f, new(0xb9, 0x9c, 0xff), 0.42f * lit);
        Hill(canvas, 520, 16, 0.9f, 0.4f, new(0x2a, 0x15, 0x6c));
        Hill(canvas, 566, 8, 0.5f, 1.2f, new(0x3b, 0x20, 0x8c));
        for (var i = 0; i < 6; i++)
            Stand(canvas, time, i);
        for (var i = 0; i < 6; i++)
        {
            // Ring i leaves the floor at 1.75 + 0.06 i and flies for 0.62 s. The last arrives at
            // 2.67, just in time for the link at 2.7. Until it leaves, Stand draws it.
            var flight = Ease((time - Rise - i * 0.06f) / 0.62f);
            if (flight <= 0)
                continue;
            // The wreath starts to turn when it is linked. It swells as it links and settles
            // again; lit begins at 0, so there is no jump at that moment.
            var target = Around(Wreath, i / 6f + 0.12f * MathF.Max(0, since), 76 * (1 + 0.25f * MathF.Exp(-MathF.Max(0, since) * 6) * lit));
            var at = Along(Place(i), target, flight);
            // Bends the way outwards by up to 90 units in mid-flight, to the left for the left
            // three.
            at.X += 90 * MathF.Sin(flight * MathF.PI) * (i < 3 ? -1 : 1);
            Glow(canvas, at, 95, Rings[i], 0.5f * MathF.Sin(flight * MathF.PI) + 0.15f);
            var state = canvas.Save();
            // The rings are nearer to us than the sky: they pass first.
            Zoom(canvas, Wreath, 1 + 11 * dive * dive * dive);
            // The ring stands up from the floor and shrinks from 56 to 36 on its way.
            Ring(canvas, at, 56 - 20 * flight, Rings[i], 0.3f + 0.7f * flight);
            canvas.RestoreToCount(state);
        }
        Glow(canvas, Wreath, 430, Cream, since < 0 ? 0 : 0.95f * MathF.Exp(-since * 5));
        Confetti(canvas, Wreath, since, Rings);
        Glow(canvas, Wreath, 600, new(0xc8, 0xb0, 0xff), 0.9f * dive);
        // Without this the zoom would apply to the shade as well. It darkens from 4.44 to 4.77 s,
        // so the last frame is practically night.
        canvas.ResetMatrix();
        Shade(canvas, Night, Ease((time - Length + 0.36f) / 0.33f));
    }

    void Stand(SKCanvas canvas, float time, int i)
    {
        // Negative as long as this one has not landed.
        var (at, since) = (Place(i), time - First - i * Between);
        canvas.DrawOval(at.X, at.Y + 12, 74, 24, Fill(new(0x1a, 0x0b, 0x4c)));
        canvas.DrawOval(at.X, at.Y, 74, 24, Fill(Mix(Rings[i], new(0x3b, 0x20, 0x8c), 0.45f)));
        if (time < Rise + i * 0.06f)
            Ring(canvas, at, 56, Rings[i], 0.3f);
        Glow(canvas, at, 150, Rings[i], since < 0 ? 0 : 0.7f * MathF.Exp(-since * 5));
        // Is 1 until 0.4 s before the landing and 0 from then on. Squared, it puts the figure 720
        // units up at first and 180 units up halfway.
        var fall = Math.Clamp(-since / 0.4f, 0, 1);
        if (fall < 1)
            players[i].Draw(canvas, time, new(at.X, at.Y + 4 - 720 * fall * fall), 0.262f, Landed(since));
    }
}

/// <summary>A spark writes a question mark into the dark while the lights go up. Timed to the sound that its screen plays.</summary>
sealed class GoldenIntro(string assets) : Film
{
    /// <summary>
    /// When the finished mark appears. There is no recipe here, so the video is silent and this
    /// time has to match what the screen plays.
    /// </summary>
    const float Shown = 6.1f;
    static readonly SKPoint Middle = new(640, 300);
    static readonly float[] Lights = [1.3f, 2.9f, 4.5f];
    /// <summary>
    /// The curve without the dot, in coordinates around Middle. Mark draws it in parts at first and
    /// then whole.
    /// </summary>
    static readonly SKPath Hook = SKPath.ParseSvgPathData("M-88 -84C-88 -150 -46 -184 4 -184C60 -184 98 -146 98 -96C98 -24 4 -20 4 58")!;

    /// <summary>
    /// The watchers i and i + 3 share a light and start to think 0.2 s after it goes up.
    /// </summary>
    readonly Actor[] watchers = [.. new[] { "Quenby", "Ashlow", "Lunor", "Renwy", "Tamsk", "Pasko" }
        .Select((name, i) => new Actor(assets, name, i + 1, (0, "Idle"), (Lights[i % 3] + 0.2f, "Thinking1"), (Shown, "Winning")))];

    public override float Length => 8.1f;

    protected override void Play(SKCanvas canvas, float time)
    {
        var since = time - Shown;
        var lit = Ease(since / 0.3f);
        // The part of the curve that is written: from 0 at 0.5 s to 1 at 6.0, a tenth of a second
        // before the mark appears.
        var written = Math.Clamp((time - 0.5f) / (Shown - 0.6f), 0, 1);
        Zoom(canvas, Middle, 1 + 0.05f * Ease(time / Shown) - 0.05f * lit);
        Sky(canvas, time, Middle, Mix(new(0x3a, 0x1d, 0x78), new(0xb0, 0x5a, 0x12), lit), 0.25f + 0.35f * written + 0.4f * lit);
        Beams(canvas, Middle, time * 0.3f, Gold, 0.55f * lit, 16);
        Glow(canvas, Middle, 420, Amber, 0.3f * written * written);
        Hill(canvas, 572, 12, 0.5f, 0.9f, Mix(new(0x16, 0x0a, 0x40), new(0x6e, 0x30, 0x1c), lit));

        for (var i = 0; i < watchers.Length; i++)
        {
            // Two by two, from the outside in.
            var pair = i % 3;
            // The pairs stand 374, 270 and 166 units from the middle, the first three watchers on
            // the left.
            var x = 640 + (i < 3 ? -1 : 1) * (374 - pair * 104);
            var light = Ease((time - Lights[pair]) / 0.5f);
            // The spotlights give way to the light of the whole stage.
            if (light > 0 && lit < 1)
                Spot(canvas, x, 622, 0.5f * light * (1 - lit));
            canvas.DrawOval(x, 624, 70, 15, Fill(new SKColor(0x0a, 0x03, 0x22, 130)));
            // A watcher is a mere shape at first, 0.45 dark in the spotlight, and fully lit once
            // the mark shines.
            watchers[i].Draw(canvas, time, new(x, 624), 0.256f, dark: MathF.Min(1 - 0.55f * light, 1 - lit));
        }
        Mark(canvas, time, written, since);
        Glow(canvas, Middle, 760, Cream, since < 0 ? 0 : MathF.Exp(-since * 4));
        Confetti(canvas, new(640, 380), since, [Gold, Cream, Amber, SKColors.White], 100, 1.25f);
    }

    void Spot(SKCanvas canvas, float x, float ground, float strength)
    {
        using var light = SKShader.CreateLinearGradient(new(0, 0), new(0, ground), [Cream.WithAlpha((byte)(150 * strength)), Cream.WithAlpha((byte)(40 * strength))], SKShaderTileMode.Clamp);
        using var cone = new SKPathBuilder();
        // The lamp hangs a fifth nearer to the middle than the watcher, so the cone slants: for x
        // = 266 it is at about 341.
        var lamp = 640 + (x - 640) * 0.8f;
        cone.MoveTo(lamp - 12, -40);
        cone.LineTo(x - 74, ground);
        cone.LineTo(x + 74, ground);
        cone.LineTo(lamp + 12, -40);
        cone.Close();
        using var path = cone.Detach();
        var fill = Fill(SKColors.White);
        // Set after Fill, which clears it, and gone again with the Fill of the light on the floor.
        fill.Shader = light;
        canvas.DrawPath(path, fill);
        canvas.DrawOval(x, ground, 74, 16, Fill(Cream.WithAlpha((byte)(90 * strength))));
    }

    void Mark(SKCanvas canvas, float time, float written, float since)
    {
        var state = canvas.Save();
        canvas.Translate(Middle.X, Middle.Y);
        canvas.Scale(0.93f);
        // Two pictures in one method: the growing thread with its spark, then the whole golden
        // mark.
        if (since < 0)
        {
            using var measure = new SKPathMeasure(Hook);
            using var segment = new SKPathBuilder();
            // Cuts out the curve from its start to the written length. Three lines over one
            // another, each thinner and lighter than the last, make it glow.
            measure.GetSegment(0, measure.Length * written, segment, true);
            using var thread = segment.Detach();
            canvas.DrawPath(thread, Line(Amber.WithAlpha(60), 30));
            canvas.DrawPath(thread, Line(Gold.WithAlpha(130), 14));
            canvas.DrawPath(thread, Line(Cream, 5));
            var spark = measure.GetPosition(measure.Length * written);
            Glow(canvas, spark, 90 + 12 * MathF.Sin(time * 19), Gold, Ease(time / 0.5f));
            Glow(canvas, spark, 26, SKColors.White, Ease(time / 0.5f));
            for (var i = 0; i < 16; i++)
            {
                // Embers fall from where the spark has been.
                var age = (time * 0.9f + i / 16f) % 1;
                // An ember starts where the spark was up to 0.16 of the curve ago, but not before
                // its beginning. As it ages from 0 to 1 it falls 110 units and shrinks to nothing.
                var origin = measure.GetPosition(measure.Length * MathF.Max(0, written - age * 0.16f));
                canvas.DrawCircle(origin.X + 22 * MathF.Sin(i * 2.4f) * age, origin.Y + 110 * age * age, 3.4f * (1 - age), Fill(Gold.WithAlpha((byte)(230 * (1 - age)))));
            }
        }
        else
        {
            // The small lead gives the mark about 0.4 of its size in its first moment instead of
            // none.
            canvas.Scale(Pop(since + 0.04f) * (1 + 0.015f * MathF.Sin(since * 5)));
            canvas.RotateDegrees(4 * MathF.Sin(since * 3) * MathF.Exp(-since));
            using var gold = SKShader.CreateLinearGradient(new(0, -230), new(0, 170), [new(0xff, 0xf0, 0x9a), Gold, new(0xf0, 0x98, 0x14)], SKShaderTileMode.Clamp);
            // Three layers: a shadow 16 units lower, a dark body, and a face 26 units narrower,
            // which leaves a rim of 13 on each side.
            foreach (var (down, width, colour) in new[] { (16f, 98f, new SKColor(0x4a, 0x1c, 0x05)), (0, 98, new SKColor(0x6b, 0x2c, 0x06)), (0, 72, SKColors.White) })
            {
                canvas.Translate(0, down);
                var line = Line(colour, width);
                // Only the narrow layer gets the gold; its white is just the ground for the
                // shader.
                line.Shader = width < 90 ? gold : null;
                canvas.DrawPath(Hook, line);
                // A line of almost no length with round ends is a disc as wide as the line, so the
                // dot matches the curve in each layer.
                canvas.DrawLine(4, 146, 4, 146.1f, line);
                canvas.Translate(0, -down);
            }
            canvas.DrawArc(SKRect.Create(-92, -196, 190, 190), 196, 70, false, Line(SKColors.White.WithAlpha(200), 11));
        }
        canvas.RestoreToCount(state);
    }
}

/// <summary>Everybody cheers behind the place where the screen lays the prize. Timed to the sound that it plays; the last picture stays.</summary>
sealed class GoldenWin(string assets) : Film
{
    /// <summary>
    /// The moment of the second flash and the large confetti, set to the sound of the screen.
    /// </summary>
    const float Peak = 2.1f;
    static readonly SKPoint Middle = new(640, 300);
    /// <summary>
    /// Gives each place its turn to come up: the fourth from the left is first, the second follows,
    /// and the one on the right is last.
    /// </summary>
    static readonly int[] Order = [2, 1, 3, 0, 4];

    readonly Actor[] crowd = [.. new[] { "Zelvina", "Fennick", "Mirelda", "Tamsk", "Brastow" }
        .Select((name, i) => new Actor(assets, name, i + 1, (0, "Winning"), (4.1f, "Idle")))];

    public override float Length => 5;

    protected override void Play(SKCanvas canvas, float time)
    {
        var (dawn, since) = (Ease(time / 0.35f), time - Peak);
        Sky(canvas, time, Middle, new(0xc4, 0x68, 0x14), 0.4f + 0.6f * dawn);
        Beams(canvas, Middle, time * 0.4f, Gold, 0.6f * dawn, 16);
        Glow(canvas, Middle, 520, Gold, 0.35f * dawn);
        for (var i = 0; i < 5; i++)
        {
            // The first is already on the way when the film begins, and the last is up at about
            // 0.8 s.
            var up = Ease((time + 0.1f - Order[i] * 0.14f) / 0.35f);
            crowd[i].Draw(canvas, time, new(640 + (i - 2) * 184, 346 + 420 * (1 - up)), 0.285f);
        }
        // Drawn after the crowd, whose feet are at 346, so the hill hides them. The cream one
        // shows as a bright edge above the other.
        Hill(canvas, 344, 6, 0.5f, 0.75f, Cream);
        Hill(canvas, 352, 6, 0.5f, 0.75f, new(0xe0, 0x8c, 0x1a));
        using (var shade = SKShader.CreateLinearGradient(new(0, 360), new(0, Height), [new(0x5a, 0x24, 0x10, 0), new(0x5a, 0x24, 0x10, 235)], SKShaderTileMode.Clamp))
        {
            var fill = Fill(SKColors.White);
            fill.Shader = shade;
            canvas.DrawRect(0, 360, Width, Height - 360, fill);
        }
        // One flash fades from the start, the other is added at the peak.
        Glow(canvas, Middle, 900, Cream, 0.9f * MathF.Exp(-time * 4) + (since < 0 ? 0 : 0.5f * MathF.Exp(-since * 4)));
        // Each of the two places throws twice, first a little and then, at the peak, more and
        // higher.
        foreach (var x in new[] { 250, 1030 })
        {
            Confetti(canvas, new(x, 500), time - 0.42f, [Gold, Cream, Amber, SKColors.White], 50);
            Confetti(canvas, new(x, 500), since, [Gold, Cream, .. Rings], 90, 1.2f);
        }
    }
}

/// <summary>The game's box shakes, bursts open, and out comes all that an evening needs.</summary>
sealed class GameSetup(string assets) : Film
{
    /// <summary>
    /// The box opens at 1.15 s, where the recipe has its main chord. Floor is the height at which
    /// the box stands.
    /// </summary>
    const float Open = 1.15f, Floor = 610;
    static readonly SKPoint Mouth = new(640, 420);

    readonly Actor host = new(assets, "Tamsk", 2, (0, "Idle"), (Open, "Winning"));

    public override float Length => 3.3f;
    /// <summary>
    /// The recipe's first drum stands at 0.15 s, with the first knock.
    /// </summary>
    public override float FirstNote => 0.15f;

    public override string Sound => """
        [Setup] setup big length 3.15 fade .6
        orchestra 45: low-tom@.15 mid-tom@.27 low-tom@.6 mid-tom@.7 high-tom@.8
        pizzicato 80: g3@.15 g3@.27 g3@.6 a3@.7 b3@.8
        marimba 95: g4@1.15+.2 c5@1.3+.2 e5@1.45+.3 a5@1.8+.2 g5@2.05+.9
        harp 70: c4@1.15 e4@1.2 g4@1.25 c5@1.3 e5@1.35 g5@1.4 c6@1.45+.8
        slow-strings 55: c3+g3+e4+c5@1.15+.6 f3+c4+a4@1.8+.25 c3+g3+e4+c5@2.05+1
        timpani 90: c3!@1.15+.8 c3@2.05+.8
        air: at 1.1 length .6 from 600 to 3000 level .2 swell .2
        """;

    protected override void Play(SKCanvas canvas, float time)
    {
        var since = time - Open;
        var lit = Ease(since / 0.3f);
        Sky(canvas, time, new(640, 330), Violet, 0.6f + 0.4f * lit);
        Beams(canvas, Mouth, time * 0.3f, new(0xd6, 0xc0, 0xff), 0.5f * lit);
        Hill(canvas, 556, 6, 0.5f, 1, new(0x33, 0x1a, 0x7c));
        Glow(canvas, Mouth, 380, Cream, 0.55f * lit);

        // The second round of knocks is 1.6 times as strong. The first is over at 0.47 s and the
        // second starts at 0.6, so they do not overlap.
        var knock = time < Open ? MathF.Max(Knock(time - 0.15f), 1.6f * Knock(time - 0.6f)) : 0;
        canvas.DrawOval(640, Floor + 4, 236 - 30 * knock, 22, Fill(new SKColor(0x12, 0x06, 0x36, 150)));
        var state = canvas.Save();
        canvas.Translate(640, Floor - 26 * knock);
        canvas.RotateDegrees(3.2f * knock * MathF.Sin(time * 40));
        // The box is pressed down in the last 0.16 s before it opens and then springs back. Both
        // formulas give 0.09 at the opening, so they join without a jump.
        var press = since < 0 ? 0.09f * Ease((time - Open + 0.16f) / 0.16f) : 0.09f * MathF.Exp(-since * 8) * MathF.Cos(since * 22);
        canvas.Scale(1 + press, 1 - press);
        // The inside of the box comes first, then the host, then the front: so he rises out of it
        // and not from behind.
        canvas.DrawRoundRect(-196, -186, 392, 60, 14, 14, Fill(new(0x1a, 0x0b, 0x4c)));
        canvas.RestoreToCount(state);

        // Before the opening the host is drawn far below the picture, which keeps his clock going
        // without showing him.
        if (since > 0)
        {
            Lid(canvas, since);
            Confetti(canvas, Mouth, since, Rings, 90, 1.15f);
            Things(canvas, since);
            state = canvas.Save();
            // Cuts the host off at y = 570, which lies behind the front of the box, so that he
            // does not show below it.
            canvas.ClipRect(new(0, -50, Width, Floor - 40));
            // Rises from y = 910, quickly at first, to 546.
            host.Draw(canvas, time, new(640, Floor - 30 + 330 * MathF.Exp(-since * 9) - 34 * Ease(since * 3)), 0.41f);
            canvas.RestoreToCount(state);
        }
        else
            host.Draw(canvas, time, new(640, 2000), 0.43f);

        // The same movement as for the inside, taken up again because what flies about in between
        // is placed in picture coordinates. Both have to be changed together.
        state = canvas.Save();
        canvas.Translate(640, Floor - 26 * knock);
        canvas.RotateDegrees(3.2f * knock * MathF.Sin(time * 40));
        canvas.Scale(1 + press, 1 - press);
        Front(canvas);
        // As long as it is closed, the lid shakes with the box.
        if (since <= 0)
            Lid(canvas, 0);
        canvas.RestoreToCount(state);
        Glow(canvas, Mouth, 520, Cream, since < 0 ? 0 : 0.9f * MathF.Exp(-since * 6));
    }

    /// <summary>
    /// Two hops of 0.16 s each, and 0 before and after them.
    /// </summary>
    static float Knock(float since) => since is > 0 and < 0.32f ? MathF.Abs(MathF.Sin(since / 0.16f * MathF.PI)) : 0;

    void Front(SKCanvas canvas)
    {
        using var side = SKShader.CreateLinearGradient(new(0, -160), new(0, 0), [new(0x8a, 0x5c, 0xf6), new(0x5a, 0x30, 0xc4)], SKShaderTileMode.Clamp);
        var fill = Fill(SKColors.White);
        fill.Shader = side;
        canvas.DrawRoundRect(-200, -160, 400, 160, 20, 20, fill);
        for (var i = 0; i < 6; i++)
            Ring(canvas, Around(new(0, -72), i / 6f, 34), 17, Rings[i]);
    }

    void Lid(SKCanvas canvas, float since)
    {
        // With 0 the lid is drawn in the coordinates of the box. Later it flies by itself, up and
        // to the right: after half a second it is at y = -115, above the picture.
        var state = canvas.Save();
        if (since > 0)
        {
            canvas.Translate(640 + 560 * since, Floor - 1900 * since + 900 * since * since);
            canvas.RotateDegrees(300 * since);
        }
        canvas.DrawRoundRect(-214, -204, 428, 62, 18, 18, Fill(new(0x3c, 0x1c, 0x92)));
        canvas.DrawRoundRect(-214, -210, 428, 60, 18, 18, Fill(new(0xa4, 0x7c, 0xff)));
        canvas.DrawRoundRect(-196, -203, 392, 10, 5, 5, Fill(SKColors.White.WithAlpha(110)));
        canvas.RestoreToCount(state);
    }

    /// <summary>Rings, dice and question cards, which float round the one who brings them.</summary>
    void Things(SKCanvas canvas, float since)
    {
        for (var i = 0; i < 8; i++)
        {
            // From 0 at the mouth of the box to 1 in place, with a start that is up to 0.1 s later
            // for some.
            var way = 1 - MathF.Exp(-MathF.Max(0, since - i % 3 * 0.05f) * 4.2f);
            // Four on each side: the middle is the host's.
            var angle = -MathF.PI * (0.03f + 0.115f * i + (i < 4 ? 0 : 0.135f));
            // The places lie on half an ellipse with a gap in the middle, every other one 50 units
            // higher at most. Each thing also bobs by 9 units in its own time.
            var at = new SKPoint(640 + 395 * MathF.Cos(angle) * way, Mouth.Y + (262 + i % 2 * 50) * MathF.Sin(angle) * way + 9 * MathF.Sin(since * 3 + i * 1.7f) + 20 * way);
            var state = canvas.Save();
            canvas.Translate(at);
            canvas.Scale(0.2f + 0.8f * way);
            canvas.RotateDegrees(-260 * (1 - way) + 8 * MathF.Sin(since * 2.4f + i * 2));
            // By the remainder of 3: the things 1, 4 and 7 are dice, 2 and 5 cards, and 0, 3 and 6
            // rings in three different colours.
            if (i % 3 == 1)
                Die(canvas, i);
            else if (i % 3 == 2)
                Card(canvas, Rings[i * 2 % 6]);
            else
                Ring(canvas, default, 32, Rings[i / 3 * 2]);
            canvas.RestoreToCount(state);
        }
    }

    void Die(SKCanvas canvas, int pips)
    {
        // A darker copy 6 units lower gives the die its thickness; the card is made in the same
        // way.
        canvas.DrawRoundRect(-33, -27, 66, 66, 16, 16, Fill(new(0xb8, 0xa4, 0xea)));
        canvas.DrawRoundRect(-33, -33, 66, 66, 16, 16, Fill(SKColors.White));
        // An even number gives four pips, an odd one three.
        foreach (var (x, y) in pips % 2 == 0 ? [(-15, -15), (15, 15), (15, -15), (-15, 15)] : new[] { (-15, -15), (0, 0), (15, 15) })
            canvas.DrawCircle(x, y, 6.4f, Fill(new(0x4a, 0x2b, 0xa8)));
    }

    void Card(SKCanvas canvas, SKColor colour)
    {
        canvas.DrawRoundRect(-30, -37, 60, 82, 11, 11, Fill(new(0xc9, 0xb6, 0xf0)));
        canvas.DrawRoundRect(-30, -41, 60, 82, 11, 11, Fill(new(0xff, 0xfb, 0xf0)));
        canvas.DrawRoundRect(-22, -33, 44, 30, 7, 7, Fill(colour));
        canvas.DrawRoundRect(-20, 8, 40, 6, 3, 3, Fill(new(0xc9, 0xb6, 0xf0)));
        canvas.DrawRoundRect(-20, 21, 26, 6, 3, 3, Fill(new(0xc9, 0xb6, 0xf0)));
    }
}

/// <summary>A star falls on a quiet night. Ten clever heads wake up one by one, follow it, and find the game.</summary>
sealed class Story(string assets) : Film
{
    /// <summary>
    /// A bar is four beats at 112 a minute, 2.14 s. The star has fallen at 2 s, eight bars later,
    /// at 19.14, everybody has met, and the gathering starts two bars before that. The music and
    /// the last chord hang on these values.
    /// </summary>
    const float Fallen = 2, Bar = 60 / 112f * 4, Met = Fallen + 8 * Bar, Gathering = Met - 2 * Bar;
    /// <summary>
    /// What is left between fall and gathering is shared among the ten: 1.26 s for each head.
    /// </summary>
    const float Each = (Gathering - Fallen - 0.3f) / 10, Apart = 400, Ground = 596;
    static readonly SKPoint Middle = new(640, 222);
    static readonly string[] Names = ["Tamsk", "Ashlow", "Mirelda", "Fennick", "Quenby", "Pasko", "Zelvina", "Lunor", "Renwy", "Brastow"];

    /// <summary>
    /// Separate from the guests, although the figures are the same: both scenes are drawn while one
    /// fades into the other, and each actor has a clock and cues of its own.
    /// </summary>
    readonly Actor[] walkers = [.. Names.Select((name, i) => new Actor(assets, name, i + 1, (0, "Idle"), (Woken(i), "Selected1")))];
    readonly Actor[] guests = [.. Names.Select((name, i) => new Actor(assets, name, i + 3, (0, "Idle"), (Gathering + 0.8f, "HappyLoop"), (Met, "Winning"), (Met + 3.4f, "HappyLoop")))];
    readonly SKImage logo = SKImage.FromEncodedData(Path.Combine(assets, "logo.png"));

    public override float Length => Met + 4.6f;
    public override string Music => "music/start-screen.ogg";
    public override float MusicStart => Fallen;
    /// <summary>
    /// The music ends where the recipe sets its chord, so one takes over from the other.
    /// </summary>
    public override float MusicEnd => Met;

    // Eight bars of the home's music lead to the last chord here.
    public override string Sound => $"""
        [Story] story big length {Length:0.00} fade 1.2
        music-box 80: g5@0.02+.5 c6@.4+.5 e6@.8+.5 d6@1.3+.7
        slow-strings 45: c4+g4@0.02+2 c3+g3+e4+c5@{Met:0.00}+3.6
        harp 75: c4@{Met:0.00} e4@{Met + 0.07f:0.00} g4@{Met + 0.14f:0.00} c5@{Met + 0.21f:0.00} e5@{Met + 0.28f:0.00} g5@{Met + 0.35f:0.00} c6@{Met + 0.42f:0.00}+1
        brass 65: c4+e4+g4@{Met:0.00}+2
        trumpet 70: g4@{Met:0.00}+.2 c5@{Met + 0.27f:0.00}+.2 e5@{Met + 0.54f:0.00}+.5 a5@{Met + 1.07f:0.00}+.5 g5@{Met + 1.6f:0.00}+1.6
        timpani 100: c3!@{Met:0.00}+1.4 c3@{Met + 1.6f:0.00}+1.4
        orchestra 50: crash??@{Met:0.00}
        """;

    static float Woken(int i) => Fallen + i * Each;

    protected override void Play(SKCanvas canvas, float time)
    {
        // Fades from 0 at 14.5 s to 1 at 15.2. The walk is drawn underneath until the new scene
        // covers it.
        var gather = Ease((time - Gathering + 0.35f) / 0.7f);
        if (gather < 1)
            Walk(canvas, time);
        if (gather > 0)
        {
            using var fade = new SKPaint { Color = SKColors.White.WithAlpha((byte)(255 * gather)) };
            // The layer fades the finished scene as one picture. Faded one by one, its shapes
            // would show through each other.
            canvas.SaveLayer(fade);
            Gather(canvas, time);
            canvas.Restore();
        }
        Shade(canvas, Night, MathF.Max(1 - Ease(time / 0.6f), Ease((time - Length + 0.5f) / 0.45f)));
    }

    void Walk(SKCanvas canvas, float time)
    {
        // The number of heads already passed. The limit of 9.4 lies within the rest before the
        // next move, so the view stays at the tenth.
        var step = Math.Clamp((time - Fallen) / Each, 0, 9.4f);
        // Rests a moment before each of them.
        var travelled = ((int)step + Ease((step - (int)step - 0.45f) / 0.55f)) * Apart;
        Sky(canvas, time, new(900, 200), Violet, 0.8f);
        // What is far away moves less: the moon 0.02 of the way, the houses 0.55, the walkers the
        // whole of it.
        Moon(canvas, new(1000 - travelled * 0.02f, 150));
        // A hill is moved by its phase. Divided by its waves and 2π / 1280, that gives about 0.09
        // of the way here, 0.22 for the next and all of it for the ground in front, which so keeps
        // pace with the walkers.
        Hill(canvas, 430, 40, 1.3f, 0.4f + travelled * 0.0006f, new(0x22, 0x11, 0x5c));
        Hill(canvas, 500, 26, 1.7f, 2 + travelled * 0.0018f, new(0x2c, 0x17, 0x72));
        for (var i = -1; i < 12; i++)
            House(canvas, 420 + i * 330 - travelled * 0.55f, 540, i + 1, Ease((time - Woken(Math.Clamp(i, 0, 9))) / 0.3f));
        Hill(canvas, 570, 7, 1, travelled * 0.0049f, new(0x3b, 0x20, 0x8c));

        var star = Star(time, travelled);
        for (var i = 0; i < 10; i++)
        {
            // Walker i is in the middle once the view has gone i × 400 units.
            var x = 640 + i * Apart - travelled;
            if (x is < -200 or > Width + 200)
            {
                // Far outside the picture, just to keep the clock going; otherwise many steps
                // would have to be made up when the walker comes into view.
                walkers[i].Draw(canvas, time, new(-3000, 0), 0.1f);
                continue;
            }
            // The light goes up a little before the head wakes.
            var light = Ease((time - Woken(i) + 0.15f) / 0.35f);
            Glow(canvas, new(x, Ground - 180), 330, Rings[i % 6], 0.34f * light);
            canvas.DrawOval(x, Ground + 30, 108, 20, Fill(new SKColor(0x12, 0x06, 0x36, 140)));
            walkers[i].Draw(canvas, time, new(x, Ground + 30), 0.43f, dark: 1 - light);
        }
        // A tail of twelve earlier places of the star, the oldest, smallest and faintest first.
        // They use the present position of the view, so the tail does not drift with it.
        for (var i = 12; i > 0; i--)
            Glow(canvas, Star(time - i * 0.022f, travelled), 34 - i * 2, Gold, 0.4f - i * 0.03f);
        Glow(canvas, star, 120, Gold, 0.8f);
        Glow(canvas, star, 34, SKColors.White, 1);
    }

    /// <summary>It falls out of the sky, and then hops ahead from head to head.</summary>
    static SKPoint Star(float time, float travelled)
    {
        // A straight fall from half a second on. It ends at the point where the first hop begins,
        // so the two join.
        if (time < Fallen)
            return Along(new(60, -90), new(640, 96), MathF.Max(0, time - 0.5f) / (Fallen - 0.5f));
        var step = (time - Fallen) / Each;
        // The star hops between 0.3 and 0.8 of a step, while the view sets out at 0.45: it leads
        // the way. Its step has no limit, so it hops on past the tenth head.
        var part = Ease((step - (int)step - 0.3f) / 0.5f);
        return new(640 + ((int)step + part) * Apart - travelled, 96 - 54 * MathF.Sin(part * MathF.PI));
    }

    void Moon(SKCanvas canvas, SKPoint at)
    {
        Glow(canvas, at, 190, new(0xd9, 0xcc, 0xff), 0.4f);
        canvas.DrawCircle(at, 52, Fill(new(0xf4, 0xec, 0xff)));
        canvas.DrawCircle(at.X - 16, at.Y - 10, 10, Fill(new(0xdd, 0xd0, 0xf8)));
        canvas.DrawCircle(at.X + 18, at.Y + 14, 14, Fill(new(0xdd, 0xd0, 0xf8)));
    }

    void House(SKCanvas canvas, float x, float ground, int kind, float light)
    {
        if (x is < -160 or > Width + 160)
            return;
        // Widths and heights come from the number of the house, so they vary but stay the same
        // from frame to frame: house 1 is 121 high, house 2 is 108.
        var (half, high) = (48 + kind % 3 * 12, 84 + kind * 37 % 50);
        using var roof = new SKPathBuilder();
        roof.MoveTo(x - half - 14, ground - high);
        roof.LineTo(x, ground - high - 56 - kind % 2 * 20);
        roof.LineTo(x + half + 14, ground - high);
        roof.Close();
        using var path = roof.Detach();
        canvas.DrawRect(x - half, ground - high - 2, 2 * half, high + 60, Fill(new(0x26, 0x13, 0x66)));
        canvas.DrawPath(path, Fill(new(0x1c, 0x0d, 0x50)));
        var window = new SKPoint(x, ground - high * 0.56f);
        Glow(canvas, window, 90, Gold, 0.45f * light);
        // The window turns from dark to warm yellow with the light of its walker.
        canvas.DrawRoundRect(x - 17, window.Y - 20, 34, 40, 8, 8, Fill(Mix(new(0x16, 0x0a, 0x40), new(0xff, 0xd8, 0x6a), light)));
        canvas.DrawLine(x, window.Y - 18, x, window.Y + 18, Line(new(0x26, 0x13, 0x66), 4));
    }

    void Gather(SKCanvas canvas, float time)
    {
        var since = time - Met;
        var lit = Ease(since / 0.4f);
        Sky(canvas, time, Middle, Violet, 0.75f + 0.25f * lit);
        Beams(canvas, Middle, time * 0.25f, new(0xb9, 0x9c, 0xff), 0.1f + 0.4f * lit);
        Hill(canvas, 500, 14, 0.6f, 0.4f, new(0x2a, 0x15, 0x6c));
        Hill(canvas, 556, 8, 0.5f, 1.2f, new(0x3b, 0x20, 0x8c));
        // The even ones stand behind, and the odd ones are drawn after them, lower and slightly
        // larger.
        for (var row = 0; row < 2; row++)
            for (var i = row; i < 10; i += 2)
            {
                // They run in from both sides, the back row first.
                var home = 640 + (i - 4.5f) * 94;
                // The part of the way that is still to go, 1 at first. The front row sets out a
                // quarter of a second later.
                var left = 1 - Ease((time - Gathering + 0.3f - row * 0.25f) / 1.1f);
                // The hops depend on the way, not on the time, so they end with it; over the last
                // quarter they get lower.
                var hop = MathF.Abs(MathF.Sin(left * 14)) * 24 * MathF.Min(1, left * 4);
                var feet = new SKPoint(home + (i < 5 ? -700 : 700) * left, 602 + row * 46);
                canvas.DrawOval(feet.X, feet.Y, 60, 12, Fill(new SKColor(0x12, 0x06, 0x36, 110)));
                // The hop lifts the figure alone. Its shadow stays on the ground.
                guests[i].Draw(canvas, time, new(feet.X, feet.Y - hop), 0.222f + row * 0.02f);
            }
        // The rings stay a tenth of a second longer than the meeting, hidden in the flash, and the
        // logo takes their place.
        for (var i = 0; i < 6 && since < 0.1f; i++)
        {
            // The rings come in one after another; the last is in its place 2.6 s after the
            // gathering starts, well before they close in.
            var arrived = Ease((time - Gathering - 0.6f - i * 0.18f) / 1.1f);
            var closing = Ease((since + 0.75f) / 0.75f);
            // The circle keeps turning and narrows from 96 to 62 in the last 0.75 s.
            var at = Along(new(140 + i * 200, -90), Around(Middle, i / 6f + time * 0.12f, 96 - 34 * closing), arrived);
            Glow(canvas, at, 90, Rings[i], 0.35f);
            Ring(canvas, at, 36, Rings[i]);
        }
        // Grows to 0.6 before the meeting, leaps to 1 with it and then fades, which covers the
        // change from rings to logo.
        Glow(canvas, Middle, 520, Cream, since < 0 ? 0.6f * Ease((since + 0.3f) / 0.3f) : MathF.Exp(-since * 3.5f));
        Confetti(canvas, Middle, since, Rings, 110, 1.2f);
        Confetti(canvas, Middle, since - 1.6f, Rings, 60, 1.2f);
        if (since <= 0)
            return;
        var state = canvas.Save();
        canvas.Translate(Middle);
        // Springs up to its size and then breathes by one per cent.
        canvas.Scale(Pop(since) * (1 + 0.01f * MathF.Sin(since * 3)));
        canvas.DrawImage(logo, SKRect.Create(-217, -155, 434, 310), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), Fill(SKColors.White));
        canvas.RestoreToCount(state);
    }
}
