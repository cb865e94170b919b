using SkiaSharp;

namespace Quillory.Engine.Drawing;

/// <summary>What the machine has besides our own fonts: whoever types letters that those lack has a font for them.</summary>
/// <remarks>Looking through all of them takes a moment. Each is looked at once, and only when those before it didn't do.</remarks>
internal static class SystemFonts
{
    private static readonly SKFontStyle Bold = new(SKFontStyleWeight.SemiBold, SKFontStyleWidth.Normal, SKFontStyleSlant.Upright);
    private static readonly Lock Gate = new();
    private static readonly List<(SKFont Letters, Lazy<FontFile> File)> Seen = [];
    private static IEnumerator<string>? unseen;

    public static FontFile? FindFor(ReadOnlySpan<char> word)
    {
        lock (Gate)
        {
            unseen ??= SKFontManager.Default.FontFamilies.GetEnumerator();
            for (var i = 0; i < Seen.Count || SeeNext(); i++)
                if (Seen[i].Letters.ContainsGlyphs(word))
                    return Seen[i].File.Value;
            return null;
        }
    }

    private static bool SeeNext()
    {
        while (unseen!.MoveNext())
            if (SKFontManager.Default.MatchFamily(unseen.Current, Bold) is { } typeface)
            {
                Seen.Add((new SKFont(typeface), new Lazy<FontFile>(() => FontFile.Of(typeface))));
                return true;
            }
        return false;
    }
}
