/*
 * Tests Text and TextField as nodes in a real scene, with input sent through the scene's pointers
 * and keyboard. The constructor enters a scene on a QuietPlatform, whose clipboard the tests can
 * read and set. Layout happens in a frame, so tests add a node, call Advance and only then ask
 * where it lies on the screen. Helpers find the points to tap and send whole taps.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using SkiaSharp;

namespace Quillory.Tests.Engine;

public sealed class TextNodeTests : IDisposable
{
    /// <summary>
    /// A line in this style is 60 units high, which the expected heights below rely on.
    /// </summary>
    private static readonly TextStyle Style = new(FontFace.Text, 600, 50, SKColors.White);

    private readonly QuietPlatform platform = new();
    private readonly Scene scene;
    private readonly IDisposable running;

    public TextNodeTests()
    {
        scene = new Scene(platform, log: new Log { FaultsAreThrown = true });
        // Tests build and change nodes outside a frame, so the scene stays entered for the whole
        // test. Dispose leaves it before disposing of it.
        running = scene.Enter();
    }

    public void Dispose()
    {
        running.Dispose();
        scene.Dispose();
    }

    private void Tap(float x, float y, int times = 1)
    {
        // All taps are sent before the one Advance, so no scene time passes between them and two
        // of them count as a double tap.
        for (; times > 0; times--)
        {
            scene.Pointers.Send(PointerPhase.Down, x, y);
            scene.Pointers.Send(PointerPhase.Up, x, y);
        }
        scene.Advance(0.01);
    }

    private void Press(Key key, KeyModifiers modifiers = KeyModifiers.None) => scene.Keyboard.Press(new KeyPress(key, modifiers));

    /// <summary>In window pixels, y down; one unit is one pixel here.</summary>
    private static SKPoint PlaceOf(Text text, int character)
    {
        // The letter's rectangle is relative to the text, so its middle is added to the node's top
        // left corner.
        var (node, letter) = (text.BoundsOnScreen(), text.Layout.CharacterRect(character));
        return new SKPoint(node.Left + letter.MidX, node.Top + letter.MidY);
    }

    [Fact]
    public void A_text_that_gets_less_width_takes_more_height()
    {
        Text text;
        var view = scene.Root.Add(new ScrollView(text = new Text(Style) { Value = "Many words that need a line or two" }).Size(1000, 100));
        scene.Advance(0);
        var oneLine = text.Height;
        // Only the view is narrowed; the text has to follow it and wrap in the next frame.
        view.SizeDelta = new(400, 100);
        scene.Advance(0);
        Assert.True(text.Height > 1.5f * oneLine);
    }

    private TextField Field(float width = 500, float height = 90)
    {
        var field = scene.Root.Add(new TextField(Style).Size(width, height));
        // Lays the field out, so that its bounds can be used at once by the caller.
        scene.Advance(0);
        return field;
    }

    /// <summary>
    /// A little inside the left edge, at half height, where the first letters of a value stand.
    /// </summary>
    private static SKPoint PlaceOf(TextField field) => new(field.BoundsOnScreen().Left + 40, field.BoundsOnScreen().MidY);

    [Fact]
    public void A_group_gives_a_text_the_height_of_its_lines()
    {
        var text = new Text(Style, "A question that is long enough for more than one line");
        var below = new Node().High(10);
        scene.Root.Add(new Column(0, text, below).Size(500, 800));
        scene.Advance(0);
        Assert.True(text.Layout.Lines.Count > 1);
        // The column sets the height from the number of lines, and after the change to one word it
        // must also shrink back to a single line.
        Assert.Equal(text.Layout.Lines.Count * 60, text.Height);

        text.Value = "Short";
        scene.Advance(0);
        Assert.Equal(60, text.Height);
    }

    [Fact]
    public void Letters_grow_and_shrink_with_the_rectangle()
    {
        var text = scene.Root.Add(new Text(Style, "Some words to fit") { MinSize = 10, MaxSize = 90 }.Size(400, 60));
        var small = text.FittedSize;
        text.SizeDelta = new(800, 120);
        // FittedSize follows the rectangle without a frame in between. With the maximum then set
        // to the small size, the large rectangle may not exceed it.
        Assert.True(text.FittedSize > small);
        text.MaxSize = small;
        Assert.Equal(small, text.FittedSize);
    }

    [Fact]
    public void A_tap_tells_which_link_it_met()
    {
        var text = scene.Root.Add(new Text(Style, "Read <link=\"app://rulesView\">the rules</link> before you begin to play").Size(1500, 60));
        var tapped = new List<string?>();
        text.OnTapped += tapped.Add;
        // Characters are counted without the tags: 8 is the space between "the" and "rules", still
        // inside the link, and 30 is the end of "begin", outside it, which reports null. The width
        // of 1500 keeps everything on one line.
        Tap(PlaceOf(text, 8).X, PlaceOf(text, 8).Y);
        Tap(PlaceOf(text, 30).X, PlaceOf(text, 30).Y);
        Assert.Equal(["app://rulesView", null], tapped);
    }

    [Fact]
    public void A_tapped_field_takes_what_is_typed_until_another_place_is_tapped()
    {
        var field = Field();
        var told = new List<string>();
        field.OnValueChanged += text => told.Add($"changed {text}");
        field.OnEndEdit += text => told.Add($"ended {text}");
        Tap(PlaceOf(field).X, PlaceOf(field).Y);
        scene.Keyboard.Type("A");
        scene.Keyboard.Type("da");
        Press(Key.Home);
        Press(Key.Delete);
        // Outside the field: editing ends with the value so far, and what is typed next reaches
        // nobody. Home moved the caret without reporting a change.
        Tap(5, 5);
        scene.Keyboard.Type("lost");
        Assert.Equal(["changed A", "changed Ada", "changed da", "ended da"], told);
        Assert.False(field.IsFocused);
    }

    [Fact]
    public void Enter_submits_one_line_and_breaks_several()
    {
        var field = Field();
        string? submitted = null;
        field.OnSubmit += text => submitted = text;
        field.Activate();
        scene.Keyboard.Type("one");
        Press(Key.Enter);
        Assert.Equal("one", submitted);

        var lines = Field(500, 300);
        lines.HasLines = true;
        lines.Activate();
        scene.Keyboard.Type("one");
        Press(Key.Enter);
        scene.Keyboard.Type("two");
        // From the end of "two" the caret goes up into the first line and then to its end, so the
        // "!" shows that Enter put in a break instead of submitting.
        Press(Key.Up);
        Press(Key.End);
        scene.Keyboard.Type("!");
        Assert.Equal("one!\ntwo", lines.Value);
    }

    [Fact]
    public void The_clipboard_never_gets_a_password()
    {
        var field = Field();
        field.Value = "secret";
        field.Activate();
        Press(Key.A, KeyModifiers.Control);
        Press(Key.C, KeyModifiers.Control);
        // Shows first that select all and copy work for plain text; otherwise the password check
        // below would prove nothing.
        Assert.Equal("secret", platform.Clipboard);

        platform.Clipboard = "before";
        field.Content = TextContent.Password;
        Press(Key.X, KeyModifiers.Control);
        // A cut that may not copy must not delete either. The selection survives it, so the paste
        // replaces the whole value and one undo brings it back.
        Assert.Equal(("before", "secret"), (platform.Clipboard, field.Value));
        Press(Key.V, KeyModifiers.Control);
        Assert.Equal("before", field.Value);
        Press(Key.Z, KeyModifiers.Control);
        Assert.Equal("secret", field.Value);
    }

    [Fact]
    public void Two_taps_pick_a_word_and_a_drag_picks_letters()
    {
        var field = Field();
        field.Value = "Wonderful day";
        var place = PlaceOf(field);
        Tap(place.X + 20, place.Y, times: 2);
        // "Wonderful" covers characters 0 to 9, without the space after it.
        Assert.Equal((0, 9), (field.SelectionAnchor, field.Caret));

        // Enough time for the next press to start afresh instead of counting as a third tap.
        scene.Advance(1);
        scene.Pointers.Send(PointerPhase.Down, place.X - 8, place.Y);
        scene.Pointers.Send(PointerPhase.Move, place.X + 450, place.Y);
        scene.Pointers.Send(PointerPhase.Up, place.X + 450, place.Y);
        scene.Advance(0.01);
        Assert.Equal((0, 13), (field.SelectionAnchor, field.Caret));
    }

    [Fact]
    public void Text_longer_than_its_field_scrolls_with_the_caret()
    {
        var field = Field(200);
        field.Activate();
        scene.Keyboard.Type("much longer than the field");
        var right = field.PointOnScreen(new(field.Width - 32, field.Height / 2));
        // The caret stands after the last letter, so the text has scrolled and a point near the
        // right edge means its end. After Home the left edge means index 0.
        Assert.Equal(field.Value.Length, field.CaretIndexAt(right));
        Press(Key.Home);
        Assert.Equal(0, field.CaretIndexAt(field.PointOnScreen(new(32, field.Height / 2))));
    }

    [Fact]
    public void What_is_being_composed_is_no_value_yet()
    {
        var field = Field();
        field.Activate();
        scene.Keyboard.Type("a");
        scene.Keyboard.Compose("´", 1);
        // While a composition is open, Backspace belongs to it and must not delete the "a" already
        // in the value.
        Press(Key.Backspace);
        Assert.Equal("a", field.Value);
        scene.Keyboard.Type("é");
        Assert.Equal("aé", field.Value);
    }

    [Fact]
    public void A_read_only_field_keeps_its_text_and_a_destroyed_one_lets_go_of_the_keys()
    {
        var field = Field();
        field.Value = "code";
        field.IsReadOnly = true;
        // A read-only field can still be activated, so the keys do reach it and are turned down
        // there.
        field.Activate();
        scene.Keyboard.Type("x");
        Press(Key.Backspace);
        Assert.Equal("code", field.Value);
        field.Destroy();
        // A destroyed field that stayed selected would go on receiving keys.
        Assert.Null(scene.Keyboard.Selected);
    }
}
