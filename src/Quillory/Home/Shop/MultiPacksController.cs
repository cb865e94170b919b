/*
 * Answers questions about a bundle by joining its category ids with the catalogue's category data.
 * CategoriesOf does the join anew for each question, and the Get methods with a callback derive
 * sums, names, pictures or a percentage from it. Loading and selecting are passed on to
 * MultiPacksModel, which keeps the state and raises the events.
 */
using System.Globalization;
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Questions;

namespace Quillory.Home;

/// <summary>What the screens ask about a multipack. The answers come from the latest catalogue, before the call returns.</summary>
public sealed class MultiPacksController(MultiPacksModel multiPacksModel, CatalogModel catalogModel, CategoriesModel categoriesModel) : SceneObject
{
    public void LoadMultiPacks() => catalogModel.LoadMultiPackDataFromCatalog(multiPacksModel.LoadMultiPacks);
    public void SelectMultiPackToPurchase(MultiPackData multiPack) => multiPacksModel.SelectMultiPackToPurchase(multiPack);

    public void GetQuestionCount(MultiPackData multiPack, Action<int> onSuccess) => onSuccess(CategoriesOf(multiPack).Sum(category => category.QuestionsCount));

    public void GetThumbnailsData(MultiPackData multiPack, Action<MultiPackThumbnailData[]> onSuccess) =>
        onSuccess([.. CategoriesOf(multiPack).Select(category => new MultiPackThumbnailData { Thumbnail = category.ButtonImagePath, CategoryName = category.Category })]);

    /// <summary>
    /// Missing paths stay in as null, so the entries line up with those of GetCategoriesNames.
    /// </summary>
    public void GetThumbnails(MultiPackData multiPack, Action<string?[]> onSuccess) => onSuccess([.. CategoriesOf(multiPack).Select(category => category.ButtonImagePath)]);
    public void GetCategoriesNames(MultiPackData multiPack, Action<string[]> onSuccess) => onSuccess([.. CategoriesOf(multiPack).Select(category => category.Category)]);

    /// <summary>The part that the user has played, such as "30%".</summary>
    public void GetPercentageUsed(MultiPackData multiPack, Action<string> onSuccess)
    {
        // Weighted by questions: 30% of 200 and 50% of 50 make 60 + 25 = 85 of 250, hence "34%".
        // Both divisions round down.
        var (total, played) = (0L, 0L);
        foreach (var category in CategoriesOf(multiPack))
        {
            total += category.QuestionsCount;
            // Accepts whole numbers only. A category with an unreadable or missing percentage
            // still counts towards the total, but with nothing played.
            if (int.TryParse(category.PercentageUsed?.Replace("%", ""), CultureInfo.InvariantCulture, out var percent))
                played += (long)percent * category.QuestionsCount / 100;
            else
                Scene.Log.Warning($"[MultiPacksController] {category.Category} has no readable percentage: {category.PercentageUsed}");
        }
        // A bundle without questions gives "0%" instead of a division by zero.
        onSuccess(string.Create(CultureInfo.InvariantCulture, $"{(total == 0 ? 0 : played * 100 / total)}%"));
    }

    /// <summary>Those that share a category with the group that is chosen; all, when none is.</summary>
    public List<MultiPackData> GetFiltered(List<MultiPackData> multiPacks) =>
        catalogModel.Tags.Find(tag => tag.TagName == categoriesModel.CurrentFilter) is { } group
            ? multiPacks.FindAll(multiPack => multiPack.GetCategoryIds().Intersect(group.CategoryIds).Any())
            : multiPacks;

    /// <summary>In the order of the bundle, without those that the catalogue doesn't show.</summary>
    private List<CategoryData> CategoriesOf(MultiPackData multiPack)
    {
        var categories = new List<CategoryData>();
        // The callback must run before this call returns, since the list is handed back right
        // after it. Ids without a match become null, and OfType drops them.
        catalogModel.LoadCatagoryDataFromCatalog((items, _) =>
            categories.AddRange(multiPack.GetCategoryIds().Select(id => items.Find(item => item.Data?.Id == id)?.Data).OfType<CategoryData>()));
        return categories;
    }
}
