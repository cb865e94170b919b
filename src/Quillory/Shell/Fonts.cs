using Quillory.Engine.Drawing;
using SkiaSharp;

namespace Quillory.Shell;

/// <summary>The text styles of the game. A screen takes three of them, not seven.</summary>
public static class Fonts
{
    public static readonly SKColor Dark = new(43, 24, 84);

    public static readonly TextStyle Title = new(FontFace.Heading, 700, 120, SKColors.White) { LineHeight = 1.1f };
    public static readonly TextStyle Heading = new(FontFace.Heading, 600, 76, SKColors.White) { LineHeight = 1.15f };
    public static readonly TextStyle Button = new(FontFace.Heading, 600, 56, SKColors.White);
    public static readonly TextStyle Answer = new(FontFace.Heading, 500, 60, SKColors.White);
    public static readonly TextStyle Question = new(FontFace.Text, 700, 72, SKColors.White) { LineHeight = 1.25f };
    public static readonly TextStyle Body = new(FontFace.Text, 600, 44, SKColors.White) { LineHeight = 1.3f };
    public static readonly TextStyle Small = new(FontFace.Text, 600, 34, SKColors.White);

    /// <summary>In text fields, on a light ground.</summary>
    public static readonly TextStyle Input = new(FontFace.Text, 600, 48, Dark);

    /// <summary>White on a category's colour, with the dark edge that carries it on yellow.</summary>
    public static TextStyle OnCategory(this TextStyle style) =>
        style with { OutlineColour = new SKColor(0, 0, 0, 150), OutlineWidth = 0.055f };
}
