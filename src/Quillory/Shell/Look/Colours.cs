/*
 * Turns the data layer's colours into Skia's and blends two colours channel by channel, alpha
 * included.
 */
using Quillory.Data;
using SkiaSharp;

namespace Quillory.Shell;

public static class Colours
{
    /// <summary>Those of all categories and rings.</summary>
    public static IReadOnlyList<SKColor> Rainbow { get; } =
        [.. new[] { Constants.COLOR_YELLOW, Constants.COLOR_ORANGE, Constants.COLOR_RED, Constants.COLOR_PURPLE, Constants.COLOR_BLUE, Constants.COLOR_GREEN }.Select(colour => colour.ToColour())];

    public static SKColor ToColour(this Rgba colour) => new(colour.R, colour.G, colour.B, colour.A);

    /// <summary>The colour a part (0..1) of the way to another one.</summary>
    public static SKColor Towards(this SKColor from, SKColor to, float part) =>
        new(Mix(from.Red, to.Red, part), Mix(from.Green, to.Green, part), Mix(from.Blue, to.Blue, part), Mix(from.Alpha, to.Alpha, part));

    /// <summary>
    /// The cast cuts off decimals, so the added 0.5 rounds: 10 to 20 at 0.25 gives 13. The clamp
    /// keeps a part outside 0..1 from leaving the byte's range.
    /// </summary>
    private static byte Mix(byte from, byte to, float part) => (byte)Math.Clamp(from + (to - from) * part + 0.5f, 0, 255);
}
