/*
 * Shows a category as a coloured pill with picture and name, and lays a striped strip over it for
 * random and ring categories. Show fills everything in and puts the strip back in place;
 * AnimateBanner then slides the strip away to uncover the pill. The picture arrives later, so the
 * pill is fitted twice: at once without it, and again when it has loaded. The strip is added after
 * the pill, which is what puts it on top.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Questions;

/// <summary>The question's category: its colour, its picture and its name. Ring and random questions announce themselves above it.</summary>
public sealed class CategoryBanner : Node
{
    private const float High = 128;
    private const float Widest = 1060;
    private static readonly SKColor Unknown = Palette.CardEdge;

    private readonly Box pill;
    private readonly Image icon;
    private readonly Text name;
    private readonly Node strip;
    private readonly UICustomTextFormat formattedText;
    /// <summary>
    /// The path asked for last. A download compares itself with it to learn whether it is still
    /// wanted.
    /// </summary>
    private string? iconPath;
    /// <summary>
    /// Owned here: disposed of when another picture is asked for and when the banner is destroyed.
    /// </summary>
    private PixelPicture? picture;
    private Tween? bannerTween;

    public CategoryBanner()
    {
        Clips = true;
        ClipRadius = High / 2;
        this.Size(Widest, High);
        pill = Add(new Box { Radius = High / 2 }.High(High).CentredAt(0.5f, 0.5f));
        pill.Add(new Row(22,
            icon = new Image { Fit = Fit.Cover }.Size(104, 104),
            name = new Text(Fonts.Head.OnCategory()) { Wraps = false, IsPlain = true, MinSize = 40, MaxSize = Fonts.Head.Size })
        { Padding = new(14, 0, 54, 4), Align = Align.Start });
        strip = Add(new Node(new Stripes(), formattedText = new UICustomTextFormat(Fonts.Head.OnCategory()) { Wraps = false }));
    }

    public void Show(CategoryData? category, SKColor colour, string randomText, string ringText)
    {
        // A slide that is still running would carry the strip off again after its position is
        // reset.
        bannerTween?.Kill();
        strip.X = 0;
        strip.IsShown = category is { IsRandom: true } or { IsRing: true };
        formattedText.Init(category?.IsRing == true ? ringText : randomText);
        // A fully transparent colour counts as none given.
        pill.Colour = colour.Alpha == 0 ? Unknown : colour;
        // The category of random questions is called so in every language: the game finds it by this name.
        name.Value = category?.Category == "Random" ? randomText : category?.Category ?? "";
        LoadIcon(category?.IconImagePath);
        FitPill();
    }

    /// <summary>Slides the announcement away from the category.</summary>
    public void AnimateBanner()
    {
        bannerTween?.Kill();
        bannerTween = strip.MoveXTo(-(strip.Width + 300), 0.3f);
    }

    public void KillAnimation() => bannerTween?.Kill();

    private void LoadIcon(string? path)
    {
        // A picture that is already there is kept, but one that failed to load is asked for again.
        if (path == iconPath && picture is not null)
            return;
        iconPath = path;
        // Taken off the icon before it is disposed of, so that the icon never holds a dead
        // picture.
        icon.Picture = null;
        picture?.Dispose();
        picture = null;
        icon.IsShown = false;
        if (string.IsNullOrEmpty(path) || Scene.Find<IPictureDownloads>() is null)
            return;
        Life.GetRemoteTexture(path, loaded =>
        {
            // Another category has been shown meanwhile: the late picture is dropped, and disposed
            // of as nobody else will.
            if (path != iconPath)
            {
                loaded?.Dispose();
                return;
            }
            icon.Picture = picture = loaded;
            icon.IsShown = loaded is not null;
            FitPill();
        });
    }

    private void FitPill()
    {
        // Only the name gives way when the row is too wide. If the row would like 1200, that is
        // 140 over the widest, and a name of 900 gets 760. The old limit is cleared first, or it
        // would be measured in place of the text.
        var row = (Row)name.Parent!;
        row.Padding = icon.IsShown ? new(14, 0, 54, 4) : new(54, 0, 54, 4);
        name.PreferredWidth = null;
        var over = MathF.Max(0, row.Preferred(float.MaxValue).X - Widest);
        name.PreferredWidth = name.Preferred(float.MaxValue).X - over;
        pill.SizeDelta = new(row.Preferred(Widest).X, High);
        AtEndOfFrame(Changed);
    }

    protected override void OnDestroyed() => picture?.Dispose();

    /// <summary>All six colours, slanted.</summary>
    private sealed class Stripes : Node
    {
        public Stripes() => IsFlattened = true;

        protected override void OnDraw(SKCanvas canvas, float alpha)
        {
            // The height is added because the slant pulls the lower end of the stripes to the
            // left. At 1060 by 128 six stripes of 198 reach 1188, and the lower end, moved by
            // about 51, still covers the right edge. The extra unit of width below hides seams.
            var width = (Width + Height) / Colours.Rainbow.Count;
            canvas.Save();
            canvas.Skew(-0.4f, 0);
            for (var i = 0; i < Colours.Rainbow.Count; i++)
                canvas.DrawRect(i * width, 0, width + 1, Height, Scene.Painting.Fill(Colours.Rainbow[i], alpha));
            canvas.Restore();
        }
    }
}
