namespace Quillory.Engine.Audio;

/// <summary>A group of sources with a volume of its own.</summary>
public sealed class AudioGroup
{
    private readonly AudioMixer mixer;

    internal AudioGroup(AudioMixer mixer, string name) => (this.mixer, Name) = (mixer, name);

    public string Name { get; }

    public float Volume
    {
        get;
        set
        {
            field = value;
            mixer.UpdateVolumes();
        }
    } = 1;
}
