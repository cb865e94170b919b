/*
 * Turns a web colour into an SKColor, by name through System.Drawing or by bringing the digits to
 * the form RRGGBBAA and parsing them as one number, and returns false for what it can't read.
 */
using System.Globalization;
using SkiaSharp;

namespace Quillory.Rings;

/// <summary>Colours as web pages write them: "#" and 3, 4, 6 or 8 digits, the opacity last, or a name.</summary>
public static class HtmlColour
{
    public static bool TryParse(string? text, out SKColor colour)
    {
        colour = default;
        if (string.IsNullOrEmpty(text))
            return false;
        if (text[0] != '#')
        {
            var named = System.Drawing.Color.FromName(text);
            // This is set even for a name that is then refused, so callers must go by the result.
            colour = new(named.R, named.G, named.B, named.A);
            // FromName doesn't throw for an unknown name, hence the check. Names of system colours
            // are refused too.
            return named is { IsKnownColor: true, IsSystemColor: false };
        }
        var digits = text[1..];
        // "#f80" becomes "ff8800" and then "ff8800FF": without digits for the opacity the colour
        // is opaque.
        if (digits.Length is 3 or 4)
            digits = string.Concat(digits.Select(digit => new string(digit, 2)));
        if (digits.Length == 6)
            digits += "FF";
        if (digits.Length != 8 || !uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var parts))
            return false;
        colour = new((byte)(parts >> 24), (byte)(parts >> 16), (byte)(parts >> 8), (byte)parts);
        return true;
    }
}
