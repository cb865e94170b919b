/*
 * Joins the slider to the controller and the record. A finger's value goes to the controller, and
 * the changed record comes back through RingQuestionUpdated, which sets the slider without raising
 * its event, so nothing is sent in a circle. At the end the record decides which reveal is played.
 */
using System.Globalization;
using Quillory.Data;
using Quillory.Engine.Nodes;

namespace Quillory.Rings;

/// <summary>A number is guessed to within a step of a scale.</summary>
public sealed class RingSliderRangeView() : RingQuestionBaseView(RingType.SliderRange)
{
    private UISliderRange sliderRange = null!;

    protected override IRingQuestionController Controller => controller;

    /// <summary>
    /// Without a record there is no answer. Otherwise the value is compared with the start, which
    /// is 1325 for first marks of 1300 and 1350.
    /// </summary>
    protected override bool HasAnswer => controller.Model.RingData is { } record && record.SliderValue != RingSliderRangeModel.StartOf(record);

    private RingSliderRangeController controller => Scene.Get<RingSliderRangeController>();
    private RingSliderRangeData Record => controller.Model.RingData!;

    protected override string Hint => Text("Ring.Slider");
    protected override Node AnswerArea() => sliderRange = new UISliderRange();

    protected override void Built()
    {
        base.Built();
        sliderRange.OnSliderValueChange += value => controller.UpdateSliderValue(value);
    }

    protected override void PopulateQuestion()
    {
        base.PopulateQuestion();
        var question = Record.RingData!;
        // Accent comes before Init, which paints with it, and SliderValue after, since Init puts
        // the handle back to the lowest value.
        sliderRange.Accent = GameData.Accent();
        sliderRange.Init(Record.Parts, float.Parse(question.Options[question.Answer[0]], CultureInfo.InvariantCulture));
        sliderRange.SliderValue = Record.SliderValue;
    }

    protected override void ShowAnswers() => sliderRange.AnimateInit();
    /// <summary>
    /// Zero until ShowAnswers has started the entrance.
    /// </summary>
    protected override float TimeToShowAnswers => sliderRange.EntranceTime;

    protected override void RingQuestionUpdated()
    {
        base.RingQuestionUpdated();
        sliderRange.SliderValue = Record.SliderValue;
    }

    protected override void CloseAnswers() => sliderRange.IsSelected = true;

    public override void ButtonSubmitTapped()
    {
        // A tap that is not allowed must leave the handle free to move.
        if (PhotonController.IsClickAllowed)
            CloseAnswers();
        base.ButtonSubmitTapped();
    }

    protected override void RingQuestionEnded()
    {
        base.RingQuestionEnded();
        // The handle throbs and the flag runs in either case; only then do the two endings part.
        var reveal = BeginReveal().Join(sliderRange.AnimateHandle()).Wait(1.5f).Append(sliderRange.AnimateSliderAnswer(Record.IsWinner));
        if (Record.IsWinner)
            reveal.Call(Celebrate).Append(sliderRange.AnimateCorrectAnswer()).Wait(1.6f).Call(Award);
        else
            reveal.Append(Regret()).Join(sliderRange.AnimateWrongAnswer()).Wait(2).Call(ShowLoss);
    }
}
