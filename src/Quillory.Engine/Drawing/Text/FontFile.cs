using HarfBuzzSharp;
using SkiaSharp;

namespace Quillory.Engine.Drawing;

/// <summary>One font, for drawing and for shaping. Never changed once made, so every thread may use it.</summary>
internal sealed class FontFile
{
    private const int UnitsPerEm = 1 << 14;

    // Ligatures would take letters away from the caret, the letter effects and the letter spacing.
    private static readonly Feature[] Features = [new(Tag.Parse("liga"), 0), new(Tag.Parse("clig"), 0)];

    [ThreadStatic] private static HarfBuzzSharp.Buffer? buffer;

    private readonly Font shaper;
    private readonly uint blank;
    private readonly int blankAdvance;

    private FontFile(SKTypeface typeface, SKData bytes, int index)
    {
        Typeface = typeface;
        shaper = new Font(new Face(new Blob(bytes.Data, (int)bytes.Size, MemoryMode.ReadOnly, () => bytes.Dispose()), index));
        shaper.SetFunctionsOpenType();
        shaper.SetScale(UnitsPerEm, UnitsPerEm);
        shaper.TryGetNominalGlyph(' ', out blank);
        blankAdvance = shaper.GetHorizontalGlyphAdvance(blank);
        using var font = new SKFont(Typeface, 1000);
        CapHeight = font.Metrics.CapHeight / 1000;
    }

    public static FontFile BuiltIn(string name)
    {
        using var stream = typeof(FontFile).Assembly.GetManifestResourceStream($"fonts/{name}.ttf")
            ?? throw new FileNotFoundException($"The font {name} is not among the built-in ones.");
        var bytes = SKData.Create(stream);
        return new FontFile(SKTypeface.FromData(bytes), bytes, 0);
    }

    /// <summary>One of the system's.</summary>
    public static FontFile Of(SKTypeface typeface)
    {
        using var stream = typeface.OpenStream(out var index);
        return new FontFile(typeface, SKData.Create(stream), index);
    }

    public SKTypeface Typeface { get; }

    /// <summary>In ems.</summary>
    public float CapHeight { get; }

    public bool Has(int codePoint) => shaper.TryGetNominalGlyph((uint)codePoint, out _);

    /// <summary>Hebrew, Arabic and their relatives.</summary>
    public static bool IsRightToLeft(char letter) => letter is (>= '\u0590' and <= '\u08FF') or (>= '\uFB1D' and <= '\uFDFF') or (>= '\uFE70' and <= '\uFEFC');

    /// <summary>The glyphs of a text in one script from left to right, in ems.</summary>
    public Glyph[] Shape(ReadOnlySpan<char> text)
    {
        buffer ??= new HarfBuzzSharp.Buffer();
        buffer.ClearContents();
        buffer.AddUtf16(text);
        buffer.GuessSegmentProperties();
        buffer.Direction = IsRightToLeft(text[0]) ? Direction.RightToLeft : Direction.LeftToRight;
        shaper.Shape(buffer, Features);

        var infos = buffer.GetGlyphInfoSpan();
        var positions = buffer.GetGlyphPositionSpan();
        var glyphs = new Glyph[infos.Length];
        for (var i = 0; i < glyphs.Length; i++)
            glyphs[i] = new Glyph((ushort)infos[i].Codepoint, (int)infos[i].Cluster,
                // Kerning would close the gap before a V or a W, and two words become one.
                (infos[i].Codepoint == blank ? blankAdvance : positions[i].XAdvance) / (float)UnitsPerEm, positions[i].XOffset / (float)UnitsPerEm, positions[i].YOffset / (float)UnitsPerEm);
        return glyphs;
    }
}

/// <summary>A shaped glyph of the character at <c>Character</c>; lengths in ems, y up.</summary>
internal readonly record struct Glyph(ushort Id, int Character, float Advance, float X, float Y);
