/*
 * Offers profile, inbox and sound in a sheet over the current screen. Appearing sets the unread
 * mark and slides the sheet in. Closing or choosing sound goes through Hide, which slides it out
 * before the segue dismisses the view, while profile and inbox dismiss it at once.
 */
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>The menu that slides up over every tab screen. What is chosen in it, the screen below opens.</summary>
public sealed class HomeMenuOverlayView : UIView
{
    private readonly UISegue segueClose;
    private BottomSheet sheet = null!;
    private Box unreadIcon = null!;

    /// <summary>
    /// The segue isn't animated because the sheet does its own sliding.
    /// </summary>
    public HomeMenuOverlayView() => segueClose = new UISegue(this) { transitionType = UISegue.TransitionType.dismiss, animatedTransition = false };

    protected override Node Layout() => sheet = new BottomSheet(1720, 470, ButtonCloseTapped,
        new Row(40,
            new PushButton("Home.Profile", ButtonProfileSettingsTapped, icon: Pictures.Icon("player")).High(210).Grows(),
            new PushButton("Home.Inbox", ButtonMessageInboxTapped, ButtonLook.Paper, Pictures.Icon("inbox")).High(210).Grows().With(
                unreadIcon = new Box { Colour = Palette.Wrong, Radius = 27, Border = 6, BorderColour = Palette.White }.Size(54, 54).CentredAt(1, 1, -20, -20)),
            new PushButton("Home.Sound", ButtonSoundSettingsTapped, ButtonLook.Paper, Pictures.Icon("sound-on")).High(210).Grows())
            { Padding = new(70, 0) }.High(210).Across(1, y: -160),
        new CloseButton(ButtonCloseTapped, size: 104).At(1, 1, -32, -28));

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        // Read once per appearance; a message that arrives while the menu is open doesn't change
        // the mark.
        unreadIcon.IsShown = Scene.Get<MessagesModel>().HasUnreadMessage;
        sheet.SlideIn();
    }

    /// <summary>
    /// Runs when the sheet is out: first onHide, then the dismissal, so the caller's action happens
    /// while this view is still presented.
    /// </summary>
    public void Hide(Action? onHide = null) => sheet.SlideOut(() =>
    {
        onHide?.Invoke();
        segueClose.Perform();
    });

    public void ButtonCloseTapped() => Hide();

    /// <summary>
    /// The settings are asked for before the sheet starts to slide, so they needn't wait for it.
    /// </summary>
    public void ButtonSoundSettingsTapped()
    {
        Scene.Get<SettingsController>().ShowSoundSettings();
        Hide();
    }

    public void ButtonMessageInboxTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        Scene.Get<MessagesController>().ShowInbox();
        // Closes directly and not through Hide, so there is no sliding out before the inbox.
        segueClose.Perform();
    }

    public void ButtonProfileSettingsTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        Scene.Get<GameRegistrationController>().ShowMyProfile();
        segueClose.Perform();
    }
}
