/*
 * Tests the state behind the game setup without screens or services. The constructor enters a
 * scene, configures it, adds the models and begins a setup, so each test starts from a fresh one.
 * Tests choose the game type, sides and characters through the model or controller, then look at
 * GameSetupData, the choices, or GameData, the game made from them. Storing and restoring goes
 * through the SettingsStore of the same scene.
 */
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Setup;
using Quillory.Shell;

namespace Quillory.Tests.Setup;

public sealed class GameSetupModelTests : IDisposable
{
    private readonly TestDevice device = new();
    private readonly IDisposable running;
    private readonly GameSetupModel model;
    private readonly GameSetupController controller;
    /// <summary>
    /// Counts the updates reported by the model, so a test can show that a call changed nothing.
    /// </summary>
    private int updates;

    public GameSetupModelTests()
    {
        // Comes first and stays open until Dispose, as the models are added to this scene and the
        // controller is then fetched through its static Instance.
        running = device.Scene.Enter();
        SetupGames.Configure(device.Scene, 3, 4, 6);
        model = SetupModels.AddTo(device.Scene);
        controller = GameSetupController.Instance;
        model.Init(_ => { }, (_, _) => { });
        model.BeginGameSetup();
        // Subscribed after the setup has begun, so the beginning itself is not counted.
        model.OnGameDataUpdated += _ => updates++;
    }

    public void Dispose()
    {
        // The scene is left before the device that owns it is disposed.
        running.Dispose();
        device.Dispose();
    }

    private SettingsStore Store => device.Scene.Get<SettingsStore>();

    [Fact]
    public void A_completed_setup_is_stored_in_its_form_and_comes_back()
    {
        model.SetGameType(Game.Type.Standard);
        model.SetPlayersType(Players.Type.Individual);
        model.StoreGameSetup();
        // Compares the exact text, so a renamed, reordered or added property fails. Setups already
        // stored on a device depend on this form.
        Assert.Equal(
            """{"GameId":0,"RoomName":"","PlayersType":1,"TurnTimeType":1,"GameType":1,"TargetedRings":3,"IsBonusesActive":true,"Players":[],"Teams":null,"SelectedPlayers":null,"Categories":null}""",
            Store.GetText("GameSetup"));
        // Keeps the setup for comparison before a new one is begun. Equivalent then compares
        // contents, as the restored setup is read from text.
        var (stored, heard) = (model.GameSetupData, 0);
        model.BeginGameSetup();
        model.OnStoredSetupSet += () => heard++;
        model.SetStoredSetup();
        Assert.Equivalent(stored, model.GameSetupData);
        Assert.Equal(1, heard);
    }

    /// <summary>
    /// The texts are a JSON null, nothing at all, an object that breaks off, and an array where an
    /// object is expected.
    /// </summary>
    [Theory]
    [InlineData("null")]
    [InlineData("")]
    [InlineData("{\"PlayersType\":")]
    [InlineData("[1]")]
    public void A_stored_setup_that_cannot_be_read_changes_nothing(string text)
    {
        Store.Set("GameSetup", text);
        var before = model.GameSetupData;
        model.OnStoredSetupSet += () => Assert.Fail("Nothing was set.");
        model.SetStoredSetup();
        // Checks for the same object and not just equal contents, so nothing was replaced on the
        // way.
        Assert.Same(before, model.GameSetupData);
    }

