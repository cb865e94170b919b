/*
 * Shows a saved team on the shared side card by putting the team's faces and an edit key into the
 * Identity row, which the base constructor has already created.
 */
using Quillory.Data;
using Quillory.Engine.Nodes;

namespace Quillory.Setup;

/// <summary>A saved team in the setup's teams step.</summary>
public sealed class UITeamCardCell : SideCardCell<TeamInfoData>
{
    private readonly TeamFaces PlayersPictures;

    public UITeamCardCell() : base(new TeamSides()) => Identity.With(PlayersPictures = new TeamFaces(104).Grows(), EditButton());

    protected override string ChooseCharacterSound => Constants.SFX_BUTTONTAP;

    protected override void ShowFaces() => PlayersPictures.Load(Data);

    public void UpdateTeamData(TeamInfoData teamData) => Replace(teamData);
}
