/*
 * Runs the jackpot from the draw to the payout. Prepare draws the result first and builds the
 * reels around it, so the spin only shows what is already decided. A tap goes through StartSpin
 * and the Spinned call to StartBonusGame; BonusGameStarted then moves the reels, and the end of
 * that sequence calls EndBonusGame. The steps share Record, whose SpinStarted and IsResultRevealed
 * tell how far the game has come.
 */
using System.Globalization;
using Quillory.Backend;
using Quillory.Data;
using Quillory.Data.Bonuses;
using Quillory.Engine.Tweens;
using Quillory.Online;
using Quillory.Play;

namespace Quillory.Bonuses;

/// <summary>Three reels; three of a kind win points. The host draws what they stop at, every device runs them there.</summary>
public sealed class BonusJackpotModel : BonusGameModel<BonusJackpotGameData, BonusJackpotConfig>
{
    /// <summary>Of the first reel, in seconds.</summary>
    public const float REEL_SPIN_TIME = 1.2f;

    private readonly RemoteCall spinned;
    private Sequence? spinSequence;

    public BonusJackpotModel(PhotonModel room, GameModel game, ReconnectModel reconnect) : base("jackpot", "Jackpot", room, game, reconnect) =>
        spinned = View.Call("Spinned", Way.TurnToHost, Spinned);

    /// <summary>The screen's, for each step of the reels.</summary>
    public Action? OnReelsPositionUpdated { get; set; }

    /// <summary>Pictures on each reel.</summary>
    public List<int> SymbolsCount { get; } = [32, 45, 60];

    // A tester's wishes for the next game; the first of them counts.

    /// <summary>"lose", or the id of a symbol.</summary>
    public string? OverrideResult { get; set; }
    public bool OverrideBonus { get; set; }
    public bool OverrideWin { get; set; }
    public bool OverrideLoss { get; set; }

    /// <summary>The best first.</summary>
    public List<Symbol> GetRewards => [.. (Record?.Symbols ?? []).OrderByDescending(symbol => symbol.Reward)];

    public void StartSpin()
    {
        // Without a game, or once the reels have been started, a tap sends nothing.
        if (Record is not { SpinStarted: false })
            return;
        if (IsHost)
            LogEvent(GameSessionMetrics.BonusEvent.Activated, nameB: null);
        spinned.Send();
    }

    /// <summary>Host: lets every reel run. Called again, they run from where they are.</summary>
    protected override void Start()
    {
        // Set before the base goes on, so that from here StartSpin and Spinned turn further taps
        // away.
        Record!.SpinStarted = true;
        base.Start();
    }

    protected override void End()
    {
        // The view's Restore reads this to show the result instead of a second spin.
        Record!.IsResultRevealed = true;
        base.End();
    }

    protected override void BonusGameStarted()
    {
        // An older sequence would go on moving the same reels and call EndBonusGame as well.
        spinSequence?.Kill();
        spinSequence = Sequence();
        // All tweens are inserted at 0 and so run together, for 1.2, 1.8 and 2.4 s: the reels stop
        // from left to right. The later strips are longer too, which keeps the average speeds
        // close, at about 25 pictures a second.
        foreach (var (place, reel) in (Record!.Reels ?? []).Index())
            spinSequence.Insert(0, Life.Tween(() => reel.NormalisedPosition, value => reel.NormalisedPosition = value, reel.NormalisedStopPosition, REEL_SPIN_TIME * (1 + place * 0.5f)).Ease(Ease.OutSine));
        // The sequence lasts as long as its slowest reel, so the game ends only when all three
        // stand.
        spinSequence.OnUpdate(() => OnReelsPositionUpdated?.Invoke()).OnComplete(EndBonusGame);
        base.BonusGameStarted();
    }

    protected override void BonusGameEnded()
    {
        spinSequence?.Kill();
        // Puts every reel at its stop, also on a device whose own spin was cut short or never ran.
        foreach (var reel in Record!.Reels ?? [])
            reel.NormalisedPosition = reel.NormalisedStopPosition;
        OnReelsPositionUpdated?.Invoke();
        base.BonusGameEnded();
    }

    protected override void LogPresented() => LogEvent(GameSessionMetrics.BonusEvent.Presented, nameB: null);

    protected override void ApplyResult()
    {
        var result = Record!.Result;
        // Neither a loss nor a symbol worth 0 touches the points, but both are logged below with a
        // prize of 0.
        if (result is { Reward: not 0 })
            GameModel.AddPoints(result.Reward);
        LogEvent(GameSessionMetrics.BonusEvent.Finished, "is_jackpot", (result?.IsJackpot == true).ToString(), "prize", (result?.Reward ?? 0).ToString(CultureInfo.InvariantCulture));
    }

