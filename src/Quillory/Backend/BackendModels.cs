using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Shell.Startup;

namespace Quillory.Backend;

/// <summary>Puts the backend's side of the app together. The scene must hold its <see cref="SettingsStore"/>.</summary>
public static class BackendModels
{
    /// <returns>What the start of the app has to initialise.</returns>
    public static IReadOnlyList<IModel> AddTo(Scene scene, IHttp http, BackendSettings settings, IDevice device)
    {
        using var running = scene.Enter();
        scene.Add(http);
        scene.Add(device);
        scene.Add(new CrashReporter());
        var api = scene.Add(new ApiModel(http, settings));
        var hosted = scene.Add<IHostedServices>(new HostedServices(http, settings.HostedServices, device.UniqueId));
        var firebase = scene.Add(new FirebaseModel(hosted));
        var analytics = scene.Add(new AnalyticsModel());
        _ = new FirebaseController(firebase, hosted, api) { analyticsModel = analytics };
        _ = new AnalyticsController(analytics, api, device);
        return
        [
            api,
            scene.Add(new VersionModel(scene.Get<SettingsStore>(), device)),
            scene.Add(new DeviceCapabilitiesModel(device)),
            scene.Add(new GlobalConfigModel(api)),
            firebase,
            analytics,
        ];
    }
}
