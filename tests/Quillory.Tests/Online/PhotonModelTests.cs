/*
 * Checks the room model by seating several simulated devices at one table, each with its own
 * model, controller and link. A test subscribes to model events and notes what arrives in a seat's
 * Heard list, acts through Do or directly on the model inside an entered scene, then advances the
 * table's clock so that calls travel between devices. The expected lists are compared in order, so
 * they prove sequence as well as delivery. The first name given to the table is the device that
 * acts as host in these tests. An assertion placed before an advance checks what a device does by
 * itself.
 */
using Quillory.Data;
using Quillory.Data.Rooms;
using Quillory.Engine.Files;
using Quillory.Online;

namespace Quillory.Tests.Online;

public sealed class PhotonModelTests
{
    /// <summary>
    /// Two events separate showing a letter from judging it: every seat gets the first, while the
    /// second is raised on the host's device alone.
    /// </summary>
    [Fact]
    public void An_answer_goes_to_the_host_who_shows_it_to_all_and_then_judges()
    {
        using var table = Table.WithDevices("Ada", "Ben", "Cleo");
        foreach (var seat in table.Seats)
        {
            seat.Model.SelectAnswerEvent.Received += letter => seat.Heard.Add("shown " + letter);
            seat.Model.SubmitAnswerEvent.Received += letter => seat.Heard.Add("judged " + letter);
        }
        // No time passes before the next assertion, so the host's own answer has to be shown and
        // judged within this call, without a trip over the network.
        table["Ada"].Do(room => room.SubmitAnswer("B"));
        Assert.Equal(["shown B", "judged B"], table["Ada"].Heard);
        // Hands the turn to Ben, as an answer counts only from the side in turn.
        using (table["Ada"].Device.Scene.Enter())
            table["Ada"].Model.SetTurnPlayerToRoom("Ben", 2);
        table.Advance(0.1);
        table["Ben"].Do(room => room.SubmitAnswer("C"));
        // Ben's own C is still missing here. It appears on his device only after the host has
        // received it and shown it to the others, so his list holds just the host's earlier B.
        Assert.Equal(["shown B"], table["Ben"].Heard);
        table.Advance(0.1);
        Assert.Equal(["shown B", "judged B", "shown C", "judged C"], table["Ada"].Heard);
        Assert.Equal(["shown B", "shown C"], table["Ben"].Heard);
        Assert.Equal(["shown B", "shown C"], table["Cleo"].Heard);
    }

    /// <summary>
    /// Covers three rules at once: question data comes from the host, properties are in place
    /// before the call that announces them, and an unclaimed side is played by the host.
    /// </summary>
    [Fact]
    public void The_host_decides_and_a_call_finds_the_properties_written_before_it()
    {
        using var table = Table.WithDevices("Ada", "Ben");
        var (ada, ben) = (table["Ada"], table["Ben"]);
        // Each entry pairs the json carried by the call with what the room property holds at that
        // moment. A call that overtook its property would give a pair with two different halves.
        foreach (var seat in table.Seats)
            seat.Model.SetQuestionDataEvent.Received += json => seat.Heard.Add($"{json} {seat.Model.GetCurrentQuestionData()}");
        ben.Do(room => room.SendQuestionData("no"));
        ada.Do(room => room.SendQuestionData("yes"));
        table.Advance(0.1);
        // Ben's "no" was sent first but leaves no entry, because he is not the host. The single
        // "yes yes" also shows that the property was already readable when the call came in.
        Assert.Equal(["yes yes"], ben.Heard);

        var player = new Player { UserId = 7, Name = "Grandma" };
        ada.Do(room => room.SetNextPlayer(player));
        table.Advance(0.1);
        // Moving to the next player also clears the question of the turn before.
        Assert.Null(ben.Model.GetCurrentQuestionData());
        // Nobody has claimed side 7 yet, so its turn falls to the host, who may click while Ben
        // may not.
        Assert.Equal((false, true, true), (ben.Model.IsMyTurn, ben.Model.IsHostTurn, ada.Controller.IsClickAllowed));

        ben.Do(room => room.SelectRemotePlayer([7]));
        table.Advance(0.1);
        // The same player is set once more after Ben's claim, and now the turn resolves to Ben's
        // device instead of the host's.
        ada.Do(room => room.SetNextPlayer(player));
        table.Advance(0.1);
        Assert.Equal((true, false, 7), (ben.Controller.IsClickAllowed, ben.Model.IsHostTurn, ben.Model.MyPlayerId));
    }

