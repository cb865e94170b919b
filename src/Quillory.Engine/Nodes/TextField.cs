/*
 * Joins a TextEditor, which holds the text, to the scene's keyboard, pointer and drawing. Activate
 * and Deactivate ask the keyboard for the focus, and OnSelect and OnDeselect do what follows from
 * it. Keys and taps reach the editor through Edit, which may change the text, or Move, which
 * changes the caret; both end in ShowCaret, which sets scroll, marks and blinking. The layout is
 * built when needed and dropped when the text or look changes. Text still being composed is kept
 * apart from the editor until OnText brings the result.
 */
using System.Numerics;
using Quillory.Engine.Drawing;
using Quillory.Engine.Scenes;
using SkiaSharp;

namespace Quillory.Engine.Nodes;

/// <summary>A box to write in. It has the keys while it is the scene's selected control.</summary>
public class TextField : Box, ISelectable, IPointerDownHandler, IPointerUpHandler, IPointerClickHandler, IDragHandler, IScrollHandler, IMenuHandler
{
    private const float BlinkTime = 0.5f;
    private const float CaretWidth = 4;
    private const char Dot = '•';

    private readonly TextEditor editor = new();
    /// <summary>
    /// Rectangles of the selection, or of the composition while there is one, in the layout's
    /// coordinates. ShowCaret fills them and OnDraw paints them.
    /// </summary>
    private readonly List<SKRect> marked = [];
    private TextStyle style;
    /// <summary>
    /// Null means that it is built at the next use. The field owns both layouts and disposes them
    /// in DropLayouts.
    /// </summary>
    private TextLayout? layout;
    private TextLayout? placeholderLayout;
    private string placeholder = "";
    private SKColor placeholderColour = new(43, 24, 84, 120);
    /// <summary>
    /// The border from before the field had the keys, to be put back afterwards.
    /// </summary>
    private SKColor idleBorder;
    private SKColor focusColour = new(124, 92, 255);
    private Insets padding = new(32, 16);
    /// <summary>
    /// How far the text is pushed left or up. ShowCaret uses X for one line and Y for several.
    /// </summary>
    private Vector2 scroll;
    /// <summary>
    /// What the input method has not finished. It is shown in place of the selection, but Value
    /// doesn't contain it.
    /// </summary>
    private string composition = "";
    private int compositionCaret;
    private bool isInteractable = true;
    private bool isCaretLit;
    /// <summary>Seconds until a finger that rests asks what can be done.</summary>
    private const float RestTime = 0.5f;

    /// <summary>
    /// Runs from the press; lifting or dragging cancels it.
    /// </summary>
    private Scenes.Timer? resting;
    private Scenes.Timer? blink;
    /// <summary>
    /// The x that Up and Down aim for, so that passing a short line doesn't lose the column. Null
    /// after another key or a press.
    /// </summary>
    private float? columnX;

    public TextField(TextStyle style)
    {
        this.style = style;
        Radius = 28;
        Border = 4;
        BorderColour = new SKColor(43, 24, 84, 60);
        CatchesTaps = true;
        PointerShape = Scenes.PointerShape.Text;
    }

    /// <summary>After each change, by the player or from the code.</summary>
    public event Action<string>? OnValueChanged;

    /// <summary>Enter was pressed; in a field with several lines, together with Control.</summary>
    public event Action<string>? OnSubmit;

    /// <summary>The field has got the keys.</summary>
    public event Action? OnSelected;

    /// <summary>The field has lost the keys.</summary>
    public event Action<string>? OnEndEdit;

    public string Value
    {
        get => editor.Text;
        set
        {
            // Null empties the field. The event comes when the text differs after the editor's
            // rules, not merely because something was assigned.
            if (value != editor.Text)
                Edit(() => editor.Reset(value ?? ""));
        }
    }

    public TextStyle Style { get => style; set => SetLook(ref style, value); }
    public string Placeholder { get => placeholder; set => SetLook(ref placeholder, value); }
    public SKColor PlaceholderColour { get => placeholderColour; set => SetLook(ref placeholderColour, value); }

