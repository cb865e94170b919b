/*
 * Draws one answer key and turns taps, or its letter on the keyboard, into OnTapped. SetState is
 * the main entrance: it decides visibility, taps, colours, glow and how far the key is pushed,
 * while ShowVerdict changes the appearance alone. Colours go through Show, which remembers the
 * look on display, so a new blend starts from what is visible. Colour, push and glow each have
 * their own tween, which is killed before the next one starts. Init must run for each new
 * question, since it clears the selection.
 */
using Quillory.Backend;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Questions;

/// <summary>One answer: a paper key with its letter.</summary>
public sealed class UIAnswerButton : Node, IPointerClickHandler, IPointerDownHandler, IPointerUpHandler, IPointerEnterHandler, IPointerExitHandler
{
    /// <summary>
    /// Taps are taken in Default and Selected; pointer feedback is given in Default alone.
    /// </summary>
    public enum State { Default, Selected, Correct, Incorrect, Hidden, NotIntractable }

    /// <summary>
    /// The strip of edge left visible under the key, and also the distance of a full push.
    /// </summary>
    private const float Thickness = 16;
    private const float Round = 46;
    private const float BadgeSize = 108;

    /// <summary>Of an answer that fits into one line.</summary>
    public const float LargestText = 82;

    /// <summary>One face for all four answers when one of them has raised or lowered signs.</summary>
    private static readonly TextStyle SuperscriptFont = Fonts.Question with { Size = Fonts.Answer.Size };

    /// <summary>
    /// The look a touch blends towards: selected colours, but the badge stays as it is by default.
    /// </summary>
    private static readonly AnswerLook Touched = AnswerLook.Selected with { Index = AnswerLook.Default.Index, IndexInk = Palette.White, Ink = Palette.Ink };

    private readonly Box glow;
    private readonly Box edge;
    private readonly Node key;
    private readonly Text letter;
    /// <summary>
    /// What is on display now, even halfway through a blend.
    /// </summary>
    private AnswerLook look;
    private Tween? changing;
    private Tween? pushing;
    private Tween? breathing;

    /// <param name="letter">"A" to "D".</param>
    public UIAnswerButton(string letter)
    {
        // The letter must also be the name of a Key, or Enum.Parse throws.
        Name = ButtonName = letter;
        (CatchesTaps, PointerShape, Shortcuts) = (true, Engine.Scenes.PointerShape.Hand, [Enum.Parse<Key>(letter)]);
        glow = Add(new Box { Colour = SKColors.Transparent, Radius = Round, Shadow = new(Palette.AccentLight, 56, 0), Alpha = 0 }.Fill(-6, -6, -6, -6));
        edge = Add(new Box { Radius = Round, Shadow = new(Palette.Shadow, 26, 12) });
        // Later children lie over earlier ones: glow, edge, key. The badge starts at 26 and is 108
        // wide, so it ends at 134; the text starts at 168, which leaves a gap of 34.
        key = Add(new Node(
            AnswerBackground = new Box { Radius = Round },
            IndexBackground = new Box { Radius = 34 }.Size(BadgeSize, BadgeSize).At(0, 0.5f, 26),
            this.letter = new Text(new TextStyle(FontFace.Heading, 700, 72, Palette.White), letter) { Wraps = false }.Size(BadgeSize, BadgeSize).At(0, 0.5f, 26),
            Answer = new Text(Fonts.Answer) { Align = TextAlign.Left, MaxLines = 2, MinSize = 38, MaxSize = LargestText, Ellipsis = true, IsPlain = true }
                .Fill(BadgeSize + 60, 10, 34, 10))
            .Fill(bottom: Thickness));
        // Gives the look a value before the first blend reads it.
        Show(AnswerLook.Default);
    }

    /// <summary>Gets the letter.</summary>
    public Action<string>? OnTapped { get; set; }

    public string ButtonName { get; }
    public Text Answer { get; }
    public Box IndexBackground { get; }
    public Box AnswerBackground { get; }

    /// <summary>The chosen answer, whatever it looks like by now.</summary>
    public bool IsSelected { get; set; }

    public State CurrentState { get; private set; }

    public void Init(string answer, string correctAnswer)
    {
        IsSelected = false;
        SetState(State.Default);
        Answer.WriteWithoutLoneWord(answer);
        // Testers see the right answer marked. The mark becomes part of the text, so don't compare
        // the text with the question's answer.
        if (Scene.Get<IDeviceFacts>().IsDevelopmentBuild && ButtonName == correctAnswer)
            Answer.Value += " (C)";
    }

    /// <summary>
    /// The style carries a colour too, so the current one is copied over, or changing the font
    /// would undo the look.
    /// </summary>
    public void UpdateFont(bool containsSuperscriptOrSubscript) =>
        Answer.Style = (containsSuperscriptOrSubscript ? SuperscriptFont : Fonts.Answer) with { Colour = Answer.Colour };

    public void SetState(State state)
    {
        CurrentState = state;
        Alpha = state is State.Hidden ? 0 : 1;
        // A selected key still takes taps, but OnPointerClick drops them once IsSelected is set.
        TakesTaps = state is State.Default or State.Selected;
        // An older blend left running would paint over the new state. Hidden starts no new one and
        // keeps its colours under zero alpha; Default is shown at once, the others within 0.16
        // seconds.
        changing?.Kill();
        if (state is not State.Hidden)
            ChangeTo(state switch
            {
                State.Selected => AnswerLook.Selected,
                State.Correct => AnswerLook.Correct,
                State.Incorrect => AnswerLook.Incorrect,
                State.NotIntractable => AnswerLook.Default.Faded,
                _ => AnswerLook.Default,
            }, state is State.Default ? 0 : 0.16f);
        Glow(state);
        Push(state is State.Selected ? 0.5f : 0);
    }

