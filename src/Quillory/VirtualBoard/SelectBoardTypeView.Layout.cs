/*
 * Builds the screen on which a side picks one of two board cards and confirms it. Layout creates
 * the cards and the button, so their fields hold null until it has run; Arrange then sizes both
 * cards alike.
 */
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.VirtualBoard;

public sealed partial class SelectBoardTypeView
{
    private UIBoardTypeButton physicalBoard = null!, virtualBoard = null!;
    private PushButton confirmButton = null!;

    protected override Node Backdrop() => new Box { Colour = Palette.Midnight.WithAlpha(0xF0), CatchesTaps = true }.Fill(-4, -4, -4, -4);

    protected override Node Layout() => new Column(56,
        new Label(Fonts.Title, "Board.Title") { MaxLines = 1, MinSize = 52, MaxSize = Fonts.Title.Size }.High(130),
        new Row(70,
            physicalBoard = new UIBoardTypeButton("Board.Printed", "Board.PrintedWhy", new BoardDrawing(isOnScreen: false)).Size(820, 860),
            virtualBoard = new UIBoardTypeButton("Board.Virtual", "Board.VirtualWhy", new BoardDrawing(isOnScreen: true)).Size(820, 860))
            { Stretches = false }.High(860),
        new Row(0, confirmButton = new PushButton("Board.Confirm", ButtonConfirmTapped).Size(640, 168)) { Stretches = false }.High(168)) { Padding = new(60, 50) };

    protected override void Arrange()
    {
        // A card takes 38 percent of the width, held between 820 and 1150: a width of 2400 gives
        // 912, one of 2000 would give 760 and so gets 820.
        var width = Math.Clamp(Width * 0.38f, 820, 1150);
        physicalBoard.PreferredWidth = virtualBoard.PreferredWidth = width;
    }
}
