/*
 * Registers the services behind the game's HTTP API and ties each path below /api to the method
 * that answers it. AddBackend has to run before the app is built and MapBackend afterwards,
 * because MapBackend takes the services from the finished container. Paths mapped with Open answer
 * anyone; those mapped with ForAccount need the access token of a login, whose account id is
 * passed to the method. The type argument is the record that the request is read into.
 */
using Quillory.Services.Tokens;

namespace Quillory.Services.Backend;

internal static class BackendEndpoints
{
    /// <summary>
    /// One instance serves all requests, and some keep state in memory between them, such as the
    /// failed logins in LoginLimit and the serialised questions in Catalogue. With a shorter
    /// lifetime that state would be lost.
    /// </summary>
    public static IServiceCollection AddBackend(this IServiceCollection services) => services
        .AddSingleton<LoginLimit>().AddSingleton<GameSettings>().AddSingleton<PlayerPictures>().AddSingleton<AskedQuestions>()
        .AddSingleton<Accounts>().AddSingleton<SavedPlayers>().AddSingleton<SavedTeams>().AddSingleton<Statistics>()
        .AddSingleton<Games>().AddSingleton<Catalogue>().AddSingleton<GoldenQuestions>().AddSingleton<BonusRewards>();

    public static void MapBackend(this WebApplication app)
    {
        // TokenStore isn't among the services that AddBackend registers, so the caller has to
        // register it as well.
        var routes = new BackendRoutes(app.MapGroup("/api"), Get<TokenStore>());

        var settings = Get<GameSettings>();
        routes.Open<NoRequest>("users/generalUserDataV3", settings.General);
        // Config also takes the HttpContext, because its reply depends on the host name of the
        // request.
        routes.Open<ConfigRequest>("users/GetConfig", settings.Config);
        routes.Open<MessageRequest>("messages_new/getmessage", settings.Message);

        var accounts = Get<Accounts>();
        routes.Open<RegisterRequest>("users/register", accounts.Register);
        routes.Open<NoRequest>("users/approveAuthUser", accounts.Approve);
        routes.Open<LoginRequest>("users/checkLogin", accounts.Login);
        routes.Open<SupportRequest>("users/setSupportData", accounts.AskForSupport);
        routes.ForAccount<NoRequest>("users/getFirebaseToken", accounts.HostedToken);
        routes.ForAccount<ProfileRequest>("users/profileUpdate", accounts.EditProfile);
        routes.ForAccount<CountryRequest>("users/updateCountry", accounts.ChangeCountry);

        var players = Get<SavedPlayers>();
        routes.ForAccount<NoRequest>("users/getChildListV2", players.List);
        routes.ForAccount<PlayerRequest>("users/addUserV2", players.Add);
        routes.ForAccount<PlayerRequest>("users/editChildUserV2", players.Edit);
        routes.ForAccount<PlayerRequest>("users/deleteChildUser", players.Delete);

        var teams = Get<SavedTeams>();
        routes.ForAccount<NoRequest>("user_games/getTeamInfoV3", teams.List);
        routes.ForAccount<TeamRequest>("user_games/addTeam", teams.Add);
        routes.ForAccount<TeamRequest>("user_games/updateTeam", teams.Update);
        routes.ForAccount<TeamRequest>("user_games/deleteTeam", teams.Delete);
        routes.ForAccount<StatisticsRequest>("user_games/getPlayersStatsV4", Get<Statistics>().Of);

        var games = Get<Games>();
        routes.ForAccount<AddGameRequest>("user_games/addGameV4", games.Add);
        routes.ForAccount<SaveGameRequest>("user_games/saveGamesDetailsV3", games.Save);
        // Save accepts a partial record as well as a full one and never lowers a count, so both
        // paths can share it in whatever order their requests arrive.
        routes.ForAccount<SaveGameRequest>("user_games/saveGamesDetailsRound", games.Save);

        var catalogue = Get<Catalogue>();
        routes.ForAccount<RegionRequest>("categories/GetCatalog", catalogue.All);
        routes.ForAccount<QuestionsRequest>("questions/getQuestionsV5", catalogue.Questions);
        routes.ForAccount<RegionRequest>("questions/finalRoundV4", catalogue.FinalRound);
        routes.ForAccount<QuestionsRequest>("questions/resetQuestions", catalogue.Reset);
        routes.ForAccount<NoRequest>("question_packages/getPackages2", catalogue.Packages);

        var golden = Get<GoldenQuestions>();
        routes.ForAccount<GoldenPlayRequest>("golden_question/play", golden.Play);
        routes.ForAccount<GoldenAnswerRequest>("golden_question/validate", golden.Validate);
        routes.ForAccount<GoldenClaimRequest>("golden_question/claim", golden.Claim);

        var rewards = Get<BonusRewards>();
        routes.ForAccount<RewardRequest>("user_categories/GetSpinTheWheel", rewards.SpinWheel);
        routes.ForAccount<RewardRequest>("user_categories/GetSafeReward", rewards.Safe);

        // Resolving while the routes are mapped makes a missing registration stop the start of the
        // app instead of failing a later request.
        T Get<T>() where T : notnull => app.Services.GetRequiredService<T>();
    }
}
