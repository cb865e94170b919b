/*
 * Holds the rules of the quiz bomb: it draws the outcome, takes taps and counts down. A tap is
 * sent to the host, whose Update lights the fuse; Burn then sends the remaining seconds to all
 * devices every second and ends the game at zero. Each device stores the second it receives and
 * raises OnSyncCountdownTimer for its view. Win or loss is settled in Prepare, so the countdown
 * only reveals it.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Data.Bonuses;
using Quillory.Online;
using Quillory.Play;

namespace Quillory.Bonuses;

/// <summary>A bomb that pays, or takes all assists. Whoever doesn't trust it leaves it alone.</summary>
public sealed class QuizBombModel : BonusGameModel<QuizBombData, QuizBombConfig>
{
    private readonly RemoteCall bombTriggered, skipTriggered, skipBonusGame;
    private readonly RemoteCall<int[]> syncTimer;
    /// <summary>
    /// Fields of their own, because RingReward.Take needs them by ref and a property can't be
    /// passed that way.
    /// </summary>
    private bool winAssists, winGoToRing;

    public QuizBombModel(PhotonModel room, GameModel game, ReconnectModel reconnect) : base("quizbomb", "QuizBomb", room, game, reconnect)
    {
        bombTriggered = View.Call("BombTriggered", Way.TurnToHost, BombTriggered);
        skipTriggered = View.Call("SkipTriggered", Way.TurnToHost, SkipTriggered);
        skipBonusGame = View.Call("SkipBonusGame", Way.HostToAll, Skip);
        syncTimer = View.Call<int[]>("SyncTimer", Way.HostToAll, SyncTimer);
    }

    /// <summary>Seconds until it goes off.</summary>
    public event Action<int>? OnSyncCountdownTimer;

    // A tester's wishes for the next game; the first of them counts.

    public bool OverrideWinAssists { get => winAssists; set => winAssists = value; }
    public bool OverrideLossAssists { get; set; }
    public bool OverrideWinGoToRing { get => winGoToRing; set => winGoToRing = value; }

    public void BombTapped(int playerId)
    {
        // Without a record, or once the bomb is lit, the tap is dropped, so a double tap sends
        // nothing more.
        if (Record is not { IsBombTapped: false })
            return;
        if (IsHost)
            LogEvent(GameSessionMetrics.BonusEvent.Activated);
        bombTriggered.Send();
    }

    public void SkipTapped(int playerId)
    {
        if (Record is not { IsBombTapped: false })
            return;
        if (IsHost)
            LogEvent(GameSessionMetrics.BonusEvent.Skipped);
        skipTriggered.Send();
    }

    /// <summary>Host: lights the fuse, or lets it burn on.</summary>
    protected override void Update()
    {
        // Drops a countdown that is still waiting; resuming beside it would take off two seconds
        // per second.
        StopWaits();
        Record!.IsBombTapped = true;
        base.Update();
        Burn();
    }

    protected override void End()
    {
        base.End();
        LogEvent(GameSessionMetrics.BonusEvent.Finished, "is_winner", Record!.IsWinner.ToString());
    }

    public override BonusConfigBase ConfigOf(GlobalConfig config, GameData game) => config.QuizBombConfig;

    protected override QuizBombData? Prepare(QuizBombConfig config, int playerId)
    {
        // Next(101) gives 0 to 100, and the limit itself counts as a win: 50 wins in 51 of 101
        // draws, 100 in all of them.
        var isWinner = Scene.Random.Next(101) <= config.WinProbability;
        var result = -1;
        if (winAssists)
            result = RingReward.Take(ref winAssists, config.Rewards, Rewards.REWARD_ASSISTS);
        else if (winGoToRing)
            result = RingReward.Take(ref winGoToRing, config.Rewards, Rewards.REWARD_GO_TO_RING);
        else if (OverrideLossAssists)
            (isWinner, OverrideLossAssists) = (false, false);
        // A wished prize that was found makes the game a win whatever the draw said. If none was
        // found, result stays negative and the draw stands.
        isWinner |= result >= 0;
        if (isWinner && result < 0)
            result = RingReward.Draw(config.Rewards, GameModel.GameData, Scene.Random);
        // With nothing to win it would be no game.
        return isWinner && result < 0 ? null
            : new QuizBombData { PlayerId = playerId, WinProbability = config.WinProbability, Rewards = config.Rewards, IsWinner = isWinner, Result = result };
    }

    private void BombTriggered()
    {
        // Tested again on arrival, since the bomb may have been lit between sending and receiving.
        if (Record is { IsBombTapped: false })
            UpdateBonusGame();
    }

    private void SkipTriggered()
    {
        // Somebody else may have lit it meanwhile.
        if (IsHost && Record is { IsBombTapped: false })
            skipBonusGame.Send();
    }

    private void SyncTimer(int[] time)
    {
        // The message carries its one number in an array; an empty one, or one that comes without
        // a game, is ignored.
        if (Record is null || time.Length == 0)
            return;
        Record.CountdownTimer = time[0];
        OnSyncCountdownTimer?.Invoke(time[0]);
    }

    private void Burn()
    {
        var left = Record!.CountdownTimer;
        // Sends before testing, so that zero reaches the devices too. A timer of 3 sends 3, 2, 1
        // and 0, and the game ends after three seconds.
        syncTimer.Send([left]);
        if (left <= 0)
        {
            EndBonusGame();
            return;
        }
        Wait(1, () =>
        {
            Record.CountdownTimer--;
            Burn();
        });
    }
}
