/*
 * Connects the ordering board with its controller and record. PopulateQuestion fills the board and
 * hides its slots until ShowAnswers slides them in. Moves go to the controller, and each update of
 * the record is laid out on the board again.
 */
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Rings;

/// <summary>Cards go from the tray into numbered slots. Only a full row can be locked in.</summary>
public sealed class RingDragAndOrderView() : RingDragView(RingType.DragAndOrder)
{
    private UIDragAndOrder dragAndOrder = null!;
    private TextSizeUpdater? textSizes;

    protected override IRingQuestionController Controller => controller;
    /// <summary>
    /// The array is there from Prepare on, so this holds even while the slots are empty; whether
    /// the row is full is up to IsComplete.
    /// </summary>
    protected override bool HasAnswer => controller.Model.RingData?.DropOptions is { Length: > 0 };

    private RingDragAndOrderController controller => Scene.Get<RingDragAndOrderController>();
    private RingDragAndOrderData Record => controller.Model.RingData!;

    protected override DragBoard Board => dragAndOrder;
    protected override (float Verdict, float Moves, float RightOrder) LookingTimes => (1.1f, 0, 3);
    protected override string Hint => Text("Ring.Order");
    protected override Node AnswerArea() => dragAndOrder = new UIDragAndOrder();

    protected override void Built()
    {
        base.Built();
        // The submit button depends on the board, so it is looked at again both after the player's
        // own move and after the host's arrangement.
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
        // Made for each question, as Init may have replaced the cards. The updater must be given
        // the labels that are in use now.
        textSizes = new TextSizeUpdater(UIAnswerDrag.LargestText, [.. dragAndOrder.DragOptions.Select(card => card.label)]);
        textSizes.ResetFontSize();
        textSizes.UpdateFontSize();
        dragAndOrder.HideSlots();
    }

    /// <summary>
    /// Asks the board, not the record, so a card just put down counts before the host has replied.
    /// </summary>
    protected override bool IsComplete => dragAndOrder.AreAllPlaced;

    protected override void ShowAnswers()
    {
        PlaySound(Constants.SFX_RING_QUESTION_CHOICES_IN);
        dragAndOrder.InitAnimation();
        dragAndOrder.SlideIn();
    }

    protected override void RingQuestionUpdated()
    {
        base.RingQuestionUpdated();
        dragAndOrder.UpdateAnswers(Record.DropOptions!);
    }
}
