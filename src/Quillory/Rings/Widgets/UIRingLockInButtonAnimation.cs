/*
 * Runs the lock-in button through a question: Init sets it up and starts the pulse of its label,
 * AnswerSelected stops the pulse and changes the text, and AnswerCorrect or WrongAnswer shows the
 * verdict. AnswerSelected and WrongAnswer return sequences for the caller's timeline, while
 * AnswerCorrect acts at once. The light of WrongAnswer has the same times as RingPiece.FlashWrong,
 * 0.7, 0.2 and 0.7 seconds, so both run in step when started together.
 */
using System.Numerics;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Rings;

/// <summary>The button that locks an answer in, and tells afterwards how it went.</summary>
public sealed class UIRingLockInButtonAnimation : UIButton
{
    /// <summary>
    /// The face ends this far above the bottom, which leaves a strip of the edge in view.
    /// </summary>
    private const float Thickness = 16, Round = 60;

    private readonly Node rect;
    private readonly Box edge;
    private readonly Box background;
    private readonly Box glow;
    private readonly Label label;
    /// <summary>
    /// Holds only the pulse. The sequences that are returned belong to the caller, and Init doesn't
    /// end them.
    /// </summary>
    private Tween? sequence;

    public UIRingLockInButtonAnimation(Action? onClick = null) : base(onClick)
    {
        Name = "LockIn";
        this.Size(560, 150);
        rect = Add(new Node(
            glow = new Box { Colour = SKColors.Transparent, Radius = Round, Shadow = new(Palette.Wrong, 70, 0), Alpha = 0 }.Fill(-12, -12, -12, -12),
            edge = new Box { Radius = Round, Shadow = new(Palette.Shadow, 28, 14) },
            background = new Box { Radius = Round }.Fill(bottom: Thickness).With(
                // Its pulse stays on the key.
                label = new Label(Fonts.Button) { Wraps = false, MinSize = 30, MaxSize = 62 }.Fill(74, 8, 74, 8))));
        Text = label;
        Show(ButtonLook.Main, "LOCK IN");
    }

    /// <summary>Ready for a new question.</summary>
    public void Init()
    {
        // The old pulse has to end first, or it would go on changing the scale that is reset next.
        sequence?.Kill();
        (rect.Scale, label.Scale, label.Alpha, glow.Alpha) = (Vector2.One, Vector2.One, 1, 0);
        Show(ButtonLook.Main, "LOCK IN");
        // Grows from 1 to 1.3 and shrinks back, so one beat takes 1.4 seconds, until the next Init
        // or AnswerSelected.
        sequence = label.ScaleTo(1.3f, 0.7f).Ease(Ease.InOutSine).Loop(-1, LoopType.Yoyo);
    }

    /// <summary>For the screen's timeline.</summary>
    public Sequence AnswerSelected()
    {
        // Happens at the call, not when the returned sequence is played, so the label rests at
        // whatever size the pulse had reached.
        sequence?.Kill();
        // Whoever was too late to press it sees the verdict on it all the same.
        Alpha = 1;
        // The text changes while the label is invisible. It then appears at normal size on a key
        // enlarged to 1.05, which settles within 0.3 seconds.
        return Sequence()
            .Append(label.ScaleTo(1.3f, 0.1f))
            .Call(() => label.Alpha = 0)
            .Wait(0.1f)
            .Call(() =>
            {
                (label.Scale, label.Alpha, rect.Scale) = (Vector2.One, 1, new(1.05f));
                Show(ButtonLook.Paper, "LOCKED IN");
            })
            .Append(rect.ScaleTo(1, 0.3f));
    }

    public void AnswerCorrect() => Show(ButtonLook.Yes, "CORRECT");

    /// <inheritdoc cref="AnswerSelected"/>
    public Sequence WrongAnswer() => Sequence()
        .Call(() => Show(ButtonLook.No, "WRONG"))
        .Append(label.ScaleTo(1.4f, 0.7f)).Join(glow.FadeTo(1, 0.7f))
        .Wait(0.2f)
        .Append(label.ScaleTo(1, 0.7f)).Join(glow.FadeTo(0, 0.7f));

    /// <summary>
    /// Sets face, edge and ink together, so that no colour of the previous look remains.
    /// </summary>
    private void Show(ButtonLook look, string term)
    {
        (background.Colour, background.ColourBelow, edge.Colour, label.Colour) = (look.Face, look.FaceBelow, look.Edge, look.Ink);
        label.Term = term;
    }
}
