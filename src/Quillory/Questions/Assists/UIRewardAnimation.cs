/*
 * Pops up a text with a burst of sparks, then hides it and calls back. The owner writes ResultText
 * and calls Animate; Init puts text and sparks back to their hidden start, both when a run ends
 * and in Reset.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Shell;

namespace Quillory.Questions;

/// <summary>A short text that pops up when an assist is used.</summary>
public sealed class UIRewardAnimation : Node
{
    private static readonly ParticleEffect Sparks = new()
    {
        Shapes = [ParticleShape.Glow, ParticleShape.Star], Colours = [Palette.White, Palette.AccentLight, Palette.Soft],
        Size = (14, 34), Speed = (260, 760), Life = (0.5f, 0.9f), Spread = 180, Gravity = 260, Drag = 0.06f,
    };

    private readonly Particles particle;
    private Sequence? animation;

    public UIRewardAnimation()
    {
        TakesTaps = false;
        particle = Add(new Particles(Sparks, 60));
        ResultText = Add(new Text(new TextStyle(FontFace.Heading, 700, 250, Palette.White)
        {
            OutlineColour = Palette.AccentDeep, OutlineWidth = 0.07f, ShadowColour = Palette.Shadow, ShadowOffset = new(0, 0.07f),
        }) { Wraps = false });
        Init();
    }

    /// <summary>Written by the owner before <see cref="Animate"/>.</summary>
    public Text ResultText { get; }

    public void Init()
    {
        (ResultText.Alpha, ResultText.Scale) = (0, default);
        particle.StopAndClear();
    }

    /// <summary>
    /// The text has grown after 0.2 seconds, starts to fade at 2.2 and is gone at 2.6. Calling this
    /// again kills the running animation, whose onComplete is then not called.
    /// </summary>
    public void Animate(Action? onComplete)
    {
        animation?.Kill();
        particle.Burst(44);
        animation = Sequence()
            .Append(ResultText.ScaleTo(1, 0.2f).Ease(Ease.OutBack)).Join(ResultText.FadeTo(1, 0.15f))
            .Insert(2.2f, ResultText.FadeTo(0, 0.4f))
            .Call(() =>
            {
                // Goes before the callback, so that an onComplete which calls Animate again does
                // not have its new run cleared.
                Init();
                onComplete?.Invoke();
            });
    }

    /// <summary>Ends it without calling back.</summary>
    public void Reset()
    {
        animation?.Kill();
        Init();
    }
}
