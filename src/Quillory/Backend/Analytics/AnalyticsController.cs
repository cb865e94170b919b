/*
 * Listens to the game, the final round, registration, regions, sharing and API calls, and passes
 * what they raise to the metrics held by AnalyticsModel. The constructor subscribes to the API;
 * the Connect overloads add the other sources and keep those whose state is read later. Each
 * subscription appends its own undoing to one delegate, which OnDestroyed runs. Handlers check
 * that a game is there where an event may come without one.
 */
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Finale;
using Quillory.Home;

namespace Quillory.Backend;

/// <summary>Turns what other models tell into analytics events.</summary>
/// <remarks>Each source is connected once, where the app is put together.</remarks>
public sealed class AnalyticsController : SceneObject
{
    /// <summary>
    /// Milliseconds. A longer call is reported as exactly this: 75000 becomes 60000, so one that
    /// hung while the device slept doesn't distort the averages.
    /// </summary>
    private const long LongestDuration = 60000;

    private readonly IDeviceFacts device;
    /// <summary>
    /// Starts as an empty action, so it can be called and added to without a null check. Whatever
    /// subscribes in this class must add its removal here, or the source would keep this object
    /// alive and calling after its end.
    /// </summary>
    private Action disconnect = () => { };
    private IRunningGame? game;
    private IGameSetup? setup;
    private IRoom? room;
    private ICategoryChoice? categories;
    private FinalRoundModel? finalRound;

    public AnalyticsController(AnalyticsModel model, ApiModel api, IDeviceFacts device)
    {
        (AnalyticModel, this.device) = (model, device);
        api.OnApiCallFinished += ApiCallFinished;
        disconnect += () => api.OnApiCallFinished -= ApiCallFinished;
    }

    public static AnalyticsController Instance => Scene.Current.Get<AnalyticsController>();

    public AnalyticsModel AnalyticModel { get; }

    /// <summary>
    /// All four are set together, which is why a handler that has found one of them may rely on the
    /// others. A second call would subscribe again and count each answer twice.
    /// </summary>
    public void Connect(IRunningGame gameModel, IGameSetup gameSetupModel, IRoom photonModel, ICategoryChoice categoriesModel)
    {
        (game, setup, room, categories) = (gameModel, gameSetupModel, photonModel, categoriesModel);
        gameModel.OnCorrectAnswer += OnCorrectAnswer;
        gameModel.OnWrongAnswer += OnWrongAnswer;
        gameModel.OnGameStarted += OnGameStarted;
        gameModel.OnGameCompleted += OnGameCompleted;
        disconnect += () =>
        {
            gameModel.OnCorrectAnswer -= OnCorrectAnswer;
            gameModel.OnWrongAnswer -= OnWrongAnswer;
            gameModel.OnGameStarted -= OnGameStarted;
            gameModel.OnGameCompleted -= OnGameCompleted;
        };
    }

    /// <summary>
    /// The model is kept as well as subscribed to: its event tells only whether the answer was
    /// right, and the question is read from its data afterwards.
    /// </summary>
    public void Connect(FinalRoundModel finalRoundModel)
    {
        finalRound = finalRoundModel;
        finalRoundModel.OnCompletedQuestion += OnFinalRoundCompletedQuestion;
        disconnect += () => finalRoundModel.OnCompletedQuestion -= OnFinalRoundCompletedQuestion;
    }

    public void Connect(GameRegistrationModel gameRegistrationModel)
    {
        gameRegistrationModel.OnUserRegistered += OnUserRegistered;
        disconnect += () => gameRegistrationModel.OnUserRegistered -= OnUserRegistered;
    }

    public void Connect(IRegions settingsModel)
    {
        settingsModel.OnRegionUpdated += OnRegionUpdated;
        disconnect += () => settingsModel.OnRegionUpdated -= OnRegionUpdated;
    }

    public void Connect(SharingModel sharingModel)
    {
        sharingModel.OnShareCode += OnShareCode;
        disconnect += () => sharingModel.OnShareCode -= OnShareCode;
    }

    protected override void OnDestroyed() => disconnect();

