/*
 * Follows a VideoPlayer through loading, playing, looping and failing, with a fake decoder and
 * time that moves only when the scene is advanced. The player's events are written to notices in
 * the order they come, so a test can compare the whole course at once. The decoder's State is
 * changed during playback to play out late or broken pictures.
 */
using Quillory.Engine.Audio;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Engine.Video;

namespace Quillory.Tests.Video;

public class VideoPlayerTests
{
    private readonly Scene scene = new();
    /// <summary>
    /// The lengths differ, 2 s and 5 s, so that the notice "prepared" tells which video answered.
    /// </summary>
    private readonly FakeVideoDecoder decoder = new() { Videos = { ["file:///a"] = new(640, 360, 2, 25, AudioTracks: 1), ["file:///b"] = new(64, 36, 5, 25, 0) } };
    private readonly VideoPlayer player;
    private readonly List<string> notices = [];

    public VideoPlayerTests()
    {
        scene.Log.FaultsAreThrown = true;
        using var running = scene.Enter();
        player = new VideoPlayer(new Worker(scene.Post, onTheSpot: true), decoder)
        {
            AudioSource = new AudioSource(new AudioMixer(scene, new SilentOutput())),
            Target = new VideoTexture(640, 360),
        };
        player.Prepared += () => notices.Add($"prepared {player.Length}");
        player.EndReached += () => notices.Add("end");
        player.ErrorReceived += _ => notices.Add("error");
    }

    /// <summary>
    /// The worker does its job on the spot but posts the result to the scene; the advance by zero
    /// delivers it.
    /// </summary>
    private void Load(string address)
    {
        player.Source = address;
        player.Prepare();
        scene.Advance(0);
    }

    /// <summary>
    /// In 5 s a video of 2 s ends at 2 and at 4 and is then at 1, where the sound must be as well.
    /// </summary>
    [Fact]
    public void A_loop_tells_of_every_end()
    {
        Load("file:///a");
        player.IsLooping = true;
        player.Play();
        scene.AdvanceBy(5);

        Assert.Equal(["prepared 2", "end", "end"], notices);
        Assert.True(player.IsPlaying);
        Assert.Equal(player.Time, player.AudioSource!.Time, 3);
    }

    /// <summary>
    /// The time stops at exactly 2, not 3, and the next Play starts from 0 without another Prepare.
    /// </summary>
    [Fact]
    public void After_its_end_a_video_stands_there_and_can_be_played_again()
    {
        Load("file:///a");
        player.Play();
        scene.AdvanceBy(3);
        Assert.Equal((false, 2.0), (player.IsPlaying, player.Time));

        player.Play();
        scene.AdvanceBy(0.5);
        Assert.Equal(0.5, player.Time, 3);
    }

    /// <summary>
    /// A failure is told as an error and then as an end, so whoever waits only for the end is not
    /// left waiting. The sound stops with the picture.
    /// </summary>
    [Fact]
    public void A_video_that_breaks_off_stops_and_ends()
    {
        Load("file:///a");
        player.Play();
        scene.AdvanceBy(0.5);
        decoder.State = FramesState.Failed;
        scene.AdvanceBy(0.5);

        Assert.Equal(["prepared 2", "error", "end"], notices);
        Assert.False(player.IsPlaying || player.AudioSource!.IsPlaying);
    }

    /// <summary>
    /// The 5 s of waiting do not count for picture or sound: 0.5 s before and 0.5 s after make 1.
    /// </summary>
    [Fact]
    public void Late_pictures_hold_up_the_sound_too()
    {
        Load("file:///a");
        player.Play();
        scene.AdvanceBy(0.5);
        decoder.State = FramesState.Waiting;
        scene.AdvanceBy(5);
        Assert.False(player.AudioSource!.IsPlaying);

        decoder.State = FramesState.Going;
        scene.AdvanceBy(0.5);
        Assert.Equal(1, player.Time, 3);
        Assert.Equal(1, player.AudioSource.Time, 3);
    }

    /// <summary>
    /// Both are prepared before the scene advances, so the answer for the first comes when its
    /// source is no longer set and is dropped. A failed load also takes back IsPrepared.
    /// </summary>
    [Fact]
    public void Only_the_last_source_answers()
    {
        player.Source = "file:///a";
        player.Prepare();
        player.Source = "file:///b";
        player.Prepare();
        scene.Advance(0);
        Load("file:///missing");

        Assert.Equal(["prepared 5", "error"], notices);
        Assert.False(player.IsPrepared);
    }
}
