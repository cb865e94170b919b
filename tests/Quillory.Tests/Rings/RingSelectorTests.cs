/*
 * Checks how the kind of a ring question is drawn by weight, how kinds drop out of the draw, and
 * that a trial run of the weights leaves the game alone. The first tests use a bare RingSelector
 * with made-up ids; the last goes through RingsModel and a game that has one question to offer.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Rings;

namespace Quillory.Tests.Rings;

public sealed class RingSelectorTests
{
    private static RingSelector With(params (string Id, float Weight)[] weights)
    {
        using var device = new TestDevice();
        // The fixed seed makes the draws the same in each run.
        var selector = new RingSelector(new Random(5), device.Scene.Log);
        selector.SetProbabilities([.. weights.Select(entry => new RingProbability { Id = entry.Id, Probability = entry.Weight })]);
        return selector;
    }

    [Fact]
    public void Kinds_come_as_often_as_their_weights_say()
    {
        var selector = With(("often", 6), ("never", 0), ("sometimes", 2));
        var drawn = Enumerable.Range(0, 4000).Select(_ => selector.GetRandomRing()!).CountBy(id => id).ToDictionary();
        Assert.False(drawn.ContainsKey("never"));
        // A weight of 2 out of 8 is a quarter, so about 1000 of the 4000 draws.
        Assert.InRange(drawn["sometimes"], 900, 1100);
    }

    [Fact]
    public void What_cannot_be_served_is_not_drawn_again()
    {
        var selector = With(("one", 1), ("two", 1), ("three", 1));
        selector.SetProbabilitiesFilter(["two", "unknown"]);
        // The filter takes out "two" and ignores the id it doesn't know, and the argument takes
        // out "three". That one stays out in the next call, so nothing is left once "one" goes
        // too.
        Assert.Equal("one", selector.GetNextRing("three"));
        Assert.Null(selector.GetNextRing("one"));
    }

    [Fact]
    public void A_trial_of_the_weights_begins_no_question()
    {
        using var device = new TestDevice();
        using var running = device.Scene.Enter();
        var game = RingQuestionStages.Ask(device.Scene, RingQuestionStages.ChooseOne, Constants.RING_BLUE).Data;
        (game.CurrentQuestion!.AgeID, game.CurrentQuestion.HigherPriority) = ("1,2,3", 1);
        // Only a single-choice question is left in the category, so the slider can't be served
        // despite its weight of 9.
        game.UnansweredQuestions![game.CurrentCategory!.Category] = [game.CurrentQuestion];
        GlobalConfigModel.GlobalConfig!.RingsConfig.Probabilities = [new() { Id = RingType.SingleChoiceText.Id, Probability = 1 }, new() { Id = RingType.SliderRange.Id, Probability = 9 }];
        var rings = device.Scene.Get<RingsModel>();
        var kind = rings.Models.First(model => model.Type == RingType.SingleChoiceText);

        rings.TestProbability();
        // All hundred trial draws name the one kind that can be served, and still no question has
        // begun. ChooseRings then begins it.
        Assert.Equal(100, device.Lines.Count(line => line.Text == $"[RingSelector] {RingType.SingleChoiceText.Id}"));
        Assert.False(kind.HasRingData);
        rings.ChooseRings();
        Assert.True(kind.HasRingData);
    }
}
