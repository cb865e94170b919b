/*
 * Shows points beside a star on a dark plate that is as wide as the number needs. SetPoints
 * changes the number quietly, while UpdatePoints also makes it pulse.
 */
using System.Globalization;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Shell;

namespace Quillory.Questions;

/// <summary>The current side's points, in a points game.</summary>
public sealed class UIPointsTab : Node
{
    private readonly Text pointsLabel;
    private Tween? pulse;

    public UIPointsTab()
    {
        Add(new Box { Colour = Palette.Midnight.WithAlpha(150), Radius = 60 });
        Add(new Row(14,
            new Image(Scene.Get<PictureLibrary>().Icon("star")) { Tint = Palette.Soft }.Size(48, 48),
            pointsLabel = new Text(Fonts.Label) { Wraps = false })
        { Padding = new(26, 0, 32, 0) });
        PreferredHeight = 80;
    }

    /// <summary>
    /// The 120 is all that stands beside the number: padding of 26 and 32, the star's 48 and the
    /// gap of 14.
    /// </summary>
    protected override System.Numerics.Vector2 MeasureContent(float maxWidth) => new(pointsLabel.Preferred(maxWidth).X + 120, 80);

    public void SetVisibility(bool isVisible) => IsShown = isVisible;

    public void SetPoints(int points)
    {
        pointsLabel.Value = points.ToString(CultureInfo.InvariantCulture);
        // More digits need a wider plate, so it has to be measured again.
        SizeChanged();
    }

    public void UpdatePoints(int points)
    {
        SetPoints(points);
        pulse?.Kill();
        // A pulse that was cut short leaves the number enlarged, and the next would swing back to
        // that size.
        pointsLabel.Scale = System.Numerics.Vector2.One;
        // Up to 1.15 and back again, 0.4 seconds in all.
        pulse = pointsLabel.ScaleTo(1.15f, 0.2f).Loop(2, LoopType.Yoyo);
    }
}
