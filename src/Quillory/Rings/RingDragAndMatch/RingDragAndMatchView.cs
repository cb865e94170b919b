using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Rings;

/// <summary>Each card belongs beside one of the labels.</summary>
public sealed class RingDragAndMatchView() : RingQuestionBaseView(RingType.DragAndMatch)
{
    private UIDragAndMatch dragAndMatch = null!;
    private UIDragAndMatchAnswersAnimation shufflingAnimation = null!;
    private TextSizeUpdater textSizes = null!;

    protected override IRingQuestionController Controller => controller;
    protected override bool HasAnswer => controller.Model.RingData?.MatchOptions is { Length: > 0 };

    private RingDragAndMatchController controller => Scene.Get<RingDragAndMatchController>();
    private RingDragAndMatchData Record => controller.Model.RingData!;

    protected override string Hint => Text("Ring.Match");
    protected override Node AnswerArea() => dragAndMatch = new UIDragAndMatch();

    protected override void Built()
    {
        base.Built();
        shufflingAnimation = new UIDragAndMatchAnswersAnimation(dragAndMatch);
        textSizes = new TextSizeUpdater(UIAnswerDrag.LargestText, [.. dragAndMatch.DragOptions.Select(card => card.label), .. dragAndMatch.DropArea.Select(slot => slot.label)]);
        dragAndMatch.OnUpdateDropedOptions += map => controller.UpdateMatchOption(map);
    }

    protected override void PopulateQuestion()
    {
        base.PopulateQuestion();
        textSizes.ResetFontSize();
        dragAndMatch.Init(Record.DragOptions!, Record.DropOptions!, Record.RingData!.Options, GameData.Accent());
        dragAndMatch.UpdateAnswers(Record.MatchOptions!);
        textSizes.UpdateFontSize();
        UpdateSubmitButtonState(true);
    }

    protected override void ShowAnswers()
    {
        AudioController.PlaySound(Constants.SFX_RING_QUESTION_CHOICES_IN);
        dragAndMatch.InitAnimation();
        shufflingAnimation.Show();
    }

    protected override float TimeToShowAnswers => shufflingAnimation.Duration;

    protected override void RingQuestionUpdated()
    {
        base.RingQuestionUpdated();
        dragAndMatch.UpdateAnswers(Record.MatchOptions!);
    }

    protected override void CloseAnswers() => dragAndMatch.SetDisableState();

    protected override void RingQuestionEnded()
    {
        base.RingQuestionEnded();
        shufflingAnimation.Stop();
        var reveal = BeginReveal().Wait(1.5f).Call(() => AudioController.PlaySound(Constants.SFX_RING_QUESTION_ANSWER_REVEAL));
        if (Record.IsWinner)
        {
            var start = reveal.Duration;
            dragAndMatch.DragOptions.ForEach(card => reveal.Insert(start, card.AnimateCorrectAnswer()));
            reveal.Call(Celebrate).Wait(3).Call(Award);
            return;
        }
        var verdict = reveal.Wait(0.1f).Duration;
        reveal.Insert(verdict, Regret(1));
        foreach (var card in dragAndMatch.DragOptions)
            reveal.Insert(verdict, card.dragAndDropData.IsCorrect ? card.AnimateCorrectAnswer() : card.AnimateWrongAnswer());
        // The right pairs can be read before the words cover them.
        reveal.Wait(0.3f).Call(dragAndMatch.SwapToCorrectOrder).Wait(0.5f);
        var swapped = reveal.Duration;
        foreach (var card in dragAndMatch.DragOptions)
            if (!card.dragAndDropData.IsCorrect)
                reveal.Insert(swapped, card.AnimateDisplayCorrectAnswer());
        reveal.Wait(1.3f).Call(ShowLoss);
    }

    protected override void Left()
    {
        base.Left();
        shufflingAnimation.Stop();
        dragAndMatch.DisableRevealAnimator();
    }
}
