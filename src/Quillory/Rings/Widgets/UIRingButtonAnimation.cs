using System.Numerics;
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Questions;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Rings;

/// <summary>A ring of all colours comes out of its button, turns, and the screen goes through it. Devices that are not strong let the button fly as any other.</summary>
/// <inheritdoc cref="UICategoryButtonAnimation"/>
public sealed class UIRingButtonAnimation(Node button, Node layer)
{
    private const float QuarterTurn = 0.25f, Size = 220, Through = 40;

    private readonly UICategoryButtonAnimation categoryButtonAnimation = new(button, layer);
    private Sequence? sequence;
    private Node? particle;

    /// <summary>Puts the button back.</summary>
    public void Init(string tag)
    {
        KillAnimation();
        categoryButtonAnimation.Init(tag);
    }

    public void Animate(Action onComplete)
    {
        KillAnimation();
        if (button.Scene.Find<DeviceCapabilitiesModel>() is { IsStrongDevice: false })
        {
            categoryButtonAnimation.Animate(onComplete);
            return;
        }
        button.MoveUnder(layer);
        var ring = particle = layer.Add(new ColourfulRing().Size(Size, Size));
        (ring.AnchorMin, ring.AnchorMax) = (Vector2.Zero, Vector2.Zero);
        ring.AnchoredPosition = button.AnchoredPosition;
        var (angle, size) = (0f, 1f);
        sequence = ring.Sequence()
            .Insert(0, Turn(180, 2 * QuarterTurn))
            .Insert(0.5f, button.FadeTo(0, 0.3f))
            .Insert(0.5f, Turn(360, 1.2f)).Insert(0.5f, ring.MoveTo(layer.Size / 2, 1.2f))
            .Insert(0.5f, ring.Life.Tween(() => size, value => Show(angle, value), Through, 1.5f).Ease(Ease.InCubic))
            .Call(() =>
            {
                ClearRing();
                onComplete();
            });

        Tween Turn(float to, float seconds) => ring.Life.Tween(() => angle, value => Show(value, size), to, seconds).Ease(Ease.Linear);

        void Show(float newAngle, float newSize)
        {
            (angle, size) = (newAngle, newSize);
            ring.Scale = new(size * MathF.Cos(angle * MathF.PI / 180), size);
        }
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

    private sealed class ColourfulRing : Node
    {
        private static readonly SKColor[] Colours =
            [.. new[] { Constants.COLOR_YELLOW, Constants.COLOR_ORANGE, Constants.COLOR_RED, Constants.COLOR_PURPLE, Constants.COLOR_BLUE, Constants.COLOR_GREEN }.Select(colour => colour.ToColour())];

        protected override void OnDraw(SKCanvas canvas, float alpha)
        {
            var width = Width * 0.2f;
            var around = new SKRect(width / 2, width / 2, Width - width / 2, Height - width / 2);
            var part = 360f / Colours.Length;
            for (var i = 0; i < Colours.Length; i++)
                canvas.DrawArc(around, i * part - 90, part + 0.5f, false, Scene.Painting.Stroke(Colours[i], width, alpha));
            canvas.DrawCircle(Width / 2, Height / 2, around.Width / 2 + width * 0.22f, Scene.Painting.Stroke(Palette.White.WithAlpha(90), width * 0.12f, alpha));
        }
    }
}
