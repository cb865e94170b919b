/*
 * Sets the category screen up in fixed situations to be pictured: a first choice, a second try,
 * long names and the award. The sample game is built before the view is shown, because the view
 * reads the current player and the categories as it appears.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.DevTools;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Rings;

internal static class RingCategoryStages
{
    private static GameData NewGame(Scene scene, int rings = 3, Game.Type type = Game.Type.Standard)
    {
        var game = new SampleGame(scene, rings: rings, type: type).Data;
        return game;
    }

    [Stage(PictureAfter = 2)]
    static void Choice(Scene scene)
    {
        NewGame(scene);
        scene.Show(new SelectRingQuestionView());
    }

    /// <summary>The side has failed before: its category pulses.</summary>
    [Stage(PictureAfter = 11)]
    static void SecondTry(Scene scene)
    {
        // Both values count: the flag selects the title and permits the greeting, and 2 is the
        // category id that the view looks for when it picks the button to pulse.
        var player = NewGame(scene).CurrentPlayer;
        (player.IsSelectedRingQuestion, player.SelectedRingCategoryId) = (true, 2);
        scene.Show(new SelectRingQuestionView());
    }

    [Stage(PictureAfter = 2)]
    static void LongGermanNames(Scene scene)
    {
        scene.Get<Localisation>().CurrentLanguage = "DE";
        // A points game brings up the points tab as well, so it is seen together with the long
        // player name.
        var game = NewGame(scene, rings: 6, type: Game.Type.Points);
        game.Categories[1].Category = "WISSENSCHAFT UND ERFINDUNGEN";
        game.Categories[2].Category = "SÜDSEEINSELN, SEEFAHRER UND SCHIFFBRÜCHIGE";
        game.CurrentPlayer.Name = "Wilhelmina Karlsson";
        scene.Show(new SelectRingQuestionView());
    }

    [Stage(PictureAfter = 2)]
    static void Award(Scene scene)
    {
        NewGame(scene);
        scene.Get<VideoModel>().Init(_ => { }, (_, _) => { });
        // Only the blue ring gets a video, the same one that is loaded below.
        GlobalConfigModel.GlobalConfig!.RingsConfig = new() { Videos = [new() { Id = Constants.RING_BLUE, Video = "videos/rings/blue.mp4" }] };
        scene.Show(new SelectRingQuestionView());
        var award = scene.Get<UIStoryboard>().AddView(new RingAwardView());
        award.SetUp();
        scene.Get<VideoController>().LoadRingVideo(Constants.RING_BLUE);
        scene.AdvanceBy(0.3);
        award.AnimateView(() => { });
    }
}
