/*
 * Runs the category screen between the models, which hold the data and raise events, and the
 * controllers, which take the player's wishes. ViewWillAppear resets the picks, subscribes and
 * asks for the first filter. From there a chain of events fills the lists: filtered leads to
 * sorted, and sorted populates both lists and starts Reveal. Taps and toggles only call the
 * controller; the bar and the next button follow when the model reports a new count. When the
 * setup model reports completion, the view moves on to the game and then has a room created.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Online;
using Quillory.Setup;
using Quillory.Shell;

namespace Quillory.Questions;

/// <summary>The last step of a new game's setup: six categories, one by one or by chance.</summary>
public sealed partial class SelectCategoriesView : SettingsView
{
    private const float CaptionOffset = 400;
    /// <summary>
    /// Seconds between the start of the segue to the game and the call that creates the room.
    /// </summary>
    private const float RoomDelay = 0.25f;

    /// <summary>
    /// The sort dropdown's index points into this array, so its order is the order on screen. The
    /// members' names also serve as localisation terms.
    /// </summary>
    private static readonly CategoriesSort.Type[] sortingOptions = [CategoriesSort.Type.Latest, CategoriesSort.Type.Recommended];

    private readonly RoomServiceWait roomService;
    private OrderedDictionary<string, List<CategoryData>> categories = [];
    /// <summary>
    /// Matches the filter dropdown entry by entry: index 0 is the localised text for all
    /// categories, the group keys follow. With groups A and B, index 2 is B.
    /// </summary>
    private List<string> filters = [];
    private List<CategoryData> currentShopItems = [];
    /// <summary>
    /// The running Reveal, kept so that a newer one or the view's disappearance can stop it.
    /// </summary>
    private Routine? reveal;

    public SelectCategoriesView()
    {
        SegueToSelectPlayersView = Push();
        SegueToSeletTeamsView = Push();
        SegueToHomeView = new UISegue(this);
        SegueToPlayGameView = new UISegue(this);
        SegueToPurchaseCategoryView = new UISegue(this) { transitionType = UISegue.TransitionType.presentOnTop };
        roomService = new RoomServiceWait(this);

        UISegue Push() => new(this) { animatedTransitionType = UISegue.AnimatedTransitionType.pushRight };
    }

    public UISegue SegueToSelectPlayersView { get; }
    public UISegue SegueToSeletTeamsView { get; }
    public UISegue SegueToHomeView { get; }
    public UISegue SegueToPlayGameView { get; }
    public UISegue SegueToPurchaseCategoryView { get; }

    private CategoriesModel Model => Scene.Get<CategoriesModel>();
    private CategoriesController Controller => Scene.Get<CategoriesController>();
    private GameSetupModel Setup => Scene.Get<GameSetupModel>();
    private string Text(string term) => Scene.Get<Localisation>().Text(term);

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        // Picks of an earlier visit go before anybody listens: they make no sound.
        randomSelectionToggle.SetState(false);
        Controller.SetRandomSelection(false);
        Audio.ResetSoundPitch();
        Controller.ResetPickedCategory();
        Model.PickAgain(Setup.GameSetupData.Categories ?? []);
        // Must come before FilterCategories below, whose answer arrives as events and fills the
        // lists.
        Subscribe();
        ButtonNext.IsShown = true;
        // The picks were restored before Subscribe, so no handler has shown their count yet.
        ShowCount(Model.SelectedCategories.Count);
        // Hidden until Reveal has let the new tiles settle.
        grid.Alpha = coreRow.Alpha = 0;
        // Without loaded categories the dropdown still gets its entry for all, so filters[0]
        // exists.
        categories = Model.Categories ?? [];
        BuildDropdowns();
        Controller.FilterCategories(filters[0]);
        scroll.NormalisedPosition = 0;
    }

    public override void ViewAppeared()
    {
        base.ViewAppeared();
        AtEndOfFrame(FitCaption);
    }

    protected override void Left()
    {
        roomService.Cancel();
        ButtonNext.Rest();
    }

    public override void ViewDisappeared()
    {
        base.ViewDisappeared();
        reveal?.Stop();
        coreCategories?.Clear();
        categoriesList?.Clear();
    }

    private void Subscribe()
    {
        // Hear takes one way to add a handler and one to remove it, so both lambdas of a line must
        // name the same event. Subscribe runs at each appearance; a handler left behind would
        // answer twice.
        Hear(OnCategoriesLoaded, heard => Model.OnCategoriesLoaded += heard, heard => Model.OnCategoriesLoaded -= heard);
        Hear(OnCategoriesFiltered, heard => Model.OnCategoriesFiltered += heard, heard => Model.OnCategoriesFiltered -= heard);
        Hear(OnCategoriesSorted, heard => Model.OnCategoriesSorted += heard, heard => Model.OnCategoriesSorted -= heard);
        Hear(OnSelectedCategoriesUpdated, heard => Model.OnSelectedCategoriesUpdated += heard, heard => Model.OnSelectedCategoriesUpdated -= heard);
        Hear(OnRandomCategoriesSelected, heard => Model.OnRandomCategoriesSelected += heard, heard => Model.OnRandomCategoriesSelected -= heard);
        Hear(OnRandomCategoriesSelectionFailed, heard => Model.OnRandomCategoriesSelectionFailed += heard, heard => Model.OnRandomCategoriesSelectionFailed -= heard);
        Hear(OnSelectCategoryToPurchase, heard => Model.OnSelectCategoryToPurchase += heard, heard => Model.OnSelectCategoryToPurchase -= heard);
        Hear(OnCategoriesSetupCompleted, heard => Setup.OnCategoriesSetupCompleted += heard, heard => Setup.OnCategoriesSetupCompleted -= heard);
        Hear(SetRandomSelection, heard => randomSelectionToggle.OnTapped += heard, heard => randomSelectionToggle.OnTapped -= heard);
        Hear(SetFilter, heard => filterSelector.OnValueSelected += heard, heard => filterSelector.OnValueSelected -= heard);
        Hear(SetSortBy, heard => sortSelector.OnValueSelected += heard, heard => sortSelector.OnValueSelected -= heard);
    }

    // The lists

    private void OnCategoriesLoaded(OrderedDictionary<string, List<CategoryData>> groups)
    {
        categories = groups;
        BuildDropdowns();
        // BuildDropdowns has put the filter back to index 0, so the list must be filtered by that
        // entry too.
        Controller.FilterCategories(filters[0]);
    }

    private void BuildDropdowns()
    {
        // Options and values are set together with filters, because SetFilter looks the chosen
        // index up there. If the current sorting isn't among the options, IndexOf gives -1 and
        // Math.Max selects entry 0.
        filters = [Text(Constants.TERM_ALL_CATEGORIES), .. categories.Keys];
        (filterSelector.Options, filterSelector.Value) = (filters, 0);
        (sortSelector.Options, sortSelector.Value) = ([.. sortingOptions.Select(option => Text(option.ToString()))], Math.Max(0, Array.IndexOf(sortingOptions, Model.CurrentSorting)));
        categoryHeader.Value = Text(Constants.ADD_ON_CATEGORIES);
    }

    private void SetFilter(int index)
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        Controller.FilterCategories(filters[index]);
        categoryHeader.Value = filters[index];
    }

    private void SetSortBy(int index)
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        Controller.SortCategories(sortingOptions[index], false);
    }

    /// <summary>
    /// A new filter keeps the chosen sorting. The lists aren't filled here but in
    /// OnCategoriesSorted, which this call leads to.
    /// </summary>
    private void OnCategoriesFiltered(List<CategoryData> list) => Controller.SortCategories(Model.CurrentSorting, false);

    /// <summary>
    /// Fills both lists from the model rather than from the argument. A Reveal still running is
    /// stopped first, or it would show the grids before the new tiles have had their frames.
    /// </summary>
    private void OnCategoriesSorted(List<CategoryData> list)
    {
        coreCategories.Populate(Model.coreCategories);
        currentShopItems = Model.GetFilterOwnedCategories(isShop: false);
        categoriesList.Populate(currentShopItems);
        reveal?.Stop();
        reveal = Run(Reveal());
    }

    /// <summary>Nobody sees the tiles find their places.</summary>
    private IEnumerable<Wait> Reveal()
    {
        // Four frames pass, then the layout is forced and gets one more frame before both grids
        // turn opaque.
        for (var frame = 0; frame < 4; frame++)
            yield return Wait.EndOfFrame;
        grid.LayoutNow();
        yield return Wait.EndOfFrame;
        grid.Alpha = coreRow.Alpha = 1;
    }

    // The picks

    private void OnSelectedCategoriesUpdated(int count)
    {
        Audio.PlayCategorySound(Constants.SFX_CATEGORY_BUTTON_TAPPED, count);
        ShowCount(count);
    }

    /// <summary>
    /// The model's answer to SetRandomSelection: the toggle shows what really happened, and the
    /// count is read from the model because the event carries only the switch.
    /// </summary>
    private void OnRandomCategoriesSelected(bool isOn)
    {
        randomSelectionToggle.SetState(isOn);
        var count = Model.SelectedCategories.Count;
        ShowCount(count);
        if (count == 0)
            Controller.ResetPickedCategory();
    }

    private void ShowCount(int count)
    {
        categoriesSelectionBar.UpdateBar(count);
        // Only a full set lets the player go on: with five picks the button stays barred, with six
        // it opens.
        ButtonNext.Allow(count == CategoriesModel.CategoriesOfAGame);
    }

    private void SetRandomSelection(bool isOn)
    {
        Scene.Log.Information($"Random selection {isOn}");
        PlaySound(Constants.SFX_BUTTONTAP);
        // Only asks for the picks; the result comes back through OnRandomCategoriesSelected or
        // OnRandomCategoriesSelectionFailed.
        Controller.SetRandomSelection(isOn);
        Scene.Get<AnalyticsModel>().ProductMetrics.LogToggleForRandomSelectionInteracted(isOn);
    }

    private void OnRandomCategoriesSelectionFailed()
    {
        Scene.Get<IAlerts>().Tell(Constants.TERM_ERROR, Constants.TERM_RANDOM_SELECTION_ERROR);
        randomSelectionToggle.SetState(false);
    }

    private void OnSelectCategoryToPurchase() => SegueToPurchaseCategoryView.Perform();

    // Buttons

    public void CoreCategoriesTooltipTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        Scene.Get<PopupOverlayView>().ShowTooltip(TooltipConstants.CORE_CATEGORIES, TooltipConstants.CORE_CATEGORIES_TIP);
    }

    public void ButtonLetsGoTapped()
    {
        PlaySound(Constants.SFX_NEXT_BUTTON_TAPPED);
        // The completion step is handed over as a delegate, not called here. The screen itself
        // leaves only on OnCategoriesSetupCompleted.
        Controller.LoadExtraCategories(Scene.Get<GameSetupController>().CompleteCategoriesGameSetup);
    }

    public void ButtonBackTapped()
    {
        PlaySound(Constants.SFX_BACK_BUTTON_TAPPED);
        Setup.BringBackSides();
        (Setup.GameSetupData.PlayersType == Players.Type.Individual ? SegueToSelectPlayersView : SegueToSeletTeamsView).Perform();
    }

    public void ButtonHomeTapped() => DiscardSetup.Ask(SegueToHomeView.Perform);

    private void OnCategoriesSetupCompleted() => roomService.Proceed(() =>
    {
        ButtonNext.Rest();
        ButtonNext.IsShown = false;
        SegueToPlayGameView.Perform();
        // Unscaled, so the delay doesn't depend on the game's time scale.
        Life.After(RoomDelay, () => Scene.Get<PhotonController>().CreateRoom(""), unscaled: true);
    });
}
