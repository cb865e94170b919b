using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Bonuses;

/// <summary>A reel of rewards, one above the other. Whoever spins it moves its <see cref="content"/> down.</summary>
public class UIRewardsCarousel : Node
{
    /// <summary>From one cell to the next.</summary>
    public const float CellDistance = 214;

    private const float Gap = 14;

    private EachFrame? clicking;
    private float nextSoundYPos;

    /// <param name="cells">Each makes a cell, and its copies.</param>
    public UIRewardsCarousel(params IReadOnlyList<Func<Node>> cells)
    {
        (Cells, Clips, ClipRadius) = (cells, true, 36);
        this.With(new Box { Colour = Palette.AccentDeep }, content = new Node(), new DrumShade());
    }

    /// <summary>At 0 the lowest cells stand in the window.</summary>
    public Node content { get; }

    /// <summary>From top to bottom, without their copies.</summary>
    public IReadOnlyList<Node> SourceCells { get; private set; } = [];

    /// <summary>Each cell that passes clicks.</summary>
    public bool IsSpinning
    {
        get;
        set
        {
            field = value;
            clicking?.Stop();
            clicking = value ? Life.EachFrame(Click) : null;
        }
    }

    protected IReadOnlyList<Func<Node>> Cells { get; set; }

    /// <param name="spinCount">How often all cells come again above.</param>
    public void Init(int spinCount)
    {
        content.DestroyChildren();
        for (var round = 0; round <= spinCount; round++)
            foreach (var cell in Cells.Reverse())
                content.Add(cell().High(CellDistance - Gap).Across(0, Gap, Gap, content.Children.Count * CellDistance + Gap / 2));
        SourceCells = [.. content.Children.Take(Cells.Count).Reverse()];
        content.Y = nextSoundYPos = 0;
    }

    public Node GetRewardedItem(int index) => SourceCells[index];

    private void Click(float seconds)
    {
        if (content.Y > nextSoundYPos)
            return;
        nextSoundYPos -= CellDistance;
        Scene.Get<AudioController>().PlaySound(Constants.SFX_WHEEL_CLICK);
    }
}

/// <summary>The same, of the wheel's options.</summary>
public sealed class UISpinWheelRewardCarousel : UIRewardsCarousel
{
    public void Init(int spinCount, IReadOnlyList<string> spinWheelOptions)
    {
        Cells = [.. spinWheelOptions.Select<string, Func<Node>>((option, place) => () =>
        {
            var cell = new UISpinWheelCarouselCell();
            cell.Init(option);
            cell.SetData(UISpinWheel.PieceColorCodes[place % UISpinWheel.PieceColorCodes.Length]);
            return cell;
        })];
        Init(spinCount);
    }
}
