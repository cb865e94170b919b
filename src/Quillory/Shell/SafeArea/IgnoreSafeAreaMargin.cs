/*
 * Undoes the margins that UISafeArea keeps around its content, for the chosen sides of one
 * rectangle. Enable only subscribes, so the offsets change with the next OnSafeAreaChanged, or
 * when UpdateBottomMargin is called directly.
 */
using Quillory.Engine.Nodes;

namespace Quillory.Shell;

/// <summary>Lets a child of the safe area reach back to the edges of the screen.</summary>
public sealed class IgnoreSafeAreaMargin(UISafeArea safeArea, Node rectangle)
{
    public bool IgnoreTopMargin { get; init; }
    public bool IgnoreBottomMargin { get; init; }
    public bool IgnoreLeftMargin { get; init; }
    public bool IgnoreRightMargin { get; init; }

    public void Enable() => safeArea.OnSafeAreaChanged += UpdateBottomMargin;
    public void Disable() => safeArea.OnSafeAreaChanged -= UpdateBottomMargin;

    public void UpdateBottomMargin()
    {
        // Sides that aren't ignored keep their present offset.
        var (low, high) = (rectangle.OffsetMin, rectangle.OffsetMax);
        rectangle.OffsetMin = new(IgnoreLeftMargin ? -safeArea.leftMarginRectSize : low.X, IgnoreBottomMargin ? -safeArea.bottomMarginRectSize : low.Y);
        // The safe area's right and top margins are zero or negative for an area within the
        // screen: -30 becomes an offset of 30, outwards.
        rectangle.OffsetMax = new(IgnoreRightMargin ? -safeArea.rightMarginRectSize : high.X, IgnoreTopMargin ? -safeArea.topMarginRectSize : high.Y);
    }
}
