/*
 * Wraps an answer key and adds the blinking, growing and shaking that reveal whether the answer
 * was right. Taps travel from the key through Tapped to OnTapped. PlayCorrectAnswer and
 * PlayWrongAnswer both start with Flash, add their own steps to answerSequence and close with End,
 * which stores the completion callback. That callback runs when the sequence reaches its end or
 * when KillAnimations cuts it short, so whoever waits for it is not left hanging.
 */
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Questions;
using Quillory.Shell;

namespace Quillory.Finale;

/// <summary>One of the final round's two answers.</summary>
public sealed class UIFinalRoundAnswerButton : Node
{
    public const float LargestText = 118;
    private const float Blink = 0.1f, GrowTime = 0.35f, WrongTime = 0.25f;

    private readonly UIAnswerButton key;
    private readonly UIAnswerRevealAnimations shine;
    private Sequence? answerSequence;
    /// <summary>
    /// Holds the completion callback while a reveal is running, and null once it has been taken.
    /// </summary>
    private Action? finish;

    /// <param name="letter">"A" or "B".</param>
    public UIFinalRoundAnswerButton(string letter)
    {
        key = Add(new UIAnswerButton(letter));
        key.OnTapped = Tapped;
        shine = Add(new UIAnswerRevealAnimations(letter));
        // The particles become a sibling of the answer text and copy its anchors and offsets, so
        // that they cover the same area.
        TextParticle = key.Answer.Parent!.Add(new TextParticle(key.Answer) { TakesTaps = false, Colour = Palette.Accent });
        (TextParticle.AnchorMin, TextParticle.AnchorMax, TextParticle.OffsetMin, TextParticle.OffsetMax) = (Answer.AnchorMin, Answer.AnchorMax, Answer.OffsetMin, Answer.OffsetMax);
    }

    /// <summary>Gets the letter.</summary>
    public Action<string>? OnTapped { get; set; }

    public string ButtonName => key.ButtonName;
    public Text Answer => key.Answer;
    public UIAnswerButton.State CurrentState => key.CurrentState;
    public TextParticle TextParticle { get; }

    /// <summary>Takes no taps: the question isn't there yet, or it is answered.</summary>
    public bool IsSelected { get => !TakesTaps; set => TakesTaps = !value; }

    public void Init(string answer, string correctAnswer)
    {
        // This runs a callback that is still pending, and does so before the new answer is set.
        // Callers must be ready for it inside Init.
        KillAnimations();
        key.Init(answer, correctAnswer);
        // No taps until the owner sets this to false. It governs taps only and is separate from
        // the key's Selected state.
        IsSelected = true;
        TextParticle.Init();
        // A reveal killed halfway can leave the button grown up to 1.035.
        Scale = System.Numerics.Vector2.One;
    }

    public void SetState(UIAnswerButton.State state) => key.SetState(state);
    public void PlayShine() => shine.PlayAnimation();

    /// <param name="onRight">The verdict shows.</param>
    public void PlayCorrectAnswer(Action onRight, Action onComplete)
    {
        // Four blinks take 4 × 0.2 = 0.8 seconds and growing 0.35, so onRight comes after 1.15
        // seconds and onComplete after 1.85. If the sequence is killed before the verdict, onRight
        // is not called, but onComplete is.
        Flash(4);
        answerSequence!
            .Call(PlayShine)
            .Append(ScaleTo(1.035f, GrowTime).Ease(Ease.OutQuad))
            .Call(() =>
            {
                SetState(UIAnswerButton.State.Correct);
                onRight();
                PlayShine();
            })
            .Append(ScaleTo(1, GrowTime).Ease(Ease.OutQuad))
            .Wait(GrowTime);
        End(onComplete);
    }

    public void PlayWrongAnswer(AudioController audio, Action onComplete)
    {
        Flash(3);
        answerSequence!
            .Call(() =>
            {
                SetState(UIAnswerButton.State.Default);
                audio.PlaySound(Constants.SFX_FINAL_ROUND_QUESTION_WRONG_ANSWER);
            })
            .Wait(WrongTime)
            .Call(() =>
            {
                // The verdict falls after 0.6 + 0.25 = 0.85 seconds. Nothing is appended for the
                // shake, so onComplete follows without waiting for it.
                SetState(UIAnswerButton.State.Incorrect);
                key.Shake();
            });
        End(onComplete);
    }

    private void Flash(int times)
    {
        // Ends the earlier reveal and its callback before the new sequence replaces the field. End
        // stores the new callback only later, so this call can't use it up.
        KillAnimations();
        answerSequence = Sequence();
        for (var i = 0; i < times; i++)
            answerSequence.Call(() => SetState(UIAnswerButton.State.Default)).Wait(Blink).Call(() => SetState(UIAnswerButton.State.Selected)).Wait(Blink);
    }

    private void End(Action onComplete)
    {
        finish = onComplete;
        answerSequence!.Call(Finish);
    }

    /// <summary>What comes after the answer comes in any case, and once.</summary>
    private void Finish()
    {
        // The field is emptied before the call, because the callback may itself lead back to
        // KillAnimations or start another reveal.
        var last = finish;
        finish = null;
        last?.Invoke();
    }

    /// <summary>An answer that is still being shown is over at once.</summary>
    public void KillAnimations()
    {
        answerSequence?.Kill();
        Finish();
    }

    private void Tapped(string letter)
    {
        Scene.Log.Information("Button tapped");
        OnTapped?.Invoke(letter);
    }
}
