/*
 * Provides the two list cells that present a bundle's categories, one with a picture and one with
 * the name alone. Both take the same MultiPackThumbnailData, and a missing name shows as empty
 * text.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Questions;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>Picture and name of a category in a bundle.</summary>
public sealed class UIMultiPackThumbnail : ThumbnailCell<MultiPackThumbnailData>
{
    public const float StripHeight = UICategoryThumbnail.StripHeight + NameHeight;
    private const float NameHeight = 76;

    private readonly Text categoryName;

    public UIMultiPackThumbnail() : base(StripHeight)
    {
        Thumbnail.Fill(bottom: NameHeight);
        // The strip is higher than that of plain categories by the height of the name, so the
        // picture keeps the full UICategoryThumbnail.StripHeight and its 4:3 width follows from
        // that.
        PreferredWidth = UICategoryThumbnail.StripHeight * 4 / 3;
        categoryName = Add(new Text(Fonts.FormName) { MaxLines = 2, MinSize = 28, MaxSize = 36, IsPlain = true }.High(NameHeight - 6).Across(0));
    }

    public override void Init(MultiPackThumbnailData data)
    {
        categoryName.Value = data.CategoryName ?? "";
        Load(data.Thumbnail, NameHeight);
    }
}

/// <summary>The name of a category in a bundle.</summary>
public sealed class UIMultiPackCategory : ListCell<MultiPackThumbnailData>
{
    /// <summary>
    /// Also the upper limit that PurchaseCategoryView gives to TextSizeUpdater for these names.
    /// </summary>
    public const float LargestName = 50;

    public UIMultiPackCategory()
    {
        PreferredHeight = 68;
        Category = Add(new Text(Fonts.FormName with { Colour = Palette.Ink }) { Align = TextAlign.Left, MaxLines = 1, MinSize = 27, MaxSize = LargestName, IsPlain = true });
    }

    public Text Category { get; }

    public override void Init(MultiPackThumbnailData data) => Category.Value = data.CategoryName ?? "";
}
