/*
 * Opens the sound settings over a screen and keeps the look of its button in step with them.
 * ShowSoundSettings turns the button on, and the overlay's OnHide turns it quiet again, however
 * the overlay was closed.
 */
using Quillory.Engine.Drawing;

namespace Quillory.Shell;

/// <summary>Base of the screens with a button for the sound settings: they put <see cref="SettingsButton"/> into their layout.</summary>
public abstract class SettingsView : UIView
{
    private readonly UISegue segueToSoundSettings;
    private IconButton? settingsButton;

    protected SettingsView() =>
        segueToSoundSettings = new UISegue(this) { transitionType = UISegue.TransitionType.presentOnTop, animatedTransition = false };

    /// <summary>
    /// Each call replaces the remembered button, so only the last one made changes its look.
    /// </summary>
    protected IconButton SettingsButton() =>
        settingsButton = new IconButton(Scene.Get<PictureLibrary>().Icon("settings"), "Settings", ShowSoundSettings);

    public void ShowSoundSettings()
    {
        segueToSoundSettings.Perform(Scene.Get<SoundSettingsOverlayView>());
        settingsButton?.Look = ButtonLook.On;
    }

    public void HideSoundSettings() => Overlay.Hide();

    private SoundSettingsOverlayView Overlay => Scene.Get<SoundSettingsOverlayView>();

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        OnHide();
        // Held in a local so that subscribing and unsubscribing reach the same overlay.
        var overlay = Overlay;
        Hear(OnHide, heard => overlay.OnHide += heard, heard => overlay.OnHide -= heard);
    }

    public override void ViewWillDissappear()
    {
        base.ViewWillDissappear();
        // Also asked when the overlay isn't open; it then closes after its delay.
        HideSoundSettings();
    }

    private void OnHide() => settingsButton?.Look = ButtonLook.Quiet;
}
