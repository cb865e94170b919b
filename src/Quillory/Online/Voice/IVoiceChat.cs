namespace Quillory.Online;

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
