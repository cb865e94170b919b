/*
 * Lays the support form over whatever screen is below, on a night-coloured box that catches the
 * taps. Layout creates the form and gives it the dismissing segue; afterwards the view passes its
 * own stages on to it: Appear before it shows, Focus once it stands, Disappear when it is left.
 */
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>The support form above any other screen.</summary>
public sealed class SupportOverlayView : UIView
{
    private readonly UISegue segueClose;
    private SupportForm form = null!;

    public SupportOverlayView() => segueClose = new UISegue(this) { transitionType = UISegue.TransitionType.dismiss };

    protected override Node Layout() => new Node(
        new Box { Colour = Palette.Night.WithAlpha(0xF2), CatchesTaps = true }.Fill(-4, -4, -4, -4),
        new Label(Fonts.Title, "Support.Title") { MaxLines = 1, MinSize = 52, MaxSize = Fonts.Title.Size }.High(200).Across(1, 260, 260, -40),
        form = new SupportForm(segueClose.Perform).Size(SupportForm.FormWidth, 1100).At(0.5f, 1, 0, -260),
        new CloseButton(ButtonCloseTapped).At(1, 1, -64, -64));

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        form.Appear();
    }

    public override void ViewAppeared()
    {
        base.ViewAppeared();
        form.Focus();
    }

    protected override void Left() => form.Disappear();

    public void ButtonCloseTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        // The segue is handed over instead of performed, so whether and when the overlay closes is
        // up to the form.
        form.LeaveWithConfirmation(segueClose.Perform);
    }
}
