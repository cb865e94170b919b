/*
 * Wraps the hosted services for events, question statistics, remote configuration and the inbox.
 * Init asks whether the services are there, and the answer sets dependencyStatus, which the other
 * calls check before they go on. Void calls are only logged when dropped, while calls with an
 * error callback use it. Statistics are written as counters per question, globally and per region,
 * and read back from the region's collection as a percentage.
 */
using System.Globalization;
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Backend;

/// <summary>The hosted app services behind a gate: until they are known to be there, everything but the sign-in is dropped.</summary>
public sealed class FirebaseModel(HostedServices services) : SceneObject, IModel
{
    public enum DependencyStatus { Available, UnavailableOther }

    /// <summary>The percentage of a question that too few have answered.</summary>
    public const int NoCorrectnessData = -1;

    /// <summary>Nobody would believe 100.</summary>
    private const int HighestPercentage = 98;

    private const string GlobalStatistics = "question_stats_global";
    private const string Attempts = "total_attempts";
    private const string RightAnswers = "correct_answers";

    public event Action? OnAvailable;

    /// <summary>Raised after every sign-in.</summary>
    public event Action? OnAuthenticated;

    /// <summary>
    /// Starts as unavailable, so calls made before the check has answered are dropped too.
    /// </summary>
    public DependencyStatus dependencyStatus { get; private set; } = DependencyStatus.UnavailableOther;

    private bool IsAvailable => dependencyStatus is DependencyStatus.Available;

    /// <summary>Reports completion without waiting for the services.</summary>
    public void Init(Action<IModel> onCompleted, Action<IModel, string> onFailed)
    {
        services.CheckAvailability(status =>
        {
            // Must be set before OnAvailable is raised: its handlers call back into this model and
            // would be turned away.
            dependencyStatus = status.IsAvailable ? DependencyStatus.Available : DependencyStatus.UnavailableOther;
            Scene.Log.Information($"[FirebaseModel] {dependencyStatus}, app {status.AppId}, project {status.ProjectId}");
            if (IsAvailable)
                OnAvailable?.Invoke();
        }, error => Scene.Log.Warning($"[FirebaseModel] Services not available: {error}"));
        // Runs whatever the check brings, so a missing service can't hold up or fail the start.
        onCompleted(this);
    }

    public void LogEvent(string eventName, IReadOnlyList<EventParameter> parameters)
    {
        if (Passes($"event {eventName}"))
            services.LogEvent(eventName, parameters);
    }

    public void SetUserProperty(string key, string value)
    {
        if (Passes($"user property {key}"))
            services.SetUserProperty(key, value);
    }

    /// <summary>
    /// Has no gate of its own; a failure is only logged and OnAuthenticated stays silent.
    /// </summary>
    public void SetupAuth(string token) => services.SignIn(token, userId =>
    {
        Scene.Log.Information($"[FirebaseModel] Signed in: {userId}");
        OnAuthenticated?.Invoke();
    }, error => Scene.Log.Error($"[FirebaseModel] Sign-in failed: {error}"));

    /// <summary>Adds one answer to the statistics of everybody, then to those of the region.</summary>
    public void SaveQuestionResult(string documentId, int questionId, string region, bool wasCorrect)
    {
        // GetCorrectnessPercentage looks for "question_" plus the id, so documentId must have that
        // form to be found: "question_7" for question 7.
        if (!Passes("question result"))
            return;
        var answer = new Dictionary<string, long> { [Attempts] = 1, [RightAnswers] = wasCorrect ? 1 : 0 };
        // The region is counted only after the global count has succeeded. If the second step
        // fails, the first stays counted.
        services.Increment(GlobalStatistics, documentId, answer, () =>
            services.Increment(GetCollectionNameByRegion(region), documentId, answer, () =>
                Scene.Log.Information($"Successfully updated question stats, questionId: {questionId}"), Fail), Fail);

        void Fail(string error)
        {
            var message = $"Failed to update question stats, questionId: {questionId}. Error: {error}";
            Scene.Log.Warning(message);
            LogAnalyticsError(message);
        }
    }

