using Quillory.Data;

namespace Quillory.Backend;

public interface IRunningGame
{
    event Action<Player, int>? OnCorrectAnswer;
    event Action<Player, int>? OnWrongAnswer;
    event Action? OnGameStarted;
    event Action? OnGameCompleted;

    GameData? GameData { get; }

    /// <summary>Seconds left.</summary>
    int TurnTime { get; }

    /// <summary>Seconds spent on the current question.</summary>
    int SpentQuestionTime { get; }

    /// <summary>What the extra-time assist adds.</summary>
    int AssistExtraTimeSeconds { get; }
}
