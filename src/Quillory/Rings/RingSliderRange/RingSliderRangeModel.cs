using System.Globalization;
using Quillory.Data;
using Quillory.Online;
using Quillory.Play;

namespace Quillory.Rings;

/// <summary>A number to be found on a scale, to within a step.</summary>
public sealed class RingSliderRangeModel : RingQuestionModel<RingSliderRangeData>
{
    // More could not be told apart on any screen.
    private const int MostSteps = 10_000;

    private const int Digits = 10;

    private readonly RemoteCall<float> updatedSliderValue;

    public RingSliderRangeModel(PhotonModel room, GameModel game, ReconnectModel reconnect) : base(RingType.SliderRange, room, game, reconnect) =>
        updatedSliderValue = Input<float>("UpdatedSliderValue", UpdatedSliderValue);

    public void UpdateSliderValue(int playerId, float sliderValue) => updatedSliderValue.Send(sliderValue);

    public override bool CanAsk(QuestionData.RingQuestionData question) =>
        question is { Options: [var lowest, var highest, _, var step, ..] options, Answer: [>= 0 and var right, ..] } && right < options.Count
        && Number(highest) > Number(lowest) && Number(step) > 0 && double.IsFinite(Number(options[right]));

    protected override void Prepare(RingSliderRangeData record)
    {
        var options = record.RingData!.Options;
        var (lowest, highest, step) = (Number(options[0]), Number(options[1]), Number(options[3]));
        var steps = Math.Round((highest - lowest) / step);
        record.TotalParts = double.IsFinite(steps) ? (int)Math.Clamp(steps, 0, MostSteps) : 0;
        // The marks are the decimal numbers that players read, not what tenths add up to.
        for (var i = 0; i <= record.TotalParts; i++)
            record.Parts.Add(Math.Round(lowest + i * step, Digits));
        record.SliderValue = StartOf(record);
    }

    /// <summary>A slider that nobody moves stands in the first step, and is judged there.</summary>
    public static float StartOf(RingSliderRangeData record) => (float)((record.Parts[0] + record.Parts[Math.Min(1, record.Parts.Count - 1)]) / 2);

    protected override bool IsRight(RingSliderRangeData record)
    {
        double value = record.SliderValue;
        var below = record.Parts.FindLast(tick => tick <= value);
        var above = record.Parts.Find(tick => tick >= value);
        var right = Number(Options[record.RingData!.Answer[0]]);
        return below <= right && right <= above;
    }

    private static double Number(string text) =>
        double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : double.NaN;

    private void UpdatedSliderValue(float sliderValue)
    {
        var record = RingData!;
        LogStep("SelectedAnswer");
        record.SliderValue = sliderValue;
        UpdateRingQuestion();
    }
}
