using Quillory.Data;
using Quillory.Engine.Video;
using Quillory.Shell.Views;

namespace Quillory.Rings;

public abstract partial class RingQuestionBaseView
{
    private bool isCompleted;

    public UISegue SegueToSelectQuestionView { get; }
    public UISegue SegueToSelectRingQuestionView { get; }
    public UISegue SegueToSelectRemoteQuestionView { get; }
    public UISegue SegueToQuestionIntroView { get; }
    public UISegue SeguetoLeaderboasrdView { get; }
    public UISegue SegueToTimesUpView { get; }
    public UISegue SegueToExplanationView { get; }
    public UISegue SegueToQuestionResultOverlayView { get; }

    /// <summary>Where the turn goes next, as the host has decided it. Empty until then.</summary>
    public UISegue? SegueClose { get; private set; }

    private void GoToSelectQuestionView(bool isFinalRound)
    {
        GameController.SetFinalRound(isFinalRound);
        SegueClose = GameController.GetPlayerSelectBoardType() is Board.Type.Virtual ? SegueToSelectRemoteQuestionView
            // After a lost ring question the side tries again.
            : GameController.IsSelectedRingQuestion ? SegueToSelectRingQuestionView
            : SegueToSelectQuestionView;
    }

    private void GoToQuestionIntroView(bool isFinalRound)
    {
        GameController.SetFinalRound(isFinalRound);
        SegueClose = SegueToQuestionIntroView;
        VideoController.LoadCategoryIntroVideo(Constants.FINAL_ROUND_VIDEO_TAG, 0);
    }

    private void GoToLeaderboardView()
    {
        Scene.Log.Information("GoToLeaderboardView ");
        GameController.PassRound(PhotonController.IsHost);
        SegueClose = SeguetoLeaderboasrdView;
    }

    private void OnLoadVideoSuccessful(VideoTexture texture, string tag) => SegueClose = SegueToQuestionIntroView;
    private void OnLoadVideoError(string tag) => SegueClose = SegueToQuestionIntroView;

    private void SetNextPlayerEvent(Player player) => GameController.PassTurn(player, PhotonController.IsHost);

    private void SendStartNewRoundEvent(Player player, bool isFinalRound)
    {
        GameController.FollowRound(player, isFinalRound, PhotonController.IsHost);
        SegueClose = SeguetoLeaderboasrdView;
    }

    /// <summary>The question is over: the words were read, or it was skipped.</summary>
    private void OnCompleted()
    {
        if (isCompleted)
            return;
        isCompleted = true;
        Scene.Log.Information($"OnCompleted: SegueClose={SegueClose?.targetView?.Name ?? "null"}, IsFinalRound={GameData.IsFinalRound}, "
            + $"IsFinalRoundActivated={GameModel.IsFinalRoundActivated()}, IsHost={PhotonController.IsHost}, Rings={GameData.CurrentPlayer?.CollectedRings?.Count ?? -1}");
        if (SegueClose is null)
        {
            // Decided before this device came back.
            if (GameData.Verdict?.Next == States.LeaderboardView)
                SegueClose = SeguetoLeaderboasrdView;
            else if (GameData.IsFinalRound || GameModel.IsFinalRoundActivated())
                GoToQuestionIntroView(true);
            else
                GoToSelectQuestionView(false);
        }
        GameController.CompleteQuestion();
        SegueClose!.Perform();
        GameController.SaveGame();
    }

    private void OnHostPlayerUpdatedEvent(bool isHostLost, bool isGameStart)
    {
        StopResult();
        if (!isHostLost)
            return;
        Scene.Log.Information("OnHostPlayerUpdatedEvent");
        SegueClose = null;
    }

    private void OnLeftRoomSuccessEvent()
    {
        StopResult();
        ManageAssistsGroup(isBlock: false);
        AudioController.StopAllSounds();
        AudioController.StopAllMusic();
        HideItself();
    }
}
