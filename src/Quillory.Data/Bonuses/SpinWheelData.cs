namespace Quillory.Data.Bonuses;

/// <summary>The state of any bonus game.</summary>
public abstract class BonusGameData;

public sealed class SpinWheelData : BonusGameData
{
    public int PlayerId;
    /// <summary>Reward ids around the wheel.</summary>
    public List<string> Options = [];
    public bool IsLeverPulled;
    public bool IsResultRevealed;
    public float WheelAngle;
    /// <summary>Place in <see cref="Options"/>; -1 until drawn.</summary>
    public int Result = -1;
    public float WheelStopAngle;

    public string GetReward() => Data.Rewards.At(Options, Result);
}
