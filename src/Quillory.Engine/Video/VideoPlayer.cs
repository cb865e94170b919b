using Quillory.Engine.Audio;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using SkiaSharp;

namespace Quillory.Engine.Video;

/// <summary>Plays one video into a texture and an audio source, on the scene's time.</summary>
public sealed class VideoPlayer(Worker worker, IVideoDecoder decoder) : SceneObject
{
    /// <summary>How far the sound card may drift from the picture, in seconds.</summary>
    private const double SoundTolerance = 0.1;
    /// <summary>How long before a loop's end the next pass begins to read, in seconds.</summary>
    private const double ReadAhead = 1;

    private string? source;
    private VideoInfo? info;
    private IVideoFrames? frames;
    private IVideoFrames? nextPass;
    private CancellationTokenSource? sound;
    private EachFrame? frame;
    private double time;
    private double since;
    private bool isLate;
    private bool hasEnded;

    /// <summary>The source can be played.</summary>
    public event Action? Prepared;
    /// <summary>The end was reached, once for every pass of a loop.</summary>
    public event Action? EndReached;
    /// <summary>The source could not be prepared, or broke off while it played.</summary>
    public event Action<string>? ErrorReceived;

    /// <summary>A file:// or https:// address. Setting it unloads the video before.</summary>
    public string? Source
    {
        get => source;
        set
        {
            Unload();
            source = value;
        }
    }

    /// <summary>Where the pictures go, in its size.</summary>
    public VideoTexture? Target
    {
        get;
        set
        {
            if (field == value)
                return;
            field?.Show(null);
            field = value;
            DropFrames();
            Wake();
        }
    }

    /// <summary>Where the first sound track goes.</summary>
    public AudioSource? AudioSource { get; init; }

    public bool IsPrepared => info is not null;
    public bool IsPlaying { get; private set; }
    public bool IsLooping { get; set; }
    public int Width => info?.Width ?? 0;
    public int Height => info?.Height ?? 0;
    public int AudioTrackCount => info?.AudioTracks ?? 0;

    /// <summary>In seconds; 0 until prepared.</summary>
    public double Length => info?.Length ?? 0;

    /// <summary>In seconds.</summary>
    public double Time
    {
        get => time;
        set
        {
            time = Math.Clamp(value, 0, Length);
            since = Scene.UnscaledTime;
            hasEnded = false;
            DropFrames();
            Wake();
            AudioSource?.Time = time;
        }
    }

    /// <summary>Opens the source beside the frames; one of <see cref="Prepared"/> and <see cref="ErrorReceived"/> follows.</summary>
    public void Prepare()
    {
        var address = source;
        Unload();
        source = address;
        // A source set meanwhile, or a second call, makes this answer late.
        var ticket = new CancellationTokenSource();
        sound = ticket;
        worker.Run(() => Probe(address), answer =>
        {
            if (sound != ticket)
                return;
            if (answer.Info is { } opened)
                Open(opened, ticket.Token);
            else
                ErrorReceived?.Invoke(answer.Error);
        });
    }

    public void Play()
    {
        if (info is null || IsPlaying)
            return;
        if (hasEnded)
            Time = 0;
        IsPlaying = true;
        since = Scene.UnscaledTime;
        StartSound();
        Wake();
    }

    public void Pause()
    {
        IsPlaying = false;
        AudioSource?.Pause();
    }

    /// <summary>Ends playing and returns to the beginning. The video stays prepared.</summary>
    public void Stop()
    {
        IsPlaying = false;
        AudioSource?.Stop();
        if (time > 0)
            Time = 0;
    }

    protected override void OnDestroyed()
    {
        Unload();
        Target = null;
    }

    private void Wake()
    {
        if (info is not null && frame?.IsRunning != true)
            frame = Life.EachFrame(_ => Advance());
    }

    private void Advance()
    {
        var now = Scene.UnscaledTime;
        var next = IsPlaying ? time + now - since : time;
        since = now;
        if (Target is not null)
            frames ??= Read(time);
        var state = frames?.Advance(Math.Min(next, Length)) ?? FramesState.Going;
        if (frames?.Number >= 0)
            Target!.Show(frames);
        if (!IsPlaying)
        {
            // A standing picture needs no frames.
            if (Target is null || frames?.Number >= 0 || state is FramesState.Failed)
                frame?.Stop();
            return;
        }
        switch (state)
        {
            case FramesState.Failed:
                Stop();
                ErrorReceived?.Invoke("The video broke off");
                EndReached?.Invoke();
                break;
            case FramesState.Waiting:
                isLate = true;
                AudioSource?.Pause();
                break;
            case FramesState.Going:
                time = next;
                if (isLate)
                    StartSound();
                AudioSource?.KeepInStep(SoundTolerance);
                if (IsLooping && Target is not null && time > Length - ReadAhead)
                    nextPass ??= Read(0);
                if (time >= Length)
                    End();
                break;
        }
    }

    private (VideoInfo? Info, string Error) Probe(string? address)
    {
        try
        {
            return address is null ? (null, "There is no video to prepare") : (decoder.Probe(address), "");
        }
        catch (InvalidDataException e)
        {
            return (null, e.Message);
        }
    }

    private void Open(VideoInfo opened, CancellationToken end)
    {
        info = opened;
        if (opened.AudioTracks > 0)
            AudioSource?.Clip = decoder.OpenSound(source!, opened, end);
        Wake();
        Prepared?.Invoke();
    }

    private void End()
    {
        if (IsLooping)
        {
            time %= Length;
            var pass = nextPass;
            nextPass = null;
            DropFrames();
            frames = pass;
        }
        else
        {
            time = Length;
            (IsPlaying, hasEnded) = (false, true);
            AudioSource?.Stop();
        }
        EndReached?.Invoke();
    }

    private void StartSound()
    {
        isLate = false;
        if (AudioSource is not { Clip: not null } output)
            return;
        output.Loop = IsLooping;
        output.Play();
        output.Time = time;
    }

    private IVideoFrames Read(double from) => decoder.Open(source!, info!, from, new SKSizeI(Target!.Width, Target.Height));

    // The next frame of the scene reads from the new place. Until that has a picture, the old one stays.
    private void DropFrames()
    {
        if (frames?.Number >= 0)
            frames.Freeze();
        else
            frames?.Dispose();
        nextPass?.Dispose();
        (frames, nextPass) = (null, null);
    }

    private void Unload()
    {
        IsPlaying = false;
        sound?.Cancel();
        AudioSource?.Clip = null;
        (info, sound, source, time, isLate, hasEnded) = (null, null, null, 0, false, false);
        DropFrames();
        frame?.Stop();
    }
}
