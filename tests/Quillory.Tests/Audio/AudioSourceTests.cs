/*
 * Checks how playback follows the scene's clock. No samples are rendered here; a source's place
 * moves as a test advances the scene.
 */
using Quillory.Engine.Audio;
using Quillory.Engine.Scenes;

namespace Quillory.Tests.Audio;

public class AudioSourceTests
{
    private readonly Scene scene = new();
    private readonly AudioMixer mixer;

    public AudioSourceTests() => mixer = new AudioMixer(scene, new SilentOutput());

    /// <summary>
    /// One sample is one millisecond, so Clip(2) has 2000 of them.
    /// </summary>
    private static AudioClip Clip(double seconds) => AudioClip.Of("clip", new short[(int)(seconds * 1000)], channels: 1, sampleRate: 1000);

    /// <summary>
    /// Pitch scales the pace: 0.9 seconds at pitch 2 reach 1.8, while 1.1 would reach 2.2, past the
    /// end, which sets the time back to 0. A loop wraps instead: 5 seconds in a clip of 2 leave 1.
    /// </summary>
    [Theory]
    [InlineData(1f, false, 1.9, true, 1.9)]
    [InlineData(1f, false, 2.0, false, 0)]
    [InlineData(2f, false, 0.9, true, 1.8)]
    [InlineData(2f, false, 1.1, false, 0)]
    [InlineData(1f, true, 5.0, true, 1.0)]
    public void A_clip_lasts_its_length_of_the_scenes_time(float pitch, bool loop, double seconds, bool plays, double time)
    {
        var source = new AudioSource(mixer) { Clip = Clip(2), Pitch = pitch, Loop = loop };
        source.Play();
        scene.Advance(seconds);

        Assert.Equal(plays, source.IsPlaying);
        Assert.Equal(time, source.Time, 6);
    }

    [Fact]
    public void A_pause_keeps_the_place_and_is_not_an_end()
    {
        var source = new AudioSource(mixer) { Clip = Clip(2) };
        source.Play();
        scene.Advance(0.5);
        source.Pause();
        scene.Advance(10);
        Assert.True(source is { IsPlaying: false, IsPaused: true });

        // The ten paused seconds don't count: 0.5 + 1 = 1.5.
        source.UnPause();
        scene.Advance(1);
        Assert.Equal(1.5, source.Time, 6);

        source.Stop();
        source.UnPause();
        Assert.False(source.IsPlaying || source.IsPaused);
    }
}
