using Quillory.Engine.Nodes;
using SkiaSharp;

namespace Quillory.Play;

/// <summary>A beam of light that falls on a podium from above.</summary>
internal sealed class Spotlight : Node
{
    // Light knows no edges: a small picture of it, stretched, looks the same at any size.
    private const int Across = 96, Down = 160;
    private const float Top = 0.22f, Edge = 0.08f, Blur = 3;

    private readonly record struct Beam;

    public Spotlight()
    {
        TakesTaps = false;
        IsFlattened = true;
    }

    protected override void OnDraw(SKCanvas canvas, float alpha)
    {
        var beam = Scene.Painting.Keep(new Beam(), static _ => Make());
        canvas.DrawImage(beam, new SKRect(0, 0, Width, Height), new SKSamplingOptions(SKFilterMode.Linear), Scene.Painting.Fill(SKColors.White, alpha));
    }

    private static SKImage Make()
    {
        using var surface = SKSurface.Create(new SKImageInfo(Across, Down, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        using var shader = SKShader.CreateLinearGradient(new(0, 0), new(0, Down), [SKColors.White.WithAlpha(0), SKColors.White.WithAlpha(62), SKColors.White.WithAlpha(96)], [0, 0.4f, 1], SKShaderTileMode.Clamp);
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, Blur);
        using var paint = new SKPaint { Shader = shader, IsAntialias = true, MaskFilter = blur };
        using var shape = new SKPathBuilder();
        // The lower end is cut straight: it lies behind the podium.
        shape.AddPoly([new(Across * (0.5f - Top / 2), 0), new(Across * (0.5f + Top / 2), 0), new(Across * (1 - Edge), Down + 20), new(Across * Edge, Down + 20)], close: true);
        using var path = shape.Detach();
        surface.Canvas.Clear();
        surface.Canvas.DrawPath(path, paint);
        return surface.Snapshot();
    }
}
