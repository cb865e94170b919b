using Quillory.Data;
using Quillory.Shell.Video;

namespace Quillory.Remote;

public sealed partial class SelectRemoteQuestionView
{
    private bool isSubscribed;

    private void Subscribe()
    {
        isSubscribed = true;
        relay.Start();
        var (game, room, video) = (GameModel, PhotonModel, VideoModel);
        game.OnPlayerSet += OnPlayerSet;
        game.OnCategorySelected += OnCategorySelected;
        game.OnRandomCategorySelected += OnRandomCategorySelected;

        room.SelectCategoryEvent += SelectCategoryEvent;
        room.SetCurrentCategoryDataEvent += SetCurrentCategoryDataEvent;
        room.SelectRingQuestionEvent += SelectRingQuestionEvent;
        room.SelectRingCategoryEvent += SelectRingCategoryEvent;
        room.SetCurrentRingCategoryDataEvent += SetCurrentRingCategoryDataEvent;
        room.SelectRandomQuestionEvent += SelectRandomQuestionEvent;
        room.ChooseBoardCategoryEvent += ChooseBoardCategoryEvent;
        room.SelectRollADiceEvent += SelectRollADiceEvent;
        room.SelectBoardTypeEvent += GameController.SelectBoardType;
        room.GoToBackViewEvent += GoToQuestionView;
        room.SendRoundCompletedEvent += GoToLeaderboardView;
        room.SendStartNewRoundEvent += SendStartNewRoundEvent;
        room.SetNextPlayerEvent += SetNextPlayerEvent;
        room.SendTurnStartedEvent += GoToSelectQuestionView;
        room.SendFinalRoundStartedEvent += GoToQuestionIntroView;
        room.SendCloseTimesUpViewEvent += SendCloseTimesUpViewEvent;
        room.SendGameCompletedEvent += SendGameCompletedEvent;
        room.OnHostPlayerUpdatedEvent += OnHostPlayerUpdatedEvent;

        DiceModel.OnInitialized += RollADiceInitialized;
        DiceModel.OnRollADiceCompleted += RollADiceCompleted;
        video.OnLoadIntroVideoSuccessfull += OnLoadVideoSuccessfull;
        video.OnLoadIntroVideoError += GoToIntro;
        newTurnOverlay.OnAnimationCompleted += NewTurnAnimation;
        MicButton.OnToggleSet += OnMicToggleSet;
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
        game.OnRandomCategorySelected -= OnRandomCategorySelected;

        room.SelectCategoryEvent -= SelectCategoryEvent;
        room.SetCurrentCategoryDataEvent -= SetCurrentCategoryDataEvent;
        room.SelectRingQuestionEvent -= SelectRingQuestionEvent;
        room.SelectRingCategoryEvent -= SelectRingCategoryEvent;
        room.SetCurrentRingCategoryDataEvent -= SetCurrentRingCategoryDataEvent;
        room.SelectRandomQuestionEvent -= SelectRandomQuestionEvent;
        room.ChooseBoardCategoryEvent -= ChooseBoardCategoryEvent;
        room.SelectRollADiceEvent -= SelectRollADiceEvent;
        room.SelectBoardTypeEvent -= GameController.SelectBoardType;
        room.GoToBackViewEvent -= GoToQuestionView;
        room.SendRoundCompletedEvent -= GoToLeaderboardView;
        room.SendStartNewRoundEvent -= SendStartNewRoundEvent;
        room.SetNextPlayerEvent -= SetNextPlayerEvent;
        room.SendTurnStartedEvent -= GoToSelectQuestionView;
        room.SendFinalRoundStartedEvent -= GoToQuestionIntroView;
        room.SendCloseTimesUpViewEvent -= SendCloseTimesUpViewEvent;
        room.SendGameCompletedEvent -= SendGameCompletedEvent;
        room.OnHostPlayerUpdatedEvent -= OnHostPlayerUpdatedEvent;

        DiceModel.OnInitialized -= RollADiceInitialized;
        DiceModel.OnRollADiceCompleted -= RollADiceCompleted;
        video.OnLoadIntroVideoSuccessfull -= OnLoadVideoSuccessfull;
        video.OnLoadIntroVideoError -= GoToIntro;
        newTurnOverlay.OnAnimationCompleted -= NewTurnAnimation;
        MicButton.OnToggleSet -= OnMicToggleSet;
        Voice?.OnReceivingAudio -= MicButton.AnimateMicrophone;
    }

    private void OnMicToggleSet(bool isOn)
    {
        AudioController.PlaySound(Constants.SFX_BUTTONTAP);
        Voice?.ManageTrasmitVoice(isOn);
    }

    private void GoToQuestionView()
    {
        // Once for all devices: the side chooses its board anew.
        if (PhotonController.IsHost && PhotonController.IsHostTurn)
            PhotonController.SelectBoardType(Board.Type.None);
        ResetSpaces();
        lastAvailableCells = null;
        SegueBack.Perform();
    }

    private void GoToLeaderboardView() => GameController.PassRound(PhotonController.IsHost);

    private void SendStartNewRoundEvent(Player player, bool isFinalRound)
    {
        GameController.FollowRound(player, isFinalRound, PhotonController.IsHost);
        if (IsVisible)
            SegueToLeaderboardView.Perform();
    }

    private void SetNextPlayerEvent(Player player) => GameController.PassTurn(player, PhotonController.IsHost);

    private void GoToSelectQuestionView(bool isFinalRound)
    {
        GameController.SetFinalRound(isFinalRound);
        (CurrentPlayer.IsSelectedRingQuestion && SegueToSelectRingCategory.targetView is not null ? SegueToSelectRingCategory : SegueBack).Perform();
    }

    private void GoToQuestionIntroView(bool isFinalRound)
    {
        GameController.SetFinalRound(isFinalRound);
        VideoController.LoadCategoryIntroVideo(Constants.FINAL_ROUND_VIDEO_TAG, 0);
    }

    private void SendCloseTimesUpViewEvent()
    {
        ResetSpaces();
        GameController.TurnEnd();
    }

    private void SendGameCompletedEvent()
    {
        GameController.FollowCompletion(PhotonController.IsHost);
        SegueToWinningView.Perform();
    }

    private void OnHostPlayerUpdatedEvent(bool isHostLost, bool isGameStart)
    {
        UpdateDice();
        diceAnimations.Reset();
        BackButton.IsShown = false;
        if (isHostLost && CurrentPlayer.IsMomentActiveOnBoard && BoardType is not Board.Type.Physical)
            GetPossibleMoves();
    }

    private void OnJoinedRoomSuccessEvent(string roomName) => ResetPlayers();

    private void OnLeftRoomSuccessEvent()
    {
        ResetPlayers();
        if (IsVisible)
            HideItself();
    }
}
