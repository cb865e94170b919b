/*
 * Checks widgets by taps, key presses and passing time, and reads the outcome from counters, node
 * names and the device's log. xUnit makes a new instance for every test, so no device or scene is
 * shared. The constructor enters the scene and Dispose leaves it, so a test body runs inside the
 * scene. Bare nodes go in through Put, whole screens through Form and Scene.Show. Nothing moves by
 * itself: a test has to advance the scene before it looks at what an input has done.
 */
using System.Numerics;
using Quillory.Data;
using Quillory.DevTools;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Questions;
using Quillory.Shell;

namespace Quillory.Tests.Shell;

public sealed class WidgetTests : IDisposable
{
    private readonly TestDevice device = new();
    private readonly IDisposable running;

    public WidgetTests() => running = device.Scene.Enter();

    /// <summary>
    /// The scene is left before the device disposes it, the reverse of the order in which the two
    /// were set up.
    /// </summary>
    public void Dispose()
    {
        running.Dispose();
        device.Dispose();
    }

    /// <summary>
    /// The advance by zero gives the new node a frame without letting time pass, so a test can tap
    /// or measure it right away and animations stay at their start.
    /// </summary>
    private T Put<T>(T node) where T : Node
    {
        device.Scene.Root.Add(node);
        device.Scene.Advance(0);
        return node;
    }

    private sealed class NumberCell : ListCell<string>
    {
        /// <summary>
        /// The name keeps both the kind of cell and its record, so that a list of names shows which
        /// prototype was picked for what.
        /// </summary>
        public override void Init(string data) => Name = "text " + data;
    }

    private sealed class ButtonCell : ListCell<ButtonData>
    {
        public override void Init(ButtonData data) => Name = "button " + data.Text;
    }

    /// <summary>
    /// The record 3 has no prototype for Int32: it is logged and passed over, and "c" after it
    /// still gets its cell. With extendList the cell for "d" joins the three that are there.
    /// </summary>
    [Fact]
    public void A_list_takes_for_each_record_the_cell_of_its_type()
    {
        var list = Put(new UIList(new Column(0), () => new NumberCell(), () => new ButtonCell()));
        list.Populate(["a", new ButtonData { Text = "b" }, 3, "c"]);
        list.Populate(["d"], extendList: true);
        Assert.Equal(["text a", "button b", "text c", "text d"], list.Cells.Select(cell => cell.Name));
        Assert.Contains(device.Lines, line => line is { Level: LogLevel.Error, Text: "Unable to find cell prototype for type: Int32" });
        // Without extendList the earlier cells go: four before this call, one after it.
        list.Populate(["e"]);
        Assert.Single(list.Children[0].Children);
    }

    /// <summary>
    /// The count goes 1, 1, 2: the tap in the middle meets an inactive button and is lost, and
    /// activating it again is enough to make it work. After a tap the state is Hover, not the state
    /// of rest.
    /// </summary>
    [Fact]
    public void A_disabled_button_is_pale_and_silent()
    {
        var clicks = 0;
        var button = Put(new PushButton("Yes", () => clicks++).Size(400, 130));
        device.Tap(button);
        Assert.Equal(1, clicks);
        button.IsActive = false;
        device.Tap(button);
        Assert.Equal((1, 0.4f), (clicks, button.Alpha));
        button.IsActive = true;
        device.Tap(button);
        Assert.Equal((2, UIButton.State.Hover), (clicks, button.currentState));
    }

    /// <summary>
    /// Both taps land 10 pixels right of the visible edge. Only one may count, the one made after
    /// the padding has widened the area that takes touches.
    /// </summary>
    [Fact]
    public void A_finger_may_miss_a_button_by_its_padding()
    {
        var clicks = 0;
        var button = Put(new PushButton("Yes", () => clicks++).Size(400, 130).At(0.5f, 0.5f));
        var bounds = button.BoundsOnScreen();
        device.Tap(bounds.Right + 10, bounds.MidY);
        // Off the Windows desktop the mobile padding is the one that applies, so the platform is
        // changed before the padding is made.
        device.Platform.IsWindowsDesktop = false;
        _ = new UISetRaycastPaddingByPlatform(button, mobile: new(40, 40, 40, 40), standalone: default);
        device.Tap(bounds.Right + 10, bounds.MidY);
        Assert.Equal(1, clicks);
    }

