using Newtonsoft.Json;

namespace Quillory.Data;

/// <summary>The state of any ring question.</summary>
public abstract class RingGameDataBase
{
    // In the JSON these three stand before the members of the single types, the others after them.
    [JsonProperty(Order = -2)] public int PlayerId;
    /// <summary>The host device's user id in the room service.</summary>
    [JsonProperty(Order = -2)] public string? HostPlayerId;
    [JsonProperty(Order = -2)] public QuestionData.RingQuestionData? RingData;
    [JsonProperty(Order = 1)] public int PointsToEarn;
    [JsonProperty(Order = 1)] public bool IsAnswersSelected;
    [JsonProperty(Order = 1)] public bool IsWinner;
    [JsonProperty(Order = 1)] public bool IsPreQuestionBonus;
}
