/*
 * Sets up scenes that show the support screens in chosen states: empty, filled in, sent while
 * empty, and as an overlay over the home screen.
 */
using Quillory.DevTools;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Home;

internal static class SupportStages
{
    [Stage] static void Help(Scene scene) => WaysStages.Page(scene, new NeedHelpView(), "DE");
    [Stage] static void Form(Scene scene) => WaysStages.Page(scene, new SupportView(), "UK");

    [Stage] static void Filled(Scene scene)
    {
        var view = WaysStages.Page(scene, new SupportView(), "DE");
        string[] values =
        [
            "Friederike-Marie", "Hohenstein-Weber", "2026-00012345", "friederike.hohenstein@example.org", "friederike.hohenstein@example.org",
            "Beim letzten Spiel ist der Ton mitten in der Musikfrage verschwunden, und Opa behauptet seitdem, dass er sie gewusst hätte.",
        ];
        // Zip pairs by position and stops at the shorter side, so the values must stand in the
        // order in which FindBelow yields the fields: the repeated address fills two neighbours,
        // the long sentence the sixth.
        foreach (var (field, value) in view.FindBelow<TextField>().Zip(values))
            field.Value = value;
        foreach (var dropdown in view.FindBelow<Dropdown>())
            dropdown.Value = 5;
    }

    [Stage] static void Refused(Scene scene) => WaysStages.Page(scene, new SupportView(), "DE").FindBelow<SupportForm>().Single().ButtonSendRequestTapped();

    [Stage] static void Overlay(Scene scene)
    {
        // Both views are in the scene before Show, and the segue starts from home because it needs
        // a screen to present on.
        var overlay = scene.Add(new SupportOverlayView());
        var home = HomeStages.Make(scene);
        scene.Show(home, overlay);
        new UISegue(home) { transitionType = UISegue.TransitionType.presentOnTop }.Perform(overlay);
    }
}
