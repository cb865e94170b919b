/*
 * Hosts the support form as a full home screen with header and tab menu. The form follows the
 * screen's stages through Appear, Focus and Disappear, and guards its exits, since AskToLeave
 * hands them to the form.
 */
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>The support form among the home screens.</summary>
public sealed class SupportView : HomeBaseView
{
    private SupportForm form = null!;

    protected override TabMenu.Tab Tab => TabMenu.Tab.NONE;

    protected override Node Backdrop() => new NightSky();

    protected override Node Layout() => new Node(
        new FormHost(SupportForm.FormWidth),
        Title("Support.Title", beside: 560),
        form = new SupportForm(() => GoTo(TabMenu.Tab.HOME)).Size(SupportForm.FormWidth, 1070).At(0.5f, 1, 0, -HeaderDepth),
        new IconButton(Pictures.Icon("home"), "Home", ButtonHomeTapped).At(0, 1, 64, -44),
        Header(),
        Menu());

    /// <summary>
    /// Subscribed here and not in ViewWillAppear, which would add the handler again on each visit.
    /// </summary>
    protected override void Built() => form.OnEmailEntered += form.ValidateEmail;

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

    public void ButtonHomeTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        AskToLeave(() => GoTo(TabMenu.Tab.HOME));
    }

    /// <summary>
    /// Tab taps, links and the home button thereby meet the form's question; the form's own
    /// callback in Layout calls GoTo directly and skips it.
    /// </summary>
    protected override void AskToLeave(Action leave, Action? stay = null) => form.LeaveWithConfirmation(leave, stay);
}
