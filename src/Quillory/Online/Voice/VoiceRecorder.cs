using Concentus;
using Quillory.Data.Rooms;
using Quillory.Engine.Audio;
using Quillory.Engine.Scenes;

namespace Quillory.Online;

/// <summary>Turns what the microphone hears into packets. It is open from <see cref="Start"/> to <see cref="Stop"/> and at no other time.</summary>
internal sealed class VoiceRecorder(IMicrophone microphone, Scene scene)
{
    // The meter shows the highest peak of this time: between two syllables one still speaks.
    private const double PeakTime = 0.5;

    private readonly SampleQueue heard = new(VoiceCodec.SampleRate / 4);
    private readonly float[] samples = new float[VoiceCodec.PacketSamples];
    private readonly byte[] packet = new byte[RoomProtocol.LongestVoicePacket];
    private IOpusEncoder? encoder;
    private double peakSince;
    private int starts;

    public bool IsRecording { get; private set; }

    public float CurrentPeakAmp { get; private set; }

    /// <param name="onFailed">The microphone could not be opened; comes in a frame.</param>
    public void Start(Action onFailed)
    {
        if (IsRecording)
            return;
        IsRecording = true;
        CurrentPeakAmp = 0;
        heard.Clear();
        encoder ??= VoiceCodec.NewEncoder();
        encoder.ResetState();
        var start = ++starts;
        microphone.Start(VoiceCodec.SampleRate, heard.Write, () => scene.Post(() =>
        {
            if (IsRecording && start == starts)
                onFailed();
        }));
    }

    public void Stop()
    {
        if (!IsRecording)
            return;
        IsRecording = false;
        microphone.Stop();
    }

    /// <summary>Hands over what has been heard since the last time.</summary>
    public void Read(Action<byte[]> send)
    {
        for (var packets = heard.Count / samples.Length; packets > 0; packets--)
        {
            heard.Read(samples);
            Measure();
            var length = encoder!.Encode(samples, samples.Length, packet, packet.Length);
            send(packet[..length]);
        }
    }

    private void Measure()
    {
        var peak = 0f;
        foreach (var sample in samples)
            peak = MathF.Max(peak, MathF.Abs(sample));
        if (peak < CurrentPeakAmp && scene.UnscaledTime - peakSince < PeakTime)
            return;
        (CurrentPeakAmp, peakSince) = (peak, scene.UnscaledTime);
    }
}
