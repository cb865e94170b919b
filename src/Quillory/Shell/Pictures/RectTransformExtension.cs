using System.Numerics;
using Quillory.Engine.Nodes;
using SkiaSharp;

namespace Quillory.Shell;

public static class RectTransformExtension
{
    private const float FreeShare = 0.66f;

    /// <summary>The node on the screen, in pixels counted from the upper left corner.</summary>
    public static SKRect GetScreenRect(this Node node) => node.BoundsOnScreen();

    /// <summary>How far the parent moves up, in its own units, until two thirds of the screen below the child are free for the keyboard.</summary>
    public static Vector2 GetKeyboardHeight(this Node parent, Node child)
    {
        var screen = child.Scene.ScreenSize.Height;
        var below = (screen - child.GetScreenRect().Bottom) / screen;
        return new Vector2(0, MathF.Max(0, FreeShare - below) * parent.Height);
    }
}
