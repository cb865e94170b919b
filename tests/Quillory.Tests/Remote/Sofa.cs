/*
 * Puts several complete apps around one set of locally started services, for tests that need the
 * whole way from registration to a game. Start brings up the services on a temporary folder, Join
 * adds a device and registers its owner, and the App's Host and EnterCode lead on into a game.
 * Waiting and tapping both rest on Advance, which moves all the apps frame by frame in step. Rooms
 * run through one RoomService in the process, while other requests go over HTTP through Line.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Data.Rooms;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Home;
using Quillory.Home.Account;
using Quillory.Online.Rooms;
using Quillory.Play;
using Quillory.Questions;
using Quillory.Services;
using Quillory.Setup;
using Quillory.Shell.Startup;
using Quillory.Shell.Views;
using Quillory.Shell.Widgets;
using Quillory.Tests.Files;

namespace Quillory.Tests.Remote;

/// <summary>Several people around one table, each with the whole app, its real services and questions.</summary>
internal sealed class Sofa : IAsyncDisposable
{
    private const double Frame = 1 / 60.0;

    private readonly TemporaryFolder folder = new();
    private readonly RoomService rooms = new();
    private readonly List<App> apps = [];
    /// <summary>
    /// Filled by Start, which has to await the services and so cannot leave this to a constructor.
    /// </summary>
    private LocalServices services = null!;

    public static async Task<Sofa> Start()
    {
        var sofa = new Sofa();
        // Port 0 is the usual way to ask for any free port, so the addresses in use are read from
        // services.Settings afterwards.
        sofa.services = await LocalServices.Start(new() { DataFolder = sofa.folder.Path, ContentFolder = Path.Join(Assets.FindFolder(), "../content"), Port = 0, PagesPort = 0 });
        return sofa;
    }

    /// <summary>
    /// The devices go first because they use the services, and the folder goes last because the
    /// services keep their data in it.
    /// </summary>
    public async ValueTask DisposeAsync()
    {
        apps.ForEach(app => app.Device.Dispose());
        await services.DisposeAsync();
        folder.Dispose();
    }

    /// <summary>A new device, whose owner has an account and looks at the home.</summary>
    public App Join(string name)
    {
        var app = new App(this, name, new TestDevice(
            id: name,
            rooms: (scene, facts) => new LocalRoomConnection(scene, rooms, facts.UniqueId),
            network: () => new HttpTransport(new Line(services.Settings), onTheSpot: true),
            backend: new BackendSettings { PROD_HOST = services.Settings.Backend, HostedServices = services.Settings.Hosted }));
        // Has to come before the waiting below: Advance moves the apps in this list, and one
        // outside it would stand still until the wait failed.
        apps.Add(app);
        app.Open();
        app.WaitFor<RegisterGameView>();
        var form = app.Get<RegisterGameView>();
        // Zip pairs the fields with the values by their order in the form, two names and then the
        // address twice. The dropdown and the check box are found by position too, so a change to
        // the form's layout must be followed here.
        foreach (var (field, value) in form.FindBelow<TextField>().Zip([name, "Lovelace", "ada@example.org", "ada@example.org"]))
            field.Value = value;
        form.FindBelow<Dropdown>().First().Value = 1;
        form.FindBelow<CheckBox>().Last().IsOn = true;
        app.Tap("Account.Complete");
        app.WaitFor<HomeRegisteredView>();
        return app;
    }

    public void Advance(double seconds)
    {
        // Rounds up to whole frames: 0.6 seconds are 36 frames, and 0.01 still moves one. The
        // small tolerance absorbs the error of repeated subtraction, which could otherwise add a
        // frame.
        for (; seconds > 1e-9; seconds -= Frame)
            apps.ForEach(app => app.Device.Scene.Advance(Frame));
    }

    /// <summary>
    /// The limit counts scene time, not real time. A condition that already holds costs no frame,
    /// and a failure tells what each app shows at that moment.
    /// </summary>
    public void Until(Func<bool> condition, double atMost, string what)
    {
        for (; !condition(); atMost -= Frame)
        {
            Assert.True(atMost > 0, $"{what} did not come. " + string.Join("; ", apps.Select(app => $"{app.Name} sees {app.Sees}")));
            Advance(Frame);
        }
    }

    internal sealed class App(Sofa sofa, string name, TestDevice device)
    {
        /// <summary>
        /// Numbers the pictures of this app, so that their names sort in the order in which the
        /// views came, as in "Sofa-Ada-01-RegisterGameView".
        /// </summary>
        private int pictures;

        public string Name => name;
        public TestDevice Device => device;
        public GameData Game => Get<GameModel>().GameData!;
        public string Sees => string.Join(" and ", Get<UIStoryboard>().Views.Where(view => view.IsVisible).Select(view => view.GetType().Name));
        public T Get<T>() where T : class => device.Scene.Get<T>();

        /// <summary>
        /// Ends the opening clip by hand, so that no test has to sit through it.
        /// </summary>
        public void Open()
        {
            GameScene.Open(device.Scene);
            using (device.Scene.Enter())
                Get<SplashView>().OnVideoEnds();
        }

        /// <summary>
        /// Waits for the view to take input, not merely to be visible, and then a second more, so
        /// the picture shows it at rest.
        /// </summary>
        public void WaitFor<T>(double atMost = 12) where T : UIView
        {
            sofa.Until(() => Get<T>().InputActive, atMost, $"{typeof(T).Name} of {name}");
            sofa.Advance(1);
            device.SavePicture($"Sofa-{name}-{++pictures:00}-{typeof(T).Name}");
        }

        /// <summary>
        /// Several nodes may share a name. The last one in the tree that catches taps and is shown
        /// wins, and null means that there is none yet.
        /// </summary>
        public Node? Find(string target) => device.Scene.Root.FindBelow<Node>().LastOrDefault(node => node.Name == target && node.CatchesTaps && node.IsShownInScene);

        public void Tap(params string[] targets)
        {
            foreach (var target in targets)
            {
                // Each target is looked up when its turn comes, since the tap before it may have
                // brought it onto the screen.
                sofa.Until(() => Find(target) is not null, atMost: 6, $"{target} of {name}");
                device.Tap(Find(target)!);
                sofa.Advance(0.6);
            }
        }

        /// <summary>Sets a game up for these players, as far as the lobby. Nothing comes before its questions.</summary>
        /// <returns>The join code.</returns>
        public string Host(params string[] players)
        {
            Tap("Home.NewGame");
            WaitFor<NewGameSetupView>();
            using (device.Scene.Enter())
                Get<GameSetupModel>().SetBonuses(false);
            Tap("STANDARD GAME", "Button Next", "Setup.Individuals", "Button Next", "Button Next", "Button Next");
            WaitFor<SelectPlayersView>();
            foreach (var player in players)
            {
                Tap("ADD NEW PLAYER");
                WaitFor<EditProfileView>();
                using (device.Scene.Enter())
                    Get<EditProfileView>().FindBelow<TextField>().First().Value = player;
                Tap("Adult", "Button Save");
                WaitFor<SelectPlayersView>();
            }
            // ToList fixes the cards before the taps change the screen. There are three names to
            // hand out, so a fourth player would get none.
            foreach (var (card, genius) in Get<SelectPlayersView>().FindBelow<UIPlayerCardCell>().ToList().Zip(["Pasko", "Fennick", "Brastow"]))
            {
                // Taps the node within this card. Going by the name alone would find the last
                // "Genius" in the scene, whichever card is meant.
                device.Tap(card.FindBelow<Node>().First(node => node.Name == "Genius"));
                sofa.Advance(1);
                Tap(genius);
            }
            Tap("Button Next");
            WaitFor<SelectCategoriesView>();
            Tap("RandomSelection", "Button Next");
            WaitFor<PlayGameView>();
            sofa.Advance(2);
            return Get<Quillory.Online.PhotonModel>().Room;
        }

        /// <summary>Types the code, as people do.</summary>
        public void EnterCode(string code)
        {
            Tap("Home.JoinGame");
            WaitFor<Quillory.Remote.JoinGameOverlayView>();
            using (device.Scene.Enter())
                Get<Quillory.Remote.JoinGameOverlayView>().FindBelow<TextField>().First().Value = code;
            Tap("Online.Join");
        }
    }

    /// <summary>To the services, whose storage has another port than the shipped settings say.</summary>
    private sealed class Line(ServiceSettings settings) : DelegatingHandler(
        new SocketsHttpHandler { SslOptions = { RemoteCertificateValidationCallback = new PinnedCertificate(settings.CertificateFile).Validate } })
    {
        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            // Swaps the prefix and keeps the rest: the base address followed by "/x" becomes
            // settings.Storage followed by "/x". Requests to other addresses pass unchanged.
            if (request.RequestUri!.AbsoluteUri is var address && address.StartsWith(Constants.STORAGE_HOST_BASE_URL, StringComparison.Ordinal))
                request.RequestUri = new Uri(settings.Storage + address[Constants.STORAGE_HOST_BASE_URL.Length..]);
            return base.SendAsync(request, cancellationToken);
        }
    }
}