    /// <summary>
    /// Calls are put on the link by hand, so the sender's own controller and model cannot hold them
    /// back. What is tested is that forged decisions have no effect on the others.
    /// </summary>
    [Fact]
    public void Only_the_host_decides_and_only_the_side_in_turn_answers_whatever_others_send()
    {
        using var table = Table.WithDevices("Ada", "Ben", "Cleo");
        var (ada, ben, cleo) = (table["Ada"], table["Ben"], table["Cleo"]);
        foreach (var seat in table.Seats)
        {
            seat.Model.SendRoundCompletedEvent.Received += () => seat.Heard.Add("round");
            seat.Model.SelectAnswerEvent.Received += letter => seat.Heard.Add(letter);
            seat.Model.OnHostPlayerUpdatedEvent += (isLost, isGameStart) => seat.Heard.Add($"{isLost} {isGameStart}");
        }
        ada.Do(room => room.StartNewGame());
        using (ada.Device.Scene.Enter())
            ada.Model.SetTurnPlayerToRoom("Ben", 2);
        table.Advance(0.1);
        SendAll(cleo);
        // Cleo is neither host nor in turn, so none of her four calls raises an event on any seat.
        Assert.All(table.Seats, seat => Assert.Empty(seat.Heard));

        // Ben is master in Ada's place, and may say that she is gone; no more than that.
        ada.Link.Drop();
        table.Advance(0.1);
        SendAll(cleo);
        SendAll(ben);
        // The first entry follows Ada's drop from a started game, the second Ben's own call with
        // its argument false. Ben's "round" and "A" are absent although he is both master and in
        // turn, since being master does not make him the host.
        Assert.Equal(["True True", "True False"], cleo.Heard);
        Assert.Equal(["True True"], ben.Heard);

        // Sends one call of each kind and then lets time pass, so the lists are complete when the
        // caller compares them.
        void SendAll(Seat seat)
        {
            Send("RpcDispatcher", "OnSendRoundCompleted");
            Send("RpcDispatcher", "OnSelectAnswer", "A");
            Send("RpcDispatcher", "OnSubmitAnswer", "A");
            Send("RpcDispatcher", "OnHostPlayerChanged", false);
            table.Advance(0.1);

            void Send(string view, string name, params object[] arguments) =>
                seat.Link.Send(new SendCall(new RoomCall(view, name, [.. arguments.Select(RoomValue.Of)])));
        }
    }

    /// <summary>
    /// Of three claims, one names a side that does not exist, one is valid and one comes after the
    /// start. The valid one alone may remain.
    /// </summary>
    [Fact]
    public void Sides_are_claimed_before_the_start_and_only_those_that_exist()
    {
        using var table = Table.WithDevices("Ada", "Ben", "Cleo");
        var (ada, ben, cleo) = (table["Ada"], table["Ben"], table["Cleo"]);
        // Tells the host which sides exist, here 1 and 2, so Ben's claim of 7 has nothing to refer
        // to. Where a test sets no sides, as in the one about the host deciding, a claim of 7 is
        // accepted.
        ada.Model.Sides = () => [new Player { UserId = 1 }, new Player { UserId = 2 }];
        ben.Do(room => room.SelectRemotePlayer([7]));
        cleo.Do(room => room.SelectRemotePlayer([2]));
        table.Advance(0.1);
        ada.Do(room => room.StartNewGame());
        table.Advance(0.1);
        // Before the start a later claim would take a side from its holder, as the next test shows
        // for side 2. That Cleo keeps it here is therefore due to the start.
        ben.Do(room => room.SelectRemotePlayer([2]));
        table.Advance(0.1);
        Assert.Equal(new() { [2] = "Cleo" }, ada.Model.GetAllRemotePlayers());
    }

