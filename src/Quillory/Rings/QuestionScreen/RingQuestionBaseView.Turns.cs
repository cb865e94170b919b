/*
 * Leads a ring question to its next view once it is over, and stops what is running when the host
 * changes or the room is left. OnCompleted acts once per showing, because ViewWillAppear clears
 * isCompleted.
 */
using Quillory.Data;
using Quillory.Online;
using Quillory.Play;
using Quillory.Shell;

namespace Quillory.Rings;

public abstract partial class RingQuestionBaseView
{
    private bool isCompleted;

    public UISegue SegueToExplanationView { get; }
    public UISegue SegueToQuestionResultOverlayView { get; }

    /// <summary>The question is over: the words were read, or it was skipped.</summary>
    private void OnCompleted()
    {
        if (isCompleted)
            return;
        isCompleted = true;
        Scene.Log.Information($"OnCompleted: NextViewSegue={NextViewSegue?.targetView?.Name ?? "null"}, IsFinalRound={GameData.IsFinalRound}, "
            + $"IsFinalRoundActivated={GameModel.IsFinalRoundActivated()}, IsHost={PhotonController.IsHost}, Rings={GameData.CurrentPlayer?.CollectedRings?.Count ?? -1}");
        // Without a verdict to name the next view, an activated final round leads to the question
        // intro; otherwise null is passed on.
        if (!IsDecided)
            LeadAsDecided(GameData.Verdict?.Next ?? (GameModel.IsFinalRoundActivated() ? States.QuestionIntroView : null));
        OnceDecided(() => Leave(NextViewSegue!));
    }

    protected override void OnHostPlayerUpdatedEvent(bool isHostLost, bool isGameStart)
    {
        StopResult();
        if (!isHostLost)
            return;
        Scene.Log.Information("OnHostPlayerUpdatedEvent");
        // Reached only when the host was lost; any other host update just stops the result.
        NextViewSegue = null;
    }

    protected override void OnLeftRoomSuccessEvent()
    {
        StopResult();
        ManageAssistsGroup(isBlock: false);
        Audio.StopAllSounds();
        Audio.StopAllMusic();
        HideItself();
    }
}
