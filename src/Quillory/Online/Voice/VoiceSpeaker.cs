using Concentus;
using Quillory.Engine.Audio;
using Quillory.Shell;

namespace Quillory.Online;

/// <summary>The voice of one other device, under the audio model's volume for voices.</summary>
public sealed class VoiceSpeaker
{
    private readonly AudioModel audio;
    private readonly LiveSound sound;
    private IOpusDecoder decoder = VoiceCodec.NewDecoder();
    private readonly float[] samples = new float[VoiceCodec.PacketSamples];

    public VoiceSpeaker(AudioModel audio)
    {
        this.audio = audio;
        sound = new LiveSound(audio.AudioMixer);
        audio.AddVoiceSpeaker(this);
    }

    public float Volume { set => sound.Volume = value; }
    public bool IsDestroyed { get; private set; }

    public void Play(byte[] packet)
    {
        if (Decode(packet) is var count and > 0)
            sound.Append(samples.AsSpan(0, count));
        else
            // Others may send anything. What is no voice is not heard, and must not spoil what follows.
            decoder = VoiceCodec.NewDecoder();
    }

    private int Decode(byte[] packet)
    {
        try
        {
            var count = decoder.Decode(packet, samples, samples.Length);
            return Array.TrueForAll(samples, float.IsFinite) ? count : 0;
        }
        catch (Exception e) when (e is not OutOfMemoryException)
        {
            return 0;
        }
    }

    public void Destroy()
    {
        IsDestroyed = true;
        audio.RemoveVoiceSpeaker(this);
        sound.Dispose();
    }
}
