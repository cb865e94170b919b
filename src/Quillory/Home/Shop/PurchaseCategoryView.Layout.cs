/*
 * Builds the detail sheet and sizes it to the screen. Layout creates the controls for categories
 * and for bundles together, and Fill in the other part of the class shows those that suit the
 * item. Arrange derives its measures from the screen size, from which strip is shown and from
 * whether there are thumbnails. It therefore has to run again after the item has changed.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Questions;
using Quillory.Shell;

namespace Quillory.Home;

public sealed partial class PurchaseCategoryView
{
    /// <summary>
    /// Padding surrounds and separates the two halves, Between parts picture and strip, and Widest
    /// caps the sheet on wide screens.
    /// </summary>
    private const float Padding = 72, Between = 40, Widest = 2300;

    private Box tint = null!;
    private UIHorizontalSwipe sheet = null!;
    private Node left = null!, right = null!, pictureFrame = null!, strip = null!;
    private Image CategoryImage = null!;
    private Text CategoryName = null!, description = null!, Age = null!, Questions = null!, Progress = null!;
    private Label percentageLabel = null!;
    private Node progressTrack = null!;
    /// <summary>
    /// Its length is set through AnchorMax as a share of the track, so it needs no measuring here.
    /// </summary>
    private Box progressBar = null!;
    private ScrollView categoryStrip = null!, multiPackStrip = null!;
    private UIList thumbnailList = null!, multiPackThumbnailList = null!, multiPackCategoriesListLeft = null!, multiPackCategoriesListRight = null!;
    private Row multiPackCategories = null!;

    /// <summary>
    /// Both strips fill the same node and would overlap if shown together. The two kinds of
    /// thumbnail share one generic tap handler.
    /// </summary>
    protected override Node Layout() => new Node(
        tint = new Shade(ButtonCloseTapped),
        sheet = new UIHorizontalSwipe().With(
            // Its right edge stays outside, also while it swings in.
            new Box { Colour = Palette.Paper, Radius = 72, Shadow = new(Palette.Shadow, 60, 0) }.Fill(right: -200),
            left = new Node(
                pictureFrame = new Box { Colour = Palette.PaperShade, Radius = 48, Shadow = new(Palette.Shadow, 30, 12) }.With(
                    CategoryImage = new Image { Fit = Fit.Inside, Radius = 48 }.Fill()),
                strip = new Node(
                    categoryStrip = Strip(thumbnailList = new UIList(new Row(24) { Stretches = false, AlignAcross = Align.Start }, () => new UICategoryThumbnail { OnTapped = ThumbnailTapped })),
                    multiPackStrip = Strip(multiPackThumbnailList = new UIList(new Row(24) { Stretches = false, AlignAcross = Align.Start }, () => new UIMultiPackThumbnail { OnTapped = ThumbnailTapped })))),
            right = new Column(36,
                new Node(CategoryName = new Text(Fonts.PaperHead) { Align = TextAlign.Left, MaxLines = 2, MinSize = 48, MaxSize = Fonts.PaperHead.Size, IsPlain = true }.Fill(right: 110)).High(180),
                new Row(28, Fact(Age = Value(), "Shop.Ages", out _), Fact(Questions = Value(), "Shop.Questions", out _), Fact(Progress = Value(), "Shop.Answered", out percentageLabel).With(
                    progressTrack = new Box { Colour = Palette.FieldEdge, Radius = 9 }.High(18).Across(0, 32, 32, 22).With(progressBar = new Box { Colour = Palette.Accent, Radius = 9 }))).High(170),
                (description = new Text(Fonts.PaperText) { Align = TextAlign.Left, VerticalAlign = VerticalAlign.Top, MinSize = 34, MaxSize = 56, IsPlain = true }).Grows(),
                multiPackCategories = new Row(28,
                    (multiPackCategoriesListLeft = new UIList(new Column(4) { Align = Align.Start }, static () => new UIMultiPackCategory())).Grows(),
                    (multiPackCategoriesListRight = new UIList(new Column(4) { Align = Align.Start }, static () => new UIMultiPackCategory())).Grows())),
            new CloseButton(ButtonCloseTapped, size: 104).At(1, 1, -48, -44)));

    private static ScrollView Strip(UIList list) => new ScrollView(list, isVertical: false) { SoftEdges = new(0, 0, 24, 0) }.Fill();

    private static Text Value() => new Text(Fonts.PaperText with { Weight = 800 }) { MaxLines = 1, IsPlain = true }.High(72);

    /// <summary>
    /// Hands back the caption because the one for progress is hidden for bundles, whose bar takes
    /// its place; the other two are discarded.
    /// </summary>
    private static Node Fact(Text value, string term, out Label caption) => new Box { Colour = Palette.PaperShade, Radius = 36 }.Grows().With(
        new Column(0, value, caption = new Label(Fonts.FormName, term) { MaxLines = 1, MinSize = 26, MaxSize = 42 }.High(52)) { Padding = new(12, 16) });

    /// <summary>A picture of 4:3 with the strip below it, and the words beside them.</summary>
    protected override void Arrange()
    {
        var width = MathF.Min(Width - 120, Widest);
        // Bundle thumbnails carry a name below the picture and so need a higher strip.
        var below = multiPackStrip.IsShown ? UIMultiPackThumbnail.StripHeight : UICategoryThumbnail.StripHeight;
        // A category without picture questions has nothing to show there.
        var foot = multiPackStrip.IsShown || thumbnailList.Cells.Count > 0 ? Between + below : 0;
        // The smaller of two limits: half the width left after three paddings, or the width that
        // fits the free height at 4:3. With a screen of 2400 by 1200 and no strip, these are (2280
        // - 216) / 2 = 1032 and 960 * 4 / 3 = 1280. The picture is then 1032 by 774 and the sheet
        // 918 high. The 96 keeps the sheet off the top and bottom of the screen.
        var picture = MathF.Min((width - 3 * Padding) * 0.5f, (Height - 96 - 2 * Padding - foot) * 4 / 3);
        var height = picture * 3 / 4;
        // Passes on the present X, so a new arrangement during the slide doesn't make the sheet
        // jump.
        sheet.Size(width, height + foot + 2 * Padding).At(1, 0.5f, sheet.X);
        left.Size(picture, height + foot).At(0, 0.5f, Padding);
        pictureFrame.High(height).Across(1);
        strip.High(below).Across(0);
        // Starts after the left padding, the picture and the padding between the halves.
        right.Fill(2 * Padding + picture, Padding, Padding, Padding);
    }
}
