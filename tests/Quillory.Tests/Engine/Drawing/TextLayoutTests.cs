/*
 * Checks how a text is broken into lines, fitted, cut, aligned, and searched by point or
 * character. LinesOf and RoomFor serve most tests: the room is measured from a sample text, so
 * that expected breaks do not depend on the font's exact widths. Later tests go back and forth
 * between characters, carets and points, and the last one draws into a bitmap to check ink and
 * memory.
 */
using Quillory.Engine.Drawing;
using SkiaSharp;

namespace Quillory.Tests.Engine.Drawing;

public class TextLayoutTests
{
    private static readonly TextStyle Style = new(FontFace.Text, 600, 50, SKColors.White);

    /// <summary>
    /// Last is inclusive, hence the + 1. Blanks and line breaks at a line's end belong to that
    /// line, and an empty line gives "".
    /// </summary>
    private static string[] LinesOf(TextLayout layout) =>
        [.. layout.Lines.Select(line => layout.Text[line.First..(line.Last + 1)])];

    /// <summary>Room for exactly this much of a line.</summary>
    private static TextFrame RoomFor(string line) => new(new TextLayout(line, Style, new TextFrame()).Size.Width + 0.1f);

    /// <summary>
    /// The bars mark the expected breaks. A blank at the end needs no room, but a soft hyphen needs
    /// room for the hyphen it will show: "Wörter" fits its room, "Wörter-" does not, so that line
    /// ends after "Wör". A single letter before a hyphen and a minus before a number are not split
    /// off. A word too wide for the room is broken between letters, never between a letter and its
    /// accent or within an emoji.
    /// </summary>
    [Theory]
    [InlineData("one two three", "one two", "one two |three")]
    [InlineData("one two\nthree", "one two three", "one two\n|three")]
    [InlineData("one\n\ntwo\n", "one two", "one\n|\n|two\n|")]
    [InlineData("", "one", "")]
    [InlineData("one two\u00A0three", "one two", "one |two\u00A0|three")]
    [InlineData("at 5\u00A0km there", "at 5\u00A0k", "at |5\u00A0km |there")]
    [InlineData("well-known", "well-kn", "well-|known")]
    [InlineData("no washing-up", "washing-up", "no |washing-up")]
    [InlineData("and/or/both", "and/or/b", "and/or/|both")]
    [InlineData("a T-shirt", "a T-shi", "a |T-shirt")]
    [InlineData("up to -20", "up to -2", "up to |-20")]
    [InlineData("Wörter\u00ADbuch", "Wörter-", "Wörter\u00AD|buch")]
    [InlineData("Wörter\u00ADbuch", "Wörterbuch", "Wörter\u00ADbuch")]
    [InlineData("Wör\u00ADter\u00ADbuch", "Wörter", "Wör\u00AD|ter\u00AD|buch")]
    [InlineData("abcdef", "abc", "abc|def")]
    [InlineData("xe\u0301e\u0301e\u0301", "xe\u0301e\u0301", "xe\u0301e\u0301|e\u0301")]
    [InlineData("😀😀😀", "😀", "😀|😀|😀")]
    public void Lines_end_where_a_reader_expects_it(string text, string room, string expected) =>
        Assert.Equal(expected.Split('|'), LinesOf(new TextLayout(text, Style, RoomFor(room))));

    /// <summary>
    /// A line takes at least one letter even when nothing fits; the blank hangs on to "b" instead
    /// of getting its own line.
    /// </summary>
    [Fact]
    public void A_room_without_width_still_shows_each_letter() =>
        Assert.Equal(["a", "b ", "c"], LinesOf(new TextLayout("ab c", Style, new TextFrame(0))));

    [Fact]
    public void Two_words_stay_two_whatever_the_next_one_begins_with()
    {
        float WidthOf(string text) => new TextLayout(text, new(FontFace.Heading, 600, 50, SKColors.White), new TextFrame()).Size.Width;
        // Each difference is the width of "n " before another letter. They are equal only if the
        // blank is not kerned against what follows.
        Assert.Equal(WidthOf("n H") - WidthOf("H"), WidthOf("n V") - WidthOf("V"), 0.1f);
    }

