/*
 * Tests the full-screen video player on a test device, together with the video and audio models
 * and the controllers that link them to the scene. The fake decoder knows one video of 30 seconds,
 * and the sounds come from a SoundFolder. The constructor builds this once for each test and puts
 * the player above an empty view; Open then starts a video, and the tests tap, press keys and let
 * time pass. Times are scene time, so the waits cost next to nothing and the limits can be checked
 * closely.
 */
using Quillory.Data;
using Quillory.DevTools;
using Quillory.Engine.Audio;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Shell;
using Quillory.Tests.Video;

namespace Quillory.Tests.Shell;

public sealed class VideoPlayerViewTests : IDisposable
{
    private readonly TestDevice device = new();
    private readonly FakeVideoDecoder decoder = new() { Videos = { [$"{Constants.STORAGE_HOST_BASE_URL}rules.mp4"] = new(640, 360, 30, 25, 0) } };
    private readonly SoundFolder sounds = new();
    /// <summary>
    /// An empty view beneath the player, so that there is a screen to give back when it closes.
    /// </summary>
    private sealed class Behind : UIView;

    private readonly AudioModel music;
    private readonly VideoModel model;
    private readonly VideoPlayerView view;

    public VideoPlayerViewTests()
    {
        var scene = device.Scene;
        // The scene must be entered before the rest, because Scene.Current is used below. The
        // order matters too: services before the model that takes them, and each model initialised
        // before its controller is added.
        using var running = scene.Enter();
        var services = scene.Add(new VideoServices(scene.Get<Worker>(), decoder, scene.Get<AudioMixer>(), scene.Get<Assets>()));
        model = scene.Add(new VideoModel(services, () => null));
        model.Init(_ => { }, (_, _) => { });
        Scene.Current.Add(new VideoController(model));
        music = new AudioModel(scene.Get<AudioMixer>(), scene.Get<SettingsStore>(), sounds.Assets(scene.Get<Worker>()), sounds.Sounds, sounds.Geniuses);
        music.Init(_ => { }, (_, _) => { });
        Scene.Current.Add(new AudioController(music));
        view = scene.Add(new VideoPlayerView());
        scene.Show(new Behind(), view);
        scene.AdvanceBy(0.1);
    }

    public void Dispose()
    {
        device.Dispose();
        sounds.Dispose();
    }

    private void Open(string path = "rules.mp4")
    {
        using (device.Scene.Enter())
            view.ShowVideo("rules", path);
        // Long enough for the load to finish, so the video is playing, or has failed, when Open
        // returns.
        device.Scene.AdvanceBy(1.2);
    }

    private bool IsPlaying => model.InstructionVideoPlayer.isPlaying;

    /// <summary>
    /// Fails when the name is missing and also when two nodes share it, so a tap cannot go to the
    /// wrong one.
    /// </summary>
    private Node Button(string name) => Assert.Single(view.FindBelow<Node>(), node => node.Name == name);

    private void TapScreen() => device.Tap(20, 940);

    [Fact]
    public void The_buttons_come_with_a_tap_and_leave_by_themselves()
    {
        Open();
        Assert.True(view.IsVisible && IsPlaying);
        Assert.False(view.Controls.AreShown);

        TapScreen();
        // At 2.3 after the tap the buttons are still there, and at 2.6 they are fading. The second
        // tap starts the time anew: they are still shown 2.3 after it and gone at 2.9.
        device.Scene.AdvanceBy(2.3);
        Assert.True(view.Controls.AreShown);
        device.Scene.AdvanceBy(0.3);
        TapScreen(); // in the middle of the fade-out
        device.Scene.AdvanceBy(2.3);
        Assert.True(view.Controls.AreShown);
        device.Scene.AdvanceBy(0.6);
        Assert.False(view.Controls.AreShown);
    }

    [Fact]
    public void A_pause_keeps_the_buttons_and_a_jump_plays_on()
    {
        Open();
        TapScreen();
        device.Scene.AdvanceBy(0.5);
        device.Tap(view.Controls.PlayPauseToggle);
        // Longer than the buttons stay during playback, so it is the pause that keeps them.
        device.Scene.AdvanceBy(5);
        Assert.True(view.Controls.AreShown);
        Assert.False(IsPlaying);

        // Read while paused, so the difference below is the jump alone: ten seconds, with a tenth
        // to spare either way. The jump also starts playback again, after which the buttons leave
        // within 3.
        var before = model.InstructionVideoPlayer.time;
        device.Tap(Button("Forward"));
        Assert.InRange(model.InstructionVideoPlayer.time, before + 9.9, before + 10.1);
        Assert.True(IsPlaying && view.Controls.PlayPauseToggle.IsOn);
        device.Scene.AdvanceBy(3);
        Assert.False(view.Controls.AreShown);
    }

    [Fact]
    public void Keys_work_while_the_buttons_are_out_of_sight()
    {
        device.Platform.IsFullscreen = true;
        Open();
        // Space pauses and then resumes, and the buttons must not appear for it.
        Press(Key.Space);
        Assert.False(IsPlaying);
        Press(Key.Space);
        device.Scene.AdvanceBy(2);
        Assert.True(IsPlaying && !view.Controls.AreShown);

        // The first Escape closes the player and leaves full screen as it is; the second, with the
        // player gone, ends full screen.
        Press(Key.Escape);
        Assert.False(view.IsVisible);
        Assert.True(device.Platform.IsFullscreen);
        Press(Key.Escape);
        Assert.False(device.Platform.IsFullscreen);

        void Press(Key key) => device.Scene.Keyboard.Press(new KeyPress(key, KeyModifiers.None));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_end_and_the_close_button_give_back_the_screen_and_its_music(bool byButton)
    {
        // The music starts before the video, so that there is something to silence. It is held and
        // not removed: its player stays in the list, stopped while the video runs and playing
        // again afterwards.
        music.PlayMusic("Wild", 0);
        Open();
        device.Scene.AdvanceBy(1);
        Assert.False(Assert.Single(music.Players).Source.IsPlaying);
        // One way is to bring up the buttons and tap Close, the other to wait 30, which covers
        // what is left of the video.
        if (byButton)
        {
            TapScreen();
            device.Scene.AdvanceBy(0.5);
            device.Tap(Button("Close"));
        }
        else
            device.Scene.AdvanceBy(30);

        Assert.False(view.IsVisible);
        // The video is let go of as well as hidden, which the id of an empty player shows.
        Assert.Equal("not-loaded", model.InstructionVideoPlayer.id);
        device.Scene.AdvanceBy(1);
        Assert.True(Assert.Single(music.Players).Source.IsPlaying);
    }

    [Fact]
    public void An_alert_is_heard()
    {
        using var running = device.Scene.Enter();
        device.Scene.Get<ModalView>().ShowAlert(new AlertData { TitleTerm = "Error", MessageTerm = "Message" }, true, null);
        device.Scene.AdvanceBy(0.1);
        // The clip lasts one second, so its player is still in the list after 0.1.
        Assert.Equal(Constants.SFX_MODAL_VIEW_SHOWN, Assert.Single(music.Players).Name);
    }

    [Fact]
    public void A_video_that_fails_to_load_never_shows_the_player()
    {
        var isClosed = false;
        // Subscribed before Open, because the failure is told while Open lets the scene advance.
        model.OnCloseVideoPlayer += () => isClosed = true;
        Open("missing.mp4");

        Assert.True(isClosed);
        Assert.False(view.IsVisible);
        Assert.Contains((LogLevel.Error, "Error loading instructions video, video is not loaded"), device.Lines);
    }
}
