using Quillory.Engine.Nodes;
using SkiaSharp;

namespace Quillory.Shell;

/// <summary>A large soft light whose strength changes all the time: its picture is kept in the points of the screen, which is the fastest to draw.</summary>
public abstract class SoftLight : Node
{
    private readonly record struct Points(Type Light, float Width, float Height, float Scale);

    private readonly Func<Points, SKImage> make;

    protected SoftLight()
    {
        TakesTaps = false;
        make = Make;
    }

    /// <summary>Has the picture made now, while the screen comes in, and not in the middle of what it is for.</summary>
    public void Prepare() => Alpha = 0.005f;

    /// <summary>A small picture of it, to be stretched: this soft nobody sees how few points were worked out.</summary>
    protected abstract SKImage MakeSmall();

    protected override void OnDraw(SKCanvas canvas, float alpha)
    {
        var light = Scene.Painting.Keep(new Points(GetType(), Width, Height, Scene.PixelsPerUnit), make);
        var state = canvas.Save();
        canvas.Scale(1 / Scene.PixelsPerUnit);
        canvas.DrawImage(light, 0, 0, new SKSamplingOptions(SKFilterMode.Nearest), Scene.Painting.Fill(SKColors.White, alpha));
        canvas.RestoreToCount(state);
    }

    private SKImage Make(Points points)
    {
        var (across, down) = (MathF.Ceiling(points.Width * points.Scale), MathF.Ceiling(points.Height * points.Scale));
        using var surface = SKSurface.Create(new SKImageInfo((int)across, (int)down, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        surface.Canvas.Clear();
        using var small = MakeSmall();
        surface.Canvas.DrawImage(small, new SKRect(0, 0, across, down), new SKSamplingOptions(SKFilterMode.Linear));
        return surface.Snapshot();
    }
}
