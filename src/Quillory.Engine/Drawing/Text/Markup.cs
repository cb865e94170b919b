/*
 * Turns a source string with tags into plain text, a list of spans that each carry one style, and
 * a map from shown characters back to source positions. One pass goes through the source: a
 * recognised tag changes the list of open tags, and anything else is copied character by
 * character. After each recognised tag, the style is computed anew from the open tags, and a span
 * ends where it differs. A source without "<" or a carriage return skips the pass and becomes one
 * plain span.
 */
using System.Globalization;
using System.Text;
using SkiaSharp;

namespace Quillory.Engine.Drawing;

/// <summary>What the tags around a character ask for.</summary>
/// <remarks><c>Scale</c> counts against the text's size, <c>Rise</c> is in its ems, upwards; <c>Link</c> is an index into <see cref="Markup.Links"/>, or -1.</remarks>
internal readonly record struct CharacterStyle(
    bool Bold, bool Italic, float Scale, float Rise, float Degrees, SKColor? Colour, int Link, bool Small)
{
    /// <summary>
    /// The start from which styles are built. The struct's default won't do: its scale would be 0
    /// and its link 0, which is the index of the first link.
    /// </summary>
    public static readonly CharacterStyle Plain = new(false, false, 1, 0, 0, null, -1, false);
}

/// <summary>
/// Characters Start up to End, the latter not included, counted in the shown text and not in the
/// source.
/// </summary>
internal readonly record struct StyledSpan(int Start, int End, CharacterStyle Style);

/// <summary>A text taken apart into its characters and what its tags say of them. What is no known tag is text.</summary>
public sealed class Markup
{
    private const float SmallScale = 0.62f, SuperscriptRise = 0.34f, SubscriptRise = -0.16f;
    private const float MinScale = 0.05f, MaxScale = 20, MaxRise = 10;

    private enum Kind { Bold, Italic, Size, Rise, Rotation, Colour, Superscript, Subscript, Link }

    /// <summary>
    /// Number holds a scale factor, a rise in ems, degrees or a link's index, depending on the
    /// kind.
    /// </summary>
    private readonly record struct Tag(Kind Kind, float Number = 0, SKColor Colour = default);

    /// <summary>
    /// In the order of opening, but a tag may leave from the middle. What is still open at the end
    /// applies up to the end.
    /// </summary>
    private readonly List<Tag> open = [];
    /// <summary>
    /// In order, without gaps or empty spans; together they cover the text. Neighbours may have
    /// equal styles: "a&lt;b&gt;&lt;/b&gt;c" gives two plain ones.
    /// </summary>
    private readonly List<StyledSpan> spans = [];
    private readonly List<string> links = [];
    /// <summary>
    /// One source position for each shown character: "a&lt;b&gt;b&lt;/b&gt;" gives 0 and 4. Null
    /// for a plain text, where both positions are the same.
    /// </summary>
    private readonly int[]? sources;

    private Markup(string text) => Text = text;

    private Markup(string source, float size)
    {
        var text = new StringBuilder(source.Length);
        var origin = new List<int>(source.Length);
        var style = CharacterStyle.Plain;
        var start = 0;
        var verbatim = false;
        for (var i = 0; i < source.Length;)
        {
            var end = source[i] == '<' ? EndOfTag(source, i) : -1;
            var tag = end > 0 ? source.AsSpan(i + 1, end - 1) : default;
            var known = true;
            // While verbatim, only "/noparse" counts as a tag. Outside, a stray "/noparse" is
            // swallowed without effect.
            if (end <= 0)
                known = false;
            else if (verbatim)
                known = !(verbatim = !Is(tag, "/noparse"));
            else if (Is(tag, "noparse"))
                verbatim = true;
            else if (Is(tag, "br") || Is(tag, "br/") || Is(tag, "br /"))
                Add('\n', i);
            else if (!Is(tag, "/noparse"))
                known = Apply(tag, size);

            if (!known)
            {
                // Only one character is taken, even where a whole unknown tag stands: the rest is
                // read again, so "<x>" comes out as three characters. Of a "\r\n" the "\r" is
                // dropped, and a lone "\r" becomes "\n".
                var c = source[i];
                if (c != '\r')
                    Add(c, i);
                else if (i + 1 == source.Length || source[i + 1] != '\n')
                    Add('\n', i);
                i++;
                continue;
            }
            i += end + 1;
            if (Current() is var next && next != style)
            {
                // The text so far belongs to the old style, so its span must be closed before the
                // style changes. Tags with nothing between them leave no span.
                if (text.Length > start)
                    spans.Add(new StyledSpan(start, text.Length, style));
                (start, style) = (text.Length, next);
            }
        }
        if (text.Length > start)
            spans.Add(new StyledSpan(start, text.Length, style));
        Text = text.ToString();
        sources = [.. origin];

        void Add(char c, int position)
        {
            text.Append(c);
            origin.Add(position);
        }
    }

