/*
 * Sets up sample leaderboards, one for each case worth looking at. Each stage names its number of
 * sides and may alter the sample players through a callback; Open then adds the round's messages
 * and shows the view.
 */
using Quillory.Bonuses;
using Quillory.Data;
using Quillory.DevTools;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;

namespace Quillory.Play;

internal static class LeaderboardStages
{
    private static void Open(Scene scene, int sides, int rings = 3, Game.Type type = Game.Type.Standard, Action<List<Player>>? change = null)
    {
        var game = new SampleGame(scene, sides, rings, type);
        // Before the view is shown, so that it ranks the altered sides.
        change?.Invoke(game.Data.Players);
        scene.Add(new PostRoundMessagesController(new PostRoundMessagesModel(game.Model)));
        scene.Show(new LeaderboardView());
    }

    [Stage] static void Three(Scene scene) => Open(scene, 3);
    [Stage] static void Two(Scene scene) => Open(scene, 2);
    [Stage] static void NoRingYet(Scene scene) => Open(scene, 2, change: sides => sides.ForEach(side => side.CollectedRings.Clear()));
    /// <summary>
    /// Gives the second side the first one's rings in a list of its own, so that the two stand
    /// equal.
    /// </summary>
    [Stage] static void SharedPlaces(Scene scene) => Open(scene, 6, change: sides => sides[1].CollectedRings = [.. sides[0].CollectedRings]);
    [Stage] static void SixRings(Scene scene) => Open(scene, 6, rings: 6);

    [Stage] static void Points(Scene scene)
    {
        // Set before Open, so that the view is built with this language.
        scene.Get<Localisation>().CurrentLanguage = "DE";
        Open(scene, 6, type: Game.Type.Points, change: sides =>
        {
            sides[0].Name = "Die Unschlagbaren";
            sides[5].Name = "Wolfgang-Wilhelm K";
            sides[0].CollectedPoints = 12500;
        });
    }
}
