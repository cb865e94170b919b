/*
 * Checks the shipped board layout by trying each roll from each space. PossibleSpaces says where a
 * roll may end and GetMovementPath how to get there, and both are held against the connections
 * between the spaces. Other tests look at the types of the spaces and at the way in and out of a
 * ring.
 */
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.VirtualBoard;

namespace Quillory.Tests.Play;

/// <summary>The shipped board, walked from everywhere with every number.</summary>
public sealed class BoardTests
{
    /// <summary>
    /// The file is read once for the class. Each test instance connects its own board from it.
    /// </summary>
    private static readonly BoardLayout Layout = Catalogues.Read<BoardLayout>(File.ReadAllText(Path.Join(Assets.FindFolder(), Catalogues.PathOf<BoardLayout>())));

    private readonly BoardData board = Layout.Connect();
    private readonly VirtualBoardOperations operations = new(new Log());

    private List<BoardSpace> From(int index, int roll) => operations.PossibleSpaces(board.DefaultSpace, board.BoardSpaces, index, roll)!;

    [Fact]
    public void Every_roll_leads_on_from_everywhere_however_many_rings_are_held()
    {
        // Index -1 means the default space, where a piece stands before it has entered the list of
        // spaces.
        for (var from = -1; from < board.BoardSpaces.Count; from++)
            for (var roll = 1; roll <= 6; roll++)
            {
                var spaces = From(from, roll);
                // At least one target must be neither a ring nor the starting space, so a side can
                // move even if no ring is open to it.
                Assert.Contains(spaces, space => !space.IsRing && space.Index != from);
                foreach (var space in spaces.Where(space => space.Index != from))
                    CheckPath(from, space, roll);
            }
    }

    private void CheckPath(int from, BoardSpace target, int roll)
    {
        var path = operations.GetMovementPath(board.BoardSpaces, from, target.Index, roll)!;
        Assert.Equal(target.Index, path[^1]);
        // An ordinary space takes exactly as many steps as were rolled. A ring stops the move
        // early: two steps away, it is reached by a 6 with a path of 2.
        Assert.True(target.IsRing ? path.Count <= roll : path.Count == roll, $"{from} to {target.Index} with {roll}: {string.Join(' ', path)}");
        var before = from < 0 ? board.DefaultSpace! : board.BoardSpaces[from];
        foreach (var step in path.Select(index => board.BoardSpaces[index]))
        {
            // Each step must be connected to the one before, beginning with the starting space, so
            // a path can't jump.
            Assert.Contains(step, before.Connections);
            before = step;
        }
    }

    [Fact]
    public void Every_space_stands_for_something()
    {
        var types = Layout.Spaces.ConvertAll(space => space.BoardType);
        Assert.All(types, type => Assert.True(SpaceTypes.ColourOf(type).A == 255 || type is VirtualBoardData.BoardType.RANDOM or VirtualBoardData.BoardType.DICE_ROLL));
        // Each ring occurs exactly once, since a duplicate would lengthen the list. Order sorts
        // what was found, so the expected names must stand in sorted order too.
        Assert.Equal(
            [Constants.RING_BLUE, Constants.RING_GREEN, Constants.RING_ORANGE, Constants.RING_PURPLE, Constants.RING_RED, Constants.RING_YELLOW],
            types.Select(SpaceTypes.RingOf).Where(ring => ring.Length > 0).Order());
        // No colour has an advantage.
        Assert.Single(types.Where(type => type <= VirtualBoardData.BoardType.COLOR_GREEN).CountBy(type => type).Select(count => count.Value).Distinct());
    }

    [Fact]
    public void A_ring_ends_a_longer_roll_and_a_one_goes_both_ways()
    {
        var ring = VirtualBoardOperations.GetRingSpaces(board.BoardSpaces)[0];
        var lane = Assert.Single(ring.Connections);
        // The ring is next to the lane, and yet a 6 may end on it.
        Assert.Contains(ring, From(lane.Index, 6));
        // Compared as sets, because the order in which targets are found doesn't matter.
        Assert.Equal(lane.Connections.ToHashSet(), From(lane.Index, 1).ToHashSet());
        Assert.Equal([lane], From(ring.Index, 1));
    }
}