    /// <summary>
    /// While the state is forced on, a tap reports true again instead of switching off; once
    /// released, the next tap reports false. The handler is attached before Init, yet the list
    /// holds two reports, so Init must set the state without reporting.
    /// </summary>
    [Fact]
    public void A_toggle_that_is_forced_on_still_reports()
    {
        var reports = new List<(bool, string)>();
        var toggle = Put(new UIToggle(null, null).Size(100, 100));
        toggle.OnToggleSet += (isOn, name) => reports.Add((isOn, name));
        toggle.Init(true, "like");
        toggle.ForceOnState = true;
        device.Tap(toggle);
        toggle.ForceOnState = false;
        device.Tap(toggle);
        Assert.Equal([(true, "like"), (false, "like")], reports);
    }

    /// <summary>
    /// The frame of zero length lets the key take effect before the caller looks at the selection
    /// or a counter.
    /// </summary>
    private void Press(Key key, KeyModifiers modifiers = KeyModifiers.None)
    {
        device.Scene.Keyboard.Press(new KeyPress(key, modifiers));
        device.Scene.Advance(0);
    }

    /// <summary>
    /// Five controls are laid out besides the button "Off", but the hidden field and the inactive
    /// button are no stops. OnFocus has already selected the first field, so the first tab leads to
    /// the tick box and the fourth comes round to the start.
    /// </summary>
    [Fact]
    public void The_tab_key_reaches_every_control_that_a_finger_does()
    {
        var clicks = 0;
        TextField Field() => new TextField(Fonts.Input).High(100);
        var (first, hidden, tick, choice, last) = (Field(), Field().Hidden(), new CheckBox("News", Fonts.Text), new Dropdown(), new PushButton("Send", () => clicks++));
        var form = Put(new Column(10, first, hidden, tick, choice, new PushButton("Off") { IsActive = false }, last));
        var navigation = new ViewNavigation(form) { FirstSelectable = first };
        navigation.OnFocus();
        var visited = new List<Node?>();
        for (var i = 0; i < 4; i++)
        {
            Press(Key.Tab);
            visited.Add(device.Scene.Keyboard.Selected);
        }
        Assert.Equal([tick, choice, last, first], visited);
        // Backwards from the first field the selection wraps to the last button, which Enter then
        // presses.
        Press(Key.Tab, KeyModifiers.Shift);
        Press(Key.Enter);
        Assert.Equal(1, clicks);
        // Coming back restores the stored selection, the last button, and not FirstSelectable.
        navigation.OnLostFocus(isLastNavigationStore: true);
        navigation.OnFocus();
        Assert.Equal(last, device.Scene.Keyboard.Selected);
    }

    /// <summary>
    /// Both ways must end with the same value and the same place in the tab order, so that the next
    /// tab reaches the button behind the dropdown and not the top of the form.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void After_a_choice_from_a_list_the_tab_key_goes_on_behind_it(bool isByKeys)
    {
        var (choice, next) = (new Dropdown { Options = ["Please choose", "Kent", "Devon"] }, new PushButton("Next"));
        var screen = device.Scene.Show(new Form(new Column(10, new PushButton("Close"), choice, next)));
        device.Scene.AdvanceBy(0.5);
        if (isByKeys)
        {
            // The first tab stops at "Close", the second at the dropdown. Enter opens the list and
            // Escape closes only that; the dropdown stays selected, which is why the next Enter
            // can open it again.
            Array.ForEach([Key.Tab, Key.Tab, Key.Enter, Key.Escape], key => Press(key));
            Assert.False(choice.IsOpen);
            Array.ForEach([Key.Enter, Key.Down, Key.Down, Key.Enter], key => Press(key));
        }
        else
        {
            device.Tap(choice);
            device.Scene.AdvanceBy(0.3);
            device.Tap(screen.FindBelow<Text>().Last(text => text.Value == "Devon"));
        }
        // Positions count the prompt as 0, so Devon is 2.
        Assert.Equal((2, false), (choice.Value, choice.IsOpen));
        Press(Key.Tab);
        Assert.Equal(next, device.Scene.Keyboard.Selected);
    }

