/*
 * Shows a single-choice question as text buttons. The record holds one chosen text and one right
 * place, which are wrapped here as lists for the base view to compare.
 */
using Quillory.Data;
using Quillory.Engine.Nodes;
using SkiaSharp;

namespace Quillory.Rings;

/// <summary>One option is right; a tap replaces the choice.</summary>
public sealed class RingSingleChoiceTextView() : RingChoiceView<RingSingleChoiceTextModel, RingSingleChoiceTextData>(RingType.SingleChoiceText)
{
    private TextOptions options = null!;

    protected override RingChoiceController<RingSingleChoiceTextModel, RingSingleChoiceTextData> Choice => Scene.Get<RingSingleChoiceTextController>();
    protected override IReadOnlyList<string> Options => Record.RingData!.Options;
    protected override IReadOnlyList<string> RightOptions => [Options[Record.RingData!.Answer[0]]];
    protected override IReadOnlyList<string> RemovedOptions => Record.RemoveFiftyFiftyAssistAnswer;
    /// <summary>
    /// No choice becomes an empty list, not a list with an empty text, so the count stays 0 and the
    /// question is not complete.
    /// </summary>
    protected override IReadOnlyList<string> SelectedOptions => string.IsNullOrEmpty(Record.SelectedAnswer) ? [] : [Record.SelectedAnswer];
    /// <summary>
    /// Zero makes the base view leave out the wait before the verdict.
    /// </summary>
    protected override float VerdictDelay => 0;

    protected override Node AnswerArea() => options = new TextOptions(picksOne: true);

    protected override IEnumerable<RingOptionButton> FillButtons(SKColor ring)
    {
        options.Init(Options, RightOptions, ring);
        return options.Buttons;
    }
}
