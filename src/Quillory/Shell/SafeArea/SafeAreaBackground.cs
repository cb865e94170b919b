using System.Numerics;
using Quillory.Engine.Nodes;

namespace Quillory.Shell;

/// <summary>A background within the safe area that covers the whole screen all the same.</summary>
public sealed class SafeAreaBackground : Box, ISafeAreaElement
{
    public void SafeAreaChanged(UISafeArea safeArea, Node canvas)
    {
        AnchorMin = AnchorMax = Pivot = Vector2.Zero;
        AnchoredPosition = new(-safeArea.leftMarginRectSize, -safeArea.bottomMarginRectSize);
        SizeDelta = canvas.Size;
    }
}
