using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Questions;

/// <summary>The catalogue's categories in their groups, and the six that are picked for a new game.</summary>
public sealed class CategoriesModel(Localisation localisation) : SceneObject, IModel, ICategoryChoice
{
    public const int CategoriesOfAGame = 6;

    public event Action<OrderedDictionary<string, List<CategoryData>>>? OnCategoriesLoaded;
    public event Action<List<CategoryData>>? OnCategoriesFiltered;
    public event Action<List<CategoryData>>? OnCategoriesSorted;

    /// <summary>The category's key, and whether it is picked now.</summary>
    public event Action<string, bool>? OnCategorySelected;

    /// <summary>How many are picked.</summary>
    public event Action<int>? OnSelectedCategoriesUpdated;

    /// <summary>The picks are, or are no longer, those of the random choice.</summary>
    public event Action<bool>? OnRandomCategoriesSelected;

    public event Action? OnRandomCategoriesSelectionFailed;

    /// <summary>Somebody wants to know more about <see cref="CurrentCategory"/>, whose picture has come by now if it can.</summary>
    public event Action? OnSelectCategoryToPurchase;

    /// <summary>The catalogue's groups hold no category of this id.</summary>
    public event Action<int>? OnSelectCategoryToPurchaseError;

    /// <summary>By the name of their group; null until the catalogue has arrived.</summary>
    public OrderedDictionary<string, List<CategoryData>>? Categories { get; private set; }

    public List<CategoryTag> Tags { get; private set; } = [];

    /// <summary>Those that come with the board game. Their lists have a place of their own.</summary>
    public List<CategoryData> coreCategories { get; private set; } = [];

    /// <summary>In the order in which they were picked.</summary>
    public List<CategoryData> SelectedCategories { get; private set; } = [];

    /// <summary>A group's name, or the text for all categories.</summary>
    public string CurrentFilter { get; private set; } = "";

    public List<CategoryData> FilteredCategories { get; private set; } = [];
    public List<CategoryData> SortedCategories { get; private set; } = [];
    public CategoriesSort.Type CurrentSorting { get; private set; } = CategoriesSort.Type.Recommended;

    /// <summary>The age groups of the new game's players, as numbers. Written by the game's set-up.</summary>
    public List<int> DistinctPlayers { get; set; } = [];

    /// <summary>The category of the detail view.</summary>
    public CategoryData? CurrentCategory { get; private set; }

    /// <summary>Whether that view shows the category, not a multipack.</summary>
    public bool CategorySelected { get; set; }

    public ShownPicture CurrentCategoryTexture => field ??= new(Life, "category");

    public bool UsedRandomSelection { get; private set; }
    public bool HasAddOnCategories => Categories?.Count > 0;

    private string AllCategories => localisation.Text(Constants.TERM_ALL_CATEGORIES);

    public void Init(Action<IModel> onCompleted, Action<IModel, string> onFailed)
    {
        SelectedCategories = [];
        CurrentFilter = AllCategories;
        onCompleted(this);
    }

    public void LoadCategories(List<Item> items, List<CategoryTag> tags)
    {
        List<CategoryData> catalogue = [.. items.Select(item => item.Data).OfType<CategoryData>()];
        Tags = tags;
        coreCategories = [.. catalogue.Where(category => category.IsCoreCategory).DistinctBy(category => category.Id)];
        var groups = new OrderedDictionary<string, List<CategoryData>>();
        foreach (var tag in tags.Where(tag => tag.TagName is not null).OrderBy(tag => tag.Order))
            groups.TryAdd(tag.TagName, [.. tag.CategoryIds
                .Select(id => catalogue.Find(category => category.Id == id)).OfType<CategoryData>()
                .OrderBy(category => category.CreatedDate)]);
        Categories = groups;
        OnCategoriesLoaded?.Invoke(groups);
    }

    /// <summary>The current list without the core categories.</summary>
    public List<CategoryData> GetFilterOwnedCategories(bool isShop) => SortedCategories.FindAll(category => !category.IsCoreCategory);

    /// <summary>Every player's age group has questions in it.</summary>
    public bool IsCategoryOpen(CategoryData category) => DistinctPlayers.TrueForAll(category.GetAgeList().Contains);

    public void PickCategory(CategoryData category)
    {
        Pick(category);
        OnSelectedCategoriesUpdated?.Invoke(SelectedCategories.Count);
    }

    /// <summary>As far as they are still there, and open to these players.</summary>
    public void PickAgain(List<CategoryData> before)
    {
        List<CategoryData> known = [.. coreCategories, .. (Categories?.Values ?? Enumerable.Empty<List<CategoryData>>()).SelectMany(group => group)];
        PickUpTo(CategoriesOfAGame, before.Select(category => known.Find(other => other.Id == category.Id)).OfType<CategoryData>().Where(IsCategoryOpen));
    }

    public void UnPickCategory(CategoryData category)
    {
        if (SelectedCategories.RemoveAll(picked => picked.Category == category.Category) > 0)
            OnCategorySelected?.Invoke(category.Category, false);
        UsedRandomSelection = false;
        OnSelectedCategoriesUpdated?.Invoke(SelectedCategories.Count);
        OnRandomCategoriesSelected?.Invoke(false);
    }

