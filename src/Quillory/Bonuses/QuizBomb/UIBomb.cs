/*
 * Draws a bomb with fuse, face and countdown, and moves it frame by frame. FuseLeft sets how much
 * rope is drawn, Heat adds red and trembling, and Fear widens the eyes and brings sweat; Burn
 * tweens all three together. Live starts Step, which turns these values into shift, scale, gaze
 * and blinks until Rest stops it. Step overwrites Shift and Scale on each frame, so while the bomb
 * lives, movement from outside belongs on its parent node.
 */
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Bonuses;

/// <summary>A round bomb that would rather not: it looks about, and sweats when its fuse burns.</summary>
public sealed class UIBomb : Node
{
    private static readonly SKColor Body = new(0x3B, 0x2A, 0x86), BodyDark = new(0x17, 0x0E, 0x42), Hot = new(0xFF, 0x52, 0x4A), Rope = new(0xE8, 0xD2, 0xA6);

    /// <summary>
    /// The rope is stored as pieces of equal length, so a share becomes an index by multiplying:
    /// half the fuse ends at point 24.
    /// </summary>
    private const int FuseParts = 48;

    private readonly Particles sparks;
    private readonly SKPaint shading = new() { IsAntialias = true };
    /// <summary>
    /// One point more than there are pieces: the first lies at the cap, the last is the loose end.
    /// </summary>
    private readonly SKPoint[] fuse = new SKPoint[FuseParts + 1];
    private bool isPrepared;
    private EachFrame? living;
    private float time, fuseLeft = 1, heat, fear, blink;
    private SKPoint look, lookTo;

    public UIBomb()
    {
        this.Size(780, 900);
        sparks = Add(new Particles(new ParticleEffect
        {
            Shapes = [ParticleShape.Glow, ParticleShape.Star], Colours = [new(0xFF, 0xF0, 0xB8), new(0xFF, 0xC2, 0x4D), new(0xFF, 0x8A, 0x4D)],
            Size = (10, 30), Speed = (90, 420), Life = (0.2f, 0.55f), Spread = 180, Gravity = 500,
        }, 120).Size(2, 2).CentredAt(0, 1));
        countdown = Add(new Text(Fonts.Title with { Size = 200 }, "?") { Wraps = false }.Size(340, 220).CentredAt(0.5f, 0, 0, 180));
    }

    public Text countdown { get; }

    /// <summary>Part of the fuse that hasn't burnt yet.</summary>
    public float FuseLeft { get => fuseLeft; set => Set(ref fuseLeft, Math.Clamp(value, 0, 1)); }

    /// <summary>0 cool, 1 about to burst.</summary>
    public float Heat { get => heat; set => Set(ref heat, value); }

    /// <summary>0 curious, 1 terrified.</summary>
    public float Fear { get => fear; set => Set(ref fear, value); }

    protected override float DrawOutset => 90;

    private float Radius => Width * 0.43f;
    /// <summary>
    /// Leaves 20 units below the body, where the shadow shows. At 780 by 900 the radius is 335.4
    /// and the middle lies at (390, 544.6).
    /// </summary>
    private SKPoint Middle => new(Width / 2, Height - Radius - 20);

    /// <summary>
    /// Doesn't stop a running Burn, which would change the values again; whoever holds that tween
    /// has to kill it first.
    /// </summary>
    public void Reset()
    {
        (FuseLeft, Heat, Fear, Scale, Rotation, countdown.Value) = (1, 0, 0, new(1), 0, "?");
        Extinguish();
    }

    public void Live()
    {
        // Calling this again is harmless to the pace: a second step beside the first would make
        // time run twice as fast.
        if (living is not { IsRunning: true })
            living = Life.EachFrame(Step);
    }

    public void Rest() => living?.Stop();

    public void Light() => sparks.Stream(90);
    public void Extinguish() => sparks.StopAndClear();

    /// <summary>The fuse burns on, and the bomb likes it less and less.</summary>
    public Tween Burn(float to, float seconds) =>
        Sequence().Append(Life.Tween(() => FuseLeft, value => FuseLeft = value, to, seconds).Ease(Ease.Linear))
            .Join(Life.Tween(() => Heat, value => Heat = value, (1 - to) * 0.85f, seconds)).Join(Life.Tween(() => Fear, value => Fear = value, MathF.Min(1, 1.25f - to), seconds * 0.4f));

    /// <summary>
    /// Calls Changed with each write, so that a value moved by a tween is reported even while Step
    /// isn't running.
    /// </summary>
    private void Set(ref float field, float value)
    {
        field = value;
        Changed();
    }

