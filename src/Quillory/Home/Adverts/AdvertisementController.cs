using Quillory.Backend;
using Quillory.Engine.Scenes;

namespace Quillory.Home;

public sealed class AdvertisementController : SceneObject
{
    private readonly AdvertisementModel model;
    private readonly GlobalConfigModel config;
    private readonly GameRegistrationModel registration;

    public AdvertisementController(AdvertisementModel model, GlobalConfigModel config, GameRegistrationModel registration)
    {
        (this.model, this.config, this.registration) = (model, config, registration);
        config.OnGlobalConfigUpdated += OnGlobalConfigUpdated;
    }

    public void LoadAdvertisements() => model.LoadAdvertisements();

    protected override void OnDestroyed() => config.OnGlobalConfigUpdated -= OnGlobalConfigUpdated;

    private void OnGlobalConfigUpdated()
    {
        if (registration.IsRegistered)
            LoadAdvertisements();
    }
}
