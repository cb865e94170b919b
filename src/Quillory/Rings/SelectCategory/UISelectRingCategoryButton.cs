using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Play;
using Quillory.Questions;
using Quillory.Shell;

namespace Quillory.Rings;

/// <summary>One category to choose, and the ring that a side can win with it.</summary>
public sealed class UISelectRingCategoryButton : UISelectCategoryButton
{
    private const float Taken = 0.35f, Rim = 10;

    private readonly Box ground;

    /// <param name="colour">The ring's name.</param>
    public UISelectRingCategoryButton(string colour)
    {
        Color = colour;
        // The ring has its category's colour: it needs a ground of its own.
        Picture.Add(ground = new Box { Colour = default, BorderColour = Palette.Midnight, TakesTaps = false });
        ground.Add(Ring = new UIRing());
        Ring.SetActive(UIRings.GetColorFromString(colour));
        OnCategorySelected += category => OnRingCategorySelected?.Invoke(category, Color);
    }

    public string Color { get; }
    public UIRing Ring { get; }

    /// <summary>Gets the category and the ring's colour.</summary>
    public event Action<CategoryData, string>? OnRingCategorySelected;

    /// <summary>In the picture's corner, which stays to be seen.</summary>
    protected override void OnResized()
    {
        base.OnResized();
        if (Picture.PreferredWidth is not { } width || ground is null)
            return;
        var size = width * 0.5f;
        ground.Size(size, size).At(1, 0, -8, 8);
        (ground.Radius, ground.Border) = (size / 2, size * 0.22f + Rim);
        Ring.Fill(Rim, Rim, Rim, Rim);
    }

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
