/*
 * Draws a picture fitted into the node's rectangle, whole or only in part. OnDraw first asks
 * Placed where the picture goes, then, for a fill amount between 0 and 1, clips to a strip from
 * Part or a pie slice from Sector before drawing it at full size, so a partial picture is cut and
 * not squeezed. The picture's own size is also the node's measured size, which is why a new
 * picture asks for layout as well as repainting.
 */
using System.Numerics;
using Quillory.Engine.Drawing;
using SkiaSharp;

namespace Quillory.Engine.Nodes;

public enum Fit { Inside, Cover, Stretch }
public enum FillFrom { Left, Right, Top, Bottom, ClockwiseFromTop }

/// <summary>Shows a picture.</summary>
public class Image : Node
{
    private IDrawable? picture;
    private SKColor? tint;
    private float fillAmount = 1;
    private Fit fit;
    /// <summary>
    /// The slice is kept between draws, since OnDraw must not allocate; sectorOf holds the
    /// rectangle and amount it was built for.
    /// </summary>
    private SKPath? sector;
    private (SKRect, float) sectorOf;

    public Image() { }
    public Image(IDrawable? picture) => this.picture = picture;

    public IDrawable? Picture
    {
        get => picture;
        set
        {
            if (picture == value)
                return;
            picture = value;
            Changed();
            SizeChanged();
        }
    }

    /// <summary>Takes the place of the picture's own colours: for icons.</summary>
    public SKColor? Tint { get => tint; set { tint = value; Changed(); } }

    public Fit Fit { get => fit; set { fit = value; Changed(); } }
    public FillFrom FillFrom { get; set; } = FillFrom.Left;

    /// <summary>The part (0..1) that is shown, from the side that <see cref="FillFrom"/> names.</summary>
    public float FillAmount { get => fillAmount; set { if (fillAmount != value) { fillAmount = value; Changed(); } } }

    /// <summary>Rounded corners of the shown picture.</summary>
    public float Radius { get => ClipRadius; set => (Clips, ClipRadius) = (value > 0, value); }

    protected override Vector2 MeasureContent(float maxWidth) =>
        picture is null ? Vector2.Zero : new(picture.Size.Width, picture.Size.Height);

    protected override void OnDraw(SKCanvas canvas, float alpha)
    {
        if (picture is null || fillAmount <= 0)
            return;
        var rect = Placed(picture.Size);
        if (fillAmount >= 1)
        {
            picture.Draw(canvas, rect, tint, alpha);
            return;
        }
        var state = canvas.Save();
        if (FillFrom == FillFrom.ClockwiseFromTop)
            canvas.ClipPath(Sector(rect), SKClipOperation.Intersect, antialias: true);
        else
            canvas.ClipRect(Part(rect));
        picture.Draw(canvas, rect, tint, alpha);
        canvas.RestoreToCount(state);
    }

    private SKRect Placed(SKSize size)
    {
        // A picture without a size fills the rectangle, which also avoids dividing by zero below.
        if (fit == Fit.Stretch || size.Width <= 0 || size.Height <= 0)
            return new SKRect(0, 0, Width, Height);
        var (across, down) = (Width / size.Width, Height / size.Height);
        // A 200 by 100 picture in a 100 by 100 node has factors 0.5 and 1. Inside takes 0.5 and
        // leaves 25 free above and below; Cover takes 1 and reaches 50 beyond the left and right
        // sides.
        var scale = fit == Fit.Cover ? MathF.Max(across, down) : MathF.Min(across, down);
        var (width, height) = (size.Width * scale, size.Height * scale);
        return SKRect.Create((Width - width) / 2, (Height - height) / 2, width, height);
    }

    /// <summary>
    /// Measured on the fitted picture, not on the node: a quarter from the right of a picture 200
    /// wide shows its last 50.
    /// </summary>
    private SKRect Part(SKRect rect) => FillFrom switch
    {
        FillFrom.Right => new SKRect(rect.Right - rect.Width * fillAmount, rect.Top, rect.Right, rect.Bottom),
        FillFrom.Top => new SKRect(rect.Left, rect.Top, rect.Right, rect.Top + rect.Height * fillAmount),
        FillFrom.Bottom => new SKRect(rect.Left, rect.Bottom - rect.Height * fillAmount, rect.Right, rect.Bottom),
        _ => new SKRect(rect.Left, rect.Top, rect.Left + rect.Width * fillAmount, rect.Bottom),
    };

    private SKPath Sector(SKRect rect)
    {
        if (sector is not null && sectorOf == (rect, fillAmount))
            return sector;
        sector?.Dispose();
        sectorOf = (rect, fillAmount);
        // Width plus height is more than the distance from the centre to a corner, so the arc
        // stays outside the rectangle and only the slice's straight sides cut the picture.
        var reach = rect.Width + rect.Height;
        using var path = new SKPathBuilder();
        path.MoveTo(rect.MidX, rect.MidY);
        // Skia counts angles clockwise from the right, so -90 is the top; an amount of 0.25 sweeps
        // 90 degrees and shows the upper right quarter. OnDraw lets only amounts between 0 and 1
        // come here, so the sweep is never a full circle.
        path.ArcTo(SKRect.Create(rect.MidX - reach, rect.MidY - reach, 2 * reach, 2 * reach), -90, 360 * fillAmount, false);
        path.Close();
        return sector = path.Detach();
    }

    protected override void OnDestroyed() => sector?.Dispose();
}
