using Quillory.Data;
using Quillory.Rings;

namespace Quillory.Tests.Rings;

public sealed class RingSelectorTests
{
    private static RingSelector With(params (string Id, float Weight)[] weights)
    {
        using var device = new TestDevice();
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
        Assert.InRange(drawn["sometimes"], 900, 1100);
    }

    [Fact]
    public void What_cannot_be_served_is_not_drawn_again()
    {
        var selector = With(("one", 1), ("two", 1), ("three", 1));
        selector.SetProbabilitiesFilter(["two", "unknown"]);
        Assert.Equal("one", selector.GetNextRing("three"));
        Assert.Null(selector.GetNextRing("one"));
    }
}
