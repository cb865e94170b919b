/*
 * Keeps the board's drawing and the roads derived from it, and answers questions about moves.
 * ReadLayout loads the layout, the constructor connects its spaces once, and each query passes
 * them to VirtualBoardOperations. BoardController forwards the same queries to the model.
 */
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.VirtualBoard;

/// <summary>The board on the screen: the same on every device.</summary>
public sealed class BoardModel : SceneObject, IModel
{
    private readonly VirtualBoardOperations virtualBoardOperations;

    public BoardModel(BoardLayout layout)
    {
        (Layout, BoardData) = (layout, layout.Connect());
        virtualBoardOperations = new VirtualBoardOperations(Scene.Log);
    }

    /// <summary>Where it is drawn.</summary>
    public BoardLayout Layout { get; }

    /// <summary>
    /// A space's Index is its position in Layout.Spaces, so it also finds where the space is drawn.
    /// DefaultSpace has index -1, leads to the start spaces and is not in BoardSpaces.
    /// </summary>
    public BoardData BoardData { get; }

    public static BoardLayout ReadLayout(Assets assets) => Catalogues.Read<BoardLayout>(File.ReadAllText(
        assets.PathOf(Catalogues.PathOf<BoardLayout>()) ?? throw new FileNotFoundException("The board is missing.", Catalogues.PathOf<BoardLayout>())));

    /// <summary>
    /// Completes at once, since the constructor has done the work; onFailed is not called.
    /// </summary>
    public void Init(Action<IModel> onCompleted, Action<IModel, string> onFailed) => onCompleted(this);

    /// <summary>
    /// DefaultSpace goes along as well, unlike in GetMovementPath. The result can be null, which
    /// callers must handle.
    /// </summary>
    public List<BoardSpace>? PossibleSpaces(int currentBoardSpaceIndex, int diceRollCount) =>
        virtualBoardOperations.PossibleSpaces(BoardData.DefaultSpace, BoardData.BoardSpaces, currentBoardSpaceIndex, diceRollCount);

    public List<int>? GetMovementPath(int currentBoardSpaceIndex, int targetBoardSpace, int diceRollCount) =>
        virtualBoardOperations.GetMovementPath(BoardData.BoardSpaces, currentBoardSpaceIndex, targetBoardSpace, diceRollCount);

    public List<BoardSpace> GetRingSpaces() => VirtualBoardOperations.GetRingSpaces(BoardData.BoardSpaces);
}

/// <summary>The board as screens use it.</summary>
public sealed class BoardController(BoardModel model) : SceneObject
{
    public List<BoardSpace>? PossibleSpaces(int currentBoardSpaceIndex, int diceRollCount) => model.PossibleSpaces(currentBoardSpaceIndex, diceRollCount);
    public List<int>? GetMovementPath(int currentBoardSpaceIndex, int targetBoardSpace, int diceRollCount) => model.GetMovementPath(currentBoardSpaceIndex, targetBoardSpace, diceRollCount);
    public List<BoardSpace> GetRingSpaces() => model.GetRingSpaces();
}
