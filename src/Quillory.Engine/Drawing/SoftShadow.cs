using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using SkiaSharp;

namespace Quillory.Engine.Drawing;

/// <summary>Shadows of rounded rectangles. Blurring is costly, so one small blurred patch is made and stretched between its corners.</summary>
public static class SoftShadow
{
    private readonly record struct Key(int Round, int Blur, SKColor Colour, int Width, int Height);

    public static void Draw(SKCanvas canvas, Scene scene, SKRect rect, float round, Shadow shadow, float alpha)
    {
        // A patch in half resolution is enough for what is soft.
        const float Detail = 0.5f;
        var blur = Math.Max(1, (int)(shadow.Blur * Detail));
        var corner = Math.Max(1, (int)(round * Detail));
        var reach = blur * 1.5f / Detail;
        rect.Inflate(reach, reach);
        // What is too small to stretch has a patch of its own size: its corners would be squeezed.
        var most = 2 * (corner + 3 * blur) + 2;
        var (width, height) = (Math.Min(most, (int)MathF.Round(rect.Width * Detail)), Math.Min(most, (int)MathF.Round(rect.Height * Detail)));
        if (width < 3 || height < 3)
            return;
        var patch = scene.Painting.Keep(new Key(corner, blur, shadow.Colour.WithAlpha(255), width, height), static key => Make(key));
        var paint = scene.Painting.Fill(SKColors.White.WithAlpha(shadow.Colour.Alpha), alpha);
        var state = canvas.Save();
        canvas.Translate(rect.Left, rect.Top);
        canvas.Scale(1 / Detail);
        canvas.DrawImageNinePatch(patch, SKRectI.Create((width - 1) / 2, (height - 1) / 2, 1, 1), new SKRect(0, 0, rect.Width * Detail, rect.Height * Detail), SKFilterMode.Linear, paint);
        canvas.RestoreToCount(state);
    }

    private static SKImage Make(Key key)
    {
        // In full colour: a mask that is coloured while drawing costs twenty times as much without a graphics card.
        using var surface = SKSurface.Create(new SKImageInfo(key.Width, key.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        using var filter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, key.Blur / 2f);
        using var paint = new SKPaint { IsAntialias = true, MaskFilter = filter, Color = key.Colour };
        var reach = key.Blur * 1.5f;
        surface.Canvas.Clear();
        surface.Canvas.DrawRoundRect(new SKRect(reach, reach, key.Width - reach, key.Height - reach), key.Round, key.Round, paint);
        return surface.Snapshot();
    }
}