    /// <summary>The characters that are shown.</summary>
    public string Text { get; }

    internal IReadOnlyList<string> Links => links;

    internal List<StyledSpan> Spans => spans;

    /// <param name="size">What a size tag without "%" counts against.</param>
    public static Markup Parse(string source, float size = 100) =>
        source.AsSpan().IndexOfAny('<', '\r') < 0 ? Plain(source) : new Markup(source, size);

    public static Markup Plain(string text)
    {
        var markup = new Markup(text);
        if (text.Length > 0)
            markup.spans.Add(new StyledSpan(0, text.Length, CharacterStyle.Plain));
        return markup;
    }

    /// <summary>For a text from outside that stands inside one with tags: nothing in it counts as a tag.</summary>
    public static string Escape(string text) => text.Replace("<", "<noparse><</noparse>");

    /// <summary>Where a shown character stands in the text with its tags.</summary>
    public int SourceIndex(int character) => sources is null ? character : character < sources.Length ? sources[character] : SourceEnd();

    /// <summary>
    /// For the position behind the last character: in "a&lt;b&gt;b&lt;/b&gt;" that is 5, still
    /// before the closing tag.
    /// </summary>
    private int SourceEnd() => sources!.Length == 0 ? 0 : sources[^1] + 1;

    /// <summary>Counted from the tag's start; -1 when another "&lt;" comes first: the one at hand is a character then.</summary>
    private static int EndOfTag(string source, int start)
    {
        // In "a < b <i>c" the first "<" meets another one before any ">", so it is shown, and the
        // second opens the italics.
        var next = source.AsSpan(start + 1).IndexOfAny('<', '>');
        return next >= 0 && source[start + 1 + next] == '>' ? next + 1 : -1;
    }

    private static bool Is(ReadOnlySpan<char> tag, string name) => tag.Equals(name, StringComparison.OrdinalIgnoreCase);

    private bool Apply(ReadOnlySpan<char> tag, float size)
    {
        // A closing tag of a known kind is swallowed even if nothing of that kind is open.
        if (tag is ['/', .. var closed])
            return KindOf(closed) is { } kind && Close(kind);

        var equals = tag.IndexOf('=');
        if (equals < 0)
            return KindOf(tag) is { } plain and (Kind.Bold or Kind.Italic or Kind.Superscript or Kind.Subscript) && Open(new Tag(plain));

        // Only the first "=" divides, so a link's value may hold more of them.
        var value = tag[(equals + 1)..].Trim().Trim("\"'");
        switch (KindOf(tag[..equals].TrimEnd()))
        {
            case Kind.Rotation:
                return Number(value, out var degrees) && Replace(new Tag(Kind.Rotation, degrees % 360));
            case Kind.Rise:
                return Number(WithoutEnd(value, "em"), out var rise) && Replace(new Tag(Kind.Rise, Math.Clamp(rise, -MaxRise, MaxRise)));
            case Kind.Size:
                if (!Number(WithoutEnd(value, "%"), out var scale))
                    return false;
                // With a size of 40, "20" and "50%" both give 0.5. The lower bound of 1 keeps a
                // size of zero from dividing.
                return Open(new Tag(Kind.Size, Math.Clamp(scale / (value.EndsWith("%") ? 100 : Math.Max(size, 1)), MinScale, MaxScale)));
            case Kind.Colour:
                return Colour(value, out var colour) && Open(new Tag(Kind.Colour, 0, colour));
            case Kind.Link:
                links.Add(value.ToString());
                // Each opened link gets an index of its own, so two neighbours with the same value
                // stay separate spans.
                return Open(new Tag(Kind.Link, links.Count - 1));
            default:
                return false;
        }
    }

