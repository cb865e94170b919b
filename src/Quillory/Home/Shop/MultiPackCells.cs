using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Questions;
using Quillory.Shell.Look;
using Quillory.Shell.Widgets;

namespace Quillory.Home.Shop;

/// <summary>Picture and name of a category in a bundle.</summary>
public sealed class UIMultiPackThumbnail : ThumbnailCell<MultiPackThumbnailData>
{
    public const float StripHeight = UICategoryThumbnail.StripHeight + NameHeight;
    private const float NameHeight = 76;

    private readonly Text categoryName;

    public UIMultiPackThumbnail() : base(StripHeight)
    {
        Thumbnail.Fill(bottom: NameHeight);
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
    private readonly Text category;

    public UIMultiPackCategory()
    {
        PreferredHeight = 68;
        category = Add(new Text(Fonts.FormName with { Colour = Palette.Ink }) { Align = TextAlign.Left, MaxLines = 1, MinSize = 32, MaxSize = 50, IsPlain = true });
    }

    public override void Init(MultiPackThumbnailData data) => category.Value = data.CategoryName ?? "";
}
