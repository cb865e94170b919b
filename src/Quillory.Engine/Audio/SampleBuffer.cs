namespace Quillory.Engine.Audio;

/// <summary>Decoded sound, which can be heard while the rest of it is still being decoded.</summary>
internal sealed class SampleBuffer(int channels, int sampleRate, int frames)
{
    private volatile int ready;

    public int Channels => channels;
    public int SampleRate => sampleRate;
    public int Frames => frames;

    /// <summary>16 bits a sample, the channels of one moment side by side.</summary>
    public short[] Samples { get; } = new short[frames * channels];

    /// <summary>How many frames may be read already.</summary>
    public int Ready => ready;

    /// <summary>Nothing more comes: what is missing is silence.</summary>
    public void Complete() => ready = frames;

    /// <returns>False once the buffer is full.</returns>
    public bool Append(ReadOnlySpan<float> samples)
    {
        var target = Samples.AsSpan(ready * channels);
        var count = Math.Min(samples.Length, target.Length);
        for (var i = 0; i < count; i++)
            target[i] = (short)(Math.Clamp(samples[i], -1f, 1f) * short.MaxValue);
        ready += count / channels;
        return ready < frames;
    }

    public bool Append(ReadOnlySpan<short> samples)
    {
        var count = Math.Min(samples.Length, (frames - ready) * channels);
        samples[..count].CopyTo(Samples.AsSpan(ready * channels));
        ready += count / channels;
        return ready < frames;
    }
}
