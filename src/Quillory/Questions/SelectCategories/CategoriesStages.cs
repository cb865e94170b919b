using Quillory.Backend;
using Quillory.Data;
using Quillory.DevTools;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Home;
using Quillory.Setup;
using Quillory.Shell;

namespace Quillory.Questions;

internal static class CategoriesStages
{
    private static readonly (string Name, string File, bool IsCore)[] Catalogue =
    [
        ("PUB QUIZ", "pub-quiz", true), ("BACK TO SCHOOL", "back-to-school", true), ("QUICK THINKING", "quick-thinking", true),
        ("SOUND AND MUSIC", "sound-and-music", true), ("TV, FILM AND BOOKS", "tv-film-and-books", true), ("BREAKING NEWS", "breaking-news", true),
        ("ANIMALS AND NATURE", "animals-and-nature", false), ("FOOD AND KITCHEN", "food-and-kitchen", false), ("OUR PLANET", "our-planet", false),
        ("SPORT AND GAMES", "sport-and-games", false), ("SCIENCE AND INVENTIONS", "science-and-inventions", false),
    ];

    /// <summary>Fills the catalogue and shows the screen.</summary>
    internal static CategoriesModel Open(Scene scene, Action<List<CategoryData>>? change = null)
    {
        BackendModels.AddTo(scene, new HttpTransport(new LocalMedia(), onTheSpot: true), new BackendSettings(), scene.Get<IDeviceFacts>());
        OfflineServices.AddTo(scene);
        scene.Get<GameSetupModel>().BeginGameSetup();
        var setup = scene.Get<GameSetupController>();
        setup.SetPlayersType(Players.Type.Individual);
        scene.Get<GameSetupModel>().GameSetupData.SelectedPlayers = [new Player { UserId = 1, Name = "Ada", Ages = [AgeLevel.Age.JUNIOR, AgeLevel.Age.TEEN, AgeLevel.Age.ADULT] }];
        setup.CompletePlayersGameSetup();
        var categories = Sample();
        change?.Invoke(categories);
        var model = scene.Get<CategoriesModel>();
        model.LoadCategories([.. categories.Select(category => new Item { ItemType = "category", Data = category })],
            [new CategoryTag { TagName = "Child Friendly", Order = 1, CategoryIdString = string.Join(',', categories.Select(category => category.Id)) }]);
        var sheet = scene.Add(new PurchaseCategoryView());
        var screen = new SelectCategoriesView { SegueToPurchaseCategoryView = { targetView = sheet } };
        scene.Show(screen, sheet, scene.Add(new PopupOverlayView()));
        return model;
    }

    internal static List<CategoryData> Sample() =>
        [.. Catalogue.Select((category, place) => new CategoryData
        {
            Id = place + 1, Category = category.Name, Type = category.IsCore ? 1 : 0, AgeList = [1, 2, 3], PercentageUsed = place % 3 == 1 ? $"{place * 9}%" : null,
            ButtonImagePath = $"categories/{category.File}.png", ImageTimeStamp = "1", Description = "A little of everything: who at the table knows a bit about a lot?",
        })];

    [Stage] static void Choice(Scene scene)
    {
        var model = Open(scene);
        foreach (var category in model.coreCategories.Take(3))
            model.PickCategory(category);
    }

    [Stage] static void AllStates(Scene scene)
    {
        scene.Get<Localisation>().CurrentLanguage = "DE";
        var model = Open(scene, categories =>
        {
            categories[1].PercentageUsed = "100%";
            categories[4].AgeList = [3];
            categories[7].AgeList = [2, 3];
            for (var i = 0; i < 9; i++)
                categories.Add(new CategoryData { Id = 50 + i, Category = "SÜDSEEINSELN, SEEFAHRER UND SCHIFFBRÜCHIGE", AgeList = [1, 2, 3], ButtonImagePath = "categories/our-planet.png" });
        });
        model.SetRandomSelection(true);
    }
}