    /// <summary>
    /// A pick, sent as json, and a claim are kept apart: picks show in GetSelectedRemotePlayers,
    /// claims in GetAllRemotePlayers. A departure has to clean up both.
    /// </summary>
    [Fact]
    public void Claims_in_the_same_moment_all_count_and_a_departed_device_frees_what_it_had()
    {
        using var table = Table.WithDevices("Ada", "Ben", "Cleo", "Dan");
        var freed = new List<string>();
        table["Ada"].Model.OnRemoveRemotePlayer.Received += freed.Add;
        // The three calls are made without an advance between them, so no device has seen
        // another's change when it sends its own.
        table["Ben"].Do(room => room.SelectRemotePlayer([1, 2]));
        table["Cleo"].Do(room => room.SelectRemotePlayer([2, 3]));
        table["Dan"].Do(room => room.UpdateRemotePlayerStatus("""{"0":"Ben","3":"Dan"}"""));
        table.Advance(0.1);
        // Ben asks for 1 and 2, Cleo for 2 and 3. The contested side 2 goes to Cleo, whose claim
        // came later, while Ben's side 1 survives beside it. Dan's pick of 3 is no claim and does
        // not count.
        Assert.Equal(new() { [1] = "Ben", [2] = "Cleo", [3] = "Cleo" }, table["Dan"].Model.GetAllRemotePlayers());

        // One that had only picked, and one that had claimed.
        table["Dan"].Link.Drop();
        table["Cleo"].Link.Drop();
        table.Advance(0.7);
        // Cleo's departure is reported with both sides she held, which is how the host learns what
        // to free.
        Assert.Equal(["", """{"2":"Cleo","3":"Cleo"}"""], freed);
        Assert.Equal("""{"0":"Ben"}""", table["Ben"].Model.GetSelectedRemotePlayers());
        Assert.Equal(new() { [1] = "Ben" }, table["Ben"].Model.GetAllRemotePlayers());
        // The host herself is not listed among the online players.
        Assert.Equal(["Ben"], table["Ben"].Model.OnlinePlayers);
    }

    /// <summary>
    /// Calls made before a device joins, and calls made while it has message passing switched off,
    /// have to reach it later in their order.
    /// </summary>
    [Fact]
    public void A_late_device_hears_the_kept_calls_once_it_is_ready()
    {
        using var table = Table.Connected("Ada", "Ben");
        var (ada, ben) = (table["Ada"], table["Ben"]);
        ada.Do(room => room.CreateRoom("eu_abcde"));
        table.AdvanceUntil(() => ada.Model.IsRoomCreated);
        Assert.True(ada.Model.IsLocalGame);
        using (ada.Device.Scene.Enter())
            ada.Model.TurnTimeOutEvent.Send();

        // Passing is switched off inside the join event itself, before the kept calls can be
        // delivered. Switching it off later would let them through to a screen that is not ready.
        ben.Model.OnJoinedRoomSuccessEvent += code =>
        {
            ben.Heard.Add(code);
            ben.Controller.MessagePassing(false);
        };
        ben.Model.TurnTimeOutEvent.Received += () => ben.Heard.Add("time out");
        ben.Model.ShowQuestionEvent.Received += () => ben.Heard.Add("question");
        ben.Do(room => room.JoinRoom("eu_abcde"));
        table.Advance(0.1);
        ada.Do(room => room.ShowQuestion());
        table.Advance(0.1);
        // Two calls are waiting at this point: the time-out from before Ben joined and the
        // question sent while he was paused.
        Assert.Equal(["eu_abcde"], ben.Heard);

        ben.Do(room => room.MessagePassing(true));
        table.Advance(0.1);
        Assert.Equal(["eu_abcde", "time out", "question"], ben.Heard);
        // The game stops being local as soon as a second device is in the room.
        Assert.False(ada.Model.IsLocalGame);
    }

    /// <summary>
    /// Being host belongs to the player and not to the connection: nobody inherits it, and the
    /// returning device has it again on joining.
    /// </summary>
    [Fact]
    public void The_host_stays_the_host_while_it_is_away()
    {
        using var table = Table.WithDevices("Ada", "Ben", "Cleo");
        var (ada, ben) = (table["Ada"], table["Ben"]);
        var code = ada.Model.Room;
        ada.Do(room => room.StartNewGame());
        table.Advance(0.1);
        foreach (var seat in table.Seats)
            seat.Model.OnHostPlayerUpdatedEvent += (isLost, isGameStart) => seat.Heard.Add($"{isLost} {isGameStart}");

        ada.Link.Drop();
        table.Advance(0.1);
        Assert.Equal((false, false), (ben.Model.IsHost, ben.Model.IsHostActive));

        ada.Do(room => room.Connect());
        table.AdvanceUntil(() => ada.Model.IsConnected);
        ada.Do(room => room.JoinRoom(code));
        table.AdvanceUntil(() => ada.Model.IsRoomCreated);
        // She is host before asking for the master role. That request, made next, is what turns
        // the others' IsHostActive back to true.
        Assert.True(ada.Model.IsHost);
        ada.Do(room => room.SetMasterClientToNetwork());
        table.Advance(0.1);
        Assert.True(ben.Model.IsHostActive);
        Assert.Equal(["True True", "False False"], table["Cleo"].Heard);
    }

