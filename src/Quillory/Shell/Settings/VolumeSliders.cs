/*
 * Lays out one slider each for music, effects and voice chat and ties them to the audio. Connect
 * reads the present volumes from AudioModel, and from then on every move goes to AudioController
 * until Disconnect.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;

namespace Quillory.Shell;

/// <summary>The three volumes, below each other.</summary>
public sealed class VolumeSliders : Node
{
    /// <summary>
    /// Must match the rows that the constructor adds, since the total height is worked out from it:
    /// 3 * 124 + 2 * 28 = 428.
    /// </summary>
    private const int Lines = 3;
    private const float LineHeight = 124, Gap = 28;

    /// <summary>What holds them grows with them.</summary>
    public const float TotalHeight = Lines * LineHeight + (Lines - 1) * Gap;

    private readonly Slider musicSlider, sfxSlider, chatSlider;

    public VolumeSliders()
    {
        Add(new Column(Gap,
            Line("Home.Music", "music-on", musicSlider = new Slider { HasMuteHandle = true }),
            Line("Home.Effects", "sound-on", sfxSlider = new Slider { HasMuteHandle = true }),
            Line("Home.VoiceChat", "microphone-on", chatSlider = new Slider { HasMuteHandle = true })).Fill());
        PreferredHeight = TotalHeight;
    }

    private Row Line(string term, string icon, Slider slider) => new Row(32,
        new Image(Scene.Get<PictureLibrary>().Icon(icon)) { Tint = Palette.AccentLight }.Size(76, 76),
        new Label(Fonts.Label, term) { Align = TextAlign.Left, MaxLines = 1, MinSize = 30, MaxSize = Fonts.Label.Size }.Wide(270),
        slider.Grows()).High(LineHeight);

    /// <summary>Shows the present volumes, which changes none, and lets them be moved from then on.</summary>
    public void Connect()
    {
        // Takes off handlers of an earlier Connect, so that setting the values below doesn't reach
        // the controller and no handler is added twice.
        Disconnect();
        var volumes = Scene.Get<AudioModel>();
        (musicSlider.Value, sfxSlider.Value, chatSlider.Value) = (volumes.MusicVolume, volumes.SFXVolume, volumes.VoiceChatVolume);
        musicSlider.OnValueChanged += Scene.Get<AudioController>().SetMusicVolume;
        sfxSlider.OnValueChanged += Scene.Get<AudioController>().SetSFXVolume;
        chatSlider.OnValueChanged += Scene.Get<AudioController>().SetVoiceChatVolume;
    }

    /// <summary>
    /// Harmless without a Connect before it, as removing an absent handler does nothing. Delegates
    /// are equal by target and method, so this relies on the scene giving the same controller as in
    /// Connect.
    /// </summary>
    public void Disconnect()
    {
        musicSlider.OnValueChanged -= Scene.Get<AudioController>().SetMusicVolume;
        sfxSlider.OnValueChanged -= Scene.Get<AudioController>().SetSFXVolume;
        chatSlider.OnValueChanged -= Scene.Get<AudioController>().SetVoiceChatVolume;
    }
}
