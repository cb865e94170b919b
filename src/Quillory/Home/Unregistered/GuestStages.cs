/*
 * Sets up scenes for the home of a guest, the home for a new game and the popup about an
 * unfinished one. Open prepares the services, language and settings for the guest's home, and its
 * stages differ in language, moment and a tap.
 */
using Quillory.Data;
using Quillory.DevTools;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Home;

internal static class GuestStages
{
    /// <summary>
    /// An empty view to fill the destinations that the home views require.
    /// </summary>
    private sealed class Elsewhere : UIView;

    private static HomeUnregisteredView Open(Scene scene, string language)
    {
        OfflineServices.AddTo(scene);
        scene.Get<SettingsModel>().SetAppLanguage(language);
        // Marks the region question as asked, so CheckForForceRegion returns early and no picker
        // covers the picture.
        scene.Get<SettingsStore>().Set(Constants.FORCE_REGION_SELECTION, 1);
        var popup = scene.Add(new FirstGameInfoPopupView());
        return scene.Show(new HomeUnregisteredView { RegisterGameView = new Elsewhere(), JoinGameOverlay = new Elsewhere(), ReconnectView = new Elsewhere() }, popup);
    }

    /// <summary>
    /// Falls within Animate's opening Wait(1), while the tint still lies over everything; the
    /// stages at 4 wait for the lights and the buttons' glow.
    /// </summary>
    [Stage(PictureAfter = 0.9f)] static void Dark(Scene scene) => Open(scene, "UK");
    [Stage(PictureAfter = 4)] static void Home(Scene scene) => Open(scene, "DE");
    [Stage] static void FirstGame(Scene scene) => Open(scene, "DE").ButtonJoinGameTapped();

    [Stage(PictureAfter = 4)] static void NewGameHome(Scene scene)
    {
        OfflineServices.AddTo(scene);
        scene.Add(new SelectRegionView());
        scene.Add(new RulesView());
        scene.Show(new HomePlayNewGameView { NewGameSetupView = new Elsewhere(), ReconnectView = new Elsewhere(), JoinGameView = new Elsewhere() });
    }

    [Stage] static void UnfinishedGame(Scene scene)
    {
        scene.Get<Localisation>().CurrentLanguage = "DE";
        scene.Show(new NotCompleteGamePopupView());
    }
}
