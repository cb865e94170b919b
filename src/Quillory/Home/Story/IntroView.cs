/*
 * Plays the intro video over the home screen. ViewWillAppear hides the film, starts loading and
 * runs a routine that waits for the outcome: a loaded video is shown and played, anything else
 * closes the view. The buttons only pass orders to VideoController, and the picture, its hiding
 * and the end of the film come back as events of VideoModel. Music is paused while the film plays
 * and resumed on closing.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Engine.Video;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>The story of the game, over the whole screen. Without its video it closes by itself.</summary>
public sealed class IntroView : UIView
{
    private readonly UISegue segueClose;
    private Node film = null!;
    private VideoImage VideoRawImage = null!;
    private UIVideoControls Controls = null!;
    /// <summary>
    /// Also tells whether there is anything to tidy up: it is set on appearing and null again once
    /// ViewDisappeared has released the player.
    /// </summary>
    private Routine? waiting;

    public IntroView() => segueClose = new UISegue(this) { transitionType = UISegue.TransitionType.dismiss };

    private VideoModel VideoModel => Scene.Get<VideoModel>();
    private VideoController VideoController => Scene.Get<VideoController>();

    protected override Node Layout() => film = new Node(
        new NightSky { CatchesTaps = true },
        VideoRawImage = new VideoImage { Fit = Fit.Inside },
        Controls = new UIVideoControls());

    protected override void Built()
    {
        Controls.OnPlay += () =>
        {
            // Repeated at each play, since the music may have been resumed meanwhile.
            Audio.PauseAllMusic();
            PlaySound(Constants.SFX_BUTTONTAP);
            VideoController.PlayHomeIntroVideo();
        };
        Controls.OnPause += () =>
        {
            PlaySound(Constants.SFX_BUTTONTAP);
            VideoController.PauseHomeIntroVideo();
        };
        Controls.OnForward += VideoController.GoForwardIntroVideo;
        Controls.OnBackward += VideoController.GoBackwardIntroVideo;
        Controls.OnClose += () =>
        {
            // Stopped before closing, so that the film doesn't run on during the transition.
            VideoController.StopHomeIntroVideo();
            CloseView();
        };
    }

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        // Added before loading starts, so that a texture that arrives at once isn't missed.
        Hear(ShowTexture, heard => VideoModel.OnLoadHomeIntroVideoSuccessfull += heard, heard => VideoModel.OnLoadHomeIntroVideoSuccessfull -= heard);
        Hear(HideVideo, heard => VideoModel.OnStopHomeIntroVideo += heard, heard => VideoModel.OnStopHomeIntroVideo -= heard);
        Hear(CloseView, heard => VideoModel.OnCompletedHomeIntroVideo += heard, heard => VideoModel.OnCompletedHomeIntroVideo -= heard);
        // The home stays in sight until there is a picture.
        film.IsShown = false;
        Controls.Init();
        // Without a config the path is empty. This has to come before WaitForIntroVideo, which
        // takes any state but Loading as the outcome.
        VideoController.IntroVideoLoad("introConfig.video", GlobalConfigModel.GlobalConfig?.IntroConfig.Video ?? "");
        waiting = Run(WaitForIntroVideo());
    }

    public override void ViewDisappeared()
    {
        base.ViewDisappeared();
        // A second call would otherwise release the player and resume the music again.
        if (waiting is null)
            return;
        waiting.Stop();
        waiting = null;
        VideoModel.IntroVideoPlayer.Release();
        // Needed besides CloseView, as the view may also disappear by another way.
        Audio.ResumeAllMusic();
    }

    private IEnumerable<Wait> WaitForIntroVideo()
    {
        var loading = Scene.Get<LoadingView>();
        loading.Show();
        // Holds the routine, not the game, for as long as the state is Loading.
        yield return Wait.Until(() => VideoModel.IntroVideoState is not VideoModel.VideoState.Loading);
        loading.Hide();
        if (VideoModel.IntroVideoState is VideoModel.VideoState.Loaded)
        {
            PlayIntroVideo();
            // Ends here for a loaded video; every other state falls through to closing.
            yield break;
        }
        CloseView();
        Scene.Log.Error("Error loading intro video, video is not loaded");
    }

    private void PlayIntroVideo()
    {
        Controls.SetPlaying();
        Audio.PauseAllMusic();
        // The image is switched on as well as the film, because HideVideo may have switched it off
        // on its own.
        film.IsShown = VideoRawImage.IsShown = true;
        VideoController.PlayHomeIntroVideo();
    }

    private void ShowTexture(VideoTexture texture) => VideoRawImage.Texture = texture;
    private void HideVideo() => VideoRawImage.IsShown = false;

    private void CloseView()
    {
        // Reached from the close button, from the end of the film and from a failed load, so the
        // tap sound is heard in all three cases.
        PlaySound(Constants.SFX_BUTTONTAP);
        Audio.ResumeAllMusic();
        segueClose.Perform();
    }
}
