using Quillory.Backend;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Rings;

/// <summary>A text option: a key with a box to tick, or with a round one where only one can be right.</summary>
public sealed class UIRingAnswerButton : RingOptionButton
{
    /// <summary>Of an option that fits into one line.</summary>
    public const float LargestText = 82;

    private const float BoxSize = 96;

    // Half lengths of the blinks, away from the colour of a right answer and back to it.
    private static readonly (float Away, float Back)[] Blinks = [(0.05f, 0.05f), (0.05f, 0.05f), (0.05f, 0.05f), (0.05f, 0.05f), (0.1f, 0.2f), (0.19f, 0.12f)];

    private readonly Image mark;

    /// <param name="picksOne">Only one option can be chosen.</param>
    public UIRingAnswerButton(string name, bool picksOne) : base(name, 46)
    {
        Face.With(
            IndexBackground = new Box { Radius = picksOne ? BoxSize / 2 : 28, Border = 10 }.Size(BoxSize, BoxSize).At(0, 0.5f, 34),
            mark = new Image().Size(64, 64).CentredAt(0, 0.5f, 34 + BoxSize / 2),
            Answer = new Text(Fonts.Answer) { Align = TextAlign.Left, MaxLines = 2, MinSize = 38, MaxSize = LargestText, Ellipsis = true, IsPlain = true }
                .Fill(BoxSize + 74, 10, 34, 10));
        SetState(State.Default);
    }

    public Text Answer { get; }
    public Box IndexBackground { get; }

    public void Init(string answer, bool isCorrectAnswer, bool containsSuperscriptOrSubscript)
    {
        SetFont(containsSuperscriptOrSubscript);
        Reset(answer);
        Answer.Write(answer);
        if (isCorrectAnswer && Scene.Get<IDeviceFacts>().IsDevelopmentBuild)
            Answer.Value += " (C)";
        Answer.Alpha = 0;
        Hide();
    }

    public void SetFont(bool containsSuperscriptOrSubscript) => Answer.Style = RingLooks.Font(containsSuperscriptOrSubscript) with { Colour = Answer.Colour };

    protected override void Show(State state)
    {
        base.Show(state);
        var look = LookOf(state);
        Write(Answer, look.Ink, isOnRing: state is State.Selected);
        var isMarked = state is State.Selected or State.Correct or State.Incorrect;
        (IndexBackground.Colour, IndexBackground.BorderColour) = (state is State.NotIntractable ? SKColors.Transparent : Palette.White, isMarked ? SKColors.Transparent : look.Index);
        mark.Picture = isMarked ? Scene.Get<PictureLibrary>().Icon(state is State.Incorrect ? "cross" : "check") : null;
        mark.Tint = look.IndexInk;
    }

    public override void InitAnimation() => ComeIn(Answer);

    public void DisableRevealAnimator()
    {
        StopEntrance();
        Answer.Alpha = 1;
    }

    /// <inheritdoc/>
    /// <remarks>Its state stays.</remarks>
    public override Sequence AnimateDisplayCorrectAnswer()
    {
        var blink = Sequence();
        foreach (var (away, back) in Blinks)
            blink.Call(() => Show(State.NotIntractable)).Wait(away).Call(() => Show(State.Correct)).Wait(back);
        return blink;
    }
}
