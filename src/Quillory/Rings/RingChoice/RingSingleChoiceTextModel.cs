/*
 * Holds the rules for questions with one right option, whose place in the option list is the first
 * number of Answer. The record keeps the chosen text, and IsRight compares it with the text at
 * that place.
 */
using Quillory.Data;
using Quillory.Online;
using Quillory.Play;

namespace Quillory.Rings;

/// <summary>One option is right.</summary>
public sealed class RingSingleChoiceTextModel(PhotonModel room, GameModel game, ReconnectModel reconnect)
    : RingChoiceModel<RingSingleChoiceTextData>(RingType.SingleChoiceText, room, game, reconnect)
{
    /// <summary>
    /// The number is a place counted from 0: with four options 0 to 3 will do, and 4 will not.
    /// </summary>
    public override bool CanAsk(QuestionData.RingQuestionData question) => question is { Options: { } options, Answer: [>= 0 and var right, ..] } && right < options.Count;

    protected override void Prepare(RingSingleChoiceTextData record) { }
    protected override bool IsRight(RingSingleChoiceTextData record) => record.SelectedAnswer == RightOptions(record)[0];
    protected override void Select(RingSingleChoiceTextData record, string answer) => record.SelectedAnswer = answer;

    protected override void Deselect(RingSingleChoiceTextData record, string answer)
    {
        // Only the present choice is cleared; taking away another option leaves it alone.
        if (record.SelectedAnswer == answer)
            record.SelectedAnswer = "";
    }

    protected override IReadOnlyList<string> RightOptions(RingSingleChoiceTextData record) => [Options[record.RingData!.Answer[0]]];
    protected override List<string> RemovedOptions(RingSingleChoiceTextData record) => record.RemoveFiftyFiftyAssistAnswer;
}
