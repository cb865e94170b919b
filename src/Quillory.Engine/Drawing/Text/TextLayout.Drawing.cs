/*
 * Paints the laid-out text on a Skia canvas and keeps the built glyph blobs for later drawings.
 * Draw picks one of two cached part lists, made by Build when first needed, and paints it up to
 * three times: shadow, outline, then the letters. Build sends the shaped runs and the line tails
 * through a Pen, which turns them into blobs, and adds the link underlines after them. Parts hold
 * places within the frame, so moving, fading or recolouring the text needs no rebuild. The blobs
 * belong to the layout until Dispose.
 */
using SkiaSharp;

namespace Quillory.Engine.Drawing;

public sealed partial class TextLayout
{
    /// <summary>
    /// Shares of the letter size: at size 50 an underline starts 6 below the baseline and is 3
    /// high. The slant is negative because y runs down, which leans the tops to the right.
    /// </summary>
    private const float FallbackSlant = -0.2f, UnderlineDrop = 0.12f, UnderlineHeight = 0.06f;

    // Set anew for each drawing: it only spares every text an object of its own.
    [ThreadStatic] private static SKPaint? sharedPaint;

    /// <summary>
    /// Without Letters it is an underline. A null Colour is looked up only while drawing, so the
    /// layout's colour can change after building. Character, the first one written to the part,
    /// decides whether it shows and how it is scaled.
    /// </summary>
    private readonly record struct Part(int Character, SKColor? Colour, SKTextBlob? Letters, SKRect Underline);

    private SKColor colour;
    private List<Part>? whole;
    private List<Part>? letters;

    /// <summary>The colour of the letters without a colour of their own.</summary>
    public SKColor Colour { get => colour; set => colour = value; }

    /// <summary>How many characters are drawn, from the first; all unless set.</summary>
    public int VisibleCharacters { get; set; } = int.MaxValue;

    /// <summary>One for each character, which grows and shrinks about its own middle; none while all have their size.</summary>
    public float[]? CharacterScales { get; set; }

    /// <param name="at">The frame's top left corner.</param>
    public void Draw(SKCanvas canvas, SKPoint at, float alpha = 1)
    {
        if (alpha <= 0 || VisibleCharacters <= 0 || Text.Length == 0)
            return;
        var hasBack = style.OutlineWidth > 0 || style.ShadowColour.Alpha > 0;
        var paint = sharedPaint ??= new SKPaint { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };
        if (hasBack && alpha < 1)
        {
            // Letters and their edge fade as one; otherwise the edge would shine through the letters.
            paint.Style = SKPaintStyle.Fill;
            paint.Color = SKColors.White.WithAlpha((byte)MathF.Round(alpha * 255));
            canvas.SaveLayer(paint);
            // The layer carries the fade from here on; applied again to the parts, 0.5 would come
            // out as 0.25.
            alpha = 1;
        }
        else
            canvas.Save();
        canvas.Translate(at);

        // Hiding or scaling needs a part for each character. With 10 characters, no scales and
        // VisibleCharacters at 10 or more, the coarser list does with fewer parts.
        var single = VisibleCharacters < Text.Length || CharacterScales is not null;
        var parts = single ? letters ??= Build(true) : whole ??= Build(false);
        if (style.ShadowColour.Alpha > 0)
        {
            var (dx, dy) = (style.ShadowOffset.X * FittedSize, style.ShadowOffset.Y * FittedSize);
            DrawParts(canvas, paint, parts, style.ShadowColour, style.OutlineWidth, dx, dy, alpha);
        }
        if (style.OutlineWidth > 0)
            DrawParts(canvas, paint, parts, style.OutlineColour, style.OutlineWidth, 0, 0, alpha);
        // Last, so that the letters cover the inner half of the outline. Without a given colour,
        // each part takes its own.
        DrawParts(canvas, paint, parts, null, 0, 0, 0, alpha);
        canvas.Restore();
    }

    public void Dispose()
    {
        Release(whole);
        Release(letters);
        // A second call then finds nothing to release, but a later Draw would build new blobs that
        // need another Dispose.
        whole = letters = null;
    }

    private static void Release(List<Part>? parts)
    {
        if (parts is not null)
            foreach (var part in parts)
                part.Letters?.Dispose();
    }

    private void DrawParts(SKCanvas canvas, SKPaint paint, List<Part> parts, SKColor? inColour, float edge, float dx, float dy, float alpha)
    {
        paint.Style = edge > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
        // Half of a stroke lies inside the contour, hence the doubling: an edge of 0.05 at size 40
        // gives a stroke of 4, of which 2 reach outwards.
        paint.StrokeWidth = edge * 2 * FittedSize;
        foreach (var part in parts)
        {
            // Skips instead of stopping, because tails and underlines come after the letters and
            // the parts are not in the order of the text.
            if (part.Character >= VisibleCharacters)
                continue;
            var scale = CharacterScales is null ? 1 : CharacterScales[part.Character];
            if (scale <= 0)
                continue;
            var ink = inColour ?? part.Colour ?? colour;
            paint.Color = ink.WithAlpha((byte)MathF.Round(ink.Alpha * alpha));
            if (scale != 1)
            {
                var place = CharacterRect(part.Character);
                canvas.Save();
                canvas.Scale(scale, scale, place.MidX, place.MidY);
            }
            if (part.Letters is not null)
                canvas.DrawText(part.Letters, dx, dy, paint);
            else
                canvas.DrawRect(part.Underline.Left + dx, part.Underline.Top + dy, part.Underline.Width, part.Underline.Height, paint);
            if (scale != 1)
                canvas.Restore();
        }
    }

