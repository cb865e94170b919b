/*
 * Turns SVG text into a recorded picture in one forward pass, and gives null at the first element,
 * attribute or value it can't handle. Read checks the root and sets up the canvas; Draw then walks
 * the nodes with a stack of inherited styles. For each element StyleOf sorts the attributes into
 * style and geometry, and DrawShape builds the path and paints it. Nothing is kept between calls.
 */
using System.Globalization;
using System.Xml;
using SkiaSharp;

namespace Quillory.Engine.Drawing;

/// <summary>Reads drawings made of nothing but plain shapes, as our icons are.</summary>
/// <remarks>The full reader needs up to half a second for its first drawing, and the first screen is full of icons.</remarks>
internal static class PlainSvg
{
    /// <summary>
    /// A null Fill or Stroke means that nothing is painted for it. Each change makes a copy, so
    /// siblings don't see each other's settings.
    /// </summary>
    private readonly record struct Style(
        SKColor? Fill, SKColor? Stroke, float StrokeWidth, SKStrokeCap Cap, SKStrokeJoin Join, SKPathFillType FillType);

    /// <summary>None when anything in it is more than plain.</summary>
    public static SKPicture? Read(string svg)
    {
        try
        {
            using var reader = XmlReader.Create(new StringReader(svg));
            if (reader.MoveToContent() != XmlNodeType.Element || reader.LocalName != "svg" || Box(reader.GetAttribute("viewBox")) is not { } box)
                return null;
            using var recorder = new SKPictureRecorder();
            var canvas = recorder.BeginRecording(SKRect.Create(box.Size));
            // The clip is set before the shift, in the picture's own coordinates. With the viewBox
            // "2 4 24 24" the point (2, 4) then lands at (0, 0).
            canvas.ClipRect(SKRect.Create(box.Size));
            canvas.Translate(-box.Left, -box.Top);
            return Draw(reader, canvas) ? recorder.EndRecording() : null;
        }
        catch (XmlException)
        {
            // Broken XML may show only after some shapes were recorded; the half-made recording is
            // dropped.
            return null;
        }
    }

    private static bool Draw(XmlReader reader, SKCanvas canvas)
    {
        var styles = new Stack<Style>();
        // SVG's initial values. This entry lies below the root's own, so the root's end tag still
        // leaves one on the stack.
        styles.Push(new Style(SKColors.Black, null, 1, SKStrokeCap.Butt, SKStrokeJoin.Miter, SKPathFillType.Winding));
        // The reader already stands on the root: reading on first would skip its styles.
        do
        {
            switch (reader.NodeType)
            {
                case XmlNodeType.EndElement:
                    styles.Pop();
                    break;
                case XmlNodeType.Element:
                    // Asked before StyleOf moves on to the attributes, where it would no longer
                    // tell about the element.
                    var isEmpty = reader.IsEmptyElement;
                    var shape = new Dictionary<string, string>();
                    if (StyleOf(reader, styles.Peek(), shape) is not { } style)
                        return false;
                    // Back from the last attribute, or LocalName would be that attribute's name.
                    reader.MoveToElement();
                    if (!DrawShape(reader.LocalName, shape, style, canvas))
                        return false;
                    // A self-closed element has no end node to pop its style again.
                    if (!isEmpty)
                        styles.Push(style);
                    break;
            }
        }
        while (reader.Read());
        return true;
    }

