using Quillory.Backend;
using Quillory.Data;
using Quillory.Data.Bonuses;
using Quillory.Engine.Scenes;
using Quillory.Online;
using Quillory.Play;

namespace Quillory.Bonuses;

/// <summary>The phases of a bonus game. Each game adds its state, its input and its rules.</summary>
/// <remarks>
/// The host changes <see cref="HostActivity{TRecord}.Record"/> and calls <see cref="UpdateBonusGame"/>, or overrides the step that changes it.
/// Whatever it waits for, it waits for with <see cref="Wait"/>: that ends when the game does. Input is a call of its own:
/// <c>tapped = View.Call("Tapped", Way.TurnToHost, …)</c>.
/// </remarks>
public abstract class BonusGameModel<TRecord, TConfig> : HostActivity<TRecord>, IBonusModel where TRecord : BonusGameData where TConfig : BonusConfigBase
{
    private readonly ReconnectModel reconnect;
    private readonly Announcement initComplete, started, updated, ended, completed;
    private Lifetime? waits;
    private bool isOver;

    /// <param name="id">See <see cref="Id"/>.</param>
    /// <param name="bonusType">Also names the game's calls between the devices.</param>
    protected BonusGameModel(string id, string bonusType, PhotonModel room, GameModel game, ReconnectModel reconnect) : base(room, $"Bonus{bonusType}")
    {
        (Id, BonusType, GameModel, this.reconnect) = (id, bonusType, game, reconnect);
        initComplete = Announce("BonusInitComplete", BonusInitComplete);
        started = Announce("BonusGameStarted", BonusGameStarted);
        updated = Announce("BonusGameUpdated", () => OnBonusGameUpdated?.Invoke());
        ended = Announce("BonusGameEnded", BonusGameEnded);
        completed = AnnounceRaw("BonusCompleted", _ => BonusCompleted());
    }

    public event Action? OnInitialized;
    public event Action? OnBonusGameStarted;
    public event Action? OnBonusGameUpdated;
    public event Action? OnBonusGameEnded;
    public event Action? OnCompleted;
    public event Action? OnSkipBonus;

    public string Id { get; }
    public string BonusType { get; }
    public TRecord? GameData => Record;
    public TConfig? Config { get; private set; }

    protected GameModel GameModel { get; }

    public abstract BonusConfigBase ConfigOf(GlobalConfig config, GameData game);

    public void InitBonus(BonusConfigBase bonusConfig, bool isHost, int playerId)
    {
        StopWaits();
        (Config, IsHost) = ((TConfig)bonusConfig, isHost);
        LogStep("InitBonus");
        Record = Prepare(Config, playerId);
        if (!isHost)
            return;
        if (Record is null)
        {
            Skip();
            return;
        }
        initComplete.Send();
        LogPresented();
    }

    public virtual void SetGameData(BonusGameData gameData, bool isHost)
    {
        StopWaits();
        (Record, IsHost, isOver) = ((TRecord)gameData, isHost, false);
        OnInitialized?.Invoke();
    }

    public void StartBonusGame() => AsHost(Start);
    public void UpdateBonusGame() => AsHost(Update);
    public void EndBonusGame() => AsHost(End);

    public void CompleteBonus() => AsHost(() =>
    {
        // Two screens may find that the result has been seen; its effect counts once.
        if (isOver)
            return;
        // Cut off afterwards, the game would count as played, and what it has won must be there, too.
        GameModel.SaveTogether(() =>
        {
            ApplyResult();
            Send(completed, "CompleteBonus");
        });
    });

    private void AsHost(Action step)
    {
        if (IsHost && Record is not null)
            step();
    }

    // The host's steps: a game changes its record, and then the base tells it to every device.

    protected virtual void Start() => Send(started, "StartBonusGame");
    protected virtual void Update() => Send(updated, "UpdateBonusGame");
    protected virtual void End() => Send(ended, "EndBonusGame");

    public void Reset() => StopWaits();

    /// <summary>The state of a new game; none when it can't be played: then the question follows.</summary>
    protected abstract TRecord? Prepare(TConfig config, int playerId);

    /// <summary>Host, before the game is completed.</summary>
    protected virtual void ApplyResult() { }

    protected virtual void BonusGameStarted() => OnBonusGameStarted?.Invoke();
    protected virtual void BonusGameEnded() => OnBonusGameEnded?.Invoke();

    /// <summary>This device: the game is over without a result.</summary>
    protected void Skip()
    {
        isOver = true;
        StopWaits();
        if (Record is not null)
            reconnect.SetBonusData(new BonusData(BonusType, Record, true));
        OnSkipBonus?.Invoke();
    }

    /// <summary>Runs unless the game ends first or <see cref="StopWaits"/> is called.</summary>
    protected Engine.Scenes.Timer Wait(float seconds, Action then) => (waits ??= Life.Own(new Lifetime(Scene))).After(seconds, then);

    protected virtual void StopWaits()
    {
        if (waits is not null)
            Life.Release(waits);
        waits = null;
    }

    /// <summary>Host: keeps the state after an input.</summary>
    protected sealed override void Report(TRecord? record) => reconnect.SetBonusData(new BonusData(BonusType, record, false));

    /// <summary>Host: the same for each tick, without telling the others.</summary>
    protected void KeepTime() => reconnect.SetBonusTimeData(new BonusData(BonusType, Record, false));

    protected virtual void LogPresented() => LogEvent(GameSessionMetrics.BonusEvent.Presented);

    protected void LogEvent(GameSessionMetrics.BonusEvent happened, string? name = null, string? value = null, string? nameB = "metaB", string? valueB = null)
    {
        if (GameModel.GameData is { CurrentPlayer: not null } game)
            Scene.Get<AnalyticsModel>().GameSessionMetrics.LogBonusEvent(BonusType, happened, game, name, value, nameB, valueB);
    }

    protected void LogStep(string step) => Log($"{step}: {BonusType}");

    private void Send(Announcement step, string name)
    {
        LogStep(name);
        step.Send();
    }

    private void BonusInitComplete()
    {
        // Who ran an earlier game may only watch this one.
        IsHost = View.Sender?.UserId == Room.MyUserId;
        isOver = false;
        OnInitialized?.Invoke();
    }

    private void BonusCompleted()
    {
        LogStep("BonusCompleted");
        isOver = true;
        StopWaits();
        // The host alone: a slow device would take away what belongs to the question that follows.
        if (IsHost)
            Room.ClearRoomProperties();
        reconnect.SetBonusData(new BonusData(BonusType, Record, true));
        OnCompleted?.Invoke();
    }
}
