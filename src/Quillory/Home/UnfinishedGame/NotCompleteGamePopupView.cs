/*
 * Animates a popup with two buttons over the current screen and takes it away again after either
 * answer. ViewWillAppear starts the opening, a tap starts the closing, and the segue runs when the
 * closing has ended. Both animations share one sequence field, so starting one kills the other.
 */
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>Another game isn't over yet. What follows either answer is up to the screen below.</summary>
public sealed class NotCompleteGamePopupView : UIView
{
    private readonly UISegue dismiss;
    private Box background = null!, popupRect = null!;
    private PushButton[] buttonsRect = [];
    private Sequence? sequence;

    /// <summary>
    /// Without a transition of its own, because AnimateHide has already shrunk the popup when the
    /// segue runs.
    /// </summary>
    public NotCompleteGamePopupView() => dismiss = new UISegue(this) { transitionType = UISegue.TransitionType.dismiss, animatedTransition = false };

    protected override Node Layout()
    {
        buttonsRect =
        [
            new PushButton(Constants.TERM_GAME_IN_PROGRESS_CLOSE, ButtonOkTapped, ButtonLook.Quiet).High(164).Grows(),
            new PushButton(Constants.TERM_GAME_IN_PROGRESS_CONTINUE, ButtonContinueAnywayTapped).High(164).Grows(),
        ];
        return new Node(
            background = new Shade(),
            popupRect = new Box { Colour = Palette.Paper, Radius = 72, Shadow = new(Palette.Shadow, 60, 26), CatchesTaps = true }.Size(1400, 760).With(
                new Column(32,
                    new Label(Fonts.PaperHead, Constants.TERM_GAME_IN_PROGRESS_TITLE) { MaxLines = 1, MinSize = 50, MaxSize = 84 }.High(120),
                    new Label(Fonts.PaperText, Constants.TERM_GAME_IN_PROGRESS_MESSAGE) { MinSize = 36, MaxSize = 56 }.Grows(),
                    new Row(40, [.. buttonsRect]).High(164)) { Padding = new(80, 64) }.Fill()));
    }

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        AnimateShow();
    }

    private void AnimateShow()
    {
        // Everything is put into its hidden state first, so a popup that opens again doesn't flash
        // at full size during the initial wait.
        background.Alpha = 0;
        popupRect.Scale = default;
        foreach (var button in buttonsRect)
            button.Scale = default;
        sequence?.Kill();
        // One after another: 0.1 wait, 0.2 shade, 0.25 paper, then 0.15 for each of the two
        // buttons, 0.85 in all.
        sequence = Sequence().Wait(0.1f).Append(background.FadeTo(1, 0.2f)).Append(popupRect.ScaleTo(1, 0.25f).Ease(Curves.Popup));
        foreach (var button in buttonsRect)
            sequence.Append(button.ScaleTo(1, 0.15f).Ease(Curves.Button));
    }

    private void AnimateHide()
    {
        // A tap can come while the popup is still opening; without Kill both sequences would pull
        // at the same scale.
        sequence?.Kill();
        sequence = Sequence().Append(popupRect.ScaleTo(0, 0.2f).Ease(Curves.Hide)).Join(background.FadeTo(0, 0.2f));
        sequence.OnComplete(dismiss.Perform);
    }

    public void ButtonOkTapped() => Answer();
    public void ButtonContinueAnywayTapped() => Answer();

    private void Answer()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        AnimateHide();
    }
}
