/*
 * Tests rooms, voices, photos and the limits of the door between two sets of local services, hers
 * and his. Host and Guest each add a device to one side and wait until it is connected, while
 * NetworkPlayers.Until runs the frames of all devices until a condition holds. DoorTo finds her
 * door by showing it the right code; From and Knocks then come to that door from chosen loopback
 * addresses, so that one machine can play many. The devices are disposed before the services they
 * are connected to.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Net.WebSockets;
using Quillory.Data.Rooms;
using Quillory.Online;
using Quillory.Services;
using Quillory.Services.House;
using Quillory.Services.Rooms;
using Quillory.Tests.Robots;
using Quillory.Tests.Services;

namespace Quillory.Tests.Online;

/// <summary>Two computers, each with services of its own: a device knows only those of its own computer.</summary>
[Collection(nameof(House))]
public sealed class HouseTests : IAsyncLifetime
{
    /// <summary>
    /// Used for links and rooms that a test opens by hand, without a Player and the key from its
    /// folder.
    /// </summary>
    private static readonly string Key = new('k', 64);

    // What her door allows a stranger doesn't grow again, however long a test takes.
    private readonly TestServices hers = new() { IsOpenToHouse = true, Clock = new StandingClock() }, his = new() { IsOpenToHouse = true };
    private readonly NetworkPlayers players = new();

    private static CancellationToken Stopped => TestContext.Current.CancellationToken;

    public async ValueTask InitializeAsync()
    {
        await hers.InitializeAsync();
        await his.InitializeAsync();
    }

    public async ValueTask DisposeAsync()
    {
        players.Dispose();
        await hers.DisposeAsync();
        await his.DisposeAsync();
    }

    [Fact]
    public async Task A_device_on_another_computer_plays_along_and_comes_back()
    {
        var (ada, code) = await Host("Ada");
        var ben = await Guest("Ben");
        ben.Do(room => room.JoinRoom(code));
        await players.Until(() => ben.Model.IsRoomCreated);
        // Ben takes number 3 on his computer, and her model must learn the name that belongs to
        // it.
        ben.Do(room => room.SelectRemotePlayer.Send([3]));
        await players.Until(() => ada.Model.GetRemotePlayer(3) == "Ben");
        // The handler has to be there before Ada sends, or the seven could pass unheard.
        ben.Model.SendTurnTimerUpdatedEvent.Received += seconds => ben.Heard.Add($"{seconds}");
        ada.Do(room => room.SendTurnTimerUpdatedEvent.Send(7));
        await players.Until(() => ben.Heard.Contains("7"));

        // The photo lies on her computer; he asks his own for it.
        using var app = await hers.NewApp().SignUp();
        byte[] photo = [0xFF, 0xD8, 0xFF, 1, 2, 3];
        // The upload is packed, but the plain bytes must come back: her answer names the path, and
        // his client loads it from his own services.
        await app.Ask("users/addUserV2", new { firstName = "Ada", age_id = 3, profilePic = Packed(photo) });
        var path = (string)(await app.Ask("users/getChildListV2"))["childList"]![0]!["profilePic"]!;
        using var hisApp = his.NewApp();
        Assert.Equal(photo, await hisApp.Http.GetByteArrayAsync("storage/" + path, Stopped));
        Assert.Equal(HttpStatusCode.NotFound, (await hisApp.Http.GetAsync("storage/players/other.jpg", Stopped)).StatusCode);

        // Her computer is gone for a moment: he is out, finds the room made again, and still has his side.
        await hers.Restart();
        // Both must have noticed the loss first. Otherwise the waits for IsRoomCreated further
        // down could be met by the old room.
        await players.Until(() => !ada.Model.IsRoomCreated && !ben.Model.IsRoomCreated);
        foreach (var player in players.All)
            player.Do(room => room.Connect(""));
        await players.Until(() => ada.Model.IsConnected && ben.Model.IsConnected);
        // She passes the old code instead of an empty name, so the room comes back where Ben looks
        // for it.
        ada.Do(room => room.CreateRoom(code));
        await players.Until(() => ada.Model.IsRoomCreated);
        ben.Do(room => room.JoinRoom(code));
        await players.Until(() => ben.Model.IsRoomCreated);

        // Whoever leaves is free for a game of his own.
        ben.Do(room => room.LeaveRoom());
        // Comparing with true also lets a missing list of players pass.
        await players.Until(() => ben.Model.IsConnected && ada.Model.OnlinePlayers?.Contains("Ben") != true);
        ben.Do(room => room.CreateRoom(""));
        await players.Until(() => ben.Model.IsRoomCreated);
        Assert.True(ben.Model.IsHost);
    }

    [Fact]
    public async Task A_voice_crosses_the_house()
    {
        var (ada, code) = await Host("Ada");
        var ben = await Guest("Ben");
        ben.Do(room => room.JoinRoom(code));
        await players.Until(() => ben.Model.IsRoomCreated);
        var joined = 0;
        foreach (var client in players.All.Select(player => player.Scene.Get<RoomClient>()))
        {
            client.OnVoiceJoined += () => joined++;
            client.JoinVoice();
        }
        // Nobody speaks before both have joined, as a packet sent earlier might find no listener.
        await players.Until(() => joined == 2);
        ben.Scene.Get<RoomClient>().OnVoice += (_, packet) => ben.Heard.Add(string.Join(' ', packet));
        ada.Scene.Get<RoomClient>().SendVoice([1, 2, 255]);
        await players.Until(() => ben.Heard.Contains("1 2 255"));
    }

    [Fact]
    public async Task A_code_that_nobody_has_is_answered_soon_even_when_a_stranger_says_that_he_has_it()
    {
        await Host("Ada");
        var ben = await Guest("Ben");
        // Listens but never accepts, so whoever tries this port gets a connection at most, and no
        // word.
        using var stranger = new TcpListener(IPAddress.Any, 0);
        stranger.Start();
        using var liar = new Neighbours(RoomsWith("eu_other"), TimeProvider.System);
        liar.Begin(((IPEndPoint)stranger.LocalEndpoint).Port);
        var watch = Stopwatch.StartNew();
        ben.Do(room => room.JoinRoom("eu_zzzzz"));
        // Player writes the code of a failed join into Heard, so the first entry is the answer to
        // this attempt.
        await players.Until(() => ben.Heard.Count > 0);
        Assert.Equal([$"{RoomCodes.NoSuchRoom}"], ben.Heard);
        // Four, when the machine has nothing else to do.
        Assert.InRange(watch.Elapsed.TotalSeconds, 0, 8);
    }

    [Fact]
    public async Task The_door_leads_to_rooms_and_photos_alone()
    {
        var (_, code) = await Host("Ada");
        var door = await DoorTo(code);
        using var browser = From("127.0.0.2", door);
        // Eight paths with two methods make sixteen requests, far fewer than the hundred that one
        // address is granted in another test. The last path hides a slash in its encoded form.
        foreach (var path in new[] { "", "api/users/register", "api/users/getChildListV2", "hosted/status", "storage/categories/facts.png", "support", "pictures/", "pictures/..%2Fquillory.db" })
            foreach (var method in new[] { HttpMethod.Get, HttpMethod.Post })
            {
                var refusal = await browser.SendAsync(new HttpRequestMessage(method, path), Stopped);
                Assert.Contains(refusal.StatusCode, new[] { HttpStatusCode.NotFound, HttpStatusCode.MethodNotAllowed });
                // A refusal also ends the connection, so a refused caller doesn't keep a place at
                // the door.
                Assert.True(refusal.Headers.ConnectionClose);
            }
        // The rest of her services isn't even there for other computers.
        using var socket = new TcpClient();
        await Assert.ThrowsAsync<SocketException>(async () => await socket.ConnectAsync(IPAddress.Parse("127.0.0.2"), hers.Settings.Port, Stopped));

    }

    [Fact]
    public async Task Whoever_tries_codes_is_stopped_soon_and_keeps_those_out_who_have_shown_none()
    {
        var (_, code) = await Host("Ada");
        // DoorTo opens a link with the right code, so the door has already been shown it from here
        // before the crowd comes.
        var door = await DoorTo(code);
        // Somebody with many addresses.
        var answers = await Task.WhenAll(Enumerable.Range(0, 100).Select(attempt => Knocks($"127.0.0.{2 + attempt % 5}", door)));
        Assert.InRange(answers.Count(isHeard => isHeard), 1, 50);

        // From where the code was shown, the right one still opens; and of others there aren't many to try.
        (await HouseLink.Open(door, code, "Ben", Key, Stopped))!.Dispose();
        // Twenty wrong codes, eu_00000 to eu_00019, all give null.
        Assert.All(await Task.WhenAll(Enumerable.Range(0, 20).Select(attempt => HouseLink.Open(door, $"eu_{attempt:00000}", "Mallory", Key, Stopped))), Assert.Null);
        // After those tries even the right code gets null, though it opened the door for Ben a
        // moment ago.
        Assert.Null(await HouseLink.Open(door, code, "Mallory", Key, Stopped));
    }

    [Fact]
    public async Task An_address_has_only_so_many_calls()
    {
        var (_, code) = await Host("Ada");
        var door = await DoorTo(code);
        using var browser = From("127.0.0.2", door);
        // These hundred calls need an answer of any status, as an exception would fail the test.
        // Refusals close the connection, so each call makes a new one, and the next after them no
        // longer gets through.
        for (var call = 0; call < 100; call++)
            await browser.GetAsync("", Stopped);
        await Assert.ThrowsAsync<HttpRequestException>(() => browser.GetAsync("", Stopped));
    }

    [Fact]
    public async Task A_neighbour_who_holds_the_door_keeps_nobody_out_and_no_services_from_ending()
    {
        var (_, code) = await Host("Ada");
        // Only the port is kept. The crowd binds to addresses of the form 127.0.0.x and has to
        // reach the door over loopback.
        var door = new IPEndPoint(IPAddress.Loopback, (await DoorTo(code)).Port);
        var silent = new List<TcpClient>();
        try
        {
            await Crowd(400);
            using var ben = (await HouseLink.Open(door, code, "Ben", Key, Stopped))!;
            await ben.Send(new JoinRoom(code, AsMember: false));
            Assert.IsType<JoinedRoom>(await ben.Receive());
            // He has shown the code: what he loads now isn't cut off, however many come after him.
            using var photo = new TcpClient();
            await photo.ConnectAsync(door, Stopped);
            await Crowd(150);
            // The photo's connection was opened before the second crowd and has sent nothing so
            // far. The handshake succeeds only if it wasn't dropped to make way for the newcomers.
            await using var line = new SslStream(photo.GetStream(), leaveInnerStreamOpen: false, (_, _, _, _) => true);
            await line.AuthenticateAsClientAsync("neighbour");
            // Newer services wait five seconds for these to make way.
            await hers.Restart().WaitAsync(TimeSpan.FromSeconds(5), Stopped);
        }
        finally
        {
            silent.ForEach(client => client.Dispose());
        }

        async Task Crowd(int size)
        {
            for (var i = 0; i < size; i++)
            {
                // Binding to port 0 fixes the source address and leaves the port to the system.
                silent.Add(new TcpClient(new IPEndPoint(IPAddress.Parse($"127.0.0.{2 + i % 8}"), 0)));
                await silent[^1].ConnectAsync(door, Stopped);
            }
        }
    }

    [Fact]
    public async Task Whoever_is_refused_on_another_computer_holds_no_link_to_it()
    {
        var (_, code) = await Host("Ada");
        using var neighbours = new Neighbours(new RoomService(), TimeProvider.System);
        neighbours.Begin(0);
        // The way gets an empty RoomService of its own, so the code is unknown on this side and
        // has to be sought through the house.
        var house = new HouseRooms(his.Options, neighbours);
        var answer = new TaskCompletionSource<RoomNotice>();
        // TrySetResult keeps the first notice; a later one changes nothing and doesn't throw.
        var way = new RoomWay(new RoomService(), house, "Ada", Key, notice => Task.FromResult(answer.TrySetResult(notice)), () => { });
        // This caller has the host's name, Ada, but another key, and so her room answers
        // NotAllowed.
        await way.Take(new JoinRoom(code, AsMember: false), Stopped);
        Assert.Equal(RoomCodes.NotAllowed, Assert.IsType<RefusedRoom>(await answer.Task.WaitAsync(Stopped)).Code);
        // By the time the refusal is told, the link must be gone already; nothing is awaited in
        // between.
        Assert.True(house.IsEmpty);
        way.End();
    }

    [Fact]
    public async Task A_computer_with_another_version_says_so()
    {
        // A data folder of its own lets these services run beside his, from which they otherwise
        // differ only in the version.
        await using var newer = await LocalServices.Start(his.Options with { DataFolder = his.DataFolder + "-newer", Version = RoomProtocol.Version + 1 });
        var ada = players.Add("Ada", newer.Settings);
        await players.Until(() => ada.Model.IsConnected);
        ada.Do(room => room.CreateRoom(""));
        await players.Until(() => ada.Model.IsRoomCreated);
        var ben = await Guest("Ben");
        ben.Do(room => room.JoinRoom(ada.Model.Room));
        await players.Until(() => ben.Heard.Count > 0);
        // The room is found, so the answer must name the version and not say that there is no such
        // room.
        Assert.Equal([$"{RoomCodes.OtherVersion}"], ben.Heard);
    }

    [Fact]
    public void Whatever_comes_over_the_network_is_read_or_left()
    {
        var answer = new Announcement("me", 7444);
        Assert.Equal(answer, Announcement.Read(answer.Write()));
        Assert.Equal(Announcement.Question, Announcement.Read(Announcement.Question.Write()));
        var endless = Announcement.Question.Write();
        // One changed byte is enough to make the question unreadable, and Read must answer null
        // instead of throwing.
        endless[5] = 33;
        Assert.Null(Announcement.Read(endless));
        // A fixed seed gives the same damage on each run, so a failure can be repeated.
        var random = new Random(1);
        for (var i = 0; i < 20_000; i++)
        {
            // Written anew in each round, so that damage doesn't pile up. One to four hits follow,
            // which may fall on the same byte.
            var damaged = answer.Write();
            for (var hits = random.Next(1, 5); hits > 0; hits--)
                damaged[random.Next(damaged.Length)] = (byte)random.Next(256);
            // The length runs from nothing to the whole message, as the upper bound of Next is
            // exclusive. The result isn't looked at: only an exception fails the test.
            Announcement.Read(damaged.AsSpan(0, random.Next(damaged.Length + 1)));
        }
    }

    private async Task<(NetworkPlayers.Player, string Code)> Host(string name)
    {
        var player = players.Add(name, hers.Settings);
        await players.Until(() => player.Model.IsConnected);
        // With an empty name the room gets a code by itself, which is read from the model once the
        // room is there.
        player.Do(room => room.CreateRoom(""));
        await players.Until(() => player.Model.IsRoomCreated);
        return (player, player.Model.Room);
    }

    private async Task<NetworkPlayers.Player> Guest(string name)
    {
        var player = players.Add(name, his.Settings);
        await players.Until(() => player.Model.IsConnected);
        return player;
    }

    private static async Task<IPEndPoint> DoorTo(string code)
    {
        using var neighbours = new Neighbours(new RoomService(), TimeProvider.System);
        neighbours.Begin(0);
        // Other computers may answer too, so a door counts only if the code opens it. The link is
        // closed again and just the address is handed out.
        await foreach (var door in neighbours.Find(Stopped))
            if (door.AddressFamily == AddressFamily.InterNetwork && await HouseLink.Open(door, code, "Somebody", Key, Stopped) is { } link)
            {
                link.Dispose();
                return door;
            }
        throw new InvalidOperationException("Nobody has the room.");
    }

    /// <summary>
    /// Sends from the given loopback address and accepts any certificate. The URI names the door as
    /// it was found, but the connection goes to loopback with the door's port, because a 127.0.0.x
    /// source belongs there.
    /// </summary>
    private static HttpClient From(string address, IPEndPoint door) => new(new SocketsHttpHandler
    {
        SslOptions = { RemoteCertificateValidationCallback = (_, _, _, _) => true },
        ConnectCallback = async (_, stop) =>
        {
            var client = new TcpClient(new IPEndPoint(IPAddress.Parse(address), 0));
            await client.ConnectAsync(IPAddress.Loopback, door.Port, stop);
            return client.GetStream();
        },
    }) { BaseAddress = new Uri($"https://{door}/") };

    /// <returns>False when the door doesn't listen.</returns>
    private static async Task<bool> Knocks(string address, IPEndPoint door)
    {
        using var client = From(address, door);
        using var line = new ClientWebSocket();
        try
        {
            // Handing over the client makes the WebSocket use its handler, and with it the chosen
            // source address and the certificate check.
            await line.ConnectAsync(new Uri($"wss://{door}{HouseDoor.Rooms}"), client, Stopped);
            return true;
        }
        catch (WebSocketException)
        {
            return false;
        }
    }

    private static RoomService RoomsWith(string name)
    {
        var rooms = new RoomService();
        // Makes the room directly in the service, without a device or network; its notices are
        // dropped.
        rooms.Connect("Somebody", Key, _ => { }).Take(new CreateRoom(name, new Dictionary<string, RoomValue>()));
        return rooms;
    }

    private static string Packed(byte[] photo)
    {
        using var packed = new MemoryStream();
        // The inner using must end before the bytes are taken, because gzip writes its last part
        // on disposal. ToArray still works on the stream closed by it.
        using (var gzip = new System.IO.Compression.GZipStream(packed, System.IO.Compression.CompressionMode.Compress))
            gzip.Write(photo);
        return Convert.ToBase64String(packed.ToArray());
    }

    private sealed class StandingClock : TimeProvider
    {
        /// <summary>
        /// Times measured by timestamps stand still at zero, while the wall clock and timers of
        /// TimeProvider go on as usual.
        /// </summary>
        public override long GetTimestamp() => 0;
    }
}
