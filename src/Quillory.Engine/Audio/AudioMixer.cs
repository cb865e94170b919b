namespace Quillory.Engine.Audio;

/// <summary>All sound of one scene.</summary>
/// <remarks>What plays, and where it stands, follows the scene's time alone. The output only hears it.</remarks>
public sealed class AudioMixer : IDisposable
{
    private const int SampleRate = 48000;
    // Above this level the sum bends towards 1 instead of breaking off there.
    private const float Knee = 0.8f;

    private readonly IAudioOutput output;
    private readonly List<AudioSource> playing = [];
    private readonly AudioGroup[] groups;
    // Replaced whole: the output's thread reads it without a lock.
    private volatile Voice[] voices = [];

    public AudioMixer(IAudioOutput output, params IEnumerable<string> groups)
    {
        this.output = output;
        this.groups = [.. groups.Select(name => new AudioGroup(this, name))];
        output.Start(SampleRate, Render);
    }

    public AudioGroup? FindGroup(string name) => Array.Find(groups, group => group.Name == name);

    /// <summary>Moves every playing sound on by the scene's time.</summary>
    public void Advance(double seconds)
    {
        for (var i = playing.Count - 1; i >= 0; i--)
            if (!playing[i].Advance(seconds))
                playing.RemoveAt(i);
        if (!output.IsHeard)
            voices = [];
        else if (Array.Exists(voices, voice => voice.IsDone))
            voices = Array.FindAll(voices, voice => !voice.IsDone);
    }

    /// <summary>Mixes the next samples. The output calls it, a test may.</summary>
    public void Render(Span<float> stereo)
    {
        stereo.Clear();
        foreach (var voice in voices)
            voice.MixInto(stereo, SampleRate);
        foreach (ref var sample in stereo)
            if (MathF.Abs(sample) > Knee)
                sample = MathF.CopySign(Knee + (1 - Knee) * MathF.Tanh((MathF.Abs(sample) - Knee) / (1 - Knee)), sample);
    }

    public void Dispose()
    {
        output.Dispose();
        voices = [];
        playing.Clear();
    }

    internal void Add(AudioSource source)
    {
        if (!playing.Contains(source))
            playing.Add(source);
    }

    internal Voice? Sound(AudioClip clip, double at, float gain, float pitch, bool loop)
    {
        if (!output.IsHeard)
            return null;
        var voice = new Voice(clip.Samples(), at) { Gain = gain, Pitch = pitch, Loop = loop };
        voices = [.. voices, voice];
        return voice;
    }

    internal void UpdateVolumes()
    {
        foreach (var source in playing)
            source.UpdateVolume();
    }
}
