namespace Quillory.Data;

/// <summary>A category or a package, as the catalogue shows both.</summary>
public interface ShopItemData
{
    int GetId();
    string? GetMainImagePath();
    string? GetImageTimeStamp();
    string GetName();
    List<int> GetAgeList();
    string? GetDescription();
    /// <summary>"8+", "13+" or "18+".</summary>
    string GetAge();
}

internal static class AgeText
{
    public static string Of(List<int>? ages) =>
        ages is null ? "18+"
        : ages.Contains((int)AgeLevel.Age.JUNIOR) ? "8+"
        : ages.Contains((int)AgeLevel.Age.TEEN) ? "13+"
        : "18+";
}
