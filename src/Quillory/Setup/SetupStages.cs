/*
 * Shows the setup's screens in fixed states, one method marked as a Stage for each. The wizard's
 * stages add their own models, make their choices, step forward to the wanted state and then show
 * the view. The stages for players and teams add OfflineServices, choose on the models they find
 * in the scene and hand the view its sides directly.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.DevTools;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Setup;

internal static class SetupStages
{
    private static void Wizard(Scene scene, GameSetup.State state, Action<GameSetupModel>? choose = null)
    {
        var model = AddModels(scene);
        model.BeginGameSetup();
        choose?.Invoke(model);
        // Compares by the order of the enum, so SetNextStep must be able to reach the wanted state
        // with the choices made above, or the loop doesn't end. A setup that is already there
        // takes no step.
        while (model.gameSetupState < state)
            model.SetNextStep();
        scene.Show(new NewGameSetupView(), scene.Add(new PopupOverlayView()));
    }

    private static GameSetupModel AddModels(Scene scene)
    {
        // A config that the scene already holds is used again, but its content is replaced either
        // way, so the wizard's stages all have the same three ring options.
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
        // Stored before Wizard runs, because the setup model is built there with this store.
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
            // One of the ring options that AddModels puts into the config, and the largest.
            model.SetRings(4);
        });
    }

    private static PlayerData Player(int id, string name, AgeLevel.Age age) => new() { PlayerId = $"{id}", FirstName = name, DisplayName = name, Age = age };

    /// <summary>
    /// The order matters: callers take players from the front or cut the list by index, and a
    /// player's id is the position plus one. Short and very long names are mixed to try the room on
    /// the cards.
    /// </summary>
    private static readonly (string Name, AgeLevel.Age Age)[] Family =
    [
        ("Oma Friederike", AgeLevel.Age.ADULT), ("Jo", AgeLevel.Age.TEEN), ("Maximilian-Alexa", AgeLevel.Age.JUNIOR), ("Papa", AgeLevel.Age.ADULT),
        ("Mia", AgeLevel.Age.JUNIOR), ("Uncle Wolfgang", AgeLevel.Age.ADULT), ("WWWWWWWWWWWWWWWWW", AgeLevel.Age.TEEN),
    ];

    /// <summary>
    /// Looks both models up in the scene, so the callers add OfflineServices first.
    /// </summary>
    private static void InitModels(Scene scene)
    {
        scene.Get<GameSetupModel>().Init(_ => { }, (_, _) => { });
        scene.Get<PlayersModel>().Init(_ => { }, (_, _) => { });
    }

    /// <summary>
    /// Shows the first saved members of Family, of whom the first chosen ones are already in the
    /// game. Take stops at the end of the list, so asking for more than there are does no harm.
    /// </summary>
    private static void ChoosePlayers(Scene scene, int saved, int chosen)
    {
        OfflineServices.AddTo(scene);
        var setup = scene.Get<GameSetupModel>();
        InitModels(scene);
        setup.SetPlayersType(Players.Type.Individual);
        var players = Family.Take(saved).Select((one, i) => Player(i + 1, one.Name, one.Age)).ToList();
        foreach (var (player, i) in players.Take(chosen).Select((player, i) => (player, i)))
        {
            // The index serves as the genius, which gives each chosen player a different one. It
            // is set before the player is handed to the setup, so that the selection arrives with
            // it.
            player.CharacterName = (CharacterData.CharacterName)i;
            setup.OnPlayerSelected(player);
        }
        scene.Show(new SelectPlayersView(), scene.Add(new PopupOverlayView())).Show(players);
    }

    [Stage] static void NobodyYet(Scene scene) => ChoosePlayers(scene, saved: 0, chosen: 0);
    [Stage] static void TwoPlayers(Scene scene) => ChoosePlayers(scene, saved: 3, chosen: 2);

    [Stage] static void SixPlayers(Scene scene)
    {
        German(scene);
        ChoosePlayers(scene, saved: 7, chosen: 6);
    }

    [Stage] static void TeamsStep(Scene scene)
    {
        OfflineServices.AddTo(scene);
        InitModels(scene);
        scene.Get<GameSetupModel>().SetPlayersType(Players.Type.Team);
        // Both teams are cut from this one list: the first two members make one team, the next
        // four the other, and the seventh is in neither.
        var members = Family.Select((one, i) => new TeamMembersData { PlayerData = Player(i + 1, one.Name, one.Age) }).ToList();
        scene.Show(new SelectTeamsView(), scene.Add(new PopupOverlayView())).Show(
        [
            new() { Id = 1, TeamName = "Night Owls", DisplayName = "Night Owls", TeamPlayers = members[..2] },
            new() { Id = 2, TeamName = "The Unbeatables", DisplayName = "The Unbeatables", TeamPlayers = members[2..6] },
        ]);
    }
}
