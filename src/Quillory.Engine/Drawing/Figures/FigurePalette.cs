using SkiaSharp;

namespace Quillory.Engine.Drawing;

/// <summary>
/// The colours of a figure by name. "coat-" is its colour in shadow, "coat+" in light, "coat/40" at 40 % opacity.
/// </summary>
internal sealed class FigurePalette
{
    private readonly Dictionary<string, string> colours = [];

    public void Add(string name, string colour) => colours[name] = colour;

    public SKColor Find(string text) => Find(text, 0);

    private SKColor Find(string text, int depth)
    {
        if (depth > 20)
            throw new FormatException($"the colour {text} is defined by itself");
        if (text.Split('/') is [var solid, var percent] && byte.TryParse(percent, out var opacity) && opacity <= 100)
            return Find(solid, depth + 1).WithAlpha((byte)(opacity * 255 / 100));
        if (colours.TryGetValue(text, out var known))
            return Find(known, depth + 1);
        if (text.EndsWith('-'))
            return Shaded(Find(text[..^1], depth + 1));
        if (text.EndsWith('+'))
            return Lit(Find(text[..^1], depth + 1));
        return text.StartsWith('#') && SKColor.TryParse(text, out var colour)
            ? colour
            : throw new FormatException($"there is no colour {text}");
    }

    // Shadows lean to violet and light to cream, so that all figures stand in the same evening room.
    private static SKColor Shaded(SKColor c) =>
        new((byte)(c.Red * 0.80f), (byte)(c.Green * 0.72f), (byte)(c.Blue * 0.84f), c.Alpha);

    private static SKColor Lit(SKColor c) =>
        new(Towards(c.Red, 255), Towards(c.Green, 247), Towards(c.Blue, 232), c.Alpha);

    private static byte Towards(byte from, byte to) => (byte)(from + (to - from) * 0.42f);
}
