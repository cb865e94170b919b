/*
 * Checks what Markup makes of a text with tags: the text that is shown, the way back from a shown
 * character to its source, and the styled spans. Escape is tested by parsing its result again.
 */
using Quillory.Engine.Drawing;
using SkiaSharp;

namespace Quillory.Tests.Engine.Drawing;

public class MarkupTests
{
    /// <summary>
    /// Unknown tags and known ones with unusable values stay as text, while stray closing tags
    /// vanish. Line breaks of each kind become \n.
    /// </summary>
    [Theory]
    [InlineData("plain", "plain")]
    [InlineData("<b>a</b><I>b</I><size=80%>c</size><color=#FF0000FF>d</color>", "abcd")]
    [InlineData("one<br>two<BR/>three\r\nfour\rfive", "one\ntwo\nthree\nfour\nfive")]
    [InlineData("if x < 5 and y > 3", "if x < 5 and y > 3")]
    [InlineData("a <b>b <c> <u>d</u> <>", "a b <c> <u>d</u> <>")]
    [InlineData("<color=red>x<color=#12>y<size=big>z<rotate=>", "<color=red>x<color=#12>y<size=big>z<rotate=>")]
    [InlineData("<noparse><b>bold</b></noparse> <b>x", "<b>bold</b> x")]
    [InlineData("</b></size>left over <", "left over <")]
    [InlineData("x <<b>y</b>", "x <y")]
    [InlineData("<size=NaN%>x<voffset=1e99em>y", "<size=NaN%>x<voffset=1e99em>y")]
    public void Known_tags_go_and_everything_else_stays_readable(string source, string shown) =>
        Assert.Equal(shown, Markup.Parse(source).Text);

    /// <summary>
    /// The texts contain the tags that switch parsing off and on, which a plain wrapping in noparse
    /// would not survive. The brackets show that the neighbours stay whole.
    /// </summary>
    [Theory]
    [InlineData("<b>x</b> & </noparse><br>")]
    [InlineData("<<noparse>")]
    public void An_escaped_text_is_shown_as_it_stands(string text) =>
        Assert.Equal($"[{text}]", Markup.Parse($"[{Markup.Escape(text)}]").Text);

    [Fact]
    public void A_shown_character_is_found_again_in_the_text_with_tags()
    {
        var markup = Markup.Parse("<b>one</b> two");
        Assert.Equal(3, markup.SourceIndex(0));
        Assert.Equal(10, markup.SourceIndex(3));
        // Index 7 is the end of "one two" and maps to 14, the end of the source; the blank at 3
        // lies behind the closing tag, at 10.
        Assert.Equal(14, markup.SourceIndex(7));
    }

    [Fact]
    public void Overlapping_tags_end_where_each_is_closed()
    {
        // Four spans: a is bold, b bold and lime, c lime alone, d plain. Closing b leaves the
        // colour open.
        var spans = Markup.Parse("<b>a<color=#0F0>b</b>c</color>d").Spans;
        Assert.Equal([true, true, false, false], spans.Select(span => span.Style.Bold));
        Assert.Equal([null, SKColors.Lime, SKColors.Lime, null], spans.Select(span => span.Style.Colour));
    }
}
