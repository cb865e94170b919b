using Quillory.Backend;
using Quillory.Data;
using Quillory.Data.Bonuses;
using Quillory.Online;
using Quillory.Play;

namespace Quillory.Bonuses;

/// <summary>A prize wheel. Where it will stop is drawn before anybody touches it, so that it stops there on every device.</summary>
public sealed class SpinWheelModel : BonusGameModel<SpinWheelData, SpinWheelConfig>
{
    /// <summary>Degrees between the pointer and the next peg.</summary>
    private const float LeastDistance = 4;
    private const int FullTurns = 4;

    private readonly RemoteCall pulledLever;
    private bool winAssists, winGoToRing, badLuck;

    public SpinWheelModel(PhotonModel room, GameModel game, ReconnectModel reconnect) : base("spinToWin", "SpinWheel", room, game, reconnect) =>
        pulledLever = View.Call("PulledLever", Way.TurnToHost, PulledLever);

    /// <summary>The angle at which every wheel stands now.</summary>
    public event Action<float>? OnWheelAngleUpdated;

    // A tester's wishes for the next game; the first of them counts.

    public bool OverrideWinAssists { get => winAssists; set => winAssists = value; }
    public bool OverrideWinGoToRing { get => winGoToRing; set => winGoToRing = value; }
    public bool OverrideBadLuck { get => badLuck; set => badLuck = value; }

    /// <summary>A hand's push, and then nothing but friction.</summary>
    public static float SpinCurve(float time)
    {
        const float Push = 0.06f, Friction = 1.75f;
        const float Braking = (1 - Push) / (Friction + 1), Way = Push / 2 + Braking;
        return time <= 0 ? 0 : time >= 1 ? 1
            : time < Push ? time * time / (2 * Push) / Way
            : 1 - Braking * MathF.Pow((1 - time) / (1 - Push), Friction + 1) / Way;
    }

    public void PullLever(int playerId)
    {
        if (Record is not { IsLeverPulled: false })
            return;
        if (IsHost)
            LogEvent(GameSessionMetrics.BonusEvent.Activated);
        pulledLever.Send();
    }

    /// <summary>Host: lets every wheel turn. Called again, they turn from where they are.</summary>
    protected override void Start()
    {
        (Record!.IsLeverPulled, Record.IsResultRevealed) = (true, false);
        base.Start();
    }

    protected override void End()
    {
        Record!.IsResultRevealed = true;
        base.End();
    }

    protected override void BonusGameEnded()
    {
        OnWheelAngleUpdated?.Invoke(Record!.WheelStopAngle);
        base.BonusGameEnded();
    }

    protected override void ApplyResult() => LogEvent(GameSessionMetrics.BonusEvent.Finished, "reward", Record!.GetReward());

    /// <summary>Before a ring question the wheel never leads to a ring, and every other slice loses.</summary>
    public override BonusConfigBase ConfigOf(GlobalConfig config, GameData game)
    {
        var options = config.SpinWheelConfig.Options;
        return new SpinWheelConfig
        {
            Options = game.CurrentCategory?.IsRing != true
                ? [.. options]
                : [.. options.Where(option => !option.Contains(Rewards.REWARD_LOSE) && !option.Contains(Rewards.REWARD_GO_TO_RING)).SelectMany(option => new[] { Rewards.REWARD_LOSE, option })],
        };
    }

    protected override SpinWheelData? Prepare(SpinWheelConfig config, int playerId)
    {
        var result = winAssists ? RingReward.Take(ref winAssists, config.Options, Rewards.REWARD_ASSISTS)
            : winGoToRing ? RingReward.Take(ref winGoToRing, config.Options, Rewards.REWARD_GO_TO_RING)
            : RingReward.Take(ref badLuck, config.Options, Rewards.REWARD_LOSE);
        if (result < 0)
            result = RingReward.Draw(config.Options, GameModel.GameData, Scene.Random);
        return result < 0 ? null : new SpinWheelData
        {
            PlayerId = playerId, Options = config.Options, Result = result, WheelStopAngle = StopAngle(result, config.Options.Count, Scene.Random.NextSingle()),
        };
    }

    /// <param name="place">0 and 1 are the ends of the slice.</param>
    internal static float StopAngle(int result, int options, float place)
    {
        var slice = 360f / options;
        // Slices too narrow for the distance are hit in the middle.
        var reach = MathF.Max(0, slice / 2 - LeastDistance);
        return (place * 2 - 1) * reach - slice * result - FullTurns * 360;
    }

    private void PulledLever()
    {
        // Two devices may pull at once.
        if (Record is { IsLeverPulled: false })
            StartBonusGame();
    }
}
