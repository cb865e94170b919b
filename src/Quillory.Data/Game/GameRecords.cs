using Newtonsoft.Json;

namespace Quillory.Data;

public sealed class Ring
{
    /// <summary>One of the ring colour names, such as <see cref="Constants.RING_YELLOW"/>.</summary>
    public string Color = null!;
}

public sealed class Assist
{
    /// <summary>One of the assist types, such as <see cref="Constants.ASSIST_SKIP"/>.</summary>
    public string Type = null!;
    public int Amount;
}

public sealed class DiceData
{
    public enum DiceState { None, Init, Update, End, Complete, Reset }

    public DiceState State;
    /// <summary>1 to 6 once rolled.</summary>
    public int DiceResult;
}

/// <summary>Answers of one age group in one category.</summary>
public sealed class CategoryAgeData
{
    public int CategoryId;
    public int AgeId;
    public int CorrectAnswerCount;
    public int TotalQuestionsServed;
}

/// <summary>One side's questions of one category, keyed as in the backend's game record.</summary>
public sealed class CategoryPlayedData
{
    [JsonProperty("id")] public int CategoryId;
    [JsonProperty("questionPlayed")] public int QuestionPlayed;
    [JsonProperty("correct")] public int CorrectAnswerCount;
}

public sealed class Region
{
    [JsonProperty("name")] public string? Name;
    /// <summary>The region's code, such as "UK".</summary>
    [JsonProperty("language")] public string? Language;
    [JsonProperty("id")] public int Id;
}
