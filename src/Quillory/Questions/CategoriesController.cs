using Quillory.Engine.Scenes;
using Quillory.Home.Catalogue;

namespace Quillory.Questions;

/// <summary>What screens call for categories.</summary>
public sealed class CategoriesController(CategoriesModel model, CatalogModel catalogue) : SceneObject
{
    /// <summary>Builds the groups anew from the catalogue.</summary>
    public void LoadCategories() => catalogue.LoadCatagoryDataFromCatalog(model.LoadCategories);
}
