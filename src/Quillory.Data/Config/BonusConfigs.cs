using Newtonsoft.Json;
using Quillory.Data.Bonuses;

namespace Quillory.Data;

/// <summary>When a bonus comes up, and which.</summary>
public sealed class BonusConfig
{
    [JsonProperty("bonusFreeRounds")] public int BonusFreeRounds;
    [JsonProperty("bonusProbability")] public float BonusProbability;
    [JsonProperty("probabilities")] public List<BonusProbability> Probabilities = [];

    /// <summary>By rising weight; equal ones keep their order.</summary>
    [JsonIgnore] public List<BonusProbability> SortedProbabilities => [.. Probabilities.OrderBy(entry => entry.Probability)];
}

public sealed class BonusProbability
{
    /// <summary>"spinToWin", "pitfall", "pointsgrab", "quizbomb", "jackpot" or "prequestion".</summary>
    [JsonProperty("id")] public string? Id;
    [JsonProperty("probability")] public float Probability;
}

/// <summary>The configuration of any bonus game.</summary>
public abstract class BonusConfigBase;

public sealed class SpinWheelConfig : BonusConfigBase
{
    /// <summary>Reward ids around the wheel.</summary>
    [JsonProperty("Options")] public List<string> Options = [];
}

public sealed class QuizBombConfig : BonusConfigBase
{
    [JsonProperty("winProbability")] public int WinProbability;
    /// <summary>Reward ids.</summary>
    [JsonProperty("rewards")] public List<string> Rewards = [];
}

public sealed class PitfallConfig : BonusConfigBase
{
    /// <summary>Seconds.</summary>
    [JsonProperty("timer")] public int Timer;
    /// <summary>JSON of the question that a test screen asks without a game.</summary>
    [JsonIgnore] public string? Question;
}

public sealed class PointsGrabConfig : BonusConfigBase
{
    [JsonProperty("gameTime")] public float GameTime;
    [JsonProperty("spinSpeed")] public float SpinSpeed;
    [JsonProperty("coinsCount")] public int CoinsCount;
    [JsonProperty("rareCoinProbability")] public int RareCoinProbability;
    [JsonProperty("coinReward")] public int CoinReward;
    [JsonProperty("rareCoinReward")] public int RareCoinReward;
    [JsonProperty("respawnTime")] public float RespawnTime;
}

public sealed class BonusJackpotConfig : BonusConfigBase
{
    [JsonProperty("symbol")] public List<Symbol>? Symbols;
    /// <summary>Percent.</summary>
    [JsonProperty("winProbability")] public float WinProbability;
    [JsonProperty("symbolWinProbability")] public List<SymbolWinProbability>? SymbolWinProbabilities;

    /// <summary>The symbol of the highest reward; the first of equals.</summary>
    [JsonIgnore] public Symbol? JackpotSymbol => Symbols?.MaxBy(symbol => symbol.Reward);

    public Symbol? GetRandomSymbol() => Symbols is { Count: > 0 } ? Chance.OneOf(Symbols) : null;

    public sealed class SymbolWinProbability
    {
        [JsonProperty("id")] public string? Id;
        [JsonProperty("probability")] public float Probability;
    }
}

public sealed class GoldenQuestionConfig
{
    [JsonProperty("logo")] public string? LogoUrl;
    [JsonProperty("intro")] public string? IntroVideo;
    [JsonProperty("win")] public string? WinVideo;
    /// <summary>Web page of the prize claim.</summary>
    [JsonProperty("claim_url")] public string? ClaimUrl;
    [JsonProperty("goldenQuestionEnabled")] public bool GoldenQuestionEnabled;
    /// <summary>One for each prize.</summary>
    [JsonProperty("symbol")] public List<GoldenSpinSymbol>? Symbols;
}