    [Fact]
    public void A_field_offers_copy_and_paste_where_it_is_held()
    {
        var field = new TextField(Fonts.Input) { Value = "Ada" }.High(120);
        var password = new TextField(Fonts.Input) { Value = "secret", Content = TextContent.Password }.High(120);
        _ = new NativeMobileInput(Put(new Column(200, field, password)));
        // CentreOnScreen counts y from the bottom and the pointers from the top, hence the
        // subtraction. The 0.6 s that follow turn a Down without an Up into a hold.
        void Menu(TextField on, PointerPhase phase)
        {
            var point = on.CentreOnScreen;
            device.Scene.Pointers.Send(phase, point.X, device.Scene.ScreenSize.Height - point.Y);
            device.Scene.AdvanceBy(0.6);
        }
        // Finds the menu by its buttons, which works because the column holds only text fields.
        // The search runs anew at each call.
        IEnumerable<string> Offered() => device.Scene.Root.FindBelow<PushButton>().Select(button => button.Name);

        Menu(field, PointerPhase.Down);
        Assert.Equal(["Input.Paste"], Offered());
        Menu(field, PointerPhase.Up);
        field.SelectAll();
        Menu(field, PointerPhase.Menu);
        Assert.Equal(["Input.Copy", "Input.Paste"], Offered());
        // The first entry is copy. Using it closes the menu but keeps the focus and the selection:
        // the paste further down replaces "Ada" and gives "Ben", not "AdaBen".
        device.Tap(device.Scene.Root.FindBelow<PushButton>().First());
        Assert.Equal(("Ada", true, 0), (device.Platform.Clipboard, field.IsFocused, Offered().Count()));
        device.Platform.Clipboard = "Ben";
        Menu(field, PointerPhase.Menu);
        device.Tap(device.Scene.Root.FindBelow<PushButton>().Last());
        Assert.Equal("Ben", field.Value);

        // Even with its whole text selected a password offers no copy, only paste.
        password.Activate();
        password.SelectAll();
        Menu(password, PointerPhase.Menu);
        Assert.Equal(["Input.Paste"], Offered());
    }

    /// <summary>
    /// A field high enough, at 1500, stays where it is. The same low field moves 560 on the wide
    /// screen and 860 on the tall one. The movement has a limit: a field at -2000 moves by 1400 and
    /// is still below the edge at -600.
    /// </summary>
    [Theory]
    [InlineData(1500, 100, 2000, 1000, 0)]
    [InlineData(100, 100, 2000, 1000, 560)]
    [InlineData(100, 100, 1000, 2000, 860)]
    [InlineData(-2000, 100, 1000, 2000, 1400)]
    public void A_field_moves_as_far_above_the_keyboard_as_it_must(float centre, float height, float width, float screen, float movement) =>
        Assert.Equal(movement, NativeMobileInput.MovementFor(centre, height, new(width, screen)));

    /// <summary>
    /// Tab and Enter press the button once. After the screen has gone and come back, a further
    /// Enter must find nothing selected, so the count stays at 1.
    /// </summary>
    [Fact]
    public void What_was_selected_on_a_screen_is_forgotten_when_it_is_left()
    {
        var taps = 0;
        var screen = device.Scene.Show(new Form(new PushButton("Category", () => taps++, ButtonLook.Quiet)));
        device.Scene.AdvanceBy(0.5);
        Array.ForEach([Key.Tab, Key.Enter], key => Press(key));
        screen.ViewWillDissappear();
        screen.ViewWillAppear(null);
        screen.ViewAppeared();
        Press(Key.Enter);
        Assert.Equal(1, taps);
    }

