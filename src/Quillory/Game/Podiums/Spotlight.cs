using Quillory.Engine.Nodes;
using SkiaSharp;

namespace Quillory.Play;

/// <summary>A beam of light that falls on a podium from above.</summary>
internal sealed class Spotlight : Node
{
    private const float Top = 0.22f;

    public Spotlight()
    {
        TakesTaps = false;
        IsFlattened = true;
    }

    protected override void OnDraw(SKCanvas canvas, float alpha)
    {
        // Drawn once for each size: what it makes is thrown away at once.
        using var shader = SKShader.CreateLinearGradient(new(0, 0), new(0, Height), [SKColors.White.WithAlpha(0), SKColors.White.WithAlpha(62), SKColors.White.WithAlpha(96)], [0, 0.4f, 1], SKShaderTileMode.Clamp);
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, Width * 0.03f);
        using var paint = new SKPaint { Shader = shader, IsAntialias = true, MaskFilter = blur };
        using var beam = new SKPathBuilder();
        var edge = Width * 0.08f;
        beam.AddPoly([new(Width * (0.5f - Top / 2), 0), new(Width * (0.5f + Top / 2), 0), new(Width - edge, Height), new(edge, Height)], close: true);
        using var path = beam.Detach();
        canvas.DrawPath(path, paint);
    }
}