    /// <summary>Of the border, the selection and the caret while the field has the keys.</summary>
    public SKColor FocusColour { get => focusColour; set => SetLook(ref focusColour, value); }

    public Insets Padding { get => padding; set => SetLook(ref padding, value); }

    /// <summary>Set it before the value: a field of one line turns line breaks into blanks.</summary>
    public bool HasLines { get => editor.HasLines; set { editor.HasLines = value; DropLayouts(); } }

    /// <inheritdoc cref="TextEditor.CharacterLimit"/>
    public int CharacterLimit { get => editor.CharacterLimit; set => editor.CharacterLimit = value; }

    public TextContent Content { get => editor.Content; set { editor.Content = value; DropLayouts(); } }

    /// <inheritdoc cref="TextEditor.Filter"/>
    public Func<string, int, char, char>? Filter { get => editor.Filter; set => editor.Filter = value; }

    /// <summary>The text can be selected and copied, not changed.</summary>
    public bool IsReadOnly { get; set; }

    public bool IsInteractable
    {
        get => isInteractable;
        set
        {
            if (isInteractable == value)
                return;
            isInteractable = value;
            // Gives the keys back, so nobody goes on writing in a dimmed field.
            if (!value)
                Deactivate();
            Alpha = value ? 1 : 0.4f;
            TakesTaps = value;
        }
    }

    /// <summary>
    /// Asked of the keyboard each time, so there is no flag here to keep in step.
    /// </summary>
    public bool IsFocused => Scene.Keyboard.Selected == this;

    /// <summary>Setting it ends the selection.</summary>
    public int Caret { get => editor.Caret; set => Move(() => editor.MoveTo(value)); }

    public int SelectionAnchor => editor.Anchor;

    public void SelectAll() => Move(editor.SelectAll);

    public void Activate()
    {
        if (isInteractable)
            Scene.Keyboard.Select(this);
    }

    public void Deactivate()
    {
        if (IsFocused)
            Scene.Keyboard.Select(null);
    }

    /// <summary>The caret's index nearest to a pixel of the screen, y up.</summary>
    public int CaretIndexAt(Vector2 pixel)
    {
        // Taking off Origin removes the padding and adds the scroll, which gives the layout's own
        // coordinates.
        var point = FromScreen(pixel) - Origin;
        // While composing, the layout can be longer than the editor's text, and the index is meant
        // for the editor.
        return Math.Min(Layout.CaretIndexAt(new SKPoint(point.X, point.Y)), editor.Text.Length);
    }

    void ISelectable.OnSelect()
    {
        // Saved before the next line overwrites it.
        idleBorder = BorderColour;
        BorderColour = focusColour;
        ShowCaret();
        TellPlatform();
        // Brings the field into sight when it sits in a scrolling list.
        Parent?.FindAbove<ScrollView>()?.ScrollTo(this);
        OnSelected?.Invoke();
    }

    void ISelectable.OnDeselect()
    {
        BorderColour = idleBorder;
        blink?.Cancel();
        isCaretLit = false;
        // An unfinished composition is dropped here, not inserted.
        if (composition.Length > 0)
            ShowComposition("", 0);
        Scene.Platform.WantText(null);
        ShowCaret();
        // Told at the end, when border, caret and composition are already back at rest.
        OnEndEdit?.Invoke(editor.Text);
    }

    void ISelectable.OnText(string text)
    {
        // The finished text replaces the composition; left in place, it would be shown beside it.
        composition = "";
        // Needed even when nothing gets inserted, because Edit drops the layouts just for a
        // changed text.
        DropLayouts();
        // Marked as typed, so letters in a row share an undo step.
        if (!IsReadOnly)
            Edit(() => editor.Insert(text, typed: true));
    }

    void ISelectable.OnComposition(string text, int caret)
    {
        if (!IsReadOnly)
            ShowComposition(text, caret);
    }