    /// <summary>
    /// The tick box is selected throughout. Space turns it on; Enter does not turn it off again but
    /// goes to the button "Send".
    /// </summary>
    [Fact]
    public void Enter_sends_the_form_from_a_box_that_the_space_bar_ticks()
    {
        var sent = 0;
        var news = new CheckBox("News", Fonts.Text);
        Put(new Column(10, news, new PushButton("Send", () => sent++)));
        Array.ForEach([Key.Tab, Key.Space, Key.Enter], key => Press(key));
        Assert.Equal((true, 1), (news.IsOn, sent));
    }

    [Fact]
    public void Escape_enter_and_letters_press_the_uppermost_key_that_is_meant()
    {
        // With nothing to close, Escape leaves the full screen.
        device.Platform.IsFullscreen = true;
        Press(Key.Escape);
        Assert.False(device.Platform.IsFullscreen);

        var pressed = new List<string>();
        var name = new TextField(Fonts.Input).High(100);
        // With nothing selected, B presses the answer of that name, and Enter takes "Next",
        // passing over "Joined" with its look On although that comes first.
        Put(new Column(10, new PushButton("Joined", () => pressed.Add("joined"), ButtonLook.On), new PushButton("Next", () => pressed.Add("next")), new CloseButton(() => pressed.Add("close screen")), name, new UIAnswerButton("B") { OnTapped = pressed.Add }.High(200)));
        Press(Key.B);
        Press(Key.Enter);
        // In a selected field the letter is input and no longer presses the answer, while Enter
        // still reaches "Next".
        device.Scene.Keyboard.Select(name);
        Press(Key.B);
        Press(Key.Enter);
        Assert.Equal(["B", "next", "next"], pressed);
        pressed.Clear();
        // The sheet lies above the form and keeps keys from it: Escape goes to its close button,
        // so the full screen stays, and Enter and B press nothing below. A tap in the corner meets
        // the shade.
        Put(new Node(new Shade(() => pressed.Add("beside")), new CloseButton(() => pressed.Add("close sheet"))));
        device.Platform.IsFullscreen = true;
        Press(Key.Escape);
        Assert.True(device.Platform.IsFullscreen);
        Press(Key.Enter);
        Press(Key.B);
        device.Tap(5, 5);
        Assert.Equal(["close sheet", "beside"], pressed);
    }

    /// <summary>
    /// The least a screen needs: it lets a test show any node through Scene.Show, with the steps of
    /// a real screen.
    /// </summary>
    private sealed class Form(Node content) : UIView
    {
        protected override Node Layout() => content;
    }

    [Fact]
    public void A_dropdown_hides_its_first_option_and_reports_the_position()
    {
        var chosen = -1;
        var dropdown = new Dropdown { Options = ["Please select", "One", "Two"] }.Size(600, 108);
        dropdown.OnValueSelected += index => chosen = index;
        device.Scene.Show(new Form(dropdown));
        device.Scene.AdvanceBy(0.1);
        Assert.Equal("Please select", dropdown.Caption);
        device.Tap(dropdown);
        device.Scene.AdvanceBy(0.3);
        // The caption is a Text too; only the entries stand inside a ScrollView.
        var entries = device.Scene.Root.FindBelow<Text>().Where(text => text.FindAbove<ScrollView>() is not null).ToList();
        Assert.Equal(["One", "Two"], entries.Select(text => text.Value));
        device.Tap(entries[1]);
        device.Scene.AdvanceBy(0.1);
        Assert.Equal((2, "Two", false), (chosen, dropdown.Caption, dropdown.IsOpen));
    }

    /// <summary>
    /// The gap is what the cells leave, shared among the spaces between them. Six cells of 100 in
    /// 1000 leave 400 / 5 = 80. In 800 they would leave 40, less than 55, so five remain with 300 /
    /// 4 = 75. A single column has no gap, hence 0.
    /// </summary>
    [Theory]
    [InlineData(1000, 6, 80)]
    [InlineData(800, 5, 75)]
    [InlineData(150, 1, 0)]
    public void A_grid_drops_columns_that_would_crowd(float width, int columns, float spacing) =>
        Assert.Equal((columns, spacing), DynamicGridSpacing.Fit(width, 100, 6, 55));

