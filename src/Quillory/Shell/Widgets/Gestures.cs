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
        if (pointer.Position.X - downPosition.X > dragThreshold)
            OnSwipe?.Invoke();
    }
}

/// <summary>Spreads the columns of a grid over the width, with fewer of them where they would crowd.</summary>
public sealed class DynamicGridSpacing(Grid grid, Node mainParent, int defaultColumnCount = 6, float minSpacing = 55)
{
    public Routine FixLayout() => grid.Run(Fix());

    private IEnumerable<Wait> Fix()
    {
        grid.Gap = grid.Gap with { X = 0 };
        yield return Wait.EndOfFrame;
        if (defaultColumnCount < 1 || grid.Cell is not { } cell)
            yield break;
        (grid.Columns, var spacing) = Fit(mainParent.Width - grid.Padding.Horizontal, cell.X, defaultColumnCount, minSpacing);
        grid.Gap = grid.Gap with { X = spacing };
        yield return Wait.EndOfFrame;
        mainParent.LayoutNow();
    }

    /// <summary>The most columns whose gaps are wide enough; a single one has none.</summary>
    public static (int Columns, float Spacing) Fit(float width, float cell, int most, float minSpacing)
    {
        for (var columns = most; columns > 1; columns--)
            if ((width - cell * columns) / (columns - 1) is var spacing && spacing >= minSpacing)
                return (columns, spacing);
        return (1, 0);
    }
}

/// <summary>A highlight that fills slowly, again and again, while it shows.</summary>
public sealed class Highlighter : Image
{
    private Engine.Tweens.Tween? tween;

    public Highlighter() => IsShown = false;

    protected override void OnEnabled() => StartHightlightAnimation();
    protected override void OnDisabled() => StopHightlightAnimation();

    public void StartHightlightAnimation()
    {
        StopHightlightAnimation();
        FillAmount = 0;
        tween = Life.Tween(() => FillAmount, value => FillAmount = value, 1, 5).Ease(Engine.Tweens.Ease.Linear).Loop(-1);
    }

    public void StopHightlightAnimation() => tween?.Kill();
}

/// <summary>How far the touch area reaches beyond what is seen, in units; less than nothing narrows it.</summary>
public readonly record struct Padding(int Left, int Bottom, int Right, int Top)
{
    public Vector4 RaycastPadding => new(Left, Bottom, Right, Top);
}

/// <summary>Fingers need more room than a mouse: a touch area for each.</summary>
public sealed class UISetRaycastPaddingByPlatform
{
    public UISetRaycastPaddingByPlatform(Node graphic, Padding mobile, Padding standalone) =>
        graphic.TouchPadding = (graphic.Scene.Platform.IsWindowsDesktop ? standalone : mobile).RaycastPadding;
}

/// <summary>One cell of a carousel of rewards: what stands on it is made of its children.</summary>
public class UICarouselCell : Node
{
    public Data.Rewards.Types Reward { get; init; }
    public int Multiplier { get; init; } = 1;
}