    public void SelectCategoryToPurchase(CategoryData category)
    {
        (CurrentCategory, CategorySelected) = (category, true);
        CurrentCategoryTexture.Load(category.ButtonImagePath, () => OnSelectCategoryToPurchase?.Invoke());
    }

    public void SelectCategoryToPurchase(int categoryId)
    {
        if ((Categories?.Values ?? Enumerable.Empty<List<CategoryData>>()).SelectMany(group => group).FirstOrDefault(category => category.Id == categoryId) is { } category)
            SelectCategoryToPurchase(category);
        else
            OnSelectCategoryToPurchaseError?.Invoke(categoryId);
    }

    public void ResetPickedCategory()
    {
        SelectedCategories.Clear();
        UsedRandomSelection = false;
        OnSelectedCategoriesUpdated?.Invoke(0);
    }

    public void DeselectCategories()
    {
        while (SelectedCategories is [.., var last])
        {
            SelectedCategories.RemoveAt(SelectedCategories.Count - 1);
            OnCategorySelected?.Invoke(last.Category, false);
        }
        UsedRandomSelection = false;
        OnRandomCategoriesSelected?.Invoke(false);
    }

    /// <summary>Picks six categories by chance, three or four of them core ones where there are enough others; or lets go of all picks.</summary>
    public void SetRandomSelection(bool isOn)
    {
        if (!isOn || SelectedCategories.Count > 0)
            DeselectCategories();
        if (!isOn)
            return;
        var others = GetFilterOwnedCategories(isShop: false).FindAll(IsCategoryOpen);
        var coreCount = Scene.Random.Next(3, 5);
        List<CategoryData> candidates = [.. others, .. coreCategories];
        if (candidates.Count < CategoriesOfAGame)
        {
            Scene.Log.Warning($"[CategoriesModel] {candidates.Count} categories are too few for a random choice");
            OnRandomCategoriesSelectionFailed?.Invoke();
            return;
        }
        UsedRandomSelection = true;
        candidates = [.. candidates.OrderBy(_ => Scene.Random.NextSingle())];
        PickUpTo(Math.Max(coreCount, CategoriesOfAGame - others.Count), candidates.Where(category => category.IsCoreCategory));
        PickUpTo(CategoriesOfAGame, candidates.Where(category => !category.IsCoreCategory));
        if (SelectedCategories.Count == CategoriesOfAGame)
            OnRandomCategoriesSelected?.Invoke(true);
        else
            OnRandomCategoriesSelectionFailed?.Invoke();
        OnSelectedCategoriesUpdated?.Invoke(SelectedCategories.Count);
    }

    /// <param name="tag">A group's name, or the text for all categories.</param>
    public void FilterCategories(string tag)
    {
        CurrentFilter = tag;
        FilteredCategories = tag == AllCategories
            ? [.. (Categories?.Values ?? Enumerable.Empty<List<CategoryData>>()).SelectMany(group => group).Distinct()]
            : [.. Categories?.GetValueOrDefault(tag) ?? []];
        OnCategoriesFiltered?.Invoke(FilteredCategories);
    }

    public void SortCategories(CategoriesSort.Type type, bool isShop)
    {
        CurrentSorting = type;
        FilteredCategories = FilteredCategories.FindAll(category => !category.IsCoreCategory);
        SortedCategories = type switch
        {
            CategoriesSort.Type.Latest => [.. FilteredCategories.OrderByDescending(category => category.CreatedDate)],
            CategoriesSort.Type.Recommended => SortByList(FilteredCategories, TagOfRecommendation()?.CategoryIds ?? []),
            _ => [],
        };
        if (type is not (CategoriesSort.Type.Latest or CategoriesSort.Type.Recommended))
            Scene.Log.Error($"Unknown sort order {type}");
        OnCategoriesSorted?.Invoke(SortedCategories);
    }

    /// <param name="sorting">"latest", or anything else for the recommended order.</param>
    public void SetRemoteConfigSorting(string sorting)
    {
        CurrentSorting = sorting == "latest" ? CategoriesSort.Type.Latest : CategoriesSort.Type.Recommended;
        Scene.Log.Information($"[CategoriesModel] Sorting set to {CurrentSorting}");
    }

    private void Pick(CategoryData category)
    {
        if (SelectedCategories.Exists(picked => picked.Category == category.Category))
            return;
        SelectedCategories.Add(category);
        OnCategorySelected?.Invoke(category.Category, true);
    }

    private void PickUpTo(int count, IEnumerable<CategoryData> categories)
    {
        foreach (var category in categories)
            if (SelectedCategories.Count < count)
                Pick(category);
    }

    private CategoryTag? TagOfRecommendation()
    {
        if (CurrentFilter != AllCategories)
            return Tags.Find(tag => tag.TagName == CurrentFilter);
        var name = localisation.Translate(Constants.TERM_SUGGESTED_FOR_YOU);
        if (string.IsNullOrEmpty(name))
            name = Constants.TERM_SUGGESTED_FOR_YOU.Replace('_', ' ');
        return Tags.Find(tag => name.Equals(tag.TagName, StringComparison.OrdinalIgnoreCase));
    }

    /// <summary>Those of the list first, in its order; the others after them, in their own.</summary>
    private static List<CategoryData> SortByList(List<CategoryData> categories, List<int> ids) => [.. categories.OrderBy(category =>
        ids.IndexOf(category.Id) is var place and >= 0 ? place : int.MaxValue)];
}
