/*
 * Lays out the leaderboard: a head with title and buttons, six podiums in a row with a spotlight,
 * and the button to go on. Layout creates the nodes once, and Arrange fits the row's margins to
 * the screen's shape. The spotlight is placed by hand from the first podium's measures, so it is
 * aimed again after each change of them.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Online;
using Quillory.Shell;

namespace Quillory.Play;

public sealed partial class LeaderboardView
{
    private const int Places = 6;
    private const float Edge = 64, HeadHeight = 240, FootHeight = 176, FootAt = 56;

    /// <summary>From this shape on the podiums leave room at the sides: this much at the narrowest, and at the widest.</summary>
    private const float WideShape = 1.78f, Narrowest = 1.77f, Widest = 2.162f, LeastMargin = 150, MostMargin = 500;

    private UIMicrophoneButton MicButton = null!;
    private Text Title = null!;
    private Row LeraderboardContainer = null!;
    private List<UILeaderboardPlayer> PlayerPodiums = [];
    private Spotlight Spotlight = null!;
    private PushButton ButtonContinue = null!;
    private UIArrowsAnimation arrowsAnimation = null!;

    protected override Node Backdrop() => new NightSky();

    protected override Node Layout()
    {
        // This list stays in order of rank, while the ranking reorders the same nodes within the
        // row.
        PlayerPodiums = [.. Enumerable.Range(0, Places).Select(_ => new UILeaderboardPlayer { Grow = 1 })];
        var icons = Scene.Get<PictureLibrary>();
        return new Node(
            new Node(
                Spotlight = new Spotlight { Alpha = 0 },
                LeraderboardContainer = new Row(8, [.. PlayerPodiums])).Fill(0, HeadHeight, 0, FootAt + FootHeight + 56),
            new Node(
                MicButton = new UIMicrophoneButton(128).At(0, 0.5f, Edge),
                Title = new Text(Fonts.Title) { IsPlain = true, MinSize = 56, MaxSize = Fonts.Title.Size, MaxLines = 2 }.Fill(400, 20, 400, 10),
                SettingsButton().Size(128, 128).At(1, 0.5f, -216),
                new IconButton(icons.Icon("home"), "Home", ButtonHomeTapped, size: 128).At(1, 0.5f, -Edge)).High(HeadHeight).Across(1),
            ButtonContinue = new PushButton("Button Continue", ButtonContinueTapped) { Radius = 66 }.Size(900, FootHeight).At(0.5f, 0, 0, FootAt).With(
                arrowsAnimation = new UIArrowsAnimation(size: 84).CentredAt(1, 0.5f, -130, 8)));
    }

    protected override void Built() => ButtonContinue.Text!.MaxSize = 80;

    protected override void Arrange()
    {
        var shape = Width / Height;
        // A shape of 1.33 gets 64 / 2 = 32 on each side, one of 2.162 gets 500.
        var margin = shape > WideShape ? shape.Remap(Narrowest, Widest, LeastMargin, MostMargin) : Edge / 2;
        LeraderboardContainer.Fill(margin, 0, margin);
        // The new margin moves and resizes the podiums, and the spotlight reads their measures.
        AtEndOfFrame(AimSpotlight);
    }

    /// <summary>At the first place.</summary>
    private void AimSpotlight()
    {
        var first = PlayerPodiums[0];
        var width = first.Width * 1.2f;
        // Centred on the podium and a fifth wider. It starts 30 below the block's top and ends 120
        // above the whole place, as PodiumHeight - 30 and the height add up to Height + 120.
        Spotlight.Size(width, first.Height - first.PodiumHeight + 150).At(0, 0, LeraderboardContainer.OffsetMin.X + first.X - width / 2, first.PodiumHeight - 30);
    }
}
