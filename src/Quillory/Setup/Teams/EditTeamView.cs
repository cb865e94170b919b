using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Home;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>Makes a new saved team or changes one: whoever opens it has made the team the current one.</summary>
public sealed partial class EditTeamView : SettingsView
{
    private const int LongestName = 40;
    private const int ShortestName = 3;
    private const int LeastPlayers = 2;

    private readonly PlayersModel PlayersModel;
    private readonly PlayersController PlayersController;
    private readonly UISegue SegueBack, SegueToAddNewPlayer, SegueToHomeView;
    private UIWrongShakeAnimation saveButtonWrongShake = null!;

    /// <summary>The saved team's name before it was edited.</summary>
    private string? teamName;

    public EditTeamView()
    {
        (PlayersModel, PlayersController) = (Scene.Get<PlayersModel>(), Scene.Get<PlayersController>());
        SegueBack = new UISegue(this) { animatedTransitionType = UISegue.AnimatedTransitionType.pushRight };
        SegueToAddNewPlayer = new UISegue(this) { animatedTransitionType = UISegue.AnimatedTransitionType.pushLeft };
        SegueToHomeView = new UISegue(this);
    }

    public required UIView HomeView { get => SegueToHomeView.targetView!; init => SegueToHomeView.targetView = value; }

    /// <summary>The editor of players: coming back from there goes on with the same team.</summary>
    public required UIView PlayerEditor { get => SegueToAddNewPlayer.targetView!; init => SegueToAddNewPlayer.targetView = value; }

    private static UserData User => Scene.Current.Get<GameRegistrationModel>().User;

    protected override void Built()
    {
        saveButtonWrongShake = new UIWrongShakeAnimation(ButtonSave);
        TeamInputField.OnValueChanged += PlayersController.SetTeamName;
        TeamInputField.OnSelected += () => teamNameHints.HasHint = false;
    }

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        var team = PlayersModel.CurrentTeam;
        if (sourceView != PlayerEditor)
            (SegueBack.targetView, teamName) = (sourceView, team.TeamName);
        Hear(ShowTeam, heard => PlayersModel.OnCurrentTeamDataUpdated += heard, heard => PlayersModel.OnCurrentTeamDataUpdated -= heard);
        Hear(SegueBack.Perform, heard => PlayersModel.OnTeamAdded += heard, heard => PlayersModel.OnTeamAdded -= heard);
        Hear(SegueBack.Perform, heard => PlayersModel.OnTeamEdited += heard, heard => PlayersModel.OnTeamEdited -= heard);
        Hear(OnTeamDeleted, heard => PlayersModel.OnTeamDeleted += heard, heard => PlayersModel.OnTeamDeleted -= heard);
        Hear(OnError, heard => PlayersModel.OnError += heard, heard => PlayersModel.OnError -= heard);

        header.Title.Term = PlayersModel.NewTeam ? "Setup.NewTeam" : "Setup.EditTeam";
        ButtonDelete.IsShown = !PlayersModel.NewTeam;
        ButtonSave.IsActive = true;
        ShowTeam(team);
        teamNameHints.HasHint = false;
        PlayersList.Hide();
        Load();
    }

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
        PlayersList.Populate(players.OrderBy(player => player.FirstName, StringComparer.OrdinalIgnoreCase));
        PlayersList.Appear();
    }

    public void ButtonSaveTapped()
    {
        var isShort = (PlayersModel.CurrentTeam.TeamName?.Length ?? 0) < ShortestName;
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
            Scene.Get<IAlerts>().Tell(texts.Text(Constants.TERM_ERROR), string.Join('\n', faults), localise: false);
            saveButtonWrongShake.Play();
            Play(Constants.SFX_BACK_BUTTON_TAPPED);
            return;
        }
        Play(Constants.SFX_BUTTONTAP);
        ButtonSave.IsActive = false;
        if (PlayersModel.NewTeam)
            PlayersController.AddTeam(User);
        else
            PlayersController.EditTeam(User, PlayersModel.CurrentTeam.TeamName != teamName);
    }

    public void ButtonDeleteTapped()
    {
        Play(Constants.SFX_BUTTONTAP);
        Scene.Get<IAlerts>().Ask(Constants.TERM_DELETE_TEAM_TITLE, Constants.TERM_DELETE_TEAM, [Constants.TERM_CANCEL, Constants.TERM_DELETE], button =>
            {
                Play(Constants.SFX_BUTTONTAP);
                if (button == Constants.TERM_DELETE)
                    PlayersController.DeleteTeam(User);
            });
    }

    private void OnTeamDeleted()
    {
        PlayersController.ResetTeam(PlayersModel.CurrentTeam);
        SegueBack.Perform();
    }

    private void OnError(AlertData alert)
    {
        ButtonSave.IsActive = true;
        ShowAlert(alert, localise: Scene.Get<Localisation>().Translate(alert.MessageTerm ?? "") is not null);
    }

    public void ButtonBackTapped()
    {
        Play(Constants.SFX_BUTTONTAP);
        SegueBack.Perform();
    }

    public void ButtonHomeTapped() => DiscardSetup.Ask(() =>
    {
        // The game that was being set up goes, too: its geniuses must be free for the next one.
        PlayersController.ClearPickedPlayers();
        SegueToHomeView.Perform();
    }, Constants.TERM_ARE_YOU_SURE_YOU_WANT_TO_DISCARD_TEAM_SETUP);

    public void ButtonAddPlayerTapped()
    {
        Play(Constants.SFX_BUTTONTAP);
        PlayersController.ClearPickedPlayersOnly();
        PlayersController.CreateNewPlayer();
        SegueToAddNewPlayer.Perform();
    }

    private void ShowAlert(AlertData alert, bool localise) => Scene.Get<IAlerts>().ShowAlert(alert, localise, onButton: null);
    private static void Play(string sound) => AudioController.Instance.PlaySound(sound);
}
