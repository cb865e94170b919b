/*
 * Lets a bundle use the category tile: it keeps its own typed MultiPackData and replaces the
 * progress, the data type and what a tap on more info selects.
 */
using Quillory.Data;
using Quillory.Questions;

namespace Quillory.Home;

/// <summary>The tile of a bundle of categories.</summary>
public sealed class UIMultiPackCell : UICategoryCell
{
    private MultiPackData multiPack = null!;

    public UIMultiPackCell() => buttonThumbnailSize = 512;

    private MultiPacksController Controller => Scene.Get<MultiPacksController>();

    protected override float PercentageUsed
    {
        get
        {
            // The percentage is read right after the call, so this relies on the callback running
            // before GetPercentageUsed returns.
            var percentage = "";
            Controller.GetPercentageUsed(multiPack, text => percentage = text);
            return new CategoryData { PercentageUsed = percentage }.NormalisedProgress;
        }
    }

    public override Type GetDataType() => typeof(MultiPackData);

    public override void Init(ShopItemData data)
    {
        // Kept before base.Init, because PercentageUsed needs the bundle as soon as the base asks
        // for it.
        multiPack = (MultiPackData)data;
        base.Init(data);
    }

    public override void ButtonMoreInfoTapped()
    {
        // Cleared first, so that whoever hears of the selected bundle no longer finds a category
        // marked as selected.
        Scene.Get<CategoriesModel>().CategorySelected = false;
        Controller.SelectMultiPackToPurchase(multiPack);
    }
}
