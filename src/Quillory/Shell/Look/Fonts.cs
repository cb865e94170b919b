using Quillory.Engine.Drawing;
using SkiaSharp;

namespace Quillory.Shell;

/// <summary>The text styles of the screens. A screen uses three sizes, not seven.</summary>
public static class Fonts
{
    private static TextStyle Heading(float size, SKColor colour, int weight = 600) => new(FontFace.Heading, weight, size, colour) { LineHeight = 1.12f };
    private static TextStyle Running(float size, SKColor colour, int weight = 700) => new(FontFace.Text, weight, size, colour) { LineHeight = 1.26f };

    public static readonly TextStyle Title = Heading(104, Palette.White);
    public static readonly TextStyle Head = Heading(72, Palette.White);
    public static readonly TextStyle Button = Heading(56, Palette.White);
    public static readonly TextStyle Label = Heading(44, Palette.White, 500);
    public static readonly TextStyle Small = Running(34, Palette.Soft);
    public static readonly TextStyle Text = Running(46, Palette.White);

    public static readonly TextStyle PaperHead = Heading(84, Palette.Ink);
    public static readonly TextStyle PaperText = Running(56, Palette.Ink);
    public static readonly TextStyle Question = Running(76, Palette.Ink, 800);
    public static readonly TextStyle Answer = Heading(60, Palette.Ink);

    /// <summary>Above the fields of a form.</summary>
    public static readonly TextStyle FormName = Running(42, Palette.InkSoft);
    public static readonly TextStyle FormHint = Running(38, Palette.WrongDeep, 800);

    /// <summary>In text fields, on a light ground.</summary>
    public static readonly TextStyle Input = Running(48, Palette.Ink);

    /// <summary>White on a category's colour, with the dark edge that carries it on yellow.</summary>
    public static TextStyle OnCategory(this TextStyle style) =>
        style with { Colour = Palette.White, OutlineColour = new SKColor(0x24, 0x17, 0x55, 0xB0), OutlineWidth = 0.055f };
}
