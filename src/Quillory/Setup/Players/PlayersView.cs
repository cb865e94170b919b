/*
 * Shows either the players or the teams as a row of cards and leads to their editors. Each
 * appearance, change of tab or change of language runs Load, which asks the controller for records
 * and fills the visible row when they arrive. Editing goes through the controller, and the segue
 * follows when the model reports a selection; adding performs the segue itself. The showsTeams
 * flag decides which list, button text and editor apply.
 */
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Home;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>The family's players with their results, or their teams; from here they are added and changed.</summary>
public sealed partial class PlayersView : HomeBaseView
{
    private readonly UISegue segueToAddNewPlayer, segueToEditTeamView;
    private bool showsTeams;
    /// <summary>
    /// Covers the answers to the latest load only; Load ends it before making the next.
    /// </summary>
    private Lifetime? loading;

    public PlayersView()
    {
        segueToAddNewPlayer = new UISegue(this) { animatedTransitionType = UISegue.AnimatedTransitionType.pushLeft };
        segueToEditTeamView = new UISegue(this) { animatedTransitionType = UISegue.AnimatedTransitionType.pushLeft };
    }

    public UIView? PlayerEditor { set => segueToAddNewPlayer.targetView = value; }
    public UIView? TeamEditor { set => segueToEditTeamView.targetView = value; }

    protected override TabMenu.Tab Tab => TabMenu.Tab.PLAYERS;

    private PlayersModel Model => Scene.Get<PlayersModel>();
    private SettingsModel Settings => Scene.Get<SettingsModel>();
    private PlayersController Controller => Scene.Get<PlayersController>();

    /// <summary>
    /// The tabs are made in Layout, so they can be wired only after it.
    /// </summary>
    protected override void Built()
    {
        playersTab.OnSelected += _ => Choose(teams: false);
        teamsTab.OnSelected += _ => Choose(teams: true);
    }

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        // Hear takes a handler with one action to subscribe it and one to unsubscribe it; both
        // must name the same event.
        Hear(OnLanguageUpdated, heard => Settings.OnLanguageUpdated += heard, heard => Settings.OnLanguageUpdated -= heard);
        Hear(segueToAddNewPlayer.Perform, heard => Model.OnPlayerSelected += heard, heard => Model.OnPlayerSelected -= heard);
        Hear(segueToEditTeamView.Perform, heard => Model.OnTeamSelected += heard, heard => Model.OnTeamSelected -= heard);
        Load();
    }

    /// <summary>
    /// Drops the cards but keeps showsTeams, so the page comes back with the same list. The rows
    /// may still be null here if nothing was laid out.
    /// </summary>
    public override void ViewDisappeared()
    {
        base.ViewDisappeared();
        players?.Clear();
        teams?.Clear();
    }

    private void OnLanguageUpdated(string language) => Load();

    private void Choose(bool teams)
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        // A tap on the current tab makes its sound but loads nothing.
        if (showsTeams == teams)
            return;
        showsTeams = teams;
        Load();
    }

    private void Load()
    {
        playersTab.SetState(!showsTeams);
        teamsTab.SetState(showsTeams);
        (players.IsShown, teams.IsShown) = (!showsTeams, showsTeams);
        addButton.Text!.Value = Scene.Get<Engine.Files.Localisation>().Text(showsTeams ? "ADD NEW TEAM" : "ADD NEW PLAYER");
        // What comes for an earlier choice is no longer wanted.
        loading?.End();
        // Both callbacks below are wrapped in this lifetime, so a late answer for players cannot
        // fill the page after a switch to teams.
        loading = Visit.Own(new Lifetime(Scene));
        if (showsTeams)
        {
            // The row stays hidden until Show fills it; a failure is shown in the row instead,
            // with Load as the way to try again.
            teams.Hide();
            Controller.GetTeamsDataAndStats(loading.While<List<TeamInfoData>>(sides => Show(teams, sides)), loading.While<AlertData>(alert => teams.ShowFailure(alert, Load)));
        }
        else
        {
            players.Hide();
            Controller.GetPlayersDataAndStats(Constants.PLAYER, loading.While<List<PlayerData>>(ShowPlayers), loading.While<AlertData>(alert => players.ShowFailure(alert, Load)));
        }
    }

    /// <summary>
    /// Players take this way rather than plain Show because their names are checked for length once
    /// the cards are in place.
    /// </summary>
    internal void ShowPlayers(List<PlayerData> sides)
    {
        Show(players, sides);
        if (Model.ShowLongPlayerName(sides))
            Scene.Get<IAlerts>().Tell(Constants.TERM_SHORT_TEAMNAME_TITLE, Constants.TERM_SHORT_TEAMNAME_BODY);
    }

    private static void Show(CardRow row, IEnumerable<object> sides)
    {
        row.Populate(sides);
        row.Appear();
    }

    /// <summary>
    /// The handler uses the player that the event passes, so a card given another record later
    /// still edits the one it shows.
    /// </summary>
    private Node MakePlayerCard()
    {
        var card = new UIPlayerCard();
        card.OnEditTapped += player => Edit(() => Controller.SelectPlayer(player));
        return card;
    }

    private Node MakeTeamCard()
    {
        var card = new UITeamCard();
        card.OnEditTapped += team => Edit(() => Controller.SelectTeam(team));
        return card;
    }

    /// <summary>
    /// Only selects; the move to the editor comes from the model's event heard in ViewWillAppear.
    /// </summary>
    private void Edit(Action select)
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        select();
    }

    public void ButtonLeaderboardTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        MoveTo<LeagueTableView>();
    }

    public void ButtonAddNewTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        if (showsTeams)
        {
            // The new team is made and the earlier picks are cleared before the segue, so the
            // editor does not open on old choices.
            Controller.CreateNewTeam();
            Controller.ClearPickedPlayers();
            segueToEditTeamView.Perform();
        }
        else
        {
            Controller.CreateNewPlayer();
            segueToAddNewPlayer.Perform();
        }
    }
}
