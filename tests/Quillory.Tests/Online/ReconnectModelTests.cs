/*
 * Checks the record from which a broken-off game is resumed: who may change it, when it travels to
 * the other devices, when it is written to disk and when it must be ignored. Each test runs a game
 * table with a host and one guest, changes the record through the reconnect model inside a
 * device's Do, and advances the clock so that sending and delayed saving can happen. Results are
 * read either from the live model or from the saved file.
 */
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Online;
using Quillory.Shell;
using Quillory.Tests.Play;

namespace Quillory.Tests.Online;

public sealed class ReconnectModelTests : IDisposable
{
    private const string SavedRecord = "SavedReconnectData.json";

    private readonly GameTable table = new(devices: 2);

    private ReconnectModel Host => table.Host.Reconnect;
    private GameDevice Guest => table.Guests.Single();

    public void Dispose() => table.Dispose();

    /// <summary>
    /// A guest's change is ignored, and a host's change ends up in the file of both devices.
    /// </summary>
    [Fact]
    public void Only_the_host_moves_the_game_on_and_every_device_keeps_where_it_is()
    {
        Guest.Do(() => Guest.Reconnect.SetReconnectState(States.WinningView));
        table.Host.Do(() =>
        {
            Host.SetReconnectState(States.QuestionView);
            Host.SetTurnTimer(12);
        });
        table.Advance(1);
        // A timer change is not sent by itself, so after a second the guest still has 0. The 12
        // travels with the next change, here the ranking.
        Assert.Equal(0, Guest.Reconnect.ReconnectData!.SyncData.TurnTime);
        table.Host.Do(() => Host.SetRankedPlayers([2, 1]));
        table.Advance(1);

        foreach (var device in table.Guests.Prepend(table.Host))
        {
            Assert.Equal(States.QuestionView, device.Seat.Model.HostState);
            var saved = Saved(device);
            Assert.Equal((States.QuestionView, 12, "2,1"), (saved.State, saved.SyncData.TurnTime, string.Join(',', saved.SyncData.RankedPlayers!)));
        }
    }

    /// <summary>
    /// Repeating a state is normally silent, but a host that has been away must tell it again,
    /// since the others may have missed something.
    /// </summary>
    [Fact]
    public void What_has_not_changed_is_told_again_only_by_a_host_that_is_back()
    {
        var (host, code, heard) = (table.Host.Seat, table.Host.Seat.Model.Room, 0);
        // Its room waits for the host of a game that has begun.
        table.Host.Do(host.Model.StartNewGame);
        table.Advance(0.1);
        Guest.Reconnect.OnUpdateReconnectData += _ => heard++;
        Tell();
        Tell();
        Assert.Equal(1, heard);

        host.Link.Drop();
        table.Advance(6);
        host.Do(room =>
        {
            // The record is loaded before the join, so that the host returns with its own state.
            // Any load error fails the test.
            Host.LoadReconnectData(null, Assert.Fail);
            room.JoinRoom(code);
        });
        table.Advance(0.5);
        Tell();
        // It is the same state as before the drop, yet it is heard a second time because the host
        // has come back.
        Assert.Equal(2, heard);

        void Tell()
        {
            table.Host.Do(() => Host.SetReconnectState(States.LeaderboardView));
            table.Advance(0.1);
        }
    }

    /// <summary>
    /// The first change is written at once, and those that follow within about a second are
    /// gathered into one later write.
    /// </summary>
    [Fact]
    public void A_burst_costs_two_writes_and_hiding_the_app_loses_nothing()
    {
        table.Advance(1);
        Set(1);
        Set(2);
        table.Advance(0.3);
        Set(3);
        table.Advance(0.4);
        // About 0.85 seconds after the first change the file still holds 1, although 2 and 3 have
        // arrived. At about 1.05 seconds it holds 3, and 2 was skipped.
        Assert.Equal([1], Saved(Guest).SyncData.RankedPlayers);
        table.Advance(0.2);
        Assert.Equal([3], Saved(Guest).SyncData.RankedPlayers);

        table.Host.Do(table.Host.Seat.Model.StartNewGame);
        table.Advance(1);
        Set(4);
        Set(5);
        // Going to the background writes the waiting 5 immediately, without any advance of the
        // clock.
        Guest.Scene.SetForeground(false);
        Assert.Equal([5], Saved(Guest).SyncData.RankedPlayers);

        void Set(int place)
        {
            table.Host.Do(() => Host.SetRankedPlayers([place]));
            table.Advance(0.05);
        }
    }

