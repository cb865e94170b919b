/*
 * Passes calls from the views and the inbox delivery on to the messages model, and brings it news
 * from elsewhere: push messages, a change of region, a finished registration and a won prize. The
 * constructor subscribes to the first three through Life, each with its way to unsubscribe; the
 * prize arrives by a direct call to OnGoldenQuestionEnded. The controller itself stores no
 * messages, so the model decides what is kept.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Online;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>Connects the inbox with what happens elsewhere in the app.</summary>
public sealed class MessagesController : SceneObject
{
    private readonly MessagesModel model;
    private readonly GameRegistrationModel registration;

    public MessagesController(MessagesModel model, PushNotificationModel push, SettingsModel settings, GameRegistrationModel registration)
    {
        (this.model, this.registration) = (model, registration);
        Life.Hear(model.OnDataMessageReceived, heard => push.OnDataMessageReceived += heard, heard => push.OnDataMessageReceived -= heard);
        Life.Hear(OnRegionUpdated, heard => settings.OnRegionUpdated += heard, heard => settings.OnRegionUpdated -= heard);
        Life.Hear(OnUserRegistered, heard => registration.OnUserRegistered += heard, heard => registration.OnUserRegistered -= heard);
    }

    /// <summary>
    /// Looked up at each call and possibly null, which the model's methods for default messages
    /// have to accept.
    /// </summary>
    private Version? AppVersion => Scene.Get<VersionModel>().GetCurrent();

    public bool IsPendingMessage() => model.PendingMessage is not null;

    public List<MessageData> LoadMessages() => model.GetMessages();
    public void SelectMessage(MessageData? message) => model.SelectMessage(message);
    public void MarkAllRead() => model.MarkAllRead();
    public void ShowInbox() => model.ShowInbox();
    public void SelectActionLink() => model.SelectActionLink();
    public void SelectHyperLink(string link) => model.SelectHyperLink(link);
    public void DeleteMessage(string id) => model.DeleteMessage(id);
    public void FetchPendingMessages() => model.FetchPendingMessages();
    public void CheckUpdatedInbox() => model.CheckUpdatedInbox();

    /// <summary>
    /// This and the next two add the app version and the state of registration as they are at the
    /// time of the call, so callers need to know neither.
    /// </summary>
    public void AddDefaultPreviouslyRegisteredMessage() => model.AddDefaultPreviouslyRegisteredMessage(AppVersion, registration.IsRegistered);
    public void AddDefaultNewlyRegisteredMessage() => model.AddDefaultNewlyRegisteredMessage(AppVersion, registration.IsRegistered);
    public void AddDefaultAllRegisteredMessage() => model.AddDefaultAllRegisteredMessage(AppVersion, registration.IsRegistered);

    /// <summary>Keeps the code of a prize that was won on this device and can be claimed at once.</summary>
    public void OnGoldenQuestionEnded(GoldenQuestionData question)
    {
        // All three must hold: this device is the host, the answer is right, and nobody has to
        // approve the prize first. Otherwise no letter is written.
        if (!Scene.Get<PhotonModel>().IsHost || !question.IsAnswerCorrect || question.AdminApprovalRequired)
            return;
        // A device that comes back into its room hears of the verdict again.
        var id = "voucher_" + question.PrizeCode;
        // The id comes from the prize code alone, so a repeated verdict for TOAST yields
        // voucher_TOAST again and ends here.
        if (model.HasHad(id))
            return;
        // The texts are looked up now and stored as finished sentences, with {code} already
        // replaced by the prize code. The link is null if there is no global configuration yet.
        var texts = Scene.Get<Localisation>();
        model.AddMessage(new MessageData
        {
            Id = id,
            Date = Scene.Get<IDeviceFacts>().Now,
            MessageTitle = texts.Text(Constants.TERM_VOUCHER_CODE).Replace("{code}", question.PrizeCode),
            MessageBody = texts.Text(Constants.TERM_VOUCHER_CODE_DESCRIPTION),
            ActionButton = texts.Text(Constants.TERM_GO_TO_WEBSITE),
            ActionLink = GlobalConfigModel.GlobalConfig?.GoldenQuestionConfig.ClaimUrl,
        });
    }

    private void OnRegionUpdated(string previous, string current)
    {
        // An update to the same region changes no texts, so it costs neither a rewrite nor a
        // fetch.
        if (previous == current)
            return;
        model.UpdateDefaultMessages();
        // The other letters bring their languages with them.
        if (registration.IsRegistered)
            model.FetchPendingMessages();
    }

    /// <summary>
    /// The response is not used; a message still waiting to be opened is dropped once the user has
    /// registered.
    /// </summary>
    private void OnUserRegistered(ApiModel.RegisterUserResponse response) => model.ClearPendingMessage();
}
