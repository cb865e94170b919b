/*
 * Draws one answer key and plays its states. Init brings the key in for a new question, the Set
 * methods start the animator's named animations, and Show puts a look on the boxes and the letter.
 * A hidden key ignores the Set methods, so Init has to come before them. Pointer events push the
 * face down and lift it, and a click is reported through OnTapped with the key's letter.
 */
using Quillory.Backend;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;
using Quillory.Questions;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Remote;

/// <summary>A key of the answer pad: nothing but its letter, as large as the hand that looks for it.</summary>
public sealed class UIControllerViewAnswerButton : Node, IPointerClickHandler, IPointerDownHandler, IPointerUpHandler, IPointerExitHandler
{
    private const float Thickness = 26, Round = 72, LargestLetter = 400, FadeTime = 0.16f;

    private readonly Box edge, face, glow;
    private readonly Node key;
    private readonly Text buttonLabel;
    private readonly Animator animator;
    /// <summary>
    /// The look as it is drawn now, in the midst of a blend too. ChangeTo starts from it, so a
    /// change that interrupts another goes on without a jump.
    /// </summary>
    private AnswerLook look;
    private Tween? changing, pushing;

    /// <param name="letter">"A" to "D".</param>
    public UIControllerViewAnswerButton(string letter)
    {
        // The letter is parsed as a Key for the keyboard shortcut as well, so it must be the name
        // of a member of that enum; otherwise the constructor throws.
        Name = ButtonName = letter;
        (CatchesTaps, PointerShape, Shortcuts) = (true, Engine.Scenes.PointerShape.Hand, [Enum.Parse<Key>(letter)]);
        glow = Add(new Box { Colour = SKColors.Transparent, Radius = Round, Shadow = new(Palette.AccentLight, 70, 0), Alpha = 0 }.Fill(-6, -6, -6, -6));
        edge = Add(new Box { Radius = Round, Shadow = new(Palette.Shadow, 36, 16) });
        key = Add(new Node(
            face = new Box { Radius = Round },
            buttonLabel = new Text(new TextStyle(FontFace.Heading, 700, LargestLetter, Palette.AccentDeep), letter) { Wraps = false, MinSize = 60, MaxSize = LargestLetter }.Fill(40, 10, 40, 10))
            .Fill(bottom: Thickness));
        Show(AnswerLook.Default);
        // The Set methods play these states by name, so a state renamed here has to be renamed
        // there too.
        animator = new Animator(this)
        {
            { "Selected", () => Sequence().Call(() => ChangeTo(AnswerLook.Selected, Palette.AccentLight)).Append(ScaleTo(1.03f, 0.08f)).Append(ScaleTo(1, 0.2f)) },
            { "Flash", Flash },
            { "Correct", () => Sequence().Call(() => ChangeTo(AnswerLook.Correct, Palette.Right)).Append(ScaleTo(1.05f, 0.12f)).Append(ScaleTo(1, 0.35f).Ease(Ease.OutBack)) },
            { "Incorrect", Shake },
        };
        SetHide();
    }

    public event Action<string>? OnTapped;

    public string ButtonName { get; }
    public bool isSelected { get; set; }

    /// <summary>What the key shows last: "Selected", "Flash", "Correct" or "Incorrect"; null before.</summary>
    public string? Shown => animator.State;

    /// <summary>
    /// No separate flag exists: SetHide sets the alpha to 0, and Init ends the hiding by setting it
    /// to 1.
    /// </summary>
    public bool IsHidden => Alpha == 0;

