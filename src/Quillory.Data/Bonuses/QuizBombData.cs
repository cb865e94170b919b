/*
 * Holds the state of a bonus game with a countdown and a reward drawn by index.
 */
namespace Quillory.Data.Bonuses;

public sealed class QuizBombData : BonusGameData
{
    public int PlayerId;
    public int WinProbability;
    /// <summary>Reward ids.</summary>
    public List<string> Rewards = [];
    /// <summary>Place in <see cref="Rewards"/>; -1 until drawn.</summary>
    public int Result = -1;
    public int CountdownTimer = 3;
    public bool IsBombTapped;
    public bool IsWinner;

    /// <summary>
    /// A Result of -1, or one past the list's end, gives "no_reward" instead of throwing.
    /// </summary>
    public string GetReward() => Data.Rewards.At(Rewards, Result);
}
