/*
 * Paints a small board of twelve spaces with a head in the middle, either on a dark-framed screen
 * or lying flat on the table. The board is drawn in units around the node's middle, on a canvas
 * scaled to fit; the head comes after Restore, in the node's own coordinates.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.VirtualBoard;

/// <summary>A small board: lying on the table, or on a screen.</summary>
internal sealed class BoardDrawing : Node
{
    private static readonly SKColor[] Colours =
        [.. new[] { Constants.COLOR_GREEN, Constants.COLOR_ORANGE, Constants.COLOR_BLUE, Constants.COLOR_PURPLE, Constants.COLOR_RED, Constants.COLOR_YELLOW }.Select(colour => colour.ToColour())];

    private readonly bool isOnScreen;
    private readonly Picture? head;

    public BoardDrawing(bool isOnScreen)
    {
        this.isOnScreen = isOnScreen;
        head = Scene.Get<PictureLibrary>()[isOnScreen ? "Genius/heads/zelvina.png" : "Genius/heads/pasko.png"];
        IsFlattened = true;
    }

    protected override void OnDraw(SKCanvas canvas, float alpha)
    {
        // The tighter side decides: 280 by 300 gives min(0.5, 0.75) = 0.5.
        var unit = MathF.Min(Width / 560, Height / 400);
        canvas.Save();
        canvas.Translate(Width / 2, Height / 2);
        canvas.Scale(unit);
        if (isOnScreen)
        {
            Fill(canvas, -235, -158, 470, 330, 40, Palette.Ink);
            Fill(canvas, -210, -133, 420, 280, 22, Palette.Violet);
        }
        else
        {
            // Seen from where the players sit.
            canvas.Translate(0, 30);
            // Squashes the board and its spaces, but not the head, which is drawn after Restore.
            canvas.Scale(1, 0.72f);
            Fill(canvas, -245, -185, 490, 400, 44, new SKColor(0xB9, 0xAC, 0xDF));
            // Lies 20 units higher than the shape before it, which leaves a strip of that one
            // showing as the board's front edge.
            Fill(canvas, -245, -205, 490, 400, 44, Palette.Violet);
        }
        const int Spaces = 12;
        for (var i = 0; i < Spaces; i++)
        {
            // The half step puts the first space at 15 degrees and the next at 45, so none lies
            // straight above or beside the middle.
            var angle = (i + 0.5f) * MathF.Tau / Spaces;
            // The last term, 7 or -5, is the middle of the violet area, so the ring is centred on
            // it.
            var (x, y) = (MathF.Cos(angle) * (isOnScreen ? 165 : 195), MathF.Sin(angle) * (isOnScreen ? 102 : 155) + (isOnScreen ? 7 : -5));
            var size = i % 3 == 0 ? 27 : 20;
            canvas.DrawCircle(x, y + 5, size, Scene.Painting.Fill(Palette.Midnight.WithAlpha(120)));
            canvas.DrawCircle(x, y, size, Scene.Painting.Fill(Colours[i % 6]));
            if (i % 3 == 0)
                canvas.DrawCircle(x, y, 12, Scene.Painting.Fill(Palette.Violet));
        }
        canvas.Restore();
        if (head is null)
            return;
        var wide = 130 * unit;
        head.Draw(canvas, SKRect.Create(Width / 2 - wide / 2, Height / 2 - (isOnScreen ? 0.46f : 0.62f) * wide, wide, wide), null, alpha);
    }

    private void Fill(SKCanvas canvas, float x, float y, float width, float height, float radius, SKColor colour) =>
        canvas.DrawRoundRect(x, y, width, height, radius, radius, Scene.Painting.Fill(colour));
}
