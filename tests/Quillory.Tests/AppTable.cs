using System.Diagnostics;
using Quillory.Backend;
using Quillory.Data;
using Quillory.Data.Rooms;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Home;
using Quillory.Online;
using Quillory.Play;
using Quillory.Questions;
using Quillory.Remote;
using Quillory.Services;
using Quillory.Setup;
using Quillory.Shell;
using Quillory.Tests.Files;

namespace Quillory.Tests;

/// <summary>The whole app on one or more devices, with its real services and questions. Their frames run in turn.</summary>
internal sealed class AppTable : IAsyncDisposable
{
    /// <summary>Times faster than real time, at most, where answers come over a network.</summary>
    private const double FastestInHouse = 12;

    private readonly TemporaryFolder folder;
    private readonly RoomService rooms = new();
    private readonly Stopwatch running = Stopwatch.StartNew();
    private readonly bool isInHouse;
    private double time;
    private readonly LocalServices services;

    private AppTable(TemporaryFolder folder, LocalServices services, int devices, int seed, bool isInHouse)
    {
        (this.folder, this.services, this.isInHouse) = (folder, services, isInHouse);
        Seats = [.. Enumerable.Range(0, devices).Select(place => NewSeat(seed + place))];
    }

    private AppSeat NewSeat(int seed)
    {
        LocalRoomConnection? room = null;
        return new AppSeat(this, new TestDevice(
            seed: seed,
            rooms: (scene, facts) => isInHouse
                ? new NetworkRoomConnection(scene, OnlineSettings.For(services.Settings), facts.UniqueId, RoomKey.Of(scene.Get<DataFolder>()))
                : room = new LocalRoomConnection(scene, rooms, facts.UniqueId),
            network: () => new HttpTransport(new ServiceLine(services.Settings), onTheSpot: true),
            backend: new BackendSettings { PROD_HOST = services.Settings.Backend, HostedServices = services.Settings.Hosted }),
            () => room!);
    }

    public IReadOnlyList<AppSeat> Seats { get; }

    /// <summary>What the devices have reported.</summary>
    public string Events => File.ReadAllText(Path.Join(folder.Path, "events.log"));

    /// <summary>Seconds.</summary>
    public double Frame { get; init; } = 1 / 60.0;

    /// <param name="seed">Of the devices' chance.</param>
    /// <param name="isInHouse">Other computers play along, over the network.</param>
    public static async Task<AppTable> Start(int devices = 1, int seed = 1, double frame = 1 / 60.0, bool isInHouse = false)
    {
        var folder = new TemporaryFolder();
        var services = await LocalServices.Start(new() { DataFolder = folder.Path, ContentFolder = Path.Join(Assets.FindFolder(), "../content"), Port = 0, PagesPort = 0, HousePort = isInHouse ? 0 : null });
        return new AppTable(folder, services, devices, seed, isInHouse) { Frame = frame };
    }

    /// <summary>The game of <see cref="GatherInLobby"/> has begun, and the first side chooses its category.</summary>
    /// <param name="prepare">What is to be known before the game is set up: <c>table => table.Host.HasBonuses = true</c>.</param>
    public static async Task<AppTable> AtFirstTurn(int devices = 1, Action<AppTable>? prepare = null)
    {
        var table = await Start(devices);
        prepare?.Invoke(table);
        table.GatherInLobby();
        table.Host.Tap("Button Play");
        table.WaitForAll<SelectQuestionView>(25);
        return table;
    }

    /// <summary>The first one, which sets up the game.</summary>
    public AppSeat Host => Seats[0];

    public IReadOnlyList<AppSeat> Guests => [.. Seats.Skip(1)];

    /// <summary>Up to the lobby.</summary>
    /// <remarks>Ada and Ben play, and more of their friends where there are more sides or devices. Each guest has the side of its place, the host has the others.</remarks>
    public void GatherInLobby(int sides = 2)
    {
        foreach (var seat in Seats)
            seat.Register();
        Host.SetUpGame([.. new[] { ("Ada", "Adult", "Pasko"), ("Ben", "Junior", "Fennick"), ("Cleo", "Teen", "Lunor"), ("Dora", "Adult", "Tamsk"), ("Emil", "Adult", "Mirelda"), ("Finn", "Junior", "Brastow") }.Take(Math.Max(sides, Seats.Count))]);
        foreach (var (guest, side) in Guests.Zip(Host.Game.Players.Skip(1)))
            guest.Join(Host, side.Name);
        Advance(3);
    }

