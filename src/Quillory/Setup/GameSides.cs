using System.Globalization;
using Quillory.Data;

namespace Quillory.Setup;

/// <summary>Makes the sides of a game from the saved players or teams that were chosen.</summary>
internal static class GameSides
{
    /// <returns>None when a saved player's id is not a number: the game could not tell that side from others.</returns>
    public static List<Player>? From(GameSetupData setup)
    {
        if (setup.PlayersType != Players.Type.Individual)
            return (setup.Teams ?? []).ConvertAll(From);
        var sides = (setup.Players ?? []).Select(From).OfType<Player>().ToList();
        return sides.Count == (setup.Players?.Count ?? 0) ? sides : null;
    }

    private static Player? From(PlayerData player) =>
        !int.TryParse(player.PlayerId, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var id) ? null : new Player
        {
            UserId = id,
            Name = player.DisplayName ?? player.FirstName ?? "",
            Ages = [player.Age],
            CharacterName = player.CharacterName,
            IsAddExtraTime = player.AddExtraTime,
            ProfilePictures = [player.ProfilePicturePath],
            Assists = CreateAssistList(player.AssistAmount),
        };

    private static Player From(TeamInfoData team)
    {
        var members = (team.TeamPlayers ?? []).Select(member => member.PlayerData).OfType<PlayerData>().ToList();
        return new Player
        {
            UserId = team.Id,
            Name = team.DisplayName ?? team.TeamName ?? "",
            Ages = members.ConvertAll(member => member.Age),
            CharacterName = team.CharacterName,
            ProfilePictures = members.ConvertAll(member => member.ProfilePicturePath),
            Assists = CreateAssistList(team.AssistAmount),
        };
    }

    /// <summary>The rules of the game read them by their places.</summary>
    private static List<Assist> CreateAssistList(int amount) =>
    [
        new() { Type = Constants.ASSIST_EXTRA_TIME, Amount = amount },
        new() { Type = Constants.ASSIST_SKIP, Amount = amount },
        new() { Type = Constants.ASSIST_HALFHALF, Amount = amount },
    ];
}
