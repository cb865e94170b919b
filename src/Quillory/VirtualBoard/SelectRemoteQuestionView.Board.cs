/*
 * Keeps the spaces and tokens on the board in step with the game's data. A roll leads through
 * GetPossibleMoves to Offer, which lights the spaces, fades the other tokens and zooms in. A
 * chosen space leads through WayTo and GetPath to MovePlayerOnBoard, while ShowCurrentSpace lights
 * the goal. The pinch handlers read diceRolled, lastAvailableCells and isPlayerMoving, so these
 * must be right whenever the board can be touched.
 */
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;

namespace Quillory.VirtualBoard;

public sealed partial class SelectRemoteQuestionView
{
    private const float OthersAlpha = 0.35f, DimmedBoard = 0.5f;

    /// <summary>Those of the last roll.</summary>
    private List<Node>? lastAvailableCells;
    private bool isPlayerMoving;
    private Tween? highlight;

    private List<UISelectVirtualBoardCategoryButton> VirtualBoardCategoryButtons => board.VirtualBoardCategoryButtons;
    private IEnumerable<UIUserBoard> Tokens => board.Players.Cells.Cast<UIUserBoard>();
    private UIUserBoard? UserBoard => GetCurrentPlayer(CurrentPlayer);

    /// <summary>
    /// Null for a side whose token is on no space: an index of -1, like one past the end, gives the
    /// default instead of throwing.
    /// </summary>
    private UISelectVirtualBoardCategoryButton? SpaceOf(Player player) => VirtualBoardCategoryButtons.ElementAtOrDefault(player.BoardIndex);

    private void UpdateCategories()
    {
        foreach (var (button, category) in CategoryButtons.Zip(GameData.Categories))
            button.Init(category);
        RingButton.Init(Upper(Text("Board.Ring")));
        RandomButton.Init(Upper(Text("RANDOMS")), dances: true);
        RollAgainKey.Init(Upper(Text("Board.RollAgain")));
        FitNames();
        for (var i = 0; i < VirtualBoardCategoryButtons.Count; i++)
        {
            var space = VirtualBoardCategoryButtons[i];
            // Categories are matched to spaces by colour. A space with the default colour matches
            // none and is set up with null.
            space.Init(i, GameData.Categories.Find(category => category.CategoryColor == space.color && space.color != default));
        }
    }

    // Tokens

    private void PopulatePlayers()
    {
        // Ids are compared in order, so a mere change of order also rebuilds the tokens. With the
        // same sides in the same order the tokens stay as they are.
        if (!Tokens.Select(token => token.GetPlayer().UserId).SequenceEqual(GameData.Players.Select(player => player.UserId)))
            board.Players.Populate(GameData.Players);
    }

    private UIUserBoard? GetCurrentPlayer(Player player) => Tokens.FirstOrDefault(token => token.GetPlayer().UserId == player.UserId);

    private void UpdatePlayers()
    {
        var place = 0;
        foreach (var token in Tokens)
        {
            // The count goes up for tokens on a space too, so a token's start place depends only
            // on its position in the list. It wraps round: with six places, the seventh token
            // would share the first.
            var start = BoardWindow.StartPlaces[place++ % BoardWindow.StartPlaces.Length];
            var player = GameData.Players.Find(side => side.UserId == token.GetPlayer().UserId);
            if (player is not null && SpaceOf(player) is { } space)
                token.SetUserOnBoard(space.geniusRoot, player.BoardIndex);
            else
                token.SetUserOnBoard(start);
        }
    }

    private void ResetPlayers()
    {
        // The room events that lead here are hooked up in SetUp, so they can come before Layout
        // has made the board.
        if (board is null)
            return;
        ResetSpaces();
        board.Players.Clear();
        lastAvailableCells = null;
        board.ResetBoard();
    }

    private void ResetSpaces()
    {
        // A killed highlight doesn't reach its last step, which would have given the board its
        // full opacity back, so the next line does that.
        highlight?.Kill();
        ResetBoardColor();
        foreach (var space in VirtualBoardCategoryButtons)
            space.Reset();
    }

    private void ResetBoardColor() => board.BoardImage.Alpha = 1;

    // What can be chosen

