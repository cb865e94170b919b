using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Questions;

/// <summary>The ribbon with the category's name, which slides in from the left.</summary>
public sealed class CategoryBar : Node
{
    private const float Away = -2500, SlideTime = 1, GeniusWidth = 540;

    /// <summary>From this share of the room on, a name is easier to read in two lines.</summary>
    private const float TwoLines = 1.6f;

    /// <summary>Of the ribbon's height, for its folds above and below the strip.</summary>
    private const float Fold = 0.15f;

    private readonly Strip strip;
    private readonly UICustomTextFormat name;
    private (float Height, float Left, float Right, float FontSize) size;

    public CategoryBar()
    {
        strip = Add(new Strip());
        name = strip.Add(new UICustomTextFormat(Fonts.Title.OnCategory()) { Align = TextAlign.Left, Wraps = false, IsPlain = false });
        AdjustSize(isFinalRound: false);
    }

    public string Shown => name.Layout.Text;

    public void AdjustSize(bool isFinalRound)
    {
        size = isFinalRound ? (640, 102, 420, 184) : (515, 155, 300, 150);
        PreferredHeight = size.Height;
        this.High(size.Height).Across(0, y: Y);
    }

    /// <param name="colours">One fills the strip; several run through it.</param>
    /// <param name="dances">Each letter tilted a little differently.</param>
    public void Show(string text, SKColor ink, bool dances, params IReadOnlyList<SKColor> colours)
    {
        name.Colour = ink;
        if (dances)
            name.Init(text);
        else
            name.Value = text.Replace("<", "&lt;");
        strip.Colours = colours;
        Fit();
        X = Away;
        MoveXTo(0, SlideTime);
    }

    /// <summary>A long name gets smaller, a short one a shorter ribbon.</summary>
    private void Fit()
    {
        (name.MaxSize, name.MinSize, name.Wraps, name.MaxLines) = (0, 0, false, 0);
        name.FontSize = size.FontSize;
        // The genius stands before the ribbon's end.
        var room = Width - size.Left - MathF.Max(size.Right, GeniusWidth);
        var free = name.Preferred(float.MaxValue).X;
        if (free > room)
            (name.MinSize, name.MaxSize, name.Wraps, name.MaxLines) = (40, size.FontSize, free > room * TwoLines, 2);
        var text = MathF.Min(free, room);
        strip.Fill(-60, size.Height * Fold, Width - size.Left - text - size.Right, size.Height * Fold);
        name.Fill(size.Left + 60, 0, size.Right);
    }

    protected override void OnResized()
    {
        if (name is { Value.Length: > 0 })
            Fit();
    }

    private sealed class Strip : Node
    {
        private const float Slant = 0.28f, Edge = 14;

        public IReadOnlyList<SKColor> Colours { get; set { field = value; Changed(); } } = [];

        protected override float DrawOutset => 60;

        protected override void OnDraw(SKCanvas canvas, float alpha)
        {
            if (Colours.Count == 0)
                return;
            var (width, height) = (Width, Height);
            canvas.Save();
            // The right end leans over like a page that is turned.
            canvas.Translate(0, 22);
            Band(canvas, 0, width, height, Scene.Painting.Fill(Palette.Midnight.WithAlpha(90), alpha));
            canvas.Translate(0, -22);
            Band(canvas, 0, width, height, Scene.Painting.Fill(SKColors.White, alpha));
            canvas.ClipRect(new SKRect(-60, Edge, width + 200, height - Edge));
            var part = (width - Edge) / Colours.Count;
            for (var i = Colours.Count - 1; i >= 0; i--)
                Band(canvas, 0, (i + 1) * part, height, Scene.Painting.Fill(Colours[i], alpha));
            canvas.ClipRect(new SKRect(-60, 0, width + 200, height * 0.5f));
            Band(canvas, 0, width - Edge, height, Scene.Painting.Fill(SKColors.White.WithAlpha(26), alpha));
            canvas.Restore();
        }

        private static void Band(SKCanvas canvas, float left, float right, float height, SKPaint paint)
        {
            canvas.Save();
            canvas.Skew(-Slant, 0);
            canvas.DrawRect(left, 0, right - left, height, paint);
            canvas.Restore();
        }
    }
}
