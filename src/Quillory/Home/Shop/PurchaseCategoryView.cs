/*
 * Runs the detail sheet for the selected category or bundle, from sliding in to releasing its
 * picture. ViewWillAppear fills the controls from the models, arranges them and starts the slide.
 * Close button, shade and swipe end in Close, which slides the sheet out before the segue
 * dismisses the view. Meanwhile a tapped thumbnail can stand in for the main picture, which
 * shownPicture keeps for the way back.
 */
using System.Globalization;
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Questions;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>A sheet over the screen from which it was opened: one category or bundle, with its pictures.</summary>
public sealed partial class PurchaseCategoryView : UIView
{
    private const float SlideIn = 0.35f, SlideOut = 0.2f;

    private readonly UISegue SegueClose;
    /// <summary>
    /// Belongs to the model that loaded it; this view fetches it when shown and releases it on
    /// disappearing.
    /// </summary>
    private ShownPicture? shownPicture;
    private Node? frame;
    private Tween? sliding;
    private bool isClosing;

    /// <summary>
    /// The segue doesn't animate, because Close has already moved the sheet out when it is
    /// performed.
    /// </summary>
    public PurchaseCategoryView() => SegueClose = new UISegue(this) { transitionType = UISegue.TransitionType.dismiss, animatedTransition = false };

