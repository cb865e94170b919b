/*
 * Builds the player and team records that the setup tests share, and sets the ring options in a
 * scene's configuration.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Scenes;

namespace Quillory.Tests.Setup;

/// <summary>Saved players and teams, and what the region's configuration says of setups.</summary>
internal static class SetupGames
{
    public static void Configure(Scene scene, params List<int> ringOptions)
    {
        // Uses the scene's configuration if there is one, so a second call replaces the options
        // and adds no second model.
        var config = scene.Find<GlobalConfigModel>() ?? scene.Add(new GlobalConfigModel(null!));
        config.Replace(new GlobalConfig { StandardGameConfig = new() { RingOptions = ringOptions } });
    }

    public static PlayerData Player(int id, string name, AgeLevel.Age age = AgeLevel.Age.ADULT) =>
        new() { PlayerId = $"{id}", FirstName = name, DisplayName = name, Age = age, ProfilePicturePath = "" };

    /// <summary>
    /// Each age makes one member, and no ages make an empty team. Team 1 with two ages has the
    /// players 10 and 11.
    /// </summary>
    public static TeamInfoData Team(int id, string name, params AgeLevel.Age[] ages) => new()
    {
        Id = id, TeamName = name, DisplayName = name,
        TeamPlayers = [.. ages.Select((age, i) => new TeamMembersData { Id = i, PlayerData = Player(id * 10 + i, $"{name} {i}", age) })],
    };
}
