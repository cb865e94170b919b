/*
 * Tests the editing rules of TextEditor without a field, a font or a scene. A short notation
 * writes text, caret and selection as one string: At turns it into an editor, an entry of Keys
 * acts on that, and Marked turns the result back for comparison. The remaining tests cover undo,
 * the filtering of inserted text and the character limit.
 */
using Quillory.Engine.Nodes;

namespace Quillory.Tests.Engine;

public class TextEditorTests
{
    /// <summary>"|" is the caret, "[" where the selection began.</summary>
    private static TextEditor At(string marked)
    {
        var editor = new TextEditor { HasLines = true };
        editor.Reset(marked.Replace("|", "").Replace("[", ""));
        // Each mark is looked up with the other one removed, so that it does not shift the index:
        // "o|n[e" gives caret 1 and anchor 2.
        var caret = marked.Replace("[", "").IndexOf('|');
        var anchor = marked.Replace("|", "").IndexOf('[');
        // Without "[" the anchor falls on the caret, which means no selection.
        editor.Select(anchor < 0 ? caret : anchor, caret);
        return editor;
    }

    private static string Marked(TextEditor editor)
    {
        var text = editor.Text.Insert(editor.Caret, "|");
        // The caret mark is already in the text and pushes an anchor behind it one place on: with
        // caret 1 and anchor 2, "[" goes in at 3.
        return editor.HasSelection ? text.Insert(editor.Anchor + (editor.Anchor > editor.Caret ? 1 : 0), "[") : text;
    }

    private static readonly Dictionary<string, Action<TextEditor>> Keys = new()
    {
        ["left"] = editor => editor.MoveLeft(word: false, select: false),
        ["shift left"] = editor => editor.MoveLeft(word: false, select: true),
        ["word left"] = editor => editor.MoveLeft(word: true, select: false),
        ["right"] = editor => editor.MoveRight(word: false, select: false),
        ["shift word right"] = editor => editor.MoveRight(word: true, select: true),
        ["back"] = editor => editor.DeleteBack(word: false),
        ["word back"] = editor => editor.DeleteBack(word: true),
        ["delete"] = editor => editor.DeleteForward(word: false),
        ["word delete"] = editor => editor.DeleteForward(word: true),
        ["x"] = editor => editor.Insert("x", typed: true),
        ["pick word"] = editor => editor.SelectWordAt(editor.Caret),
    };

    /// <summary>
    /// An arrow without shift only collapses a selection to its edge. Left, back and delete treat
    /// what a reader sees as one letter as one: e with its combining accent is 2 chars, the family
    /// emoji 8.
    /// </summary>
    [Theory]
    [InlineData("on|e", "left", "o|ne")]
    [InlineData("|one", "left", "|one")]
    [InlineData("[one|", "left", "|one")]
    [InlineData("[on|e", "right", "on|e")]
    [InlineData("on|e", "shift left", "o|n[e")]
    [InlineData("one two |", "word left", "one |two ")]
    [InlineData("it's, so|", "word left", "it's, |so")]
    [InlineData("|one  two", "shift word right", "[one  |two")]
    [InlineData("ae\u0301|b", "left", "a|e\u0301b")]
    [InlineData("a😀|b", "back", "a|b")]
    [InlineData("a|👨‍👩‍👧b", "delete", "a|b")]
    [InlineData("[one| two", "back", "| two")]
    [InlineData("one two|", "word back", "one |")]
    [InlineData("|one two", "word delete", "|two")]
    [InlineData("|", "back", "|")]
    [InlineData("one|", "delete", "one|")]
    [InlineData("o[n|e", "x", "ox|e")]
    [InlineData("one tw|o, three", "pick word", "one [two|, three")]
    public void Keys_do_what_hands_expect(string before, string key, string after)
    {
        var editor = At(before);
        Keys[key](editor);
        Assert.Equal(after, Marked(editor));
    }

    [Fact]
    public void A_step_back_takes_away_a_word_and_can_be_taken_again()
    {
        var editor = new TextEditor();
        foreach (var letter in "two words")
            editor.Insert(letter.ToString(), typed: true);
        // The space and the word after it form one step, so this leaves "two".
        editor.Undo();
        Assert.Equal("two", editor.Text);
        editor.Redo();
        Assert.Equal("two words", editor.Text);
        editor.Undo();
        editor.Undo();
        // Nothing is left to undo by now, and the call must do no harm.
        editor.Undo();
        Assert.Equal("", editor.Text);
        editor.Insert("new");
        // The new text has discarded what could be redone, so this changes nothing.
        editor.Redo();
        Assert.Equal("new", editor.Text);
    }

    /// <summary>
    /// A limit of 0 means none. The limit counts what survives the filter: of "+12 3a45" the digits
    /// 1 to 4 stay and 5 is cut. The emoji needs two chars where one is free, so it is left out
    /// whole rather than split.
    /// </summary>
    [Theory]
    [InlineData(TextContent.Text, 0, "two\r\nlines\n", "two lines")]
    [InlineData(TextContent.Number, 4, "+12 3a45", "1234")]
    [InlineData(TextContent.Email, 0, " ann@home.org \n", "ann@home.org")]
    [InlineData(TextContent.Text, 4, "abc😀", "abc")]
    [InlineData(TextContent.Password, 0, "p w\u0007", "p w")]
    public void Only_what_belongs_there_gets_in(TextContent content, int limit, string pasted, string kept)
    {
        var editor = new TextEditor { Content = content, CharacterLimit = limit };
        editor.Insert(pasted);
        Assert.Equal(kept, editor.Text);
    }

    [Fact]
    public void A_full_field_still_takes_text_in_place_of_the_selection()
    {
        var editor = new TextEditor { CharacterLimit = 3 };
        editor.Insert("abc");
        editor.Insert("d");
        editor.Select(0, 2);
        // Replacing two of three letters leaves room for two, so "xy" goes in before the "c" and
        // "z" is dropped.
        editor.Insert("xyz");
        Assert.Equal("xyc", editor.Text);
    }
}
