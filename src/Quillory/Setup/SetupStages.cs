using Quillory.Backend;
using Quillory.Data;
using Quillory.DevTools;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Shell.Overlays;

namespace Quillory.Setup;

internal static class SetupStages
{
    private static void Wizard(Scene scene, GameSetup.State state, Action<GameSetupModel>? choose = null)
    {
        var model = AddModels(scene);
        model.BeginGameSetup();
        choose?.Invoke(model);
        while (model.gameSetupState < state)
            model.SetNextStep();
        scene.Show(new NewGameSetupView(), scene.Add(new PopupOverlayView()));
    }

    private static GameSetupModel AddModels(Scene scene)
    {
        var config = scene.Find<GlobalConfigModel>() ?? scene.Add(new GlobalConfigModel(null!));
        config.Replace(new GlobalConfig { StandardGameConfig = new() { RingOptions = [2, 3, 4] } });
        var model = SetupModels.AddTo(scene);
        model.Init(_ => { }, (_, _) => { });
        return model;
    }

    private static void Standard(GameSetupModel model) => model.SetGameType(Game.Type.Standard);
    private static void German(Scene scene) => scene.Get<Localisation>().CurrentLanguage = "DE";

    [Stage] static void GameType(Scene scene) => Wizard(scene, GameSetup.State.GameType);

    [Stage] static void GameTypeAgain(Scene scene)
    {
        German(scene);
        scene.Get<SettingsStore>().Set(Constants.GAME_SETUP, "{}");
        Wizard(scene, GameSetup.State.GameType, model => model.SetGameType(Game.Type.Points));
    }

    [Stage] static void PlayersType(Scene scene) => Wizard(scene, GameSetup.State.PlayersType, model => model.SetPlayersType(Players.Type.Team));
    [Stage] static void Timer(Scene scene) => Wizard(scene, GameSetup.State.GameTimer);
    [Stage] static void NoTimer(Scene scene) => Wizard(scene, GameSetup.State.GameTimer, model => model.EnableTurnTimer(false));
    [Stage] static void Other(Scene scene) => Wizard(scene, GameSetup.State.Other, Standard);

    [Stage] static void OtherLong(Scene scene)
    {
        German(scene);
        Wizard(scene, GameSetup.State.Other, model =>
        {
            model.SetGameType(Game.Type.Points);
            model.SetBonuses(false);
            model.SetRings(4);
        });
    }
}
