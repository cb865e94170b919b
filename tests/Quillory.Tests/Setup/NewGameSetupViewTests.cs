/*
 * Walks the wizard for a new game by tapping nodes by name, from its first step to the page that
 * follows. Open gives the wizard three empty views as its ways out, so the one that is visible
 * tells where it led. Stored setups, the clock and the connection are prepared on the table before
 * Open, and the choices are read back from table.Model.
 */
using Quillory.Data;
using Quillory.Setup;
using Quillory.Shell;

namespace Quillory.Tests.Setup;

public sealed class NewGameSetupViewTests
{
    private sealed class PlainView : UIView;

    /// <summary>
    /// The ways out are passed twice: as properties, so that the wizard knows its targets, and to
    /// Show, so that the storyboard holds them. Only the wizard is the initial view.
    /// </summary>
    private static (NewGameSetupView Wizard, UIView Players, UIView Teams, UIView Home) Open(SetupTable table)
    {
        var (players, teams, home) = (new PlainView(), new PlainView(), new PlainView());
        return (table.Show(new NewGameSetupView { SelectPlayersView = players, SelectTeamsView = teams, Home = home }, players, teams, home), players, teams, home);
    }

    [Fact]
    public void A_family_gets_through_with_six_taps()
    {
        using var table = new SetupTable();
        var (_, players, _, _) = Open(table);
        // No game is chosen yet, so Next stays on the first step and the question is still there.
        table.Tap("Button Next");
        Assert.True(table.Sees("What shall we play?"));
        foreach (var tap in new[] { "STANDARD GAME", "Button Next", "Setup.Individuals", "Button Next", "Button Next" })
            table.Tap(tap);
        Assert.True(table.Sees("Last touches"));
        // Reaching the last step stores nothing; only the Next that leaves it does.
        Assert.False(table.Model.HasStoredSetup);
        table.Tap("Button Next");
        Assert.True(players.IsVisible);
        var setup = table.Model.GameSetupData;
        // Only the game type and the kind of players were tapped. Two rings, the normal clock and
        // the bonuses are what the wizard gives without a choice.
        Assert.Equal((Game.Type.Standard, 2, TurnTime.Type.Normal, true), (setup.GameType, setup.TargetedRings, setup.TurnTimeType, setup.IsBonusesActive));
        Assert.True(table.Model.HasStoredSetup);
    }

    [Fact]
    public void The_last_setup_is_taken_with_one_tap()
    {
        using var table = new SetupTable();
        // Enums are stored as numbers: GameType 2 comes back as Points, and PlayersType 2 leads to
        // the teams. Four rings are among the options 2, 3 and 4 that SetupTable configures.
        table.Store.Set("GameSetup", """{"GameType":2,"PlayersType":2,"TargetedRings":4}""");
        var (_, _, teams, _) = Open(table);
        table.Tap("Setup.SameGame");
        Assert.True(teams.IsVisible);
        Assert.Equal((Game.Type.Points, 4), (table.Model.GameSetupData.GameType, table.Model.GameSetupData.TargetedRings));
    }

    [Fact]
    public void A_damaged_last_setup_leads_to_the_step_that_it_lacks()
    {
        using var table = new SetupTable();
        // PlayersType is missing, so the wizard stays and opens the step that asks for it.
        table.Store.Set("GameSetup", """{"GameType":2}""");
        var (wizard, _, _, _) = Open(table);
        table.Tap("Setup.SameGame");
        Assert.True(wizard.IsVisible);
        Assert.True(table.Sees("Who's playing?"));
    }

    [Fact]
    public void Switching_the_clock_off_and_on_gives_the_normal_speed()
    {
        using var table = new SetupTable();
        // Starts from Fast, so that Normal at the end proves that the former speed is not brought
        // back.
        table.Model.SetTurnTimerDuration(TurnTime.Type.Fast);
        table.Model.SetNextStep();
        table.Model.SetNextStep();
        Open(table);
        table.Tap("TurnTimer");
        Assert.Equal(TurnTime.Type.NoTimer, table.Model.GameSetupData.TurnTimeType);
        Assert.True(table.Sees("Off"));
        table.Tap("TurnTimer");
        Assert.Equal(TurnTime.Type.Normal, table.Model.GameSetupData.TurnTimeType);
    }

    /// <summary>
    /// Seconds until the room service connects; with null the test never connects it itself.
    /// </summary>
    [Theory]
    [InlineData(2)]
    [InlineData(null)]
    public void Only_the_end_of_the_wizard_needs_the_room_service(int? connectedAfter)
    {
        using var table = new SetupTable(isConnected: false);
        var (wizard, players, _, _) = Open(table);
        foreach (var tap in new[] { "POINTS GAME", "Button Next", "Setup.Individuals", "Button Next", "Button Next", "Button Next" })
            table.Tap(tap);
        Assert.True(wizard.IsVisible);
        if (connectedAfter is { } seconds)
        {
            table.Wait(seconds);
            // The last Next is still pending, so the connection alone finishes the wizard, without
            // another tap.
            table.Rooms.Connect("");
            table.Wait(7);
            Assert.True(players.IsVisible);
            Assert.False(table.Sees("Error"));
            return;
        }
        table.Wait(5.5);
        Assert.False(table.Model.HasStoredSetup);
        // After the message is closed the connection comes about without a call from the test, but
        // the wizard waits for a new Next.
        table.Tap("Button Ok");
        table.Wait(7);
        Assert.True(table.Rooms.IsConnected);
        Assert.True(wizard.IsVisible);
        table.Tap("Button Next");
        Assert.True(players.IsVisible);
    }

    [Fact]
    public void Back_leaves_the_first_step_at_once_and_Home_asks()
    {
        using var table = new SetupTable();
        var (wizard, _, _, home) = Open(table);
        table.Tap("Home");
        table.Tap("Button Cancel");
        Assert.True(wizard.IsVisible);
        // Unlike Home, Back on the first step shows no question that has to be answered.
        table.Tap("Back");
        Assert.True(home.IsVisible);
    }
}
