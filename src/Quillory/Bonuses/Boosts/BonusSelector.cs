using Quillory.Data;
using Quillory.Engine.Scenes;

namespace Quillory.Bonuses;

/// <summary>Decides on the host which turn gets a bonus, and which.</summary>
/// <remarks>After the first free rounds come one for the sides at even places, one for those at odd places and one for nobody, over and over.</remarks>
public sealed class BonusSelector
{
    public enum BonusState { NoBonus, Even, Odd }

    private const int AllRings = 6;

    private readonly GameData gameData;
    private readonly BonusConfig bonusConfig;
    private readonly Random random;
    private readonly Log log;

    public BonusSelector(GameData gameData, BonusConfig bonusConfig, Random random, Log log)
    {
        (this.gameData, this.bonusConfig, this.random, this.log) = (gameData, bonusConfig, random, log);
        InitEvenOddTurns();
    }

    public BonusState CurrentState { get; private set; }

    /// <summary>The last round in which a bonus was asked for.</summary>
    public int PreviousRound { get; set; }

    /// <summary>Per name: whether the side has had its draw in this round.</summary>
    public Dictionary<string, bool> GivenEvenTurns { get; set; } = [];

    /// <inheritdoc cref="GivenEvenTurns"/>
    public Dictionary<string, bool> GivenOddTurns { get; set; } = [];

    /// <returns>Null when this turn gets no bonus.</returns>
    public BonusProbability? Select()
    {
        var round = gameData.RoundsPlayed;
        if (PreviousRound != round)
        {
            PreviousRound = round;
            InitEvenOddTurns();
        }
        if (round >= 1)
            CurrentState = StateOf(round);
        var player = gameData.CurrentPlayer.Name;
        var bonus = TakeTurn(player) ? GetRandomBonus(GetBonusesForGameType()) : null;
        log.Information($"[BonusSelector] round={round} state={CurrentState} bonus={bonus?.Id ?? "null"} player={player}");
        return bonus;
    }

    private BonusState StateOf(int round)
    {
        var place = round - 1 - Math.Max(0, bonusConfig.BonusFreeRounds);
        return place < 0 ? BonusState.NoBonus : (place % 3) switch { 0 => BonusState.Even, 1 => BonusState.Odd, _ => BonusState.NoBonus };
    }

    private void InitEvenOddTurns()
    {
        foreach (var (place, player) in gameData.Players.Index())
            (place % 2 == 0 ? GivenEvenTurns : GivenOddTurns)[player.Name] = false;
    }

    private bool TakeTurn(string player)
    {
        var given = CurrentState switch { BonusState.Even => GivenEvenTurns, BonusState.Odd => GivenOddTurns, _ => null };
        if (given is null || !given.TryGetValue(player, out var isGiven) || isGiven)
            return false;
        given[player] = true;
        return true;
    }

    private List<BonusProbability> GetBonusesForGameType() => [.. bonusConfig.Probabilities.Where(bonus => bonus.Id switch
    {
        "spinToWin" or "quizbomb" => gameData.GameType == Game.Type.Standard,
        "pointsgrab" or "jackpot" => gameData.GameType == Game.Type.Points,
        // It leads to a ring.
        "pitfall" => gameData.CurrentCategory is { IsRing: false } && gameData.CurrentPlayer.CollectedRings.Count < AllRings,
        "prequestion" => true,
        _ => false,
    })];

    private BonusProbability? GetRandomBonus(List<BonusProbability> bonuses)
    {
        var total = bonuses.Sum(bonus => bonus.Probability);
        var drawn = random.NextSingle() * total;
        var sum = 0f;
        foreach (var bonus in bonuses)
            if (drawn < (sum += bonus.Probability))
                return bonus;
        return bonuses.FirstOrDefault();
    }
}
