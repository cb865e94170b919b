/*
 * Loads each figure file beside the script, leaving out common.json, and writes two PNG files for
 * it. The first holds the part named Head, fitted to a square; the second is a sheet with a row
 * for each clip and six moments across. Save makes the surface and the file, and the callback
 * passed to it does the drawing.
 */
#:project ../../src/Quillory.Engine/Quillory.Engine.csproj
#:property PublishAot=false

// Draws the heads for the badges from the figures, and sheets to look at after a change.
using System.Runtime.CompilerServices;
using Quillory.Engine.Drawing;
using SkiaSharp;

const int HeadSize = 512;
string[] clips = ["Idle", "Selected1", "Winning", "Losing1", "Thinking1", "CorrectAnswer", "WrongAnswer", "HappyLoop", "Instructions"];

var here = Path.GetDirectoryName(Here())!;
var sheets = Directory.CreateDirectory(Path.Combine(here, "../../artifacts/geniuses")).FullName;
foreach (var file in Directory.GetFiles(here, "*.json").Where(file => !file.EndsWith("common.json")))
{
    var name = Path.GetFileNameWithoutExtension(file);
    var figure = Figure.Load(file);
    Save(Path.Combine(here, "heads", name.ToLowerInvariant() + ".png"), HeadSize, HeadSize, canvas =>
    {
        var player = new FigurePlayer(figure);
        var box = player.PartBounds("Head");
        canvas.Translate(HeadSize / 2f, HeadSize / 2f);
        // The longer side becomes 496 pixels, so 8 stay free at each end. Canvas steps act on a
        // point in reverse: the box's middle goes to zero, is scaled, then moves to the centre.
        canvas.Scale((HeadSize - 16) / Math.Max(box.Width, box.Height));
        canvas.Translate(-box.MidX, -box.MidY);
        player.DrawPart(canvas, "Head");
    });
    Save(Path.Combine(sheets, name + ".png"), 6 * 300, clips.Length * 360, canvas =>
    {
        canvas.Clear(new SKColor(0x38, 0x2A, 0x6C));
        for (var row = 0; row < clips.Length; row++)
            for (var column = 0; column < 6; column++)
            {
                var player = new FigurePlayer(figure);
                player.Play(clips[row]);
                // Column 0 shows the clip after 10 steps and column 5 after 115, about 1.9 seconds
                // in.
                for (var frame = 0; frame < 10 + column * 21; frame++)
                    player.Advance(1 / 60f);
                canvas.Save();
                canvas.Translate(column * 300 + 150, row * 360 + 340);
                canvas.Scale(0.29f);
                player.Draw(canvas);
                canvas.Restore();
            }
    });
    Console.WriteLine(name);
}

static void Save(string path, int width, int height, Action<SKCanvas> draw)
{
    using var surface = SKSurface.Create(new SKImageInfo(width, height));
    draw(surface.Canvas);
    using var image = surface.Snapshot();
    using var data = image.Encode(SKEncodedImageFormat.Png, 100);
    using var file = File.Create(path);
    data.SaveTo(file);
}

static string Here([CallerFilePath] string path = "") => path;
