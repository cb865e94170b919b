using Quillory.Data;
using Quillory.Engine.Scenes;

namespace Quillory.Play;

/// <summary>The points of a points game. A standard game has none: nothing here changes it.</summary>
internal sealed class Points(CurrentGame game, Func<bool> isHost, Func<PointsGameConfig?> config, Log log)
{
    /// <summary>Gets the current side's new total, for the host to tell.</summary>
    public event Action<int>? OnPointsUpdated;

    /// <summary>Gets the total that the host has told.</summary>
    public event Action<int>? OnPointsAdded;

    /// <summary>What the current question was last said to be worth.</summary>
    public int AtStake { get; private set; }

    public int PointsToEarn()
    {
        if (!game.IsPointsGame)
            return AtStake;
        AtStake = game.Running.CurrentCategory?.IsRing == true
            ? Reward("correctRingAnswerPoints")
            : Reward("correctAnswerPoints") * (game.CurrentPlayer.AnsweredCounter + 1);
        log.Information($"Points to earn{AtStake}");
        return AtStake;
    }

    public void Earn() => Change(PointsToEarn);
    public void Deduct() => Change(() => -Reward("wrongAnswerDeductPoints"));

    public void AddPoints(int amount)
    {
        if (Change(() => amount))
            OnPointsUpdated?.Invoke(game.CurrentPlayer.CollectedPoints);
    }

    public void AddFinalRoundCompletionPoints()
    {
        // The others hear the new total from the host.
        if (isHost() && game.Data?.Winner is null)
            AddPoints(game.IsPointsGame ? Reward("finalRoundCompletePoints") : 0);
    }

    public void SetTotal(int points)
    {
        if (game.Data?.CurrentPlayer is null)
            return;
        game.CurrentPlayer.CollectedPoints = points;
        OnPointsAdded?.Invoke(points);
    }

    private bool Change(Func<int> amount)
    {
        if (!game.IsPointsGame)
            return false;
        game.CurrentPlayer.CollectedPoints += amount();
        log.Information($"Current points = {game.CurrentPlayer.CollectedPoints}");
        return true;
    }

    private int Reward(string key) => config()?.RewardPoints.GetValueOrDefault(key) ?? 0;
}
