/*
 * Plays the clip of a won ring and then calls back. AnimateView looks at the state of the clip: it
 * plays a loaded one, waits under the loading overlay for one on its way, and otherwise ends. End
 * fades out and runs the callback, while Reset, which also follows the loss of the room, breaks
 * off without it. SetUp has to come first, as it builds the nodes and starts listening for the
 * clip's texture.
 */
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;
using Quillory.Engine.Video;
using Quillory.Online;
using Quillory.Play;
using Quillory.Shell;

namespace Quillory.Rings;

/// <summary>Celebrates a won ring with the clip of its colour, over whatever screen is shown.</summary>
public sealed class RingAwardView : UIView
{
    private const float FadeIn = 0.5f, FadeOut = 1;

    private VideoImage videoRawImage = null!;
    private Label message = null!;
    /// <summary>
    /// The one fade under way. Fade and Reset kill it before anything else moves the alpha.
    /// </summary>
    private Tween? animation;
    /// <summary>
    /// The wait for the clip. Reset takes a value here as the sign that the overlay and the visit
    /// still have to be closed.
    /// </summary>
    private Routine? loading;
    private Action? onComplete;
    private bool isEnding;

    public RingAwardView() => Depth = 62;

    public static RingAwardView Instance => Scene.Current.Get<RingAwardView>();

    private VideoModel VideoModel => Scene.Get<VideoModel>();
    private PhotonModel Room => Scene.Get<PhotonModel>();

    protected override Node Layout() => new Node(
        new Curtain(End) { Colour = Palette.Midnight }.Fill(-4, -4, -4, -4),
        videoRawImage = new VideoImage { Fit = Fit.Cover }.Fill(-4, -4, -4, -4),
        message = new Label(Fonts.Title) { MinSize = 60, MaxSize = 120, MaxLines = 2 }.High(260).Across(0, 120, 120, 90));

    public override void SetUp()
    {
        Build();
        HideItself();
        // Heard for the whole life of the view and not just while it is shown, because the clip
        // can finish loading while it is hidden.
        VideoModel.OnLoadRingVideoSuccessfull += ShowTexture;
    }

    protected override void OnDestroyed()
    {
        // Without the image SetUp has not built the view, and so nothing was subscribed.
        if (videoRawImage is not null)
            VideoModel.OnLoadRingVideoSuccessfull -= ShowTexture;
    }

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        Hear(End, heard => VideoModel.OnCompletedRingVideo += heard, heard => VideoModel.OnCompletedRingVideo -= heard);
        HearRoom();
        // With no game data the pattern fails, and the text for teams is used.
        message.Term = Scene.Get<GameModel>().GameData?.PlayersType is Players.Type.Individual
            ? Constants.TERM_WON_RING_INDIVIDUAL
            : Constants.TERM_WON_RING_TEAM;
    }

    protected override void Left() => VideoModel.RingVideoPlayer.Release();

    /// <summary>Without its clip the award is over at once.</summary>
    public void AnimateView(Action onComplete)
    {
        (this.onComplete, isEnding) = (onComplete, false);
        // A former wait must not go on, or it would call Play or End a second time for the new
        // callback.
        loading?.Stop();
        if (VideoModel.RingVideoState is VideoModel.VideoState.Loading)
            loading = Run(PlayWhenLoaded());
        else if (VideoModel.RingVideoState is VideoModel.VideoState.Loaded)
            Play();
        else
            End();
    }

    private IEnumerable<Wait> PlayWhenLoaded()
    {
        var overlay = Scene.Get<LoadingView>();
        overlay.Show();
        // The view is still hidden during the wait, so ViewWillAppear has not run. The visit is
        // opened by hand to let a lost room reach Reset.
        BeginVisit();
        HearRoom();
        while (VideoModel.RingVideoState is VideoModel.VideoState.Loading)
            yield return Wait.NextFrame;
        // Closed before Play, whose showing of the view subscribes to the room again.
        Visit.End();
        overlay.Hide();
        loading = null;
        if (VideoModel.RingVideoState is VideoModel.VideoState.Loaded)
        {
            Play();
            yield break;
        }
        End();
        Scene.Log.Error("Error loading ring award video, video is not loaded");
    }

    private void Play()
    {
        ShowItself();
        // A Reset in the middle of a fade can leave another value, and the fade-in has to start
        // from nothing.
        Alpha = 0;
        Fade(1, FadeIn);
        Scene.Get<VideoController>().PlayRingVideo();
    }

    // A tap and the clip's own end may both come.
    private void End()
    {
        if (isEnding)
            return;
        // Stays set until the next AnimateView, so later taps don't restart the fade or repeat the
        // callback.
        isEnding = true;
        Fade(0, FadeOut).OnComplete(() =>
        {
            var completed = onComplete;
            // Cleared before the call, so the callback runs once and a new one set during it isn't
            // wiped out.
            onComplete = null;
            completed?.Invoke();
            if (IsVisible)
                HideItself();
        });
    }

    /// <summary>Ends it without calling back.</summary>
    public void Reset()
    {
        if (loading is not null)
        {
            loading.Stop();
            loading = null;
            Visit.End();
            Scene.Get<LoadingView>().Hide();
        }
        animation?.Kill();
        onComplete = null;
        if (IsVisible)
            HideItself();
    }

    private Tween Fade(float alpha, float seconds)
    {
        // A tap during the fade-in thus turns it round from the alpha reached so far, without two
        // tweens pulling at it.
        animation?.Kill();
        return animation = FadeTo(alpha, seconds);
    }

    private void HearRoom()
    {
        Hear(Reset, heard => Room.OnLeftRoomSuccessEvent += heard, heard => Room.OnLeftRoomSuccessEvent -= heard);
        Hear(Disconnected, heard => Room.OnServerDisconnected += heard, heard => Room.OnServerDisconnected -= heard);
    }

    private void Disconnected(DisconnectCause cause) => Reset();
    private void ShowTexture(VideoTexture texture) => videoRawImage.Texture = texture;
}
