/*
 * Plays rooms between devices and one set of services shared by the class, over real connections.
 * Each test has its own NetworkPlayers, adds devices, acts on their models and waits with Until
 * for the effect on the others. A Cable in front of the services cuts off one device without
 * touching the rest. The last test starts services of its own, as it has to bring them to an end.
 */
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Online;
using Quillory.Services;
using Quillory.Services.Hosting;
using Quillory.Tests.Files;
using Quillory.Tests.Services;

namespace Quillory.Tests.Online;

/// <summary>Devices and rooms with the real network between them.</summary>
public sealed class NetworkRoomTests(TestServices services) : IClassFixture<TestServices>, IDisposable
{
    private readonly NetworkPlayers players = new();

    public void Dispose() => players.Dispose();

    [Fact]
    public async Task Three_devices_play_and_one_that_is_cut_off_comes_back_as_itself()
    {
        using var cable = new Cable(services.Settings.Port);
        // Only Cleo's way leads through the cable, so a cut hits nobody else.
        var (ada, ben, cleo) = (players.Add("Ada", services.Settings), players.Add("Ben", services.Settings), players.Add("Cleo", services.Settings with { Port = cable.Port }));
        await players.Until(() => players.All.All(player => player.Model.IsConnected));
        ada.Do(room => room.CreateRoom(""));
        await players.Until(() => ada.Model.IsRoomCreated);
        var code = ada.Model.Room;
        foreach (var guest in new[] { ben, cleo })
        {
            // The guests join one after the other, which settles the numbers: Ada is 1, Ben 2 and
            // Cleo 3.
            guest.Do(room => room.JoinRoom(code));
            await players.Until(() => guest.Model.IsRoomCreated);
        }
        cleo.Do(room => room.SelectRemotePlayer.Send([3]));
        await players.Until(() => ben.Model.GetRemotePlayer(3) == "Cleo");

        // A whole game is large; what follows it must still come behind it.
        var game = new GameData { GameId = 1, SessionToken = string.Concat(Enumerable.Range(0, 40_000).Select(i => (char)('!' + i * 7919 % 90))) };
        // The game is read at the moment the timer message comes. "3 1" therefore shows that game
        // 1 was already there with the first message; a game that came late would leave the number
        // out.
        foreach (var player in players.All)
            player.Model.SendTurnTimerUpdatedEvent.Received += seconds => player.Heard.Add($"{seconds} {player.Model.GetGameDataFromRoom()?.GameId}");
        ada.Do(room =>
        {
            room.SetGameDataToRoom(game);
            for (var seconds = 3; seconds > 0; seconds--)
                room.SendTurnTimerUpdatedEvent.Send(seconds);
        });
        await players.Until(() => ben.Heard.Count == 3 && cleo.Heard.Count == 3);
        Assert.Equal(["3 1", "2 1", "1 1"], ben.Heard);
        Assert.Equal(ben.Heard, cleo.Heard);

        var gone = new List<int>();
        // Collects the numbers of players whom Ada sees leaving; it must be exactly Cleo's.
        ada.Model.OnPlayerRemoveRoom += gone.Add;
        ada.Do(room => room.StartNewGame());
        cable.Cut();
        await players.Until(() => gone.Count == 1 && !cleo.Model.IsRoomCreated);
        Assert.Equal([3], gone);

        // Others know Cleo's name, but not her key.
        var stranger = players.Add("Cleo", services.Settings);
        // This second Cleo has a folder of her own and thus another key, so the name alone doesn't
        // get her in.
        await players.Until(() => stranger.Model.IsConnected);
        stranger.Do(room => room.JoinRoom(code));
        await players.Until(() => stranger.Heard.Count > 0);
        Assert.False(stranger.Model.IsRoomCreated);

        // The cable still takes new connections after the cut, so Cleo comes back by the same
        // port.
        cleo.Do(room => room.Connect(""));
        await players.Until(() => cleo.Model.IsConnected);
        cleo.Do(room => room.JoinRoom(code));
        await players.Until(() => cleo.Model.IsRoomCreated);
        // She has her old number again, and the room counts three players, not four.
        Assert.Equal(3, cleo.Model.MyPlayerId);
        Assert.Equal(3, cleo.Model.PlayerCounter);
    }

