/*
 * Shows how many categories are picked as a row of numbered places. UpdateBar compares the new
 * count with the one it remembers and gives each cell its state; the cell turns that into colours
 * and, for a fresh pick, a short pop.
 */
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Shell;

namespace Quillory.Questions;

/// <summary>Six places that fill as categories are picked.</summary>
public sealed class UICategoriesSelectionBar : Node
{
    /// <summary>
    /// Six cells of 108 and five gaps of 20 make 748. The cells are counted by CategoriesOfAGame,
    /// so a change there needs a change here.
    /// </summary>
    public const float Length = 6 * 108 + 5 * 20;
    /// <summary>
    /// The count of the last update, which tells a pick from a removal.
    /// </summary>
    private int count;

    public UICategoriesSelectionBar()
    {
        CategorySelectionCells = [.. Enumerable.Range(1, CategoriesModel.CategoriesOfAGame).Select(index => new UICategorySelectionCell(index).Size(108, 108))];
        Add(new Row(20, [.. CategorySelectionCells]));
        this.Size(Length, 108);
    }

    public List<UICategorySelectionCell> CategorySelectionCells { get; }

    /// <summary>
    /// From 2 to 3, cells 1 and 2 are picked, cell 3 pops and the rest are empty. From 4 to 3, cell
    /// 3 gets the white border without a pop. With an unchanged count no cell is marked as last.
    /// </summary>
    public void UpdateBar(int categoriesCount)
    {
        foreach (var cell in CategorySelectionCells)
        {
            if (categoriesCount < cell.Index)
                cell.SetAsUnpicked();
            else if (categoriesCount == cell.Index && count < categoriesCount)
                cell.SetAsJustPicked();
            else if (categoriesCount == cell.Index && count > categoriesCount)
                cell.SetAsLastPicked();
            else
                cell.SetAsPicked();
        }
        count = categoriesCount;
    }
}

/// <summary>One place: empty, filled, or the one that was filled last.</summary>
public sealed class UICategorySelectionCell : Node
{
    private readonly Box icon;
    private readonly Text label;
    private Tween? animation;

    public UICategorySelectionCell(int index)
    {
        Index = index;
        icon = Add(new Box { Radius = 54, Border = 6 });
        label = Add(new Text(Fonts.Button, index.ToString(System.Globalization.CultureInfo.InvariantCulture)));
        SetAsUnpicked();
    }

    /// <summary>The number of picks with which this place is filled.</summary>
    public int Index { get; }

    public bool IsPicked { get; private set; }
    public bool IsPopping => animation is { IsPlaying: true };

    public void SetAsUnpicked() => Show(false, false);
    public void SetAsPicked() => Show(true, false);
    public void SetAsLastPicked() => Show(true, true);

    public void SetAsJustPicked()
    {
        Show(true, true);
        // Starts after Show, which kills the running animation. Two yoyo loops go up to 1.3 and
        // back to 1.
        animation = ScaleTo(1.3f, 0.1f).Loop(2, LoopType.Yoyo);
    }

    private void Show(bool isPicked, bool isLast)
    {
        // A pop cut short leaves the cell enlarged, so the tween is killed first and the scale
        // reset after it.
        animation?.Kill();
        Scale = System.Numerics.Vector2.One;
        IsPicked = isPicked;
        icon.Colour = isPicked ? Palette.AccentLight : Palette.Midnight.WithAlpha(130);
        icon.ColourBelow = isPicked ? Palette.Accent : null;
        icon.BorderColour = isLast ? Palette.White : isPicked ? Palette.AccentLight : Palette.CardEdge;
        label.Colour = isPicked ? Palette.White : Palette.Soft.WithAlpha(150);
    }
}
