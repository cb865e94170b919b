/*
 * Shows a multiple-choice question as text buttons: AnswerArea makes the TextOptions node, and
 * FillButtons loads each question into it.
 */
using Quillory.Data;
using Quillory.Engine.Nodes;
using SkiaSharp;

namespace Quillory.Rings;

public sealed class RingMultipleChoiceTextView() : RingMultipleChoiceView<RingMultipleChoiceTextModel, RingMultipleChoiceTextData>(RingType.MultipleChoiceText)
{
    private TextOptions options = null!;

    protected override RingChoiceController<RingMultipleChoiceTextModel, RingMultipleChoiceTextData> Choice => Scene.Get<RingMultipleChoiceTextController>();

    protected override Node AnswerArea() => options = new TextOptions(picksOne: false);

    protected override IEnumerable<RingOptionButton> FillButtons(SKColor ring)
    {
        // Init comes first, since it may replace the buttons when the number of options changes.
        options.Init(Options, RightOptions, ring);
        return options.Buttons;
    }
}
