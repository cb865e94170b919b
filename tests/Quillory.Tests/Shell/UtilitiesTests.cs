/*
 * Checks the text helpers: line breaks in captions, email addresses, birthdays, short dates and
 * words kept together at the end of a text. The checks are plain input and output, except for the
 * one on the last word, which needs a running scene and a widget because the result depends on the
 * measured width of the text.
 */
using System.Globalization;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Tests.Shell;

public sealed class UtilitiesTests
{
    /// <summary>
    /// The space nearest the middle becomes the break. In the second case the middle of 21
    /// characters is about 10, so the space at index 14 wins over the one at 2. Where the one space
    /// is too far off, as in the third case, the text is cut after 10 characters. A text with a
    /// break of its own stays as it is.
    /// </summary>
    [Theory]
    [InlineData("12345678 01234567890", "12345678\n01234567890")]
    [InlineData("12 45678901234 678901", "12 45678901234\n678901")]
    [InlineData("12 45678901234567890", "12 4567890\n1234567890")]
    [InlineData("12345678901234567890", "1234567890\n1234567890")]
    [InlineData("has one<br>already there", "has one<br>already there")]
    [InlineData("", "")]
    public void A_long_caption_breaks_near_its_middle(string caption, string expected) => Assert.Equal(expected, TextUtils.InsertLineBreak(caption));

    [Theory]
    [InlineData("ada@example.com", true)]
    [InlineData("ada@bücher.example", true)]
    [InlineData("ada@example", false)]
    [InlineData("ada@home@example.com", false)]
    [InlineData("ada lovelace@example.com", false)]
    [InlineData("ada@example.com\n", false)]
    [InlineData("ada@", false)]
    [InlineData("@example.com", false)]
    [InlineData("ada", false)]
    [InlineData("ada@example..com", false)]
    [InlineData(" ", false)]
    [InlineData(null, false)]
    public void Addresses(string? text, bool isValid) => Assert.Equal(isValid, Utilities.IsValidEmail(text));

    /// <summary>
    /// An empty text passes. Otherwise day and month need two digits, the date must exist (2000 was
    /// a leap year, 2001 was not), and the years 1899 and 2100 are out of range.
    /// </summary>
    [Theory]
    [InlineData("", true)]
    [InlineData("29/02/2000", true)]
    [InlineData("29/02/2001", false)]
    [InlineData("31/04/2010", false)]
    [InlineData("1/2/2003", false)]
    [InlineData("01/01/1899", false)]
    [InlineData("01/01/2100", false)]
    public void Birthdays(string text, bool isValid) => Assert.Equal(isValid, Utilities.IsValidDOB(text));

    [Fact]
    public void The_last_word_takes_another_one_along()
    {
        using var scene = new Scene();
        using var running = scene.Enter();
        var widget = scene.Root.Add(new Text(Fonts.Text).At(0, 0).Size(760, 400));
        const string sentence = "Here is a caption that fills its line extraordinarily";
        // The last space becomes a no-break space, so the layout has to move "line" down together
        // with the long word.
        var joined = TextUtils.PreventOrphans(sentence, widget);
        Assert.Equal("Here is a caption that fills its line\u00A0extraordinarily", joined);
        widget.Value = joined;
        Assert.StartsWith("line", widget.Layout.Text[widget.Layout.Lines[^1].First..]);
        // A text that fits the widget comes back unchanged.
        Assert.Equal("One line", TextUtils.PreventOrphans("One line", widget));
    }

    [Theory]
    [InlineData("en-GB", 3, "5 Mar")]
    [InlineData("fr-FR", 1, "5 Janv")]
    [InlineData("de-DE", 8, "5 Aug")]
    [InlineData("nl-BE", 10, "5 Okt")]
    public void Dates_are_short_and_begin_with_a_capital(string culture, int month, string expected) =>
        Assert.Equal(expected, new DateTime(2026, month, 5).GetFormattedDate(CultureInfo.GetCultureInfo(culture)));
}
