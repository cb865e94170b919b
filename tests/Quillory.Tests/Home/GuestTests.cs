/*
 * Follows a player without an account on a second device: past the registration, through the
 * choice of a region, into the host's game by its code, and home again. The second half checks
 * that the saved game doesn't pull the guest back in, neither while waiting, nor after a restart,
 * nor while a code is being typed.
 */
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Home;
using Quillory.Online;
using Quillory.Play;
using Quillory.Remote;
using Quillory.Shell;

namespace Quillory.Tests.Home;

public sealed class GuestTests
{
    [Fact]
    public async Task A_guest_without_an_account_joins_a_game_and_comes_home()
    {
        await using var table = await AppTable.Start(devices: 2);
        var (host, guest) = (table.Seats[0], table.Seats[1]);
        host.Register();
        host.SetUpGame(("Ada", "Adult", "Tamsk"), ("Ben", "Adult", "Pasko"));

        // The guest's app is opened by hand and the end of the splash video is called directly, so
        // the test meets the registration and can close it.
        GameScene.Open(guest.Scene);
        guest.Do(guest.Get<SplashView>().OnVideoEnds);
        guest.WaitFor<RegisterGameView>();
        guest.Tap("Close");
        guest.WaitFor<HomeUnregisteredView>();
        Assert.Contains("registration_status=\"unregistered\"", table.Events);

        // Where they are is asked once, by itself.
        table.Until(() => guest.Get<SelectRegionView>().IsVisible, atMost: 8, "The region picker");
        table.Advance(0.5);
        guest.Tap("USA");
        table.Advance(1);
        // The choice sets the language, closes the picker and is remembered as 1 in the settings.
        Assert.Equal(("USA", false, 1), (guest.Get<SettingsModel>().SelectedLanguage, guest.Get<SelectRegionView>().IsVisible, guest.Get<SettingsStore>().GetInt(Constants.FORCE_REGION_SELECTION)));

        guest.Tap("Home.JoinGame", "Home.JustPlay");
        guest.WaitFor<UnregisteredJoinGameOverlayView>();
        var form = guest.Get<UnregisteredJoinGameOverlayView>();
        guest.Do(() =>
        {
            // The guest enters the code of the room that the host's setup has opened, and has to
            // tick the box as well before joining.
            form.FindBelow<TextField>().First().Value = host.Get<PhotonModel>().Room;
            form.FindBelow<CheckBox>().Single().IsOn = true;
        });
        guest.Tap("Online.Join");
        guest.WaitFor<SelectRemotePlayerView>();

        guest.Do(() =>
        {
            // Saved before leaving, so there is a game the app could return to. Without it the
            // checks below would prove nothing.
            guest.Get<GameModel>().SaveGame();
            guest.Get<PhotonController>().LeaveRoom();
        });
        guest.WaitFor<HomeUnregisteredView>();
        Assert.False(guest.Get<HomeRegisteredView>().IsVisible);

        // The game is saved, but its player wanted to go.
        table.Advance(8);
        // Time enough has passed for an automatic return, yet the guest is in no room and still at
        // home.
        Assert.Equal((true, false, true), (guest.Get<GameModel>().IsGameSaved(), guest.Get<PhotonModel>().IsRoomCreated, guest.Get<HomeUnregisteredView>().InputActive));

        // Nor does it hide behind the registration at the next start.
        guest.Device.Restart();
        guest.Open();
        guest.WaitFor<HomeUnregisteredView>();

        // Who types a code there isn't taken into the saved game meanwhile.
        guest.Tap("Home.JoinGame");
        form = guest.Get<UnregisteredJoinGameOverlayView>();
        // A code that is only half typed. It has to be there unchanged after the wait, with the
        // form still active and no room joined.
        guest.Do(() => form.FindBelow<TextField>().First().Value = "eu_ab");
        table.Advance(10);
        Assert.Equal(("eu_ab", true, false), (form.FindBelow<TextField>().First().Value, form.InputActive, guest.Get<PhotonModel>().IsRoomCreated));
    }
}
