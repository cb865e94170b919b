/*
 * Puts profile, settings and region screens into fixed states with sample data, one method marked
 * Stage for each state. The generic Page creates a view and hands WaysStages.Page a callback that
 * fills in a user with long names. The other methods work on the view that comes back, or bring up
 * an overlay above a rules page.
 */
using Quillory.DevTools;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Home;

internal static class ProfileStages
{
    private static T Page<T>(Scene scene, string language) where T : HomeBaseView, new()
    {
        return WaysStages.Page(scene, new T(), language, () =>
        {
            var user = scene.Get<GameRegistrationModel>().User;
            (user.FirstName, user.LastName, user.Email, user.DOB) = ("Friederike-Marie", "Hohenstein-Weber", "friederike-marie.hohenstein-weber@example.org", "07/03/1990");
        });
    }

    [Stage] static void Mine(Scene scene) => Page<MyProfileView>(scene, "DE");

    /// <summary>
    /// Fields are found by position, so a new or moved text field in the form shifts what this
    /// index means.
    /// </summary>
    [Stage] static void Edited(Scene scene) => Page<EditMyProfileView>(scene, "UK").FindBelow<TextField>().ElementAt(2).Value = "fred@example.org";

    [Stage] static void Refused(Scene scene)
    {
        var form = Page<EditMyProfileView>(scene, "DE");
        // Needs at least five text fields. The first is emptied, the third and fourth get
        // addresses that differ, and the fifth gets 32; the second keeps its value.
        var fields = form.FindBelow<TextField>().ToList();
        (fields[0].Value, fields[2].Value, fields[3].Value, fields[4].Value) = ("", "fred@example.org", "freda@example.org", "32");
        form.ButtonSaveChangesTapped();
    }

    [Stage] static void Sound(Scene scene) => Page<SoundSettingsView>(scene, "DE");

    [Stage] static void Menu(Scene scene)
    {
        // Added first, because the next line fetches the overlay from the scene.
        scene.Add(new HomeMenuOverlayView());
        WaysStages.Page(scene, new RulesView(), "DE", () => { }, scene.Get<HomeMenuOverlayView>()).ButtonHamburgerTapped();
    }

    [Stage] static void Regions(Scene scene)
    {
        WaysStages.Page(scene, new RulesView(), "DE", () => scene.Get<SettingsModel>().SetGlobalConfigData(), scene.Add(new SelectRegionView()));
        // Comes after the page is set up, as Show fills its list from the regions in the settings.
        scene.Get<SelectRegionView>().Show();
    }

    /// <summary>For a list without flags.</summary>
    [Stage] static void RegionCodes(Scene scene)
    {
        WaysStages.Page(scene, new RulesView(), "DE", () => scene.Get<SettingsModel>().SetGlobalConfigData());
        var codes = new UIList(new Grid(4) { Cell = new(220, 120), Align = Align.Centre }, () => new UIRegionCell());
        scene.Root.Add(new Box { Colour = Palette.Night, CatchesTaps = true }.Fill().With(codes.Size(1000, 500)));
        codes.Populate(scene.Get<SettingsModel>().Regions);
    }
}
