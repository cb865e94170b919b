/*
 * Sets up registration, the user agreement and the sound settings as stages, each a scene that
 * opens directly in one state. Most stages build on Form, which prepares offline services, a
 * language and the registration view; they then fill in fields, press the button or open an
 * overlay.
 */
using Quillory.DevTools;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Home;

internal static class AccountStages
{
    /// <summary>
    /// The services come first because the settings model is fetched from them, and the language is
    /// set before any view is built. One home view serves as both the way on and the way back.
    /// </summary>
    private static RegisterGameView Form(Scene scene, string language)
    {
        OfflineServices.AddTo(scene);
        scene.Get<SettingsModel>().SetAppLanguage(language);
        var home = new HomeRegisteredView();
        var agreement = new UserAgreementOverlay();
        scene.Add(agreement);
        var loading = scene.Add(new LoadingView());
        return scene.Show(new RegisterGameView { HomeView = home, UserAgreementView = agreement, BackView = home }, home, agreement, loading);
    }

    /// <summary>
    /// Pairs values with text fields in the order in which they are found. Zip stops at the shorter
    /// list, so four values leave any further fields untouched.
    /// </summary>
    private static void FillIn(RegisterGameView form, params string[] values)
    {
        foreach (var (field, value) in form.FindBelow<TextField>().Zip(values))
            field.Value = value;
    }

    [Stage] static void Registration(Scene scene) => Form(scene, "UK");

    [Stage] static void RegistrationFilled(Scene scene)
    {
        var form = Form(scene, "DE");
        FillIn(form, "Friederike-Marie", "Hohenstein-Weber", "friederike.hohenstein@example.org", "friederike.hohenstein@example.org", "10115", "+49170123456789");
        // A dropdown still at 0 moves to 4; one with another value keeps it.
        foreach (var dropdown in form.FindBelow<Dropdown>())
            dropdown.Value = dropdown.Value == 0 ? 4 : dropdown.Value;
        foreach (var box in form.FindBelow<CheckBox>())
            box.IsOn = true;
    }

    [Stage] static void RegistrationRefused(Scene scene)
    {
        var form = Form(scene, "DE");
        // Both names stay blank and the third and fourth values differ, while the filled form
        // repeats the same value there.
        FillIn(form, "", "", "oma@example.org", "opa@example.org");
        form.ButtonCompleteRegistrationTapped();
    }

    [Stage] static void Agreement(Scene scene)
    {
        Form(scene, "DE");
        var overlay = scene.Get<UserAgreementOverlay>();
        scene.Get<RegisterGameView>().SegueToUserAgreement.Perform();
        // The services' own copy stands in for them.
        var document = Path.Join(Path.GetDirectoryName(Assets.FindFolder()), "content", "media", "documents", "de", "agreement-v1.pdf");
        // Waits half a second after the segue before showing the document. The file is read inside
        // the callback, so a missing one fails then and not while the stage is built.
        scene.Root.After(0.5f, () => overlay.Viewer.Show(File.ReadAllBytes(document)));
    }

    /// <summary>
    /// Does without Form: it takes the home stage and puts the overlay on top, unanimated, so that
    /// it is there at once.
    /// </summary>
    [Stage] static void SoundSettings(Scene scene)
    {
        scene.Add(new SoundSettingsOverlayView());
        scene.Show(HomeStages.Make(scene), scene.Get<SoundSettingsOverlayView>());
        new Shell.UISegue(scene.Get<HomeRegisteredView>()) { transitionType = Shell.UISegue.TransitionType.presentOnTop, animatedTransition = false }
            .Perform(scene.Get<SoundSettingsOverlayView>());
    }

    /// <summary>
    /// Submits the form untouched, with no values filled in.
    /// </summary>
    [Stage] static void RegistrationRefusedInEnglish(Scene scene) => Form(scene, "UK").ButtonCompleteRegistrationTapped();
}
