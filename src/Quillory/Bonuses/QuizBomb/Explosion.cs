/*
 * Shows the explosion of a lost bomb: a flash, a shock wave, fire and smoke, then a pair of
 * blinking eyes. The constructor builds the parts and calls Reset, which makes them invisible and
 * empties the particles. Bang returns a single sequence that fires everything and also shakes a
 * node chosen by the caller. It leaves the eyes visible at its end, so Reset has to run before the
 * next showing.
 */
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Bonuses;

/// <summary>A bang with smoke, and two eyes that can't believe it.</summary>
public sealed class Explosion : Node
{
    private readonly Box flash;
    private readonly Particles fire, smoke;
    private readonly Wave wave;
    private readonly SootyEyes eyes;

    public Explosion()
    {
        // The node stays in the tree during the whole game, merely transparent, and must let taps
        // through to the bomb.
        TakesTaps = false;
        wave = Add(new Wave().Size(600, 600));
        smoke = Add(new Particles(new ParticleEffect
        {
            Shapes = [ParticleShape.Disc], Colours = [new(0x4B, 0x3C, 0x8C), new(0x35, 0x27, 0x70), new(0x6B, 0x5A, 0xAE), new(0x26, 0x1A, 0x58)],
            Size = (120, 330), Speed = (200, 1150), Life = (1.1f, 2.6f), Spread = 180, Gravity = -130, Drag = 0.035f,
        }, 90).Size(120, 120));
        fire = Add(new Particles(new ParticleEffect
        {
            Shapes = [ParticleShape.Glow, ParticleShape.Star], Colours = [new(0xFF, 0xF3, 0xC4), new(0xFF, 0xB8, 0x47), new(0xFF, 0x6E, 0x4A)],
            Size = (30, 120), Speed = (500, 2300), Life = (0.35f, 1), Spread = 180, Gravity = 900, Drag = 0.12f,
        }, 120).Size(40, 40));
        eyes = Add(new SootyEyes().Size(420, 190));
        flash = Add(new Box { Colour = new(0xFF, 0xF6, 0xDC) }.Fill(-800, -800, -800, -800));
        Reset();
    }

    public void Reset()
    {
        (flash.Alpha, eyes.Alpha, wave.Alpha) = (0, 0, 0);
        smoke.StopAndClear();
        fire.StopAndClear();
    }

    /// <param name="shaken">What stands around it.</param>
    public Sequence Bang(Node shaken) => Sequence()
        .Call(() =>
        {
            (flash.Alpha, wave.Alpha, wave.Scale) = (1, 1, new(0.3f));
            smoke.Burst(70);
            fire.Burst(110);
        })
        .Append(flash.FadeTo(0, 0.45f)).Join(wave.ScaleTo(5, 0.7f).Ease(Ease.OutCubic)).Join(wave.FadeTo(0, 0.6f)).Join(Shake(shaken))
        .CallAt(0.9f, () => eyes.Scale = new(1, 0.1f))
        .Insert(0.9f, eyes.FadeTo(1, 0.15f))
        .Insert(1.1f, Open(1)).Insert(1.7f, Open(0.08f)).Insert(1.82f, Open(1)).Insert(2f, Open(0.08f)).Insert(2.12f, Open(1));

    /// <summary>
    /// Scales only the height, so the eyes open and shut like lids. Bang uses it at 1.1 seconds to
    /// open them from 0.1 to 1, and then for two blinks down to 0.08.
    /// </summary>
    private Tween Open(float part) => eyes.ScaleTo(new System.Numerics.Vector2(1, part), 0.1f);

    private Tween Shake(Node shaken)
    {
        // Runs from 1 to 0, and its square damps the swing: at 0.5 only a quarter of the 46 and 34
        // units is left, and at 0 the shift is exactly zero. A shift the node had before is
        // overwritten and not restored.
        var left = 1f;
        return Life.Tween(() => left, value =>
        {
            left = value;
            shaken.Shift = new(MathF.Sin(value * 61) * 46 * value * value, MathF.Cos(value * 47) * 34 * value * value);
        }, 0, 0.8f).Ease(Ease.Linear);
    }

    private sealed class Wave : Node
    {
        /// <summary>
        /// The stroke is centred on the oval's edge, so up to 7.5 units of it lie outside the
        /// node's bounds.
        /// </summary>
        protected override float DrawOutset => 40;
        /// <summary>
        /// The ring thins as it fades: 15 units at full alpha, 8 at half.
        /// </summary>
        protected override void OnDraw(SKCanvas canvas, float alpha) =>
            canvas.DrawOval(new SKRect(0, 0, Width, Height), Scene.Painting.Stroke(new(0xFF, 0xE2, 0xA0), 14 * alpha + 1, alpha * 0.8f));
    }

    private sealed class SootyEyes : Node
    {
        protected override void OnDraw(SKCanvas canvas, float alpha)
        {
            for (var side = 0; side < 2; side++)
            {
                // Gives 27% and 73% of the width, mirrored about the middle. The pupils are both
                // moved by the same 8 and 10 units, so the eyes look the same way.
                var x = Width * (0.27f + 0.46f * side);
                canvas.DrawOval(x, Height / 2, 78, 88, Scene.Painting.Fill(SKColors.White, alpha));
                canvas.DrawCircle(x + 8, Height / 2 + 10, 22, Scene.Painting.Fill(Palette.Ink, alpha));
            }
        }
    }
}
