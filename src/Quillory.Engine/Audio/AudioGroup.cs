namespace Quillory.Engine.Audio;

/// <summary>A group of sources with a volume of its own.</summary>
public sealed class AudioGroup(string name)
{
    // Read by the output's thread, too.
    private volatile float volume = 1;

    public string Name => name;

    public float Volume { get => volume; set => volume = value; }
}
