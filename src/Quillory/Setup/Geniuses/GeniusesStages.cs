/*
 * Prepares scenes that show the chooser and the geniuses page for development. The chooser needs
 * only the setup models and a popup view; the page is made by Page, with offline services and the
 * home tabs around it.
 */
using Quillory.Data;
using Quillory.DevTools;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Home;
using Quillory.Shell;

namespace Quillory.Setup;

internal static class GeniusesStages
{
    [Stage] static void ChooseCharacter(Scene scene)
    {
        scene.Get<Localisation>().CurrentLanguage = "DE";
        var setup = SetupModels.AddTo(scene);
        // Init fills the pool, from which the loop then takes three geniuses; with an empty pool
        // SelectCharacter would do nothing.
        setup.Init(_ => { }, (_, _) => { });
        foreach (var taken in (ReadOnlySpan<CharacterData.CharacterName>)[CharacterData.CharacterName.Pasko, CharacterData.CharacterName.Renwy, CharacterData.CharacterName.Zelvina])
            setup.SelectCharacter(taken, null);
        scene.Show(new ChooseCharacterView(), scene.Add(new PopupOverlayView())).Show(_ => { });
    }

    [Stage] static void Geniuses(Scene scene) => Page(scene, "UK");

    /// <summary>
    /// The picture comes at 4, after the taps at 1 and 2, so it shows Renwy selected straight after
    /// Tamsk.
    /// </summary>
    [Stage(PictureAfter = 4)] static void Introduced(Scene scene)
    {
        var page = Page(scene, "DE");
        page.After(1, () => scene.Get<GeniusesInfoController>().GeniusTapped(CharacterData.CharacterName.Tamsk));
        page.After(2, () => scene.Get<GeniusesInfoController>().GeniusTapped(CharacterData.CharacterName.Renwy));
    }

    private static GeniusesView Page(Scene scene, string language)
    {
        OfflineServices.AddTo(scene);
        scene.Get<SettingsModel>().SetAppLanguage(language);
        var page = new GeniusesView();
        scene.Add(new HomeTabs { [TabMenu.Tab.HOME] = new HomeRegisteredView(), [TabMenu.Tab.GENIUSES] = page });
        return scene.Show(page);
    }
}
