/*
 * Connects the matching board with its controller and record. PopulateQuestion fills the board,
 * ShowAnswers plays the shuffling, and moves on the board go to the controller. The board is set
 * again from the record on each update, so the record has the last word on where the cards stand.
 */
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Rings;

/// <summary>Each card belongs beside one of the labels.</summary>
public sealed class RingDragAndMatchView() : RingDragView(RingType.DragAndMatch)
{
    private UIDragAndMatch dragAndMatch = null!;
    private UIDragAndMatchAnswersAnimation shufflingAnimation = null!;
    private TextSizeUpdater textSizes = null!;

    protected override IRingQuestionController Controller => controller;
    /// <summary>
    /// The arrangement in which the cards start is no answer. Moving cards and then putting them
    /// all back makes this false again.
    /// </summary>
    protected override bool HasAnswer => controller.Model.RingData is { MatchOptions: { } placed, DragOptions: { } start } && !placed.SequenceEqual(start);

    private RingDragAndMatchController controller => Scene.Get<RingDragAndMatchController>();
    private RingDragAndMatchData Record => controller.Model.RingData!;

    protected override DragBoard Board => dragAndMatch;
    protected override (float Verdict, float Moves, float RightOrder) LookingTimes => (0.3f, 0.5f, 1.3f);
    protected override string Hint => Text("Ring.Match");
    protected override Node AnswerArea() => dragAndMatch = new UIDragAndMatch();

    protected override void Built()
    {
        base.Built();
        shufflingAnimation = new UIDragAndMatchAnswersAnimation(dragAndMatch);
        // Cards and labels share one updater, so their texts are sized together.
        textSizes = new TextSizeUpdater(UIAnswerDrag.LargestText, [.. dragAndMatch.DragOptions.Select(card => card.label), .. dragAndMatch.DropArea.Select(slot => slot.label)]);
        dragAndMatch.OnUpdateDropedOptions += map => controller.UpdateMatchOption(map);
    }

    protected override void PopulateQuestion()
    {
        base.PopulateQuestion();
        // The size is reset before the new texts go in and fitted after them. UpdateAnswers has to
        // follow Init, because it finds the cards by the names they have been given.
        textSizes.ResetFontSize();
        dragAndMatch.Init(Record.DragOptions!, Record.DropOptions!, Record.RingData!.Options, GameData.Accent());
        dragAndMatch.UpdateAnswers(Record.MatchOptions!);
        textSizes.UpdateFontSize();
    }

    protected override void ShowAnswers()
    {
        PlaySound(Constants.SFX_RING_QUESTION_CHOICES_IN);
        dragAndMatch.InitAnimation();
        shufflingAnimation.Show();
    }

    /// <summary>
    /// This is 0 until Show has built the sequence, so it has to be read after ShowAnswers.
    /// </summary>
    protected override float TimeToShowAnswers => shufflingAnimation.Duration;

    protected override void RingQuestionUpdated()
    {
        base.RingQuestionUpdated();
        dragAndMatch.UpdateAnswers(Record.MatchOptions!);
    }

    protected override void RingQuestionEnded()
    {
        // Stop comes before the base's ending: it puts the cards back into their places and lets
        // the board take taps again, which must not happen after the reveal has begun.
        shufflingAnimation.Stop();
        base.RingQuestionEnded();
    }

    protected override void Left()
    {
        base.Left();
        shufflingAnimation.Stop();
    }
}
