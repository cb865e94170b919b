using System.Globalization;

namespace Quillory.Engine.Drawing;

/// <summary>A text's glyphs and widths for a size of 1. They grow evenly, so one shaping serves every size that a fitting tries.</summary>
internal sealed class ShapedText
{
    private readonly float letterSpacing;
    private readonly TextStyle style;
    private bool hasRightToLeft;

    // Fonts have a box for a tab or a line break.
    private readonly string written;

    public ShapedText(Markup markup, in TextStyle style)
    {
        this.style = style;
        Markup = markup;
        Text = markup.Text;
        written = Text.AsSpan().ContainsAnyInRange('\0', '\x1F') ? string.Concat(Text.Select(c => char.IsControl(c) ? ' ' : c)) : Text;
        letterSpacing = style.LetterSpacing / 100;
        var advances = new float[Text.Length];
        foreach (var span in markup.Spans)
            ShapeSpan(span, advances);

        Positions = new float[Text.Length + 1];
        for (var i = 0; i < advances.Length; i++)
            Positions[i + 1] = Positions[i] + advances[i];
    }

    public Markup Markup { get; }

    public string Text { get; }

    /// <summary>Where each character starts if the text were one line; one more for its end.</summary>
    public float[] Positions { get; }

    /// <summary>In the order of the text.</summary>
    public List<Run> Runs { get; } = [];

    public CharacterStyle StyleAt(int character)
    {
        foreach (var span in Markup.Spans)
            if (character < span.End)
                return span.Style;
        return Markup.Spans.Count > 0 ? Markup.Spans[^1].Style : CharacterStyle.Plain;
    }

    /// <summary>What is added where a line is cut: a hyphen, an ellipsis.</summary>
    public Tail MakeTail(string text, int character)
    {
        var characterStyle = StyleAt(character);
        var glyphs = FontLibrary.Shape(FontOf(text, characterStyle), text);
        var width = 0f;
        foreach (var glyph in glyphs)
            width += glyph.Advance * characterStyle.Scale;
        return new Tail(new Run(character, character, FontOf(text, characterStyle), characterStyle, glyphs), width);
    }

    private void ShapeSpan(StyledSpan span, float[] advances)
    {
        FontFile? font = null;
        var start = span.Start;
        for (var i = span.Start; i < span.End;)
        {
            var end = EndOfWord(i, span.End);
            var next = FontOf(written.AsSpan(i, end - i), span.Style);
            if (font is not null && (next != font || FontFile.IsRightToLeft(Text[i]) != FontFile.IsRightToLeft(Text[start])))
            {
                AddRun(start, i, font, span.Style, advances);
                start = i;
            }
            font = next;
            i = end;
        }
        if (font is not null)
            AddRun(start, span.End, font, span.Style, advances);
    }

    /// <summary>The letters that belong together; any other character stands for itself, with its marks.</summary>
    private int EndOfWord(int start, int limit)
    {
        var end = start;
        do
            end += StringInfo.GetNextTextElementLength(Text.AsSpan(end, limit - end));
        while (end < limit && char.IsLetter(Text, start) && char.IsLetter(Text, end));
        if (!FontFile.IsRightToLeft(Text[start]))
            return end;
        // Several words run from right to left together, with what stands between them.
        for (var next = end; next < limit && (FontFile.IsRightToLeft(Text[next]) || !char.IsLetterOrDigit(Text, next) && Text[next] != '\n'); next++)
            if (FontFile.IsRightToLeft(Text[next]))
                end = next + 1;
        return end;
    }

    private FontFile FontOf(ReadOnlySpan<char> word, CharacterStyle of)
    {
        // Small letters look thin beside the large ones.
        var weight = (of.Bold ? Math.Max(700, style.Weight + 200) : style.Weight) + (of.Small ? 100 : 0);
        var italic = of.Italic || style.Italic;
        return FontLibrary.FindFor(word, style.Face, weight, italic) ?? FontLibrary.Find(style.Face, weight, italic);
    }

    private void AddRun(int start, int end, FontFile font, CharacterStyle of, float[] advances)
    {
        var glyphs = FontLibrary.Shape(font, written.AsSpan(start, end - start));
        var spaced = -1;
        foreach (var glyph in glyphs)
        {
            var character = start + glyph.Character;
            if (Text[character] is '\n' or LineBreaker.SoftHyphen)
                continue;
            advances[character] += glyph.Advance * of.Scale;
            // Arabic letters hold hands.
            if (character != spaced && !FontFile.IsRightToLeft(Text[start]))
                advances[character] += letterSpacing * of.Scale;
            spaced = character;
        }
        hasRightToLeft |= FontFile.IsRightToLeft(Text[start]);
        Runs.Add(new Run(start, end, font, of, glyphs));
    }

    /// <summary>Neighbouring characters in one font and style.</summary>
    public sealed record Run(int Start, int End, FontFile Font, CharacterStyle Style, Glyph[] Glyphs);

    /// <summary>The characters around this one that run from right to left; null where they don't.</summary>
    public Run? RightToLeftAt(int character)
    {
        if (hasRightToLeft)
            foreach (var run in Runs)
                if (character >= run.Start && character < run.End)
                    return FontFile.IsRightToLeft(Text[run.Start]) ? run : null;
        return null;
    }

    public sealed record Tail(Run Run, float Width);
}
