using Quillory.Data;
using Quillory.Engine.Scenes;

namespace Quillory.VirtualBoard;

/// <summary>Where a token may go, and which way it takes.</summary>
/// <remarks>A walk never turns round on the spot, and a ring ends it: whoever has steps to spare may stop there.</remarks>
public sealed class VirtualBoardOperations(Log log)
{
    private const int LeftEntry = 6, RightEntry = 54, LastLeftSpace = 30;
    private const int NotOnBoard = -1;

    public List<BoardSpace>? PossibleSpaces(BoardSpace? defaultSpace, List<BoardSpace>? boardSpaces, int currentBoardSpaceIndex, int diceRollCount)
    {
        if (defaultSpace is null)
        {
            log.Warning("Using null default space");
            return null;
        }
        if (boardSpaces is not { Count: > 0 })
        {
            log.Warning("Using null or empty boardSpaces");
            return null;
        }
        var start = boardSpaces.ElementAtOrDefault(currentBoardSpaceIndex) ?? defaultSpace;
        var found = new List<BoardSpace>();
        // A space is found from the one behind it, so every walk has a step more. Leaving a ring is that step.
        if (start.IsRing)
            GetBoardPath(start.GetNextSpaces(null)[0], null, diceRollCount, found);
        else
            GetBoardPath(start, null, diceRollCount + 1, found);
        return found;
    }

    private static void GetBoardPath(BoardSpace space, BoardSpace? previous, int count, List<BoardSpace> found)
    {
        if (count != 0 && !space.IsRing)
        {
            foreach (var next in space.GetNextSpaces(previous))
                GetBoardPath(next, space, count - 1, found);
            return;
        }
        var landing = count == 0 ? previous : space;
        if (landing is not null && !found.Contains(landing))
            found.Add(landing);
    }

    /// <summary>The indices of the way, from the first step to the target. Empty when there is none.</summary>
    public List<int>? GetMovementPath(List<BoardSpace>? boardSpaces, int currentBoardSpaceIndex, int targetBoardSpaceIndex, int diceRollCount)
    {
        if (boardSpaces is not { Count: > 0 })
        {
            log.Warning("Board spaces list is empty!");
            return null;
        }
        if (targetBoardSpaceIndex < 0 || targetBoardSpaceIndex >= boardSpaces.Count)
        {
            log.Warning("Invalid target board space index!");
            return null;
        }
        var enters = currentBoardSpaceIndex == NotOnBoard;
        var start = currentBoardSpaceIndex;
        if (enters)
        {
            start = targetBoardSpaceIndex <= LastLeftSpace ? LeftEntry : RightEntry;
            diceRollCount--;
            log.Information($"Player starts at {start} due to dice roll.");
        }
        var path = new List<int>();
        FindBoardPath(boardSpaces.ElementAtOrDefault(start), null, boardSpaces[targetBoardSpaceIndex], [], path, diceRollCount);
        if (path.Count == 0)
            log.Warning($"No valid path found from {start} to {targetBoardSpaceIndex}");
        else if (!enters)
            path.RemoveAt(0);
        return path;
    }

    private static bool FindBoardPath(BoardSpace? space, BoardSpace? previous, BoardSpace target, List<int> working, List<int> path, int count)
    {
        if (count < 0 || space is null)
            return false;
        working.Add(space.Index);
        if (space == target && (target.IsRing || count == 0))
        {
            path.AddRange(working);
            return true;
        }
        foreach (var next in space.GetNextSpaces(previous))
            if (FindBoardPath(next, space, target, [.. working], path, count - 1))
                return true;
        return false;
    }

    public static List<BoardSpace> GetRingSpaces(List<BoardSpace> boardSpaces) => boardSpaces.FindAll(space => space.IsRing);
}
