/*
 * Builds the node tree of the prize wheel's screen; Field fills the references, which are null
 * before it runs. The wheel has its own SpinnerRect, so it can shrink alone, while MainContentRect
 * moves lever, hint and wheel together.
 */
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Bonuses;

public sealed partial class BonusSpinWheelView
{
    private Node MainContentRect = null!, SpinnerRect = null!;
    private UISpinWheel UISpinWheel = null!;
    private UIHandle UIHandle = null!;
    private Label SubtitleRect = null!;
    private BonusTitle title = null!;
    private PrizeCard ResultRect = null!;

    protected override Node Field() => new Node(
        MainContentRect = new Node(
            UIHandle = new UIHandle().CentredAt(0.5f, 0.5f, -720, -90),
            SubtitleRect = new Label(Fonts.Button, "Bonus.SpinWheelHint") { MaxLines = 4 }.Size(330, 330).CentredAt(0.5f, 0.5f, -400, -90),
            SpinnerRect = new Node(UISpinWheel = new UISpinWheel(1120)).Size(1120, 1120).CentredAt(0.5f, 0.5f, 350, -90)),
        title = new BonusTitle("Bonus.SpinWheel"),
        ResultRect = new PrizeCard());
}