    /// <summary>
    /// True means that the key is used up here; false lets others have it.
    /// </summary>
    bool ISelectable.OnKey(KeyPress press)
    {
        // The input method has the keys while it composes.
        if (composition.Length > 0)
            return true;
        var (word, select) = (press.HasControl, press.HasShift);
        if (press.Key is not (Key.Up or Key.Down))
            columnX = null;
        switch (press.Key)
        {
            case Key.Left:
                Move(() => editor.MoveLeft(word, select));
                return true;
            case Key.Right:
                Move(() => editor.MoveRight(word, select));
                return true;
            case Key.Home:
                // The start of the line, or with Control of the whole text.
                Move(() => editor.MoveTo(word ? 0 : LineHere.First, select));
                return true;
            case Key.End:
                Move(() => editor.MoveTo(word ? editor.Text.Length : EndOfLineHere, select));
                return true;
            // In a field of one line these keys fall through to the default and stay free for
            // others.
            case Key.Up or Key.Down when HasLines:
                MoveLines(press.Key == Key.Up ? -1 : 1, select);
                return true;
            case Key.Backspace:
                // Change answers true for a read-only field too, so the key goes no further.
                return Change(() => editor.DeleteBack(word));
            case Key.Delete:
                return Change(() => editor.DeleteForward(word));
            // With Control held, this case is passed over and the next one submits.
            case Key.Enter when HasLines && !press.HasControl:
                return Change(() => editor.Insert("\n"));
            case Key.Enter:
                Submit();
                // Where nobody waits for this field alone, Enter goes on to the form's own key.
                return OnSubmit is not null;
            case Key.Escape:
                Deactivate();
                return true;
            case Key.A when word:
                SelectAll();
                return true;
            case Key.C when word:
                Copy();
                return true;
            case Key.X when word:
                // Cutting needs a successful copy: without a selection, or in a password, nothing
                // is deleted, yet the key counts as used.
                return !Copy() || Change(editor.DeleteSelection);
            case Key.V when word:
                Paste();
                return true;
            case Key.Z when word && !select:
                return Change(editor.Undo);
            // Z gets here with Shift held, since the case above took it without.
            case Key.Z or Key.Y when word:
                return Change(editor.Redo);
            // Letters come as text: they must not set off a shortcut of the screen as well.
            case Key.A or Key.B or Key.C or Key.D or Key.V or Key.X or Key.Y or Key.Z or Key.Space:
                return true;
            default:
                return false;
        }
    }

    public void OnPointerDown(PointerEvent pointer)
    {
        // Before the field scrolls to where its caret was.
        var index = CaretIndexAt(pointer.Position);
        // Does nothing for a field that isn't interactable.
        Activate();
        columnX = null;
        // One click places the caret, two select the word, more select everything.
        if (pointer.ClickCount == 2)
            Move(() => editor.SelectWordAt(index));
        else if (pointer.ClickCount > 2)
            SelectAll();
        else
            Move(() => editor.MoveTo(index));
        // A second press must not leave the first one's timer running.
        resting?.Cancel();
        // In unscaled time, so the wait is the same when the game is slowed or halted.
        resting = Life.After(RestTime, () => OnMenu(pointer), unscaled: true);
    }

    public void OnPointerUp(PointerEvent pointer) => resting?.Cancel();
    /// <summary>
    /// The press has already placed the caret.
    /// </summary>
    public void OnPointerClick(PointerEvent pointer) { }

    public void OnMenu(PointerEvent pointer)
    {
        if (!IsFocused)
            Activate();
        Scene.Keyboard.AskForMenu(this, pointer.Position);
    }

    public void OnBeginDrag(PointerEvent pointer)
    {
        // A moving finger isn't resting, so no menu opens during a drag.
        resting?.Cancel();
        // A finger that moves up or down over a field of one line means the list around it.
        var way = pointer.Position - pointer.PressPosition;
        // Stays with the selection for several lines, for a way at least as wide as high, or when
        // nothing above takes drags: 10 across and 10 down still selects.
        if (HasLines || MathF.Abs(way.Y) <= MathF.Abs(way.X) || Parent?.FindAbove<IDragHandler>() is not { } around)
            return;
        Deactivate();
        // Before OnBeginDrag, because the handler above may pass the pointer on in turn.
        pointer.TakeOver((Node)around);
        around.OnBeginDrag(pointer);
    }

