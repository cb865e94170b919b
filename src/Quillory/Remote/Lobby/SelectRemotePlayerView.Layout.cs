/*
 * Builds the lobby: the row of players on their podiums, the subtitle, the continue button and the
 * buttons along the top. Stage creates the row and the list that fills it, and Arrange later fits
 * the row's padding to the shape of the window, so Layout has to run before Arrange.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Online;
using Quillory.Play;
using Quillory.Setup;
using Quillory.Shell;

namespace Quillory.Remote;

public sealed partial class SelectRemotePlayerView
{
    private const float Edge = 44, FootHeight = 184, FootAt = 56;

    private UIMicrophoneButton MicButton = null!;
    private Label Subtitle = null!;
    private UIList Players = null!;
    private List<Node> EmptyPodiums = [];
    private Row LeraderboardContainer = null!;
    private PushButton ContinueButton = null!;

    protected override Node Backdrop() => new NightSky();

    protected override Node Layout() => new Node(
        Stage(),
        Subtitle = new Label(Fonts.Title) { MaxLines = 1, MinSize = 52, MaxSize = Fonts.Title.Size }.High(SetupHeader.Depth).Across(1, 410, 410),
        MicButton = new UIMicrophoneButton(128).At(0, 1, 64, -34),
        SettingsButton().Size(128, 142).At(1, 1, -216, -34),
        new IconButton(Scene.Get<PictureLibrary>().Icon("home"), "Home", ButtonHomeTapped, size: 128).At(1, 1, -64, -34),
        ContinueButton = new PushButton("Button Continue", ButtonContinueTapped, icon: Scene.Get<PictureLibrary>().Icon("play")) { Radius = 66 }
            .Size(900, FootHeight).At(0.5f, 0, 0, FootAt));

    private Node Stage()
    {
        EmptyPodiums = PodiumBlock.Free();
        LeraderboardContainer = new Row(8, [.. EmptyPodiums]);
        // The cell factory reads the game data each time it makes a cell; while there is none, the
        // test gives false and the cell is not a team's.
        Players = new UIList(LeraderboardContainer, () => new UIRemotePlayerCell(GameModel.GameData?.PlayersType is Data.Players.Type.Team) { Grow = 1 });
        // The bottom inset of 56 + 184 + 56 = 296 keeps the row clear of the continue button.
        return Players.Fill(0, SetupHeader.Depth - 10, 0, FootAt + FootHeight + 56);
    }

    /// <summary>In a wide window the sides stay together.</summary>
    protected override void Arrange()
    {
        const float wide = 1.78f, narrow = 1.77f, widest = 2.162f;
        var shape = Width / Height;
        // Up to a shape of 1.78 the padding is Edge. Above that it starts near 256 and grows with
        // the width: at 2.0 it is 0.23 / 0.392 × 250 + 250, about 397, and at 2.162 it is 500.
        LeraderboardContainer.Padding = new(shape > wide ? (shape - narrow) / (widest - narrow) * 250 + 250 : Edge, 0);
    }
}
