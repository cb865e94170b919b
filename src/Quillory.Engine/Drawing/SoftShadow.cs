using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using SkiaSharp;

namespace Quillory.Engine.Drawing;

/// <summary>Shadows of rounded rectangles. Blurring is costly, so one small blurred patch is made and stretched between its corners.</summary>
public static class SoftShadow
{
    private readonly record struct Key(int Round, int Blur, SKColor Colour);

    public static void Draw(SKCanvas canvas, Scene scene, SKRect rect, float round, Shadow shadow, float alpha)
    {
        // A patch in half resolution is enough for what is soft.
        const float Detail = 0.5f;
        var blur = Math.Max(1, (int)(shadow.Blur * Detail));
        var corner = Math.Max(1, (int)(round * Detail));
        var patch = scene.Painting.Keep(new Key(corner, blur, shadow.Colour.WithAlpha(255)), static key => Make(key.Round, key.Blur, key.Colour));
        var reach = blur * 1.5f / Detail;
        rect.Inflate(reach, reach);
        var edge = corner + 3 * blur;
        var paint = scene.Painting.Fill(SKColors.White.WithAlpha(shadow.Colour.Alpha), alpha);
        var state = canvas.Save();
        canvas.Translate(rect.Left, rect.Top);
        canvas.Scale(1 / Detail);
        canvas.DrawImageNinePatch(patch, new SKRectI(edge, edge, edge + 2, edge + 2), new SKRect(0, 0, rect.Width * Detail, rect.Height * Detail), SKFilterMode.Linear, paint);
        canvas.RestoreToCount(state);
    }

    private static SKImage Make(int corner, int blur, SKColor colour)
    {
        var edge = corner + 3 * blur;
        var side = 2 * edge + 2;
        // In full colour: a mask that is coloured while drawing costs twenty times as much without a graphics card.
        using var surface = SKSurface.Create(new SKImageInfo(side, side, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        using var filter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur / 2f);
        using var paint = new SKPaint { IsAntialias = true, MaskFilter = filter, Color = colour };
        var reach = blur * 1.5f;
        surface.Canvas.Clear();
        surface.Canvas.DrawRoundRect(new SKRect(reach, reach, side - reach, side - reach), corner, corner, paint);
        return surface.Snapshot();
    }
}
