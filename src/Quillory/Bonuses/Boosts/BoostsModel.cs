/*
 * Picks at most one boost per check and reports when there is none. CheckForBoosts prefers a
 * tester's choice and otherwise asks the BonusSelector; Give turns the resulting id into a call of
 * InitBonus on the matching game or into OnPreQuestionBoost, and sets boostGiven. After a choice
 * by the selector, a timer reads that flag and raises OnNoBoostGiven if nothing was given.
 * SetBoostData bypasses all this and resumes a game from its saved record.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Bonuses;

/// <summary>The host's decision whether something comes before a question: a bonus game, a reward for the right answer, or nothing.</summary>
/// <param name="games">Those that this game has. In their order the testers' choices count.</param>
public sealed class BoostsModel(IReadOnlyList<IBonusModel> games) : SceneObject, IModel
{
    /// <summary>
    /// Seconds from the selector's check to the moment when OnNoBoostGiven may be raised.
    /// </summary>
    private const float NoBoostDelay = 2;

    /// <summary>The reward for the right answer.</summary>
    private const string PreQuestion = "prequestion";

    /// <summary>
    /// Ids waiting to be used. A check removes the one it takes, so a choice works once.
    /// </summary>
    private readonly HashSet<string> forced = [];
    private BonusSelector? bonusSelector;
    private Engine.Scenes.Timer? checkBoostGivenOrNot;
    /// <summary>
    /// Set by Give alone and cleared at the start of each check, so the timer judges only the check
    /// that started it.
    /// </summary>
    private bool boostGiven;

    public event Action? OnNoBoostGiven;
    public event Action? OnPreQuestionBoost;

    // A tester's choice for the next check. The first of them counts.

    public bool SpinTheWheelBoost { get => IsForced("spinToWin"); set => Force("spinToWin", value); }
    public bool JackpotBoost { get => IsForced("jackpot"); set => Force("jackpot", value); }
    public bool QuizBombBoost { get => IsForced("quizbomb"); set => Force("quizbomb", value); }
    public bool PitfallBoost { get => IsForced("pitfall"); set => Force("pitfall", value); }
    public bool PointsGrabBoost { get => IsForced("pointsgrab"); set => Force("pointsgrab", value); }
    public bool PreQuestionBoost { get => IsForced(PreQuestion); set => Force(PreQuestion, value); }

    /// <summary>
    /// Falls back to a default configuration while none is there, so callers needn't test for null.
    /// </summary>
    private static GlobalConfig GlobalConfig => GlobalConfigModel.GlobalConfig ?? new();

    public void Init(Action<IModel> onCompleted, Action<IModel, string> onFailed) => onCompleted(this);

    /// <param name="reconnectData">Of the game in which this device is back.</param>
    public void InitSelector(GameData gameData, ReconnectData? reconnectData)
    {
        bonusSelector = new BonusSelector(gameData, GlobalConfig.BonusesConfig, Scene.Random, Scene.Log);
        if (reconnectData is null)
            Scene.Log.Information("Initialised BonusSelector");
        // With no remembered state the new selector keeps the values it was built with.
        if (reconnectData?.SyncData?.BonusSelectorData is not { } memory)
            return;
        bonusSelector.PreviousRound = memory.PreviousRound;
        // A count missing from the memory leaves the fresh selector's own value in place, while
        // PreviousRound is taken over as it is.
        bonusSelector.GivenEvenTurns = memory.GivenEvenTurns ?? bonusSelector.GivenEvenTurns;
        bonusSelector.GivenOddTurns = memory.GivenOddTurns ?? bonusSelector.GivenOddTurns;
        Scene.Log.Information("Initialised BonusSelector with reconnection data");
    }

    public BonusSelectorReconnectData? GetBonusSelectorReconnectData() => bonusSelector is not { } selector ? null : new BonusSelectorReconnectData
    {
        PreviousRound = selector.PreviousRound, GivenEvenTurns = selector.GivenEvenTurns, GivenOddTurns = selector.GivenOddTurns,
    };

    public void CheckForBoosts(GameData gameData)
    {
        boostGiven = false;
        // A timer left from the previous check would find the flag just cleared and raise
        // OnNoBoostGiven too early.
        checkBoostGivenOrNot?.Cancel();
        // No timer is needed on this path: TakeForced returns only ids that Give knows, so a boost
        // is certain to be given.
        if (TakeForced() is { } forced)
        {
            Give(forced, gameData);
            return;
        }
        // Covers a check that comes before the selector was set up by a game start or a
        // reconnection.
        if (bonusSelector is null)
            InitSelector(gameData, null);
        if (bonusSelector!.Select() is { } bonus)
            Give(bonus.Id, gameData);
        else
            Scene.Log.Information("No bonus selected");
        // Runs even when a bonus was selected; the flag then keeps it silent. If nothing was
        // selected, or Give didn't know the id, OnNoBoostGiven follows two seconds later.
        checkBoostGivenOrNot = After(NoBoostDelay, CheckBoostGivenOrNot);
    }

    /// <summary>Takes up the bonus game in which this device left.</summary>
    public void SetBoostData(BonusData bonusData, bool isHost)
    {
        // Needs both a saved record and a game of that BonusType, which is compared here instead
        // of Id. A device that isn't the host does nothing when either is missing.
        if (bonusData.GameData is { } record && games.FirstOrDefault(game => game.BonusType == bonusData.BonusType) is { } game)
            game.SetGameData(record, isHost);
        else if (isHost)
        {
            // Otherwise everybody would wait for ever.
            Scene.Log.Error($"The bonus game {bonusData.BonusType} can't be taken up");
            OnNoBoostGiven?.Invoke();
        }
    }

    public bool IsForced(string id) => forced.Contains(id);

    /// <param name="id">As <see cref="IBonusModel.Id"/> says.</param>
    public void Force(string id, bool isForced)
    {
        // Also guards the properties above: setting one whose game isn't in the list throws, even
        // when it is set to false.
        if (!Ids.Contains(id))
            throw new ArgumentException($"There is no bonus {id}");
        if (isForced)
            forced.Add(id);
        else
            forced.Remove(id);
    }

    private IEnumerable<string> Ids => games.Select(game => game.Id).Append(PreQuestion);

    private string? TakeForced()
    {
        // Follows the order of the games, with the pre-question reward last, and not the order in
        // which the choices were made. With "prequestion" and a game both forced, the game comes
        // now and the reward at the next check.
        var first = Ids.FirstOrDefault(forced.Contains);
        if (first is not null)
            forced.Remove(first);
        return first;
    }

    private void Give(string? id, GameData gameData)
    {
        if (id == PreQuestion)
        {
            boostGiven = true;
            OnPreQuestionBoost?.Invoke();
        }
        else if (games.FirstOrDefault(game => game.Id == id) is { } game)
        {
            boostGiven = true;
            // The device that runs the check becomes the game's host, and the bonus belongs to the
            // player whose turn it is.
            game.InitBonus(game.ConfigOf(GlobalConfig, gameData), true, gameData.CurrentPlayer.UserId);
        }
        else
            Scene.Log.Warning($"Unknown bonus id {id}");
    }

    private void CheckBoostGivenOrNot()
    {
        if (!boostGiven)
            OnNoBoostGiven?.Invoke();
    }
}
