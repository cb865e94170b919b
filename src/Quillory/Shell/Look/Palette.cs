using SkiaSharp;

namespace Quillory.Shell;

/// <summary>The colours of the interface. The six category colours belong to categories and rings alone and stand in the constants.</summary>
public static class Palette
{
    public static readonly SKColor Midnight = new(0x0E, 0x0B, 0x2E);
    public static readonly SKColor Night = new(0x1B, 0x12, 0x4B);
    public static readonly SKColor Violet = new(0x3A, 0x1D, 0x84);
    public static readonly SKColor Glow = new(0x7C, 0x4D, 0xFF);

    /// <summary>Cards on the night: a touch lighter than what lies behind.</summary>
    public static readonly SKColor Card = new(0x2B, 0x1D, 0x6B);
    public static readonly SKColor CardEdge = new(0x4A, 0x36, 0x9E);

    /// <summary>Cards that hold what must be read from across the table.</summary>
    public static readonly SKColor Paper = new(0xFF, 0xFB, 0xF4);
    public static readonly SKColor PaperShade = new(0xE9, 0xE2, 0xF5);
    public static readonly SKColor Ink = new(0x24, 0x17, 0x55);
    public static readonly SKColor InkSoft = new(0x6B, 0x5E, 0x9A);

    /// <summary>Around what can be filled in on paper.</summary>
    public static readonly SKColor FieldEdge = new(0xC9, 0xBE, 0xE6);

    public static readonly SKColor White = SKColors.White;
    public static readonly SKColor Soft = new(0xCF, 0xC4, 0xF5);

    public static readonly SKColor Accent = new(0x8F, 0x5B, 0xFF);
    public static readonly SKColor AccentLight = new(0xB0, 0x88, 0xFF);
    public static readonly SKColor AccentDeep = new(0x54, 0x2A, 0xC4);

    public static readonly SKColor Right = new(0x1F, 0xC9, 0x8E);
    public static readonly SKColor RightDeep = new(0x0E, 0x8C, 0x63);
    public static readonly SKColor Wrong = new(0xF0, 0x5A, 0x78);
    public static readonly SKColor WrongLight = new(0xFF, 0x9C, 0xB0);
    public static readonly SKColor WrongDeep = new(0xB3, 0x30, 0x50);

    public static readonly SKColor Shade = new(0x05, 0x03, 0x18, 0xB8);
    public static readonly SKColor Shadow = new(0x05, 0x03, 0x18, 0x70);
}
