/*
 * Draws the time as a rope whose burnt part is FillAmount, with sparks at the burning end. Burn
 * runs a tween from a given part to the full length, while Stop, Reset and BurnUp end that tween
 * and leave the rope as it is, whole or gone. Each change of FillAmount also moves the sparks and
 * calls for a new drawing.
 */
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using SkiaSharp;

namespace Quillory.Bonuses;

/// <summary>The time as a rope that burns from the left.</summary>
public sealed class BurningRope : Node
{
    private const float Twist = 34;
    private static readonly SKColor Hemp = new(0xE8, 0xC4, 0x8A), Shade = new(0xA8, 0x78, 0x40), Ash = new(0x4A, 0x36, 0x9E), Ember = new(0xFF, 0xB0, 0x20);

    private readonly Particles sparks;
    private Tween? burning;

    public BurningRope()
    {
        TakesTaps = false;
        sparks = Add(new Particles(new ParticleEffect
        {
            Shapes = [ParticleShape.Glow], Colours = [Ember, new(0xFF, 0xE0, 0x90), new(0xFF, 0x8A, 0x4A)], Size = (8, 26), Speed = (60, 300), Life = (0.2f, 0.55f), Spread = 80, Gravity = 300,
        }, 60).Size(2, 2).At(0, 0.5f));
    }

    /// <summary>The burnt part, 0 to 1.</summary>
    public float FillAmount
    {
        get;
        private set
        {
            // Progress from the host may be a little over 1; clamping keeps the sparks on the
            // rope.
            field = Math.Clamp(value, 0, 1);
            sparks.X = field * Width;
            Changed();
        }
    }

    /// <summary>Burns on to the end.</summary>
    public void Burn(float from, float seconds)
    {
        // Two tweens at once would both write FillAmount, and the end would jump back and forth.
        burning?.Kill();
        FillAmount = from;
        sparks.Stream(50);
        burning = Life.Tween(() => FillAmount, value => FillAmount = value, 1, seconds).Ease(Ease.Linear).OnComplete(sparks.Stop);
    }

    /// <summary>Goes out where it is.</summary>
    public void Stop()
    {
        burning?.Kill();
        sparks.Stop();
    }

    public void Reset()
    {
        // Comes first, or the running tween would overwrite the zero at its next step.
        Stop();
        FillAmount = 0;
    }

    public void BurnUp()
    {
        Stop();
        FillAmount = 1;
    }

    /// <summary>
    /// Room for the ember, whose radius of 17 reaches past the left edge when nothing is burnt.
    /// </summary>
    protected override float DrawOutset => 20;

    protected override void OnDraw(SKCanvas canvas, float alpha)
    {
        var (middle, burnt) = (Height / 2, FillAmount * Width);
        // The ash lies under the full length and shows where the rope is clipped away.
        canvas.DrawRoundRect(0, middle - 3, Width, 6, 3, 3, Scene.Painting.Fill(Ash, alpha));
        if (burnt >= Width)
            return;
        var state = canvas.Save();
        canvas.ClipRect(new SKRect(burnt, 0, Width, Height));
        canvas.DrawRoundRect(0, middle - 15, Width, 30, 15, 15, Scene.Painting.Fill(Shade, alpha));
        // The strands stay where they are while the end comes nearer.
        for (var x = MathF.Floor(burnt / Twist) * Twist; x < Width - Twist / 2; x += Twist)
        {
            // Strands start at whole multiples of Twist: with 100 burnt the first is at 68, and
            // the clip cuts it at 100. Starting at the burnt end itself would make them slide
            // along.
            var strand = canvas.Save();
            canvas.Translate(x + Twist / 2, middle);
            canvas.RotateDegrees(-28);
            canvas.DrawOval(0, 0, 19, 10, Scene.Painting.Fill(Hemp, alpha));
            canvas.RestoreToCount(strand);
        }
        // The clip must go before the ember is drawn, or its left half would be cut off.
        canvas.RestoreToCount(state);
        canvas.DrawCircle(burnt, middle, 17, Scene.Painting.Fill(Ember, alpha * 0.5f));
        canvas.DrawCircle(burnt, middle, 9, Scene.Painting.Fill(SKColors.White, alpha));
    }
}
