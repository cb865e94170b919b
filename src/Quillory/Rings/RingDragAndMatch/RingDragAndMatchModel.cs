/*
 * Keeps the record of a matching question. Prepare splits the options into items and shuffled
 * partners; UpdateMatchOption sends the places as JSON, and UpdatedMatchOption writes them into
 * the record and announces the change. IsRight looks up the partner of each item by its place in
 * the options.
 */
using Quillory.Data;
using Quillory.Online;
using Quillory.Play;

namespace Quillory.Rings;

/// <summary>Four items, each to be put on its partner.</summary>
public sealed class RingDragAndMatchModel : RingQuestionModel<RingDragAndMatchData>
{
    private const int Pairs = 4;

    private readonly RemoteCall<string> updatedMatchOption;

    public RingDragAndMatchModel(PhotonModel room, GameModel game, ReconnectModel reconnect) : base(RingType.DragAndMatch, room, game, reconnect) =>
        updatedMatchOption = Input<string>("UpdatedMatchOption", UpdatedMatchOption);

    /// <param name="matchOptions">Per item the partner's place, -1 for none.</param>
    public void UpdateMatchOption(int playerId, Dictionary<string, int> matchOptions) =>
        updatedMatchOption.Send(Serialization.SerializeObject(matchOptions));

    /// <summary>
    /// The first four options are the items and the last four their partners. Items are found by
    /// their text and must differ; partners may be alike.
    /// </summary>
    public override bool CanAsk(QuestionData.RingQuestionData question) => question.Options is { Count: 2 * Pairs } options && options.Take(Pairs).Distinct().Count() == Pairs;

    protected override void Prepare(RingDragAndMatchData record)
    {
        var options = record.RingData!.Options;
        record.DragOptions = options[..Pairs];
        record.DropOptions = Shuffled(options[Pairs..]);
        // The items start in the slots in their own order; the view takes this arrangement as not
        // yet answered.
        record.MatchOptions = [.. record.DragOptions];
    }

    protected override bool IsRight(RingDragAndMatchData record) =>
        record is { MatchOptions: { Length: > 0 } placed, DropOptions: { } partners }
        && placed.Index().All(entry => entry.Item is { } item && PartnerOf(item) == partners[entry.Index]);

    /// <summary>
    /// Among A, B, C, D, a, b, c, d, item C is at 2, so its partner is c at 6. An unknown text, or
    /// one from the second half, gives null, and an empty slot fails as well.
    /// </summary>
    private string? PartnerOf(string item)
    {
        var place = Options.IndexOf(item);
        return place >= 0 && place + Pairs < Options.Count ? Options[place + Pairs] : null;
    }

    private void UpdatedMatchOption(string jsonData)
    {
        // Without a record, or when ReadPlaces yields nothing, the message is dropped and the
        // arrangement stays.
        if (RingData is not { DragOptions: { } items } record || ReadPlaces(jsonData, items.Count) is not { } placed)
            return;
        LogStep("SelectedAnswer");
        record.MatchOptions = placed;
        UpdateRingQuestion();
    }
}
