/*
 * Turns each text file below the working folder into a PDF of pages with an icon, a title,
 * paragraphs and points. For each file it first looks for the largest text size at which all pages
 * fit, then draws them with it. Fits and the real output both go through DrawPage, so what was
 * measured is what is drawn. DrawPage returns the height it reached, and DrawText, which wraps the
 * lines, hands that height on from paragraph to paragraph.
 */
#:package SkiaSharp
#:package Svg.Skia
#:package SkiaSharp.NativeAssets.Linux.NoDependencies
#:property PublishAot=false
// Makes a PDF of every .txt below this folder: dotnet run render.cs, here.
// "# icon Title" begins a page, "- " a point, "**words**" are bold. Pages have the shape of the game's screen and fit it whole.
using SkiaSharp;
using Svg.Skia;

const float width = 1024, height = 768, margin = 72;
// Shared by the functions below: the search for a size sets it, DrawPage and DrawText read it. It
// has to stay as found until the pages are drawn.
var size = 0f;
const string assets = "../../../assets/";
using var heading = SKTypeface.FromFile(assets + "fonts/Fredoka-SemiBold.ttf");
using var plain = SKTypeface.FromFile(assets + "fonts/Nunito-SemiBold.ttf");
using var bold = SKTypeface.FromFile(assets + "fonts/Nunito-ExtraBold.ttf");
using var accent = new SKPaint { Color = new SKColor(0x6B, 0x2F, 0xC9), IsAntialias = true };
using var ink = new SKPaint { Color = new SKColor(0x2A, 0x1A, 0x4A), IsAntialias = true };
using var soft = new SKPaint { Color = new SKColor(0x2A, 0x1A, 0x4A, 0x90), IsAntialias = true };
SKColor[] rings = [new(118, 221, 27), new(255, 105, 0), new(7, 198, 229), new(211, 41, 163), new(244, 15, 37), new(249, 181, 11)];

foreach (var path in Directory.EnumerateFiles(".", "*.txt", SearchOption.AllDirectories))
{
    // The split takes the mark away from each page but the first, which still has it at the start
    // of the file; TrimStart removes that one.
    var pages = File.ReadAllText(path).Split("\n# ", StringSplitOptions.RemoveEmptyEntries).Select(page => page.TrimStart('#', ' ').Split('\n')).ToList();
    // As large as the fullest page allows.
    for (size = 36; !pages.TrueForAll(Fits); size--)
        if (size < 24) throw new InvalidDataException($"{path}: a page is too long");
    using var file = File.Create(Path.ChangeExtension(path, ".pdf"));
    // Without a date, the same text gives the same file.
    using var document = SKDocument.CreatePdf(file, new SKDocumentPdfMetadata { Title = pages[0][0][(pages[0][0].IndexOf(' ') + 1)..], Author = "Quillory", RasterDpi = 144 });
    for (var number = 0; number < pages.Count; number++)
    {
        var canvas = document.BeginPage(width, height);
        DrawPage(canvas, pages[number], $"{number + 1} / {pages.Count}");
        document.EndPage();
    }
    document.Close();
}

// Draws the page into a recording that is thrown away, for the sake of the height it returns. The
// text has to end above 748 of the 768 units.
bool Fits(string[] lines)
{
    using var recorder = new SKPictureRecorder();
    return DrawPage(recorder.BeginRecording(new SKRect(0, 0, width, height)), lines, "") < height - 20;
}

// Draws a whole page and returns the baseline at which a next paragraph would start. The first
// line needs a space between icon and title, or cutting it in two fails.
float DrawPage(SKCanvas canvas, string[] lines, string footer)
{
    using var paper = new SKPaint { Color = new SKColor(0xFF, 0xFB, 0xF2) };
    canvas.DrawRect(0, 0, width, height, paper);
    for (var i = 0; i < 6; i++)
    {
        using var stripe = new SKPaint { Color = rings[i] };
        // One unit wider than a sixth, so that no gap shows between neighbours where 170.67 is not
        // a whole number.
        canvas.DrawRect(i * width / 6, 0, width / 6 + 1, 14, stripe);
    }

    var blank = lines[0].IndexOf(' ');
    canvas.DrawCircle(margin + 42, 100, 42, accent);
    DrawIcon(canvas, lines[0][..blank], margin + 42, 100, 52);
    using var title = new SKFont(heading, 50) { Subpixel = true };
    canvas.DrawText(lines[0][(blank + 1)..], margin + 106, 117, SKTextAlign.Left, title, accent);

    var y = 200f;
    foreach (var text in lines.Skip(1).Where(text => text.Length > 0))
    {
        var isPoint = text.StartsWith("- ");
        if (isPoint) canvas.DrawCircle(margin + 10, y - size / 3, 7, accent);
        // DrawText has already gone on to a new line. Half a size more parts the paragraphs: at 36
        // that is 50.4 + 18 units from the last baseline.
        y = DrawText(canvas, isPoint ? text[2..] : text, isPoint ? margin + 34 : margin, y) + size * 0.5f;
    }
    using var small = new SKFont(plain, 18);
    canvas.DrawText(footer, width - margin, height - 30, SKTextAlign.Right, small, soft);
    return y;
}

// Draws word by word, wraps at the right margin and returns the baseline below the last line.
// Wrapped lines start at left again, so the text of a point stays indented.
float DrawText(SKCanvas canvas, string text, float left, float y)
{
    using var plainFont = new SKFont(plain, size) { Subpixel = true };
    using var boldFont = new SKFont(bold, size) { Subpixel = true };
    var x = left;
    var isBold = false;
    foreach (var word in text.Split(' '))
    {
        // Bold lasts from a word that starts with the stars to one that ends with them. In \"**two
        // words**,\" it ends after the second, because the comma is trimmed before the check.
        if (word.StartsWith("**")) isBold = true;
        var font = isBold ? boldFont : plainFont;
        var shown = word.Replace("**", "");
        var length = font.MeasureText(shown);
        // Words are not divided: one wider than the line runs past the margin.
        if (x + length > width - margin) (x, y) = (left, y + size * 1.4f);
        canvas.DrawText(shown, x, y, SKTextAlign.Left, font, ink);
        // The space has its plain width after bold words, too.
        x += length + plainFont.MeasureText(" ");
        if (word.TrimEnd('.', ',', ':', ';', '!', '?').EndsWith("**")) isBold = false;
    }
    return y + size * 1.4f;
}

void DrawIcon(SKCanvas canvas, string name, float x, float y, float length)
{
    using var svg = new SKSvg();
    // An icon takes its colour from its surroundings, which do not exist here, so white is put in
    // for the purple disc behind it.
    var picture = svg.FromSvg(File.ReadAllText($"{assets}icons/{name}.svg").Replace("currentColor", "#ffffff"))!;
    canvas.Save();
    canvas.Translate(x - length / 2, y - length / 2);
    // Scaled by the width alone, so a square icon is centred on the given point.
    canvas.Scale(length / picture.CullRect.Width);
    canvas.DrawPicture(picture);
    canvas.Restore();
}
