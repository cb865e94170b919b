using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Questions;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Rings;

/// <summary>The colours of a ring question's pieces: paper, with the ring's colour as the accent.</summary>
public static class RingLooks
{
    /// <summary>One face for all texts of a question when one of them has raised or lowered signs.</summary>
    private static readonly TextStyle SuperscriptFont = Fonts.Question with { Size = Fonts.Answer.Size };

    /// <summary>Of the ring that is played for.</summary>
    public static SKColor Accent(this GameData game) => game.SelectedRing is { Color: { } colour } ? UIRings.GetColorFromString(colour) : Palette.Accent;

    public static AnswerLook Default(SKColor ring) => AnswerLook.Default with { Index = ring, Edge = new SKColor(0xB9, 0xAC, 0xDF).Towards(ring, 0.35f) };

    public static AnswerLook Selected(SKColor ring) => new(
        Palette.White, ring.Towards(Palette.Midnight, 0.25f), ring.Towards(Palette.White, 0.12f), ring.Towards(Palette.Midnight, 0.08f), ring.Towards(Palette.Midnight, 0.45f), Palette.White);

    public static TextStyle Font(bool containsSuperscriptOrSubscript) => containsSuperscriptOrSubscript ? SuperscriptFont : Fonts.Answer;

    /// <summary>Without a lone word in the last line. Two words tied together would only be written smaller.</summary>
    public static void Write(this Text widget, string text)
    {
        if (text.AsSpan().Count(' ') > 1)
            widget.WriteWithoutLoneWord(text);
        else
            widget.Value = text;
    }
}
