/*
 * A field with a caption that, when tapped, builds a fresh list of entries over the content of the
 * UIView above it, and destroys that list on closing. The shield around the list is kept in
 * opened, and null there means closed. A tapped Entry calls Choose on its owner, which closes the
 * list, sets Value and reports it. Code that sets Value changes only the caption and its colour,
 * and has to call Report if listeners should hear of it.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;

namespace Quillory.Shell;

/// <summary>A field that opens a list to choose from. Its first option is what it says before anything was chosen, and never stands in the list.</summary>
public class Dropdown : Box, IPointerClickHandler
{
    private const float RowHeight = 88;
    private readonly Text caption;
    private readonly Image arrow;
    private List<string> options = [];
    private int value;
    private Node? opened;

    public Dropdown()
    {
        (Colour, Radius, Border, BorderColour) = (Palette.White, 28, 4, Palette.FieldEdge);
        CatchesTaps = true;
        PointerShape = Engine.Scenes.PointerShape.Hand;
        PreferredHeight = 108;
        Add(new Row(16,
            caption = new Text(Fonts.Input) { Align = TextAlign.Left, MaxLines = 1, Ellipsis = true, IsPlain = true, Grow = 1 },
            arrow = new Image(Scene.Get<PictureLibrary>().Icon("down")) { Tint = Palette.Accent }.Size(48, 48))
            { Padding = new(32, 0) });
    }

    /// <summary>The largest height of the opened list.</summary>
    public float height { get; set; } = 660;

    /// <summary>Leaves the chosen option out of the opened list.</summary>
    public bool hideHighlightedElement { get; set; }

    /// <summary>Leaves the first option out of it.</summary>
    public bool hideFirstElement { get; set; } = true;

    /// <summary>The position of the chosen option, the first included.</summary>
    public event Action<int>? OnValueSelected;

    public IReadOnlyList<string> Options
    {
        get => options;
        set
        {
            options = [.. value];
            // Goes through the setter to refresh the caption, too. With value 5 and three new
            // options it becomes 2. With no options the inner Max keeps the upper bound at 0, as
            // Clamp throws when the maximum is below the minimum.
            Value = Math.Clamp(this.value, 0, Math.Max(0, options.Count - 1));
        }
    }

    /// <summary>Setting it tells nobody; <see cref="Report"/> does.</summary>
    public int Value
    {
        get => value;
        set
        {
            this.value = value;
            // A position outside the options is kept as it is and shows an empty caption.
            Caption = value >= 0 && value < options.Count ? options[value] : "";
            caption.Colour = value == 0 && hideFirstElement ? Palette.InkSoft : Palette.Ink;
        }
    }

    public string Caption { get => caption.Value; set => caption.Value = value; }
    public bool IsOpen => opened is not null;

    public void Report() => OnValueSelected?.Invoke(value);

    public void OnPointerClick(PointerEvent pointer)
    {
        if (IsOpen)
            Close();
        else
            Open();
    }

    private void Open()
    {
        // The list needs a view to hang in; without one the field stays closed.
        if (FindAbove<UIView>() is not { } view)
            return;
        var rows = new Column(0) { Padding = 12 };
        // Each entry carries its position in options, not its row, so left-out options don't shift
        // what is reported.
        for (var i = 0; i < options.Count; i++)
            if (!(hideFirstElement && i == 0) && !(hideHighlightedElement && i == value))
                rows.Add(new Entry(this, i));
        var box = new Sheet { Colour = Palette.White, Radius = 28, Shadow = new(Palette.Shadow, 40, 16), CatchesTaps = true };
        var list = box.Add(new ScrollView(rows) { ClipRadius = box.Radius });
        // On top of everything in the view, below the field, or above it where the room is.
        opened = view.viewContent.Add(new Shield(this).With(box));
        // As high as its rows, up to the limit; beyond that it scrolls.
        var needed = MathF.Min(height, rows.Preferred(Width).Y);
        // The field and the shield are different branches of the tree, so the field's corner goes
        // to root coordinates and from there back into the shield's.
        System.Numerics.Matrix3x2.Invert(opened.ToRoot, out var back);
        var corner = System.Numerics.Vector2.Transform(System.Numerics.Vector2.Zero, ToRoot * back);
        // With the corner at 900, a field 108 high and a list of 660, the sum is 1688: a taller
        // shield gets the list below, starting at 1016, any other gets it above, starting at 232.
        // The offset is negated in At because it counts upwards from the top edge.
        var isBelow = corner.Y + Height + needed + 20 < opened.Height;
        box.Size(Width, needed).At(0, 1, corner.X, -(isBelow ? corner.Y + Height + 8 : corner.Y - needed - 8));
        box.Alpha = 0;
        box.FadeTo(1, 0.12f);
        // A long list opens where the choice is.
        if (rows.Children.OfType<Entry>().FirstOrDefault(entry => entry.IsChosen) is { } chosen)
            AtEndOfFrame(() => list.ScrollTo(chosen, 0));
        arrow.RotateTo(180, 0.15f);
    }

    public void Close()
    {
        if (opened is null)
            return;
        // The keys go on from here.
        var keyboard = Scene.Keyboard;
        // Has to come before Destroy: a selection inside the list moves to the field instead of
        // being lost with its entry.
        if (keyboard.Selected?.IsBelow(opened) == true)
            keyboard.Select(this);
        keyboard.Latest = this;
        opened.Destroy();
        // Makes IsOpen false and a further Close harmless, which OnDisabled relies on.
        opened = null;
        arrow.RotateTo(0, 0.15f);
    }

    private void Choose(int index)
    {
        // Closes first, so handlers of OnValueSelected find the list gone. Tapping the option
        // already chosen reports it again.
        Close();
        Value = index;
        Report();
    }

    /// <summary>
    /// The list hangs in the view, not under this node, so it has to be removed separately.
    /// </summary>
    protected override void OnDisabled() => Close();

    /// <summary>
    /// Holds the list and takes the taps that miss it, so they close the list.
    /// </summary>
    private sealed class Shield : Node, IPointerClickHandler
    {
        private readonly Dropdown owner;

        public Shield(Dropdown owner) => (this.owner, CatchesTaps, Shortcuts) = (owner, true, [Key.Escape]);

        public void OnPointerClick(PointerEvent pointer) => owner.Close();
    }

    /// <summary>A tap between two entries closes nothing.</summary>
    private sealed class Sheet : Box, IPointerClickHandler
    {
        public void OnPointerClick(PointerEvent pointer) { }
    }

    private sealed class Entry : Box, IPointerClickHandler, IPointerEnterHandler, IPointerExitHandler
    {
        private readonly Dropdown owner;
        private readonly int index;

        public Entry(Dropdown owner, int index)
        {
            (this.owner, this.index) = (owner, index);
            (Colour, Radius, CatchesTaps, PreferredHeight) = (Palette.White, 20, true, RowHeight);
            PointerShape = Engine.Scenes.PointerShape.Hand;
            Add(new Text(Fonts.Input with { Colour = IsChosen ? Palette.Accent : Palette.Ink, Weight = IsChosen ? 800 : 600 }, owner.options[index])
                { Align = TextAlign.Left, MaxLines = 1, Ellipsis = true, IsPlain = true }.Fill(28, 0, 28));
        }

        /// <summary>
        /// Reads the owner's current value, but the text colour is set only once, in the
        /// constructor; that suffices because each opening builds new entries.
        /// </summary>
        public bool IsChosen => index == owner.value;

        public void OnPointerClick(PointerEvent pointer) => owner.Choose(index);
        public void OnPointerEnter(PointerEvent pointer) => Colour = Palette.PaperShade;
        public void OnPointerExit(PointerEvent pointer) => Colour = Palette.White;
    }
}
