/*
 * Holds the rules for questions with several right options. The question lists its right options
 * first and says how many they are; Prepare cuts them off as Answers and shuffles the whole list
 * for display. Select and Deselect change the chosen texts, and IsRight compares them with
 * Answers.
 */
using Quillory.Data;
using Quillory.Online;
using Quillory.Play;

namespace Quillory.Rings;

/// <summary>Several options are right, and all of them are asked for.</summary>
public abstract class RingMultipleChoiceModel<TRecord>(RingType type, PhotonModel room, GameModel game, ReconnectModel reconnect)
    : RingChoiceModel<TRecord>(type, room, game, reconnect) where TRecord : RingMultipleChoiceData, new()
{
    protected override string InitLabel => "MultipleChoice";

    /// <summary>
    /// The first number is a count: with eight options, 3 or 8 will do, but 0 and 9 will not.
    /// </summary>
    public override bool CanAsk(QuestionData.RingQuestionData question) => question is { Options: { } options, Answer: [> 0 and var right, ..] } && right <= options.Count;

    protected override void Prepare(TRecord record)
    {
        var question = record.RingData!;
        record.Answers = question.Options[..question.Answer[0]];
        record.ShuffleOptions = Shuffled(question.Options);
    }

    protected override bool IsRight(TRecord record)
    {
        // With nothing chosen the right options are filled in as the selection, yet the answer
        // still counts as wrong.
        if (record.SelectedAnswer.Count == 0)
        {
            record.SelectedAnswer = [.. record.Answers];
            return false;
        }
        record.SelectedWrongAnswer = [.. record.SelectedAnswer.Except(record.Answers)];
        Log($"SubmitedAnswer: WrongAnswers Count {record.SelectedWrongAnswer.Count}");
        // Both tests are needed: of A, B and C, choosing only A and B leaves no wrong one, but 2
        // is not 3.
        return record.SelectedWrongAnswer.Count == 0 && record.SelectedAnswer.Count == record.Answers.Count;
    }

    protected override void Select(TRecord record, string answer)
    {
        // A second tap takes the option back, so no text stands in the list twice.
        if (!record.SelectedAnswer.Remove(answer))
            record.SelectedAnswer.Add(answer);
    }

    protected override void Deselect(TRecord record, string answer) => record.SelectedAnswer.Remove(answer);
    protected override IReadOnlyList<string> RightOptions(TRecord record) => record.Answers;
    protected override List<string> RemovedOptions(TRecord record) => record.RemoveFiftyFiftyAssistAnswer;
}