    /// <summary>Brings the region's percentage of right answers, or <see cref="NoCorrectnessData"/>.</summary>
    public void GetCorrectnessPercentage(int questionId, string region, int minimumQuestionAnsweredTimes, Action<int> onSuccess, Action<string> onError)
    {
        if (!IsAvailable)
        {
            onError("Firebase not available to get question correctness");
            return;
        }
        // A missing document, a field that isn't a long or too few attempts all reach onSuccess as
        // NoCorrectnessData, not onError. The test for more than 0 prevents a division by zero
        // even when the minimum is 0.
        services.GetDocument(GetCollectionNameByRegion(region), $"question_{questionId}", document => onSuccess(
            document?.Fields.GetValueOrDefault(Attempts) is long attempts and > 0 && attempts >= minimumQuestionAnsweredTimes
            && document.Fields.GetValueOrDefault(RightAnswers) is long rightAnswers
                ? Percentage(rightAnswers, attempts)
                : NoCorrectnessData), onError);
    }

    private static int Percentage(long part, long whole)
    {
        // Single precision and cutting off, as the percentages have always been: 53 of 100 make 52.
        var quotient = (float)part / whole;
        // 1 of 3 makes 33; 7 of 7 makes 100, which the next line turns into 98.
        var percentage = (int)(quotient * 100f);
        return percentage >= 100 ? HighestPercentage : percentage;
    }

    /// <summary>Fetches the remote configuration anew and brings one of its values; a missing one is empty.</summary>
    public void GetRemoteConfig(string parameter, Action<string> onRemoteConfigValue, Action onError)
    {
        if (!Passes($"remote configuration {parameter}"))
        {
            onError();
            return;
        }
        services.FetchConfiguration(configuration => onRemoteConfigValue(configuration.Values.GetValueOrDefault(parameter, "")), error =>
        {
            Scene.Log.Error($"Failed to fetch Remote Config. {error}");
            onError();
        });
    }

    /// <summary>Brings the inbox documents whose audience this device belongs to, in their order.</summary>
    public void FetchPendingMessages(Action<string, IReadOnlyDictionary<string, object?>> onRemoteMessageAvailable)
    {
        if (!Passes("pending messages"))
            return;
        // The configuration comes first because a document's audience names a switch in it. With
        // audience "testers", the document is passed on only if "testers" is "true" there; one
        // without an audience is skipped.
        services.FetchConfiguration(configuration => services.GetCollection("inbox", documents =>
        {
            foreach (var document in documents)
                if (document.Fields.GetValueOrDefault("audience") is { } audience
                    && IsOn(configuration, Convert.ToString(audience, CultureInfo.InvariantCulture)!))
                    onRemoteMessageAvailable(document.Id, document.Fields);
        }, LogError), LogError);

        void LogError(string error) => Scene.Log.Error($"[FirebaseModel] Error fetching inbox: {error}");
    }

    /// <summary>
    /// A missing key or a text that is no boolean, such as "1", counts as off.
    /// </summary>
    private static bool IsOn(RemoteConfiguration configuration, string key) =>
        bool.TryParse(configuration.Values.GetValueOrDefault(key), out var isOn) && isOn;

    /// <summary>
    /// Writing and reading share this name. The invariant culture keeps "ID" as "question_stats_id"
    /// on a Turkish device too.
    /// </summary>
    public static string GetCollectionNameByRegion(string region) => "question_stats_" + region.ToLowerInvariant();

    /// <summary>
    /// Passes through the gate of LogEvent like any other event.
    /// </summary>
    public void LogAnalyticsError(string message) => LogEvent("question_statistics_error", [new("message", message)]);

    private bool Passes(string what)
    {
        if (!IsAvailable)
            Scene.Log.Warning($"[FirebaseModel] Services not available, dropped: {what}");
        return IsAvailable;
    }
}
