/*
 * Sets up scenes that show the ways to play, the rules and the instruction overlays with made-up
 * configuration. Page does the shared work: it makes the home screen, sets one how-to-play entry
 * and the language, puts the page among the tabs and shows it above home. RulesOpen goes on from
 * there to open a document, while Videos shows its list without tabs.
 */
using Quillory.Data;
using Quillory.DevTools;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Setup;
using Quillory.Shell;

namespace Quillory.Home;

internal static class WaysStages
{
    internal static T Page<T>(Scene scene, T page, string language, Action? prepare = null, UIView? overlay = null) where T : UIView
    {
        var home = HomeStages.Make(scene);
        Backend.GlobalConfigModel.GlobalConfig!.HowToPlayConfig = [new()];
        scene.Get<SettingsModel>().SetAppLanguage(language);
        scene.Add(new HomeTabs { [TabMenu.Tab.HOME] = home, [TabMenu.Tab.GENIUSES] = new GeniusesView(), [TabMenu.Tab.PLAYERS] = new PlayersView(), [TabMenu.Tab.WAYS_TO_PLAY] = page });
        // Runs when configuration, language and tabs are in place but the page isn't shown yet, so
        // what it changes is there when the page appears.
        prepare?.Invoke();
        // Home always lies beneath the page; an overlay is added to the list only when there is
        // one.
        return scene.Show(page, [home, .. overlay is null ? [] : new[] { overlay }]);
    }

    [Stage] static void TV(Scene scene) => Page(scene, new TVPlayView(), "UK");
    [Stage] static void Table(Scene scene) => Page(scene, new TablePlayView(), "DE");
    [Stage] static void Remote(Scene scene) => Page(scene, new RemotePlayView(), "DE");
    [Stage] static void Travel(Scene scene) => Page(scene, new TravelPlayView(), "UK");

    [Stage] static void Rules(Scene scene) => Page(scene, new RulesView(), "DE");

    [Stage] static void RulesOpen(Scene scene)
    {
        var rules = Page(scene, new RulesView(), "UK");
        rules.ButtonQuickStartGuideTapped();
        // The services' own copy stands in for them.
        var document = Path.Join(Path.GetDirectoryName(Assets.FindFolder()), "content", "media", "documents", "en", "rules.pdf");
        // The viewer is looked for half a second after the tap, not at once. Single throws unless
        // there is exactly one by then.
        scene.Root.After(0.5f, () => rules.FindBelow<Shell.PdfViewer>().Single().Show(File.ReadAllBytes(document)));
    }

    [Stage] static void InstructionsOverlay(Scene scene) => Page(scene, new InstructionsOverlayView(), "UK");

    [Stage] static void ThreeVideos(Scene scene) => Videos(scene, 3);
    [Stage] static void SixVideos(Scene scene) => Videos(scene, 6);

    private static void Videos(Scene scene, int count)
    {
        var list = new HowToPlayOverlayView();
        HomeStages.Make(scene);
        // Numbers run from 1 to count. Only the second entry has a long name, so both lists show a
        // long one among short ones.
        Backend.GlobalConfigModel.GlobalConfig!.HowToPlayConfig = [.. Enumerable.Range(1, count).Select(number => new HowToPlayConfig { Id = $"{number}", Name = number == 2 ? "Die letzte Runde gewinnen" : "Your turn", Image = "x.png", Video = "x.mp4" })];
        scene.Show(list);
    }
}
