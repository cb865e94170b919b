using Newtonsoft.Json;

namespace Quillory.Data;

/// <summary>The catalogue as the backend returns it.</summary>
public sealed class Catalog
{
    [JsonProperty("Items")] public List<Item> Items = [];
    [JsonProperty("package")] public List<MultiPackItem> Packages = [];
}

public sealed class Item
{
    [JsonProperty("Id")] public string? Id;
    /// <summary>Shown when it is "category".</summary>
    [JsonProperty("ItemType")] public string? ItemType;
    [JsonProperty("data")] public CategoryData? Data;
}

public sealed class MultiPackItem
{
    [JsonProperty("Id")] public string? Id;
    /// <summary>Shown when it is "package".</summary>
    [JsonProperty("ItemType")] public string? ItemType;
    [JsonProperty("data")] public MultiPackData? Data;
}

/// <summary>A group of the catalogue.</summary>
public sealed class CategoryTag
{
    [JsonProperty("category_id")] public string? CategoryIdString;
    [JsonProperty("tagName")] public string TagName = null!;
    [JsonProperty("order")] public int Order;

    /// <summary>Each id once, in the order of the text.</summary>
    [JsonIgnore] public List<int> CategoryIds => [.. IdList.Read(CategoryIdString).Distinct()];
}
