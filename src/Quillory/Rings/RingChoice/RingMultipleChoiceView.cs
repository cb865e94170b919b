/*
 * Reads the lists that the choice view works with straight from the multiple-choice record, so
 * each look at them shows its present state; the options come in their shuffled order.
 */
using Quillory.Data;

namespace Quillory.Rings;

/// <summary>All right options are asked for.</summary>
public abstract class RingMultipleChoiceView<TModel, TRecord>(RingType type) : RingChoiceView<TModel, TRecord>(type)
    where TModel : RingChoiceModel<TRecord> where TRecord : RingMultipleChoiceData, new()
{
    protected override IReadOnlyList<string> Options => Record.ShuffleOptions;
    protected override IReadOnlyList<string> RightOptions => Record.Answers;
    protected override IReadOnlyList<string> RemovedOptions => Record.RemoveFiftyFiftyAssistAnswer;
    protected override IReadOnlyList<string> SelectedOptions => Record.SelectedAnswer;
}