    public void WaitForAll<T>(double atMost = 12) where T : UIView => Until(() => Seats.All(seat => seat.Get<T>().InputActive), atMost, typeof(T).Name);

    public string NameOf(AppSeat seat) => seat == Host ? "The host" : $"Guest {Seats.Index().First(other => other.Item == seat).Index}";

    public void Advance(double seconds)
    {
        for (; seconds > 1e-9; seconds -= Frame)
        {
            foreach (var seat in Seats)
                seat.Scene.Advance(Frame);
            time += Frame;
            while (isInHouse && time > running.Elapsed.TotalSeconds * FastestInHouse)
                Thread.Sleep(1);
        }
    }

    public void Until(Func<bool> condition, double atMost, string what)
    {
        // The network takes its own time.
        if (isInHouse)
            atMost *= FastestInHouse;
        for (; !condition(); atMost -= Frame)
        {
            Assert.True(atMost > 0, $"{what} did not come in time.");
            Advance(Frame);
        }
    }

    public async ValueTask DisposeAsync()
    {
        foreach (var seat in Seats)
            seat.Device.Dispose();
        await services.DisposeAsync();
        folder.Dispose();
    }
}

/// <summary>One device, with what a player does there.</summary>
/// <param name="link">To the room service.</param>
internal sealed class AppSeat(AppTable table, TestDevice device, Func<LocalRoomConnection> link)
{
    private int pictures;

    public TestDevice Device => device;
    public Scene Scene => device.Scene;

    /// <summary>Pictures of each screen that is waited for are named so.</summary>
    public string? Album { get; set; }

    /// <summary>The games set up here have bonus games.</summary>
    public bool HasBonuses { get; set; }

    /// <summary>The games set up here are played for points.</summary>
    public bool IsForPoints { get; set; }

    /// <summary>The games set up here are played by teams of two.</summary>
    public bool IsForTeams { get; set; }

    public T Get<T>() where T : class => Scene.Get<T>();
    public GameData Game => Get<GameModel>().GameData!;

    public void Do(Action action) => device.Do(action);

    public LocalRoomConnection Link => link();

    /// <summary>Breaks the connection to the room service. The app connects again by itself.</summary>
    public void LoseRoom() => Do(() => Link.Drop());

    /// <summary>Up to the end of the splash.</summary>
    public void Open()
    {
        GameScene.Open(Scene);
        Do(Get<SplashView>().OnVideoEnds);
    }

    public void WaitFor<T>(double atMost = 12) where T : UIView => WaitFor(Get<T>(), atMost);

    private void WaitFor(UIView screen, double atMost = 12)
    {
        var name = screen.GetType().Name;
        table.Until(() => screen.InputActive, atMost, name);
        table.Advance(1);
        if (Album is not null)
            device.SavePicture($"{Album}-{++pictures:00}-{name}");
    }

    public bool Sees(string name) => device.Sees(name);

    public void Tap(params string[] names)
    {
        foreach (var name in names)
        {
            table.Until(() => Sees(name), atMost: 6, name);
            device.Tap(name);
            table.Advance(0.6);
        }
    }

    public static void FillIn(RegisterGameView form, string email = "ada@example.org")
    {
        foreach (var (field, value) in form.FindBelow<TextField>().Zip(["Ada", "Lovelace", email, email]))
            field.Value = value;
        form.FindBelow<Dropdown>().First().Value = 1;
        form.FindBelow<CheckBox>().Last().IsOn = true;
    }

    /// <summary>From the splash through the registration to the home.</summary>
    /// <param name="region">Whose language the app speaks from now on.</param>
    public void Register(string region = "UK")
    {
        Open();
        WaitFor<RegisterGameView>();
        Do(() => Get<SettingsModel>().SetAppLanguage(region));
        FillIn(Get<RegisterGameView>());
        Tap("Account.Complete");
        WaitFor<HomeRegisteredView>();
        // Nobody here needs the game explained.
        Do(() => GameSetupController.Instance.StoreFirstGameAnnouncement());
    }

