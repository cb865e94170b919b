using System.Numerics;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Questions;

/// <summary>Lets a text appear out of sparks, a few at each of its letters. Lies over the text that it belongs to.</summary>
public sealed class TextParticle(Text text) : Node
{
    private const int SparksOfALetter = 3;
    private const float Reach = 70, Delay = 0.5f, Fade = 0.2f;

    private readonly List<Vector2> lettersParticle = [];
    private Tween? burst;
    private float age;

    /// <summary>White is for the night; paper needs a darker one.</summary>
    public SKColor Colour { get; init; } = Palette.White;

    public void Init()
    {
        burst?.Kill();
        lettersParticle.Clear();
        text.Alpha = 0;
        Changed();
    }

    /// <summary>Once the text has been laid out.</summary>
    public void Play() => AtEndOfFrame(() =>
    {
        burst?.Kill();
        lettersParticle.Clear();
        for (var i = 0; i < text.Layout.Text.Length; i++)
        {
            var letter = text.Layout.CharacterRect(i);
            lettersParticle.Add(new(letter.MidX, letter.MidY));
        }
        age = 0;
        burst = Sequence()
            .Append(Life.Tween(() => age, Burn, 1, Delay + Fade))
            .Insert(Delay, text.FadeTo(1, Fade))
            .OnComplete(() =>
            {
                lettersParticle.Clear();
                Changed();
            });
    });

    private void Burn(float to)
    {
        age = to;
        Changed();
    }

    protected override float DrawOutset => Reach;

    protected override void OnDraw(SKCanvas canvas, float alpha)
    {
        var paint = Scene.Painting.Fill(Colour, alpha * (1 - age * age * age));
        for (var i = 0; i < lettersParticle.Count; i++)
            for (var spark = 0; spark < SparksOfALetter; spark++)
            {
                // Each letter throws its sparks another way.
                var (sin, cos) = MathF.SinCos(i * 2.4f + spark * MathF.Tau / SparksOfALetter);
                var way = Reach * age * (0.5f + 0.5f * spark / SparksOfALetter);
                canvas.DrawCircle(lettersParticle[i].X + cos * way, lettersParticle[i].Y + sin * way, 4 + 6 * (1 - age), paint);
            }
    }

    protected override void OnDisabled() => burst?.Kill();
}
