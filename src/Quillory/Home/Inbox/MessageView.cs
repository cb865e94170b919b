/*
 * Shows the selected message and passes what the user does with it to the messages controller,
 * logging each step. The view fills the letter from the model's selection whenever it is about to
 * appear. Going back, following a link and deleting don't close it directly: it closes when the
 * model reports the matching event, and the home does the rest.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>One message to read. It lies over a home screen, which follows the links and leads back to the list.</summary>
public sealed partial class MessageView : UIView
{
    private readonly UISegue segueClose;
    private UIMessage letter = null!;

    public MessageView() => segueClose = new UISegue(this) { transitionType = UISegue.TransitionType.dismiss };

    /// <summary>
    /// Read from the letter, so it is valid only after ViewWillAppear has set the data.
    /// </summary>
    private MessageData messageData => letter.MessageData;
    private MessagesModel MessagesModel => Scene.Get<MessagesModel>();
    private MessagesController MessagesController => Scene.Get<MessagesController>();
    private InboxMessagingMetrics Metrics => Scene.Get<AnalyticsModel>().InboxMessagingMetrics;

    /// <summary>
    /// Needs the nodes that Layout creates. The tap handler is added here and not on appearing,
    /// where it would pile up with each visit.
    /// </summary>
    protected override void Built()
    {
        letter = new UIMessage(date, title, message, actionButton.Text);
        message.OnTapped += OnLinkTapped;
    }

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        Hear(segueClose.Perform, heard => MessagesModel.OnInboxSelected += heard, heard => MessagesModel.OnInboxSelected -= heard);
        Hear(OnActionLink, heard => MessagesModel.OnActionLink += heard, heard => MessagesModel.OnActionLink -= heard);
        Hear(OnMessageDeleted, heard => MessagesModel.OnMessageDeleted += heard, heard => MessagesModel.OnMessageDeleted -= heard);

        // The data must be set first: the button, the height and the metrics below all depend on
        // it. Without a selection an empty message is shown.
        letter.SetData(MessagesModel.SelectedMessage ?? new());
        actionButton.IsShown = messageData.ActionButton is not null;
        FitSheet();
        scroll.NormalisedPosition = 0;
        Metrics.LogMessageOpened(messageData);
    }

    /// <summary>
    /// The link itself is not needed here; the view only makes way for whoever follows it.
    /// </summary>
    private void OnActionLink(string link) => segueClose.Perform();

    /// <summary>
    /// The letter still holds its copy of the data reference after the deletion, so the metrics can
    /// name the message.
    /// </summary>
    private void OnMessageDeleted()
    {
        segueClose.Perform();
        Metrics.LogMessageDeleted(messageData);
    }

    private void OnLinkTapped(string? link)
    {
        if (link is null)
            return;
        PlaySound(Constants.SFX_BUTTONTAP);
        Scene.Log.Information($"Link = {link}");
        MessagesController.SelectHyperLink(link);
        Metrics.LogLinkInteracted(messageData);
    }

    public void ButtonBackTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        MessagesController.ShowInbox();
        Metrics.LogMessageNavigatedBack(messageData);
    }

    public void ButtonCloseTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        segueClose.Perform();
        Metrics.LogMessageClosed(messageData);
    }

    public void ButtonActionTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        MessagesController.SelectActionLink();
        Metrics.LogActionButtonInteracted(messageData);
    }

    /// <summary>
    /// Nothing is logged here, unlike in the other handlers: that waits for OnMessageDeleted.
    /// </summary>
    public void ButtonDeleteMessageTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        MessagesController.DeleteMessage(messageData.Id);
    }
}