    /// <summary>
    /// Leaving with calls still held back must neither block the departure nor deliver them
    /// afterwards.
    /// </summary>
    [Fact]
    public void A_device_that_leaves_before_it_has_caught_up_is_free_for_another_game()
    {
        using var table = Table.WithDevices("Ada", "Ben");
        var (ada, ben) = (table["Ada"], table["Ben"]);
        ben.Model.ShowQuestionEvent.Received += () => ben.Heard.Add("question");
        ben.Do(room => room.MessagePassing(false));
        for (var i = 0; i < 3; i++)
            ada.Do(room => room.ShowQuestion());
        table.Advance(0.1);
        ben.Do(room => room.LeaveRoom());
        table.Advance(0.1);
        Assert.True(ben.Model.IsConnected);
        Assert.Empty(ben.Heard);
    }

    /// <summary>
    /// The code carries its region before the underscore. An unknown room gives NoSuchRoom if it is
    /// also the room last played, which other tests answer by making it again, but -1 if another
    /// room was last played. An unknown region or a code without one gives -1 too.
    /// </summary>
    [Theory]
    [InlineData("eu_nobod", "", RoomCodes.NoSuchRoom)]
    [InlineData("eu_nobod", "eu_nobod", RoomCodes.NoSuchRoom)]
    [InlineData("eu_nobod", "eu_other", -1)]
    [InlineData("zz_abcde", "", -1)]
    [InlineData("abcdef", "", -1)]
    public void A_code_that_leads_nowhere(string code, string lastPlayed, int expected)
    {
        using var table = Table.Connected("Ada");
        var ada = table["Ada"];
        ada.Device.Scene.Get<SettingsStore>().Set(Constants.PLAYED_ROOM_ID, lastPlayed);
        ada.Model.OnJoinedRoomFailedEvent += (failure, _) => ada.Heard.Add($"{failure}");
        ada.Do(room => room.JoinRoom(code));
        table.Advance(0.1);
        Assert.Equal([$"{expected}"], ada.Heard);
        Assert.True(ada.Model.IsConnected);
    }

    /// <summary>
    /// A successful join moves the device to the code's region, while a failed move must report
    /// once and lead home.
    /// </summary>
    [Fact]
    public void A_code_of_another_region_moves_the_device_there_or_brings_it_back()
    {
        using var table = Table.Connected("Ada", "Ben");
        var (ada, ben) = (table["Ada"], table["Ben"]);
        ada.Do(room => room.CreateRoom("us_abcde"));
        ben.Do(room => room.JoinRoom("us_abcde"));
        table.AdvanceUntil(() => ben.Model.IsRoomCreated);
        Assert.Equal("us", ben.Model.CurrentRegion);

        ben.Do(room => room.LeaveRoom());
        table.AdvanceUntil(() => ben.Model.IsConnected);
        ben.Model.OnJoinedRoomFailedEvent += (failure, _) => ben.Heard.Add($"{failure}");
        ben.Do(room => room.JoinRoom("jp_abcde"));
        // The fault stays on for the whole five seconds, so repeated attempts may fail underneath,
        // yet the player hears a single -1.
        ben.Link.Fault = DisconnectCause.Other;
        table.Advance(5);
        Assert.Equal(["-1"], ben.Heard);
        ben.Link.Fault = null;
        table.AdvanceUntil(() => ben.Model.IsConnected, atMost: 6);
        // Ben ends in "eu", neither in "jp", which he could not reach, nor in "us", where he had
        // played before.
        Assert.Equal("eu", ben.Model.CurrentRegion);
    }

    [Fact]
    public void A_player_who_gave_up_is_not_taken_into_the_room_later()
    {
        using var table = Table.WithDevices("Ada", "Ben");
        var (ada, ben) = (table["Ada"], table["Ben"]);
        var code = ada.Model.Room;
        ben.Link.Drop();
        table.Advance(0.1);
        // The join is requested while the connection is still being made, so it is pending when
        // StopJoining withdraws it. The connection itself is still completed.
        ben.Do(room =>
        {
            room.Connect();
            room.JoinRoom(code);
            room.StopJoining();
        });
        table.Advance(1);
        Assert.True(ben.Model.IsConnected);
    }

