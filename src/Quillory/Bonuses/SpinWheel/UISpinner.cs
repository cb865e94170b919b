using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Bonuses;

/// <summary>The wheel in small, for a preview: it tells only where one wins. Its first slice begins at the top.</summary>
public sealed class UISpinner : Node
{
    private int count = 8;

    /// <param name="diameter">Of the slices.</param>
    public UISpinner(float diameter) => this.Size(diameter, diameter);

    /// <summary>Degrees.</summary>
    public float SliceAngle => count > 0 ? 360f / count : 0;

    public void Init(IReadOnlyList<string> spinWheelOptions)
    {
        DestroyChildren();
        count = spinWheelOptions.Count;
        var colours = UISpinWheel.PieceColorCodes;
        // Those of the big wheel run the other way round, from the right.
        Add(new UISpinWheel.Slices([.. Enumerable.Range(1, count).Select(place => colours[(count - place) % colours.Length].Slice)]) { IsFlattened = true, Rotation = 90 + SliceAngle / 2 });
        var radius = Width / 2;
        var (middle, wide) = (radius * 0.7f, radius * 1.1f * MathF.Tan(MathF.Min(SliceAngle, 60) * MathF.PI / 360));
        for (var place = 0; place < count; place++)
        {
            var isLost = Scene.Get<RewardsCatalog>().GetReward(spinWheelOptions[place]) is Rewards.Types.YouLose;
            Add(new Node(new Text(Fonts.Button with { Colour = colours[place % colours.Length].Ink }, isLost ? "LOSS!" : "WIN!") { MaxSize = 110, MinSize = 16, MaxLines = 1, IsPlain = true }
                .Size(wide, radius * 0.3f).CentredAt(0.5f, 0.5f, 0, middle)) { Rotation = -(place + 0.5f) * SliceAngle });
        }
        Add(new UISpinWheel.HubCap().Size(radius * 0.4f, radius * 0.4f));
    }
}
