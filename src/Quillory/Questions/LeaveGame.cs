using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Online;
using Quillory.Play;
using Quillory.Shell.Overlays;

namespace Quillory.Questions;

/// <summary>The way out of a running game, behind the Home buttons of its screens.</summary>
public static class LeaveGame
{
    /// <param name="left">Runs when the game is reported and the room is left.</param>
    public static void Ask(Action? left = null)
    {
        var scene = Scene.Current;
        scene.Get<IAlerts>().ShowAlert(new AlertData
        {
            TitleTerm = Constants.TERM_WARNING, MessageTerm = Constants.TERM_ARE_YOU_SURE_YOU_WANT_TO_GO_HOME, ButtonTerms = [Constants.TERM_OK, Constants.TERM_CANCEL],
        }, localise: true, button =>
        {
            if (button == Constants.TERM_OK)
                Leave(scene, left);
        });
    }

    private static void Leave(Scene scene, Action? left)
    {
        var loading = scene.Find<LoadingView>();
        loading?.Show();
        // The game is forgotten here only once the backend has it.
        scene.Get<GameController>().SaveGameToServer(() =>
        {
            loading?.Hide();
            scene.Get<PhotonController>().LeaveRoom();
            left?.Invoke();
        }, alert =>
        {
            loading?.Hide();
            scene.Get<IAlerts>().ShowAlert(alert, localise: false, null);
        });
    }
}