    private static Kind? KindOf(ReadOnlySpan<char> name) =>
        Is(name, "b") ? Kind.Bold
        : Is(name, "i") ? Kind.Italic
        : Is(name, "size") ? Kind.Size
        : Is(name, "voffset") ? Kind.Rise
        : Is(name, "rotate") ? Kind.Rotation
        : Is(name, "color") ? Kind.Colour
        : Is(name, "sup") ? Kind.Superscript
        : Is(name, "sub") ? Kind.Subscript
        : Is(name, "link") ? Kind.Link
        : null;

    private bool Open(Tag tag)
    {
        open.Add(tag);
        return true;
    }

    /// <summary>A tag that is written again before each letter, never closed, counts once.</summary>
    private bool Replace(Tag tag)
    {
        Close(tag.Kind);
        return Open(tag);
    }

    private bool Close(Kind kind)
    {
        // The innermost of its kind goes, whatever was opened after it: in "<b><i>x</b>y" the y
        // stays italic.
        var last = open.FindLastIndex(tag => tag.Kind == kind);
        if (last >= 0)
            open.RemoveAt(last);
        return true;
    }

    private CharacterStyle Current()
    {
        // Applied from the outermost tag inwards: sizes multiply, rises add up, and the last
        // colour, rotation or link wins. A superscript rises by the scale around it before
        // shrinking it, so one within another stands at 0.34 + 0.34 * 0.62 = 0.55.
        var style = CharacterStyle.Plain;
        foreach (var tag in open)
            style = tag.Kind switch
            {
                Kind.Bold => style with { Bold = true },
                Kind.Italic => style with { Italic = true },
                Kind.Size => style with { Scale = style.Scale * tag.Number },
                Kind.Rise => style with { Rise = style.Rise + tag.Number },
                Kind.Rotation => style with { Degrees = tag.Number },
                Kind.Colour => style with { Colour = tag.Colour },
                Kind.Superscript => style with { Rise = style.Rise + SuperscriptRise * style.Scale, Scale = style.Scale * SmallScale, Small = true },
                Kind.Subscript => style with { Rise = style.Rise + SubscriptRise * style.Scale, Scale = style.Scale * SmallScale, Small = true },
                Kind.Link => style with { Link = (int)tag.Number },
            };
        // Each size tag is within bounds, but the product of nested ones may not be.
        return style with { Scale = Math.Clamp(style.Scale, MinScale, MaxScale) };
    }

    private static ReadOnlySpan<char> WithoutEnd(ReadOnlySpan<char> value, string end) =>
        value.EndsWith(end, StringComparison.OrdinalIgnoreCase) ? value[..^end.Length] : value;

    /// <summary>
    /// "NaN" and "Infinity" parse as numbers, and NaN would pass through the clamping, so both are
    /// refused and their tag stays text.
    /// </summary>
    private static bool Number(ReadOnlySpan<char> value, out float number) =>
        float.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out number) && float.IsFinite(number);

    /// <summary>#RGB, #RRGGBB or #RRGGBBAA.</summary>
    private static bool Colour(ReadOnlySpan<char> value, out SKColor colour)
    {
        colour = default;
        if (value is not ['#', .. var digits] || digits.Length is not (3 or 6 or 8)
            || !uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var bits))
            return false;
        // A single digit is doubled by * 17: "#F80" gives 255, 136, 0. With eight digits the alpha
        // comes last.
        colour = digits.Length switch
        {
            3 => new SKColor((byte)((bits >> 8) * 17), (byte)((bits >> 4 & 15) * 17), (byte)((bits & 15) * 17)),
            6 => new SKColor((byte)(bits >> 16), (byte)(bits >> 8), (byte)bits),
            _ => new SKColor((byte)(bits >> 24), (byte)(bits >> 16), (byte)(bits >> 8), (byte)bits),
        };
        return true;
    }
}
