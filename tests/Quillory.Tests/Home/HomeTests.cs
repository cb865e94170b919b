/*
 * Checks the home screen of a registered player: where its buttons, tabs and links lead, and how
 * it deals with a saved game and a lost connection. Most tests call Open, which builds the home
 * with a few neighbouring views, and those about a saved game call Interrupt first. Interrupt
 * restarts the device and so replaces its scene, which is why a connection has to be fetched after
 * it. The room service lies outside the device and outlives the restart, so there is a room to
 * come back to.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Data.Rooms;
using Quillory.DevTools;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Home;
using Quillory.Online;
using Quillory.Play;
using Quillory.Setup;
using Quillory.Shell;

namespace Quillory.Tests.Home;

public sealed class HomeTests : IDisposable
{
    /// <summary>
    /// An empty view for the home to lead to, so a test can see where it went without building the
    /// real screen.
    /// </summary>
    private sealed class Elsewhere : UIView;

    private readonly TestDevice device;
    private readonly RoomService rooms = new();

    // Of the running app: a restart makes new ones.
    private HomeRegisteredView home = null!;
    private UIView wizard = null!, game = null!, geniuses = null!;

    /// <summary>
    /// Each scene gets its own connection, but to the same rooms and under the device's ID, so the
    /// room service can know the player again after a restart.
    /// </summary>
    public HomeTests() => device = new TestDevice(rooms: (scene, facts) => new LocalRoomConnection(scene, rooms, facts.UniqueId));

    public void Dispose() => device.Dispose();

    /// <summary>
    /// Brings up the home in the device's current scene. The configuration is changed after the
    /// services have been added and before SetGlobalConfigData, so the settings take it over.
    /// </summary>
    private void Open(Action<GlobalConfig>? configure = null)
    {
        var scene = device.Scene;
        using var running = scene.Enter();
        OfflineServices.AddTo(scene);
        configure?.Invoke(GlobalConfigModel.GlobalConfig!);
        scene.Get<Quillory.Shell.SettingsModel>().SetGlobalConfigData();
        scene.Get<PhotonController>().Connect();
        (wizard, game, geniuses) = (new Elsewhere(), new Elsewhere(), new GeniusesView());
        home = new HomeRegisteredView { NewGameSetupView = wizard, ReconnectView = game };
        scene.Add(new HomeTabs { [TabMenu.Tab.HOME] = home, [TabMenu.Tab.GENIUSES] = geniuses });
        scene.Show(home, wizard, game, geniuses);
        // Lets the connection and the first steps of the home run, so a game that resumes by
        // itself may already be on its way.
        scene.AdvanceBy(1.5);
    }

    private void Tap(string name)
    {
        device.Tap(name);
        device.Scene.AdvanceBy(1);
    }

    /// <summary>
    /// Looks for the term's text in the current language, and counts it only if it is shown in the
    /// scene.
    /// </summary>
    private bool Sees(string term) =>
        device.Scene.Root.FindBelow<Text>().Any(text => text.IsShownInScene && text.Value == device.Scene.Get<Localisation>().Text(term));

    private SettingsStore Store => device.Scene.Get<SettingsStore>();

    /// <summary>A game is hosted here, and the app is killed.</summary>
    private string Interrupt()
    {
        string code;
        using (device.Scene.Enter())
        {
            var sample = new SampleGame(device.Scene);
            var room = device.Scene.Get<PhotonModel>();
            code = room.Room;
            // Notes the room and the player's ID for the return, before the game is started and
            // saved.
            device.Scene.Get<ReconnectController>().InitReconnectData(States.LeaderboardView, code, room.MyUserId);
            room.StartNewGame();
            device.Scene.AdvanceBy(0.2);
            device.Scene.Get<PersistenceForRecovery>().SaveFinalRoundQuestionsBank(sample.Data.GameId, [], []);
            sample.Model.SaveGame();
            device.Scene.AdvanceBy(0.2);
        }
        // The old scene has been left by now. The code is handed back so that a test can compare
        // it with the room it returns to.
        device.Restart();
        return code;
    }

    [Fact]
    public void A_double_tap_on_new_game_opens_one_wizard()
    {
        Open();
        var button = home.FindBelow<PushButton>().Single(button => button.Name == "Home.NewGame");
        // No time passes between the two taps, so the second arrives before the first has changed
        // the screen.
        device.Tap(button);
        device.Tap(button);
        device.Scene.AdvanceBy(1);
        Assert.Equal((true, false, false), (wizard.InputActive, home.IsVisible, device.Scene.Get<LoadingView>().IsVisible));
    }

    [Fact]
    public void The_tabs_lead_there_and_back()
    {
        Open();
        Tap("Home.Geniuses");
        Assert.Equal((true, false), (geniuses.InputActive, home.IsVisible));
        Tap("Home.Home");
        Assert.Equal((false, true), (geniuses.IsVisible, home.InputActive));
        // A tap on the tab that is already open leaves the home as it is.
        Tap("Home.Home");
        Assert.True(home.InputActive);
    }

    [Fact]
    public void An_interrupted_game_goes_on_when_the_app_is_back()
    {
        var code = Interrupt();
        Open();
        device.AdvanceUntil(() => game.InputActive, atMost: 5);
        var room = device.Scene.Get<PhotonModel>();
        // The device is back in the same room and is its host again, with nothing left loading.
        Assert.Equal((code, true, false), (room.Room, room.IsHost, device.Scene.Get<LoadingView>().IsVisible));
        Assert.Equal(3, device.Scene.Get<GameModel>().GameData!.Players.Count);
    }

    [Fact]
    public void A_game_that_never_was_in_a_room_waits_until_it_is_wanted()
    {
        Interrupt();
        // The game stays saved but no longer names a room, so the home has no reason to return by
        // itself and waits for the button.
        Store.Delete(Constants.PLAYED_ROOM_ID);
        Open();
        Assert.Equal((true, false), (home.InputActive, device.Scene.Get<LoadingView>().IsVisible));
        Tap("Home.ContinueGame");
        device.AdvanceUntil(() => game.InputActive, atMost: 5);
    }

    [Fact]
    public void Without_the_room_service_the_home_stays_usable()
    {
        // Called first, because the fault has to be set on the new scene's connection, and before
        // Open makes it connect.
        Interrupt();
        ((LocalRoomConnection)device.Scene.Get<IRoomConnection>()).Fault = DisconnectCause.Other;
        Open();
        device.Scene.AdvanceBy(5);
        // The failed return stays silent, since the player hasn't asked for anything yet. The
        // message comes after the tap on the button.
        Assert.Equal((true, false, false), (home.InputActive, device.Scene.Get<LoadingView>().IsVisible, device.Scene.Get<ModalView>().IsVisible));
        Tap("Home.ContinueGame");
        device.Scene.AdvanceBy(5);
        Assert.True(Sees(Constants.TERM_NO_INTERNET_CONNECTION));
        Assert.True(device.Scene.Get<GameModel>().IsGameSaved());
    }

    /// <summary>The room service is away as the app is opened with a saved game, and comes back after this.</summary>
    private void OpenAsTheServiceComesBack(Action meanwhile)
    {
        Interrupt();
        // Fetched after the restart, so the same link can be broken before Open and mended after
        // the player's action.
        var link = (LocalRoomConnection)device.Scene.Get<IRoomConnection>();
        link.Fault = DisconnectCause.Other;
        Open();
        device.Scene.AdvanceBy(5);
        meanwhile();
        link.Fault = null;
        // Gives the app time to connect again by itself and, if nothing holds it back, to return
        // to the game.
        device.Scene.AdvanceBy(15);
    }

    [Fact]
    public void Who_wants_a_new_game_as_the_connection_comes_back_is_not_taken_into_the_old_one()
    {
        OpenAsTheServiceComesBack(() => Tap("Home.NewGame"));
        Assert.True(Sees(Constants.TERM_NEW_GAME_WARNING));
        Tap(Constants.TERM_CANCEL);
        // Cancelling the warning mustn't set off the return either, though the connection is there
        // and the game is still saved.
        device.Scene.AdvanceBy(5);
        Assert.Equal((true, false), (home.InputActive, game.IsVisible));
    }

    [Fact]
    public void The_saved_game_waits_until_the_player_has_read_what_lies_over_the_home()
    {
        OpenAsTheServiceComesBack(() => device.Do(() => device.Scene.Get<IAlerts>().Tell("Success", "Issue added")));
        Assert.Equal((true, false), (home.InputActive, game.IsVisible));
        Tap(Constants.TERM_OK);
        // Closing the message is enough. The return follows without another tap.
        device.AdvanceUntil(() => game.InputActive, atMost: 5);
    }

    [Fact]
    public void After_a_sleep_nothing_speaks_of_the_internet_once_the_device_is_connected_again()
    {
        Open();
        using (device.Scene.Enter())
            ((LocalRoomConnection)device.Scene.Get<IRoomConnection>()).Drop(DisconnectCause.ClientTimeout);
        device.Scene.AdvanceBy(0.5);
        Assert.True(Sees(Constants.TERM_NO_INTERNET_CONNECTION));
        // Nobody taps the message away: it has to go by itself once the connection is back.
        device.AdvanceUntil(() => device.Scene.Get<PhotonModel>().IsConnected, atMost: 20);
        device.Scene.AdvanceBy(1);
        Assert.Equal((false, true), (device.Scene.Get<ModalView>().IsVisible, home.InputActive));
    }

    [Fact]
    public void Without_a_browser_the_player_gets_the_address()
    {
        Open();
        device.Platform.HasBrowser = false;
        device.Do(() => home.OnSelected("https://example.org/prizes"));
        device.Scene.AdvanceBy(1);
        // The address stands on a line of its own at the end of the message.
        Assert.Contains(device.Scene.Get<ModalView>().FindBelow<Text>(), text => text.Value.EndsWith("\nhttps://example.org/prizes", StringComparison.Ordinal));
    }

    [Fact]
    public void A_new_game_that_cannot_begin_is_reported()
    {
        ((LocalRoomConnection)device.Scene.Get<IRoomConnection>()).Fault = DisconnectCause.Other;
        Open();
        Tap("Home.NewGame");
        device.Scene.AdvanceBy(5);
        Assert.True(Sees(Constants.TERM_NO_INTERNET_CONNECTION));
        // The failure is also written to the log, besides being shown to the player.
        Assert.Contains(device.Lines, line => line.Text.Contains("home_view_play_new_game_error", StringComparison.Ordinal));
    }

    [Fact]
    public void A_new_game_asks_before_it_takes_the_place_of_a_saved_one()
    {
        Interrupt();
        // Without the room ID the game doesn't resume by itself, so the home is there to be
        // tapped.
        Store.Delete(Constants.PLAYED_ROOM_ID);
        Open();
        Tap("Home.NewGame");
        Assert.True(Sees(Constants.TERM_NEW_GAME_WARNING));
        Tap(Constants.TERM_CANCEL);
        Assert.Equal((true, true), (home.InputActive, device.Scene.Get<GameModel>().IsGameSaved()));
    }

    [Fact]
    public void An_app_that_is_too_old_gets_no_further_than_to_its_update()
    {
        Interrupt();
        // Version 99.0 is meant to lie above the running one, so the gate closes for this device.
        Open(config => config.VersionGate = [new() { Device = "Android", GameVersionNew = "99.0", Message = "New!", Heading = "Get it", UpdateLink = "https://example.org/store" }]);
        // The second pass shows that the notice is still there after the player has been sent to
        // the update.
        for (var time = 0; time < 2; time++)
        {
            Assert.True(Sees("Get it"));
            Tap(Constants.TERM_UPDATE);
            device.Scene.AdvanceBy(1);
        }
        Assert.Equal(["https://example.org/store", "https://example.org/store"], device.Platform.OpenedAddresses);
        // The interrupted game would otherwise have resumed, so the gate holds that back too.
        Assert.Equal((true, false), (home.IsVisible, game.IsVisible));
    }

    /// <summary>
    /// The first link is trimmed and its space becomes %20, while the %20 already there isn't
    /// encoded again. The name whatsNewConfig is looked up in the configuration, and its address is
    /// opened. An unknown name or another scheme opens nothing.
    /// </summary>
    [Theory]
    [InlineData(" https://example.org/a b%20c ", "https://example.org/a%20b%20c")]
    [InlineData("config://whatsNewConfig", "http://localhost/news")]
    [InlineData("config://other", null)]
    [InlineData("file:///etc/passwd", null)]
    [InlineData("app://nowhere", null)]
    [InlineData("calc:", null)]
    public void Only_web_pages_leave_the_app(string link, string? opened)
    {
        Open(config => config.WhatsNewConfig.Url = "http://localhost/news");
        using (device.Scene.Enter())
            home.OnSelected(link);
        Assert.Equal(opened is null ? [] : [opened], device.Platform.OpenedAddresses);
    }

    [Fact]
    public void The_first_game_is_offered_to_be_explained_once()
    {
        Open();
        FirstGameInfoPopupView popup;
        using (device.Scene.Enter())
        {
            popup = device.Scene.Get<UIStoryboard>().AddView(new FirstGameInfoPopupView());
            // Makes this device one without a saved game. The popup is added after Open, and the
            // tap on the new game has to find it.
            device.Scene.Get<SettingsStore>().Delete(Constants.SAVED_GAME);
        }
        Tap("Home.NewGame");
        Assert.Equal((true, false), (popup.InputActive, wizard.IsVisible));
        // Declining the explanation closes the popup and goes straight on to the wizard, without a
        // second tap on the new game.
        Tap("Home.JustPlay");
        device.Scene.AdvanceBy(1);
        Assert.Equal((false, true), (popup.IsVisible, wizard.InputActive));
        // No longer a first game, so the offer won't come again.
        Assert.False(device.Scene.Get<GameSetupModel>().IsFirstGame);
    }
}
