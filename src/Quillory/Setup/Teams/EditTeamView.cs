/*
 * Edits the current team of PlayersModel: the name field and the player cards pass each change to
 * PlayersController, so saving only checks the model and sends it. Success comes back as an event
 * of the model, and that event, not the key's handler, leaves the screen. ViewWillAppear
 * subscribes to the events, shows the name and loads the players. A detour to the player editor
 * keeps both the way back and the remembered name.
 */
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>Makes a new saved team or changes one: whoever opens it has made the team the current one.</summary>
public sealed partial class EditTeamView : EditSideView
{
    private const int LongestName = 40;
    private const int ShortestName = 3;
    private const int LeastPlayers = 2;

    private readonly UISegue SegueToAddNewPlayer;

    /// <summary>The saved team's name before it was edited.</summary>
    private string? teamName;

    public EditTeamView() : base(Constants.TERM_ARE_YOU_SURE_YOU_WANT_TO_DISCARD_TEAM_SETUP) =>
        SegueToAddNewPlayer = new UISegue(this) { animatedTransitionType = UISegue.AnimatedTransitionType.pushLeft };

    /// <summary>The editor of players: coming back from there goes on with the same team.</summary>
    public required UIView PlayerEditor { get => SegueToAddNewPlayer.targetView!; init => SegueToAddNewPlayer.targetView = value; }

    protected override void Built()
    {
        base.Built();
        // The name goes to the controller as it is typed; ButtonSaveTapped reads it from the
        // model, not from the field.
        TeamInputField.OnValueChanged += PlayersController.SetTeamName;
        TeamInputField.OnSelected += () => teamNameHints.HasHint = false;
    }

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        var team = PlayersModel.CurrentTeam;
        // Coming back from the player editor must change neither value. Otherwise the back segue
        // would lead there again, and a name changed from "Owls" to "Hawks" before the detour
        // would count as unchanged on saving.
        if (sourceView != PlayerEditor)
            (SegueBack.targetView, teamName) = (sourceView, team.TeamName);
        Hear(ShowTeam, heard => PlayersModel.OnCurrentTeamDataUpdated += heard, heard => PlayersModel.OnCurrentTeamDataUpdated -= heard);
        Hear(SegueBack.Perform, heard => PlayersModel.OnTeamAdded += heard, heard => PlayersModel.OnTeamAdded -= heard);
        Hear(SegueBack.Perform, heard => PlayersModel.OnTeamEdited += heard, heard => PlayersModel.OnTeamEdited -= heard);
        Hear(OnTeamDeleted, heard => PlayersModel.OnTeamDeleted += heard, heard => PlayersModel.OnTeamDeleted -= heard);

        ShowHead(PlayersModel.NewTeam ? "Setup.NewTeam" : "Setup.EditTeam", PlayersModel.NewTeam);
        ShowTeam(team);
        // A hint from an earlier refused save doesn't carry over to this visit.
        teamNameHints.HasHint = false;
        PlayersList.Hide();
        Load();
    }

    /// <summary>
    /// The failure display gets Load itself, so the same request can be made again from there.
    /// </summary>
    private void Load() =>
        PlayersController.GetPlayersDataAndStats(Constants.TEAM, Visit.While<List<PlayerData>>(Show), Visit.While<AlertData>(alert => PlayersList.ShowFailure(alert, Load)));

    protected override void Left() => TeamInputField.Deactivate();

    public override void ViewDisappeared()
    {
        base.ViewDisappeared();
        PlayersList?.Clear();
    }

    private void ShowTeam(TeamInfoData team) => TeamInputField.Value = team.TeamName ?? "";

    internal void Show(List<PlayerData> players)
    {
        // Case is ignored, a missing first name sorts first, and equal names keep the order in
        // which they arrived.
        PlayersList.Populate(players.OrderBy(player => player.FirstName, StringComparer.OrdinalIgnoreCase));
        PlayersList.Appear();
    }

    public override void ButtonSaveTapped()
    {
        // A missing name counts as length 0; "Al" is too short, "Ana" passes.
        var isShort = (PlayersModel.CurrentTeam.TeamName?.Length ?? 0) < ShortestName;
        // Both checks run before anything is shown, so one alert can name both faults, a line
        // each.
        var isSmall = PlayersModel.PickedPlayers.Count < LeastPlayers;
        teamNameHints.HasHint = isShort;
        if (isShort || isSmall)
        {
            var texts = Scene.Get<Localisation>();
            var faults = new List<string>();
            if (isShort)
                faults.Add(texts.Text(Constants.TERM_TEAM_NAME_MIN_CHARACTERS));
            if (isSmall)
                faults.Add(texts.Text(Constants.TERM_NEED_TWO_PLAYER_IN_TEAM));
            // The texts are translated above because they are joined into one, hence no localising
            // here.
            Scene.Get<IAlerts>().Tell(texts.Text(Constants.TERM_ERROR), string.Join('\n', faults), localise: false);
            RefuseToSave();
            return;
        }
        PlaySound(Constants.SFX_BUTTONTAP);
        // Keeps a second tap from sending the team again while the answer is on its way.
        ButtonSave.IsActive = false;
        // For a saved team the controller is also told whether the name differs from the
        // remembered one. The comparison is exact, so "Owls" to "owls" counts as a change.
        if (PlayersModel.NewTeam)
            PlayersController.AddTeam(User);
        else
            PlayersController.EditTeam(User, PlayersModel.CurrentTeam.TeamName != teamName);
    }

    public override void ButtonDeleteTapped() => AskToDelete(Constants.TERM_DELETE_TEAM_TITLE, Constants.TERM_DELETE_TEAM, () => PlayersController.DeleteTeam(User));

    private void OnTeamDeleted()
    {
        PlayersController.ResetTeam(PlayersModel.CurrentTeam);
        SegueBack.Perform();
    }

    protected override void OnError(AlertData alert)
    {
        base.OnError(alert);
        Scene.Get<IAlerts>().ShowAlert(alert, localise: false, onButton: null);
    }

    public void ButtonAddPlayerTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        // The current team stays: on return the list is filled again, and the cards of its
        // TeamPlayers pick themselves in Init.
        PlayersController.ClearPickedPlayersOnly();
        PlayersController.CreateNewPlayer();
        SegueToAddNewPlayer.Perform();
    }
}
