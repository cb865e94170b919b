/*
 * Paints one space of the board in layers from back to front: shadow, darker edge, face, highlight
 * and icon. The type decides between a wide ring with a star, a coloured stone, and a plain stone
 * with an icon. The icons are looked up once, when the object is made, while the paints come from
 * the scene's Painting at each call.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Scenes;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.VirtualBoard;

/// <summary>The stones of the board, and the rings at the ends of its roads.</summary>
internal sealed class SpaceDrawing(Scene scene)
{
    private readonly Picture? random = Icon(scene, "random"), die = Icon(scene, "die"), star = Icon(scene, "star");

    public const float Stone = 106, Ring = 140;

    public static float SizeOf(VirtualBoardData.BoardType type) => IsRing(type) ? Ring : Stone;

    // The one without a colour stands for all of them.
    private static bool IsRing(VirtualBoardData.BoardType type) => type is VirtualBoardData.BoardType.RING || SpaceTypes.IsRing(type);

    /// <summary>Around a point of the canvas.</summary>
    public void Draw(SKCanvas canvas, VirtualBoardData.BoardType type, float x, float y, float alpha = 1)
    {
        var painting = scene.Painting;
        var radius = SizeOf(type) / 2;
        // Alpha 0 means that the type has no colour of its own: its face is then paper, its edge a
        // fixed tint, and a stone also carries an icon.
        var isPlain = SpaceTypes.ColourOf(type).A == 0;
        var colour = isPlain ? Palette.Paper : SpaceTypes.ColourOf(type).ToColour();
        canvas.DrawCircle(x, y + 15, radius, painting.Fill(Palette.Midnight.WithAlpha(110), alpha));
        canvas.DrawCircle(x, y + 8, radius, painting.Fill(isPlain ? new SKColor(0xB9, 0xAC, 0xDF) : colour.Towards(Palette.Midnight, 0.5f), alpha));
        if (IsRing(type))
        {
            canvas.DrawCircle(x, y, radius, painting.Fill(colour.Towards(Palette.Midnight, 0.72f), alpha));
            // A stroke lies half on each side of its circle: with radius 70 it is centred on 55
            // and covers 40 to 70, which leaves a dark middle for the star.
            canvas.DrawCircle(x, y, radius - 15, painting.Stroke(colour, 30, alpha));
            Shine(canvas, painting, x, y, radius - 15, 9, alpha);
            Draw(canvas, star, x, y, 56, colour.Towards(Palette.White, 0.55f), alpha);
            return;
        }
        canvas.DrawCircle(x, y, radius, painting.Fill(colour, alpha));
        canvas.DrawCircle(x, y, radius - 9, painting.Fill(colour.Towards(Palette.White, isPlain ? 0 : 0.16f), alpha));
        Shine(canvas, painting, x, y, radius - 16, 7, alpha);
        if (isPlain)
            Draw(canvas, type is VirtualBoardData.BoardType.RANDOM ? random : die, x, y, 62, Palette.Accent, alpha);
    }

    private static void Shine(SKCanvas canvas, Engine.Nodes.Painting painting, float x, float y, float radius, float width, float alpha)
    {
        var paint = painting.Stroke(Palette.White.WithAlpha(170), width, alpha);
        paint.StrokeCap = SKStrokeCap.Round;
        // Skia counts degrees clockwise from the right, so 200 to 255 lies at the upper left.
        canvas.DrawArc(SKRect.Create(x - radius, y - radius, 2 * radius, 2 * radius), 200, 55, false, paint);
        paint.StrokeCap = SKStrokeCap.Butt;
    }

    private static Picture? Icon(Scene scene, string name) => scene.Get<PictureLibrary>().Icon(name);

    private static void Draw(SKCanvas canvas, Picture? icon, float x, float y, float size, SKColor tint, float alpha) =>
        icon?.Draw(canvas, SKRect.Create(x - size / 2, y - size / 2, size, size), tint, alpha);
}
