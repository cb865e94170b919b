using System.Globalization;
using Newtonsoft.Json;

namespace Quillory.Data;

/// <summary>One category of the catalogue.</summary>
public sealed class CategoryData : ShopItemData
{
    /// <summary>The name, which is the key of the question pools, too.</summary>
    [JsonProperty("category")] public string Category = null!;
    [JsonProperty("iconImage")] public string? IconImagePath;
    [JsonProperty("buttonImage")] public string? ButtonImagePath;
    [JsonProperty("description")] public string? Description;
    [JsonProperty("categoryRegion")] public string? CategoryRegion;
    /// <summary>1 marks a core category.</summary>
    [JsonProperty("type")] public int Type;
    [JsonProperty("status")] public int Status;
    [JsonProperty("id")] public int Id;
    [JsonProperty("finalRoundQuestions")] public int FinalRoundQuestions;
    [JsonProperty("tag")] public string? Tag;
    [JsonProperty("tagIndex")] public string? TagIndex;
    [JsonProperty("generalQuestion")] public int GeneralQuestion;
    /// <summary>Share of the questions already seen, such as "45%". The backend may send "Infinity%" or nothing.</summary>
    [JsonProperty("PercentageUsed")] public string? PercentageUsed;
    [JsonProperty("generalQuestionCount")] public int QuestionsCount;
    /// <summary>Numbers of the <see cref="AgeLevel.Age"/> values that have questions.</summary>
    [JsonProperty("generalAgeList")] public List<int>? AgeList;
    [JsonProperty("image1")] public string? Image1;
    [JsonProperty("image2")] public string? Image2;
    [JsonProperty("image3")] public string? Image3;
    [JsonProperty("image4")] public string? Image4;
    [JsonProperty("image5")] public string? Image5;
    [JsonProperty("isHidden")] public bool IsHidden;
    [JsonProperty("created")] public DateTime CreatedDate;
    /// <summary>Changes with the button's picture, for the cache of thumbnails.</summary>
    [JsonProperty("buttonImageTimestamp")] public string? ImageTimeStamp;
    /// <summary>Chance, from 0 to 1, of a question of the highest priority.</summary>
    [JsonProperty("highest_priority_chance")] public float HighestPriorityChance;
    /// <summary>How many lower priorities the choice of a question may reach.</summary>
    [JsonProperty("lower_priority_depth")] public int LowerPriorityDepth;
    /// <summary><see cref="Constants.SEQUENTIAL"/> when the questions are asked in order.</summary>
    [JsonProperty("category_sequence")] public string? CategorySequence;
    /// <summary>The colour in the current game: given by the category's place, so it is never sent.</summary>
    [JsonIgnore] public Rgba CategoryColor;
    public bool IsRandom;
    public bool IsRing;

    [JsonIgnore] public bool IsCoreCategory => Type == 1;
    [JsonIgnore] public bool IsCompleted => PercentageUsed?.Contains('%') == true && NormalisedProgress >= 100;

    /// <summary>45 for "45%"; 0 for what is no finite number.</summary>
    [JsonIgnore]
    public float NormalisedProgress =>
        float.TryParse(PercentageUsed?.Replace("%", ""), NumberStyles.Float, CultureInfo.InvariantCulture, out var percent)
        && float.IsFinite(percent) ? percent : 0;

    [JsonIgnore] public string CategoryAge => AgeText.Of(AgeList);

    public int GetId() => Id;
    public string? GetMainImagePath() => ButtonImagePath;
    public string? GetImageTimeStamp() => ImageTimeStamp;
    public string GetName() => Category;
    public List<int> GetAgeList() => AgeList ?? [];
    public string? GetDescription() => Description;
    public string GetAge() => CategoryAge;
}
