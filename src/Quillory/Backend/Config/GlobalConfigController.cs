using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Backend;

/// <summary>Fetches the configuration again whenever the language changes. The first one moves the splash on, so it is tried until it comes.</summary>
public sealed class GlobalConfigController : SceneObject
{
    // An alert like the one that is still closing would be dropped, and with it the way to try again.
    private const float RetryDelay = 0.5f;

    private readonly GlobalConfigModel model;
    private readonly IRegions settings;
    private string language = "";

    public GlobalConfigController(GlobalConfigModel model, IRegions settings)
    {
        (this.model, this.settings) = (model, settings);
        settings.OnLanguageUpdated += OnLanguageUpdated;
    }

    protected override void OnDestroyed() => settings.OnLanguageUpdated -= OnLanguageUpdated;

    private void OnLanguageUpdated(string code)
    {
        language = code;
        Fetch();
    }

    private void Fetch() => model.GetGlobalConfig(settings.GetRegionId(language), null, ShowFailure);

    private void ShowFailure(string error)
    {
        if (GlobalConfigModel.GlobalConfig is null)
            Scene.Get<IAlerts>().Ask(Constants.TERM_ERROR, error, [Constants.TERM_TRY_AGAIN], _ => After(RetryDelay, Fetch));
        else
            Scene.Get<IAlerts>().Tell(Constants.TERM_ERROR, error);
    }
}
