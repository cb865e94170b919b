/*
 * Builds the spin screen's node tree and places the prize columns on both sides of the slot
 * machine. Field fills the node references that Arrange and the rest of the class use, so it has
 * to run before them. Arrange works out the columns from the current Width.
 */
using Quillory.Bonuses;
using Quillory.Data;
using Quillory.Engine.Nodes;

namespace Quillory.Finale;

public sealed partial class GoldenSpinView
{
    private const float ColumnHeight = 760, MachineWidth = 1130, WidestPrizes = 700;

    private UIBonusIntroTransition bonusIntroTransition = null!;
    private SlotMachine machine = null!;
    private Column leftRewardSymbols = null!, rightRewardSymbols = null!;
    private UITapToSpinButton tapToSpinButton = null!;
    private GoldenEnd loseOverlay = null!;
    private GoldenPrize winOverlay = null!;

    protected override Node Field() => new Node(
        bonusIntroTransition = new UIBonusIntroTransition(new Node(
            Logo.Size(640, 299).CentredAt(0.5f, 1, 0, -165),
            leftRewardSymbols = new Column(20) { Align = Align.Centre },
            rightRewardSymbols = new Column(20) { Align = Align.Centre },
            machine = new SlotMachine(GoldLook.Gold, new(0xD9, 0x7E, 0x12), GoldLook.Ink).Size(MachineWidth, ColumnHeight).CentredAt(0.5f, 0.5f, 0, 40),
            tapToSpinButton = new UITapToSpinButton("Bonus.JackpotSpin", ButtonTapToSpinTapped) { Look = GoldLook.Key }.Size(640, 200).CentredAt(0.5f, 0, 0, 190))),
        loseOverlay = new GoldenEnd("Golden.NoLuck", ButtonPlayAgainTapped).Size(1780, 220).CentredAt(0.5f, 0, 0, 190),
        winOverlay = new GoldenPrize(Constants.TERM_GOLDEN_QUESTION_TO_WIN, dims: true));

    /// <summary>The prizes take the room that a wide window has beside the reels.</summary>
    protected override void Arrange()
    {
        var beside = (Width - MachineWidth) / 2;
        var width = MathF.Min(beside - 60, WidestPrizes);
        // Distance from the screen's centre to a column's middle. At a Width of 1920, beside is
        // 395 and width 335, so this is 565 + 197.5 = 762.5, which leaves 30 on either side of the
        // column. Once beside reaches 700, the column keeps 60 from the machine instead, and spare
        // room stays outside.
        var middle = MachineWidth / 2 + (beside < WidestPrizes ? beside / 2 : 60 + width / 2);
        leftRewardSymbols.Size(width, ColumnHeight).CentredAt(0.5f, 0.5f, -middle, 40);
        rightRewardSymbols.Size(width, ColumnHeight).CentredAt(0.5f, 0.5f, middle, 40);
    }
}
