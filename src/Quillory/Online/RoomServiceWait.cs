using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Shell;
using Timer = Quillory.Engine.Scenes.Timer;

namespace Quillory.Online;

/// <summary>Lets a step of a screen go on once the room service is there, and tells the player when it doesn't come.</summary>
/// <param name="screen">The wait ends with it; a screen that goes away calls <see cref="Cancel"/>.</param>
public sealed class RoomServiceWait(SceneObject screen)
{
    private const float Patience = 5;

    private readonly PhotonModel rooms = screen.Scene.Get<PhotonModel>();
    private Action? step;
    private Action? givenUp;
    private Timer? end;

    /// <summary>Hears that the player was told.</summary>
    public Action? OnUnreachable { get; init; }

    public bool IsWaiting => step is not null;

    /// <param name="step">Runs at once when connected; otherwise when the connection comes within 5 seconds. After the alert the player has to ask again.</param>
    /// <param name="givenUp">Takes the place of the alert, for what the player hasn't asked for.</param>
    public void Proceed(Action step, Action? givenUp = null)
    {
        Cancel();
        if (rooms.IsConnected)
        {
            step();
            return;
        }
        (this.step, this.givenUp) = (step, givenUp);
        end = screen.After(Patience, GiveUp);
        screen.Scene.Get<LoadingView>().Show();
        rooms.OnServerConnected += Repeat;
    }

    public void Cancel()
    {
        if (!IsWaiting)
            return;
        step = null;
        end?.Cancel();
        rooms.OnServerConnected -= Repeat;
        screen.Scene.Get<LoadingView>().Hide();
    }

    private void Repeat() => Proceed(step!);

    private void GiveUp()
    {
        if (rooms.IsConnected)
        {
            Repeat();
            return;
        }
        Cancel();
        if (givenUp is not null)
        {
            givenUp();
            return;
        }
        screen.Scene.Get<IAlerts>().Tell(Constants.TERM_ERROR, Constants.TERM_NO_INTERNET_CONNECTION, () => rooms.Connect(""));
        OnUnreachable?.Invoke();
    }
}