    /// <summary>
    /// A known attribute with an unreadable value fails its guard and falls to the default, so
    /// fill="url(#a)" rejects the whole drawing.
    /// </summary>
    private static Style? StyleOf(XmlReader reader, Style style, Dictionary<string, string> shape)
    {
        while (reader.MoveToNextAttribute())
        {
            var value = reader.Value;
            switch (reader.Name)
            {
                case "fill" when Colour(value, out var fill):
                    style = style with { Fill = fill };
                    break;
                case "stroke" when Colour(value, out var stroke):
                    style = style with { Stroke = stroke };
                    break;
                case "stroke-width" when Number(value) is { } width:
                    style = style with { StrokeWidth = width };
                    break;
                case "stroke-linecap" when value == "round":
                    style = style with { Cap = SKStrokeCap.Round };
                    break;
                case "stroke-linejoin" when value == "round":
                    style = style with { Join = SKStrokeJoin.Round };
                    break;
                case "fill-rule" when value == "evenodd":
                    style = style with { FillType = SKPathFillType.EvenOdd };
                    break;
                // An attribute lies one deeper than its element: on the root the depth is 1, so
                // width or height there is rejected.
                case "d" or "x" or "y" or "rx" or "r" or "cx" or "cy" or "width" or "height" when reader.Depth > 1:
                    shape.Add(reader.Name, value);
                    break;
                case "xmlns" or "id" or "viewBox":
                    break;
                default:
                    return null;
            }
        }
        return style;
    }

    private static bool DrawShape(string element, Dictionary<string, string> shape, Style style, SKCanvas canvas)
    {
        if (element is "svg" or "g")
            return shape.Count == 0;
        using var path = PathOf(element, shape);
        if (path is null)
            return false;
        path.FillType = style.FillType;
        using var paint = new SKPaint { IsAntialias = true };
        // Fill first, so that the stroke lies on top.
        if (style.Fill is { } fill)
        {
            paint.Color = fill;
            canvas.DrawPath(path, paint);
        }
        if (style.Stroke is { } stroke)
        {
            paint.Color = stroke;
            paint.Style = SKPaintStyle.Stroke;
            (paint.StrokeWidth, paint.StrokeCap, paint.StrokeJoin) = (style.StrokeWidth, style.Cap, style.Join);
            canvas.DrawPath(path, paint);
        }
        return true;
    }

    private static SKPath? PathOf(string element, Dictionary<string, string> shape)
    {
        if (element == "path")
            return shape.Count == 1 && shape.TryGetValue("d", out var data) ? SKPath.ParseSvgPathData(data) : null;
        var isKnown = true;
        using var path = new SKPathBuilder();
        switch (element)
        {
            case "rect":
                path.AddRoundRect(new SKRoundRect(SKRect.Create(Of("x"), Of("y"), Of("width"), Of("height")), Of("rx")));
                break;
            case "circle":
                path.AddCircle(Of("cx"), Of("cy"), Of("r"));
                break;
            default:
                return null;
        }
        return isKnown ? path.Detach() : null;

        // A missing attribute counts as 0, as in SVG; an unreadable one clears isKnown, and the
        // path is thrown away.
        float Of(string name)
        {
            if (!shape.TryGetValue(name, out var text))
                return 0;
            var number = Number(text);
            isKnown &= number is not null;
            return number ?? 0;
        }
    }

    /// <summary>
    /// Needs four numbers parted by spaces, with a width and height above zero; "0,0,24,24" is a
    /// single piece and gives null.
    /// </summary>
    private static SKRect? Box(string? text) =>
        text?.Split(' ', StringSplitOptions.RemoveEmptyEntries) is [var x, var y, var width, var height]
        && (Number(x), Number(y), Number(width), Number(height)) is ({ } left, { } top, > 0 and var across, > 0 and var down)
            ? SKRect.Create(left, top, across, down)
            : null;

    /// <summary>
    /// The invariant culture reads "1.5" alike everywhere; "NaN", "1e40" and "2px" give null.
    /// </summary>
    private static float? Number(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && float.IsFinite(number) ? number : null;

    /// <summary>
    /// True with a null colour means "none"; false means unreadable.
    /// </summary>
    private static bool Colour(string text, out SKColor? colour)
    {
        colour = text == "currentColor" ? SKColors.White : null;
        if (colour is not null || text == "none")
            return true;
        // Only #rgb and #rrggbb pass: with eight digits SKColor expects alpha first, SVG last.
        if (text is not ['#', ..] || text.Length is not (4 or 7) || !SKColor.TryParse(text, out var parsed))
            return false;
        colour = parsed;
        return true;
    }
}
