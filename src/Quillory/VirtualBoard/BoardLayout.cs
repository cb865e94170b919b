using Quillory.Data;

namespace Quillory.VirtualBoard;

/// <summary>The drawn board as it ships: where its spaces lie, what they stand for, and which roads join them.</summary>
public sealed class BoardLayout
{
    /// <summary>The spaces on which a token enters the board.</summary>
    public List<int> Start = [];
    public List<Space> Spaces = [];

    public sealed class Space
    {
        /// <summary>From the board's middle, y up.</summary>
        public int X, Y;

        /// <summary>The name of a <see cref="VirtualBoardData.BoardType"/>.</summary>
        public string Type = "";
        public List<int> Next = [];

        public VirtualBoardData.BoardType BoardType => Enum.Parse<VirtualBoardData.BoardType>(Type);
    }

    /// <summary>The roads without the drawing.</summary>
    public BoardData Connect()
    {
        var spaces = Spaces.Select((space, index) => new BoardSpace { Index = index, IsRing = SpaceTypes.IsRing(space.BoardType) }).ToList();
        foreach (var (space, layout) in spaces.Zip(Spaces))
            space.Connections = [.. layout.Next.Select(next => spaces[next])];
        return new BoardData { BoardSpaces = spaces, DefaultSpace = new BoardSpace { Index = -1, Connections = [.. Start.Select(next => spaces[next])] } };
    }
}

/// <summary>What follows from the type of a space.</summary>
public static class SpaceTypes
{
    public static bool IsRing(VirtualBoardData.BoardType type) =>
        type is >= VirtualBoardData.BoardType.RING_COLOR_YELLOW and <= VirtualBoardData.BoardType.RING_COLOR_GREEN;

    /// <summary>The colour that binds the space to a category; transparent where there is none.</summary>
    public static Rgba ColourOf(VirtualBoardData.BoardType type) => type switch
    {
        VirtualBoardData.BoardType.COLOR_YELLOW or VirtualBoardData.BoardType.RING_COLOR_YELLOW => Constants.COLOR_YELLOW,
        VirtualBoardData.BoardType.COLOR_ORANGE or VirtualBoardData.BoardType.RING_COLOR_ORANGE => Constants.COLOR_ORANGE,
        VirtualBoardData.BoardType.COLOR_RED or VirtualBoardData.BoardType.RING_COLOR_RED => Constants.COLOR_RED,
        VirtualBoardData.BoardType.COLOR_PURPLE or VirtualBoardData.BoardType.RING_COLOR_PURPLE => Constants.COLOR_PURPLE,
        VirtualBoardData.BoardType.COLOR_BLUE or VirtualBoardData.BoardType.RING_COLOR_BLUE => Constants.COLOR_BLUE,
        VirtualBoardData.BoardType.COLOR_GREEN or VirtualBoardData.BoardType.RING_COLOR_GREEN => Constants.COLOR_GREEN,
        _ => default,
    };

    /// <summary>As the sides' collected rings are called; empty on any other space.</summary>
    public static string RingOf(VirtualBoardData.BoardType type) => type switch
    {
        VirtualBoardData.BoardType.RING_COLOR_YELLOW => Constants.RING_YELLOW,
        VirtualBoardData.BoardType.RING_COLOR_ORANGE => Constants.RING_ORANGE,
        VirtualBoardData.BoardType.RING_COLOR_RED => Constants.RING_RED,
        VirtualBoardData.BoardType.RING_COLOR_PURPLE => Constants.RING_PURPLE,
        VirtualBoardData.BoardType.RING_COLOR_BLUE => Constants.RING_BLUE,
        VirtualBoardData.BoardType.RING_COLOR_GREEN => Constants.RING_GREEN,
        _ => "",
    };
}
