/*
 * Compares where the pointer went down with where it came up, and raises OnSwipe for a long enough
 * move to the right.
 */
using System.Numerics;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;

namespace Quillory.Shell;

/// <summary>A long way to the right between touching and lifting.</summary>
public class UIHorizontalSwipe : Node, IPointerDownHandler, IPointerUpHandler
{
    private Vector2 downPosition;

    public UIHorizontalSwipe() => CatchesTaps = true;

    /// <summary>Pixels.</summary>
    public float dragThreshold { get; set; } = 300;

    public event Action? OnSwipe;

    public void OnPointerDown(PointerEvent pointer) => downPosition = pointer.Position;

    public void OnPointerUp(PointerEvent pointer)
    {
        // Only X counts, and the limit itself is not enough: from 100 to 400 is no swipe, to 401
        // is one.
        if (pointer.Position.X - downPosition.X > dragThreshold)
            OnSwipe?.Invoke();
    }
}
