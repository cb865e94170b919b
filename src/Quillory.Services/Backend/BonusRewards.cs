/*
 * Draws a random reward from the lists in the game settings, after leaving out those that the
 * request excludes.
 */
namespace Quillory.Services.Backend;

/// <summary>Rewards drawn here instead of on the host's device.</summary>
internal sealed class BonusRewards(GameSettings settings)
{
    public Reply SpinWheel(int account, RewardRequest request)
    {
        // Result is an index into the Options sent along, so both must come from the same filtered
        // list.
        var options = Allowed(request, settings.For(0)["bonusSpinWheelConfig"]!["Options"]!.ToObject<List<string>>()!);
        return new Reply { ["data"] = new { Options = options, Result = Random.Shared.Next(options.Count) } };
    }

    public Reply Safe(int account, RewardRequest request) =>
        new() { ["data"] = Random.Shared.GetItems(Allowed(request, settings.For(0)["bonusQuizBombConfig"]!["rewards"]!.ToObject<List<string>>()!).ToArray(), 1)[0] };

    /// <summary>
    /// Except also drops duplicates, so listing a reward twice doesn't raise its chance.
    /// </summary>
    private static List<string> Allowed(RewardRequest request, List<string> rewards) =>
        rewards.Except(request.ExcludeRewards ?? []).ToList() is { Count: > 0 } allowed ? allowed : throw new Refusal("No reward is left.");
}
