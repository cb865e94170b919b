/*
 * Shows one category name of a bundle as a row of text, up to two lines that shrink from
 * LargestName to 27 when space is short.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>The name of a category in a bundle.</summary>
public sealed class UIMultiPackCategory : ListCell<MultiPackThumbnailData>
{
    public const float LargestName = 50;

    public UIMultiPackCategory()
    {
        PreferredHeight = 92;
        Category = Add(new Text(Fonts.FormName with { Colour = Palette.Ink }) { Align = TextAlign.Left, MaxLines = 2, MinSize = 27, MaxSize = LargestName, IsPlain = true });
    }

    public Text Category { get; }

    /// <summary>
    /// A missing name gives an empty row rather than a null text.
    /// </summary>
    public override void Init(MultiPackThumbnailData data) => Category.Value = data.CategoryName ?? "";
}
