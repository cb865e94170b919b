namespace Quillory.Engine.Audio;

/// <summary>A sound that can be played any number of times at once.</summary>
/// <remarks>Its length is known at once; it is decoded beside the game when it is first heard.</remarks>
public sealed class AudioClip
{
    /// <summary>Longer clips keep their samples only while they play: two minutes of music take 20 MB.</summary>
    private const double KeptSeconds = 12;

    private readonly int channels;
    private readonly int sampleRate;
    private readonly int frames;
    private readonly Action<SampleBuffer> decode;
    private readonly bool isKept;
    private readonly WeakReference<SampleBuffer?> heard = new(null);
    private SampleBuffer? kept;

    internal AudioClip(string name, int channels, int sampleRate, long frames, Action<SampleBuffer> decode, bool isKept = false)
    {
        if (channels is not (1 or 2) || sampleRate <= 0 || frames <= 0 || frames * channels > Array.MaxLength)
            throw new InvalidDataException($"'{name}' has no sound that can be played.");
        (Name, this.channels, this.sampleRate, this.frames, this.decode) = (name, channels, sampleRate, (int)frames, decode);
        this.isKept = isKept || Length <= KeptSeconds;
    }

    public string Name { get; }

    /// <summary>In seconds, at its own pitch.</summary>
    public double Length => (double)frames / sampleRate;

    /// <summary>Opens an Ogg Vorbis, WAV, FLAC or MP3 file; only its head is read.</summary>
    /// <exception cref="InvalidDataException">The file holds no such sound.</exception>
    public static AudioClip Open(string path) =>
        AudioFormats.Open(Path.GetFileNameWithoutExtension(path), () => File.OpenRead(path));

    /// <inheritdoc cref="Open"/>
    public static AudioClip Read(string name, byte[] file) => AudioFormats.Open(name, () => new MemoryStream(file, writable: false));

    /// <summary>A clip of samples made by the program.</summary>
    public static AudioClip Of(string name, short[] samples, int channels, int sampleRate) =>
        new(name, channels, sampleRate, samples.Length / channels, buffer => buffer.Append(samples));

    /// <summary>Decodes the clip now, so that its first use starts without a wait.</summary>
    public void Prepare() => Samples(onTheSpot: true);

    internal SampleBuffer Samples(bool onTheSpot = false)
    {
        SampleBuffer buffer;
        lock (heard)
        {
            if ((kept ?? (heard.TryGetTarget(out var still) ? still : null)) is { } known)
                return known;
            buffer = new SampleBuffer(channels, sampleRate, frames);
            heard.SetTarget(buffer);
            if (isKept)
                kept = buffer;
        }
        if (onTheSpot)
            Decode(buffer);
        else
            Task.Run(() => Decode(buffer));
        return buffer;
    }

    private void Decode(SampleBuffer buffer)
    {
        try
        {
            decode(buffer);
        }
        catch (Exception e) when (e is not OutOfMemoryException)
        {
            Console.Error.WriteLine($"Sound '{Name}' breaks off: {e.Message}");
        }
        buffer.Complete();
    }
}
