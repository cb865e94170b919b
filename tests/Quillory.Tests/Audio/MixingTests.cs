/*
 * Checks the samples that the mixer gives for loops, changes of volume, starts and loud sums. Each
 * test plays prepared clips on one mixer and pulls stereo samples from it through Render. Clicks
 * and seams are found as steps between neighbouring samples that are larger than the wave itself
 * can make.
 */
using Quillory.Engine.Audio;
using Quillory.Engine.Scenes;

namespace Quillory.Tests.Audio;

public class MixingTests
{
    private const int Rate = 48000;
    private readonly AudioMixer mixer = new(new Scene(), new TestOutput(), "SFX");

    /// <summary>Whole waves, so that the end meets the beginning.</summary>
    private static AudioClip Tone(int waves, int sampleRate = Rate, int frames = 4800)
    {
        var samples = new short[frames];
        for (var i = 0; i < frames; i++)
            samples[i] = (short)(16000 * Math.Sin(Math.Tau * waves * i / frames));
        var clip = AudioClip.Of("tone", samples, channels: 1, sampleRate);
        clip.Prepare();
        return clip;
    }

    private float[] Render(double seconds)
    {
        var stereo = new float[(int)(seconds * Rate) * 2];
        mixer.Render(stereo);
        return stereo;
    }

    /// <summary>
    /// Looks at the left channel alone, which has the even places.
    /// </summary>
    private static float LargestStep(float[] stereo) =>
        Enumerable.Range(1, stereo.Length / 2 - 1).Max(i => Math.Abs(stereo[2 * i] - stereo[2 * i - 2]));

    [Theory]
    [InlineData(Rate, 1f)]
    [InlineData(44100, 1f)]
    [InlineData(22050, 1.5f)]
    public void A_loop_has_no_seam(int sampleRate, float pitch)
    {
        var source = new AudioSource(mixer) { Clip = Tone(20, sampleRate), Loop = true, Pitch = pitch };
        source.Play();
        var stereo = Render(1);

        // A sine of amplitude 0.5 changes by at most 0.5 * Tau * frequency / Rate from one sample
        // to the next. At 48000 and pitch 1 the tone has 200 waves a second, which gives about
        // 0.013.
        var steepest = 0.5 * Math.Tau * 20 * sampleRate * pitch / 4800 / Rate;
        Assert.InRange(LargestStep(stereo), 0, steepest * 1.02);
        Assert.InRange(stereo.Max(), 0.48f, 0.49f);
    }

    [Fact]
    public void Volumes_pauses_and_stops_do_not_click()
    {
        var source = new AudioSource(mixer) { Clip = Tone(10), Loop = true, Group = mixer.FindGroup("SFX") };
        source.Play();
        // 0.103 seconds hold 10.3 waves, so the first change comes near a crest, where a sudden
        // cut to a tenth would jump by about 0.4.
        List<float> heard = [.. Render(0.103)];
        Action[] changes = [() => source.Volume = 0.1f, () => source.Group!.Volume = 2, () => source.Volume = 1, source.Pause, source.UnPause, source.Stop];
        foreach (var change in changes)
        {
            change();
            heard.AddRange(Render(0.053));
        }

        // Even at full scale, 100 waves a second move by only about 0.013 a sample, which leaves
        // some room for fades.
        Assert.InRange(LargestStep([.. heard]), 0, 0.02f);
        Assert.Equal(0, heard[^1]);
    }

    [Fact]
    public void A_sound_starts_with_the_next_sample_at_its_full_level()
    {
        var clip = AudioClip.Of("knock", [16384, 16384, 16384, 16384], channels: 1, Rate);
        clip.Prepare();
        new AudioSource(mixer) { Clip = clip }.Play();

        // 16384 of 32768 is 0.5, so a fade-in would fail here.
        Assert.Equal(0.5f, Render(0.01)[0]);
    }

    [Fact]
    public void Many_loud_sounds_together_stay_within_what_a_card_can_play()
    {
        // Eight peaks of about 0.49 would add up to 3.9.
        for (var i = 0; i < 8; i++)
            new AudioSource(mixer) { Clip = Tone(10) }.Play();

        Assert.InRange(Render(0.05).Max(), 0.9f, 1f);
    }
}
