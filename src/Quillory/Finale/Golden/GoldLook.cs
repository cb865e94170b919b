/*
 * Holds the shared colours, button look and title style of the golden screens.
 */
using Quillory.Engine.Drawing;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Finale;

/// <summary>The one place in the game where gold is the accent.</summary>
internal static class GoldLook
{
    public static readonly SKColor Light = new(0xFF, 0xE9, 0xA8), Gold = new(0xFF, 0xC9, 0x3C), Deep = new(0xA8, 0x5C, 0x08), Ink = new(0x4A, 0x20, 0x06);
    /// <summary>
    /// Deep and Ink must stay declared above, because static fields are set in the order of the
    /// text.
    /// </summary>
    public static readonly ButtonLook Key = new(new(0xFF, 0xE1, 0x7D), new(0xFF, 0xBE, 0x30), Deep, Ink);
    public static readonly TextStyle Title = Fonts.Title with { Colour = Light, ShadowColour = Palette.Shadow, ShadowOffset = new(0, 0.07f) };
}
