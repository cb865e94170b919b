/*
 * Draws the night sky with a soft light over it and moves that light when HomeModel raises one of
 * its position events. The handlers only set the shift of the node that holds the light. Moonlight
 * paints the light as a small radial glow.
 */
using System.Numerics;
using Quillory.Engine.Nodes;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Home;

/// <summary>The sky behind the two homes. Its light stands where the home that shows wants it.</summary>
public sealed class AnimatedBackgroundView : Node
{
    private readonly Node viewRect;

    public AnimatedBackgroundView()
    {
        var home = Scene.Get<HomeModel>();
        Add(new NightSky());
        viewRect = Add(new Node(new Moonlight()) { TakesTaps = false });
        Life.Hear(OnUpdateAnimatedBackgroundPosition, heard => home.OnUpdateAnimatedBackgroundPosition += heard, heard => home.OnUpdateAnimatedBackgroundPosition -= heard);
        Life.Hear(OnUpdateUnregisteredAnimatedBackgroundPosition, heard => home.OnUpdateUnregisteredAnimatedBackgroundPosition += heard, heard => home.OnUpdateUnregisteredAnimatedBackgroundPosition -= heard);
        Life.Hear(OnResetAnimatedBackgroundPosition, heard => home.OnResetAnimatedBackgroundPosition += heard, heard => home.OnResetAnimatedBackgroundPosition -= heard);
    }

    /// <summary>
    /// Each handler sets a fixed shift and adds nothing to the one before, so the latest event
    /// alone decides where the light stands, however often or in whatever order they come.
    /// </summary>
    private void OnUpdateAnimatedBackgroundPosition() => viewRect.Shift = new(625, 0);
    private void OnUpdateUnregisteredAnimatedBackgroundPosition() => viewRect.Shift = new(0, 280);
    private void OnResetAnimatedBackgroundPosition() => viewRect.Shift = Vector2.Zero;

    private sealed class Moonlight : SoftLight
    {
        private const int Points = 128;

        protected override SKImage MakeSmall()
        {
            using var surface = SKSurface.Create(new SKImageInfo(Points, Points, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
            surface.Canvas.Clear();
            // The glow fades from alpha 70 in the middle to 0 at a radius of 64, just where the
            // circle touches the edges of the 128-point square. Clamp keeps the corners beyond it
            // at 0, so no square outline shows.
            using var shader = SKShader.CreateRadialGradient(new(Points / 2f, Points / 2f), Points / 2f, [Palette.Glow.WithAlpha(70), Palette.Glow.WithAlpha(0)], SKShaderTileMode.Clamp);
            using var paint = new SKPaint { Shader = shader };
            surface.Canvas.DrawRect(0, 0, Points, Points, paint);
            // The snapshot is an image in its own right and outlives the surface, which is
            // disposed on return.
            return surface.Snapshot();
        }
    }
}
