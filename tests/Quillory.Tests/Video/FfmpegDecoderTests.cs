/*
 * Runs the ffmpeg decoder on a real clip of two seconds, red in the first and blue in the second,
 * so that the colour of a picture tells its time. Probe comes first, as Open and OpenSound need
 * the info it returns.
 */
using Quillory.Engine.Audio;
using Quillory.Engine.Scenes;
using Quillory.Engine.Video;
using Quillory.Tests.Audio;
using SkiaSharp;

namespace Quillory.Tests.Video;

public class FfmpegDecoderTests
{
    private static readonly SKSizeI Size = new(32, 18);
    private static readonly string Address = new VideoClip(Fixture.Path("red-then-blue.mp4")).Address;

    /// <summary>
    /// Looks at the middle of the 32 by 18 picture and only compares red with blue, since
    /// compressed video does not keep exact colours.
    /// </summary>
    private static string ColourOf(IVideoFrames frames)
    {
        using var bitmap = SKBitmap.FromImage(frames.Image!);
        var colour = bitmap.GetPixel(16, 9);
        return colour.Red > colour.Blue ? "red" : "blue";
    }

    /// <summary>
    /// The times 0.9 and 1.1 lie on either side of the change. At 2, the very end, the last picture
    /// stays. Without live, one Advance is enough and no waiting is needed.
    /// </summary>
    [Fact]
    public void A_picture_is_the_one_of_its_time()
    {
        var decoder = new FfmpegDecoder(live: false);
        var info = decoder.Probe(Address);
        Assert.Equal(new VideoInfo(64, 36, 2, 20, AudioTracks: 1), info);

        using var frames = decoder.Open(Address, info, 0, Size);
        frames.Advance(0.9);
        Assert.Equal("red", ColourOf(frames));
        frames.Advance(1.1);
        Assert.Equal("blue", ColourOf(frames));
        frames.Advance(2);
        Assert.Equal("blue", ColourOf(frames));
    }

    [Theory]
    [InlineData(0, "red")]
    [InlineData(1.2, "blue")]
    public void A_live_video_can_be_read_from_any_place_to_its_end(double from, string first)
    {
        var decoder = new FfmpegDecoder();
        var info = decoder.Probe(Address);
        using var frames = decoder.Open(Address, info, from, Size);

        // A live decoder works at its own pace, so the same time is asked for until a picture with
        // at least that number is there, for 20 s at most.
        bool Shows(double time, int number) =>
            SpinWait.SpinUntil(() => frames.Advance(time) is FramesState.Going && frames.Number >= number, TimeSpan.FromSeconds(20));
        Assert.True(Shows(from, 0));
        Assert.Equal(first, ColourOf(frames));
        // Numbers count from where reading began, 20 a second: 37 when opened at 0, 13 when opened
        // at 1.2.
        Assert.True(Shows(1.9, (int)Math.Round((1.9 - from) * 20) - 1));
        Assert.Equal("blue", ColourOf(frames));
    }

    [Fact]
    public void The_sound_is_heard()
    {
        var decoder = new FfmpegDecoder();
        var clip = decoder.OpenSound(Address, decoder.Probe(Address), CancellationToken.None);
        clip.Prepare();
        var mixer = new AudioMixer(new Scene(), new TestOutput());
        new AudioSource(mixer) { Clip = clip }.Play();
        // Room for 48,000 pairs of left and right. The loudest sample must show that there is
        // sound, well below full volume.
        var stereo = new float[96000];
        mixer.Render(stereo);

        Assert.Equal(2, clip.Length);
        Assert.InRange(stereo.Max(), 0.05f, 0.2f);
    }

    /// <summary>
    /// A missing file, a web address, an ffmpeg protocol and a text that looks like an option all
    /// end in the same exception, already at Probe.
    /// </summary>
    [Theory]
    [InlineData("file:///nowhere/clip.mp4")]
    [InlineData("http://example.com/clip.mp4")]
    [InlineData("concat:/etc/passwd")]
    [InlineData("-version")]
    public void Anything_else_is_refused(string address) =>
        Assert.Throws<InvalidDataException>(() => new FfmpegDecoder().Probe(address));
}