    public override BonusConfigBase ConfigOf(GlobalConfig config, GameData game) => config.JackpotConfig;

    protected override BonusJackpotGameData? Prepare(BonusJackpotConfig config, int playerId)
    {
        // An empty list must not get further, because AnyOf would take an element from it and
        // throw.
        var problem = config.Symbols is not { Count: > 0 } ? "missing symbols" : config.SymbolWinProbabilities is null ? "missing win probabilities" : null;
        if (problem is not null)
        {
            Scene.Log.Error($"Jackpot bonus config invalid, {problem}");
            return null;
        }
        var drawn = DrawResult(config);
        // A copy: the settings outlive the game.
        var result = drawn is null ? null : new Symbol { Id = drawn.Id, Reward = drawn.Reward, IsJackpot = drawn.Id == config.JackpotSymbol?.Id };
        var reels = SymbolsCount.ConvertAll(count => new Reel { Symbols = [.. Enumerable.Range(0, count).Select(_ => AnyOf(config.Symbols!))] });
        // A reel stops at the last picture of its strip, so the same symbol there on all three
        // makes the win. Everything above it is drawn at random and only runs past.
        if (result is not null)
            reels.ForEach(reel => reel.Symbols![^1] = result);
        else
            AvoidThreeOfAKind(reels, config.Symbols!);
        return new BonusJackpotGameData { Reels = reels, Result = result, Symbols = config.Symbols };
    }

    protected override void StopWaits()
    {
        base.StopWaits();
        spinSequence?.Kill();
    }

    private Symbol AnyOf(List<Symbol> symbols) => symbols[Scene.Random.Next(symbols.Count)];

    /// <summary>Nobody would understand why it wins nothing.</summary>
    private void AvoidThreeOfAKind(List<Reel> reels, List<Symbol> symbols)
    {
        var first = reels[0].Symbols![^1].Id;
        // Only the last reel is changed, and only to a symbol with another id. If the settings
        // know a single id, the three stay alike.
        if (reels.TrueForAll(reel => reel.Symbols![^1].Id == first) && symbols.FindAll(symbol => symbol.Id != first) is { Count: > 0 } others)
            reels[^1].Symbols![^1] = AnyOf(others);
    }

    private Symbol? DrawResult(BonusJackpotConfig config)
    {
        if (OverrideBonus)
        {
            // The wish is used up even if no symbol has its id; then the next wishes and the
            // ordinary draw decide.
            var wish = OverrideResult;
            (OverrideBonus, OverrideResult) = (false, null);
            if (wish == Rewards.REWARD_LOSE)
                return null;
            if (config.Symbols!.Find(symbol => symbol.Id == wish) is { } wished)
                return wished;
        }
        if (OverrideWin)
        {
            OverrideWin = false;
            return AnyOf(config.Symbols!);
        }
        if (OverrideLoss)
        {
            OverrideLoss = false;
            return null;
        }
        // WinProbability is in percent: at 30, a draw of 0.45 gives 45 and loses, 0.2 gives 20 and
        // goes on to the symbols. At 100 every draw wins through to them.
        return Scene.Random.NextSingle() * 100 > config.WinProbability ? null : DrawSymbol(config, Scene.Random.NextSingle());
    }

    /// <param name="part">0..1 of all the weights.</param>
    internal static Symbol? DrawSymbol(BonusJackpotConfig config, float part)
    {
        // A weight without its symbol would win nothing.
        var weights = config.SymbolWinProbabilities!.Where(entry => config.Symbols!.Exists(symbol => symbol.Id == entry.Id)).OrderBy(entry => entry.Probability).ToList();
        // The weights need not add up to 100. With 10, 30 and 60, a part of 0.25 draws 25; the
        // running sums are 10 and 40, so the second entry wins.
        var drawn = part * weights.Sum(entry => entry.Probability);
        var sum = 0f;
        // The sum grows inside the search, which relies on Find going through the list in order. A
        // part of 1 is passed by no sum and takes the last entry.
        var won = weights.Find(entry => (sum += entry.Probability) > drawn) ?? weights.LastOrDefault();
        return config.Symbols!.Find(symbol => symbol.Id == won?.Id);
    }

    private void Spinned()
    {
        // Two devices may tap at once.
        if (Record is { SpinStarted: false })
            StartBonusGame();
    }
}
