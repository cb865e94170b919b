/*
 * Lays out the team editor: a card with the name field under the header, the row of players in the
 * middle and the keys in a footer. Layout assigns the fields while it builds the nodes, and both
 * keys for adding a player, in the list and in the footer, lead to the same handler.
 */
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Setup;

public sealed partial class EditTeamView
{
    /// <summary>
    /// NameHeight and Footer size their own nodes and also inset the list, which starts 236 + 36 =
    /// 272 units below the header and ends 300 above the bottom.
    /// </summary>
    private const float NameWidth = 1880, NameHeight = 236, Footer = 300;

    /// <summary>
    /// Null until Layout has run, which ViewDisappeared allows for with its null check on the list.
    /// </summary>
    private TextField TeamInputField = null!;
    private FormField teamNameHints = null!;
    private CardRow PlayersList = null!;

    protected override Node Backdrop() => new NightSky();

    protected override Node Layout() => new Node(
        MakeHeader(),
        new Box { Colour = Palette.Paper, Radius = 56, Shadow = new(Palette.Shadow, 44, 22), CatchesTaps = true }.Size(NameWidth, NameHeight).At(0.5f, 1, 0, -SetupHeader.Depth).With(
            new Row(48,
                (teamNameHints = new FormField("Setup.TeamName", "Setup.NameMissing", TeamInputField = new TextField(Fonts.Input)
                {
                    CharacterLimit = LongestName, BorderColour = Palette.FieldEdge, FocusColour = Palette.Accent, Padding = new(32, 22),
                })).Grows(),
                new Label(Fonts.PaperText, "Teams.Size") { MaxLines = 2, MinSize = 34, MaxSize = 50, Colour = Palette.InkSoft }.Wide(600)) { Padding = new(60, 26, 48, 36) }),
        PlayersList = new CardRow(() => new UIEditTeamPlayerCard(), Constants.ADD_NEW_PLAYER, ButtonAddPlayerTapped).Fill(0, SetupHeader.Depth + NameHeight + 36, 0, Footer),
        new Row(40,
            MakeDeleteButton().Size(440, 150),
            new PushButton(Constants.ADD_NEW_PLAYER, ButtonAddPlayerTapped, ButtonLook.Quiet, Icon("player-add")).Size(520, 150),
            new Node().Grows(),
            new Node(MakeSaveButton()).Size(520, 176)) { Padding = new(80, 0), Stretches = false }.High(Footer).Across(0));
}
