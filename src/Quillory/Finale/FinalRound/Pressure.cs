/*
 * Draws a red glow that is clear in the middle and strongest in the corners, and pulses it through
 * Alpha. The picture is made small and stays the same; Beat and Stop change only how visible it
 * is. Both first kill the beat that may still be running, so that two sequences don't pull at
 * Alpha together.
 */
using Quillory.Engine.Tweens;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Finale;

/// <summary>The edges of the screen glow red, and beat like a heart with the last seconds.</summary>
internal sealed class Pressure : SoftLight
{
    private static readonly SKColor Red = new(0xFF, 0x2E, 0x5B);

    private Tween? beat;

    public Pressure() => Alpha = 0;

    /// <param name="strength">0 to 1.</param>
    public void Beat(float strength)
    {
        // A beat lasts 0.8 seconds and ends at a quarter of its strength, not at zero: the glow
        // stays between beats until Stop clears it.
        beat?.Kill();
        beat = Sequence()
            .Append(FadeTo(strength, 0.08f)).Append(FadeTo(strength * 0.4f, 0.14f))
            .Append(FadeTo(strength * 0.8f, 0.08f)).Append(FadeTo(strength * 0.25f, 0.5f));
    }

    public void Stop()
    {
        beat?.Kill();
        Alpha = 0;
    }

    protected override SKImage MakeSmall()
    {
        const int across = 160, down = 120;
        using var surface = SKSurface.Create(new SKImageInfo(across, down, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        // The radius of 1 is scaled below to 108.8 by 81.6 pixels. The middle of a side lies at 80
        // / 108.8 = 0.74 of it, where alpha is about 58; the corners lie beyond 1 and are clamped
        // to 190.
        using var shader = SKShader.CreateRadialGradient(new(0, 0), 1, [Red.WithAlpha(0), Red.WithAlpha(0), Red.WithAlpha(190)], [0, 0.62f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, IsDither = true };
        surface.Canvas.Clear();
        surface.Canvas.Translate(across / 2f, down / 2f);
        surface.Canvas.Scale(across * 0.68f, down * 0.68f);
        surface.Canvas.DrawRect(-1, -1, 2, 2, paint);
        return surface.Snapshot();
    }
}
