using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>The menu that slides up over every tab screen. What is chosen in it, the screen below opens.</summary>
public sealed class HomeMenuOverlayView : UIView
{
    private const float PopupHeight = 470;

    /// <summary>Below the lower edge; shown, the panel stands at <see cref="ShownPos"/>, with room for the swing of its entrance.</summary>
    private const float hidePos = -PopupHeight - 160;

    private const float ShownPos = -120;

    private readonly UISegue segueClose;
    private Box tint = null!, popup = null!, unreadIcon = null!;
    private Sequence? sequence;

    public HomeMenuOverlayView() => segueClose = new UISegue(this) { transitionType = UISegue.TransitionType.dismiss, animatedTransition = false };

    protected override Node Layout() => new Node(
        tint = new Shade(ButtonCloseTapped),
        popup = new Box { Colour = Palette.Card, ColourBelow = Palette.Night, Radius = 72, Border = 4, BorderColour = Palette.CardEdge, Shadow = new(Palette.Shadow, 60, -10), CatchesTaps = true }
            .Size(1720, PopupHeight + 120).At(0.5f, 0, 0, hidePos).With(
                new Row(40,
                    new PushButton("Home.Profile", ButtonProfileSettingsTapped, icon: Pictures.Icon("player")).High(210).Grows(),
                    new PushButton("Home.Inbox", ButtonMessageInboxTapped, ButtonLook.Paper, Pictures.Icon("inbox")).High(210).Grows().With(
                        unreadIcon = new Box { Colour = Palette.Wrong, Radius = 27, Border = 6, BorderColour = Palette.White }.Size(54, 54).CentredAt(1, 1, -20, -20)),
                    new PushButton("Home.Sound", ButtonSoundSettingsTapped, ButtonLook.Paper, Pictures.Icon("sound-on")).High(210).Grows())
                    { Padding = new(70, 0) }.High(210).Across(1, y: -160),
                new CloseButton(ButtonCloseTapped, size: 104).At(1, 1, -32, -28)));

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        unreadIcon.IsShown = Scene.Get<MessagesModel>().HasUnreadMessage;
        popup.Y = hidePos;
        tint.Alpha = 0;
        PlaySound(Constants.SFX_SLIDE_MENU_IN);
        sequence?.Kill();
        sequence = Sequence().Append(tint.FadeTo(1, 0.25f)).Join(popup.MoveYTo(ShownPos, 0.35f).Ease(Ease.OutBack));
    }

    public void Hide(Action? onHide = null)
    {
        if (IsVisible)
            PlaySound(Constants.SFX_SLIDE_MENU_OUT);
        sequence?.Kill();
        sequence = Sequence().Append(tint.FadeTo(0, 0.2f)).Join(popup.MoveYTo(hidePos, 0.2f));
        sequence.OnComplete(() =>
        {
            onHide?.Invoke();
            segueClose.Perform();
        });
    }

    public void ButtonCloseTapped() => Hide();

    public void ButtonSoundSettingsTapped()
    {
        Scene.Get<SettingsController>().ShowSoundSettings();
        Hide();
    }

    public void ButtonMessageInboxTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        Scene.Get<MessagesController>().ShowInbox();
        segueClose.Perform();
    }

    public void ButtonProfileSettingsTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        Scene.Get<GameRegistrationController>().ShowMyProfile();
        segueClose.Perform();
    }
}
