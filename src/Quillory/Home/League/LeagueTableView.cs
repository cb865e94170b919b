/*
 * Shows the ranking of players or of teams and leads on to the shop, rules, help and the screen
 * before. Appearing selects the players' tab; a tab handler calls Choose, which ends the previous
 * request's lifetime and clears the table, and then asks PlayersController for data. The answer
 * arrives in PopulateStats or in ShowErrorGettingPlayersData, both wrapped in the current
 * lifetime. PopulateStats relies on the heading that Choose has set.
 */
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Setup;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>Who of the family has won most: all players who have played, or all teams.</summary>
public sealed partial class LeagueTableView : UIView
{
    private readonly UISegue segueBack, segueToSupportView, segueToRules, segueToShop;
    /// <summary>
    /// Lifetime of the latest request. Choose replaces it, so the tab handlers may use it without a
    /// null check only after calling Choose.
    /// </summary>
    private Lifetime? loading;

    public LeagueTableView()
    {
        segueBack = new UISegue(this) { animatedTransitionType = UISegue.AnimatedTransitionType.pushRight };
        segueToRules = new UISegue(this);
        segueToShop = new UISegue(this);
        segueToSupportView = new UISegue(this) { transitionType = UISegue.TransitionType.presentOnTop };
    }

    public required UIView ShopView { init => segueToShop.targetView = value; }
    public required UIView RulesView { init => segueToRules.targetView = value; }
    public required UIView SupportView { init => segueToSupportView.targetView = value; }

    protected override void Built()
    {
        ButtonPlayers.OnSelected += OnButtonPlayersTapped;
        ButtonTeams.OnSelected += OnButtonTeamTapped;
    }

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        // The way back leads to whichever screen this one was opened from, so it is set anew at
        // each appearance.
        segueBack.targetView = sourceView;
        var settings = Scene.Get<SettingsModel>();
        Hear(UpdateLanguageCode, heard => settings.OnLanguageUpdated += heard, heard => settings.OnLanguageUpdated -= heard);
        // The event tells of later changes, so the present language is shown by hand.
        UpdateLanguageCode(settings.SelectedLanguage);
        OnButtonPlayersTapped(true);
    }

    public void OnButtonPlayersTapped(bool isOn)
    {
        Choose(Constants.PLAYER, isOn);
        Scene.Get<PlayersController>().GetPlayersDataAndStats(Constants.PLAYER,
            loading!.While<List<PlayerData>>(players => PopulateStats(players.Select(player => player.PlayerStatsData))), loading!.While<AlertData>(ShowErrorGettingPlayersData));
    }

    /// <summary>
    /// Choose wants to know whether players are selected, hence the negation: true here lights the
    /// teams' tab and puts out the players'.
    /// </summary>
    public void OnButtonTeamTapped(bool isOn)
    {
        Choose(Constants.TEAM, !isOn);
        Scene.Get<PlayersController>().GetTeamsDataAndStats(
            loading!.While<List<TeamInfoData>>(teams => PopulateStats(teams.Select(team => team.TeamStatsData))), loading!.While<AlertData>(ShowErrorGettingPlayersData));
    }

    private void Choose(string kind, bool isPlayers)
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        // An answer for the other tab is no longer wanted.
        loading?.End();
        // Owned by the visit as well, so the request is tied to this stay on the screen and not
        // just to the chosen tab.
        loading = Visit.Own(new Lifetime(Scene));
        LeagueList.Clear();
        ButtonPlayers.SetState(isPlayers);
        ButtonTeams.SetState(!isPlayers);
        PlayersHeader.Term = kind;
        // Both stay hidden until an answer comes; otherwise the notice for an empty table would
        // show while data is still loading.
        columns.IsShown = NoDataOverlay.IsShown = false;
    }

    /// <param name="stats">The best first; none for those who haven't played yet.</param>
    internal void PopulateStats(IEnumerable<PlayerStatsData?> stats)
    {
        // OfType leaves out the nulls, so a list of nothing but nulls counts as empty below.
        LeagueList.Populate(stats.OfType<PlayerStatsData>());
        scroll.NormalisedPosition = 0;
        columns.IsShown = LeagueList.Cells.Count > 0;
        NoDataOverlay.IsShown = !columns.IsShown;
        NoDataText.Term = PlayersHeader.Term == Constants.TEAM ? Constants.NO_TEAM_DATA : Constants.NO_PLAYER_DATA;
        // Has to follow Populate, because a cell's Init takes the crown away. An empty list
        // doesn't match the pattern, and nobody is crowned.
        if (LeagueList.Cells is [UILeagueTableCell first, ..])
            first.IsLeader = true;
    }

    /// <summary>
    /// The table stays as Choose left it: no rows, no headings and no notice.
    /// </summary>
    private void ShowErrorGettingPlayersData(AlertData alert) => Scene.Get<IAlerts>().ShowAlert(alert, localise: false, onButton: null);

    private void UpdateLanguageCode(string code) => LanguangeCode.Value = code;

    public void ButtonShopTapped() => Go(segueToShop);
    public void ButtonQuestionMarkTapped() => Go(segueToSupportView);
    public void ButtonBookTapped() => Go(segueToRules);
    public void ButtonBackTapped() => Go(segueBack);

    private void Go(UISegue segue)
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        segue.Perform();
    }
}
