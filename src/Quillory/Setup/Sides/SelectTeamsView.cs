using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>Chooses the teams that play.</summary>
public sealed class SelectTeamsView : SelectSidesView<TeamInfoData>
{
    protected override string TitleTerm => "Setup.ChooseTeams";
    protected override string AddTerm => Constants.ADD_NEW_TEAM;
    protected override string AddIcon => "team";
    protected override float LowRow => 948;
    protected override int ChosenSides => SetupController.SelectedTeamsCounter;
    protected override bool IsSideWithoutGenius => Setup.IsTeamWithoutGenius;

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        Hear(OpenEditor, heard => Players.OnTeamSelected += heard, heard => Players.OnTeamSelected -= heard);
        Hear(ShowError, heard => Players.OnError += heard, heard => Players.OnError -= heard);
    }

    private void ShowError(AlertData alert) => ShowAlert(alert, localise: false);

    protected override Node MakeCard() => new UITeamCardCell { AspectRatioFactor = AspectRatioFactor };
    protected override bool IsSame(TeamInfoData side, TeamInfoData other) => side.Id == other.Id;
    protected override void UpdateCard(Node card, TeamInfoData side) => ((UITeamCardCell)card).UpdateTeamData(side);
    protected override void AskForGenius(Node card) => ((UITeamCardCell)card).AnimateCharacterActive();
    protected override bool LacksGenius(Node card) => ((UITeamCardCell)card).LacksGenius;

    protected override void RequestSides(Action<List<TeamInfoData>> onSides, Action<AlertData> onError) =>
        PlayersController.GetTeams(teams =>
        {
            Setup.KeepTeams(teams);
            onSides(teams);
        }, error => onError(new AlertData(error, ErrorCodes.GetTeamInfo)));

    protected override bool IsLongNameNew(List<TeamInfoData> sides) => Players.ShowLongTeamName(sides);

    protected override void CreateNew()
    {
        PlayersController.CreateNewTeam();
        // The teams chosen so far keep their geniuses.
        PlayersController.ClearPickedPlayersOnly();
    }

    protected override void VerifyCharacters(Action onComplete, Action<AlertData> onFailed) => SetupController.VerifyTeamsCharacters(onComplete, onFailed);
    protected override void ResetSelected() => SetupController.ResetSelectedTeam();
}
