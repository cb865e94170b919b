/*
 * Paints a small square picture of fourteen golden rays with a soft glow in their middle, for
 * SoftLight to show. The rays are wedges gathered in one path and filled with a gradient that is
 * clear at the edge of the picture, and the glow goes over them with the same paint.
 */
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Finale;

/// <summary>Golden light that bursts from behind the winner.</summary>
internal sealed class Rays : SoftLight
{
    private const int Side = 400, Count = 14;
    private static readonly SKColor Gold = new(0xFF, 0xD8, 0x7A);

    protected override SKImage MakeSmall()
    {
        const float middle = Side / 2f;
        using var surface = SKSurface.Create(new SKImageInfo(Side, Side, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        using var fading = SKShader.CreateRadialGradient(new(middle, middle), middle, [Gold.WithAlpha(150), Gold.WithAlpha(70), Gold.WithAlpha(0)], [0, 0.45f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = fading, IsAntialias = true };
        surface.Canvas.Clear();
        using var path = new SKPathBuilder();
        for (var i = 0; i < Count; i++)
        {
            // Each wedge reaches 0.24 of a step to both sides of its ray. A step is 360 / 14 =
            // 25.7 degrees, so a ray is about 12.3 degrees wide and the gap beside it a little
            // wider.
            path.MoveTo(middle, middle);
            path.LineTo(Around(i - 0.24f));
            path.LineTo(Around(i + 0.24f));
            path.Close();
        }
        using var rays = path.Detach();
        surface.Canvas.DrawPath(rays, paint);
        using var glow = SKShader.CreateRadialGradient(new(middle, middle), middle * 0.8f, [Gold.WithAlpha(110), Gold.WithAlpha(0)], SKShaderTileMode.Clamp);
        paint.Shader = glow;
        surface.Canvas.DrawRect(0, 0, Side, Side, paint);
        return surface.Snapshot();

        static SKPoint Around(float ray)
        {
            // The points lie 400 from the middle, beyond the corners at about 283, so the straight
            // outer edge of a wedge never shows.
            var (sin, cos) = MathF.SinCos((ray + 0.5f) * MathF.Tau / Count);
            return new(middle + cos * Side, middle + sin * Side);
        }
    }
}
