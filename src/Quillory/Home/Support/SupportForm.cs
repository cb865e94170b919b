/*
 * Collects a support request, checks it and sends it. The owner calls Appear and Disappear in
 * pairs: the first fills the dropdowns and listens to the language, the second empties the fields
 * and stops listening. Sending runs from ButtonSendRequestTapped through IsComplete to
 * SettingsController, whose answer ends in OnSuccess or OnFailed; a report with the same id goes
 * out beside it. Both dropdowns hold a prompt at index 0, so 0 means that nothing is chosen.
 * Leaving with something filled in asks for confirmation first.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>What the user asks those who help. It is empty each time that it's shown.</summary>
public sealed class SupportForm : Node
{
    public const float FormWidth = 1880;

    /// <summary>
    /// Limits in characters, given to the fields when they are made.
    /// </summary>
    private const int LongestText = 100, LongestEmail = 254, LongestDescription = 2000;

    private readonly Action leave;
    private readonly TextField FirstNameInput, LastNameInput, EmailInput, ConfirmEmailInput, OrderNumberInput, DescriptionInput;
    private readonly Dropdown PurchaseFromDropdown, SelectCategoryDropdown;
    /// <summary>
    /// The frames around the inputs; HasHint on one shows or hides the hint of its field.
    /// </summary>
    private readonly FormField HintFirstNameInput, HintLastNameInput, HintEmailInput, HintConfirmEmailInput, HintOrderNumberInput, HintPurchaseFromDropdown, HintSelectCategoryDropdown;
    private readonly UIWrongShakeAnimation completeButtonWrongShake;
    private readonly ViewNavigation viewNavigation;
    /// <summary>
    /// Holds terms, not texts: they are translated in PopulateChoices, so one reading serves all
    /// languages.
    /// </summary>
    private readonly SupportFormsData supportFormsData;

    /// <param name="leave">Once the request has arrived.</param>
    public SupportForm(Action leave)
    {
        this.leave = leave;
        // Read straight from disk while the form is made. A missing catalogue throws here, before
        // any field exists.
        supportFormsData = Catalogues.Read<SupportFormsData>(File.ReadAllText(Scene.Get<Assets>().PathOf(Catalogues.PathOf<SupportFormsData>())!));
        // Only the constructor needs these two, to attach the link's handler and the shake.
        Label link;
        PushButton send;
        this.With(
            new Box { Colour = Palette.Paper, Radius = 64, Shadow = new(Palette.Shadow, 60, 26) }.Fill(bottom: 172).With(
                new Column(20,
                    new Row(40,
                        HintFirstNameInput = new FormField("Account.FirstName", "Account.HintShort", FirstNameInput = FormField.Input(LongestText)).Grows(),
                        HintLastNameInput = new FormField("Account.LastName", "Account.HintShort", LastNameInput = FormField.Input(LongestText)).Grows(),
                        HintOrderNumberInput = new FormField("Support.OrderNumber", "Account.HintShort", OrderNumberInput = FormField.Input(LongestText)).Grows()),
                    new Row(40,
                        HintEmailInput = new FormField("Account.Email", "Account.HintEmail", EmailInput = FormField.Input(LongestEmail, TextContent.Email)).Grows(),
                        HintConfirmEmailInput = new FormField("Account.ConfirmEmail", "Account.HintConfirmEmail", ConfirmEmailInput = FormField.Input(LongestEmail, TextContent.Email)).Grows()),
                    new Row(40,
                        HintPurchaseFromDropdown = new FormField("Account.PlaceOfPurchase", "Account.HintChoice", PurchaseFromDropdown = new Dropdown()).Grows(),
                        HintSelectCategoryDropdown = new FormField("Support.Category", "Account.HintChoice", SelectCategoryDropdown = new Dropdown()).Grows()),
                    new FormField("Support.Description", "", DescriptionInput = FormField.Input(LongestDescription)).Grows())
                    { Padding = new(64, 36) }),
            new Row(48,
                (link = new Label(Fonts.Text, "Support.HelpPage") { Align = TextAlign.Left, MaxLines = 2 }).Grows(),
                new Node(send = new PushButton("Button Send", ButtonSendRequestTapped)).Size(560, 140)) { Padding = new(16, 0) }.High(140).Across(0));
        // The description is the one field with several lines.
        DescriptionInput.HasLines = true;
        completeButtonWrongShake = new UIWrongShakeAnimation(send);
        viewNavigation = new ViewNavigation(this) { FirstSelectable = FirstNameInput };

        link.OnTapped += OnLinkTapped;
        // Each turn of the loop has its own hint variable, so each field clears its own hint and
        // not the last one's.
        foreach (var (input, hint) in new[]
        {
            (FirstNameInput, HintFirstNameInput), (LastNameInput, HintLastNameInput), (EmailInput, HintEmailInput), (ConfirmEmailInput, HintConfirmEmailInput), (OrderNumberInput, HintOrderNumberInput),
        })
            input.OnSelected += () => hint.HasHint = false;
        // Raises OnEmailEntered only for a text that isn't empty, and only if the keyboard's
        // selection is now somewhere inside this form. With nothing selected, FindAbove isn't
        // called and the comparison is false.
        EmailInput.OnEndEdit += email =>
        {
            // Whoever sends the form or leaves it hears about its faults there.
            if (email.Length > 0 && Scene.Keyboard.Selected?.FindAbove<SupportForm>() == this)
                OnEmailEntered?.Invoke();
        };
        PurchaseFromDropdown.OnValueSelected += _ => HintPurchaseFromDropdown.HasHint = false;
        SelectCategoryDropdown.OnValueSelected += _ => HintSelectCategoryDropdown.HasHint = false;
    }

    /// <summary>There is an address, and the user is in another field.</summary>
    public event Action? OnEmailEntered;

    /// <summary>
    /// The joined text is empty only if each field is, so a single blank already counts as
    /// something typed.
    /// </summary>
    public bool isFormEmpty =>
        FirstNameInput.Value + LastNameInput.Value + EmailInput.Value + ConfirmEmailInput.Value + OrderNumberInput.Value + DescriptionInput.Value == ""
        && PurchaseFromDropdown.Value == 0 && SelectCategoryDropdown.Value == 0;

    private Localisation Texts => Scene.Get<Localisation>();
    private int UserId => Scene.Get<GameRegistrationModel>().UserId;
    private SettingsModel Settings => Scene.Get<SettingsModel>();

    public void Appear()
    {
        // Removed again in Disappear. Calling Appear twice without it would add the handler twice.
        Settings.OnLanguageUpdated += UpdateLanguageCode;
        PopulateChoices();
        ResetHints();
    }

    /// <summary>
    /// Gives the focus back to where viewNavigation says, at first the first name.
    /// </summary>
    public void Focus() => viewNavigation.OnFocus();

    public void Disappear()
    {
        Settings.OnLanguageUpdated -= UpdateLanguageCode;
        // The description isn't among these, as ResetDescriptionAndCategory empties it together
        // with the category.
        foreach (var input in new[] { FirstNameInput, LastNameInput, EmailInput, ConfirmEmailInput, OrderNumberInput })
            input.Value = "";
        PurchaseFromDropdown.Value = 0;
        ResetDescriptionAndCategory();
        viewNavigation.OnLostFocus(false);
    }

    /// <summary>
    /// Also used after a successful request, where name and address stay until the form disappears.
    /// </summary>
    private void ResetDescriptionAndCategory()
    {
        DescriptionInput.Value = "";
        SelectCategoryDropdown.Value = 0;
    }

    private void UpdateLanguageCode(string language) => PopulateChoices();

    /// <summary>What is chosen stays, in the new language.</summary>
    private void PopulateChoices()
    {
        // Only the options are replaced, not Value. The order of terms is the same in every
        // language, so the chosen index still means the same term.
        PurchaseFromDropdown.Options = Choices(supportFormsData.PlaceOfPurchase);
        SelectCategoryDropdown.Options = Choices(supportFormsData.Category);

        // The prompt shifts the terms by one: the first term is choice 1, and three terms give
        // four options.
        List<string> Choices(List<string> terms) => [Texts.Text(Constants.PLEASE_SELECT), .. terms.Select(Texts.Text)];
    }

    private void OnLinkTapped(string? link)
    {
        // A tap beside the link arrives without one and does nothing.
        if (link is null)
            return;
        Scene.Get<AudioController>().PlaySound(Constants.SFX_BUTTONTAP);
        WebLinks.Open(Scene, Settings.GetHelpUrl());
    }

    /// <summary>Goes on at once when nothing was typed; else the user has to agree.</summary>
    public void LeaveWithConfirmation(Action go, Action? stay = null)
    {
        if (isFormEmpty)
        {
            go();
            return;
        }
        // Just one of the two actions follows from the user's answer; stay may be null when there
        // is nothing to do on staying.
        Scene.Get<IAlerts>().Confirm(Constants.TERM_DISCARD_SUPPORT_TITLE, Constants.TERM_DISCARD_SUPPPORT_DESCRIPTION, go, stay);
    }

    /// <summary>A wrong address is told at once, and is where the user goes on.</summary>
    public void ValidateEmail()
    {
        // Looks at the form of the address only. Whether both addresses agree is checked on
        // sending, since the second may not be typed yet.
        if (Utilities.IsValidEmail(EmailInput.Value))
            return;
        Scene.Get<IAlerts>().Tell(Constants.TERM_ERROR, Constants.TERM_EMAIL_FORMAT, viewNavigation.OnFocus);
        // Comes a moment after the alert is shown. The field is activated first and then stored as
        // the last place, so that OnFocus, which the alert was given, can lead back to it.
        Life.After(0.1f, () =>
        {
            EmailInput.Activate();
            viewNavigation.OnLostFocus(isLastNavigationStore: true);
        });
    }

    // Sending

    public void ButtonSendRequestTapped()
    {
        Scene.Get<AudioController>().PlaySound(Constants.SFX_BUTTONTAP);
        // Hints of an earlier try go first, so that only present faults are shown.
        ResetHints();
        // Nothing is sent while something is missing; the shake, the sound and the hints tell the
        // user.
        if (!IsComplete)
        {
            completeButtonWrongShake.Play();
            Scene.Get<AudioController>().PlaySound(Constants.SFX_BACK_BUTTON_TAPPED);
            ShowHints();
            return;
        }
        // Takes the selection out of the fields before the loading view covers the form.
        Scene.Keyboard.Select(null);
        Scene.Get<LoadingView>().Show();
        // One id goes into both the request and the report, which is how the two can be matched
        // later.
        var reportId = Guid.NewGuid().ToString();
        // Both answers are tied to the life of the form. Either one has to hide the loading view.
        Scene.Get<SettingsController>().SendSupportRequest(GetDataFromFields(reportId), Life.While<string>(_ => OnSuccess()), Life.While<string>(OnFailed));
        // Sent without a callback: the user hears only about the request, whatever becomes of the
        // report.
        SendIssueReport(reportId);
    }

    /// <summary>
    /// The two addresses have to match exactly, capitals included.
    /// </summary>
    private bool IsEmailRight => Utilities.IsValidEmail(EmailInput.Value) && EmailInput.Value == ConfirmEmailInput.Value;

    /// <summary>
    /// The description may be empty; everything else has to be there.
    /// </summary>
    private bool IsComplete =>
        FirstNameInput.Value.Length > 0 && LastNameInput.Value.Length > 0 && OrderNumberInput.Value.Length > 0 && IsEmailRight
        && PurchaseFromDropdown.Value != 0 && SelectCategoryDropdown.Value != 0;

    private void ResetHints()
    {
        foreach (var hint in new[] { HintFirstNameInput, HintLastNameInput, HintEmailInput, HintConfirmEmailInput, HintOrderNumberInput, HintPurchaseFromDropdown, HintSelectCategoryDropdown })
            hint.HasHint = false;
    }

    private void ShowHints()
    {
        HintFirstNameInput.HasHint = string.IsNullOrWhiteSpace(FirstNameInput.Value);
        HintLastNameInput.HasHint = string.IsNullOrWhiteSpace(LastNameInput.Value);
        HintOrderNumberInput.HasHint = string.IsNullOrWhiteSpace(OrderNumberInput.Value);
        HintPurchaseFromDropdown.HasHint = PurchaseFromDropdown.Value == 0;
        HintSelectCategoryDropdown.HasHint = SelectCategoryDropdown.Value == 0;
        // Both address fields are marked together, as a mismatch doesn't tell which one is wrong.
        HintEmailInput.HasHint = HintConfirmEmailInput.HasHint = !IsEmailRight;
        HintConfirmEmailInput.HintTerm = EmailInput.Value == ConfirmEmailInput.Value ? "Account.HintEmail" : "Account.HintConfirmEmail";
    }

    /// <summary>
    /// Call it only after IsComplete: the captions are the texts in sight, so an open choice would
    /// send the prompt. They are in the user's language, not the terms of the catalogue.
    /// </summary>
    private SupportUserData GetDataFromFields(string reportId) => new()
    {
        UserId = UserId,
        FirstName = FirstNameInput.Value,
        LastName = LastNameInput.Value,
        Email = EmailInput.Value,
        OrderNumber = OrderNumberInput.Value,
        PlaceOfPurchase = PurchaseFromDropdown.Caption,
        Category = SelectCategoryDropdown.Caption,
        // Slashes, not line feeds: the backend finds the id by exactly this text.
        Description = $"{DescriptionInput.Value}/n/nReportId: {reportId}",
    };

    private void SendIssueReport(string reportId)
    {
        // Carries the id as metadata, so the description stays just as it was typed. Category and
        // place of purchase are given as dimensions too.
        var report = new UserReport
        {
            Summary = SelectCategoryDropdown.Caption,
            Description = DescriptionInput.Value,
            Metadata =
            {
                ["orderNo"] = OrderNumberInput.Value,
                ["reportId"] = reportId,
                ["category"] = SelectCategoryDropdown.Caption,
                ["placeOfPurchase"] = PurchaseFromDropdown.Caption,
            },
            Dimensions = { ["Category"] = SelectCategoryDropdown.Caption, ["PlaceOfPurchase"] = PurchaseFromDropdown.Caption },
        };
        // The sender is what was typed in the form, with only the id taken from the account.
        report.SetSender(UserId, EmailInput.Value, FirstNameInput.Value, LastNameInput.Value);
        Scene.Get<UserReporting>().Send(report);
    }

    private void OnSuccess()
    {
        Scene.Get<LoadingView>().Hide();
        // The form is left only when the user has closed the message; until then the fields remain
        // as they were.
        Scene.Get<IAlerts>().Tell("Success", "Issue added", () =>
        {
            ResetDescriptionAndCategory();
            leave();
        });
    }

    private void OnFailed(string error)
    {
        // The fields aren't touched, so the user can send again without typing it all anew.
        Scene.Get<LoadingView>().Hide();
        // The error is shown as it came, without looking for a translation.
        Scene.Get<IAlerts>().ShowAlert(new AlertData(error, ErrorCodes.SetSupportData), localise: false, onButton: null);
    }
}