    [Fact]
    public void Fitting_finds_the_largest_size_that_keeps_words_whole()
    {
        const string text = "Die Donaudampfschifffahrtsgesellschaft fuhr auf welchem Fluss?";
        var frame = new TextFrame(700, 300) { MinSize = 10, MaxSize = 90 };
        var fitted = new TextLayout(text, Style, frame);

        // Strictly within 10 and 90, so the size comes from the fitting and not from a limit.
        Assert.InRange(fitted.FittedSize, 11, 89);
        Assert.True(fitted.Size.Width <= 700.1f && fitted.Size.Height <= 300.1f);
        // A line that ends with a blank was broken between words; the last one has none.
        Assert.All(LinesOf(fitted)[..^1], line => Assert.EndsWith(" ", line));
        // Without MinSize and MaxSize the style's own size counts. Half a unit more must already
        // be too high or split a word.
        var larger = new TextLayout(text, Style with { Size = fitted.FittedSize + 0.5f }, new TextFrame(700, 300));
        Assert.True(larger.Size.Height > 300 || LinesOf(larger)[..^1].Any(line => !line.EndsWith(' ')));
    }

    /// <summary>
    /// The short word would have room for more and stops at MaxSize; the long one is too wide even
    /// at 20 and stays at MinSize.
    /// </summary>
    [Theory]
    [InlineData("Yes", 40)]
    [InlineData("Donaudampfschifffahrtsgesellschaftskapitänsmütze", 20)]
    public void Fitting_stays_between_its_limits(string text, float expected) =>
        Assert.Equal(expected, new TextLayout(text, Style, new TextFrame(300, 200) { MinSize = 20, MaxSize = 40 }).FittedSize);

    [Fact]
    public void Fitting_heeds_the_number_of_lines()
    {
        var frame = new TextFrame(600, 400) { MinSize = 10, MaxSize = 90, MaxLines = 1 };
        var one = new TextLayout("A question for one line", Style, frame);
        Assert.Single(one.Lines);
        Assert.False(one.IsCut);
        // Nearly the whole width is used, so it is the width that limits the single line; a second
        // line allows larger letters.
        Assert.InRange(one.Size.Width, 580, 600.1f);
        Assert.True(new TextLayout("A question for one line", Style, frame with { MaxLines = 2 }).FittedSize > one.FittedSize);
    }

    [Fact]
    public void What_does_not_fit_ends_in_an_ellipsis_within_the_room()
    {
        var cut = new TextLayout("one two three four five six", Style, new TextFrame(200) { MaxLines = 2 });
        Assert.True(cut.IsCut);
        Assert.Equal(2, cut.Lines.Count);
        Assert.All(cut.Lines, line => Assert.True(line.Width <= 200));
        // A character that was cut away can still be asked for and has a rectangle without width.
        Assert.Equal(0, cut.CharacterRect(cut.Text.Length - 1).Width);

        Assert.True(new TextLayout("one two three", Style, new TextFrame(200) { Wrap = false, Ellipsis = true }).Size.Width <= 200);
        Assert.False(new TextLayout("one", Style, new TextFrame(200) { MaxLines = 1, Ellipsis = true }).IsCut);
    }

    [Fact]
    public void Alignment_counts_without_the_blank_at_a_line_s_end()
    {
        var lines = new TextLayout("one two three", Style, RoomFor("one two") with { Align = TextAlign.Right }).Lines;
        // The room is just 0.1 wider than "one two". If the blank after it counted, Left would be
        // negative by the width of a blank.
        Assert.InRange(lines[0].Left, -0.01f, 0.2f);
        var layout = new TextLayout("one", Style, new TextFrame(400, 300) { Align = TextAlign.Centre, VerticalAlign = VerticalAlign.Bottom });
        // Twice the left margin plus the width makes 400, so both margins are equal.
        Assert.Equal(400, 2 * layout.Lines[0].Left + layout.Lines[0].Width, 0.01f);
        Assert.Equal(300, layout.Lines[0].Bottom, 0.01f);
    }