    private void Step(float seconds)
    {
        time += seconds;
        // Eyes jump from one thing to the next; every few seconds it blinks.
        var glance = (int)(time / (1.1f - 0.75f * fear));
        // The sines turn the number of the glance into a direction that seems random but needs no
        // stored state. A calm bomb moves on every 1.1 seconds, a terrified one every 0.35.
        lookTo = new(MathF.Sin(glance * 2.4f), 0.7f * MathF.Sin(glance * 4.1f + 1));
        // Covers part of the way to the target, about 27% in a frame of 1/60 second. The limit of
        // 1 keeps a long frame from overshooting.
        var near = MathF.Min(1, seconds * 16);
        look = new(look.X + (lookTo.X - look.X) * near, look.Y + (lookTo.Y - look.Y) * near);
        // The eyes shut for 0.13 seconds in every 2.9, and from a fear of 0.6 on they stay open.
        blink = time % 2.9f < 0.13f && fear < 0.6f ? 1 : 0;
        // The square keeps the trembling small at first: heat 0.5 gives 3.75 units, heat 1 gives
        // 15.
        var shake = heat * heat * 15;
        Shift = new(MathF.Sin(time * 71) * shake, MathF.Sin(time * 57 + 1) * shake * 0.7f);
        // One side grows while the other shrinks, so breathing squashes the bomb instead of
        // resizing it. Heat swells both by up to 10%.
        var breath = MathF.Sin(time * (2.6f + 9 * heat)) * (0.012f + 0.02f * heat);
        Scale = new(1 + breath + 0.1f * heat, 1 - breath + 0.1f * heat);
        // The sparks hang from the top left corner and count upwards, while the canvas counts
        // downwards, hence the changed sign of Y.
        var tip = Tip();
        (sparks.X, sparks.Y) = (tip.X, -tip.Y);
        Changed();
    }

    private SKPoint Tip()
    {
        Prepare();
        // Splits the share into a point and the way to the next: 0.7 of 48 is 33.6, so the tip
        // lies 60% of the way from point 33 to 34. A whole fuse gives 48, where Min keeps the
        // neighbour inside the array.
        var (whole, part) = ((int)(fuseLeft * FuseParts), fuseLeft * FuseParts % 1);
        var (from, to) = (fuse[whole], fuse[Math.Min(whole + 1, FuseParts)]);
        return new(from.X + (to.X - from.X) * part, from.Y + (to.Y - from.Y) * part);
    }

    private void Prepare()
    {
        // Both Step and OnDraw come through here, as either may be first. The work is done once
        // with the size of that moment, so the size has to be set before.
        if (isPrepared)
            return;
        isPrepared = true;
        var (middle, radius) = (Middle, Radius);
        using var path = new SKPathBuilder();
        // The first curve rises from the cap and bends over to the right, the second dips and
        // swings up to the loose end.
        path.MoveTo(middle.X + radius * 0.42f, middle.Y - radius * 1.06f);
        path.CubicTo(middle.X + radius * 0.55f, middle.Y - radius * 1.5f, middle.X + radius * 0.9f, middle.Y - radius * 1.62f, middle.X + radius * 0.98f, middle.Y - radius * 1.22f);
        path.CubicTo(middle.X + radius * 1.02f, middle.Y - radius * 1.02f, middle.X + radius * 1.16f, middle.Y - radius * 1.05f, middle.X + radius * 1.2f, middle.Y - radius * 1.2f);
        using var line = path.Detach();
        using var measure = new SKPathMeasure(line);
        // Steps evenly along the measured length and not along the curves' parameter, so the fuse
        // burns at an even pace.
        for (var i = 0; i <= FuseParts; i++)
            fuse[i] = measure.GetPosition(measure.Length * i / FuseParts);
        shading.Shader = SKShader.CreateRadialGradient(new(middle.X - radius * 0.4f, middle.Y - radius * 0.5f), radius * 1.7f, [new(0x6E, 0x55, 0xD8), Body, BodyDark], [0, 0.42f, 1], SKShaderTileMode.Clamp);
    }

    protected override void OnDraw(SKCanvas canvas, float alpha)
    {
        Prepare();
        var (middle, radius) = (Middle, Radius);
        // The order runs from back to front: the body is drawn over the cap and hides its lower
        // edge, and the face comes last.
        canvas.DrawOval(middle.X, Height - 14, radius * 0.85f, 34, Scene.Painting.Fill(Palette.Shadow, alpha));
        DrawFuse(canvas, alpha);
        DrawCap(canvas, middle, radius, alpha);
        // The shader supplies the colours, so only the alpha of this white has an effect.
        shading.Color = SKColors.White.WithAlpha((byte)(255 * alpha));
        canvas.DrawCircle(middle, radius, shading);
        // The red throbs between 35% and 75% opacity, multiplied by heat.
        if (heat > 0)
            canvas.DrawCircle(middle, radius, Scene.Painting.Fill(Hot, alpha * heat * (0.55f + 0.2f * MathF.Sin(time * 22))));
        canvas.DrawOval(middle.X - radius * 0.52f, middle.Y - radius * 0.62f, radius * 0.2f, radius * 0.12f, Scene.Painting.Fill(new(255, 255, 255, 110), alpha));
        DrawFace(canvas, middle, radius, alpha);
    }

