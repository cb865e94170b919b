/*
 * Runs the app's own ApiModel and FirebaseModel against the services of the TestServices fixture,
 * so that both ends must agree on paths, members and types. The constructor builds a scene with
 * its settings in a temporary folder and adds the backend models to it; Dispose takes it down
 * again. The tests go through the calls in the order the app needs them, since later ones use ids
 * and tokens from earlier replies. The Ask helpers turn the callback style of the models into
 * plain return values by advancing the scene.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Tests.Backend;
using Quillory.Tests.Files;
using static Quillory.Backend.ApiModel;

namespace Quillory.Tests.Services;

/// <summary>The app's own clients speak to the real services.</summary>
public sealed class AppAndServicesTests : IClassFixture<TestServices>, IDisposable
{
    private readonly TemporaryFolder folder = new();
    private readonly Scene scene = new(log: new Log { FaultsAreThrown = true });
    private readonly IDisposable running;
    /// <summary>
    /// Its UniqueId is sent both at registration and at login, which must match for the account to
    /// open.
    /// </summary>
    private readonly TestFacts device = new();

    public AppAndServicesTests(TestServices services)
    {
        running = scene.Enter();
        scene.Add(new SettingsStore(scene.Add(new DataFolder(folder.Path))));
        // The services' certificate is checked against the file named in their settings, not by
        // the system's usual rules alone.
        var handler = new SocketsHttpHandler { SslOptions = { RemoteCertificateValidationCallback = new PinnedCertificate(services.Settings.CertificateFile).Validate } };
        BackendModels.AddTo(scene, new HttpTransport(handler, onTheSpot: true),
            new BackendSettings { PROD_HOST = services.Settings.Backend, HostedServices = services.Settings.Hosted }, device);
    }

    public void Dispose()
    {
        // The folder goes last, because the scene's DataFolder works in it until the scene is
        // disposed.
        running.Dispose();
        scene.Dispose();
        folder.Dispose();
    }

    [Fact]
    public void A_family_signs_up_plays_and_finds_its_results()
    {
        var api = scene.Get<ApiModel>();
        var regions = Ask<GeneralUserDataResponse>(api.GetGeneralUserData).ResponseData.Regions;
        var region = regions.Single(region => region.Language == "UK");
        Assert.NotEmpty(Ask<GetConfigRequest, GetConfigResponse>(api.GetGlobalConfig, new() { RegionId = region.Id }).GlobalConfig!.StandardGameConfig.RingOptions);

        var account = Ask<RegisterUserRequest, RegisterUserResponse>(api.RegisterUser, new() { FirstName = "Ada", DeviceToken = device.UniqueId, CountryId = $"{region.Id}" }).ResponseData!;
        Assert.Equal("", account.EmailAuth);
        // Comes before the calls for players, games and the catalogue, which belong to an account.
        Ask<LoginRequest, LoginResponse>(api.Login, new() { UserId = account.UserId, DeviceToken = device.UniqueId });

        foreach (var name in new[] { "Ada", "Ben" })
            Ask<AddPlayerRequest, AddPlayerResponse>(api.AddPlayer, new() { Id = account.UserId, FirstName = name, Age = "ADULT", AgeId = 3 });
        var players = Ask<GetPlayersRequest, GetPlayersResponse>(api.GetPlayers, new() { UserId = account.UserId }).ResponseData!.Players;
        // Ben, the second player added; the id arrives as text, while the record of the game takes
        // a number.
        var winner = int.Parse(players[1].PlayerId);

        var category = Ask<GetCatalogRequest, GetCatalogResponse>(api.GetCatalog, new() { UserId = account.UserId, Region = "UK" }).catalog!.Items[0].Data!;
        var game = Ask<AddGameRequest, AddGameResponse>(api.AddGame, new() { GameType = 1, GameMode = 1, UserList = ApiModel.GetPlayersList(players), CategoryList = [category.Id] });
        var bank = Ask<GetQuestionsRequest, GetQuestionsResponse>(api.GetQuestions, new() { GameId = game.GameId, CategoryId = $"{category.Id}" });
        Assert.Equal(4, bank.Questions.Count);
        // Only the winner's side is reported; his 6 right answers out of 8 are what the statistics
        // below are built from.
        Ask<SaveGameDetailsRequest, SaveGameDetailsResponse>(api.SaveGameDetails, new()
        {
            GameId = game.GameId,
            Winner = winner,
            Category = [new() { CategoryId = category.Id, Questions = $"{bank.Questions[0].QuestionMasterID}" }],
            Player = [new() { PlayerId = winner, QuestionPlayed = 8, Correct = 6 }],
        });

        var statistics = Ask<GetPlayerStatsRequest, GetPlayerStatsResponse>(api.GetPlayerStats, new() { Type = Constants.PLAYER }).PlayersStats;
        // Ben is expected first although Ada was added before him, with 6 / 8 = 75 percent.
        Assert.Equal(("Ben", 1, 75f), (statistics[0].UserName, statistics[0].Wins, statistics[0].CorrectAnswersRate));
        var golden = Ask<PlayGoldenQuestionRequest, PlayGoldenQuestionResponse>(api.PlayGoldenQuestion, new() { SessionToken = game.SessionToken }).goldenQuestion!;
        Assert.True(golden.Result && golden.GoldenQuestionData!.Answer4 is not null);
    }

    [Fact]
    public void The_hosted_services_know_who_signed_in_and_count_answers()
    {
        var api = scene.Get<ApiModel>();
        var account = Ask<RegisterUserRequest, RegisterUserResponse>(api.RegisterUser, new() { DeviceToken = device.UniqueId }).ResponseData!;
        Ask<LoginRequest, LoginResponse>(api.Login, new() { UserId = account.UserId, DeviceToken = device.UniqueId });
        var model = scene.Get<FirebaseModel>();
        model.Init(_ => { }, (_, _) => { });
        scene.AdvanceBy(0.2);
        // The token is asked for after the login, as the services refuse it to anyone not signed
        // in; the models then get time to take it up.
        model.SetupAuth(Ask<string?>(api.GetFirebaseToken)!);
        scene.AdvanceBy(0.2);

        // Three of these four are right, which makes the 75 percent read back below.
        foreach (var wasCorrect in new[] { true, false, true, true }) model.SaveQuestionResult("question_77", 77, "UK", wasCorrect);
        // Gives the saved results time to arrive before the percentage is read.
        scene.AdvanceBy(1);

        Assert.Equal(75, Ask<int>((done, failed) => model.GetCorrectnessPercentage(77, "UK", 3, done, failed)));
    }

    /// <summary>
    /// Fits operations that report a failure as text only; the compiler chooses between this and
    /// the next overload by the type of the failure callback.
    /// </summary>
    private TReply Ask<TRequest, TReply>(Action<TRequest, Action<TReply>?, Action<string>?> operation, TRequest request) =>
        Ask<TReply>((done, failed) => operation(request, done, failed));

    /// <summary>
    /// Drops the CallFailure and keeps its text, so both kinds of operation end in the same helper.
    /// </summary>
    private TReply Ask<TRequest, TReply>(Action<TRequest, Action<TReply>?, Action<CallFailure, string>?> operation, TRequest request) =>
        Ask<TReply>((done, failed) => operation(request, done, (_, error) => failed(error)));

    /// <summary>
    /// Starts the operation, lets 0.2 s pass in the scene and returns what the callback brought. A
    /// reported failure fails the test with its text, and so does a reply that has not come by
    /// then.
    /// </summary>
    private T Ask<T>(Action<Action<T>, Action<string>> operation)
    {
        // A flag of its own, because a reply may equal the default, such as 0 for a percentage,
        // and would look like none.
        var (hasArrived, reply) = (false, default(T));
        operation(value => (hasArrived, reply) = (true, value), error => Assert.Fail(error));
        scene.AdvanceBy(0.2);
        Assert.True(hasArrived);
        return reply!;
    }
}
