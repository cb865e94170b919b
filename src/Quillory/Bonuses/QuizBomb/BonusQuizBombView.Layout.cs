/*
 * Builds the node tree of the quiz bomb's screen and keeps the nodes that the rest of the class
 * animates. Field assigns these references while it builds the tree, so they are null until it has
 * run. The hint and both buttons hang under stage, so shaking stage moves them and leaves the
 * title, the overlays and the lose text still.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Bonuses;

public sealed partial class BonusQuizBombView
{
    private Node stage = null!;
    private BonusTitle title = null!;
    private Label message = null!, loseText = null!;
    private UIButton bombButton = null!;
    private UIBomb bombRect = null!;
    private PushButton skipButton = null!;
    private PrizeCard winOverlay = null!;
    private Explosion loseOverlay = null!;

    private Text winLabel => winOverlay.Text;

    protected override Node Field() => new Node(
        stage = new Node(
            message = new Label(Fonts.Label with { Size = 50 }, "Bonus.QuizBombHint") { MaxLines = 2 }.Size(1750, 80).At(0.5f, 1, 0, -210),
            bombButton = new BombButton(BombTapped).With(bombRect = new UIBomb()).Size(780, 900).CentredAt(0.5f, 0.5f, 0, -20),
            skipButton = new PushButton("Bonus.QuizBombSkip", SkipTapped, ButtonLook.Quiet, Scene.Get<PictureLibrary>().Icon("skip")).Size(560, 146).At(0.5f, 0, 0, 70)),
        title = new BonusTitle("Bonus.QuizBomb"),
        winOverlay = new PrizeCard(),
        loseOverlay = new Explosion(),
        loseText = new Label(Fonts.Title, "Bonus.QuizBombLose") { MaxLines = 2 }.Size(1500, 300).CentredAt(0.5f, 0.5f, 0, -430));

    /// <summary>A bomb that one can see through frightens nobody.</summary>
    private sealed class BombButton : UIButton
    {
        public BombButton(Action tapped) : base(tapped) => Name = "Bomb";

        public override void SetState(State state)
        {
            // Whatever opacity the base call leaves for a state is overwritten with 1, so this has
            // to stay the first step.
            base.SetState(state);
            Alpha = 1;
        }
    }
}