    /// <summary>
    /// The flag is the expected result of CompleteSettings, and the step is where the setup stands
    /// afterwards. With only a game type it has to ask for the kind of players.
    /// </summary>
    [Theory]
    [InlineData("""{"GameType":1,"PlayersType":1}""", true, GameSetup.State.GameType)]
    [InlineData("""{"GameType":1,"PlayersType":2}""", true, GameSetup.State.GameType)]
    [InlineData("""{"GameType":1}""", false, GameSetup.State.PlayersType)]
    [InlineData("""{"PlayersType":1}""", false, GameSetup.State.GameType)]
    public void What_a_stored_setup_lacks_is_filled_in_or_asked_for(string text, bool isComplete, GameSetup.State step)
    {
        Store.Set("GameSetup", text);
        model.SetStoredSetup();
        // The tuple is evaluated from left to right, so CompleteSettings has run before the state
        // is read.
        Assert.Equal((isComplete, step), (model.CompleteSettings(), model.gameSetupState));
        var setup = model.GameSetupData;
        // None of the stored texts names these three values, so they come from the defaults.
        Assert.Equal((TurnTime.Type.Normal, true, 3), (setup.TurnTimeType, setup.IsBonusesActive, setup.TargetedRings));
        // The list for the chosen kind has to be there and empty, as neither text held one.
        if (isComplete)
            Assert.Empty(setup.PlayersType == Players.Type.Team ? setup.Teams! : (System.Collections.IEnumerable)setup.Players!);
    }

    [Fact]
    public void A_saved_player_is_one_side_whichever_record_names_it()
    {
        model.SetPlayersType(Players.Type.Individual);
        model.OnPlayerSelected(SetupGames.Player(1, "Ada"));
        model.OnPlayerSelected(SetupGames.Player(2, "Ben"));
        // Choosing the kind and the two players may already have counted, so counting starts anew.
        updates = 0;
        // Identifier 1 is already in and 3 is not, so selecting the one and deselecting or
        // updating the other must do nothing, not even report an update.
        model.OnPlayerSelected(SetupGames.Player(1, "Ada again"));
        model.OnPlayerDeselected(SetupGames.Player(3, "Cleo"));
        model.OnPlayerUpdated(SetupGames.Player(3, "Cleo"));
        Assert.Equal(0, updates);
        model.OnPlayerUpdated(SetupGames.Player(1, "Adele"));
        Assert.Equal(["Adele", "Ben"], model.GameSetupData.Players!.Select(player => player.FirstName));
        // The record has another name than the stored player, and the matching identifier is
        // enough to remove it.
        model.OnPlayerDeselected(SetupGames.Player(1, ""));
        Assert.Equal(["Ben"], model.GameSetupData.Players!.Select(player => player.FirstName));
        // One update for the change of name and one for the removal.
        Assert.Equal(2, updates);
    }

    [Fact]
    public void A_genius_belongs_to_one_side_at_most()
    {
        var given = 0;
        model.SelectCharacter(CharacterData.CharacterName.Tamsk, () => given++);
        // The callback runs for the first request alone: the second finds the character taken, and
        // Unselected is none that could be given. Of ten characters nine remain.
        model.SelectCharacter(CharacterData.CharacterName.Tamsk, () => given++);
        model.SelectCharacter(CharacterData.CharacterName.Unselected, () => given++);
        Assert.Equal((1, 9), (given, model.AvailableCharacters.Count));
        model.UnselectCharacter(CharacterData.CharacterName.Tamsk);
        // Giving back twice must not add the character twice. It returns to the end of the list,
        // which the last element shows.
        model.UnselectCharacter(CharacterData.CharacterName.Tamsk);
        model.UnselectCharacter(CharacterData.CharacterName.Unselected);
        Assert.Equal((10, CharacterData.CharacterName.Tamsk), (model.AvailableCharacters.Count, model.AvailableCharacters[^1].Id));
    }