    /// <summary>
    /// Called directly rather than through an event. Without a running game nothing is logged.
    /// </summary>
    public void ReportBoardTypeSelected(Board.Type board)
    {
        if (game?.GameData is { } data)
            AnalyticModel.GameSessionMetrics.LogBoardTypeSelected(data, board);
    }

    private void OnCorrectAnswer(Player player, int points) => PostQuestionDataToAnalytics(true);
    private void OnWrongAnswer(Player player, int points) => PostQuestionDataToAnalytics(false);

    private void OnGameStarted()
    {
        // Only the host reports, so a game on several devices counts as one start. A room that
        // isn't null proves that Connect has run, hence no further checks of setup and categories
        // below.
        if (room?.IsHost != true || game?.GameData is not { } data)
            return;
        AnalyticModel.GameSessionMetrics.LogGameStartedEvent(setup!.GameSetupData, data, room.GetRemotePlayers());
        AnalyticModel.ProductMetrics.LogUsedRandomCategorySelection(data.GameId, categories!.UsedRandomSelection);
    }

    /// <summary>
    /// Only Connect attaches this handler, so game is set. Its data must still be there when the
    /// event is raised, since the winner is read from it.
    /// </summary>
    private void OnGameCompleted() => AnalyticModel.GameSessionMetrics.LogGameFinishedEvent(game!.GameData!);

    /// <summary>
    /// Needs a current question, and a verdict that is either missing or has no Next yet. Once Next
    /// is filled in, the same answer has been counted and is skipped.
    /// </summary>
    private void PostQuestionDataToAnalytics(bool wasCorrect)
    {
        // Where the turn goes is known already: a device that came back shows its verdict again.
        if (game?.GameData is not { CurrentQuestion: { } question, Verdict: not { Next: not null } } data)
            return;
        AnalyticModel.QuestionsMetrics.PostQuestionAnsweredAnalytics(new AnalyticsAnsweredQuestionData
        {
            GameId = data.GameId,
            QuestionMasterID = question.QuestionMasterID,
            CategoryID = question.CategoryID,
            ClientVersion = Version.TryParse(device.AppVersion, out var version) ? version : null,
            WasCorrect = wasCorrect,
            TimeAllowed = question.TimeAllowed,
            TimeSpend = game.SpentQuestionTime,
            AssistHalfHalf = question.Assists.GetValueOrDefault(Constants.ASSIST_HALFHALF),
            AssistExtraTime = question.Assists.GetValueOrDefault(Constants.ASSIST_EXTRA_TIME),
            IsRingQuestion = question.IsRingQuestion,
            PlayerId = data.CurrentPlayer.UserId,
            PlayerAgeLevel = FirstAge(data.CurrentPlayer),
        });
    }

    private void OnFinalRoundCompletedQuestion(bool wasCorrect)
    {
        // The player comes from the running game, the question from the final round. If either is
        // missing, nothing is sent.
        if (game?.GameData is { CurrentPlayer: { } player } data && finalRound?.FinalRoundData is { SelectQuestionData: { } question } round)
            AnalyticModel.QuestionsMetrics.PostFinalRoundQuestionAnswered(
                wasCorrect, question.QuestionMasterID, $"{data.GameId}", FirstAge(player), player.UserId, round.FinalRoundId);
    }

    /// <summary>
    /// Only the first age of the list counts. Null and an empty list both give "None".
    /// </summary>
    private static string FirstAge(Player player) => player.Ages is [var age, ..] ? age.ToString() : "None";

    /// <summary>
    /// A response without data is still logged, with 0 as the user's id.
    /// </summary>
    private void OnUserRegistered(ApiModel.RegisterUserResponse response) =>
        AnalyticModel.ProductMetrics.LogUserRegistered(response.ResponseData?.UserId ?? 0);

    private void OnRegionUpdated(string previous, string current) => AnalyticModel.SetRegionProperty(current);
    private void OnShareCode() => AnalyticModel.GameSessionMetrics.LogSharedJoinCodeEvent();

    private void ApiCallFinished(HttpCall request, long milliseconds) =>
        AnalyticModel.TelemetryMetrics.LogApiTelemetry(request, Math.Min(milliseconds, LongestDuration));
}
