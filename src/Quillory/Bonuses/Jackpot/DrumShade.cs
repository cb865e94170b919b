/*
 * Draws a vertical gradient, dark at both ends and clear in the middle. The shader is made for the
 * current height at the first draw, dropped on a resize and made again at the next draw.
 */
using Quillory.Engine.Nodes;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Bonuses;

/// <summary>Lies over a reel: a drum is darker where it turns away.</summary>
internal sealed class DrumShade : Node
{
    private readonly SKPaint shade = new() { IsAntialias = true };

    public DrumShade() => TakesTaps = false;

    protected override void OnDraw(SKCanvas canvas, float alpha)
    {
        shade.Shader ??= SKShader.CreateLinearGradient(
            new(0, 0), new(0, Height), [Palette.Ink.WithAlpha(190), Palette.Ink.WithAlpha(50), Palette.Ink.WithAlpha(0), Palette.Ink.WithAlpha(0), Palette.Ink.WithAlpha(50), Palette.Ink.WithAlpha(190)],
            [0, 0.16f, 0.32f, 0.68f, 0.84f, 1], SKShaderTileMode.Clamp);
        // With a shader set, only the alpha of this colour counts, so the shade fades along with
        // its reel.
        shade.Color = SKColors.White.WithAlpha((byte)(255 * alpha));
        canvas.DrawRect(0, 0, Width, Height, shade);
    }

    protected override void OnResized()
    {
        shade.Shader?.Dispose();
        shade.Shader = null;
    }

    protected override void OnDestroyed()
    {
        shade.Shader?.Dispose();
        shade.Dispose();
    }
}
