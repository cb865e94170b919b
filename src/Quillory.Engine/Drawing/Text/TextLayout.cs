using System.Globalization;
using SkiaSharp;

namespace Quillory.Engine.Drawing;

/// <summary>A text set in its frame: where every character stands, and its drawing.</summary>
/// <remarks>Positions count from the frame's top left corner, y down. Characters are counted in UTF-16 units of <see cref="Text"/>, which is without tags.</remarks>
public sealed partial class TextLayout : IDisposable
{
    private const float SizeStep = 0.25f;

    private readonly ShapedText shaped;
    private readonly TextStyle style;
    private readonly TextFrame frame;
    private readonly TextLine[] lines;
    private readonly ShapedText.Tail?[] tails;
    private readonly int[] textEnds;

    public TextLayout(string text, in TextStyle style, in TextFrame frame)
    {
        this.style = style;
        this.frame = frame;
        colour = style.Colour;
        Markup = frame.Plain ? Markup.Plain(text) : Markup.Parse(text, style.Size);
        shaped = new ShapedText(Markup, style);
        var breaker = new LineBreaker(shaped);
        var broken = new List<LineBreaker.Line>();
        FittedSize = frame.MaxSize > 0 ? LargestFittingSize(breaker, broken) : style.Size;
        Break(breaker, FittedSize, broken);

        var shown = LinesShown(broken);
        tails = new ShapedText.Tail?[shown];
        textEnds = new int[shown];
        for (var i = 0; i < shown; i++)
        {
            textEnds[i] = broken[i].TextEnd;
            if (broken[i].Hyphen)
                tails[i] = shaped.MakeTail("-", broken[i].TextEnd - 1);
        }
        IsCut = shown < broken.Count;
        for (var i = 0; i < shown; i++)
            if (i == shown - 1 && IsCut || frame.Ellipsis && WidthOf(broken[i], i) > frame.MaxWidth + 0.5f)
                Cut(breaker, broken[i], i);
        lines = Place(broken, shown);
    }

    public Markup Markup { get; }

    public string Text => Markup.Text;

    /// <summary>The size of the letters: the style's, or what fitting found.</summary>
    public float FittedSize { get; }

    public IReadOnlyList<TextLine> Lines => lines;

    /// <summary>What the text takes up, whatever room it had.</summary>
    public SKSize Size { get; private set; }

    /// <summary>Some of the text is left out, and an ellipsis shows it.</summary>
    public bool IsCut { get; private set; }

    /// <summary>The place of one character, from the top of its line to the bottom. Empty for one that is not shown.</summary>
    public SKRect CharacterRect(int character)
    {
        var index = LineOf(character);
        var line = lines[index];
        if (character > line.Last || character >= textEnds[index] && tails[index] is not null)
            return new SKRect(line.Left + line.Width, line.Top, line.Left + line.Width, line.Bottom);
        var (from, to) = Edges(index, character, character + 1);
        return new SKRect(from, line.Top, to, line.Bottom);
    }

    /// <summary>The character under a point, or -1.</summary>
    public int CharacterAt(SKPoint point)
    {
        for (var index = 0; index < lines.Length; index++)
        {
            var line = lines[index];
            if (point.Y < line.Top || point.Y >= line.Bottom || point.X < line.Left)
                continue;
            for (var i = line.First; i < textEnds[index]; i++)
                if (point.X < X(line, i + 1))
                    return i;
        }
        return -1;
    }

    /// <summary>The id of the link under a point, or null. <paramref name="reach"/> is how far beside the words a finger may land.</summary>
    public string? LinkAt(SKPoint point, float reach = 0)
    {
        string? nearest = null;
        var best = reach;
        foreach (var span in Markup.Spans)
        {
            if (span.Style.Link < 0)
                continue;
            for (var index = 0; index < lines.Length; index++)
            {
                var (first, end) = (Math.Max(span.Start, lines[index].First), Math.Min(span.End, textEnds[index]));
                if (first >= end)
                    continue;
                var dx = Math.Max(0, Math.Max(X(lines[index], first) - point.X, point.X - X(lines[index], end)));
                var dy = Math.Max(0, Math.Max(lines[index].Top - point.Y, point.Y - lines[index].Bottom));
                var distance = MathF.Sqrt(dx * dx + dy * dy);
                if (distance > best || distance == best && nearest is not null)
                    continue;
                best = distance;
                nearest = Markup.Links[span.Style.Link];
            }
        }
        return nearest;
    }

