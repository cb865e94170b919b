/*
 * Turns the loaded catalogue into groups of categories, keyed by tag name, for the screens to
 * read. LoadCategories gets the items and tags that CategoriesController requests, replaces Tags,
 * coreCategories and Categories, and then raises OnCategoriesLoaded. The sorting is kept apart
 * from this: setting it leaves the groups in their order.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Shell.Startup;

namespace Quillory.Questions;

/// <summary>The region's categories, in the groups of the catalogue.</summary>
public sealed class CategoriesModel : SceneObject, IModel, ICategoryChoice
{
    /// <summary>The categories of each group, oldest first. Null until the first catalogue is there.</summary>
    public OrderedDictionary<string, List<CategoryData>>? Categories { get; private set; }

    public List<CategoryTag> Tags { get; private set; } = [];

    /// <summary>Those that come with the board game.</summary>
    public List<CategoryData> coreCategories { get; private set; } = [];

    public CategoriesSort.Type CurrentSorting { get; private set; } = CategoriesSort.Type.Recommended;
    /// <summary>
    /// Before the first load the comparison with null gives false.
    /// </summary>
    public bool HasAddOnCategories => Categories?.Count > 0;
    public bool UsedRandomSelection { get; private set; }

    public event Action<OrderedDictionary<string, List<CategoryData>>>? OnCategoriesLoaded;

    public void Init(Action<IModel> onCompleted, Action<IModel, string> onFailed) => onCompleted(this);

    public void LoadCategories(List<Item> items, List<CategoryTag> tags)
    {
        // Items whose Data is null or of another type drop out here.
        var all = items.Select(item => item.Data).OfType<CategoryData>().ToList();
        Tags = tags;
        coreCategories = [.. all.Where(category => category.IsCoreCategory).DistinctBy(category => category.Id)];
        var groups = new OrderedDictionary<string, List<CategoryData>>();
        // TryAdd keeps the first of two tags with one name, so the lower Order wins. Ids without a
        // loaded category are left out, though their group stays.
        foreach (var tag in tags.OrderBy(tag => tag.Order))
            groups.TryAdd(tag.TagName, [.. tag.CategoryIds.Select(id => all.Find(category => category.Id == id)).OfType<CategoryData>().OrderBy(category => category.CreatedDate)]);
        // Set before the event, so that listeners who read the property find the new groups.
        Categories = groups;
        OnCategoriesLoaded?.Invoke(groups);
    }

    public void SetRemoteConfigSorting(string sorting)
    {
        // The match is exact, capitals included; other text gives Recommended.
        CurrentSorting = sorting == "latest" ? CategoriesSort.Type.Latest : CategoriesSort.Type.Recommended;
        Scene.Log.Information($"[CategoriesModel] Sorting set to {CurrentSorting}");
    }
}
