/*
 * Fills a scene with the backend and game models and a configuration with one region per language,
 * numbered from 1.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;

namespace Quillory.DevTools;

/// <summary>The models of the game for a screen that is opened alone: there is a configuration, but nobody answers.</summary>
internal static class OfflineServices
{
    public static void AddTo(Scene scene)
    {
        // Adds the silent backend only if none is there, so a caller such as SampleGame can put in
        // an answering one beforehand.
        if (scene.Find<ApiModel>() is null)
            BackendModels.AddTo(scene, new HttpTransport(new Nobody()), new BackendSettings(), scene.Get<IDeviceFacts>());
        GameScene.AddModels(scene);
        scene.Get<GlobalConfigModel>().Replace(new GlobalConfig
        {
            RegionsConfig = [.. scene.Get<Localisation>().Languages.Select((language, index) => new RegionConfig { Id = index + 1, Name = language.Name, Language = language.Code })],
        });
    }

    private sealed class Nobody : HttpMessageHandler
    {
        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            // Waits until the request is cancelled, which makes the delay itself throw; the throw
            // below mainly satisfies the compiler.
            await Task.Delay(Timeout.Infinite, cancellationToken);
            throw new OperationCanceledException();
        }
    }
}
