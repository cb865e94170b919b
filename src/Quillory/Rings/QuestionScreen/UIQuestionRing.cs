/*
 * Draws the ring in the colour of the one played for, with a glow around it and a band of light
 * that crosses it. RingAnimation moves Shine and Glow through tweens; each change goes through
 * Set, which calls Changed, and OnDraw works from the current values. Init puts both back to rest,
 * where the band isn't drawn.
 */
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Rings;

/// <summary>The ring that is played for.</summary>
public sealed class UIQuestionRing : Node
{
    /// <summary>
    /// Away is both where the band rests and the limit from which OnDraw leaves it out.
    /// </summary>
    private const float Away = 250, Dim = 0.4f;

    private Tween? ringSequence;
    private float shine = -Away, glow = Dim;

    public SKColor Colour { get; private set => Set(ref field, value); }

    /// <summary>Where the band of light stands: it crosses the ring between -250 and 250.</summary>
    private float Shine { get => shine; set => Set(ref shine, value); }

    private float Glow { get => glow; set => Set(ref glow, value); }

    /// <param name="ring">One of the names of the rings.</param>
    public void SetColor(string? ring) => Colour = ring switch
    {
        Constants.RING_RED => Constants.RING_COLOR_RED.ToColour(),
        Constants.RING_GREEN => Constants.RING_COLOR_GREEN.ToColour(),
        Constants.RING_YELLOW => Constants.RING_COLOR_YELLOW.ToColour(),
        Constants.RING_BLUE => Constants.RING_COLOR_BLUE.ToColour(),
        Constants.RING_ORANGE => Constants.RING_COLOR_ORANGE.ToColour(),
        _ => Constants.RING_COLOR_PURPLE.ToColour(),
    };

    public void Init() => (Shine, Glow) = (-Away, Dim);

    public void RingAnimation()
    {
        // An earlier sequence would go on writing the same Shine and Glow.
        KillAnimation();
        Init();
        // The band reaches the middle at 1 s and rests there until 1.2 s, while the glow peaks;
        // both are done at 2.2 s, and the wait makes a round 3.2 s.
        ringSequence = Sequence()
            .Insert(0, MoveShine(0, 1))
            .Insert(0.7f, FadeGlow(1, 0.5f))
            .Insert(1.2f, MoveShine(Away, 1)).Insert(1.2f, FadeGlow(Dim, 1))
            .Wait(1)
            .Loop(-1);

        Tween MoveShine(float to, float seconds) => Life.Tween(() => Shine, value => Shine = value, to, seconds).Ease(Ease.Linear);
        Tween FadeGlow(float to, float seconds) => Life.Tween(() => Glow, value => Glow = value, to, seconds);
    }

    public void KillAnimation() => ringSequence?.Kill();

    private void Set<T>(ref T field, T value)
    {
        field = value;
        Changed();
    }

    protected override void OnDraw(SKCanvas canvas, float alpha)
    {
        var side = MathF.Min(Width, Height);
        var (x, y, width) = (Width / 2, Height / 2, side * 0.2f);
        // For a side of 100 the stroke is 20 wide and the radius 33, so the ring lies between 23
        // and 43 from the centre.
        var radius = (side * 0.86f - width) / 2;
        for (var i = 1; i <= 3; i++)
            canvas.DrawCircle(x, y, radius, Scene.Painting.Stroke(Colour.WithAlpha(46), width + side * 0.05f * i, alpha * glow));
        canvas.DrawCircle(x, y + width * 0.16f, radius, Scene.Painting.Stroke(Colour.Towards(Palette.Midnight, 0.45f), width, alpha));
        canvas.DrawCircle(x, y, radius, Scene.Painting.Stroke(Colour, width, alpha));
        canvas.DrawCircle(x, y, radius - width * 0.22f, Scene.Painting.Stroke(Palette.White.WithAlpha(70), width * 0.1f, alpha));
        if (MathF.Abs(shine) >= Away)
            return;
        var state = canvas.Save();
        canvas.Translate(x, y);
        canvas.RotateDegrees(24);
        // For a side of 100 this runs from -60 to 60 with a band 14 wide, so it starts and ends
        // clear of the ring.
        var middle = shine / Away * side * 0.6f;
        canvas.ClipRect(new SKRect(middle - side * 0.07f, -side, middle + side * 0.07f, side), SKClipOperation.Intersect, antialias: true);
        canvas.DrawCircle(0, 0, radius, Scene.Painting.Stroke(Palette.White.WithAlpha(170), width, alpha));
        canvas.RestoreToCount(state);
    }
}
