namespace Quillory.Data;

/// <summary>The rewards of the bonus games, as their ids name them.</summary>
public static class Rewards
{
    public enum Types { GoToRing, Assists, YouLose }

    public const string REWARD_GO_TO_RING = "go_to_ring";
    /// <summary>A count follows, such as "assists_2".</summary>
    public const string REWARD_ASSISTS = "assists_";
    public const string REWARD_NONE = "no_reward";
    public const string REWARD_LOSE = "lose";

    /// <summary>3 for "assists_3"; 1 where no number stands at the end.</summary>
    public static int GetRewardQuantity(string rewardId) =>
        int.TryParse(rewardId.AsSpan(rewardId.LastIndexOf('_') + 1), System.Globalization.CultureInfo.InvariantCulture, out var quantity)
            ? quantity
            : 1;

    internal static string At(List<string> rewards, int result) =>
        result >= 0 && result < rewards.Count ? rewards[result] : REWARD_NONE;
}

public sealed class RewardsOptions
{
    public string key = "";
    public Rewards.Types rewards;
}