    private CategoriesModel Categories => Scene.Get<CategoriesModel>();
    private MultiPacksController MultiPacks => Scene.Get<MultiPacksController>();
    private ProductMetrics Metrics => Scene.Get<AnalyticsModel>().ProductMetrics;

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        PlaySound(Constants.SFX_SLIDE_MENU_IN);
        isClosing = false;
        Hear(Close, heard => sheet.OnSwipe += heard, heard => sheet.OnSwipe -= heard);
        // The order matters: Arrange needs to know which strip is shown and how many thumbnails
        // there are, and the start position outside the screen needs the width that Arrange sets.
        Fill();
        Arrange();
        sheet.X = sheet.Width;
        tint.Alpha = 0;
        sliding?.Kill();
        sliding = Sequence().Append(tint.FadeTo(1, 0.25f)).Join(sheet.MoveXTo(0, SlideIn).Ease(Ease.OutCubic));
    }

    public override void ViewDisappeared()
    {
        base.ViewDisappeared();
        sliding?.Kill();
        // The image lets go of the picture before its owner releases it below. The null checks
        // allow for a view whose layout was never built.
        CategoryImage?.Picture = null;
        thumbnailList?.Clear();
        multiPackThumbnailList?.Clear();
        multiPackCategoriesListLeft?.Clear();
        multiPackCategoriesListRight?.Clear();
        shownPicture?.Release();
        shownPicture = null;
    }

    public void ButtonCloseTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        Close();
    }

    private void Close()
    {
        // Several ways of closing can come together; the first one wins, so sound and slide aren't
        // started twice.
        if (isClosing)
            return;
        isClosing = true;
        PlaySound(Constants.SFX_SLIDE_MENU_OUT);
        sliding?.Kill();
        // The segue is performed at the end of the slide; otherwise the sheet would vanish at
        // once.
        sliding = Sequence().Append(tint.FadeTo(0, SlideOut)).Join(sheet.MoveXTo(sheet.Width, SlideOut)).OnComplete(SegueClose.Perform);
    }

    // The item

    private void Fill()
    {
        // A frame may be left from the thumbnail tapped last.
        HideFrame();
        var isCategory = Categories.CategorySelected;
        categoryStrip.IsShown = percentageLabel.IsShown = isCategory;
        multiPackStrip.IsShown = multiPackCategories.IsShown = progressTrack.IsShown = !isCategory;
        if (isCategory && Categories.CurrentCategory is { } category)
            Show(category);
        else if (!isCategory && Scene.Get<MultiPacksModel>().CurrentMultiPack is { } multiPack)
            Show(multiPack);
        // Must follow Show, which sets shownPicture. If there is no current item, the picture is
        // empty.
        CategoryImage.Picture = shownPicture?.Picture;
        categoryStrip.NormalisedPosition = multiPackStrip.NormalisedPosition = 0;
    }

    private void Show(CategoryData category)
    {
        Show((ShopItemData)category, category.Category);
        shownPicture = Categories.CurrentCategoryTexture;
        // PercentageUsed is read only when there is progress, so it may be missing for a category
        // not yet played.
        ShowNumbers(category.QuestionsCount, category.NormalisedProgress > 0 ? category.PercentageUsed! : "0%");
        // Empty paths are dropped. If none is left, Arrange makes no room for the strip.
        thumbnailList.Populate(new[] { category.Image1, category.Image2, category.Image3, category.Image4, category.Image5 }.Where(path => !string.IsNullOrEmpty(path)).Cast<object>());
        Metrics.LogCategoryDetailShown(category);
    }

    private void Show(MultiPackData multiPack)
    {
        Show(multiPack, $"{multiPack.Package} {Scene.Get<Localisation>().Text(Constants.MULTIPACK)}");
        shownPicture = Scene.Get<MultiPacksModel>().CurrentMultiPackTexture;
        // MultiPacksController answers before it returns, so the figures are in place when Arrange
        // runs.
        MultiPacks.GetQuestionCount(multiPack, count => MultiPacks.GetPercentageUsed(multiPack, percentage =>
        {
            ShowNumbers(count, percentage);
            // Turns "30%" into 0.3 of the track. The parsing relies on GetPercentageUsed giving a
            // whole number and a percent sign.
            progressBar.AnchorMax = new(Math.Clamp(int.Parse(percentage.TrimEnd('%'), CultureInfo.InvariantCulture) / 100f, 0, 1), 1);
        }));
        MultiPacks.GetThumbnailsData(multiPack, categories =>
        {
            multiPackThumbnailList.Populate(categories);
            // Rounded up, so the left column takes the odd one: five names are split into three
            // and two, a single one stands on the left.
            var half = (categories.Length + 1) / 2;
            multiPackCategoriesListLeft.Populate(categories[..half]);
            multiPackCategoriesListRight.Populate(categories[half..]);
            // Runs after both lists are populated, as it collects the names from their cells to
            // size them together.
            new TextSizeUpdater(UIMultiPackCategory.LargestName, [.. multiPackCategories.FindBelow<UIMultiPackCategory>().Select(cell => cell.Category)]).UpdateFontSize();
        });
        Metrics.LogMultiPackDetailShown(multiPack);
    }

    private void Show(ShopItemData item, string name)
    {
        Scene.Log.Information($"Showing the item {item.GetId()}");
        (CategoryName.Value, description.Value, Age.Value) = (name, item.GetDescription() ?? "", item.GetAge());
    }

    private void ShowNumbers(int questions, string percentage) =>
        (Questions.Value, Progress.Value) = (questions.ToString(CultureInfo.InvariantCulture), percentage);

    // The pictures below it

    private void ThumbnailTapped<T>(ThumbnailCell<T> cell) where T : notnull
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        HideFrame();
        // A second tap on the thumbnail now shown brings back the item's own picture, without a
        // frame since that has just been removed.
        if (CategoryImage.Picture == cell.Thumbnail.Picture)
        {
            CategoryImage.Picture = shownPicture?.Picture;
            return;
        }
        CategoryImage.Picture = cell.Thumbnail.Picture;
        CategoryImage.Alpha = 0.3f;
        CategoryImage.FadeTo(1, 0.2f);
        // Added to the cell itself, so it scrolls along with the strip.
        frame = cell.Add(new Box { Colour = default, Border = 10, BorderColour = Palette.Accent, Radius = 24 });
    }

    private void HideFrame()
    {
        frame?.Destroy();
        // Forgotten once destroyed, so calling this again does nothing.
        frame = null;
    }
}
