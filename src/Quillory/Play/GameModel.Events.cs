using Quillory.Data;

namespace Quillory.Play;

// Listeners run before the operation that raises the event returns. "Host" marks what only the host's device raises.
public sealed partial class GameModel
{
    public event Action? OnGameCreated;
    public event Action? OnGameJoined;
    public event Action? OnGameStarted;

    /// <summary>Host.</summary>
    public event Action? OnGameCompleted;

    public event Action? OnGameFinished;
    public event Action<Player>? OnPlayerSet;
    public event Action<QuestionData>? OnQuestionAsked;
    public event Action<string>? OnAnswerFromVoice;
    public event Action? OnGoToRingReward;

    /// <summary>Host: the time was up.</summary>
    public event Action? OnNextPlayerTurn;

    /// <summary>Host: the first side, and whether it has the rings for the final round.</summary>
    public event Action<Player, bool>? OnRoundStarted { add => turns.OnRoundStarted += value; remove => turns.OnRoundStarted -= value; }

    /// <summary>Host.</summary>
    public event Action<bool>? OnTurnStarted { add => turns.OnTurnStarted += value; remove => turns.OnTurnStarted -= value; }

    /// <summary>Host: the same side goes on.</summary>
    public event Action<bool>? OnTurnContinued { add => turns.OnTurnContinued += value; remove => turns.OnTurnContinued -= value; }

    /// <summary>Host.</summary>
    public event Action<Player>? OnNextPlayerSet { add => turns.OnNextPlayerSet += value; remove => turns.OnNextPlayerSet -= value; }

    /// <summary>Host.</summary>
    public event Action? OnRoundCompleted { add => turns.OnRoundCompleted += value; remove => turns.OnRoundCompleted -= value; }

    /// <summary>Host.</summary>
    public event Action<bool>? OnFinalRoundStarted { add => turns.OnFinalRoundStarted += value; remove => turns.OnFinalRoundStarted -= value; }

    /// <summary>Host.</summary>
    public event Action? OnFinalRoundContinued { add => turns.OnFinalRoundContinued += value; remove => turns.OnFinalRoundContinued -= value; }

    public event Action<CategoryData>? OnCategorySelected { add => categories.OnCategorySelected += value; remove => categories.OnCategorySelected -= value; }

    /// <summary>Null when the game has no random category.</summary>
    public event Action<CategoryData?>? OnRandomCategorySelected { add => categories.OnRandomCategorySelected += value; remove => categories.OnRandomCategorySelected -= value; }

    /// <summary>The category and the ring's colour.</summary>
    public event Action<CategoryData, string>? OnSetAutoRingCategory { add => categories.OnSetAutoRingCategory += value; remove => categories.OnSetAutoRingCategory -= value; }

    /// <summary>Host.</summary>
    public event Action<QuestionData>? OnQuestionChoose { add => questions.OnQuestionChoose += value; remove => questions.OnQuestionChoose -= value; }

    /// <summary>Host.</summary>
    public event Action? OnQuestionChooseFailed { add => questions.OnQuestionChooseFailed += value; remove => questions.OnQuestionChooseFailed -= value; }

    public event Action<int>? OnSetTurnTimer { add => timer.OnSetTurnTimer += value; remove => timer.OnSetTurnTimer -= value; }

    /// <summary>Host: each second of the countdown, for the others to be told.</summary>
    public event Action<int>? OnTurnTimerUpdate { add => timer.OnTurnTimerUpdate += value; remove => timer.OnTurnTimerUpdate -= value; }

    /// <summary>Each second of the host's countdown, on every device.</summary>
    public event Action<int>? OnTurnTimerUpdated { add => timer.OnTurnTimerUpdated += value; remove => timer.OnTurnTimerUpdated -= value; }

    /// <summary>Host.</summary>
    public event Action? OnGameTimeout { add => timer.OnGameTimeout += value; remove => timer.OnGameTimeout -= value; }

    /// <summary>Host: the side and the points at stake.</summary>
    public event Action<Player, int>? OnCorrectAnswer { add => judge.OnCorrectAnswer += value; remove => judge.OnCorrectAnswer -= value; }

    /// <inheritdoc cref="OnCorrectAnswer"/>
    public event Action<Player, int>? OnWrongAnswer { add => judge.OnWrongAnswer += value; remove => judge.OnWrongAnswer -= value; }

    /// <summary>Host: whether the boost before the question was on.</summary>
    public event Action<bool>? OnAssistsAwarded { add => judge.OnAssistsAwarded += value; remove => judge.OnAssistsAwarded -= value; }

    /// <summary>Host: the side's id and the ring's colour, also for a colour that it had.</summary>
    public event Action<int, string>? OnRingCollected { add => judge.OnRingCollected += value; remove => judge.OnRingCollected -= value; }

    /// <summary>The current side's new total, for the host to tell.</summary>
    public event Action<int>? OnPointsUpdated { add => points.OnPointsUpdated += value; remove => points.OnPointsUpdated -= value; }

    /// <summary>The current side's new total, on every device.</summary>
    public event Action<int>? OnPointsAdded { add => points.OnPointsAdded += value; remove => points.OnPointsAdded -= value; }

    public event Action? OnExtraTimeAssist { add => assists.OnExtraTimeAssist += value; remove => assists.OnExtraTimeAssist -= value; }
    public event Action? OnSkipAssist { add => assists.OnSkipAssist += value; remove => assists.OnSkipAssist -= value; }

    /// <summary>The two letters taken away, and how many of the assists are left.</summary>
    public event Action<List<string>, int>? OnFiftyFiftyAssist { add => assists.OnFiftyFiftyAssist += value; remove => assists.OnFiftyFiftyAssist -= value; }

    public event Action? OnUpdateExtraTimeAssist { add => assists.OnUpdateExtraTimeAssist += value; remove => assists.OnUpdateExtraTimeAssist -= value; }
    public event Action? OnUpdateSkipAssist { add => assists.OnUpdateSkipAssist += value; remove => assists.OnUpdateSkipAssist -= value; }
    public event Action? OnUpdateFiftyFiftyAssist { add => assists.OnUpdateFiftyFiftyAssist += value; remove => assists.OnUpdateFiftyFiftyAssist -= value; }
    public event Action? OnLostAllAssistReward { add => assists.OnLostAllAssistReward += value; remove => assists.OnLostAllAssistReward -= value; }

    public event Action? OnGameSaved { add => save.OnGameSaved += value; remove => save.OnGameSaved -= value; }
    public event Action? OnGameSaveDeleted { add => save.OnGameSaveDeleted += value; remove => save.OnGameSaveDeleted -= value; }

    /// <summary>Whether the game was loaded only to report it to the backend.</summary>
    public event Action<bool>? OnGameLoaded { add => save.OnGameLoaded += value; remove => save.OnGameLoaded -= value; }

    public event Action? OnGameLoadedFailed { add => save.OnGameLoadedFailed += value; remove => save.OnGameLoadedFailed -= value; }
    public event Action? OnGameSavedToServer { add => record.OnGameSavedToServer += value; remove => record.OnGameSavedToServer -= value; }
}
