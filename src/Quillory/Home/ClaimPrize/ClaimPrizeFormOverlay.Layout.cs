/*
 * Builds the nodes of the claim form: the host, the prize, the title, the card with its rows of
 * fields, and the buttons. Layout and the row methods store the nodes in fields as they create
 * them, and the other half of the class wires them up in Built. Each FormField joins an input to
 * its caption and to the hint that a failed check switches on.
 */
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Finale;
using Quillory.Shell;

namespace Quillory.Home;

public sealed partial class ClaimPrizeFormOverlay
{
    /// <summary>
    /// Host, prize, title and card all take their measure from this, so that they stay in step; the
    /// title gets 1880 - 300 = 1580.
    /// </summary>
    private const float FormWidth = 1880;
    private const int LongestText = 100, LongestEmail = 254;

    /// <summary>
    /// Null until Layout has run, so nothing may touch these before Built.
    /// </summary>
    private TextField firstNameInput = null!, lastNameInput = null!, dayInput = null!, monthInput = null!, yearInput = null!, emailInput = null!, confirmEmailInput = null!,
        addressInput = null!, additionalAddressInput = null!, cityInput = null!, postcodeInput = null!;
    /// <summary>
    /// The additional address has no entry here, because addressHint speaks for both address lines.
    /// </summary>
    private FormField firstNameHint = null!, lastNameHint = null!, dayHint = null!, monthHint = null!, yearHint = null!, emailHint = null!, confirmEmailHint = null!,
        addressHint = null!, cityHint = null!, postcodeHint = null!;
    private CheckBox agreedPublicityToggle = null!;
    /// <summary>
    /// Also the node that shakes when validation fails.
    /// </summary>
    private PushButton buttonClaim = null!;
    /// <summary>
    /// Gets its picture at each appearance, when the reward is read, and not in Layout.
    /// </summary>
    private PrizeBeside prize = null!;

    protected override Node Backdrop() => new NightSky();

    protected override Node Layout() => new Node(
        new FormHost(FormWidth),
        prize = new PrizeBeside(FormWidth),
        new Label(GoldLook.Title, "Golden.Claim") { MaxLines = 1, MinSize = 60, MaxSize = Fonts.Title.Size }.Size(FormWidth - 300, 150).At(0.5f, 1, 0, -48),
        new CloseButton(ButtonCloseTapped, size: 112).At(1, 1, -56, -64),
        new Box { Colour = Palette.Paper, Radius = 64, Border = 10, BorderColour = GoldLook.Gold, Shadow = new(Palette.Shadow, 60, 26) }.Size(FormWidth, 1010).At(0.5f, 1, 0, -222).With(
            new Column(28, Winner(), Emails(), Street(), Town(), agreedPublicityToggle = new CheckBox("Golden.Publicity", Fonts.FormName)) { Padding = new(64, 48, 64, 40) }),
        buttonClaim = new PushButton("Golden.SendClaim", ButtonClaimPrizeTapped, GoldLook.Key).Size(860, 164).At(0.5f, 0, 0, 70));

    /// <summary>
    /// The date fields have fixed widths: 140 + 176 + 280 and two gaps of 20 make 636. The two
    /// names share what is left of the row.
    /// </summary>
    private Row Winner() => new(40,
        firstNameHint = new FormField("Account.FirstName", "Account.HintShort", firstNameInput = FormField.Input(Constants.FIRST_NAME_CHARACTERS_LIMIT)).Grows(),
        lastNameHint = new FormField("Account.LastName", "Account.HintShort", lastNameInput = FormField.Input(Constants.LAST_NAME_CHARACTERS_LIMIT)).Grows(),
        new Row(20,
            dayHint = new FormField("Account.Day", "", dayInput = FormField.Input(2, TextContent.Number)).Wide(140),
            monthHint = new FormField("Account.Month", "", monthInput = FormField.Input(2, TextContent.Number)).Wide(176),
            yearHint = new FormField("Account.YearOfBirth", "", yearInput = FormField.Input(4, TextContent.Number)).Wide(280)));

    /// <summary>
    /// The confirmation's hint term is only a starting value: a failed validation sets it to the
    /// mismatch term or the missing term.
    /// </summary>
    private Row Emails() => new(40,
        emailHint = new FormField("Account.Email", "Account.HintEmail", emailInput = FormField.Input(LongestEmail, TextContent.Email)).Grows(),
        confirmEmailHint = new FormField("Account.ConfirmEmail", "Account.HintConfirmEmail", confirmEmailInput = FormField.Input(LongestEmail, TextContent.Email)).Grows());

    /// <summary>
    /// The second field isn't kept, since its own hint is never switched; only its input is needed
    /// later.
    /// </summary>
    private Row Street() => new(40,
        addressHint = new FormField("Golden.Address", "Account.HintMissing", addressInput = FormField.Input(LongestText)).Grows(),
        new FormField("Golden.AddressMore", "", additionalAddressInput = FormField.Input(LongestText)).Grows());

    /// <summary>
    /// The postcode keeps a width of 560 and the city grows into the rest.
    /// </summary>
    private Row Town() => new(40,
        cityHint = new FormField("Golden.City", "Account.HintMissing", cityInput = FormField.Input(LongestText)).Grows(),
        postcodeHint = new FormField("Account.Postcode", "Account.HintShort", postcodeInput = FormField.Input(12)).Wide(560));
}
