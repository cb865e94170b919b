/*
 * Runs the app's scene on a test device, with a local room service and an account that answers
 * requests from the lists Players and Teams. The constructor enters the scene, adds the models and
 * begins a setup; then Show puts views on the screen, and Tap, Wait and Sees work on what is
 * visible there. The lists are read at each request, so they have to be filled before a page asks
 * for them.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Data.Rooms;
using Quillory.DevTools;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Online;
using Quillory.Setup;
using Quillory.Shell;
using Quillory.Tests.Backend;

namespace Quillory.Tests.Setup;

/// <summary>A device on which a game is being set up.</summary>
internal sealed class SetupTable : IDisposable
{
    private readonly TestDevice device;
    private readonly IDisposable running;

    /// <param name="services">Answers what the app asks of the backend; without them an account with these players and teams does.</param>
    public SetupTable(bool isConnected = true, HttpMessageHandler? services = null, BackendSettings? backend = null)
    {
        // The account gets this table before the constructor is done. Its lists exist by then,
        // since property initialisers run before the constructor's body.
        device = new TestDevice(
            rooms: (scene, facts) => new LocalRoomConnection(scene, new RoomService(), facts.UniqueId),
            network: () => new HttpTransport(services ?? new Account(this), onTheSpot: true), backend: backend);
        running = device.Scene.Enter();
        GameScene.AddModels(device.Scene);
        // Ring options 2, 3 and 4 are set before the setup begins.
        SetupGames.Configure(device.Scene, 2, 3, 4);
        Model = device.Scene.Get<GameSetupModel>();
        Model.Init(_ => { }, (_, _) => { });
        device.Scene.Get<PlayersModel>().Init(_ => { }, (_, _) => { });
        Model.BeginGameSetup();
        // Without a connection the wizard cannot finish, so tests of that case pass false and
        // connect later.
        if (isConnected)
            Rooms.Connect("");
    }

    public GameSetupModel Model { get; }
    public PhotonModel Rooms => device.Scene.Get<PhotonModel>();
    public TestDevice Device => device;
    public SettingsStore Store => device.Scene.Get<SettingsStore>();

    /// <summary>What the account has saved, in the backend's order.</summary>
    public List<PlayerData> Players { get; } = [];
    public List<TeamInfoData> Teams { get; } = [];

    /// <summary>
    /// Goes by the last part of the path. Other requests succeed with an empty list, so players and
    /// teams have no results here.
    /// </summary>
    private sealed class Account(SetupTable table) : HttpMessageHandler
    {
        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken) =>
            Task.FromResult(TestBackend.Json(Serialization.SerializeObject(new { data = Path.GetFileName(request.RequestUri!.AbsolutePath) switch
            {
                "getChildListV2" => new { status = "success", childList = table.Players },
                "getTeamInfoV3" => new { status = "success", data = table.Teams },
                _ => (object)new { status = "success", data = Array.Empty<int>() },
            } })));
    }

    /// <summary>
    /// The first view is the one that opens; the others are those it may lead to. The overlay for
    /// popups is added too, and a second passes so that the page has opened when Show returns.
    /// </summary>
    public T Show<T>(T view, params UIView[] others) where T : UIView
    {
        var storyboard = device.Scene.Storyboard();
        storyboard.AddView(view);
        foreach (var other in others)
            storyboard.AddView(other);
        storyboard.AddView(new PopupOverlayView());
        storyboard.initialView = view;
        storyboard.Begin();
        Wait(1);
        return view;
    }

    public void Wait(double seconds) => device.Scene.AdvanceBy(seconds);

    /// <summary>Touches what has the name and can be seen, as a finger does: something above it gets the touch.</summary>
    /// <param name="place">Of several, from the left.</param>
    public void Tap(string name, int place = 0)
    {
        // ElementAt throws if too few such nodes are shown, so a tap also checks that its target
        // is there.
        device.Tap(Shown().Where(node => node.Name == name).ElementAt(place));
        Wait(0.5);
    }

    /// <summary>
    /// The whole text has to match, and hidden texts do not count.
    /// </summary>
    public bool Sees(string text) => All<Text>().Any(shown => shown.Value == text);
    public IEnumerable<T> All<T>() => Shown().OfType<T>();
    private IEnumerable<Node> Shown() => device.Scene.Root.FindBelow<Node>().Where(node => node.IsShownInScene);

    /// <summary>
    /// Leaves the scene before the device that owns it goes.
    /// </summary>
    public void Dispose()
    {
        running.Dispose();
        device.Dispose();
    }
}
