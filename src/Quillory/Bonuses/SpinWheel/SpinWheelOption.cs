/*
 * Turns an option's raw key into words by looking for parts of it in a fixed order: lose, ring,
 * assist. Any other option is shown as it stands, without the prefix.
 */
using Quillory.Data;
using Quillory.Engine.Files;

namespace Quillory.Bonuses;

/// <summary>How the wheel's options read on it.</summary>
public static class SpinWheelOption
{
    private const string Prefix = "wheelspin_";

    public static string GetFormattedOption(Localisation language, string rawOption)
    {
        var option = rawOption.Replace(Prefix, "");
        return option.Contains(Rewards.REWARD_LOSE) ? language.Text("wheelspin_lose")
            : option.Contains(Rewards.REWARD_GO_TO_RING) ? language.Text("wheelspin_go_to_ring")
            : option.Contains("assist") ? language.Text(option == "assists_1" ? "wheelspin_assists_1" : "wheelspin_assists_3")
            : option;
    }
}
