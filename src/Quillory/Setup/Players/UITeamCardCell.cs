/*
 * Fits a saved team into the selectable card of the setup's teams step. Selecting, deselecting and
 * updating pass the team to the GameSetupController, which also answers what is stored for it and
 * how many teams are chosen. Editing goes to the PlayersController instead.
 */
using Quillory.Data;
using Quillory.Engine.Nodes;

namespace Quillory.Setup;

/// <summary>A saved team in the setup's teams step.</summary>
public sealed class UITeamCardCell : SideCardCell<TeamInfoData>
{
    private readonly TeamFaces PlayersPictures;

    public UITeamCardCell() => Identity.With(PlayersPictures = new TeamFaces(104).Grows(), EditButton());

    protected override string ChooseCharacterSound => Constants.SFX_BUTTONTAP;
    protected override int SelectedCounter => GameSetupController.SelectedTeamsCounter;
    protected override TeamInfoData? Stored => GameSetupController.GetSelectedTeamData(Data);
    /// <summary>
    /// The pattern asks for at least one member. A null list fails it just as an empty one does, so
    /// both give the term and neither throws.
    /// </summary>
    protected override string? Obstacle => Data.TeamPlayers is [_, ..] ? null : Constants.TERM_NEED_ONE_PLAYER_IN_TEAM;

    /// <summary>
    /// Returned by reference, so that a caller can write the genius straight into the team's own
    /// field.
    /// </summary>
    protected override ref CharacterData.CharacterName CharacterOf(TeamInfoData side) => ref side.CharacterName;
    protected override ref int AssistsOf(TeamInfoData side) => ref side.AssistAmount;

    protected override void ShowSide()
    {
        SideName.Value = Data.DisplayName ?? "";
        PlayersPictures.Load(Data);
    }

    protected override void Select() => GameSetupController.SelectTeam(Data);
    protected override void Deselect() => GameSetupController.DeselectTeam(Data);
    protected override void Update() => GameSetupController.UpdateTeam(Data);

    /// <summary>For a list that was read anew and still has the same teams in the same order.</summary>
    public void UpdateTeamData(TeamInfoData teamData) => Replace(teamData);

    public override void ButtonEditTapped() => PlayersController.SelectTeam(Data);
}
