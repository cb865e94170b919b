/*
 * Sets up sample scenes in which the choice of a question, the choice of a board and the
 * question's intro can be looked at without a running match. Each method marked Stage prepares a
 * sample game through NewGame and then shows one view. The intro stages share the helper Intro,
 * which also loads a clip and replays the view's appearance. PictureAfter sets how far a stage has
 * run when its picture is taken.
 */
using Quillory.Data;
using Quillory.DevTools;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Shell;
using Quillory.VirtualBoard;

namespace Quillory.Questions;

internal static class TurnStages
{
    /// <summary>Seconds until the side has been announced and everything stands.</summary>
    private const float Entrance = 10;

    /// <summary>
    /// The change is applied before any view is shown, so the views read the altered data from the
    /// start. It may be left out.
    /// </summary>
    private static GameData NewGame(Scene scene, int sides = 3, Game.Type type = Game.Type.Standard, Action<GameData>? change = null)
    {
        var game = new SampleGame(scene, sides, type: type).Data;
        change?.Invoke(game);
        var storyboard = scene.Storyboard();
        storyboard.AddView(new NotYourTurnView(scene.Get<Play.GameModel>()));
        return game;
    }

    /// <summary>
    /// Stretches the texts: a long player name, and two category names that must shrink or wrap.
    /// Needs at least three categories.
    /// </summary>
    private static void Long(GameData game)
    {
        game.CurrentPlayer.Name = "Wilhelmina Karlsson";
        game.Categories[1].Category = "SCIENCE AND INVENTIONS";
        game.Categories[2].Category = "SÜDSEEINSELN, SEEFAHRER UND SCHIFFBRÜCHIGE";
    }

    [Stage(PictureAfter = Entrance)]
    static void Choice(Scene scene)
    {
        NewGame(scene);
        scene.Show(new SelectQuestionView());
    }

    /// <summary>
    /// Taken well before Entrance has passed, to catch the parts while they are still coming in.
    /// </summary>
    [Stage(PictureAfter = 6.1f)]
    static void ChoiceComesIn(Scene scene)
    {
        NewGame(scene);
        scene.Show(new SelectQuestionView());
    }

    [Stage(PictureAfter = Entrance)]
    static void LongGerman(Scene scene)
    {
        // The language comes first, so that the game and the view are made with it.
        scene.Get<Localisation>().CurrentLanguage = "DE";
        NewGame(scene, 6, Game.Type.Points, Long);
        scene.Show(new SelectQuestionView());
    }

    [Stage] static void BoardType(Scene scene)
    {
        NewGame(scene);
        scene.Show(new SelectBoardTypeView());
    }

    private static void Intro(Scene scene, string tag, int clipOf, Action<GameData> change, Game.Type type = Game.Type.Standard)
    {
        var game = NewGame(scene, type: type, change: change);
        scene.Get<VideoModel>().Init(_ => { }, (_, _) => { });
        var intro = scene.Show(new QuestionIntroView());
        // Showing the view has already made it appear. It is sent away, the clip is requested, 0.2
        // seconds pass, and only then does it appear again, this time with the clip under way.
        intro.ViewWillDissappear();
        scene.Get<VideoController>().LoadCategoryIntroVideo(tag, clipOf);
        scene.AdvanceBy(0.2);
        intro.ViewWillAppear(null);
        intro.ViewAppeared();
    }

    [Stage] static void Intro(Scene scene) => Intro(scene, "", 7, game => game.CurrentCategory = game.Categories[0]);

    [Stage]
    static void IntroOfALongName(Scene scene) => Intro(scene, "", 9, game =>
    {
        Long(game);
        game.CurrentCategory = game.Categories[2];
    }, Game.Type.Points);

    /// <summary>
    /// This category is made up on the spot and is not one of the game's own; IsRandom marks it as
    /// drawn by chance.
    /// </summary>
    [Stage]
    static void IntroOfARandomQuestion(Scene scene) => Intro(scene, "RANDOM", 0, game => game.CurrentCategory = new CategoryData { Id = 101, Category = "Random", IsRandom = true });

    /// <summary>
    /// Sets only the flag of the final round and leaves the current category as the sample game has
    /// it.
    /// </summary>
    [Stage(PictureAfter = 8)]
    static void IntroOfTheFinalRound(Scene scene) => Intro(scene, "FINALROUND", 0, game => game.IsFinalRound = true);
}