    public void OnDrag(PointerEvent pointer)
    {
        // The press has set the anchor, so moving the caret alone stretches the selection.
        var index = CaretIndexAt(pointer.Position);
        if (index != editor.Caret)
            Move(() => editor.MoveTo(index, select: true));
    }

    public void OnEndDrag(PointerEvent pointer) { }

    public void OnScroll(PointerEvent pointer)
    {
        // Height of the text that doesn't fit. If there is none, the wheel goes to the next
        // scrolling node above.
        var room = Layout.Size.Height - Inner.Height;
        if (!HasLines || room <= 0)
        {
            Parent?.FindAbove<IScrollHandler>()?.OnScroll(pointer);
            return;
        }
        // Moves by the letter size for a delta of 1 and leaves the caret alone; the next ShowCaret
        // brings the caret back into view.
        scroll.Y = Math.Clamp(scroll.Y - pointer.ScrollDelta.Y * style.Size, 0, room);
        Changed();
    }

    protected override Vector2 MeasureContent(float maxWidth)
    {
        // Room for four lines or one: with line height 1.2, size 40 and 32 of padding, 224 or 80
        // high.
        var lines = HasLines ? 4 : 1;
        return new(maxWidth < float.MaxValue ? maxWidth : 600, lines * style.LineHeight * style.Size + padding.Vertical);
    }

    protected override void OnResized()
    {
        // The width decides where lines break and the height where one line is centred.
        DropLayouts();
        if (IsFocused)
            ShowCaret();
    }

    /// <summary>
    /// A disabled field must not keep the keys.
    /// </summary>
    protected override void OnDisabled() => Deactivate();

    protected override void OnDestroyed()
    {
        if (IsFocused)
        {
            // Nobody tells a destroyed control that it was left.
            Scene.Keyboard.Select(null);
            Scene.Platform.WantText(null);
        }
        DropLayouts();
        base.OnDestroyed();
    }

    protected override void OnDraw(SKCanvas canvas, float alpha)
    {
        base.OnDraw(canvas, alpha);
        var inner = Inner;
        // Paired with Restore at the end, so the clip and shift don't reach what is drawn later.
        canvas.Save();
        // The caret may stand on the very edge of the text's room.
        canvas.ClipRect(new SKRect(inner.Left - CaretWidth, inner.Top, inner.Right + CaretWidth, inner.Bottom));
        // From here on coordinates are the layout's own, as in marked and CaretAt.
        canvas.Translate(Origin.X, Origin.Y);
        // Painted before the text, so the letters stand on top. While composing, marked holds the
        // composition, which is underlined further down.
        if (IsFocused && editor.HasSelection && composition.Length == 0)
            foreach (var rectangle in marked)
                canvas.DrawRect(rectangle, Scene.Painting.Fill(focusColour, alpha * 0.3f));
        // The placeholder shows when there is neither text nor composition.
        if (editor.Text.Length + composition.Length > 0)
            Layout.Draw(canvas, default, alpha);
        else if (placeholder.Length > 0)
            (placeholderLayout ??= Make(placeholder, style with { Colour = placeholderColour })).Draw(canvas, default, alpha);
        if (composition.Length > 0)
            foreach (var rectangle in marked)
                canvas.DrawRect(new SKRect(rectangle.Left, rectangle.Bottom - 6, rectangle.Right, rectangle.Bottom - 3), Scene.Painting.Fill(style.Colour, alpha));
        if (isCaretLit)
        {
            // The bar is centred on the place, half its width to each side.
            var caret = Layout.CaretAt(ShownCaret);
            canvas.DrawRect(new SKRect(caret.Left - CaretWidth / 2, caret.Top, caret.Left + CaretWidth / 2, caret.Bottom), Scene.Painting.Fill(focusColour, alpha));
        }
        canvas.Restore();
    }

