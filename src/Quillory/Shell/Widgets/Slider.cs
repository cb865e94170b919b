/*
 * Keeps a number between two limits and shows it as a knob on a partly filled track. Touches and
 * drags go through Follow, which turns a place into a number and sets Value, just as other code
 * does. Value rounds, clamps and compares, then has ShowValue place the parts before
 * OnValueChanged is raised.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;

namespace Quillory.Shell;

/// <summary>A value on a track, moved by a finger anywhere on it. A value set by code reports like a finger's, but only when it differs.</summary>
public class Slider : Node, IPointerDownHandler, IDragHandler
{
    private readonly Box filled;
    private readonly Box knob;
    private readonly Image mute;
    private float value;

    /// <summary>
    /// Starts at the lower limit by setting the field itself, so no event is raised.
    /// </summary>
    public Slider(float least = 0, float most = 1, bool isWhole = false)
    {
        (Least, Most, IsWhole, value) = (least, most, isWhole, least);
        CatchesTaps = true;
        PointerShape = Engine.Scenes.PointerShape.Hand;
        PreferredHeight = 96;
        Add(new Box { Colour = Palette.Midnight, Radius = 14 }.High(28).Across(0.5f));
        filled = Add(new Box { Colour = Palette.AccentLight, ColourBelow = Palette.Accent, Radius = 14 }.Size(0, 28).At(0, 0.5f));
        knob = Add(new Box { Colour = Palette.White, Radius = 40, Border = 10, BorderColour = Palette.Accent, Shadow = new(Palette.Shadow, 18, 8) }.Size(80, 80).CentredAt(0, 0.5f));
        mute = knob.Add(new Image(Scene.Get<PictureLibrary>().Icon("cross")) { Tint = Palette.InkSoft }.Fill(20, 20, 20, 20));
        ShowValue();
    }

    /// <summary>At 0 the handle says that there is nothing.</summary>
    public bool HasMuteHandle
    {
        // An init value arrives after the constructor has shown the slider, hence the second
        // ShowValue.
        get;
        init
        {
            field = value;
            ShowValue();
        }
    }

    public float Least { get; }
    public float Most { get; }
    public bool IsWhole { get; }

    /// <summary>The thing that moves: for pictures on it.</summary>
    public Node Handle => knob;

    public event Action<float>? OnValueChanged;

    public float Value
    {
        get => value;
        set
        {
            // Rounds first and clamps after, so the limits have the last word. Halves go to the
            // even neighbour: 2.5 becomes 2 and 3.5 becomes 4.
            value = Math.Clamp(IsWhole ? MathF.Round(value) : value, Least, Most);
            // Lets a listener write the same value back without starting a circle.
            if (value == this.value)
                return;
            this.value = value;
            ShowValue();
            OnValueChanged?.Invoke(value);
        }
    }

    private void ShowValue()
    {
        // Equal limits would divide by zero; the knob then stays at the left.
        var part = Most > Least ? (value - Least) / (Most - Least) : 0;
        // The knob is 80 wide, so its centre travels from 40 to Width - 40. At a width of 500, a
        // quarter of the range gives a reach of 105 and a centre at 145.
        var reach = MathF.Max(0, Width - 80) * part;
        knob.X = 40 + reach;
        filled.SizeDelta = new(40 + reach, 28);
        // Tied to the value 0 and not to Least: on a slider from -1 to 1 the cross shows in the
        // middle.
        mute.IsShown = HasMuteHandle && value == 0;
        knob.BorderColour = mute.IsShown ? Palette.InkSoft : Palette.Accent;
    }

    /// <summary>
    /// The knob's place is worked out from the width, so it has to be found anew.
    /// </summary>
    protected override void OnResized() => ShowValue();

    /// <summary>
    /// The reverse of ShowValue: at a width of 500, a finger at 145 gives 105 / 420, a quarter of
    /// the range. MathF.Max keeps a slider of 80 or less from dividing by zero or a negative
    /// number.
    /// </summary>
    private void Follow(PointerEvent pointer) => Value = Least + (Most - Least) * Math.Clamp((FromScreen(pointer.Position).X - 40) / MathF.Max(1, Width - 80), 0, 1);

    public void OnPointerDown(PointerEvent pointer) => Follow(pointer);
    public void OnBeginDrag(PointerEvent pointer) => Follow(pointer);
    public void OnDrag(PointerEvent pointer) => Follow(pointer);
    public void OnEndDrag(PointerEvent pointer) { }
}