    /// <summary>Where the caret stands before a character, or at the text's end: a rectangle without width.</summary>
    public SKRect CaretAt(int index)
    {
        index = Math.Clamp(index, 0, Text.Length);
        var at = LineOf(index);
        var line = lines[at];
        var x = CaretX(at, Math.Min(index, line.Last + 1));
        return new SKRect(x, line.Top, x, line.Bottom);
    }

    /// <summary>The caret's index nearest to a point, never inside a letter with its marks.</summary>
    public int CaretIndexAt(SKPoint point)
    {
        var index = 0;
        while (index < lines.Length - 1 && point.Y >= lines[index].Bottom)
            index++;
        var line = lines[index];
        // Behind the blank or break at a line's end the caret would already stand in the next line.
        var end = line.Last + 1;
        if (index < lines.Length - 1 && char.IsWhiteSpace(Text[line.Last]))
            end--;
        var nearest = end;
        for (var i = line.First; i < end; i += StringInfo.GetNextTextElementLength(Text.AsSpan(i)))
            if (MathF.Abs(CaretX(index, i) - point.X) < MathF.Abs(CaretX(index, nearest) - point.X))
                nearest = i;
        return nearest;
    }

    /// <summary>The line a character stands in; a caret behind a wrapped line stands at the start of the next.</summary>
    public int LineOf(int character)
    {
        var index = lines.Length - 1;
        while (index > 0 && character < lines[index].First)
            index--;
        return index;
    }

    /// <summary>Adds a rectangle for each line between two carets.</summary>
    public void AddSelection(int start, int end, List<SKRect> rectangles)
    {
        for (var index = 0; index < lines.Length; index++)
        {
            var line = lines[index];
            var (from, to) = (Math.Max(start, line.First), Math.Min(end, line.Last + 1));
            if (from >= to)
                continue;
            var (left, right) = Edges(index, from, to);
            // A selected line break shows as a little room behind the line.
            var lineBreak = Text[to - 1] == '\n' ? FittedSize * 0.25f : 0;
            rectangles.Add(new SKRect(left, line.Top, right + lineBreak, line.Bottom));
        }
    }

    private float X(in TextLine line, int character) =>
        line.Left + (shaped.Positions[Math.Min(character, Text.Length)] - shaped.Positions[line.First]) * FittedSize;

    /// <summary>Left and right of the characters between two places in the text.</summary>
    private (float Left, float Right) Edges(int line, int start, int end)
    {
        var (from, to) = (X(line, start, start), X(line, end, end - 1));
        return (MathF.Min(from, to), MathF.Max(from, to));
    }

    /// <summary>The caret keeps to the letter before it.</summary>
    private float CaretX(int line, int index) => X(line, index, Math.Max(index - 1, lines[line].First));

    /// <param name="of">The character whose edge is meant: where letters run from right to left, the first stands last.</param>
    private float X(int index, int character, int of)
    {
        var line = lines[index];
        return shaped.RightToLeftAt(of) is { } run
            ? X(line, Math.Max(run.Start, line.First)) + X(line, Math.Min(run.End, textEnds[index])) - X(line, character)
            : X(line, character);
    }

    private float LargestFittingSize(LineBreaker breaker, List<LineBreaker.Line> broken)
    {
        var min = Math.Min(frame.MinSize, frame.MaxSize);
        var (low, high) = (0, (int)MathF.Ceiling((frame.MaxSize - min) / SizeStep));
        var widest = frame.Wrap ? breaker.WidestPiece() : 0;
        if (Fits(frame.MaxSize))
            return frame.MaxSize;
        while (high - low > 1)
        {
            var middle = (low + high) / 2;
            if (Fits(min + middle * SizeStep))
                low = middle;
            else
                high = middle;
        }
        return min + low * SizeStep;

        bool Fits(float size)
        {
            if (widest * size > frame.MaxWidth + 0.01f)
                return false;
            Break(breaker, size, broken);
            if (frame.MaxLines > 0 && broken.Count > frame.MaxLines)
                return false;
            if (!frame.Wrap)
                foreach (var line in broken)
                    if ((shaped.Positions[line.TextEnd] - shaped.Positions[line.Start]) * size > frame.MaxWidth + 0.01f)
                        return false;
            return HeightOf(broken, broken.Count) * size <= frame.MaxHeight + 0.01f;
        }
    }

