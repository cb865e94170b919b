/*
 * Shows a category of a bundle as a picture with its name below; the cell is the usual strip
 * height plus NameHeight, so the picture keeps its full height.
 */
using Quillory.Data;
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
        // The width follows the picture's height alone, 4 to 3, without the name.
        PreferredWidth = UICategoryThumbnail.StripHeight * 4 / 3;
        // The text is 70 high in a band of 76, which leaves 6 below the picture.
        categoryName = Add(new Text(Fonts.FormName) { MaxLines = 2, MinSize = 28, MaxSize = 36, IsPlain = true }.High(NameHeight - 6).Across(0));
    }

    public override void Init(MultiPackThumbnailData data)
    {
        categoryName.Value = data.CategoryName ?? "";
        Load(data.Thumbnail, NameHeight);
    }
}
