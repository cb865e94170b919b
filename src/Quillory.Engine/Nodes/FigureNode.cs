using System.Numerics;
using Quillory.Engine.Drawing;
using Quillory.Engine.Scenes;
using SkiaSharp;

namespace Quillory.Engine.Nodes;

/// <summary>A jointed figure that stands on the lower edge of its rectangle, as tall as that allows.</summary>
public sealed class FigureNode : Node
{
    private FigurePlayer? player;
    private EachFrame? moving;
    private SKRect natural;
    private SKPaint? tinted;

    public FigureNode(Figure? figure = null, string? clip = null, int seed = 1)
    {
        if (figure is not null)
            Show(figure, clip, seed);
    }

    public FigurePlayer? Player => player;

    /// <summary>Multiplies the height that the figure would fill: some are small.</summary>
    public float FigureScale { get; set; } = 1;

    /// <summary>Multiplies the figure's colours; none leaves them as they are.</summary>
    public SKColor? Tint
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            tinted?.Dispose();
            tinted = value is { } colour ? new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(colour, SKBlendMode.Modulate) } : null;
            Changed();
        }
    }

    /// <summary>Figures that stand still cost nothing.</summary>
    public bool IsMoving { get; set; } = true;

    public void Show(Figure figure, string? clip, int seed = 1)
    {
        player = new FigurePlayer(figure, seed);
        natural = figure.Bounds;
        if (clip is not null)
            player.Play(clip);
        Move();
        Changed();
    }

    private void Move() => moving ??= player is null ? null : Life.EachBeat(Step);

    protected override void OnEnabled() => Move();

    public void Play(string clip, float fadeSeconds = 0.3f) => player?.Play(clip, fadeSeconds);

    public void Release()
    {
        player = null;
        Stop();
        Changed();
    }

    private void Step(float seconds)
    {
        // Not for good: it goes on when its screen is shown again.
        if (!IsShownInScene)
            Stop();
        else if (IsMoving)
        {
            player!.Advance(seconds);
            Changed();
        }
    }

    private void Stop()
    {
        moving?.Stop();
        moving = null;
    }

    protected override void OnDestroyed()
    {
        Tint = null;
        base.OnDestroyed();
    }

    // Arms and jumps leave the rectangle, and between the figures there is much that stands still.
    protected override SKRect DrawArea
    {
        get
        {
            if (player is null || natural.Height <= 0)
                return SKRect.Empty;
            var (scale, feet) = Placing;
            var reach = player.Reach;
            return new SKRect(feet.X + reach.Left * scale, feet.Y + reach.Top * scale, feet.X + reach.Right * scale, feet.Y + reach.Bottom * scale);
        }
    }

    /// <summary>Units of the tree in one of the figure, and where its origin stands.</summary>
    private (float Scale, Vector2 Feet) Placing
    {
        get
        {
            var size = Size;
            var scale = MathF.Min(size.Y / natural.Height, size.X / natural.Width * 1.4f) * FigureScale;
            return (scale, new(size.X / 2 - natural.MidX * scale, size.Y - natural.Bottom * scale));
        }
    }

    protected override void OnDraw(SKCanvas canvas, float alpha)
    {
        if (player is null || natural.Height <= 0)
            return;
        // It may have come here from a place that was hidden.
        Move();
        var (scale, feet) = Placing;
        var state = canvas.Save();
        if (tinted is not null)
        {
            tinted.Color = SKColors.White.WithAlpha((byte)(255 * alpha));
            canvas.SaveLayer(tinted);
        }
        else if (alpha < 1)
            canvas.SaveLayer(Scene.Painting.Fill(SKColors.White, alpha));
        canvas.Translate(feet.X, feet.Y);
        canvas.Scale(scale);
        player.Draw(canvas);
        canvas.RestoreToCount(state);
    }
}
