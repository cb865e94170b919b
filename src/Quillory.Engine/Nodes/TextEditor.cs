/*
 * Keeps a text with caret and anchor and applies edits to it, without any drawing. What comes in
 * passes Allowed, Filtered and Within, then Remember stores the old state and Replace puts the new
 * text in. Deleting takes the same last two steps. Caret moves end in MoveTo, which sets the index
 * to the start of a letter. Undo and Redo carry whole states between two lists through Step, and
 * isTyping joins typed letters into one step.
 */
using System.Globalization;

namespace Quillory.Engine.Nodes;

/// <summary>
/// Decides which characters Allowed lets through, and whether words can be told apart.
/// </summary>
public enum TextContent
{
    Text,

    /// <summary>Without blanks.</summary>
    Email,

    /// <summary>Digits alone.</summary>
    Number,

    /// <summary>Shown as dots, and never copied.</summary>
    Password,
}

/// <summary>A text with a caret, as the keys change it. Indices are in UTF-16 units and never inside a letter.</summary>
public sealed class TextEditor
{
    /// <summary>
    /// Beyond this the oldest state is dropped.
    /// </summary>
    private const int StepsKept = 200;

    private readonly List<State> past = [];
    private readonly List<State> future = [];
    /// <summary>
    /// True while the latest action was typed text, so that the next letter may join its undo step.
    /// </summary>
    private bool isTyping;

    /// <summary>
    /// The whole text with its selection, so a step back restores both.
    /// </summary>
    private readonly record struct State(string Text, int Caret, int Anchor);

    public string Text { get; private set; } = "";
    public int Caret { get; private set; }

    /// <summary>Where the selection began; at the caret when nothing is selected.</summary>
    public int Anchor { get; private set; }

    /// <summary>
    /// Start and End are in order even when the selection was drawn backwards.
    /// </summary>
    public int Start => Math.Min(Caret, Anchor);
    public int End => Math.Max(Caret, Anchor);
    public bool HasSelection => Caret != Anchor;
    public string Selected => Text[Start..End];

    /// <summary>
    /// This and the settings below act on text that comes in later; what is already held stays as
    /// it is.
    /// </summary>
    public bool HasLines { get; set; }

    /// <summary>0: no limit.</summary>
    public int CharacterLimit { get; set; }

    public TextContent Content { get; set; }

    /// <summary>Gets the text so far, the place in it and the next character; answers with what to put there, or '\0' for nothing.</summary>
    public Func<string, int, char, char>? Filter { get; set; }

    /// <summary>Another text from outside; what was done to the former can't be undone here.</summary>
    public void Reset(string text)
    {
        past.Clear();
        future.Clear();
        isTyping = false;
        // The same rules as for Insert, but the filter begins with an empty text.
        Text = Within(Filtered(Allowed(text), "", 0), CharacterLimit > 0 ? CharacterLimit : int.MaxValue);
        Caret = Anchor = Text.Length;
    }

    /// <summary>Puts the text in place of the selection.</summary>
    public void Insert(string text, bool typed = false)
    {
        // The filter sees the text as if the selection were already gone, since the new text takes
        // its place.
        text = Filtered(Allowed(text), HasSelection ? Text.Remove(Start, End - Start) : Text, Start);
        // The selection's length counts as free: limit 10, 8 held, 3 selected leaves room for 5.
        // The limit may have been set below the present length, hence the 0.
        if (CharacterLimit > 0)
            text = Within(text, Math.Max(0, CharacterLimit - Text.Length + End - Start));
        // When nothing gets through, the selection stays too.
        if (text.Length == 0)
            return;
        // One step back takes away a word, not a letter.
        if (!typed || !isTyping || HasSelection || char.IsWhiteSpace(text[0]))
            Remember();
        Replace(Start, End, text);
        // Set after the step was chosen: typing "ab cd" makes two steps, and the first Undo takes
        // " cd".
        isTyping = typed;
    }

    /// <summary>
    /// With a selection, Delete ignores the index given here and removes the selection.
    /// </summary>
    public void DeleteBack(bool word) => Delete(word ? WordBefore(Caret) : LetterBefore(Caret));

    public void DeleteForward(bool word) => Delete(word ? WordAfter(Caret) : LetterAfter(Caret));

    /// <summary>
    /// Without a selection the range is empty and nothing happens.
    /// </summary>
    public void DeleteSelection() => Delete(Caret);

    public void MoveTo(int index, bool select = false)
    {
        // Letters typed after a move begin an undo step of their own.
        isTyping = false;
        Caret = AtLetter(index);
        if (!select)
            Anchor = Caret;
    }

    public void Select(int anchor, int caret)
    {
        MoveTo(anchor);
        MoveTo(caret, select: true);
    }

    /// <summary>
    /// A plain arrow with a selection goes to its edge and not one letter further; by word it
    /// starts from the caret.
    /// </summary>
    public void MoveLeft(bool word, bool select) =>
        MoveTo(HasSelection && !select && !word ? Start : word ? WordBefore(Caret) : LetterBefore(Caret), select);

    public void MoveRight(bool word, bool select) =>
        MoveTo(HasSelection && !select && !word ? End : word ? WordAfter(Caret) : LetterAfter(Caret), select);

    public void SelectAll() => Select(0, Text.Length);

