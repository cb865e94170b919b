using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Rings;

/// <summary>Cards go from the tray into numbered slots. Only a full row can be locked in.</summary>
public sealed class RingDragAndOrderView() : RingQuestionBaseView(RingType.DragAndOrder)
{
    private UIDragAndOrder dragAndOrder = null!;
    private TextSizeUpdater? textSizes;

    protected override IRingQuestionController Controller => controller;
    protected override bool HasAnswer => controller.Model.RingData?.DropOptions is { Length: > 0 };

    private RingDragAndOrderController controller => Scene.Get<RingDragAndOrderController>();
    private RingDragAndOrderData Record => controller.Model.RingData!;

    protected override string Hint => Text("Ring.Order");
    protected override Node AnswerArea() => dragAndOrder = new UIDragAndOrder();

    protected override void Built()
    {
        base.Built();
        dragAndOrder.OnSetDropedOptions += UpdateSubmitButton;
        dragAndOrder.OnUpdateDropedOptions += map =>
        {
            UpdateSubmitButton();
            controller.UpdateDropOption(map);
        };
    }

    protected override void PopulateQuestion()
    {
        base.PopulateQuestion();
        dragAndOrder.Init(Record.ShuffleDragOptions!, Record.RingData!.Options, GameData.Accent());
        textSizes = new TextSizeUpdater(UIAnswerDrag.LargestText, [.. dragAndOrder.DragOptions.Select(card => card.label)]);
        textSizes.ResetFontSize();
        textSizes.UpdateFontSize();
        dragAndOrder.HideSlots();
        UpdateSubmitButtonState(false);
    }

    private void UpdateSubmitButton() => UpdateSubmitButtonState(dragAndOrder is { AreAllPlaced: true, IsDisabled: false });

    protected override void ShowAnswers()
    {
        AudioController.PlaySound(Constants.SFX_RING_QUESTION_CHOICES_IN);
        dragAndOrder.InitAnimation();
        dragAndOrder.SlideIn();
    }

    protected override void RingQuestionUpdated()
    {
        base.RingQuestionUpdated();
        dragAndOrder.UpdateAnswers(Record.DropOptions!);
    }

    protected override void CloseAnswers() => dragAndOrder.SetDisableState();

    protected override void RingQuestionEnded()
    {
        base.RingQuestionEnded();
        var reveal = BeginReveal().Wait(1.5f).Call(() => AudioController.PlaySound(Constants.SFX_RING_QUESTION_ANSWER_REVEAL));
        if (Record.IsWinner)
        {
            var start = reveal.Duration;
            dragAndOrder.DragOptions.ForEach(card => reveal.Insert(start, card.AnimateCorrectAnswer()));
            reveal.Call(Celebrate).Wait(3).Call(Award);
            return;
        }
        var verdict = reveal.Wait(0.1f).Duration;
        reveal.Insert(verdict, Regret(1));
        foreach (var card in dragAndOrder.DragOptions)
            if (card.dragAndDropData.Id >= 0)
                reveal.Insert(verdict, card.dragAndDropData.IsCorrect ? card.AnimateCorrectAnswer() : card.AnimateWrongAnswer());
        var swap = reveal.Wait(1.1f).Call(dragAndOrder.SwapToCorrectOrder).Duration;
        foreach (var card in dragAndOrder.DragOptions)
            if (!card.dragAndDropData.IsCorrect)
                reveal.Insert(swap, card.AnimateDisplayCorrectAnswer());
        reveal.Wait(3).Call(ShowLoss);
    }

    protected override void Left()
    {
        base.Left();
        dragAndOrder.DisableRevealAnimator();
    }
}
