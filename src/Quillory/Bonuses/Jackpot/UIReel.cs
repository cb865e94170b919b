using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Bonuses;

/// <summary>One reel behind its window: a strip of pictures that runs, and settles with a bounce.</summary>
public sealed class UIReel : Node
{
    /// <summary>What a picture takes of the reel's width.</summary>
    private const float Part = 0.8f;

    // The bounce, in pictures and seconds.
    private const float Stiffness = 420, Friction = 13, Push = 5.5f, LongestStep = 1 / 120f;

    private IReadOnlyList<IDrawable?> symbols = [];
    private EachFrame? settling;
    private float place, moved, bounce, bounceSpeed;

    public UIReel()
    {
        Clips = true;
        ClipRadius = 36;
        Add(new DrumShade());
    }

    /// <summary>Behind the pictures.</summary>
    public SKColor Paper { get; init; } = Palette.Paper;

    public float SymbolHeight => Width * 1.02f;

    public event Action? OnStopped;

    /// <param name="strip">From top to bottom; the last one is where the reel stops.</param>
    public void Init(IReadOnlyList<IDrawable?> strip, float normalisedPosition)
    {
        settling?.Stop();
        (symbols, place, moved, bounce, bounceSpeed) = (strip, 0, 0, 0, 0);
        place = PlaceOf(normalisedPosition);
        Changed();
    }

    /// <param name="normalisedPosition">1 shows the top of the strip, 1 / (number of pictures) its end.</param>
    public void UpdateReelPosition(float normalisedPosition)
    {
        var next = PlaceOf(normalisedPosition);
        var (before, end) = (place, symbols.Count - 1);
        moved = next - place;
        place = next;
        // The last hundredths of a picture take longest: the bounce has to come before them.
        if (before < end - 0.12f && next >= end - 0.12f)
            Settle();
        Changed();
    }

    private float PlaceOf(float normalisedPosition) => Math.Clamp((1 - normalisedPosition) * symbols.Count, 0, Math.Max(0, symbols.Count - 1));

    private void Settle()
    {
        (bounce, bounceSpeed) = (0, Push);
        settling?.Stop();
        settling = Life.EachFrame(Bounce);
        OnStopped?.Invoke();
    }

    private void Bounce(float seconds)
    {
        for (var left = seconds; left > 0; left -= LongestStep)
        {
            var step = MathF.Min(left, LongestStep);
            bounceSpeed += (-Stiffness * bounce - Friction * bounceSpeed) * step;
            bounce += bounceSpeed * step;
        }
        if (MathF.Abs(bounce) < 0.002f && MathF.Abs(bounceSpeed) < 0.05f)
        {
            bounce = moved = 0;
            settling?.Stop();
        }
        Changed();
    }

    protected override void OnDraw(SKCanvas canvas, float alpha)
    {
        canvas.DrawRect(0, 0, Width, Height, Scene.Painting.Fill(Paper, alpha));
        if (symbols.Count == 0)
            return;
        var shown = place + bounce;
        var high = SymbolHeight;
        var first = (int)MathF.Floor(shown) - 1;
        // What runs fast is seen several times, and faintly.
        var blur = Math.Clamp(MathF.Abs(moved) * 0.8f, 0, 0.9f);
        for (var i = first; i <= first + 3; i++)
        {
            var middle = Height / 2 + (i - shown) * high;
            // Above the first one must not be the last one: that would tell the result before the reel has run.
            if (symbols[i < 0 ? Math.Max(0, symbols.Count - 1 + i) : i % symbols.Count] is not { } symbol)
                continue;
            if (blur < 0.12f)
                Draw(canvas, symbol, middle, alpha);
            else
                for (var ghost = -1; ghost <= 1; ghost++)
                    Draw(canvas, symbol, middle + ghost * blur * high * 0.28f, alpha * 0.42f);
        }
    }

    private void Draw(SKCanvas canvas, IDrawable symbol, float middle, float alpha)
    {
        var size = Width * Part;
        symbol.Draw(canvas, SKRect.Create((Width - size) / 2, middle - size / 2, size, size), null, alpha);
    }
}
