/*
 * Paints the whole board in one pass, from the back forwards: stars, the house in the middle,
 * roads, and last the spaces, which cover the road ends. The layout has its origin in the middle
 * of the board with y upwards, while the canvas has y downwards, so OnDraw moves the origin and
 * positions from the layout have their Y negated. The look of a space comes from the SpaceDrawing
 * that is passed in.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.VirtualBoard;

/// <summary>The painted board: stars, the roads between them, and their stones.</summary>
internal sealed class BoardPicture : Node
{
    public const float BoardWidth = 2040, BoardHeight = 980;

    private readonly BoardLayout layout;
    private readonly SpaceDrawing spaces;

    public BoardPicture(BoardLayout layout, SpaceDrawing spaces)
    {
        (this.layout, this.spaces) = (layout, spaces);
        IsFlattened = true;
    }

    protected override void OnDraw(SKCanvas canvas, float alpha)
    {
        canvas.Save();
        canvas.Translate(Width / 2, Height / 2);
        Stars(canvas);
        House(canvas);
        // Two full passes: 74 wide and dark, then 54 wide and lighter, which leaves a rim of 10 on
        // both sides. Drawn road by road, the rim of one would cut across another where they meet.
        foreach (var (from, to) in Roads())
            canvas.DrawLine(from, to, Road(new SKColor(0x14, 0x0D, 0x3C), 74));
        foreach (var (from, to) in Roads())
            canvas.DrawLine(from, to, Road(new SKColor(0x5A, 0x43, 0xB4), 54));
        foreach (var space in layout.Spaces)
            spaces.Draw(canvas, space.BoardType, space.X, -space.Y);
        canvas.Restore();
    }

    private void Stars(SKCanvas canvas)
    {
        for (var i = 1; i <= 150; i++)
        {
            // Fractions of multiples scatter the stars without chance, so a redraw gives the same
            // sky. For i = 1 that is (0.118, 0.255), drawn at about (225, 217).
            var (x, y) = (i * 0.618034f % 1 - 0.5f, i * 0.754877f % 1 - 0.5f);
            canvas.DrawCircle(x * (BoardWidth - 130), y * (BoardHeight - 130), 1.6f + i * 7 % 5 * 0.7f, Scene.Painting.Fill(SKColors.White.WithAlpha((byte)(40 + i * 37 % 90))));
        }
    }

    /// <summary>Where everybody starts, with a gate to each side.</summary>
    private void House(SKCanvas canvas)
    {
        canvas.DrawCircle(0, 0, 282, Scene.Painting.Fill(Palette.Glow.WithAlpha(34)));
        canvas.DrawCircle(0, 0, 256, Scene.Painting.Fill(Palette.Glow.WithAlpha(40)));
        for (var side = -1; side <= 1; side += 2)
            for (var i = 0; i < 3; i++)
                canvas.DrawCircle(side * (286 + i * 19), 0, 6 - i, Scene.Painting.Fill(Palette.White.WithAlpha(190)));
        foreach (var place in BoardWindow.StartPlaces)
        {
            canvas.DrawOval(place.X, -place.Y + 62, 52, 15, Scene.Painting.Fill(Palette.Midnight.WithAlpha(90)));
            canvas.DrawOval(place.X, -place.Y + 58, 50, 14, Scene.Painting.Fill(Palette.Soft.WithAlpha(90)));
        }
        Scene.Get<PictureLibrary>()["logo.svg"]?.Draw(canvas, SKRect.Create(-112, -80, 224, 160), null, 1);
    }

    /// <summary>
    /// Next holds indices into layout.Spaces. A link survives only in the direction of growing X,
    /// then Y, so a pair that names each other gives one road; a link has to be listed at its
    /// smaller end to be drawn.
    /// </summary>
    private IEnumerable<(SKPoint From, SKPoint To)> Roads() =>
        from space in layout.Spaces
        from next in space.Next
        let other = layout.Spaces[next]
        where (space.X, space.Y).CompareTo((other.X, other.Y)) < 0
        select (new SKPoint(space.X, -space.Y), new SKPoint(other.X, -other.Y));

    private SKPaint Road(SKColor colour, float width)
    {
        var paint = Scene.Painting.Stroke(colour, width);
        paint.StrokeCap = SKStrokeCap.Butt;
        return paint;
    }
}
