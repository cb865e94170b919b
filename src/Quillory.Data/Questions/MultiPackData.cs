/*
 * Holds a package as the backend's JSON describes it and answers for it through ShopItemData, so
 * that the catalogue can treat packages and categories alike. The fields are filled by their JSON
 * names, and the Get methods only read them. Category ids and ages arrive as text and are parsed
 * on each call.
 */
using Newtonsoft.Json;

namespace Quillory.Data;

/// <summary>A package of categories.</summary>
public sealed class MultiPackData : ShopItemData
{
    [JsonProperty("package")] public string Package = null!;
    [JsonProperty("iconImage")] public string? IconImage;
    [JsonProperty("buttonImage")] public string? ButtonImagePath;
    [JsonProperty("description")] public string? Description;
    [JsonProperty("buttonImageTimestamp")] public string? ImageTimeStamp;
    [JsonProperty("packageRegion")] public string? PackageRegion;
    [JsonProperty("type")] public int Type;
    [JsonProperty("status")] public int Status;
    [JsonProperty("id")] public int Id;
    [JsonProperty("finalRoundQuestions")] public int FinalRoundQuestions;
    [JsonProperty("tag")] public string? Tag;
    [JsonProperty("tagIndex")] public int TagIndex;
    /// <summary>
    /// A whole number here, whereas CategoryData takes its share as text such as "45%".
    /// </summary>
    [JsonProperty("PercentageUsed")] public int PercentageUsed;
    [JsonProperty("finalAgeList")] public List<string>? FinalAgeList;
    [JsonProperty("generalQuestionCount")] public int GeneralQuestionCount;
    [JsonProperty("finalRoundQuestionsCount")] public int FinalRoundQuestionsCount;
    [JsonProperty("isHidden")] public bool IsHidden;
    [JsonProperty("adult_only")] public int AdultOnly;
    [JsonProperty("highest_priority_chance")] public int HighestPriorityChance;
    [JsonProperty("lower_priority_depth")] public int LowerPriorityDepth;
    [JsonProperty("package_sequence")] public string? PackageSequence;
    [JsonProperty("created")] public DateTime CreatedDate;
    /// <summary>Category ids, separated by commas.</summary>
    [JsonProperty("category_id")] public string? CategoriesId;

    /// <summary>One id for every piece of the list, 0 for what is no number.</summary>
    public int[] GetCategoryIds() => CategoriesId is null ? [] : IdList.ReadAll(CategoriesId.Split(','));

    public int GetId() => Id;
    public string? GetMainImagePath() => ButtonImagePath;
    public string? GetImageTimeStamp() => ImageTimeStamp;
    public string GetName() => Package;
    /// <summary>
    /// A missing list counts as empty. The caller gets a list of its own, so changing it leaves
    /// FinalAgeList as it is.
    /// </summary>
    public List<int> GetAgeList() => [.. IdList.ReadAll(FinalAgeList ?? [])];
    public string? GetDescription() => Description;
    /// <summary>
    /// The youngest level decides: JUNIOR gives "8+" even when TEEN is listed, too, and an empty
    /// list gives "18+".
    /// </summary>
    public string GetAge() => AgeText.Of(GetAgeList());
}
