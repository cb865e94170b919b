using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Online;
using Quillory.Play;
using Quillory.Setup;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>From a home screen to a new game. A game that was left unfinished still counts for those who played it.</summary>
/// <param name="toSetup">The move to the wizard.</param>
/// <param name="onError">Hears why it can't begin.</param>
internal sealed class NewGameStart(SceneObject home, Action toSetup, Action<string>? onError = null)
{
    private readonly RoomServiceWait roomService = new(home) { OnUnreachable = () => onError?.Invoke("NoInternet") };

    private Scene Scene => home.Scene;

    /// <summary>A saved game would be lost: asks first.</summary>
    public void Ask(Action play)
    {
        if (!Scene.Get<GameModel>().IsGameSaved())
        {
            play();
            return;
        }
        Scene.Get<IAlerts>().Ask(Constants.TERM_WARNING, Constants.TERM_NEW_GAME_WARNING, [Constants.TERM_CANCEL, Constants.TERM_OK], button =>
        {
            if (button == Constants.TERM_OK)
                play();
        });
    }

    public void Play() => roomService.Proceed(() =>
    {
        var loading = Scene.Get<LoadingView>();
        loading.Show();
        Scene.Get<GameController>().SaveGameToServer(home.Life.While(() =>
        {
            loading.Hide();
            Scene.Get<GameSetupController>().BeginGameSetup();
            toSetup();
        }), home.Life.While<AlertData>(alert =>
        {
            loading.Hide();
            onError?.Invoke(alert.MessageTerm ?? "");
            Scene.Get<IAlerts>().ShowAlert(alert, localise: false, onButton: null);
        }));
    });

    public void Cancel() => roomService.Cancel();
}
