using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;

namespace Quillory.Shell;

/// <summary>The three volumes, below each other.</summary>
public sealed class VolumeSliders : Node
{
    private readonly Slider musicSlider, sfxSlider, chatSlider;

    public VolumeSliders()
    {
        Add(new Column(28,
            Line("Home.Music", "music-on", musicSlider = new Slider { HasMuteHandle = true }),
            Line("Home.Effects", "sound-on", sfxSlider = new Slider { HasMuteHandle = true }),
            Line("Home.VoiceChat", "microphone-on", chatSlider = new Slider { HasMuteHandle = true })).Fill());
        PreferredHeight = 3 * 124 + 2 * 28;
    }

    private Row Line(string term, string icon, Slider slider) => new Row(32,
        new Image(Scene.Get<PictureLibrary>().Icon(icon)) { Tint = Palette.AccentLight }.Size(76, 76),
        new Label(Fonts.Label, term) { Align = TextAlign.Left, MaxLines = 1, MinSize = 30, MaxSize = Fonts.Label.Size }.Wide(270),
        slider.Grows()).High(124);

    /// <summary>Shows the present volumes, which changes none, and lets them be moved from then on.</summary>
    public void Connect()
    {
        Disconnect();
        var volumes = Scene.Get<AudioModel>();
        (musicSlider.Value, sfxSlider.Value, chatSlider.Value) = (volumes.MusicVolume, volumes.SFXVolume, volumes.VoiceChatVolume);
        musicSlider.OnValueChanged += Scene.Get<AudioController>().SetMusicVolume;
        sfxSlider.OnValueChanged += Scene.Get<AudioController>().SetSFXVolume;
        chatSlider.OnValueChanged += Scene.Get<AudioController>().SetVoiceChatVolume;
    }

    public void Disconnect()
    {
        musicSlider.OnValueChanged -= Scene.Get<AudioController>().SetMusicVolume;
        sfxSlider.OnValueChanged -= Scene.Get<AudioController>().SetSFXVolume;
        chatSlider.OnValueChanged -= Scene.Get<AudioController>().SetVoiceChatVolume;
    }
}
