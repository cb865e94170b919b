/*
 * Binds the shared screen for choosing sides to teams: TeamSides supplies the data and
 * UITeamCardCell the cards.
 */
using Quillory.Data;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>Chooses the teams that play.</summary>
public sealed class SelectTeamsView() : SelectSidesView<TeamInfoData>(new TeamSides())
{
    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        // A card's edit key only selects the team, through TeamSides.Edit; this event then opens
        // the editor.
        Hear(OpenEditor, heard => Players.OnTeamSelected += heard, heard => Players.OnTeamSelected -= heard);
        Hear(ShowError, heard => Players.OnError += heard, heard => Players.OnError -= heard);
    }

    private void ShowError(AlertData alert) => Scene.Get<IAlerts>().ShowAlert(alert, localise: false, onButton: null);

    protected override SideCardCell<TeamInfoData> MakeCard() => new UITeamCardCell();
}
