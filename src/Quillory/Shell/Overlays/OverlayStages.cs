/*
 * Puts the overlays of the shell on show, one per stage, each above a freshly made home screen.
 * The alert stages go through the private Alert, the others through Over, which hands the overlay
 * back so that the stage can call its show method. Both add the overlay and call scene.Show with
 * home below it before they fill it with content.
 */
using Quillory.Data;
using Quillory.DevTools;
using Quillory.Engine.Scenes;
using Quillory.Home;

namespace Quillory.Shell;

internal static class OverlayStages
{
    /// <summary>
    /// With localise false the strings of the alert are passed as ready words, as
    /// AlertWithoutButtons does; otherwise they are terms.
    /// </summary>
    private static void Alert(Scene scene, AlertData alert, bool localise = true)
    {
        var home = HomeStages.Make(scene);
        var modal = scene.Add(new ModalView());
        scene.Show(home, modal);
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

    private static T Over<T>(Scene scene, T overlay) where T : UIView
    {
        scene.Add(overlay);
        scene.Show(HomeStages.Make(scene), overlay);
        return overlay;
    }

    [Stage] static void Tooltip(Scene scene) => Over(scene, new PopupOverlayView()).ShowTooltip(TooltipConstants.PLAYERS, TooltipConstants.PLAYERS_TIP);
    [Stage] static void TooltipAlone(Scene scene) => Over(scene, new PopupOverlayView()).ShowTooltipWithoutGenius(TooltipConstants.RINGS, TooltipConstants.RINGS_TIP);
    /// <summary>
    /// Sixty sentences are meant to outgrow the height limit of the tooltip, so that its scrolling
    /// can be seen.
    /// </summary>
    [Stage] static void TooltipTooLong(Scene scene) => Over(scene, new PopupOverlayView()).ShowPointsGameTooltip("Points", string.Join(" ", Enumerable.Repeat("So many words that nobody reads them all.", 60)));
    /// <summary>
    /// The toast stands still from 0.45 s to 2.45 s after the call.
    /// </summary>
    [Stage(PictureAfter = 1)] static void Toast(Scene scene) => Over(scene, new ToastNotificationView()).ShowPlayerConnected("Great-Aunt Wilhelm");
    [Stage] static void Loading(Scene scene) => Over(scene, new LoadingView()).Show();
    [Stage] static void WaitingForHost(Scene scene) => Over(scene, new LoadingView()).ShowWaiting("Online.WaitingForHost", () => { });
}
