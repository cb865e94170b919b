using Quillory.Engine.Nodes;

namespace Quillory.Shell;

public static class TextUtils
{
    /// <summary>A storage path as it stands in an address: nothing but blanks is changed.</summary>
    public static string WebFriendly(string? path) => path?.Replace(" ", "%20") ?? "";

    public static string AlphaOnly(string text) => string.Concat(text.Where(c => char.IsAsciiLetter(c) || c == ' '));

    public static string AlphaNumericOnly(string text) => string.Concat(text.Where(char.IsAsciiLetterOrDigit));

    /// <summary>Ties the last two words together when the last one would stand alone in its line.</summary>
    /// <remarks>Measured in the widget, which keeps the text as it was given: the caller sets the result.</remarks>
    public static string PreventOrphans(string text, Text? widget)
    {
        if (string.IsNullOrEmpty(text) || widget is null)
            return text;
        widget.Value = text;
        var layout = widget.Layout;
        if (layout.Lines.Count < 2)
            return text;
        var last = layout.Lines[^1];
        var words = layout.Text[last.First..(last.Last + 1)].Trim();
        if (words.Length == 0 || words.Contains(' ') || last.First == 0)
            return text;
        var blank = layout.Text.LastIndexOf(' ', last.First - 1);
        if (blank < 0)
            return text;
        var index = layout.Markup.SourceIndex(blank);
        return $"{text[..index]}\u00A0{text[(index + 1)..]}";
    }

    /// <summary>Breaks a long caption near its middle, best at a blank.</summary>
    public static string InsertLineBreak(string text)
    {
        if (string.IsNullOrEmpty(text) || text.Contains("<br>") || text.Contains('\n'))
            return text;
        var middle = text.Length / 2;
        var blank = text.LastIndexOf(' ', middle);
        if (blank < 0 || blank < text.Length / 4)
            blank = text.IndexOf(' ', middle);
        return blank < 0 ? text.Insert(middle, "\n") : $"{text[..blank]}\n{text[(blank + 1)..]}";
    }
}