    /// <summary>
    /// Each Play comes 0.1 s after the last, while the node is still displaced. Its place of rest
    /// must stay 300; taking the displaced X for it would let the node drift a little with every
    /// shake.
    /// </summary>
    [Fact]
    public void Shaking_again_and_again_moves_nothing_away()
    {
        var button = Put(new Node().Size(100, 100).At(0, 0, 300, 0));
        var shake = new UIWrongShakeAnimation(button);
        for (var i = 0; i < 4; i++)
        {
            shake.Play();
            device.Scene.AdvanceBy(0.1);
            Assert.NotEqual(300, button.X);
        }
        device.Scene.AdvanceBy(0.6);
        Assert.Equal(300, button.X);
    }

    /// <summary>
    /// The long answer sets the size, and the short and the hidden one get it as their MaxSize.
    /// ResetFontSize puts back the 60 given to the group, at which "Yes" fits its box.
    /// </summary>
    [Fact]
    public void Answers_share_the_smallest_size_that_fits_all()
    {
        Text Answer(string text) => new(Fonts.Answer, text) { MinSize = 10, MaxSize = 60 };
        var (small, large, hidden) = (Answer("An answer with a great many words in it").Size(200, 100), Answer("Yes").Size(200, 100), Answer("x").Size(9, 9).Hidden());
        Put(new Node(small, large, hidden));
        var group = new TextSizeUpdater(60, small, large, hidden);
        group.UpdateFontSize();
        device.Scene.Advance(0.01);
        Assert.InRange(small.FittedSize, 10, 40);
        Assert.Equal((small.MaxSize, small.MaxSize), (large.MaxSize, hidden.MaxSize));
        group.ResetFontSize();
        Assert.Equal(60, large.FittedSize);
    }

    [Fact]
    public void The_safe_area_keeps_off_the_notch()
    {
        device.Scene.Resize(2436, 1125);
        var area = Put(new UISafeArea { IgnoreOpositeNotchMargin = true, Orientation = ScreenOrientation.LandscapeLeft, SafePixels = (132, 0, 2172, 1125) });
        // Pixels to a layout unit: 1125 pixels of height stand for 1536 units, so the notch of 132
        // pixels is about 180 units wide.
        var unit = 1125 / 1536f;
        Assert.Equal((132 / unit, 0f), (area.leftMarginRectSize, area.rightMarginRectSize));
        Assert.Equal(new Vector2(132 / unit, 0), area.OffsetMin);
        var changes = 0;
        area.OnSafeAreaChanged += () => changes++;
        // A setting that leaves the margins as they are raises no event; turning the device over
        // does, once, and takes the margin from the left.
        area.IgnoreTopMargin = false;
        Assert.Equal(0, changes);
        area.Orientation = ScreenOrientation.LandscapeRight;
        Assert.Equal((1, 0f), (changes, area.leftMarginRectSize));
    }

    /// <summary>
    /// One finger rests at 400, the other starts at 600 and makes four moves of 0.01 s. Steps of 14
    /// are too slow and report nothing, steps of 30 spread the fingers for "in", steps of -40 close
    /// them to 440 for "out". Four moves make one report, not four.
    /// </summary>
    [Fact]
    public void Two_fingers_must_move_quickly_enough_to_zoom()
    {
        var zooms = new List<string>();
        var pinch = Put(new PinchController());
        pinch.OnPinchIn += () => zooms.Add("in");
        pinch.OnPinchOut += () => zooms.Add("out");
        foreach (var step in new[] { 14, 30, -40 })
        {
            Send(PointerPhase.Down, 1, 400);
            Send(PointerPhase.Down, 2, 600);
            for (var i = 1; i <= 4; i++)
                Send(PointerPhase.Move, 2, 600 + i * step);
            Send(PointerPhase.Up, 2, 600 + 4 * step);
            Send(PointerPhase.Up, 1, 400);
        }
        Assert.Equal(["in", "out"], zooms);

        // Time has to pass with every event, or the moves would have no speed to judge.
        void Send(PointerPhase phase, int id, float x)
        {
            device.Scene.Pointers.Send(phase, x, 300, id);
            device.Scene.Advance(0.01);
        }
    }
}
