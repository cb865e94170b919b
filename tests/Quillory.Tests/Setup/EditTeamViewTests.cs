/*
 * Drives the team editor on a simulated device with real services behind it. The constructor signs
 * up, saves five players and shows an opener, the team editor and the player editor that it can
 * lead to. Tests choose a new or stored team through PlayersController, call Open, work on the
 * cards and wait for the opener to take input again. Saved then reads the team back from the
 * services.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Setup;
using Quillory.Shell;
using Quillory.Tests.Services;

namespace Quillory.Tests.Setup;

/// <summary>Teams are made and changed with the real services behind the screen.</summary>
public sealed class EditTeamViewTests : IClassFixture<TestServices>, IDisposable
{
    private readonly SetupTable table;
    private readonly UIView opener;
    private readonly EditTeamView editor;
    private readonly EditProfileView playerEditor;

    private sealed class Opener : UIView;

    public EditTeamViewTests(TestServices services)
    {
        table = new SetupTable(services: services.NewLine(), backend: new BackendSettings { PROD_HOST = services.Settings.Backend, HostedServices = services.Settings.Hosted });
        SavedPlayers.SignUp(table);
        // Five players are one more than a team can hold, which the refusal of the fifth needs.
        foreach (var name in new[] { "Ada", "Ben", "Cat", "Dan", "Eve" })
            SavedPlayers.Add(table, name);
        opener = new Opener();
        playerEditor = new EditProfileView { HomeView = opener };
        editor = new EditTeamView { HomeView = opener, PlayerEditor = playerEditor };
        table.Show(opener, editor, playerEditor);
    }

    public void Dispose() => table.Dispose();

    private void Open()
    {
        new UISegue(opener).Perform(editor);
        WaitForCards();
    }

    /// <summary>
    /// Used after opening and again on return from the player editor. The extra half second gives
    /// the cards time to appear once the editor takes input.
    /// </summary>
    private void WaitForCards()
    {
        table.Device.AdvanceUntil(() => editor.InputActive, atMost: 2);
        table.Wait(0.5);
    }

    private void WaitForReturn() => table.Device.AdvanceUntil(() => opener.InputActive, atMost: 5);

    private TeamInfoData Saved()
    {
        List<TeamInfoData>? teams = null;
        PlayersController.Instance.GetTeams(list => teams = list, error => Assert.Fail(error));
        table.Device.AdvanceUntil(() => teams is not null, atMost: 2);
        // Single also checks the count: no team or a second one fails here.
        return teams!.Single();
    }

    [Fact]
    public void A_team_is_made_and_keeps_its_new_name_over_a_look_at_the_players()
    {
        PlayersController.Instance.CreateNewTeam();
        Open();
        editor.FindBelow<TextField>().Single().Value = "Owls";
        table.Tap("Select", place: 0);
        // Leaves out the card at place 1, so the stored members show that the selection follows
        // the tapped cards.
        table.Tap("Select", place: 2);
        table.Tap("Button Save");
        WaitForReturn();
        // Sorted before comparing, so the order in which the services list the members does not
        // matter.
        Assert.Equal(["Ada", "Cat"], Saved().TeamPlayers!.Select(member => member.PlayerData!.FirstName).Order());

        PlayersController.Instance.SelectTeam(Saved());
        Open();
        // The new name is not saved before the player editor opens, so it has to survive the way
        // there and back inside the editor.
        editor.FindBelow<TextField>().Single().Value = "Eagles";
        table.Tap("ADD NEW PLAYER");
        table.Device.AdvanceUntil(() => playerEditor.InputActive, atMost: 2);
        table.Tap("Back");
        WaitForCards();
        table.Tap("Button Save");
        WaitForReturn();
        // The two members were not chosen again, so they must have been kept together with the new
        // name.
        Assert.Equal(("Eagles", 2), (Saved().TeamName, Saved().TeamPlayers!.Count));
    }

    [Fact]
    public void What_is_missing_is_told_at_once_and_a_fifth_player_is_refused()
    {
        PlayersController.Instance.CreateNewTeam();
        Open();
        // Two letters after the space are one too few, and no player is chosen. Both complaints
        // are expected in one alert, a line each.
        editor.FindBelow<TextField>().Single().Value = " Al";
        table.Tap("Button Save");
        Assert.True(table.Sees("A team name needs at least 3 letters.\nA team needs at least two players."));
        table.Tap(Constants.TERM_OK);

        var cards = editor.FindBelow<UIEditTeamPlayerCard>().ToList();
        // Calls the cards' handlers directly in one go. The first four are accepted, and the fifth
        // stays unselected and brings up the message.
        cards.ForEach(card => card.ButtonSelectTapped());
        Assert.Equal([true, true, true, true, false], cards.Select(card => card.IsSelected));
        table.Wait(0.5);
        Assert.True(table.Sees("Four is a full team! Take someone out to make room."));
    }

    [Fact]
    public void Another_player_on_the_way_leaves_the_chosen_teams_their_geniuses()
    {
        // The genius is taken before the editors open. Going on to a new player must not hand it
        // back to the free ones.
        GameSetupController.Instance.SelectCharacter(CharacterData.CharacterName.Lunor, null);
        PlayersController.Instance.CreateNewTeam();
        Open();
        table.Tap("ADD NEW PLAYER");
        Assert.DoesNotContain(table.Model.AvailableCharacters, free => free.Id == CharacterData.CharacterName.Lunor);
    }
}
