using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Questions;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>Fetches the catalogue whenever it may have changed: after a login, in another region, after a game.</summary>
public sealed class CatalogController : SceneObject
{
    // An alert like the one that is still closing would be dropped.
    private const float RetryDelay = 0.5f;

    private readonly CatalogModel model;
    private readonly CategoriesController categories;
    private readonly GameRegistrationModel registration;
    private readonly SettingsModel settings;

    public CatalogController(CatalogModel model, CategoriesController categories, GameRegistrationModel registration, SettingsModel settings)
    {
        (this.model, this.categories, this.registration, this.settings) = (model, categories, registration, settings);
        Life.Hear(Reload, heard => registration.OnSuccessLogin += heard, heard => registration.OnSuccessLogin -= heard);
        Life.Hear(LoadCatalogData, heard => settings.OnLanguageUpdated += heard, heard => settings.OnLanguageUpdated -= heard);
    }

    /// <summary>For the region that is selected now.</summary>
    public void Reload() => LoadCatalogData(settings.SelectedLanguage);

    /// <summary>Nothing happens without an account.</summary>
    public void LoadCatalogData(string region)
    {
        if (registration.IsRegistered)
            model.LoadCatalogData(registration.UserId, region, categories.LoadCategories, ShowFailure);
    }

    public void LoadCatagoryDataFromCatalog(Action<List<Item>, List<CategoryTag>> onSuccess) => model.LoadCatagoryDataFromCatalog(onSuccess);
    public void LoadMultiPackDataFromCatalog(Action<List<MultiPackItem>> onSuccess) => model.LoadMultiPackDataFromCatalog(onSuccess);
    public void LoadPitfallCategoryDataFromCatalog(Action<List<Item>> onSuccess) => model.LoadPitfallCategoryDataFromCatalog(onSuccess);
    public void LoadRandomCategoryDataFromCatalog(Action<List<Item>> onSuccess) => model.LoadRandomCategoryDataFromCatalog(onSuccess);

    private void ShowFailure(string message) => Scene.Get<IAlerts>().Tell(Constants.TERM_ERROR, message, () => After(RetryDelay, ReloadIfNeeded));

    /// <summary>Without any catalogue, nothing goes on: splash and registration wait for it.</summary>
    private void ReloadIfNeeded()
    {
        if (!model.CatalogLoaded)
            Reload();
    }
}
