using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;
using Quillory.Questions;
using Quillory.Shell;

namespace Quillory.Rings;

/// <summary>An option of a ring question. It decides nothing: it reports taps and shows the state that its screen sets.</summary>
public abstract class RingOptionButton : RingPiece, IPointerClickHandler, IPointerDownHandler, IPointerUpHandler, IPointerExitHandler
{
    public enum State { Default, Selected, Correct, Incorrect, Hidden, NotIntractable }

    private const float PushedIn = 0.4f;

    /// <param name="name">The option's place.</param>
    protected RingOptionButton(string name, float round) : base(round) => Name = ButtonName = name;

    /// <summary>Gets the option's text.</summary>
    public Action<string>? OnTapped { get; set; }

    public string ButtonName { get; }

    /// <summary>The option, however it is shown.</summary>
    public string answer { get; private set; } = "";

    /// <summary>Closed for taps.</summary>
    public bool IsSelected { get; set; }

    public State CurrentState { get; private set; }

    /// <summary>A new question: in its place, but not to be seen before <see cref="InitAnimation"/>.</summary>
    protected void Reset(string answer)
    {
        IsSelected = false;
        SetState(State.Default);
        this.answer = answer;
    }

    public void SetState(State state)
    {
        CurrentState = state;
        Alpha = state is State.Hidden ? 0 : 1;
        TakesTaps = state is State.Default or State.Selected;
        Glow(state switch { State.Selected => Accent, State.Correct => Palette.Right, _ => null });
        Push(state is State.Selected ? PushedIn : 0);
        if (state is not State.Hidden)
            Show(state);
    }

    protected virtual void Show(State state) => Paint(LookOf(state));

    protected AnswerLook LookOf(State state) => state switch
    {
        State.Selected => RingLooks.Selected(Accent),
        State.Correct => AnswerLook.Correct,
        State.Incorrect => AnswerLook.Incorrect,
        State.NotIntractable => RingLooks.Default(Accent).Faded,
        _ => RingLooks.Default(Accent),
    };

    public abstract void InitAnimation();

    // For the screen's timeline.
    public Sequence AnimateCorrectAnswer() => Flip(() => SetState(State.Correct));
    public virtual Sequence AnimateWrongAnswer() => FlashWrong(Flip(() => SetState(State.Incorrect)));

    /// <summary>The one that should have been.</summary>
    public abstract Sequence AnimateDisplayCorrectAnswer();

    public void OnPointerClick(PointerEvent pointer)
    {
        if (!IsSelected)
            OnTapped?.Invoke(answer);
    }

    public void OnPointerDown(PointerEvent pointer) => Touch(0.8f);
    public void OnPointerUp(PointerEvent pointer) => Touch(CurrentState is State.Selected ? PushedIn : 0);
    public void OnPointerExit(PointerEvent pointer) => OnPointerUp(pointer);

    private void Touch(float push)
    {
        if (!IsSelected)
            Push(push);
    }
}
