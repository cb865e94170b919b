/*
 * Builds the node tree of the registration form: a title, a card with five rows of fields, and
 * below it the agreement with the button that completes the form. Each input is assigned to its
 * field in the middle of the expression that places it. Layout therefore has to run before Built
 * and the handlers in the rest of the class, which use these fields without checking them.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Home;

public sealed partial class RegisterGameView
{
    private const float FormWidth = 1880;

    private TextField FirstNameInput = null!, LastNameInput = null!, EmailInput = null!, ConfirmEmailInput = null!, PhoneInput = null!, PostcodeInput = null!;
    private Dropdown RegionDropdown = null!, PlaceOfPurchaseDropdown = null!, WhereDidYouFindUsDropdown = null!;
    private CheckBox AllowMarketingToggleEmail = null!, AllowMarketingToggleSms = null!, AcceptUserAgreementToggle = null!;
    /// <summary>
    /// Only the questions that IsComplete checks have their FormField kept. The others can't be
    /// wrong, so they have no hint term and nothing has to reach them.
    /// </summary>
    private FormField firstNameHint = null!, lastNameHint = null!, emailHint = null!, confirmEmailHint = null!, placeOfPurchaseHint = null!;
    private Label acceptUserAgreementHint = null!;
    private PushButton ButtonComplete = null!;
    private IconButton buttonClose = null!;

    protected override Node Backdrop() => new NightSky();

    /// <summary>
    /// Heights and offsets depend on each other: the title ends at 26 + 110 = 136, the line below
    /// it runs from 146 to 146 + 56 = 202, and the card starts at 222. Making one taller means
    /// moving those under it.
    /// </summary>
    protected override Node Layout() => new Node(
        new FormHost(FormWidth),
        new Label(Fonts.Title, "Account.Register") { MaxLines = 1, MinSize = 60, MaxSize = 92 }.Size(FormWidth - 300, 110).At(0.5f, 1, 0, -26),
        new Label(Fonts.FormHint with { Colour = Palette.White }, "Account.WhatFor") { MaxLines = 1, MinSize = 30, MaxSize = 42, Alpha = 0.8f }.Size(FormWidth - 300, 56).At(0.5f, 1, 0, -146),
        buttonClose = new CloseButton(ButtonCloseTapped, size: 112).At(1, 1, -56, -64),
        new Box { Colour = Palette.Paper, Radius = 64, Shadow = new(Palette.Shadow, 60, 26) }.Size(FormWidth, 1010).At(0.5f, 1, 0, -222).With(
            new Column(26, Names(), Emails(), Choices(), Place(), News()) { Padding = new(64, 44, 64, 40) }),
        Ending().Size(FormWidth, 200).At(0.5f, 0, 0, 64));

    private Row Names() => Together(
        firstNameHint = new FormField("Account.FirstName", "Account.HintFirstName", FirstNameInput = FormField.Input(Constants.FIRST_NAME_CHARACTERS_LIMIT)).Grows(),
        lastNameHint = new FormField("Account.LastName", "Account.HintLastName", LastNameInput = FormField.Input(Constants.LAST_NAME_CHARACTERS_LIMIT)).Grows());

    /// <summary>
    /// Both inputs need the same limit and content type, or a long address could be typed in one
    /// and not be repeated in the other.
    /// </summary>
    private Row Emails() => Together(
        emailHint = new FormField("Account.Email", "Account.HintEmail", EmailInput = FormField.Input(LongestEmail, TextContent.Email)).Grows(),
        confirmEmailHint = new FormField("Account.ConfirmEmail", "Account.HintConfirmEmail", ConfirmEmailInput = FormField.Input(LongestEmail, TextContent.Email)).Grows());

    private Row Choices() => Together(
        placeOfPurchaseHint = new FormField("Account.PlaceOfPurchase", "Account.HintChoice", PlaceOfPurchaseDropdown = new Dropdown()).Grows(),
        new FormField("Account.WhereDidYouFindUs", "", WhereDidYouFindUsDropdown = new Dropdown()).Grows());

    /// <summary>
    /// The first region is a real choice and must not be hidden, while the other two dropdowns
    /// start with a prompt. Inside the padding the row is 1880 - 128 = 1752 wide. Two gaps of 40
    /// and the fixed 400 and 600 leave 672 for the region.
    /// </summary>
    private Row Place() => Together(
        new FormField("Account.Region", "", RegionDropdown = new Dropdown { hideFirstElement = false }).Grows(),
        new FormField("Account.Postcode", "", PostcodeInput = FormField.Input(12)).Wide(400),
        new FormField("Account.Phone", "", PhoneInput = FormField.Input(20)).Wide(600));

    private Row News() => Together(
        AllowMarketingToggleEmail = new CheckBox("Account.Marketing", Fonts.FormName).Grows(),
        AllowMarketingToggleSms = new CheckBox("Account.MarketingSms", Fonts.FormName).Grows());

    /// <summary>The last two things to do, in the order in which they are done.</summary>
    private Row Ending() => new(48,
        new Column(0,
            AcceptUserAgreementToggle = new CheckBox("Account.Agreement", Fonts.Text),
            new Row(0, acceptUserAgreementHint = new Label(Fonts.FormHint with { Colour = Palette.WrongLight }, "Account.HintAgreement") { Align = TextAlign.Left, Grow = 1 })
                { Padding = new(92, 0, 0, 0) }).Grows(),
        new Node(ButtonComplete = new PushButton("Account.Complete", ButtonCompleteRegistrationTapped)).Size(680, 164));

    /// <summary>
    /// Gives all rows of the card the same gap, so that the columns of the two-field rows line up.
    /// </summary>
    private static Row Together(params ReadOnlySpan<Node> fields) => new(40, fields);
}
