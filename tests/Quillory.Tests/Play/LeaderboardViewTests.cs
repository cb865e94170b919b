/*
 * Checks that all devices show the same ranking after a round, even if one of them opens the
 * screen late. AfterARound takes a lobby into the game and gives Ben a ring on each device. The
 * tests then show the leaderboard at different moments and compare it through Row, which turns the
 * podiums into one line of text.
 */
using Quillory.Data;
using Quillory.Online;
using Quillory.Play;

namespace Quillory.Tests.Play;

public sealed class LeaderboardViewTests
{
    /// <summary>The podiums from the left: who stands there, or a dot.</summary>
    private static string Row(LeaderboardView view) => string.Join(' ', view.FindBelow<UILeaderboardPlayer>()
        .Select(podium => podium.currentState == UILeaderboardPlayer.State.Inactive ? "." : $"{podium.PlayerName.Value}{(podium.currentState == UILeaderboardPlayer.State.Winner ? "!" : "")}"));

    /// <summary>
    /// The caller owns the returned table and has to dispose of it.
    /// </summary>
    private static LobbyTable AfterARound(int devices)
    {
        var table = new LobbyTable(devices);
        foreach (var guest in table.Screens.Skip(1))
            guest.Do(() => guest.Get<PhotonController>().SelectRemotePlayer([2]));
        table.Advance(0.8);
        table.Host.Tap("Button Play");
        // Goes on only when each device has left the lobby, because a later Show would otherwise
        // compete with that change of screen.
        table.Until(() => table.Screens.All(screen => screen.Elsewhere.IsVisible && !screen.Lobby.IsVisible), atMost: 4);
        // The ring is put straight into each device's own copy of the game, so nothing has to be
        // sent for it.
        foreach (var screen in table.Screens)
            screen.Game.Players.Single(player => player.Name == "Ben").CollectedRings.Add(new Ring { Color = Constants.RING_RED });
        return table;
    }

    [Fact]
    public void Every_device_shows_the_hosts_ranking_and_any_may_lead_on_once()
    {
        using var table = AfterARound(2);
        var (host, guest) = (table.Host, table.Screens[1]);
        // Ben leads through his ring. The others have none and keep the order in which the host
        // has them.
        var others = host.Order.Where(name => name != "Ben");
        // The ranking may come before the screen that shows it.
        host.Show(host.Leaderboard);
        table.Advance(0.5);
        guest.Show(guest.Leaderboard);
        table.Advance(1.5);
        // Six podiums for three players: one empty on the left, Ben as the winner, the two others,
        // and two empty ones.
        var expected = $". Ben! {string.Join(' ', others)} . .";
        Assert.All(table.Screens, screen => Assert.Equal(expected, Row(screen.Leaderboard)));

        // Both devices tap to go on, yet the host may start only one turn.
        var turns = 0;
        host.Get<GameModel>().OnTurnStarted += _ => turns++;
        guest.Tap("Button Continue");
        host.Tap("Button Continue");
        table.Until(() => table.Screens.All(screen => screen.Elsewhere.IsVisible && !screen.Leaderboard.IsVisible), atMost: 2);
        Assert.Equal(1, turns);
    }

    [Fact]
    public void A_device_that_comes_late_finds_the_ranking_in_the_record()
    {
        using var table = AfterARound(2);
        var (host, guest) = (table.Host, table.Screens[1]);
        host.Show(host.Leaderboard);
        table.Advance(0.5);
        // Kept before the ranking is overwritten with an empty one below.
        var expected = Row(host.Leaderboard);
        // As if it had never heard of it.
        host.Do(() => host.Get<PhotonController>().SendPlayersRanking("[]"));
        guest.Show(guest.Leaderboard);
        table.Advance(1);
        // After one second without a ranking the podiums are still empty. Two seconds later the
        // guest must have found it by itself, as nobody sends it again.
        Assert.Equal(". . . . . .", Row(guest.Leaderboard));
        table.Advance(2);
        Assert.Equal(expected, Row(guest.Leaderboard));
    }
}