    [Fact]
    public void Paragraph_spacing_comes_after_line_breaks_of_the_text_alone()
    {
        var frame = RoomFor("one two");
        // The spacing is in hundredths of the size: -42 at size 50 is -21. The wrapped line keeps
        // the full 60, and the one after the break comes 39 below it.
        var close = new TextLayout("one two three<br>four", Style with { ParagraphSpacing = -42 }, frame).Lines;
        Assert.Equal(60, close[1].Top - close[0].Top, 0.01f);
        Assert.Equal(60 - 21, close[2].Top - close[1].Top, 0.01f);
    }

    [Fact]
    public void A_link_is_found_in_each_of_its_lines_and_a_little_beside_it()
    {
        var layout = new TextLayout("See <link=\"app://rules\">the long rules</link> now", Style, RoomFor("See the long"));
        Assert.Equal(2, layout.Lines.Count);
        // Counted in shown characters, without the tags: 4 is the t of "the", 13 the r of "rules"
        // in the second line, and 20 lies in "now", behind the link.
        var (word, second, after) = (layout.CharacterRect(4), layout.CharacterRect(13), layout.CharacterRect(20));
        Assert.Equal("app://rules", layout.LinkAt(new SKPoint(word.MidX, word.MidY)));
        Assert.Equal("app://rules", layout.LinkAt(new SKPoint(second.MidX, second.MidY)));
        Assert.Null(layout.LinkAt(new SKPoint(after.MidX, after.MidY)));
        Assert.Null(layout.LinkAt(new SKPoint(word.Left - 10, word.MidY)));
        Assert.Equal("app://rules", layout.LinkAt(new SKPoint(word.Left - 10, word.MidY), reach: 20));
    }

    [Theory]
    [InlineData("one two three")]
    [InlineData("Wałęsa\nŘ\n")]
    [InlineData("e\u0301a😀b")]
    public void A_point_at_a_caret_gives_the_caret_again(string text)
    {
        // Plain keeps the text free of markup, so caret indexes are those of the string.
        var layout = new TextLayout(text, Style, RoomFor("one two") with { Plain = true });
        // Includes text.Length, the caret behind the last character, which after a final \n stands
        // in an empty line.
        for (var i = 0; i <= text.Length; i++)
        {
            // No caret stands between a letter and its accent or between the halves of a surrogate
            // pair.
            if (i > 0 && i < text.Length && (text[i] == '\u0301' || char.IsLowSurrogate(text[i])))
                continue;
            var caret = layout.CaretAt(i);
            Assert.Equal(i, layout.CaretIndexAt(new SKPoint(caret.Left + 0.1f, caret.MidY)));
        }
    }

    /// <summary>The machine has a font for these letters: that of its own programs.</summary>
    [Theory]
    [InlineData("דנה כהן")]
    [InlineData("ليلى")]
    public void A_name_in_letters_that_our_fonts_lack_is_written_from_right_to_left(string name)
    {
        var layout = new TextLayout("Für " + name + " 2", Style, new TextFrame(2000));
        // Private-use characters stand in for letters without a glyph. A different width shows
        // that the name was not drawn as such boxes.
        var boxes = new TextLayout("Für " + new string('\uE123', name.Length) + " 2", Style, new TextFrame(2000));
        Assert.NotEqual(boxes.Size.Width, layout.Size.Width);
        var letters = Enumerable.Range(4, name.Length).Select(layout.CharacterRect).ToList();
        // The first letter of the name is the rightmost, although "Für " before it, four
        // characters, runs from left to right.
        Assert.Equal(letters.OrderByDescending(letter => letter.Right), letters);
        // The name turns round in its own place: the blank before it stays left of its last
        // letter, the blank behind it right of its first.
        Assert.True(layout.CharacterRect(3).Right <= letters[^1].Left + 0.01f && layout.CharacterRect(4 + name.Length).Left >= letters[0].Right - 0.01f);
        // The ends of the name are left out, since a caret where the direction changes can belong
        // to two places.
        for (var i = 5; i < 4 + name.Length; i++)
            Assert.Equal(i, layout.CaretIndexAt(new SKPoint(layout.CaretAt(i).Left, 10)));
    }

