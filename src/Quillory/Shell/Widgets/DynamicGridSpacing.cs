using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;

namespace Quillory.Shell;

/// <summary>Spreads the columns of a grid over the width, with fewer of them where they would crowd.</summary>
public sealed class DynamicGridSpacing(Grid grid, Node mainParent, int defaultColumnCount = 6, float minSpacing = 55)
{
    public Routine FixLayout() => grid.Run(Fix());

    private IEnumerable<Wait> Fix()
    {
        grid.Gap = grid.Gap with { X = 0 };
        yield return Wait.EndOfFrame;
        if (defaultColumnCount < 1 || grid.Cell is not { } cell)
            yield break;
        (grid.Columns, var spacing) = Fit(mainParent.Width - grid.Padding.Horizontal, cell.X, defaultColumnCount, minSpacing);
        grid.Gap = grid.Gap with { X = spacing };
        yield return Wait.EndOfFrame;
        mainParent.LayoutNow();
    }

    /// <summary>The most columns whose gaps are wide enough; a single one has none.</summary>
    public static (int Columns, float Spacing) Fit(float width, float cell, int most, float minSpacing)
    {
        for (var columns = most; columns > 1; columns--)
            if ((width - cell * columns) / (columns - 1) is var spacing && spacing >= minSpacing)
                return (columns, spacing);
        return (1, 0);
    }
}
