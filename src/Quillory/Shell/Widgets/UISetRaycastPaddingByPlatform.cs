using System.Numerics;
using Quillory.Engine.Nodes;

namespace Quillory.Shell;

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
