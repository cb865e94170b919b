/*
 * Paints a red glow around the edges, invisible until Beat is called. The glow is drawn once as a
 * small image and stretched over the node; Beat and Stop only change Alpha.
 */
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using SkiaSharp;

namespace Quillory.Bonuses;

/// <summary>The edges of the screen glow red, and beat like a heart with the last seconds.</summary>
internal sealed class Pressure : Node
{
    /// <summary>
    /// Pixels of the kept image. It can be this small because a soft gradient survives being
    /// enlarged with linear filtering.
    /// </summary>
    private const int Across = 128, Down = 96;
    private static readonly SKColor Red = new(0xFF, 0x2E, 0x5B);

    private Tween? beat;

    /// <summary>
    /// Key of the kept image. Having no fields, all its values are equal, so each draw finds the
    /// same image.
    /// </summary>
    private readonly record struct Edges;

    public Pressure() => (TakesTaps, Alpha) = (false, 0);

    /// <param name="strength">0 to 1.</param>
    public void Beat(float strength)
    {
        // Two beats at once would both pull at Alpha.
        beat?.Kill();
        // Two peaks within 0.8 seconds: strength 1 goes to 1, 0.4, 0.8 and then 0.25, where it
        // stays until the next beat or Stop.
        beat = Sequence()
            .Append(FadeTo(strength, 0.08f)).Append(FadeTo(strength * 0.4f, 0.14f))
            .Append(FadeTo(strength * 0.8f, 0.08f)).Append(FadeTo(strength * 0.25f, 0.5f));
    }

    public void Stop()
    {
        beat?.Kill();
        Alpha = 0;
    }

    protected override void OnDraw(SKCanvas canvas, float alpha)
    {
        var edges = Scene.Painting.Keep(new Edges(), static _ => Make());
        canvas.DrawImage(edges, new SKRect(0, 0, Width, Height), new SKSamplingOptions(SKFilterMode.Linear), Scene.Painting.Fill(SKColors.White, alpha));
    }

    private static SKImage Make()
    {
        using var surface = SKSurface.Create(new SKImageInfo(Across, Down, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        using var shader = SKShader.CreateRadialGradient(new(0, 0), 1, [Red.WithAlpha(0), Red.WithAlpha(0), Red.WithAlpha(190)], [0, 0.62f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        surface.Canvas.Clear();
        surface.Canvas.Translate(Across / 2f, Down / 2f);
        // Stretches the unit circle to an ellipse. The middle of an edge lies at 0.5 / 0.68, about
        // 0.74, just inside the red that starts at 0.62; the corners lie at about 1.04 and get the
        // full red.
        surface.Canvas.Scale(Across * 0.68f, Down * 0.68f);
        surface.Canvas.DrawRect(-1, -1, 2, 2, paint);
        return surface.Snapshot();
    }
}
