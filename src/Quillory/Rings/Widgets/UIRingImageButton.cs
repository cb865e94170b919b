using System.Numerics;
using Quillory.Backend;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;
using Quillory.Questions;
using Quillory.Shell;
using Quillory.Shell.Look;

namespace Quillory.Rings;

/// <summary>A colour to choose: a swatch on paper.</summary>
public sealed class UIRingImageButton : RingPiece, IPointerClickHandler, IPointerDownHandler, IPointerUpHandler, IPointerExitHandler
{
    public enum State { Default, Selected, Correct, Incorrect, Hidden, NotIntractable }

    private const float Round = 54, Frame = 22, IconSize = 116;
    private static readonly float[] Blinks = [0.05f, 0.05f, 0.05f, 0.05f, 0.1f, 0.2f, 0.19f, 0.12f];

    private readonly Node tick;
    private readonly Box tickGround;
    private string answer = "";

    /// <param name="name">The swatch's place.</param>
    public UIRingImageButton(string name) : base(Round)
    {
        Name = ButtonName = name;
        Face.With(
            AnswerBackground = new Box { Radius = Round - Frame, Border = 3, BorderColour = Palette.Ink.WithAlpha(40) }.Fill(Frame, Frame, Frame, Frame),
            BorderBackground = new Box { Colour = default, Radius = Round, Border = Frame }.Hidden(),
            tick = Disc("check", tickGround = new Box()),
            correctIcon = Disc("check", new Box { Colour = Palette.Right }),
            wrongIcon = Disc("cross", new Box { Colour = Palette.Wrong }),
            Answer = new Text(Fonts.Label.OnCategory()) { Wraps = false });
        SetState(State.Default);
    }

    /// <summary>Gets the option's text.</summary>
    public Action<string>? OnTapped { get; set; }

    public string ButtonName { get; }

    /// <summary>Empty, but for the mark of development builds.</summary>
    public Text Answer { get; }

    public Box AnswerBackground { get; }
    public Box BorderBackground { get; }
    public Node correctIcon { get; }
    public Node wrongIcon { get; }

    /// <summary>Closed for taps.</summary>
    public bool IsSelected { get; set; }

    public State CurrentState { get; private set; }

    private Node Disc(string icon, Box ground)
    {
        (ground.Radius, ground.Border, ground.BorderColour, ground.Shadow) = (IconSize / 2, 8, Palette.White, new(Palette.Shadow, 16, 6));
        return ground.Size(IconSize, IconSize).CentredAt(0.5f, 0.5f).With(new Image(Scene.Get<PictureLibrary>().Icon(icon)) { Tint = Palette.White }.Size(70, 70));
    }

    public void Init(string answer, bool isCorrectAnswer)
    {
        IsSelected = false;
        SetState(State.Default);
        this.answer = answer;
        if (HtmlColour.TryParse(answer, out var colour))
            AnswerBackground.Colour = colour;
        Answer.Value = isCorrectAnswer && Scene.Find<IDeviceFacts>()?.IsDevelopmentBuild == true ? " (C)" : "";
        StopEntrance();
        // Edge-on, until it turns into view.
        Body.Scale = new(0, 1);
    }

    public void SetState(State state)
    {
        CurrentState = state;
        Alpha = state is State.Hidden ? 0 : 1;
        TakesTaps = state is State.Default or State.Selected;
        tick.IsShown = state is State.Selected;
        correctIcon.IsShown = state is State.Correct;
        wrongIcon.IsShown = state is State.Incorrect;
        if (state is State.Hidden)
            return;
        BorderBackground.IsShown = state is State.Selected;
        BorderBackground.BorderColour = tickGround.Colour = Accent;
        Paint(state switch
        {
            State.Selected => RingLooks.Selected(Accent),
            State.Correct => AnswerLook.Correct,
            State.Incorrect => AnswerLook.Incorrect,
            _ => RingLooks.Default(Accent),
        });
        Glow(state switch { State.Selected => Accent, State.Correct => Palette.Right, _ => null });
        Push(state is State.Selected ? 0.4f : 0);
    }

    public Tween InitAnimation() => Body.ScaleTo(Vector2.One, 0.2f).Ease(Ease.OutSine);

    public Sequence AnimateCorrectAnswer() => Flip(() => SetState(State.Correct));
    public Sequence AnimateWrongAnswer() => FlashWrong(Flip(() => SetState(State.Incorrect)), wrongIcon);

    /// <summary>The one that should have been.</summary>
    public Sequence AnimateDisplayCorrectAnswer()
    {
        var blink = Sequence();
        foreach (var half in Blinks)
            blink.Append(FadeTo(0, half)).Call(() => SetState(State.Correct)).Call(() => Alpha = 0).Append(FadeTo(1, half));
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
