/*
 * Shows one content node through a clipping window and moves it by writing Offset, which turns
 * into the content's anchored position. A drag collects finger movement and a speed; when it ends,
 * Glide runs frame by frame, letting the speed fade or pulling the content back inside its range.
 * ScrollTo moves by tween instead, and the wheel jumps at once. These ways share speed and travel,
 * so Stop comes before a new movement to keep two of them from writing Offset together.
 */
using System.Numerics;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;

namespace Quillory.Engine.Nodes;

/// <summary>A window on a larger content, moved by finger, mouse or wheel, with swing and soft ends.</summary>
/// <remarks>The content hangs at the upper left corner. A vertical view gives it its width, a horizontal one its height, and lets it take the rest.</remarks>
public class ScrollView : Node, IDragHandler, IScrollHandler, IPointerDownHandler
{
    /// <summary>
    /// Units moved for a scroll delta of 1.
    /// </summary>
    private const float WheelStep = 160;
    /// <summary>
    /// Share of the speed left after one second: 1000 units a second become 135.
    /// </summary>
    private const float Slowing = 0.135f;
    /// <summary>
    /// How much of the first bit beyond an end is followed: about 0.55 units for one unit of the
    /// finger.
    /// </summary>
    private const float Stretch = 0.55f;
    private EachFrame? gliding;
    private Vector2 speed;
    /// <summary>
    /// Where the finger has asked the content to be, before softening. Adding to Offset instead
    /// would soften the same distance again with each move.
    /// </summary>
    private Vector2 dragged;
    private Tween? travel;
    private bool isDragged;

    public ScrollView(Node content, bool isVertical = true)
    {
        Clips = true;
        CatchesTaps = true;
        (ScrollsVertically, ScrollsHorizontally) = (isVertical, !isVertical);
        Content = Add(content);
        // With pivot and anchors at the top, position zero is offset zero.
        content.Pivot = new(0, 1);
        (content.AnchorMin, content.AnchorMax) = isVertical ? (new Vector2(0, 1), new Vector2(1, 1)) : (new Vector2(0, 0), new Vector2(0, 1));
        (content.AnchoredPosition, content.SizeDelta) = (Vector2.Zero, Vector2.Zero);
        (content.FitsHeight, content.FitsWidth) = (isVertical, !isVertical);
    }

    public Node Content { get; }
    public bool ScrollsVertically { get; set; }
    public bool ScrollsHorizontally { get; set; }

    /// <summary>Off: the content stays, and drags pass to whoever is behind.</summary>
    public bool IsEnabled { get; set; } = true;

    /// <summary>Gets the drags across this view's own direction: for a row of cards within a page that scrolls.</summary>
    public ScrollView? OtherScrollRect
    {
        get;
        set
        {
            field = value;
            if (ScrollsVertically && ScrollsHorizontally)
                Scene.Log.Error("You have added the SecondScrollRect to a scroll view that already has both directions selected");
            else if (value is { ScrollsHorizontally: false } && ScrollsVertically)
                Scene.Log.Error("The other scroll rect doesnt support scrolling horizontally");
            else if (value is { ScrollsVertically: false } && !ScrollsVertically)
                Scene.Log.Error("The other scroll rect doesnt support scrolling vertically");
        }
    }

    public event Action? OnScrolled;

    /// <summary>How far the content has moved, from 0 to <see cref="Range"/>: right and down.</summary>
    public Vector2 Offset
    {
        // The content goes left and up as the offset goes right and down, so X changes its sign
        // and Y, which points up, does not.
        get => new(-Content.X, Content.Y);
        set
        {
            // An unchanged offset raises no event, so a listener may write the same value back.
            if (value == Offset)
                return;
            Content.AnchoredPosition = new(-value.X, value.Y);
            OnScrolled?.Invoke();
        }
    }

    /// <summary>
    /// Content 1000 high in a view of 400 gives 600; content that is smaller gives 0, not a
    /// negative range.
    /// </summary>
    public Vector2 Range => Vector2.Max(Vector2.Zero, Content.Size - Size);

    /// <summary>0 at the left or top, 1 at the other end; 0 when everything fits.</summary>
    public float NormalisedPosition
    {
        get => ScrollsVertically ? Share(Offset.Y, Range.Y) : Share(Offset.X, Range.X);
        set
        {
            // Otherwise a running glide or tween would move the content away again.
            Stop();
            Offset = ScrollsVertically ? Offset with { Y = value * Range.Y } : Offset with { X = value * Range.X };
        }
    }

    private static float Share(float offset, float range) => range > 0 ? offset / range : 0;

    public void Stop()
    {
        speed = Vector2.Zero;
        travel?.Kill();
    }

    /// <summary>Moves until the node stands within the view, with some room around it.</summary>
    public void ScrollTo(Node node, float seconds = 0.3f, float room = 40)
    {
        // Both corners go through root space, so the node may sit at any depth within the content.
        Matrix3x2.Invert(Content.ToRoot, out var back);
        var corner = Vector2.Transform(Vector2.Transform(Vector2.Zero, node.ToRoot), back);
        // Smallest offset that shows the node's far edge, and below it the largest that shows its
        // near edge. View 400, node at 900 and 100 high, room 40: 640 and 860, so offset 0 becomes
        // 640 and 700 stays. For a node larger than the view the far edge wins.
        var low = corner + node.Size + new Vector2(room) - Size;
        var high = corner - new Vector2(room);
        ScrollTo(Vector2.Max(Vector2.Min(Offset, high), low), seconds);
    }

