/*
 * Gives screens one place to call for videos and passes each call on to the VideoModel, without
 * any state of its own. Results do not come back here: a screen listens to the model's events,
 * calls a load, and plays once the loaded event has come.
 */
using Quillory.Data;
using Quillory.Engine.Scenes;

namespace Quillory.Shell;

/// <summary>What screens call to load and play the app's videos.</summary>
public sealed class VideoController : SceneObject
{
    private readonly VideoModel model;

    public VideoController(VideoModel model)
    {
        this.model = model;
    }

    /// <summary>
    /// Looked up in the current scene at each call, so it follows a change of scene; don't keep it
    /// beyond one.
    /// </summary>
    public static VideoController Instance => Scene.Current.Get<VideoController>();

    public bool QuestionVideoHasAudio => model.QuestionVideoHasAudio;

    public void LoadCategoryIntroVideo(string tag, int categoryId) => model.LoadCategoryIntroVideo(tag, categoryId);
    /// <summary>
    /// The model picks the tag: ring goes before random, and any other category gives its name
    /// without commas and blanks, so "Art, Music" becomes "ArtMusic". A null category gives an
    /// empty tag and id 0.
    /// </summary>
    public void LoadCategoryIntroVideo(CategoryData? category) => model.LoadCategoryIntroVideo(category);
    public void LoadQuestionVideo(QuestionData questionData) => model.LoadQuestionVideo(questionData);
    public void LoadInstructionVideo(string key, string url) => model.LoadInstructionVideo(key, url);
    public void LoadStartGameVideo(string key, string url) => model.LoadStartGameVideo(key, url);
    public void LoadGameSetupVideo(string key, string url) => model.LoadGameSetupVideo(key, url);
    /// <summary>
    /// Takes no address: the model looks it up in the region's configuration by the ring.
    /// </summary>
    public void LoadRingVideo(string ring) => model.LoadRingVideo(ring);
    public void LoadGoldenQuestionIntroVideo(string key, string url) => model.LoadGoldenQuestionIntroVideo(key, url);
    public void LoadGoldenQuestionWinVideo(string key, string url) => model.LoadGoldenQuestionWinVideo(key, url);
    /// <summary>Of the home screen.</summary>
    public void IntroVideoLoad(string key, string url) => model.LoadIntroVideo(key, url);

    public void PlayCategoryVideo() => model.PlayCategoryVideo();
    /// <summary>
    /// Pauses the player and raises the stop event, while PauseCategoryVideo pauses without telling
    /// anyone.
    /// </summary>
    public void StopCategoryVideo() => model.StopCategoryVideo();
    public void PauseCategoryVideo() => model.PauseCategoryVideo();
    public void PlayQuestionVideo() => model.PlayQuestionVideo();
    public void StopQuestionVideo() => model.StopQuestionVideo();
    public void PauseQuestionVideo() => model.PauseQuestionVideo();
    public void PlayInstructionVideo() => model.PlayInstructionVideo();
    public void PauseInstructionVideo() => model.PauseInstructionVideo();
    public void StopInstructionVideo() => model.StopInstructionVideo();
    public void GoForwardInstructionVideo() => model.GoForwardInstructionVideo();
    public void GoBackwardInstructionVideo() => model.GoBackwardInstructionVideo();
    public void PlayHomeIntroVideo() => model.PlayHomeIntroVideo();
    public void PauseHomeIntroVideo() => model.PauseHomeIntroVideo();
    public void StopHomeIntroVideo() => model.StopHomeIntroVideo();
    public void GoForwardIntroVideo() => model.GoForwardIntroVideo();
    public void GoBackwardIntroVideo() => model.GoBackwardIntroVideo();
    public void PlayStartGameVideo() => model.PlayStartGameVideo();
    /// <summary>
    /// Raises the completion event as well, so listeners go on as if the video had ended.
    /// </summary>
    public void StopStartGameVideo() => model.StopStartGameVideo();
    public void ForwardToEndStartGameVideo() => model.ForwardToEndStartGameVideo();
    public void PlayGameSetupVideo() => model.PlayGameSetupVideo();
    public void StopGameSetupVideo() => model.StopGameSetupVideo();
    public void ForwardToEndGameSetupVideo() => model.ForwardToEndGameSetupVideo();
    public void PlayRingVideo() => model.PlayRingVideo();
    public void PlayGoldenQuestionIntroVideo() => model.PlayGoldenQuestionIntroVideo();
    public void PlayGoldenQuestionWinVideo() => model.PlayGoldenQuestionWinVideo();
    /// <summary>
    /// Only raises an event; no player is paused or stopped by it.
    /// </summary>
    public void CloseVideoPlayer() => model.CloseVideoPlayer();
}
