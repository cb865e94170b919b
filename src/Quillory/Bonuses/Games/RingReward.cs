using Quillory.Data;

namespace Quillory.Bonuses;

/// <summary>Draws among rewards, one of which may be the way to a ring.</summary>
internal static class RingReward
{
    /// <returns>-1 when this turn can't have any of them: who holds all rings, or stands before a ring already, isn't led to one.</returns>
    public static int Draw(List<string> rewards, GameData? game, Random random)
    {
        var isPossible = game is null or { CurrentCategory: null } || !(game.CurrentCategory.IsRing || game.CurrentPlayer.AreAllRingsCollected());
        var possible = rewards.Index().Where(reward => isPossible || !reward.Item.Contains(Rewards.REWARD_GO_TO_RING)).Select(reward => reward.Index).ToArray();
        return possible.Length == 0 ? -1 : possible[random.Next(possible.Length)];
    }

    /// <summary>A tester's wish; -1 when there is none, or nothing like it.</summary>
    public static int Take(ref bool wish, List<string> rewards, string kind)
    {
        if (!wish)
            return -1;
        wish = false;
        return rewards.FindIndex(reward => reward.Contains(kind));
    }
}
