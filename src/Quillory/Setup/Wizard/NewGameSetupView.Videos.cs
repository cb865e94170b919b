/*
 * Plays the opening video and the looping previews of the two game types. ShowSetupVideo plays the
 * opening one only when the player comes from the home view, waiting for it if it is still
 * loading; otherwise, or if it failed to load, LoadResources goes on to the pages. Its coroutine
 * shows the page, waits for the genius, fades out the cover and resumes the music. The field
 * loading holds the current coroutine, so a new start can stop the previous one.
 */
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Engine.Video;
using Quillory.Shell;

namespace Quillory.Setup;

/// <remarks>Its videos: one that opens the setup, and two that show the kinds of game.</remarks>
public sealed partial class NewGameSetupView
{
    private const string HomeView = "HomeRegisteredView";
    private const float BubbleSoundDelay = 0.2f;
    private const float VideoFade = 0.5f;

    /// <summary>Loaded with the first page, which a player who comes back from a later step may never see.</summary>
    private void PlayPreview(ref VideoObject? player, string clip, VideoImage image)
    {
        if (player is not null)
        {
            player.Play();
            return;
        }
        image.Alpha = 0;
        // The player is stored before its clip is ready, so a second call meanwhile doesn't load
        // it again. The lambda uses the local because it can't capture a ref parameter.
        var loading = player = new VideoObject(Scene.Get<VideoServices>()) { isLooping = true };
        loading.LoadAndPrepareFromAddressable(clip, texture =>
        {
            image.Texture = texture;
            image.FadeTo(1, 0.3f);
            // The player may have moved on while the clip loaded; it then stays still until
            // PlayPreview is called again.
            if (Model.gameSetupState == GameSetup.State.GameType)
                loading.Play();
        }, error => Scene.Log.Information(error));
    }

    private void ShowSetupVideo(UIView? sourceView)
    {
        videoRoot.IsShown = false;
        if (sourceView?.Name != HomeView)
            LoadResources();
        else if (Videos.GameSetupVideoState == VideoModel.VideoState.Loading)
            loading = Run(AwaitSetupVideo());
        else
            PlaySetupVideo();
    }

    private IEnumerable<Wait> AwaitSetupVideo()
    {
        CoverWithVideo(0);
        Scene.Get<LoadingView>().Show();
        // Ends on failure as well as on success; PlaySetupVideo tells them apart.
        while (Videos.GameSetupVideoState == VideoModel.VideoState.Loading)
            yield return Wait.NextFrame;
        Scene.Get<LoadingView>().Hide();
        // Has to stay the last step: if the video isn't loaded, LoadResources stops this very
        // coroutine.
        PlaySetupVideo();
    }

    private void PlaySetupVideo()
    {
        if (Videos.GameSetupVideoState != VideoModel.VideoState.Loaded)
        {
            Scene.Log.Warning("Error loading game setup video, video is not loaded");
            LoadResources();
            return;
        }
        CoverWithVideo(1);
        Audio.PauseAllMusic();
        Scene.Get<VideoController>().PlayGameSetupVideo();
    }

    private void CoverWithVideo(float pictureAlpha)
    {
        videoRoot.IsShown = true;
        videoRoot.Alpha = 1;
        videoRawImage.Alpha = pictureAlpha;
    }

    private void SkipVideo()
    {
        if (IsDevelopment)
            Scene.Get<VideoController>().ForwardToEndGameSetupVideo();
    }

    private void LoadResources()
    {
        loading?.Stop();
        loading = Run(Load());
    }

    private IEnumerable<Wait> Load()
    {
        ShowState(Model.gameSetupState);
        var isThere = false;
        ShowGenius(() => isThere = true);
        while (!isThere)
            yield return Wait.NextFrame;
        // Without a cover there is nothing to fade, and the half second of waiting is skipped too.
        if (videoRoot.IsShown)
        {
            videoRoot.FadeTo(0, VideoFade);
            yield return Wait.Seconds(VideoFade);
            videoRoot.IsShown = false;
        }
        Audio.ResumeAllMusic();
        Videos.GameSetupVideoPlayer.Release();
    }

    private void ShowGenius(Action loaded) => geniusRect.Place(CharacterData.CharacterName.Tamsk, onLoaded: () =>
    {
        speechBubble.Pop();
        After(BubbleSoundDelay, () => PlaySound(Constants.SFX_SLIDE_MENU_IN));
        loaded();
    });
}
