using Quillory.Data;

namespace Quillory.Setup;

/// <summary>The names of players and teams as cards and scoreboards show them.</summary>
internal static class SideNames
{
    public const int LongestFirstName = Constants.FIRST_NAME_CHARACTERS_LIMIT;
    public const int LongestLastName = Constants.LAST_NAME_CHARACTERS_LIMIT;
    public const int LongestTeamName = Constants.TEAM_NAME_CHARACTERS_LIMIT;

    /// <summary>The first name; players who share it get the initial of their last name.</summary>
    public static string Of(PlayerData player, IEnumerable<PlayerData> players)
    {
        var isShared = players.Any(other => other != player && string.Equals(other.FirstName, player.FirstName, StringComparison.InvariantCultureIgnoreCase));
        var name = isShared ? $"{player.FirstName} {Cut(player.LastName, 1).ToUpperInvariant()}" : player.FirstName;
        return Cut(name, LongestFirstName).TrimStart();
    }

    public static string OfTeam(string? teamName) => Cut(teamName, LongestTeamName).TrimStart();

    public static bool IsLong(PlayerData player) => player.FirstName?.Length > LongestFirstName || player.LastName?.Length > LongestLastName;
    public static bool IsLong(TeamInfoData team) => team.TeamName?.Length > LongestTeamName;

    private static string Cut(string? text, int length)
    {
        if (text is null || text.Length <= length)
            return text ?? "";
        // Half an emoji is no character.
        return text[..(char.IsHighSurrogate(text[length - 1]) ? length - 1 : length)];
    }
}
