/*
 * Bends the tongue as pegs go by and swings it back like a damped spring. Follow takes each new
 * wheel angle, sets Rotation straight from a peg within reach and starts Swing, which then runs
 * each frame until the tongue is at rest. Both write Rotation and speed, so a peg's push replaces
 * whatever the swing had reached. Distance must be above 0 before Follow can bend anything.
 */
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Bonuses;

/// <summary>The springy tongue that points at the wheel: every peg bends it and lets it snap back.</summary>
public sealed class Flapper : Node
{
    private const float Reach = 3.4f, Bend = 24, Stiffness = 900, Friction = 13, LongestStep = 1 / 120f;

    private SKPath? tongue;
    private EachFrame? swinging;
    private float speed;
    private float wheel;
    private float pegs;

    public Flapper() => TakesTaps = false;

    /// <summary>Degrees from one peg to the next.</summary>
    public float Distance { get; set; }

    protected override float DrawOutset => 30;

    /// <param name="angle">The wheel's, clockwise below 0.</param>
    public void Follow(float angle)
    {
        var before = wheel;
        wheel = angle;
        if (Distance <= 0 || before == angle)
            return;
        // The pegs lie between the slices, so the first one is half a slice away.
        var passed = (-angle - Distance / 2) / Distance;
        // A peg counts as soon as it comes within Reach. With Distance 45 and the wheel at -20,
        // passed is about -0.06 and pegs is 0, though the peg itself arrives at -22.5.
        var last = pegs;
        pegs = MathF.Floor(passed + Reach / Distance);
        // Degrees past the nearest peg, below 0 ahead of it: at -20 it is -2.5, which bends the
        // tongue by 24 * 0.9 / 6.8, about 3.
        var beyond = (passed - MathF.Round(passed)) * Distance;
        if (MathF.Abs(beyond) < Reach && angle < 0)
            (Rotation, speed) = (Bend * (beyond + Reach) / (2 * Reach), 0);
        else if (pegs != last && MathF.Abs(angle - before) < 90)
            // A fast wheel jumps over it from one frame to the next.
            (Rotation, speed) = (MathF.Max(Rotation, Bend * 0.8f), 0);
        if (swinging is not { IsRunning: true })
            swinging = Life.EachFrame(Swing);
    }

    private void Swing(float seconds)
    {
        // A long frame is cut into steps of at most 1/120 second, because one big step could make
        // so stiff a spring swing wider instead of settling.
        for (var left = seconds; left > 0; left -= LongestStep)
        {
            var step = MathF.Min(left, LongestStep);
            speed += (-Stiffness * Rotation - Friction * speed) * step;
            Rotation += speed * step;
        }
        // Speed counts too: a swinging tongue passes 0 at its fastest.
        if (MathF.Abs(Rotation) > 0.05f || MathF.Abs(speed) > 1)
            return;
        (Rotation, speed) = (0, 0);
        swinging?.Stop();
    }

    protected override void OnDraw(SKCanvas canvas, float alpha)
    {
        var (width, height) = (Width, Height);
        tongue ??= Tongue(width, height);
        var state = canvas.Save();
        canvas.Translate(4, 10);
        canvas.DrawPath(tongue, Scene.Painting.Fill(Palette.Shadow, alpha));
        canvas.RestoreToCount(state);
        canvas.DrawPath(tongue, Scene.Painting.Fill(Palette.Paper, alpha));
        canvas.DrawCircle(width * 0.82f, height / 2, height * 0.26f, Scene.Painting.Fill(Palette.AccentDeep, alpha));
        canvas.DrawCircle(width * 0.81f, height * 0.47f, height * 0.16f, Scene.Painting.Fill(Palette.AccentLight, alpha));
    }

    private static SKPath Tongue(float width, float height)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(0, height * 0.5f);
        path.CubicTo(width * 0.3f, height * 0.38f, width * 0.5f, 0, width * 0.78f, 0);
        path.CubicTo(width * 1.07f, 0, width * 1.07f, height, width * 0.78f, height);
        path.CubicTo(width * 0.5f, height, width * 0.3f, height * 0.62f, 0, height * 0.5f);
        path.Close();
        return path.Detach();
    }

    protected override void OnDestroyed() => tongue?.Dispose();
}
