/*
 * Stages the player view with a packaged clip, its controls set to playing and the screen touched
 * once.
 */
using Quillory.DevTools;
using Quillory.Engine.Scenes;

namespace Quillory.Shell;

internal static class VideoStages
{
    [Stage(PictureAfter = 1.5f)]
    static void PlayerControls(Scene scene)
    {
        var view = scene.Show(new VideoPlayerView());
        // A player apart from VideoModel's, so the callback below hands its texture to the view.
        var video = new VideoObject(scene.Get<VideoServices>());
        video.LoadAndPrepareFromAddressable("Splash", texture =>
        {
            view.VideoRawImage.Texture = texture;
            view.VideoRawImage.IsShown = true;
            video.Play();
        }, scene.Log.Error);
        view.Controls.SetPlaying();
        view.OnScreenPointerDown();
    }
}
