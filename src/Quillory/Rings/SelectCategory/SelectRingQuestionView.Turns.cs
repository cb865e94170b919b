using Quillory.Data;

namespace Quillory.Rings;

public sealed partial class SelectRingQuestionView
{
    private bool isSubscribed;

    private void Subscribe()
    {
        isSubscribed = true;
        relay.Start();
        var (game, room, video) = (GameModel, PhotonModel, VideoModel);
        game.OnPlayerSet += OnPlayerSet;
        game.OnCategorySelected += OnCategorySelected;

        room.SelectRingCategoryEvent += SelectRingCategoryEvent;
        room.SetCurrentRingCategoryDataEvent += SetCurrentRingCategoryDataEvent;
        room.SendGameCompletedEvent += SendGameCompletedEvent;
        room.GoToBackViewEvent += GoToBackViewEvent;
        room.SendRoundCompletedEvent += SendRoundCompletedEvent;
        room.SendStartNewRoundEvent += SendStartNewRoundEvent;
        room.SetNextPlayerEvent += SetNextPlayerEvent;
        room.SendTurnStartedEvent += SendTurnStartedEvent;
        room.SendFinalRoundStartedEvent += SendFinalRoundStartedEvent;
        room.SendCloseTimesUpViewEvent += GameController.TurnEnd;
        room.MoveToVirtualBoardEvent += SegueToSelectRemoteQuestionView.Perform;
        room.OnLeftRoomSuccessEvent += HideItself;

        video.OnLoadIntroVideoSuccessfull += OnLoadVideoSuccessful;
        video.OnLoadIntroVideoError += ShowIntro;

        newTurnOverlay.OnAnimationCompleted += NewTurnAnimation;
        MicButton.OnToggleSet += MicToggled;
        Voice?.OnReceivingAudio += MicButton.AnimateMicrophone;
    }

    private void Unsubscribe()
    {
        if (!isSubscribed)
            return;
        isSubscribed = false;
        relay.Stop();
        var (game, room, video) = (GameModel, PhotonModel, VideoModel);
        game.OnPlayerSet -= OnPlayerSet;
        game.OnCategorySelected -= OnCategorySelected;

        room.SelectRingCategoryEvent -= SelectRingCategoryEvent;
        room.SetCurrentRingCategoryDataEvent -= SetCurrentRingCategoryDataEvent;
        room.SendGameCompletedEvent -= SendGameCompletedEvent;
        room.GoToBackViewEvent -= GoToBackViewEvent;
        room.SendRoundCompletedEvent -= SendRoundCompletedEvent;
        room.SendStartNewRoundEvent -= SendStartNewRoundEvent;
        room.SetNextPlayerEvent -= SetNextPlayerEvent;
        room.SendTurnStartedEvent -= SendTurnStartedEvent;
        room.SendFinalRoundStartedEvent -= SendFinalRoundStartedEvent;
        room.SendCloseTimesUpViewEvent -= GameController.TurnEnd;
        room.MoveToVirtualBoardEvent -= SegueToSelectRemoteQuestionView.Perform;
        room.OnLeftRoomSuccessEvent -= HideItself;

        video.OnLoadIntroVideoSuccessfull -= OnLoadVideoSuccessful;
        video.OnLoadIntroVideoError -= ShowIntro;

        newTurnOverlay.OnAnimationCompleted -= NewTurnAnimation;
        MicButton.OnToggleSet -= MicToggled;
        Voice?.OnReceivingAudio -= MicButton.AnimateMicrophone;
    }

    // What the host has decided, on every device.

    private void SetNextPlayerEvent(Player next) => GameController.PassTurn(next, PhotonController.IsHost);

    private void SendRoundCompletedEvent() => GameController.PassRound(PhotonController.IsHost);

    private void SendStartNewRoundEvent(Player first, bool isFinalRound)
    {
        GameController.FollowRound(first, isFinalRound, PhotonController.IsHost);
        if (IsVisible)
            SegueToLeaderboardView.Perform();
    }

    private void SendTurnStartedEvent(bool isFinalRound)
    {
        GameController.SetFinalRound(isFinalRound);
        if (!GameController.IsSelectedRingQuestion)
        {
            SegueBack.Perform();
            return;
        }
        // The same screen for the next side: the sky stays, all else begins anew.
        ViewWillDissappear();
        viewCanvasGroup.Alpha = 0;
        restart = After(1, () =>
        {
            ViewWillAppear(this);
            ViewAppeared();
        });
    }

    private void SendFinalRoundStartedEvent(bool isFinalRound)
    {
        GameController.SetFinalRound(isFinalRound);
        VideoController.LoadCategoryIntroVideo(Constants.FINAL_ROUND_VIDEO_TAG, 0);
    }

    private void SendGameCompletedEvent()
    {
        GameController.FollowCompletion(PhotonController.IsHost);
        SegueToWinningView.Perform();
    }

    private void GoToBackViewEvent() =>
        (GameController.GetPlayerSelectBoardType() is Board.Type.Virtual ? SegueToSelectRemoteQuestionView : SegueBack).Perform();
}
