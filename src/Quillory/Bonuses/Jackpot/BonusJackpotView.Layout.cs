/*
 * Builds the jackpot screen's nodes and fills the fields through which the rest of the class
 * reaches them, so those are null until Field has run.
 */
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Bonuses;

public sealed partial class BonusJackpotView
{
    private BonusTitle title = null!;
    /// <summary>
    /// At 795 from the middle and 390 wide, a column begins at 600, clear of the machine's edge at
    /// 565. Three lines of 208 with gaps of 26 need 676 of the 700 in height.
    /// </summary>
    private Column leftRewardSymbols = null!, rightRewardSymbols = null!;
    private SlotMachine machine = null!;
    private UITapToSpinButton tapToSpinButton = null!;
    /// <summary>
    /// Shares its place with the button and noWin, so only one of the three may be visible at a
    /// time.
    /// </summary>
    private Text wonPoints = null!;
    private Label noWin = null!;
    private Particles confetti = null!;

    protected override Node Field() => new Node(
        title = new BonusTitle("Bonus.Jackpot"),
        leftRewardSymbols = new Column(26).Size(390, 700).CentredAt(0.5f, 0.5f, -795, 70),
        rightRewardSymbols = new Column(26).Size(390, 700).CentredAt(0.5f, 0.5f, 795, 70),
        confetti = PrizeCard.Confetti(),
        machine = new SlotMachine(new(0x6B, 0x45, 0xD8), new(0x3B, 0x20, 0x9A), new(0x1B, 0x10, 0x4E)).Size(1130, 760).CentredAt(0.5f, 0.5f, 0, 70),
        tapToSpinButton = new UITapToSpinButton("Bonus.JackpotSpin", ButtonTapToSpinTapped).Size(560, 200).CentredAt(0.5f, 0.5f, 0, -470),
        noWin = new Label(Fonts.Title, "Bonus.JackpotLose").Size(1000, 190).CentredAt(0.5f, 0.5f, 0, -470),
        wonPoints = new Text(Fonts.Title with { Size = 220, Colour = new(0xFF, 0xE3, 0xA6), OutlineColour = Palette.Ink, OutlineWidth = 0.06f }) { Wraps = false }.Size(1000, 240).CentredAt(0.5f, 0.5f, 0, -470));
}
