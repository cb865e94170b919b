/*
 * Plays a game up to a chosen state, kills a device, starts it again and checks that it regains
 * its place. Play prepares the host's game and record, Return runs the way back on a Returning
 * helper, and the assertions compare the restored record, game and activities with what was there
 * before. Returning loads the saved record, joins its room and then follows either the host's or
 * the guest's route. Its Record stays null until the reconnection is complete, and tests use that
 * to tell waiting from done.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Files;
using Quillory.Online;
using Quillory.Shell;
using Quillory.Tests.Play;

namespace Quillory.Tests.Online;

/// <summary>An app is killed in the middle of a game, started again, and brought back as the home does it.</summary>
public sealed class ReturnTests : IDisposable
{
    private readonly GameTable table = new(devices: 3);

    public static TheoryData<string> InGame =>
    [
        States.SelectQuestionView, States.SelectRemoteQuestionView, States.SelectRingQuestionView, States.QuestionIntroView, States.QuestionView,
        States.LeaderboardView, States.FinalRoundView, States.RingSliderRangeView, States.WinningView, States.GoldenSpinView, States.GoldenQuestionView,
    ];

    public void Dispose() => table.Dispose();

    /// <summary>
    /// The counts of asked and unasked questions are taken before the kill, because the new process
    /// has to rebuild both pools.
    /// </summary>
    [Theory]
    [MemberData(nameof(InGame))]
    public void A_killed_host_comes_back_with_its_game_and_its_questions(string state)
    {
        Play(state);
        var (question, asked, left) = (table.Game.CurrentQuestion!.QuestionMasterID, Facts(table.Game.AnsweredQuestions), Facts(table.Game.UnansweredQuestions));

        var host = Return(table.Kill(table.Host));

        Assert.Equal((state, true), (host.Record?.State, host.Device.Seat.Controller.IsHost));
        var game = host.Device.Model.GameData!;
        // Ben is still the current player although the record names side 3 as next, so the saved
        // game outweighs the record here. The 17 is the timer set in Play.
        Assert.Equal(("Ben", 17, question), (game.CurrentPlayer.Name, game.TurnTimer, game.CurrentQuestion!.QuestionMasterID));
        Assert.Equal((asked, left), (Facts(game.AnsweredQuestions), Facts(game.UnansweredQuestions)));
        Assert.Equal(state, table.Guests.First().Seat.Controller.CurrentHostState);
        AssertActivity(state, host);
    }

    [Theory]
    [MemberData(nameof(InGame))]
    public void A_killed_guest_comes_back_to_the_hosts_screen(string state)
    {
        Play(state);

        var guest = Return(table.Kill(table.Guests.First()));

        Assert.Equal((state, false), (guest.Record?.State, guest.Device.Seat.Controller.IsHost));
        var game = guest.Device.Model.GameData!;
        Assert.Equal(("Ben", 17), (game.CurrentPlayer.Name, game.TurnTimer));
        Assert.Equal(table.Game.CurrentQuestion!.QuestionMasterID, game.CurrentQuestion!.QuestionMasterID);
        AssertActivity(state, guest);
    }

    /// <summary>
    /// The guests disconnect first, so the host's departure leaves the room empty and it ends. The
    /// join then fails and the room is made again under its old code.
    /// </summary>
    [Fact]
    public void A_host_that_was_alone_makes_its_room_again()
    {
        Play(States.LeaderboardView);
        var code = table.Host.Seat.Model.Room;
        foreach (var guest in table.Guests)
            guest.Seat.Device.Scene.Get<Quillory.Online.RoomClient>().Disconnect();

        var host = Return(table.Kill(table.Host));

        Assert.Equal((States.LeaderboardView, code, true), (host.Record?.State, host.Device.Seat.Model.Room, host.Device.Seat.Controller.IsHost));
        Assert.Equal("Ben", host.Device.Model.GameData!.CurrentPlayer.Name);
    }

    /// <summary>
    /// Some states cannot be shown without question content and others can. A lack of it must be
    /// reported without throwing the saved game away.
    /// </summary>
    [Theory]
    [InlineData(States.QuestionView, true)]
    [InlineData(States.PlayGameView, false)]
    public void A_host_without_its_questions_keeps_its_game_until_it_gets_them_again(string state, bool needsThem)
    {
        Play(state);
        var host = table.Kill(table.Host);
        // The files of spent questions go as well, so the returning host has no local copy to fall
        // back on.
        foreach (var file in Directory.GetFiles(host.Scene.Get<DataFolder>().Root, "*Ids-SpentQuestions.json", SearchOption.AllDirectories))
            File.Delete(file);
        host.Others.HasQuestions = false;

        var back = Return(host);

        Assert.Equal(needsThem ? ErrorCodes.ReconnectInvalidQuestionContent : null, back.Error);
        // The save must survive the error, otherwise the second attempt below would have nothing
        // to resume.
        Assert.True(host.Scene.Get<Persistence>().Exists("SavedReconnectData.json"));
        host.Others.HasQuestions = true;
        // Keeps the game already loaded in memory and repeats just the reconnection, now that
        // questions are available.
        host.Do(() => host.Reconnect.ReconnectGame(keepRuntimeGameData: true));
        table.Advance(8);
        Assert.Equal(state, back.Record?.State);
    }

    /// <summary>
    /// The state still names the ring view but its data is gone, so the guest is sent to the choice
    /// of a question instead.
    /// </summary>
    [Fact]
    public void A_lost_ring_question_leads_to_the_choice_of_another()
    {
        Play(States.RingSliderRangeView);
        table.Host.Do(() => table.Host.Reconnect.SetRingQuestionData(null));
        table.Advance(0.1);
        Assert.Equal(States.SelectQuestionView, Return(table.Kill(table.Guests.First())).Record?.State);
    }

    /// <summary>
    /// The guest is held back while the reels turn and also once their result is revealed. It goes
    /// on when the host moves to another state.
    /// </summary>
    [Fact]
    public void A_guest_waits_until_the_hosts_reels_stand_still()
    {
        Play(States.GoldenSpinView, isSpinning: true);
        var guest = Return(table.Kill(table.Guests.First()));
        Assert.Null(guest.Record);

        table.Host.Do(() => table.Host.Reconnect.SetGoldenSpinGameData(new() { SpinStarted = true, IsResultRevealed = true }));
        table.Advance(3);
        Assert.Null(guest.Record);
        table.Host.Do(() => table.Host.Reconnect.SetReconnectState(States.LeaderboardView));
        // The guest follows between 0.9 and 1.2 seconds after the host's change, not at once.
        table.Advance(0.9);
        Assert.Null(guest.Record);
        table.Advance(0.3);
        Assert.Equal(States.LeaderboardView, guest.Record?.State);
    }

    /// <summary>
    /// Fills the record with data for several activities whatever the state is, so a test also
    /// shows that the state picks the right one.
    /// </summary>
    private void Play(string state, bool isSpinning = false)
    {
        var (host, guest) = (table.Host, table.Guests.First().Seat.Model.MyUserId);
        table.Start();
        table.Play(true, false);
        table.Ask();
        host.Do(() =>
        {
            // The clock is stopped first, or the 17 set below would run down before it is
            // compared.
            host.Model.StopTurnTimer();
            var record = host.Reconnect;
            record.SetReconnectPlayers(new() { [3] = guest });
            record.SetReconnectCategory(table.Game.CurrentCategory);
            table.Game.TurnTimer = 17;
            record.SetReconnectState(state);
            if (state == States.FinalRoundView)
                record.SetFinalRoundData(new() { TotalTime = 40 });
            if (state == States.RingSliderRangeView)
                record.SetRingQuestionData(new RingSliderRangeData { SliderValue = 5 });
            record.SetGoldenQuestion(new() { Result = true });
            record.SetGoldenSpinGameData(new() { SpinStarted = isSpinning });
            record.SetGoldenQuestionTimer(9);
            record.SetGoldenQuestionData(new() { Question = new() { Question = "Gold?" } });
            host.Controller.SaveGame();
            // Records of earlier versions name the next side before the game does.
            record.SetReconnectTurnPlayer(3);
        });
        // Gives the record time to reach the guests and the delayed write time to finish before a
        // test kills a device.
        table.Advance(1);
    }

    /// <summary>
    /// Eight seconds cover loading, joining and the pauses on the way. A Record that is still null
    /// afterwards means the device is waiting or has met an error.
    /// </summary>
    private Returning Return(GameDevice device)
    {
        var returning = new Returning(device);
        device.Do(returning.Begin);
        table.Advance(8);
        return returning;
    }

    /// <summary>
    /// States without an activity of their own yield null and are not checked. The 9 proves that
    /// the golden question's timer was kept although its question was recorded after it.
    /// </summary>
    private static void AssertActivity(string state, Returning device)
    {
        var expected = state switch
        {
            States.FinalRoundView => "final round 40, begun: True",
            States.RingSliderRangeView => "ring 5",
            States.GoldenQuestionView => "golden question 9",
            _ => null,
        };
        if (expected is not null)
            Assert.Contains(expected, device.Activities);
    }

    /// <summary>
    /// Compares pools by the number of questions in the one category used, and fails on a missing
    /// pool or category.
    /// </summary>
    private static int Facts(Dictionary<string, List<QuestionData>>? pool) => pool![GameTable.Facts].Count;

    /// <summary>What the home does with a device that was in a game, and the activities that are handed their records.</summary>
    private sealed class Returning : IReturningRings, IReturningFinalRound, IReturningGoldenQuestion
    {
        private readonly ReconnectController reconnect;
        private readonly PhotonController room;

        public Returning(GameDevice device)
        {
            Device = device;
            using var running = device.Scene.Enter();
            reconnect = new ReconnectController(device.Reconnect, device.Seat.Model);
            room = device.Seat.Controller;
            // Registers itself for the three activities, so that the reconnection hands their
            // records to this object.
            device.Scene.Add<IReturningRings>(this);
            device.Scene.Add<IReturningFinalRound>(this);
            device.Scene.Add<IReturningGoldenQuestion>(this);
            device.Reconnect.OnReconnected += record => Record = record;
            device.Reconnect.OnError += code => Error = code;
            device.Seat.Model.OnJoinedRoomSuccessEvent += _ => Joined();
            // The one failure accepted is that the room no longer exists. The saved game is then
            // offered to the room controller to make it anew.
            device.Seat.Model.OnJoinedRoomFailedEvent += (code, _) =>
            {
                Assert.Equal(32758, code);
                reconnect.RestoreGame(room.ConnectAutoSaveGame, () => Assert.Fail("There is no game to restore."));
            };
        }

        public GameDevice Device { get; }
        public ReconnectData? Record { get; private set; }
        public int? Error { get; private set; }
        public List<string> Activities { get; } = [];

        /// <summary>
        /// The saved game is loaded before the join, since a successful or failed join goes
        /// straight on to use it.
        /// </summary>
        public void Begin() => reconnect.LoadReconnectData((code, _) =>
        {
            Device.Controller.LoadGameFromSavedFile();
            room.JoinRoom(code);
        }, Assert.Fail);

        private void Joined()
        {
            // A device that holds no record of its own for this room takes over the one kept
            // there.
            if (!reconnect.HasReconnectData)
                reconnect.SaveReconnectDataFromRoom();
            // A returning guest holds back messages and reconnects from the record at once. The
            // other route first shares the game and then the record, and reconnects a second
            // later.
            if (reconnect.IsExitingRemotePlayer)
            {
                room.MessagePassing(false);
                reconnect.ReconnectGame();
                return;
            }
            room.SyncGameData();
            reconnect.SyncReconnectData(() => Device.Scene.Root.After(1, reconnect.ReconnectGame));
        }

        /// <summary>
        /// Handles the slider kind of ring question alone, and must call onSuccess to report that
        /// the activity has its data.
        /// </summary>
        public void SetRingData(SyncData syncData, string hostState, Action onSuccess)
        {
            Activities.Add($"ring {syncData.RingSliderRangeData!.SliderValue}");
            onSuccess();
        }

        public void SetFinalRoundData(FinalRoundData finalRoundData) => Activities.Add(
            $"final round {finalRoundData.TotalTime}, begun: {Device.Model.GameData!.IsFinalRound}");
        public void SetGoldenQuestion(GoldenQuestion? goldenQuestion, string? config, bool isHost, bool isPlayedGoldenQuestion, Action? onSuccess) => onSuccess?.Invoke();
        public void SetGoldenSpinData(GoldenSpinGameData? spinData) { }
        public void SetGoldenQuestionData(GoldenQuestionData? goldenQuestionData) => Activities.Add($"golden question {goldenQuestionData!.Timer}");
        /// <summary>
        /// Answers at once without a picture, so that no reconnection has to wait for an image.
        /// </summary>
        public void GetQuestionImage(Action<PixelPicture?> onResult) => onResult(null);
    }
}
