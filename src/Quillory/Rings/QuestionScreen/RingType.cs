using Quillory.Data;

namespace Quillory.Rings;

/// <summary>One of the six kinds of ring questions, with its names.</summary>
/// <param name="Id">In the global configuration and in the analytics.</param>
/// <param name="Key">In the banks of questions: <see cref="QuestionData.RingQuestionData.RingType"/>.</param>
/// <param name="View">The screen, as the reconnect record names it.</param>
/// <param name="Label">In the log.</param>
/// <param name="AssistLabel">In the analytics of assists.</param>
public sealed record RingType(string Id, string Key, string View, string Label, string AssistLabel)
{
    public static readonly RingType MultipleChoiceText =
        new("multipleChoiceText", "MultiChoiceText", States.RingMultipleChoiceTextView, "RingMultipleChoiceText", "MultipleChoiceText");
    public static readonly RingType SingleChoiceText = new("singleChoiceText", "SingleChoiceText", States.RingSingleChoiceTextView, "SingleChoiceText", "SingleChoiceText");
    public static readonly RingType MultipleChoiceImages =
        new("multipleChoiceImage", "MultipleChoiceImages", States.RingMultipleChoiceImagesView, "RingMultipleChoiceImages", "MultipleChoiceImages");
    public static readonly RingType SliderRange = new("sliderRange", "SliderRange", States.RingSliderRangeView, "SliderRange", "SliderRange");
    public static readonly RingType DragAndOrder = new("dragAndOrder", "DragAndOrder", States.RingDragAndOrderView, "DragAndOrder", "DragAndOrder");
    public static readonly RingType DragAndMatch = new("dragAndMatch", "DragAndMatch", States.RingDragAndMatchView, "DragAndMatch", "DragAndMatch");
}
