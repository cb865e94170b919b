using System.Globalization;
using System.Numerics;
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Setup;

/// <summary>How many rings a side needs for the final round: one stop for each of the configuration's numbers.</summary>
public sealed class UIGameDurationSlider : StopSlider
{
    private int[] options = [];

    /// <summary>With the place of the number in the configuration.</summary>
    public event Action<int>? OnValueChanged;

    public void Init(StandardGameConfig standardGameConfig)
    {
        if (options.SequenceEqual(standardGameConfig.RingOptions))
            return;
        options = [.. standardGameConfig.RingOptions];
        MakeStops([.. options.Select(count => new UIGameDurationSliderValue(count))]);
    }

    public void UpdateSlider(int index) => MoveTo(index);

    protected override void Report(int position) => OnValueChanged?.Invoke(position);
}

/// <summary>As many rings as are to be won, and their number.</summary>
public sealed class UIGameDurationSliderValue : Node
{
    private const float Ring = 54, Gap = 6;

    private static readonly SKColor[] Colours =
        [.. new[] { Constants.RING_COLOR_GREEN, Constants.RING_COLOR_BLUE, Constants.RING_COLOR_YELLOW, Constants.RING_COLOR_ORANGE, Constants.RING_COLOR_PURPLE, Constants.RING_COLOR_RED }
            .Select(colour => new SKColor(colour.R, colour.G, colour.B))];

    public UIGameDurationSliderValue(int count)
    {
        this.Size(230, 420);
        var icons = Colours.Take(count).Select(colour => new Box { Colour = default, Radius = Ring / 2, Border = 14, BorderColour = colour }).ToArray();
        // Up to three in a row: six must not be wider than their stop.
        var columns = count == 4 ? 2 : Math.Clamp(count, 1, 3);
        var height = (count + columns - 1) / columns * (Ring + Gap);
        Add(new Grid(columns, icons) { Cell = new Vector2(Ring), Gap = new(Gap), Align = Align.Centre }.Size(230, height).CentredAt(0.5f, 0.5f, 0, 64 + height / 2));
        Add(new Text(Fonts.PaperHead, count.ToString(CultureInfo.CurrentCulture)).Size(200, 100).CentredAt(0.5f, 0.5f, 0, -110));
    }
}
