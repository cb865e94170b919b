using Quillory.Data;
using Quillory.Play;

namespace Quillory.Online;

// What online play hears from and asks of the models beside it; each of those models implements its own.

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

/// <summary>What the host has recorded for devices that come back.</summary>
public interface IReconnectRecord : IReconnection
{
    bool IsQuestionActive { get; }
    void ResetGameData();
}

public interface IMicrophonePermission
{
    void SetMicrophonePermission();
}
