using System.Collections.Concurrent;
using System.Globalization;
using System.Text;

namespace Quillory.Engine.Drawing;

/// <summary>The fonts, each loaded when it is first needed and then shared by the whole process: the built-in ones, and the system's for letters that those lack.</summary>
public static class FontLibrary
{
    private const int ShapedTextsKept = 4096;

    private static readonly (int Weight, string Name)[] Headings =
        [(400, "Fredoka-Regular"), (500, "Fredoka-Medium"), (600, "Fredoka-SemiBold"), (700, "Fredoka-Bold")];

    private static readonly (int Weight, string Name)[] Texts =
        [(400, "Nunito-Regular"), (600, "Nunito-SemiBold"), (700, "Nunito-Bold"), (800, "Nunito-ExtraBold")];

    private static readonly (int Weight, string Name)[] Italics =
        [(400, "Nunito-Italic"), (600, "Nunito-SemiBoldItalic"), (800, "Nunito-ExtraBoldItalic")];

    private static readonly string[] Fallbacks =
        ["NotoSans-SemiBold", "NotoSansSymbols-SemiBold", "NotoSansSymbols2-Regular", "NotoSansMath-Regular", "NotoEmoji-SemiBold"];

    private static readonly ConcurrentDictionary<string, Lazy<FontFile>> Files = new();
    private static readonly ConcurrentDictionary<(FontFile, string), Glyph[]> ShapedTexts = new();

    /// <summary>The nearest weight there is; the heading face has no italics.</summary>
    internal static FontFile Find(FontFace face, int weight, bool italic)
    {
        var choices = face == FontFace.Heading ? Headings : italic ? Italics : Texts;
        var best = choices[0];
        foreach (var choice in choices)
            if (Math.Abs(choice.Weight - weight) <= Math.Abs(best.Weight - weight))
                best = choice;
        return Load(best.Name);
    }

    /// <summary>The first font that can write the whole word, so that no letter of it stands out; null if none can.</summary>
    internal static FontFile? FindFor(ReadOnlySpan<char> word, FontFace face, int weight, bool italic)
    {
        var first = Find(face, weight, italic);
        if (CanWrite(first, word))
            return first;
        // The text face looks lighter than the heading face of the same weight.
        if (face == FontFace.Heading && Find(FontFace.Text, weight + 200, italic) is var second && CanWrite(second, word))
            return second;
        // Ours have Arabic letters only as the signs of mathematics, which don't join.
        if (FontFile.IsRightToLeft(word[0]) && SystemFonts.FindFor(word) is { } joining)
            return joining;
        foreach (var name in Fallbacks)
            if (Load(name) is var file && CanWrite(file, word))
                return file;
        return SystemFonts.FindFor(word);
    }

    internal static Glyph[] Shape(FontFile file, ReadOnlySpan<char> text)
    {
        var key = (file, text.ToString());
        if (ShapedTexts.TryGetValue(key, out var glyphs))
            return glyphs;
        if (ShapedTexts.Count >= ShapedTextsKept)
            ShapedTexts.Clear();
        return ShapedTexts[key] = file.Shape(text);
    }

    private static FontFile Load(string name) => Files.GetOrAdd(name, static n => new Lazy<FontFile>(() => FontFile.BuiltIn(n))).Value;

    private static bool CanWrite(FontFile file, ReadOnlySpan<char> word)
    {
        foreach (var rune in word.EnumerateRunes())
            if (!IsInvisible(rune) && !file.Has(rune.Value) && !CanCompose(file, rune))
                return false;
        return true;
    }

    /// <summary>Shaping puts "ř" together from "r" and its mark where the font has no glyph of its own for it.</summary>
    private static bool CanCompose(FontFile file, Rune rune)
    {
        var text = rune.ToString();
        var parts = text.Normalize(NormalizationForm.FormD);
        // No font hangs a cedilla right without a glyph for it, and a caron on these letters is written as an apostrophe.
        if (parts == text || parts.Contains('\u0327') || rune.Value is 'ď' or 'ť' or 'ľ' or 'Ľ')
            return false;
        foreach (var part in parts.EnumerateRunes())
            if (!file.Has(part.Value))
                return false;
        return true;
    }

    private static bool IsInvisible(Rune rune) =>
        rune.Value is >= 0xFE00 and <= 0xFE0F || Rune.GetUnicodeCategory(rune) is UnicodeCategory.Control or UnicodeCategory.Format;
}
