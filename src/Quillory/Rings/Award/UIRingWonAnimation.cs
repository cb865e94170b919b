/*
 * Marks a new ring with sparks and a widening circle while the ring itself swells and settles.
 * UIRingsWonAnimation lays one such burst on each ring of a row and picks by count which one
 * plays. The animator drives the circle through Spread, which OnDraw reads, and Hide puts
 * everything back to rest.
 */
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Rings;

/// <summary>The burst in which a new ring takes its place.</summary>
public sealed class UIRingWonAnimation : Node
{
    private static readonly ParticleEffect Sparks = new()
    {
        Shapes = [ParticleShape.Star, ParticleShape.Glow], Colours = [Palette.White, new(0xFF, 0xE9, 0xA8), Palette.AccentLight],
        Size = (10, 26), Speed = (120, 420), Life = (0.4f, 0.9f), Spread = 180, Gravity = 300, Drag = 0.1f,
    };

    private readonly Animator animator;
    private readonly Particles particles;
    private readonly Node ring;
    /// <summary>
    /// How far the circle has spread, from 0 to 1. At 1 nothing is drawn, so a new burst is
    /// invisible.
    /// </summary>
    private float way = 1;

    /// <param name="ring">The place of the new ring.</param>
    public UIRingWonAnimation(Node ring)
    {
        this.ring = ring;
        TakesTaps = false;
        particles = Add(new Particles(Sparks, 40));
        // Sparks fly at the start and the circle spreads for 0.6 seconds. Meanwhile the ring grows
        // to 1.45 in 0.12 seconds and is back at 1 after 0.57.
        animator = new Animator(this)
        {
            {
                "Animate",
                () => Sequence().Call(() => particles.Burst(30))
                    .Append(Life.Tween(() => 0, Spread, 1, 0.6f).Ease(Ease.OutCubic))
                    .Insert(0, ring.ScaleTo(1.45f, 0.12f)).Insert(0.12f, ring.ScaleTo(1, 0.45f).Ease(Ease.OutBack))
            },
        };
        animator.IsEnabled = false;
    }

    public void Play()
    {
        animator.IsEnabled = true;
        animator.Play("Animate");
    }

    /// <summary>
    /// Can come in the middle of the burst, so the ring's scale and the circle are set to their end
    /// values by hand.
    /// </summary>
    public void Hide()
    {
        animator.IsEnabled = false;
        particles.StopAndClear();
        ring.Scale = System.Numerics.Vector2.One;
        Spread(1);
    }

    private void Spread(float part)
    {
        way = part;
        Changed();
    }

    protected override void OnDraw(SKCanvas canvas, float alpha)
    {
        if (way < 1)
            canvas.DrawCircle(Width / 2, Height / 2, Width * (0.4f + way), Scene.Painting.Stroke(Palette.White, Width * 0.16f * (1 - way), alpha * (1 - way)));
    }
}

/// <summary>One burst for each place of a row of rings.</summary>
public sealed class UIRingsWonAnimation
{
    private readonly UIRingWonAnimation[] rings;

    /// <summary>
    /// Each burst is a child of the ring that it scales, in the order of the row.
    /// </summary>
    public UIRingsWonAnimation(UIRings row) => rings = [.. row.Rings.Select(ring => ring.Add(new UIRingWonAnimation(ring)))];

    /// <param name="index">Counts from 1: how many rings the side has now.</param>
    public void Play(int index)
    {
        // A count of 1 plays rings[0]. Zero or a count beyond the row plays nothing.
        if (index > 0 && index <= rings.Length)
            rings[index - 1].Play();
    }

    public void Hide() => Array.ForEach(rings, ring => ring.Hide());
}
