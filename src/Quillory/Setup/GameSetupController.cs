/*
 * Passes what screens and cards do on to GameSetupModel, which holds the setup data. The one thing
 * worked out here is the list of distinct ages: CompletePlayersGameSetup lets the model finish the
 * step, then gathers the ages and gives them to the CategoriesModel, if there is one. The choice
 * of categories should therefore come after that call.
 */
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Questions;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>What screens and cards call to change the game being set up.</summary>
/// <remarks>Without further word an operation is the one of the same name in <see cref="GameSetupModel"/>.</remarks>
public sealed class GameSetupController(GameSetupModel model, CategoriesModel? CategoriesModel = null) : SceneObject
{
    /// <summary>
    /// Looked up in the current scene at each access and not kept, so after a change of scene it is
    /// the new scene's controller. Don't store it beyond the scene.
    /// </summary>
    public static GameSetupController Instance => Scene.Current.Get<GameSetupController>();

    /// <summary>The ages (<see cref="AgeLevel.Age"/>) of everybody who plays, each once.</summary>
    public List<int> DistinctPlayers { get; } = [];

    /// <summary>
    /// A list that isn't there counts as 0, so callers needn't tell it from an empty one.
    /// </summary>
    public int SelectedPlayersCounter => model.GameSetupData.Players?.Count ?? 0;
    public int SelectedTeamsCounter => model.GameSetupData.Teams?.Count ?? 0;

    public void BeginGameSetup() => model.BeginGameSetup();
    public void SetNextStep() => model.SetNextStep();
    public void SetPreviousStep() => model.SetPreviousStep();
    public void SetGameType(Game.Type type) => model.SetGameType(type);
    public void SetPlayersType(Players.Type type) => model.SetPlayersType(type);
    public void SetGameDuration(int index) => model.SetGameDuration(index);
    public void SetTurnTimerDuration(TurnTime.Type type) => model.SetTurnTimerDuration(type);
    public void EnableTurnTimer(bool isOn) => model.EnableTurnTimer(isOn);
    public void SetBonuses(bool isActive) => model.SetBonuses(isActive);

    /// <summary>
    /// Here the names differ: selecting, deselecting and updating go to the model's
    /// OnPlayerSelected, OnPlayerDeselected and OnPlayerUpdated. The calls for teams follow the
    /// same pattern.
    /// </summary>
    public void SelectPlayer(PlayerData player) => model.OnPlayerSelected(player);
    public void DeselectPlayer(PlayerData player) => model.OnPlayerDeselected(player);
    public void UpdatePlayer(PlayerData player) => model.OnPlayerUpdated(player);
    public void ResetSelectedPlayers() => model.ResetSelectedPlayers();
    public PlayerData? GetSelectedPlayerData(PlayerData player) => model.GetSelectedPlayerData(player);
    public void SelectTeam(TeamInfoData team) => model.OnTeamSelected(team);
    public void DeselectTeam(TeamInfoData team) => model.OnTeamDeselected(team);
    public void UpdateTeam(TeamInfoData team) => model.OnTeamUpdated(team);
    public void ResetSelectedTeam() => model.ResetSelectedTeam();
    public TeamInfoData? GetSelectedTeamData(TeamInfoData team) => model.GetSelectedTeamData(team);

    /// <summary>
    /// onSelected may be null and is handed on as it is.
    /// </summary>
    public void SelectCharacter(CharacterData.CharacterName character, Action? onSelected) => model.SelectCharacter(character, onSelected);
    public void UnselectCharacter(CharacterData.CharacterName character) => model.UnselectCharacter(character);
    /// <summary>
    /// The outcome isn't returned but comes through the callbacks. What depends on it belongs in
    /// onComplete, not after the call.
    /// </summary>
    public void VerifyPlayersCharacters(Action onComplete, Action<AlertData> onFailed) => model.VerifyPlayersCharacters(onComplete, onFailed);
    public void VerifyTeamsCharacters(Action onComplete, Action<AlertData> onFailed) => model.VerifyTeamsCharacters(onComplete, onFailed);

    public void CompletePlayersGameSetup()
    {
        // The model goes first, so that the ages are read from the setup as this step leaves it.
        model.CompletePlayersGameSetup();
        FilterDistinctPlayersAges();
    }

    private void FilterDistinctPlayersAges()
    {
        // The list is emptied and filled again, never replaced, so whoever holds a reference to it
        // sees the new ages, and must not count on the old ones staying.
        DistinctPlayers.Clear();
        // Two sides with the ages 8 and 35, and 35 and 12, give 8, 35 and 12. Without selected
        // players the list stays empty.
        DistinctPlayers.AddRange((model.GameSetupData.SelectedPlayers ?? []).SelectMany(side => side.Ages).Select(age => (int)age).Distinct());
        // They know the categories that suit everybody.
        CategoriesModel?.DistinctPlayers = DistinctPlayers;
    }

    /// <summary>
    /// Doesn't gather the ages again. In this class only CompletePlayersGameSetup does, so a change
    /// of players has to pass through it to reach the CategoriesModel.
    /// </summary>
    public void CompleteCategoriesGameSetup(List<CategoryData> categories) => model.CompleteCategoriesGameSetup(categories);

    public void StoreGameSetup() => model.StoreGameSetup();
    public void SetStoredSetup() => model.SetStoredSetup();
    public void StoreFirstGameAnnouncement() => model.StoreFirstGameAnnouncement();
    public void NewGameSelected() => model.NewGameSelected();
    public void JoinGameSelected() => model.JoinGameSelected();
    public void JustPlaySelected() => model.JustPlaySelected();
}
