using Quillory.Engine.Nodes;

namespace Quillory.Shell;

/// <summary>One cell of a carousel of rewards: what stands on it is made of its children.</summary>
public class UICarouselCell : Node
{
    public Data.Rewards.Types Reward { get; init; }
    public int Multiplier { get; init; } = 1;
}
