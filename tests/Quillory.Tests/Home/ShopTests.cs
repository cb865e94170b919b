/*
 * Checks the shop: its list of items, the sheet that tells about one item, links to a category,
 * and the sums for a bundle. The scene is entered in the constructor and left in Dispose, so tests
 * may call views and models directly. Most go through OpenItem or a link and then read Sheet,
 * while the last one replaces the catalogue and asks the controller for its figures.
 */
using System.Globalization;
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Home;
using Quillory.Questions;
using Quillory.Shell;

namespace Quillory.Tests.Home;

public sealed class ShopTests : IDisposable
{
    private readonly TestDevice device = new();
    private readonly IDisposable running;
    private readonly ShopView shop;

    public ShopTests()
    {
        running = device.Scene.Enter();
        shop = ShopStages.Open(device.Scene);
        device.Scene.AdvanceBy(1);
    }

    public void Dispose()
    {
        // The scene has to be left before the device that owns it is disposed.
        running.Dispose();
        device.Dispose();
    }

    private T Get<T>() where T : class => device.Scene.Get<T>();
    private PurchaseCategoryView Sheet => Get<PurchaseCategoryView>();
    /// <summary>
    /// A query and not a stored list: it reads the cells anew each time, so the same property
    /// serves before and after filtering.
    /// </summary>
    private IEnumerable<string> Items => shop.FindBelow<UICategoryCell>().Select(cell => cell.Name);

    private void Tap(Node node)
    {
        device.Tap(node);
        device.Scene.AdvanceBy(1);
    }

    /// <summary>
    /// The tap goes to the button inside the cell. Single throws if two items share a name.
    /// </summary>
    private void OpenItem(string name) => Tap(shop.FindBelow<UICategoryCell>().Single(cell => cell.Name == name).FindBelow<UIButton>().Single());
    /// <summary>
    /// Hidden labels don't count, and the text has to match as a whole.
    /// </summary>
    private bool SheetSays(string text) => Sheet.FindBelow<Text>().Any(label => label.IsShownInScene && label.Value == text);

    [Fact]
    public void Bundles_come_first_and_a_group_keeps_those_that_share_a_category()
    {
        Assert.Equal(["RAINY SUNDAY", "OFF INTO THE WILD", "CLEVER HEADS", "ANIMALS AND NATURE", "OUR PLANET", "FOOD AND KITCHEN", "SCIENCE AND INVENTIONS", "SPORT AND GAMES"], Items);
        Tap(shop.FindBelow<Dropdown>().Single(field => field.Name == "Filter"));
        // The same words may stand in more than one label, so the last one shown is taken.
        Tap(shop.FindBelow<Text>().Last(text => text.Value == "Home and hobbies" && text.IsShownInScene));
        // CLEVER HEADS drops out, while the other two bundles stay and still precede the
        // categories.
        Assert.Equal(["RAINY SUNDAY", "OFF INTO THE WILD", "FOOD AND KITCHEN", "SPORT AND GAMES"], Items);
    }

    [Fact]
    public void An_item_tells_more_about_itself_and_goes_again()
    {
        OpenItem("CLEVER HEADS");
        // A bundle has BUNDLE added to its name on the sheet; the plain category below keeps its
        // name as it is.
        Assert.True(Sheet.InputActive && SheetSays("CLEVER HEADS BUNDLE") && SheetSays("420"));
        Tap(Sheet.FindBelow<IconButton>().Single());
        Assert.Equal((false, true), (Sheet.IsVisible, shop.InputActive));
        OpenItem("OUR PLANET");
        Assert.True(SheetSays("OUR PLANET") && SheetSays("84"));
    }

    [Fact]
    public void A_tapped_picture_is_shown_large_and_tapped_again_gives_way_to_the_items_own()
    {
        OpenItem("OUR PLANET");
        var own = Get<CategoriesModel>().CurrentCategoryTexture.Picture;
        var thumbnail = Sheet.FindBelow<UICategoryThumbnail>().First();
        // Found by its picture before the tap and then held, since the picture is what the taps
        // change.
        var large = Sheet.FindBelow<Image>().Single(image => image.Picture == own);
        Tap(thumbnail);
        Assert.Same(thumbnail.Thumbnail.Picture, large.Picture);
        Tap(thumbnail);
        Assert.Same(own, large.Picture);
    }

    [Fact]
    public void Of_two_quick_choices_the_later_one_opens_once()
    {
        var opened = 0;
        Get<CategoriesModel>().OnSelectCategoryToPurchase += () => opened++;
        shop.OnSelected("app://shopCategory?id=9");
        // No time passes between the two links, so the first is still under way when the second
        // replaces it.
        shop.OnSelected("app://shopCategory?id=7");
        device.Scene.AdvanceBy(1);
        Assert.Equal((1, true), (opened, SheetSays("ANIMALS AND NATURE")));
    }

    [Fact]
    public void A_link_to_a_category_that_is_not_there_says_so_and_leads_to_the_shop()
    {
        var home = Get<HomeTabs>()[TabMenu.Tab.HOME];
        // Leaves the shop first, so that a visible shop at the end is the work of the link.
        Tap(shop.FindBelow<UITabMenuButton>().First());
        ((HomeBaseView)home).OnSelected("app://shopCategory?id=1234");
        device.Scene.AdvanceBy(1);
        Assert.Equal((true, true, false), (shop.IsVisible, Get<ModalView>().IsVisible, Sheet.IsVisible));
    }

    /// <summary>
    /// Shares are weighted by questions: for "1,2", 40 of 100 and 5 of 50 make 45 of 150, or 30%,
    /// where a plain mean would give 25%. For "3", 33% of 10 becomes 3 whole questions, so 30%.
    /// Infinity% counts as none played, so "1,4" gives 40 of 200, or 20%. An unknown id, an id that
    /// is no number and an empty list add nothing, and a total of 0 gives 0%.
    /// </summary>
    [Theory]
    [InlineData("", 0, "0%")]
    [InlineData("77,x", 0, "0%")]
    [InlineData("1,2", 150, "30%")]
    [InlineData("3", 10, "30%")]
    [InlineData("1,4", 200, "20%")]
    public void A_bundle_counts_what_its_categories_have(string ids, int questions, string played)
    {
        Get<CatalogModel>().Take(new Catalog
        {
            Items = [.. new[] { (1, 100, "40%"), (2, 50, "10%"), (3, 10, "33%"), (4, 100, "Infinity%") }.Select(category => new Item
            {
                ItemType = "category", Data = new() { Id = category.Item1, Category = category.Item1.ToString(CultureInfo.InvariantCulture), QuestionsCount = category.Item2, PercentageUsed = category.Item3 },
            })],
        }, []);
        var pack = new MultiPackData { Package = "", CategoriesId = ids };
        Get<MultiPacksController>().GetQuestionCount(pack, count => Assert.Equal(questions, count));
        Get<MultiPacksController>().GetPercentageUsed(pack, text => Assert.Equal(played, text));
    }
}
