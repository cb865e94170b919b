using Newtonsoft.Json;

namespace Quillory.Data;

/// <summary>The golden question as the backend issues it.</summary>
public sealed class GoldenQuestion
{
    /// <summary>The golden spin is won: the backend decides.</summary>
    [JsonProperty("fruitMachineWin")] public bool Result;
    [JsonProperty("prizeDetails")] public PrizeDetails? PrizeDetails;
    [JsonProperty("goldenQuestion")] public QuestionData? GoldenQuestionData;
    /// <summary>Names this question to the backend when it is answered and when a prize is claimed. Never log it.</summary>
    [JsonProperty("goldenQuestionToken")] public string? GoldenQuestionToken;
    public bool IsGoldenQuestionLoaded;
    /// <summary>Name of the prize, once the spin is over.</summary>
    public string? Reward;
}

public sealed class PrizeDetails
{
    [JsonProperty("status")] public string? Status;
    [JsonProperty("message")] public string? Message;
    /// <summary>Matches a <see cref="GoldenSpinSymbol.PrizeTypeId"/>.</summary>
    [JsonProperty("prizeTypeId")] public int PrizeCodeId;
    [JsonProperty("prizeImage")] public string? PrizeImage;
}

/// <summary>The golden question in play.</summary>
public sealed class GoldenQuestionData
{
    public bool GoldenSpinWinResult;
    public int WinPriceId;
    public QuestionData? Question;
    /// <summary>Seconds left to answer.</summary>
    public int Timer;
    /// <summary>Unix time in seconds at which the timer first started.</summary>
    public long Timestamp;
    public string? PrizeCode;
    public bool IsGoldenQuestionStarted;
    public bool IsGoldenQuestionFinish;
    public bool AdminApprovalRequired;
    public bool IsAnswerSelected;
    public bool IsAnswerCorrect;
    public bool IsAnswerValidated;
    public bool IsPrizeClaimed;

    public int GetWinPrice => GoldenSpinWinResult ? WinPriceId : 0;
}

public sealed class GoldenSpinGameData
{
    public List<GoldenSpinReel>? Reels;
    public bool SpinStarted;
    public bool IsResultRevealed;
}

public sealed class GoldenSpinReel
{
    public List<GoldenSpinSymbol>? Symbols;
    /// <summary>1 at rest.</summary>
    public float NormalisedPosition = 1;
    /// <summary>Where the last symbol shows.</summary>
    public float NormalisedStopPosition => Symbols is { Count: > 0 } ? 1f / Symbols.Count : 0;
}

public sealed class GoldenSpinSymbol
{
    [JsonProperty("id")] public string? Id;
    [JsonProperty("prizeTypeId")] public int PrizeTypeId;
    /// <summary>The prize's name as the players read it.</summary>
    [JsonProperty("name")] public string? Name;
    [JsonProperty("image_url")] public string? Url;
    /// <summary>The loaded picture: the drawing layer's, which this library doesn't know.</summary>
    [JsonIgnore] public object? Image;
}

/// <summary>A spoken answer to be matched. Nothing sends it yet.</summary>
public sealed class ValidateRequest
{
    [JsonProperty("user_transcription")] public string? UserTranscription;
    [JsonProperty("answers")] public List<string>? Answers;
}

public sealed class ValidateResponse
{
    [JsonProperty("validated_answer")] public string? ValidatedAnswer;
}
