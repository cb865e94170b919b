/*
 * Builds the form for a player's profile: picture on the left, answers on the right, delete and
 * save below. Layout puts the parts together from the small methods here and fills the fields on
 * the way, so the rest of the class can use them only afterwards. Two questions get a help button
 * that opens a tooltip over the form.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Setup;

public sealed partial class EditProfileView
{
    /// <summary>
    /// Shared by the form's host, the card and the row of keys, which keeps their edges in line.
    /// </summary>
    private const float FormWidth = 1880;

    private TextField FirstNameInputField = null!, LastNameInputField = null!;
    /// <summary>
    /// Kept, unlike the last name's FormField, because these two questions carry a term for a
    /// missing answer.
    /// </summary>
    private FormField firstNameHint = null!, ageHints = null!;
    private UITabButton ButtonJunior = null!, ButtonTeen = null!, ButtonAdult = null!;
    private UISetupToggle extraTimeToggle = null!;
    private PlayerFace ProfilePicture = null!;

    protected override Node Backdrop() => new NightSky();

    /// <summary>
    /// The card hangs 10 below the header, so it moves with SetupHeader.Depth. In the lower row,
    /// delete (440) and save (560) sit at opposite ends and leave 880 of the 1880 free.
    /// </summary>
    protected override Node Layout() => new Node(
        new FormHost(FormWidth, "Quenby"),
        MakeHeader(),
        new Box { Colour = Palette.Paper, Radius = 64, Shadow = new(Palette.Shadow, 60, 26), CatchesTaps = true }.Size(FormWidth, 990).At(0.5f, 1, 0, -SetupHeader.Depth - 10).With(
            new Row(72, Photo().Wide(480), Answers().Grows()) { Padding = new(72, 52, 72, 56) }),
        new Node(
            MakeDeleteButton().Size(440, 140).At(0, 0.5f),
            MakeSaveButton().Size(560, 176).At(1, 0.5f)).Size(FormWidth, 180).At(0.5f, 0, 0, 84));

    /// <summary>
    /// The picture and the key below it call the same method, so either one changes the photo.
    /// </summary>
    private Column Photo() => new(36,
        new UIButton(ButtonAddPictureTapped) { Name = "AddPicture" }.Size(460, 460).With(ProfilePicture = new PlayerFace(460)),
        new PushButton("Players.Picture", ButtonAddPictureTapped, ButtonLook.Paper, Icon("gallery")) { Shadow = SideCard.KeyShadow }.Size(380, 128));

    /// <summary>
    /// Of the card's 1880, padding takes 144, the photo 480 and the gap 72, which leaves 1184 for
    /// the answers. A question with help gives up another 24 + 84 and keeps 1076.
    /// </summary>
    private Column Answers() => new(46,
        firstNameHint = new FormField("Setup.FirstName", "Setup.NameMissing", FirstNameInputField = Input()),
        new FormField("Setup.LastName", "", LastNameInputField = Input()),
        WithHelp(ageHints = new FormField("Setup.AgeGroup", "Setup.AgeMissing", new Box { Colour = Palette.PaperShade, Radius = 28 }.With(
            new Row(8,
                (ButtonJunior = Age(AgeLevel.Age.JUNIOR)).Grows(),
                (ButtonTeen = Age(AgeLevel.Age.TEEN)).Grows(),
                (ButtonAdult = Age(AgeLevel.Age.ADULT)).Grows()) { Padding = 8 })), TooltipConstants.CHOOSE_AGE, TooltipConstants.AGE_TIP),
        WithHelp(new Row(20,
            new Label(Fonts.FormName with { Size = 48 }, "Setup.ExtraTime") { Align = TextAlign.Left, MaxLines = 1 }.Grows(),
            extraTimeToggle = new UISetupToggle("ExtraTime")) { Padding = new(8, 0, 0, 0) }.High(112), TooltipConstants.EXTRA_QUESTION_TIME, TooltipConstants.EXTRA_QUESTION_TIME_TIP));

    /// <summary>With a question mark beside the field, which stands at the bottom.</summary>
    private Row WithHelp(Node question, string title, string tip) => new(24, question.Grows(),
        new Node(new HelpButton(title + "?", () => Scene.Get<PopupOverlayView>().ShowTooltipWithoutGenius(title, tip)).At(0.5f, 0, 0, 14)).Wide(84));

    /// <summary>
    /// Takes its wording from SideCard.TermOf, so an age group has the same term here as there.
    /// </summary>
    private static UITabButton Age(AgeLevel.Age age) => new(SideCard.TermOf(age))
    {
        ActiveButtonColor = Palette.Accent, ActiveTextColor = Palette.White, InactiveTextColor = Palette.InkSoft,
    };

    /// <summary>
    /// Makes a new field at each call, so both names share look and limit but not their text.
    /// </summary>
    private static TextField Input() =>
        new(Fonts.Input) { CharacterLimit = LongestName, BorderColour = Palette.FieldEdge, FocusColour = Palette.Accent, Padding = new(32, 22) };
}
