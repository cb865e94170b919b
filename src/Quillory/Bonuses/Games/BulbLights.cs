/*
 * Draws a ring of bulbs whose pattern depends on State. Setting State restarts the clock and,
 * unless it is Off, a callback for each frame; Advance turns the elapsed time into a step, and
 * IsLit derives each bulb's light from its place and that step. Positions come from the given
 * function and are kept until the size changes.
 */
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using SkiaSharp;

namespace Quillory.Bonuses;

/// <summary>Light bulbs around something, as at a fair.</summary>
public sealed class BulbLights : Node
{
    public enum Show { Off, Waiting, Running, Winning }

    private static readonly SKColor Dark = new(0x6A, 0x4B, 0xB8), Bright = new(0xFF, 0xF3, 0xCF), Glow = new(0xFF, 0xC9, 0x5C);

    private readonly Func<float, float, SKPoint[]> places;
    private readonly float bulb;
    /// <summary>
    /// Null means that the next draw has to compute the positions for the current size.
    /// </summary>
    private SKPoint[]? points;
    private EachFrame? running;
    private float time;
    private int step;

    /// <param name="places">Of the bulbs in a rectangle of this width and height, one after the other around it.</param>
    /// <param name="bulb">Radius.</param>
    public BulbLights(Func<float, float, SKPoint[]> places, float bulb = 13)
    {
        (this.places, this.bulb) = (places, bulb);
        TakesTaps = false;
    }

    public Show State
    {
        get;
        set
        {
            field = value;
            (time, step) = (0, 0);
            // The old callback must go first, or two of them would advance the time at double
            // speed. Setting the same state again also restarts its pattern.
            running?.Stop();
            running = value is Show.Off ? null : Life.EachFrame(Advance);
            Changed();
        }
    }

    /// <summary>
    /// The outer glow reaches 2.6 radii from a bulb's centre, beyond the node's own bounds.
    /// </summary>
    protected override float DrawOutset => bulb * 3;

    /// <summary>
    /// The half step keeps bulbs off the starting point: four of them sit at 45, 135, 225 and 315
    /// degrees. Unequal sides give an ellipse.
    /// </summary>
    public static SKPoint[] Circle(float width, float height, int count) =>
        [.. Enumerable.Range(0, count).Select(i => (i + 0.5f) * MathF.Tau / count).Select(turn => new SKPoint(width / 2 * (1 + MathF.Cos(turn)), height / 2 * (1 + MathF.Sin(turn))))];

    /// <summary>Evenly along a rounded rectangle.</summary>
    public static SKPoint[] Frame(float width, float height, float round, int count)
    {
        using var outline = new SKPathBuilder();
        outline.AddRoundRect(new SKRoundRect(new SKRect(0, 0, width, height), round));
        using var path = outline.Detach();
        using var measure = new SKPathMeasure(path, forceClosed: true);
        // Stops short of the full length, where a closed outline meets its start again. With
        // length 400 and four bulbs the places are 0, 100, 200 and 300.
        return [.. Enumerable.Range(0, count).Select(i => measure.GetPosition(measure.Length * i / count))];
    }

    protected override void OnResized() => points = null;

    private void Advance(float seconds)
    {
        time += seconds;
        // Whole steps since the state was set: 0.2 seconds of Running give 0.2 / 0.07, so step 2.
        // Only a new step causes a redraw.
        var now = (int)(time / State switch { Show.Waiting => 0.55f, Show.Running => 0.07f, _ => 0.12f });
        if (now == step)
            return;
        step = now;
        Changed();
    }

    /// <summary>
    /// Waiting swaps even and odd bulbs. Running lights each fourth one and moves on by one per
    /// step: at step 5 these are 1, 5, 9; adding 4 keeps the remainder from being negative. Winning
    /// repeats six steps: four of swapping, one with all lit, one with all dark.
    /// </summary>
    private bool IsLit(int place) => State switch
    {
        Show.Off => false,
        Show.Waiting => (place + step) % 2 == 0,
        Show.Running => (place - step % 4 + 4) % 4 == 0,
        _ => step % 6 < 4 ? (place + step) % 2 == 0 : step % 2 == 0,
    };

    protected override void OnDraw(SKCanvas canvas, float alpha)
    {
        points ??= places(Width, Height);
        for (var i = 0; i < points.Length; i++)
        {
            var isLit = IsLit(i);
            if (isLit)
            {
                // Both glows are drawn before the bulb, so that it stays crisp on top of them.
                canvas.DrawCircle(points[i], bulb * 2.6f, Scene.Painting.Fill(Glow.WithAlpha(38), alpha));
                canvas.DrawCircle(points[i], bulb * 1.7f, Scene.Painting.Fill(Glow.WithAlpha(80), alpha));
            }
            canvas.DrawCircle(points[i], bulb, Scene.Painting.Fill(isLit ? Bright : Dark, alpha));
        }
    }
}
