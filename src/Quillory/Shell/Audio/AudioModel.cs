/*
 * Turns keys from the sound catalogues into running players and keeps the three volumes in step
 * with the settings. Effects and music each go through a start method that finds the clip and has
 * NewPlayer make the player; tables by key then allow stopping, pausing and changing the volume.
 * Winning music and a question's sound have a field of their own instead, as there is one of each
 * at a time. Init must run before anything is played, since it reads the volumes. What is heard is
 * the volume times the scale of the sound.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Audio;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Online;

namespace Quillory.Shell;

/// <summary>Plays every sound of the app, and keeps the user's volumes.</summary>
/// <remarks>Screens go through <see cref="AudioController"/>. Fade times are in seconds.</remarks>
public sealed class AudioModel : SceneObject, IModel
{
    private const float DefaultVolume = 0.7f;
    /// <summary>
    /// An upper limit, not a factor: music that is already quieter stays as it is.
    /// </summary>
    private const float musicVolumeWhenChatOn = 0.1f;
    /// <summary>One semitone.</summary>
    private const float westernScaleFactor = 1.059463f;

    private readonly SettingsStore settings;
    private readonly SoundClips clips;
    private readonly QuestionAudio questionAudio;
    /// <summary>
    /// Holds each player made by NewPlayer, also those missing from the tables below, so that
    /// OnDestroyed can end them all.
    /// </summary>
    private readonly List<AudioObject> players = [];
    private readonly Dictionary<string, AudioObject> sfxPlaying = [];
    /// <summary>
    /// An entry stays until its fade-out has ended, not just until StopMusic is called.
    /// </summary>
    private readonly Dictionary<string, AudioObject> musicPlaying = [];
    private readonly List<VoiceSpeaker> voiceSpeakers = [];
    private AudioObject? winningMusicAudioObject;
    private AudioObject? questionAudioObject;
    /// <summary>
    /// The level the user chose, to return to after voice; MusicVolume may be lower in the
    /// meantime.
    /// </summary>
    private float previousMusicLevel = 1;
    private int previousCategoryCount;

    /// <param name="storage">Holds the questions' sounds; without one they fail to load.</param>
    public AudioModel(AudioMixer mixer, SettingsStore settings, Assets assets, SoundsCatalogue sounds, GeniusesCatalogue geniuses,
        IStorageHost? storage = null, IMediaMetrics? metrics = null)
    {
        (AudioMixer, this.settings, SoundsCatalogue, GeniusesCatalogue) = (mixer, settings, sounds, geniuses);
        // Keeps a logger that the catalogue was already given.
        sounds.LogError ??= Scene.Log.Error;
        clips = new SoundClips(assets, Scene.Log);
        questionAudio = new QuestionAudio(Life, storage, metrics);
        questionAudio.OnLoaded += OnQuestionClipLoaded;
    }

    public AudioMixer AudioMixer { get; }
    public SoundsCatalogue SoundsCatalogue { get; }
    public GeniusesCatalogue GeniusesCatalogue { get; }

    public float SFXVolume { get; private set; }

    /// <summary>In force now: lower than the user's while voice is transmitted.</summary>
    public float MusicVolume { get; private set; }

    public float VoiceChatVolume { get; private set; }

    public event Action? OnInitCompleted;

    /// <summary>The question's sound is ready to play.</summary>
    public event Action? OnQuestionAudioLoaded;

    /// <summary>The question's sound could not be had, after all attempts.</summary>
    public event Action? OnErrorLoadingAudio { add => questionAudio.OnFailed += value; remove => questionAudio.OnFailed -= value; }

    public void Init(Action<IModel> onCompleted, Action<IModel, string> onFailed)
    {
        SFXVolume = settings.GetFloat(Constants.SFX_VOLUME, DefaultVolume);
        MusicVolume = previousMusicLevel = settings.GetFloat(Constants.MUSIC_VOLUME, DefaultVolume);
        VoiceChatVolume = settings.GetFloat(Constants.VOICE_CHAT_VOLUME, DefaultVolume);
        previousCategoryCount = 0;
        // A tap's sound must not wait for its file.
        AudioMixer.Prepare(clips.All(SoundsCatalogue.Sounds));
        onCompleted(this);
        OnInitCompleted?.Invoke();
    }

    public void PlaySound(string key)
    {
        // An unknown key or a clip that cannot be had means silence, not an exception.
        if (!SoundsCatalogue.GetSound(key, out var sound) || StartEffect(key, sound) is not { } player)
            return;
        sfxPlaying[key] = player;
        // The table names the newest player of a sound, and the first that ends clears it.
        player.DestroyAtEnd(() => sfxPlaying.Remove(key));
    }

    public void PlaySoundIfNotPlaying(string key)
    {
        if (!sfxPlaying.ContainsKey(key))
            PlaySound(key);
    }

    public void StopSound(string key) => sfxPlaying.GetValueOrDefault(key)?.Source.Stop();

    public void StopAllSounds()
    {
        foreach (var player in sfxPlaying.Values)
            player.Source.Stop();
    }

    /// <summary>One semitone higher for each further category; one that is taken away sounds as it did when it was added.</summary>
    /// <param name="count">How many categories are selected now.</param>
    public void PlayCategorySound(string key, int count)
    {
        // The pitch is the semitone factor to the power of a step. Adding up to 1, 2, 3 gives
        // steps 0, 1, 2; going from 3 back to 2 gives step 2 again, the tone of the third. Going
        // from 1 to 0 still sounds, with step 0, but a repeated 0 is silent.
        if (count > 0 || count < previousCategoryCount)
            PlaySoundWithPitch(key, MathF.Pow(westernScaleFactor, count > previousCategoryCount ? count - 1 : count));
        previousCategoryCount = count;
    }

    /// <summary>
    /// The next count then passes for an addition, as at the start of a new selection.
    /// </summary>
    public void ResetSoundPitch() => previousCategoryCount = 0;

    public void PlayMusic(string key, float fadeInSeconds)
    {
        // Music that is already in the table is neither restarted nor doubled, so screens may ask
        // for it repeatedly.
        if (!musicPlaying.ContainsKey(key) && SoundsCatalogue.GetMusic(key, out var music) && StartMusic(key, music, fadeInSeconds) is { } player)
            musicPlaying[key] = player;
    }

    /// <summary>
    /// The entry is removed only when the fade has ended; until then the player can still be found
    /// by its key.
    /// </summary>
    public void StopMusic(string key, float fadeOutSeconds) =>
        musicPlaying.GetValueOrDefault(key)?.Stop(fadeOutSeconds, () => musicPlaying.Remove(key));

    public void PauseMusic(string key, float fadeOutSeconds) => musicPlaying.GetValueOrDefault(key)?.Pause(fadeOutSeconds);

    public void ResumeMusic(string key, float fadeInSeconds)
    {
        // Works out the target anew, so a volume changed during the pause counts.
        if (musicPlaying.TryGetValue(key, out var player) && SoundsCatalogue.GetMusic(key, out var music))
            player.Resume(MusicVolume * music.Scale, fadeInSeconds);
    }

    public void StopOtherMusic(string key, float fadeOutSeconds)
    {
        foreach (var name in musicPlaying.Keys.Where(name => name != key))
            StopMusic(name, fadeOutSeconds);
        StopWinningMusic(0.5f);
    }

    public void PauseAllMusic(float fadeOutSeconds)
    {
        foreach (var name in musicPlaying.Keys)
            PauseMusic(name, fadeOutSeconds);
    }

    public void ResumeAllMusic(float fadeInSeconds)
    {
        foreach (var name in musicPlaying.Keys)
            ResumeMusic(name, fadeInSeconds);
    }

    /// <summary>All but a question's sound.</summary>
    public void StopAllMusic(float fadeOutSeconds)
    {
        foreach (var name in musicPlaying.Keys)
            StopMusic(name, fadeOutSeconds);
        StopWinningMusic(fadeOutSeconds);
    }

    public void PlayWinningMusic(CharacterData.CharacterName id, float fadeInSeconds)
    {
        // For a character without music nothing changes: an earlier piece goes on.
        if (GeniusesCatalogue.GetWinningMusic(id) is not { } music)
            return;
        // Nobody could stop the one before any more.
        winningMusicAudioObject?.Destroy();
        // Not entered in musicPlaying, so the methods that go through that table pass it by;
        // StopWinningMusic ends it.
        winningMusicAudioObject = StartMusic(id.ToString(), music, fadeInSeconds);
    }

    public void StopWinningMusic(float fadeOutSeconds) => winningMusicAudioObject?.Stop(fadeOutSeconds);

    /// <summary>Fetches the sound of a question. One of <see cref="OnQuestionAudioLoaded"/> and <see cref="OnErrorLoadingAudio"/> follows.</summary>
    public void LoadAudioFromURL(QuestionData questionData) => questionAudio.Load(questionData);

    /// <summary>At full volume, whatever the music's is: it is part of the question.</summary>
    public void PlayQuestionMusic(float fadeInSeconds)
    {
        // There is nothing to play before a clip has loaded, or once its player is stopping or
        // gone.
        if (questionAudioObject is not { IsDestroyed: false, IsStopping: false } player)
            return;
        player.FadeTo(1, fadeInSeconds);
        player.Source.Play();
    }

    public void StopQuestionMusic(float fadeOutSeconds) => questionAudioObject?.Stop(fadeOutSeconds);

    public void SetSFXVolume(float value)
    {
        SFXVolume = value;
        // Reaches the players named in the table. Pitched sounds are not in it and end at the
        // volume they started with.
        foreach (var (name, player) in sfxPlaying)
            if (SoundsCatalogue.GetSound(name, out var sound))
                player.SetVolume(value * sound.Scale);
        settings.Set(Constants.SFX_VOLUME, value);
    }

    public void SetMusicVolume(float value)
    {
        // Remembered as the user's choice, unlike the lowering for voice, which goes straight to
        // ApplyMusicVolume. With 0.7 chosen, voice lowers the music to 0.1 and this field still
        // says 0.7; with 0.05 chosen, the music stays at 0.05.
        previousMusicLevel = value;
        ApplyMusicVolume(value);
        settings.Set(Constants.MUSIC_VOLUME, value);
    }

    /// <summary>Lowers the music under the voice. The user's own level stays stored.</summary>
    public void SetMusicVolumeWhenChatOn() => ApplyMusicVolume(Math.Min(MusicVolume, musicVolumeWhenChatOn));

    /// <summary>
    /// Goes through SetMusicVolume and so also writes the setting again, with the value it already
    /// had.
    /// </summary>
    public void ResetMusicVolumeScale() => SetMusicVolume(previousMusicLevel);

    public void SetVoiceChatVolume(float value)
    {
        VoiceChatVolume = value;
        foreach (var speaker in voiceSpeakers)
            speaker.Volume = value;
        settings.Set(Constants.VOICE_CHAT_VOLUME, value);
    }

    /// <summary>A speaker of another device's voice puts itself under the model's volume when it starts.</summary>
    public void AddVoiceSpeaker(VoiceSpeaker speaker)
    {
        // Set here because SetVoiceChatVolume reaches only speakers that are already in the list.
        speaker.Volume = VoiceChatVolume;
        voiceSpeakers.Add(speaker);
    }

    /// <summary>For a speaker that ends by itself.</summary>
    public void RemoveVoiceSpeaker(VoiceSpeaker speaker) => voiceSpeakers.Remove(speaker);

    public void DestroyAllVoiceObjects()
    {
        if (voiceSpeakers.Count == 0)
            return;
        // Works on a copy and empties the list first: a speaker that calls RemoveVoiceSpeaker
        // while it is destroyed would otherwise change the list during the loop.
        VoiceSpeaker[] destroyed = [.. voiceSpeakers];
        voiceSpeakers.Clear();
        foreach (var speaker in destroyed)
            speaker.Destroy();
        Scene.Log.Information($"Destroyed {destroyed.Length} voice objects");
    }

    /// <summary>Everything that has been started and not ended.</summary>
    internal IReadOnlyList<AudioObject> Players
    {
        get
        {
            // Clears out ended players on reading. The caller gets the list itself, not a copy, so
            // it changes with later sounds.
            players.RemoveAll(player => player.IsDestroyed);
            return players;
        }
    }

    protected override void OnDestroyed()
    {
        foreach (var player in players)
            player.Destroy();
    }

    private void ApplyMusicVolume(float value)
    {
        MusicVolume = value;
        // Each piece has its own scale: at volume 0.5 a piece with scale 0.8 plays at 0.4.
        foreach (var (name, player) in musicPlaying)
            if (SoundsCatalogue.GetMusic(name, out var music))
                player.SetVolume(value * music.Scale);
    }

    private void PlaySoundWithPitch(string key, float pitch)
    {
        // Not entered in sfxPlaying, so tones of quick taps may overlap and StopSound does not cut
        // them off.
        if (SoundsCatalogue.GetSound(key, out var sound))
            StartEffect($"{key}_{pitch}", sound, pitch)?.DestroyAtEnd();
    }

    private AudioObject? StartEffect(string name, SoundData sound, float pitch = 1)
    {
        if (clips.Get(sound) is not { } clip)
            return null;
        var player = NewPlayer(name, clip, "SFX", SFXVolume * sound.Scale);
        player.Source.Pitch = pitch;
        player.Source.Play();
        return player;
    }

    private AudioObject? StartMusic(string name, SoundData music, float fadeInSeconds)
    {
        if (clips.Get(music) is not { } clip)
            return null;
        // Starts silent and fades up to the music volume in force, which is the lowered one while
        // voice is transmitted.
        var player = NewPlayer(name, clip, "Music", volume: 0, loop: true);
        player.FadeTo(MusicVolume * music.Scale, fadeInSeconds);
        player.Source.Play();
        return player;
    }

    private void OnQuestionClipLoaded(AudioClip clip)
    {
        // A new question's sound replaces the last one, which would otherwise have no reference
        // left to stop it by.
        questionAudioObject?.Destroy();
        // Made silent and not started: PlayQuestionMusic does both. The field is set before the
        // event, so a handler may call that method at once.
        questionAudioObject = NewPlayer("QuestionAudio", clip, "Music", volume: 0, loop: true);
        OnQuestionAudioLoaded?.Invoke();
    }

    private AudioObject NewPlayer(string name, AudioClip clip, string group, float volume, bool loop = false)
    {
        var source = new AudioSource(AudioMixer) { Clip = clip, Group = AudioMixer.FindGroup(group), Volume = volume, Loop = loop };
        // Makes this model's scene the current one while the player is constructed, whatever scene
        // the call came from. It lasts until the method returns.
        using var running = Scene.Enter();
        var player = new AudioObject(name, source);
        // Drops ended players whenever one is added, so the list does not grow with every tap.
        players.RemoveAll(other => other.IsDestroyed);
        players.Add(player);
        return player;
    }
}
