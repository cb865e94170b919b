/*
 * Shows a multiple-choice question as a grid of image buttons, four to a row. AnswerArea makes the
 * eight buttons once, and FillButtons gives them to the options of each question and hides the
 * rest. The base view drives taps, states and reveal with the buttons that FillButtons returns.
 */
using Quillory.Data;
using Quillory.Engine.Nodes;
using SkiaSharp;

namespace Quillory.Rings;

/// <summary>Eight colours, and all the right ones are asked for.</summary>
public sealed class RingMultipleChoiceImagesView() : RingMultipleChoiceView<RingMultipleChoiceImagesModel, RingMultipleChoiceImagesData>(RingType.MultipleChoiceImages)
{
    private const int Columns = 4;

    private UIRingImageButton[] swatches = [];

    protected override RingChoiceController<RingMultipleChoiceImagesModel, RingMultipleChoiceImagesData> Choice => Scene.Get<RingMultipleChoiceImagesController>();
    protected override float RegretDelay => 0.5f;

    protected override Node AnswerArea()
    {
        swatches = [.. Enumerable.Range(0, 2 * Columns).Select(place => new UIRingImageButton($"{place}"))];
        return new Grid(Columns, [.. swatches]) { Gap = new(30, 26) };
    }

    protected override IEnumerable<RingOptionButton> FillButtons(SKColor ring)
    {
        foreach (var (i, swatch) in swatches.Index())
        {
            // Fewer colours leave places empty.
            swatch.IsShown = i < Options.Count;
            swatch.Accent = ring;
            if (swatch.IsShown)
                swatch.Init(Options[i], RightOptions.Contains(Options[i]));
        }
        return swatches.Where(swatch => swatch.IsShown);
    }

    protected override void ShowAnswers()
    {
        // Column by column, the upper one first.
        var entrance = Sequence();
        // Even steps take the first row and odd ones the second: i = 0, 1, 2, 3 gives places 0, 4,
        // 1, 5, each 0.1 after the last.
        for (var i = 0; i < swatches.Length; i++)
            entrance.CallAt(i * 0.1f, swatches[i % 2 * Columns + i / 2].InitAnimation);
    }
}
