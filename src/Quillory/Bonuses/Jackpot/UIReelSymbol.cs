using System.Globalization;
using Quillory.Data.Bonuses;
using Quillory.Engine.Drawing;
using Quillory.Engine.Scenes;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Bonuses;

/// <summary>A picture on a reel, and below it what three of them are worth.</summary>
public sealed class UIReelSymbol(Scene scene, Symbol symbol) : IDrawable
{
    /// <summary>Of the whole, and how far the number's middle is from the top.</summary>
    private const float PicturePart = 0.88f, RewardMiddle = 0.94f;

    private static readonly TextFrame Frame = new(100) { Align = TextAlign.Centre, MinSize = 10, MaxSize = 23, MaxLines = 1 };

    private readonly Picture? picture = BonusJackpotSymbolAssets.Sprite(scene.Get<PictureLibrary>(), symbol.Id);

    public SKSize Size => new(100, 100);

    public void Draw(SKCanvas canvas, SKRect into, SKColor? tint, float alpha)
    {
        var side = into.Width * PicturePart;
        picture?.Draw(canvas, SKRect.Create(into.MidX - side / 2, into.Top, side, side), tint, alpha);
        var reward = scene.Painting.Keep(new Reward(symbol.Reward), static reward => reward.Write());
        canvas.Save();
        canvas.Translate(into.Left, into.Top + into.Height * RewardMiddle);
        canvas.Scale(into.Width / Size.Width);
        // Fainter than the picture while the reel runs and is seen several times.
        reward.Draw(canvas, new(0, -reward.Size.Height / 2), alpha * alpha);
        canvas.Restore();
    }

    private readonly record struct Reward(int Points)
    {
        public TextLayout Write() => new(Points.ToString(CultureInfo.InvariantCulture), Fonts.Head with { Colour = Palette.AccentDeep }, Frame);
    }
}
