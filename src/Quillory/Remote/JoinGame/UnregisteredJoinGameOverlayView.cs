/*
 * Adds a check box for the user agreement and an error hint to the join sheet, and lets a join
 * through only while the box is ticked. Foot supplies both nodes to the base layout, and
 * FootHeight makes the sheet taller for them. The base class calls ButtonJoinTapped for the button
 * as well as for a submit from the text field, so the override guards both ways.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Remote;

/// <summary>The same for somebody without an account, who has to accept the user agreement first.</summary>
public sealed class UnregisteredJoinGameOverlayView : JoinGameOverlayView
{
    private readonly UISegue segueToUserAgreement;
    private CheckBox userAgreementToggle = null!;
    private Label errorHint = null!;
    private UIWrongShakeAnimation buttonWrongShake = null!;

    public UnregisteredJoinGameOverlayView() => segueToUserAgreement = new UISegue(this) { transitionType = UISegue.TransitionType.presentOnTop };

    /// <summary>
    /// Has to be set before the link in the check box is tapped, as the segue takes its target from
    /// here.
    /// </summary>
    public UIView? UserAgreementView { set => segueToUserAgreement.targetView = value; }

    private protected override float FootHeight => 160;

    private protected override Node Foot() => new Column(0,
        userAgreementToggle = new CheckBox("Account.Agreement", Fonts.Text),
        new Row(0, errorHint = new Label(Fonts.FormHint with { Colour = Palette.WrongLight }, "Online.AcceptFirst") { Align = TextAlign.Left, Grow = 1 })
            { Padding = new(92, 0, 0, 0) }) { Align = Align.Start }.High(FootHeight).Across(1, 80, 80, -FootTop);

    protected override void Built()
    {
        base.Built();
        // The shake needs buttonJoin, which the base layout assigns, so it can't be created in the
        // constructor.
        buttonWrongShake = new UIWrongShakeAnimation(buttonJoin);
        userAgreementToggle.OnToggled += _ => SetAcceptUserAgreement();
        userAgreementToggle.OnLinkTapped += _ => OnUserAgreementLinkTapped();
    }

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        // A tick from an earlier visit must not count for this one.
        userAgreementToggle.IsOn = false;
        ShowHint(false);
    }

    private void ShowHint(bool isShown) => errorHint.IsShown = userAgreementToggle.HasHint = isShown;

    private void OnUserAgreementLinkTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        segueToUserAgreement.Perform();
    }

    private void SetAcceptUserAgreement()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        // The hint goes whichever way the box was toggled; only a refused join brings it back.
        ShowHint(false);
    }

    public override void ButtonJoinTapped()
    {
        if (userAgreementToggle.IsOn)
        {
            base.ButtonJoinTapped();
            return;
        }
        // A refused tap doesn't reach the base method, so no attempt is logged and no room is
        // joined.
        PlaySound(Constants.SFX_BACK_BUTTON_TAPPED);
        ShowHint(true);
        buttonWrongShake.Play();
    }
}
