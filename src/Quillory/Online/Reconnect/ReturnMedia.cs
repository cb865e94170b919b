/*
 * Starts video and sound loads in the scene's two media models and turns their many result events
 * into one callback. Each load method first records through Await what it waits for and what to
 * run, then asks the model. The constructor ties the result events to End, which ignores a medium
 * that isn't awaited, clears the record and runs the callback.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Scenes;
using Quillory.Play;
using Quillory.Shell;

namespace Quillory.Online;

/// <summary>Loads what the screen shows to which a device returns: one thing at a time, the latest that was asked for.</summary>
internal sealed class ReturnMedia
{
    private enum Medium { Nothing, CategoryIntro, QuestionVideo, QuestionSound, GoldenIntro, GoldenWin }

    private readonly Scene scene;
    private readonly GameModel game;
    private readonly VideoModel videos;
    private readonly AudioModel sounds;
    private Medium awaited;
    private Action? onLoaded;
    private Action? onFailed;

    public ReturnMedia(Scene scene, GameModel game)
    {
        (this.scene, this.game, videos, sounds) = (scene, game, scene.Get<VideoModel>(), scene.Get<AudioModel>());
        videos.OnLoadIntroVideoSuccessfull += (_, _) => End(Medium.CategoryIntro, true);
        videos.OnLoadIntroVideoError += _ => End(Medium.CategoryIntro, false);
        videos.OnLoadQuestionVideoSuccessfull += _ => End(Medium.QuestionVideo, true);
        videos.OnErrorLoadingQuestionVideo += _ => End(Medium.QuestionVideo, false);
        sounds.OnQuestionAudioLoaded += () => End(Medium.QuestionSound, true);
        sounds.OnErrorLoadingAudio += () => End(Medium.QuestionSound, false);
        videos.OnLoadGoldenQuestionIntroVideoSuccessfull += _ => End(Medium.GoldenIntro, true);
        videos.OnLoadGoldenQuestionIntroVideoError += () => End(Medium.GoldenIntro, false);
        videos.OnLoadGoldenQuestionWinVideoSuccessfull += _ => End(Medium.GoldenWin, true);
        videos.OnLoadGoldenQuestionWinVideoError += () => End(Medium.GoldenWin, false);
    }

    /// <summary>
    /// No handler in the constructor passes Nothing, so a result that arrives after this is
    /// ignored; the models themselves are not told to stop.
    /// </summary>
    public void Stop() => Await(Medium.Nothing, null);

    /// <summary>The game can go on without the intro.</summary>
    public void LoadCategoryIntro(CategoryData? category, Action done)
    {
        Await(Medium.CategoryIntro, done);
        // In the final round the category isn't used and may be null.
        if (game.IsFinalRoundActivated())
            videos.LoadCategoryIntroVideo(Constants.FINAL_ROUND_VIDEO_TAG, 0);
        else
            videos.LoadCategoryIntroVideo(category);
    }

    /// <param name="failed">Only a video that doesn't come makes a question unanswerable.</param>
    public void LoadQuestion(QuestionData question, Action<Action<PixelPicture?>> getPicture, Action loaded, Action failed)
    {
        if (question.IsVideoType())
        {
            Await(Medium.QuestionVideo, loaded, () =>
            {
                scene.Log.Error("OnErrorLoadingQuestionVideo while reconnecting");
                failed();
            });
            videos.LoadQuestionVideo(question);
        }
        else if (question.IsSoundType())
        {
            // No failure callback is given, so a sound that fails also leads on to the picture.
            Await(Medium.QuestionSound, LoadPicture);
            sounds.LoadAudioFromURL(question);
        }
        else
            LoadPicture();

        void LoadPicture() => getPicture(picture =>
        {
            // Without a picture the question keeps the Image it had, and loaded still runs.
            if (picture is not null)
                question.Image = picture;
            loaded();
        });
    }

    /// <inheritdoc cref="LoadCategoryIntro"/>
    public void LoadGoldenIntro(Action done)
    {
        Await(Medium.GoldenIntro, done);
        videos.LoadGoldenQuestionIntroVideo("goldenQuestionIntro.video", Golden?.IntroVideo ?? "");
    }

    public void LoadGoldenWin(Action done)
    {
        Await(Medium.GoldenWin, done);
        videos.LoadGoldenQuestionWinVideo("goldenQuestionWin.video", Golden?.WinVideo ?? "");
    }

    /// <summary>
    /// Read anew at each use; null while there is no configuration, and then the callers pass an
    /// empty string.
    /// </summary>
    private static GoldenQuestionConfig? Golden => GlobalConfigModel.GlobalConfig?.GoldenQuestionConfig;

    /// <summary>
    /// A missing failed falls back to loaded, so for the intros and the win video an error counts
    /// as done.
    /// </summary>
    private void Await(Medium medium, Action? loaded, Action? failed = null) => (awaited, onLoaded, onFailed) = (medium, loaded, failed ?? loaded);

    private void End(Medium medium, bool isLoaded)
    {
        if (awaited != medium)
            return;
        var next = isLoaded ? onLoaded : onFailed;
        // Cleared before the callback runs: that may start the next load, whose Await a later Stop
        // would wipe out.
        Stop();
        next?.Invoke();
    }
}
