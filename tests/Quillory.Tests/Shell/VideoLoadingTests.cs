/*
 * Tests how VideoObject and VideoModel find, load and play videos, with a decoder that knows the
 * addresses put into its Videos. The test class is itself the web cache and the metrics, and
 * warnings, errors, callbacks and metrics land in one list, notices, whose order the tests
 * compare. Cache answers are posted to the scene, so a test starts a load, advances the scene and
 * then looks at the list. Files and decoder entries have to be set up before the load that needs
 * them.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Audio;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Engine.Video;
using Quillory.Shell;
using Quillory.Tests.Files;
using Quillory.Tests.Video;

namespace Quillory.Tests.Shell;

public sealed class VideoLoadingTests : IDisposable, IWebFileCache, IMediaMetrics
{
    private static readonly string Host = Constants.STORAGE_HOST_BASE_URL;
    private static readonly VideoInfo TwoSeconds = new(640, 360, 2, 25, AudioTracks: 0);

    private readonly TemporaryFolder assets = new();
    private readonly QuietPlatform platform = new();
    private readonly Scene scene;
    private readonly FakeVideoDecoder decoder = new();
    /// <summary>
    /// Paths that the cache claims to have; asked holds each request as key and path.
    /// </summary>
    private readonly HashSet<string> stored = [];
    private readonly List<string> asked = [];
    private readonly List<string> notices = [];

    public VideoLoadingTests()
    {
        scene = new Scene(platform) { Log = { FaultsAreThrown = true } };
        // Anything but plain information goes into notices, so a test that compares the whole list
        // also proves that no other warning or error was logged.
        scene.Log.OnLine += (level, line) =>
        {
            if (level is not LogLevel.Information)
                notices.Add(line);
        };
    }

    void IWebFileCache.GetFile(string key, string baseUrl, string path, Action<string> onLocalUrl, Action<string> onError)
    {
        asked.Add($"{key} {path}");
        // The answer comes through the scene's queue and not within the call, so callers meet the
        // same delay as with a real cache. The path alone decides between a local address and the
        // error.
        scene.Post(() =>
        {
            if (stored.Contains(path))
                onLocalUrl($"file:///cache/{path}");
            else
                onError("404");
        });
    }

    void IMediaMetrics.LogAudioQuestionNotLoaded(QuestionData question) { }
    void IMediaMetrics.LogVideoQuestionNotLoaded(QuestionData question) => notices.Add($"metrics {question.VideoURL}");
    void IMediaMetrics.LogInstructionsVideoAction(VideoAction action, double videoTime, string? path) => notices.Add($"{action} {videoTime:0.#} {path}");
    void IMediaMetrics.LogIntroVideoAction(VideoAction action, double videoTime) { }

    public void Dispose() => assets.Dispose();

    /// <summary>
    /// The worker, mixer and assets are new at each call, while the decoder and the cache (this
    /// object) are shared, so their records cover the whole test. Callers enter the scene first.
    /// </summary>
    private VideoServices Services()
    {
        var worker = new Worker(scene.Post, onTheSpot: true);
        return new VideoServices(worker, decoder, new AudioMixer(scene, new SilentOutput()), new Assets(worker, assets.Path), this);
    }

    private VideoObject NewVideo()
    {
        using var running = scene.Enter();
        return new VideoObject(Services());
    }

    /// <summary>
    /// Init reports into notices too, so tests that compare the list either expect "completed" at
    /// its start or clear it first.
    /// </summary>
    private VideoModel NewModel(GlobalConfig? config = null)
    {
        using var running = scene.Enter();
        var model = new VideoModel(Services(), () => config, this);
        model.Init(_ => notices.Add("completed"), (_, reason) => notices.Add(reason));
        return model;
    }

    /// <summary>
    /// The file can be empty, because the fake decoder goes by address and not by content. The
    /// returned address is the key to put into decoder.Videos.
    /// </summary>
    private string Ship(string file)
    {
        var folder = new DataFolder(assets.Path);
        folder.Write(file, "");
        return new VideoClip(folder.PathOf(file)).Address;
    }

    private void Loaded(VideoTexture texture) => notices.Add($"loaded {texture.Width}x{texture.Height}");

    /// <summary>
    /// A density of 320 is the limit: from there on the full file is asked for first, and "_s"
    /// follows if the cache lacks it. At 319, or at 0, the small file is the sole request.
    /// </summary>
    [Theory]
    [InlineData(320, "v.mp4", "intro v.mp4")]
    [InlineData(320, "v_s.mp4", "intro v.mp4,intro v_s.mp4")]
    [InlineData(319, "v_s.mp4", "intro v_s.mp4")]
    [InlineData(0, "v_s.mp4", "intro v_s.mp4")]
    public void A_dense_screen_tries_the_full_file_first(float dpi, string there, string requests)
    {
        platform.Dpi = dpi;
        stored.Add(there);
        decoder.Videos[$"file:///cache/{there}"] = TwoSeconds;

        var video = NewVideo();
        video.LoadAndPrepareFromUrl("intro", "v.mp4", Loaded, notices.Add);
        scene.AdvanceBy(1);
        Assert.Equal(requests, string.Join(',', asked));

        // The same video again: it is reported as loaded without the scene moving on and without a
        // new request to the cache.
        video.LoadAndPrepareFromUrl("intro", "v.mp4", Loaded, notices.Add);
        Assert.Equal(["loaded 640x360", "loaded 640x360"], notices);
        Assert.Equal(requests, string.Join(',', asked));
    }

    [Fact]
    public void A_file_that_cannot_be_played_gives_way_to_the_next()
    {
        // The cache has both files under their escaped names, with the space as %20, but the
        // decoder can open the small one alone. The load must end there without any error being
        // told.
        stored.UnionWith(["a%20b.mp4", "a%20b_s.mp4"]);
        decoder.Videos["file:///cache/a%20b_s.mp4"] = TwoSeconds;
        NewVideo().LoadAndPrepareFromUrl("key", "a b.mp4", Loaded, notices.Add);
        scene.AdvanceBy(1);

        Assert.Equal(["loaded 640x360"], notices);
    }

    [Theory]
    [InlineData(320, "Default")]
    [InlineData(160, "Fallback")]
    public void A_packaged_clip_has_two_variants(float dpi, string folder)
    {
        platform.Dpi = dpi;
        // Both variants are there and playable, so the single address that the decoder is asked
        // for shows that the density made the choice and not a failed attempt.
        foreach (var variant in (string[])["Default", "Fallback"])
            decoder.Videos[Ship($"Videos/{variant}/Splash.mp4")] = TwoSeconds;
        NewVideo().LoadAndPrepareFromAddressable("Splash", Loaded, notices.Add);
        scene.AdvanceBy(1);

        Assert.Contains(folder, Assert.Single(decoder.Asked));
        Assert.Equal(["loaded 640x360"], notices);
    }

    [Fact]
    public void A_streamed_file_is_tried_three_times()
    {
        // Without a key the video is streamed from the host and the cache is left out. The decoder
        // knows no such address, so all three tries fail within 0.2, and one message sums them up.
        NewVideo().LoadAndPrepareFromUrl("q.mp4", Loaded, notices.Add);
        scene.AdvanceBy(0.2);

        Assert.Equal([$"{Host}q.mp4", $"{Host}q.mp4", $"{Host}q.mp4"], decoder.Asked);
        // "not-loaded" is the id of a player that has had no video yet.
        Assert.Equal([$"Loading video not-loaded from {Host}q.mp4 failed after 3 tries"], notices);
    }

    [Fact]
    public void After_a_failed_load_the_old_video_is_loaded_again()
    {
        decoder.Videos[$"{Host}old.mp4"] = TwoSeconds;
        var video = NewVideo();
        // The failure in the middle makes the player let go of old.mp4, so the third load has to
        // open it again. That is why the decoder is asked for it twice, although a repeated load
        // is otherwise answered at once. The message still names old.mp4 as the video before the
        // failure.
        foreach (var path in (string[])["old.mp4", "missing.mp4", "old.mp4"])
        {
            video.LoadAndPrepareFromUrl(path, Loaded, notices.Add);
            scene.AdvanceBy(0.2);
        }

        Assert.Equal(["loaded 640x360", $"Loading video old.mp4 from {Host}missing.mp4 failed after 3 tries", "loaded 640x360"], notices);
        Assert.Equal(2, decoder.Asked.Count(address => address.EndsWith("old.mp4", StringComparison.Ordinal)));
    }

    [Fact]
    public void A_video_that_never_tells_its_size_gets_one()
    {
        // With a width of 0 the size never becomes known. Nothing is told up to 2.9, and by 3.1
        // the load goes through with 960x540.
        decoder.Videos[$"{Host}q.mp4"] = TwoSeconds with { Width = 0 };
        NewVideo().LoadAndPrepareFromUrl("q.mp4", Loaded, _ => { });
        scene.AdvanceBy(2.9);
        Assert.Empty(notices);
        scene.AdvanceBy(0.2);

        Assert.Equal("loaded 960x540", notices[^1]);
        // The other two notices are log lines, since the error callback here keeps nothing.
        Assert.Equal(3, notices.Count);
    }

    /// <summary>
    /// In the first case the tag decides, although id 1 belongs to SCIENCE. PUBQUIZ with 99 matches
    /// neither a tag nor an id and gets the entry OTHER. The tag announced is the one from the
    /// data, so "Science" comes back as "SCIENCE".
    /// </summary>
    [Theory]
    [InlineData("RING", 1, "Ring clip", "RING")]
    [InlineData("Science", 1, "Science clip", "SCIENCE")]
    [InlineData("PUBQUIZ", 99, "Other clip", "OTHER")]
    public void A_category_without_an_intro_gets_the_common_one(string tag, int category, string clip, string announced)
    {
        new DataFolder(assets.Path).Write("CategoryIntroData.json", """
            {"CategoryIntro":[{"id":0,"Tag":"RING","IntroVideo":"Ring clip"},{"id":1,"Tag":"SCIENCE","IntroVideo":"Science clip"},{"id":-1,"Tag":"OTHER","IntroVideo":"Other clip"}]}
            """);
        // The decoder knows just the expected clip, so a wrong choice would end in an error. Data
        // and clip are in place before NewModel runs Init.
        decoder.Videos[Ship($"Videos/Default/{clip}.mp4")] = TwoSeconds;
        var model = NewModel();
        model.OnLoadIntroVideoSuccessfull += (_, shown) => notices.Add(shown);
        model.LoadCategoryIntroVideo(tag, category);
        scene.AdvanceBy(0.1);

        Assert.Equal(["completed", announced], notices);
        Assert.Equal(VideoModel.VideoState.Loaded, model.CategoryIntroVideoState);
    }

    [Fact]
    public void Without_the_intros_data_a_category_hears_of_the_failure()
    {
        var model = NewModel();
        model.OnLoadIntroVideoError += tag => notices.Add($"error {tag}");
        model.LoadCategoryIntroVideo("RING", 0);
        // Neither request needs the scene to advance: with no data the error comes within the
        // call. Science is reported as OTHER, RING under its own tag.
        model.LoadCategoryIntroVideo("Science", 5);

        Assert.Equal(["CategoryIntroVideoData is null", "completed", "error RING", "error OTHER"], notices.Where(line => !line.StartsWith("There is", StringComparison.Ordinal)));
        Assert.Equal(VideoModel.VideoState.Error, model.CategoryIntroVideoState);
    }

    [Fact]
    public void Instructions_are_loading_at_once_and_play_to_their_end()
    {
        // The placeholder {platform} turns into "Android_" in the address that is opened.
        decoder.Videos[$"{Host}videos/Android_rules.mp4"] = TwoSeconds;
        var model = NewModel();
        notices.Clear();
        model.OnCompletedInstructionsVideo += () => notices.Add("end");
        model.LoadInstructionVideo("rules", "videos/{platform}rules.mp4");
        Assert.Equal(VideoModel.VideoState.Loading, model.InstructionsVideoState);
        scene.AdvanceBy(1.1);
        Assert.Equal(VideoModel.VideoState.Loaded, model.InstructionsVideoState);

        model.PlayInstructionVideo();
        scene.AdvanceBy(0.5);
        // The jump goes beyond the two seconds of the video, so playback ends at 2 and the end is
        // announced.
        model.GoForwardInstructionVideo();
        scene.AdvanceBy(0.1);

        // Preparing names the resolved path, while Played and Completed name the path as it was
        // handed in, placeholder included.
        Assert.Equal(["Preparing 0 videos/Android_rules.mp4", "Played 0 videos/{platform}rules.mp4", "Completed 2 videos/{platform}rules.mp4", "end"], notices);
    }

    [Fact]
    public void A_question_without_its_video_is_reported_once()
    {
        var model = NewModel();
        notices.Clear();
        model.OnErrorLoadingQuestionVideo += url => notices.Add($"error {url}");
        model.LoadQuestionVideo(new QuestionData { VideoURL = "earlier.mp4" });
        scene.AdvanceBy(0.5);
        model.LoadQuestionVideo(new QuestionData { VideoURL = "q.mp4" });
        scene.AdvanceBy(2);

        // The first notice is left out. What remains is one error and one metrics entry, both for
        // q.mp4, and neither for earlier.mp4, whose question had been replaced by then.
        Assert.Equal(["error q.mp4", "metrics q.mp4"], notices[1..]);
    }

    [Fact]
    public void Rings_take_their_video_from_the_configuration()
    {
        stored.Add("ring.mp4");
        decoder.Videos["file:///cache/ring.mp4"] = TwoSeconds;
        // The configuration must name the ring: Yellow leads to a file from the cache, while Mauve
        // has no entry and ends in the error state.
        var model = NewModel(new GlobalConfig { RingsConfig = { Videos = [new() { Id = "Yellow", Video = "ring.mp4" }] } });
        model.LoadRingVideo("Yellow");
        scene.AdvanceBy(0.2);
        Assert.Equal(VideoModel.VideoState.Loaded, model.RingVideoState);

        model.LoadRingVideo("Mauve");
        scene.AdvanceBy(0.2);
        Assert.Equal(VideoModel.VideoState.Error, model.RingVideoState);
    }
}
