/*
 * Tests the pages on which players or teams are taken into a game, with empty views for the
 * wizard, the editor and the categories around them. NextFreeGenius answers at once in place of
 * the genius dialog, so a tap on "Genius" completes the choice. The tests read the cards from the
 * screen and the chosen sides and free geniuses from table.Model.
 */
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Setup;
using Quillory.Shell;

namespace Quillory.Tests.Setup;

public sealed class SelectSidesViewTests : IDisposable
{
    private sealed class PlainView : UIView;

    /// <summary>Gives every side the next free genius.</summary>
    private sealed class NextFreeGenius(SetupTable table) : ICharacterChoice
    {
        public void Show(Action<CharacterData.CharacterName> OnSelected)
        {
            var free = table.Model.AvailableCharacters[0].Id;
            // OnSelected runs only once the model has taken the genius, so the next call finds
            // another one first in the list.
            table.Model.SelectCharacter(free, () => OnSelected(free));
        }
    }

    /// <summary>
    /// Stands before the views because field initialisers run in order, and its constructor enters
    /// the scene.
    /// </summary>
    private readonly SetupTable table = new();
    private readonly PlainView wizard = new(), editor = new(), categories = new();

    public SelectSidesViewTests() => wizard.Scene.Add<ICharacterChoice>(new NextFreeGenius(table));

    public void Dispose() => table.Dispose();

    private void ShowPlayers(params string[] names)
    {
        table.Players.AddRange(names.Select((name, i) => SetupGames.Player(i + 1, name)));
        table.Model.SetPlayersType(Players.Type.Individual);
        table.Show(new SelectPlayersView { Back = wizard, Editor = editor, Next = categories }, wizard, editor, categories);
    }

    /// <summary>
    /// Reads the cards from left to right. A card's name is its first text that equals the first
    /// name of a saved player; a card without one makes First throw.
    /// </summary>
    private List<string> Names => [.. table.All<UIPlayerCardCell>().OrderBy(card => card.CentreOnScreen.X)
        .Select(card => card.FindBelow<Text>().First(text => table.Players.Exists(player => player.FirstName == text.Value)).Value)];

    /// <summary>
    /// Does by hand what the empty editor cannot: it leads back to the page, which then shows the
    /// account's players anew.
    /// </summary>
    private void ReturnFromEditor()
    {
        new UISegue(editor) { animatedTransition = false }.Perform(editor.Scene.Get<SelectPlayersView>());
        table.Wait(1);
    }

    [Fact]
    public void Players_stand_by_their_names_and_free_places_fill_the_row()
    {
        // Case does not count in the order: an ordinal sort would put "ben" behind "Cleo".
        ShowPlayers("Cleo", "ben", "Anna");
        Assert.Equal(["Anna", "ben", "Cleo"], Names);
        Assert.Single(table.All<EmptySideCard>());
    }

    [Fact]
    public void Two_players_with_geniuses_go_on_to_the_categories()
    {
        ShowPlayers("Ada", "Ben");
        table.Tap("Select", 0);
        // One player is not enough to go on. With two the page still refuses, now because they
        // have no geniuses.
        table.Tap("Button Next");
        Assert.False(categories.IsVisible);
        table.Tap("Select", 1);
        table.Tap("Button Next");
        Assert.True(table.Sees("Somebody is still without a genius! Tap the empty places to pick one."));
        table.Tap("Button Ok");
        table.Tap("Genius", 0);
        table.Tap("Genius", 1);
        Assert.True(table.Sees("Anyone else? If not, tap Next!"));
        table.Tap("Button Next");
        Assert.True(categories.IsVisible);
        // The sides have moved on to GameData, and the setup lets go of its players and their
        // geniuses.
        Assert.Equal(["Ada", "Ben"], table.Model.GameData!.Players.Select(side => side.Name));
        // Whoever comes back starts with an empty table.
        Assert.Empty(table.Model.GameSetupData.Players!);
        Assert.Equal(10, table.Model.AvailableCharacters.Count);
    }

    [Fact]
    public void A_renamed_player_keeps_place_in_the_game_and_genius()
    {
        ShowPlayers("Ada", "Ben");
        table.Tap("Genius", 0);
        table.Tap("Edit", 0);
        Assert.True(editor.IsVisible);
        // Changes the saved record as an editor would. The card moves from the first place to the
        // second, and selection and genius must go with it.
        table.Players[0].FirstName = "Zed";
        ReturnFromEditor();
        Assert.Equal(["Ben", "Zed"], Names);
        Assert.Equal([false, true], table.All<UIPlayerCardCell>().Select(card => card.IsSelected));
        var chosen = Assert.Single(table.Model.GameSetupData.Players!);
        // Tamsk is the first free genius, so it is what the stub gave.
        Assert.Equal(("Zed", CharacterData.CharacterName.Tamsk), (chosen.FirstName, chosen.CharacterName));
    }

    [Fact]
    public void A_new_team_leaves_the_chosen_ones_their_geniuses()
    {
        table.Teams.Add(SetupGames.Team(1, "Owls", AgeLevel.Age.ADULT, AgeLevel.Age.TEEN));
        table.Model.SetPlayersType(Players.Type.Team);
        table.Show(new SelectTeamsView { Back = wizard, Editor = editor, Next = categories }, wizard, editor, categories);
        table.Tap("Genius");
        table.Tap("EmptyPlace");
        Assert.True(editor.IsVisible);
        // One of ten geniuses stays taken, so the team chosen before keeps its own while the
        // editor is open.
        Assert.Equal(9, table.Model.AvailableCharacters.Count);
    }

    [Fact]
    public void Back_gives_everything_back()
    {
        ShowPlayers("Ada", "Ben");
        table.Tap("Genius", 0);
        table.Tap("Back");
        Assert.True(wizard.IsVisible);
        Assert.Empty(table.Model.GameSetupData.Players!);
        Assert.Equal(10, table.Model.AvailableCharacters.Count);
    }
}
