/*
 * Draws six coloured rings on a circle and turns them frame by frame. OnEnabled starts the frame
 * callback, Turn moves the shared angle and asks for a redraw, and OnDraw derives place and size
 * of the rings from it.
 */
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using SkiaSharp;

namespace Quillory.Shell;

/// <summary>The six rings of the game, running after each other.</summary>
public sealed class UILoadingSpinner : Node
{
    private static readonly SKColor[] Colours =
        [.. new[] { Data.Constants.COLOR_YELLOW, Data.Constants.COLOR_ORANGE, Data.Constants.COLOR_RED, Data.Constants.COLOR_PURPLE, Data.Constants.COLOR_BLUE, Data.Constants.COLOR_GREEN }
            .Select(colour => new SKColor(colour.R, colour.G, colour.B))];

    private EachFrame? turning;
    private float angle;

    /// <summary>Degrees a second.</summary>
    public float rotationSpeed { get; set; } = 140;

    /// <summary>
    /// Null means stopped, so enabling twice doesn't turn the rings at double speed.
    /// </summary>
    protected override void OnEnabled() => turning ??= Life.EachFrame(Turn);

    private void Turn(float seconds)
    {
        if (!IsShownInScene)
        {
            // Nothing is drawn while hidden; clearing the field lets OnEnabled start again.
            turning?.Stop();
            turning = null;
            return;
        }
        angle += rotationSpeed * seconds;
        Changed();
    }

    protected override void OnDraw(SKCanvas canvas, float alpha)
    {
        // At a width of 100 the radius swings between about 8.6 and 14.4, and the outermost edge
        // stays just inside the node.
        var (half, ring) = (Width / 2, Width * 0.115f);
        for (var i = 0; i < Colours.Length; i++)
        {
            var (sin, cos) = MathF.SinCos((angle + i * 60) * MathF.PI / 180);
            // Each breathes a little, one after the other, so that the turning is seen.
            var size = ring * (1 + 0.25f * MathF.Sin((angle * 2 - i * 60) * MathF.PI / 180));
            canvas.DrawCircle(half + cos * half * 0.63f, half + sin * half * 0.63f, size, Scene.Painting.Stroke(Colours[i], ring * 0.62f, alpha));
        }
    }
}
