using Quillory.Engine.Scenes;
using Timer = Quillory.Engine.Scenes.Timer;

namespace Quillory.Shell;

/// <summary>The volumes, over a screen of the running game.</summary>
public sealed partial class SoundSettingsOverlayView : UIView
{
    private const float SlidingTime = 0.2f;

    private readonly UISegue segueClose;
    private Timer? closing;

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
        closing?.Cancel();
        sheet.SlideIn();
    }

    protected override void Left() => sliders.Disconnect();

    /// <summary>Every screen with a settings button asks for it when it goes, open or not.</summary>
    public void Hide()
    {
        closing?.Cancel();
        if (IsVisible)
            sheet.SlideOut(Close);
        else
            closing = After(SlidingTime, Close);
    }

    private void Close()
    {
        segueClose.Perform();
        OnHide?.Invoke();
    }

    public void ButtonCloseTapped() => Hide();
}