    public void ScrollTo(Vector2 offset, float seconds = 0.3f)
    {
        Stop();
        // Near an end the wished room gives way to the range.
        offset = Vector2.Clamp(offset, Vector2.Zero, Range);
        // Kept apart, because the tween changes Offset while it runs.
        var from = Offset;
        travel = Life.Tween(() => 0, part => Offset = Vector2.Lerp(from, offset, part), 1, seconds).Ease(Ease.OutCubic);
    }

    /// <summary>
    /// A touch catches content that is still moving.
    /// </summary>
    public void OnPointerDown(PointerEvent pointer) => Stop();

    public void OnBeginDrag(PointerEvent pointer)
    {
        if (!IsEnabled)
        {
            HandOn(pointer, Parent?.FindAbove<IDragHandler>());
            return;
        }
        // The way since the press decides: 12 across and 5 down in a vertical view goes to the
        // other view, a tie stays here.
        var way = Vector2.Abs(pointer.Position - pointer.PressPosition);
        if (OtherScrollRect is { } other && (ScrollsVertically ? way.X > way.Y : way.Y > way.X))
        {
            HandOn(pointer, other);
            return;
        }
        Stop();
        isDragged = true;
        dragged = Offset;
    }

    private static void HandOn(PointerEvent pointer, IDragHandler? to)
    {
        if (to is not Node node)
            return;
        // Taken over before the new handler begins, because that one may hand the pointer on again
        // and its choice must be the last.
        pointer.TakeOver(node);
        to.OnBeginDrag(pointer);
    }

    public void OnDrag(PointerEvent pointer)
    {
        // Still false when the drag was handed on or refused.
        if (!isDragged)
            return;
        var moved = pointer.Delta / Scene.PixelsPerUnit;
        var change = new Vector2(ScrollsHorizontally ? -moved.X : 0, ScrollsVertically ? moved.Y : 0);
        dragged += change;
        Offset = new(Soften(dragged.X, Range.X, Width), Soften(dragged.Y, Range.Y, Height));
        // Half old, half new evens out jerks: 600 and then 1000 give 800. A frame without time is
        // left out, as it would divide by zero.
        if (Scene.UnscaledDeltaTime > 0)
            speed = Vector2.Lerp(speed, change / Scene.UnscaledDeltaTime, 0.5f);
    }

    /// <summary>Beyond an end the content follows the finger less and less.</summary>
    private static float Soften(float offset, float range, float size)
    {
        // Signed distance past the nearer end: negative before 0, positive after the range.
        var beyond = offset < 0 ? offset : offset > range ? offset - range : 0;
        if (beyond == 0 || size <= 0)
            return offset;
        // Grows towards the view's size without reaching it: in a view of 400, 200 beyond shows as
        // about 86.
        var soft = (1 - 1 / (MathF.Abs(beyond) * Stretch / size + 1)) * size * MathF.Sign(beyond);
        return (offset < 0 ? 0 : range) + soft;
    }

    public void OnEndDrag(PointerEvent pointer)
    {
        isDragged = false;
        // One glide at a time; a finished one is replaced.
        if (gliding is not { IsRunning: true })
            gliding = Life.EachFrame(Glide);
    }

    public void OnScroll(PointerEvent pointer)
    {
        if (!IsEnabled || Range == Vector2.Zero)
            return;
        var wheel = pointer.ScrollDelta * WheelStep;
        // A horizontal view listens to both wheel axes, so a plain wheel moves it too.
        var change = ScrollsVertically ? new Vector2(0, -wheel.Y) : new Vector2(wheel.X - wheel.Y, 0);
        Stop();
        // Clamped, so the wheel doesn't stretch the content past its ends.
        Offset = Vector2.Clamp(Offset + change, Vector2.Zero, Range);
    }

    private void Glide(float seconds)
    {
        if (seconds <= 0)
            return;
        var range = Range;
        var inside = Vector2.Clamp(Offset, Vector2.Zero, range);
        // A finger or a playing tween may hold the content outside; pulling against it would make
        // both write Offset.
        if (!isDragged && inside != Offset && travel is not { IsPlaying: true })
        {
            // Back to the end, fast at first.
            speed = Vector2.Zero;
            // The exponent makes the pace independent of the frame rate: about 18 % of the way in
            // 1/60 second.
            var next = Vector2.Lerp(Offset, inside, 1 - MathF.Exp(-12 * seconds));
            // Without the snap the content would creep towards the end and the glide would go on.
            Offset = Vector2.Distance(next, inside) < 0.5f ? inside : next;
            return;
        }
        // Nothing left to do; the next OnEndDrag starts a new glide.
        if (isDragged || speed == Vector2.Zero)
        {
            gliding?.Stop();
            return;
        }
        // This may run past an end; the next frame then drops the speed and pulls back.
        Offset += speed * seconds;
        speed *= MathF.Pow(Slowing, seconds);
        if (speed.Length() < 20)
            speed = Vector2.Zero;
    }
}
