using System.Globalization;

namespace Quillory.Engine.Drawing;

/// <summary>Finds where lines may end, once for a text, and then breaks it for any width.</summary>
internal sealed class LineBreaker
{
    public const char SoftHyphen = '\u00AD';

    private const float Tolerance = 0.0005f;

    private readonly ShapedText shaped;
    private readonly List<Piece> pieces = [];
    private readonly float hyphenWidth;

    public LineBreaker(ShapedText shaped)
    {
        this.shaped = shaped;
        var text = shaped.Text;
        var start = 0;
        for (var i = 1; i <= text.Length; i++)
        {
            var forced = text[i - 1] == '\n';
            if (i < text.Length && !forced && !MayBreakBefore(text, i))
                continue;
            var end = i;
            while (end > start && IsBlank(text[end - 1]))
                end--;
            pieces.Add(new Piece(start, i, end, forced, text[i - 1] == SoftHyphen, i < text.Length && text[i - 1] is SoftHyphen or '-' or '\u2010' or '/'));
            start = i;
        }
        if (text.Contains(SoftHyphen))
            hyphenWidth = shaped.MakeTail("-", text.IndexOf(SoftHyphen)).Width;
    }

    /// <summary>A stretch without a place to break; <c>TextEnd</c> leaves out the blanks at its end.</summary>
    /// <param name="GoesOn">The next piece belongs to the same word.</param>
    private readonly record struct Piece(int Start, int End, int TextEnd, bool Forced, bool Hyphen, bool GoesOn);

    /// <summary>Characters <c>Start</c> to <c>End</c>, the latter not included.</summary>
    public readonly record struct Line(int Start, int End, int TextEnd, bool Forced, bool Hyphen);

    /// <summary>The width that the widest unbreakable stretch takes, for a size of 1.</summary>
    public float WidestPiece()
    {
        var widest = 0f;
        foreach (var piece in pieces)
            widest = Math.Max(widest, Width(piece.Start, piece.TextEnd) + (piece.Hyphen ? hyphenWidth : 0));
        return widest;
    }

    /// <summary>Breaks for a width that counts against a size of 1. Breaks inside a word, also at its hyphen, only if the word alone is too wide.</summary>
    public void Break(float width, List<Line> lines)
    {
        lines.Clear();
        width += Tolerance;
        var start = 0;
        for (var first = 0; first < pieces.Count;)
        {
            var good = -1;
            var last = first;
            for (; last < pieces.Count; last++)
            {
                var taken = Width(start, pieces[last].TextEnd);
                if (taken > width)
                    break;
                if (!pieces[last].Hyphen || taken + hyphenWidth <= width)
                    good = last;
                if (pieces[last].Forced)
                    break;
            }
            if (good >= 0)
            {
                good = BeforeWord(first, good, width);
                var piece = pieces[good];
                lines.Add(new Line(start, piece.End, piece.TextEnd, piece.Forced, piece.Hyphen && good + 1 < pieces.Count));
                start = piece.End;
                first = good + 1;
                continue;
            }
            var end = EndInside(start, pieces[first].TextEnd, width);
            if (end >= pieces[first].TextEnd)
            {
                end = pieces[first].End;
                lines.Add(new Line(start, end, pieces[first].TextEnd, pieces[first].Forced, false));
                first++;
            }
            else
            {
                // Two words held together that need more than a line are better parted than one of them torn.
                var between = shaped.Text.LastIndexOf('\u00A0', end - 1, end - start);
                if (between > start)
                    end = between + 1;
                lines.Add(new Line(start, end, between > start ? between : end, false, false));
            }
            start = end;
        }
        AddLastLine(lines);
    }

    /// <summary>The last piece of a line, or where that would part a word that fits into the next line, the one before the word.</summary>
    private int BeforeWord(int first, int last, float width)
    {
        if (!pieces[last].GoesOn)
            return last;
        var (from, to) = (last, last + 1);
        while (from > first && pieces[from - 1].GoesOn)
            from--;
        while (pieces[to].GoesOn)
            to++;
        return from > first && Width(pieces[from].Start, pieces[to].TextEnd) <= width ? from - 1 : last;
    }

    /// <summary>Breaks only where the text does.</summary>
    public void BreakAtLineBreaks(List<Line> lines)
    {
        lines.Clear();
        var start = 0;
        foreach (var piece in pieces)
            if (piece.Forced || piece.End == shaped.Text.Length)
            {
                lines.Add(new Line(start, piece.End, piece.TextEnd, piece.Forced, false));
                start = piece.End;
            }
        AddLastLine(lines);
    }

    /// <summary>The last place at or before which the text from <paramref name="start"/> fits, at least one character on.</summary>
    public int EndInside(int start, int limit, float width)
    {
        var end = start;
        while (end < limit)
        {
            var next = end + StringInfo.GetNextTextElementLength(shaped.Text.AsSpan(end, limit - end));
            if (end > start && Width(start, next) > width)
                break;
            end = next;
        }
        return end;
    }

    /// <summary>Where a text is empty or ends in a line break, one more line is there to write in.</summary>
    private void AddLastLine(List<Line> lines)
    {
        var end = shaped.Text.Length;
        if (end == 0 || shaped.Text[end - 1] == '\n')
            lines.Add(new Line(end, end, end, false, false));
    }

    private float Width(int start, int end) => end <= start ? 0 : shaped.Positions[end] - shaped.Positions[start];

    private static bool IsBlank(char c) => c is ' ' or '\n' or '\t' or '\u200B' or '\u3000' or (>= '\u2000' and <= '\u200A' and not '\u2007');

    private static bool MayBreakBefore(string text, int i)
    {
        if (IsBlank(text[i]))
            return false;
        var before = text[i - 1];
        return IsBlank(before) || before switch
        {
            SoftHyphen => true,
            '-' or '\u2010' or '/' => IsWordPart(text, i - 2) && IsWordPart(text, i - 3) && IsWordPart(text, i) && IsWordPart(text, i + 1),
            '\u2013' or '\u2014' => IsWordPart(text, i - 2) && char.IsLetter(text[i]),
            _ => IsIdeograph(before) && IsIdeograph(text[i]),
        };
    }

    /// <summary>Both sides need two letters: "T-shirt", "km/h" and "1/2" stay together.</summary>
    private static bool IsWordPart(string text, int i) => i >= 0 && i < text.Length && char.IsLetter(text[i]);

    private static bool IsIdeograph(char c) => c is >= '\u3040' and <= '\u9FFF';
}
