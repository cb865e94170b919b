/*
 * Puts the league table on show with invented results, one method per state: ranked players,
 * teams, and nobody yet. Table readies the settings, players and picture cache and shows the view,
 * and the stage then hands its rows straight to PopulateStats without asking a controller for
 * them.
 */
using Quillory.Data;
using Quillory.DevTools;
using Quillory.Engine.Drawing;
using Quillory.Engine.Scenes;
using Quillory.Setup;
using Quillory.Shell;

namespace Quillory.Home;

internal static class LeagueStages
{
    /// <summary>
    /// The picture is cached under "photo", the same key that the stages pass to Stats as a profile
    /// path.
    /// </summary>
    private static LeagueTableView Table(Scene scene, string language = "UK")
    {
        var home = HomeStages.Make(scene);
        scene.Get<SettingsModel>().SetAppLanguage(language);
        scene.Get<PlayersModel>().Init(_ => { }, (_, _) => { });
        // Somebody has a picture.
        if (scene.Get<PictureLibrary>()["Genius/heads/quenby.png"] is { } photo)
            PlayersModel.PlayersImageCache.Set("photo", photo);
        return scene.Show(new LeagueTableView { ShopView = home, RulesView = home, SupportView = home });
    }

    /// <summary>
    /// Questions asked are fixed at 100, so right is also the percentage: 83 of 100 is 83%.
    /// </summary>
    private static PlayerStatsData Stats(string name, int wins, int games, int right, params string[] photos) => new()
    {
        UserName = name, Wins = wins, GamePlayed = games, QuestionsAskedCount = 100, QuestionCorrect = right,
        Players = [.. photos.Select(photo => new PlayerData { ProfilePicturePath = photo })],
    };

    /// <summary>
    /// The null at the end is dropped by PopulateStats, so these eight entries make seven rows.
    /// </summary>
    [Stage] static void Players(Scene scene) => Table(scene).PopulateStats(
    [
        Stats("Oma", 12, 17, 83, "photo"), Stats("Jo", 9, 17, 71, "photo"), Stats("Maximilian-Alexander von Hohenstein", 4, 9, 100), Stats("Ada", 1, 3, 45, "photo"),
        Stats("Ben", 0, 2, 0), Stats("Friederike", 0, 1, 50, "photo"), Stats("Wolfgang", 0, 1, 33), null,
    ]);

    [Stage] static void Teams(Scene scene)
    {
        var table = Table(scene, "DE");
        // Must come before PopulateStats: choosing a tab empties the list, and the heading it sets
        // decides which text an empty table shows.
        table.OnButtonTeamTapped(true);
        table.PopulateStats([Stats("Die unschlagbaren Großeltern aus Husum", 112, 117, 100, "photo", "photo", "photo", "photo"), Stats("Drei", 1, 4, 66, "photo", "photo")]);
    }

    [Stage] static void NobodyYet(Scene scene) => Table(scene, "DE").PopulateStats([]);
}
