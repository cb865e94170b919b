/*
 * Reloads the adverts whenever the global config reports an update and the player is registered,
 * because the model takes their links, texts and picture paths from that config. Other callers can
 * start a load directly; that way makes no registration check.
 */
using Quillory.Backend;
using Quillory.Engine.Scenes;

namespace Quillory.Home;

public sealed class AdvertisementController : SceneObject
{
    private readonly AdvertisementModel model;
    private readonly GameRegistrationModel registration;

    public AdvertisementController(AdvertisementModel model, GlobalConfigModel config, GameRegistrationModel registration)
    {
        (this.model, this.registration) = (model, registration);
        Life.Hear(OnGlobalConfigUpdated, heard => config.OnGlobalConfigUpdated += heard, heard => config.OnGlobalConfigUpdated -= heard);
    }

    public void LoadAdvertisements() => model.LoadAdvertisements();

    private void OnGlobalConfigUpdated()
    {
        if (registration.IsRegistered)
            LoadAdvertisements();
    }
}
