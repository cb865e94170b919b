/*
 * Checks that clips opened from ogg, wav and mp3 files decode to the same known tone, and that
 * content of other kinds raises InvalidDataException.
 */
using Quillory.Engine.Audio;
using Quillory.Engine.Scenes;

namespace Quillory.Tests.Audio;

public class AudioFormatTests
{
    [Theory]
    [InlineData("tone.ogg", 0.001)]
    [InlineData("tone.wav", 0.001)]
    [InlineData("tone.mp3", 0.06)] // whole blocks: the format pads both ends
    public void A_sound_file_gives_its_length_and_its_tone(string name, double padding)
    {
        var clip = AudioClip.Open(Fixture.Path(name));
        Assert.InRange(clip.Length, 0.249, 0.25 + padding);

        clip.Prepare();
        var mixer = new AudioMixer(new Scene(), new TestOutput());
        new AudioSource(mixer) { Clip = clip }.Play();
        // Room for a quarter of a second: 12000 frames of two samples each.
        var stereo = new float[48000 * 2 / 4];
        mixer.Render(stereo);
        var left = stereo.Where((_, i) => i % 2 == 0).ToArray();
        // Samples 3000 to 9000 of 12000, so that padding at either end stays out of the count. A
        // wave rises through zero once, which makes about 440 / 8 = 55 risings.
        var middle = (left.Length / 4)..(left.Length * 3 / 4);
        var risings = left[middle].Zip(left[middle].Skip(1)).Count(pair => pair is { First: < 0, Second: >= 0 });
        Assert.InRange(risings, 54, 56); // 440 waves a second for an eighth of one
    }

    [Theory]
    [InlineData("")]
    [InlineData("<html>not found</html>")]
    [InlineData("OggS and nothing that is sound")]
    [InlineData("RIFF\u0001\u0001\u0001\u0001WAVEfmt ")]
    public void Anything_else_is_refused(string content) =>
        Assert.Throws<InvalidDataException>(() => AudioClip.Read("bad", System.Text.Encoding.Latin1.GetBytes(content)));
}
