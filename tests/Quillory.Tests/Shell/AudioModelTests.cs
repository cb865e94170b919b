/*
 * Drives the audio model on a scene whose clock the tests move by hand, with a silent output, so
 * fades, loops and clip ends can be checked at exact moments. The class itself plays the voice
 * source, the storage host and the metrics, and hands itself to the model and its controller in
 * those roles. Most checks compare one line of text that names each playing source with its
 * volume. Downloads take their answers from a queue the test fills beforehand, and what the model
 * asks for or reports goes into one shared list, which keeps the order of events.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Audio;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Online;
using Quillory.Shell;
using Quillory.Tests.Files;

namespace Quillory.Tests.Shell;

public sealed class AudioModelTests : IDisposable, IVoiceTransmission, IStorageHost, IMediaMetrics
{
    private readonly SoundFolder sounds = new();
    private readonly TemporaryFolder device = new();
    private readonly Scene scene = new();
    /// <summary>
    /// Not readonly, because the test of stored volumes replaces it; Start reads whatever store
    /// stands here when it is called.
    /// </summary>
    private SettingsStore settings;
    private readonly AudioModel model;
    private readonly List<string> notices = [];
    /// <summary>
    /// One entry is used up per request, and null stands for a failed download.
    /// </summary>
    private readonly Queue<byte[]?> replies = new();

    /// <summary>
    /// The settings must exist before Start reads them, and the model before the controller that is
    /// built on it. The controller isn't kept in a field, as the tests reach it only by raising the
    /// voice event.
    /// </summary>
    public AudioModelTests()
    {
        scene.Log.FaultsAreThrown = true;
        using var running = scene.Enter();
        settings = new SettingsStore(new DataFolder(device.Path));
        model = Start();
        Scene.Current.Add(new AudioController(model, this));
    }

    public event Action<bool>? OnTransmitVoice;

    /// <summary>
    /// Notes the scene's time and the address without its base, which is cut off by length alone.
    /// Dequeue throws on an empty queue, so a request the test did not plan for fails instead of
    /// passing unnoticed.
    /// </summary>
    void IStorageHost.Get(string url, Action<StorageReply> done)
    {
        notices.Add($"{scene.Time:0.#} {url[Constants.STORAGE_HOST_BASE_URL.Length..]}");
        var reply = replies.Dequeue();
        // Posted to the scene, not called here, so the model gets its reply only after Get has
        // returned, as with a real download.
        scene.Post(() => done(new StorageReply(reply, reply is null ? "404" : null)));
    }

    /// <summary>
    /// Goes into the same list as the requests, so a test can tell that the report comes after the
    /// last try. The other metrics leave no trace.
    /// </summary>
    void IMediaMetrics.LogAudioQuestionNotLoaded(QuestionData question) => notices.Add($"metrics {question.QuestionMasterID}");
    void IMediaMetrics.LogVideoQuestionNotLoaded(QuestionData question) { }
    void IMediaMetrics.LogInstructionsVideoAction(VideoAction action, double videoTime, string? path) { }
    void IMediaMetrics.LogIntroVideoAction(VideoAction action, double videoTime) { }

    public void Dispose()
    {
        sounds.Dispose();
        device.Dispose();
    }

    /// <summary>
    /// Enters the scene itself, because it is called both from the constructor, where the scene is
    /// already entered, and from a test that has left it.
    /// </summary>
    private AudioModel Start()
    {
        using var running = scene.Enter();
        var mixer = new AudioMixer(scene, new SilentOutput(), "SFX", "Music");
        var started = new AudioModel(mixer, settings, sounds.Assets(new Worker(scene.Post, onTheSpot: true)), sounds.Sounds, sounds.Geniuses, this, this);
        started.Init(_ => { }, (_, _) => { });
        return started;
    }

    private static QuestionData Question(string sound) => new() { QuestionMasterID = 7, SoundURL = sound };

    /// <summary>
    /// Fails when there is no such player and also when two share the name, as overlapping effects
    /// do.
    /// </summary>
    private AudioObject Player(string name) => Assert.Single(model.Players, player => player.Name == name);

    /// <summary>
    /// Players that exist but don't play are left out, so a paused piece and a missing one both
    /// give an empty text. Volumes are rounded to two digits: 0.0875 reads as 0.09.
    /// </summary>
    private string Heard => string.Join(" ", model.Players.Where(player => player.Source.IsPlaying).Select(player => $"{player.Name}:{player.Source.Volume:0.##}"));

    /// <summary>
    /// Each case holds a rule, the steps and what is heard after them. The volumes show a piece's
    /// own share: Wild plays at the full music volume of 0.7, Calm at half of it, 0.35. Halfway
    /// through a fade-in of 0.5 s Wild is at 0.09, about an eighth of 0.7, where a straight line
    /// would give 0.35. Tap still sounds after 0.9 s and is over after 1.1 s, which other tests
    /// rely on.
    /// </summary>
    public static TheoryData<string, Action<AudioModel, Scene>, string> Cases => new()
    {
        { "an effect lasts as long as its clip", (a, s) => { a.PlaySound("Tap"); s.AdvanceBy(0.9); }, "Tap:0.35" },
        { "and no longer", (a, s) => { a.PlaySound("Tap"); s.AdvanceBy(1.1); }, "" },
        { "the same effect twice overlaps", (a, s) => { a.PlaySound("Tap"); s.AdvanceBy(0.5); a.PlaySound("Tap"); s.AdvanceBy(0.1); }, "Tap:0.35 Tap:0.35" },
        { "one that plays is left alone", (a, _) => { a.PlaySound("Tap"); a.PlaySoundIfNotPlaying("Tap"); }, "Tap:0.35" },
        { "stopping all effects leaves the music", (a, s) => { a.PlayMusic("Wild", 0); a.PlaySound("Alarm"); s.AdvanceBy(0.1); a.StopAllSounds(); }, "Wild:0.7" },
        { "the effects' volume counts at once", (a, _) => { a.PlaySound("Alarm"); a.SetSFXVolume(0.2f); }, "Alarm:0.2" },
        { "unknown names and missing clips are silent", (a, _) => { a.PlaySound("Calm"); a.PlaySound("Lost"); a.PlayMusic("Tap", 1); }, "" },

        { "music fades in to its share of the volume", (a, s) => { a.PlayMusic("Calm", 0.5f); s.AdvanceBy(0.6); }, "Calm:0.35" },
        { "slowly at first", (a, s) => { a.PlayMusic("Wild", 0.5f); s.AdvanceBy(0.25); }, "Wild:0.09" },
        { "it loops", (a, s) => { a.PlayMusic("Wild", 0.5f); s.AdvanceBy(9); }, "Wild:0.7" },
        { "a second start of the same music does nothing", (a, s) => { a.PlayMusic("Wild", 0); s.AdvanceBy(1); a.PlayMusic("Wild", 0.5f); }, "Wild:0.7" },
        { "nor one while it fades out", (a, s) => { a.PlayMusic("Wild", 0); s.AdvanceBy(1); a.StopMusic("Wild", 0.5f); s.AdvanceBy(0.1); a.PlayMusic("Wild", 0); s.AdvanceBy(1); }, "" },
        { "after the stop it can start again", (a, s) => { a.PlayMusic("Wild", 0); s.AdvanceBy(1); a.StopMusic("Wild", 0.5f); s.AdvanceBy(0.6); a.PlayMusic("Wild", 0); s.AdvanceBy(0.1); }, "Wild:0.7" },
        { "a stop in the fade-in wins", (a, s) => { a.PlayMusic("Wild", 0.5f); s.AdvanceBy(0.1); a.StopMusic("Wild", 0.5f); s.AdvanceBy(1); }, "" },
        { "only the other music stops", (a, s) => { a.PlayMusic("Wild", 0); a.PlayMusic("Calm", 0); a.PlayWinningMusic(CharacterData.CharacterName.Tamsk, 0); a.StopOtherMusic("Calm", 0.1f); s.AdvanceBy(1); }, "Calm:0.35" },

        { "a pause silences", (a, s) => { a.PlayMusic("Wild", 0); s.AdvanceBy(1); a.PauseAllMusic(0.5f); s.AdvanceBy(1); }, "" },
        { "and a resume brings back", (a, s) => { a.PlayMusic("Wild", 0); a.PauseAllMusic(0.5f); s.AdvanceBy(2); a.ResumeAllMusic(0.5f); s.AdvanceBy(1); }, "Wild:0.7" },
        { "a resume during the pause's fade stays", (a, s) => { a.PlayMusic("Wild", 0); s.AdvanceBy(1); a.PauseMusic("Wild", 0.5f); s.AdvanceBy(0.2); a.ResumeMusic("Wild", 0.5f); s.AdvanceBy(2); }, "Wild:0.7" },
        { "a resume revives nothing that is stopping", (a, s) => { a.PlayMusic("Wild", 0); s.AdvanceBy(1); a.StopMusic("Wild", 0.5f); s.AdvanceBy(0.2); a.ResumeAllMusic(0.5f); s.AdvanceBy(2); }, "" },
        { "the music's volume counts in the middle of a fade-in", (a, s) => { a.PlayMusic("Wild", 0.5f); s.AdvanceBy(0.2); a.SetMusicVolume(0.3f); s.AdvanceBy(1); }, "Wild:0.3" },
        { "and doesn't bring back what is paused", (a, s) => { a.PlayMusic("Wild", 0); s.AdvanceBy(1); a.PauseMusic("Wild", 0.5f); s.AdvanceBy(0.2); a.SetMusicVolume(0.3f); s.AdvanceBy(1); }, "" },

        { "one winner's music replaces the other's", (a, s) => { a.PlayWinningMusic(CharacterData.CharacterName.Tamsk, 0); s.AdvanceBy(1); a.PlayWinningMusic(CharacterData.CharacterName.Pasko, 0); s.AdvanceBy(1); }, "Pasko:0.7" },
        { "and can start while the other fades out", (a, s) => { a.PlayWinningMusic(CharacterData.CharacterName.Tamsk, 0); s.AdvanceBy(1); a.StopAllMusic(0.5f); a.PlayWinningMusic(CharacterData.CharacterName.Pasko, 0); s.AdvanceBy(1); }, "Pasko:0.7" },
        { "a genius without music is silent", (a, s) => { a.PlayWinningMusic(CharacterData.CharacterName.Lunor, 0); s.AdvanceBy(1); }, "" },
    };

    /// <summary>
    /// The cases carry delegates, which test discovery can't serialise, so they are enumerated only
    /// when the test runs.
    /// </summary>
    [Theory]
    [MemberData(nameof(Cases), DisableDiscoveryEnumeration = true)]
    public void What_is_heard(string rule, Action<AudioModel, Scene> steps, string heard)
    {
        steps(model, scene);
        Assert.True(heard == Heard, $"{rule}: expected '{heard}', heard '{Heard}'");
    }

    /// <summary>
    /// The pitch is a frequency ratio, and 12 times its base-2 logarithm gives semitones. Going up,
    /// counts 1, 2 and 3 give 0, 1 and 2. Going down from 3 to 2 gives 2 again, the repeated 2 also
    /// gives 2, then 1 gives 1 and 0 gives 0. Nine counts thus leave seven pitches, since a count
    /// that starts no player adds none.
    /// </summary>
    [Fact]
    public void Every_further_category_sounds_a_semitone_higher()
    {
        var pitches = new List<double>();
        foreach (var count in (int[])[0, 1, 2, 3, 2, 2, 1, 0, 0])
        {
            model.PlayCategorySound("Tap", count);
            if (model.Players.Count > 0)
                pitches.Add(Math.Round(12 * Math.Log2(Assert.Single(model.Players).Source.Pitch)));
            // Longer than the clip, so the player is gone before the next count; otherwise
            // Assert.Single would meet two, or an old one would be taken for a new sound.
            scene.AdvanceBy(1.1);
        }
        // Down from 3 sounds as the step to 3 did; the count that stays sounds on its own step.
        Assert.Equal([0, 1, 2, 2, 2, 1, 0], pitches);
    }

    /// <summary>
    /// While voice is sent the music is held to at most 0.1: 0.7 drops to 0.1, but 0.05 is already
    /// lower and stays, so speaking never makes music louder.
    /// </summary>
    [Theory]
    [InlineData(0.7f, 0.1f)]
    [InlineData(0.05f, 0.05f)]
    public void Voice_lowers_the_music_and_not_the_users_setting(float volume, float under)
    {
        model.PlayMusic("Wild", 0.5f);
        model.SetMusicVolume(volume);
        OnTransmitVoice!(true);
        scene.AdvanceBy(1);
        Assert.Equal(under, Player("Wild").Source.Volume);
        // The lowered volume must not reach the store, or the user's own choice would be lost.
        Assert.Equal(volume, settings.GetFloat("MusicVolume"));

        // The volume is back without any advance of the scene, so there is no fade to wait for.
        OnTransmitVoice(false);
        Assert.Equal((volume, volume), (Player("Wild").Source.Volume, model.MusicVolume));
    }

    [Fact]
    public void Volumes_are_there_the_next_time()
    {
        model.SetSFXVolume(0.1f);
        model.SetMusicVolume(0.2f);
        model.SetVoiceChatVolume(0.3f);
        // Gives the store time to write before a second one reads the same folder.
        scene.AdvanceBy(1.1);
        using (scene.Enter())
            settings = new SettingsStore(new DataFolder(device.Path));

        var next = Start();

        Assert.Equal((0.1f, 0.2f, 0.3f), (next.SFXVolume, next.MusicVolume, next.VoiceChatVolume));
    }

    [Fact]
    public void A_questions_sound_plays_at_full_volume_until_it_is_stopped_itself()
    {
        replies.Enqueue(SoundFolder.Wave(seconds: 2));
        replies.Enqueue(SoundFolder.Wave(seconds: 2));
        // Stays subscribed for both loads, so the second sound starts by itself and has to replace
        // the first; two players would show up twice in the result.
        model.OnQuestionAudioLoaded += () => model.PlayQuestionMusic(0.5f);
        model.LoadAudioFromURL(Question("a.mp3"));
        scene.AdvanceBy(1);
        model.LoadAudioFromURL(Question("b.wav"));
        scene.AdvanceBy(1);
        // Stops other music at once, but a question's sound ends only through its own stop below.
        model.StopAllMusic(0);
        scene.AdvanceBy(1);
        Assert.Equal("QuestionAudio:1", Heard);

        model.StopQuestionMusic(0.5f);
        scene.AdvanceBy(1);
        // The player is removed after its fade, not just silenced.
        Assert.Empty(model.Players);
    }

    /// <summary>
    /// Bytes that aren't a sound count as a failed try just like a missing file. The tries start at
    /// 0, 1 and 2 seconds, and only after the third come a single report and a single error. Five
    /// seconds leave room for a fourth request, which would find the queue empty.
    /// </summary>
    [Fact]
    public void A_questions_sound_that_cannot_be_had_is_tried_three_times()
    {
        replies.Enqueue(null);
        replies.Enqueue("<html>"u8.ToArray());
        replies.Enqueue(null);
        model.OnErrorLoadingAudio += () => notices.Add("error");
        model.LoadAudioFromURL(Question("a b.mp3"));
        scene.AdvanceBy(5);

        Assert.Equal(["0 a b.mp3", "1 a b.mp3", "2 a b.mp3", "metrics 7", "error"], notices);
    }
}
