/*
 * Sets up sample games on which the end of a game can be looked at and pictured: different numbers
 * of sides, rings or points, long names, and the question for a review. Each stage goes through
 * Open, which makes the game, lets the stage change its players, marks the current player as
 * winner of the final round and then shows the view.
 */
using Quillory.Data;
using Quillory.DevTools;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;

namespace Quillory.Finale;

internal static class WinningStages
{
    private static WinningView Open(Scene scene, int sides, int rings = 3, Game.Type type = Game.Type.Standard, Action<List<Player>>? change = null)
    {
        var game = new SampleGame(scene, sides, rings, type);
        // Runs before the view is shown, which reads names and points as it fills the podiums.
        change?.Invoke(game.Data.Players);
        game.Data.CurrentPlayer.CollectedRings.Add(new Ring { Color = Constants.RING_ORANGE });
        game.Data.CurrentPlayer.IsFinalRoundWinner = true;
        return scene.Show(new WinningView());
    }

    [Stage(PictureAfter = 1.05f)] static void Suspense(Scene scene) => Open(scene, 3);
    [Stage(PictureAfter = 2.3f)] static void Three(Scene scene) => Open(scene, 3);
    [Stage(PictureAfter = 5)] static void Two(Scene scene) => Open(scene, 2);
    [Stage(PictureAfter = 5)] static void SixRings(Scene scene) => Open(scene, 6, rings: 6);

    [Stage(PictureAfter = 5)]
    static void Points(Scene scene)
    {
        scene.Get<Localisation>().CurrentLanguage = "DE";
        Open(scene, 6, type: Game.Type.Points, change: sides =>
        {
            sides[0].Name = "Die Unschlagbaren";
            sides[4].Name = "Wolfgang-Wilhelm K";
            sides[0].CollectedPoints = 12500;
        });
    }

    [Stage(PictureAfter = 8)]
    static void Review(Scene scene)
    {
        // The view offers a review only if there is a store or an Amazon address, so without this
        // the popup might not come.
        scene.Add<IStoreReview>(new Store());
        Open(scene, 4);
    }

    private sealed class Store : IStoreReview
    {
        public void Request() { }
    }
}
