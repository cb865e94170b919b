/*
 * Checks how the categories of a loaded catalogue are grouped, sorted, picked and drawn at random.
 * A test fills items and tags through Add and Group, then Load serves them as a backend reply and
 * lets the controller fill the model. The model's events are written to heard as short words, so
 * their order can be compared as well as their content.
 */
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Home;
using Quillory.Questions;
using Quillory.Tests.Backend;

namespace Quillory.Tests.Questions;

public sealed class CategoriesTests : IDisposable
{
    private const string All = "All categories";

    private readonly TestBackend backend = new();
    private readonly CatalogModel catalogue;
    private readonly CategoriesModel model;
    private readonly CategoriesController controller;
    private readonly List<Item> items = [];
    private readonly List<CategoryTag> tags = [];
    private readonly List<string> heard = [];

    public CategoriesTests()
    {
        catalogue = new CatalogModel(backend.Api);
        model = new CategoriesModel(new Localisation(Path.Join(Assets.FindFolder(), "languages")));
        controller = new CategoriesController(model, catalogue);
        model.Init(_ => { }, (_, _) => { });
        // Names carry a sign and counts are bare numbers, so -1 in the log means that category 1
        // was dropped.
        model.OnCategorySelected += (category, isPicked) => heard.Add((isPicked ? "+" : "-") + category);
        model.OnSelectedCategoriesUpdated += count => heard.Add(count.ToString());
        model.OnRandomCategoriesSelected += isOn => heard.Add(isOn ? "random" : "not random");
        model.OnRandomCategoriesSelectionFailed += () => heard.Add("failed");
    }

    public void Dispose() => backend.Dispose();

    private void Load()
    {
        backend.Reply(Serialization.SerializeObject(new { data = new { status = "success", data = new Catalog { Items = items }, tags } }));
        catalogue.LoadCatalogData(7, "UK", controller.LoadCategories, null);
        backend.Scene.AdvanceBy(0.1);
    }

    /// <summary>Named by their ids; the later ones are the older ones.</summary>
    private void Add(int id, bool isCore = false, params int[] ages) => items.Add(new Item
    {
        ItemType = "category",
        Data = new CategoryData { Id = id, Category = id.ToString(), Type = isCore ? 1 : 0, AgeList = [.. ages], CreatedDate = new DateTime(2026, 1, 28 - id % 28) },
    });

    private void Group(string name, int order, string ids) => tags.Add(new CategoryTag { TagName = name, Order = order, CategoryIdString = ids });

    private static string Ids(IEnumerable<CategoryData> categories) => string.Join(",", categories.Select(category => category.Id));

    private void ShowAll()
    {
        Load();
        controller.FilterCategories(All);
        controller.SortCategories(CategoriesSort.Type.Latest, isShop: false);
    }

    [Theory]
    [InlineData(All, CategoriesSort.Type.Latest, "1,2,3,4")]
    [InlineData(All, CategoriesSort.Type.Recommended, "4,1,3,2")]
    [InlineData("Nature", CategoriesSort.Type.Recommended, "2,3")]
    [InlineData("Nature", CategoriesSort.Type.Latest, "2,3")]
    [InlineData("Home", CategoriesSort.Type.Recommended, "3,1")]
    [InlineData("home", CategoriesSort.Type.Recommended, "")]
    [InlineData(All, (CategoriesSort.Type)2, "")]
    public void Lists_are_filtered_by_group_and_sorted(string filter, CategoriesSort.Type sorting, string expected)
    {
        // Ids 1 to 6 are dated from 27 down to 22 January, which makes ascending ids the Latest
        // order.
        for (var id = 1; id <= 4; id++)
            Add(id);
        Add(5, isCore: true);
        // In no group, and so missing from the expected lists, even from that of all categories.
        Add(6);
        // The core category 5 stays in the group but is left out of the sorted list when isShop is
        // false; 77 belongs to no item and is dropped.
        Group("Nature", 2, "2,3,5,77");
        Group("Home", 1, "3,1");
        // A second group of the same name is ignored: category 1 does not turn up in Nature.
        Group("Nature", 3, "1");
        // Leads the Recommended order of all categories with its own sequence 4,1. Within one
        // group Recommended keeps the order of the ids given, so Home yields 3,1.
        Group("Suggested for you", 4, "4,1");
        Load();
        Assert.Equal(["Home", "Nature", "Suggested for you"], model.Categories!.Keys);
        Assert.Equal("5,3,2", Ids(model.Categories["Nature"]));
        Assert.Equal("5", Ids(model.coreCategories));
        controller.FilterCategories(filter);
        controller.SortCategories(sorting, isShop: false);
        Assert.Equal(expected, Ids(model.SortedCategories));
    }

