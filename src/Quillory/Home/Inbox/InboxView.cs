/*
 * Fills the inbox list from the stored messages and keeps it current while the view is there. On
 * appearing it listens to the model and fills the list; once it has appeared, a pending message is
 * selected straight away. The view doesn't open a message itself: it closes when the model reports
 * a selection.
 */
using Quillory.Data;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>The user's messages, newest first. It lies over a home screen, which opens the one that is chosen.</summary>
public sealed partial class InboxView : UIView
{
    private readonly UISegue segueClose;

    public InboxView() => segueClose = new UISegue(this) { transitionType = UISegue.TransitionType.dismiss };

    private MessagesModel MessagesModel => Scene.Get<MessagesModel>();
    private MessagesController MessagesController => Scene.Get<MessagesController>();

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        Hear(segueClose.Perform, heard => MessagesModel.OnMessageSelected += heard, heard => MessagesModel.OnMessageSelected -= heard);
        Hear(PopulateMessages, heard => MessagesModel.OnMessageReceived += heard, heard => MessagesModel.OnMessageReceived -= heard);
        PopulateMessages();
    }

    /// <summary>
    /// Selecting comes before clearing, because the selection reads the pending message; clearing
    /// afterwards keeps the next visit from opening it again.
    /// </summary>
    public override void ViewAppeared()
    {
        base.ViewAppeared();
        if (!MessagesController.IsPendingMessage())
            return;
        MessagesModel.SelectMessage(MessagesModel.PendingMessage);
        MessagesModel.ClearPendingMessage();
    }

    private void PopulateMessages()
    {
        // Sorted by date, since the stored order follows arrival; messages with equal dates keep
        // their stored order.
        var messages = MessagesController.LoadMessages().OrderByDescending(message => message.Date).ToList();
        messagesList.Populate(messages);
        // Has to follow Populate: the height is measured from the new cells.
        FitSheet();
        scroll.NormalisedPosition = 0;
        empty.IsShown = messages.Count == 0;
        ShowUnread(messages.Count(message => !message.Read));
    }

    private void ShowUnread(int count)
    {
        unreadCount.SetUnread(count);
        unreadCount.IsShown = buttonMarkAllRead.IsShown = count > 0;
    }

    public void ButtonMarkAllReadTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        MessagesController.MarkAllRead();
        // The existing cells are changed in place, so the list is not refilled and keeps its
        // scroll position.
        foreach (var cell in messagesList.Cells.Cast<UIMessageCell>())
            cell.MarkAsRead();
        ShowUnread(0);
    }

    public void ButtonCloseTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        segueClose.Perform();
    }
}
