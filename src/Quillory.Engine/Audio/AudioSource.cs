namespace Quillory.Engine.Audio;

/// <summary>Plays one clip at a time. Two sounds at once are two sources.</summary>
public sealed class AudioSource(AudioMixer mixer)
{
    private double time;
    private Voice? voice;

    /// <summary>A new clip ends the playing one.</summary>
    public AudioClip? Clip
    {
        get;
        set
        {
            Stop();
            field = value;
        }
    }

    public AudioGroup? Group
    {
        get;
        set
        {
            field = value;
            UpdateVolume();
        }
    }

    public float Volume
    {
        get;
        set
        {
            field = value;
            UpdateVolume();
        }
    } = 1;

    /// <summary>1 is the clip's own; 2 is an octave higher and takes half the time.</summary>
    public float Pitch
    {
        get;
        set
        {
            ArgumentOutOfRangeException.ThrowIfNegativeOrZero(value);
            field = value;
            voice?.Pitch = value;
        }
    } = 1;

    public bool Loop
    {
        get;
        set
        {
            field = value;
            voice?.Loop = value;
        }
    }

    public bool IsPlaying { get; private set; }

    /// <summary>Halted by <see cref="Pause"/>, and not at its end: <see cref="UnPause"/> goes on from here.</summary>
    public bool IsPaused { get; private set; }

    /// <summary>In seconds; 0 without a clip.</summary>
    public double Length => Clip?.Length ?? 0;

    /// <summary>Where in the clip it stands, in seconds.</summary>
    public double Time
    {
        get => time;
        set
        {
            time = Math.Clamp(value, 0, Length);
            if (IsPlaying)
                Sound();
        }
    }

    /// <summary>Starts the clip from its beginning, or a paused one from where it stands.</summary>
    public void Play()
    {
        if (Clip is null)
            return;
        if (!IsPaused)
            time = 0;
        Start();
    }

    public void Pause()
    {
        if (!IsPlaying)
            return;
        (IsPlaying, IsPaused) = (false, true);
        Silence();
    }

    public void UnPause()
    {
        if (IsPaused)
            Start();
    }

    public void Stop()
    {
        (IsPlaying, IsPaused, time) = (false, false, 0);
        Silence();
    }

    /// <summary>For sound that belongs to a picture: skips to the scene's place when the sound card has drifted from it.</summary>
    internal void KeepInStep(double tolerance)
    {
        if (voice is null)
            return;
        var apart = Math.Abs(voice.Position - time);
        // Around a loop's end one of them has begun again already.
        if (Math.Min(apart, Math.Abs(Length - apart)) > tolerance)
            Sound();
    }

    /// <returns>Whether it still plays.</returns>
    internal bool Advance(double seconds)
    {
        if (!IsPlaying)
            return false;
        time += seconds * Pitch;
        if (time < Length)
            return true;
        if (Loop)
        {
            time %= Length;
            return true;
        }
        // The voice is a little behind and plays out its end.
        (IsPlaying, time, voice) = (false, 0, null);
        return false;
    }

    internal void UpdateVolume() => voice?.Gain = Gain;

    private float Gain => Volume * (Group?.Volume ?? 1);

    private void Start()
    {
        (IsPlaying, IsPaused) = (true, false);
        mixer.Add(this);
        Sound();
    }

    private void Sound()
    {
        Silence();
        voice = mixer.Sound(Clip!, time, Gain, Pitch, Loop);
    }

    private void Silence()
    {
        voice?.Release();
        voice = null;
    }
}
