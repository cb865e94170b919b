/*
 * Connects the shared cards and screen for choosing sides to the team methods of the setup and of
 * the saved players. Saved teams are read and edited through PlayersController, while the teams
 * chosen for a game go through GameSetupController, so a team can exist in both places and
 * FindChosen links the two.
 */
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>Teams play, each with one genius.</summary>
public sealed class TeamSides : SideKind<TeamInfoData>
{
    public override string TitleTerm => "Setup.ChooseTeams";
    public override string AddTerm => Constants.ADD_NEW_TEAM;
    public override string AddIcon => "team";
    public override float LowRow => 948;

    public override void Load(Action<List<TeamInfoData>> onSides, Action<AlertData> onError) =>
        Saved.GetTeams(teams =>
        {
            // The model gets the list first, so onSides already finds these teams there. Both
            // receive the same list instance.
            Model.KeepTeams(teams);
            onSides(teams);
        }, error => onError(new AlertData(error, ErrorCodes.GetTeamInfo)));

    public override bool IsLongNameNew(List<TeamInfoData> sides) => Scene.Get<PlayersModel>().ShowLongTeamName(sides);

    public override void CreateNew()
    {
        Saved.CreateNewTeam();
        // The teams chosen so far keep their geniuses.
        Saved.ClearPickedPlayersOnly();
    }

    public override void Edit(TeamInfoData side) => Saved.SelectTeam(side);
    /// <summary>
    /// A null list and an empty one both give the term; one player is enough here, though
    /// EditTeamView asks for two on saving.
    /// </summary>
    public override string? ObstacleOf(TeamInfoData side) => side.TeamPlayers is [_, ..] ? null : Constants.TERM_NEED_ONE_PLAYER_IN_TEAM;

    public override int ChosenSides => Setup.SelectedTeamsCounter;
    public override bool IsSomeoneWithoutGenius => Model.IsTeamWithoutGenius;
    public override TeamInfoData? FindChosen(TeamInfoData side) => Setup.GetSelectedTeamData(side);
    public override void Select(TeamInfoData side) => Setup.SelectTeam(side);
    public override void Deselect(TeamInfoData side) => Setup.DeselectTeam(side);
    public override void Update(TeamInfoData side) => Setup.UpdateTeam(side);
    public override void Reset() => Setup.ResetSelectedTeam();
    public override void Verify(Action onComplete, Action<AlertData> onFailed) => Setup.VerifyTeamsCharacters(onComplete, onFailed);
}
