/*
 * Keeps the record of an ordering question, whose options are stored in their right order. Prepare
 * shuffles them for the tray and empties the slots; UpdateDropOption sends the places as JSON, and
 * UpdatedDropOption writes them into the record and announces the change.
 */
using Quillory.Data;
using Quillory.Online;
using Quillory.Play;

namespace Quillory.Rings;

/// <summary>Items to be put into their order.</summary>
public sealed class RingDragAndOrderModel : RingQuestionModel<RingDragAndOrderData>
{
    private readonly RemoteCall<string> updatedDropOption;

    public RingDragAndOrderModel(PhotonModel room, GameModel game, ReconnectModel reconnect) : base(RingType.DragAndOrder, room, game, reconnect) =>
        updatedDropOption = Input<string>("UpdatedDropOption", UpdatedDropOption);

    /// <param name="dropOptions">Per item its place, -1 for none.</param>
    public void UpdateDropOption(int playerId, Dictionary<string, int> dropOptions) =>
        updatedDropOption.Send(Serialization.SerializeObject(dropOptions));

    /// <summary>
    /// One item has no order, and like texts could not be told apart, since places are kept per
    /// text.
    /// </summary>
    public override bool CanAsk(QuestionData.RingQuestionData question) => question.Options is { Count: > 1 } options && options.Distinct().Count() == options.Count;

    protected override void Prepare(RingDragAndOrderData record)
    {
        record.ShuffleDragOptions = Shuffled(record.RingData!.Options);
        // One null per item: each slot starts empty.
        record.DropOptions = new string?[record.ShuffleDragOptions.Count];
    }

    /// <summary>
    /// For A, B, C only that same row is right; an empty slot makes it wrong.
    /// </summary>
    protected override bool IsRight(RingDragAndOrderData record) => record.DropOptions is { } placed && placed.SequenceEqual(Options);

    private void UpdatedDropOption(string jsonData)
    {
        // Without a record, or when ReadPlaces yields nothing, the slots stay as they were.
        if (RingData is not { ShuffleDragOptions: { } items } record || ReadPlaces(jsonData, items.Count) is not { } placed)
            return;
        LogStep("SelectedAnswer");
        record.DropOptions = placed;
        UpdateRingQuestion();
    }
}
