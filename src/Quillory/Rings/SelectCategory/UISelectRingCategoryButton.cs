using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Play;
using Quillory.Questions;
using Quillory.Shell.Look;

namespace Quillory.Rings;

/// <summary>One category to choose, and the ring that a side can win with it.</summary>
public sealed class UISelectRingCategoryButton : UISelectCategoryButton
{
    private const float Plate = 150, Taken = 0.35f;

    /// <param name="colour">The ring's name.</param>
    public UISelectRingCategoryButton(string colour)
    {
        Color = colour;
        // The ring has its category's colour: it needs a ground of its own.
        Add(new Box { Colour = Palette.Midnight, Radius = Plate / 2, TakesTaps = false }.Size(Plate, Plate).At(1, 0, 12, -16).With(
            Ring = new UIRing { TakesTaps = false }.Size(112, 112).CentredAt(0.5f, 0.5f)));
        Ring.SetActive(UIRings.GetColorFromString(colour));
        OnCategorySelected += category => OnRingCategorySelected?.Invoke(category, Color);
    }

    public string Color { get; }
    public UIRing Ring { get; }

    /// <summary>Gets the category and the ring's colour.</summary>
    public event Action<CategoryData, string>? OnRingCategorySelected;

    public override void Init(CategoryData category)
    {
        base.Init(category);
        SetInteractivity();
    }

    /// <summary>A ring can be won once.</summary>
    public void SetInteractivity()
    {
        var isTaken = Scene.Get<GameModel>().GameData?.CurrentPlayer?.CollectedRings.Exists(ring => ring.Color == Color) == true;
        (Alpha, TakesTaps) = (isTaken ? Taken : 1, !isTaken);
    }
}
