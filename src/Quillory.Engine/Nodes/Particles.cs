/*
 * Simulates a swarm of short-lived particles in a fixed array and draws it as one node. Burst and
 * Stream both end in Move, which starts a per-frame Step if none is running. Step emits, ages,
 * moves and removes particles, then calls Changed so that OnDraw paints the new state. Step ends
 * itself once nothing is alive and nothing streams, and the next Burst or Stream starts it again.
 */
using System.Numerics;
using Quillory.Engine.Scenes;
using SkiaSharp;

namespace Quillory.Engine.Nodes;

public enum ParticleShape { Disc, Paper, Star, Glow }

/// <summary>How particles leave and move. Lengths in units, angles in degrees counter-clockwise from the right, times in seconds.</summary>
public sealed record ParticleEffect
{
    public ParticleShape[] Shapes { get; init; } = [ParticleShape.Paper];
    /// <summary>
    /// Needs at least one entry, as does Shapes: Make picks one by random index.
    /// </summary>
    public SKColor[] Colours { get; init; } = [SKColors.White];
    public (float Least, float Most) Size { get; init; } = (14, 26);
    public (float Least, float Most) Speed { get; init; } = (300, 900);
    public (float Least, float Most) Life { get; init; } = (1.2f, 2.4f);
    public float Direction { get; init; } = 90;
    /// <summary>
    /// Degrees to either side of Direction: 90 with a spread of 60 gives angles from 30 to 150.
    /// </summary>
    public float Spread { get; init; } = 60;
    public float Gravity { get; init; } = 900;

    /// <summary>Part of the speed that is left after a second.</summary>
    public float Drag { get; init; } = 0.4f;

    public float Spin { get; init; } = 360;

    /// <summary>They leave from anywhere in the rectangle instead of its middle.</summary>
    public bool FromWholeRectangle { get; init; }
}

/// <summary>Confetti, sparks and glitter.</summary>
public sealed class Particles : Node
{
    private struct Particle
    {
        /// <summary>
        /// In the node's drawing space, with y down, so a rising particle has a negative Speed.Y.
        /// </summary>
        public Vector2 Position, Speed;
        /// <summary>
        /// Turn and Spin are in degrees, Flip in radians.
        /// </summary>
        public float Age, Life, Size, Turn, Spin, Flip;
        public SKColor Colour;
        public ParticleShape Shape;
    }

    private static readonly SKPath Star = MakeStar();
    private readonly Particle[] particles;
    private readonly ParticleEffect effect;
    private EachFrame? moving;
    /// <summary>
    /// Living particles fill the slots from 0 to count - 1; what lies beyond is stale.
    /// </summary>
    private int count;
    /// <summary>
    /// Fraction of a particle carried between frames: 30 a second at 1/60 s adds 0.5, so one leaves
    /// every second frame.
    /// </summary>
    private float owed;
    private float perSecond;
    private float reach;

    public Particles(ParticleEffect effect, int most = 300)
    {
        this.effect = effect;
        particles = new Particle[most];
    }

    protected override float DrawOutset => reach;

    /// <summary>Throws this many at once.</summary>
    public void Burst(int number)
    {
        // When the array is full the rest of the burst is dropped.
        for (var i = 0; i < number && count < particles.Length; i++)
            particles[count++] = Make();
        Move();
    }

    /// <summary>Lets them stream until <see cref="Stop"/>.</summary>
    public void Stream(float perSecond)
    {
        this.perSecond = perSecond;
        Move();
    }

    /// <summary>No new ones; those in the air end by themselves.</summary>
    public void Stop() => perSecond = 0;

    public void StopAndClear()
    {
        Stop();
        count = 0;
        Changed();
    }

    /// <summary>
    /// The defaults give 900 * 2.4 + 900 * 2.4² / 2 = 4752, which the cap cuts to 2048. Drag is
    /// left out of the estimate.
    /// </summary>
    private void Move()
    {
        // Fast ones leave the rectangle: what they reach in their life is drawn anew.
        reach = MathF.Min(2048, effect.Speed.Most * effect.Life.Most + effect.Gravity * effect.Life.Most * effect.Life.Most / 2);
        // A second Step beside a running one would age and move everything twice a frame.
        if (moving is not { IsRunning: true })
            moving = Life.EachFrame(Step);
    }

    private float Between((float Least, float Most) range) => range.Least + (range.Most - range.Least) * Scene.Random.NextSingle();