    private void DrawFuse(SKCanvas canvas, float alpha)
    {
        // Without this, the round ends of the stroke would leave a dot at the cap once the fuse
        // has burnt down.
        if (fuseLeft <= 0)
            return;
        // The darker rope is 26 wide and the lighter one 16, which leaves a rim of 5 units on both
        // sides.
        DrawRope(canvas, Scene.Painting.Stroke(new(0x8A, 0x6A, 0x45), 26, alpha));
        DrawRope(canvas, Scene.Painting.Stroke(Rope, 16, alpha));
    }

    private void DrawRope(SKCanvas canvas, SKPaint paint)
    {
        // Round ends close the gaps where short lines meet at an angle. The setting is put back
        // below, so the paint is left with plain ends for its next use.
        paint.StrokeCap = SKStrokeCap.Round;
        var whole = (int)(fuseLeft * FuseParts);
        for (var i = 0; i < whole; i++)
            canvas.DrawLine(fuse[i], fuse[i + 1], paint);
        // The last piece stops at the tip where the sparks sit, so the rope shortens smoothly and
        // not piece by piece.
        canvas.DrawLine(fuse[whole], Tip(), paint);
        paint.StrokeCap = SKStrokeCap.Butt;
    }

    private void DrawCap(SKCanvas canvas, SKPoint middle, float radius, float alpha)
    {
        var state = canvas.Save();
        // The cap is laid out upright above the middle; turning it about the middle brings it to
        // the right, under the start of the fuse.
        canvas.RotateDegrees(23, middle.X, middle.Y);
        canvas.DrawRoundRect(middle.X - radius * 0.27f, middle.Y - radius * 1.16f, radius * 0.54f, radius * 0.36f, 20, 20, Scene.Painting.Fill(new(0x7A, 0x62, 0xD0), alpha));
        canvas.DrawRoundRect(middle.X - radius * 0.27f, middle.Y - radius * 1.16f, radius * 0.2f, radius * 0.3f, 20, 20, Scene.Painting.Fill(new(0xA4, 0x8E, 0xF0), alpha));
        canvas.RestoreToCount(state);
    }

    private void DrawFace(SKCanvas canvas, SKPoint middle, float radius, float alpha)
    {
        var (wide, high) = (radius * (0.2f + 0.03f * fear), radius * (0.25f + 0.06f * fear));
        var top = middle.Y - radius * 0.2f;
        // Takes -1 for the left eye and 1 for the right, which also mirrors the brows.
        for (var side = -1; side <= 1; side += 2)
        {
            var x = middle.X + side * radius * 0.31f;
            if (blink > 0)
            {
                var lid = Scene.Painting.Stroke(Palette.White, 12, alpha);
                lid.StrokeCap = SKStrokeCap.Round;
                canvas.DrawLine(x - wide * 0.8f, top, x + wide * 0.8f, top, lid);
                lid.StrokeCap = SKStrokeCap.Butt;
            }
            else
            {
                canvas.DrawOval(x, top, wide, high, Scene.Painting.Fill(SKColors.White, alpha));
                // Pupils shrink from 0.115 to 0.06 of the radius while the eyes grow. In a calm
                // bomb a full sideways look reaches 0.08 + 0.115 = 0.195, just inside the white's
                // 0.2.
                var pupil = radius * (0.115f - 0.055f * fear);
                canvas.DrawCircle(x + look.X * wide * 0.4f, top + look.Y * high * 0.4f, pupil, Scene.Painting.Fill(Palette.Ink, alpha));
                canvas.DrawCircle(x + look.X * wide * 0.4f - pupil * 0.3f, top + look.Y * high * 0.4f - pupil * 0.35f, pupil * 0.3f, Scene.Painting.Fill(SKColors.White, alpha));
            }
            // Brows go up in the middle when it worries.
            var brow = Scene.Painting.Stroke(BodyDark, 15, alpha);
            brow.StrokeCap = SKStrokeCap.Round;
            var (inner, outer) = (x - side * wide * 0.7f, x + side * wide * 0.8f);
            var over = top - high - 24;
            // Without fear the inner end lies 6 units lower than the outer one; at full fear it is
            // 38 units higher.
            canvas.DrawLine(inner, over - 26 * fear, outer, over + 18 * fear - 6, brow);
            brow.StrokeCap = SKStrokeCap.Butt;
        }
        var sweat = fear - 0.3f;
        if (sweat <= 0)
            return;
        // Runs from 0 to 1 in about 1.1 seconds, and the drop fades as it falls.
        var fall = time * 0.9f % 1;
        canvas.DrawOval(middle.X + radius * 0.72f, middle.Y - radius * (0.45f - 0.5f * fall), 13, 20, Scene.Painting.Fill(new(0x9E, 0xDC, 0xFF), alpha * sweat * (1 - fall)));
    }

    protected override void OnDestroyed()
    {
        // The shader exists only after Prepare has run, so a bomb that was never drawn or stepped
        // has none.
        shading.Shader?.Dispose();
        shading.Dispose();
    }
}
