using Quillory.Engine.Scenes;

namespace Quillory.Engine.Audio;

/// <summary>All sound of one scene.</summary>
/// <remarks>What plays, and where it stands, follows from the scene's time alone. The output only makes it heard.</remarks>
public sealed class AudioMixer : IDisposable
{
    public const int SampleRate = 48000;

    // Above this level the sum bends towards 1 instead of breaking off there.
    private const float Knee = 0.8f;

    private readonly Scene scene;
    private readonly IAudioOutput output;
    private readonly AudioGroup[] groups;
    // Replaced whole: the output's thread reads it without a lock.
    private volatile Voice[] voices = [];
    private volatile LiveSound[] liveSounds = [];

    public AudioMixer(Scene scene, IAudioOutput output, params IEnumerable<string> groups)
    {
        (this.scene, this.output) = (scene, output);
        this.groups = [.. groups.Select(name => new AudioGroup(name))];
        output.Start(SampleRate, Render);
    }

    /// <summary>Sounds go on while the game's time stands still.</summary>
    internal double Now => scene.UnscaledTime;

    public AudioGroup? FindGroup(string name) => Array.Find(groups, group => group.Name == name);

    /// <summary>Decodes the clips one after the other beside the game, so that each starts at once when it is played.</summary>
    public void Prepare(IEnumerable<AudioClip> clips)
    {
        if (output.IsHeard)
            Task.Run(() =>
            {
                foreach (var clip in clips)
                    clip.Prepare();
            });
    }

    /// <summary>Mixes the next samples. The output calls it; a test may.</summary>
    public void Render(Span<float> stereo)
    {
        stereo.Clear();
        foreach (var voice in voices)
            voice.MixInto(stereo, SampleRate);
        foreach (var sound in liveSounds)
            sound.MixInto(stereo);
        foreach (ref var sample in stereo)
            if (MathF.Abs(sample) > Knee)
                sample = MathF.CopySign(Knee + (1 - Knee) * MathF.Tanh((MathF.Abs(sample) - Knee) / (1 - Knee)), sample);
    }

    public void Dispose()
    {
        output.Dispose();
        voices = [];
        liveSounds = [];
    }

    internal bool IsHeard => output.IsHeard;

    internal void Add(LiveSound sound) => liveSounds = [.. liveSounds, sound];
    internal void Remove(LiveSound sound) => liveSounds = Array.FindAll(liveSounds, other => other != sound);
    internal void Add(Voice voice) => voices = [.. Array.FindAll(voices, other => !other.IsDone), voice];
}
