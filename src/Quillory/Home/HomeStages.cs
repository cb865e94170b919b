/*
 * Sets up the registered home on offline services, as stages that show it plain or with everything
 * filled in. Make adds the services and returns a home that is not yet shown, WithTabs puts that
 * home into a set of tabs, and the stages then show it. The inbox stages start from Make as well.
 */
using Quillory.Data;
using Quillory.DevTools;
using Quillory.Engine.Drawing;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Setup;
using Quillory.Shell;

namespace Quillory.Home;

internal static class HomeStages
{
    /// <summary>
    /// An empty view, enough to give the home somewhere to lead to.
    /// </summary>
    private sealed class Elsewhere : UIView;

    /// <summary>The home with its models, to be shown or to stand behind something else.</summary>
    public static HomeRegisteredView Make(Scene scene)
    {
        // The services come first, since callers fetch models such as the settings from the scene
        // as soon as this returns.
        OfflineServices.AddTo(scene);
        return new HomeRegisteredView();
    }

    private static HomeRegisteredView WithTabs(Scene scene)
    {
        var home = Make(scene);
        scene.Add(new HomeTabs { [TabMenu.Tab.HOME] = home, [TabMenu.Tab.GENIUSES] = new GeniusesView(), [TabMenu.Tab.PLAYERS] = new PlayersView() });
        return home;
    }

    [Stage] static void Home(Scene scene)
    {
        var home = WithTabs(scene);
        scene.Show(home, scene.Get<HomeTabs>()[TabMenu.Tab.GENIUSES]);
    }

    /// <summary>Everything that the home can offer.</summary>
    [Stage] static void Full(Scene scene)
    {
        var home = WithTabs(scene);
        scene.Get<SettingsModel>().SetAppLanguage("DE");
        // One empty view serves as both destinations.
        home.ReconnectView = home.JoinGameOverlay = new Elsewhere();
        var data = scene.Get<AdvertisementModel>().AdvertisementsData;
        (data.Banner.Text, data.ButtonLeft.Text, data.ButtonMiddle.Text, data.ButtonRight.Text) = ("Sechs Ringe, ein Tisch, wer weiß alles?", "Alle Kategorien", "Genau hinhören", "Neu");
        // The pictures lie beside the assets folder, not in it: for /x/assets the path is
        // /x/content/media/home.
        var media = Path.Join(Path.GetDirectoryName(Assets.FindFolder()), "content", "media", "home");
        foreach (var (advertisement, picture) in new[] { (data.Banner, "banner"), (data.ButtonLeft, "categories"), (data.ButtonMiddle, "sounds"), (data.ButtonRight, "news") })
            (advertisement.Link, advertisement.Texture) = ("https://example.org", Picture.Decode(File.ReadAllBytes(Path.Join(media, picture + ".png")), out _));
        scene.Show(home);
        // Not before: the home would go back into it by itself.
        scene.Get<SettingsStore>().Set(Constants.SAVED_GAME, "gameSaved");
        home.ShowSavedGame();
    }
}
