/*
 * Opens PlayersView on an account with three players and one team and checks which editor its
 * cards and tabs lead to. The editors are empty views: InputActive shows that one was reached, and
 * PlayersModel shows what it would edit.
 */
using Quillory.Data;
using Quillory.Setup;
using Quillory.Shell;

namespace Quillory.Tests.Setup;

public sealed class PlayersViewTests : IDisposable
{
    private sealed class Editor : UIView;

    private readonly SetupTable table = new();
    private readonly Editor playerEditor, teamEditor;
    private readonly PlayersView page;

    public PlayersViewTests()
    {
        // The account is filled before the page is shown, since the page asks for its lists then.
        // Ids run from 1.
        table.Players.AddRange(new[] { "Ada", "Ben", "Cleo" }.Select((name, place) => new PlayerData { PlayerId = $"{place + 1}", FirstName = name, Age = AgeLevel.Age.TEEN }));
        table.Teams.Add(new TeamInfoData { Id = 1, TeamName = "The Owls" });
        (playerEditor, teamEditor) = (new Editor(), new Editor());
        page = table.Show(new PlayersView { PlayerEditor = playerEditor, TeamEditor = teamEditor }, playerEditor, teamEditor);
    }

    public void Dispose() => table.Dispose();

    [Fact]
    public void A_player_is_changed_from_the_card()
    {
        Assert.True(table.Sees("Cleo"));
        Assert.Single(table.All<EmptySideCard>());
        // Places count from 0, so 1 is Ben's card.
        table.Tap("Edit", place: 1);
        Assert.Equal((true, "Ben"), (playerEditor.InputActive, Scene<PlayersModel>().CurrentPlayer.FirstName));
    }

    [Fact]
    public void Teams_have_a_tab_and_an_editor_of_their_own()
    {
        table.Tap("Players.Teams");
        Assert.Equal((true, false), (table.Sees("The Owls"), table.Sees("Ada")));
        // On this tab the empty place stands for a new team, not a new player.
        table.Tap("EmptyPlace");
        Assert.Equal((true, true), (teamEditor.InputActive, Scene<PlayersModel>().NewTeam));
    }

    private T Scene<T>() where T : class => page.Scene.Get<T>();
}
