using Quillory.Data;

namespace Quillory.Questions;

/// <summary>The loaded catalogue. It answers at once.</summary>
public interface ICatalogue
{
    /// <summary>The categories that are not hidden, and the groups.</summary>
    void LoadCatagoryDataFromCatalog(Action<List<Item>, List<CategoryTag>> onSuccess);

    void LoadPitfallCategoryDataFromCatalog(Action<List<Item>> onSuccess);
    void LoadRandomCategoryDataFromCatalog(Action<List<Item>> onSuccess);
}
