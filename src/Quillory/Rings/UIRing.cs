/*
 * Draws one ring and keeps its state: an empty place is a thin circle in the inactive colour, an
 * earned ring a thick band over a darker copy of itself, with a white arc as the light. SetActive
 * and SetInactive set the colour, which OnDraw reads together with the angle that Animate's tween
 * moves. Animate and Show share one tween field, so starting either ends the other.
 */
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Rings;

/// <summary>One ring, or the empty place for it.</summary>
public sealed class UIRing : Node
{
    private const float ShineStart = 60, ShineEnd = -48;

    private Tween? animation;
    private float shine = ShineStart;
    private bool hasShine;
    private SKColor colour;

    public UIRing() => SetInactive();

    public SKColor InactiveColor { get; set; } = Palette.White.WithAlpha(46);
    public float ShineDuration { get; set; } = 0.45f;
    public SKColor Colour { get => colour; private set { colour = value; Changed(); } }
    /// <summary>
    /// There is no flag of its own for this: the colour is compared with InactiveColor. After a
    /// change of InactiveColor, SetInactive has to run again, or an empty place counts as earned.
    /// </summary>
    public bool IsActive => colour != InactiveColor;

    public void SetInactive() => (Colour, hasShine, shine) = (InactiveColor, false, ShineStart);
    public void SetActive(SKColor colour) => (Colour, hasShine) = (colour, true);

    /// <summary>A light runs over the ring. The caller may put it into a timeline of its own.</summary>
    public Tween Animate()
    {
        animation?.Kill();
        // The reset is a step of the sequence, so a run starts at the resting angle even if the
        // last one was killed halfway.
        return animation = Sequence().Call(() => shine = ShineStart).Append(Life.Tween(() => shine, Shine, ShineEnd, ShineDuration));
    }

    public Tween Show(float delay)
    {
        animation?.Kill();
        return animation = Sequence().Wait(delay).Append(ScaleTo(1, 0.2f));
    }

    private void Shine(float angle)
    {
        shine = angle;
        Changed();
    }

    protected override void OnDraw(SKCanvas canvas, float alpha)
    {
        var side = MathF.Min(Width, Height);
        var (x, y, width) = (Width / 2, Height / 2, side * 0.22f);
        // A stroke lies half outside its circle. With a side of 100 the width is 22 and the radius
        // 39, so the band ends at 39 + 11 = 50, just inside the node.
        var radius = (side - width) / 2;
        if (!IsActive)
        {
            canvas.DrawCircle(x, y, radius, Scene.Painting.Stroke(colour, width * 0.6f, alpha));
            return;
        }
        canvas.DrawCircle(x, y + width * 0.18f, radius, Scene.Painting.Stroke(colour.Towards(Palette.Midnight, 0.45f), width, alpha));
        canvas.DrawCircle(x, y, radius, Scene.Painting.Stroke(colour, width, alpha));
        if (!hasShine)
            return;
        // The light rests at the upper left and comes round with the animation.
        var around = new SKRect(x - radius, y - radius, x + radius, y + radius);
        var paint = Scene.Painting.Stroke(Palette.White.WithAlpha(190), width * 0.34f, alpha);
        paint.StrokeCap = SKStrokeCap.Round;
        // As shine goes from 60 to -48, the start goes from 195 to 195 + 108 * 360 / 108 = 555
        // degrees: one full turn, ending where it began.
        canvas.DrawArc(around, 195 + (ShineStart - shine) * 360 / (ShineStart - ShineEnd), 50, false, paint);
        // The paint comes from Scene.Painting, so the round cap is taken off again before another
        // stroke can get it.
        paint.StrokeCap = SKStrokeCap.Butt;
    }
}
