/*
 * Writes the board settings of the side whose turn it is, and the controller view of a side found
 * by id, then calls the given save. Changes to the current side go through ChangeCurrentSide,
 * which also reaches its separate entry in the list of sides; the getters read that entry.
 * Listeners hear of a new board type only after it is saved.
 */
using Quillory.Data;

namespace Quillory.Play;

/// <summary>How the sides play: on which board, where their tokens stand, who answers on a pad.</summary>
internal sealed class BoardChoice(CurrentGame game, Action save)
{
    public event Action<Board.Type>? OnSetBoardType;

    private Player? Entry => game.Data?.CurrentPlayer is { } current ? game.Side(current.UserId) : null;

    public void SelectBoardType(Board.Type board)
    {
        game.ChangeCurrentSide(player => player.BoardType = board);
        save();
        OnSetBoardType?.Invoke(board);
    }

    public void VirtualBoardIndex(int index)
    {
        game.ChangeCurrentSide(player => player.BoardIndex = index);
        save();
    }

    public void SetBoardPlayerMovement(bool value)
    {
        // A side that has no board type yet, None, still gets through; a physical board changes
        // and saves nothing.
        if (game.Data?.CurrentPlayer is null or { BoardType: Board.Type.Physical })
            return;
        game.ChangeCurrentSide(player => player.IsMomentActiveOnBoard = value);
        save();
    }

    public bool IsBoardAssign() => Entry is { BoardType: not Board.Type.None };
    public Board.Type GetPlayerSelectBoardType() => Entry?.BoardType ?? Board.Type.None;

    public void SetControllerView(bool isSelected, int playerId)
    {
        if (game.Side(playerId) is not { } side)
            return;
        side.IsControllerViewSelected = isSelected;
        save();
    }

    public bool IsControllerViewSelected(int id) => game.Side(id)?.IsControllerViewSelected ?? false;
}
