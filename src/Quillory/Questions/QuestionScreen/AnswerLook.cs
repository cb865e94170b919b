/*
 * Keeps the colours of an answer in each state as one immutable value, so that a tile can pass
 * from one state to another by blending whole looks. The four fixed looks are the end points;
 * Faded and Towards derive new ones from them and change nothing in place.
 */
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Questions;

/// <summary>Colours of an answer: the tile with its letter, and the key that it lies on.</summary>
public readonly record struct AnswerLook(SKColor Index, SKColor IndexInk, SKColor Answer, SKColor AnswerBelow, SKColor Edge, SKColor Ink)
{
    /// <summary>
    /// The arguments go by position and are all of one type, so a changed order in the record would
    /// swap colours here without an error.
    /// </summary>
    public static readonly AnswerLook Default = new(Palette.Accent, Palette.White, Palette.Paper, new(0xF1, 0xEA, 0xFB), new(0xB9, 0xAC, 0xDF), Palette.Ink);
    public static readonly AnswerLook Selected = new(Palette.White, Palette.AccentDeep, Palette.AccentLight, Palette.Accent, Palette.AccentDeep, Palette.White);
    public static readonly AnswerLook Correct = new(Palette.White, Palette.RightDeep, new(0x2B, 0xD4, 0x9B), new(0x12, 0xB0, 0x7A), Palette.RightDeep, Palette.White);
    public static readonly AnswerLook Incorrect = new(Palette.White, Palette.WrongDeep, new(0xF7, 0x6C, 0x88), new(0xE2, 0x48, 0x68), Palette.WrongDeep, Palette.White);

    /// <summary>Steps back into the night: another one matters now.</summary>
    public AnswerLook Faded => Towards(new(Palette.CardEdge, Palette.Soft, Palette.CardEdge, Palette.CardEdge, Palette.Night, Palette.Midnight), 0.52f);

    /// <summary>
    /// All six colours move by the same part, which keeps a look consistent midway.
    /// </summary>
    public AnswerLook Towards(AnswerLook to, float part) => new(
        Index.Towards(to.Index, part), IndexInk.Towards(to.IndexInk, part), Answer.Towards(to.Answer, part),
        AnswerBelow.Towards(to.AnswerBelow, part), Edge.Towards(to.Edge, part), Ink.Towards(to.Ink, part));
}
