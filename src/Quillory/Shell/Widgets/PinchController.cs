using System.Numerics;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;

namespace Quillory.Shell;

/// <summary>Two fingers that move apart or together. The wheel with the mouse over it stands in for them on a desktop.</summary>
public class PinchController : Node, IPointerDownHandler, IPointerUpHandler, IDragHandler, IScrollHandler
{
    private float previousDistance;
    private bool pinchStarted;

    public PinchController() => CatchesTaps = true;

    /// <summary>Least change of the distance between two moves, in pixels.</summary>
    public float threshold { get; set; } = 15;

    /// <summary>Apart: nearer.</summary>
    public event Action? OnPinchIn;

    /// <summary>Together: further away.</summary>
    public event Action? OnPinchOut;

    private float Distance => Vector2.Distance(Scene.Pointers.Touch(0), Scene.Pointers.Touch(1));

    public void OnPointerDown(PointerEvent pointer)
    {
        if (Scene.Pointers.TouchCount != 2)
            return;
        (previousDistance, pinchStarted) = (Distance, true);
    }

    public void OnPointerUp(PointerEvent pointer) => pinchStarted = false;
    public void OnBeginDrag(PointerEvent pointer) { }
    public void OnEndDrag(PointerEvent pointer) { }

    public void OnDrag(PointerEvent pointer)
    {
        if (!pinchStarted || Scene.Pointers.TouchCount != 2)
            return;
        var distance = Distance;
        var change = distance - previousDistance;
        previousDistance = distance;
        if (MathF.Abs(change) < threshold)
            return;
        pinchStarted = false;
        Raise(change > 0);
    }

    public void OnScroll(PointerEvent pointer)
    {
        if (pointer.ScrollDelta.Y != 0)
            Raise(pointer.ScrollDelta.Y > 0);
    }

    private void Raise(bool isNearer)
    {
        Scene.Log.Information(isNearer ? "PinchIn" : "PinchOut");
        (isNearer ? OnPinchIn : OnPinchOut)?.Invoke();
    }
}
