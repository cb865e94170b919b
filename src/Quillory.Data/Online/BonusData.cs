using Newtonsoft.Json;
using Quillory.Data.Bonuses;

namespace Quillory.Data;

/// <summary>The bonus game in progress: one slot for each kind, at most one of them set.</summary>
public sealed class BonusData
{
    /// <summary>The game's model: "SpinWheel", "Jackpot", "QuizBomb", "Pitfall" or "GrabBucks".</summary>
    public string? BonusType;
    public SpinWheelData? SpinWheelData;
    public BonusJackpotGameData? BonusJackpotGameData;
    public QuizBombData? QuizBombData;
    public PitfallData? PitfallData;
    public PointsGrabData? PointsGrabData;
    public bool IsCompleted;

    public BonusData(string type, BonusGameData? gameData, bool isCompleted)
    {
        BonusType = type;
        SpinWheelData = gameData as SpinWheelData;
        BonusJackpotGameData = gameData as BonusJackpotGameData;
        QuizBombData = gameData as QuizBombData;
        PitfallData = gameData as PitfallData;
        PointsGrabData = gameData as PointsGrabData;
        IsCompleted = isCompleted;
    }

    [JsonIgnore]
    public BonusGameData? GameData => BonusType switch
    {
        "SpinWheel" => SpinWheelData,
        "Jackpot" => BonusJackpotGameData,
        "QuizBomb" => QuizBombData,
        "Pitfall" => PitfallData,
        "GrabBucks" => PointsGrabData,
        _ => null,
    };

    [JsonConstructor]
    private BonusData()
    {
    }
}
