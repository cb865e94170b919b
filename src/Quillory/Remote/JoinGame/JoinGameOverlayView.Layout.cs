/*
 * Lays out the sheet for joining a game: the title, help and close buttons, the code field with
 * its toggle, the join button and a hint. A derived class adds a part at the bottom by overriding
 * Foot and FootHeight together. Layout assigns the fields that Built and the later steps use, so
 * it has to run first.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Setup;
using Quillory.Shell;

namespace Quillory.Remote;

public partial class JoinGameOverlayView
{
    private const float KeyHeight = 176;
    /// <summary>
    /// Where the foot begins, measured down from the top of the sheet. The hint above it ends at
    /// 408 + 48 = 456, which leaves 16 between them.
    /// </summary>
    private protected const float FootTop = 472;

    private BottomSheet sheet = null!;
    private TextField inputField = null!;
    private UIInputFieldContentToggle inputFieldContentToggle = null!;

    private protected PushButton buttonJoin = null!;

    /// <summary>What the panel has below the code.</summary>
    private protected virtual float FootHeight => 0;

    /// <summary>
    /// Called last in Layout, before Built has run, so an override can't use what Built creates.
    /// Null means no foot.
    /// </summary>
    private protected virtual Node? Foot() => null;

    /// <summary>
    /// The height follows the foot: 472 + 32 = 504 without one, 664 with a foot of 160.
    /// </summary>
    protected override Node Layout() => sheet = new BottomSheet(1760, FootTop + 32 + FootHeight, ButtonCloseTapped,
        new Label(Fonts.Title, "Online.JoinTitle") { MaxLines = 1, MinSize = 60, MaxSize = Fonts.Title.Size }.High(130).Across(1, 240, 240, -48),
        new HelpButton("CantFindJoinCode", ButtonCantFindJoinCodeTapped).At(0, 1, 64, -70),
        new CloseButton(ButtonCloseTapped, size: 112).At(1, 1, -48, -52),
        new Row(36,
            new Node(
                inputField = new TextField(new TextStyle(FontFace.Heading, 700, 96, Palette.Ink) { LetterSpacing = 6 })
                {
                    CharacterLimit = LongestInput, Padding = new(48, 16, 150, 16), Radius = 48, BorderColour = Palette.FieldEdge, FocusColour = Palette.Accent,
                    Placeholder = Scene.Get<Localisation>().Text("Game.JoinCode"), PlaceholderColour = Palette.FieldEdge,
                },
                inputFieldContentToggle = new UIInputFieldContentToggle(inputField).At(1, 0.5f, -34)).Grows(),
            buttonJoin = new PushButton("Online.Join", ButtonJoinTapped, icon: Pictures.Icon("play")).Wide(520))
            .High(KeyHeight).Across(1, 72, 72, -222),
        new Label(Fonts.FormHint with { Colour = Palette.White }, "Online.WholeCode") { Align = TextAlign.Left, Alpha = 0.8f }.High(48).Across(1, 120, 72, -408),
        Foot() ?? new Node());
}
