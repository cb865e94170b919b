/*
 * Shows one star of the final round as three stacked layers: empty, selected and earned. SetState
 * is the only place that chooses between them, and it shows exactly one. Animate adds the sound
 * and the landing of the golden star but doesn't change the state, so the state has to be Correct
 * for the animation to be seen. StopAnimations switches the animator off, and Init switches it on
 * again for the next round.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Finale;

/// <summary>A star to be earned on the way to the trophy.</summary>
public sealed class UIFinalRoundCorrectAnswer : Node
{
    public enum State { Default, Selected, Correct }

    public static readonly SKColor Gold = new(0xFF, 0xD0, 0x5C);

    private readonly Node correct;
    private readonly Box selectedLayer;
    private readonly Box mainImage;
    private readonly Animator animator;
    /// <summary>
    /// The endless pulse of the selected layer, kept so that a change of state can end it.
    /// </summary>
    private Tween? waiting;

    public UIFinalRoundCorrectAnswer()
    {
        var star = Scene.Get<PictureLibrary>().Icon("star");
        mainImage = Add(new Box { Colour = Palette.Night, Radius = 100, Border = 7, BorderColour = Palette.CardEdge });
        mainImage.Add(new Image(star) { Tint = Palette.CardEdge }.Fill(24, 24, 24, 24));
        selectedLayer = Add(new Box { Colour = Palette.Accent, Radius = 100, Border = 7, BorderColour = Palette.White });
        selectedLayer.Add(new Image(star) { Tint = Palette.White }.Fill(24, 24, 24, 24));
        correct = Add(new Node(
            new Box { Colour = new(0xFF, 0xE9, 0xA8), ColourBelow = Gold, Radius = 100, Shadow = new(Gold.WithAlpha(150), 34, 0) },
            new Image(star) { Tint = new(0x9A, 0x5A, 0x00) }.Fill(22, 22, 22, 22)));
        animator = new Animator(correct)
        {
            {
                "AnimateCorrectAnswer", () =>
                {
                    (correct.Scale, correct.Rotation) = (new(2.1f), -70);
                    // The star starts at 2.1 times its size and turned by 70 degrees, then drops
                    // to size 1 with a bounce in 0.45 seconds while it straightens in 0.4.
                    return correct.Sequence().Append(correct.ScaleTo(1, 0.45f).Ease(Ease.OutBounce)).Join(correct.RotateTo(0, 0.4f));
                }
            },
        };
        // Comes last, since SetState touches all three layers.
        SetState(State.Default);
    }

    public State CurrentState { get; private set; }

    public void Init()
    {
        animator.IsEnabled = true;
        SetState(State.Default);
    }

    public void SetState(State state)
    {
        CurrentState = state;
        // The pulse has no end of its own and would go on scaling a hidden layer.
        waiting?.Kill();
        (mainImage.IsShown, selectedLayer.IsShown, correct.IsShown) = (state is State.Default, state is State.Selected, state is State.Correct);
        // A killed pulse leaves the layer anywhere between 1 and 1.12, so the next one has to
        // start from 1.
        selectedLayer.Scale = System.Numerics.Vector2.One;
        if (state is State.Selected)
            waiting = selectedLayer.ScaleTo(1.12f, 0.5f).Ease(Ease.InOutSine).Loop(-1, LoopType.Yoyo);
    }

    public void Animate(AudioController audio)
    {
        audio.PlaySound(Constants.SFX_FINAL_ROUND_QUESTION_CORRECT_ANSWER);
        animator.Play("AnimateCorrectAnswer");
    }

    /// <summary>Gone again.</summary>
    public void Drop()
    {
        SetState(State.Default);
        var shake = Sequence();
        // Five shifts of 0.05 seconds swing less and less, 0.25 seconds in all. The last offset
        // must be 0 to bring the star back to its place.
        foreach (var offset in (ReadOnlySpan<float>)[-14, 12, -8, 5, 0])
            shake.Append(ShiftTo(new(offset, 0), 0.05f));
    }

    public void StopAnimations()
    {
        // Leaves CurrentState and the visible layer as they are; only movement ends.
        waiting?.Kill();
        animator.IsEnabled = false;
    }
}