    private void GetPossibleMoves()
    {
        ResetSpaces();
        var result = DiceController.Result;
        // Zero stands for no roll: the old offer is cleared and no new one is made.
        if (result == 0)
            return;
        diceRolled = true;
        lastAvailableCells = Offer(BoardController.PossibleSpaces(CurrentPlayer.BoardIndex, result) ?? []);
        // A side whose token is not on the board yet gets larger tap areas on the offered spaces:
        // 2 for a roll of two, 3 for another roll, such as five.
        if (CurrentPlayer.BoardIndex != -1)
            return;
        foreach (var space in lastAvailableCells)
            ((UISelectVirtualBoardCategoryButton)space).EnableLargerTapArea(result == 2 ? 2 : 3);
    }

    /// <summary>Any ring that the side still needs.</summary>
    private void GoToRingQuestion()
    {
        ShowDice(DiceController.Result, false);
        Message.Value = Text("Board.TapSpace");
        diceRolled = true;
        ResetSpaces();
        Offer(BoardController.GetRingSpaces());
    }

    private List<Node> Offer(List<BoardSpace> possibleMoves)
    {
        var spaces = FilterCollectedRings(possibleMoves);
        // Worked out over the whole offer before the loop, because each button is told whether a
        // ring is among the choices, not just whether it is one itself.
        var isRingActive = spaces.Exists(space => space.IsRing);
        var cells = new List<Node>();
        foreach (var space in spaces)
        {
            var button = VirtualBoardCategoryButtons[space.Index];
            button.SetState(true, true, isRingActive);
            cells.Add(button);
        }
        foreach (var token in Tokens)
            token.SetCharacterAlpha(token == UserBoard ? 1 : OthersAlpha);
        UserBoard?.SetCharacterSize(DiceController.Result);
        board.ZoomBoard(cells);
        // With nothing to tap, for instance when the only spaces in reach are rings already
        // collected, the back button is the way on.
        BackButton.IsShown = cells.Count == 0;
        return cells;
    }

    /// <summary>
    /// Spaces that aren't rings pass untouched. A ring drops out when the side has already
    /// collected one of the same colour.
    /// </summary>
    private List<BoardSpace> FilterCollectedRings(List<BoardSpace> possibleMoves) => possibleMoves.FindAll(space =>
        !space.IsRing || !CurrentPlayer.CollectedRings.Exists(ring => ring.Color == VirtualBoardCategoryButtons[space.Index].ringColor));

    private void OnPinchIn()
    {
        if (diceRolled && !board.isBoardZoomedIn && !isPlayerMoving)
            board.ZoomBoard(lastAvailableCells);
    }

    private void OnPinchOut()
    {
        if (board.isBoardZoomedIn && !isPlayerMoving)
            board.ResetBoardState();
    }

    // The way there

    private List<TokenPlace> GetPath(IEnumerable<int> indexes) => [.. indexes.Select(index => VirtualBoardCategoryButtons[index].geniusRoot)];

    /// <summary>
    /// Empty when the token is already there or the side has no token. A ring bonus or a missing
    /// roll gives one jump: from 4 to 9 with a result of 0 the way is just 9.
    /// </summary>
    private IEnumerable<int> WayTo(int index)
    {
        var from = UserBoard?.CurrentIndexPosition ?? index;
        if (from == index)
            return [];
        if (GameData.GoToRingBonus || DiceController.Result == 0)
            return [index];
        // A device that has missed a move still brings the token to where it is.
        return BoardController.GetMovementPath(from, index, DiceController.Result) is { Count: > 0 } path ? path : [index];
    }

    private void MovePlayerOnBoard(float delay, List<TokenPlace> rects, int index)
    {
        // Set before the delay, not when the token starts, so that pinches are ignored for the
        // whole time. The token may be destroyed while waiting; no callback would come then, so
        // the flag is cleared directly.
        isPlayerMoving = true;
        var token = UserBoard;
        After(delay, () =>
        {
            if (token is { IsDestroyed: false })
                token.MoveUserOnBoard(rects, index, () => isPlayerMoving = false);
            else
                isPlayerMoving = false;
        });
    }

    /// <param name="delay">Seconds.</param>
    private void ShowCurrentSpace(int index, int delay)
    {
        // An earlier highlight must go first, or its end would undim the board in the middle of
        // this one.
        highlight?.Kill();
        var space = VirtualBoardCategoryButtons[index];
        board.BoardImage.Alpha = DimmedBoard;
        space.SetState(false, true, false);
        highlight = Sequence().Wait(delay).Call(() =>
        {
            space.SetState(false, false, false);
            ResetBoardColor();
        });
    }
}
