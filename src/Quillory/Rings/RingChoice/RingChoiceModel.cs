/*
 * Adds choosing options and the fifty-fifty to the phases of a ring question. Requests pass
 * through Input, so the handlers run only on the host while the question is in play. They change
 * the record first and announce it afterwards; how a choice is stored and which options are right
 * is left to the kinds.
 */
using Quillory.Data;
using Quillory.Online;
using Quillory.Play;

namespace Quillory.Rings;

/// <summary>The kinds in which options are chosen: they have the fifty-fifty, too.</summary>
public abstract class RingChoiceModel<TRecord> : RingQuestionModel<TRecord> where TRecord : RingGameDataBase, new()
{
    private readonly Announcement removedFiftyFifty;
    private readonly RemoteCall selectedFiftyFifty;
    private readonly RemoteCall<string> selectedAnswer;

    protected RingChoiceModel(RingType type, PhotonModel room, GameModel game, ReconnectModel reconnect) : base(type, room, game, reconnect)
    {
        removedFiftyFifty = Announce("RemovedFiftyFiftyAssistOptions", "RemovedFiftyFiftyAssistOptions", () => OnSelectedFiftyFiftyAssist?.Invoke());
        selectedFiftyFifty = Input("SelectedFiftyFiftyAssist", SelectedFiftyFiftyAssist);
        selectedAnswer = Input<string>("SelectedAnswer", SelectedAnswer);
    }

    public event Action? OnSelectedFiftyFiftyAssist;

    /// <summary>Host: to be taken from the side's stock.</summary>
    public event Action? OnUpdateFiftyFiftyAssistAmount;

    public void SelectAnswer(int playerId, string answer) => selectedAnswer.Send(answer);
    public void SelectFiftyFiftyAssist(int playerId) => Use(selectedFiftyFifty, Constants.ASSIST_HALFHALF);

    protected abstract void Select(TRecord record, string answer);
    protected abstract void Deselect(TRecord record, string answer);
    protected abstract IReadOnlyList<string> RightOptions(TRecord record);
    protected abstract List<string> RemovedOptions(TRecord record);

    private void SelectedAnswer(string answer)
    {
        var record = RingData!;
        // A tap may cross the fifty-fifty: what has gone can't be chosen, nor taken back.
        if (!Options.Contains(answer) || RemovedOptions(record).Contains(answer))
            return;
        LogStep("SelectedAnswer");
        Select(record, answer);
        UpdateRingQuestion();
    }

    private void SelectedFiftyFiftyAssist()
    {
        if (!MayGive(Constants.ASSIST_HALFHALF))
            return;
        LogStep("SelectedFiftyFiftyAssist");
        var record = RingData!;
        var right = RightOptions(record);
        // Half of the wrong options go, rounded down, and never a right one: with four options and
        // one right, (4 - 1) / 2 = 1 goes; with six and two right, 2 go.
        var removed = Shuffled(Options.Except(right)).Take((Options.Count - right.Count) / 2).ToList();
        // Takes back a removed option that was already chosen. Afterwards SelectedAnswer refuses
        // it, so it could no longer be undone by a tap.
        removed.ForEach(option => Deselect(record, option));
        RemovedOptions(record).AddRange(removed);
        OnUpdateFiftyFiftyAssistAmount?.Invoke();
        removedFiftyFifty.Send();
    }
}
