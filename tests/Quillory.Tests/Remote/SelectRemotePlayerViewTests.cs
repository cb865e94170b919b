/*
 * Plays the lobby in which guest devices choose the sides they will play, on a LobbyTable with
 * several screens. Tests tap names, advance the table so that the other devices hear of it, and
 * compare what each one shows. Seats turns a screen into a short string for that purpose.
 */
using Quillory.Data;
using Quillory.Online;
using Quillory.Play;
using Quillory.Remote;
using Quillory.Tests.Play;

namespace Quillory.Tests.Remote;

public sealed class SelectRemotePlayerViewTests
{
    /// <summary>
    /// One character for each cell in the order of player ids: '-' is taken by another device, 'X'
    /// selected on this one, 'o' anything else. So "o-o" says that the second of three is taken.
    /// </summary>
    private static string Seats(LobbyTable.Screen screen) =>
        string.Concat(screen.Choice.FindBelow<UIRemotePlayerCell>().OrderBy(cell => cell.GetPlayerId).Select(cell => cell.CurrentState switch
        {
            UIRemotePlayerCell.State.Taken => '-',
            UIRemotePlayerCell.State.Selected => 'X',
            _ => 'o',
        }));

    [Fact]
    public void Everybody_sees_who_is_taken_and_Continue_takes_what_is_shown()
    {
        using var table = new LobbyTable(3, mustChoose: true);
        var (host, first, second) = (table.Host, table.Screens[1], table.Screens[2]);
        Assert.Equal(("ooo", false), (Seats(first), first.Sees("Button Continue")));

        first.Tap("Ben");
        table.Advance(0.3);
        Assert.Equal(("oXo", "o-o"), (Seats(first), Seats(second)));
        // Each tap switches one side and leaves the others alone: Ben was on, Cleo comes on, Ben
        // goes off, and Cleo stays selected.
        first.Tap("Cleo");
        table.Advance(0.3);
        first.Tap("Ben");
        table.Advance(0.3);
        Assert.Equal(("ooX", "oo-"), (Seats(first), Seats(second)));

        // The later of two words counts: here the second device has not heard of the first one's side.
        second.Do(() => second.Get<PhotonController>().UpdateRemotePlayerStatus("""{"2":"device 3"}"""));
        table.Advance(0.3);
        // The key 2 meant the third cell. The first device loses it to the second and, with no
        // side left, loses Continue as well.
        Assert.Equal(("oo-", "ooX", false), (Seats(first), Seats(second), first.Sees("Button Continue")));

        first.Tap("Ben");
        table.Advance(0.3);
        first.Tap("Button Continue");
        table.Advance(1);
        Assert.True(first.Lobby.InputActive && !first.Choice.IsVisible);
        Assert.Equal("o-X", Seats(second));
        // The second device has selected a side but not tapped Continue, so the host's list has
        // one entry.
        Assert.Equal([KeyValuePair.Create(2, "device 2")], host.Get<PhotonController>().GetAllRemotePlayers()!);
    }

    [Fact]
    public void Who_leaves_makes_room()
    {
        using var table = new LobbyTable(3, mustChoose: true);
        var (first, second) = (table.Screens[1], table.Screens[2]);
        first.Tap("Ben");
        table.Advance(0.3);
        first.Tap("Home");
        table.Advance(0.6);
        first.Tap(Constants.TERM_OK);
        table.Advance(1.5);
        Assert.Equal(("ooo", false), (Seats(second), first.Choice.IsVisible));
    }

    /// <summary>
    /// The host starts before the guest has chosen. The guest must end up outside the room, with a
    /// message to confirm and without a saved game to go back to.
    /// </summary>
    [Fact]
    public void The_game_starts_without_those_who_have_no_side()
    {
        using var table = new LobbyTable(2, mustChoose: true);
        var guest = table.Screens[1];
        table.Host.Do(table.Host.Get<PhotonController>().StartNewGame);
        table.Advance(1);
        Assert.Equal((false, false, false), (guest.Choice.IsVisible, guest.Get<PhotonController>().IsRoomCreated, guest.Get<GameModel>().IsGameSaved()));
        Assert.True(guest.Sees(Constants.TERM_OK));
    }
}
