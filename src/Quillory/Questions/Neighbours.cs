namespace Quillory.Questions;

// What the question screens ask of models and views beside them; the scene holds each under its interface, or not at all.

/// <summary>The record with which a device comes back into a running game.</summary>
public interface IQuestionRecord
{
    /// <summary>An ordinary question is on the screen.</summary>
    bool IsQuestionActive { set; }

    void SetReconnectState(string state);
    void SetReconnectTurnPlayer(int userId);

    /// <summary>Seconds left.</summary>
    void SetTurnTimer(int seconds);
}

/// <summary>The voices of the devices in the room.</summary>
public interface IVoiceChat
{
    /// <summary>Somebody on this device is heard, or no longer.</summary>
    event Action<bool>? OnReceivingAudio;

    bool IsVoiceChatAvailable { get; }
    bool IsTransmittingAudio { get; }

    /// <summary>The player has been asked in this room whether to talk.</summary>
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
