using SkiaSharp;

namespace Quillory.Engine.Drawing;

/// <summary>A gradient from top to bottom, as a small picture that is stretched: worked out anew for each point it costs thirty times as much without a graphics card.</summary>
internal sealed class Gradient : IDisposable
{
    // Stretched far sideways the dithering is still too fine to be seen.
    private const int Width = 32;
    private const float Stretch = 128;

    private (SKColor Above, SKColor Below) colours;
    private float height;
    private SKImage? picture;
    private SKShader? shader;

    public SKShader Between(SKColor above, SKColor below, float height)
    {
        var isNew = picture is null || colours != (above, below) || height > picture.Height * 2;
        if (isNew)
        {
            picture?.Dispose();
            colours = (above, below);
            picture = Draw(above, below, Math.Max(1, (int)MathF.Ceiling(height)));
        }
        if (isNew || this.height != height)
        {
            shader?.Dispose();
            this.height = height;
            shader = picture!.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Nearest), SKMatrix.CreateScale(Stretch, height / picture.Height));
        }
        return shader!;
    }

    private static SKImage Draw(SKColor above, SKColor below, int height)
    {
        using var surface = SKSurface.Create(new SKImageInfo(Width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        using var shader = SKShader.CreateLinearGradient(new(0, 0), new(0, height), [above, below], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, IsDither = true, BlendMode = SKBlendMode.Src };
        surface.Canvas.DrawPaint(paint);
        return surface.Snapshot();
    }

    public void Dispose()
    {
        shader?.Dispose();
        picture?.Dispose();
        (shader, picture) = (null, null);
    }
}
