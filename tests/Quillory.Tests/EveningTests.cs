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
using Quillory.Shell.Overlays;
using Quillory.Shell.Startup;
using Quillory.Shell.Views;
using Quillory.Shell.Widgets;
using Quillory.Tests.Files;

namespace Quillory.Tests;

/// <summary>A family's first evening, tapped through on the real app with its real services and questions.</summary>
public sealed class EveningTests : IAsyncLifetime
{
    private readonly TemporaryFolder folder = new();
    private LocalServices services = null!;
    private TestDevice device = null!;
    private int pictures;

    public async ValueTask InitializeAsync()
    {
        services = await LocalServices.Start(new() { DataFolder = folder.Path, ContentFolder = Path.Join(Assets.FindFolder(), "../content"), Port = 0, PagesPort = 0 });
        device = new TestDevice(
            rooms: (scene, facts) => new LocalRoomConnection(scene, new RoomService(), facts.UniqueId),
            network: () => new HttpTransport(new Line(services.Settings), onTheSpot: true),
            backend: new BackendSettings { PROD_HOST = services.Settings.Backend, HostedServices = services.Settings.Hosted });
    }

    public async ValueTask DisposeAsync()
    {
        device.Dispose();
        await services.DisposeAsync();
        folder.Dispose();
    }

    private T View<T>() where T : UIView => device.Scene.Get<T>();

    private void WaitFor<T>(double atMost = 12) where T : UIView
    {
        device.AdvanceUntil(() => View<T>().InputActive, atMost);
        device.Scene.AdvanceBy(1);
        device.SavePicture($"Evening-{++pictures:00}-{typeof(T).Name}");
    }

    private Node? Find(string name) => device.Scene.Root.FindBelow<Node>().LastOrDefault(node => node.Name == name && node.CatchesTaps && node.IsShownInScene);

    private void Tap(params string[] names)
    {
        foreach (var name in names)
        {
            device.AdvanceUntil(() => Find(name) is not null, atMost: 6);
            device.Tap(Find(name)!);
            device.Scene.AdvanceBy(0.6);
        }
    }

    [Fact]
    public void A_family_gets_from_the_splash_through_two_rounds()
    {
        GameScene.Open(device.Scene);
        using (device.Scene.Enter())
            View<SplashView>().OnVideoEnds();
        WaitFor<RegisterGameView>();
        var form = View<RegisterGameView>();
        foreach (var (field, value) in form.FindBelow<TextField>().Zip(["Ada", "Lovelace", "ada@example.org", "ada@example.org"]))
            field.Value = value;
        form.FindBelow<Dropdown>().First().Value = 1;
        form.FindBelow<CheckBox>().Last().IsOn = true;
        Tap("Account.Complete");
        WaitFor<HomeRegisteredView>();

        Tap("Home.NewGame");
        WaitFor<NewGameSetupView>();
        Tap("STANDARD GAME", "Button Next", "Setup.Individuals", "Button Next", "Button Next", "Button Next");
        WaitFor<SelectPlayersView>();
        foreach (var (name, age) in new[] { ("Ada", "Adult"), ("Ben", "Junior") })
        {
            Tap("ADD NEW PLAYER");
            WaitFor<EditProfileView>();
            using (device.Scene.Enter())
                View<EditProfileView>().FindBelow<TextField>().First().Value = name;
            Tap(age, "Button Save");
            WaitFor<SelectPlayersView>();
        }
        foreach (var (card, genius) in View<SelectPlayersView>().FindBelow<UIPlayerCardCell>().ToList().Zip(["Pasko", "Fennick"]))
        {
            device.Tap(card.FindBelow<Node>().First(node => node.Name == "Genius"));
            device.Scene.AdvanceBy(1);
            Tap(genius);
        }
        Tap("Button Next");
        WaitFor<SelectCategoriesView>();
        Tap("RandomSelection", "Button Next");
        WaitFor<PlayGameView>();
        device.Scene.AdvanceBy(3);
        Tap("Button Play");
        WaitFor<SelectQuestionView>(20);
        Assert.Equal(
            ["right Ada", "wrong Ada", "wrong Ben", "standings", "wrong Ada", "right Ben", "wrong Ben", "standings"],
            Play(true, false, false, false, true, false));

        // The app is closed in the middle of the game, and the next evening it goes on there.
        device.Restart();
        GameScene.Open(device.Scene);
        using (device.Scene.Enter())
            View<SplashView>().OnVideoEnds();
        WaitFor<SelectQuestionView>(20);
        Assert.Equal(["right Ada", "wrong Ada"], Play(true, false));
    }

    /// <summary>Answers one question after the other, and tells who did and when the standings came.</summary>
    private List<string> Play(params IEnumerable<bool> answers)
    {
        var log = new List<string>();
        foreach (var isRight in answers)
        {
            device.Scene.AdvanceBy(9);
            Tap(device.Scene.Get<GameModel>().GameData!.Categories[log.Count % 6].Category);
            WaitFor<QuestionIntroView>();
            WaitFor<QuestionView>(20);
            device.Scene.AdvanceBy(5);
            var game = device.Scene.Get<GameModel>().GameData!;
            log.Add((isRight ? "right " : "wrong ") + game.CurrentPlayer.Name);
            Tap(isRight ? game.CurrentQuestion!.CorrectAnswer : game.CurrentQuestion!.CorrectAnswer == "A" ? "B" : "A");
            device.AdvanceUntil(() => Find("Next") is not null, atMost: 12);
            device.Scene.AdvanceBy(3);
            Tap("Next");
            device.AdvanceUntil(() => View<SelectQuestionView>().InputActive || View<LeaderboardView>().InputActive, atMost: 12);
            if (!View<LeaderboardView>().InputActive)
                continue;
            log.Add("standings");
            device.Scene.AdvanceBy(4);
            Tap("Button Continue");
            WaitFor<SelectQuestionView>();
        }
        return log;
    }

    /// <summary>To the services, whose storage has another port than the shipped settings say.</summary>
    private sealed class Line(ServiceSettings settings) : DelegatingHandler(
        new SocketsHttpHandler { SslOptions = { RemoteCertificateValidationCallback = new PinnedCertificate(settings.CertificateFile).Validate } })
    {
        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            if (request.RequestUri!.AbsoluteUri is var address && address.StartsWith(Constants.STORAGE_HOST_BASE_URL, StringComparison.Ordinal))
                request.RequestUri = new Uri(settings.Storage + address[Constants.STORAGE_HOST_BASE_URL.Length..]);
            return base.SendAsync(request, cancellationToken);
        }
    }
}
