using Quillory.Engine.Audio;

namespace Quillory.Tests.Online;

/// <summary>A microphone that hears what a test says into it.</summary>
public sealed class TestMicrophone : IMicrophone
{
    private HearAudio? hear;
    private Action? fail;
    private int sampleRate;
    private long position;

    /// <summary>Off unless a test talks: whoever has one is asked in every lobby whether to switch it on.</summary>
    public bool IsThere { get; set; }

    public bool IsAllowed { get; set; } = true;
    public bool IsLive => hear is not null;

    public void Ask(Action<bool> answer) => answer(IsAllowed);
    public void Start(int sampleRate, HearAudio hear, Action fail) => (this.sampleRate, this.hear, this.fail) = (sampleRate, hear, fail);
    public void Stop() => hear = null;
    public void Fail() => fail!();
    public void Dispose() => Stop();

    /// <summary>A tone of 440 Hz.</summary>
    public void Hear(double seconds, float loudness)
    {
        var samples = new float[(int)Math.Round(seconds * sampleRate)];
        for (var i = 0; i < samples.Length; i++)
            samples[i] = loudness * MathF.Sin(MathF.Tau * 440 * (position++ % sampleRate) / sampleRate);
        hear?.Invoke(samples);
    }
}
