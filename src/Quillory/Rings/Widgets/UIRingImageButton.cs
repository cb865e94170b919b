/*
 * Shows a colour as an option: a swatch with one disc each for the chosen, right and wrong state,
 * of which Show leaves at most one visible. Init reads the colour from the answer's text and
 * leaves the piece edge-on, and InitAnimation turns it into view. Taps, glow and the state itself
 * come from RingOptionButton, whose SetState calls Show here.
 */
using System.Numerics;
using Quillory.Backend;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Shell;

namespace Quillory.Rings;

/// <summary>A colour to choose: a swatch on paper.</summary>
public sealed class UIRingImageButton : RingOptionButton
{
    private const float Round = 54, Frame = 22, IconSize = 116;
    /// <summary>
    /// Seconds of one fade. Each entry serves twice, out and in again, so the whole blink takes 2 *
    /// 0.81 = 1.62 seconds.
    /// </summary>
    private static readonly float[] Blinks = [0.05f, 0.05f, 0.05f, 0.05f, 0.1f, 0.2f, 0.19f, 0.12f];

    private readonly Box tick;

    public UIRingImageButton(string name) : base(name, Round)
    {
        Face.With(
            AnswerBackground = new Box { Radius = Round - Frame, Border = 3, BorderColour = Palette.Ink.WithAlpha(40) }.Fill(Frame, Frame, Frame, Frame),
            tick = Disc("check"),
            correctIcon = Disc("check"),
            wrongIcon = Disc("cross"),
            Answer = new Text(Fonts.Label.OnCategory()) { Wraps = false });
        (correctIcon.Colour, wrongIcon.Colour) = (Palette.Right, Palette.Wrong);
        // Calls Show, which uses the swatch and the discs, so it must come after they are made.
        SetState(State.Default);
    }

    /// <summary>Empty, but for the mark of development builds.</summary>
    public Text Answer { get; }

    public Box AnswerBackground { get; }
    public Box correctIcon { get; }
    public Box wrongIcon { get; }

    private Box Disc(string icon) =>
        new Box { Radius = IconSize / 2, Border = 8, BorderColour = Palette.White, Shadow = new(Palette.Shadow, 16, 6) }.Size(IconSize, IconSize).CentredAt(0.5f, 0.5f)
            .With(new Image(Scene.Get<PictureLibrary>().Icon(icon)) { Tint = Palette.White }.Size(70, 70));

    public void Init(string answer, bool isCorrectAnswer)
    {
        Reset(answer);
        // A text that can't be read as a colour leaves the swatch as it was.
        if (HtmlColour.TryParse(answer, out var colour))
            AnswerBackground.Colour = colour;
        Answer.Value = isCorrectAnswer && Scene.Get<IDeviceFacts>().IsDevelopmentBuild ? " (C)" : "";
        // Must come before the next assignment, which overrides the opacity and scale set here.
        // The wrong icon's scale is reset too, as a flash that was cut short may have left it
        // enlarged.
        Hide();
        // Edge-on, until it turns into view.
        (Body.Alpha, Body.Scale, wrongIcon.Scale) = (1, new(0, 1), Vector2.One);
    }

    protected override void Show(State state)
    {
        base.Show(state);
        // The accent can differ from question to question, so it is taken at each change of state;
        // the other two discs keep the colours from the constructor.
        tick.Colour = Accent;
        AnswerBackground.Alpha = state is State.NotIntractable ? 0.45f : 1;
        tick.IsShown = state is State.Selected;
        correctIcon.IsShown = state is State.Correct;
        wrongIcon.IsShown = state is State.Incorrect;
    }

    public override void InitAnimation() => Body.ScaleTo(Vector2.One, 0.2f).Ease(Ease.OutSine);

    /// <summary>
    /// The icon is handed over as the part that grows to 1.3 and back while the glow comes and
    /// goes.
    /// </summary>
    public override Sequence AnimateWrongAnswer() => FlashWrong(Flip(() => SetState(State.Incorrect)), wrongIcon);

    public override Sequence AnimateDisplayCorrectAnswer()
    {
        var blink = Sequence();
        foreach (var half in Blinks)
            blink.Append(FadeTo(0, half)).Call(ShowCorrect).Append(FadeTo(1, half));
        return blink;

        // Runs while the option is faded out. SetState puts Alpha back to 1, so it is set to 0
        // again, or the option would jump into view before its fade. Unlike in UIRingAnswerButton,
        // the state does change to Correct.
        void ShowCorrect()
        {
            SetState(State.Correct);
            Alpha = 0;
        }
    }
}
