/*
 * Checks the lobby from the first tap on Play to the first turn, and the ways in which that can
 * fail. Each test builds a LobbyTable, which leaves the host and its guests in the room, then taps
 * buttons or calls the controllers and lets time pass until the screens have changed. Failures
 * come from a backend function that returns Refusal for one path and null, thus success, for the
 * others. Leaving the lobby shows as Elsewhere becoming visible or Lobby disappearing.
 */
using Quillory.Data;
using Quillory.Online;
using Quillory.Play;

namespace Quillory.Tests.Play;

public sealed class PlayGameViewTests
{
    /// <summary>
    /// A well-formed answer with an error status, so it is the backend that says no and not the
    /// connection that fails.
    /// </summary>
    private const string Refusal = """{"data":{"status":"error","message":"Not today"}}""";

    /// <summary>
    /// Gives the first letter of each cell's state in the order of the player ids, so "FRC" is the
    /// first side in F, the second in R and the third in C. Without the sorting the text would
    /// depend on the order of the cells in the view.
    /// </summary>
    private static string Seats(PlayGameView lobby) => string.Concat(lobby.FindBelow<UIReadyPlayerCell>().OrderBy(cell => cell.GetPlayerId).Select(cell => cell.CurrentState.ToString()[0]));

    [Fact]
    public void Play_waits_until_every_device_has_a_side_and_leads_all_into_the_first_turn()
    {
        using var table = new LobbyTable(3);
        var (host, ben, cleo) = (table.Host, table.Screens[1], table.Screens[2]);
        Assert.All(table.Screens, screen => Assert.Equal("FFF", Seats(screen.Lobby)));
        Assert.False(ben.Sees("Button Play"));

        // Device 3 reports a status and device 2 picks side 2. On all three devices the second
        // seat must then read R while the third still reads C.
        cleo.Do(() => cleo.Get<PhotonController>().UpdateRemotePlayerStatus("""{"2":"device 3"}"""));
        ben.Do(() => ben.Get<PhotonController>().SelectRemotePlayer([2]));
        table.Advance(0.8);
        Assert.All(table.Screens, screen => Assert.Equal("FRC", Seats(screen.Lobby)));

        ben.SavePicture("Lobby.Guest");
        // One seat is still in C, so this tap must bring up a message instead of the loading
        // screen. Ok closes it before the lobby is used again.
        host.Tap("Button Play");
        table.Advance(1);
        host.SavePicture("Lobby.Refused");
        Assert.False(host.IsLoading);
        host.Tap("Button Ok");
        // With the third side taken the seats read "FRR", and the same tap on Play now goes
        // through.
        cleo.Do(() => cleo.Get<PhotonController>().SelectRemotePlayer([3]));
        table.Advance(0.8);
        Assert.Equal("FRR", Seats(host.Lobby));

        host.Tap("Button Play");
        Assert.True(host.IsLoading);
        // Both conditions are needed: Elsewhere has to be there and the lobby gone, on every
        // device.
        table.Until(() => table.Screens.All(screen => screen.Elsewhere.IsVisible && !screen.Lobby.IsVisible), atMost: 4);
        Assert.All(table.Screens, screen =>
        {
            Assert.False(screen.IsLoading);
            Assert.Equal(host.Order, screen.Order);
            Assert.Equal(host.Game.Players[0].UserId, screen.Game.CurrentPlayer.UserId);
        });
        // 25 is the turn time that LobbyTable puts into the configuration.
        Assert.Equal((1, 25), (host.Game.RoundsPlayed, host.Game.TurnTimer));
        Assert.True(host.Get<GameModel>().SavedGameExists());
        Assert.Equal(States.SelectQuestionView, host.Get<ReconnectModel>().ReconnectData!.State);
    }

    [Fact]
    public void A_quick_Play_waits_for_the_games_id()
    {
        // The lobby shows the new game before the backend has answered.
        using var table = new LobbyTable(beforeRoom: host => host.Get<GameModel>().OnGameCreated += host.Lobby.ButtonPlayTapped);
        table.Until(() => table.Host.Elsewhere.IsVisible, atMost: 4);
        // All eight question requests must carry id 77, the one in the default answer. A request
        // sent before that answer came could not have it.
        var banks = table.Host.Requests.Where(request => request.Contains("getQuestions")).ToList();
        Assert.Equal(8, banks.Count);
        Assert.All(banks, request => Assert.Contains("\"gameId\":77", request));
    }

    [Fact]
    public void A_game_that_cannot_be_registered_is_left()
    {
        // Only the registration is refused; the room itself opens as usual. The message must be
        // confirmed before the host leaves both lobby and room.
        using var table = new LobbyTable(backend: path => path.EndsWith("addGameV4") ? Refusal : null);
        Assert.False(table.Host.Sees("Button Play"));
        table.Host.Tap("Button Ok");
        table.Until(() => !table.Host.Lobby.IsVisible && !table.Host.Get<PhotonController>().IsRoomCreated, atMost: 3);
        Assert.False(table.Host.Get<GameModel>().SavedGameExists());
    }

    [Fact]
    public void Questions_that_do_not_come_can_be_asked_for_again()
    {
        // The lambda captures the variable and not its value, so setting it to false later mends
        // the backend for the running table.
        var isDown = true;
        using var table = new LobbyTable(backend: path => isDown && path.EndsWith("finalRoundV4") ? Refusal : null);
        table.Host.Tap("Button Play");
        table.Until(() => table.Host.Sees("Button Ok"), atMost: 3);
        // After the failure the loading screen must be gone, or the second tap on Play could not
        // be made.
        Assert.False(table.Host.IsLoading);
        table.Advance(0.5);
        isDown = false;
        table.Host.Tap("Button Ok");
        table.Advance(0.5);
        table.Host.Tap("Button Play");
        table.Until(() => table.Host.Elsewhere.IsVisible, atMost: 4);
    }

    [Fact]
    public void Company_is_asked_to_talk_and_the_button_shows_who_does()
    {
        using var table = new LobbyTable(2, hasMicrophones: true);
        var host = table.Host;
        // Having a microphone is not enough: it stays off until the question is answered with yes.
        Assert.False(host.Microphone.IsLive);
        host.SavePicture("Lobby.Voice.Asked");
        host.Tap(Constants.TERM_YES);
        table.Advance(0.5);
        Assert.True(host.Microphone.IsLive);
        host.Microphone.Hear(0.1, loudness: 0.5f);
        table.Advance(0.4);
        host.SavePicture("Lobby.Voice.On");
        host.Tap("Microphone");
        Assert.False(host.Microphone.IsLive);

        // Permission is withdrawn while the microphone is off, so the next tap tries to switch it
        // on and must leave it off.
        host.Microphone.IsAllowed = false;
        host.Tap("Microphone");
        table.Advance(0.2);
        host.SavePicture("Lobby.Voice.Refused");
        Assert.False(host.Microphone.IsLive);
    }

    /// <summary>
    /// The host goes once by a lost connection and once by the Back button. Either way the lobby
    /// must close on both devices within 5 seconds.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Without_its_host_the_lobby_closes_everywhere(bool isCut)
    {
        using var table = new LobbyTable(2);
        if (isCut)
            table.Host.CutConnection();
        else
            table.Host.Tap("Back");
        table.Until(() => table.Screens.All(screen => !screen.Lobby.IsVisible), atMost: 5);
        Assert.All(table.Screens, screen => Assert.False(screen.IsLoading));
        // The host may want to return to the game.
        Assert.True(table.Host.Get<GameModel>().IsGameSaved());
    }
}
