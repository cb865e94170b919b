/*
 * Gives one place to reach the builders of events and to set the properties that describe the
 * user. The builders are created with the model and live as long as it does. All properties, fixed
 * or free, go through SetFirebaseProperty, which hands them to the FirebaseController of the
 * scene.
 */
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Backend;

/// <summary>Holds the builders of all analytics events and sets the user's properties.</summary>
public sealed class AnalyticsModel : SceneObject, IModel
{
    public QuestionsMetrics QuestionsMetrics { get; } = new();
    public GameSessionMetrics GameSessionMetrics { get; } = new();
    public ProductMetrics ProductMetrics { get; } = new();
    public RegistrationMetrics RegistrationMetrics { get; } = new();
    public InboxMessagingMetrics InboxMessagingMetrics { get; } = new();
    public TelemetryMetrics TelemetryMetrics { get; } = new();
    public GoldenQuestionMetrics GoldenQuestionMetrics { get; } = new();

    /// <summary>
    /// There is nothing to wait for: it completes within the call and never uses onFailed.
    /// </summary>
    public void Init(Action<IModel> onCompleted, Action<IModel, string> onFailed) => onCompleted(this);

    /// <summary>The sign-in to the hosted services has succeeded.</summary>
    public void FirebaseReady() => RegistrationMetrics.LogAppStarted();

    /// <param name="status">"registered" or "unregistered".</param>
    public void SetRegistrationProperty(string status) => SetFirebaseProperty("registration_status", status);

    public void SetRegionProperty(string region) => SetFirebaseProperty("player_region", region);
    public void SetDevelopmentProperty(bool flag) => SetFirebaseProperty("development_user", Text(flag));

    /// <summary>Which age groups the account's saved players belong to.</summary>
    public void SetPlayersProperties(List<PlayerData> players)
    {
        // The three are judged separately: an adult and a junior give "true", "false", "true".
        SetFirebaseProperty("player_adult", Text(players.Exists(player => player.Age is AgeLevel.Age.ADULT)));
        SetFirebaseProperty("player_teen", Text(players.Exists(player => player.Age is AgeLevel.Age.TEEN)));
        SetFirebaseProperty("player_junior", Text(players.Exists(player => player.Age is AgeLevel.Age.JUNIOR)));
    }

    /// <summary>
    /// An empty list sets all three to "false", so nothing stays behind from the players set
    /// before.
    /// </summary>
    public void ResetPlayersProperties() => SetPlayersProperties([]);

    /// <summary>
    /// The controller is looked up at each call, so it must be in the scene by then.
    /// </summary>
    public void SetFirebaseProperty(string key, string value) => Scene.Get<FirebaseController>().SetUserProperty(key, value);

    /// <summary>
    /// Lower case on purpose: bool.ToString would give "True" and "False", which are other values
    /// to an analysis.
    /// </summary>
    private static string Text(bool flag) => flag ? "true" : "false";
}
