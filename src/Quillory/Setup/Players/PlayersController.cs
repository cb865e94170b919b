using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Home;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>What screens and cards call for the saved players and teams: it knows whose they are.</summary>
/// <remarks>Without further word an operation is the one of the same name in <see cref="PlayersModel"/>.</remarks>
public sealed class PlayersController : SceneObject
{
    private readonly PlayersModel PlayersModel;
    private readonly GameRegistrationModel GameRegistrationModel;
    private readonly GameSetupModel GameSetupModel;

    public PlayersController(PlayersModel players, GameRegistrationModel registration, GameSetupModel setup)
    {
        (PlayersModel, GameRegistrationModel, GameSetupModel) = (players, registration, setup);
        registration.OnSuccessLogin += () => players.PreloadProfileImages(UserId);
    }

    public static PlayersController Instance => Scene.Current.Get<PlayersController>();

    private int UserId => GameRegistrationModel.UserId;

    public void GetPlayersDataAndStats(string type, Action<List<PlayerData>> onPlayersData, Action<AlertData> onError) =>
        PlayersModel.GetPlayersDataAndStats(UserId, type, onPlayersData, onError);

    public void GetTeamsDataAndStats(Action<List<TeamInfoData>> onTeamsData, Action<AlertData> onError) =>
        PlayersModel.GetTeamsDataAndStats(UserId, onTeamsData, onError);

    public void GetTeams(Action<List<TeamInfoData>> onTeamInfoData, Action<string> onError) =>
        PlayersModel.GetTeamsData(UserId, onTeamInfoData, onError);

    public void CreateNewPlayer() => PlayersModel.CreateNewPlayer();
    public void SelectPlayer(PlayerData player) => PlayersModel.SelectPlayer(player);
    public void SetPlayerFirstName(string firstName) => PlayersModel.SetPlayerFirstName(firstName);
    public void SetPlayerLastName(string lastName) => PlayersModel.SetPlayerLastName(lastName);
    public void SetPlayerAge(AgeLevel.Age age) => PlayersModel.SetPlayerAge(age);
    public void SetPlayerAddExtraTime(bool isAddExtraTime) => PlayersModel.SetPlayerAddExtraTime(isAddExtraTime);
    public void TakeAvatar(bool isPictureTakeFromCamera) => PlayersModel.TakeAvatar(isPictureTakeFromCamera);
    public void AddPlayer(UserData user, Action OnPlayerAdded, Action<AlertData> OnError) => PlayersModel.AddPlayer(user, OnPlayerAdded, OnError);
    public void EditPlayer(UserData user) => PlayersModel.EditPlayer(user);
    public void DeletePlayer() => PlayersModel.DeletePlayer();

    public void CreateNewTeam() => PlayersModel.CreateNewTeam();
    public void SelectTeam(TeamInfoData team) => PlayersModel.SelectTeam(team);
    public void SetTeamName(string teamName) => PlayersModel.SetTeamName(teamName);
    public void PickPlayer(PlayerData player) => PlayersModel.PickPlayer(player);
    public void UnPickPlayer(PlayerData player) => PlayersModel.UnPickPlayer(player);
    public void AddTeam(UserData user) => PlayersModel.AddTeam(user);
    public void EditTeam(UserData user, bool teamNameChanged) => PlayersModel.EditTeam(user, teamNameChanged);
    public void DeleteTeam(UserData user) => PlayersModel.DeleteTeam(user);

    /// <summary>For the end of a setup, when the sides go, too: all geniuses are free again.</summary>
    public void ClearPickedPlayers()
    {
        PlayersModel.ClearPickedPlayers();
        GameSetupModel.ResetAvailableCharacters();
    }

    /// <summary>For another team in the middle of a setup: the chosen sides keep their geniuses.</summary>
    public void ClearPickedPlayersOnly() => PlayersModel.ClearPickedPlayers();

    /// <summary>A deleted player leaves the game being set up and gives the genius back.</summary>
    public void ResetCharacter(PlayerData player)
    {
        // The list may have been read anew since the player was chosen.
        GameSetupModel.UnselectCharacter((GameSetupModel.GetSelectedPlayerData(player) ?? player).CharacterName);
        GameSetupModel.OnPlayerDeselected(player);
    }

    /// <inheritdoc cref="ResetCharacter"/>
    public void ResetTeam(TeamInfoData team)
    {
        GameSetupModel.UnselectCharacter((GameSetupModel.GetSelectedTeamData(team) ?? team).CharacterName);
        GameSetupModel.OnTeamDeselected(team);
    }
}
