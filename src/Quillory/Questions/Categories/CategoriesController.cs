using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Home;

namespace Quillory.Questions;

/// <summary>What the screens ask of the categories.</summary>
public sealed class CategoriesController(CategoriesModel model, CatalogModel catalogue) : SceneObject
{
    /// <summary>Called when the catalogue has arrived.</summary>
    public void LoadCategories() => catalogue.LoadCatagoryDataFromCatalog(model.LoadCategories);

    public void PickCategory(CategoryData category) => model.PickCategory(category);
    public void UnPickCategory(CategoryData category) => model.UnPickCategory(category);
    public void ResetPickedCategory() => model.ResetPickedCategory();
    public void SetRandomSelection(bool isOn) => model.SetRandomSelection(isOn);
    public void FilterCategories(string tag) => model.FilterCategories(tag);
    public void SortCategories(CategoriesSort.Type type, bool isShop) => model.SortCategories(type, isShop);
    public void SelectCategoryToPurchase(CategoryData category) => model.SelectCategoryToPurchase(category);
    public void SelectCategoryToPurchase(int categoryId) => model.SelectCategoryToPurchase(categoryId);
    public void LoadPitfallCategoryDataFromCatalog(Action<List<Item>> onSuccess) => catalogue.LoadPitfallCategoryDataFromCatalog(onSuccess);

    /// <summary>Brings the categories of a game: the picked ones, then the catalogue's pitfall and random ones.</summary>
    /// <remarks>The picks stay as they are, so that a player who comes back to them can still change them.</remarks>
    public void LoadExtraCategories(Action<List<CategoryData>> onSuccess)
    {
        List<CategoryData> categories = [.. model.SelectedCategories];
        LoadPitfallCategoryDataFromCatalog(Append);
        catalogue.LoadRandomCategoryDataFromCatalog(Append);
        onSuccess(categories);

        void Append(List<Item> items)
        {
            if (items.FirstOrDefault()?.Data is not { } extra)
                Scene.Log.Warning("[CategoriesController] The catalogue lacks one of the game's own categories");
            else if (!categories.Exists(category => category.Category == extra.Category))
                categories.Add(extra);
        }
    }
}
