using Concentus;
using Concentus.Enums;
using Quillory.Data.Rooms;
using Quillory.Engine.Audio;

namespace Quillory.Online;

/// <summary>How voices travel: Opus, one channel, a fixed length of time in each packet.</summary>
internal static class VoiceCodec
{
    public const int SampleRate = AudioMixer.SampleRate;
    public const int PacketSamples = SampleRate / RoomProtocol.VoicePacketsPerSecond;
    private const int BitsPerSecond = 32000;

    // The same on every machine, whatever is installed there.
    static VoiceCodec() => OpusCodecFactory.AttemptToUseNativeLibrary = false;

    public static IOpusEncoder NewEncoder()
    {
        var encoder = OpusCodecFactory.CreateEncoder(SampleRate, 1, OpusApplication.OPUS_APPLICATION_VOIP);
        encoder.Bitrate = BitsPerSecond;
        encoder.Complexity = 5;
        return encoder;
    }

    public static IOpusDecoder NewDecoder() => OpusCodecFactory.CreateDecoder(SampleRate, 1);
}
