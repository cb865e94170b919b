/*
 * Holds the settings and running total of a coin-collecting bonus game, whose slots each have an
 * id and at most one coin.
 */
namespace Quillory.Data.Bonuses;

public sealed class PointsGrabData : BonusGameData
{
    public float GameTime;
    public float SpinSpeed;
    public int CoinsCount;
    public int RareCoinProbability;
    public int CoinReward;
    public int RareCoinReward;
    public float RespawnTime;
    public int TotalCollectedPoints;
    public List<CoinSlot> Slots = [];
}

public sealed class CoinSlot(int id)
{
    public int Id = id;
    public Coin? Coin;

    /// <summary>
    /// Replaces the coin the slot held before; the slot keeps a reference, not a copy.
    /// </summary>
    public void SetCoinData(Coin coin) => Coin = coin;
}

public sealed class Coin
{
    public CoinType CoinType;
}

public enum CoinType { Normal, Rare }
