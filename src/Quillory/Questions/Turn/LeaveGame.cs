using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Online;
using Quillory.Play;
using Quillory.Shell;

namespace Quillory.Questions;

/// <summary>The way out of a running game, behind the Home buttons of its screens.</summary>
public static class LeaveGame
{
    public const string End = "Button End Game", Leave = "Button Leave";

    /// <param name="left">Runs when the game is reported and the room is left.</param>
    public static void Ask(Action? left = null)
    {
        var scene = Scene.Current;
        // Who hosts takes the game along; the others can come back.
        var (title, message, leave) = scene.Get<PhotonController>().IsHost
            ? ("Game.EndTitle", "Game.EndForGood", End)
            : (Constants.TERM_ARE_YOU_SURE_YOU_WANT_TO_QUIT, "Game.LeaveOthers", Leave);
        scene.Get<IAlerts>().Ask(title, message, [AlertData.KeepPlaying, leave], button =>
        {
            if (button is End or Leave)
                Go(scene, left);
        });
    }

    private static void Go(Scene scene, Action? left)
    {
        var loading = scene.Get<LoadingView>();
        loading.Show();
        // The game is forgotten here only once the backend has it.
        scene.Get<GameController>().SaveGameToServer(() =>
        {
            loading.Hide();
            scene.Get<PhotonController>().LeaveRoom();
            left?.Invoke();
        }, alert =>
        {
            loading.Hide();
            scene.Get<IAlerts>().ShowAlert(alert, localise: false, null);
        });
    }
}