    /// <summary>Up to the end of the film that opens the setup.</summary>
    public void WaitForSetup()
    {
        WaitFor<NewGameSetupView>();
        table.Until(() => !Sees("SetupVideo"), atMost: 12, "The end of the setup video");
    }

    /// <summary>From the home to the lobby of a game, in which nothing comes before the questions.</summary>
    public void SetUpGame(params (string Name, string Age, string Genius)[] players)
    {
        Tap("Home.NewGame");
        WaitForSetup();
        Do(() =>
        {
            Get<GameSetupModel>().SetBonuses(HasBonuses);
            // They play in the order in which they are named here.
            Get<GameModel>().BypassShufflingOfPlayersOption = true;
        });
        Tap(IsForPoints ? TooltipConstants.POINTS_GAME : TooltipConstants.STANDARD_GAME, "Button Next", IsForTeams ? "Setup.Teams" : "Setup.Individuals");
        Tap("Button Next", "Button Next", "Button Next");
        UIView sides = IsForTeams ? Get<SelectTeamsView>() : Get<SelectPlayersView>();
        WaitFor(sides);
        foreach (var (name, age, _) in players)
            if (IsForTeams)
                AddTeam(name, age);
            else
                AddPlayer(name, age, sides);
        foreach (var (genius, player) in sides.FindBelow<Node>().Where(node => node is { Name: "Genius", CatchesTaps: true, IsShownInScene: true }).ToList().Zip(players))
        {
            // More than four cards don't fit beside each other.
            Do(() => sides.FindBelow<CardRow>().Single().ScrollTo(genius));
            table.Advance(0.5);
            device.Tap(genius);
            table.Advance(1);
            Tap(player.Genius);
        }
        Tap("Button Next");
        WaitFor<SelectCategoriesView>();
        Tap("RandomSelection", "Button Next");
        WaitFor<PlayGameView>();
    }

    private void AddPlayer(string name, string age, UIView back)
    {
        Tap(Constants.ADD_NEW_PLAYER);
        WaitFor<EditProfileView>();
        Do(() => Get<EditProfileView>().FindBelow<TextField>().First().Value = name);
        Tap(age, "Button Save");
        WaitFor(back);
    }

    private void AddTeam(string name, string age)
    {
        Tap(Constants.ADD_NEW_TEAM);
        var team = Get<EditTeamView>();
        WaitFor(team);
        string[] members = [$"{name} A", $"{name} B"];
        foreach (var member in members)
            AddPlayer(member, age, team);
        Do(() =>
        {
            team.FindBelow<TextField>().First().Value = name;
            foreach (var card in team.FindBelow<UIEditTeamPlayerCard>().Where(card => card.FindBelow<Text>().Any(text => members.Contains(text.Value))))
                card.ButtonSelectTapped();
        });
        Tap("Button Save");
        WaitFor<SelectTeamsView>();
    }

    /// <summary>Answers the question that comes now, and goes on from its result.</summary>
    /// <returns>Who was asked.</returns>
    public string AnswerQuestion(bool isRight)
    {
        WaitFor<QuestionView>(20);
        table.Advance(5);
        var (player, question) = (Game.CurrentPlayer.Name, Game.CurrentQuestion!);
        Tap(isRight ? question.CorrectAnswer! : question.CorrectAnswer == "A" ? "B" : "A");
        GoOn();
        return player;
    }

    /// <summary>From what an answer was worth.</summary>
    public void GoOn(double atMost = 12)
    {
        table.Until(() => Sees("Next"), atMost, "The way on");
        table.Advance(3);
        Tap("Next");
    }

    /// <summary>From the home into the host's lobby, to play for these sides. The code is typed as people do.</summary>
    public void Join(AppSeat host, params string[] sides) => Join(host.Get<PhotonModel>().Room, sides);

    public void Join(string code, params string[] sides)
    {
        Tap("Home.JoinGame");
        WaitFor<JoinGameOverlayView>();
        TypeCode(code);
        Tap("Online.Join");
        WaitFor<SelectRemotePlayerView>();
        Tap(sides);
        Tap("Button Continue");
        WaitFor<PlayGameView>();
    }

    public void TypeCode(AppSeat host) => TypeCode(host.Get<PhotonModel>().Room);

    private void TypeCode(string code) => Do(() => Get<JoinGameOverlayView>().FindBelow<TextField>().First().Value = $" {code.ToUpperInvariant()} ");
}
