/*
 * Passes the screens' calls on to the audio model and adds one common fade time for music. It also
 * reacts by itself to two things: music is lowered while voice is transmitted, and a sound is
 * played when a modal view shows. The voice source is known on construction, but the modal view is
 * looked up a little later, because it is made after this object.
 */
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Online;

namespace Quillory.Shell;

/// <summary>What screens call to play sounds.</summary>
public sealed class AudioController : SceneObject
{
    private const float Fade = 0.5f;

    private readonly AudioModel model;

    /// <param name="voice">The music steps back while it transmits.</param>
    public AudioController(AudioModel model, IVoiceTransmission? voice = null)
    {
        this.model = model;
        if (voice is not null)
            Life.Hear(OnTransmitVoice, heard => voice.OnTransmitVoice += heard, heard => voice.OnTransmitVoice -= heard);
        // The views are made after this.
        After(0, ListenToAlerts);
    }

    public static AudioController Instance => Scene.Current.Get<AudioController>();

    /// <summary>
    /// Starts another player each time, so quick repeats overlap. Use PlaySoundIfNotPlaying where
    /// they must not.
    /// </summary>
    public void PlaySound(string name) => model.PlaySound(name);
    public void PlaySoundIfNotPlaying(string key) => model.PlaySoundIfNotPlaying(key);
    public void StopSound(string clipName) => model.StopSound(clipName);
    public void StopAllSounds() => model.StopAllSounds();
    /// <summary>
    /// The model compares the count with that of the last call to find the pitch, so call this
    /// after each change of the selection, also when one is taken away.
    /// </summary>
    public void PlayCategorySound(string key, int selectedCount) => model.PlayCategorySound(key, selectedCount);
    public void ResetSoundPitch() => model.ResetSoundPitch();
    public void PlayMusic(string key) => model.PlayMusic(key, Fade);
    public void StopMusic(string key) => model.StopMusic(key, Fade);
    /// <summary>
    /// Takes the key of the music that goes on; winning music is stopped as well.
    /// </summary>
    public void StopOtherMusic(string key) => model.StopOtherMusic(key, Fade);
    public void PauseMusic(string key) => model.PauseMusic(key, Fade);
    public void ResumeMusic(string key) => model.ResumeMusic(key, Fade);
    public void PauseAllMusic() => model.PauseAllMusic(Fade);
    public void ResumeAllMusic() => model.ResumeAllMusic(Fade);
    public void StopAllMusic() => model.StopAllMusic(Fade);
    public void PlayWinningMusic(CharacterData.CharacterName id) => model.PlayWinningMusic(id, Fade);
    public void StopWinningMusic() => model.StopWinningMusic(Fade);
    public void LoadAudioFromURL(QuestionData questionData) => model.LoadAudioFromURL(questionData);
    public void PlayQuestionMusic() => model.PlayQuestionMusic(Fade);
    public void StopQuestionMusic() => model.StopQuestionMusic(Fade);
    public void SetSFXVolume(float value) => model.SetSFXVolume(value);
    public void SetMusicVolume(float value) => model.SetMusicVolume(value);
    public void SetVoiceChatVolume(float value) => model.SetVoiceChatVolume(value);
    public void ResetMusicVolumeScale() => model.ResetMusicVolumeScale();
    public void DestroyAllVoiceObjects() => model.DestroyAllVoiceObjects();

    private void ListenToAlerts()
    {
        // A scene without a modal view is allowed: then there is no such sound.
        if (Scene.Find<ModalView>() is { } alerts)
            Life.Hear(OnModalShow, heard => alerts.OnShow += heard, heard => alerts.OnShow -= heard);
    }

    private void OnModalShow() => model.PlaySound(Constants.SFX_MODAL_VIEW_SHOWN);

    /// <summary>
    /// Brings the music back to the user's level when the transmission ends, not to a fixed one.
    /// </summary>
    private void OnTransmitVoice(bool isActive)
    {
        if (isActive)
            model.SetMusicVolumeWhenChatOn();
        else
            model.ResetMusicVolumeScale();
    }
}