    /// <summary>The colours of the verdict, before the state follows.</summary>
    public void ShowVerdict(bool isCorrect)
    {
        // CurrentState and TakesTaps stay as they were; SetFinalState brings them up to date
        // later.
        changing?.Kill();
        Show(isCorrect ? AnswerLook.Correct : AnswerLook.Incorrect);
        Glow(isCorrect ? State.Correct : State.Incorrect);
        Push(0);
    }

    /// <summary>Once the verdict has been seen.</summary>
    /// <param name="correctAnswer">Its letter.</param>
    public void SetFinalState(string? correctAnswer) =>
        SetState(ButtonName == correctAnswer ? State.Correct : IsSelected ? State.Incorrect : State.NotIntractable);

    /// <summary>The right answer calls for attention.</summary>
    /// <param name="isChosen">It needs less of it.</param>
    public Tween Blink(bool isChosen)
    {
        // Four quick blinks of 0.1 seconds, then two slower ones of 0.3 and 0.31, make 1.01
        // seconds. For a chosen answer the last two take 0.2 and 0.29, which makes 0.89.
        var blinks = Sequence();
        for (var i = 0; i < 4; i++)
            blinks.Append(Blink(0.05f, 0.05f));
        return blinks.Append(Blink(0.1f, isChosen ? 0.1f : 0.2f)).Append(Blink(0.19f, isChosen ? 0.1f : 0.12f));
    }

    /// <summary>Back to the default look and, with the text, to the verdict's again.</summary>
    private Sequence Blink(float away, float back) => Sequence()
        .Append(Life.Tween(() => 0, part => Show(AnswerLook.Correct.Towards(AnswerLook.Default, part)), 1, away)).Join(Answer.FadeTo(0, away))
        .Append(Life.Tween(() => 0, part => Show(AnswerLook.Default.Towards(AnswerLook.Correct, part)), 1, back)).Join(Answer.FadeTo(1, back));

    /// <summary>No, it wasn't that one.</summary>
    public Tween Shake()
    {
        // Five swings of 0.06 seconds, getting smaller; the last offset has to be 0 so that the
        // button ends in its place.
        var shake = Sequence();
        foreach (var offset in (ReadOnlySpan<float>)[-18, 15, -10, 6, 0])
            shake.Append(ShiftTo(new(offset, 0), 0.06f).Ease(Ease.InOutSine));
        return shake;
    }

    private void ChangeTo(AnswerLook to, float seconds)
    {
        // Copied first, because Show overwrites the field at every step of the blend.
        var from = look;
        if (seconds <= 0 || from == to)
            Show(to);
        else
            changing = Life.Tween(() => 0, part => Show(from.Towards(to, part)), 1, seconds);
    }

    private void Show(AnswerLook shown)
    {
        // Every colour change must pass here, or the next blend would start from colours that
        // aren't on display.
        look = shown;
        (IndexBackground.Colour, letter.Colour) = (shown.Index, shown.IndexInk);
        (AnswerBackground.Colour, AnswerBackground.ColourBelow, edge.Colour) = (shown.Answer, shown.AnswerBelow, shown.Edge);
        Answer.Colour = shown.Ink;
    }

    private void Glow(State state)
    {
        // Starts from dark each time. Selected then pulses between full and 0.45, Correct fades in
        // once and stays, and other states have no glow.
        breathing?.Kill();
        glow.Alpha = 0;
        if (state is not (State.Selected or State.Correct))
            return;
        glow.Shadow = new(state is State.Selected ? Palette.AccentLight : Palette.Right, 56, 0);
        breathing = state is State.Selected
            // The suspense while the answer is judged.
            ? Sequence().Append(glow.FadeTo(1, 0.12f)).Append(glow.FadeTo(0.45f, 0.45f).Ease(Ease.InOutSine).Loop(8, LoopType.Yoyo))
            : glow.FadeTo(1, 0.2f);
    }

    private void Push(float part)
    {
        pushing?.Kill();
        // The part is a share of Thickness: 0.5 for a selected key shifts it by 8 of its 16 units.
        pushing = key.ShiftTo(new(0, -Thickness * part), 0.07f);
    }

    public void OnPointerClick(PointerEvent pointer)
    {
        // Asks for the selection and not for the state, so a chosen answer isn't reported twice
        // whatever it looks like.
        if (!IsSelected)
            OnTapped?.Invoke(ButtonName);
    }

    /// <summary>
    /// Pressing pushes the key by 0.8, or 12.8 units, with a stronger tint. Releasing returns to
    /// the hover look, as the pointer is still over the key, and leaving clears both.
    /// </summary>
    public void OnPointerDown(PointerEvent pointer) => Touch(0.8f, 0.3f);
    public void OnPointerUp(PointerEvent pointer) => Touch(0, 0.14f);
    public void OnPointerEnter(PointerEvent pointer) => Touch(0, 0.14f);
    public void OnPointerExit(PointerEvent pointer) => Touch(0, 0);

    private void Touch(float push, float tint)
    {
        // Once an answer is selected or judged, a late release or exit must not paint the default
        // look over it.
        if (CurrentState is not State.Default)
            return;
        changing?.Kill();
        Show(AnswerLook.Default.Towards(Touched, tint));
        Push(push);
    }
}
