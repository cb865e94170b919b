using System.Globalization;
using Quillory.Backend;
using Quillory.Data;
using Quillory.Data.Bonuses;
using Quillory.Online;
using Quillory.Play;

namespace Quillory.Bonuses;

/// <summary>Coins for the taking: each tapped coin counts and comes back after a while, until the time is up.</summary>
public sealed class PointsGrabModel : BonusGameModel<PointsGrabData, PointsGrabConfig>
{
    private readonly RemoteCall<float> syncTimer;
    private readonly RemoteCall<int> collectedCoin, destroyedCoin, respawnedCoin;

    /// <summary>Host: slots whose coin is on its way back.</summary>
    private readonly HashSet<int> empty = [];
    private bool isRunning;

    public PointsGrabModel(PhotonModel room, GameModel game, ReconnectModel reconnect) : base("pointsgrab", "GrabBucks", room, game, reconnect)
    {
        syncTimer = View.Call<float>("SyncTimer", Way.HostToAll, seconds => OnSyncTimer?.Invoke(seconds));
        collectedCoin = View.Call<int>("CollectedCoin", Way.TurnToHost, CollectedCoin);
        destroyedCoin = View.Call<int>("DestroyedCoin", Way.HostToAll, slot => OnCoinDestroyed?.Invoke(slot));
        respawnedCoin = View.Call<int>("RespawnedCoin", Way.HostToAll, slot => OnCoinRespawned?.Invoke(slot));
    }

    /// <summary>Seconds left.</summary>
    public event Action<float>? OnSyncTimer;

    /// <summary>The slot's id. The state still holds the coin that was taken.</summary>
    public event Action<int>? OnCoinDestroyed;

    /// <summary>The slot's id.</summary>
    public event Action<int>? OnCoinRespawned;

    /// <summary>Every device: the coins are on the screen. On the host the time begins.</summary>
    public void PopulateCoinSlots()
    {
        if (!IsHost || Record is null)
            return;
        StartBonusGame();
        LogEvent(GameSessionMetrics.BonusEvent.Activated);
    }

    protected override void Start()
    {
        StopWaits();
        // Coins that were on their way back when the host left are shown again.
        empty.Clear();
        isRunning = true;
        base.Start();
        Tick();
    }

    public void CollectCoin(int playerId, int slotId) => collectedCoin.Send(slotId);

    protected override void End()
    {
        isRunning = false;
        base.End();
        LogEvent(GameSessionMetrics.BonusEvent.Finished, "points", Record!.TotalCollectedPoints.ToString(CultureInfo.InvariantCulture));
    }

    public override BonusConfigBase ConfigOf(GlobalConfig config, GameData game) => config.PointsGrabConfig;

    protected override PointsGrabData Prepare(PointsGrabConfig config, int playerId) => new()
    {
        GameTime = config.GameTime,
        SpinSpeed = config.SpinSpeed,
        CoinsCount = config.CoinsCount,
        RareCoinProbability = config.RareCoinProbability,
        CoinReward = config.CoinReward,
        RareCoinReward = config.RareCoinReward,
        RespawnTime = config.RespawnTime,
        Slots = [.. Enumerable.Range(1, Math.Max(0, config.CoinsCount)).Select(id => new CoinSlot(id) { Coin = GenerateCoin(config.RareCoinProbability) })],
    };

    protected override void ApplyResult() => GameModel.AddPoints(Record!.TotalCollectedPoints);

    private Coin GenerateCoin(int rareProbability) => new() { CoinType = Scene.Random.NextSingle() * 100 < rareProbability ? CoinType.Rare : CoinType.Normal };

    private void CollectedCoin(int slotId)
    {
        // Two devices may tap the same coin, and a tap may arrive when the time is up.
        if (!isRunning || Record?.Slots.Find(slot => slot.Id == slotId) is not { } slot || !empty.Add(slotId))
            return;
        Record.TotalCollectedPoints += slot.Coin?.CoinType is CoinType.Rare ? Record.RareCoinReward : Record.CoinReward;
        destroyedCoin.Send(slotId);
        slot.SetCoinData(GenerateCoin(Record.RareCoinProbability));
        Wait(Record.RespawnTime, () =>
        {
            empty.Remove(slotId);
            respawnedCoin.Send(slotId);
        });
        UpdateBonusGame();
    }

    private void Tick()
    {
        if (Record!.GameTime > 0)
        {
            Wait(1, () =>
            {
                Record.GameTime--;
                KeepTime();
                syncTimer.Send(Record.GameTime);
                Tick();
            });
            return;
        }
        StopWaits();
        EndBonusGame();
    }
}
