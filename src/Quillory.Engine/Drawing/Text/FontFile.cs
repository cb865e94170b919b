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

    public FontFile(string name)
    {
        var stream = typeof(FontFile).Assembly.GetManifestResourceStream($"fonts/{name}.ttf")
            ?? throw new FileNotFoundException($"The font {name} is not among the built-in ones.");
        using (stream)
        {
            var bytes = SKData.Create(stream);
            Typeface = SKTypeface.FromData(bytes);
            var face = new Face(new Blob(bytes.Data, (int)bytes.Size, MemoryMode.ReadOnly, () => bytes.Dispose()), 0);
            shaper = new Font(face);
        }
        shaper.SetFunctionsOpenType();
        shaper.SetScale(UnitsPerEm, UnitsPerEm);
        shaper.TryGetNominalGlyph(' ', out blank);
        blankAdvance = shaper.GetHorizontalGlyphAdvance(blank);
        using var font = new SKFont(Typeface, 1000);
        CapHeight = font.Metrics.CapHeight / 1000;
    }

    public SKTypeface Typeface { get; }

    /// <summary>In ems.</summary>
    public float CapHeight { get; }

    public bool Has(int codePoint) => shaper.TryGetNominalGlyph((uint)codePoint, out _);

    /// <summary>The glyphs of a text in one script, in ems.</summary>
    public Glyph[] Shape(ReadOnlySpan<char> text)
    {
        buffer ??= new HarfBuzzSharp.Buffer();
        buffer.ClearContents();
        buffer.AddUtf16(text);
        buffer.GuessSegmentProperties();
        // Lines run left to right throughout: positions rise with the characters.
        buffer.Direction = Direction.LeftToRight;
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
