/*
 * Runs the lobby, the side choice and the leaderboard on several simulated devices that share one
 * connected Table, for tests to tap and look at. The constructor makes the whole journey: the host
 * sets up a game, shows its lobby and opens a room, then the guests join and are shown their first
 * screen. A Screen puts models and views into its device's scene, and its Answering handler
 * replies to the backend requests and logs them in the Screen's Requests. Tests move time on with
 * Advance and Until and dispose the table at the end.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.DevTools;
using Quillory.Engine.Scenes;
using Quillory.Online;
using Quillory.Play;
using Quillory.Remote;
using Quillory.Setup;
using Quillory.Shell;
using Quillory.Tests.Backend;
using Quillory.Tests.Online;

namespace Quillory.Tests.Play;

/// <summary>The lobby and the leaderboard on several devices, with everything that the app has behind them. The first device hosts.</summary>
internal sealed class LobbyTable : IDisposable
{
    private readonly Table table;

    /// <param name="beforeRoom">What happens on the host while it waits for its room.</param>
    /// <param name="mustChoose">The guests still have to take their sides.</param>
    public LobbyTable(int devices = 1, Func<string, string?>? backend = null, Action<Screen>? beforeRoom = null, bool mustChoose = false, bool hasMicrophones = false)
    {
        // Numbers start at 1, so three devices are called device 1, device 2 and device 3, and the
        // first is the Host.
        table = Table.Connected([.. Enumerable.Range(1, devices).Select(number => $"device {number}")]);
        foreach (var seat in table.Seats)
            seat.Microphone.IsThere = hasMicrophones;
        // One backend function serves all devices. It gets only the path, so it cannot tell which
        // device asked.
        Screens = [.. table.Seats.Select(seat => new Screen(seat, backend))];
        Host.Do(() =>
        {
            var setup = Host.Get<GameSetupModel>();
            (setup.GameSetupData.GameType, setup.GameSetupData.TargetedRings, setup.GameSetupData.PlayersType) = (Game.Type.Standard, 3, Players.Type.Individual);
            setup.GameSetupData.SelectedPlayers = GameTable.NewGame().Players;
            setup.CompletePlayersGameSetup();
            setup.CompleteCategoriesGameSetup(GameTable.NewGame().Categories);
        });
        Host.Show(Host.Lobby);
        // Runs with the lobby on show but before CreateRoom, so a handler that is attached here is
        // in place for what the opening of the room raises.
        beforeRoom?.Invoke(Host);
        Advance(0.25);
        Host.Do(() => Host.Get<PhotonController>().CreateRoom(""));
        Advance(1);
        // Each guest must be in the room, within 2 seconds, before the next one tries to join.
        foreach (var guest in Screens.Skip(1))
        {
            guest.Do(() => guest.Get<PhotonController>().JoinRoom(Host.Get<PhotonModel>().Room));
            Until(() => guest.Get<PhotonController>().IsRoomCreated, atMost: 2);
            // The game data comes from the room, so it can only be taken once the guest has
            // joined. With mustChoose this step is left out and the guest starts on the choice
            // screen.
            if (!mustChoose)
                guest.Do(() => guest.Get<GameController>().JoinNewGame(guest.Get<PhotonController>().GetGameDataFromRoom()!));
            guest.Show(mustChoose ? guest.Choice : guest.Lobby);
        }
        Advance(1);
    }

    public IReadOnlyList<Screen> Screens { get; }
    public Screen Host => Screens[0];

    public void Advance(double seconds) => table.Advance(seconds);
    public void Until(Func<bool> condition, double atMost) => table.AdvanceUntil(condition, atMost);
    public void Dispose() => table.Dispose();

    internal sealed class Screen
    {
        private readonly Seat seat;
        private readonly UISegue road;

        public Screen(Seat seat, Func<string, string?>? backend)
        {
            this.seat = seat;
            // Models and views are made inside the entered scene, which is left again when the
            // constructor ends. Scene reads the seat field, so that must be set first.
            using var running = Scene.Enter();
            // Requests exists already, because initialisers run before the constructor's body. The
            // handler writes to this same list.
            var answering = new Answering(backend, Requests);
            BackendModels.AddTo(Scene, new HttpTransport(answering, onTheSpot: true), new BackendSettings { PROD_HOST = "https://backend/api/", HostedServices = "https://backend/hosted/" }, Scene.Get<IDeviceFacts>());
            GameScene.AddModels(Scene);
            Scene.Get<GlobalConfigModel>().Replace(new GlobalConfig { TurnTimesConfig = new() { NormalTurnTimes = { ["3"] = 25 } } });
            Scene.Get<GameModel>().Init(_ => { }, (_, _) => { });
            Scene.Get<PlayersModel>().Init(_ => { }, (_, _) => { });

            var storyboard = Scene.Storyboard();
            Elsewhere = storyboard.AddView(new PlainView { Name = "Elsewhere" });
            Lobby = storyboard.AddView(new PlayGameView());
            Choice = storyboard.AddView(new SelectRemotePlayerView());
            Choice.SegueToPlayGameView.targetView = Lobby;
            Leaderboard = storyboard.AddView(new LeaderboardView());
            // Both ways onward end at Elsewhere, so a test knows that play has begun when
            // Elsewhere is visible.
            Lobby.SegueToSelectQuestionView.targetView = Leaderboard.SegueToSelectQuestionView.targetView = Elsewhere;
            storyboard.initialView = Elsewhere;
            storyboard.Begin();
            // Show uses this one segue for whichever view it is given.
            road = new UISegue(Elsewhere);
        }

        public void SavePicture(string name) => seat.Device.SavePicture(name);
        public TestMicrophone Microphone => seat.Microphone;
        public Scene Scene => seat.Device.Scene;
        public void CutConnection() => seat.Link.Drop(Quillory.Online.DisconnectCause.ClientTimeout);

        /// <summary>Stands for all other screens.</summary>
        public UIView Elsewhere { get; }

        public PlayGameView Lobby { get; }
        public SelectRemotePlayerView Choice { get; }
        public LeaderboardView Leaderboard { get; }

        /// <summary>The backend's paths with what was sent there.</summary>
        public List<string> Requests { get; } = [];

        /// <summary>
        /// Null until the device has a game; the exclamation mark only quiets the compiler, and
        /// Order would then throw.
        /// </summary>
        public GameData Game => Get<GameModel>().GameData!;
        public T Get<T>() where T : class => Scene.Get<T>();
        public bool IsLoading => Get<LoadingView>().IsVisible;
        public IEnumerable<string> Order => Game.Players.Select(player => player.Name);

        public void Do(Action action) => seat.Device.Do(action);

        public void Show(UIView view) => Do(() => road.Perform(view));

        public bool Sees(string name) => seat.Device.Sees(name);
        public void Tap(string name) => seat.Device.Tap(name);

        private sealed class PlainView : UIView;
    }

    private sealed class Answering(Func<string, string?>? backend, List<string> requests) : HttpMessageHandler
    {
        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            var path = request.RequestUri!.AbsolutePath;
            // An entry is the path, a space and the unescaped body, so tests can search for plain
            // text such as "gameId":77.
            requests.Add($"{path} {Uri.UnescapeDataString(request.Content is null ? "" : await request.Content.ReadAsStringAsync(cancellationToken))}");
            // Null from the function, or no function at all, means success with game id 77. A test
            // thus handles only the paths that it wants to fail.
            return TestBackend.Json(backend?.Invoke(path) ?? """{"data":{"status":"success","gameId":77,"sessionToken":"s","data":[],"askedQuestionslist":""}}""");
        }
    }
}