    [Fact]
    public void Teams_become_sides_with_all_their_ages()
    {
        model.SetPlayersType(Players.Type.Team);
        // Two adults in one team show whether equal ages are kept or merged.
        var owls = SetupGames.Team(7, "Owls", AgeLevel.Age.ADULT, AgeLevel.Age.JUNIOR, AgeLevel.Age.ADULT);
        (owls.CharacterName, owls.AssistAmount, owls.TeamPlayers![0].PlayerData!.AddExtraTime) = (CharacterData.CharacterName.Pasko, 5, true);
        var bats = SetupGames.Team(8, "Bats", AgeLevel.Age.TEEN, AgeLevel.Age.JUNIOR);
        model.OnTeamSelected(owls);
        model.OnTeamSelected(bats);

        AlertData? refusal = null;
        // The bats have no character yet, so the check must refuse and leave SelectedPlayers
        // unset.
        controller.VerifyTeamsCharacters(() => Assert.Fail("The bats have no genius."), alert => refusal = alert);
        Assert.Equal("Choose characters to teams", refusal?.MessageTerm);
        Assert.Null(model.GameSetupData.SelectedPlayers);

        bats.CharacterName = CharacterData.CharacterName.Lunor;
        controller.VerifyTeamsCharacters(controller.CompletePlayersGameSetup, _ => Assert.Fail("Everybody has a genius."));
        var side = model.GameData!.Players[0];
        // One member of the owls has extra time, yet the team as a side does not take it over.
        Assert.Equal((7, "Owls", false), (side.UserId, side.Name, side.IsAddExtraTime));
        Assert.Equal([AgeLevel.Age.ADULT, AgeLevel.Age.JUNIOR, AgeLevel.Age.ADULT], side.Ages);
        // The team's single amount of 5 applies to each kind of assist and is not divided among
        // them.
        Assert.Equal([("ExtraTime", 5), ("Skip", 5), ("HalfHALF", 5)], side.Assists.Select(assist => (assist.Type, assist.Amount)));
        // The ages of both teams in order of first appearance, without repeats: adult, junior,
        // adult, teen, junior become 3, 1, 2.
        Assert.Equal([3, 1, 2], controller.DistinctPlayers);
    }

    [Fact]
    public void Who_changes_from_teams_to_players_finds_none_of_the_teams_among_them()
    {
        model.SetPlayersType(Players.Type.Team);
        var owls = SetupGames.Team(7, "Owls", AgeLevel.Age.ADULT, AgeLevel.Age.JUNIOR);
        owls.CharacterName = CharacterData.CharacterName.Pasko;
        model.OnTeamSelected(owls);
        // Carries the teams through to finished sides first, so that there is something that could
        // be left over after the change to players.
        controller.VerifyTeamsCharacters(controller.CompletePlayersGameSetup, _ => Assert.Fail("Everybody has a genius."));
        model.SetPlayersType(Players.Type.Individual);
        // Stored and read back, since leftovers could also return by way of the stored text.
        model.StoreGameSetup();
        model.SetStoredSetup();
        Assert.Empty(model.GameSetupData.Players!);
    }

    [Fact]
    public void A_player_whose_id_is_no_number_stops_the_setup_with_an_error()
    {
        model.SetPlayersType(Players.Type.Individual);
        var player = SetupGames.Player(1, "Ada");
        (player.PlayerId, player.CharacterName) = ("x", CharacterData.CharacterName.Tamsk);
        // The player has a character, so the identifier "x" is what is left to stop the check.
        model.OnPlayerSelected(player);
        var failed = false;
        model.VerifyPlayersCharacters(() => Assert.Fail("Nobody could tell the sides apart."), _ => failed = true);
        Assert.True(failed);
    }

    [Fact]
    public void The_six_chosen_categories_take_the_ring_colours()
    {
        model.CompletePlayersGameSetup();
        var categories = Enumerable.Range(0, 8).Select(_ => new CategoryData()).ToList();
        // Read before the call below, which gives the first six categories new colours.
        var own = categories[6].CategoryColor;
        model.CompleteCategoriesGameSetup(categories);
        // The colours go by position. The seventh and eighth category are beyond the six rings and
        // keep the colour they were made with.
        Assert.Equal(
            [Constants.COLOR_GREEN, Constants.COLOR_ORANGE, Constants.COLOR_BLUE, Constants.COLOR_PURPLE, Constants.COLOR_RED, Constants.COLOR_YELLOW, own, own],
            model.GameData!.Categories.Select(category => category.CategoryColor));
    }
}
