using Quillory.Engine.Audio;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;

namespace Quillory.Shell;

/// <summary>One started sound and its fades.</summary>
public sealed class AudioObject : SceneObject
{
    private Tween? fade;
    private bool isLeaving;

    internal AudioObject(string name, AudioSource source) => (Name, Source) = (name, source);

    public string Name { get; }
    public AudioSource Source { get; }

    /// <summary>On its way out for good: nothing brings it back.</summary>
    public bool IsStopping { get; private set; }

    internal void FadeTo(float volume, float seconds)
    {
        if (IsStopping)
            return;
        isLeaving = false;
        Fade(volume, seconds);
    }

    /// <summary>The user has moved the volume: it counts at once, also in the middle of a fade-in.</summary>
    internal void SetVolume(float volume)
    {
        if (isLeaving)
            return;
        fade?.Kill();
        Source.Volume = volume;
    }

    internal void Pause(float fadeOutSeconds)
    {
        if (IsStopping)
            return;
        isLeaving = true;
        Fade(0, fadeOutSeconds).OnComplete(Source.Pause);
    }

    internal void Resume(float volume, float fadeInSeconds)
    {
        if (IsStopping)
            return;
        Source.UnPause();
        FadeTo(volume, fadeInSeconds);
    }

    /// <summary>Fades out, stops and is destroyed in the frame after.</summary>
    internal void Stop(float fadeOutSeconds, Action? onEnded = null)
    {
        if (IsStopping)
            return;
        IsStopping = isLeaving = true;
        Fade(0, fadeOutSeconds).OnComplete(() =>
        {
            Source.Stop();
            DestroyAtEnd(onEnded);
        });
    }

    /// <summary>Looks once a frame whether the sound has ended. A pause is no end.</summary>
    internal void DestroyAtEnd(Action? onEnded = null)
    {
        Run(Watch());
        IEnumerable<Wait> Watch()
        {
            yield return Wait.Until(() => !Source.IsPlaying && !Source.IsPaused);
            onEnded?.Invoke();
            Destroy();
        }
    }

    protected override void OnDestroyed()
    {
        if (Source.IsPlaying || Source.IsPaused)
            Source.Stop();
    }

    private Tween Fade(float volume, float seconds)
    {
        fade?.Kill();
        return fade = Life.Tween(() => Source.Volume, value => Source.Volume = value, volume, seconds).Ease(Ease.InCubic).Unscaled();
    }
}
