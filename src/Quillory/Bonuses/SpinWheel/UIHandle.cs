/*
 * Draws a lever and turns the finger's way down into Pulled, whose setter places knob, rod and
 * arrows together. Dragging sets Pulled directly, while ShowDown, Nudge and letting go move it by
 * a tween kept in moving, so that a new touch can stop it. A long enough pull calls OnSwipe when
 * the finger lifts. ShowDown sets isDown, and from then on the lever ignores the finger until
 * ShowUp.
 */
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;
using Quillory.Shell;

namespace Quillory.Bonuses;

/// <summary>The lever of the wheel: follows the finger, and is pulled by a long way down.</summary>
public sealed class UIHandle : Node, IPointerDownHandler, IPointerUpHandler, IDragHandler
{
    private const float Knob = 190, Shaft = 56;

    private readonly Node knob;
    private readonly Box rod;
    private readonly Node arrows;
    private Tween? moving;
    private float downY;
    private float pulled;
    private bool isDown;

    public UIHandle()
    {
        this.Size(300, 720);
        CatchesTaps = true;
        PointerShape = Engine.Scenes.PointerShape.Hand;
        Add(new Box { Radius = 70, Colour = Palette.CardEdge, ColourBelow = Palette.Card, Shadow = new(Palette.Shadow, 40, 18) }.Fill(70, 40, 70));
        Add(new Box { Radius = 30, Colour = Palette.Midnight }.Fill(120, 110, 120, 60));
        arrows = Add(new Node(Arrow(0), Arrow(1), Arrow(2)));
        rod = Add(new Box { Radius = Shaft / 2, Colour = new(0xE9, 0xE2, 0xF5), ColourBelow = new(0xA9, 0x9B, 0xD6) }.Size(Shaft, 10));
        knob = Add(new Box { Radius = Knob / 2, Colour = new(0xFF, 0x8F, 0xA8), ColourBelow = Palette.WrongDeep, Shadow = new(Palette.Shadow, 34, 16) }.Size(Knob, Knob));
        knob.Add(new Box { Radius = 30, Colour = new(0xFF, 0xFF, 0xFF, 0xA0) }.Size(58, 38).At(0.27f, 0.8f));
        // Comes last, because the setter needs Height and the three nodes made above.
        Pulled = 0;
    }

    /// <summary>Units from touching to letting go.</summary>
    public float dragThreshold { get; set; } = 300;

    public Action? OnSwipe { get; set; }

    /// <summary>0 up, 1 down.</summary>
    public float Pulled
    {
        get => pulled;
        private set
        {
            pulled = value;
            // With Height 720 the knob goes from 265 at 0 to -245 at 1, as Y grows upwards.
            var (top, way) = (Height / 2 - Knob / 2, Height - Knob - 20);
            knob.Y = top - way * value;
            // Seen from the front it turns about its middle: the rod is shortest there.
            var middle = top - way / 2;
            (rod.Y, rod.SizeDelta) = ((knob.Y + middle) / 2, new(Shaft, MathF.Abs(knob.Y - middle) + Shaft));
            // Gone from 0.4 on. The clamp also holds it at 1 while an elastic return swings below
            // 0.
            arrows.Alpha = Math.Clamp(1 - value * 2.5f, 0, 1);
        }
    }

    /// <summary>Up, and to be pulled.</summary>
    public void ShowUp()
    {
        isDown = false;
        moving?.Kill();
        Pulled = 0;
    }

    public void ShowDown()
    {
        isDown = true;
        MoveTo(1, 0.18f, Ease.OutBounce);
    }

    /// <summary>Shows how it goes.</summary>
    public void Nudge()
    {
        if (isDown || moving is { IsPlaying: true })
            return;
        moving = Sequence().Append(Pull(0.16f, 0.22f)).Append(Pull(0, 0.7f).Ease(Ease.OutElastic));
    }

    public void OnPointerDown(PointerEvent pointer)
    {
        downY = pointer.Position.Y;
        if (!isDown)
            moving?.Kill();
    }

    public void OnBeginDrag(PointerEvent pointer) { }
    public void OnEndDrag(PointerEvent pointer) { }

    public void OnDrag(PointerEvent pointer)
    {
        // A way of 265 units out of 530 gives 0.5; the default threshold of 300 lies at about
        // 0.57.
        if (!isDown)
            Pulled = Math.Clamp(Way(pointer) / (Height - Knob), 0, 1);
    }

    public void OnPointerUp(PointerEvent pointer)
    {
        if (isDown)
            return;
        if (Way(pointer) > dragThreshold)
            OnSwipe?.Invoke();
        // OnSwipe may have called ShowDown. Going on would kill its tween and lift a lever that
        // counts as down.
        if (isDown)
            return;
        // Hardly moved, so it was a tap: show the movement instead of springing back.
        if (pulled < 0.02f)
            Nudge();
        else
            MoveTo(0, 0.6f, Ease.OutElastic);
    }

    /// <summary>
    /// Positive downwards, and divided by PixelsPerUnit to be in the same units as Height and
    /// dragThreshold.
    /// </summary>
    private float Way(PointerEvent pointer) => (downY - pointer.Position.Y) / Scene.PixelsPerUnit;

    private void MoveTo(float to, float seconds, Func<float, float> ease)
    {
        moving?.Kill();
        moving = Pull(to, seconds).Ease(ease);
    }

    private Tween Pull(float to, float seconds) => Life.Tween(() => pulled, value => Pulled = value, to, seconds);

    private Node Arrow(int place) =>
        new Image(Scene.Get<Engine.Drawing.PictureLibrary>().Icon("down")) { Tint = Palette.AccentLight.WithAlpha((byte)(230 - 60 * place)) }.Size(56, 56).CentredAt(0.5f, 0.42f, 0, -80 * place);
}
