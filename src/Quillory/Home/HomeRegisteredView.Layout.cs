/*
 * Builds the home's nodes and places them for the current size. Layout creates them and fills the
 * fields that the rest of the class works with. Arrange then stacks the rows from the bottom,
 * adding each one's height and gap to a running foot, and divides what is left between the
 * geniuses and the title.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Home;

public sealed partial class HomeRegisteredView
{
    /// <summary>
    /// Used for the buttons and for the sum in Arrange, which have to agree or the geniuses would
    /// overlap the keys.
    /// </summary>
    private const float KeyHeight = 176;

    private PushButton autoSaveButton = null!;
    private Node title = null!, keys = null!;
    private GeniusCompany company = null!;
    private UIHomeContent homeContent = null!;
    private Text version = null!;

    protected override Node Backdrop() => new AnimatedBackgroundView();

    protected override Node Layout() => new Node(
        version = new Text(Fonts.Small) { IsPlain = true, Align = TextAlign.Left, Alpha = 0.6f }.Size(400, 50).At(0, 1, 216, -79),
        new IconButton(Pictures.Icon("help"), "Help", ButtonSupportTapped).At(0, 1, 64, -44),
        title = new Image(Pictures["logo.png"]),
        company = new GeniusCompany(),
        keys = new Row(40,
            autoSaveButton = new PushButton("Home.ContinueGame", ButtonPlayAutoSavedGameTapped, ButtonLook.Paper, Pictures.Icon("replay")).Size(580, KeyHeight),
            new PushButton("Home.NewGame", ButtonNewGameTapped, icon: Pictures.Icon("play")).Size(660, KeyHeight),
            new PushButton("Home.JoinGame", ButtonJoinGameTapped, ButtonLook.Quiet, Pictures.Icon("devices")).Size(580, KeyHeight)) { Stretches = false },
        homeContent = new UIHomeContent(),
        Header(new IconButton(Pictures.Icon("rules"), "Rules", ButtonHowToPlayTapped), new IconButton(Pictures.Icon("globe"), "Region", RegionButtonTapped)),
        Menu());

    /// <summary>From the foot up: menu, news, keys, and the geniuses under the title in what is left.</summary>
    protected override void Arrange()
    {
        var foot = MenuDepth + 32;
        // A single equals sign on purpose: it shows or hides the news and tests the same value.
        // Without news its height goes to the geniuses and the title.
        if (homeContent.IsShown = homeContent.Count > 0)
        {
            homeContent.Across(0, 64, 64, foot);
            foot += UIAdvertisement.CardHeight + 36;
        }
        keys.High(KeyHeight).Across(0, 64, 64, foot);
        foot += KeyHeight + 36;
        // With a height of 1500 and a foot of 500, the stage gets 640 and the title 1500 - 500 -
        // 640 - 40 = 320.
        var stage = (Height - foot) * 0.64f;
        company.High(stage).Across(0, 64, 64, foot);
        var head = Height - foot - stage - 40;
        // Half the head plus 24 puts the logo's upper edge 24 below the top; the other 16 of the
        // 40 separate it from the geniuses.
        title.Size(head * 1.4f, head).CentredAt(0.5f, 1, 0, -24 - head / 2);
    }
}
