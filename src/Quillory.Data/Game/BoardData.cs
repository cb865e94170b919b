namespace Quillory.Data;

/// <summary>The spaces of one virtual board; the space at place i has the index i.</summary>
public sealed class BoardData
{
    /// <summary>Where the tokens stand before they enter the board.</summary>
    public BoardSpace? DefaultSpace;
    public List<BoardSpace> BoardSpaces = [];
}

public sealed class BoardSpace
{
    public int Index;
    /// <summary>The neighbours. Their order decides which of several ways a token takes.</summary>
    public List<BoardSpace> Connections = [];
    public bool IsRing;

    /// <summary>The neighbours without the space that a walk has just left.</summary>
    public List<BoardSpace> GetNextSpaces(BoardSpace? current) => [.. Connections.Where(space => !ReferenceEquals(space, current))];
}

public static class VirtualBoardData
{
    /// <summary>What a space or a button of the board stands for.</summary>
    public enum BoardType
    {
        COLOR_YELLOW,
        COLOR_ORANGE,
        COLOR_RED,
        COLOR_PURPLE,
        COLOR_BLUE,
        COLOR_GREEN,
        COLOR_GREY,
        COLOR_LIGHT_GREY,
        RING,
        RANDOM,
        DICE_ROLL,
        RING_COLOR_YELLOW,
        RING_COLOR_ORANGE,
        RING_COLOR_RED,
        RING_COLOR_PURPLE,
        RING_COLOR_BLUE,
        RING_COLOR_GREEN,
    }
}
