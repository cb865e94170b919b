namespace Quillory.Online;

/// <summary>The local microphone, as the music needs to know of it.</summary>
public interface IVoiceTransmission
{
    /// <summary>True when voice begins to be transmitted, false when that ends.</summary>
    event Action<bool> OnTransmitVoice;
}
