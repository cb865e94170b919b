/*
 * Asks the room for the next view once the turn is decided, and locks the keys on the event that
 * closes the times-up view.
 */
using Quillory.Online;
using Quillory.Shell;
using Timer = Quillory.Engine.Scenes.Timer;

namespace Quillory.Remote;

public sealed partial class ControllerView
{
    /// <summary>
    /// The pending call that judges the submitted answer; a new submission replaces it, and leaving
    /// the view cancels it.
    /// </summary>
    private Timer? judging;

    /// <summary>The whole question, whose place the pad takes.</summary>
    public UISegue SegueToQuestionView { get; }

    private void OnNextPlayerTurn()
    {
        if (IsDecided)
            PhotonController.ButtonNextPlayerTappedEvent(NextViewName);
    }

    protected override void SendCloseTimesUpViewEvent() => Array.ForEach(answerButtons, button => button.DisableClick());
}