    /// <summary>The text as one part for each colour, or for each character.</summary>
    private List<Part> Build(bool single)
    {
        var parts = new List<Part>();
        using var pen = new Pen(this, parts, single);
        foreach (var run in shaped.Runs)
            for (var index = 0; index < lines.Length; index++)
            {
                // A run can cross several lines and a line can hold several runs, so each
                // overlapping pair is written, limited to that line's characters.
                if (run.Start < textEnds[index] && run.End > lines[index].First)
                    pen.Write(run, index, lines[index].First, textEnds[index], null);
            }
        for (var index = 0; index < lines.Length; index++)
            if (tails[index] is { } tail)
                pen.Write(tail.Run, index, 0, int.MaxValue, X(lines[index], textEnds[index]));
        pen.Finish();
        AddUnderlines(parts, single);
        return parts;
    }

    /// <summary>What can be tapped looks so.</summary>
    private void AddUnderlines(List<Part> parts, bool single)
    {
        foreach (var span in Markup.Spans)
        {
            if (span.Style.Link < 0)
                continue;
            for (var index = 0; index < lines.Length; index++)
            {
                var (first, end) = (Math.Max(span.Start, lines[index].First), Math.Min(span.End, textEnds[index]));
                // A span that misses the line has first at or behind end and adds nothing.
                for (var i = first; i < end; i = single ? i + 1 : end)
                {
                    var size = span.Style.Scale * FittedSize;
                    var top = lines[index].Baseline + UnderlineDrop * size;
                    parts.Add(new Part(i, span.Style.Colour, null,
                        new SKRect(X(lines[index], i), top, X(lines[index], single ? i + 1 : end), top + UnderlineHeight * size)));
                }
            }
        }
    }

    /// <summary>
    /// Gathers glyphs in two stages: Flush moves the waiting ones into the builder under one font,
    /// and Finish closes the builder into a Part. So one part can span several fonts and lines
    /// while its colour stays the same.
    /// </summary>
    private sealed class Pen(TextLayout layout, List<Part> parts, bool single) : IDisposable
    {
        private readonly SKTextBlobBuilder builder = new();
        private readonly List<ushort> ids = [];
        private readonly List<SKPoint> points = [];
        private readonly List<SKRotationScaleMatrix> turns = [];
        private int character = -1;
        private SKColor? colour;

        public void Write(ShapedText.Run run, int lineIndex, int first, int end, float? at)
        {
            var line = layout.lines[lineIndex];
            var size = run.Style.Scale * layout.FittedSize;
            // A Rise of 0.3 at a fitted size of 40 lifts the letters by 12, whatever their own
            // Scale.
            var baseline = line.Baseline - run.Style.Rise * layout.FittedSize;
            using var font = new SKFont(run.Font.Typeface, size)
            {
                Subpixel = true, LinearMetrics = true, Hinting = SKFontHinting.None, Edging = SKFontEdging.Antialias,
                SkewX = (run.Style.Italic || layout.style.Italic) && !run.Font.Typeface.IsItalic ? FallbackSlant : 0,
            };
            var (cluster, moved) = (-1, 0f);
            foreach (var glyph in run.Glyphs)
            {
                var index = at is null ? run.Start + glyph.Character : run.Start;
                // Edges finds each character's place, so only glyphs of the same character add up.
                // A tail has one fixed start, so its advances add up throughout.
                if (glyph.Character != cluster && at is null)
                    moved = 0;
                cluster = glyph.Character;
                if (index < first || index >= end || at is null && layout.Text[index] is '\n' or LineBreaker.SoftHyphen)
                    continue;
                if (run.Style.Colour != colour || single && index != character)
                {
                    // Both calls come before the new colour and character are set: the waiting
                    // glyphs belong to the old part, and Finish reads its values.
                    Flush(font);
                    Finish();
                }
                (colour, character) = (run.Style.Colour, single ? index : character < 0 ? index : character);
                var x = (at ?? layout.Edges(lineIndex, index, index + 1).Left) + (moved + glyph.X) * size;
                var y = baseline - glyph.Y * size;
                ids.Add(glyph.Id);
                if (run.Style.Degrees == 0)
                    points.Add(new SKPoint(x, y));
                else
                    // About the middle of the letter. Degrees turn to the left, as in the tags.
                    turns.Add(SKRotationScaleMatrix.CreateDegrees(1, -run.Style.Degrees, x + glyph.Advance * size / 2, y - run.Font.CapHeight * size / 2,
                        glyph.Advance * size / 2, -run.Font.CapHeight * size / 2));
                moved += glyph.Advance;
            }
            // The font is disposed on return, so no glyph may wait for the next run. It also keeps
            // points and turns from mixing, as a run has one angle.
            Flush(font);
        }

        public void Finish()
        {
            // Build gives null when no glyphs were added, as before the first letter, and leaves
            // the builder empty for the next part.
            if (builder.Build() is { } blob)
                parts.Add(new Part(Math.Max(character, 0), colour, blob, default));
            character = -1;
        }

        public void Dispose() => builder.Dispose();

        private void Flush(SKFont font)
        {
            if (ids.Count == 0)
                return;
            var glyphs = System.Runtime.InteropServices.CollectionsMarshal.AsSpan(ids);
            if (turns.Count > 0)
                builder.AddRotationScaleRun(glyphs, font, System.Runtime.InteropServices.CollectionsMarshal.AsSpan(turns));
            else
                builder.AddPositionedRun(glyphs, font, System.Runtime.InteropServices.CollectionsMarshal.AsSpan(points));
            ids.Clear();
            points.Clear();
            turns.Clear();
        }
    }
}
