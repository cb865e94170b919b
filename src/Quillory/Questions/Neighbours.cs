using Quillory.Data;

namespace Quillory.Questions;

// What the question screens ask of models and views beside them; the scene holds each under its interface, or not at all.

/// <summary>The record with which a device comes back into a running game.</summary>
public interface IQuestionRecord
{
    /// <summary>An ordinary question is on the screen.</summary>
    bool IsQuestionActive { set; }

    /// <summary>The bonus game of the turn; none once a question is asked.</summary>
    BonusData? GetBonusData();

    void SetReconnectState(string state);
    void SetReconnectCategory(CategoryData? category);
    void SetReconnectTurnPlayer(int userId);

    /// <summary>Seconds left.</summary>
    void SetTurnTimer(int seconds);
}

/// <summary>The voices of the devices in the room.</summary>
public interface IVoiceChat
{
    /// <summary>Somebody on this device is heard, or no longer.</summary>
    event Action<bool>? OnReceivingAudio;

    /// <summary>Whether the microphone is switched on, after every change and every attempt; it comes in the next frame.</summary>
    event Action<bool>? OnSwitched;

    bool IsVoiceChatAvailable { get; }

    /// <summary>Switched on, also while the connection is still being made.</summary>
    bool IsTransmittingAudio { get; }

    /// <summary>The player has been asked in this room whether to talk, or has nothing to talk with.</summary>
    bool MicModalShown { get; set; }

    void ManageTrasmitVoice(bool isOn);
}

/// <summary>Celebrates a won ring.</summary>
public interface IRingAward
{
    void AnimateView(Action onComplete);

    /// <summary>Ends it without calling back.</summary>
    void Reset();
}

/// <summary>The die of the turn, on every device.</summary>
public interface ITurnDie
{
    /// <summary>The host has begun a roll.</summary>
    event Action? OnInitialized;

    event Action? OnRollADiceCompleted;

    /// <summary>0 before the roll.</summary>
    int Result { get; }

    void InitRollADice();
}

/// <summary>What may come before a question.</summary>
public interface IBoosts
{
    // Host: one of these, or a bonus game begins.
    event Action? OnNoBoostGiven;
    event Action? OnPreQuestionBoost;

    void CheckForBoosts(GameData gameData, int questionsAnswered);

    /// <summary>Takes up the bonus game in which this device left.</summary>
    void SetBoostData(BonusData bonusData, bool isHost);
}

/// <summary>A bonus game, which opens above the question's intro.</summary>
public interface IBonusGame
{
    event Action? OnInitialized;
    event Action? OnCompleted;

    /// <summary>There is no such game after all.</summary>
    event Action? OnSkipBonus;

    /// <summary>Its screen goes; the turn goes on with <see cref="OnCompleted"/>.</summary>
    event Action? OnBonusGameEnded;
}

/// <summary>A ring question of one kind.</summary>
public interface IRingQuestion
{
    event Action? OnInitialized;
    event Action? OnCompleted;

    /// <summary>The model's name in the log.</summary>
    string Name { get; }

    bool HasRingData { get; }
}

public interface IRingQuestions
{
    /// <summary>Ring categories ask normal questions.</summary>
    bool OverrideNormalRingQuestions { get; }

    /// <summary>One of the ring questions begins, or a normal one is chosen.</summary>
    void ChooseRings();
}

public interface IFinalRound
{
    event Action? OnInitialized;
    void InitFinalRound(FinalRoundConfigs config, bool isHost, int playerId);
}
