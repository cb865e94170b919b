namespace Quillory.Engine.Audio;

/// <summary>Sound that is still coming in while it plays, such as a voice from elsewhere.</summary>
public sealed class LiveSound : IDisposable
{
    // So much is waited for before it plays, so that small delays on the way aren't heard.
    private const int Cushion = AudioMixer.SampleRate * 60 / 1000;
    // More than this would be an answer that comes too late.
    private const int Longest = AudioMixer.SampleRate * 300 / 1000;

    private readonly AudioMixer mixer;
    private readonly SampleQueue waiting = new(Longest);
    private readonly float[] block = new float[1024];
    private volatile float volume = 1;
    private bool plays;

    public LiveSound(AudioMixer mixer)
    {
        this.mixer = mixer;
        mixer.Add(this);
    }

    public float Volume { get => volume; set => volume = value; }

    /// <param name="mono">At <see cref="AudioMixer.SampleRate"/>.</param>
    public void Append(ReadOnlySpan<float> mono) => waiting.Write(mono);

    public void Dispose() => mixer.Remove(this);

    internal void MixInto(Span<float> stereo)
    {
        plays |= waiting.Count >= Cushion;
        while (plays && stereo.Length > 1)
        {
            var wanted = Math.Min(block.Length, stereo.Length / 2);
            var count = waiting.Read(block.AsSpan(0, wanted));
            for (var i = 0; i < count; i++)
            {
                stereo[2 * i] += block[i] * volume;
                stereo[2 * i + 1] += block[i] * volume;
            }
            plays = count == wanted;
            stereo = stereo[(2 * wanted)..];
        }
    }
}
