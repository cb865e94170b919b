/*
 * Starts five bonus games on one device and reads the reports they send. The backend's models get
 * a transport whose HTTP handler is the nested Services class, which picks the "bonus_presented"
 * requests out of the traffic and keeps a short line about each. The test compares these lines, in
 * the order of the starts, with the expected names.
 */
using Newtonsoft.Json.Linq;
using Quillory.Backend;
using Quillory.Bonuses;
using Quillory.Data;
using Quillory.DevTools;
using Quillory.Tests.Backend;

namespace Quillory.Tests.Bonuses;

/// <summary>Reports are made by the names of an event's parameters, and each bonus game has its own.</summary>
public sealed class BonusEventsTests
{
    [Fact]
    public void Each_bonus_game_is_presented_with_its_parameters()
    {
        using var device = new TestDevice();
        using var running = device.Scene.Enter();
        using var services = new Services();
        // The backend has to be in the scene and initialised before the bonus models are added and
        // started, as their reports go out through it.
        BackendModels.AddTo(device.Scene, new HttpTransport(services, onTheSpot: true), new BackendSettings(), new TestFacts());
        device.Scene.Get<FirebaseModel>().Init(_ => { }, (_, _) => { });
        var game = new SampleGame(device.Scene).Data;
        // The pitfall takes its question from a category of this name, so the sample game needs
        // one with a question in it.
        game.Categories.Add(new CategoryData { Id = 100, Category = "PITFALL" });
        game.UnansweredQuestions!["PITFALL"] = [new QuestionData { QuestionMasterID = 900, AgeID = "1,2,3", CorrectAnswer = "A" }];
        BonusModels.AddTo(device.Scene);
        device.Scene.AdvanceBy(0.5);

        Present<PointsGrabModel>(new PointsGrabConfig { CoinsCount = 1 });
        Present<PitfallModel>(new PitfallConfig { Timer = 5 });
        Present<QuizBombModel>(new QuizBombConfig { Rewards = ["assists_1"] });
        Present<SpinWheelModel>(new SpinWheelConfig { Options = ["assists_1", "lose"] });
        Present<BonusJackpotModel>(new BonusJackpotConfig { Symbols = [new() { Id = "star", Reward = 10 }], SymbolWinProbabilities = [new() { Id = "star", Probability = 100 }] });
        // Gives the reports time to reach the handler before they are compared.
        device.Scene.AdvanceBy(0.5);

        Assert.Equal(
            ["GrabBucks meta_a_empty metaB", "Pitfall meta metaB", "QuizBomb meta_a_empty metaB", "SpinWheel meta_a_empty metaB", "Jackpot meta_a_empty meta_b_empty"],
            services.Presented);

        // Starts the game as host for player 1, the same for all five.
        void Present<T>(BonusConfigBase config) where T : class, IBonusModel => device.Scene.Get<T>().InitBonus(config, true, 1);
    }

    private sealed class Services : HttpMessageHandler
    {
        public List<string> Presented { get; } = [];

        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            var body = request.Content is null ? "" : await request.Content.ReadAsStringAsync(cancellationToken);
            if (body.Contains("bonus_presented", StringComparison.Ordinal))
            {
                // Parameters are read by position: the value of the third is the game's reported
                // name, followed by the names of the fourth and fifth. A change in their order
                // therefore fails the test as well.
                var parameters = JObject.Parse(body)["Parameters"]!;
                Presented.Add($"{parameters[2]!["Value"]} {parameters[3]!["Name"]} {parameters[4]!["Name"]}");
            }
            // One answer serves all requests, so it holds the fields for different callers
            // together.
            return TestBackend.Json("""{"IsAvailable":true,"AppId":"a","ProjectId":"p"}""");
        }
    }
}