    [Fact]
    public void A_pick_counts_once_and_an_unpick_ends_the_random_choice()
    {
        var (sport, music) = (new CategoryData { Category = "Sport" }, new CategoryData { Category = "Music" });
        controller.PickCategory(sport);
        // Another object with the same name is the same category: the count is raised again, but
        // no new pick.
        controller.PickCategory(new CategoryData { Category = "Sport" });
        controller.PickCategory(music);
        controller.UnPickCategory(sport);
        controller.ResetPickedCategory();
        Assert.Equal(["+Sport", "1", "1", "+Music", "2", "-Sport", "1", "not random", "0"], heard);
    }

    [Theory]
    [InlineData(8, 5, 3, 4)]
    [InlineData(3, 5, 3, 4)]
    [InlineData(2, 5, 4, 4)]
    [InlineData(0, 6, 6, 6)]
    [InlineData(5, 1, 1, 1)]
    public void The_random_choice_mixes_core_categories_with_others(int others, int core, int fewestCore, int mostCore)
    {
        for (var id = 1; id <= others; id++)
            Add(id, false, 1, 3);
        // Suits age 3 alone, while the players' ages are 1 and 3, so it must not be drawn.
        Add(20, false, 3);
        for (var id = 30; id < 30 + core; id++)
            Add(id, isCore: true);
        // A category without a group would not be listed, so all of them go into one.
        Group("Everything", 1, string.Join(",", items.Select(item => item.Data!.Id)));
        ShowAll();
        model.DistinctPlayers = [1, 3];
        var coreCounts = new HashSet<int>();
        var choices = new HashSet<string>();
        for (var time = 0; time < 40; time++)
        {
            controller.SetRandomSelection(true);
            Assert.Equal(6, model.SelectedCategories.DistinctBy(category => category.Category).Count());
            Assert.DoesNotContain(model.SelectedCategories, category => category.Id == 20);
            Assert.True(model.UsedRandomSelection);
            Assert.Equal(["random", "6"], heard[^2..]);
            coreCounts.Add(model.SelectedCategories.Count(category => category.IsCoreCategory));
            // The ids are joined in the order drawn. With 0 others and 6 core ones the same six
            // come up each time, so the more than ten different strings must come from their
            // order.
            choices.Add(Ids(model.SelectedCategories));
        }
        // Three or four of the six are core if both kinds suffice; a shortage of one is filled
        // from the other, as 2 others call for 4 core ones and 1 core one for 5 others. Both ends
        // of the range have to turn up within the forty draws.
        Assert.Equal((fewestCore, mostCore), (coreCounts.Min(), coreCounts.Max()));
        Assert.True(choices.Count > 10);
        controller.SetRandomSelection(false);
        Assert.Empty(model.SelectedCategories);
        Assert.False(model.UsedRandomSelection);
    }

    [Fact]
    public void Too_few_categories_fail_the_random_choice()
    {
        for (var id = 1; id <= 5; id++)
            Add(id, isCore: id > 2);
        Group("Everything", 1, "1,2,3,4,5");
        ShowAll();
        controller.PickCategory(items[0].Data!);
        heard.Clear();
        // Six are needed and five exist. The earlier pick is given up all the same.
        controller.SetRandomSelection(true);
        Assert.Equal(["-1", "not random", "failed"], heard);
        Assert.False(model.UsedRandomSelection);
    }

    [Fact]
    public void A_game_gets_two_more_categories_and_the_picks_stay()
    {
        foreach (var name in new[] { "PITFALL", "Random" })
            items.Add(new Item { Id = "category_" + name, ItemType = "category", Data = new CategoryData { Category = name, IsHidden = true } });
        Load();
        for (var id = 1; id <= 6; id++)
            controller.PickCategory(new CategoryData { Category = id.ToString() });
        // Done twice to show that the extra ones are not added to the picks, which would make the
        // second list longer.
        for (var time = 0; time < 2; time++)
            controller.LoadExtraCategories(categories => Assert.Equal(["1", "2", "3", "4", "5", "6", "PITFALL", "Random"], categories.Select(category => category.Category)));
        Assert.Equal(6, model.SelectedCategories.Count);
        items.RemoveAt(0);
        Load();
        controller.LoadExtraCategories(categories => Assert.Equal("Random", categories[6].Category));
    }
}
