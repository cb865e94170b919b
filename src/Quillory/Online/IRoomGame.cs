using Quillory.Data;

namespace Quillory.Online;

/// <summary>The game that is played in the room.</summary>
public interface IRoomGame
{
    event Action? OnGameSaved;

    /// <summary>Seconds left, at each tick of the host's turn timer.</summary>
    event Action<int>? OnTurnTimerUpdate;

    /// <summary>Seconds of a new turn.</summary>
    event Action<int>? OnSetTurnTimer;

    /// <summary>The current player's new total.</summary>
    event Action<int>? OnPointsUpdated;

    GameData? GameData { get; }

    void SaveGame();
    void DeleteGameSave();
}