    private void Break(LineBreaker breaker, float size, List<LineBreaker.Line> broken)
    {
        if (frame.Wrap && frame.MaxWidth < float.PositiveInfinity && size > 0)
            breaker.Break(frame.MaxWidth / size, broken);
        else
            breaker.BreakAtLineBreaks(broken);
    }

    private int LinesShown(List<LineBreaker.Line> broken)
    {
        var count = frame.MaxLines > 0 ? Math.Min(frame.MaxLines, broken.Count) : broken.Count;
        while (frame.Ellipsis && count > 1 && HeightOf(broken, count) * FittedSize > frame.MaxHeight + 0.01f)
            count--;
        return count;
    }

    /// <summary>For a size of 1.</summary>
    private float HeightOf(List<LineBreaker.Line> broken, int count)
    {
        var height = 0f;
        for (var i = 0; i < count; i++)
            height += style.LineHeight * ScaleOf(broken[i]) + (broken[i].Forced && i < count - 1 ? style.ParagraphSpacing / 100 : 0);
        return height;
    }

    /// <summary>A line is as high as its largest letters ask.</summary>
    private float ScaleOf(in LineBreaker.Line line)
    {
        var spans = Markup.Spans;
        if (spans.Count < 2)
            return spans.Count == 0 || spans[0].Style.Small ? 1 : spans[0].Style.Scale;
        var scale = 0f;
        foreach (var span in spans)
            if (span.Start < Math.Max(line.TextEnd, line.Start + 1) && span.End > line.Start && !span.Style.Small)
                scale = Math.Max(scale, span.Style.Scale);
        return scale > 0 ? scale : 1;
    }

    private float WidthOf(in LineBreaker.Line line, int index) =>
        (shaped.Positions[textEnds[index]] - shaped.Positions[line.Start] + (tails[index]?.Width ?? 0)) * FittedSize;

    private void Cut(LineBreaker breaker, in LineBreaker.Line line, int index)
    {
        IsCut = true;
        var tail = shaped.MakeTail("…", Math.Max(line.Start, line.TextEnd - 1));
        var end = line.TextEnd;
        var room = frame.MaxWidth / FittedSize - tail.Width;
        if (shaped.Positions[end] - shaped.Positions[line.Start] > room)
            end = breaker.EndInside(line.Start, end, room);
        while (end > line.Start && (char.IsWhiteSpace(Text[end - 1]) || Text[end - 1] is ',' or '.' or ';' or ':' or '…' or LineBreaker.SoftHyphen))
            end--;
        textEnds[index] = end;
        tails[index] = tail;
    }

    private TextLine[] Place(List<LineBreaker.Line> broken, int count)
    {
        var placed = new TextLine[count];
        var widest = 0f;
        for (var i = 0; i < count; i++)
            widest = Math.Max(widest, WidthOf(broken[i], i));
        var height = HeightOf(broken, count) * FittedSize;
        Size = new SKSize(widest, height);

        var room = frame.MaxWidth < float.PositiveInfinity ? frame.MaxWidth : widest;
        var top = frame.MaxHeight < float.PositiveInfinity ? (frame.MaxHeight - height) * PartBefore(frame.VerticalAlign) : 0;
        var capHeight = FontLibrary.Find(style.Face, style.Weight, style.Italic).CapHeight;
        for (var i = 0; i < count; i++)
        {
            var width = WidthOf(broken[i], i);
            var scale = ScaleOf(broken[i]) * FittedSize;
            var lineHeight = style.LineHeight * scale;
            // Capitals stand in the middle of their line: that looks centred on a button, whatever the font's own measures.
            var baseline = top + (lineHeight + capHeight * scale) / 2;
            placed[i] = new TextLine(broken[i].Start, broken[i].End - 1, (room - width) * PartBefore(frame.Align), top, width, lineHeight, baseline);
            top += lineHeight + (broken[i].Forced ? style.ParagraphSpacing / 100 * FittedSize : 0);
        }
        return placed;
    }

    private static float PartBefore(TextAlign align) => align switch { TextAlign.Left => 0, TextAlign.Centre => 0.5f, TextAlign.Right => 1 };

    private static float PartBefore(VerticalAlign align) => align switch { VerticalAlign.Top => 0, VerticalAlign.Centre => 0.5f, VerticalAlign.Bottom => 1 };
}