    [Fact]
    public void Arabic_letters_join()
    {
        float WidthOf(string text) => new TextLayout(text, Style, new TextFrame()).Size.Width;
        // Joined forms are narrower than three letters standing alone.
        Assert.True(WidthOf("ببب") < 2.9f * WidthOf("ب"));
    }

    [Fact]
    public void A_point_behind_a_wrapped_line_stays_in_that_line()
    {
        var layout = new TextLayout("one two three", Style, RoomFor("one two"));
        // 7 is the caret before the hanging blank. 8 would already be the start of "three" in the
        // next line.
        Assert.Equal(7, layout.CaretIndexAt(new SKPoint(5000, layout.Lines[0].Baseline)));
        Assert.Equal(-1, layout.CharacterAt(new SKPoint(5000, layout.Lines[0].Baseline)));
        Assert.Equal(8, layout.CharacterAt(new SKPoint(1, layout.Lines[1].Baseline)));
    }

    [Fact]
    public void A_selection_has_a_rectangle_for_each_line()
    {
        var layout = new TextLayout("one two three", Style, RoomFor("one two"));
        var rectangles = new List<SKRect>();
        // Characters 4 to 9 are "two " and "th", so the second rectangle begins at caret 8 and
        // ends at caret 10.
        layout.AddSelection(4, 10, rectangles);
        Assert.Equal([layout.CaretAt(4).Left, layout.CaretAt(8).Left], rectangles.Select(rectangle => rectangle.Left));
        Assert.Equal(layout.CaretAt(10).Left, rectangles[1].Right, 0.01f);
    }

    [Theory]
    [InlineData(FontFace.Heading)]
    [InlineData(FontFace.Text)]
    public void Every_sign_that_questions_use_has_a_glyph(FontFace face)
    {
        const string signs = "ąęłśżŹ ěščřžďťů ğışİ őű țș āģ ß ñ ¿ H₂O m² x⁴ ½ ⅓ 25 °C ← → ♪ ♯ ♭ ♥ ★ ✓ αβπΩ Жд Ї ≤ ≠ √ ∞ ⇒ € £ … „“ ‘’ ⚽ 😀";
        foreach (var word in signs.Split(' '))
            Assert.True(FontLibrary.FindFor(word, face, 600, italic: false) is not null, word);
    }

    [Fact]
    public void Letters_appear_one_by_one_and_drawing_them_takes_no_memory()
    {
        using var bitmap = new SKBitmap(300, 60);
        using var canvas = new SKCanvas(bitmap);
        var layout = new TextLayout("IIII", Style with { OutlineWidth = 0.05f, OutlineColour = SKColors.Black }, new TextFrame());
        bool Inked(int character)
        {
            var rectangle = layout.CharacterRect(character);
            return bitmap.GetPixel((int)rectangle.MidX, (int)rectangle.MidY).Alpha > 0;
        }

        layout.VisibleCharacters = 2;
        layout.Draw(canvas, default);
        Assert.Equal([true, true, false, false], Enumerable.Range(0, 4).Select(Inked));

        layout.VisibleCharacters = int.MaxValue;
        // Scale 0 hides the first letter although VisibleCharacters now admits them all. The
        // bitmap must be cleared first, or the ink of the first drawing would remain.
        layout.CharacterScales = [0, 0.5f, 1, 1.1f];
        canvas.Clear();
        layout.Draw(canvas, default, 0.5f);
        Assert.Equal([false, true, true, true], Enumerable.Range(0, 4).Select(Inked));

        // The drawing above has already filled what is kept between draws, so ten more of the same
        // must allocate nothing.
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 10; i++)
            layout.Draw(canvas, default, 0.5f);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }
}
