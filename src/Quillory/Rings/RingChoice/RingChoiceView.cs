/*
 * Turns a choice record into buttons and plays its reveal. PopulateQuestion takes the buttons from
 * the subclass's FillButtons and sends their taps to the controller; RingQuestionUpdated then sets
 * each button's state from the option lists that the subclass reads out of the record. When the
 * question ends, RingQuestionEnded builds one timed sequence, with Turn for the options and a
 * winning or losing tail after it. Options are matched to buttons by their text, so the lists and
 * the buttons must use the same strings.
 */
using System.Globalization;
using Quillory.Data;
using Quillory.Engine.Tweens;
using SkiaSharp;

namespace Quillory.Rings;

/// <summary>Options to tap. A tap only asks the host: looks change when its record comes back, on all devices together.</summary>
public abstract class RingChoiceView<TModel, TRecord>(RingType type) : RingQuestionBaseView(type)
    where TModel : RingChoiceModel<TRecord> where TRecord : RingGameDataBase, new()
{
    private List<RingOptionButton> answerButtons = [];

    protected abstract RingChoiceController<TModel, TRecord> Choice { get; }
    protected sealed override IRingQuestionController Controller => Choice;
    protected TRecord Record => Choice.Model.RingData!;

    // What the record says.
    protected abstract IReadOnlyList<string> Options { get; }
    protected abstract IReadOnlyList<string> RightOptions { get; }
    protected abstract IReadOnlyList<string> RemovedOptions { get; }
    protected abstract IReadOnlyList<string> SelectedOptions { get; }

    /// <summary>As many as are asked for.</summary>
    protected sealed override bool IsComplete => SelectedOptions.Count == RightOptions.Count;

    /// <summary>
    /// HasRingData has to be tested first, because the lists read Record, which takes the data for
    /// granted. Removed options count too: with nothing chosen and two options taken away, this is
    /// already true.
    /// </summary>
    protected sealed override bool HasAnswer => Choice.Model.HasRingData && SelectedOptions.Count + RemovedOptions.Count > 0;

    /// <summary>The answer can only be locked in when as many are chosen: nobody should have to find that out.</summary>
    protected override string Hint => RightOptions.Count == 1 ? Text("Ring.ChooseOne") : string.Format(CultureInfo.InvariantCulture, Text("Ring.ChooseMany"), RightOptions.Count);

    // From the sound of the reveal to the options, and from there to the button's verdict.
    protected virtual float VerdictDelay => 0.1f;
    protected virtual float RegretDelay => 1;

    /// <summary>Gives every option its button.</summary>
    /// <returns>The buttons in use.</returns>
    protected abstract IEnumerable<RingOptionButton> FillButtons(SKColor ring);

    protected override void Subscribe()
    {
        base.Subscribe();
        var model = Choice.Model;
        // Hear is given both the adding and the removing, so that the same delegate can be taken
        // off the model again.
        Hear(OnSelectedFiftyFiftyAssist, heard => model.OnSelectedFiftyFiftyAssist += heard, heard => model.OnSelectedFiftyFiftyAssist -= heard);
        Hear(GameController.UpdateFiftyFiftyAssist, heard => model.OnUpdateFiftyFiftyAssistAmount += heard, heard => model.OnUpdateFiftyFiftyAssistAmount -= heard);
    }

    protected override void PopulateQuestion()
    {
        base.PopulateQuestion();
        answerButtons = [.. FillButtons(GameData.Accent())];
        // The handler is assigned, not added, so a button that serves several questions still asks
        // only once per tap.
        foreach (var button in answerButtons)
            button.OnTapped = Choice.SelectAnswer;
    }

    protected override void ShowAnswers()
    {
        PlaySound(Constants.SFX_RING_QUESTION_CHOICES_IN);
        answerButtons.ForEach(button => button.InitAnimation());
    }

    protected override void RingQuestionUpdated()
    {
        base.RingQuestionUpdated();
        PlaySound(Constants.SFX_RING_QUESTION_CHOICE_TAPPED);
        // Removed is tested before selected: an option that is in both lists is hidden.
        foreach (var button in answerButtons)
            button.SetState(
                RemovedOptions.Contains(button.answer) ? RingOptionButton.State.Hidden
                : SelectedOptions.Contains(button.answer) ? RingOptionButton.State.Selected
                : RingOptionButton.State.Default);
    }

    protected override void CloseAnswers() => answerButtons.ForEach(button => button.IsSelected = true);

    protected override bool HasFiftyFifty => true;
    protected override void SelectFiftyFifty() => Choice.SelectFiftyFiftyAssist();

    private void OnSelectedFiftyFiftyAssist()
    {
        // The buttons follow the record first, so the removed options are already hidden when the
        // fifty-fifty is shown.
        RingQuestionUpdated();
        ShowFiftyFifty();
    }

    protected override void RingQuestionEnded()
    {
        base.RingQuestionEnded();
        var reveal = BeginReveal().Wait(1.5f).Call(() => PlaySound(Constants.SFX_RING_QUESTION_ANSWER_REVEAL));
        if (Record.IsWinner)
        {
            // Turning starts at the present end of the sequence. The return keeps regret and loss
            // out of a winner's reveal.
            Turn(reveal, reveal.Duration);
            reveal.Call(Celebrate).Wait(3).Call(Award);
            return;
        }
        if (VerdictDelay > 0)
            reveal.Wait(VerdictDelay);
        // Read once, before Insert and Wait make the sequence longer, so that the turning and the
        // regret start together.
        var verdict = reveal.Duration;
        Turn(reveal, verdict);
        reveal.Insert(verdict, Regret(RegretDelay)).Wait(1);
        // Taken before the short wait, so that the missed right options all start at this one
        // moment and not one after another.
        var missed = reveal.Duration;
        reveal.Wait(0.1f);
        // Here and in Turn the states are read while the sequence is built, not when it plays. The
        // dimming that Turn has scheduled has therefore not changed them yet.
        foreach (var button in answerButtons)
            if (RightOptions.Contains(button.answer) && button.CurrentState is not (RingOptionButton.State.Selected or RingOptionButton.State.Hidden))
                reveal.Insert(missed, button.AnimateDisplayCorrectAnswer());
        reveal.Call(ShowLoss);
    }

    /// <summary>The chosen ones show their other side, and the others step back.</summary>
    private void Turn(Sequence reveal, float at)
    {
        // With A chosen and C removed out of A, B, C and D, these are B and D; C stays hidden.
        var others = answerButtons.FindAll(button => !SelectedOptions.Contains(button.answer) && button.CurrentState is not RingOptionButton.State.Hidden);
        reveal.CallAt(at, () => others.ForEach(button => button.SetState(RingOptionButton.State.NotIntractable)));
        foreach (var button in answerButtons)
            if (SelectedOptions.Contains(button.answer) && button.CurrentState is not RingOptionButton.State.Hidden)
                reveal.Insert(at, RightOptions.Contains(button.answer) ? button.AnimateCorrectAnswer() : button.AnimateWrongAnswer());
    }
}
