/*
 * Tests how the boosts model decides between a bonus game, a reward before the question and
 * nothing. Two fake games, wheel and bomb, note how they were started, and two counters note the
 * model's events. Check runs one decision and lets enough time pass for its result; the tests call
 * it repeatedly or hand the model a saved state.
 */
using Quillory.Backend;
using Quillory.Bonuses;
using Quillory.Data;
using Quillory.Data.Bonuses;
using Quillory.DevTools;
using Quillory.Shell;

namespace Quillory.Tests.Bonuses;

public sealed class BoostsTests : IDisposable
{
    private readonly TestDevice device = new();
    private readonly GameData game;
    /// <summary>
    /// The first name is the id used in the draw, the second the type under which a saved game is
    /// found again.
    /// </summary>
    private readonly Game wheel = new("spinToWin", "SpinWheel"), bomb = new("quizbomb", "QuizBomb");
    private readonly BoostsModel boosts;
    private int nothing, rewards;

    public BoostsTests()
    {
        using var running = device.Scene.Enter();
        game = new SampleGame(device.Scene).Data;
        // Only the wheel can be drawn. The bomb starts solely when a tester chooses it, so the two
        // ways can be told apart.
        GlobalConfigModel.GlobalConfig!.BonusesConfig = new BonusConfig { Probabilities = [new BonusProbability { Id = "spinToWin", Probability = 1 }] };
        boosts = new BoostsModel([wheel, bomb]);
        boosts.OnNoBoostGiven += () => nothing++;
        boosts.OnPreQuestionBoost += () => rewards++;
    }

    public void Dispose() => device.Dispose();

    private void Check()
    {
        using (device.Scene.Enter())
            boosts.CheckForBoosts(game);
        // The result comes with a delay, so the counters may only be read after this.
        device.Scene.AdvanceBy(2.1);
    }

    [Fact]
    public void The_drawn_game_starts_and_the_next_check_finds_nothing()
    {
        Check();
        Assert.Equal((game.CurrentPlayer.UserId, 0), (wheel.Player, nothing));
        // The same side in the same round has had its draw, so the second check ends in the event
        // for no boost and the wheel's starts stay at 1.
        Check();
        Assert.Equal((1, 1), (wheel.Starts, nothing));
    }

    [Fact]
    public void Of_a_testers_choices_the_first_counts_and_the_other_waits()
    {
        (boosts.PreQuestionBoost, boosts.QuizBombBoost) = (true, true);
        // The bomb goes first and uses up only its own choice. The reward follows at the next
        // check, and the wheel is not drawn in either.
        Check();
        Assert.Equal((1, 0, 0), (bomb.Starts, wheel.Starts, rewards));
        Check();
        Assert.Equal((1, 0, 1), (bomb.Starts, wheel.Starts, rewards));
        Assert.Equal(0, nothing);
    }

    [Fact]
    public void A_returning_host_goes_on_with_the_rounds_draws()
    {
        Check();
        // Builds the selector anew from its own saved state. If the draw already made were lost,
        // the wheel would start a second time below.
        using (device.Scene.Enter())
            boosts.InitSelector(game, new ReconnectData { SyncData = { BonusSelectorData = boosts.GetBonusSelectorReconnectData() } });
        Check();
        Assert.Equal(1, wheel.Starts);
    }

    [Fact]
    public void A_game_that_was_left_goes_on_and_one_that_is_gone_makes_room_for_the_question()
    {
        // Found by its type, the bomb gets the saved record through SetGameData and is not started
        // afresh.
        boosts.SetBoostData(new BonusData("QuizBomb", new QuizBombData(), false), isHost: true);
        Assert.IsType<QuizBombData>(bomb.Record);
        // No game of this type is registered. A guest stays silent about it; only the host
        // announces that there is no boost, so the question is called for once.
        boosts.SetBoostData(new BonusData("Jackpot", null, false), isHost: false);
        Assert.Equal(0, nothing);
        boosts.SetBoostData(new BonusData("Jackpot", null, false), isHost: true);
        Assert.Equal(1, nothing);
    }

    /// <summary>
    /// A bonus game that does nothing but remember its starts, its player and its record. The empty
    /// event accessors drop their subscribers, so it never reports an end.
    /// </summary>
    private sealed class Game(string id, string type) : IBonusModel
    {
        public event Action? OnInitialized { add { } remove { } }
        public event Action? OnBonusGameStarted { add { } remove { } }
        public event Action? OnBonusGameUpdated { add { } remove { } }
        public event Action? OnBonusGameEnded { add { } remove { } }
        public event Action? OnCompleted { add { } remove { } }
        public event Action? OnSkipBonus { add { } remove { } }

        public string Id => id;
        public string BonusType => type;
        public bool IsHost => true;
        public int Starts { get; private set; }
        public int Player { get; private set; }
        public BonusGameData? Record { get; private set; }

        /// <summary>
        /// The same configuration serves both fakes, as InitBonus doesn't look at it.
        /// </summary>
        public BonusConfigBase ConfigOf(GlobalConfig config, GameData game) => config.SpinWheelConfig;
        public void InitBonus(BonusConfigBase bonusConfig, bool isHost, int playerId) => (Player, Starts) = (playerId, Starts + 1);
        public void SetGameData(BonusGameData gameData, bool isHost) => Record = gameData;
        public void StartBonusGame() { }
        public void UpdateBonusGame() { }
        public void EndBonusGame() { }
        public void CompleteBonus() { }
        public void Reset() { }
        public void Init(Action<IModel>? onCompleted, Action<IModel, string>? onFailed) { }
    }
}
