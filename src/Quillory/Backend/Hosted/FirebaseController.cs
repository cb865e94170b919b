/*
 * Links the hosted services with the app's login, push, shop category and analytics parts. When
 * the model reports the services available, messaging starts and the shop sorting is fetched. A
 * successful login fetches a token from the API and signs in with it, and that sign-in tells
 * analytics it may begin. The remaining public calls pass straight to the model.
 */
using Quillory.Data;
using Quillory.Engine.Scenes;

namespace Quillory.Backend;

/// <summary>The one door to the hosted app services for the rest of the app.</summary>
public sealed class FirebaseController : SceneObject
{
    private readonly FirebaseModel firebaseModel;
    private readonly HostedServices services;
    private readonly ApiModel apiModel;
    private ILogin? login;

    public FirebaseController(FirebaseModel firebaseModel, HostedServices services, ApiModel apiModel)
    {
        (this.firebaseModel, this.services, this.apiModel) = (firebaseModel, services, apiModel);
        // Subscribed in the constructor, so the controller must exist before the model's Init,
        // which may raise OnAvailable.
        firebaseModel.OnAvailable += OnAvailable;
        firebaseModel.OnAuthenticated += OnAuthenticated;
    }

    public static FirebaseController Instance => Scene.Current.Get<FirebaseController>();

    // Set where the app is put together, before the models are initialised.
    public AnalyticsModel? analyticsModel { get; set; }
    /// <summary>
    /// Null until Connect; messages and tokens that arrive before then are dropped.
    /// </summary>
    public IPushReceiver? pushNotificationModel { get; set; }
    public ICategoryChoice? categoriesModel { get; set; }

    public ILogin? gameRegistrationModel
    {
        get => login;
        set
        {
            // The old login is let go before the new one is taken, so a login leads to one token
            // request even if the property is set again.
            login?.OnSuccessLogin -= OnSuccessLogin;
            login = value;
            login?.OnSuccessLogin += OnSuccessLogin;
        }
    }

    public void Connect(ILogin registration, IPushReceiver messages, ICategoryChoice categories) =>
        (gameRegistrationModel, pushNotificationModel, categoriesModel) = (registration, messages, categories);

    public void LogEvent(string eventName, IReadOnlyList<EventParameter> parameters) => firebaseModel.LogEvent(eventName, parameters);
    public void SetUserProperty(string key, string value) => firebaseModel.SetUserProperty(key, value);

    public void SaveQuestionResult(string documentId, int questionId, string region, bool wasCorrect) =>
        firebaseModel.SaveQuestionResult(documentId, questionId, region, wasCorrect);

    public void GetCorrectnessPercentage(int questionId, string region, int minimumQuestionAnsweredTimes, Action<int> onSuccess, Action<string> onError) =>
        firebaseModel.GetCorrectnessPercentage(questionId, region, minimumQuestionAnsweredTimes, onSuccess, onError);

    public void GetRemoteConfig(string parameter, Action<string> onRemoteConfigValue, Action onError) =>
        firebaseModel.GetRemoteConfig(parameter, onRemoteConfigValue, onError);

    public void FetchPendingMessages(Action<string, IReadOnlyDictionary<string, object?>> onRemoteMessageAvailable) =>
        firebaseModel.FetchPendingMessages(onRemoteMessageAvailable);

    protected override void OnDestroyed()
    {
        // Going through the setter also unsubscribes from the login.
        gameRegistrationModel = null;
        firebaseModel.OnAvailable -= OnAvailable;
        firebaseModel.OnAuthenticated -= OnAuthenticated;
        // Harmless if OnAvailable never ran, as removing a handler that isn't there does nothing.
        services.OnMessageReceived -= OnMessageReceived;
        services.OnTokenReceived -= OnTokenReceived;
    }

    private void OnAvailable()
    {
        // Handlers go on before messaging starts, so that nothing raised while it starts is
        // missed.
        services.OnMessageReceived += OnMessageReceived;
        services.OnTokenReceived += OnTokenReceived;
        services.StartMessaging();
        // When the fetch fails the shop is sorted by "recommended".
        GetRemoteConfig("shop_sorting",
            value => categoriesModel?.SetRemoteConfigSorting(value),
            () => categoriesModel?.SetRemoteConfigSorting("recommended"));
    }

    private void OnSuccessLogin() => apiModel.GetFirebaseToken(
        token => firebaseModel.SetupAuth(token ?? ""),
        error => Scene.Log.Error($"[FirebaseController] Couldn't get token: {error}"));

    /// <summary>
    /// Analytics waits for the sign-in, not merely for the services to be available.
    /// </summary>
    private void OnAuthenticated() => analyticsModel?.FirebaseReady();
    private void OnMessageReceived(PushMessage message) => pushNotificationModel?.OnMessageReceived(this, message);
    private void OnTokenReceived(string token) => pushNotificationModel?.OnTokenReceived(this, token);
}
