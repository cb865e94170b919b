using Quillory.Engine.Nodes;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Questions;

/// <summary>A ring of light that burns down clockwise. What is gone stays as a faint track.</summary>
public sealed class TimeRing : Node
{
    /// <summary>Of the ring's width to its diameter.</summary>
    private const float Thickness = 0.075f;

    /// <summary>The part (0..1) that still shines.</summary>
    public float Fill { get; set { if (field != value) { field = value; Changed(); } } } = 1;

    public SKColor Colour { get; set { if (field != value) { field = value; Changed(); } } } = Palette.White;

    /// <summary>Colour of the disc that the ring runs around.</summary>
    public SKColor Ground { get; set { field = value; Changed(); } } = Palette.Midnight;

    protected override void OnDraw(SKCanvas canvas, float alpha)
    {
        var side = MathF.Min(Width, Height);
        var (x, y, width) = (Width / 2, Height / 2, side * Thickness);
        var radius = side / 2 - width;
        canvas.DrawCircle(x, y, side / 2, Scene.Painting.Fill(Ground, alpha));
        canvas.DrawCircle(x, y, radius, Scene.Painting.Stroke(Palette.CardEdge, width, alpha * 0.55f));
        var lit = Math.Clamp(Fill, 0, 1) * 360;
        if (lit <= 0)
            return;
        var around = new SKRect(x - radius, y - radius, x + radius, y + radius);
        // A wider, fainter stroke below makes it glow without any blur.
        Arc(canvas, around, lit, Colour.WithAlpha(70), width * 1.75f, alpha);
        Arc(canvas, around, lit, Colour, width, alpha);
        // The burning end.
        var (sin, cos) = MathF.SinCos((270 - lit) * MathF.PI / 180);
        if (lit < 359)
            canvas.DrawCircle(x + cos * radius, y + sin * radius, width * 0.36f, Scene.Painting.Fill(Palette.White, alpha));
    }

    private void Arc(SKCanvas canvas, SKRect around, float lit, SKColor colour, float width, float alpha)
    {
        var paint = Scene.Painting.Stroke(colour, width, alpha);
        paint.StrokeCap = SKStrokeCap.Round;
        canvas.DrawArc(around, -90, -lit, false, paint);
        paint.StrokeCap = SKStrokeCap.Butt;
    }
}
