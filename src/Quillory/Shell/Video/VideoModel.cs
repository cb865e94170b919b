/*
 * Owns a player for each kind of video and tells screens by events how loading and playing go.
 * Init comes first: it ties the players' ends to the completion events and reads the category
 * intros. Most loads run through Load, many of them by way of LoadCached: it pauses the player,
 * waits, stops it and starts the real loading, whose callbacks record the state before they raise
 * an event. Category intros take a path of their own, without a wait or a Loading state.
 * Instructions and home intro also report what happens to the metrics, if there are any.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Engine.Video;

namespace Quillory.Shell;

/// <summary>The videos of the app: a player for each kind, how far its load is, and what screens hear of it.</summary>
public sealed class VideoModel : SceneObject, IModel
{
    /// <summary>
    /// Unknown must stay first: as the default value it is what StateOf returns for a player that
    /// has never been loaded.
    /// </summary>
    public enum VideoState { Unknown, Loading, Loaded, Error }

    /// <summary>
    /// The step of one jump forward or backward, shared by the instructions and the home intro.
    /// </summary>
    public const double skipVideoTime = 10;
    /// <summary>
    /// Counted in unscaled time, so a slowed or halted game clock does not hold up a load.
    /// </summary>
    private const double PauseBeforeLoading = 1;

    private readonly VideoServices services;
    /// <summary>
    /// Asked again at each use, since the configuration may arrive after this model is built; until
    /// then it gives null.
    /// </summary>
    private readonly Func<GlobalConfig?> config;
    private readonly IMediaMetrics? productMetrics;
    private readonly Dictionary<VideoObject, VideoState> states = [];
    /// <summary>
    /// The latest load routine of each player, kept so that the next load of the same player can
    /// stop it. Loads of different players don't touch each other.
    /// </summary>
    private readonly Dictionary<VideoObject, Routine> loading = [];
    /// <summary>
    /// The path as the caller gave it, with "{platform}" still in it; LogInstructions reports it in
    /// this form.
    /// </summary>
    private string? currentInstructionVideoPath;

    /// <param name="config">The region's configuration, once it is there.</param>
    public VideoModel(VideoServices services, Func<GlobalConfig?> config, IMediaMetrics? metrics = null)
    {
        (this.services, this.config, productMetrics) = (services, config, metrics);
        CategoryVideoPlayer = new VideoObject(services);
        QuestionVideoPlayer = new VideoObject(services);
        InstructionVideoPlayer = new VideoObject(services);
        IntroVideoPlayer = new VideoObject(services);
        StartGameVideoPlayer = new VideoObject(services);
        GameSetupVideoPlayer = new VideoObject(services);
        RingVideoPlayer = new VideoObject(services);
        GoldenQuestionIntroVideoPlayer = new VideoObject(services);
        GoldenQuestionWinVideoPlayer = new VideoObject(services);
    }

    public VideoObject CategoryVideoPlayer { get; }
    public VideoObject QuestionVideoPlayer { get; }
    public VideoObject InstructionVideoPlayer { get; }
    /// <summary>Of the home screen.</summary>
    public VideoObject IntroVideoPlayer { get; }
    public VideoObject StartGameVideoPlayer { get; }
    public VideoObject GameSetupVideoPlayer { get; }
    public VideoObject RingVideoPlayer { get; }
    public VideoObject GoldenQuestionIntroVideoPlayer { get; }
    public VideoObject GoldenQuestionWinVideoPlayer { get; }

    /// <summary>
    /// Null before Init, and after it if the catalogue gave nothing; a category load then ends in
    /// its error event.
    /// </summary>
    public CategoryIntroAsset? CategoryIntroVideoData { get; private set; }

    /// <summary>Of the last load that has ended: a new one does not set it back.</summary>
    public VideoState CategoryIntroVideoState => StateOf(CategoryVideoPlayer);
    /// <summary>
    /// Goes to Loading as soon as a new load begins, unlike the state of the category intro.
    /// </summary>
    public VideoState InstructionsVideoState => StateOf(InstructionVideoPlayer);
    public VideoState IntroVideoState => StateOf(IntroVideoPlayer);
    public VideoState StartGameVideoState => StateOf(StartGameVideoPlayer);
    public VideoState GameSetupVideoState => StateOf(GameSetupVideoPlayer);
    public VideoState RingVideoState => StateOf(RingVideoPlayer);
    public VideoState GoldenQuestionIntroVideoState => StateOf(GoldenQuestionIntroVideoPlayer);
    public VideoState GoldenQuestionWinVideoState => StateOf(GoldenQuestionWinVideoPlayer);

    /// <summary>With the tag of the intro that was chosen.</summary>
    public event Action<VideoTexture, string>? OnLoadIntroVideoSuccessfull;
    public event Action<string>? OnLoadIntroVideoError;
    public event Action? OnPlayCategoryVideo;
    public event Action? OnStopCategoryVideo;
    public event Action? OnCompletedCategoryVideo;

    public event Action<VideoTexture>? OnLoadQuestionVideoSuccessfull;
    /// <summary>With the question's <c>VideoURL</c>.</summary>
    public event Action<string?>? OnErrorLoadingQuestionVideo;
    public event Action? OnPlayQuestionVideo;
    public event Action? OnStopQuestionVideo;

    public event Action<VideoTexture>? OnLoadInstructionVideoSuccessfull;
    public event Action? OnStopInstructionVideo;
    /// <summary>
    /// Raised when the video reaches its end; StopInstructionVideo raises only the stop event.
    /// </summary>
    public event Action? OnCompletedInstructionsVideo;

    public event Action<VideoTexture>? OnLoadHomeIntroVideoSuccessfull;
    public event Action? OnStopHomeIntroVideo;
    public event Action? OnCompletedHomeIntroVideo;

    public event Action<VideoTexture>? OnLoadStartGameVideoSuccessfull;
    /// <summary>
    /// Raised at the end of the video and also by StopStartGameVideo, so a listener can't tell the
    /// two apart by it.
    /// </summary>
    public event Action? OnCompletedStartGameVideo;

    public event Action<VideoTexture>? OnLoadGameSetupVideoSuccessfull;
    public event Action? OnCompletedGameSetupVideo;

    /// <summary>
    /// A ring load that fails raises no event; RingVideoState turning to Error is the sign of it.
    /// The same holds for the videos of game start and game setup.
    /// </summary>
    public event Action<VideoTexture>? OnLoadRingVideoSuccessfull;
    public event Action? OnCompletedRingVideo;

    public event Action<VideoTexture>? OnLoadGoldenQuestionIntroVideoSuccessfull;
    public event Action? OnLoadGoldenQuestionIntroVideoError;
    public event Action? OnCompletedGoldenQuestionIntroVideo;

    public event Action<VideoTexture>? OnLoadGoldenQuestionWinVideoSuccessfull;
    public event Action? OnLoadGoldenQuestionWinVideoError;
    public event Action? OnCompletedGoldenQuestionWinVideo;

    public event Action? OnCloseVideoPlayer;

    /// <summary>
    /// To be called once: each call adds its handlers again, and after a second one every end of a
    /// video would be announced twice.
    /// </summary>
    public void Init(Action<IModel> onCompleted, Action<IModel, string> onFailed)
    {
        CategoryVideoPlayer.loopPointReached += () => OnCompletedCategoryVideo?.Invoke();
        StartGameVideoPlayer.loopPointReached += () => OnCompletedStartGameVideo?.Invoke();
        GameSetupVideoPlayer.loopPointReached += () => OnCompletedGameSetupVideo?.Invoke();
        RingVideoPlayer.loopPointReached += () => OnCompletedRingVideo?.Invoke();
        GoldenQuestionIntroVideoPlayer.loopPointReached += () => OnCompletedGoldenQuestionIntroVideo?.Invoke();
        GoldenQuestionWinVideoPlayer.loopPointReached += () => OnCompletedGoldenQuestionWinVideo?.Invoke();
        InstructionVideoPlayer.loopPointReached += () =>
        {
            // Logged before the event, so the position is read before a listener can stop or move
            // the player.
            LogInstructions(VideoAction.Completed);
            OnCompletedInstructionsVideo?.Invoke();
        };
        IntroVideoPlayer.loopPointReached += () =>
        {
            LogIntro(VideoAction.Completed);
            OnCompletedHomeIntroVideo?.Invoke();
        };

        var intros = services.Assets.LoadNow("CategoryIntroData", path => Catalogues.Read<CategoryIntroAsset>(File.ReadAllText(path)));
        CategoryIntroVideoData = intros.Value;
        if (CategoryIntroVideoData is null)
            onFailed(this, "CategoryIntroVideoData is null");
        // The question's video repeats, and no completion event is tied to it.
        QuestionVideoPlayer.isLooping = true;
        onCompleted(this);
    }

    // Category intro

    public void LoadCategoryIntroVideo(CategoryData? category) => LoadCategoryIntroVideo(
        category?.IsRing == true ? Constants.RING_QUESTION_VIDEO_TAG
        : category?.IsRandom == true ? Constants.RANDOM_QUESTION_VIDEO_TAG
        : category?.Category.Replace(",", "").Replace(" ", "") ?? "", category?.Id ?? 0);

    /// <param name="videoTag">"RANDOM", "RING" or "FINALROUND" choose their own intro; with any other the category does.</param>
    public void LoadCategoryIntroVideo(string videoTag, int categoryId)
    {
        // The final round's intro plays once; all the others repeat.
        CategoryVideoPlayer.isLooping = videoTag != CategoryIntroAsset.FinalRound;
        // The old clip is stopped and released before the new one is requested. This happens even
        // if no intro is found, so a failed load does not leave the previous clip in the player.
        CategoryVideoPlayer.Stop();
        CategoryVideoPlayer.Release();
        // Find takes one of the three special tags by tag, anything else by id. With "ArtMusic"
        // and id 7 it looks for the entry with id 7, then for "OTHER". An entry without a clip
        // counts as not found.
        if (CategoryIntroVideoData?.Find(videoTag, categoryId) is { IntroVideo: { } clip } intro)
            CategoryVideoPlayer.LoadAndPrepareFromAddressable(clip, texture =>
            {
                // Set before the event, so a listener that asks for the state already gets Loaded.
                states[CategoryVideoPlayer] = VideoState.Loaded;
                OnLoadIntroVideoSuccessfull?.Invoke(texture, intro.Tag ?? CategoryIntroAsset.Other);
            }, message => Fail(message, intro.Tag));
        else
            Fail($"There is no intro for {videoTag}, category {categoryId}",
                videoTag is CategoryIntroAsset.Random or CategoryIntroAsset.Ring or CategoryIntroAsset.FinalRound ? videoTag : null);

        // The event carries the tag of an intro, not the name of a category: a videoTag such as
        // "ArtMusic" is passed as null and reported as "OTHER".
        void Fail(string message, string? tag)
        {
            Scene.Log.Error(message);
            states[CategoryVideoPlayer] = VideoState.Error;
            OnLoadIntroVideoError?.Invoke(tag ?? CategoryIntroAsset.Other);
        }
    }

    public void PlayCategoryVideo()
    {
        CategoryVideoPlayer.Play();
        OnPlayCategoryVideo?.Invoke();
    }

    public void StopCategoryVideo()
    {
        // The player is only paused; the event is what sets this apart from PauseCategoryVideo.
        CategoryVideoPlayer.Pause();
        OnStopCategoryVideo?.Invoke();
    }

    public void PauseCategoryVideo() => CategoryVideoPlayer.Pause();

    // Question

    public bool QuestionVideoHasAudio => QuestionVideoPlayer.HasAudio;

    public void LoadQuestionVideo(QuestionData questionData) =>
        Load(QuestionVideoPlayer, Wait.UnscaledSeconds(PauseBeforeLoading),
            (loaded, failed) => QuestionVideoPlayer.LoadAndPrepareFromUrl(questionData.VideoURL ?? "", loaded, failed),
            texture => OnLoadQuestionVideoSuccessfull?.Invoke(texture),
            () =>
            {
                // Passes on the address as the question has it, so null stays null here although
                // the player was given an empty string.
                OnErrorLoadingQuestionVideo?.Invoke(questionData.VideoURL);
                productMetrics?.LogVideoQuestionNotLoaded(questionData);
            });

    public void PlayQuestionVideo()
    {
        QuestionVideoPlayer.Play();
        OnPlayQuestionVideo?.Invoke();
    }

    public void StopQuestionVideo()
    {
        // As with the category, stopping means a pause plus an event.
        QuestionVideoPlayer.Pause();
        OnStopQuestionVideo?.Invoke();
    }

    public void PauseQuestionVideo() => QuestionVideoPlayer.Pause();

    // Instructions

    public string? GetInstructionsVideoPath(string id) => config()?.HowToPlayConfig.Find(entry => entry.Id == id)?.Video;

    /// <param name="key">Names the video for the caller; it is played from its address, not kept.</param>
    public void LoadInstructionVideo(string key, string path)
    {
        // Set before the load begins, so actions logged during the wait already name the new
        // video.
        currentInstructionVideoPath = path;
        // "{platform}rules.mp4" becomes "Android_rules.mp4"; a path without the placeholder stays
        // as it is.
        var platformPath = path.Replace("{platform}", "Android_");
        Load(InstructionVideoPlayer, Wait.UnscaledSeconds(PauseBeforeLoading),
            (loaded, failed) => InstructionVideoPlayer.LoadAndPrepareFromUrl(platformPath, loaded, failed),
            texture =>
            {
                productMetrics?.LogInstructionsVideoAction(VideoAction.Preparing, 0, platformPath);
                OnLoadInstructionVideoSuccessfull?.Invoke(texture);
            });
    }

    public void PlayInstructionVideo()
    {
        LogInstructions(VideoAction.Played);
        InstructionVideoPlayer.Play();
    }

    public void PauseInstructionVideo()
    {
        LogInstructions(VideoAction.Paused);
        InstructionVideoPlayer.Pause();
    }

    public void StopInstructionVideo()
    {
        // Logged before the stop, so the metrics get the position at which the viewer left.
        LogInstructions(VideoAction.Stopped);
        InstructionVideoPlayer.Stop();
        OnStopInstructionVideo?.Invoke();
    }

    public void GoForwardInstructionVideo() => InstructionVideoPlayer.MoveVideoForward(skipVideoTime);
    public void GoBackwardInstructionVideo() => InstructionVideoPlayer.MoveVideoBackward(skipVideoTime);

    // Home intro

    public void LoadIntroVideo(string key, string path) =>
        LoadCached(IntroVideoPlayer, key, path, Wait.UnscaledSeconds(PauseBeforeLoading), texture =>
        {
            productMetrics?.LogIntroVideoAction(VideoAction.Preparing, 0);
            OnLoadHomeIntroVideoSuccessfull?.Invoke(texture);
        });

    public void PlayHomeIntroVideo()
    {
        IntroVideoPlayer.Play();
        LogIntro(VideoAction.Played);
    }

    public void PauseHomeIntroVideo()
    {
        IntroVideoPlayer.Pause();
        LogIntro(VideoAction.Paused);
    }

    public void StopHomeIntroVideo()
    {
        // Here, too, the position has to be read before the player stops.
        LogIntro(VideoAction.Stopped);
        IntroVideoPlayer.Stop();
        OnStopHomeIntroVideo?.Invoke();
    }

    public void GoForwardIntroVideo() => IntroVideoPlayer.MoveVideoForward(skipVideoTime);
    public void GoBackwardIntroVideo() => IntroVideoPlayer.MoveVideoBackward(skipVideoTime);

    // Start of a game

    public void LoadStartGameVideo(string key, string videoPath) =>
        LoadCached(StartGameVideoPlayer, key, videoPath, Wait.EndOfFrame, texture => OnLoadStartGameVideoSuccessfull?.Invoke(texture));

    public void PlayStartGameVideo() => StartGameVideoPlayer.Play();

    public void StopStartGameVideo()
    {
        StartGameVideoPlayer.Stop();
        // Stopping counts as completion, so whoever waits for the end of the video goes on at
        // once.
        OnCompletedStartGameVideo?.Invoke();
    }

    /// <summary>
    /// Moves the position only and raises no event itself: a video of length 30 is set to 30.
    /// </summary>
    public void ForwardToEndStartGameVideo() => StartGameVideoPlayer.time = StartGameVideoPlayer.length;

    // Game setup

    public void LoadGameSetupVideo(string key, string videoPath) =>
        LoadCached(GameSetupVideoPlayer, key, videoPath, Wait.UnscaledSeconds(PauseBeforeLoading), texture => OnLoadGameSetupVideoSuccessfull?.Invoke(texture));

    public void PlayGameSetupVideo() => GameSetupVideoPlayer.Play();

    public void StopGameSetupVideo()
    {
        GameSetupVideoPlayer.Pause();
        OnCompletedGameSetupVideo?.Invoke();
        // Rewound after the event, so listeners still find the position at which the video was
        // stopped, and the next play begins at the start.
        GameSetupVideoPlayer.time = 0;
    }

    /// <summary>
    /// Differs from StopGameSetupVideo: the player is not paused, and no completion is announced
    /// from here.
    /// </summary>
    public void ForwardToEndGameSetupVideo() => GameSetupVideoPlayer.time = GameSetupVideoPlayer.length;

    // Ring award

    /// <param name="key">The ring's colour.</param>
    public void LoadRingVideo(string key) =>
        LoadCached(RingVideoPlayer, key, config()?.RingsConfig.GetRingVideo(key), Wait.EndOfFrame, texture => OnLoadRingVideoSuccessfull?.Invoke(texture));

    public void PlayRingVideo() => RingVideoPlayer.Play();

    // Golden question

    public void LoadGoldenQuestionIntroVideo(string key, string videoPath) =>
        LoadCached(GoldenQuestionIntroVideoPlayer, key, videoPath, Wait.UnscaledSeconds(PauseBeforeLoading),
            texture => OnLoadGoldenQuestionIntroVideoSuccessfull?.Invoke(texture), () => OnLoadGoldenQuestionIntroVideoError?.Invoke());

    public void PlayGoldenQuestionIntroVideo() => GoldenQuestionIntroVideoPlayer.Play();

    public void LoadGoldenQuestionWinVideo(string key, string videoPath) =>
        LoadCached(GoldenQuestionWinVideoPlayer, key, videoPath, Wait.UnscaledSeconds(PauseBeforeLoading),
            texture => OnLoadGoldenQuestionWinVideoSuccessfull?.Invoke(texture), () => OnLoadGoldenQuestionWinVideoError?.Invoke());

    public void PlayGoldenQuestionWinVideo() => GoldenQuestionWinVideoPlayer.Play();

    /// <summary>
    /// A mere signal to whoever shows the player; the videos themselves keep their state.
    /// </summary>
    public void CloseVideoPlayer() => OnCloseVideoPlayer?.Invoke();

    private VideoState StateOf(VideoObject player) => states.GetValueOrDefault(player);

    /// <summary>
    /// Reads the player's position at the moment of the call, so its place before or after a player
    /// call decides which position is logged.
    /// </summary>
    private void LogInstructions(VideoAction action) =>
        productMetrics?.LogInstructionsVideoAction(action, InstructionVideoPlayer.time, currentInstructionVideoPath);

    private void LogIntro(VideoAction action) => productMetrics?.LogIntroVideoAction(action, IntroVideoPlayer.time);

    /// <summary>
    /// Wraps Load for videos that are loaded under a key as well as an address. Without onError a
    /// failure shows only in the state and, if it has a message, in the log.
    /// </summary>
    private void LoadCached(VideoObject player, string key, string? path, Wait before, Action<VideoTexture> onLoaded, Action? onError = null) =>
        Load(player, before, (loaded, failed) =>
        {
            // A null or empty path, such as that of a ring while there is no configuration yet,
            // never reaches the player. It fails with null, which sets Error and calls onError but
            // writes nothing to the log.
            if (path is { Length: > 0 })
                player.LoadAndPrepareFromUrl(key, path, loaded, failed);
            else
                failed(null);
        }, onLoaded, onError);

    /// <summary>
    /// The load delegate hides how the player gets its video, by address alone or by key and
    /// address. It receives two callbacks and reports through them; the state and the caller's
    /// handlers are dealt with here. With a wait of one second, a second call after half a second
    /// stops the first routine before its video was ever requested.
    /// </summary>
    private void Load(VideoObject player, Wait before, Action<Action<VideoTexture>, Action<string?>> load, Action<VideoTexture> onLoaded, Action? onError = null)
    {
        // Of two loads in a row the second counts.
        loading.GetValueOrDefault(player)?.Stop();
        // Set before the routine runs, so the wait already counts as loading.
        states[player] = VideoState.Loading;
        loading[player] = Run(Steps());

        IEnumerable<Wait> Steps()
        {
            // The old video halts at once, while the stop and the new load come only after the
            // wait.
            player.Pause();
            yield return before;
            player.Stop();
            load(texture =>
            {
                // The state goes first, as the handler may ask for it or start the next load,
                // which sets it to Loading again.
                states[player] = VideoState.Loaded;
                onLoaded(texture);
            }, message =>
            {
                // No message: the settings name no video, and nothing is wrong.
                if (message is not null)
                    Scene.Log.Error(message);
                // Set without a message, too: a video that is not configured ends as Error, so
                // nobody waits for it forever.
                states[player] = VideoState.Error;
                onError?.Invoke();
            });
        }
    }
}
