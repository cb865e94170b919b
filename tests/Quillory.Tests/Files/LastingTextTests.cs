/*
 * Checks that a kept text is read back if it is whole, and replaced if it is empty, too short or
 * holds damaged characters.
 */
using Quillory.Engine.Files;

namespace Quillory.Tests.Files;

public sealed class LastingTextTests
{
    [Theory, InlineData("old", "old"), InlineData("", "new"), InlineData("ol", "new"), InlineData("\0\0\0", "new"), InlineData("o\uFFFDd", "new")]
    public void A_text_lasts_unless_it_is_damaged(string kept, string expected)
    {
        using var temporary = new TemporaryFolder();
        var folder = new DataFolder(temporary.Path);
        folder.Write("id", kept);

        Assert.Equal(expected, new LastingText(folder, "id", () => "new", shortest: 3).Value);
        // The different factory shows that the first call stored its text: "newer" must not
        // appear.
        Assert.Equal(expected, new LastingText(folder, "id", () => "newer", shortest: 3).Value);
    }
}
