/*
 * Sets up the points grab and pitfall games at chosen moments, each as a stage with its own
 * PictureAfter. The helpers build a sample game, add the bonus models, start one with a fixed
 * configuration and show its view. The stages then collect coins, submit an answer or let the
 * scene's time run on.
 */
using Quillory.Data;
using Quillory.DevTools;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;

namespace Quillory.Bonuses;

internal static class BonusStages
{
    /// <summary>
    /// CoinsCount and RespawnTime go together with Collect, which counts on ten coins and waits
    /// longer than 1.5 seconds.
    /// </summary>
    private static readonly PointsGrabConfig Coins =
        new() { GameTime = 20, SpinSpeed = 5, CoinsCount = 10, RareCoinProbability = 20, CoinReward = 10, RareCoinReward = 50, RespawnTime = 1.5f };

    private static GameData NewGame(Scene scene, Game.Type type)
    {
        // The sample game comes first, because BonusModels.AddTo looks up the game and its room in
        // the scene.
        var game = new SampleGame(scene, type: type).Data;
        BonusModels.AddTo(scene);
        return game;
    }

    private static PointsGrabModel PointsGrab(Scene scene, PointsGrabConfig config)
    {
        NewGame(scene, Game.Type.Points);
        var model = scene.Get<PointsGrabModel>();
        // The model is started before its view is shown, so the view opens on a running game.
        model.InitBonus(config, true, 1);
        scene.Show(new BonusPointsGrabView());
        return model;
    }

    private static void Collect(Scene scene, PointsGrabModel model, int rounds)
    {
        for (var round = 0; round < rounds; round++)
        {
            // Ids run from 1 to 10, one for each coin of the Coins configuration.
            for (var id = 1; id <= 10; id++)
                model.CollectCoin(1, id);
            // Longer than the RespawnTime of 1.5 seconds, so that the coins are back for the next
            // round.
            scene.AdvanceBy(1.7);
        }
    }

    [Stage(PictureAfter = 3)]
    static void PointsGrab(Scene scene) => PointsGrab(scene, Coins);

    [Stage(PictureAfter = 1.1f)]
    static void PointsGrabOpens(Scene scene) => PointsGrab(scene, Coins);

    [Stage(PictureAfter = 0.5f)]
    static void PointsGrabAtItsHeight(Scene scene)
    {
        // Set before the view is made, so that its texts are German from the start.
        scene.Get<Localisation>().CurrentLanguage = "DE";
        var model = PointsGrab(scene, Coins);
        scene.AdvanceBy(1.6);
        Collect(scene, model, 5);
        // Takes six of the ten coins after five full rounds, 56 in all, so the picture shows a
        // field that is partly cleared.
        for (var id = 1; id <= 6; id++)
            model.CollectCoin(1, id);
    }

    [Stage(PictureAfter = 2.6f)]
    static void PointsGrabEnds(Scene scene)
    {
        var model = PointsGrab(scene, Coins);
        // Four rounds take 4 × 1.7 = 6.8 of the 20 seconds, so the game is ended by the call below
        // and not by its clock.
        Collect(scene, model, 4);
        model.EndBonusGame();
    }

    private static PitfallModel Pitfall(Scene scene, string question, string right, string wrong, float wait = 2.4f)
    {
        var game = NewGame(scene, Game.Type.Standard);
        // The category's name is the key of the question list below and its Id is the question's
        // CategoryID; the two have to stay in step.
        game.Categories.Add(new CategoryData { Id = 100, Category = "PITFALL" });
        game.UnansweredQuestions!["PITFALL"] = [new QuestionData
        {
            // The right text is Answer1 and CorrectAnswer is "A", so submitting "A" wins and "B"
            // loses in the stages below.
            QuestionMasterID = 1, CategoryID = 100, AgeID = "1,2,3", Question = question, Answer1 = right, Answer2 = wrong, CorrectAnswer = "A", HigherPriority = 1,
        }];
        var model = scene.Get<PitfallModel>();
        model.InitBonus(new PitfallConfig { Timer = 20 }, true, 1);
        scene.Show(new BonusPitfallView());
        // Callers get the model after this wait, so their answer comes 2.4 seconds into the game
        // unless they pass another time.
        scene.AdvanceBy(wait);
        return model;
    }

    private static PitfallModel Pitfall(Scene scene) => Pitfall(scene, "A kilo of feathers or a kilo of stones: which is heavier?", "Both weigh the same", "The stones");

    [Stage(PictureAfter = 4)]
    static void PitfallAsks(Scene scene) => Pitfall(scene);

    [Stage]
    static void PitfallWithLongTexts(Scene scene)
    {
        scene.Get<Localisation>().CurrentLanguage = "DE";
        Pitfall(scene, "Welcher der beiden Flüsse ist länger, wenn man alle seine Quellflüsse mitzählt und auch das Delta, das bei jeder Flut ein wenig anders aussieht?", "Der Donauschifffahrtsgesellschaftskanal", "Die Schwäbische Eisenbahnbrückenfähre");
    }

    [Stage(PictureAfter = 3.6f)]
    static void PitfallIsWon(Scene scene) => Pitfall(scene).SubmitAnswer("A");

    /// <summary>
    /// Runs the same steps as PitfallIsWon; just the earlier picture makes it another stage. The
    /// two lost ones differ in the same way.
    /// </summary>
    [Stage(PictureAfter = 1.45f)]
    static void PitfallIsWonInTheAir(Scene scene) => Pitfall(scene).SubmitAnswer("A");

    [Stage(PictureAfter = 2.1f)]
    static void PitfallIsLostInTheAir(Scene scene) => Pitfall(scene).SubmitAnswer("B");

    [Stage(PictureAfter = 5.2f)]
    static void PitfallIsLost(Scene scene) => Pitfall(scene).SubmitAnswer("B");
}
