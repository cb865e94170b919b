using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Play;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>Every category and multipack that the app can show, as the backend last sent them.</summary>
public sealed class CatalogModel(ApiModel ApiModel) : SceneObject, IModel, ICatalogueItems
{
    private const string CategoryKind = "category";
    private const string PackageKind = "package";
    private const string FailureTerm = "Failed to get catalog data:";

    // Only the reply to the latest request counts: an older one may be for another region.
    private int latest;

    /// <summary>Null until the first success.</summary>
    public Catalog? Catalog { get; private set; }

    public List<CategoryTag> Tags { get; private set; } = [];
    public bool CatalogLoaded => Catalog is not null;

    private List<Item> Items => Catalog?.Items ?? [];

    public void Init(Action<IModel> onCompleted, Action<IModel, string> onFailed) => onCompleted(this);

    public void LoadCatalogData(int userId, string region, Action? onSuccess, Action<string>? onFailed)
    {
        var mine = ++latest;
        ApiModel.GetCatalog(new() { UserId = userId, Region = region }, response =>
        {
            if (mine != latest)
                return;
            if (response.catalog is null)
            {
                Fail("The reply holds no catalogue.");
                return;
            }
            Take(response.catalog, response.tags);
            onSuccess?.Invoke();
        }, Fail);

        void Fail(string error)
        {
            Scene.Log.Error(error);
            if (mine == latest)
                onFailed?.Invoke(FailureTerm);
        }
    }

    internal void Take(Catalog catalog, List<CategoryTag> tags) => (Catalog, Tags) = (catalog, tags);

    /// <summary>The categories for lists, with the tags that group them.</summary>
    public void LoadCatagoryDataFromCatalog(Action<List<Item>, List<CategoryTag>> onSuccess) =>
        onSuccess(Items.FindAll(item => item is { ItemType: CategoryKind, Data.IsHidden: false }), Tags);

    public void LoadMultiPackDataFromCatalog(Action<List<MultiPackItem>> onSuccess) =>
        onSuccess((Catalog?.Packages ?? []).FindAll(item => item is { ItemType: PackageKind, Data.IsHidden: false }));

    /// <summary>The category that every game adds to those that were chosen; hidden or not.</summary>
    public void LoadPitfallCategoryDataFromCatalog(Action<List<Item>> onSuccess) => onSuccess(Find("category_PITFALL"));

    /// <inheritdoc cref="LoadPitfallCategoryDataFromCatalog"/>
    public void LoadRandomCategoryDataFromCatalog(Action<List<Item>> onSuccess) => onSuccess(Find("category_Random"));

    private List<Item> Find(string itemId) => Items.FindAll(item => item is { ItemType: CategoryKind, Data: not null } && item.Id == itemId);

    /// <summary>Null when the catalogue has no such item.</summary>
    public int? GetCategoryId(string itemId) => Find(itemId) is [{ Data: { } category }, ..] ? category.Id : null;

    /// <inheritdoc cref="GetCategoryId"/>
    public CategoryData? GetCategoryDataById(int categoryId) =>
        Items.Find(item => item.ItemType == CategoryKind && item.Data?.Id == categoryId)?.Data;
}