    /// <summary>
    /// The second state leaves a write waiting when the save is deleted. Neither the passing of
    /// time nor quitting may let that write bring the file back.
    /// </summary>
    [Fact]
    public void A_forgotten_game_stays_forgotten()
    {
        table.Host.Do(() =>
        {
            Host.SetReconnectState(States.LeaderboardView);
            Host.SetReconnectState(States.WinningView);
            table.Host.Controller.DeleteGameSave();
        });
        table.Advance(1);
        table.Host.Scene.Quit();
        Assert.False(table.Host.Scene.Get<Persistence>().Exists(SavedRecord));
        Assert.False(table.Host.Scene.Get<SettingsStore>().Has(Constants.SAVED_GAME));
    }

    /// <summary>
    /// The old record names this guest as host of another room. That role and state must not carry
    /// over into the room it joins.
    /// </summary>
    [Fact]
    public void The_host_of_an_old_game_is_a_newcomer_in_another_one()
    {
        var old = Serialization.SerializeReconnectData(new() { State = States.QuestionView, SyncData = { RoomName = "eu_older", HostPlayerId = Guest.Seat.Model.MyUserId } });
        var code = table.Host.Seat.Model.Room;
        var guest = table.Kill(Guest);
        guest.Do(() =>
        {
            guest.Scene.Get<Persistence>().SaveFile(SavedRecord, old);
            guest.Reconnect.LoadReconnectData(null, Assert.Fail);
            // Until the join the old record is still in force, which makes the later assertions
            // meaningful.
            Assert.True(guest.Reconnect.IsHost);
            guest.Seat.Controller.JoinRoom(code);
        });
        table.Advance(0.2);

        var state = table.Host.Seat.Model.HostState;
        guest.Do(() =>
        {
            Assert.False(guest.Reconnect.HasReconnectData);
            // The callback would mean that the record had been sent, so reaching it is a failure.
            guest.Reconnect.SyncReconnectData(() => Assert.Fail("The old record went into the new room."));
            guest.Reconnect.SaveReconnectDataFromRoom();
            Assert.Equal(table.Host.Seat.Model.MyUserId, guest.Reconnect.HostPlayerId);
        });
        table.Advance(0.2);
        Assert.Equal(state, table.Host.Seat.Model.HostState);
    }

    /// <summary>
    /// Broken json, json that names a .NET type and a record without sync data must all end in the
    /// error callback, not in success or an exception.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("{\"State\":")]
    [InlineData("{\"$type\":\"System.IO.FileInfo, System.Private.CoreLib\"}")]
    [InlineData("{\"State\":\"QuestionView\",\"SyncData\":null}")]
    public void A_file_that_names_no_game_is_an_error(string text)
    {
        var device = table.Kill(Guest);
        string? error = null;
        device.Do(() =>
        {
            device.Scene.Get<Persistence>().SaveFile(SavedRecord, text);
            device.Reconnect.LoadReconnectData((_, _) => Assert.Fail(), message => error = message);
        });
        Assert.NotNull(error);
    }

    /// <summary>
    /// The kinds of ring question and the bonus game exclude one another in the record: setting the
    /// match question drops the bonus set just before.
    /// </summary>
    [Fact]
    public void A_ring_question_has_one_place_and_leaves_the_turn_behind()
    {
        table.Start();
        table.Host.Do(() =>
        {
            Host.SetBonusData(new("Jackpot", null, false));
            Host.SetRingQuestionData(new RingDragAndMatchData());
        });
        var sync = Host.ReconnectData!.SyncData;
        Assert.True(sync is { RingDragAndMatchData: not null, RingDragAndOrderData: null, BonusGameData: null, IsQuestionActive: true });

        table.Host.Do(() => Host.SetRingQuestionData(null));
        sync = Host.ReconnectData!.SyncData;
        Assert.True(sync is { RingDragAndMatchData: null, IsQuestionActive: false });
        // Clearing the question also brings the record's turn player and time in line with the
        // running game.
        Assert.Equal((table.Game.CurrentPlayer.UserId, table.Game.TurnTimer), (sync.TurnPlayerUserId, sync.TurnTime));
    }

    /// <summary>
    /// Reads the file rather than the model's memory, so it shows what a restarted app would find.
    /// The file has to exist.
    /// </summary>
    private static ReconnectData Saved(GameDevice device) => Serialization.DeserializeReconnectData(device.Scene.Get<Persistence>().LoadFile(SavedRecord)!);
}
