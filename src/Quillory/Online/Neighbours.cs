using Quillory.Data;
using Quillory.Engine.Drawing;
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

// What a returning device gives back to the activities of the game; the scene holds each under its interface.

public interface IReturningDie
{
    /// <param name="diceData">None when the die has not been touched.</param>
    void SetDiceData(bool isHost, DiceData? diceData);
}

public interface IReturningRings
{
    /// <param name="hostState">The ring question's screen.</param>
    void SetRingData(SyncData syncData, string hostState, Action onSuccess);
}

public interface IReturningFinalRound
{
    void SetFinalRoundData(FinalRoundData finalRoundData);
}

public interface IReturningGoldenQuestion
{
    /// <param name="config">JSON of the game's <see cref="GoldenQuestionConfig"/>.</param>
    /// <param name="onSuccess">Never called without a golden question.</param>
    void SetGoldenQuestion(GoldenQuestion? goldenQuestion, string? config, bool isHost, bool isPlayedGoldenQuestion, Action? onSuccess);

    void SetGoldenSpinData(GoldenSpinGameData? spinData);
    void SetGoldenQuestionData(GoldenQuestionData? goldenQuestionData);
    void GetQuestionImage(Action<PixelPicture?> onResult);
}

/// <summary>The screen through which a device returns to its game.</summary>
public interface IReconnectScreen
{
    /// <summary>Shows itself over whatever is there, and starts the return anew.</summary>
    void ForceResync();
}