    [Fact]
    public async Task A_voice_crosses_the_network()
    {
        var (ada, ben) = (players.Add("Ada", services.Settings), players.Add("Ben", services.Settings));
        await players.Until(() => players.All.All(player => player.Model.IsConnected));
        ada.Do(room => room.CreateRoom(""));
        await players.Until(() => ada.Model.IsRoomCreated);
        ben.Do(room => room.JoinRoom(ada.Model.Room));
        await players.Until(() => ben.Model.IsRoomCreated);
        var joined = 0;
        foreach (var player in players.All)
        {
            var client = player.Scene.Get<RoomClient>();
            client.OnVoiceJoined += () => joined++;
            client.OnVoice += (by, packet) => player.Heard.Add($"{by}: {string.Join(' ', packet)}");
            client.JoinVoice();
        }
        // Both must have joined before Ada speaks, or Ben might miss the packet.
        await players.Until(() => joined == 2);
        ada.Scene.Get<RoomClient>().SendVoice([1, 2, 255]);
        await players.Until(() => ben.Heard.Count > 0);
        // The 1 before the colon is the speaker's number: Ada made the room.
        Assert.Equal(["1: 1 2 255"], ben.Heard);
        Assert.Empty(ada.Heard);
    }

    [Fact]
    public async Task Without_services_the_device_says_why_and_tries_again()
    {
        // Names ending in .invalid are reserved and never resolve, so the failure doesn't depend
        // on the network of the machine.
        var nowhere = new OnlineSettings { Regions = [new("eu", "https://nowhere.invalid/rooms")] };
        var ada = players.Add("Ada", nowhere);
        var causes = new List<DisconnectCause>();
        ada.Model.OnServerDisconnected += causes.Add;
        await players.Until(() => causes.Count == 1);
        Assert.Equal(DisconnectCause.NameNotFound, causes[0]);
        // Moves the scene's own time past five seconds, by which the next attempt is due; its
        // failure brings the second cause.
        ada.Scene.AdvanceBy(5.1);
        await players.Until(() => causes.Count == 2);
    }

    [Fact]
    public async Task Newer_services_take_over_as_soon_as_nobody_plays()
    {
        using var folder = new TemporaryFolder();
        // A folder of its own keeps these services apart from the shared ones, and ten minutes
        // until idle is longer than the test should last.
        var options = services.Options with { DataFolder = folder.Path, UntilIdle = TimeSpan.FromMinutes(10) };
        await using var old = await LocalServices.Start(options);
        // Runs beside the test, because the old services must be disposed while the last Start is
        // already under way.
        var end = Task.Run(async () =>
        {
            await old.Ended;
            await old.DisposeAsync();
        }, TestContext.Current.CancellationToken);
        var ada = players.Add("Ada", old.Settings);
        await players.Until(() => ada.Model.IsConnected);
        // Nothing has changed yet, so a second start with the same options is turned away.
        await Assert.ThrowsAsync<AlreadyRunningException>(() => LocalServices.Start(options));

        // A content file dated an hour ahead makes the next start count as newer. It is still
        // turned away while Ada is in a room.
        File.SetLastWriteTimeUtc(Path.Join(options.ContentFolder, "facts.txt"), DateTime.UtcNow.AddHours(1));
        ada.Do(room => room.CreateRoom(""));
        await players.Until(() => ada.Model.IsRoomCreated);
        await Assert.ThrowsAsync<AlreadyRunningException>(() => LocalServices.Start(options));

        // Once her room is left, the same call to Start succeeds, though her device hasn't been
        // disposed.
        ada.Do(room => room.LeaveForNow());
        await players.Until(() => !ada.Model.IsRoomCreated);
        await using var newer = await LocalServices.Start(options);
        // Brings up any exception thrown while the old services ended.
        await end;
    }
}