    /// <param name="isMine">Somebody on this device is to answer; otherwise the key steps back, and a tap is told why.</param>
    public void Init(string correctAnswer, bool isMine)
    {
        isSelected = false;
        // Before the first movement: it goes back to how the key rests now.
        (Alpha, TakesTaps, glow.Alpha) = (1, true, 0);
        animator.IsEnabled = true;
        animator.Rebind();
        // A blend that is still running would go on painting its own look over the one set next.
        changing?.Kill();
        Show(isMine ? AnswerLook.Default : AnswerLook.Default.Faded);
        // Development builds mark the correct key, as "B (C)" when B is right. ButtonName stays
        // the plain letter, so comparing and sending are not affected.
        buttonLabel.Value = Scene.Get<IDeviceFacts>().IsDevelopmentBuild && ButtonName == correctAnswer ? ButtonName + " (C)" : ButtonName;
        key.Scale = new(0.7f);
        key.ScaleTo(1, 0.25f).Ease(Curves.Popup);
    }

    public void DisableAnimator() => animator.IsEnabled = false;

    /// <summary>Another key is chosen, or the time is up.</summary>
    public void DisableClick()
    {
        TakesTaps = false;
        // A key that has shown a state keeps its look, so a revealed or selected answer is not
        // faded by a later call.
        if (!isSelected && Shown is null)
            ChangeTo(AnswerLook.Default.Faded, null);
    }

    public void SetHide() => (Alpha, TakesTaps) = (0, false);
    public void SetCorrect() => Play("Correct");
    public void SetIncorrect() => Play("Incorrect");
    public void SetSelected() => Play("Selected");
    public void SetFlash() => Play("Flash");

    private void Play(string state)
    {
        // The reveal calls SetCorrect on the key of the correct answer whether it is visible or
        // not; a hidden one must stay hidden.
        if (IsHidden)
            return;
        animator.IsEnabled = true;
        animator.Play(state);
    }

    /// <summary>Yes, or no? For the second before it is known.</summary>
    private Tween Flash()
    {
        var flash = Sequence();
        // Five rounds of two looks at 0.1 s each take 1 s. The reveal waits just as long before it
        // plays "Correct", so the two have to change together.
        for (var i = 0; i < 5; i++)
            flash.Call(() => Show(AnswerLook.Correct)).Wait(0.1f).Call(() => Show(AnswerLook.Selected)).Wait(0.1f);
        return flash;
    }

    private Tween Shake()
    {
        var shake = Sequence().Call(() => ChangeTo(AnswerLook.Incorrect, null));
        // The offsets are positions, not steps, and swing less each time. The last must be 0, or
        // the key would come to rest beside its place. Five moves of 0.06 s take 0.3 s.
        foreach (var offset in (ReadOnlySpan<float>)[-26, 22, -15, 8, 0])
            shake.Append(ShiftTo(new(offset, 0), 0.06f).Ease(Ease.InOutSine));
        return shake;
    }

    private void ChangeTo(AnswerLook to, SKColor? light)
    {
        changing?.Kill();
        // Show overwrites the field at each step of the blend, so the start is kept in a local;
        // otherwise each step would blend from an already blended look.
        var from = look;
        changing = Life.Tween(() => 0, part => Show(from.Towards(to, part)), 1, FadeTime);
        glow.Alpha = light is null ? 0 : 1;
        if (light is { } colour)
            glow.Shadow = new(colour, 70, 0);
    }

    private void Show(AnswerLook shown)
    {
        look = shown;
        (face.Colour, face.ColourBelow, edge.Colour) = (shown.Answer, shown.AnswerBelow, shown.Edge);
        buttonLabel.Colour = shown == AnswerLook.Default ? Palette.AccentDeep : shown.Ink;
    }

    public void OnPointerClick(PointerEvent pointer) => OnTapped?.Invoke(ButtonName);
    public void OnPointerDown(PointerEvent pointer) => Push(0.8f);
    public void OnPointerUp(PointerEvent pointer) => Push(0);
    /// <summary>
    /// Lifts the key when the pointer slides off, without waiting for a release on it.
    /// </summary>
    public void OnPointerExit(PointerEvent pointer) => Push(0);

    private void Push(float part)
    {
        pushing?.Kill();
        // Pressed, the face sinks by 0.8 × 26 = 20.8, less than the thickness of 26, so a strip of
        // the edge stays visible below it.
        pushing = key.ShiftTo(new(0, -Thickness * part), 0.06f);
    }
}
