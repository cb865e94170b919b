/*
 * Lays out the home screen around the big key for a new game. A block in the middle holds the
 * character on the left and, on the right, the logo, the new game, the saved game and the field
 * for a join code. Language, version and header buttons sit at the edges. Fields keep the nodes
 * that the other half of the class fills, hides or animates.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Setup;
using Quillory.Shell;

namespace Quillory.Home;

public sealed partial class HomePlayNewGameView
{
    /// <summary>
    /// Width of the column of buttons. The block is 800 + 1000 = 1800 wide, and the column starts
    /// at 800, which leaves 40 beside the character's 760.
    /// </summary>
    private const float CardWidth = 1000;

    /// <summary>
    /// Just the turning picture, in spite of its name: the UIButton around it takes the tap.
    /// </summary>
    private UIButtonPlayNewGame PlayNewGameButton = null!;
    private PushButton AutoSaveButton = null!;
    private TextField JoinInputField = null!;
    private Text LanguangeCode = null!, Version = null!;
    private GeniusPlace Tamsk = null!;

    protected override Node Backdrop() => new NightSky();

    /// <summary>
    /// The region button calls SelectRegionView directly, whereas the other buttons go through
    /// handlers of this class. AutoSaveButton is built in any case and later hidden if there is no
    /// saved game.
    /// </summary>
    protected override Node Layout() => new Node(
        new Node(
            Tamsk = new GeniusPlace().Size(760, 1100).At(0, 0, 0, 60),
            new Column(44,
                new Image(Pictures["logo.png"]).High(420),
                new UIButton(ButtonPlayNewGameTapped) { Name = "Home.NewGame" }.High(280).With(
                    new Box { Colour = Palette.AccentLight, ColourBelow = Palette.Accent, Radius = 80, Shadow = new(Palette.Shadow, 40, 18) }.Fill().With(
                        new Row(40,
                            PlayNewGameButton = new UIButtonPlayNewGame(Pictures.Icon("die")) { Tint = Palette.White }.Size(170, 170),
                            new Label(Fonts.Title, "Home.NewGame") { MaxLines = 1, MinSize = 60, MaxSize = 104 }.Grows()) { Padding = new(70, 0) }.Fill())),
                AutoSaveButton = new PushButton("Home.ContinueGame", ButtonPlayAutosavedGameTapped, ButtonLook.Paper, Pictures.Icon("replay")).High(164),
                new Row(28,
                    (JoinInputField = new TextField(Fonts.Input) { CharacterLimit = 12, Placeholder = Scene.Get<Localisation>().Text("Game.JoinCode"), PlaceholderColour = Palette.FieldEdge, FocusColour = Palette.Accent, Padding = new(36, 30) }).High(150).Grows(),
                    new PushButton("Home.JoinGame", ButtonJoinTapped, ButtonLook.Quiet, Pictures.Icon("devices")).Size(480, 150)) { Stretches = false }.High(150))
                .Fill(800, 40, 0, 60)).Size(800 + CardWidth, 1400),
        LanguangeCode = new Text(Fonts.Small) { IsPlain = true, Align = TextAlign.Left, Alpha = 0.6f }.Size(200, 50).At(0, 1, 64, -40),
        Version = new Text(Fonts.Small) { IsPlain = true, Align = TextAlign.Left, Alpha = 0.6f }.Size(400, 50).At(0, 0, 64, 30),
        new UIHeaderButtons(
            new IconButton(Pictures.Icon("ranking"), "LeagueTable", ButtonLeaderboardTapped),
            new IconButton(Pictures.Icon("help"), "Help", ButtonQuestionMarkTapped),
            new IconButton(Pictures.Icon("rules"), "Rules", ButtonBookTapped),
            new IconButton(Pictures.Icon("globe"), "Region", Scene.Get<SelectRegionView>().Show)).High(128).Across(1, 64, 64, -44));
}
