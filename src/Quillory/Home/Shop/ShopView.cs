/*
 * Fills the shop through a chain of events instead of direct results. ShowAll or a chosen filter
 * asks the controller to filter; the filtered event asks for sorting, the sorted event asks for
 * the bundles, and OnMultiPacksLoaded at last puts bundles and sorted categories into the list. A
 * new sorting enters the chain halfway. The tiles stay invisible until Reveal has laid them out.
 * When the catalogue has no add-on categories, the view goes back to the home tab.
 */
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Questions;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>Everything that can be played: bundles first, then the categories of the chosen group. Nothing is sold.</summary>
public sealed partial class ShopView : HomeBaseView
{
    /// <summary>
    /// In the order of the sort dropdown: SetSortBy uses the chosen index here directly.
    /// </summary>
    private static readonly CategoriesSort.Type[] sortingOptions = [CategoriesSort.Type.Latest, CategoriesSort.Type.Recommended];

    /// <summary>
    /// In the order of the filter dropdown. Entry 0 is the translated name for all categories, and
    /// the text itself is what the controller gets as the filter.
    /// </summary>
    private List<string> filters = [];
    private List<ShopItemData> currentShopItems = [];
    private Routine? reveal;

    protected override TabMenu.Tab Tab => TabMenu.Tab.SHOP;

    private CategoriesModel Model => Scene.Get<CategoriesModel>();
    private CategoriesController Controller => Scene.Get<CategoriesController>();
    private MultiPacksModel MultiPacks => Scene.Get<MultiPacksModel>();
    private MultiPacksController PacksController => Scene.Get<MultiPacksController>();

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        // All handlers are added before ShowAll, since the list is filled only by the events that
        // follow from it. Each Hear gets the matching removal along with the addition.
        Hear(OnAllCategoriesLoaded, heard => Model.OnCategoriesLoaded += heard, heard => Model.OnCategoriesLoaded -= heard);
        Hear(OnCategoriesDataUpdated, heard => Model.OnSelectedCategoriesUpdated += heard, heard => Model.OnSelectedCategoriesUpdated -= heard);
        Hear(OnCategoriesSorted, heard => Model.OnCategoriesSorted += heard, heard => Model.OnCategoriesSorted -= heard);
        Hear(OnCategoriesFiltered, heard => Model.OnCategoriesFiltered += heard, heard => Model.OnCategoriesFiltered -= heard);
        Hear(OnMultiPacksLoaded, heard => MultiPacks.OnMultiPacksLoaded += heard, heard => MultiPacks.OnMultiPacksLoaded -= heard);
        Hear(ShowItem, heard => MultiPacks.OnSelectMultiPackToPurchase += heard, heard => MultiPacks.OnSelectMultiPackToPurchase -= heard);
        Hear(SetFilter, heard => filterDropdown.OnValueSelected += heard, heard => filterDropdown.OnValueSelected -= heard);
        Hear(SetSortBy, heard => sortByDropdown.OnValueSelected += heard, heard => sortByDropdown.OnValueSelected -= heard);
        Controller.ResetPickedCategory();
        ShowAll();
        scroll.NormalisedPosition = 0;
    }

    public override void ViewAppeared()
    {
        base.ViewAppeared();
        // Checked once the view has appeared, so that the move to the home tab doesn't start in
        // the middle of this view's own entrance.
        LeaveWhenEmpty();
    }

    public override void ViewDisappeared()
    {
        base.ViewDisappeared();
        // Stopped before the list is cleared, or a waiting Reveal would still lay out and fade in
        // a view that has gone. Both may be null if nothing was built or loaded.
        reveal?.Stop();
        Categories?.Clear();
    }

    /// <summary>There is no catalogue, or nothing in it.</summary>
    private void LeaveWhenEmpty()
    {
        if (!Model.HasAddOnCategories)
            GoTo(TabMenu.Tab.HOME);
    }

    private void OnAllCategoriesLoaded(OrderedDictionary<string, List<CategoryData>> groups)
    {
        ShowAll();
        // Without active input the list is renewed but nobody is sent away; ViewAppeared makes the
        // same check.
        if (InputActive)
            LeaveWhenEmpty();
    }

    private void ShowAll()
    {
        // Starts from the full catalogue: a filter chosen earlier is dropped, while the model's
        // sorting is kept and shown. Without categories the only filter is the one for all.
        var texts = Scene.Get<Localisation>();
        filters = [texts.Text(Constants.TERM_ALL_CATEGORIES), .. Model.Categories?.Keys ?? Enumerable.Empty<string>()];
        (filterDropdown.Options, filterDropdown.Value) = (filters, 0);
        (sortByDropdown.Options, sortByDropdown.Value) = ([.. sortingOptions.Select(option => texts.Text(option.ToString()))], Math.Max(0, Array.IndexOf(sortingOptions, Model.CurrentSorting)));
        categoryHeader.Value = texts.Text(Constants.ADD_ON_CATEGORIES);
        Controller.FilterCategories(filters[0]);
    }

    private void SetFilter(int index)
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        categoryHeader.Value = filters[index];
        Controller.FilterCategories(filters[index]);
    }

    private void SetSortBy(int index)
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        // Skips the filter step, so the chosen group stays as it is.
        Controller.SortCategories(sortingOptions[index], isShop: true);
    }

    /// <summary>
    /// The list in the event isn't used: each step works on what the models hold, and only starts
    /// the next one.
    /// </summary>
    private void OnCategoriesFiltered(List<CategoryData> list) => Controller.SortCategories(Model.CurrentSorting, isShop: true);
    private void OnCategoriesSorted(List<CategoryData> list) => PacksController.LoadMultiPacks();

    private void OnMultiPacksLoaded(List<MultiPackData> multiPacks)
    {
        // SortedCategories is up to date here because bundles are asked for after sorting.
        // GetFiltered narrows down the bundles before they are put in front.
        currentShopItems = [.. PacksController.GetFiltered(multiPacks), .. Model.SortedCategories];
        Categories.Populate(currentShopItems);
        // Hidden first, and an earlier Reveal is stopped, so that two loads in quick succession
        // end in one fade.
        grid.Alpha = 0;
        reveal?.Stop();
        reveal = Run(Reveal());
    }

    /// <summary>Nobody sees the tiles find their places.</summary>
    private IEnumerable<Wait> Reveal()
    {
        // The order matters: new cells are laid out first, then the scroll position is set against
        // their real extent, and only then is anything seen.
        yield return Wait.EndOfFrame;
        scroll.LayoutNow();
        scroll.NormalisedPosition = 0;
        grid.FadeTo(1, 0.2f);
    }

    private void OnCategoriesDataUpdated(int count)
    {
        // Updates the cells in place without a new Populate, so the scroll position stays. Bundles
        // are included, as UIMultiPackCell is a UICategoryCell.
        foreach (var cell in Categories.Cells.OfType<UICategoryCell>())
            cell.UpdateState();
    }
}
