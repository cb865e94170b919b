/*
 * Fills the scene with the app's side of the backend. The transport comes first because the
 * caches, the API model and the hosted services are built on it; the models follow, and the two
 * controllers that tie them together come last. Each step takes what earlier ones made, so the
 * order matters.
 */
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Backend;

/// <summary>Puts the app's side of the backend together. The scene must hold its <see cref="DataFolder"/> and <see cref="SettingsStore"/>.</summary>
public static class BackendModels
{
    public static void AddTo(Scene scene, HttpTransport http, BackendSettings settings, IDeviceFacts device)
    {
        using var running = scene.Enter();
        scene.Add<IHttp>(http);
        scene.Add<IPictureDownloads>(http);
        scene.Add(device);
        scene.Add(new CrashReporter());
        scene.Add<IStorageHost>(new StorageHost(http));
        scene.Add<IWebFileCache>(new WebFileCache(http) { RootPath = scene.Get<DataFolder>().Root, CacheName = "video_cache" });
        // Kept in a variable because the configuration model and both controllers share this one
        // instance.
        var api = scene.Add(new ApiModel(http, settings));
        scene.Add(new VersionModel(scene.Get<SettingsStore>(), device));
        scene.Add(new DeviceCapabilitiesModel(device));
        scene.Add(new GlobalConfigModel(api));
        var hosted = scene.Add(new HostedServices(http, settings.HostedServices, device.UniqueId));
        var firebase = scene.Add(new FirebaseModel(hosted));
        var analytics = scene.Add(new AnalyticsModel());
        scene.Add<IMediaMetrics>(analytics.ProductMetrics);
        // The analytics model is set here already; the login, push and category partners come
        // later through Connect.
        scene.Add(new FirebaseController(firebase, hosted, api) { analyticsModel = analytics });
        scene.Add(new AnalyticsController(analytics, api, device));
    }
}
