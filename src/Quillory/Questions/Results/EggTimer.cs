using Quillory.Engine.Nodes;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Questions;

/// <summary>The kitchen's clock, ringing.</summary>
public sealed class EggTimer : Node
{
    private static readonly SKColor Body = new(0xF7, 0x6C, 0x88), BodyDeep = new(0xC2, 0x3D, 0x5E), Rim = new(0xFF, 0xA9, 0xB8);

    public EggTimer() => IsFlattened = true;

    protected override void OnDraw(SKCanvas canvas, float alpha)
    {
        var state = canvas.Save();
        // Drawn on a field of 200 by 200.
        canvas.Scale(Width / 200, Height / 200);
        SKPaint Fill(SKColor colour) => Scene.Painting.Fill(colour, alpha);
        canvas.DrawRoundRect(44, 166, 26, 22, 9, 9, Fill(BodyDeep));
        canvas.DrawRoundRect(130, 166, 26, 22, 9, 9, Fill(BodyDeep));
        canvas.DrawRoundRect(86, 6, 28, 30, 9, 9, Fill(BodyDeep));
        canvas.DrawRoundRect(74, 2, 52, 16, 8, 8, Fill(Rim));
        canvas.DrawCircle(100, 106, 80, Fill(BodyDeep));
        canvas.DrawCircle(100, 102, 80, Fill(Body));
        canvas.DrawCircle(100, 102, 62, Fill(Palette.Paper));
        for (var i = 0; i < 12; i++)
        {
            canvas.Save();
            canvas.RotateDegrees(i * 30, 100, 102);
            canvas.DrawRoundRect(97.5f, 46, 5, i % 3 == 0 ? 14 : 8, 2.5f, 2.5f, Fill(i % 3 == 0 ? Palette.Ink : Palette.InkSoft));
            canvas.Restore();
        }
        canvas.DrawRoundRect(95.5f, 54, 9, 52, 4.5f, 4.5f, Fill(BodyDeep));
        canvas.DrawCircle(100, 102, 11, Fill(Palette.Ink));
        canvas.RestoreToCount(state);
    }
}
