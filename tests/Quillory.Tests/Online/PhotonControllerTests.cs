/*
 * Checks how a PhotonController reacts to lost hosts, game events, turn time and broken
 * connections. Most tests seat Ada, the host, and Ben at a Table, where time moves only when the
 * test advances it. PlayAt has a seat's controller serve a Game and puts Alerts in its scene, so
 * the titles of alerts land in the seat's Heard list, beside what a test adds itself. The last
 * test needs no table: it calls the detector directly, with a fixed answer from the web.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.DevTools;
using Quillory.Engine.Scenes;
using Quillory.Online;
using Quillory.Shell;

namespace Quillory.Tests.Online;

/// <summary>What a device tells its player when others come and go.</summary>
public sealed class PhotonControllerTests
{
    /// <summary>
    /// A game without rules: it raises the events a controller listens to and counts how often its
    /// save is deleted.
    /// </summary>
    private sealed class Game : IRoomGame
    {
        public event Action? OnGameSaved;
        public event Action<int>? OnTurnTimerUpdate;
        public event Action<int>? OnSetTurnTimer;
        public event Action<int>? OnPointsUpdated;
        public GameData? GameData { get; } = new() { GameId = 5, Players = [new Player { UserId = 3, Name = "Cleo" }] };
        public int Deleted { get; private set; }
        public void SaveGame() => OnGameSaved?.Invoke();
        public void DeleteGameSave() => Deleted++;

        /// <summary>
        /// Raises each event once, with different numbers, so that a mixed-up message would show.
        /// </summary>
        public void Play()
        {
            OnSetTurnTimer?.Invoke(30);
            OnTurnTimerUpdate?.Invoke(29);
            OnPointsUpdated?.Invoke(400);
        }
    }

    /// <summary>Writes down what would be on the screen.</summary>
    private sealed class Alerts(Seat seat) : IAlerts
    {
        /// <summary>
        /// Only the title is kept, and onButton is never called, so whatever follows must happen
        /// without a tap.
        /// </summary>
        public void ShowAlert(AlertData alert, bool localise, Action<string>? onButton) => seat.Heard.Add(alert.TitleTerm!);
    }

    private static Game PlayAt(Seat seat)
    {
        var game = new Game();
        using var running = seat.Device.Scene.Enter();
        // The controller is given the game inside the entered scene, before the test lets any time
        // pass.
        seat.Controller.Serve(game);
        seat.Device.Scene.Add<IAlerts>(new Alerts(seat));
        return game;
    }

    [Theory]
    [InlineData(false, false, 1)]
    [InlineData(false, true, 0)]
    [InlineData(true, false, 0)]
    public void A_guest_goes_when_the_host_is_lost_before_the_start(bool hasStarted, bool comesBack, int expected)
    {
        using var table = Table.WithDevices("Ada", "Ben");
        var (ada, ben) = (table["Ada"], table["Ben"]);
        var game = PlayAt(ben);
        var code = ada.Model.Room;
        // Starting the game changes both the alert that Ben sees and whether he stays in the room.
        if (hasStarted)
            ada.Do(room => room.StartNewGame());
        table.Advance(0.1);
        ada.Link.Drop();
        table.Advance(0.1);
        // The alert comes at once in all three cases; whether Ben goes is decided only later.
        Assert.Equal([hasStarted ? Constants.TERM_MAIN_DEVICE_LOST_TITLE : Constants.TERM_HOST_DEVICE_QUIT_TITLE], ben.Heard);
        if (comesBack)
        {
            ada.Do(room => room.Connect());
            table.AdvanceUntil(() => ada.Model.IsConnected);
            ada.Do(room => room.JoinRoom(code));
            table.AdvanceUntil(() => ada.Model.IsRoomCreated);
            // Coming back includes taking the part of host again, not just joining the room.
            ada.Do(room => room.SetMasterClientToNetwork());
        }
        table.Advance(2.5);
        // Ben's save is deleted exactly when he leaves. A lost host before the start gives (1,
        // false); a started game or a host who came back gives (0, true).
        Assert.Equal((expected, expected == 0), (game.Deleted, ben.Model.IsRoomCreated));
    }

    [Fact]
    public void When_the_host_quits_everybody_goes_home_and_is_told_why()
    {
        using var table = Table.WithDevices("Ada", "Ben");
        var (ada, ben) = (table["Ada"], table["Ben"]);
        var game = PlayAt(ben);
        ada.Do(room => room.LeaveRoom());
        table.Advance(0.8);
        // After 0.8 seconds Ben is out but Ada is still in the room. She leaves only after the
        // others, and by 1.3 seconds she is gone too.
        Assert.True(ada.Model.IsRoomCreated);
        Assert.False(ben.Model.IsRoomCreated);
        Assert.Equal((1, Constants.TERM_HOST_DEVICE_QUIT_TITLE), (game.Deleted, Assert.Single(ben.Heard)));
        table.Advance(0.5);
        Assert.False(ada.Model.IsRoomCreated);
    }

    [Fact]
    public void The_hosts_clock_points_and_saves_reach_the_others()
    {
        using var table = Table.WithDevices("Ada", "Ben");
        var (ada, ben) = (table["Ada"], table["Ben"]);
        var (game, copy) = (PlayAt(ada), PlayAt(ben));
        ben.Model.SendSetTurnTimerEvent.Received += seconds => ben.Heard.Add($"turn {seconds}");
        ben.Model.SendTurnTimerUpdatedEvent.Received += seconds => ben.Heard.Add($"left {seconds}");
        ben.Model.SendPointsAddedEvent.Received += total => ben.Heard.Add($"points {total}");
        // Ben's own game plays first, and nothing of it may be heard: if a guest's events were
        // sent on, the list would hold more than the three lines from Ada.
        copy.Play();
        game.Play();
        game.SaveGame();
        table.Advance(0.1);
        Assert.Equal(["turn 30", "left 29", "points 400"], ben.Heard);
        // Saving puts the host's game into the room, where Ben's controller reads it with the
        // number 5.
        Assert.Equal(5, ben.Controller.GetGameDataFromRoom()?.GameId);
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(15, 0)]
    public void The_turn_ends_two_seconds_after_its_time_unless_an_assist_added_some(int secondsLeft, int expected)
    {
        using var table = Table.WithDevices("Ada", "Ben");
        var ada = table["Ada"];
        var game = PlayAt(ada);
        table["Ben"].Model.TurnTimeOutEvent.Received += () => table["Ben"].Heard.Add("out");
        ada.Do(room => room.ScheduleTurnTimeOut());
        table.Advance(1);
        // The time left changes after the scheduling but before the two seconds are over. With 15
        // left nothing is sent, so the value must be read at the end and not when the call is
        // made.
        game.GameData!.TurnTimer = secondsLeft;
        // Makes 2.2 seconds in all, just past the two.
        table.Advance(1.2);
        Assert.Equal(expected, table["Ben"].Heard.Count);
    }

    [Theory]
    [InlineData(DisconnectCause.NameNotFound, true, RequestOutcome.ProtocolError, "restricted")]
    [InlineData(DisconnectCause.NameNotFound, true, RequestOutcome.ConnectionError, "")]
    [InlineData(DisconnectCause.NameNotFound, false, RequestOutcome.Success, "")]
    [InlineData(DisconnectCause.ClientTimeout, true, RequestOutcome.Success, "timeout")]
    [InlineData(DisconnectCause.ServerTimeout, true, RequestOutcome.Success, "")]
    public void A_network_that_keeps_the_rooms_out_is_told_from_one_that_is_down(DisconnectCause cause, bool hasNetwork, RequestOutcome answer, string expected)
    {
        using var device = new TestDevice();
        using var running = device.Scene.Enter();
        device.Scene.Storyboard().Begin();
        // Fixes the web's answer before the detector can ask for it.
        device.Scene.Add<IHttp>(new Web(answer));
        var detector = device.Scene.Get<PhotonController>().Detector;
        // Replaces the question to the system, so the result doesn't depend on this machine's
        // network.
        detector.IsNetworkReachable = () => hasNetwork;
        var heard = "";
        detector.OnNetworkRestrictsGaming += () => heard += "restricted";
        detector.OnConnectionTimeout += () => heard += "timeout";
        // With an unknown name, a protocol error means that something did answer, so the network
        // is up and the rooms are kept out. A connection error or no network at all stays silent.
        // A client timeout is told as such, a server timeout isn't.
        detector.OnPhotonServerDisconnected(cause);
        Assert.Equal(expected, heard);
    }

    private sealed class Web(RequestOutcome answer) : IHttp
    {
        public void Send(HttpCall request, Lifetime owner, Action<HttpCall> done)
        {
            // Answers within the call itself, so the test can look at what was heard straight
            // away, without running frames.
            request.Reply = new HttpReply(answer);
            done(request);
        }
    }
}
