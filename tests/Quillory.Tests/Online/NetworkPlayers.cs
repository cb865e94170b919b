/*
 * Gives tests devices without a screen that talk to real services. Add builds a Player with its
 * own scene, folder and model, which starts connecting at once. All players share one semaphore: a
 * platform's Wake releases it, and Until waits on it between frames. So a test acts through
 * Player.Do, then awaits Until for the effect.
 */
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Online;
using Quillory.Shell;
using Quillory.Tests.Content;
using Quillory.Tests.Files;
using Quillory.Tests.Play;

namespace Quillory.Tests.Online;

/// <summary>Devices with the real network between them and their services.</summary>
public sealed class NetworkPlayers : IDisposable
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(20);

    private readonly SemaphoreSlim news = new(0);
    private readonly List<Player> players = [];

    public sealed class Player : IDisposable
    {
        private readonly TemporaryFolder folder = new();

        public Player(string name, OnlineSettings settings, IPlatform platform)
        {
            // Another run in the same house must not have the same join codes.
            Scene = new Scene(platform, Random.Shared.Next(), new Log { FaultsAreThrown = true });
            // Building the model and connecting happen inside the entered scene, as do later
            // actions through Do.
            using var running = Scene.Enter();
            var data = new DataFolder(folder.Path);
            Scene.Add(new SettingsStore(data));
            Scene.Add(new Localisation(AssetsFolder.PathOf("languages")));
            Scene.Add<IAlerts>(new ShownAlerts());
            // The key comes from the player's own folder, so two players of the same name have
            // different keys.
            Model = OnlineModels.AddTo(Scene, new NetworkRoomConnection(Scene, settings, name, RoomKey.Of(data)), settings, name);
            Model.OnJoinedRoomFailedEvent += (code, _) => Heard.Add($"{code}");
            Model.Connect("");
        }

        public Scene Scene { get; }
        public PhotonModel Model { get; }
        public List<string> Heard { get; } = [];

        public void Do(Action<PhotonModel> action)
        {
            using (Scene.Enter())
                action(Model);
        }

        public void Dispose()
        {
            Scene.Dispose();
            folder.Dispose();
        }
    }

    private sealed class Waking(SemaphoreSlim news) : QuietPlatform, IPlatform
    {
        /// <summary>
        /// Releases are counted, so news that comes while no one is waiting isn't lost.
        /// </summary>
        void IPlatform.Wake() => news.Release();
    }

    public IReadOnlyList<Player> All => players;

    public void Dispose() => players.ForEach(player => player.Dispose());

    public Player Add(string name, ServiceSettings services) => Add(name, OnlineSettings.For(services));

    public Player Add(string name, OnlineSettings settings)
    {
        var player = new Player(name, settings, new Waking(news));
        players.Add(player);
        return player;
    }

    /// <summary>Runs a frame of every device whenever one of them has news.</summary>
    public async Task Until(Func<bool> condition)
    {
        while (true)
        {
            // Frames run before the condition is checked, so news that has already arrived takes
            // effect first.
            foreach (var player in players)
                player.Scene.Advance(1 / 60.0);
            if (condition())
                return;
            // The twenty seconds count for a single wait and begin again with each piece of news.
            Assert.True(await news.WaitAsync(Patience, TestContext.Current.CancellationToken), "Nothing more came.");
        }
    }
}
