/*
 * Paints the sky once into an image and then lays that image on the canvas at each draw. OnDraw
 * asks Scene.Painting for the picture that belongs to the node's size and scale, and hands over
 * Make for producing it. Make sets up a surface in screen pixels; Draw fills it with gradients
 * worked out on a small surface and stretched, then with stars at full sharpness.
 */
using Quillory.Engine.Nodes;
using SkiaSharp;

namespace Quillory.Shell;

/// <summary>The background of the screens: violet to midnight, with soft lights.</summary>
/// <remarks>It costs more to draw than all that stands before it, so every screen shows the same picture.</remarks>
public sealed class NightSky : Node
{
    /// <summary>
    /// Points worked out per unit of length: a sky 1080 units wide gets 271 points across.
    /// </summary>
    private const float Detail = 0.25f;

    private readonly record struct Sky(float Width, float Height, float Scale);

    protected override void OnDraw(SKCanvas canvas, float alpha)
    {
        // The static lambda can capture nothing, so the picture depends on the Sky alone. Whatever
        // else is to alter it must become a field of that record.
        var picture = Scene.Painting.Keep(new Sky(Width, Height, Scene.PixelsPerUnit), static sky => Make(sky));
        var state = canvas.Save();
        // The picture is measured in pixels and the canvas in units. At 2 pixels per unit, a width
        // of 1080 gives 2160 points, which this brings back to 1080 units.
        canvas.Scale(1 / Scene.PixelsPerUnit);
        canvas.DrawImage(picture, 0, 0, new SKSamplingOptions(SKFilterMode.Nearest), Scene.Painting.Fill(SKColors.White, alpha));
        canvas.RestoreToCount(state);
    }

    private static SKImage Make(Sky sky)
    {
        // Rounded up, so that a last, partly covered pixel is painted too: 150.75 becomes 151.
        using var surface = SKSurface.Create(new SKImageInfo(
            (int)MathF.Ceiling(sky.Width * sky.Scale), (int)MathF.Ceiling(sky.Height * sky.Scale), SKImageInfo.PlatformColorType, SKAlphaType.Opaque));
        surface.Canvas.Scale(sky.Scale);
        Draw(surface.Canvas, sky.Width, sky.Height);
        return surface.Snapshot();
    }

    private static void Draw(SKCanvas canvas, float width, float height)
    {
        // Gradients are costly without a graphics card, and this soft nobody sees that a quarter of the points was worked out.
        var (across, down) = ((int)(width * Detail) + 1, (int)(height * Detail) + 1);
        using var surface = SKSurface.Create(new SKImageInfo(across, down, SKImageInfo.PlatformColorType, SKAlphaType.Opaque));
        surface.Canvas.Scale(across / width, down / height);
        Gradients(surface.Canvas, width, height);
        using var picture = surface.Snapshot();
        // Reaches 2 units past the edges, so the stretched border points lie partly outside the
        // picture.
        canvas.DrawImage(picture, new SKRect(-2, -2, width + 2, height + 2), new SKSamplingOptions(SKFilterMode.Linear));
        Stars(canvas, width, height);
    }

    private static void Gradients(SKCanvas canvas, float width, float height)
    {
        var all = new SKRect(0, 0, width, height);
        using var paint = new SKPaint { IsDither = true };
        using var sky = SKShader.CreateLinearGradient(new(0, 0), new(width * 0.25f, height), [Palette.Violet, Palette.Night, Palette.Midnight], [0, 0.55f, 1], SKShaderTileMode.Clamp);
        paint.Shader = sky;
        canvas.DrawRect(all, paint);
        Light(canvas, all, new(width * 0.5f, -height * 0.15f), height * 0.95f, Palette.Glow, 90);
        Light(canvas, all, new(width * 0.04f, height * 0.92f), height * 0.6f, Palette.Glow, 45);
        Light(canvas, all, new(width * 1.02f, height * 0.55f), height * 0.55f, new SKColor(0x4D, 0x7C, 0xFF), 40);
    }

    private static void Light(SKCanvas canvas, SKRect all, SKPoint centre, float radius, SKColor colour, byte strength)
    {
        // Strength 90 falls to 30 at 45% of the radius and to 0 at its end. Clamp keeps it at 0
        // beyond, so filling the whole rectangle adds nothing there.
        using var shader = SKShader.CreateRadialGradient(centre, radius, [colour.WithAlpha(strength), colour.WithAlpha((byte)(strength / 3)), colour.WithAlpha(0)], [0, 0.45f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, IsDither = true };
        canvas.DrawRect(all, paint);
    }

    // The same sky on every device and in every picture.
    private static void Stars(SKCanvas canvas, float width, float height)
    {
        using var paint = new SKPaint { IsAntialias = true };
        for (var i = 1; i <= 70; i++)
        {
            // The fractions of these multiples scatter the stars without chance: star 1 lies at
            // (0.618, 0.755) of the size, star 2 at about (0.236, 0.510).
            var (x, y) = (i * 0.618034f % 1, i * 0.754877f % 1);
            // Alpha runs from 18 to 77: star 1 gets 55, star 2 gets 32. The radius below takes
            // five steps from 1.5 to 3.9.
            paint.Color = SKColors.White.WithAlpha((byte)(18 + i * 37 % 60));
            canvas.DrawCircle(x * width, y * height, 1.5f + i * 7 % 5 * 0.6f, paint);
        }
    }
}
