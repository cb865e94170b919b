/*
 * Writes the board type, board index, movement flag and controller view into the Player objects of
 * the game, then saves. Board settings go to the current side, the controller view to the side
 * with the given id. Without a current side, SelectBoardType and VirtualBoardIndex change nothing
 * but still save.
 */
using Quillory.Data;

namespace Quillory.Play;

/// <summary>How the sides play: on which board, where their tokens stand, who answers on a pad.</summary>
internal sealed class BoardChoice(CurrentGame game, Action save)
{
    private Player? Current => game.Data?.CurrentPlayer;

    public void SelectBoardType(Board.Type board)
    {
        Current?.BoardType = board;
        save();
    }

    public void VirtualBoardIndex(int index)
    {
        Current?.BoardIndex = index;
        save();
    }

    public void SetBoardPlayerMovement(bool value)
    {
        // A side on a physical board never gets the flag, and nothing is saved for it.
        if (Current is null or { BoardType: Board.Type.Physical })
            return;
        Current.IsMomentActiveOnBoard = value;
        save();
    }

    public bool IsBoardAssign() => Current is { BoardType: not Board.Type.None };
    public Board.Type GetPlayerSelectBoardType() => Current?.BoardType ?? Board.Type.None;

    public void SetControllerView(bool isSelected, int playerId)
    {
        if (game.Side(playerId) is not { } side)
            return;
        side.IsControllerViewSelected = isSelected;
        save();
    }

    public bool IsControllerViewSelected(int id) => game.Side(id)?.IsControllerViewSelected ?? false;
}
