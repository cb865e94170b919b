/*
 * Plays one instructions video at a time, sending commands to VideoController and learning the
 * outcome from VideoModel. ShowVideo starts the load and a routine that waits under the loading
 * overlay; the view itself appears only if the video has loaded. The texture comes by its own
 * path, through ShowTexture, which may run before the view is visible. The close button and the
 * completion event both lead to End, which releases the player and resumes the music.
 */
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Engine.Video;
using SkiaSharp;

namespace Quillory.Shell;

/// <summary>Plays an instructions video over the whole screen.</summary>
public sealed partial class VideoPlayerView : UIView
{
    private readonly VideoModel VideoModel;
    private readonly VideoController VideoController;
    private Routine? loading;

    public VideoPlayerView()
    {
        Depth = 60;
        VideoModel = Scene.Get<VideoModel>();
        VideoController = Scene.Get<VideoController>();
        // Bound to the view's Life and not to a visit: the texture can come while the video is
        // still loading, before ViewWillAppear has begun a visit.
        Life.Hear(ShowTexture, heard => VideoModel.OnLoadInstructionVideoSuccessfull += heard, heard => VideoModel.OnLoadInstructionVideoSuccessfull -= heard);
    }

    public static VideoPlayerView Instance => Scene.Current.Get<VideoPlayerView>();

    /// <summary>Loads an instructions video under the loading overlay, then shows and plays it.</summary>
    public void ShowVideo(string key, string path)
    {
        // VideoRawImage is null until the layout is made, and it is tinted below before the view
        // may ever have appeared.
        Build();
        VideoController.LoadInstructionVideo(key, path);
        VideoRawImage.Tint = SKColors.Black;
        // A second request drops the earlier waiter, so that one load isn't answered by two calls
        // of Play.
        loading?.Stop();
        loading = Run(PlayWhenLoaded());
    }

    public void Show() => ShowItself();

    public void Hide() => HideItself();

    /// <summary>A tap on the video.</summary>
    public void OnScreenPointerDown() => Controls.OnScreenPointerDown();

    protected override void Built()
    {
        Controls.OnPlay += () =>
        {
            PlaySound(Constants.SFX_BUTTONTAP);
            VideoController.PlayInstructionVideo();
        };
        Controls.OnPause += () =>
        {
            PlaySound(Constants.SFX_BUTTONTAP);
            VideoController.PauseInstructionVideo();
        };
        Controls.OnForward += () =>
        {
            PlaySound(Constants.SFX_BUTTONTAP);
            VideoController.GoForwardInstructionVideo();
        };
        Controls.OnBackward += () =>
        {
            PlaySound(Constants.SFX_BUTTONTAP);
            VideoController.GoBackwardInstructionVideo();
        };
        Controls.OnClose += () =>
        {
            PlaySound(Constants.SFX_BUTTONTAP);
            VideoController.StopInstructionVideo();
            End();
        };
    }

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        VideoRawImage.IsShown = false;
        // Heard for this visit only: ViewWillDissappear ends both subscriptions, and showing the
        // view again doesn't double them.
        Hear(Hide, heard => VideoModel.OnCloseVideoPlayer += heard, heard => VideoModel.OnCloseVideoPlayer -= heard);
        Hear(End, heard => VideoModel.OnCompletedInstructionsVideo += heard, heard => VideoModel.OnCompletedInstructionsVideo -= heard);
        Controls.Init();
    }

    private IEnumerable<Wait> PlayWhenLoaded()
    {
        var overlay = Scene.Get<LoadingView>();
        overlay.Show();
        yield return Wait.Until(() => VideoModel.InstructionsVideoState is not VideoModel.VideoState.Loading);
        overlay.Hide();
        if (VideoModel.InstructionsVideoState is VideoModel.VideoState.Loaded)
        {
            Play();
            yield break;
        }
        // Play hasn't run for this request, so it has paused no music that End would have to
        // resume.
        VideoController.CloseVideoPlayer();
        Scene.Log.Error("Error loading instructions video, video is not loaded");
    }

    private void Play()
    {
        // Comes first because ViewWillAppear hides VideoRawImage: a picture shown before this call
        // would be hidden again.
        Show();
        VideoRawImage.Tint = null;
        VideoRawImage.IsShown = true;
        Controls.SetPlaying();
        Audio.PauseAllMusic();
        VideoController.PlayInstructionVideo();
    }

    // By the button or at the video's end: either way the screen behind gets its music back.
    private void End()
    {
        VideoController.CloseVideoPlayer();
        VideoModel.InstructionVideoPlayer.Release();
        Audio.ResumeAllMusic();
    }

    private void ShowTexture(VideoTexture texture)
    {
        Build();
        VideoRawImage.Texture = texture;
    }
}
