using Quillory.Backend;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;
using Quillory.Questions;
using Quillory.Shell;
using Quillory.Shell.Look;
using SkiaSharp;

namespace Quillory.Rings;

/// <summary>A text option: a key with a box to tick, or with a round one where only one can be right.</summary>
public sealed class UIRingAnswerButton : RingPiece, IPointerClickHandler, IPointerDownHandler, IPointerUpHandler, IPointerExitHandler
{
    public enum State { Default, Selected, Correct, Incorrect, Hidden, NotIntractable }

    /// <summary>Of an option that fits into one line.</summary>
    public const float LargestText = 82;

    private const float BoxSize = 96;

    // Half lengths of the blinks, away from the colour of a right answer and back to it.
    private static readonly (float Away, float Back)[] Blinks = [(0.05f, 0.05f), (0.05f, 0.05f), (0.05f, 0.05f), (0.05f, 0.05f), (0.1f, 0.2f), (0.19f, 0.12f)];

    private readonly Image mark;
    private string answer = "";

    /// <param name="name">The option's place.</param>
    /// <param name="picksOne">Only one option can be chosen.</param>
    public UIRingAnswerButton(string name, bool picksOne) : base(46)
    {
        Name = ButtonName = name;
        Face.With(
            IndexBackground = new Box { Radius = picksOne ? BoxSize / 2 : 28, Border = 10 }.Size(BoxSize, BoxSize).At(0, 0.5f, 34),
            mark = new Image().Size(64, 64).CentredAt(0, 0.5f, 34 + BoxSize / 2),
            Answer = new Text(Fonts.Answer) { Align = TextAlign.Left, MaxLines = 2, MinSize = 38, MaxSize = LargestText, Ellipsis = true, IsPlain = true }
                .Fill(BoxSize + 74, 10, 34, 10));
        SetState(State.Default);
    }

    /// <summary>Gets the option's text.</summary>
    public Action<string>? OnTapped { get; set; }

    public string ButtonName { get; }
    public Text Answer { get; }
    public Box IndexBackground { get; }

    /// <summary>Closed for taps.</summary>
    public bool IsSelected { get; set; }

    public State CurrentState { get; private set; }

    public void Init(string answer, bool isCorrectAnswer, bool containsSuperscriptOrSubscript)
    {
        IsSelected = false;
        SetFont(containsSuperscriptOrSubscript);
        SetState(State.Default);
        this.answer = answer;
        var text = TextUtils.PreventOrphans(answer, Answer);
        Answer.Value = isCorrectAnswer && Scene.Find<IDeviceFacts>()?.IsDevelopmentBuild == true ? text + " (C)" : text;
        Answer.Alpha = 0;
        Hide();
    }

    public void SetFont(bool containsSuperscriptOrSubscript) => Answer.Style = RingLooks.Font(containsSuperscriptOrSubscript) with { Colour = Answer.Colour };

    public void SetState(State state)
    {
        CurrentState = state;
        Alpha = state is State.Hidden ? 0 : 1;
        TakesTaps = state is State.Default or State.Selected;
        Glow(state switch { State.Selected => Accent, State.Correct => Palette.Right, _ => null });
        Push(state is State.Selected ? 0.4f : 0);
        if (state is not State.Hidden)
            Show(state switch
            {
                State.Selected => RingLooks.Selected(Accent),
                State.Correct => AnswerLook.Correct,
                State.Incorrect => AnswerLook.Incorrect,
                _ => RingLooks.Default(Accent),
            }, state);
    }

    private void Show(AnswerLook look, State state)
    {
        Paint(look);
        Write(Answer, look.Ink, isOnRing: state is State.Selected);
        var isMarked = state is State.Selected or State.Correct or State.Incorrect;
        (IndexBackground.Colour, IndexBackground.BorderColour) = (Palette.White, isMarked ? SKColors.Transparent : look.Index);
        mark.Picture = isMarked ? Scene.Get<PictureLibrary>().Icon(state is State.Incorrect ? "cross" : "check") : null;
        mark.Tint = look.IndexInk;
    }

    public void InitAnimation() => ComeIn(Answer);

    public void DisableRevealAnimator()
    {
        StopEntrance();
        Answer.Alpha = 1;
    }

    public Sequence AnimateCorrectAnswer() => Flip(() => SetState(State.Correct));
    public Sequence AnimateWrongAnswer() => FlashWrong(Flip(() => SetState(State.Incorrect)));

    /// <summary>The one that should have been: its state stays.</summary>
    public Sequence AnimateDisplayCorrectAnswer()
    {
        var blink = Sequence();
        foreach (var (away, back) in Blinks)
            blink.Call(() => Show(RingLooks.Default(Accent), State.Default)).Wait(away).Call(() => Show(AnswerLook.Correct, State.Correct)).Wait(back);
        return blink;
    }

    public void OnPointerClick(PointerEvent pointer)
    {
        if (!IsSelected)
            OnTapped?.Invoke(answer);
    }

    public void OnPointerDown(PointerEvent pointer) => Touch(0.8f);
    public void OnPointerUp(PointerEvent pointer) => Touch(CurrentState is State.Selected ? 0.4f : 0);
    public void OnPointerExit(PointerEvent pointer) => OnPointerUp(pointer);

    private void Touch(float push)
    {
        if (!IsSelected)
            Push(push);
    }
}
