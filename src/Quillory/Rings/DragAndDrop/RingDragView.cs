using Quillory.Data;

namespace Quillory.Rings;

/// <summary>Cards are dragged to where they belong. In the end each shows whether it is there, and the wrong ones go to their places.</summary>
public abstract class RingDragView(RingType type) : RingQuestionBaseView(type)
{
    protected abstract DragBoard Board { get; }

    /// <summary>Seconds to look at the verdict, to see the cards move, and to look at the right order before the words cover it.</summary>
    protected abstract (float Verdict, float Moves, float RightOrder) LookingTimes { get; }

    protected sealed override void CloseAnswers() => Board.SetDisableState();

    protected override void RingQuestionEnded()
    {
        base.RingQuestionEnded();
        var reveal = BeginReveal().Wait(1.5f).Call(() => PlaySound(Constants.SFX_RING_QUESTION_ANSWER_REVEAL));
        var cards = Board.DragOptions;
        if (Model.State!.IsWinner)
        {
            var start = reveal.Duration;
            cards.ForEach(card => reveal.Insert(start, card.AnimateCorrectAnswer()));
            reveal.Call(Celebrate).Wait(3).Call(Award);
            return;
        }
        var verdict = reveal.Wait(0.1f).Duration;
        reveal.Insert(verdict, Regret(1));
        foreach (var card in cards)
            if (card.dragAndDropData.Id >= 0)
                reveal.Insert(verdict, card.dragAndDropData.IsCorrect ? card.AnimateCorrectAnswer() : card.AnimateWrongAnswer());
        var moved = reveal.Wait(LookingTimes.Verdict).Call(Board.SwapToCorrectOrder).Wait(LookingTimes.Moves).Duration;
        foreach (var card in cards)
            if (!card.dragAndDropData.IsCorrect)
                reveal.Insert(moved, card.AnimateDisplayCorrectAnswer());
        reveal.Wait(LookingTimes.RightOrder).Call(ShowLoss);
    }

    protected override void Left()
    {
        base.Left();
        Board.DisableRevealAnimator();
    }
}