    public void SelectWordAt(int index)
    {
        if (Text.Length == 0)
            return;
        // Taking the whole keeps a password from showing where its words end.
        if (Content == TextContent.Password)
        {
            SelectAll();
            return;
        }
        // A tap behind the end counts for the last character.
        index = Math.Clamp(index, 0, Text.Length - 1);
        // Widens over neighbours of the same kind: in "ab, cd" index 4 selects "cd", index 2 the
        // comma alone.
        var kind = KindOf(Text[index]);
        var (start, end) = (index, index + 1);
        while (start > 0 && KindOf(Text[start - 1]) == kind)
            start--;
        while (end < Text.Length && KindOf(Text[end]) == kind)
            end++;
        Select(start, end);
    }

    public void Undo() => Step(past, future);

    public void Redo() => Step(future, past);

    private void Step(List<State> from, List<State> to)
    {
        if (from.Count == 0)
            return;
        // The present state goes to the other list first, so the opposite command can come back to
        // it.
        to.Add(new State(Text, Caret, Anchor));
        (Text, Caret, Anchor) = from[^1];
        from.RemoveAt(from.Count - 1);
        isTyping = false;
    }

    private void Remember()
    {
        // A new change makes the undone states unreachable. Call this before the text changes.
        future.Clear();
        past.Add(new State(Text, Caret, Anchor));
        if (past.Count > StepsKept)
            past.RemoveAt(0);
    }

    /// <summary>The selection, or without one what lies between the caret and the index.</summary>
    private void Delete(int to)
    {
        var (start, end) = HasSelection ? (Start, End) : (Math.Min(to, Caret), Math.Max(to, Caret));
        // At either end of the text there may be nothing to remove, and then no undo step is
        // stored.
        if (start == end)
            return;
        Remember();
        Replace(start, end, "");
        isTyping = false;
    }

    private void Replace(int start, int end, string text)
    {
        Text = string.Concat(Text.AsSpan(0, start), text, Text.AsSpan(end));
        // The caret lands behind the new text with nothing selected.
        Caret = Anchor = start + text.Length;
    }

    private string Allowed(string text)
    {
        // The pair goes first; otherwise it would become two line breaks.
        text = text.Replace("\r\n", "\n").Replace('\r', '\n').Replace('\t', ' ');
        // In one line "a\nb\n" becomes "a b": breaks at the end vanish, those between turn into
        // blanks.
        if (!HasLines)
            text = text.TrimEnd('\n').Replace('\n', ' ');
        return string.Concat(text.Where(c => Content switch
        {
            TextContent.Number => char.IsAsciiDigit(c),
            TextContent.Email => !char.IsWhiteSpace(c) && !char.IsControl(c),
            TextContent.Text or TextContent.Password => c == '\n' || !char.IsControl(c),
        }));
    }

    /// <summary>
    /// Asks the filter about one character after another, with those accepted so far already in
    /// place. A refused one doesn't move the place on.
    /// </summary>
    private string Filtered(string text, string into, int at)
    {
        if (Filter is null)
            return text;
        var start = at;
        foreach (var c in text)
            if (Filter(into, at, c) is not '\0' and var accepted)
                into = into.Insert(at++, accepted.ToString());
        // Just the accepted part, without the text around it.
        return into[start..at];
    }

    private static string Within(string text, int length)
    {
        // This test also makes the loop below end, as it can't reach the end of a longer text.
        if (text.Length <= length)
            return text;
        var end = 0;
        // Adds whole letters while they fit: a letter of two units with room for one is left out.
        while (end + StringInfo.GetNextTextElementLength(text.AsSpan(end)) is var next && next <= length)
            end = next;
        return text[..end];
    }

    private int AtLetter(int index)
    {
        if (index <= 0)
            return 0;
        // One further, so that an index at a letter's start keeps it: with a letter from 3 to 5,
        // both 3 and 4 give 3.
        return index >= Text.Length ? Text.Length : LetterBefore(index + 1);
    }

    /// <summary>Start of the letter, with its marks, that reaches up to the index or over it.</summary>
    private int LetterBefore(int index)
    {
        // Walks from the beginning, because letters are measured forwards; the cost grows with the
        // index.
        var start = 0;
        for (var next = 0; next < Math.Min(index, Text.Length); next += StringInfo.GetNextTextElementLength(Text.AsSpan(next)))
            start = next;
        return start;
    }

    /// <summary>
    /// The index must be at the start of a letter.
    /// </summary>
    private int LetterAfter(int index) =>
        index >= Text.Length ? Text.Length : index + StringInfo.GetNextTextElementLength(Text.AsSpan(index));

    private int WordBefore(int index)
    {
        if (Content == TextContent.Password)
            return 0;
        // Blanks first, then one run of a kind: in "ab cd " the caret goes from 6 to 3.
        while (index > 0 && KindOf(Text[index - 1]) == 0)
            index--;
        for (var kind = index > 0 ? KindOf(Text[index - 1]) : 0; index > 0 && KindOf(Text[index - 1]) == kind;)
            index--;
        return index;
    }

    private int WordAfter(int index)
    {
        if (Content == TextContent.Password)
            return Text.Length;
        // The other way round, the run and then the blanks, so it stops at the next word: in "ab
        // cd" from 0 to 3.
        for (var kind = index < Text.Length ? KindOf(Text[index]) : 0; index < Text.Length && KindOf(Text[index]) == kind;)
            index++;
        while (index < Text.Length && KindOf(Text[index]) == 0)
            index++;
        return index;
    }

    /// <summary>Blanks, words and the signs between them.</summary>
    private static int KindOf(char c) =>
        char.IsWhiteSpace(c) ? 0 : char.IsPunctuation(c) && c is not ('\'' or '’') || char.IsAscii(c) && char.IsSymbol(c) ? 2 : 1;
}
