namespace Quillory.Play;

public interface ICatalogueItems
{
    /// <summary>Null when the catalogue has no such item.</summary>
    int? GetCategoryId(string category);
}
