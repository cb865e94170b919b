namespace Quillory.Engine.Audio;

/// <summary>Plays one clip at a time. Two sounds at once are two sources.</summary>
public sealed class AudioSource(AudioMixer mixer)
{
    // A frame that ends with the clip may fall short of it by a rounding.
    private const double Rounding = 1e-6;

    private AudioClip? clip;
    private AudioGroup? group;
    private float volume = 1;
    private float pitch = 1;
    private bool loop;
    private bool started;
    private double from;
    private double since;
    private Voice? voice;

    /// <summary>A new clip ends the playing one.</summary>
    public AudioClip? Clip
    {
        get => clip;
        set
        {
            Stop();
            clip = value;
        }
    }

    /// <summary>Counts from the next start on.</summary>
    public AudioGroup? Group { get => group; set => group = value; }

    public float Volume
    {
        get => volume;
        set
        {
            volume = value;
            voice?.Gain = value;
        }
    }

    /// <summary>1 is the clip's own; 2 is an octave higher and takes half the time.</summary>
    public float Pitch
    {
        get => pitch;
        set
        {
            ArgumentOutOfRangeException.ThrowIfNegativeOrZero(value);
            (from, since) = (Time, mixer.Now);
            pitch = value;
            voice?.Pitch = value;
        }
    }

    public bool Loop
    {
        get => loop;
        set
        {
            var plays = IsPlaying;
            (from, since, started) = (Time, mixer.Now, plays);
            loop = value;
            voice?.Loop = value;
        }
    }

    public bool IsPlaying => started && (loop || Reached < Length - Rounding);

    /// <summary>Halted by <see cref="Pause"/>, and not at its end: <see cref="UnPause"/> goes on from here.</summary>
    public bool IsPaused { get; private set; }

    /// <summary>In seconds; 0 without a clip.</summary>
    public double Length => clip?.Length ?? 0;

    /// <summary>Where in the clip it stands, in seconds; 0 after its end.</summary>
    public double Time
    {
        get => !started ? from : !IsPlaying ? 0 : loop ? Reached % Length : Reached;
        set
        {
            var plays = IsPlaying;
            from = Math.Clamp(value, 0, Length);
            if (plays)
                Start();
        }
    }

    private double Reached => from + (mixer.Now - since) * pitch;

    /// <summary>Starts the clip from its beginning, or a paused one from where it stands.</summary>
    public void Play()
    {
        if (clip is null)
            return;
        if (!IsPaused)
            from = 0;
        Start();
    }

    public void Pause()
    {
        if (!IsPlaying)
            return;
        (from, started, IsPaused) = (Time, false, true);
        Silence();
    }

    public void UnPause()
    {
        if (IsPaused)
            Start();
    }

    public void Stop()
    {
        (from, started, IsPaused) = (0, false, false);
        Silence();
    }

    /// <summary>For sound that belongs to a picture: skips to the scene's place when the sound card has drifted from it.</summary>
    internal void KeepInStep(double tolerance)
    {
        if (voice is null || !IsPlaying)
            return;
        var apart = Math.Abs(voice.Position - Time);
        // Around a loop's end one of them has begun again already.
        if (Math.Min(apart, Math.Abs(Length - apart)) > tolerance)
            Time = Time;
    }

    private void Start()
    {
        Silence();
        (since, started, IsPaused) = (mixer.Now, true, false);
        if (!mixer.IsHeard)
            return;
        voice = new Voice(clip!.Samples(), from, group) { Gain = volume, Pitch = pitch, Loop = loop };
        mixer.Add(voice);
    }

    // One that has ended by itself is a little behind and plays out its end.
    private void Silence()
    {
        voice?.Release();
        voice = null;
    }
}
