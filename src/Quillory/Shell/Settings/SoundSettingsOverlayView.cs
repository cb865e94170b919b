using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;

namespace Quillory.Shell;

/// <summary>The volumes, over a screen of the running game.</summary>
public sealed partial class SoundSettingsOverlayView : UIView
{
    /// <summary>Out of sight, below the lower edge; shown, the panel stands at <see cref="ShownPos"/>.</summary>
    private const float hidePos = -PopupHeight - 160;

    private const float ShownPos = -120;

    private readonly UISegue segueClose;
    private Sequence? sequence;

    public SoundSettingsOverlayView() =>
        segueClose = new UISegue(this) { transitionType = UISegue.TransitionType.dismiss, animatedTransition = false };

    public static SoundSettingsOverlayView Instance => Scene.Current.Get<SoundSettingsOverlayView>();

    /// <summary>The panel is gone, or was not there when somebody asked it to go.</summary>
    public event Action? OnHide;


    public override void SetUp() => HideItself();

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        sliders.Connect();
        popup.Y = hidePos;
        tint.Alpha = 0;
        PlaySound(Constants.SFX_SLIDE_MENU_IN);
        sequence?.Kill();
        sequence = Sequence().Append(tint.FadeTo(1, 0.25f)).Join(popup.MoveYTo(ShownPos, 0.35f).Ease(Ease.OutBack));
    }

    protected override void Left() => sliders.Disconnect();

    /// <summary>Every screen with a settings button asks for it when it goes, open or not.</summary>
    public void Hide()
    {
        if (IsVisible)
            PlaySound(Constants.SFX_SLIDE_MENU_OUT);
        sequence?.Kill();
        sequence = Sequence();
        if (IsVisible)
            sequence.Append(tint.FadeTo(0, 0.2f)).Join(popup.MoveYTo(hidePos, 0.2f));
        else
            sequence.Wait(0.2f);
        sequence.OnComplete(() =>
        {
            segueClose.Perform();
            OnHide?.Invoke();
        });
    }

    public void ButtonCloseTapped() => Hide();
}
