/*
 * Holds the state of a reel game: the reels, their symbols and the result. A reel derives its stop
 * position from its symbol count, so four symbols stop at 0.25, and a missing or empty list gives
 * 0.
 */
using Newtonsoft.Json;

namespace Quillory.Data.Bonuses;

public sealed class BonusJackpotGameData : BonusGameData
{
    public List<Reel>? Reels;
    public bool SpinStarted;
    public Symbol? Result;
    public List<Symbol>? Symbols;
    public bool IsResultRevealed;
}

public sealed class Reel
{
    public List<Symbol>? Symbols;
    /// <summary>1 at rest.</summary>
    public float NormalisedPosition = 1;
    /// <summary>Where the last symbol shows.</summary>
    public float NormalisedStopPosition => Symbols is { Count: > 0 } ? 1f / Symbols.Count : 0;
}

public sealed class Symbol
{
    [JsonProperty("id")] public string? Id;
    [JsonProperty("reward")] public int Reward;
    public bool IsJackpot;
}
