using SkiaSharp;

namespace Quillory.Engine.Drawing;

/// <summary>How a text looks. Lengths other than <see cref="Size"/> grow with the size, so that a fitted text keeps its look.</summary>
public readonly record struct TextStyle(FontFace Face, int Weight, float Size, SKColor Colour)
{
    /// <summary>From one baseline to the next, in ems.</summary>
    public float LineHeight { get; init; } = 1.2f;

    /// <summary>Added after each character, in hundredths of an em.</summary>
    public float LetterSpacing { get; init; }

    /// <summary>Added after each line that ends with a line break of the text, in hundredths of an em.</summary>
    public float ParagraphSpacing { get; init; }

    public SKColor OutlineColour { get; init; }

    /// <summary>How far the edge reaches out of the letters, in ems; 0.06 carries white text on yellow.</summary>
    public float OutlineWidth { get; init; }

    public SKColor ShadowColour { get; init; }

    /// <summary>In ems, y down.</summary>
    public SKPoint ShadowOffset { get; init; }

    public bool Italic { get; init; }
}
