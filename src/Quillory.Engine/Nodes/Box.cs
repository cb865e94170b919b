/*
 * Draws a rounded rectangle in up to three layers, back to front: shadow, fill, border. The
 * properties go through Set, which calls Changed only when a value differs. OnDraw then works from
 * the current fields and the node's size, and PaintOf picks a flat or a gradient fill. The outline
 * and the gradient are kept from one draw to the next and disposed of with the node.
 */
using Quillory.Engine.Drawing;
using SkiaSharp;

namespace Quillory.Engine.Nodes;

/// <summary>A soft shadow below a box, in units.</summary>
public readonly record struct Shadow(SKColor Colour, float Blur, float Down);

/// <summary>A rounded rectangle: the cards, panels and fields of the screens.</summary>
public class Box : Node
{
    private SKColor colour = SKColors.White;
    private SKColor? colourBelow;
    private SKColor borderColour;
    private float border;
    private float radius;
    private Shadow? shadow;
    private Gradient? gradient;
    private readonly SKRoundRect outline = new();

    /// <summary>The fill; with <see cref="ColourBelow"/> the upper end of a gradient.</summary>
    public SKColor Colour { get => colour; set => Set(ref colour, value); }

    public SKColor? ColourBelow { get => colourBelow; set => Set(ref colourBelow, value); }
    public SKColor BorderColour { get => borderColour; set => Set(ref borderColour, value); }
    public float Border { get => border; set => Set(ref border, value); }
    public float Radius { get => radius; set => Set(ref radius, value); }
    public Shadow? Shadow { get => shadow; set => Set(ref shadow, value); }

    /// <summary>
    /// A shadow with Blur 10 and Down 4 gives 10 * 1.5 + 4 = 19, unless the border is wider.
    /// </summary>
    protected override float DrawOutset => Math.Max(border, shadow is { } soft ? soft.Blur * 1.5f + MathF.Abs(soft.Down) : 0);

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Changed();
    }

    protected override void OnDraw(SKCanvas canvas, float alpha)
    {
        var size = Size;
        // Half the shorter side is the limit: a radius of 50 on a 100 by 40 box becomes 20, which
        // gives round ends.
        var round = MathF.Min(radius, MathF.Min(size.X, size.Y) / 2);
        if (shadow is { } soft)
            SoftShadow.Draw(canvas, Scene, new SKRect(0, soft.Down, size.X, size.Y + soft.Down), round, soft, alpha);
        var rect = new SKRect(0, 0, size.X, size.Y);
        // A transparent Colour still needs drawing when it is one end of a gradient.
        if (colour.Alpha > 0 || colourBelow is not null)
            canvas.DrawRoundRect(rect, round, round, PaintOf(size.Y, alpha));
        if (border <= 0 || borderColour.Alpha == 0)
            return;
        // The border lies inside the edge, so that boxes with and without one have the same size.
        rect.Inflate(-border / 2, -border / 2);
        // A stroke is centred on its path. With round 12 and border 4 the path lies 2 inside with
        // radius 10, so the stroke's outer edge meets the fill's corner.
        outline.SetRect(rect, MathF.Max(0, round - border / 2), MathF.Max(0, round - border / 2));
        canvas.DrawRoundRect(outline, Scene.Painting.Stroke(borderColour, border, alpha));
    }

    private SKPaint PaintOf(float height, float alpha)
    {
        if (colourBelow is not { } below)
            return Scene.Painting.Fill(colour, alpha);
        // Under a shader only the paint's alpha counts, so opaque white leaves the fading to the
        // node's alpha.
        var paint = Scene.Painting.Fill(SKColors.White, alpha);
        paint.Shader = (gradient ??= new Gradient()).Between(colour, below, height);
        return paint;
    }

    protected override void OnDestroyed()
    {
        gradient?.Dispose();
        outline.Dispose();
    }
}