    /// <summary>
    /// The right and bottom can't pass the left and top: a width of 40 with 32 of padding on both
    /// sides gives a width of 0, not -24.
    /// </summary>
    private SKRect Inner => new(padding.Left, padding.Top, MathF.Max(padding.Left, Width - padding.Right), MathF.Max(padding.Top, Height - padding.Bottom));

    /// <summary>Where the text begins, in drawing units.</summary>
    private Vector2 Origin => new Vector2(padding.Left, padding.Top) - scroll;

    private TextLayout Layout => layout ??= Make(Shown, style);

    private string Shown
    {
        get
        {
            // The composition stands in for the selection: "abcde" with "cd" selected and "x"
            // composed shows "abxe".
            var text = composition.Length == 0 ? editor.Text : string.Concat(editor.Text.AsSpan(0, editor.Start), composition, editor.Text.AsSpan(editor.End));
            // One dot for each UTF-16 unit, so an index means the same place in the dots and in
            // the text.
            return Content == TextContent.Password ? new string(Dot, text.Length) : text;
        }
    }

    /// <summary>
    /// The composition begins at the selection's start, and its own caret counts from there.
    /// </summary>
    private int ShownCaret => composition.Length == 0 ? editor.Caret : editor.Start + compositionCaret;

    private TextLine LineHere => Layout.Lines[Layout.LineOf(editor.Caret)];

    private int EndOfLineHere
    {
        get
        {
            // When text follows or the line ends in a break, the answer is the place before its
            // last character: a break at index 2 gives 2. Otherwise it is the end of the text. An
            // empty line, whose Last is below First, gives First.
            var line = LineHere;
            // Behind the last character of a wrapped line the caret would stand in the next one.
            return line.Last + 1 < editor.Text.Length || line.Last >= line.First && Layout.Text[line.Last] == '\n' ? Math.Max(line.First, line.Last) : editor.Text.Length;
        }
    }

    private TextLayout Make(string text, in TextStyle of)
    {
        var inner = Inner;
        // Several lines wrap at the width and may grow in height. One line has no width limit, as
        // it scrolls sideways, and is centred in the height. Plain keeps typed tags as ordinary
        // letters.
        return new TextLayout(text, of, new TextFrame(HasLines ? inner.Width : float.PositiveInfinity, HasLines ? float.PositiveInfinity : inner.Height)
        {
            Plain = true,
            Wrap = HasLines,
            VerticalAlign = HasLines ? VerticalAlign.Top : VerticalAlign.Centre,
        });
    }

    private void Submit()
    {
        // Told before the field gives up the keys.
        OnSubmit?.Invoke(editor.Text);
        Deactivate();
    }

    /// <summary>Something is selected, and it is no secret.</summary>
    public bool CanCopy => editor.HasSelection && Content != TextContent.Password;

    /// <summary>
    /// Not marked as typed, so a pasted text is an undo step of its own.
    /// </summary>
    public void Paste() => Change(() => editor.Insert(Scene.Platform.Clipboard));

    public bool Copy()
    {
        // The answer tells the cut key whether it may delete.
        if (!CanCopy)
            return false;
        Scene.Platform.Clipboard = editor.Selected;
        return true;
    }

    private bool Change(Action edit)
    {
        if (!IsReadOnly)
            Edit(edit);
        // True even when read-only, for OnKey to pass on as used.
        return true;
    }

    private void Edit(Action edit)
    {
        // Compared afterwards, since limit, filter or an empty undo list can leave the text as it
        // was.
        var before = editor.Text;
        edit();
        if (editor.Text != before)
            DropLayouts();
        // After the layouts are dropped, because it measures the new text, and for an unchanged
        // text too, as the caret may have moved.
        ShowCaret();
        // Last, so a listener finds the field up to date and may set Value itself.
        if (editor.Text != before)
            OnValueChanged?.Invoke(editor.Text);
    }

