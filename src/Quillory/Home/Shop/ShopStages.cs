/*
 * Sets up the shop with made-up data so that it can be looked at in several states. Each stage
 * calls Open, which puts models and tabs into the scene, lets FillCatalogue hand a sample
 * catalogue to CatalogModel, and then shows the shop. A stage that needs other data passes a
 * change callback, which alters the catalogue and tags before the models take them. Stages that
 * show a purchase sheet call Open first and select an item half a second later.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.DevTools;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Questions;
using Quillory.Setup;

namespace Quillory.Home;

internal static class ShopStages
{
    /// <summary>The shop with a catalogue, and the sheet for its items.</summary>
    internal static ShopView Open(Scene scene, string language = "UK", Action<Catalog, List<CategoryTag>>? change = null)
    {
        // The models and the home have to be in the scene before FillCatalogue asks for its model
        // and controller.
        BackendModels.AddTo(scene, new HttpTransport(new LocalMedia(), onTheSpot: true), new BackendSettings(), scene.Get<IDeviceFacts>());
        var home = HomeStages.Make(scene);
        // Set before the shop is built and shown, since ShowAll reads its texts in the current
        // language.
        scene.Get<Localisation>().CurrentLanguage = language;
        FillCatalogue(scene, change);
        var shop = new ShopView();
        scene.Add(new HomeTabs { [TabMenu.Tab.HOME] = home, [TabMenu.Tab.GENIUSES] = new GeniusesView(), [TabMenu.Tab.PLAYERS] = new PlayersView(), [TabMenu.Tab.SHOP] = shop });
        return scene.Show(shop, home, scene.Add(new PurchaseCategoryView()));
    }

    private static void FillCatalogue(Scene scene, Action<Catalog, List<CategoryTag>>? change)
    {
        var categories = CategoriesStages.Sample();
        // Every sample category gets the same count and pictures, so the tiles differ only by what
        // Sample gives them.
        foreach (var category in categories)
            (category.QuestionsCount, category.Image1, category.Image2, category.Image3, category.Image4) =
                (84, "our-planet/africa.png", "our-planet/flag-gr.png", "our-planet/eiffel.png", "our-planet/flag-jp.png");
        var catalogue = new Catalog
        {
            Items = categories.ConvertAll(category => new Item { Id = $"category_{category.Category}", ItemType = "category", Data = category }),
            Packages =
            [
                Pack(201, "RAINY SUNDAY", "rainy-sunday", "5,3,8,4", "The sofa is taken, the kettle is on and nobody wants to go out: stories, riddles and something to nibble."),
                Pack(202, "OFF INTO THE WILD", "off-into-the-wild", "9,7,10", "Lace up your boots!"),
                Pack(203, "CLEVER HEADS", "clever-heads", "11,2,3,6,9", "For those whose hand is up before the question ends."),
            ],
        };
        List<CategoryTag> tags =
        [
            new() { TagName = "Suggested for you", Order = 1, CategoryIdString = "7,9,8,11,10" },
            new() { TagName = "Home and hobbies", Order = 2, CategoryIdString = "8,10" },
        ];
        // Runs on the very lists that Take receives next; a later change would come after the
        // models were given their data.
        change?.Invoke(catalogue, tags);
        // Take comes before LoadCategories, which then has the catalogue and tags to work on.
        scene.Get<CatalogModel>().Take(catalogue, tags);
        scene.Get<CategoriesController>().LoadCategories();
    }

    /// <summary>
    /// The numbers in categories are joined by commas and refer to category ids: pack 201 holds 5,
    /// 3, 8 and 4.
    /// </summary>
    private static MultiPackItem Pack(int id, string name, string picture, string categories, string description) => new()
    {
        Id = $"package_{name}", ItemType = "package",
        Data = new MultiPackData { Id = id, Package = name, ButtonImagePath = $"packs/{picture}.png", ImageTimeStamp = "1", CategoriesId = categories, Description = description, FinalAgeList = ["1", "2", "3"] },
    };

    [Stage] static void Catalogue(Scene scene) => Open(scene);

    /// <summary>Long names, and more than fits.</summary>
    [Stage]
    static void Full(Scene scene) => Open(scene, "DE", (catalogue, tags) =>
    {
        // Adds twelve items with ids 50 to 61, used from 50% to 61%.
        for (var id = 50; id < 62; id++)
            catalogue.Items.Add(new Item { ItemType = "category", Data = new CategoryData { Id = id, Category = "SÜDSEEINSELN, SEEFAHRER UND SCHIFFBRÜCHIGE", PercentageUsed = $"{id}%", AgeList = [3], ButtonImagePath = "categories/our-planet.png" } });
        // Range(50, 12) gives "50,51,…,61", the same ids as the loop above; change both together
        // or the tag names categories that don't exist.
        tags.Add(new() { TagName = "Für lange Abende zu Hause", Order = 3, CategoryIdString = string.Join(',', Enumerable.Range(50, 12)) });
    });

    [Stage]
    static void Category(Scene scene)
    {
        Open(scene);
        // Waits until the shop has been shown, as it listens for selections only from
        // ViewWillAppear on.
        scene.Root.Life.After(0.5f, () => scene.Get<CategoriesController>().SelectCategoryToPurchase(9));
    }

    [Stage]
    static void MultiPack(Scene scene)
    {
        Open(scene, "DE", (catalogue, _) =>
        {
            // These are the five ids of pack 203. Single throws when an id is missing from the
            // sample or there twice, so a changed sample shows up here.
            foreach (var (id, name) in new[] { (11, "WISSEN UND ERFINDUNGEN"), (2, "ZURÜCK ZUR SCHULE"), (3, "SCHNELL GESCHALTET"), (6, "FERNSEHEN, FILM UND BÜCHER"), (9, "UNSER PLANET") })
                catalogue.Items.Single(item => item.Data!.Id == id).Data!.Category = name;
            // The last package is 203, the one whose categories were just renamed.
            catalogue.Packages[^1].Data!.Description = "Für alle, die sich schon melden, bevor die Frage zu Ende ist. Die anderen holen die Kekse.";
        });
        scene.Root.Life.After(0.5f, () => scene.Get<MultiPacksController>().SelectMultiPackToPurchase(scene.Get<MultiPacksModel>().MultiPacks[^1]));
    }
}
