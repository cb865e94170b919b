using Quillory.Data;
using Quillory.DevTools;
using Quillory.Engine.Scenes;
using Quillory.Home;

namespace Quillory.Shell.Overlays;

internal static class OverlayStages
{
    private static void Alert(Scene scene, AlertData alert, bool localise = true)
    {
        var modal = new ModalView();
        scene.Add(modal);
        scene.Show(new HomeRegisteredView(), modal);
        modal.ShowAlert(alert, localise, null);
    }

    [Stage] static void Alert(Scene scene) => Alert(scene, new AlertData
    {
        TitleTerm = Constants.TERM_LEAVE_GAME, MessageTerm = Constants.TERM_WANT_TO_LEAVE_THE_GAME, ButtonTerms = [Constants.TERM_NO, Constants.TERM_YES],
    });

    [Stage] static void LongAlert(Scene scene) => Alert(scene, new AlertData
    {
        TitleTerm = Constants.TERM_GAME_IN_PROGRESS_TITLE, MessageTerm = Constants.TERM_SERVER_OUTAGE,
        ButtonTerms = [Constants.TERM_GAME_IN_PROGRESS_CONTINUE, Constants.TERM_GAME_IN_PROGRESS_CLOSE],
    });

    [Stage] static void AlertWithoutButtons(Scene scene) => Alert(scene, new AlertData
    {
        TitleTerm = "A message", MessageTerm = "Plain words with a <link=\"app://rulesView\">link to the rules</link>.",
    }, localise: false);
}