    private Particle Make()
    {
        var angle = (effect.Direction + (Scene.Random.NextSingle() - 0.5f) * 2 * effect.Spread) * MathF.PI / 180;
        var start = effect.FromWholeRectangle ? new Vector2(Scene.Random.NextSingle(), Scene.Random.NextSingle()) : new(0.5f);
        return new Particle
        {
            Position = start * Size,
            Speed = new Vector2(MathF.Cos(angle), -MathF.Sin(angle)) * Between(effect.Speed),
            Life = Between(effect.Life),
            Size = Between(effect.Size),
            Turn = Scene.Random.NextSingle() * 360,
            Spin = (Scene.Random.NextSingle() - 0.5f) * 2 * effect.Spin,
            Flip = Scene.Random.NextSingle() * MathF.Tau,
            Colour = effect.Colours[Scene.Random.Next(effect.Colours.Length)],
            Shape = effect.Shapes[Scene.Random.Next(effect.Shapes.Length)],
        };
    }

    private void Step(float seconds)
    {
        owed += perSecond * seconds;
        // The debt is paid even when the array is full, so no backlog bursts out once slots come
        // free.
        for (; owed >= 1; owed--)
            if (count < particles.Length)
                particles[count++] = Make();
        // The power makes drag independent of the frame rate: two steps of half a second at 0.4
        // each keep 0.632, together 0.4.
        var drag = MathF.Pow(effect.Drag, seconds);
        // Runs backwards because a dead particle is overwritten by the last living one, which has
        // then already had its step.
        for (var i = count - 1; i >= 0; i--)
        {
            ref var particle = ref particles[i];
            particle.Age += seconds;
            if (particle.Age >= particle.Life)
            {
                particle = particles[--count];
                continue;
            }
            particle.Speed = particle.Speed * drag + new Vector2(0, effect.Gravity * seconds);
            particle.Position += particle.Speed * seconds;
            particle.Turn += particle.Spin * seconds;
            particle.Flip += 7 * seconds;
        }
        // Also needed in the frame where the last particle dies, to wipe it from the screen.
        Changed();
        if (count == 0 && perSecond <= 0)
            moving?.Stop();
    }

    protected override void OnDraw(SKCanvas canvas, float alpha)
    {
        for (var i = 0; i < count; i++)
        {
            ref var particle = ref particles[i];
            var left = 1 - particle.Age / particle.Life;
            // Full strength until the last quarter of life, then fades linearly to nothing.
            var paint = Scene.Painting.Fill(particle.Colour, alpha * MathF.Min(1, left * 4));
            var state = canvas.Save();
            canvas.Translate(particle.Position.X, particle.Position.Y);
            canvas.RotateDegrees(particle.Turn);
            var half = particle.Size / 2;
            switch (particle.Shape)
            {
                case ParticleShape.Paper:
                    // Paper that tumbles shows its narrow side now and then.
                    canvas.Scale(1, 0.25f + 0.75f * MathF.Abs(MathF.Cos(particle.Flip)));
                    canvas.DrawRoundRect(-half, -half * 0.6f, particle.Size, particle.Size * 0.6f, 3, 3, paint);
                    break;
                case ParticleShape.Star:
                    // The path has a radius of 1, so this scale gives it its size; it shrinks
                    // during the last third of life.
                    canvas.Scale(half * MathF.Min(1, left * 3));
                    canvas.DrawPath(Star, paint);
                    break;
                case ParticleShape.Glow:
                    // Drawn before the halo, because the next Fill recolours this same paint
                    // object.
                    canvas.DrawCircle(0, 0, half * left, paint);
                    canvas.DrawCircle(0, 0, half * left * 1.8f, Scene.Painting.Fill(particle.Colour, alpha * left * 0.25f));
                    break;
                default:
                    canvas.DrawCircle(0, 0, half, paint);
                    break;
            }
            canvas.RestoreToCount(state);
        }
    }

    /// <summary>
    /// Eight points 45 degrees apart, alternating between radius 1 and 0.36, make four tips, the
    /// first pointing up.
    /// </summary>
    private static SKPath MakeStar()
    {
        using var path = new SKPathBuilder();
        for (var i = 0; i < 8; i++)
        {
            var radius = i % 2 == 0 ? 1 : 0.36f;
            var point = new SKPoint(radius * MathF.Sin(i * MathF.PI / 4), -radius * MathF.Cos(i * MathF.PI / 4));
            if (i == 0)
                path.MoveTo(point);
            else
                path.LineTo(point);
        }
        path.Close();
        return path.Detach();
    }
}