    private void Move(Action move)
    {
        // For changes of caret and selection: the text stays, so the layout does too.
        move();
        ShowCaret();
    }

    private void MoveLines(int by, bool select)
    {
        var caret = Layout.CaretAt(editor.Caret);
        // The first step stores the caret's x, and later ones reuse it.
        var x = columnX ??= caret.Left;
        var index = Layout.LineOf(editor.Caret) + by;
        // Above the first line goes to the beginning, below the last to the end. Otherwise the
        // point lies at half the height of the target line.
        var target = index < 0 ? 0
            : index >= Layout.Lines.Count ? editor.Text.Length
            : Layout.CaretIndexAt(new SKPoint(x, (Layout.Lines[index].Top + Layout.Lines[index].Bottom) / 2));
        Move(() => editor.MoveTo(target, select));
    }

    private void ShowComposition(string text, int caret)
    {
        composition = text;
        // The caret comes from outside and is kept within the composed text.
        compositionCaret = Math.Clamp(caret, 0, text.Length);
        DropLayouts();
        ShowCaret();
    }

    /// <summary>Scrolls so that the caret is seen, and no further than the text goes; a field without the keys shows its beginning.</summary>
    private void ShowCaret()
    {
        // Reading Layout builds it anew if it was dropped, so the measures fit what is shown now.
        var (inner, text, caret) = (Inner, Layout.Size, Layout.CaretAt(ShownCaret));
        if (!IsFocused)
            scroll = default;
        else if (HasLines)
            scroll = new(0, Within(scroll.Y, caret.Top, caret.Bottom, inner.Height, text.Height));
        else
            scroll = new(Within(scroll.X, caret.Left, caret.Left, inner.Width, MathF.Max(text.Width, caret.Left)), 0);

        // Filled again from the start; a composition takes precedence over the selection it
        // covers.
        marked.Clear();
        if (composition.Length > 0)
            Layout.AddSelection(editor.Start, editor.Start + composition.Length, marked);
        else if (editor.HasSelection)
            Layout.AddSelection(editor.Start, editor.End, marked);
        if (IsFocused)
            LightCaret();
        Changed();
    }

    /// <summary>
    /// Moves as little as needed. Scroll 0, caret from 500 to 540, room 300, length 1000: the end
    /// asks for 240, which lies within 0 to 700. A text shorter than the room gives 0.
    /// </summary>
    private static float Within(float scroll, float start, float end, float room, float length) =>
        Math.Clamp(MathF.Max(MathF.Min(scroll, start), end - room), 0, MathF.Max(0, length - room));

    /// <summary>The caret stays lit while it moves, and blinks when it rests.</summary>
    private void LightCaret()
    {
        isCaretLit = true;
        // Starting the wait again keeps the caret lit through a row of quick moves.
        blink?.Cancel();
        blink = Life.After(BlinkTime, Blink, unscaled: true);
        Changed();
    }

    private void Blink()
    {
        isCaretLit = !isCaretLit;
        // Each turn plans the next one, until LightCaret or OnDeselect cancels it.
        blink = Life.After(BlinkTime, Blink, unscaled: true);
        Changed();
    }

    private void TellPlatform()
    {
        // The field's place on the screen, cut to whole numbers.
        var place = BoundsOnScreen();
        Scene.Platform.WantText(((int)place.Left, (int)place.Top, (int)place.Width, (int)place.Height));
    }

    private void SetLook<T>(ref T field, T value)
    {
        // Setting the same look again keeps the layouts.
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        DropLayouts();
    }

    private void DropLayouts()
    {
        // Both go together, since they share the style and the room inside the padding.
        layout?.Dispose();
        placeholderLayout?.Dispose();
        layout = placeholderLayout = null;
        // OnDestroyed comes through here as well, and a destroyed node isn't asked to draw again.
        if (!IsDestroyed)
            Changed();
    }
}
