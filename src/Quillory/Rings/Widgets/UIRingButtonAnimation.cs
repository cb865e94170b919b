/*
 * Plays the way from a tapped ring button into its question. Animate puts a ColourfulRing in place
 * of the button's picture and runs one sequence that turns it, moves it to the middle of the layer
 * and enlarges it; on devices reported as weak, UICategoryButtonAnimation does the work instead.
 * The ring draws itself from its Angle alone, and the sequence changes that. Init has to run
 * before the button is used again, since Animate leaves its picture hidden.
 */
using System.Numerics;
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Questions;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Rings;

/// <summary>The ring on the button lights up in all colours, turns, and the screen goes through it. Devices that are not strong let the button fly as any other.</summary>
/// <inheritdoc cref="UICategoryButtonAnimation"/>
public sealed class UIRingButtonAnimation(TurnKey button, Node layer)
{
    private const float QuarterTurn = 0.25f, Through = 40;

    private readonly UICategoryButtonAnimation categoryButtonAnimation = new(button, layer);
    private Sequence? sequence;
    private ColourfulRing? particle;

    /// <summary>Puts the button back.</summary>
    public void Init(string tag)
    {
        KillAnimation();
        categoryButtonAnimation.Init(tag);
        // KillAnimation removes the ring but doesn't bring back the picture that Animate hid for
        // it.
        button.Picture.Alpha = 1;
    }

    public void Animate(Action onComplete)
    {
        KillAnimation();
        // Only a model that says the device isn't strong leads to the plain flight. If the scene
        // has no such model, the ring is played.
        if (button.Scene.Find<DeviceCapabilitiesModel>() is { IsStrongDevice: false })
        {
            categoryButtonAnimation.Animate(onComplete);
            return;
        }
        button.MoveUnder(layer);
        // The ring is placed by means of the picture and then moved to the layer, so that it
        // doesn't vanish with the picture or fade with the button.
        var ring = particle = button.Picture.Add(new ColourfulRing().Size(ColourfulRing.FullSize, ColourfulRing.FullSize).CentredAt(0.5f, 0.5f));
        ring.MoveUnder(layer);
        // It starts as wide as the picture: a picture of 130 gives a scale of 0.5.
        ring.Scale = new(button.Picture.Width / ColourfulRing.FullSize);
        button.Picture.Alpha = 0;
        // The first half turn ends at 0.5 seconds. There the fade, the second half turn, the move
        // and the growth begin together; the growth lasts longest, so the callback comes at 2.0
        // seconds.
        sequence = ring.Sequence()
            .Insert(0, Turn(180, 2 * QuarterTurn))
            .Insert(0.5f, button.FadeTo(0, 0.3f))
            .Insert(0.5f, Turn(360, 1.2f)).Insert(0.5f, ring.MoveTo(layer.Size / 2, 1.2f))
            .Insert(0.5f, ring.ScaleTo(Through, 1.5f).Ease(Ease.InCubic))
            .Call(() =>
            {
                // The ring is cleared first, so onComplete already finds the field empty.
                ClearRing();
                onComplete();
            });

        Tween Turn(float to, float seconds) => ring.Life.Tween(() => ring.Angle, angle => ring.Angle = angle, to, seconds).Ease(Ease.Linear);
    }

    public void ClearRing()
    {
        particle?.Destroy();
        particle = null;
    }

    public void KillAnimation()
    {
        sequence?.Kill();
        categoryButtonAnimation.Kill();
        ClearRing();
    }

    /// <summary>At first it looks like the picture on the button. Its other side has all colours.</summary>
    private sealed class ColourfulRing : Node
    {
        /// <summary>Large enough for the whole screen to go through in the end.</summary>
        public const float FullSize = 260;

        private static readonly SKColor Rim = new(0xD9, 0xC4, 0xFF);

        /// <summary>
        /// Kept for the life of the node and set anew for each drawing, so that no native shapes
        /// are made per frame. OnDestroyed frees them.
        /// </summary>
        private readonly SKRoundRect body = new(), hole = new();

        /// <summary>Degrees about the upright axis.</summary>
        public float Angle { get; set { field = value; Changed(); } }

        protected override void OnDraw(SKCanvas canvas, float alpha)
        {
            // The picture's own measures.
            const float PictureSize = 256, Outer = 108, Inner = 50, ShineRadius = 64, ShineWidth = 15, HalfDepth = 15;
            var (sine, cosine) = MathF.SinCos(Angle * MathF.PI / 180);
            var narrow = MathF.Abs(cosine);
            // How far the visible face is shifted sideways from the middle. At 60 degrees it is
            // about 13, at 120 about -13: past 90 degrees the other face is the near one, and the
            // sign follows the cosine.
            var front = MathF.CopySign(HalfDepth, cosine) * sine;
            canvas.Save();
            canvas.Translate(Width / 2, Height / 2);
            canvas.Scale(Width / PictureSize);

            // Its thickness: what both sides and the way between them cover.
            var rim = Scene.Painting.Fill(Rim, alpha);
            // Covers the ovals of both faces and the stretch between them. At 60 degrees half its
            // width is 108 * 0.5 + 13 = 67.
            body.SetRect(Oval(0, Outer, MathF.Abs(front)), Outer * narrow, Outer);
            // The body is drawn once without each face's hole, so only where both holes overlap
            // can one see through. The rest of the opening shows the inner wall.
            foreach (var side in (ReadOnlySpan<float>)[front, -front])
            {
                hole.SetOval(Oval(side, Inner));
                canvas.DrawRoundRectDifference(body, hole, rim);
            }

            canvas.Translate(front, 0);
            // Edge-on the width would be 0, and a matrix scaled by that can't be inverted.
            canvas.Scale(MathF.Max(narrow, 0.001f), 1);
            const float Middle = (Outer + Inner) / 2, Part = 60;
            // Stays true beyond 270 degrees, where the first side faces the viewer again, so the
            // ring keeps its colours to the end.
            var isColourful = Angle >= 90;
            // A stroke of 58 around the radius 79 fills the band from 50 to 108. Each part takes
            // 60 degrees from the top on, and the extra half degree covers the seam to the next.
            for (var i = 0; i < Colours.Rainbow.Count; i++)
                canvas.DrawArc(Around(Middle), i * Part - 90, Part + 0.5f, false, Scene.Painting.Stroke(isColourful ? Colours.Rainbow[i] : Palette.White, Outer - Inner, alpha));
            var shine = Scene.Painting.Stroke(isColourful ? Palette.White.WithAlpha(190) : Palette.CardEdge, ShineWidth, alpha);
            shine.StrokeCap = SKStrokeCap.Round;
            canvas.DrawArc(Around(ShineRadius), 188, 60, false, shine);
            shine.StrokeCap = SKStrokeCap.Butt;
            canvas.Restore();

            SKRect Oval(float x, float radius, float more = 0) => new(x - radius * narrow - more, -radius, x + radius * narrow + more, radius);
            static SKRect Around(float radius) => new(-radius, -radius, radius, radius);
        }

        protected override void OnDestroyed()
        {
            body.Dispose();
            hole.Dispose();
        }
    }
}
