using Newtonsoft.Json;

namespace Quillory.Data;

/// <summary>Seconds of a turn, keyed by the number of sides: "2" to "6".</summary>
public sealed class TurnTimesConfig
{
    [JsonProperty("normalTurnTimes")] public Dictionary<string, int> NormalTurnTimes = [];
    [JsonProperty("fastTurnTimes")] public Dictionary<string, int> FastTurnTimes = [];
    [JsonProperty("slowTurnTimes")] public Dictionary<string, int> SlowTurnTimes = [];
}

public sealed class StandardGameConfig
{
    /// <summary>Numbers of rings that a game can be played for; the first is a new game's.</summary>
    [JsonProperty("ringOptions")] public List<int> RingOptions = [];
}

public sealed class PointsGameConfig
{
    /// <summary>"correctAnswerPoints", "correctRingAnswerPoints", "wrongAnswerDeductPoints" and "finalRoundCompletePoints".</summary>
    [JsonProperty("rewardPoints")] public Dictionary<string, int> RewardPoints = [];
}

public sealed class FinalRoundConfigs
{
    [JsonProperty("JUNIOR")] public FinalRoundAgeData Junior = new();
    [JsonProperty("TEEN")] public FinalRoundAgeData Teen = new();
    [JsonProperty("ADULT")] public FinalRoundAgeData Adult = new();
}

public sealed class FinalRoundAgeData
{
    /// <summary>Seconds.</summary>
    [JsonProperty("time")] public int Time;
    [JsonProperty("animationSpeed")] public float AnimationSpeed;
    /// <summary>The questions to answer at each attempt.</summary>
    [JsonProperty("questionsCounter")] public List<int> QuestionsCounter = [];
    /// <summary>JSON of the question that a test screen asks without a game.</summary>
    [JsonIgnore] public string? Question;
}

/// <summary>Not read: the remarks after a round are terms.</summary>
public sealed class GameFeedbackConfig
{
    [JsonProperty("winLargeMargin")] public GameFeedbackMessage WinLargeMargin = new();
    [JsonProperty("winSmallMargin")] public GameFeedbackMessage WinSmallMargin = new();
    [JsonProperty("draw")] public GameFeedbackMessage Draw = new();
    [JsonProperty("largeMarginLoosing")] public GameFeedbackMessage LargeMarginLoosing = new();
}

public sealed class GameFeedbackMessage
{
    [JsonProperty("message")] public List<string> Messages = [];
}

public sealed class ReservedQuestionsConfig
{
    [JsonProperty("questionsBuffer")] public int QuestionsBuffer;
}
