/*
 * Builds the form for changing the profile: names, e-mail with its confirmation, and date of
 * birth, with a save button below. Every TextField sits in a FormField, which carries the label
 * and the hint. The other half of the class reads and fills the text fields, and shows or hides
 * the form fields and the button.
 */
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Home;

public sealed partial class EditMyProfileView
{
    /// <summary>
    /// Shared by FormHost and the card, so that both keep the same width.
    /// </summary>
    private const float FormWidth = 1700;

    private TextField firstName = null!, lastName = null!, email = null!, confirmEmail = null!, day = null!, month = null!, year = null!;
    /// <summary>
    /// The wrappers, not the inputs, are what gets hidden: confirmEmailHint.IsShown takes the label
    /// away along with the field.
    /// </summary>
    private FormField firstNameHint = null!, lastNameHint = null!, emailHint = null!, confirmEmailHint = null!, dayHint = null!, monthHint = null!, yearHint = null!;
    private PushButton buttonSave = null!;

    protected override Node Backdrop() => new NightSky();

    /// <summary>
    /// The limits of 2, 2 and 4 digits match the forms "00", "00" and "0000" in which the date is
    /// filled in. The year grows by 1.5 against 1 for day and month, as it has more digits to show.
    /// </summary>
    protected override Node Layout() => new Node(
        new FormHost(FormWidth),
        Title("Account.Profile"),
        new Box { Colour = Palette.Paper, Radius = 64, Shadow = new(Palette.Shadow, 60, 26) }.Size(FormWidth, 720).At(0.5f, 1, 0, -HeaderDepth - 20).With(
            new Column(32,
                new Row(40,
                    firstNameHint = new FormField("Account.FirstName", "Account.HintFirstName", firstName = Input(Data.Constants.FIRST_NAME_CHARACTERS_LIMIT)).Grows(),
                    lastNameHint = new FormField("Account.LastName", "Account.HintLastName", lastName = Input(Data.Constants.LAST_NAME_CHARACTERS_LIMIT)).Grows()),
                new Row(40,
                    emailHint = new FormField("Account.Email", "Account.HintEmail", email = Input(LongestEmail, TextContent.Email)).Grows(),
                    confirmEmailHint = new FormField("Account.ConfirmEmail", "Account.HintConfirmEmail", confirmEmail = Input(LongestEmail, TextContent.Email)).Grows()),
                new Row(40,
                    dayHint = new FormField("Account.Day", "Account.HintShort", day = Input(2, TextContent.Number)).Grows(),
                    monthHint = new FormField("Account.Month", "Account.HintShort", month = Input(2, TextContent.Number)).Grows(),
                    yearHint = new FormField("Account.YearOfBirth", "Account.HintShort", year = Input(4, TextContent.Number)).Grows(1.5f)))
                { Padding = new(70, 50) }.Fill()),
        buttonSave = new PushButton("Button Save", ButtonSaveChangesTapped, icon: Pictures.Icon("check")).Size(620, 164).At(0.5f, 0, 0, MenuDepth + 60),
        new CloseButton(ExitEditingMyProfile).At(0, 1, 64, -44),
        Header(),
        Menu());

    /// <summary>
    /// The limit is in characters. The content kind defaults to plain text, which is what the names
    /// use; e-mail and the parts of the date pass their own.
    /// </summary>
    private static TextField Input(int limit, TextContent content = TextContent.Text) =>
        new(Fonts.Input) { CharacterLimit = limit, Content = content, BorderColour = Palette.FieldEdge, FocusColour = Palette.Accent, Padding = new(32, 22) };
}
