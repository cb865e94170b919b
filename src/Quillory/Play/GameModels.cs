/*
 * Builds the objects of a game in the order of their dependencies and adds them to a scene that
 * already holds the shared ones. AddTo makes recovery, questions and statistics first, then the
 * game model, then reconnection, the board and the die, and last the controller that ties them
 * together. Where two objects need each other, one gets its partner through a property once both
 * exist.
 */
using Quillory.Backend;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Home;
using Quillory.Online;
using Quillory.Questions;
using Quillory.Shell;
using Quillory.VirtualBoard;

namespace Quillory.Play;

/// <summary>Puts the game and its questions into the scene, which must hold the account, the catalogue, the settings and the room.</summary>
public static class GameModels
{
    public static GameModel AddTo(Scene scene)
    {
        using var running = scene.Enter();
        var (api, analytics, files) = (scene.Get<ApiModel>(), scene.Get<AnalyticsModel>(), scene.Get<Persistence>());
        var recovery = scene.Add(new PersistenceForRecovery(files, scene.Log));
        var banks = scene.Add(new QuestionsModel(api, files, recovery));
        var statistics = scene.Add(new QuestionStatisticsModel(scene.Get<FirebaseController>(), scene.Get<SettingsStore>(), scene.Get<Localisation>()));
        var selector = new QuestionSelector(scene.Random, scene.Log, scene.Get<IDeviceFacts>().IsDevelopmentBuild);
        var model = scene.Add(new GameModel(api, analytics, scene.Get<PhotonModel>(), selector, statistics, recovery, scene.Get<CatalogModel>()));
        // The game model takes the statistics in its constructor, so the way back can only be set
        // now.
        statistics.gameModel = model;
        var rooms = scene.Get<PhotonController>();
        rooms.Serve(model);
        var reconnect = scene.Add(new ReconnectModel(scene.Get<PhotonModel>(), model, recovery));
        rooms.ReconnectModel = reconnect;
        scene.Add(new ReconnectController(reconnect, scene.Get<PhotonModel>()));
        AddBoard(scene, model, analytics, reconnect);
        // AddBoard has to come before this: it registers the die as IDie, which is looked up here.
        scene.Add(new GameController(
            model, scene.Get<IDie>(), banks, recovery, scene.Get<GameRegistrationModel>(), reconnect, scene.Get<SettingsModel>(), api, analytics));
        return model;
    }

    private static void AddBoard(Scene scene, GameModel game, AnalyticsModel analytics, ReconnectModel reconnect)
    {
        scene.Add(new BoardController(scene.Add(new BoardModel(BoardModel.ReadLayout(scene.Get<Assets>())))));
        var die = scene.Add(new DiceModel(scene.Get<PhotonModel>(), game, analytics, reconnect));
        // Added again under its interface, so that a lookup of IDie finds this same die.
        scene.Add<IDie>(die);
        // The side has its move, whichever screen it is on by then.
        die.OnRollADiceCompleted += () => game.SetBoardPlayerMovement(true);
        scene.Add(new DiceController(die, scene.Get<PhotonModel>()));
    }
}
