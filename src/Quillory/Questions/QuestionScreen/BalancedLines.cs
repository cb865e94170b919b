using System.Text;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Questions;

/// <summary>Breaks a text in the middle of its rectangle into lines of about the same length.</summary>
internal static class BalancedLines
{
    private const int Steps = 7;

    /// <summary>The same for a question, whose last word shall not stand alone.</summary>
    public static string OfQuestion(string text, Text widget)
    {
        widget.WriteWithoutLoneWord(text);
        return Of(widget.Value, widget);
    }

    /// <summary>Ties the last two words together where that leaves fewer of them alone in a line.</summary>
    public static void WriteWithoutLoneWord(this Text widget, string text)
    {
        widget.Value = text;
        var lone = LoneWords(widget.Layout);
        widget.Value = TextUtils.PreventOrphans(text, widget);
        // Tied to the last word, the one before may have left another one alone.
        if (LoneWords(widget.Layout) >= lone)
            widget.Value = text;
    }

    private static int LoneWords(TextLayout layout) => layout.Lines.Count(line => layout.Text.AsSpan(line.First..(line.Last + 1)).Trim().IndexOfAny(' ', '\u00A0') < 0);

    /// <param name="widget">Holds the text and has its place.</param>
    /// <returns>The text with its line breaks; as it was where they would mean nothing.</returns>
    public static string Of(string text, Text widget)
    {
        var lines = widget.Layout.Lines.Count;
        if (lines < 2 || widget.Layout.IsCut || text.AsSpan().IndexOfAny("<\n") >= 0)
            return text;
        var style = widget.Style with { Size = widget.FittedSize };
        var (narrow, wide) = (widget.Width / 2, widget.Width);
        var best = widget.Layout;
        List<TextLayout> tried = [];
        for (var step = 0; step < Steps; step++)
        {
            var width = (narrow + wide) / 2;
            var layout = new TextLayout(text, style, new TextFrame(width) { Align = TextAlign.Centre });
            tried.Add(layout);
            // A word that is wider than all makes no good line either.
            if (layout.Lines.Count > lines || layout.Size.Width > width + 1)
                narrow = width;
            else
                (wide, best) = (width, layout);
        }
        var result = new StringBuilder(text);
        foreach (var line in best.Lines.Skip(1))
            if (result[line.First - 1] == ' ')
                result[line.First - 1] = '\n';
        tried.ForEach(layout => layout.Dispose());
        return result.ToString();
    }
}