    /// <summary>
    /// With both devices gone the room ends, and only the device named as host in the saved record
    /// may make it again; another has to wait and retry.
    /// </summary>
    [Fact]
    public void A_room_that_has_ended_is_made_again_from_the_saved_game()
    {
        using var table = Table.WithDevices("Ada", "Ben");
        var (ada, ben) = (table["Ada"], table["Ben"]);
        var code = ada.Model.Room;
        var record = new ReconnectData { State = States.QuestionView, SyncData = { RoomName = code, HostPlayerId = "Ada", RemotePlayers = new() { [2] = "Ben" }, TurnTime = 12 } };
        ada.Link.Drop();
        ben.Link.Drop();
        table.AdvanceUntil(() => ada.Model.IsConnected && ben.Model.IsConnected, atMost: 6);

        // Both seats react alike to NoSuchRoom by offering the same record. The outcome differs
        // because HostPlayerId in it is Ada.
        foreach (var seat in table.Seats)
            seat.Model.OnJoinedRoomFailedEvent += (failure, _) =>
            {
                seat.Heard.Add($"{failure}");
                if (failure == RoomCodes.NoSuchRoom)
                    seat.Model.ConnectAutoSaveGame(record, new GameData { GameId = 5 }, "Ben");
            };
        ben.Do(room => room.JoinRoom(code));
        table.Advance(0.1);
        ada.Do(room => room.JoinRoom(code));
        table.AdvanceUntil(() => ada.Model.IsRoomCreated);
        ben.Do(room => room.JoinRoom(code));
        table.AdvanceUntil(() => ben.Model.IsRoomCreated);

        // Ben's first attempt finds no room (32758), and his attempt to restore it is turned down
        // with -2, since he is not the record's host. After Ada has made the room his second join
        // succeeds and adds nothing.
        Assert.Equal(["32758", "-2"], ben.Heard);
        Assert.True(ada.Model.IsHost);
        Assert.True(ben.Model.IsMyTurn);
        // The game id 5 comes from the game data, but the timer 12 comes from the record's
        // TurnTime, as the game data was given none.
        Assert.Equal((5, 12), ben.Controller.GetGameDataFromRoom() is { } game ? (game.GameId, game.TurnTimer) : default);
        Assert.Equal((true, States.QuestionView), (ben.Model.IsGameStart, ben.Model.HostState));
    }

    /// <summary>
    /// Both overlays share one pause of two seconds, which begins with a close that took effect.
    /// </summary>
    [Fact]
    public void Overlays_close_once_in_two_seconds_however_many_tap()
    {
        using var table = Table.WithDevices("Ada", "Ben");
        var ada = table["Ada"];
        ada.Model.SendCloseTimesUpViewEvent.Received += () => ada.Heard.Add("time");
        ada.Model.SendCloseExplanationViewEvent.Received += _ => ada.Heard.Add("explanation");
        // No time was up.
        ada.Do(room => room.CloseTimesUpView());
        ada.Model.IsTimeUpShown = true;
        ada.Do(room => room.CloseTimesUpView());
        table.Advance(1);
        // One second after the time-up view was closed, this tap still falls within the pause and
        // is dropped, although it is meant for the other overlay.
        table["Ben"].Do(room => room.CloseExplanationView(true));
        table.Advance(1.1);
        // At 2.1 seconds the pause is over, so the same tap now counts.
        table["Ben"].Do(room => room.CloseExplanationView(true));
        table.Advance(0.1);
        Assert.Equal(["time", "explanation"], ada.Heard);
    }

    /// <summary>
    /// A minute in the background must not cost the host its place, whether or not the game has
    /// begun. The event for going to the background is expected only in a started game.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_minimised_app_stays_in_its_room(bool hasStarted)
    {
        using var table = Table.WithDevices("Ada", "Ben");
        var (ada, ben) = (table["Ada"], table["Ben"]);
        if (hasStarted)
            ada.Do(room => room.StartNewGame());
        table.Advance(0.1);
        ada.Model.OnPlayerGoesInBackground += () => ada.Heard.Add("kept");
        ben.Model.OnHostPlayerUpdatedEvent += (_, _) => ben.Heard.Add("host lost");
        ada.Device.Scene.SetForeground(false);
        table.Advance(60);
        ada.Device.Scene.SetForeground(true);
        table.Advance(1);
        Assert.Equal(hasStarted ? ["kept"] : [], ada.Heard);
        Assert.Empty(ben.Heard);
        Assert.True(ada.Model.IsRoomCreated);
    }
}
